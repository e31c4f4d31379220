/*
 * Fills the league's screen from LeagueModel: a header, three tabs and a recap of what happened
 * since the last visit. OnStart sets up the watch on the model, and the overrides read the model
 * afresh whenever they are called, so the popup keeps no copy of the league. The one state of its
 * own is whether the league is opened for the first time, which decides if a recap is shown.
 */
#include "screens/league/LeagueModePopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "model/competitions/LeagueModel.h"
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
  // Must be known before the watch starts, since QueueRecap reads it as soon as the pages are
  // refreshed.
  isFirstTimeOpening = IsFirstTime("LeagueFirstTimeOpen");
  Watch<LeagueModel>([] { LeagueModel::Instance().GetLeague(); });
}

void LeagueModePopup::RefreshHeader() {
  const auto& league = LeagueModel::Instance();
  // Without a division there is nothing to name, and the header stays as it was.
  if (!league.CurrentDivision()) return;
  const int32_t division = league.CurrentDivision()->divisionId;
  currentLeagueEmblem->SetSource(model::VisualSettings::I().GetDivisionEmblemSrc(division));
  // Name keys count from 0: division 3 reads league_division_name_2.
  leagueNameLabel->SetText(
      content::ToUpper(QvLocalization::Get("league_division_name_" + std::to_string(division - 1))));
  leagueRankLabel->SetText(QvLocalization::Get("GameMode_RankLabel") + " " + std::to_string(league.MyPosition()));
}

bool LeagueModePopup::IsInShort() const { return LeagueModel::Instance().Rounds().empty(); }

void LeagueModePopup::RefreshPages() {
  QueueRecap();  // all of it at once
  leagueNextMatchControl->Refresh();
  leagueTableControl->SetData(LeagueModel::Instance().LeagueList());
  leagueScheduleControl->Refresh();
}

std::optional<GameModePopup::Ends> LeagueModePopup::GetEnds() const {
  const auto& league = LeagueModel::Instance();
  // While loading no end times are given, so that none are taken from a league that isn't there
  // yet.
  if (league.IsLoading()) return std::nullopt;
  return Ends{.season = league.ExpiringTime(), .round = league.RoundExpiringTime()};
}

void LeagueModePopup::QueueRecap() {
  auto& league = LeagueModel::Instance();
  const auto recap = league.Recap();
  // Leaves before the recap is marked, so one that arrives ahead of the division is kept for a
  // later refresh.
  if (!recap || !league.CurrentDivision()) return;
  // Marked before the check for the first opening: a newcomer's recap is dropped for good instead
  // of turning up next time. It also keeps later refreshes from queueing the same recap again.
  league.MarkRecapAsSeen();
  if (isFirstTimeOpening) return;
  ui::PopupController::Instance().ShowPopup(
      std::make_shared<CompetitionRecapPopup::CompetitionRecapPopupData>(league.CurrentDivision()->divisionId, *recap));
}

}  // namespace screens
