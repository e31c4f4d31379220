#pragma once

#include "screens/kit/ScrollableHeroTileList.h"
#include "screens/popups/FullscreenPopup.h"

namespace screens {

// Explains something on slides. A tap or a swipe turns them, and the button on the last one closes the popup. Derived
// ones fill the list:
//
//   Slides().SetDataProvider(ui::MakeDataList(rules));
class ScrollableInfoPopup : public FullscreenPopup {
 public:
  static void Describe(base::Description<ScrollableInfoPopup>& type);

  ScrollTileList& Slides() const { return scrollableHeroTileList->Tiles(); }
  ui::Label& PopupTitleLabel() const { return *popupTitleLabel; }

 protected:
  void OnConstructed();

  void OnBack() override { Close(); }
  virtual void OnContentChanged(int /*shownSlide*/) {}

 private:
  void OnListContentChanged();
  void OnContentClick();

  std::shared_ptr<ScrollableHeroTileList> scrollableHeroTileList;
  std::shared_ptr<ui::Label> tapToContinueLabel, popupTitleLabel;
  std::shared_ptr<ui::Button> finishButton;
  std::shared_ptr<ui::ListControl> indexList;
};

}  // namespace screens
