#include "screens/match/BallActionControl.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "platform/frame/FrameTime.h"
#include "ui/motion/EasingFunctions.h"

namespace screens {

void BallActionControl::Describe(base::Description<BallActionControl>& type) {
  type.Name("BallActionControl").Base<Control>();
  ui::SkinParts<&BallActionControl::actionLabel>(type);
}

std::string BallActionControl::GetHighlightResultName(match::HighlightOutcome outcome) {
  using enum match::HighlightOutcome;
  using content::QvLocalization;
  switch (outcome) {
    case Goal: return QvLocalization::Get("MatchTransitionScreen_Goal");
    case Goalkeeper: return QvLocalization::Get("MatchTransitionScreen_Saved");
    case Tackle: return QvLocalization::Get("MatchTransitionScreen_Tackled");
    case Intercept: return QvLocalization::Get("MatchTransitionScreen_Intercepted");
    case Block:
    case BallNotMoving: return "";
    case Miss:
    case HitPost: return QvLocalization::Get("MatchTransitionScreen_Missed");
    case OutOfBounds: return QvLocalization::Get("MatchTransitionScreen_OutOfBounds");
    case TimeOut: return QvLocalization::Get("MatchTransitionScreen_TimeOut");
    case Invalid: break;
  }
  throw base::ArgumentOutOfRangeException("outcome");
}

base::Routine BallActionControl::ShowRenderer(match::HighlightOutcome outcome) {
  constexpr float PopIn = 0.3f, Hold = 0.5f, FadeOut = 0.2f;  // shares of its time
  const float seconds = model::VisualSettings::I().inGameCalloutDuration;
  const ui::Easing easing = ui::EasingFunctions::Cubic.In();
  actionLabel->SetText(GetHighlightResultName(outcome));
  for (float way = 0; way < 1;) {
    way = std::min(way + platform::Time().UnscaledDelta() / (PopIn * seconds), 1.f);
    SetSmartAlpha(easing(way));
    actionLabel->SetUniformScale(1.2f - 0.2f * easing(way));
    co_await base::NextFrame();
  }
  co_await platform::Seconds(Hold * seconds);
  for (float way = 0; way < 1;) {
    way = std::min(way + platform::Time().UnscaledDelta() / (FadeOut * seconds), 1.f);
    SetSmartAlpha(1 - easing(way));
    co_await base::NextFrame();
  }
}

}  // namespace screens
