#include "screens/tutorials/LessonAddon.h"

#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "model/user/UserModel.h"
#include "screens/home/MainScreen.h"

namespace screens {

void LessonAddon::Describe(base::Description<LessonAddon>& type) { type.Name("LessonAddon").Base<Addon>(); }

void LessonAddon::OnDestroy() {
  StopPointing();
  Addon::OnDestroy();
}

void LessonAddon::PointAt(TutorialFullScreenPopupData what) {
  StopPointing();
  highlightPopup = TutorialFullScreenPopup::Show(std::move(what));
}

void LessonAddon::PointAt(ui::Control* control, const char* textKey, TutorialHandType hand) {
  PointAt({.ControlToHighlight = ui::Weak(control),
           .MessageText = textKey ? content::QvLocalization::Get(textKey) : "",
           .HandType = hand});
}

void LessonAddon::StopPointing() {
  if (const auto popup = std::exchange(highlightPopup, nullptr)) popup->Destroy();
}

void LessonAddon::Track(model::TutorialTrackingStep step) {
  if (!tracker) tracker.emplace(model::UserModel::Instance().Data()->userId);
  tracker->TrackTutorialStep(step, true);
}

void LessonAddon::AfterFrames(int frames, base::Callback<void()> action) {
  core::AppEvents::InvokeAfterFrames(frames, base::WhileAlive<>(ui::Weak(this), [this, action = std::move(action)] {
                                       if (!IsDestroyed()) action();
                                     }));
}

ui::Control* LessonAddon::NavigationItem(int index) {
  const MainScreen* main = MainScreen::Instance();
  return main ? main->Navigation().GetListItem(index) : nullptr;
}

}  // namespace screens
