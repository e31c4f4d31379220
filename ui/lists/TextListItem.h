#pragma once

#include "ui/controls/Button.h"
#include "ui/lists/ListItem.h"

namespace ui {

// A row for lists of plain values: a button over all of it with the value as its caption.
class TextListItem : public ListItem {
 public:
  static void Describe(base::Description<TextListItem>& type);

  ui::Button& Button() const { return *button; }

 protected:
  void CreateParts();
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Button> button;
};

}  // namespace ui
