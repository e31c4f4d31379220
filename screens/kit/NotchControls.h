#pragma once

#include "ui/lists/ListItem.h"

namespace screens {

// Keeps what is beside it clear of the part of the display that a camera, rounded corners or bars cover. Where there is
// none it takes no room.
class NotchControl : public ui::ListItem {
 public:
  static void Describe(base::Description<NotchControl>& type);

  // For a list that shows it as its first or last row.
  struct DummyData {};

  bool ForceDisabled = false;  // counts when it starts, and at
  void ShowIfNeeded();

 protected:
  void OnConstructed();
  void OnStart() override;

 private:
  virtual float CoveredHeight() const = 0;  // in pixels
};

class TopNotchControl : public NotchControl {
 public:
  static void Describe(base::Description<TopNotchControl>& type);
  static float NotchHeight();

 private:
  float CoveredHeight() const override { return NotchHeight(); }
};

class BottomNotchControl : public NotchControl {
 public:
  static void Describe(base::Description<BottomNotchControl>& type);
  static float NotchHeight();

 private:
  float CoveredHeight() const override { return NotchHeight(); }
};

}  // namespace screens
