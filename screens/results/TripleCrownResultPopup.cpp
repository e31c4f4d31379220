#include "screens/results/TripleCrownResultPopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/rewards/RewardWrappers.h"
#include "model/user/UserModel.h"
#include "screens/kit/BackKey.h"
#include "screens/kit/Tween.h"
#include "screens/quests/QuestsToastController.h"
#include "screens/results/GainedPack.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

constexpr float LostCrownAlpha = 0.3f;
constexpr float GlowDelay = 0.4f, GlowSeconds = 0.5f;

const TripleCrownResultPopup::Result& LastSeason() { return model::TripleCrownModel::Instance().PreviousSeasonData(); }

int CrownsOf(const TripleCrownResultPopup::Result& result) {
  return result ? result->leagueWon + result->cupWon + result->clWon : 0;
}

struct TripleCrownResultPopupData : ui::PopupController::PopupData {
  bool IsValid() const override { return CrownsOf(LastSeason()) > 1; }
  void Show() override {
    base::Deref(ui::Application::CurrentApp()).Popups().Open<TripleCrownResultPopup>(LastSeason());
  }
};

}  // namespace

void TripleCrownResultPopup::Describe(base::Description<TripleCrownResultPopup>& type) {
  using Self = TripleCrownResultPopup;
  type.Name("TripleCrownResultPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::emblem, &Self::clubName, &Self::resultTitle, &Self::resultDescription, &Self::crownGlow1,
                &Self::crownGlow2, &Self::crownGlow3, &Self::crown1, &Self::crown2, &Self::crown3, &Self::rewardsGroup,
                &Self::currencyRewardList, &Self::claimButton>(type);
}

void TripleCrownResultPopup::Queue() {
  auto& popups = ui::PopupController::Instance();
  popups.ClearPopupData<TripleCrownResultPopupData>();
  if (CrownsOf(LastSeason()) > 1) popups.ShowPopup(std::make_shared<TripleCrownResultPopupData>());
}

void TripleCrownResultPopup::OnConstructed(Result newResult) {
  TellmarBlurFullscreenPopup::OnConstructed();
  result = newResult ? std::move(newResult)
                     : std::make_shared<model::PreviousSeasonMultipleCrownsResultWrapper>(
                           Communication::PreviousSeasonMultipleCrownsResult{.leagueWon = true, .cupWon = true});
  SafeSubscribe(claimButton->Click(), {this, &TripleCrownResultPopup::ClaimReward});
  SafeSubscribe(Content().KeyDown(), OnBackKey({this, &TripleCrownResultPopup::ClaimReward}));
  if (const auto& user = model::UserModel::Instance().Data()) {
    emblem->Initialize(user->clubData);
    clubName->SetText(content::ToUpper(user->clubData.name));
  }
  const bool hasAll = CrownsOf(result) == 3;
  resultTitle->SetKey(hasAll ? "tripleCrownResultPopup_won" : "tripleCrownResultPopup_almost");
  resultDescription->SetVisibleAndIncludeInLayout(!hasAll);
  crown1->SetAlpha(result->cupWon ? 1 : LostCrownAlpha);
  crown2->SetAlpha(result->leagueWon ? 1 : LostCrownAlpha);
  crown3->SetAlpha(result->clWon ? 1 : LostCrownAlpha);

  const bool hasReward = result->rewardInfo && !result->rewardInfo->rewards.empty();
  rewardsGroup->SetVisibleAndIncludeInLayout(hasReward);
  if (hasReward) currencyRewardList->SetDataProvider(ui::MakeDataList(result->rewardInfo->ToRewardsList()));
}

void TripleCrownResultPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  QuestsToastController::MakeRoom();
  const auto glow = std::make_shared<ui::Animation>();
  glow->delay = GlowDelay;
  glow->duration = GlowSeconds;
  glow->onProgress = [this](float progress) {
    crownGlow1->SetAlpha(result->cupWon ? progress : 0);
    crownGlow2->SetAlpha(result->leagueWon ? progress : 0);
    crownGlow3->SetAlpha(result->clWon ? progress : 0);
  };
  glow->resetProgressImmediately = true;
  AutoDispose(glow);
  glow->Start();
}

void TripleCrownResultPopup::ClaimReward() {
  if (std::exchange(hasClaimed, true)) return;
  claimButton->SetEnabled(false);
  model::TripleCrownModel::Instance().ClaimPreviousSeasonRewards(
      [popup = std::weak_ptr(std::static_pointer_cast<TripleCrownResultPopup>(shared_from_this()))](
          const std::shared_ptr<Communication::GainedRewardInfo>& reward) {
        OpenGainedPack(reward, model::PackModel::PackActionType::CLAIM_CROWN);
        if (const auto open = popup.lock()) open->Close();
      });
}

}  // namespace screens
