#pragma once

#include "ui/lists/ListControl.h"
#include "ui/render/IUiUpdatable.h"

namespace ui {

// A row that is empty until it comes near the view, or somebody asks for what it holds.
class LateRow : public ListItem {
 public:
  static void Describe(base::Description<LateRow>& type) { type.Name("LateRow").Base<ListItem>(); }

  ListItem& Content();

 protected:
  void OnDataChanged() override;

 private:
  friend class LateRows;
  std::shared_ptr<ListItemInstantiator> instantiator;
  std::shared_ptr<ListItem> content;
};

// Makes a list of thousands, inside something that scrolls, open like one of a few dozen.
//
//   LateRows::Use(*list, cards, {ScaledPixels(185), ScaledPixels(200)});  // in place of its ItemInstantiator
//   auto* card = LateRows::Find<PlayerCard>(*list, 3);
//
// All rows have that size, and what `cards` makes fills them.
class LateRows : public Addon, public IUiUpdatable {
 public:
  static void Describe(base::Description<LateRows>& type) { type.Name("LateRows").Base<Addon>(); }

  struct RowSize {
    UiDimension width, height;
  };
  static void Use(ListControl& list, std::shared_ptr<ListItemInstantiator> instantiator, const RowSize& size);

  // None outside the list, or where a row holds something else.
  template <class T>
  static T* Find(const ListControl& list, int index) {
    auto* row = dynamic_cast<LateRow*>(list.GetListItem(index));
    return row ? dynamic_cast<T*>(&row->Content()) : nullptr;
  }

  void Update(float deltaSeconds) override;

 protected:
  void OnAttached() override;

 private:
  UiBounds View() const;  // what shows of the list, in its own space
  void FillNearRows();

  UiBounds lastView;
};

}  // namespace ui
