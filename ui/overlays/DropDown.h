#pragma once

#include "ui/overlays/MenuPopup.h"

namespace ui {

class DropDownPopup;
class FocusRegionAddon;

struct DropDownItemData {
  std::string text, iconSource;
  UiColor iconColor = UiColor::White;
};
void Describe(base::Description<DropDownItemData>& type);

// Shows an entry: a DropDownItemData, or the text of anything else.
class DropDownItem : public ListItem {
 public:
  static void Describe(base::Description<DropDownItem>& type);

  Image& SelectionImg() const { return *selectionImg; }
  ui::Button& Button() const { return *button; }

 protected:
  void CreateParts();
  void OnDataChanged() override;
  virtual std::string FilterText(std::string text) const { return text; }

 private:
  std::shared_ptr<Image> selectionImg;
  std::shared_ptr<ui::Button> button;
};

// Shows the selected entry of a list, and all of them in a popup when it is clicked. The arrow keys change the
// selection without it.
class DropDownBase : public DataProviderControlWithPreview {
 public:
  static void Describe(base::Description<DropDownBase>& type);

  Image& DropdownBackground() const { return *dropdownBackground; }
  Group& ContentHolder() const { return *contentHolder; }
  Button& DownIndicator() const { return *downIndicator; }

  bool IgnoreClickOnContentHolder = false;
  bool AutoCloseOnSelect = true;
  UiDimension MaxPopupHeight;  // 500 scaled pixels unless it is set

  const std::shared_ptr<ListItemInstantiator>& ItemInstantiator() const { return itemInstantiator; }
  void SetItemInstantiator(std::shared_ptr<ListItemInstantiator> value) { itemInstantiator = std::move(value); }
  const UiDimension& PopupWidth() const { return sizeCalculator->Width(); }  // in any unit, as a part of this control
  void SetPopupWidth(const UiDimension& value) { sizeCalculator->SetWidth(value); }
  bool ShowExpandIndicator() const { return downIndicator->VisibleAndIncludeInLayout(); }
  void SetShowExpandIndicator(bool value) { downIndicator->SetVisibleAndIncludeInLayout(value); }
  bool ShowContentHolder() const { return contentHolder->VisibleAndIncludeInLayout(); }
  void SetShowContentHolder(bool value) { contentHolder->SetVisibleAndIncludeInLayout(value); }

  std::shared_ptr<DropDownPopup> Popup() const { return popup; }
  bool IsExpanded() const { return popup != nullptr; }
  std::shared_ptr<DropDownPopup> ShowPopup();  // the one that is open, if there is one

 protected:
  void CreateParts();
  void OnConstructed();
  void OnDestroy() override;
  void OnDataProviderSet() override;
  Control* GetContentHolder() const override { return contentHolder.get(); }

 private:
  void OnClick(EventArgument& argument);
  void OnKeyDown(EventArgument& argument);
  bool SelectNext();
  void OnPopupItemClicked(ListItem& item);
  void OnPopupClosed();

  std::shared_ptr<Image> dropdownBackground;
  std::shared_ptr<Group> contentHolder;
  std::shared_ptr<Button> downIndicator;
  std::shared_ptr<Control> sizeCalculator;
  std::shared_ptr<ListItemInstantiator> itemInstantiator;
  std::shared_ptr<DropDownPopup> popup;
};

class DropDown : public DropDownBase {
 public:
  static void Describe(base::Description<DropDown>& type);

 protected:
  void CreateParts();
};

class DropDownPopup : public MenuPopup {
 public:
  static void Describe(base::Description<DropDownPopup>& type);

  std::shared_ptr<DropDownBase> DropDown() const { return std::dynamic_pointer_cast<DropDownBase>(PlacementTarget()); }

 protected:
  void CreateParts();
  void OnConstructed();
  void OnStart() override;
  void OnClosingFinished() override;
  void OnPopupListSizeChanged() override;

 private:
  void MouseEntered();

  std::weak_ptr<FocusRegionAddon> startingFocusRegion;
};

}  // namespace ui
