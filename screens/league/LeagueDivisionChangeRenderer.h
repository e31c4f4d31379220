#pragma once

#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"

namespace screens {

// Three arrows that point up for a promotion and down for a relegation. Its data says which: true for a promotion.
class LeagueDivisionChangeRenderer : public ui::ListItem {
 public:
  static void Describe(base::Description<LeagueDivisionChangeRenderer>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> arrow0, arrow1, arrow2;
};

}  // namespace screens
