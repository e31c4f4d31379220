#pragma once

#include "ui/controls/ProgressImage.h"
#include "ui/motion/Animation.h"

namespace screens {

// Shows how long a control must still be held: a bar along its top fills up. Letting go or dragging takes it away.
//
//   card->AddComponent<LongPressVisualizerAddon>()->StopEverythingOnMove = true;
//   SafeSubscribe({*card, LongPressVisualizerAddon::OnLongPressDone}, {this, &Squad::OnHeld});
class LongPressVisualizerAddon : public ui::Addon {
 public:
  static const ui::EventType OnLongPressDone;  // on the control, when the bar is full

  static void Describe(base::Description<LongPressVisualizerAddon>& type);

  bool StopEverythingOnMove = false;

 protected:
  void OnEntityInitialized() override;
  void OnDestroy() override;

 private:
  void OnPress();
  void OnMove();
  void OnHeld();
  void Stop();

  std::shared_ptr<ui::Animation> filling;  // while the control is held
  std::shared_ptr<ui::ProgressImage> progressVisualization;
};

}  // namespace screens
