#pragma once

#include "ui/lists/ListItem.h"

namespace screens {

// Keeps the content above it clear of the part of the display that rounded corners or bars cover at the bottom. Where
// there is none it takes no room.
class BottomNotchControl : public ui::ListItem {
 public:
  static void Describe(base::Description<BottomNotchControl>& type);

  // For a list that shows it as its last row.
  struct DummyData {};

  static float NotchHeight();  // in pixels

  bool ForceDisabled = false;  // counts when it starts, and at
  void ShowIfNeeded();

 protected:
  void OnConstructed();
  void OnStart() override;
};

}  // namespace screens
