#include "screens/quests/QuestRow.h"

#include <cmath>

#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "model/rewards/RewardWrappers.h"
#include "screens/quests/Glow.h"
#include "ui/skins/SkinProgram.h"
#include "ui/style/ControlStateAddon.h"
#include "wire/messages/Wallet.h"

namespace screens {
namespace {

constexpr float ClaimedAlpha = 0.25f;

std::shared_ptr<const model::PackOpeningData> AsPack(const model::GainedRewardInfoWrapper& reward) {
  auto pack = std::make_shared<model::PackOpeningData>();
  const auto packs = reward.Packs();
  if (!packs.empty()) *pack = model::PackOpeningData(model::PackContentInfoWrapper(*packs.front()));
  for (const auto& content : reward.rewards) {
    if (content->playerData) pack->players.push_back(content->playerData);
    if (content->trainingXp) pack->trainingXpItems.push_back(content->trainingXp);
    if (content->trainingSession) pack->trainingSessions.push_back(content->trainingSession);
    if (!content->wallet) continue;
    pack->softCurrency += content->wallet->softCurrency;
    pack->hardCurrency += content->wallet->hardCurrency;
    pack->staminaBoosters += content->wallet->staminaBoosterCurrency;
  }
  pack->ignoreRewardsAtEnd = packs.empty() && reward.rewards.size() == 1;
  return pack;
}

}  // namespace

void QuestRow::Describe(base::Description<QuestRow>& type) {
  using Self = QuestRow;
  type.Name("QuestRow").Base<ListItem>();
  ui::SkinParts<&Self::background, &Self::rewardGroup, &Self::featuredLabel, &Self::content, &Self::inProgressGroup,
                &Self::completedGroup, &Self::claimedGroup, &Self::descriptionLabel, &Self::descriptionCompletedLabel,
                &Self::descriptionClaimedLabel, &Self::completeGlowImage>(type);
}

void QuestRow::ShowDescription(const std::string& description) {
  for (const auto& label : {descriptionLabel, descriptionCompletedLabel, descriptionClaimedLabel})
    label->SetText(description);
}

void QuestRow::ShowState(State state) {
  const bool isCompleted = state == State::Completed;
  inProgressGroup->SetVisible(state == State::InProgress);
  completedGroup->SetVisible(isCompleted);
  claimedGroup->SetVisible(state == State::Claimed);
  background->SetSource(isCompleted ? "UI/Quests/Graphic_TaskPanel_Yellow.png" : regularBackgroundSource);
  content->SetAlpha(state == State::Claimed ? ClaimedAlpha : 1);
  // What can't be claimed doesn't answer a press, and lets its reward explain itself.
  GetComponent<ui::ControlStateAddon>()->PressedScale =
      isCompleted ? std::optional(ClaimingPressedScale) : std::nullopt;
  rewardGroup->SetClickable(state == State::InProgress);
  StopGlowAnimation();
}

void QuestRow::CoverOthers(float share) { content->SetAlpha(std::lerp(ClaimedAlpha, 1.0f, share)); }

base::Routine QuestRow::OpenRewards(const model::GainedRewardInfoWrapper& reward) {
  if (!model::HasPopupFor<model::PackOpening>()) co_return;
  model::OpenPopupFor(model::PackOpening{AsPack(reward), BeginPresentation()});
  co_await EndOfPresentation();
}

base::Callback<void()> QuestRow::BeginPresentation() {
  isPresenting = true;
  return base::WhileAlive(weak_from_this(), [this] { isPresenting = false; });
}

base::Wait QuestRow::EndOfPresentation() {
  return base::WaitUntil([this] { return !isPresenting; });
}

void QuestRow::StartGlowAnimation() {
  if (completedGroup->Visible()) StartGlow(*background);
}

void QuestRow::StopGlowAnimation() { StopGlow(*background, *completeGlowImage); }

}  // namespace screens
