#pragma once

#include "ui/layout/Layouts.h"

namespace ui {

// Lays controls over the whole UI whatever the place, rotation and scale of their ancestors.
class FullScreenLayout : public ISingleItemLayout {
 public:
  std::string_view Name() const override { return "FullScreenLayout"; }
  void RepositionSingle(ILayoutItem& item, const UiBounds& bounds) const override;

  // When an ancestor has moved. False while it was the layout itself that moved the item.
  bool RepositionOnPositionChange(ILayoutItem& item) const;

 private:
  mutable bool repositionInProgress = false;
};

}  // namespace ui
