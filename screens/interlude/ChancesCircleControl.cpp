/*
 * Splits a ring into two arcs, pushes them apart from the centre, and can resize or fade the
 * result. The arcs' portions and their offsets are set together, so that each arc moves along its
 * own middle. The two animations are routines to be awaited, and both ease their way with
 * SmoothStep.
 */
#include "screens/interlude/ChancesCircleControl.h"

#include <numbers>

#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"

namespace screens {
namespace {

constexpr float SecondsToChange = 0.4f;

// The angle is in radians, counterclockwise from the right. Vertical offsets grow downwards, hence
// the minus: Pi / 2 gives (0, -10), straight up.
void PullOut(ui::Control& arc, float angle) {
  constexpr float Distance = 10;
  // Fresh settings replace the old ones, so repeated calls don't add up their offsets.
  const auto place = std::make_shared<ui::AlignmentItemSettings>();
  place->SetHorizontalCenter(ui::ScaledPixels(Distance * std::cos(angle)));
  place->SetVerticalCenter(ui::ScaledPixels(-Distance * std::sin(angle)));
  arc.SetItemSettings(place);
}

}  // namespace

void ChancesCircleControl::Describe(base::Description<ChancesCircleControl>& type) {
  using Self = ChancesCircleControl;
  type.Name("ChancesCircleControl").Base<Control>();
  ui::SkinParts<&Self::progressImageBlue, &Self::progressImageRed>(type);
}

void ChancesCircleControl::SetRingColors(bool isUserHome) {
  constexpr const char *User = "UI/Match/playerChanceBar.png", *Opponent = "UI/Match/opponentChanceBar.png";
  // The blue part is the home side's whatever its picture; the pictures change places when the
  // user plays away.
  progressImageBlue->SetSource(isUserHome ? User : Opponent);
  progressImageRed->SetSource(isUserHome ? Opponent : User);
}

void ChancesCircleControl::OffsetCirclePortions(float leftChancesPortion, float rightChancesPortion) {
  constexpr float Pi = std::numbers::pi_v<float>;
  progressImageBlue->SetProgress(leftChancesPortion);
  progressImageRed->SetProgress(rightChancesPortion);
  // Half of each arc's sweep, counted from the top, leads to its middle. For 0.6 and 0.4 these are
  // 198 and 18 degrees, exactly opposite. The red angle is derived from the left portion, so it
  // fits only if both add up to 1.
  PullOut(*progressImageBlue, Pi / 2 + Pi * leftChancesPortion);
  PullOut(*progressImageRed, Pi * leftChancesPortion - Pi / 2);
}

void ChancesCircleControl::SetProgressImageSize(ui::ScaledPixels width, ui::ScaledPixels height) {
  for (const auto& arc : {progressImageBlue, progressImageRed}) arc->Resize(width, height);
}

base::Routine ChancesCircleControl::ScaleAnimation(float from, float to) {
  co_await RealPhase(SecondsToChange, [&](float way) {
    const ui::ScaledPixels size(base::Lerp(from, to, SmoothStep(way)));
    SetProgressImageSize(size, size);
  });
}

base::Routine ChancesCircleControl::FadeAnimation(float from, float to) {
  co_await RealPhase(SecondsToChange, [&](float way) { SetAlpha(base::Lerp(from, to, SmoothStep(way))); });
}

}  // namespace screens
