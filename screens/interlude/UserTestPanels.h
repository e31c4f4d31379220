#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "screens/teams/UserTeamControl.h"
#include "ui/controls/Button.h"

// How a match of a play test begins and ends. National teams play in it: the user's is the home side, whatever he has
// chosen before.
namespace screens {

// Both teams come in, one after the other.
//
//   panel->SetData();
//   co_await panel->StartIntroAnimation();
class MatchStartedControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchStartedControl>& type);

  void SetData();  // by the settings and what the user has chosen
  base::Routine StartIntroAnimation();

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<UserTeamControl> homeUser, awayUser;
};

// The score of both teams, until the user goes on. Then he is asked how it was.
//
//   panel->SetData(score);
//   while (!panel->IsOver()) co_await base::NextFrame();
class MatchFinishedControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchFinishedControl>& type);

  void SetData(const match::MatchScore& score);
  bool IsOver() const { return !continueButton->Clickable(); }

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void OnContinueButtonClicked();

  std::shared_ptr<ui::Label> homeGoals, homeWinnerLabel, homeManagerName, homeCountryName;
  std::shared_ptr<ui::Label> awayGoals, awayWinnerLabel, awayManagerName, awayCountryName;
  std::shared_ptr<ui::Image> homeEmblem, awayEmblem;
  std::shared_ptr<ui::Button> continueButton;
};

}  // namespace screens
