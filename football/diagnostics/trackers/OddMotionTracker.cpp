/*
 * Measures after each tick how the players' figures move, and records what goes beyond the limits
 * below. Look rebuilds a figure from pose, inertia and planted feet, stores its joints on the
 * pitch in a ring of the last 12 ticks, and hands it to the LookAt methods. These compare ticks
 * with one another, with the ball or with other players, and pass findings to See, which joins
 * those close in time into one Sight. OnTouch runs on ball events and leaves the ball's position
 * for the player's next look.
 */
#include "football/diagnostics/trackers/OddMotionTracker.h"

#include "base/Text.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/Goalkeeper.h"

namespace football {
namespace {

using namespace PlayerSkeleton;

// LookAtPace reads this many ticks plus three back, so the sum has to stay below Remembered.
constexpr size_t Tenth = 6;            // of a second, in ticks
constexpr float Upright = 0.75f;       // height of the hips
constexpr float Standing = 0.04f;      // height of the toes' joint
constexpr float SameSight = 0.4f;      // seconds; what comes back sooner hasn't ended
// That is an acceleration of 22 m/s².
constexpr float FastestChange = 2.2f;  // m/s within a tenth of a second
constexpr float FastestRun = 9.8f;     // m/s
constexpr float FastestTurn = 60;      // degrees within a tenth of a second
constexpr float FarthestSlide = 0.12f;
// About 4 mm per tick; smaller movements of a standing foot reset the slide instead of adding to
// it.
constexpr float SlowestSlide = 0.25f;  // m/s; nobody sees less
constexpr float LongestMarch = 0.5f;
constexpr float BroadestOverlap = 0.32f;  // between the middles of two players
constexpr float DeepestBall = 0.09f;
constexpr float FarthestTouch = 0.12f;

// A rounded stick: the line between two joints, thickened by the radius.
struct Limb {
  Bone from, to;
  float radius;
};
constexpr Limb Limbs[] = {
    {Hips, Spine2, 0.13f},           {Spine2, Neck, 0.12f},          {Head, HeadEnd, 0.09f},
    {LeftUpLeg, LeftLeg, 0.07f},     {LeftLeg, LeftFoot, 0.05f},     {LeftFoot, LeftToeBaseEnd, 0.045f},
    {RightUpLeg, RightLeg, 0.07f},   {RightLeg, RightFoot, 0.05f},   {RightFoot, RightToeBaseEnd, 0.045f},
    {LeftArm, LeftForeArm, 0.05f},   {LeftForeArm, LeftHand, 0.05f}, {RightArm, RightForeArm, 0.05f},
    {RightForeArm, RightHand, 0.05f}};

// Distance to the piece between both ends, not to the endless line. From (0,0,0) to (2,0,0), the
// point (3,1,0) lies at 1.5 of the way, is clamped to 1, and is measured from the end: 1.41. If
// both ends coincide, the distance to that point is returned.
float DistanceToLine(Vector3 point, Vector3 from, Vector3 to) {
  const Vector3 along = to - from;
  const float square = along.SquaredLength();
  return Distance(point, from + along * (square > 0 ? base::Clamp01(Dot(point - from, along) / square) : 0));
}

// From the ball's surface to the body's; negative within it.
template <class Joints>
float GapToBall(const Joints& joints, Vector3 ball) {
  // Just a start for the minimum, which also caps the result.
  float gap = 100;
  for (const Limb& limb : Limbs)
    gap = std::min(gap, DistanceToLine(ball, joints[limb.from], joints[limb.to]) - limb.radius - BallRadius);
  return gap;
}

}  // namespace

// The duration is end less time, so something seen in a single tick shows 0.00 s.
std::string OddMotionTracker::Sight::ToString() const {
  return base::ToFixed(time, 2) + " s: player " + std::to_string(player.id) + " " + base::ToText(what) + " " +
         base::ToFixed(worst, 2) + " " + where + " for " + base::ToFixed(end - time, 2) + " s in " + clip + " after " +
         before;
}

// The base class comes first, since MatchContext() is used right after it. Places in the list of
// players may be empty.
void OddMotionTracker::Initialize(FootballMatch& match) {
  DiagnosticSystem::Initialize(match);
  for (BaseFootballPlayer* player : MatchContext()->footballPlayers)
    if (player) player->BaseAnimationController().SetUpdatePose(true);
  MatchContext()->eventHub->OnBallAnimationEvent += {this, &OddMotionTracker::OnTouch};
}

// Leaves the event while the context can still be reached, so it comes before the base class.
// Without a context there is nothing to leave.
void OddMotionTracker::Dispose() {
  if (MatchContext()) MatchContext()->eventHub->OnBallAnimationEvent -= {this, &OddMotionTracker::OnTouch};
  DiagnosticSystem::Dispose();
}

void OddMotionTracker::OnAfterTickUpdate() {
  for (BaseFootballPlayer* player : MatchContext()->footballPlayers)
    if (player && player->IsActive() && player->Position().y < 50) Look(*player, players[player->Id()]);
}

// Stores this tick's figure before measuring it, so that Ago(0) is the present in the LookAt
// methods.
void OddMotionTracker::Look(BaseFootballPlayer& player, Watched& watched) {
  const DravelAnimationController& body = player.BaseAnimationController();
  RuntimePose pose = body.CurrentKeyFrame().pose;
  watched.inertia.Smooth(pose, body.Playing().timeToKick);
  // Going from clip A to B leaves B in clip and A in clipBefore; See copies both into a new Sight.
  if (std::string clip = body.CurrentSourceClipName(); clip != watched.clip)
    watched.clipBefore = std::exchange(watched.clip, std::move(clip));

  const DravelTransform place = Sum(body.CurrentTransform(), watched.body.Follow(body, body.CurrentTransform()));
  std::array<Quaternion, BoneCount> rotations;
  std::ranges::copy(pose.boneLocalRotations, rotations.begin());
  // Has to come before Place, which builds the bones from the rotations as they are after this
  // call.
  watched.feet.Update(TickDuration, body.CurrentTransform(), place, pose.bonePositions.pelvis, rotations);
  const PlacedBones bones = Place(rotations, pose.bonePositions.pelvis, {});
  // Counted up before the slot is chosen, as Ago counts back from ticks. Tick 13 overwrites slot
  // 1.
  ++watched.ticks;
  Joints& joints = watched.joints[size_t(watched.ticks) % Remembered];
  for (size_t i = 0; i < BoneCount; ++i) joints[i] = place.TransformPoint(bones[i].position);
  watched.facings[size_t(watched.ticks) % Remembered] = place.orientation;
  // Nothing is judged in the first 12 ticks, so no measurement reads a slot that hasn't been
  // filled.
  if (watched.ticks <= int32_t(Remembered)) return;

  LookAtPace(player.Id(), watched);
  LookAtFeet(player.Id(), watched);
  LookAtJoints(player.Id(), watched);
  LookAtBall(player.Id(), watched);
  LookAtOthers(player.Id(), watched);
}

// Takes the velocity of the hips over three ticks, which evens out single ones: 0.4 m in 0.05 s is
// 8 m/s. The change compares it with the same measure six ticks earlier.
void OddMotionTracker::LookAtPace(PlayerId id, const Watched& watched) {
  const auto velocity = [&](size_t ago) {
    constexpr size_t Span = 3;
    return Get2D(watched.Ago(ago)[Hips] - watched.Ago(ago + Span)[Hips]) / (Span * TickDuration);
  };
  const Vector3 now = velocity(0);
  if (const float change = Distance(now, velocity(Tenth)); change > FastestChange) See(OddMotion::Jerk, id, change);
  if (now.Length() > FastestRun) See(OddMotion::TooFast, id, now.Length());
  const float turn = std::abs(base::DeltaAngle(watched.facings[(size_t(watched.ticks) - Tenth) % Remembered],
                                               watched.facings[size_t(watched.ticks) % Remembered]));
  if (turn > FastestTurn) See(OddMotion::Twist, id, turn);
}

void OddMotionTracker::LookAtFeet(PlayerId id, Watched& watched) {
  const Joints &now = watched.Ago(0), &before = watched.Ago(1);
  float stepped = 0;
  for (const size_t side : {0, 1}) {
    const Bone toes = side == 0 ? LeftToeBase : RightToeBase;
    const float moved = Distance(Get2D(now[toes]), Get2D(before[toes]));
    stepped = std::max(stepped, moved / TickDuration);
    const bool slides = now[toes].y < Standing && before[toes].y < Standing && now[Hips].y > Upright &&
                        moved > SlowestSlide * TickDuration;
    watched.slid[side] = slides ? watched.slid[side] + moved : 0;
    if (watched.slid[side] > FarthestSlide) See(OddMotion::Slide, id, watched.slid[side]);
  }
  const float speed = Distance(Get2D(now[Hips]), Get2D(watched.Ago(Tenth)[Hips])) / (Tenth * TickDuration);
  // Between the two conditions, with a slow body and slow feet, the time is kept: a short pause in
  // the steps doesn't start the count over.
  if (speed > 0.3f)
    watched.marches = 0;
  else if (stepped > 1)
    watched.marches += TickDuration;
  if (watched.marches > LongestMarch) See(OddMotion::Treadmill, id, watched.marches);
}

void OddMotionTracker::LookAtJoints(PlayerId id, const Watched& watched) {
  for (const auto& [joint, most] : {std::pair{Hips, 0.07f},
                                    {Head, 0.12f},
                                    {LeftHand, 0.25f},
                                    {RightHand, 0.25f},
                                    {LeftLeg, 0.25f},
                                    {RightLeg, 0.25f}}) {
    // Where the joint would be had it kept its last velocity, so steady movement gives no jump. A
    // hand at 1.0 and then 1.1 is expected at 1.2; found at 1.5, it is 0.3 off and is reported.
    const Vector3 expected = watched.Ago(1)[joint] * 2 - watched.Ago(2)[joint];
    if (const float jump = Distance(watched.Ago(0)[joint], expected); jump > most)
      See(OddMotion::Twitch, id, jump, Bones[joint].name);
  }
}

void OddMotionTracker::LookAtBall(PlayerId id, Watched& watched) {
  constexpr float AroundATouch = 0.3f;
  const FootballMatchContext& match = *MatchContext();
  const float now = match.CurrentTime().time;
  // Taking the position out makes sure that a touch is judged once. The nearer of the last two
  // figures counts, as the ball may have been met in either.
  if (const auto ball = std::exchange(watched.touchedBall, std::nullopt)) {
    const float gap = std::min(GapToBall(watched.Ago(0), *ball), GapToBall(watched.Ago(1), *ball));
    if (gap > FarthestTouch) See(OddMotion::FarTouch, id, gap);
  }
  // Around his own touch the ball may well overlap the body, so 0.3 s on either side are left out.
  // The initial -1 in touched keeps a player who hasn't played the ball from being excused at time
  // 0.
  if (!match.ballController->IsPhysicsControlled() || now - watched.touched < AroundATouch) return;
  const float next = match.footballPlayers[id]->GetNextContactAnimation().time;
  if (next >= now && next - now < AroundATouch) return;
  const float gap = GapToBall(watched.Ago(0), match.ballController->GetPosition());
  // A gap of -0.1 is reported as a depth of 0.1.
  if (gap < -DeepestBall) See(OddMotion::BallInBody, id, -gap);
}

void OddMotionTracker::LookAtOthers(PlayerId id, const Watched& watched) {
  const Vector3 hips = watched.Ago(0)[Hips];
  if (hips.y < Upright) return;
  // Looks at lower ids only, so a pair is reported once, under the higher id. Players are looked
  // at in order of id, so the others have had their turn in this tick. Hips 0.2 m apart give an
  // overlap of 0.12.
  for (int32_t other = 0; other < id.id; ++other) {
    const Watched& one = players[size_t(other)];
    if (one.ticks <= int32_t(Remembered) || one.Ago(0)[Hips].y < Upright) continue;
    const float distance = Distance(Get2D(hips), Get2D(one.Ago(0)[Hips]));
    if (distance < BroadestOverlap) See(OddMotion::Overlap, id, BroadestOverlap - distance);
  }
}

void OddMotionTracker::OnTouch(BaseFootballPlayer& player, const AnimationEvent&,
                               const BallContactDescriptor& contact) {
  if (!contact.isSuccessfulContact) return;
  Watched& watched = players[player.Id()];
  watched.touched = MatchContext()->CurrentTime().time;
  const PhysicalBall& ball = MatchContext()->ballController->PhysicalBall();
  const bool isOff = contact.kickDescriptor && contact.kickDescriptor->trajectory;  // it goes its planned way already
  // If the ball has already set off, the place where it was met is the one before.
  watched.touchedBall = isOff ? ball.PreviousPosition() : ball.Position();
}

void OddMotionTracker::See(OddMotion what, PlayerId player, float amount, std::string_view where) {
  const float now = MatchContext()->CurrentTime().time;
  for (auto sight = sights.rbegin(); sight != sights.rend() && now - sight->end < 60; ++sight) {
    if (sight->what != what || sight->player != player) continue;
    if (now - sight->end > SameSight) break;
    sight->end = now;
    // Amount and joint change together: twitches of several joints share one Sight, which names
    // the worst.
    if (amount > sight->worst) sight->worst = amount, sight->where = where;
    return;
  }
  sights.push_back(
      {what, player, now, now, amount, players[player].clip, players[player].clipBefore, std::string(where)});
}

}  // namespace football
