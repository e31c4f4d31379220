#include "screens/teams/SmallTeamControl.h"

namespace screens {

void SmallTeamControl::Describe(base::Description<SmallTeamControl>& type) {
  type.Name("SmallTeamControl").Base<BaseTeamControl>();
  DescribeParts(type);
}

}  // namespace screens
