#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "platform/audio/AudioClip.h"

namespace content {

// Finds sounds by their names, and knows how loud each is.
class IAudioClipLoader {
 public:
  using Clip = std::shared_ptr<const platform::AudioClip>;

  virtual ~IAudioClipLoader() = default;
  virtual int32_t StartingSample() const = 0;                               // where clips start when nobody says
  virtual Clip GetAudioClip(const std::string& clipName) = 0;               // none where there is none
  virtual float GetAudioClipVolume(const std::string& clipName) const = 0;  // from 0 to 1
  virtual void LoadAudioClips() = 0;
};

// Reads volumes in decibels from lines such as
//
//   master,-6
//   whistle,-3.5
//   startingSample,0
class AudioClipLoader : public IAudioClipLoader {
 public:
  int32_t StartingSample() const override { return startingSample; }
  float GetAudioClipVolume(const std::string& clipName) const override;

 protected:
  void ParseMetadata(const std::string& text);  // a line that can't be read is told to the console

 private:
  void ParseLine(const std::string& name, const std::string& value);

  std::unordered_map<std::string, float> audioClipVolumes;
  float masterClipVolume = 1;
  int32_t startingSample = 0;
};

// The sounds that the game ships: Sounds/NAME, and their volumes in Sounds/metadata.
class ResourcesAudioClipLoader : public AudioClipLoader {
 public:
  ResourcesAudioClipLoader();

  Clip GetAudioClip(const std::string& clipName) override;
  void LoadAudioClips() override { audioClips.clear(); }  // each is loaded again on its next use

 private:
  std::unordered_map<std::string, Clip> audioClips;  // also the missing ones
};

}  // namespace content
