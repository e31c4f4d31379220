#pragma once

#include <array>
#include <optional>

#include "base/FixedList.h"

namespace football {

class FEStateCollector;
class MentalImage;
class StateFields;
class Team;

// Where the opponents of a team are offside: the x of its last defender but one, or of the ball where that is nearer to
// its goal line, and at least the halfway line.
class TeamOffsideService {
 public:
  TeamOffsideService(Team& team, FEStateCollector& collector);

  void Process();  // in each tick, before the teams think

  float OffsideLine() const { return lines.now; }
  // So many seconds ahead, in steps of a tenth up to two seconds. Lines are worked out when somebody asks.
  float FetchOffsideLine(float futureSim);
  // As somebody with that image of the match sees it. Most of a team share theirs.
  float FetchOffsideLine(const MentalImage& image, float futureSim);

 private:
  float CalculateOffsideLine(const MentalImage& image, float futureSim) const;

  struct SeenLine {
    const MentalImage* image;
    float futureSim;
    float x;
  };
  // The rigging reads those of the last tick.
  struct Lines {
    float now = 0;
    std::array<std::optional<float>, 21> inTime;
    base::FixedList<SeenLine, 4> seen;

    void VisitFields(StateFields& fields);
  };

  Team& team;
  Lines lines;
};

}  // namespace football
