#pragma once

#include <array>
#include <optional>

namespace football {

class MentalImage;
class Team;

// Where the opponents of a team are offside: the x of its last defender but one, or of the ball where that is nearer to
// its goal line, and at least the halfway line.
class TeamOffsideService {
 public:
  explicit TeamOffsideService(Team& team) : team(team) {}

  void Process();  // in each tick, before the teams think

  float OffsideLine() const { return offsideLine; }
  // So many seconds ahead, in steps of a tenth up to two seconds. Lines are worked out when somebody asks.
  float FetchOffsideLine(float futureSim);
  float CalculateOffsideLine(const MentalImage& image, float futureSim) const;

 private:
  Team& team;
  float offsideLine = 0;
  std::array<std::optional<float>, 21> offsideLineInTime;
};

}  // namespace football
