#include "screens/match/ThinkingDotsControl.h"

#include "base/math/SmoothStep.h"
#include "match/settings/SimulationSettings.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"

namespace screens {

void ThinkingDotsControl::Describe(base::Description<ThinkingDotsControl>& type) {
  using Self = ThinkingDotsControl;
  type.Name("ThinkingDotsControl").Base<Control>();
  ui::SkinParts<&Self::dot0, &Self::dot1, &Self::dot2>(type);
}

void ThinkingDotsControl::Show(match::Vector3 playerPosition, bool isShooting) {
  position = playerPosition;
  shownSince = platform::Time().UnscaledNow();
  for (const auto& dot : {dot0, dot1, dot2})
    dot->SetColor(isShooting ? ui::UiColor::FromRgb(0xFF0000) : ui::UiColor::White);
  SetSmartAlpha(1);
  Tick();
}

void ThinkingDotsControl::Tick() {
  constexpr float OverHead = 0.6f;   // metres above what else shows over a player
  constexpr float HeadStart = 0.2f;  // of one dot before the next, in half blinks
  constexpr float BlinkSeconds = 1;  // on and off
  const platform::Camera* eye = platform::Camera::Main();
  if (!Visible() || !eye) return;
  const match::Vector3 place =
      eye->WorldToScreenPoint(position + base::Up * (match::SimulationSettings::I().indicatorOffset + OverHead));
  CenterAtGlobalPosition({place.x, float(platform::Screen().Height()) - place.y});
  float start = 2 * HeadStart;
  for (const auto& dot : {dot0, dot1, dot2}) {
    const float halves =
        float(std::fmod((platform::Time().UnscaledNow() - shownSince) * 2 / BlinkSeconds + double(start), 2.0));
    const float way = halves < 1 ? halves : 2 - halves;
    dot->SetAlpha(base::SmoothStep(way));
    start -= HeadStart;
  }
}

}  // namespace screens
