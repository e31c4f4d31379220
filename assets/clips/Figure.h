#pragma once

#include <array>
#include <bit>

#include "football/animation/PlayerSkeleton.h"

// A body as an animator thinks of it: where hips, feet and hands are, and how hips, chest and head are turned. Knees,
// elbows and all bones follow from that.
namespace clips {

using football::Quaternion;
using football::Vector3;

enum Side { Left, Right };
constexpr float Outwards(int side) { return side == Left ? -1.0f : 1.0f; }

// Turns are in degrees: x bows forward, y turns to the right, z leans to the left.
struct FigurePose {
  struct Foot {
    Vector3 ankle;
    float yaw = 0;
    float pitch = 0;     // the heel rises
    float toes = 0;      // they bend up against the foot
    float relaxed = 0;   // from 0 to 1: the foot hangs from its leg instead of keeping yaw and pitch
    float pointed = 15;  // how far it is stretched then
    float kneeOut = 0;   // degrees
    float free = 0;      // from 0 to 1: it comes as far as it can, and doesn't draw the hips down
  };
  // The arm hangs from the chest by its angles, and is drawn to the hand's place as far as that one's weight says.
  struct Arm {
    float forward = 0;
    float out = 8;
    float twist = 0;  // turns the elbow's hinge inwards
    float elbow = 15;
    Vector3 hand;  // the palm's
    float reach = 0;
  };

  Vector3 hips = {0, 0.955f, 0};
  Vector3 hipsTurn;
  Vector3 chestTurn;
  Vector3 headTurn;
  std::array<Foot, 2> feet = {Foot{{-0.11f, 0.09f, 0}, -8}, Foot{{0.11f, 0.09f, 0}, 8}};
  std::array<Arm, 2> arms;
};

// All numbers of a pose, to be interpolated one by one.
using FigureChannels = std::array<float, sizeof(FigurePose) / sizeof(float)>;
inline FigureChannels ToChannels(const FigurePose& pose) { return std::bit_cast<FigureChannels>(pose); }
inline FigurePose FromChannels(const FigureChannels& channels) { return std::bit_cast<FigurePose>(channels); }

// A hand that isn't drawn anywhere takes the other pose's place for it, so that it goes there straight.
FigurePose WithHandsOf(FigurePose pose, const FigurePose& other);
FigurePose Blend(const FigurePose& a, const FigurePose& b, float t);

constexpr float LegLength = 0.84f;  // from the hip joint to the ankle

// Where the ankle is while the foot stands at a place, rolled over its toes (pitch above 0) or its heel.
Vector3 AnkleOf(Vector3 place, float yaw, float pitch);

// How far the hips have to come down for the leg to reach its foot.
float MissingReach(const FigurePose& pose, int side);

football::PlayerSkeleton::PlacedBones Solve(const FigurePose& pose);

// About the vertical axis.
Vector3 Turned(Vector3 v, float degrees);

}  // namespace clips
