/*
 * Turns the bytes of a WAV file into floats between -1 and 1. FromWav checks the header, walks the
 * chunks behind it, keeps what the format chunk says and decodes the first data chunk that it
 * meets. So the format has to stand before the data; otherwise nothing can be decoded and it
 * throws.
 */
#include "platform/audio/AudioClip.h"

#include <cstring>

#include "base/Exception.h"

namespace platform {
namespace {

constexpr uint16_t Integers = 1, Floats = 3;

struct Format {
  uint16_t encoding = 0;
  uint16_t channels = 0;
  uint32_t frequency = 0;
  uint32_t bytesPerSecond = 0;
  uint16_t bytesPerSample = 0;
  uint16_t bits = 0;
};

// Bytes after the last whole value are dropped. The values are copied out, as they need not be
// aligned in the file.
template <class Value>
std::vector<float> ReadAll(std::span<const std::byte> bytes, float scale) {
  std::vector<float> values(bytes.size() / sizeof(Value));
  for (size_t i = 0; i < values.size(); ++i) {
    Value value;
    std::memcpy(&value, &bytes[i * sizeof(Value)], sizeof(Value));
    values[i] = float(value) * scale;
  }
  return values;
}

// Gives nothing for encodings other than these two, which FromWav takes as a sound that can't be
// played.
std::vector<float> Decode(const Format& format, std::span<const std::byte> data) {
  if (format.encoding == Floats && format.bits == 32) return ReadAll<float>(data, 1);
  // -32768 becomes exactly -1, and 32767 stays just below 1.
  if (format.encoding == Integers && format.bits == 16) return ReadAll<int16_t>(data, 1 / 32768.0f);
  return {};
}

}  // namespace

std::shared_ptr<AudioClip> AudioClip::FromWav(const std::string& path, std::span<const std::byte> file) {
  // Doesn't check the size itself: whoever calls it makes sure that four bytes follow `at`.
  const auto isNamed = [&file](size_t at, const char* name) { return std::memcmp(&file[at], name, 4) == 0; };
  if (file.size() < 12 || !isNamed(0, "RIFF") || !isNamed(8, "WAVE")) throw base::IOException(path + " is no WAV file");

  Format format;
  for (size_t at = 12; at + 8 <= file.size();) {
    uint32_t size = 0;
    std::memcpy(&size, &file[at + 4], 4);
    // A chunk that claims more than the file has left is cut there, so a file that breaks off
    // still plays up to its end.
    const auto chunk = file.subspan(at + 8, std::min<size_t>(size, file.size() - at - 8));
    if (isNamed(at, "fmt ") && chunk.size() >= 16) {
      // Each copy fills neighbouring fields at once: encoding with channels, frequency with
      // bytesPerSecond, bytesPerSample with bits. The order and the sizes of Format's fields must
      // therefore stay as they are.
      std::memcpy(&format.encoding, &chunk[0], 4);
      std::memcpy(&format.frequency, &chunk[4], 8);
      std::memcpy(&format.bytesPerSample, &chunk[12], 4);
    }
    if (isNamed(at, "data")) {
      auto clip = std::make_shared<AudioClip>();
      clip->values = Decode(format, chunk);
      if (clip->values.empty() || format.channels < 1 || format.channels > 2 || format.frequency < 1000) break;
      // Cuts off a last sample that lacks a channel: 7 values in stereo become 6.
      clip->values.resize(clip->values.size() / format.channels * format.channels);
      clip->frequency = int(format.frequency);
      clip->channels = format.channels;
      return clip;
    }
    // After an odd size follows one byte that it doesn't count: a chunk of 5 bytes takes 8 + 5 + 1
    // = 14.
    at += 8 + size + (size & 1);
  }
  throw base::IOException(path + " holds no sound that can be played");
}

}  // namespace platform
