#include "screens/home/HomeCompetitionPreviewLargeControl.h"

#include "content/text/QvLocalization.h"
#include "screens/kit/Countdown.h"
#include "screens/results/TripleCrownInfoPopup.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {

using Communication::MatchType;

void HomeCompetitionPreviewLargeControl::Describe(base::Description<HomeCompetitionPreviewLargeControl>& type) {
  using Self = HomeCompetitionPreviewLargeControl;
  type.Name("HomeCompetitionPreviewLargeControl").Base<Control>();
  ui::SkinParts<&Self::season, &Self::seasonEnds, &Self::tripleCrownGroup, &Self::tripleCrownTimerGroup, &Self::cup,
                &Self::league, &Self::championsLeague>(type);
}

void HomeCompetitionPreviewLargeControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  for (const auto& [panel, type] :
       {std::pair(league, MatchType::League), {cup, MatchType::Cup}, {championsLeague, MatchType::ChampionsLeague}})
    SafeSubscribe(panel->Click(), [this, type = type] { OnCompetitionClicked.Dispatch(type); });

  SafeSubscribe(tripleCrownGroup->Click(), [this](ui::EventArgument& click) {
    click.Consume();
    App()->Popups().Open<TripleCrownInfoPopup>();
  });
}

void HomeCompetitionPreviewLargeControl::SetInfo(const CompetitionPreviewData& leagueData,
                                                 const CompetitionPreviewData& cupData,
                                                 const CompetitionPreviewData& championsLeagueData,
                                                 int32_t currentSeason, base::DateTime end) {
  season->SetText(content::QvLocalization::Get("home_sub_screen_season", currentSeason));
  seasonEnd = end;
  UpdateTime();
  if (!timer) timer = StartRepeatingTimer(1, {this, &HomeCompetitionPreviewLargeControl::UpdateTime});
  league->SetInfo(leagueData);
  cup->SetInfo(cupData);
  championsLeague->SetInfo(championsLeagueData);
}

void HomeCompetitionPreviewLargeControl::UpdateTime() {
  seasonEnds->SetText(
      content::QvLocalization::Get("home_sub_screen_season_ends", "<i>" + TimeLeft(seasonEnd) + "</i>"));
}

}  // namespace screens
