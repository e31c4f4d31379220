#include "screens/players/MaxQualityTooltipControl.h"

#include <cmath>

#include "content/text/QvLocalization.h"
#include "core/FrameRoutines.h"
#include "core/HostraProxy.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "platform/frame/FrameTime.h"
#include "screens/kit/Place.h"
#include "screens/kit/Tween.h"
#include "screens/players/TrainingSessionListItem.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

using content::QvLocalization;

constexpr float ShowDuration = 6, FadeDuration = 0.3f;  // seconds
constexpr float SlideDistance = 30;

}  // namespace

void MaxQualityTooltipControl::Describe(base::Description<MaxQualityTooltipControl>& type) {
  using Self = MaxQualityTooltipControl;
  type.Name("MaxQualityTooltipControl").Base<Control>();
  ui::SkinParts<&Self::headerLabel, &Self::subheaderLabel, &Self::trainingSessions, &Self::qltConditionLabel>(type);
}

void MaxQualityTooltipControl::OnConstructed() {
  Control::OnConstructed();
  SafeSubscribe(Click(), {this, &MaxQualityTooltipControl::OnClick});
  SafeSubscribe(model::TrainingModel::Instance().ModelUpdated,
                {this, &MaxQualityTooltipControl::OnTrainingModelUpdated});
}

void MaxQualityTooltipControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  restingBottom = PlaceOf(*this).Bottom().OriginalValue();
  SetSmartAlpha(0);
  SetClickable(false);
}

void MaxQualityTooltipControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  if (!Visible()) return;
  if (const auto player = Sample(model::SquadModel::Instance().AllPlayers())) SetData(player->stats);
}

void MaxQualityTooltipControl::OnDestroy() {
  Control::OnDestroy();
  tooltipAnimation.Stop();
}

void MaxQualityTooltipControl::SetData(const model::PlayerStatsWrapper& playerStats) {
  const auto* next = playerStats.nextMaxOvrInfo.get();
  headerLabel->SetText(QvLocalization::Get("MaxQltTooltip_Header", playerStats.maxOvr));
  subheaderLabel->SetText(next ? QvLocalization::Get("MaxQltTooltip_Subheader", next->nextMaxOvr)
                               : QvLocalization::Get("MaxQltTooltip_NoMaxSubheader", playerStats.maxOvr));
  trainingSessions->SetDataProvider(TrainingSessionListItem::RowsFor(next));
  trainingSessions->SetVisibleAndIncludeInLayout(next != nullptr);
  qltConditionLabel->SetText(QvLocalization::Get("MaxQltTooltip_MaxQltCondition", playerStats.maxOvr));
  qltConditionLabel->SetVisibleAndIncludeInLayout(next != nullptr);
}

void MaxQualityTooltipControl::Toggle() {
  isShown = !isShown;
  SetClickable(isShown);
  tooltipAnimation.Stop();
  tooltipAnimation = core::HostraProxy::StartFrameRoutine(isShown ? Show() : Fade(0));
}

void MaxQualityTooltipControl::Hide() {
  if (isShown) Toggle();
}

void MaxQualityTooltipControl::OnClick(ui::EventArgument& argument) {
  argument.Consume();
  Hide();
}

base::Routine MaxQualityTooltipControl::Show() {
  co_await Fade(1);
  co_await platform::RealSeconds(ShowDuration);
  isShown = false;
  SetClickable(false);
  co_await Fade(0);
}

base::Routine MaxQualityTooltipControl::Fade(float alpha) {
  return core::AnimationFrameRoutine(
      [this, from = SmartAlpha(), alpha](float t) {
        const float shown = std::lerp(from, alpha, SmoothStep(t));
        SetSmartAlpha(shown);
        PlaceOf(*this).SetBottom(ui::ScaledPixels(restingBottom + SlideDistance * (1 - shown)));
      },
      FadeDuration, nullptr, true);
}

}  // namespace screens
