#pragma once

#include "base/math/Color.h"
#include "match/stadium/Bowl.h"
#include "match/stadium/Daylight.h"

namespace platform {
class Mesh;
class SceneNode;
}  // namespace platform

namespace match {

struct FanColors {
  base::Color home;
  base::Color away;
  friend bool operator==(const FanColors&, const FanColors&) = default;
};

// What surrounds the pitch: boards, two tiers all around, a roof with its lamps, the sky above. Any thread may make the
// meshes.
std::shared_ptr<platform::Mesh> MakeStands(const Bowl& bowl, const Daylight& light, const FanColors& colors);
void AddStands(const Bowl& bowl, const Daylight& light, std::shared_ptr<platform::Mesh> stands,
               platform::SceneNode& parent);

// The people in them, about twenty thousand. The away fans sit behind the right goal, at the far side.
std::shared_ptr<platform::Mesh> MakeCrowd(const Bowl& bowl, const Daylight& light, const FanColors& colors);
void AddCrowd(std::shared_ptr<platform::Mesh> people, platform::SceneNode& parent);

// The flags that some of them wave, and those in the corners of the pitch.
void AddFlags(const Bowl& bowl, const football::PitchDescription& pitch, const FanColors& colors,
              platform::SceneNode& parent);

}  // namespace match
