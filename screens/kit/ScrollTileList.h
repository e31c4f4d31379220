#pragma once

#include "ui/lists/ScrollList.h"

namespace screens {

// A list of tiles as wide as itself, of which one shows. A swipe turns to the next one, a long swipe further.
//
//   <ScrollTileList Id="slides" ItemInstantiator="SlideTile"/>
//   slides->SetDataProvider(ui::MakeDataList(texts));
class ScrollTileList : public ui::Control {
 public:
  static const ui::EventType ContentChanged;  // another list, or another tile shows

  static void Describe(base::Description<ScrollTileList>& type);

  ui::ScrollList& ScrollList() const { return *scrollList; }
  const std::shared_ptr<ui::ListItemInstantiator>& ItemInstantiator() const { return scrollList->ItemInstantiator(); }
  void SetItemInstantiator(std::shared_ptr<ui::ListItemInstantiator> value);
  const std::shared_ptr<const ui::DataList>& DataProvider() const { return scrollList->DataProvider(); }
  void SetDataProvider(std::shared_ptr<const ui::DataList> value);
  int Count() const { return DataProvider() ? int(DataProvider()->size()) : 0; }

  int SelectedIndex() const { return scrollList->SelectedIndex(); }  // -1: none
  void SetSelectedIndex(int value);                                  // scrolls there
  void SetInitialSelectedIndex(int value);                           // jumps there

 protected:
  void OnConstructed();

 private:
  void ResizeListContent();
  void OnMouseRelease();

  std::shared_ptr<ui::ScrollList> scrollList;
  std::shared_ptr<core::ITask<>> scrolling;
};

}  // namespace screens
