#include "screens/results/PulseSign.h"

#include <cmath>

#include "ui/motion/Animation.h"

namespace screens {

void PulseSign(ui::Control& sign, float largestScale) {
  using ui::EasingFunctions;
  const auto pulse = std::make_shared<ui::Animation>();
  pulse->delay = 0.6f;
  pulse->duration = 1.2f;
  pulse->onProgress = [&sign, largestScale, grow = EasingFunctions::Sine.InOut(),
                       shrink = EasingFunctions::Sine.Out()](float progress) {
    constexpr float Turn = 2 / 3.0f;
    const float size = progress < Turn ? grow(progress / Turn) : 1 - shrink((progress - Turn) / (1 - Turn));
    sign.SetUniformScale(std::lerp(1.0f, largestScale, size));
  };
  sign.AutoDispose(pulse);
  pulse->Start();
}

}  // namespace screens
