#pragma once

#include "match/flow/MatchQuestsReporter.h"
#include "screens/match/VeskMatchScreen.h"

namespace screens {

class MatchTransitionControl;

// A whole match: before each highlight a card clash decides who attacks, and at the end there is a summary. Then the
// club's main screen opens again, with the rewards; after a match that no server knows of, the start menu.
// What the user has achieved isn't lost with the connection, even if he ends the game then.
class FullMatchScreen : public VeskMatchScreen {
 public:
  void Update(float deltaSeconds) override;

  static void Describe(base::Description<FullMatchScreen>& type);

 protected:
  void OnStartInRuntime() override;
  base::Routine MatchIntro() override;
  base::Routine HighlightIntro(const HighlightRef& highlight) override;
  base::Routine CoverPitch() override;
  base::Routine MatchOutro() override;
  base::Routine Farewell() override;
  void OnHighlightStarted() override;
  HighlightRef NextHighlight() override;
  void FinishHighlight(const HighlightRef& highlight) override;
  void OpenRootScreen() override;
  void LeaveMatch() override;

 private:
  bool BelongsToClub() const;  // and doesn't come from the start menu
  void LeaveTooLate();
  void OnLogout();
  void PlayTheRestByChance();
  void ReportResult();

  bool isLoggedOut = false;
  std::optional<match::MatchScore> keptScore;                // while the game waits for the connection
  std::optional<match::MatchQuestsReporter> questsReporter;  // from the first highlight on
  std::shared_ptr<MatchTransitionControl> matchTransition;
};

}  // namespace screens
