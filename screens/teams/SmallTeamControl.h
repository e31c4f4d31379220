#pragma once

#include "screens/teams/BaseTeamControl.h"

namespace screens {

// A side in the rows of a recap. Long names get smaller.
class SmallTeamControl : public BaseTeamControl {
 public:
  static void Describe(base::Description<SmallTeamControl>& type);

 protected:
  void OnDataChanged() override;
};

}  // namespace screens
