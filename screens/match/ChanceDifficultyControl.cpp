/*
 * Announces the coming highlight for about 1.7 seconds and then hides itself. StartAnimation has
 * Fill write the labels, then fades the container in while it grows, holds it and fades it out.
 * Fill knows two layouts, one for penalties with the shooter's side and one for chances with
 * number and difficulty. It sets text and colour in both, so the control can be used again for
 * either kind.
 */
#include "screens/match/ChanceDifficultyControl.h"

#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/Tween.h"

namespace screens {

using content::QvLocalization;
using model::VisualSettings;

void ChanceDifficultyControl::Describe(base::Description<ChanceDifficultyControl>& type) {
  using Self = ChanceDifficultyControl;
  type.Name("ChanceDifficultyControl").Base<Control>();
  ui::SkinParts<&Self::container, &Self::smallLabel, &Self::largeLabel, &Self::lastChanceLabel>(type);
}

void ChanceDifficultyControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  Fill({.highlightIndex = 3, .isLastHighlight = true});
}

void ChanceDifficultyControl::Fill(const ChanceDifficultyControlData& data) {
  constexpr ui::UiColor Yellow = ui::UiColor::FromRgb(0xFBFF00);
  // Taken out of the layout as well, so that no gap remains where it isn't the last chance.
  lastChanceLabel->SetVisibleAndIncludeInLayout(data.isLastHighlight);
  if (data.isPenalty) {
    smallLabel->SetText(QvLocalization::Get("HighlightEndedControl_Penalty"));
    largeLabel->SetText(
        QvLocalization::Get(data.isUser ? "MatchTransitionScreen_UserTurn" : "MatchTransitionScreen_RivalsTurn"));
    return largeLabel->SetColor(data.isUser ? VisualSettings::UserBlueColor : VisualSettings::OpponentRedColor);
  }
  // The index counts from 0, so an index of 3 is announced as chance 4.
  smallLabel->SetText(QvLocalization::Get("HighlightEndedControl_Chance", data.highlightIndex + 1));
  // The key is put together from the difficulty's own text, so a new or renamed difficulty needs a
  // matching entry in the localization.
  largeLabel->SetText(
      QvLocalization::Get("MatchTransitionScreen_" + std::string(base::ToText(data.scenarioDifficulty))));
  largeLabel->SetColor(Yellow);
}

// The data comes by value because a coroutine keeps its own copy of such a parameter, while a
// reference to a caller's temporary could dangle once the routine is suspended.
base::Routine ChanceDifficultyControl::StartAnimation(ChanceDifficultyControlData data) {
  constexpr float WaitSeconds = 0.2f, FadeInSeconds = 0.3f, HoldSeconds = 1, FadeOutSeconds = 0.2f, Small = 0.7f;
  Fill(data);
  // Transparent before it becomes visible, or the labels would flash up during the wait that
  // follows.
  container->SetAlpha(0);
  SetVisible(true);
  co_await platform::RealSeconds(WaitSeconds);
  for (RealSteps fade(FadeInSeconds); fade.Next(); co_await base::NextFrame()) {
    container->SetUniformScale(base::Lerp(Small, 1, fade.Progress()));
    container->SetAlpha(SmoothStep(fade.Progress()));
  }
  co_await platform::RealSeconds(HoldSeconds);
  for (RealSteps fade(FadeOutSeconds); fade.Next(); co_await base::NextFrame())
    container->SetAlpha(1 - SmoothStep(fade.Progress()));
  SetVisible(false);
}

}  // namespace screens
