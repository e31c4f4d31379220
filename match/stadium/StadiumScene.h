#pragma once

#include "match/stadium/Daylight.h"
#include "match/stadium/Ground.h"
#include "match/stadium/StadiumParts.h"
#include "match/stadium/Stands.h"

namespace match {

struct StadiumLook {
  football::PitchDescription pitch = {};
  Daytime daytime = Daytime::Afternoon;
  PitchPattern pattern = PitchPattern::Stripes;
  FanColors fans = {.home = {0.82f, 0.1f, 0.14f, 1}, .away = {0.12f, 0.3f, 0.75f, 1}};
};

// Builds the stadium of a match into the current scene: all that stands there before anybody plays, and its light.
// Players, ball and cameras are their owner's, who also
// tells the stadium what happens.
Stadium& BuildStadium(const StadiumLook& look);

}  // namespace match
