#include "platform/hosts/AudioOutput.h"

#include <SDL.h>

namespace platform {
namespace {

void Fill(void* mixer, uint8_t* bytes, int size) {
  static_cast<AudioMixer*>(mixer)->Mix({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)});
}

}  // namespace

AudioOutput::AudioOutput(AudioMixer& mixer) {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = AudioMixer::Frequency;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = &Fill;
  wanted.userdata = &mixer;
  device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (device) SDL_PauseAudioDevice(device, 0);
}

void AudioOutput::SetPaused(bool value) {
  if (device && value != isPaused) SDL_PauseAudioDevice(device, value);
  isPaused = value;
}

AudioOutput::~AudioOutput() {
  if (device) SDL_CloseAudioDevice(device);
}

}  // namespace platform
