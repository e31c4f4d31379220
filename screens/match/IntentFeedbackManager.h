#pragma once

#include "match/feedback/Feedback.h"
#include "ui/tree/Control.h"

namespace screens {

class MatchUiController;
class UserInputManager;

// Keeps what shows in the match for what the players do, until it is over.
class IntentFeedbackManager : public ui::Control {
 public:
  static void Describe(base::Description<IntentFeedbackManager>& type);

  void InitializeAll(match::IMatchToast& toast, MatchUiController& uiController, const UserInputManager& inputManager);
  void InitializeAll(match::IMatchToast& toastValue) { toast = &toastValue; }  // without names, cards and duels
  void OnHighlightStarted();
  void OnHighlightEnded() { activeFeedbacks.clear(); }
  void OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command);
  void OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command);
  void ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback);
  void Tick(float deltaSeconds);

 protected:
  void OnDestroy() override;

 private:
  match::IMatchToast* toast = nullptr;  // these three are parts of the same screen
  MatchUiController* ui = nullptr;
  const UserInputManager* input = nullptr;
  match::Feedbacks activeFeedbacks;
};

}  // namespace screens
