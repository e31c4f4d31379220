#pragma once

#include <memory>

#include "platform/render/Camera.h"
#include "platform/render/Texture.h"

namespace core {

struct KawaseBlur {
  // Blurs a picture in place, in a part of the screen's size. A failure is reported and leaves it as far as it got.
  static void BlurTexture(const std::shared_ptr<platform::RenderTexture>& texture, float downscaleFactor);
};

// A blurred picture of what a camera sees, for what opens above it. The texture goes with this object.
class Screenshot {
 public:
  Screenshot() = default;
  ~Screenshot() { Dispose(); }
  Screenshot(const Screenshot&) = delete;
  Screenshot& operator=(const Screenshot&) = delete;

  // Uses one texture for all its pictures.
  std::shared_ptr<platform::RenderTexture> TakeScreenShotAndBlur(platform::Camera& uiCamera);
  void Dispose();

  static std::shared_ptr<platform::RenderTexture> NewRenderTexture(int width, int height, int depth);
  static std::shared_ptr<platform::RenderTexture> NewRenderTexture(int depth);  // of the screen's size

 private:
  std::shared_ptr<platform::RenderTexture> blurredTexture;
};

}  // namespace core
