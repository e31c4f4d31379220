/*
 * Declares the league's screen as a GameModePopup: the overrides supply the header, the pages, the
 * end times and the timer label, and three controls make up the pages.
 */
#pragma once

#include "screens/league/LeagueNextMatchControl.h"
#include "screens/league/LeagueScheduleControl.h"
#include "screens/league/LeagueTableControl.h"
#include "screens/popups/GameModePopup.h"

namespace screens {

// The league: the next match, the table and the fixtures.
//
//   app->Popups().Open<LeagueModePopup>();
class LeagueModePopup : public GameModePopup {
 public:
  static void Describe(base::Description<LeagueModePopup>& type);

 protected:
  void OnConstructed();
  void OnStart() override;

 private:
  void RefreshHeader() override;
  bool IsInShort() const override;
  void RefreshPages() override;
  // Empty while the league is loading; otherwise it holds the ends of both the season and the
  // current round.
  std::optional<Ends> GetEnds() const override;
  // Lends the base class this skin's label. It dereferences the part, so the skin must have bound
  // it before the first call.
  ui::Label& TimerLabel() const override { return *timerLabel; }
  void QueueRecap();

  bool isFirstTimeOpening = false;  // he has missed nothing then
  std::shared_ptr<LeagueNextMatchControl> leagueNextMatchControl;
  std::shared_ptr<LeagueTableControl> leagueTableControl;
  std::shared_ptr<LeagueScheduleControl> leagueScheduleControl;
  std::shared_ptr<ui::Button> rulesButton, divisionsButton;
  std::shared_ptr<ui::Image> currentLeagueEmblem;
  std::shared_ptr<ui::Label> timerLabel, leagueNameLabel, leagueRankLabel;
};

}  // namespace screens
