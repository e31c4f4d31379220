/*
 * Keeps a queue of popups and runs a routine that opens them one by one. Queuing an entry restarts
 * that routine, which waits until the scene, the tutorial, the open popups and the gesture state
 * all allow it, and then shows the first entry that wants to be shown.
 */
#include "ui/overlays/PopupController.h"

#include <algorithm>

#include "core/NeverDestroyed.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

base::Callback<bool()>& TutorialCheck() {
  static core::NeverDestroyed<base::Callback<bool()>> check;
  return check.value;
}

}  // namespace

// With a news item and then an offer in the queue, where only the offer comes last, another news
// item lands between them and another offer at the end; setToBeFirst goes ahead of both.
void PopupController::ShowPopup(std::shared_ptr<PopupData> data, bool setToBeFirst) {
  auto place = popupData.begin();
  const auto goesBefore = [&](const auto& other) { return !data->ComesLast() && other->ComesLast(); };
  if (!setToBeFirst) place = std::ranges::find_if(popupData, goesBefore);
  popupData.insert(place, std::move(data));
  Restart();
}

void PopupController::Restart() {
  StopRoutines();
  StartRoutine(ShowAll());
}

base::Routine PopupController::ShowAll() {
  while (!popupData.empty()) {
    co_await base::WaitUntil(&PopupController::AllConditionsFulfilled);
    co_await base::NextFrame();
    // A frame has passed since the wait ended, so the conditions may have changed.
    if (AllConditionsFulfilled()) ShowNext();
  }
}

// Showing one may queue others, before or behind it.
void PopupController::ShowNext() {
  const auto found = std::ranges::find_if(popupData, [](const auto& data) { return data->ShouldShow(); });
  if (found == popupData.end()) return;
  const auto next = *found;
  if (next->IsValid()) next->Show();
  // Show may have changed the deque, which invalidates iterators, so the entry is looked up again
  // by its pointer.
  const auto shown = std::ranges::find(popupData, next);
  if (shown != popupData.end()) popupData.erase(shown);
}

void PopupController::SetTutorialCheck(base::Callback<bool()> isFinished) { TutorialCheck() = std::move(isFinished); }

bool PopupController::AllConditionsFulfilled() {
  // IsOnMainScene goes first: it is false without an application, which the last condition
  // dereferences.
  return IsOnMainScene() && IsTutorialFinished() && AreAllPopupsClosed() &&
         !Application::CurrentApp()->InputEventProcessor().IsInGesture();
}

bool PopupController::IsOnMainScene() {
  const Application* app = Application::CurrentApp();
  return app && app->SceneHolder().CurrentSceneName() == "MainScreen";
}

bool PopupController::IsTutorialFinished() {
  return Application::IsInIsolationMode() || !TutorialCheck() || TutorialCheck()();
}

bool PopupController::AreAllPopupsClosed() {
  const Application* app = Application::CurrentApp();
  return app && (app->Popups().NothingIsOpened() || app->Popups().TopControl<IGameModePopup>());
}

}  // namespace ui
