#pragma once

#include "base/math/Color.h"
#include "platform/scene/Component.h"

namespace platform {

// A distant light that shines along its node's forward axis. Somebody has to hand it to the shaders: Shaders/Lit.shader
// reads the global vectors custom_LightPosition0 to 3 (towards the light) and custom_LightColor0 to 3.
class Light : public Component {
 public:
  base::Color color;
  float intensity = 1;
};

}  // namespace platform
