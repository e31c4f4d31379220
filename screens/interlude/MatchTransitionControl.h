#pragma once

#include "screens/clash/ClockAndBarTransitionControl.h"
#include "screens/interlude/HighlightControl.h"
#include "screens/interlude/MatchChancesControl.h"
#include "screens/interlude/MatchEndedControl.h"
#include "screens/interlude/MatchVsControl.h"
#include "screens/interlude/SquadControl.h"
#include "screens/interlude/TacticsControl.h"
#include "screens/interlude/TransitionControl.h"
#include "screens/interlude/UserTestPanels.h"
#include "screens/kit/SmallItems.h"

namespace screens {

class MatchTopControl;

// What a match shows around its highlights: who plays, the card clash with its clock, whose turn it is, and how good
// the chance.
//
//   co_await transition->StartMatchIntro(matchData);                 // which must outlive it
//   co_await transition->HighlightIntro(matchData, highlight);       // the clash decides what it will be
//   transition->OnHighlightStarted();                                // shows the pitch
//   co_await transition->CoverPitch(matchData);
//   co_await transition->StartMatchEnd(matchData);                   // until the user goes on
class MatchTransitionControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchTransitionControl>& type);

  base::Routine StartMatchIntro(const match::MatchData& matchData);
  base::Routine HighlightIntro(const match::MatchData& matchData, match::Highlight& highlight);
  void OnHighlightStarted();
  void HidePanels();
  bool IsCoveringPitch() const { return vfxTransition->IsCovering(); }
  base::Routine CoverPitch(const match::MatchData& matchData);
  base::Routine StartMatchEnd(const match::MatchData& matchData);
  base::Routine OutroFadeOut();  // of all that it shows

  const match::CardClash& CardClash() const { return clockAndBarControl->CardClash(); }

 protected:
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void OnGestureFinished();
  base::Routine ShowUserTestTeams();
  void PrepareLineups(const match::MatchData& matchData);
  base::Routine ShowLineups();
  base::Routine CountDownToKickOff();
  // What the score means to the user, after a goal and before the last highlight. A tap ends it.
  base::Routine ShowStanding(const match::MatchData& matchData, match::HighlightControlData data);
  base::Routine ShowTurn(const match::MatchData& matchData, const match::Highlight& highlight);

  std::shared_ptr<ui::Group> contentGroup, introTimer;
  std::shared_ptr<Timer> kickOffTimer;
  std::shared_ptr<MatchVsControl> matchVsControl;
  std::shared_ptr<SquadControl> userSquadControl, opponentSquadControl;
  std::shared_ptr<MatchChancesControl> matchChancesControl;
  std::shared_ptr<HighlightControl> userHighlightControl;
  std::shared_ptr<MatchEndedControl> matchEndedControl;
  std::shared_ptr<MatchStartedControl> matchStartedControl;
  std::shared_ptr<MatchFinishedControl> matchFinishedControl;
  std::shared_ptr<TacticsControl> tacticsControl;
  std::shared_ptr<MatchTopControl> matchTopControl;
  std::shared_ptr<ClockAndBarTransitionControl> clockAndBarControl;
  std::shared_ptr<TransitionControl> vfxTransition;
  base::Routine countdown, standing;
  const match::Highlight* clashHighlight = nullptr;  // while its card clash shows, and whose turn it brought
};

}  // namespace screens
