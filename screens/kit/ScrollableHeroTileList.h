#pragma once

#include "screens/kit/ScrollTileList.h"
#include "ui/controls/Button.h"

namespace screens {

// A ScrollTileList between two buttons that name the neighbours of the tile that shows, and lead to them.
class ScrollableHeroTileList : public ui::Control {
 public:
  static void Describe(base::Description<ScrollableHeroTileList>& type);

  bool HidePrevNextButtons = false;

  ScrollTileList& Tiles() const { return *scrollTileList; }
  const std::shared_ptr<ui::ListItemInstantiator>& ItemInstantiator() const {
    return scrollTileList->ItemInstantiator();
  }
  void SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value) {
    scrollTileList->SetItemInstantiator(std::move(value));
  }

 protected:
  void OnConstructed();
  void OnStart() override;

 private:
  void RefreshButtonsState();
  void UpdateButtonData(ui::Button& button, int index) const;
  void OnPreviousButtonClick() { scrollTileList->SetSelectedIndex(scrollTileList->SelectedIndex() - 1); }
  void OnNextButtonClick() { scrollTileList->SetSelectedIndex(scrollTileList->SelectedIndex() + 1); }

  std::shared_ptr<ScrollTileList> scrollTileList;
  std::shared_ptr<ui::Button> previousButton, nextButton;
};

}  // namespace screens
