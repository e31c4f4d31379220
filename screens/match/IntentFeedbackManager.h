#pragma once

#include "match/feedback/Feedback.h"
#include "ui/tree/Control.h"

namespace screens {

// Keeps what shows in the match for what the players do, until it is over.
class IntentFeedbackManager : public ui::Control {
 public:
  static void Describe(base::Description<IntentFeedbackManager>& type);

  void InitializeAll(match::IMatchToast& value) { toast = &value; }
  void OnHighlightStarted();
  void OnHighlightEnded() { activeFeedbacks.clear(); }
  void OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command);
  void OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command);
  void ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback);
  void Tick(float deltaSeconds);

 protected:
  void OnDestroy() override;

 private:
  match::IMatchToast* toast = nullptr;  // a part of the same screen
  match::Feedbacks activeFeedbacks;
};

}  // namespace screens
