#pragma once

#include "ui/motion/Animation.h"
#include "ui/overlays/ControlHolder.h"

namespace ui {

// The base of everything that opens over the screen: popups, menus, tooltips, toasts. A ControlHolder opens it. It
// shows itself with its open animation and leaves with its close animation; without one, at once. Closing ends by
// destroying it, unless it is to be kept.
//
//   const auto popup = app->Popups().Open<BuyPopup>();
//   popup->Closed() += {this, &Shop::OnBuyPopupClosed};
//   popup->Close();
//
// At whatever moment it is closed, shown again or destroyed, the animation that runs then ends without an effect, and
// whoever heard that it opens hears once that it has closed. Its four events climb to its parents.
class DisplayableControl : public Group, public IDisplayable {
 public:
  struct Events {
    static const EventType Closing, Closed, Opening, Opened;
  };

  static void Describe(base::Description<DisplayableControl>& type);

  void Show() override;   // throws without a parent
  void Close() override;  // once, until its owner takes back IsClosing

  bool DestroyOnClose() const { return destroyOnClose; }
  void SetDestroyOnClose(bool value) { destroyOnClose = value; }
  // One object may serve as both; it then runs backwards to close.
  const std::shared_ptr<IAnimation>& OpenAnimation() const { return openAnimation; }
  void SetOpenAnimation(std::shared_ptr<IAnimation> value) { openAnimation = std::move(value); }
  const std::shared_ptr<IAnimation>& CloseAnimation() const { return closeAnimation; }
  void SetCloseAnimation(std::shared_ptr<IAnimation> value) { closeAnimation = std::move(value); }
  bool IsClosing() const { return isClosing; }
  void SetIsClosing(bool value) { isClosing = value; }

  EventProperty Closing() { return {*this, Events::Closing}; }
  EventProperty Closed() { return {*this, Events::Closed}; }
  EventProperty Opening() { return {*this, Events::Opening}; }
  EventProperty Opened() { return {*this, Events::Opened}; }

 protected:
  virtual void OnOpeningFinished() {}
  virtual void OnClosingFinished() {}
  void OnStarted() override;
  void OnDestroy() override;

 private:
  enum class Phase { New, Opening, Open, Closing, Closed };

  void StartOpening();
  void FinishOpening();
  void StartClosing();
  void FinishClosing();
  void StopActiveAnimation();
  void ReleaseActiveAnimation();

  Phase phase = Phase::New;
  bool destroyOnClose = true;
  bool isClosing = false;
  std::shared_ptr<IAnimation> openAnimation, closeAnimation, activeAnimation;
};

}  // namespace ui
