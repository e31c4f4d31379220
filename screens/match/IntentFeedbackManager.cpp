#include "screens/match/IntentFeedbackManager.h"

#include "match/highlight/HighlightContextBase.h"
#include "screens/match/PlayerFeedback.h"

namespace screens {

using match::HighlightContextBase;

void IntentFeedbackManager::Describe(base::Description<IntentFeedbackManager>& type) {
  type.Name("IntentFeedbackManager").Base<Control>();
}

void IntentFeedbackManager::OnDestroy() {
  Control::OnDestroy();
  activeFeedbacks.clear();
}

void IntentFeedbackManager::InitializeAll(match::IMatchToast& toastValue, MatchUiController& uiController,
                                          const UserInputManager& inputManager) {
  toast = &toastValue;
  ui = &uiController;
  input = &inputManager;
}

void IntentFeedbackManager::OnHighlightStarted() {
  HighlightContextBase& context = base::Deref(HighlightContextBase::I());
  if (ui) {
    ShowFeedbackImmediately(CreatePlayerCardIndicator(context, *ui));
    ShowFeedbackImmediately(CreatePlayerNamesIndicator(context, *ui, *input));
  }
  if (context.IsUserAttacking()) ShowFeedbackImmediately(match::CreateMovementArrowIndicator(context));
}

void IntentFeedbackManager::OnCommandStarted(const std::shared_ptr<match::IntentCommand>& command) {
  HighlightContextBase* context = HighlightContextBase::I();
  if (!context || !toast || context->IsFinished()) return;  // what the players do in the outro is nobody's concern
  match::ShowFeedbackOnCommandStart(*context, command, *toast, activeFeedbacks);
  if (!ui) return;
  if (auto tackle = CreateTackleFeedback(*context, command, *ui)) ShowFeedbackImmediately(std::move(tackle));
}

void IntentFeedbackManager::OnCommandFinished(const std::shared_ptr<match::IntentCommand>& command) {
  HighlightContextBase* context = HighlightContextBase::I();
  if (!context || !toast) return;
  match::ShowFeedbackOnCommandFinished(*context, *command, activeFeedbacks);
  for (const auto& feedback : activeFeedbacks)
    if (feedback->Command() == command.get()) feedback->OnCommandFinished();
}

void IntentFeedbackManager::ShowFeedbackImmediately(std::unique_ptr<match::Feedback> feedback) {
  activeFeedbacks.push_back(std::move(feedback));
}

void IntentFeedbackManager::Tick(float deltaSeconds) {
  std::erase_if(activeFeedbacks, [](const auto& feedback) { return feedback->IsFinished(); });
  for (const auto& feedback : activeFeedbacks) feedback->Tick(deltaSeconds);
}

}  // namespace screens
