#pragma once

#include <memory>

#include "core/QvDelegate.h"
#include "platform/storage/File.h"

namespace platform {
class Texture;
}

namespace model {

// Decodes a film. Start-up registers how one is made; without that, films don't show. For the main thread.
class IVideoPlayer {
 public:
  virtual ~IVideoPlayer() = default;

  virtual void Prepare(const platform::Path& film) = 0;  // in place of the one before; takes some frames
  virtual bool IsPrepared() const = 0;
  virtual void Play() = 0;
  virtual void Stop() = 0;
  virtual std::shared_ptr<platform::Texture> Picture() const = 0;  // the same one from frame to frame

  bool isLooping = false;
  float playbackSpeed = 1;                                  // 0 pauses it
  core::QvDelegate<> LoopPointReached{"LoopPointReached"};  // at each end
};

}  // namespace model
