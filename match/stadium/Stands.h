#pragma once

#include "base/math/Color.h"
#include "match/stadium/Bowl.h"
#include "match/stadium/Daylight.h"

namespace platform {
class SceneNode;
}

namespace match {

struct FanColors {
  base::Color home;
  base::Color away;
};

// What surrounds the pitch: boards, two tiers all around, a roof with its lamps, the sky above.
void AddStands(const Bowl& bowl, const Daylight& light, const FanColors& colors, platform::SceneNode& parent);

// The people in them, about twenty thousand. The away fans sit behind the right goal, at the far side.
void AddCrowd(const Bowl& bowl, const Daylight& light, const FanColors& colors, platform::SceneNode& parent);

// The flags that some of them wave, and those in the corners of the pitch.
void AddFlags(const Bowl& bowl, const football::PitchDescription& pitch, const FanColors& colors,
              platform::SceneNode& parent);

}  // namespace match
