#pragma once

#include <array>
#include <span>

#include "football/animation/DravelTransform.h"
#include "football/animation/PlayerSkeleton.h"

namespace football {

// Keeps the feet of a figure where they stand. They would slide over the grass while one clip gives way to another, and
// while a player is turned or pushed. A foot that has been left too far behind is put down anew with a little step.
//
//   feet.Update(deltaTime, transform, shown, pelvis, localRotations);  // of the pose that is about to be shown
class FootPlanting {
 public:
  // Where he is, and where his body is shown.
  void Update(float deltaTime, const DravelTransform& player, const DravelTransform& shown, Vector3 pelvis,
              std::span<Quaternion> localRotations);

 private:
  // All on the pitch. Where a foot is, is where its toes begin.
  struct Foot {
    enum class State { InTheAir, Standing, Stepping };
    State state = State::InTheAir;
    Vector3 pose;        // where it would be as the body is shown
    Vector3 clip;        // and where the clips have it
    Vector3 toes;        // the same in his own space
    float stillFor = 0;  // seconds, for which he hasn't moved it himself
    Vector3 speed;       // of the pose, lately
    Vector3 place;       // where it stands
    Vector3 offset;      // how far it is shown from the clips' place
    Vector3 stepFrom;    // the offset with which a step of its own began
    float step = 0;      // how much of that step is done, from 0 to 1
    float lift = 0;      // how far it is held above the ground
  };

  static void Move(Foot& foot, Vector3 pose, Vector3 clip, Vector3 toes, bool isDown, bool mayStep, float deltaTime);

  std::array<Foot, 2> feet;
};

}  // namespace football
