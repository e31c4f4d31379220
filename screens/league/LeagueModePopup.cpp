#include "screens/league/LeagueModePopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/QvTime.h"
#include "model/competitions/LeagueModel.h"
#include "model/texts/TimeUtilsKx.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/FirstTime.h"
#include "screens/league/LeagueDivisionsPopup.h"
#include "screens/results/CompetitionInfoPopup.h"
#include "screens/results/CompetitionRecapPopup.h"
#include "ui/tree/Application.h"

namespace screens {

using content::QvLocalization;
using model::LeagueModel;

void LeagueModePopup::Describe(base::Description<LeagueModePopup>& type) {
  using Self = LeagueModePopup;
  type.Name("LeagueModePopup").Base<GameModePopup>();
  ui::SkinParts<&Self::leagueNextMatchControl, &Self::leagueTableControl, &Self::leagueScheduleControl,
                &Self::currentLeagueEmblem, &Self::rulesButton, &Self::divisionsButton, &Self::timerLabel,
                &Self::leagueNameLabel, &Self::leagueRankLabel>(type);
}

void LeagueModePopup::OnConstructed() {
  GameModePopup::OnConstructed();
  Tabs().SetButtonList({QvLocalization::Get("LeagueGameMode_NextMatch"), QvLocalization::Get("LeagueGameMode_Table"),
                        QvLocalization::Get("LeagueGameMode_Fixtures")},
                       false);
  SafeSubscribe(rulesButton->Click(), [this] { App()->Popups().Open<CompetitionInfoPopup>(CompetitionType::League); });
  SafeSubscribe(divisionsButton->Click(), [this] { App()->Popups().Open<LeagueDivisionsPopup>(); });
}

void LeagueModePopup::OnStart() {
  GameModePopup::OnStart();
  auto& league = LeagueModel::Instance();
  SafeSubscribe(league.ModelUpdated, {this, &LeagueModePopup::OnLeagueModelUpdated});
  SafeSubscribe(league.OnRoundFinished, [] { LeagueModel::Instance().GetLeague(); });
  SafeSubscribe(model::UserModel::Instance().NamesSaved, [] { LeagueModel::Instance().GetLeague(); });
  StartRepeatingTimer(1, {this, &LeagueModePopup::RefreshTimeLeft});
  isFirstTimeOpening = IsFirstTime("LeagueFirstTimeOpen");
  league.GetLeague();
}

void LeagueModePopup::OnLeagueModelUpdated() {
  const bool isLoading = LeagueModel::Instance().IsLoading();
  Tabs().SetSpinnerActive(isLoading);
  RefreshHeader();
  if (isLoading) return;
  if (LeagueModel::Instance().Rounds().empty()) return AskAgainSoon([] { LeagueModel::Instance().GetLeague(); });
  QueueRecap();  // all of it at once
  leagueNextMatchControl->Refresh();
  leagueTableControl->SetData(LeagueModel::Instance().LeagueList());
  leagueScheduleControl->Refresh();
}

void LeagueModePopup::QueueRecap() {
  auto& league = LeagueModel::Instance();
  const auto recap = league.Recap();
  if (!recap || !league.CurrentDivision()) return;
  league.MarkRecapAsSeen();
  if (isFirstTimeOpening) return;
  ui::PopupController::Instance().ShowPopup(
      std::make_shared<CompetitionRecapPopup::CompetitionRecapPopupData>(league.CurrentDivision()->divisionId, *recap));
}

void LeagueModePopup::RefreshHeader() {
  const auto& league = LeagueModel::Instance();
  if (!league.CurrentDivision()) return;
  const int32_t division = league.CurrentDivision()->divisionId;
  currentLeagueEmblem->SetSource(model::VisualSettings::I().GetDivisionEmblemSrc(division));
  leagueNameLabel->SetText(
      content::ToUpper(QvLocalization::Get("league_division_name_" + std::to_string(division - 1))));
  leagueRankLabel->SetText(QvLocalization::Get("GameMode_RankLabel") + " " + std::to_string(league.MyPosition()));
  RefreshTimeLeft();
}

void LeagueModePopup::RefreshTimeLeft() {
  const auto& league = LeagueModel::Instance();
  if (league.IsLoading()) return;
  const base::DateTime now = core::QvTime::UtcNow();
  timerLabel->SetText(model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(league.ExpiringTime() - now));
  if (league.RoundExpiringTime() <= now)
    endWatch.OnPassed(league.RoundExpiringTime(), [] { LeagueModel::Instance().GetLeague(); });
}

}  // namespace screens
