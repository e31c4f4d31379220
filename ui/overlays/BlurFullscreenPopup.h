#pragma once

#include "ui/overlays/Popup.h"

namespace core {
class Screenshot;
}

namespace ui {

// Gives its popup a blurred picture of what was on the screen when it opened: on the disabler's image, where it is
// multiplied with the image's colour. While the popup is fully open, the screen behind isn't drawn.
class BlurBackgroundAddon : public AddonOf<Popup> {
 public:
  static void Describe(base::Description<BlurBackgroundAddon>& type);

  bool HideSceneHolder = true;

 protected:
  void OnAttached() override;
  void OnDestroy() override;

 private:
  void ListenTo(const EventType& type, base::Callback<void()> handler);
  void OnOpening();
  void OnOpened();
  void OnClosing();
  void TakeBackdrop();
  void StopWaitingForFrame();
  void HideSceneOnNextUpdate();
  void HideScene();
  void ShowScene();
  std::string FindFreePath() const;

  std::shared_ptr<core::Screenshot> screenShot;
  std::string path;  // under which the infrastructure keeps the picture
  bool isWaitingForFrame = false;
  bool isOpen = false;
  bool hidesScene = false;
};

// A popup over the whole screen. By default the blurred background fades in first, and then the content, which shrinks
// to its size meanwhile; it closes the same way back.
class BlurFullscreenPopup : public Popup {
 public:
  static void Describe(base::Description<BlurFullscreenPopup>& type);

  // As they are when the popup starts.
  bool ShouldDisableBlur = false;
  bool UseDefaultAnimation = true;

 protected:
  void CreateParts();
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  std::shared_ptr<IAnimation> MakeAnimation(float from, float to);
  void OnProgress(float value);
  void SetContentAlpha(float value);
};

}  // namespace ui
