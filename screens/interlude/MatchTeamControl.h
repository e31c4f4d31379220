#pragma once

#include "screens/teams/TeamEmblem.h"
#include "ui/controls/Label.h"

namespace screens {

// A club as the panels of a match show it: its crest over its name. Its data is the club's user.
class MatchTeamControl : public ui::DataControl {
 public:
  static void Describe(base::Description<MatchTeamControl>& type);

  ui::Label& Teamlabel() const { return *teamlabel; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<TeamEmblem> teamEmblem;
  std::shared_ptr<ui::Label> teamlabel;
};

}  // namespace screens
