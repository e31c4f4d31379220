#include "screens/cups/CupModePopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/competitions/CupModel.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/cups/AllRewardsPopups.h"
#include "screens/cups/KnockoutProgressedPopup.h"
#include "screens/kit/FirstTime.h"
#include "screens/results/CompetitionInfoPopup.h"
#include "screens/results/CompetitionRecapPopup.h"
#include "ui/tree/Application.h"

namespace screens {

using content::QvLocalization;
using model::CupModel;

void CupModePopup::Describe(base::Description<CupModePopup>& type) {
  using Self = CupModePopup;
  type.Name("CupModePopup").Base<GameModePopup>();
  ui::SkinParts<&Self::cupNextMatchControl, &Self::cupKnockoutControl, &Self::currentCupEmblem, &Self::timerLabel,
                &Self::cupNameLabel, &Self::rulesButton, &Self::rewardsButton>(type);
}

void CupModePopup::OnConstructed() {
  GameModePopup::OnConstructed();
  RefreshTabs(true);
  SafeSubscribe(rulesButton->Click(), [this] { App()->Popups().Open<CompetitionInfoPopup>(CompetitionType::Cup); });
  SafeSubscribe(rewardsButton->Click(), [this] { App()->Popups().Open<CupAllRewardsPopup>(); });
}

void CupModePopup::OnStart() {
  GameModePopup::OnStart();
  auto& cup = CupModel::Instance();
  SafeSubscribe(cup.ModelUpdated, {this, &CupModePopup::OnCupModelUpdated});
  SafeSubscribe(cup.OnRoundFinished, [] { CupModel::Instance().GetCup(); });
  SafeSubscribe(model::UserModel::Instance().NamesSaved, [] { CupModel::Instance().GetCup(); });
  StartRepeatingTimer(1, {this, &CupModePopup::RefreshTimeLeft});
  cup.GetCup();
}

void CupModePopup::OnStartInRuntime() {
  GameModePopup::OnStartInRuntime();
  if (IsFirstTime("CupRules")) App()->Popups().Open<CompetitionInfoPopup>(CompetitionType::Cup, true);
}

void CupModePopup::OnCupModelUpdated() {
  const bool isLoading = CupModel::Instance().IsLoading();
  Tabs().SetSpinnerActive(isLoading);
  const auto cup = CupModel::Instance().CupData();
  if (!cup) return;
  const int32_t division = cup->currentDivision ? cup->currentDivision->divisionId : 1;
  currentCupEmblem->SetSource(model::VisualSettings::I().cupEmblemSrc);
  cupNameLabel->SetText(content::ToUpper(QvLocalization::Get("cup_division_name_" + std::to_string(division - 1))));
  RefreshTimeLeft();
  if (isLoading) return;
  if (cup->isInShort) return AskAgainSoon([] { CupModel::Instance().GetCup(); });
  QueueRecap(*cup);  // all of it at once
  cupKnockoutControl->SetVisible(!cup->rounds.empty());
  cupKnockoutControl->RefreshData(cup->rounds);
  cupNextMatchControl->Refresh();
  RefreshTabs(cup->IsParticipating());
}

void CupModePopup::QueueRecap(const model::CupDataWrapper& cup) {
  const auto recap = cup.cupRecap;
  if (!recap) return;
  CupModel::Instance().MarkRecapAsSeen();
  const int32_t division = cup.currentDivision ? cup.currentDivision->divisionId : 1;
  auto& popups = ui::PopupController::Instance();
  popups.ShowPopup(std::make_shared<CompetitionRecapPopup::CompetitionRecapPopupData>(division, *recap));

  if (recap->LastRound() >= cup.roundIndex) return;  // that was in the last season
  const auto progress = std::make_shared<KnockoutProgressedPopup::KnockoutProgressedPopupData>();
  progress->hasProgressed = cup.myRoundIndex == cup.roundIndex;
  progress->roundId = cup.myRoundIndex;
  progress->divisionId = division;
  if (const auto& user = model::UserModel::Instance().Data()) progress->club = user->clubData;
  popups.ShowPopup(progress);
}

void CupModePopup::RefreshTabs(bool isParticipating) {
  Tabs().SetButtonList({QvLocalization::Get("CupGameMode_NextMatch"), QvLocalization::Get("CupGameMode_Knockout")},
                       !isParticipating);
  if (!isParticipating) Tabs().SetSelectedIndex(0);  // the other has the last cup
}

void CupModePopup::RefreshTimeLeft() {
  const auto cup = CupModel::Instance().CupData();
  if (!cup) return;
  const base::DateTime now = core::QvTime::UtcNow();
  timerLabel->SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(cup->expirationTime - now));
  if (cup->IsParticipating() && cup->roundExpiringTime <= now)
    endWatch.OnPassed(cup->roundExpiringTime, [] { CupModel::Instance().GetCup(); });
}

}  // namespace screens
