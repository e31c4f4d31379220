#include "screens/home/HomeCompetitionPreviewLargeControl.h"

#include <algorithm>

#include "content/text/QvLocalization.h"
#include "model/texts/TimeUtilsKx.h"
#include "platform/frame/Clock.h"
#include "screens/app/PopupByName.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

using Communication::MatchType;
constexpr const char* InfoPopup = "TripleCrownInfoPopup";

}  // namespace

void HomeCompetitionPreviewLargeControl::Describe(base::Description<HomeCompetitionPreviewLargeControl>& type) {
  using Self = HomeCompetitionPreviewLargeControl;
  type.Name("HomeCompetitionPreviewLargeControl").Base<Control>();
  ui::SkinParts<&Self::season, &Self::seasonEnds, &Self::tripleCrownGroup, &Self::tripleCrownTimerGroup,
                &Self::infoImage, &Self::cup, &Self::league, &Self::championsLeague>(type);
}

void HomeCompetitionPreviewLargeControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  for (const auto& [panel, type] :
       {std::pair(league, MatchType::League), {cup, MatchType::Cup}, {championsLeague, MatchType::ChampionsLeague}})
    SafeSubscribe(panel->Click(), [this, type = type] { OnCompetitionClicked.Dispatch(type); });

  const bool hasInfo = HasPopup(InfoPopup);
  infoImage->SetVisible(hasInfo);
  tripleCrownGroup->SetClickable(hasInfo);
  SafeSubscribe(tripleCrownGroup->Click(), [](ui::EventArgument& click) {
    click.Consume();
    OpenPopup(InfoPopup);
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
  const base::TimeSpan left = std::max(seasonEnd - platform::UtcNow(), base::TimeSpan());
  const std::string time = "<i>" + model::TimeUtilsKx::GetRemainingTimeInDaysOrColonSeparated(left) + "</i>";
  seasonEnds->SetText(content::QvLocalization::Get("home_sub_screen_season_ends", time));
}

}  // namespace screens
