#pragma once

#include "screens/tutorials/FadingText.h"
#include "ui/controls/Image.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// One task in a line, and a check mark once it is done.
class TutorialQuest : public ui::Control, public ui::IUiUpdatable {
 public:
  enum class EventToWaitFor : int32_t { None, Goal, PassShot };

  static void Describe(base::Description<TutorialQuest>& type);

  void Show(const std::string& message, EventToWaitFor action);
  EventToWaitFor AwaitedEvent() const { return eventToWaitFor; }
  void OnAction();  // the event has come
  void Hide();      // a second later

  void Update(float deltaSeconds) override;

 protected:
  void OnStartInRuntime() override;

 private:
  void SetChecked(bool isChecked);

  std::shared_ptr<ui::Image> fullImage;
  std::shared_ptr<ui::Label> textLabel;

  FadingText text{*this, 0.4f};
  EventToWaitFor eventToWaitFor = EventToWaitFor::None;
  float secondsToHide = -1;
};

}  // namespace screens
