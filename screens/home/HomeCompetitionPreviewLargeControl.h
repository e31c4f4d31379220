#pragma once

#include "screens/home/HomeCompetitionControl.h"

namespace screens {

// The season: its number and end, and the three competitions that make the triple crown.
class HomeCompetitionPreviewLargeControl : public ui::Control {
 public:
  static void Describe(base::Description<HomeCompetitionPreviewLargeControl>& type);

  core::QvDelegate<Communication::MatchType> OnCompetitionClicked{"OnCompetitionClicked"};

  void SetInfo(const CompetitionPreviewData& leagueData, const CompetitionPreviewData& cupData,
               const CompetitionPreviewData& championsLeagueData, int32_t currentSeason, base::DateTime seasonEnds);
  ui::Group& TripleCrownTimerGroup() const { return *tripleCrownTimerGroup; }

 protected:
  void OnStartInRuntime() override;

 private:
  void UpdateTime();

  std::shared_ptr<ui::Label> season, seasonEnds;
  std::shared_ptr<ui::Group> tripleCrownGroup, tripleCrownTimerGroup;
  std::shared_ptr<HomeCompetitionControl> cup, league, championsLeague;
  base::DateTime seasonEnd;
  std::shared_ptr<core::ITimer> timer;
};

}  // namespace screens
