#pragma once

#include "screens/kit/SmallItems.h"
#include "screens/usertests/LanguageDropDown.h"
#include "screens/usertests/PitchControl.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

// Where those begin who try the game out: the user's national team, a word from his assistant, and the way to a match.
// After some matches the assistant asks for an opinion instead.
class VeskUserTestScreen : public ui::UiScreen {
 public:
  static void Describe(base::Description<VeskUserTestScreen>& type);

  // What the screen shows of the user has changed.
  inline static core::QvDelegate<> RefreshLabels{"RefreshLabels"};

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;

 private:
  void ChooseLanguage();
  void OnLanguageChanged();
  void Init();
  void SetAssistantMessage();
  void ShowSurvey(bool value);

  void OnPlayButton();
  void OnLetsDoItButton();
  void OnEmblemClicked();
  void OnTeamOvrClicked();

  std::shared_ptr<ui::Label> teamOvr, userName, teamName, assistantMessage;
  std::shared_ptr<ui::Image> teamEmblem;
  std::shared_ptr<PitchControl> pitch;
  std::shared_ptr<ui::Group> bigSurveyGroup;
  std::shared_ptr<YellowButton> letsDoItButton, playButton;
  std::shared_ptr<ui::Button> infoButton;
  std::shared_ptr<LanguageDropDown> languageDropDown;
  int32_t emblemClicks = 0;
};

}  // namespace screens
