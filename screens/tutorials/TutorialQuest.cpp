#include "screens/tutorials/TutorialQuest.h"

#include "platform/frame/FrameTime.h"
#include "screens/kit/Tween.h"

namespace screens {

void TutorialQuest::Describe(base::Description<TutorialQuest>& type) {
  using Self = TutorialQuest;
  type.Name("TutorialQuest").Base<Control>();
  ui::SkinParts<&Self::fullImage, &Self::textLabel>(type);
}

void TutorialQuest::OnStartInRuntime() {
  Control::OnStartInRuntime();
  SetChecked(false);
  SetAlpha(0);
}

void TutorialQuest::Show(const std::string& message, EventToWaitFor action) {
  secondsToHide = -1;
  text.Show(message);
  eventToWaitFor = action;
  SetChecked(false);
}

void TutorialQuest::OnAction() { SetChecked(true); }

void TutorialQuest::Hide() {
  secondsToHide = 1;
  eventToWaitFor = EventToWaitFor::None;
}

void TutorialQuest::Update(float) {
  const float passed = platform::Time().UnscaledDelta();
  if (secondsToHide > 0 && (secondsToHide -= passed) <= 0) text.Show("");
  text.Tick(*textLabel, passed);
}

void TutorialQuest::SetChecked(bool isChecked) {
  if (isChecked && !fullImage->Visible()) {
    const auto stamp = Tween(0, 1, 0.6f, [image = fullImage](float way) {
      const float pressed = way * way * way;
      image->SetAlpha(pressed);
      image->SetUniformScale(4 - 3 * pressed);
    });
    AutoDispose(stamp);
  }
  fullImage->SetVisible(isChecked);
}

}  // namespace screens
