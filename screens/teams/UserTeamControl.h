#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/motion/AnimationAddon.h"

namespace screens {

struct UserTeamControlData {
  std::string emblemSource;  // the path of its picture
  std::string userName;      // as it will be shown
  std::string teamName;
  int32_t teamOvr = 0;
};

// Introduces a side before the match. "Intro" of its animations brings it in.
class UserTeamControl : public ui::Control {
 public:
  static void Describe(base::Description<UserTeamControl>& type);

  void SetData(const UserTeamControlData& team);
  ui::AnimationAddon& AnimationAddon() const { return *GetComponent<ui::AnimationAddon>(); }

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Image> emblem;
  std::shared_ptr<ui::Label> usernameLabel, teamNameLabel, teamOvrLabel;
};

}  // namespace screens
