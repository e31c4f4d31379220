#pragma once

#include "football/match/FormationData.h"
#include "tools/scenarios/TestBuilder.h"

namespace football {

// A moment of a match, as it was: where all 22 stood, from the goalkeepers on, and where the ball was.
struct RecordedSituation {
  struct Place {
    float x;
    float z;
    float orientation;
  };

  std::array<Place, PlayersInTeam> left;
  std::array<Place, PlayersInTeam> right;
  int32_t ballCarrier = -1;  // on the left
  Vector3 ball;
  FormationData::Positions leftFormation = StandardFormation();
  FormationData::Positions rightFormation = StandardFormation();

  // Four, four and two.
  static FormationData::Positions StandardFormation();

  TestBuilder Restore() const;
};

}  // namespace football
