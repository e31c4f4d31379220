/*
 * Builds the clips of a footballer who isn't playing the ball in the ordinary way: tackles,
 * staggers, falls, joy and sorrow, the free-kick wall and the shoulder push. For most of them a
 * maker turns a table row into a Course for the root, lets a Gait walk the legs along it, and then
 * bends that pose or blends it into a PoseTrack of fixed poses. Walls and the shoulder push stand
 * on a root that doesn't move. The maker's lambdas hold references to its locals, so every maker
 * ends in Finish, which records the take while those locals still live. MakeActions runs through
 * the tables and appends the results.
 */
#include "assets/clips/Families.h"
#include "assets/clips/Keyed.h"
#include "assets/clips/Stroke.h"
#include "base/math/Scalar.h"

namespace clips {

using namespace football;
using namespace football::PlayerSkeleton;

namespace {

// Writes the take's name over whatever the metadata carried, so that animation and metadata can't
// drift apart. The take has to be recorded before the calling maker returns, because its lambdas
// point to that maker's local course, gait and stroke.
Clip Finish(const Take& take, FootballerAnimationMetadata metadata) {
  metadata.animationName = take.name;
  return {.animation = Record(take), .footballer = std::move(metadata)};
}

// The result of the name lookup is dereferenced without a check, so the type must be an enumerator
// that has a name. Lower case matches the literal clip names used elsewhere here.
std::string NameOfAction(PlayerSpecialActionType type) {
  std::string name(*base::NameOf(type));
  std::ranges::transform(name, name.begin(), [](char letter) { return char(std::tolower(letter)); });
  return name;
}

// --- Tackles ---------------------------------------------------------------------------------------------------------

// A long step, and the foot through the ball.
Clip MakeStandingTackle(const TackleRow& row) {
  // The ball is met in frame 9 of 24, a share of 0.375. The turn below ends at 0.35 of the length,
  // which is frame 8.4, so he already faces his final way when the foot arrives.
  constexpr int ContactFrame = 9, Frames = 24;
  const bool moves = row.from != SpeedCategory::Stop;
  // Starts and ends in the plan are shares of the clip's length, not times. A tackler who comes at
  // speed is carried to the ball by that speed; one who stands gets a step of 0.35 instead, aimed
  // at 0.7 of the turn, so for a turn of 90 it goes towards 63.
  const Course course({.from = MotionOf(row.from),
                       .to = MotionOf(row.to),
                       .turn = row.turn,
                       .length = AtFrame(Frames),
                       .turnStart = 0.02f,
                       .turnEnd = 0.35f,
                       .step = moves ? Vector3() : Turned({0, 0, 0.35f}, 0.7f * row.turn),
                       .stepEnd = 0.4f});
  Gait gait(course, 0.45f);
  const float touched = AtFrame(ContactFrame);
  const Root there = course.At(touched);
  // The ball's place is given as seen from the player at the moment of contact, then moved into
  // the clip's space. It stays there while the root travels on.
  const Stroke stroke = {.touch = Touch::Inside,
                         .time = touched,
                         .ball = there.ToClip({0.08f, 0.11f, 0.72f}),
                         .direction = there.orientation};
  // The right foot is taken from the gait for the whole swing, and the left one is set down 0.12
  // before the touch to carry him. From a stand it may stay 0.4 afterwards; in motion 0.1 has to
  // do, since the body moves on and would otherwise leave the foot behind.
  gait.FreeFoot(Right, 0.02f, touched + 0.25f);
  gait.PlantFoot(
      Left, {touched - 0.12f, touched + (moves ? 0.1f : 0.4f), there.ToClip({-0.12f, 0, 0.15f}), there.orientation},
      0.1f);
  const Take take = {
      .name = "tackle_s" + NameOfSpeed(row.from) + NameOfSpeed(row.to) + "_" + NameOfAngle(row.turn),
      .frames = Frames,
      .root = [&](float time) { return course.At(time); },
      .pose =
          [&](float time) {
            FigurePose pose = gait.At(time);
            // The last argument is how far the root is from where it was at contact, which is zero
            // at the touch itself.
            stroke.Apply(pose, time, course.At(time).position - there.position);
            // Is 1 at the touch and fades to 0 at 0.3 before and after it, so hips, chest and arms
            // return to the plain gait on both sides. Halfway, at 0.15, the crouch has half its
            // depth.
            const float low = 1 - SmoothStep(0, 0.3f, std::abs(time - touched));
            pose.hips.y -= 0.13f * low;
            pose.chestTurn.x += 12 * low;
            for (auto& arm : pose.arms) arm.out += 30 * low;
            return pose;
          },
      .phase = [&](float time) { return gait.PhaseAt(time); },
      .contact = Contact{.frame = ContactFrame, .ball = stroke.ball, .exitVelocity = Turned({0, 0.3f, 5}, row.turn)},
      .turnStart = 0.02f * course.Length(),
      .turnEnd = 0.35f * course.Length()};
  // He may be interrupted from frame 17 of 24, once the foot is well through the ball.
  return Finish(take, {.inSpeed = row.from,
                       .outSpeed = row.to,
                       .outOrientation = row.turn,
                       .ballContactType = row.type,
                       .interruptibility = FreeFrom(ContactFrame + 8, take)});
}

// Down on the left hip, the right leg stretched out through the ball, and up again on the folded one.
Clip MakeSlideTackle(const TackleRow& row) {
  // Two motions run side by side: a gait that slows to a stand, and a track of poses for the
  // slide. Speed falls between shares 0.1 and 0.55 of 54 frames, about frames 5 to 30, so at the
  // contact in frame 16 he is still sliding forwards.
  constexpr int ContactFrame = 16, Frames = 54;
  const Course course(
      {.from = MotionOf(row.from), .to = {}, .length = AtFrame(Frames), .speedStart = 0.1f, .speedEnd = 0.55f});
  const Gait gait(course, 0.3f);
  const float touched = AtFrame(ContactFrame);

  PoseTrack slide{FigurePose{}};
  // This key and the others of the track are written in the player's own space, with the root as
  // origin. They are moved onto the course later by Placed.
  const auto down = [](FigurePose& pose) {
    pose.hips = {-0.05f, 0.2f, 0.1f};
    pose.hipsTurn = {-38, 12, 24};
    pose.chestTurn = {-26, 4, 16};
    pose.headTurn = {8, 0, 4};
    pose.feet[Left] = {.ankle = {-0.1f, 0.1f, 0.48f},
                       .yaw = 50,
                       .pitch = 55,
                       .relaxed = 0.7f,
                       .pointed = 30,
                       .kneeOut = 55,
                       .free = 1};
    pose.feet[Right] = {.ankle = {0.08f, 0.13f, 0.93f}, .yaw = 12, .pitch = 12, .relaxed = 0, .free = 1};
    pose.arms[Left] = {.hand = {-0.42f, 0.05f, -0.25f}, .reach = 1};
    pose.arms[Right] = {.forward = 20, .out = 62, .elbow = 35};
  };
  slide.Add(0.3f, down);
  // The right foot reaches furthest at the very moment of contact, 0.97 instead of 0.93, so this
  // key must keep the same time as the contact frame.
  slide.Add(touched, [](FigurePose& pose) { pose.feet[Right].ankle.z = 0.97f; });
  slide.Add(0.85f, [](FigurePose& pose) { pose.feet[Right].ankle.y = 0.1f; });
  // Replaces the whole pose, so nothing of the lying one is left over, whereas the two keys before
  // it change one coordinate of the right foot.
  slide.Add(1.2f, [](FigurePose& pose) {
    const FigurePose knee = OnOneKnee();
    pose = knee;
  });
  slide.Add(AtFrame(Frames), StandingAt(0, 1));

  // The ball lies 1.2 ahead, not 0.72 as in the standing tackle, because the stretched leg puts
  // the ankle at 0.97. A change to the reach of the leg needs the same change here.
  const Vector3 ball = course.At(touched).ToClip({0.08f, 0.11f, 1.2f});
  const Take take = {
      .name = "slidetackle_s" + NameOfSpeed(row.from) + NameOfSpeed(row.to) + "_" + NameOfAngle(row.turn),
      .frames = Frames,
      .root = [&](float time) { return course.At(time); },
      .pose =
          [&](float time) {
            const Root root = course.At(time);
            // The gait's pose is already in the clip's space, so the slide is placed on the root
            // before the two are mixed. The gait has faded out at 0.28, just before the first key
            // at 0.3, and no running legs show through on the ground.
            return Blend(gait.At(time), Placed(slide.At(time), root.position, root.orientation),
                         SmoothStep(0.04f, 0.28f, time));
          },
      .contact = Contact{.frame = ContactFrame, .ball = ball, .exitVelocity = {1, 0.5f, 7}}};
  // Free for the last six frames, from frame 48, as before that he is still getting up.
  return Finish(take, {.inSpeed = row.from,
                       .outSpeed = row.to,
                       .ballContactType = row.type,
                       .interruptibility = FreeFrom(Frames - 6, take)});
}

// --- Staggers and falls ----------------------------------------------------------------------------------------------

// A push from one side: he stumbles away from it, and catches himself.
Clip MakeStagger(const StaggerRow& row, SpeedCategory from, float direction) {
  // Someone who stands when he is pushed also ends standing, whatever speed the row asks for.
  const SpeedCategory to = from == SpeedCategory::Stop ? SpeedCategory::Stop : row.to;
  // The direction is the side from which the push comes, so he goes the opposite way: 0 is a push
  // from the front and sends him backwards, 180 sends him forwards.
  const Vector3 away = Turned(-base::Forward, direction);
  const bool isLow = row.type != PlayerSpecialActionType::StaggerUpperBody;
  // A reaction to a tackle jumps over the leg, which is why its step is 0.1 instead of 0.5: the
  // hop takes the place of the stumble.
  const bool hops = row.type == PlayerSpecialActionType::TackleReact;
  const Course course({.from = MotionOf(from, 0, true),
                       .to = MotionOf(to, 0, true),
                       .length = AtFrame(row.frames),
                       .step = away * (hops ? 0.1f : 0.5f),
                       .stepStart = 0,
                       .stepEnd = 0.75f});
  const Gait gait(course);
  const Take take = {
      .name =
          NameOfAction(row.type) + "_s" + NameOfSpeed(from) + NameOfSpeed(to) + "_d" + NameOfAngle(direction).substr(1),
      .frames = row.frames,
      .root = [&](float time) { return course.At(time); },
      .pose =
          [&](float time) {
            FigurePose pose = gait.At(time);
            const float length = course.Length();
            // Grows from 0 to 1 in the first 0.22 of the clip, holds until 0.3 and is back at 0 by
            // 0.95. All bending is scaled by it, so the clip begins and ends on the plain gait and
            // joins its neighbours without a jolt.
            const float pushed =
                SmoothStep(0, 0.22f * length, time) * (1 - SmoothStep(0.3f * length, 0.95f * length, time));
            const float bend = isLow ? 20.0f : 26.0f;
            // Positive x leans forwards. For a push from the front away.z is -1, so an upper-body
            // push bends the chest by -26, but a low one by -20 + 12 = -8, as the legs are stopped
            // and the trunk carries on. From behind the low push gives 32.
            pose.chestTurn += Vector3{away.z * bend + (isLow ? 12.0f : 0.0f), away.x * 14, -away.x * bend} * pushed;
            pose.hipsTurn += Vector3{away.z * 8, 0, -away.x * 8} * pushed;
            pose.hips.y -= (isLow ? 0.11f : 0.05f) * pushed;
            // The arm on the side he stumbles towards goes out further. With away.x at 1 the left
            // gets 50 + 22 = 72 and the right 28; pushed straight from front or back both get 50.
            pose.arms[Left].out += (50 + 22 * away.x) * pushed;
            pose.arms[Right].out += (50 - 22 * away.x) * pushed;
            for (auto& arm : pose.arms) arm.forward += (isLow ? 28.0f : -18.0f) * pushed;
            if (hops) Jump(pose, time, 0.1f * length, 0.75f * length, 0.22f);
            return pose;
          },
      .phase = [&](float time) { return gait.PhaseAt(time); }};
  // The division is on whole frames and rounds down: of 40 frames the first 26 are held.
  return Finish(take, {.inSpeed = from,
                       .staggerDirection = direction,
                       .outSpeed = to,
                       .specialActionType = row.type,
                       .interruptibility = FreeFrom(row.frames * 2 / 3, take, true)});
}

// Over his own feet, onto the hands, and up again.
Clip MakeFall(const StaggerRow& row, SpeedCategory from, float direction) {
  // As in the slide, a gait that comes to rest is blended into a track of poses, which takes him
  // to the ground and up again through hands and knees and then one knee.
  const Vector3 away = Turned(-base::Forward, direction);
  // From a stand he needs the full half-step away from the push. In motion his own speed carries
  // him forwards, so just the sideways part of it is kept.
  const Course course({.from = MotionOf(from, 0, true),
                       .to = {},
                       .length = AtFrame(row.frames),
                       .speedEnd = 0.42f,
                       .step = from == SpeedCategory::Stop ? away * 0.5f : Vector3{away.x * 0.5f, 0, 0},
                       .stepEnd = 0.35f});
  const Gait gait(course);
  // Only a standing man pushed from exactly 0 lands on his back. A runner pushed from the front
  // still goes over forwards, since his speed takes him that way. The flag picks the sign of the
  // bends and the side on which hands and feet lie in the two falling keys.
  const bool onBack = direction == 0 && from == SpeedCategory::Stop;  // pushed from the front

  PoseTrack fall{FigurePose{}};
  // Halfway down: hips at 0.66 and hands reaching for the ground. In a forward fall the feet trail
  // unevenly, the left at -0.32 and the right at -0.52, so that he looks tripped and not tipped
  // over.
  fall.Add(0.28f, [&](FigurePose& pose) {
    pose.hips = {0.12f * away.x, 0.66f, onBack ? -0.12f : 0.05f};
    pose.hipsTurn = {onBack ? -30.0f : 42.0f, 0, -16 * away.x};
    pose.chestTurn = {onBack ? -12.0f : 56.0f, 0, -22 * away.x};
    pose.headTurn = {onBack ? 15.0f : 10.0f, 0, 0};
    for (const int side : {Left, Right}) {
      pose.feet[size_t(side)] = {
          .ankle = {Outwards(side) * 0.13f, 0.16f, onBack ? 0.28f : -0.42f - 0.1f * Outwards(side)},
          .pitch = onBack ? -10.0f : 55.0f,
          .relaxed = 0.5f,
          .free = 1};
      pose.arms[size_t(side)] = {.forward = onBack ? -40.0f : 70.0f,
                                 .out = 25,
                                 .elbow = 20,
                                 .hand = {Outwards(side) * 0.28f, 0.3f, onBack ? -0.4f : 0.75f},
                                 .reach = 0.6f};
    }
  });
  // Flat on the ground, hips below 0.2 and hands at 0.04. This edits the feet and hands field by
  // field, where the key before assigned each limb whole.
  fall.Add(0.52f, [&](FigurePose& pose) {
    pose.hips = {0.1f * away.x, onBack ? 0.13f : 0.17f, 0};
    pose.hipsTurn = {onBack ? -62.0f : 84.0f, 0, -10 * away.x};
    pose.chestTurn = {onBack ? -55.0f : 72.0f, 0, -10 * away.x};
    pose.headTurn = {onBack ? -20.0f : 28.0f, 0, 0};
    for (const int side : {Left, Right}) {
      pose.feet[size_t(side)].ankle = {Outwards(side) * 0.14f, 0.12f, onBack ? 0.72f : -0.8f};
      pose.feet[size_t(side)].pitch = onBack ? -40.0f : 80.0f;
      pose.feet[size_t(side)].relaxed = 0.8f;
      pose.arms[size_t(side)].hand = {Outwards(side) * 0.3f, 0.04f, onBack ? -0.35f : 0.66f};
      pose.arms[size_t(side)].reach = 1;
    }
  });
  fall.Add(0.95f, [](FigurePose& pose) { pose.headTurn.x -= 8; });
  // From here on front and back falls share the same way up. The last key sits at the clip's end,
  // so a row must have enough frames to reach past 1.7, or it would come before the kneeling one.
  fall.Add(1.35f, OnHandsAndKnees());
  fall.Add(1.7f, OnOneKnee());
  fall.Add(AtFrame(row.frames), StandingAt(0, 1));

  const Take take = {
      .name = NameOfAction(row.type) + "_s" + NameOfSpeed(from) + "00_d" + NameOfAngle(direction).substr(1),
      .frames = row.frames,
      .root = [&](float time) { return course.At(time); },
      .pose =
          [&](float time) {
            const Root root = course.At(time);
            // The gait is gone at 0.26, just before the first key of the fall at 0.28.
            return Blend(gait.At(time), Placed(fall.At(time), root.position, root.orientation),
                         SmoothStep(0.02f, 0.26f, time));
          }};
  return Finish(take, {.inSpeed = from,
                       .staggerDirection = direction,
                       .outSpeed = SpeedCategory::Stop,
                       .specialActionType = row.type,
                       .interruptibility = FreeFrom(row.frames - 6, take, true)});
}

// --- Joy and sorrow --------------------------------------------------------------------------------------------------

void Cheer(FigurePose& pose, float time, float length) {
  // Rises between 0.1 and 0.5 and falls again in the last half second, ending 0.05 before the clip
  // does, so both ends match the gait. The two ramps need a length of at least 1 to stay clear of
  // each other.
  const float up = SmoothStep(0.1f, 0.5f, time) * (1 - SmoothStep(length - 0.5f, length - 0.05f, time));
  // Nine radians a second make a pump of the arms about every 0.7 seconds. It is scaled by the
  // rise, so the arms don't shake before they are up.
  const float pump = std::sin(time * 9) * up;
  for (const int side : {Left, Right}) {
    auto& arm = pose.arms[size_t(side)];
    arm.forward = base::Lerp(arm.forward, 25, up);
    // The pump has opposite signs for the two sides: at its peak one arm stands at 146 and the
    // other at 130, so both sway the same way. The arm angles replace the swing of the gait, while
    // chest and head are added to it.
    arm.out = base::Lerp(arm.out, 138 + 8 * pump * Outwards(side), up);
    arm.elbow = base::Lerp(arm.elbow, 32 + 16 * pump, up);
    arm.twist = base::Lerp(arm.twist, 0, up);
  }
  pose.chestTurn.x -= 12 * up;
  pose.headTurn.x -= 16 * up;
}

void Despair(FigurePose& pose, float time, float length) {
  // The same kind of ramp as in Cheer but slower, so this one needs a length of 1.2. The arms are
  // drawn over the gait's swing until the hands reach the head.
  const float down = SmoothStep(0.1f, 0.6f, time) * (1 - SmoothStep(length - 0.6f, length - 0.05f, time));
  for (auto& arm : pose.arms) {  // hands on the head
    arm.forward = base::Lerp(arm.forward, 22, down);
    arm.out = base::Lerp(arm.out, 112, down);
    arm.twist = base::Lerp(arm.twist, -100, down);
    arm.elbow = base::Lerp(arm.elbow, 138, down);
  }
  pose.chestTurn.x += 9 * down;
  pose.headTurn.x += 22 * down;
  // A slow shake of the head, one swing to and fro in about 2.6 seconds.
  pose.headTurn.y += 9 * std::sin(time * 2.4f) * down;
}

Clip MakeCelebration(const CelebrationRow& row, SpeedCategory from, float turn) {
  const bool isGlad = row.attitude == PlayerCelebrationAttitude::Cheerful;
  const int frames = isGlad ? 78 : 90;
  // He runs out to a stand: joy keeps its speed until a later share of the clip than sorrow does.
  // The turn shares 0.04 and 0.4 come back below as times for the take, and the two places must be
  // changed together.
  const Course course({.from = MotionOf(from),
                       .to = {},
                       .turn = turn,
                       .length = AtFrame(frames),
                       .speedEnd = isGlad ? 0.65f : 0.5f,
                       .turnStart = 0.04f,
                       .turnEnd = 0.4f});
  const Gait gait(course);
  const Take take = {.name = (isGlad ? "celebrate_s" : "regret_s") + NameOfSpeed(from) + "00_" + NameOfAngle(turn),
                     .frames = frames,
                     .root = [&](float time) { return course.At(time); },
                     .pose =
                         [&](float time) {
                           FigurePose pose = gait.At(time);
                           isGlad ? Cheer(pose, time, course.Length()) : Despair(pose, time, course.Length());
                           // Jumps are for the one who starts from a stand and doesn't turn; the
                           // others still need their feet for the gait. The second jump starts at
                           // 1.25, after the landing at 1.0.
                           if (isGlad && from == SpeedCategory::Stop && turn == 0) {
                             Jump(pose, time, 0.55f, 1.0f, 0.28f);
                             Jump(pose, time, 1.25f, 1.7f, 0.24f);
                           }
                           return pose;
                         },
                     .phase = [&](float time) { return gait.PhaseAt(time); },
                     .turnStart = 0.04f * course.Length(),
                     .turnEnd = 0.4f * course.Length()};
  return Finish(take, {.inSpeed = from,
                       .outSpeed = SpeedCategory::Stop,
                       .outOrientation = turn,
                       .celebrationAttitude = row.attitude,
                       .interruptibility = FreeFrom(frames / 2, take)});
}

// --- Walls and shoulders ---------------------------------------------------------------------------------------------

Clip MakeWall(bool jumps, int variant) {
  // The root never moves, so everything that happens is in the pose. The idle loops; the jump
  // plays once.
  const int frames = jumps ? 40 : 60;
  // Each variant takes off 0.03 later than the one before, variant 2 at 0.36, so that men beside
  // each other don't leave the ground as one.
  const float length = AtFrame(frames), takeOff = 0.3f + 0.03f * float(variant);
  const Root still;
  const Take take = {
      .name = std::string(jumps ? "walljump" : "wallidle") + "_" + std::to_string(variant),
      .frames = frames,
      .root = [&](float) { return still; },
      .pose =
          [&](float time) {
            // The idle variants start a quarter of the loop apart: variant 1 begins at 0.25 of the
            // length and fmod brings it round to the start again, so the loop still closes. Those
            // who jump hold the first standing pose and get their motion below.
            FigurePose pose = StandingAt(jumps ? 0 : std::fmod(time + 0.25f * length * float(variant), length), length);
            for (const int side : {Left, Right}) {  // hands before the body
              pose.arms[size_t(side)].hand =
                  pose.hips + Vector3{Outwards(side) * 0.045f, -0.06f + 0.02f * float(variant % 2), 0.19f};
              pose.arms[size_t(side)].reach = 1;
              pose.feet[size_t(side)].ankle.x *= 0.8f;
            }
            pose.headTurn.x += 3;
            if (!jumps) return pose;
            // Crouches before the jump, deepest 0.08 ahead of take-off. Variant 0 takes off at
            // 0.3, so the dip is deepest at 0.22 and, being 0.22 wide on each side, starts from
            // nothing at time 0. An earlier take-off would begin the clip half crouched.
            pose.hips.y -= 0.16f * (1 - SmoothStep(0, 0.22f, std::abs(time - takeOff + 0.08f)));
            // Gives way on landing: the jump ends 0.55 after take-off, and the knees are bent most
            // at 0.62, which is 0.07 later.
            pose.hips.y -= 0.12f * (1 - SmoothStep(0, 0.2f, std::abs(time - takeOff - 0.62f)));
            Jump(pose, time, takeOff, takeOff + 0.55f, 0.4f);
            return pose;
          },
      .loops = !jumps};
  return Finish(take, {.animationVariantSeed = variant,
                       .specialActionType =
                           jumps ? PlayerSpecialActionType::DefenseWallJump : PlayerSpecialActionType::DefenseWallIdle,
                       .loop = !jumps,
                       .interruptibility = jumps ? FreeFrom(frames - 6, take) : AlwaysFree()});
}

// A shoulder against the man on his right, while his legs run on.
Clip MakeJostle(bool alt) {
  // A layer for the upper body, to lie over whatever the legs do. The weights decide how much of
  // it counts for each bone.
  constexpr int Frames = 30;
  const Root still;
  // Starts at 0 for all bones, which leaves hips and legs to the clip underneath. The lower spine
  // gets 0.5 and 0.8, so the lean grows along the back and doesn't break off at one joint.
  std::vector<float> mask(BoneCount);
  for (const int32_t bone :
       {Spine2, LeftShoulder, LeftArm, LeftForeArm, LeftHand, RightShoulder, RightArm, RightForeArm, RightHand})
    mask[size_t(bone)] = 1;
  mask[Spine] = 0.5f;
  mask[Spine1] = 0.8f;
  const Take take = {
      .name = alt ? "jostle_d090_alt" : "jostle_d090",
      .frames = Frames,
      .root = [&](float) { return still; },
      .pose =
          [&](float time) {
            // Exactly one sine wave over the clip, so the last pose runs into the first when it
            // loops. A wave of another length would jerk at the seam.
            const float push = std::sin(2 * base::Pi * time / AtFrame(Frames));
            FigurePose pose;
            pose.chestTurn = {12, alt ? -14 - 4 * push : 10 + 4 * push, -15 - 4 * push};
            pose.headTurn = {4, 0, 0};
            pose.arms[Right] = {.forward = alt ? -22 - 6 * push : 18 + 8 * push, .out = 34, .twist = 10, .elbow = 72};
            pose.arms[Left] = {.forward = alt ? 25.0f : -12.0f, .out = 40 + 6 * push, .twist = 10, .elbow = 66};
            return pose;
          },
      .mask = mask,
      .loops = true};
  return Finish(take, {.isLayer = true,
                       .specialActionType = PlayerSpecialActionType::Jostle,
                       .jostleDirection = 90,
                       .jostleAlt = alt,
                       .loop = true,
                       .interruptibility = AlwaysFree()});
}

}  // namespace

// Lower legs on the ground behind, with the toes bent under, and both hands flat in front. Given
// in the player's own space, so it has to be placed on a root before it can be mixed with a gait.
FigurePose OnHandsAndKnees() {
  FigurePose pose;
  pose.hips = {0, 0.47f, -0.12f};
  pose.hipsTurn = {58, 0, 0};
  pose.chestTurn = {68, 0, 0};
  pose.headTurn = {30, 0, 0};
  for (const int side : {Left, Right}) {
    pose.feet[size_t(side)] = {.ankle = {Outwards(side) * 0.12f, 0.13f, -0.5f}, .pitch = 70, .toes = 50, .free = 1};
    pose.arms[size_t(side)] = {.hand = {Outwards(side) * 0.22f, 0.05f, 0.42f}, .reach = 1};
  }
  return pose;
}

// The left foot stands flat in front and the right one rests on its toes behind. Slide tackle and
// fall both rise through this pose, so a change to it shows in either.
FigurePose OnOneKnee() {
  FigurePose pose;
  pose.hips = {0, 0.56f, -0.04f};
  pose.hipsTurn = {20, 0, 0};
  pose.chestTurn = {36, 0, 0};
  pose.headTurn = {12, 0, 0};
  pose.feet[Left] = {.ankle = {-0.12f, 0.09f, 0.2f}, .yaw = -6, .free = 1};
  pose.feet[Right] = {.ankle = {0.12f, 0.15f, -0.4f}, .yaw = 6, .pitch = 62, .toes = 50, .free = 1};
  pose.arms[Left] = {.hand = {-0.14f, 0.63f, 0.3f}, .reach = 1};  // on the knee
  pose.arms[Right] = {.hand = {0.24f, 0.55f, 0.3f}, .reach = 1};
  return pose;
}

// Makes one clip for each combination that a row lists and appends it, leaving what is already in
// the vector. Any tackle that isn't a slide becomes a standing one, and any stagger row that isn't
// FallLowBody becomes a stagger.
void MakeActions(std::vector<Clip>& clips) {
  for (const TackleRow& row : Tackles)
    clips.push_back(row.type == BallContactType::SlideTackle ? MakeSlideTackle(row) : MakeStandingTackle(row));
  for (const StaggerRow& row : Staggers)
    for (const SpeedCategory from : row.from)
      for (const float direction : row.directions)
        clips.push_back(row.type == PlayerSpecialActionType::FallLowBody ? MakeFall(row, from, direction)
                                                                         : MakeStagger(row, from, direction));
  for (const CelebrationRow& row : Celebrations)
    for (const SpeedCategory from : row.from)
      for (const float turn : row.turns) clips.push_back(MakeCelebration(row, from, turn));
  for (int variant = 0; variant < WallVariants; ++variant)
    for (const bool jumps : {false, true}) clips.push_back(MakeWall(jumps, variant));
  for (const bool alt : {false, true}) clips.push_back(MakeJostle(alt));
}

}  // namespace clips
