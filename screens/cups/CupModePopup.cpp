#include "screens/cups/CupModePopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/competitions/CupModel.h"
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
  Watch<CupModel>([] { CupModel::Instance().GetCup(); });
}

void CupModePopup::OnStartInRuntime() {
  GameModePopup::OnStartInRuntime();
  if (IsFirstTime("CupRules")) App()->Popups().Open<CompetitionInfoPopup>(CompetitionType::Cup, true);
}

void CupModePopup::RefreshHeader() {
  const auto cup = CupModel::Instance().CupData();
  if (!cup) return;
  const int32_t division = cup->currentDivision ? cup->currentDivision->divisionId : 1;
  currentCupEmblem->SetSource(model::VisualSettings::I().cupEmblemSrc);
  cupNameLabel->SetText(content::ToUpper(QvLocalization::Get("cup_division_name_" + std::to_string(division - 1))));
}

bool CupModePopup::IsInShort() const {
  const auto cup = CupModel::Instance().CupData();
  return cup && cup->isInShort;
}

void CupModePopup::RefreshPages() {
  const auto cup = CupModel::Instance().CupData();
  if (!cup) return;
  QueueRecap(*cup);  // all of it at once
  cupKnockoutControl->SetVisible(!cup->rounds.empty());
  cupKnockoutControl->RefreshData(cup->rounds);
  cupNextMatchControl->Refresh();
  RefreshTabs(cup->IsParticipating());
}

std::optional<GameModePopup::Ends> CupModePopup::GetEnds() const {
  const auto cup = CupModel::Instance().CupData();
  if (!cup) return std::nullopt;
  return Ends{.season = cup->expirationTime,
              .round = cup->IsParticipating() ? std::optional(cup->roundExpiringTime) : std::nullopt};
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
  popups.ShowPopup(progress);
}

void CupModePopup::RefreshTabs(bool isParticipating) {
  Tabs().SetButtonList({QvLocalization::Get("CupGameMode_NextMatch"), QvLocalization::Get("CupGameMode_Knockout")},
                       !isParticipating);
  if (!isParticipating) Tabs().SetSelectedIndex(0);  // the other has the last cup
}

}  // namespace screens
