/*
 * Picks a place for the goalkeeper each time input is asked for, and turns it into a direction and
 * a speed. With the ball in the other half he waits before his goal. In his own half he steps into
 * the path of a ball that is bound for goal, or else stands between ball and goal, as far out as
 * the cover of the attackers allows. Side is the sign of his own goal line's x, so multiplying an
 * x by it makes larger mean nearer his goal.
 */
#include "football/ai/strategies/GoalieDefaultStrategy.h"

#include "football/ai/Line.h"
#include "football/ai/Team.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMath.h"

namespace football {
namespace {

// Metres.
constexpr float PostZ = 3.7f;
constexpr float WaitingDistance = 10;
// Serves both as the line that his anchor lies on and as the least distance that he comes out from
// there.
constexpr float ReferenceLine = 0.7f;
constexpr float InsideGoalLine = 0.2f;
constexpr float MaxReactionDistance = 32;

}  // namespace

float GoalieDefaultStrategy::GetHalfLength() const { return player.MatchContext().pitchDescription.sizeX / 2; }

bool GoalieDefaultStrategy::CheckIfBallIsBoundForGoal(const MentalImage& mentalImage, Vector3& intersectPoint) const {
  // Callers get a zero point, not an old one, whenever the answer is no.
  intersectPoint = {};
  const auto side = float(player.Team().GetSide());
  const float goalLine = side * GetHalfLength();
  // Within four seconds the ball has to be past the line, and below it has to come within his
  // reach soon, before the crossing is worked out.
  if (!(mentalImage.GetBallPrediction(4000).x * side > GetHalfLength())) return false;
  if (!(Distance(player.Position(), mentalImage.GetBallPrediction(250)) < MaxReactionDistance)) return false;

  // The path is taken as straight through two predictions, 800 ms apart and without height.
  const ai::Line way = {Get2D(mentalImage.GetBallPrediction(0)), Get2D(mentalImage.GetBallPrediction(800))};
  const float halfWidth = player.MatchContext().pitchDescription.sizeZ / 2;
  float along;
  const Vector3 crossing =
      Get2D(way.GetIntersectionPoint({{goalLine, 0, -halfWidth}, {goalLine, 0, halfWidth}}, along));
  // Those who see better leave more of the balls that go wide.
  const PlayerStatsModel& stats = player.FootballPlayer().Stats();
  // With both stats at 1 he goes for balls up to 3.77 m from the middle, with both at 0 up to 5.62
  // m.
  const double judgement = 0.4 * stats.goalkeeperMentalVision + 0.6 * stats.goalkeeperPositioning;
  if (!(std::abs(crossing.z) < PostZ * (1.02 + 0.5 * (1 - judgement)))) return false;
  intersectPoint = crossing;
  return true;
}

InputVelocity GoalieDefaultStrategy::RequestInput(const MentalImage& mentalImage) {
  const auto side = float(player.Team().GetSide());
  // The longer he needs to the ball, the further he looks ahead: 1000 ms of way give 800 ms.
  const Vector3 ball =
      Get2D(mentalImage.GetBallPrediction(std::trunc(600 + 0.2f * player.GetTimeNeededToGetToBall_ms())));
  Vector3 crossing;
  Target target;
  if (ball.x * side <= 0)
    target.place = {(GetHalfLength() - WaitingDistance) * side, 0, 0};
  else if (CheckIfBallIsBoundForGoal(mentalImage, crossing))
    target = OnTheWayOfTheShot(mentalImage, crossing);
  else
    target = BetweenBallAndGoal(ball);
  // Standing on the target there is no direction to it, so he keeps the one he has.
  return {.inputDirection = GetNormalized(target.place - player.Position(), player.GetDirection()),
          .inputVelocityFloat = std::clamp(player.GetVelocityTo(target.place), 0.0f, target.maxVelocity)};
}

GoalieDefaultStrategy::Target GoalieDefaultStrategy::OnTheWayOfTheShot(const MentalImage& mentalImage,
                                                                       Vector3 crossing) const {
  const Vector3 ball = Get2D(mentalImage.GetBallPrediction(TickDuration_ms));
  const Vector3 end = crossing + (ball - crossing).Normalized() * 0.4f;
  const ai::Line way = {ball, end};
  const float limit = GetHalfLength() - InsideGoalLine;
  Vector3 place = Get2D(way.GetPointOnLine(base::Clamp01(way.GetClosestToPoint(Ahead(player, 0.05f)))));
  place.x = std::clamp(place.x, -limit, limit);
  return {place};
}

// Finds the line that halves the angle between the posts, anchors it just before the goal, and
// moves out from the anchor by the share that GetOutFactor gives.
GoalieDefaultStrategy::Target GoalieDefaultStrategy::BetweenBallAndGoal(Vector3 ball) const {
  const auto side = float(player.Team().GetSide());
  const Vector3 goal = player.Team().MyGoalPosition();
  const Vector3 toPost = goal + Vector3{0, 0, PostZ} - ball;
  const float angle = GetAngle2D(goal - Vector3{0, 0, PostZ} - ball, toPost);
  const Vector3 bisector = GetNormalized(GetRotated2D(toPost, angle / 2), {side, 0, 0});

  // Where he stands at least: before the goal, on that line.
  const float halfWidth = player.MatchContext().pitchDescription.sizeZ / 2;
  const float reference = (GetHalfLength() - ReferenceLine) * side;
  float along;
  Vector3 anchor = Get2D(ai::Line{ball, ball + bisector}.GetIntersectionPoint(
      {{reference, 0, -halfWidth}, {reference, 0, halfWidth}}, along));
  // From a sharp angle the line can meet the reference outside the goal, so the anchor is held
  // between the posts.
  anchor.z = std::clamp(anchor.z, -PostZ, PostZ);

  Vector3 aim = ball;
  // May shift aim from the ball towards the attacker, so it has to run before the way is built.
  const float outFactor = GetOutFactor(ball, aim);
  const ai::Line way = {aim, anchor};
  // With a way of 20.5 m, a factor of 0.3 puts him 6 m out, and a factor of 0 leaves the 0.7 m
  // minimum.
  const float out =
      std::max(ReferenceLine, std::min(GetHalfLength(), outFactor * std::max(0.0f, way.GetLength() - 0.5f)));
  const float limit = GetHalfLength() - InsideGoalLine;
  Vector3 place = anchor + (aim - anchor).Normalized() * out;
  place.x = std::clamp(place.x, -limit, limit);

  // Who only has to drop back needn't hurry.
  const float beside = way.GetDistanceToPoint(player.Position(), along);
  const bool dropsBack = Distance(place, goal) < Distance(player.Position(), goal) && along > 0 && beside < 1;
  return {place, dropsBack ? 5.0f : 7.0f};
}

// Looks 0.32 s ahead and takes a point between attacker and goal. Both callers pass a scale of
// twice the reach, so the point is halfway for attackers nearer than scale: with 20 and 40, 30 m
// from goal gives 15 m. Further off it stays reach metres from the goal.
GoalieDefaultStrategy::Cover GoalieDefaultStrategy::FindCover(const Player& attacker, float reach, float scale) const {
  const Vector3 goal = player.Team().MyGoalPosition();
  const Vector3 then = Ahead(attacker, 0.32f);
  const float distance = Distance(goal, then);
  const float toPoint =
      std::clamp(distance - reach * GFUtil::NormalizedClamp(distance, 0, scale), 0.0f, GetHalfLength());
  const Vector3 point = then + (goal - then).Normalized() * toPoint;
  const Player* defender = player.Team().GetClosestPlayer(point, &player);
  // Without another team mate the huge distance makes the attacker count as uncovered.
  return {toPoint, defender ? Distance(point, Ahead(*defender, 0.24f)) : 99999};
}

// From 0 to 1: how far out he comes. Where his team is pressed he judges who could shoot, and looks at him as well.
float GoalieDefaultStrategy::GetOutFactor(Vector3 ball, Vector3& aim) const {
  const float fading = GetFadingTeamPossessionAmount();
  // 0 up to an amount of 1, then rising to 0.3 at 1.5. Below 1, returning it therefore means
  // staying on the minimum.
  const float usual = 0.3f * GFUtil::NormalizedClamp(fading, 1, 1.5f);
  if (fading >= 1) return usual;

  const Team& opponents = player.Team().OpponentTeam();
  const Player& attacker = opponents.DesignatedTeamPossessionPlayer();
  // While the attacker hasn't got the ball yet, his own place counts for more than the ball's.
  const float attention = attacker.HasPossession() ? 0.4f : 0.6f;
  aim = Ahead(attacker, 0.32f) * attention + ball * (1 - attention);
  const Cover cover = FindCover(attacker, 20, 40);
  // A defender may be up to 1 m further from the point than the attacker and still cover it.
  if (cover.toDefender <= cover.toAttacker + 1) return usual;

  // Nobody covers him. But where another one is as free and as near, he holds back.
  const Player* other = opponents.GetClosestPlayer(player.Team().MyGoalPosition(), &attacker);
  if (!other) return 1;
  const Cover second = FindCover(*other, 24, 48);
  const float isFree =
      second.toAttacker < second.toDefender ? GFUtil::NormalizedClamp(second.toDefender - second.toAttacker, 0, 2) : 0;
  const float isFurther = GFUtil::NormalizedClamp(second.toAttacker / (cover.toAttacker + 0.0001f), 1, 1.5f);
  // A second attacker who is 2 m freer and equally near brings this down to 0.3. At 1.25 times the
  // distance it is 0.65, and from 1.5 times he no longer matters. The small addend above avoids
  // dividing by zero.
  return base::Clamp01(1 - 0.7f * isFree * (1 - isFurther));
}

}  // namespace football
