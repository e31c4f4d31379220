#pragma once

#include <span>
#include <vector>

#include "football/animation/AnimationTypes.h"

// All clips of the game, as rows from which they are made. Turns and directions are in degrees and grow to the player's
// right; mirrored twins exist by themselves, so only one side stands here. Times are in key frames, 30 a second.
namespace clips {

using football::BallContactType;
using football::GoalkeeperBallContactType;
using football::PlayerCelebrationAttitude;
using football::PlayerSpecialActionType;
using football::SpeedCategory;
using football::TrickType;

// Steady motion, for as long as it lasts.
struct LoopRow {
  SpeedCategory speed;
  float direction = 0;
  float looks = 0;  // away from his way
};
extern const std::span<const LoopRow> Loops;

// From one motion to another, one clip for each speed and turn.
struct ChangeRow {
  std::vector<SpeedCategory> from;
  float fromDirection;
  std::vector<SpeedCategory> to;  // empty: as it was
  float toDirection;
  std::vector<float> turns;
  int frames;            // for the slowest change without a turn
  float framesPerSpeed;  // for each m/s of change more
};
extern const std::span<const ChangeRow> Changes;

// --- The ball --------------------------------------------------------------------------------------------------------

// How the foot, the head or the body goes through the ball.
enum class Touch { Inside, Instep, Sole, Push, Cushion, Thigh, Chest, Head };

struct KickRow {
  BallContactType type = BallContactType::Kick;
  int32_t height = 0;  // index of the contact's height
  bool lofted = false;
  Touch touch = Touch::Inside;
  int speedRange = 17;  // of the ball, in DravelPlayerConsts::AllRanges
  // He turns for a ball to his right. To his left he plays it across, and keeps his own way.
  std::vector<float> directions = {0, 22, 45, 68, 90, 135, 180};
  std::vector<SpeedCategory> from = {SpeedCategory::Stop};
  SpeedCategory to = SpeedCategory::Stop;  // when he was moving; who stood stays standing
  int contact;                             // frame
  float runUp = 0;                         // metres that he takes for it
};
extern const std::span<const KickRow> Kicks;

struct TouchRow {
  BallContactType type;  // Dribble, Trap or Block
  int32_t height = 0;
  Touch touch;
  std::vector<SpeedCategory> from;
  float fromDirection = 0;
  std::vector<SpeedCategory> to = {SpeedCategory::Stop};
  std::vector<float> turns = {0};
  int contact;
  int frames = 13;  // after it
  TrickType trick = TrickType::None;
  float blockDirection = 0;
  const char* name = nullptr;  // for a clip that the engine asks for by name
};
extern const std::span<const TouchRow> Touches;

// Running with the ball between two touches.
struct DribbleRow {
  SpeedCategory from;
  SpeedCategory to;
};
extern const std::span<const DribbleRow> DribblesWithoutContact;

// --- What else footballers do ----------------------------------------------------------------------------------------

struct TackleRow {
  BallContactType type;
  float turn;
  SpeedCategory from;
  SpeedCategory to;
};
extern const std::span<const TackleRow> Tackles;

struct StaggerRow {
  PlayerSpecialActionType type;
  std::vector<float> directions;  // from where he is hit
  std::vector<SpeedCategory> from;
  SpeedCategory to;  // when he was moving
  int frames;
};
extern const std::span<const StaggerRow> Staggers;

struct CelebrationRow {
  PlayerCelebrationAttitude attitude;
  std::vector<SpeedCategory> from;
  std::vector<float> turns;
};
extern const std::span<const CelebrationRow> Celebrations;

constexpr int WallVariants = 4;  // players of a wall have one each

// --- Goalkeepers -----------------------------------------------------------------------------------------------------

struct KeeperMoveRow {
  float direction;
  std::vector<float> speeds;  // in m/s; each is a loop that can be started and stopped
  std::vector<std::pair<float, float>> changes;
};
extern const std::span<const KeeperMoveRow> KeeperMoves;

// A dive for each type, side and height of the contact.
constexpr int DiveSides = 6;               // bands of 0.7 m
constexpr int DiveHeights = 6;             // bands of 0.44 m, numbered 0, 2, 4 ...
extern const int DiveContacts[DiveSides];  // frames until the hands are there

}  // namespace clips
