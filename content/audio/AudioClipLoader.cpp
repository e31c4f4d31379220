#include "content/audio/AudioClipLoader.h"

#include <charconv>

#include "base/Exception.h"
#include "base/Text.h"
#include "content/audio/AudioMath.h"
#include "core/helpers/StringExtensions.h"
#include "platform/Console.h"
#include "platform/Services.h"

namespace content {
namespace {

const std::string ResourcesClipPath = "Sounds/";

template <class Number>
Number Parse(std::string_view text) {
  text = base::Trim(text);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size())
    throw base::FormatException("Not a number in the metadata of sounds: " + std::string(text));
  return number;
}

}  // namespace

float AudioClipLoader::GetAudioClipVolume(const std::string& clipName) const {
  const auto found = audioClipVolumes.find(clipName);
  return found == audioClipVolumes.end() ? masterClipVolume : found->second * masterClipVolume;
}

void AudioClipLoader::ParseMetadata(const std::string& text) {
  for (const std::string& line : base::Split(base::Replace(text, "\r", "\n"), "\n", false)) {
    const auto fields = base::Split(line, ",");
    if (fields.size() < 2 || core::IsNullOrWhiteSpace(fields[1])) continue;
    platform::Guard([&] { ParseLine(fields[0], fields[1]); });
  }
}

void AudioClipLoader::ParseLine(const std::string& name, const std::string& value) {
  if (name == "startingSample") {
    startingSample = Parse<int32_t>(value);
    return;
  }
  const float volume = AudioMath::GetPercentageFromDecibels(Parse<float>(value));
  (name == "master" ? masterClipVolume : audioClipVolumes[name]) = volume;
}

ResourcesAudioClipLoader::ResourcesAudioClipLoader() {
  if (const auto metadata = platform::Resources().FindText(ResourcesClipPath + "metadata")) ParseMetadata(*metadata);
}

IAudioClipLoader::Clip ResourcesAudioClipLoader::GetAudioClip(const std::string& clipName) {
  const auto [entry, isNew] = audioClips.try_emplace(clipName);
  if (isNew) entry->second = platform::Resources().Find<platform::AudioClip>(ResourcesClipPath + clipName);
  return entry->second;
}

}  // namespace content
