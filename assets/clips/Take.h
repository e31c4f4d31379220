#pragma once

#include <functional>
#include <optional>

#include "assets/clips/Gait.h"
#include "football/animation/AnimationData.h"
#include "football/animation/AnimationMetadata.h"

namespace clips {

constexpr float FrameTime = 1 / 30.0f;
constexpr float AtFrame(int frame) { return FrameTime * float(frame); }

// The moment in which the ball is touched, in the clip's space.
struct Contact {
  int frame = 0;
  Vector3 ball;
  Vector3 exitVelocity;  // how the clip itself would send it away
  Vector3 entryVelocity;
  bool attemptTrap = false;
};

// A movement before it becomes a clip.
struct Take {
  std::string name;
  int frames = 0;  // its length; there is one key frame more
  std::function<Root(float time)> root;
  std::function<FigurePose(float time)> pose;  // in the clip's space
  std::function<float(float time)> phase;      // none: the movement has no gait
  std::function<Vector3(float time)> ball;     // none: where the contact is
  std::optional<Contact> contact;
  float turnStart = 0, turnEnd = 0;  // seconds; the root turns between them
  std::optional<std::vector<float>> mask;
  bool loops = false;
};

// Hips come down where a foot would be out of reach, and all bones are placed.
football::AnimationDataHolder Record(const Take& take);

// A clip as it is shipped. It is for footballers or for goalkeepers.
struct Clip {
  football::AnimationDataHolder animation;
  std::optional<football::FootballerAnimationMetadata> footballer;
  std::optional<football::GoalkeeperAnimationMetadata> goalkeeper;
};

}  // namespace clips
