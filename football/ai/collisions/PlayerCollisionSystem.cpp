/*
 * Finds players who run into each other in a tick, and makes them jostle, stagger or move apart.
 * Tick collects the collisions of close, active pairs first and handles them afterwards, so that a
 * push or a stagger doesn't change which others are found. Jostling is the exception: it is set
 * while a pair is tested. For bodies, a Side for each of the two says whether he may stagger and
 * whether he may be pushed. Testing and handling share one prediction per player, which holds
 * until the next collecting.
 */
#include "football/ai/collisions/PlayerCollisionSystem.h"

#include <bit>

#include "football/ai/ProxyAiSettings.h"
#include "football/ai/collisions/Crowd.h"
#include "football/ai/collisions/PlayerColliders.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallAuthority.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"

namespace football {
namespace {

// Added to the current time as the end of a jostle command, which is set anew in each tick while
// the two stay close.
constexpr float JostleTime = 0.1f;
constexpr float FromBehind = 110;    // who is hit there while he kicks stays on his feet
constexpr float StepsInto = 0.1f;    // the cosine from which somebody moves into the other one
constexpr float MaxSlowerSpeed = 1;  // of the slower one, in m/s, that adds to a hit

// The cast isn't checked at run time: whoever isn't a goalkeeper must be a FootballPlayer. Callers
// take null as a player who can't stagger or jostle.
FootballPlayer* AsFieldPlayer(BaseFootballPlayer& player) {
  return player.Id().IsGoalkeeper() ? nullptr : static_cast<FootballPlayer*>(&player);
}

bool AreTeamMates(const BaseFootballPlayer& a, const BaseFootballPlayer& b) { return a.GetTeamID() == b.GetTeamID(); }

// 0 counts as positive, so a hit from straight ahead still gets a side.
float Sign(float value) { return value >= 0 ? 1.0f : -1.0f; }

// The contact of a tackle is over.
bool HasTackled(const BaseFootballPlayer& player) { return player.IsTackleInProgress() && player.TimeToKick() < 0; }

bool IsKicking(const BaseFootballPlayer& player) { return player.IsKickInProgress() && !player.IsBallContactAborted(); }

// The speed of the faster one, and a little of the other's. The normal leads from left to right.
float GetHitVelocity(Vector3 contactNormal, Vector3 leftVelocity, Vector3 rightVelocity) {
  const float left = Dot(contactNormal, leftVelocity);
  const float right = -Dot(contactNormal, rightVelocity);
  // Head-on at 5 and 4 this is max(5 + 1, 4 + 1) = 6. If the left one runs at 5 after a right one
  // who flees at 3, it is max(5 - 3, -3 + 1) = 2.
  return std::max(left + std::min(MaxSlowerSpeed, right), right + std::min(MaxSlowerSpeed, left));
}

}  // namespace

// One player's part in a collision of bodies, described before anything happens to him. Only
// isEngaged changes later, when GiveWay takes it from him.
struct PlayerCollisionSystem::Side {
  BaseFootballPlayer* player;
  Vector3 movement;      // until the moment of the prediction
  Vector3 towardsOther;  // of length 1
  float angle;           // of the other one, from his facing
  bool isLocked;         // nothing may happen to him
  bool isEngaged;        // the ball is his business
  bool isProtected;      // from a stagger
};

PlayerCollisionSystem::PlayerCollisionSystem(FootballMatchContext& matchContext, FEStateCollector& collector)
    : context(matchContext) {
  matchContext.playerCollisionSystem = this;
  // A player switched off here is still tested and can still jostle, but he takes no part in leg
  // collisions, and in those of bodies he counts as locked.
  enableCollision.fill(true);
  collector.AddState("PlayerCollisionSystemState", enableCollision);
  collisions.reserve(PlayersInMatch);
}

void PlayerCollisionSystem::Tick() {
  if (!context.proxyAiSettings->playerCollisionConfig.enabled) return;
  CollectCollisions();
  for (const Collision& collision : collisions) {
    if (collision.tackledAt)
      HandleLegCollision(collision);
    else
      HandleUpbodyCollision(collision);
  }
}

// --- Who meets whom --------------------------------------------------------------------------------------------------

void PlayerCollisionSystem::CollectCollisions() {
  collisions.clear();
  // Predictions are of use only for the tick they were made in, so they go together with the
  // collisions.
  predictions.fill(std::nullopt);
  // Two circles of the default radius touch at this distance.
  const float reach = 2 * context.proxyAiSettings->playerCollisionConfig.defaultPlayerRadius;
  const PlayerMotions& motions = context.playerMotions;
  const Crowd crowd(motions.position);
  for (size_t i = 0; i < PlayersInMatch; ++i) {
    if (!motions.isActive[i]) continue;
    // NearAfter gives only higher numbers, so a pair comes up once, with the lower number on the
    // left. The step clears the lowest bit that is set.
    for (uint32_t near = crowd.NearAfter(i, reach); near != 0; near &= near - 1) {
      const auto j = size_t(std::countr_zero(near));
      const Vector3 between = motions.position[j] - motions.position[i];
      // The crowd measures only along the ground, so the distance is taken again with the height.
      if (motions.isActive[j] && between.SquaredLength() <= reach * reach)
        TestPair(*context.footballPlayers[i], *context.footballPlayers[j]);
    }
  }
}

void PlayerCollisionSystem::TestPair(BaseFootballPlayer& left, BaseFootballPlayer& right) {
  const PlayerCollisionSystemConfig& config = context.proxyAiSettings->playerCollisionConfig;
  if (ShouldTestLegCollision(left, right)) {
    // If both are tackling, the left one counts as the tackler.
    const bool leftTackles = left.IsTackleInProgress();
    BaseFootballPlayer& victim = leftTackles ? right : left;
    BaseFootballPlayer& tackler = leftTackles ? left : right;
    if (!IsImmuneToStagger(victim.Id()))
      if (const auto contact = PlayerColliders::TestCollisionLegs(victim, tackler, config))
        collisions.push_back({&victim, &tackler, contact});
  }

  // Bodies are compared where they will be after the lookahead, while the legs above are taken as
  // they are now. A pair can be entered for both, the legs first.
  const float overlap = BoxCollision::TestCollision(Predict(left).torso, Predict(right).torso).overlap;
  if (overlap >= 0) collisions.push_back({&left, &right, std::nullopt, overlap});
  // Jostling begins before contact: with a jostle distance of 0.2, an overlap of -0.1 sets it
  // without a collision.
  if (overlap > -config.jostleDistance) ApplyJostling(left, right);
}

// Made at the first request in a tick and then reused. Whoever is pushed or staggered meanwhile
// keeps his earlier prediction, so later collisions are judged by the same places as the test was.
const PlayerCollisionSystem::Prediction& PlayerCollisionSystem::Predict(const BaseFootballPlayer& player) {
  auto& prediction = predictions[player.Id()];
  if (!prediction) {
    const PlayerCollisionSystemConfig& config = context.proxyAiSettings->playerCollisionConfig;
    BonePositions bones;
    const DravelTransform transform = player.PredictPositionOrientation(config.collisionLookahead, &bones);
    prediction = {transform, PlayerColliders::GetTorsoCollider(transform, bones, config)};
  }
  return *prediction;
}

bool PlayerCollisionSystem::ShouldTestLegCollision(const BaseFootballPlayer& a, const BaseFootballPlayer& b) const {
  return context.proxyAiSettings->playerCollisionConfig.enableLegColliders && !AreTeamMates(a, b) && !a.Staggered() &&
         !b.Staggered() && (HasTackled(a) || HasTackled(b));
}

void PlayerCollisionSystem::ApplyJostling(BaseFootballPlayer& left, BaseFootballPlayer& right) {
  // With a goalkeeper in the pair, neither of them jostles.
  if (!AsFieldPlayer(left) || !AsFieldPlayer(right)) return;
  const DravelTransform& leftThen = Predict(left).transform;
  const DravelTransform& rightThen = Predict(right).transform;
  const float heading = GFUtil::ConvertDirectionToOrientation(leftThen.position, rightThen.position);
  const float end = context.CurrentTime().time + JostleTime;
  AsFieldPlayer(left)->AnimationController().SetJostleCommand(
      {end, base::DeltaAngle(leftThen.orientation, heading), left.HasBall()});
  // The right one sees the other in the opposite direction, hence the 180.
  AsFieldPlayer(right)->AnimationController().SetJostleCommand(
      {end, base::DeltaAngle(rightThen.orientation, heading + 180), !left.HasBall()});
}

// --- Legs ------------------------------------------------------------------------------------------------------------

void PlayerCollisionSystem::HandleLegCollision(const Collision& collision) {
  // For legs, the left one of a collision is the victim and the right one the tackler, whatever
  // their numbers. A goalkeeper as the victim doesn't react.
  FootballPlayer* victim = AsFieldPlayer(*collision.left);
  const BaseFootballPlayer& tackler = *collision.right;
  if (!victim || !enableCollision[victim->Id()] || !enableCollision[tackler.Id()]) return;
  if (victim->IsReactingToTackle()) return;  // the legs still touch, and he would never get beyond his first step
  const float heading = GFUtil::ConvertDirectionToOrientation(victim->Position(), *collision.tackledAt);
  const float angle = base::DeltaAngle(heading, victim->Orientation());
  const bool isFromTheFront = std::abs(angle) < 90;
  // A standing tackle counts only within 90 degrees of where the victim faces; other tackles count
  // from any side.
  if (tackler.IsStandingTackleInProgress() && !isFromTheFront) return;
  SetStagger(*victim, *collision.right, angle, PlayerSpecialActionType::TackleReact);
}

// --- Bodies ----------------------------------------------------------------------------------------------------------

void PlayerCollisionSystem::HandleUpbodyCollision(const Collision& collision) {
  BaseFootballPlayer& leftPlayer = *collision.left;
  BaseFootballPlayer& rightPlayer = *collision.right;
  // The way apart leads from one predicted place to the other, not along the normal of the boxes'
  // contact, of which only the overlap is kept.
  const Vector3 normal =
      (Predict(rightPlayer).transform.position - Predict(leftPlayer).transform.position).Normalized();
  if (normal == Vector3()) return;  // they stand in one place, and no way leads apart
  const bool areTeamMates = AreTeamMates(leftPlayer, rightPlayer);
  Side left = DescribeSide(leftPlayer, normal, areTeamMates);
  Side right = DescribeSide(rightPlayer, -normal, areTeamMates);

  const float hitVelocity = GetHitVelocity(normal, leftPlayer.Velocity(), rightPlayer.Velocity());
  if (hitVelocity >= MinVelocityForStagger(left, right, areTeamMates) && !leftPlayer.Staggered() &&
      !rightPlayer.Staggered()) {
    // Two protected players are left as they are, without even being moved apart.
    if (left.isProtected && right.isProtected) return;
    Stagger(left, right);
  }
  // This follows a stagger too. The sides were described before it, so who had the ball then still
  // counts as engaged, although the stagger took it from him.
  Separate(left, right, normal * collision.overlap);
}

PlayerCollisionSystem::Side PlayerCollisionSystem::DescribeSide(BaseFootballPlayer& player, Vector3 towardsOther,
                                                                bool areTeamMates) {
  const DravelTransform& then = Predict(player).transform;
  Side side = {.player = &player, .movement = then.position - player.Position(), .towardsOther = towardsOther};
  side.angle = base::DeltaAngle(then.orientation, GFUtil::ConvertDirectionToOrientation(towardsOther));
  side.isLocked = IsImmuneToStagger(player.Id()) || !enableCollision[player.Id()];
  // Being engaged also keeps a player from being pushed. Locked ones therefore count as engaged,
  // and since GiveWay passes them over, they stay so.
  side.isEngaged =
      side.isLocked || player.Id().IsGoalkeeper() || player.HasBall() || player.GetNextContactAnimation().IsValid();
  const bool keepsHisFeet = IsKicking(player) && !player.IsDribbleInProgress();
  // While he kicks without dribbling, a team mate can't stagger him, nor can an opponent from far
  // enough behind: one at 120 degrees can't, one at 90 can.
  side.isProtected = side.isLocked || (keepsHisFeet && (areTeamMates || std::abs(side.angle) >= FromBehind));
  return side;
}

float PlayerCollisionSystem::MinVelocityForStagger(const Side& left, const Side& right, bool areTeamMates) const {
  const PlayerCollisionSystemConfig& config = context.proxyAiSettings->playerCollisionConfig;
  // Team mates and opponents of whom neither is engaged get the limit for out of play, but only
  // while there is an aiMaster.
  const bool isForTheBall = !areTeamMates && (left.isEngaged || right.isEngaged);
  return isForTheBall || !context.aiMaster ? config.minVelocityForStagger : config.minVelocityForStaggerOutOfPlay;
}

void PlayerCollisionSystem::Stagger(const Side& left, const Side& right) {
  // At most one of them may be protected here, as the caller has sorted out the other case. The
  // unprotected one staggers by his own angle to the other.
  if (left.isProtected)
    ApplyStagger(*right.player, *left.player, right.angle);
  else if (right.isProtected)
    ApplyStagger(*left.player, *right.player, left.angle);
  else
    StaggerBoth(left, right);
}

// Clips lead a little forwards, aside or back.
void PlayerCollisionSystem::ApplyStagger(BaseFootballPlayer& player, BaseFootballPlayer& other, float localDirection) {
  const float angle = std::abs(localDirection);
  // 20 becomes 30, -60 becomes -90, and 160 becomes 180. The back has a single clip, so its sign
  // is dropped.
  const float clipAngle = angle > 150 ? 180 : Sign(localDirection) * (angle > 45 ? 90 : 30);
  if (FootballPlayer* field = AsFieldPlayer(player))
    SetStagger(*field, other, clipAngle, PlayerSpecialActionType::StaggerUpperBody);
}

// Who is hit more from the side gives the way to stagger, and the other one goes along.
void PlayerCollisionSystem::StaggerBoth(const Side& left, const Side& right) {
  const bool leftFirst = std::abs(left.angle) >= std::abs(right.angle);
  const Side& first = leftFirst ? left : right;
  const Side& second = leftFirst ? right : left;
  // Unlike in ApplyStagger there is no 30 here: even a hit from the front sends the first one
  // aside or back.
  const float firstAngle = std::abs(first.angle) > 150 ? 180 : Sign(first.angle) * 90;
  // If the first one faces 0 and staggers with 90, the second one is compared with the direction 0
  // - 90 + 180 = 90.
  const float turn = base::DeltaAngle(second.player->Orientation(), first.player->Orientation() - firstAngle + 180);
  if (FootballPlayer* field = AsFieldPlayer(*first.player))
    SetStagger(*field, *second.player, firstAngle, PlayerSpecialActionType::StaggerUpperBody);
  // The second one gets only the clips of 30. A turn of exactly 180 has no side of its own, so he
  // takes the sign of the first one's angle.
  if (FootballPlayer* field = AsFieldPlayer(*second.player))
    SetStagger(*field, *first.player, turn == 180 ? Sign(firstAngle) * 30 : Sign(turn) * -30,
               PlayerSpecialActionType::StaggerUpperBody);
}

void PlayerCollisionSystem::SetStagger(FootballPlayer& player, BaseFootballPlayer& other, float localDirection,
                                       PlayerSpecialActionType type) {
  const bool isUpperBody = type == PlayerSpecialActionType::StaggerUpperBody;
  // A stagger refused here leaves him the ball and reports nothing. A reaction to a tackle isn't
  // refused, even if he is already staggering.
  if (isUpperBody && (player.IsSlideTackleInProgress() || player.Staggered())) return;
  LoseTheBall(player);
  const AnimationTime& now = context.CurrentTime();
  player.AnimationController().SetStaggerAnimationCommand(
      context.footballerCommandGenerator->CreateStaggerCommand(now, player, localDirection, type));
  context.eventHub->ReportStaggerEvent(player, &other, now);
}

void PlayerCollisionSystem::Separate(Side& left, Side& right, Vector3 overlap) {
  // Both are asked, so one, both or neither may give way. If both stay engaged, nobody is moved.
  if (left.isEngaged && right.isEngaged) {
    GiveWay(left, right);
    GiveWay(right, left);
  }
  if (left.isEngaged && right.isEngaged) return;
  // The overlap leads from left to right, so the right one is pushed along it and the left one
  // against it.
  if (left.isEngaged) return Push(*right.player, overlap);
  if (right.isEngaged) return Push(*left.player, -overlap);

  const float leftSpeed = left.player->Velocity().Length();
  const float sum = leftSpeed + right.player->Velocity().Length();
  // The faster one moves back further: at 6 and 2 m/s the left one takes 3/4 of the way and the
  // right one 1/4. If both stand, they halve it, which also avoids dividing by 0.
  const float leftShare = sum > 0 ? leftSpeed / sum : 0.5f;
  Push(*left.player, -overlap * leftShare);
  Push(*right.player, overlap * (1 - leftShare));
}

// Where both want the ball, who runs into the other one gives up his contact, unless he is just making it.
void PlayerCollisionSystem::GiveWay(Side& side, const Side& other) {
  if (IsKicking(*side.player) || side.isLocked) return;
  // If the other one is kicking, this one gives way however he moves. Otherwise he must be moving
  // within about 84 degrees of the way to the other, the angle whose cosine is 0.1.
  if (!IsKicking(*other.player) && !(Dot(side.towardsOther, side.movement.Normalized()) > StepsInto)) return;
  side.player->BaseAnimationController().AbortBallContact();
  side.isEngaged = false;
}

void PlayerCollisionSystem::Push(BaseFootballPlayer& player, Vector3 offset) {
  // The limit grows with the length of the tick, so the pace of a push doesn't hang on the tick
  // rate: 2 per second allow 0.1 in a tick of 0.05 s.
  const float maxStep =
      context.CurrentTime().deltaTime * context.proxyAiSettings->playerCollisionConfig.maxOffsetPerSecond;
  player.BaseAnimationController().Move(GetNormalizedMax(offset, maxStep));
  LoseTheBall(player);
}

// Runs for whoever is pushed or staggered, whether he has the ball or not, and also ends a contact
// he was only about to make.
void PlayerCollisionSystem::LoseTheBall(BaseFootballPlayer& player) {
  player.BaseAnimationController().AbortBallContact();
  context.ballAuthority->ReleaseTheBall(player.BaseAnimationController());
}

bool PlayerCollisionSystem::IsImmuneToStagger(PlayerId player) const {
  // Without a rigging context nobody is immune.
  return context.actionRiggingContext && context.actionRiggingContext->IsImmuneToStagger(player);
}

}  // namespace football
