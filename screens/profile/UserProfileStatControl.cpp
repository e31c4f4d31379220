#include "screens/profile/UserProfileStatControl.h"

namespace screens {

void UserProfileStatControl::Describe(base::Description<UserProfileStatControl>& type) {
  using Self = UserProfileStatControl;
  type.Name("UserProfileStatControl").Base<Control>();
  ui::SkinParts<&Self::statValueLabel, &Self::statLabel>(type);
}

}  // namespace screens
