#pragma once

#include "ui/lists/ListItem.h"

namespace screens {

// Keeps the content below it clear of the part of the display that a camera or bars cover at the top. Where there is
// none it takes no room.
class TopNotchControl : public ui::ListItem {
 public:
  static void Describe(base::Description<TopNotchControl>& type);

  // For a list that shows it as its first row.
  struct DummyData {};

  static float NotchHeight();  // in pixels

  bool ForceDisabled = false;  // counts when it starts, and at
  void ShowIfNeeded();

 protected:
  void OnConstructed();
  void OnStart() override;
};

}  // namespace screens
