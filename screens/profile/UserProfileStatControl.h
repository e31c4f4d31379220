#pragma once

#include "ui/controls/Label.h"

namespace screens {

// A large number above what it counts.
class UserProfileStatControl : public ui::Control {
 public:
  static void Describe(base::Description<UserProfileStatControl>& type);

  ui::Label& StatValueLabel() const { return *statValueLabel; }
  ui::Label& StatLabel() const { return *statLabel; }

 private:
  std::shared_ptr<ui::Label> statValueLabel, statLabel;
};

}  // namespace screens
