#pragma once

#include "match/feedback/Feedback.h"
#include "match/flow/MatchModel.h"
#include "match/highlight/HighlightContext.h"
#include "platform/frame/FocusWait.h"
#include "ui/controls/Button.h"
#include "ui/controls/Control3D.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/SceneHolder.h"

namespace match {
class MatchAnalyticsForwarder;
}

namespace screens {

class IntentFeedbackManager;
class MatchToastMessage;
class MatchUiController;
class TutorialDirector;
class UserInputManager;

// Plays a match: one highlight after the other on the pitch. Whoever opens it says which:
//
//   TellmarApp::Instance()->OpenScene<VeskMatchScreen>(true)->Initialize(matchModel);
//
// When the last highlight is over, the start menu opens again.
class VeskMatchScreen : public ui::UiScreen, public ui::IUiUpdatable {
 public:
  static constexpr const char* ScenePath = "Assets/Scenes/Match.hostra";

  static void Describe(base::Description<VeskMatchScreen>& type);

  void Initialize(std::shared_ptr<match::MatchModel> model);
  void Update(float deltaSeconds) override;

  const std::shared_ptr<match::MatchModel>& MatchModel() const { return matchModel; }
  MatchUiController& UiController() const { return *uiController; }
  UserInputManager& InputManager() const { return *inputManager; }

  // What a player is to do, from the user's finger or the opponent's bot. Replays keep it.
  void SetInputData(match::PlayerId player, const std::shared_ptr<const match::IInputData>& inputData);
  void ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback);
  bool IsHeld() const;  // the user can't play now: what he wants is refused

 protected:
  using HighlightRef = std::shared_ptr<match::Highlight>;

  void OnConstructed();
  void OnDestroy() override;

  // What follows what in a match, which keeps the highlights for them. Screens that show more between the highlights
  // override these.
  virtual base::Routine MatchIntro();
  virtual base::Routine HighlightIntro(const HighlightRef& highlight);
  virtual base::Routine MatchOutro();
  virtual base::Routine Farewell();    // right before another screen opens
  virtual base::Routine CoverPitch();  // after a highlight
  virtual void OnHighlightStarted();
  virtual HighlightRef NextHighlight();  // none when the match is over
  virtual void FinishHighlight(const HighlightRef& highlight);
  virtual void OpenRootScreen();                      // after the match
  virtual void LeaveMatch() { ReturnToRootScene(); }  // before its end, as developers may
  void StandStill() { matchFrameRoutine.Stop(); }     // for good: nothing follows any more

  void ForgetUnfinishedReplay();  // of a highlight that nobody plays to its end

 private:
  void OnSceneLoaded();
  base::Routine MatchController();
  void InitializeAll();
  base::Routine HighlightPlay(const HighlightRef& highlight);
  base::Routine HighlightOutro(const HighlightRef& highlight);
  void DisposeAll();
  void ReturnToRootScene();

  void OnFreezeStart();
  void OnFreezeEnd();
  void OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command);
  void OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command);
  void OnReplayInputClick();
  void OnDebugButtonClicked();
  void OnScenarioNameClicked();

  std::shared_ptr<MatchUiController> uiController;
  std::shared_ptr<UserInputManager> inputManager;
  std::shared_ptr<IntentFeedbackManager> intentFeedbackManager;
  std::shared_ptr<MatchToastMessage> toast;
  std::shared_ptr<TutorialDirector> tutorial;  // in the user's first matches
  std::shared_ptr<ui::Label> scenarioName;
  std::shared_ptr<ui::Button> replayInputButton, btnExit, debugButton;
  std::shared_ptr<ui::Group> btnGroup;

  std::shared_ptr<match::MatchModel> matchModel;
  std::shared_ptr<match::MatchAnalyticsForwarder> analytics;  // of a match of the server
  std::shared_ptr<match::HighlightContext> highlightContext;  // null between highlights
  base::Routine matchFrameRoutine;
  std::optional<platform::FocusWait> focusWait;
};

}  // namespace screens
