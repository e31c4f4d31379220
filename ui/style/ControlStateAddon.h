#pragma once

#include <optional>

#include "ui/layout/UiVector.h"
#include "ui/tree/Component.h"

namespace ui {

class Animation;

// Lets a control answer a press, and look disabled: it fades, and shrinks or grows about its middle. What isn't set
// stays as it is. Its normal look is read when it starts and comes back with the normal state.
class ControlStateAddon : public Addon {
 public:
  static void Describe(base::Description<ControlStateAddon>& type);

  std::optional<float> PressedAlpha, DisabledAlpha;
  std::optional<float> PressedScale, DisabledScale;
  float Duration = 0.1f;  // of each change of its size, in seconds
  float Delay = 0;

 protected:
  void OnEntityInitialized() override;

  virtual void SaveNormalState();
  virtual void SetNormalState();
  virtual void SetPressedState();
  virtual void SetDisabledState();  // counts more than pressed

 private:
  void ApplyState();
  void OnMouseUp();
  void Show(std::optional<float> alpha, std::optional<float> scale);
  void ScaleTo(UiVector3 scale);

  float normalAlpha = 1;
  UiVector3 normalScale, currentPressedScale;
  uint64_t previousStates = 0;
  std::shared_ptr<Animation> scaleAnimation;
};

}  // namespace ui
