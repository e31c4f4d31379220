// How a card tells what its player needs, and what has changed for him.

#include "base/math/SmoothStep.h"
#include "content/text/QvLocalization.h"
#include "core/FrameRoutines.h"
#include "core/HostraProxy.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/visuals/VisualSettings.h"
#include "platform/frame/FrameTime.h"
#include "screens/cards/PlayerCardControl.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using core::AnimationFrameRoutine;
using platform::RealSeconds;
using platform::Seconds;

constexpr bool InRealTime = true;

}  // namespace

base::Routine PlayerCardControl::CanBeTrainedAnimation(int32_t repeatCount, bool isUnscaledTime) {
  while (!App()) co_await base::NextFrame();  // lists fill their rows before they are shown
  const float way = App()->Settings()->ConvertScaledPixelsToPixels(180);
  while (repeatCount == -1 || repeatCount-- > 0) {
    co_await AnimationFrameRoutine([this, way](float t) { canBeTrainedArrow->SetY(base::SmoothStep(way, -way, t)); },
                                   0.8f, nullptr, isUnscaledTime);
    if (repeatCount != 0) co_await RealSeconds(2);
  }
}

base::Routine PlayerCardControl::DoContractsExpiringAnimation() {
  while (const auto* player = ui::FindData<model::PlayerDataWrapper>(Data())) {
    const auto& contracts = model::ContractNegotiationsModel::Instance().ContractsInfo();
    const int32_t urgent = contracts ? contracts->maxNumberOfContractsToShowIndication : 3;
    if (player->contractMatchesRemaining > urgent) {
      contractExpiringOverlay->SetUniformScale(1);
      co_await AnimationFrameRoutine(
          [this](float t) { contractExpiringOverlay->SetAlpha(base::SmoothStep(0, 0.6f, t)); }, 0.4f, nullptr,
          InRealTime);
      co_await RealSeconds(0.4f);
      co_await AnimationFrameRoutine(
          [this](float t) { contractExpiringOverlay->SetAlpha(base::SmoothStep(0.6f, 0, t)); }, 0.4f, nullptr,
          InRealTime);
    } else {
      const auto pulse = [this](float t) {
        contractExpiringOverlay->SetAlpha(t < 0.5f ? base::SmoothStep(0, 1, 2 * t) : base::SmoothStep(1, 0, 2 * t - 1));
        contractExpiringOverlay->SetUniformScale(base::SmoothStep(1, 2, t));
      };
      co_await AnimationFrameRoutine(pulse, 1.2f, nullptr, InRealTime);
    }
    co_await RealSeconds(1.5f);
  }
}

base::Routine PlayerCardControl::DoOutOfPositionAnimation() {
  constexpr float Swing = 19;  // degrees
  while (true) {
    co_await AnimationFrameRoutine(
        [this](float t) { wrongPositionImage->SetUniformScale(base::SmoothStep(1, 1.2f, t)); }, 0.5f, nullptr,
        InRealTime);
    const auto wiggle = [this](float t) {
      wrongPositionLabel->SetRotation(Swing * model::VisualSettings::I().wiggleCurve.Evaluate(t));
    };
    co_await AnimationFrameRoutine(wiggle, 0.9f, nullptr, InRealTime);
    co_await AnimationFrameRoutine(
        [this](float t) { wrongPositionImage->SetUniformScale(base::SmoothStep(1.2f, 1, t)); }, 0.5f, nullptr,
        InRealTime);
    co_await RealSeconds(1.5f);
  }
}

base::Routine PlayerCardControl::DoPreviousStateAnimation(bool onlyTrainingXp) {
  co_await base::WaitUntil([this] { return PlayerData() != nullptr; });
  const auto& saved = model::SquadModel::Instance().SavedPlayersData();
  const auto found = std::ranges::find_if(saved, [this](const auto& each) { return each && *each == *PlayerData(); });
  if (found == saved.end()) co_return;
  const auto previous = *found;

  RefreshData(*previous);
  canBeTrainedAnimation.Stop();
  co_await Seconds(0.6f);

  const int32_t levelUps = model::TrainingModel::Instance().CanBeLeveledUp(*previous).numberOfLevelUps;
  const bool isMaxedOut =
      PlayerData()->HasReachedMaxOvr() || previous->OvrWithoutModifiers() + levelUps >= previous->stats.maxOvr;
  const int32_t gain = PlayerData()->currentTrainedXp - previous->currentTrainedXp;
  if (isMaxedOut || gain >= 1) {
    const auto badge = isMaxedOut ? maxedOutGroup : txpGainGroup;
    txpGainLabel->SetText("+" + content::QvLocalization::Get("XP_Placeholder", gain));
    co_await ShowBadge(badge, !isMaxedOut);
    if (onlyTrainingXp) co_return;
    co_await HideBadge(badge);
  }
  co_await Seconds(0.2f);

  const auto refill = [this, from = float(previous->currentStamina)](float t) {
    const auto stamina = int32_t(base::SmoothStep(from, float(PlayerData()->currentStamina), t));
    UpdateStamina(stamina, stamina < PlayerData()->MinStamina());
  };
  co_await AnimationFrameRoutine(refill, 0.4f);

  if (const bool noContract = PlayerData()->NoContract(); noContract || PlayerData()->IsTired()) {
    const auto fadeIn = [this](float t) {
      statusImage->SetAlpha(base::SmoothStep(0, 1, t));
      overlayImage->SetAlpha(base::SmoothStep(0, 1, t));
    };
    fadeIn(0);
    ToggleRedOverlayActive(true);
    SetStatusActive(true, ui::UiColor::Black, ui::UiColor::White,
                    noContract ? "PlayerCard_NoContractStatus" : "PlayerCard_TiredStatus");
    co_await AnimationFrameRoutine(fadeIn, 0.8f);
  }
  if (PlayerData()->canBeLevelledUp) {
    ToggleOutline(CanBeTrainedOutlineColor);
    canBeTrainedAnimation = core::HostraProxy::StartFrameRoutine(CanBeTrainedAnimation(-1, true));
  }
}

base::Routine PlayerCardControl::ShowBadge(std::shared_ptr<ui::Group> badge, bool withArrow) {
  const float end = badge->Y(), start = end + App()->Settings()->ConvertScaledPixelsToPixels(30);
  badge->SetAlpha(0);
  badge->SetVisible(true);
  const auto rise = [badge, start, end](float t) {
    badge->SetAlpha(base::SmoothStep(0, 1, t));
    badge->SetY(base::SmoothStep(start, end, t));
  };
  co_await AnimationFrameRoutine(rise, 0.5f);
  co_await Seconds(0.5f);
  canBeTrainedGroup->SetVisible(withArrow);
  co_await CanBeTrainedAnimation(1, false);
  co_await Seconds(0.5f);
}

base::Routine PlayerCardControl::HideBadge(std::shared_ptr<ui::Group> badge) {
  const auto fade = [badge](float t) { badge->SetAlpha(base::SmoothStep(1, 0, t)); };
  co_await AnimationFrameRoutine(fade, 0.4f);
  badge->SetVisible(false);
}

}  // namespace screens
