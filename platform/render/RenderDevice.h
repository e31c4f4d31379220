#pragma once

#include <span>

#include "platform/render/Graphics.h"
#include "platform/render/Texture.h"

namespace platform {

// Draws for Graphics, which sorts and records. Nothing else uses it.
class RenderDevice {
 public:
  virtual ~RenderDevice() = default;

  virtual void Resize(int32_t width, int32_t height) = 0;
  virtual void Draw(const View& view, std::span<const Drawing* const> drawings) = 0;
  virtual void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material) = 0;
  virtual Picture Read(const RenderTexture* texture) = 0;  // none: the screen
  virtual void Present(int32_t width, int32_t height) = 0;
  virtual GraphicsFacts Facts() const = 0;
};

}  // namespace platform
