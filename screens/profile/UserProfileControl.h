#pragma once

#include "screens/teams/TeamEmblem.h"
#include "ui/controls/DataControl.h"
#include "ui/controls/Label.h"

namespace screens {

// A user in one line: crest, club, name and the rating of his team. Its data is a UserDataWrapper.
class UserProfileControl : public ui::DataControl {
 public:
  static void Describe(base::Description<UserProfileControl>& type);

 protected:
  void OnDataChanged() override;
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamLabel, usernameLabel;
};

}  // namespace screens
