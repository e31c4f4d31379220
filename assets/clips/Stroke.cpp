/*
 * Lays the touch of a ball over a pose that already takes its steps. Stroke::Apply turns the
 * clip's time into time from the contact, picks a table of keys by touch and height, blends the
 * swinging foot in and out again, and then moves trunk, arms and head to suit. SwingBefore and
 * SwingAfter read the same tables, so new key times change them too. Apply mostly adds to what the
 * pose holds, so it must run only once for a pose.
 */
#include "assets/clips/Stroke.h"

#include <span>

#include "assets/clips/Course.h"
#include "assets/clips/Keyed.h"
#include "base/math/Scalar.h"

namespace clips {
namespace {

constexpr float BallRadius = 0.11f;

// Where the ankle is at a time from the contact: outwards, above the ground for a ball that lies on it, and along the
// stroke, all seen from the ball's middle. `rises` says how much a higher ball lifts it.
struct SwingKey {
  // The keys of a table have to stand in order of time, since the first and the last are taken as
  // the ends of the swing. Each table has a key at 0, which fixes the foot at the contact. `out`
  // and `yaw` get their sign from the side of the foot.
  float time;
  float out, up, along;
  float rises;
  float yaw, pitch;
};

constexpr SwingKey InsideKeys[] = {{-0.30f, 0.00f, 0.30f, -0.62f, 0.3f, 25, 30},
                                   {-0.14f, 0.00f, 0.21f, -0.52f, 0.6f, 62, 6},
                                   {0.00f, -0.05f, 0.10f, -0.17f, 1, 76, -6},
                                   {0.10f, -0.04f, 0.17f, 0.17f, 0.8f, 74, -8},
                                   {0.24f, -0.02f, 0.27f, 0.38f, 0.6f, 45, 0}};
constexpr SwingKey InstepKeys[] = {
    {-0.34f, 0.02f, 0.32f, -0.70f, 0.2f, 0, 45}, {-0.18f, 0.08f, 0.62f, -0.88f, 0.3f, 8, 92},
    {-0.07f, 0.04f, 0.36f, -0.58f, 0.7f, 8, 78}, {0.00f, 0.01f, 0.18f, -0.17f, 1, 4, 50},
    {0.08f, -0.02f, 0.38f, 0.36f, 0.65f, 0, 34}, {0.19f, -0.10f, 0.74f, 0.60f, 0.1f, -8, 8},
    {0.32f, -0.10f, 0.56f, 0.52f, 0.1f, -8, 14}};
// A ball above the hips is met from the side: the leg swings round, not through.
constexpr SwingKey RoundKeys[] = {
    {-0.32f, 0.08f, 0.32f, -0.60f, 0.0f, 30, 40}, {-0.17f, 0.40f, 0.42f, -0.62f, 0.3f, 60, 70},
    {-0.07f, 0.38f, 0.28f, -0.36f, 0.8f, 50, 60}, {0.00f, 0.07f, 0.14f, -0.16f, 0.95f, 30, 45},
    {0.09f, -0.22f, 0.26f, 0.08f, 0.75f, 0, 40},  {0.25f, -0.26f, 0.34f, 0.10f, 0.2f, -10, 25}};
constexpr SwingKey PushKeys[] = {{-0.11f, 0.00f, 0.23f, -0.44f, 0.5f, 4, 34},
                                 {0.00f, -0.01f, 0.18f, -0.21f, 1, 4, 28},
                                 {0.07f, -0.01f, 0.17f, -0.02f, 1, 4, 16}};
// The last two keys are alike, so the foot rests in its place for 0.22 s from the contact on.
constexpr SwingKey SoleKeys[] = {{-0.16f, 0.00f, 0.34f, -0.30f, 0.5f, 4, 0},
                                 {0.00f, 0.00f, 0.31f, -0.07f, 1, 4, 8},
                                 {0.22f, 0.00f, 0.31f, -0.07f, 1, 4, 8}};
// After the contact the foot goes from 0.17 to 0.34 behind the ball's middle, and so gives way to
// it.
constexpr SwingKey CushionKeys[] = {{-0.22f, -0.02f, 0.17f, -0.20f, 0.5f, 50, 4},
                                    {-0.10f, -0.03f, 0.16f, -0.11f, 0.9f, 66, 0},
                                    {0.00f, -0.05f, 0.12f, -0.17f, 1, 76, -6},
                                    {0.14f, -0.04f, 0.11f, -0.34f, 0.7f, 70, 0}};
// `rises` is 0 throughout: the ankle keeps these heights however high the ball is.
constexpr SwingKey ThighKeys[] = {{-0.16f, 0.02f, 0.30f, -0.12f, 0, 2, 20},
                                  {0.00f, 0.02f, 0.43f, 0.02f, 0, 2, 30},
                                  {0.16f, 0.02f, 0.26f, -0.06f, 0, 2, 20}};

// BallBefore switches at the same height of 0.8 and has to go on doing so, or the ball would be
// placed for another swing. Chest and Head get an empty span, so ask for empty() before taking
// front() or back().
std::span<const SwingKey> KeysOf(Touch touch, float height) {
  if (height > 0.8f && (touch == Touch::Inside || touch == Touch::Instep)) return RoundKeys;
  switch (touch) {
    case Touch::Inside: return InsideKeys;
    case Touch::Instep: return InstepKeys;
    case Touch::Push: return PushKeys;
    case Touch::Sole: return SoleKeys;
    case Touch::Cushion: return CushionKeys;
    case Touch::Thigh: return ThighKeys;
    default: return {};
  }
}

// A leg that kicks to the side swings round from behind: so far it is behind the stroke's direction at first.
constexpr float ComesFromBehind = 0.6f;

FigurePose::Foot FootOf(const Stroke& stroke, float time, Vector3 carried) {
  Track<5> track;
  const float out = Outwards(stroke.side), higher = stroke.ball.y - BallRadius;
  for (const SwingKey& key : KeysOf(stroke.touch, stroke.ball.y)) {
    // With `aside` at 90, a key 0.2 s or more before the contact is turned back by 90 * 0.6 = 54
    // degrees. The share is 0 from the contact on, so there the foot goes exactly along
    // `direction`.
    const float direction = stroke.direction - stroke.aside * ComesFromBehind * SmoothStep(0, 0.2f, -key.time);
    const Vector3 from = Turned({out * key.out, 0, key.along}, direction);
    // The height follows the ball as far as `rises` says: for an Inside touch with the ball at
    // 0.55, the key at the contact gives 0.10 + 1 * (0.55 - 0.11) = 0.54.
    track.Set(key.time, {stroke.ball.x + from.x, key.up + key.rises * higher, stroke.ball.z + from.z,
                         direction + out * key.yaw, key.pitch});
  }
  const auto [x, y, z, yaw, pitch] = track.At(time);
  return {.ankle = Vector3{x, y, z} + carried,
          .yaw = yaw,
          .pitch = pitch,
          .kneeOut = stroke.touch == Touch::Inside ? 25.0f : 0.0f,
          .free = 1};
}

// Blend takes whole figures, so each foot is put into an otherwise default one and read back. Feet
// thus mix by the same rules as poses.
FigurePose::Foot Mix(const FigurePose::Foot& a, const FigurePose::Foot& b, float t) {
  FigurePose from, to;
  from.feet[0] = a;
  to.feet[0] = b;
  return Blend(from, to, t).feet[0];
}

// Rises to 1 at its middle and falls again.
float Bell(float time, float middle, float width) { return 1 - SmoothStep(0, width, std::abs(time - middle)); }

}  // namespace

Vector3 Stroke::BallBefore(Touch touch, float height) {
  if (height > 0.8f && (touch == Touch::Inside || touch == Touch::Instep)) return {0.22f, height, 0.56f};
  switch (touch) {
    case Touch::Inside: return {0.10f, height, 0.40f};
    case Touch::Instep: return {0.12f, height, 0.44f};
    case Touch::Push: return {0.10f, height, 0.56f};
    case Touch::Sole: return {0.10f, height, 0.36f};
    case Touch::Cushion: return {0.10f, height, 0.42f};
    case Touch::Thigh: return {0.10f, height, 0.30f};
    case Touch::Chest: return {0.00f, height, 0.30f};
    case Touch::Head: return {0.00f, height, 0.20f};
  }
  return {};
}

// The 0.13 s before the first key are for fading the swing in; for a low Inside touch that makes
// 0.13 + 0.30 = 0.43 s. SwingAfter adds 0.16 s behind the last key for fading it out.
float Stroke::SwingBefore() const {
  return KeysOf(touch, ball.y).empty() ? 0 : 0.13f - KeysOf(touch, ball.y).front().time;
}
float Stroke::SwingAfter() const {
  return KeysOf(touch, ball.y).empty() ? 0 : 0.16f + KeysOf(touch, ball.y).back().time;
}

void Stroke::Apply(FigurePose& pose, float at, Vector3 carried) const {
  const float t = at - time;
  const auto keys = KeysOf(touch, ball.y);
  if (!keys.empty()) {
    // The swing has the foot to itself between the first and the last key and shares it with the
    // steps outside of them. The first factor keeps the clip's start free of the swing, so a
    // contact needs to be at least 0.12 s into the clip for the foot to meet the ball in full.
    const float share = SmoothStep(0, 0.12f, at) * SmoothStep(-SwingBefore(), keys.front().time, t) *
                        (1 - SmoothStep(keys.back().time, SwingAfter(), t));
    auto& foot = pose.feet[size_t(side)];
    foot = Mix(foot, FootOf(*this, t, carried), share);
  }

  const float out = Outwards(side);
  const float begun = SmoothStep(0, 0.2f, at);  // every clip begins as others end
  const float back = begun * Bell(t, -0.17f, 0.22f), hit = Bell(t, 0, 0.18f), through = Bell(t, 0.15f, 0.26f);
  const float looks = begun * Bell(t, -0.12f, 0.4f);
  pose.hipsTurn.y += 0.4f * aside * begun * Bell(t, 0, 0.3f);  // the hips open for a ball to the side
  auto& near = pose.arms[size_t(side)];
  auto& other = pose.arms[size_t(1 - side)];
  // Arms work against the leg: the other arm goes back as the leg is drawn back and forward as it
  // follows through, the near arm does the reverse, and the chest turns against the hips.
  // Strengths go from 0.12 for a Push to 1 for an Instep kick.
  const auto balance = [&](float strength) {
    pose.hipsTurn += Vector3{-5 * through, out * (18 * back - 16 * through), out * 6 * hit} * strength;
    pose.chestTurn +=
        Vector3{-6 * back - 4 * hit + 9 * through, out * (-12 * back + 18 * through), out * 9 * hit} * strength;
    other.out += strength * (45 * back + 40 * hit + 12 * through);
    other.forward += strength * (-25 * back + 10 * hit + 40 * through);
    near.out += strength * (18 * back + 28 * hit + 10 * through);
    near.forward += strength * (15 * back - 15 * hit - 40 * through);
  };
  switch (touch) {
    case Touch::Inside: balance(0.45f); break;
    case Touch::Instep:
      balance(1);
      if (lofted) pose.chestTurn.x -= 14 * hit + 8 * through;
      break;
    case Touch::Push: balance(0.12f); break;
    case Touch::Sole:
    case Touch::Cushion:
    case Touch::Thigh:
      balance(0.25f);
      for (auto& arm : pose.arms) arm.out += 28 * looks;
      pose.hips.y -= 0.03f * looks;
      break;
    case Touch::Chest:
      pose.chestTurn.x += -20 * hit + 10 * through;
      pose.hipsTurn.x += 6 * hit;
      pose.hips.y -= 0.05f * hit;
      for (auto& arm : pose.arms) arm.out += 42 * looks, arm.forward -= 18 * looks;
      break;
    case Touch::Head: {
      // A ball at 2.14 asks for a jump of 0.30, and one below 1.88 still for 0.04. The hips dip
      // first, and the jump runs from -0.25 to 0.25 so that its top falls on the contact.
      const float height = std::max(ball.y - 1.84f, 0.04f) + rise;
      pose.hips.y -= 0.1f * Bell(t, -0.34f, 0.16f);
      Jump(pose, t, -0.25f, 0.25f, height);
      pose.hipsTurn.x += 10 * hit;
      pose.chestTurn.x += -20 * Bell(t, -0.13f, 0.15f) + 20 * Bell(t, 0.06f, 0.15f);
      for (auto& arm : pose.arms) {
        arm.out += 48 * looks;
        arm.forward += 25 * Bell(t, -0.15f, 0.2f) - 20 * through;
        arm.elbow += 40 * looks;
      }
      pose.headTurn.x += -22 * Bell(t, -0.14f, 0.2f) + 14 * Bell(t, 0.05f, 0.14f);
      // The head has been moved for the header already, so the general turn towards the ball at
      // the end is left out.
      return;
    }
  }
  if (!keys.empty() && ball.y > 0.8f && touch != Touch::Thigh) {  // the trunk makes room for the leg
    const float leans = 26 * Bell(t, 0, 0.3f);
    pose.hipsTurn.z += out * 0.8f * leans;
    pose.chestTurn.z += out * leans;
    // Dividing by 26 brings the lean back to a share of 0 to 1, so the hips move at most 0.06 away
    // from the kicking leg.
    pose.hips -= Turned({out * 0.06f * leans / 26, 0, 0}, direction);
  }
  // Eyes on the ball.
  pose.headTurn.x += (ball.y > 1.2f ? -16.0f : 26 - 20 * ball.y) * looks;
}

void Jump(FigurePose& pose, float time, float from, float to, float height) {
  const float t = base::InverseLerp(from, to, time);
  // A parabola that is 0 at both ends and 1 halfway: a quarter of the way through a jump of 0.4 it
  // gives 4 * 0.25 * 0.75 * 0.4 = 0.3.
  const float up = 4 * t * (1 - t) * height;
  pose.hips.y += up;
  // Ankles rise slightly more than the hips, which folds the legs a little. Pitch and toes have
  // changed in full once the rise reaches 1 / 8 = 0.125.
  for (auto& foot : pose.feet) {
    foot.ankle.y += up * 1.02f;
    foot.pitch += 40 * base::Clamp01(up * 8);
    foot.toes *= 1 - base::Clamp01(up * 8);
  }
}

}  // namespace clips
