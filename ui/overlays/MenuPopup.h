#pragma once

#include "ui/lists/LayoutLists.h"
#include "ui/lists/ScrollView.h"
#include "ui/overlays/Popup.h"

namespace ui {

// A list that opens beside a control: the base of context menus and drop-downs. While its height is automatic it grows
// with the list, up to a limit, and then scrolls. It keeps its place when it or that control changes.
class MenuPopup : public PopupBase {
 public:
  static void Describe(base::Description<MenuPopup>& type);

  Image& PopupBackgroundImage() const { return *popupBackgroundImage; }
  ScrollView& PopupScrollView() const { return *popupScrollView; }
  GridList& List() const { return *list; }
  Image& PopupBorderImage() const { return *popupBorderImage; }

  // Beside which it opens; without one, in the middle of the screen.
  std::shared_ptr<Control> PlacementTarget() const { return placementTarget.lock(); }
  void SetPlacementTarget(Control* value);
  Direction PreferedShowDirection = Direction::ToRight;

 protected:
  void CreateParts();
  void OnConstructed();
  void OnSizeChanged() override;
  virtual void OnPopupListSizeChanged();

 private:
  void PlaceBesideTarget();

  std::shared_ptr<Image> popupBackgroundImage, popupBorderImage;
  std::shared_ptr<ScrollView> popupScrollView;
  std::shared_ptr<GridList> list;
  std::weak_ptr<Control> placementTarget;
};

}  // namespace ui
