#include "football/views/FootPlanting.h"

#include "base/math/SmoothStep.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

using namespace PlayerSkeleton;

// Heights of the toes' joint.
constexpr float Grounded = 0.023f;
constexpr float OnTheGround = 0.035f;  // from here down
constexpr float Upright = 0.6f;        // of the pelvis; below it he slides, dives or lies
constexpr float FastestLanding = 2;    // m/s; a faster foot swings through the grass
constexpr float FastestGlide = 3;      // m/s, with a body that doesn't move its feet
constexpr float LongestOffset = 0.22f;
constexpr float FarthestStep = 1;  // nobody gets that far between two pictures: he was put somewhere else
constexpr float Noticing = 0.08f;  // seconds, until he knows how fast he is carried away
constexpr float Settling = 0.12f;  // m/s, too slow to be seen
constexpr float ReturnInTheAir = 2;
constexpr float StepTime = 0.18f;
constexpr float StepLength = 0.36f;   // at which he takes quicker steps rather than longer ones
constexpr float LongestLead = 0.18f;  // by which a foot is put down before him, who comes after it
constexpr float StepHeight = 0.05f;
constexpr float Lifting = 1.2f;  // m/s

constexpr Bone Thighs[] = {LeftUpLeg, RightUpLeg};

Vector3 Shortened(Vector3 v, float by) { return GetNormalizedMax(v, std::max(v.Length() - by, 0.0f)); }

// How much of the way a leg can go along with.
float ReachableShare(Vector3 fromHip, Vector3 offset) {
  const float leg = (LocalOffset(LeftLeg).Length() + LocalOffset(LeftFoot).Length()) * 0.998f;
  const float along = Dot(fromHip, offset), square = offset.SquaredLength();
  const float room = along * along - square * (fromHip.SquaredLength() - leg * leg);
  return square > 0 && room > 0 ? base::Clamp01((std::sqrt(room) - along) / square) : 0;
}

}  // namespace

void FootPlanting::Move(Foot& foot, Vector3 pose, Vector3 clip, Vector3 toes, bool isDown, bool mayStep,
                        float deltaTime) {
  using enum Foot::State;
  constexpr float Still = 0.5f;  // m/s
  constexpr float ForSure = 0.12f;
  const float moved = Distance(clip, foot.clip);
  // Then he is carried away, and has to walk with it.
  foot.stillFor = Distance(toes, foot.toes) < Still * deltaTime ? foot.stillFor + deltaTime : 0;
  if (deltaTime > 0)
    foot.speed = Lerp(foot.speed, (pose - foot.pose) / deltaTime, std::min(deltaTime / Noticing, 1.0f));
  foot.pose = pose;
  foot.clip = clip;
  foot.toes = toes;
  if (moved > FarthestStep) foot = {.pose = pose, .clip = clip, .toes = toes};
  float lift = 0;
  if (!isDown) {
    foot.state = InTheAir;
    foot.offset = Shortened(foot.offset, ReturnInTheAir * deltaTime);
  } else if (foot.state == Standing) {
    foot.offset = Shortened(foot.place - pose, Settling * deltaTime);
    if (foot.offset.Length() > LongestOffset && mayStep) {
      foot.state = Stepping;
      foot.stepFrom = foot.offset;
      foot.step = 0;
    }
  } else if (foot.state == Stepping) {
    const Vector3 speed = foot.stillFor > ForSure ? foot.speed : Vector3();
    const float stepTime = std::min(StepTime, StepLength / std::max(speed.Length(), 0.1f));
    const Vector3 lead = GetNormalizedMax(speed * stepTime, LongestLead);
    foot.step = std::min(foot.step + deltaTime / stepTime, 1.0f);
    foot.offset = Lerp(foot.stepFrom, lead, base::SmoothStep(foot.step));
    lift = StepHeight;
    if (foot.step == 1) foot.state = Standing;
  } else if (moved < (foot.stillFor > ForSure ? FastestGlide : FastestLanding) * deltaTime || moved > FarthestStep) {
    foot.state = Standing;
  } else {  // it comes down somewhere else, and is held up on the way there
    lift = StepHeight;
    foot.offset = Shortened(foot.offset, ReturnInTheAir * deltaTime);
  }
  foot.lift = base::MoveTowards(foot.lift, lift, Lifting * deltaTime);
}

void FootPlanting::Update(float deltaTime, const DravelTransform& player, const DravelTransform& shown, Vector3 pelvis,
                          std::span<Quaternion> localRotations) {
  PlacedBones bones = Place(localRotations, pelvis, {});
  bool isChanged = false;
  for (size_t side = 0; side < feet.size(); ++side) {
    Foot& foot = feet[side];
    const auto ankle = Bone(Thighs[side] + 2);
    const Vector3 toes = bones[size_t(ankle) + 1].position;
    const bool otherSteps = feet[1 - side].state == Foot::State::Stepping;
    Move(foot, Get2D(shown.TransformPoint(toes)), Get2D(player.TransformPoint(toes)), toes,
         toes.y < OnTheGround && pelvis.y > Upright, !otherSteps, deltaTime);

    const DravelTransform facing = {{}, -shown.orientation};
    const Vector3 offset = facing.Rotate(foot.offset);
    const float share = ReachableShare(bones[ankle].position - bones[Thighs[side]].position, offset);
    foot.offset = foot.offset * share;
    foot.place = foot.pose + foot.offset;
    // The legs of two clips, halfway between them, may reach into the ground.
    const float lift = pelvis.y > Upright ? std::max(Grounded + foot.lift - toes.y, 0.0f) : 0;
    if (foot.offset == Vector3() && lift == 0) continue;
    Reach(bones, Thighs[side], bones[ankle].position + offset * share + Vector3{0, lift, 0});
    isChanged = true;
  }
  if (!isChanged) return;
  const auto solved = LocalRotations(bones);
  for (const Bone thigh : Thighs)
    for (int32_t bone = thigh; bone < thigh + 3; ++bone) localRotations[size_t(bone)] = solved[size_t(bone)];
}

}  // namespace football
