/*
 * Builds the clips for standing, steady movement and changes of speed, direction or facing.
 * MakeLocomotion goes through two tables of rows and gives the permitted combinations to MakeLoop
 * or MakeChange. Both lay out a course, put a gait on it, describe a take whose callbacks read the
 * two, and return its recording together with the metadata. FreeFrom works out from the take's own
 * movement where a change may be interrupted. The functions for names, motions and the standing
 * pose lie outside the anonymous namespace, so other files can share them.
 */
#include "assets/clips/Families.h"
#include "base/math/Scalar.h"
#include "football/animation/DravelPlayerConsts.h"

namespace clips {

using namespace football;

namespace {

constexpr int IdleFrames = 90;
constexpr float HardestPush = 16;  // m/s², by which a body can change its way

// Who guards an opponent moves with bent knees and his arms away from the body. Nobody sprints like that.
bool CanGuard(SpeedCategory speed) { return speed != SpeedCategory::Sprint; }

// Works on top of a finished pose and leaves the feet where they are, so lower hips mean bent
// knees. Elbows go 40 percent of the way to 75 degrees: 18 becomes about 41, and 92 becomes about
// 85.
void Guard(FigurePose& pose) {
  pose.hips.y -= 0.085f;
  pose.hipsTurn.x += 7;
  pose.chestTurn.x += 13;
  pose.headTurn.x += 3;
  for (auto& arm : pose.arms) {
    arm.out += 22;
    arm.elbow += 0.4f * (75 - arm.elbow);
  }
}

Clip MakeLoop(const LoopRow& row, bool guards) {
  const Motion motion = MotionOf(row.speed, row.direction);
  // The stride is rounded to whole frames, and the gait then stretches its steps a little so that
  // the loop closes.
  const int frames =
      row.speed == SpeedCategory::Stop ? IdleFrames : int(std::nearbyint(StrideTime(motion) / FrameTime));
  const Course course({.from = motion, .to = motion, .length = AtFrame(frames)});
  const Gait gait(course);
  // The callbacks refer to the local course and gait, so the take has to be recorded before this
  // function returns. A look takes precedence over guarding in the name, which has room for one of
  // them.
  Take take = {.name = NameOfDirection(row.direction) + "_s" + NameOfSpeed(row.speed) + "_a000" +
                       (row.looks != 0 ? "_look"
                        : guards       ? "_near"
                                       : ""),
               .frames = frames,
               .root = [&](float time) { return course.At(time); },
               .loops = true};
  // Standing comes from StandingAt instead of the gait, and its take gets no phase.
  if (row.speed == SpeedCategory::Stop) {
    take.pose = [&](float time) {
      FigurePose pose = StandingAt(time, course.Length());
      if (guards) Guard(pose);
      return pose;
    };
  } else {
    take.phase = [&](float time) { return gait.PhaseAt(time); };
    take.pose = [&](float time) {
      FigurePose pose = gait.At(time);
      if (guards) Guard(pose);
      // The head takes most of the look and the chest a little: 63 and 13.5 degrees for a look of
      // 90.
      pose.headTurn.y += 0.7f * row.looks;
      pose.chestTurn.y += 0.15f * row.looks;
      return pose;
    };
  }
  return {.animation = Record(take),
          .footballer = FootballerAnimationMetadata{.animationName = take.name,
                                                    .inSpeed = row.speed,
                                                    .inDirection = row.direction,
                                                    .lookAtDirection = row.looks,
                                                    .outSpeed = row.speed,
                                                    .outDirection = row.direction,
                                                    .loop = true,
                                                    .isNear = guards,
                                                    .interruptibility = AlwaysFree()}};
}

Clip MakeChange(const ChangeRow& row, SpeedCategory from, SpeedCategory to, float turn, bool guards) {
  const Motion before = MotionOf(from, row.fromDirection), after = MotionOf(to, row.toDirection);
  // The first 1 m/s of difference is covered by the row's own frames, and what goes beyond it
  // costs extra ones.
  const float change = std::max(std::abs(after.speed - before.speed) - 1, 0.0f);
  // The change of velocity as a vector, with the new direction counted from the new facing. Going
  // from 4 m/s forwards to 4 m/s backwards is thus a push of 8, though the speed stays the same.
  const Vector3 push = Turned(base::Forward * after.speed, turn + after.direction) -
                       Turned(base::Forward * before.speed, before.direction);
  // The longer of two times wins: the one from the table, with 10 more frames for a turn of 180
  // degrees, and the one that the body needs at HardestPush, which is 0.5 s for a push of 8 m/s.
  const int frames = int(std::nearbyint(std::max(float(row.frames) + row.framesPerSpeed * change + std::abs(turn) / 18,
                                                 push.Length() / HardestPush / FrameTime)));
  const bool turnsOnTheSpot = from == SpeedCategory::Stop && to == SpeedCategory::Stop;
  const Course course({.from = before,
                       .to = after,
                       .turn = turn,
                       .length = AtFrame(frames),
                       .speedStart = from == SpeedCategory::Stop && turn != 0 ? 0.2f : 0,
                       .speedEnd = 0.95f,
                       .haste = from == SpeedCategory::Stop ? 1.35f : 1,
                       .turnStart = 0.05f,
                       .turnEnd = turnsOnTheSpot ? 0.85f : 0.8f});
  const Gait gait(course);
  // Who only goes faster or slower may soon think better of it. But a turn is finished, and so is a change from one way
  // of going to another: many who turned to and fro with each new thought would look like a swarm of flies. Nor can he
  // who still goes backwards set out forwards.
  const bool stops = to == SpeedCategory::Stop && row.fromDirection != 180;
  const bool goesStraight = turn == 0 && (row.fromDirection == row.toDirection || from == SpeedCategory::Stop || stops);
  // Of 24 frames, a straight change can be left from frame 6 on, and another from frame 18 on.
  const int free = goesStraight ? frames / 4 : frames * 3 / 4;
  std::string name = NameOfDirection(row.fromDirection);
  if (row.toDirection != row.fromDirection) name += "-" + NameOfDirection(row.toDirection);
  // The start of the turn repeats the 0.05 given to the course above, so the two have to be
  // changed together. The end is read from the plan.
  const Take take = {
      .name = name + "_s" + NameOfSpeed(from) + NameOfSpeed(to) + "_" + NameOfAngle(turn) + (guards ? "_near" : ""),
      .frames = frames,
      .root = [&](float time) { return course.At(time); },
      .pose =
          [&](float time) {
            FigurePose pose = gait.At(time);
            if (guards) Guard(pose);
            return pose;
          },
      .phase = [&](float time) { return gait.PhaseAt(time); },
      .turnStart = 0.05f * course.Length(),
      .turnEnd = course.GetPlan().turnEnd * course.Length()};
  return {.animation = Record(take),
          .footballer = FootballerAnimationMetadata{.animationName = take.name,
                                                    .inSpeed = from,
                                                    .inDirection = row.fromDirection,
                                                    .outSpeed = to,
                                                    .outOrientation = turn,
                                                    .outDirection = row.toDirection,
                                                    .isNear = guards,
                                                    .interruptibility = FreeFrom(free, take, false, true)}};
}

}  // namespace

void MakeLocomotion(std::vector<Clip>& clips) {
  for (const bool guards : {false, true}) {
    // Guarding loops are made without a look, as the name couldn't tell them from the plain look.
    for (const LoopRow& row : Loops)
      if (!guards || (CanGuard(row.speed) && row.looks == 0)) clips.push_back(MakeLoop(row, guards));
    // A row without target speeds keeps the speed it starts from. For guarding, both speeds have
    // to allow it, so a change into or out of a sprint has no such variant.
    for (const ChangeRow& row : Changes)
      for (const SpeedCategory from : row.from)
        for (const SpeedCategory to : row.to.empty() ? std::vector{from} : row.to)
          for (const float turn : row.turns)
            if (!guards || (CanGuard(from) && CanGuard(to))) clips.push_back(MakeChange(row, from, to, turn, guards));
  }
}

// Besides straight ahead and straight back only the sign counts, so clips that differ just by 45
// and 90 degrees would get the same name.
std::string NameOfDirection(float direction) {
  if (direction == 0) return "fwd";
  if (direction == 180) return "back";
  return direction > 0 ? "side" : "otherside";
}

std::string NameOfSpeed(SpeedCategory speed) {
  // The added 100 is cut off again and leaves a leading zero: 4.5 m/s is rounded up to 5, and
  // "105" becomes "05".
  return std::to_string(100 + int(std::ceil(MotionOf(speed).speed))).substr(1);
}

std::string NameOfAngle(float degrees) {
  // Three digits, with the sign in front: -90 gives "a-090". Fractions of a degree are dropped.
  return (degrees < 0 ? "a-" : "a") + std::to_string(1000 + int(std::abs(degrees))).substr(1);
}

Motion MotionOf(SpeedCategory speed, float direction, bool withBall) {
  return {DravelPlayerConsts::GetPlayerSpeed(speed, withBall), direction};
}

// Breathes twice and sways once in the given length, which must be above 0. Both waves are 0 at
// its start and end, so the pose closes as a loop.
FigurePose StandingAt(float time, float length) {
  const float breath = std::sin(4 * base::Pi * time / length), sway = std::sin(2 * base::Pi * time / length);
  FigurePose pose;
  pose.hips += Vector3{0.012f * sway, -0.004f * breath, 0};
  pose.hipsTurn = {2, 1.5f * sway, 0.8f * sway};
  pose.chestTurn = {3 + 0.8f * breath, -1 * sway, -0.4f * sway};
  pose.headTurn = {2, 3 * sway, 0};
  for (const int side : {Left, Right}) {
    auto& arm = pose.arms[size_t(side)];
    arm = {.forward = 0.5f + 1.2f * breath, .out = 10 + breath, .twist = 5, .elbow = 18 + 1.5f * breath};
  }
  return pose;
}

std::shared_ptr<InterruptibilityDataRuntime> AlwaysFree() {
  return std::make_shared<InterruptibilityDataRuntime>(
      InterruptibilityDataRuntime{.autoGenerated = true, .isFullyInterruptible = true});
}

// Judges the frames one by one and joins neighbours that allow the same into ranges. The root is
// also asked for moments shortly before the start and after the end, so it has to be defined
// there.
std::shared_ptr<InterruptibilityDataRuntime> FreeFrom(int frame, const Take& take, bool withBall,
                                                      bool canPlayOnTheWay) {
  constexpr int EarliestTouch = 3;
  constexpr float LostSpeed = 0.3f;
  constexpr float FirstStep = 1.0f;  // m/s
  const auto metresASecond = [&](float time) {
    return Distance(take.root(time + 0.02f).position, take.root(time - 0.02f).position) / 0.04f;
  };
  const auto speedAt = [&](float time) { return DravelPlayerConsts::GetSpeedCategory(metresASecond(time), withBall); };
  const float end = AtFrame(take.frames);
  // The movement in the frame after the end, as seen by the body then. If it goes further aside
  // than forward, or goes backwards, he sets out aside.
  const Vector3 last = take.root(end).ToLocal(take.root(end + FrameTime).position);
  const bool setsOutAside = canPlayOnTheWay && speedAt(0) == SpeedCategory::Stop &&
                            speedAt(end) > SpeedCategory::Walk && last.z < std::abs(last.x);
  const bool turns = take.root(end).orientation != 0;
  const int turned = turns ? int(take.turnEnd / FrameTime) : 0;
  auto data = std::make_shared<InterruptibilityDataRuntime>(InterruptibilityDataRuntime{.autoGenerated = true});
  for (int i = 0; i <= take.frames; ++i) {
    SpeedCategory speed = speedAt(AtFrame(i));
    // Who comes to a stand and is called off again and again would never get slower.
    if (canPlayOnTheWay && speed > SpeedCategory::Stop && speedAt(end) == SpeedCategory::Stop &&
        metresASecond(AtFrame(i)) < MotionOf(speed).speed - LostSpeed)
      speed = SpeedCategory(int32_t(speed) - 1);
    // Nobody walks sideways or backwards: who thinks better of his first step there would be pushed by the next clip,
    // which begins with a jog.
    if (setsOutAside && speed == SpeedCategory::Walk && metresASecond(AtFrame(i)) < FirstStep)
      speed = SpeedCategory::Stop;
    InterruptibilityRangeRuntime range = {.startFrame = i, .endFrame = i};
    // A turn is finished even where the given frame comes earlier: with a turn that ends at frame
    // 20 and a free frame of 12, he is free from 20 on.
    if (i >= std::max(frame, turned)) {
      range.type = InterruptibilityType::FullyInterruptible;
      // The speed at this very frame goes along, since he may be left before he has the clip's
      // final speed.
      range.interruptionParams = {.useOutSpeed = true, .outSpeed = speed};
    } else if (i < turned || canPlayOnTheWay) {
      // While he turns, the rotation may still be adjusted. Between the turn's end and the free
      // frame, playing a ball is what remains possible, if anything.
      if (i < turned) range.type = InterruptibilityType::RotationWarpingAdjustable;
      // A ball can be played on the way by who is as fast as he will be.
      if (!take.contact && i >= EarliestTouch && speed == speedAt(end))
        range.type = range.type | InterruptibilityType::BallContactInterruptible;
    }
    // A turn is finished before he goes faster or slower.
    range.interruptionParams.dontInterruptOnRunSprintSwitch = turns;
    // Frames that allow nothing get no range, which leaves a gap.
    if (range.type == InterruptibilityType::None) continue;
    auto& ranges = data->interruptibilityRanges;
    // The check for the frame before keeps a range from growing across such a gap. A new speed
    // also starts a new range, because the parameters differ then.
    if (!ranges.empty() && ranges.back().endFrame == i - 1 && ranges.back().TypeAndInterruptionParamsMatch(range))
      ranges.back().endFrame = i;
    else
      ranges.push_back(range);
  }
  return data;
}

}  // namespace clips
