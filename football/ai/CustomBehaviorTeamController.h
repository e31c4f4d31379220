#pragma once

namespace football {

class Player;
class Team;

// Decides in each tick who of a team begins or ends one of its special movements.
class CustomBehaviorTeamController {
 public:
  explicit CustomBehaviorTeamController(Team& team) : team(team) {}
  virtual ~CustomBehaviorTeamController() = default;
  CustomBehaviorTeamController(const CustomBehaviorTeamController&) = delete;
  CustomBehaviorTeamController& operator=(const CustomBehaviorTeamController&) = delete;

  virtual void Process() = 0;

 protected:
  Team& team;
};

}  // namespace football
