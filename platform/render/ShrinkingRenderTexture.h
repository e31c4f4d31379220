#pragma once

#include "platform/render/Texture.h"

namespace platform {

// A texture to draw into that is also seen small: smaller copies of it are made whenever it has changed, so that it
// doesn't flicker from afar.
class ShrinkingRenderTexture : public RenderTexture {
 public:
  using RenderTexture::RenderTexture;
};

}  // namespace platform
