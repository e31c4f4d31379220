/*
 * Turns a course, which gives a body's place and velocity at a time, into poses with stepping
 * feet. The constructor first adds up strides along the course into the table of cycles, and
 * FindPlants then reads that table to settle when and where the feet stand. PlantFoot and FreeFoot
 * may change those stands before poses are taken. At picks a style for the current velocity, sets
 * hips, trunk and arms by the phase, and leaves the feet to FootAt, which chooses between standing
 * and swinging. The course is held by reference, so it has to outlive the gait.
 */
#include "assets/clips/Gait.h"

#include "base/math/Scalar.h"

namespace clips {
namespace {

constexpr float StepTime = 1 / 240.0f;
constexpr float Margin = 1.5f;  // seconds before and after a course for which steps are known
// A phase at which both feet stand: with the resting duty of 0.70 the left foot is down from 0 to
// 0.7 and the right from 0.5 to 1.2, so they overlap at 0.12 and again at 0.62.
constexpr float BothFeetDown = 0.12f;

// One row of the tables below. Mix reads it as a plain array of floats, so a new field must be a
// float too, and its place here must match its column in the tables.
struct Style {
  float speed;
  float strideTime;
  float duty;  // the share of a stride for which a foot is down
  float lift;  // of the ankle in the air
  float hipHeight;
  float bounce;  // of the hips; positive is highest over the standing foot
  float lean;
  float armSwing;
  float elbow;
  float pushOff;  // how far the heel has risen when the foot leaves the ground
  float landing;  // pitch of the foot that comes down
  float width;    // of a foot from the line on which he moves
  float ahead;    // of the hips, halfway through its stand
  float hipsYaw;
  float chestYaw;
  float hipsRoll;
};
using Styles = std::array<Style, 5>;

//                          speed  time         duty  lift  hips    bounce  lean arms elbow push land width  ahead yaw
//                          chest roll
constexpr Styles Forwards = {
    {{0, 0.8f, 0.70f, 0.10f, 0.955f, 0, 3, 3, 18, 18, -4, 0.11f, 0, 0, 0, 0},
     {1, 34 / 30.0f, 0.62f, 0.09f, 0.955f, 0.016f, 3, 19, 20, 42, -16, 0.085f, -0.01f, 5, 5, 3},
     {3, 21 / 30.0f, 0.40f, 0.24f, 0.925f, -0.034f, 7, 27, 92, 52, -7, 0.07f, -0.10f, 6, 9, 4},
     {4.5f, 20 / 30.0f, 0.30f, 0.36f, 0.92f, -0.036f, 9, 39, 97, 56, -4, 0.06f, -0.12f, 8, 12, 5},
     {7, 15 / 30.0f, 0.24f, 0.46f, 0.92f, -0.03f, 13, 58, 100, 58, 6, 0.05f, -0.13f, 10, 15, 5}}};
// The row for speed 0 is the same in all three tables, so a body close to standing looks the same
// whichever way it begins to drift.
constexpr Styles Backwards = {{{0, 0.8f, 0.70f, 0.10f, 0.955f, 0, 3, 3, 18, 18, -4, 0.11f, 0, 0, 0, 0},
                               {1, 30 / 30.0f, 0.62f, 0.08f, 0.94f, 0.01f, 5, 10, 35, 12, 22, 0.11f, 0.02f, 3, 3, 2},
                               {3, 17 / 30.0f, 0.42f, 0.14f, 0.9f, -0.02f, 10, 20, 80, 8, 30, 0.11f, 0.04f, 5, 6, 3},
                               {4.5f, 15 / 30.0f, 0.34f, 0.18f, 0.89f, -0.02f, 12, 28, 88, 6, 32, 0.1f, 0.05f, 6, 8, 3},
                               {7, 13 / 30.0f, 0.28f, 0.2f, 0.88f, -0.02f, 14, 30, 90, 6, 32, 0.1f, 0.05f, 6, 8, 3}}};
constexpr Styles Sideways = {{{0, 0.8f, 0.70f, 0.10f, 0.955f, 0, 3, 3, 18, 18, -4, 0.11f, 0, 0, 0, 0},
                              {1, 18 / 30.0f, 0.6f, 0.06f, 0.92f, 0, 6, 4, 45, 12, 4, 0.23f, 0, 0, 0, 2},
                              {3, 11 / 30.0f, 0.36f, 0.1f, 0.87f, -0.02f, 10, 8, 75, 14, 8, 0.27f, 0, 0, 0, 3},
                              {4.5f, 11 / 30.0f, 0.32f, 0.12f, 0.86f, -0.02f, 12, 10, 80, 14, 8, 0.22f, 0, 0, 0, 3},
                              {7, 10 / 30.0f, 0.3f, 0.12f, 0.86f, -0.02f, 12, 10, 80, 14, 8, 0.22f, 0, 0, 0, 3}}};

using Numbers = std::array<float, sizeof(Style) / sizeof(float)>;

Style Mix(const Style& a, const Style& b, float t) {
  auto numbers = std::bit_cast<Numbers>(a);
  const auto others = std::bit_cast<Numbers>(b);
  for (size_t i = 0; i < numbers.size(); ++i) numbers[i] += (others[i] - numbers[i]) * t;
  return std::bit_cast<Style>(numbers);
}

// Expects rows in ascending order of speed. Forwards at 2 m/s falls halfway between the rows for 1
// and 3, which gives a duty of 0.51 and hips at 0.94. The search stops at the last row, so next
// stays a valid index at higher speeds.
Style At(const Styles& styles, float speed) {
  size_t next = 1;
  while (next + 1 < styles.size() && styles[next].speed < speed) ++next;
  return Mix(styles[next - 1], styles[next], base::InverseLerp(styles[next - 1].speed, styles[next].speed, speed));
}

// The velocity is relative to the facing.
Style StyleFor(Vector3 velocity) {
  const float speed = velocity.Length();
  // Without this the division below would be by zero for a body at rest.
  if (speed < 0.01f) return Forwards[0];
  const float along = velocity.z / speed, aside = velocity.x / speed;
  // The squares of along and aside add up to 1, so aside squared serves as a weight: 0 straight
  // ahead, 1 straight to the side, and one half on a diagonal of 45 degrees.
  return Mix(At(along < 0 ? Backwards : Forwards, speed), At(Sideways, speed), aside * aside);
}

// Highest a little before the middle, where it is 1. It comes down steeply, so that the foot doesn't skim the grass.
float Lifted(float s) { return s <= 0 || s >= 1 ? 0 : std::sin(base::Pi * std::pow(s, 0.8f)); }

// Repeats with each whole phase: 1 at 0, -1 at 0.5.
float Wave(float phase) { return std::cos(2 * base::Pi * phase); }

}  // namespace

float StrideTime(Motion motion) { return StyleFor(Turned(base::Forward * motion.speed, motion.direction)).strideTime; }

Gait::Gait(const Course& course, float firstPhase, Delay delay) : course(course) {
  const auto& plan = course.GetPlan();
  // Who starts from standing needs both feet on the ground, so the phase asked for by the caller
  // counts only for a moving start.
  const float first = plan.from.speed == 0 ? BothFeetDown : firstPhase;
  // A body that turns on the spot steps as well.
  const auto stepsIn = [&course](float time) {
    // A turn rate of 50 counts as much as 0.25 m/s, the pace at which SmoothStep below reaches the
    // full rate of steps.
    const float pace = course.Velocity(time).Length() + std::abs(course.TurnRate(time)) / 200;
    const Vector3 velocity = Turned(course.Velocity(time), -course.At(time).orientation);
    const float full = 1 / StyleFor(velocity).strideTime;
    return StepTime * full * SmoothStep(0.02f, 0.25f, pace);
  };
  // One sample per StepTime from -Margin to Margin past the end, with spare ones so that the last
  // moment still has a neighbour to interpolate with.
  const size_t steps = size_t((plan.length + 2 * Margin) / StepTime) + 2;
  const size_t start = size_t(Margin / StepTime + 0.5f);
  cycles.resize(steps);
  // Takes the rate in the middle of each interval, hence the 0.5, and adds it up. Sample i then
  // belongs to the time i * StepTime - Margin.
  for (size_t i = 1; i < steps; ++i) cycles[i] = cycles[i - 1] + stepsIn((float(i) - 0.5f) * StepTime - Margin);
  const float atStart = cycles[start];
  float stretch = 1;
  if (plan.to.speed == 0) {  // he ends with both feet down
    const float done = cycles.back() - atStart;
    // Rounds the last phase to the nearest half stride past BothFeetDown. With first at 0.12 and
    // 1.3 strides done, end becomes 1.62, and the steps are stretched by 1.5 / 1.3. Where next to
    // nothing was done the stretch stays 1, as the division would blow it up.
    const float end = std::max(std::nearbyint((first + done - BothFeetDown) * 2) / 2 + BothFeetDown, first);
    if (done > 0.05f) stretch = std::max(end - first, plan.from.speed == 0 ? 1.0f : 0.5f) / done;
  }
  const bool isSteady = plan.from.speed == plan.to.speed && plan.from.speed > 0 && plan.turn == 0;
  if (isSteady && plan.from.direction == plan.to.direction) {  // loops close
    const float done = plan.length / StrideTime(plan.from), whole = std::nearbyint(done);
    // Makes a steady clip hold a whole number of strides when it nearly does already: 0.72 s at
    // 0.7 s a stride is 1.03 strides, squeezed to 1. What is further off than a tenth keeps its
    // pace, and so does a clip so short that whole is 0.
    if (std::abs(done - whole) < 0.1f * whole) stretch = whole / done;
  }
  // Shifts the table so that time 0 has the first phase. The delay's share stays subtracted after
  // its end, so later steps come later as well.
  for (size_t i = 0; i < steps; ++i)
    cycles[i] = first + (cycles[i] - atStart) * stretch -
                delay.share * SmoothStep(delay.from, delay.to, float(i) * StepTime - Margin);
  // Has to come last, since finding the plants reads the finished cycles.
  for (const int side : {Left, Right}) FindPlants(side);
}

float Gait::CycleAt(float time) const {
  // The upper limit lies just below the last index, so that index + 1 exists. Times outside the
  // table get the value at its nearer end.
  const float step = std::clamp((time + Margin) / StepTime, 0.0f, float(cycles.size()) - 1.001f);
  const auto index = size_t(step);
  return base::Lerp(cycles[index], cycles[index + 1], step - float(index));
}

float Gait::PhaseAt(float time) const {
  const float cycle = CycleAt(time);
  // With floor a cycle below 0 gives a valid phase too: -0.3 becomes 0.7.
  return cycle - std::floor(cycle);
}

void Gait::FindPlants(int side) {
  const auto& plan = course.GetPlan();
  const auto isDown = [&](float time) {
    const Root root = course.At(time);
    const float duty = StyleFor(Turned(course.Velocity(time), -root.orientation)).duty;
    const float cycle = CycleAt(time) - (side == Left ? 0 : 0.5f);
    return cycle - std::floor(cycle) < duty;
  };
  auto& found = plants[size_t(side)];
  // Halves the last step twelve times to find the moment of a change, to about a millionth of a
  // second. What it returns lies on the new side of the change.
  const auto changesBefore = [&](float time, bool down) {
    float before = time - StepTime;
    for (int halving = 0; halving < 12; ++halving) {
      const float middle = (before + time) / 2;
      (isDown(middle) == down ? time : before) = middle;
    }
    return time;
  };
  bool wasDown = false;
  const float end = plan.length + Margin;
  for (float time = -Margin; time < end; time += StepTime) {
    const bool down = isDown(time);
    // The first plant starts at the sample itself, because a foot that is down at -Margin has no
    // earlier change to look for. The end is provisional and remains if the foot doesn't lift
    // again.
    if (down && !wasDown) found.push_back({found.empty() ? time : changesBefore(time, true), end});
    if (!down && wasDown) found.back().to = changesBefore(time, false);
    wasDown = down;
  }
  for (Plant& plant : found) {
    // The foot is placed by where the body is halfway through the stand. A stand that reaches into
    // the margin of a resting start or end uses the clip's own start or end instead: from -1.5 to
    // 2.1 the middle would be 0.3, when he may be on his way.
    float middle = (plant.from + plant.to) / 2;
    if (plan.from.speed == 0 && plant.from <= -Margin) middle = 0;
    if (plan.to.speed == 0 && plant.to >= end) middle = plan.length;
    const Root root = course.At(middle);
    const Style style = StyleFor(Turned(course.Velocity(middle), -root.orientation));
    plant.place = root.ToClip({Outwards(side) * style.width, 0, style.ahead});
    plant.yaw = root.orientation + Outwards(side) * 8;
    KeepInReach(plant);
  }
}

// A foot doesn't stand where the leg can't follow: it lands later and leaves earlier.
void Gait::KeepInReach(Plant& plant) const {
  constexpr float Ahead = 0.42f, Behind = 0.6f, Aside = 0.5f, Twist = 60;
  const auto isTooFar = [&](float time) {
    const Root root = course.At(time);
    const Vector3 velocity = course.Velocity(time);
    // At a crawl the direction of the velocity says little, so reach is measured along the facing.
    const Vector3 way = velocity.Length() > 0.3f ? velocity.Normalized() : Turned(base::Forward, root.orientation);
    const Vector3 away = plant.place - root.position;
    const float along = Dot(away, way);
    return along > Ahead || along < -Behind || (away - way * along).Length() > Aside ||
           std::abs(base::DeltaAngle(root.orientation, plant.yaw)) > Twist;
  };
  while (plant.to - plant.from > 0.07f && isTooFar(plant.from)) plant.from += StepTime;
  while (plant.to - plant.from > 0.07f && isTooFar(plant.to)) plant.to -= StepTime;
}

// Plants inside the time go, and those that overlap it are cut back. One that spans it keeps its
// earlier part: a stand from 0 to 1, freed from 0.4 to 0.6, ends at 0.4. Remnants of 0.05 s or
// less are dropped.
void Gait::FreeFoot(int side, float from, float to) {
  std::vector<Plant> kept;
  for (Plant plant : plants[size_t(side)]) {
    if (plant.from >= from && plant.to <= to) continue;
    if (plant.from < from && plant.to > from) plant.to = from;
    if (plant.from < to && plant.to > to) plant.from = to;
    if (plant.to - plant.from > 0.05f) kept.push_back(plant);
  }
  plants[size_t(side)] = std::move(kept);
}

void Gait::PlantFoot(int side, Plant plant, float free) {
  // Trimmed first, so that the free time is counted from when the foot is really down.
  KeepInReach(plant);
  FreeFoot(side, plant.from - free, plant.to + free);
  auto& all = plants[size_t(side)];
  // Keeps the plants sorted by their start, on which the search in FootAt relies.
  all.insert(std::ranges::upper_bound(all, plant.from, {}, &Plant::from), plant);
}

FigurePose::Foot Gait::Standing(const Plant& plant, float time) const {
  const Style style = StyleFor(Turned(course.Velocity(time), -course.At(time).orientation));
  // Capped, so that a long stand doesn't roll the foot in slow motion: the landing takes at most
  // 0.1 s and the push-off at most 0.275 s.
  const float stand = std::min(plant.to - plant.from, 0.5f);
  const float landed = 1 - SmoothStep(0, std::min(0.3f * stand, 0.1f), time - plant.from);
  const float leaving = base::Clamp01(1 - (plant.to - time) / (0.55f * stand));
  // Starts gently and reaches the full pushOff as the foot leaves. Halfway, leaving is 0.5 and the
  // factor 0.31, so a pushOff of 52 gives about 16 degrees.
  const float pitch = style.landing * landed + style.pushOff * leaving * leaving * (1.5f - 0.5f * leaving);
  return {.ankle = AnkleOf(plant.place, plant.yaw, pitch),
          .yaw = plant.yaw,
          .pitch = pitch,
          .toes = std::clamp(pitch, 0.0f, 50.0f)};
}

// Called for times after last.to and before next.from, so the duration is above 0 and s lies
// between 0 and 1. The path is a cubic curve in the body's own space, which carries the foot along
// with the moving body.
FigurePose::Foot Gait::Swinging(const Plant& last, const Plant& next, float time) const {
  constexpr float Moment = 0.01f;
  const float duration = next.from - last.to;
  const float s = (time - last.to) / duration;
  const FigurePose::Foot start = Standing(last, last.to), end = Standing(next, next.from);
  const auto local = [this](const FigurePose::Foot& foot, float at) { return course.At(at).ToLocal(foot.ankle); };

  // The foot leaves the ground with the speed that it has in the player's eyes, and comes down with it.
  const Vector3 from = local(start, last.to), to = local(end, next.from);
  // Bounds the speeds at both ends, since a fast body with a short step would otherwise throw the
  // curve far beyond its two ends.
  const float limit = 2.4f * Distance(from, to) + 0.05f;
  const auto slope = [&](const FigurePose::Foot& foot, float at) {
    // Multiplied by the duration because the curve runs over s and not over seconds.
    const Vector3 velocity = (local(foot, at + Moment) - local(foot, at - Moment)) / (2 * Moment) * duration;
    return velocity.Length() > limit ? velocity.Normalized() * limit : velocity;
  };
  const float rest = 1 - s;
  const Vector3 path = from + (to - from) * (s * s * (3 - 2 * s)) + slope(start, last.to) * (s * rest * rest) -
                       slope(end, next.from) * (s * s * rest);

  const Root root = course.At(time);
  const Style style = StyleFor(Turned(course.Velocity(time), -root.orientation));
  Vector3 ankle = root.ToClip(path);
  // A short swing can't lift the foot high: 0.2 s allows 0.18 m at most. The height replaces that
  // of the path.
  const float height = std::min(style.lift, 0.9f * duration);
  ankle.y = base::Lerp(from.y, to.y, s) + height * Lifted(s);
  // Zero at both ends, so relaxed and free begin and end as they are for a standing foot.
  const float hangs = std::sin(base::Pi * s);
  return {.ankle = ankle,
          .yaw = last.yaw + (next.yaw - last.yaw) * SmoothStep(0, 1, s),
          .pitch = base::Lerp(start.pitch, end.pitch, SmoothStep(0, 1, s)),
          .toes = start.toes * base::Clamp01(1 - 4 * s) + end.toes * base::Clamp01(5 * s - 4),
          .relaxed = hangs * base::InverseLerp(0.05f, 0.25f, height),
          .pointed = 22,
          .free = hangs};
}

// Needs at least one plant for the side. Before the first plant the foot waits as it will land,
// and after the last it stays as it was on leaving.
FigurePose::Foot Gait::FootAt(int side, float time) const {
  const auto& all = plants[size_t(side)];
  const auto next = std::ranges::upper_bound(all, time, {}, &Plant::from);
  if (next == all.begin()) return Standing(all.front(), all.front().from);
  const Plant& last = *(next - 1);
  if (time <= last.to || next == all.end()) return Standing(last, std::min(time, last.to));
  return Swinging(last, *next, time);
}

FigurePose Gait::At(float time) const {
  const Root root = course.At(time);
  const Vector3 velocity = Turned(course.Velocity(time), -root.orientation);
  const Style style = StyleFor(velocity);
  const float phase = PhaseAt(time);
  const float overLeft = phase - style.duty / 2;  // 0 in the middle of the left foot's stand
  const float moving = base::InverseLerp(0.1f, 1, velocity.Length());
  const Vector3 push = course.Acceleration(time);

  // He leans into what he does: forward to speed up, back to slow down, inwards in a turn.
  const float bow = style.lean + std::clamp(push.z * 1.7f, -14.0f, 16.0f);
  const float lean = std::clamp(push.x * 1.6f, -18.0f, 18.0f);
  const float crouch = std::min(push.Length() * 0.006f, 0.06f);

  FigurePose pose;
  // The hips shift to the side of the standing foot, fully in a walk and by less than a third in
  // styles that don't rise over it.
  const float sway = -0.02f * moving * Wave(overLeft) * (style.bounce > 0 ? 1.0f : 0.3f);
  // The bounce has twice the frequency of the sway, as both feet's stands count alike.
  pose.hips = root.ToClip({sway + std::sin(lean * base::DegreesToRadians) * 0.35f,
                           style.hipHeight - crouch + style.bounce * Wave(2 * overLeft),
                           std::sin((bow - style.lean) * base::DegreesToRadians) * 0.3f});
  // Hips and chest twist against each other: when the left foot lands, the left hip is in front
  // and the left shoulder behind.
  const float hipsYaw = style.hipsYaw * Wave(phase), chestYaw = -style.chestYaw * Wave(phase);
  pose.hipsTurn = {0.55f * bow, root.orientation + hipsYaw, -style.hipsRoll * Wave(overLeft) - 0.7f * lean};
  pose.chestTurn = {bow, root.orientation + chestYaw, 0.3f * style.hipsRoll * Wave(overLeft) - lean};
  pose.headTurn = {0.2f * bow, root.orientation + std::clamp(0.12f * course.TurnRate(time), -35.0f, 35.0f),
                   -0.3f * lean};
  for (const int side : {Left, Right}) {
    pose.feet[size_t(side)] = FootAt(side, time);
    auto& arm = pose.arms[size_t(side)];
    // The left arm is furthest back when the left foot lands, and the right arm furthest forward.
    // The elbow closes as the arm comes forward: at 3 m/s it goes from about 84 to 100 degrees.
    const float swing = (side == Left ? -1.0f : 1.0f) * Wave(phase);
    arm.forward = 0.55f * bow - 2 - 0.09f * style.elbow + style.armSwing * swing;
    arm.out = 9 + 0.1f * style.elbow;
    arm.twist = 0.22f * style.elbow;
    arm.elbow = style.elbow + 0.3f * style.armSwing * swing;
  }
  return pose;
}

}  // namespace clips
