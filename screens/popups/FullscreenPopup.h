#pragma once

#include "screens/kit/NotchControls.h"
#include "ui/controls/Button.h"
#include "ui/overlays/Popup.h"

namespace screens {

// What a popup of another kind derives from to hide the main screen's tab while it is open.
struct ICoversTab {
  virtual ~ICoversTab() = default;
};

// The base of popups that stand for a whole screen. They hide what they cover, a tab of the main screen or all of it,
// so that one such layer is drawn at a time. Tapping the main screen's navigation closes them, too.
class FullscreenPopup : public ui::PopupBase {
 public:
  static void Describe(base::Description<FullscreenPopup>& type);

  // The one place that decides which of the open popups and how much of the main screen show, and so can be tapped.
  // Called whenever a popup opens, closes or steps aside, or another tab opens below them.
  static void ShowWhatIsUncovered();

  // It stays open unseen while the user does something else in a tab, and comes back as it was.
  void StepAside(bool isAside);

  // As they are when it starts.
  bool AlmostFullscreen = true;  // the main screen's header and navigation stay
  bool DontHideLastScreen = false;
  int32_t ForceHeight = -1;                  // design pixels; negative: as high as the layer
  std::string OverrideMainBackgroundSource;  // replaces the main screen's picture while it is open

  ui::Group& Header() const { return *header; }
  ui::Group& Content() const { return *content; }
  ui::Image& ContentBackground() const { return *contentBackground; }

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

  virtual void OnCloseButtonClick() { Close(); }
  virtual void OnBack();  // the phone's key: as the back button, while that shows

 private:
  void SetProperDimensions();
  void OnNavigationClick() { Close(); }

  std::shared_ptr<ui::Group> header, content;
  std::shared_ptr<TopNotchControl> topNotch;
  std::shared_ptr<ui::Button> backButton;
  std::shared_ptr<ui::Image> contentBackground;
  std::string previousMainBackgroundSource;
  bool isAside = false;
  std::weak_ptr<ui::Control> mainWithoutBuffs;  // whose season buffs it hides; there may be another one when it closes
};

}  // namespace screens
