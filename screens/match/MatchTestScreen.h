#pragma once

#include "match/matchtests/TestHighlightContext.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/SceneHolder.h"

namespace screens {

class IntentFeedbackManager;
class MatchToastMessage;

// Plays developers' tests of the engine, one after the other, and goes back to the start menu.
//
//   TellmarApp::Instance()->OpenScene<MatchTestScreen>(true)->Initialize(tests);
class MatchTestScreen : public ui::UiScreen, public ui::IUiUpdatable {
 public:
  using Tests = std::vector<std::shared_ptr<match::MatchTest>>;

  static void Describe(base::Description<MatchTestScreen>& type);

  void Initialize(Tests tests);
  void Update(float deltaSeconds) override;

 protected:
  void OnDestroy() override;

 private:
  void OnSceneLoaded();
  base::Routine TestController();
  void DisposeAll();
  void ReturnToRootScene();

  void OnFreezeStart();
  void OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command);
  void OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command);

  std::shared_ptr<IntentFeedbackManager> intentFeedbackManager;
  std::shared_ptr<MatchToastMessage> toast;

  Tests matchTests;
  std::shared_ptr<match::MatchTest> currentTest;
  std::shared_ptr<match::TestHighlightContext> context;  // null between tests
  base::Routine testFrameRoutine;
};

}  // namespace screens
