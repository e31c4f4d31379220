#pragma once

#include "screens/cards/BuffedPlayerVfx.h"
#include "screens/teams/BaseTeamControl.h"

namespace screens {

// A side as large as next matches show it, in flames when the team has a buffed player.
class TeamControl : public BaseTeamControl {
 public:
  static void Describe(base::Description<TeamControl>& type);

  ui::Group& FavoriteGroup() const { return *favoriteGroup; }

 protected:
  void OnDataChanged() override;

 private:
  bool IsBuffed() const;

  std::shared_ptr<ui::Group> favoriteGroup;
  std::shared_ptr<BuffedPlayerVfx> homeBuffedPlayerVfx, awayBuffedPlayerVfx;
};

}  // namespace screens
