#pragma once

#include "content/text/LanguageInfo.h"
#include "match/scenarios/MatchDataHelper.h"
#include "ui/controls/CheckBox.h"
#include "ui/overlays/DropDown.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// The developers' start menu: matches that need no server, with the scenario and the switches that they choose here.
class VeskHomeScreen : public ui::UiScreen {
 public:
  static void Describe(base::Description<VeskHomeScreen>& type);

  // Also for others who let developers play, with the teams that are set here.
  static void Play(const match::MatchDataHelper::LocalMatch& match, bool withClash = false);

 protected:
  void OnStartInRuntime() override;

 private:
  void SetScenarioDropDown();
  void SetGoalkeeperDropDown();
  void SetTeams();

  void PlaySession(bool isUserAttacking);
  void FullMatchPlay();
  void PlaySelectedScenario(bool isUserAttacking);
  void ReplayClick();
  void PassingTestPlay();
  static std::shared_ptr<match::MatchData> CreateMatchData(match::MatchType matchType);
  static void Open(std::shared_ptr<match::MatchData> matchData, bool withClash = false);

  void OnSelectedScenario();
  void OnSelectedGoalkeeperDefendingType();
  void OnUserTestButtonClick();
  void ChangeLanguage(const content::LanguageInfo& language);

  std::shared_ptr<ui::Button> serbianButton, englishButton;
  std::shared_ptr<ui::Button> attackOnlyButton, defenseOnlyButton, fullMatchButton, replayButton, playAttackButton,
      playDefenseButton, setTeamsButton, passingTestButton, userTestButton;
  std::shared_ptr<ui::DropDown> scenarioDropDown, goalkeeperDropDown;
  std::shared_ptr<ui::CheckBox> singlePassAndShootCheckbox;
};

}  // namespace screens
