/*
 * Decides which player supports the one on the ball and where he should run. The calculator
 * foresees where everybody is at the next ball contact, lays a grid of places around its player
 * and rates each by weighted factors, with a bonus for the place chosen last time. The team
 * controller keeps at most one supporter: while its team has the best possession it sets the
 * desires, lets go of a supporter who should stop and looks for a new one, and a pass releases him
 * at once. The last place and the chosen player are both handed to the state collector.
 */
#include "football/ai/SupportPlayer.h"

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/PlayerSensors.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/SupportPlayerBaseMovementBehavior.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"

namespace football {
namespace {

SupportPlayerBaseMovementBehavior& SupportOf(const Player& player) {
  return player.MainMovementBehaviour().SupportPlayerMovement();
}

constexpr float LoyaltyBonus = 1.05f;  // for the place that he chose before

// From 0 at that place to 1 at the distance.
float Away(Vector3 place, Vector3 from, float distance) { return std::min(Distance(place, from), distance) / distance; }

// The points of view from which a place is rated, each from 0 to 1.
struct Factors {
  float passAllowed = 1;
  float laneFree = 1;
  float nearOwnEstimate = 1;
  float awayFromPasser = 1;
  float clearPassingLane = 1;
  float awayFromMate = 1;
  float awayFromOpponent = 1;
  float doNotRunTooMuch = 1;

  float Value() const {
    // The sum of the weights below, 13.9, which keeps the value between 0 and 1; a changed weight
    // has to be changed in both. A blocked lane alone leaves 10.9 / 13.9, about 0.78.
    constexpr float Weights = 3 + 3 + 0.4f + 1 + 2 + 2 + 2 + 0.5f;
    return (passAllowed * 3 + laneFree * 3 + nearOwnEstimate * 0.4f + awayFromPasser + clearPassingLane * 2 +
            awayFromMate * 2 + awayFromOpponent * 2 + doNotRunTooMuch * 0.5f) /
           Weights;
  }
};

// The way of a pass over the ground, for looking at many opponents.
class Lane {
 public:
  Lane(Vector3 from, Vector3 to) : from(from), way(to - from), length(way.Length()) {}

  // From 0 where it begins to 1 where it ends, and beyond.
  float Along(Vector3 point) const {
    // A pass without length has no direction, and the projection would divide by zero. Every point
    // then counts as being at its beginning.
    if (!(length >= 1e-6f)) return 0;
    return ((point.x - from.x) * way.x + (point.z - from.z) * way.z) / (length * length);
  }
  float DistanceTo(Vector3 point, float along) const { return Distance(point, Get2D(from + way * along)); }

 private:
  Vector3 from;
  Vector3 way;
  float length;
};

}  // namespace

// --- Where -----------------------------------------------------------------------------------------------------------

SupportPlayerCalculator::SupportPlayerCalculator(Player& player, FEStateCollector& collector) : player(player) {
  collector.AddState("SupportPlayerCalculatorState", lastChosenPosition);
}

// Visits the middles of the grid's cells, not its edges: 25 m in 5 lines gives offsets of -10, -5,
// 0, 5 and 10 m from the player. The order is fixed, which decides between places of equal value.
template <class Visit>
void SupportPlayerCalculator::ForEachPlace(Visit visit) const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  const int32_t xLines = settings.supportPlayerXLines, zLines = settings.supportPlayerZLines;
  const Vector3 size = {settings.supportPlayerRectangleWidth, 0, settings.supportPlayerRectangleHeight};
  for (int32_t x = 0; x < xLines; ++x)
    for (int32_t z = 0; z < zLines; ++z)
      visit(player.Position() + Vector3{size.x * ((float(x) + 0.5f) / float(xLines) - 0.5f), 0,
                                        size.z * ((float(z) + 0.5f) / float(zLines) - 0.5f)});
}

// No place is worth as little as -1, so none is given up early and all values are complete. The
// bonus for the last place is left out, and that place stays as it was.
std::vector<SupportPlayerCalculator::RatedPlace> SupportPlayerCalculator::RatePlaces() const {
  const Moment moment = Foresee();
  std::vector<RatedPlace> places;
  ForEachPlace([&](Vector3 place) { places.push_back({place, Rate(moment, place, -1)}); });
  return places;
}

Vector3 SupportPlayerCalculator::FindBestPosition() {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  if (settings.supportPlayerXLines < 1 || settings.supportPlayerZLines < 1)
    throw base::InvalidOperationException("There are no places for a supporting player");
  const Vector3 centre = player.Position();
  const Vector3 size = {settings.supportPlayerRectangleWidth, 0, settings.supportPlayerRectangleHeight};
  const Moment moment = Foresee();

  // The grid moves with him, so he remembers the place and not the zone: that one would run away from him.
  Vector3 best;
  // Below the lowest rating of 0, so that the first place of the grid is taken even if it is worth
  // nothing.
  float highest = -1;
  if (lastChosenPosition) {
    const Vector3 way = *lastChosenPosition - centre;
    best = *lastChosenPosition;
    // Once he has moved so far that the old place is outside the rectangle, it no longer competes
    // and the grid replaces it. Inside, a rating of 0.8 becomes 0.84, which a new place has to
    // exceed; this keeps him from switching between places that are nearly as good.
    if (std::abs(way.x) <= size.x / 2 && std::abs(way.z) <= size.z / 2)
      highest = std::min(Rate(moment, best, highest) * LoyaltyBonus, 1.0f);
  }
  ForEachPlace([&](Vector3 place) {
    // The best value so far is the limit at which the rating may give up. What it returns then is
    // not above that limit, so the next line drops it.
    const float value = Rate(moment, place, highest);
    if (value <= highest) return;
    best = place;
    highest = value;
  });
  lastChosenPosition = best;
  return best;
}

SupportPlayerCalculator::Moment SupportPlayerCalculator::Foresee() const {
  const FootballMatchContext& match = player.MatchContext();
  const NextContactAnimationInfo contact =
      player.AISystem().DesignatedPossessionPlayer().FootballPlayer().GetNextContactAnimation();
  // Without a valid contact nothing is foreseen: the time ahead is 0 and the pass starts where the
  // passer stands.
  const float seconds = contact.IsValid() ? contact.time - match.CurrentTime().time : 0;
  const Player& passer = player.AISystem().DesignatedPossessionPlayer();
  Moment moment = {contact.IsValid() ? contact.position : passer.Position()};
  for (const BaseFootballPlayer* other : match.footballPlayers)
    if (other) moment.positions[other->Id()] = other->EstimatePosition(seconds);
  // Only active field players get into these lists, so a goalkeeper never blocks a lane. The
  // positions above are kept for everybody, by id.
  for (const int32_t team : {0, 1})
    for (const Player* other : player.AISystem().GetTeam(team).AllPlayers())
      if (other->IsActive() && !other->IsGoalkeeper())
        moment.fieldPlayers[size_t(team)].push_back(moment.positions[other->Id()]);
  return moment;
}

// What is cheap to find out comes first, and all that isn't known yet counts as perfect: most places fall behind the
// best one long before everybody's way has been looked at.
float SupportPlayerCalculator::Rate(const Moment& moment, Vector3 place, float least) const {
  const AttackingRunBaseMovementBehavior& run = player.MainMovementBehaviour().AttackingRunMovement();
  // These places are worth 0 whatever else speaks for them, and the costlier questions are spared.
  if (run.DistanceToOffsideLine(place) <= 0 || player.MatchContext().pitchDescription.IsOutOfBounds(place)) return 0;
  const Player& passer = player.AISystem().DesignatedPossessionPlayer();
  // Nobody there is as good as somebody 15 m away or more; at 6 m the factor is 0.4.
  const auto awayFrom = [&](const Player* other) { return other ? Away(place, moment.positions[other->Id()], 15) : 1; };

  Factors factors;
  factors.nearOwnEstimate = 1 - Away(place, moment.positions[player.Id()], 10);
  factors.awayFromPasser = passer.IsGoalkeeper() ? 1 : Away(place, moment.positions[passer.Id()], 10);
  factors.doNotRunTooMuch = 1 - Away(place, player.Position(), 15);
  // Factors not yet known stand at 1 and no weight is negative, so the value can only fall from
  // here. If it doesn't exceed the limit now, it never will. A value returned early is thus an
  // upper bound, good for the comparison but not as a rating.
  if (factors.Value() <= least) return factors.Value();
  factors.passAllowed =
      passer.PassBehaviour().ShouldSkipTheEvaluation(moment.passOrigin, place, place, false, player.Id(),
                                                     passer.GetDirection(), true) == SkipPassReason::None;
  if (factors.Value() <= least) return factors.Value();
  factors.laneFree = IsLaneFree(moment, place);
  if (factors.Value() <= least) return factors.Value();
  factors.clearPassingLane = EvaluateFactorClearPassingLane(moment, place);
  if (factors.Value() <= least) return factors.Value();
  factors.awayFromMate = awayFrom(player.Team().GetClosestPlayer(place, &player, true));
  factors.awayFromOpponent = awayFrom(player.Team().OpponentTeam().GetClosestPlayer(place, nullptr, true));
  return factors.Value();
}

bool SupportPlayerCalculator::IsLaneFree(const Moment& moment, Vector3 place) const {
  const ProxyAiSettings& settings = *player.MatchContext().proxyAiSettings;
  const float halfX = settings.supportPlayerRectangleWidth / float(settings.supportPlayerXLines) / 2;
  const float halfZ = settings.supportPlayerRectangleHeight / float(settings.supportPlayerZLines) / 2;
  const Lane lane(moment.passOrigin, place);
  for (const Vector3 there : moment.fieldPlayers[size_t(player.Team().OpponentTeamId())]) {
    // An opponent in the cell around the place occupies it, even if he is off the line of the
    // pass. With 25 m and 5 lines that is 2.5 m to each side.
    if (std::abs(there.x - place.x) <= halfX && std::abs(there.z - place.z) <= halfZ) return false;
    const float along = lane.Along(there);
    // The distance is measured to the line without ends, so whoever is behind the origin or beyond
    // the place has to be ruled out first.
    if (along >= 0 && along <= 1 && lane.DistanceTo(there, along) < 1) return false;
  }
  return true;
}

// The graded companion of IsLaneFree. It starts at the passer's foreseen position, not at the ball
// contact, and also heeds opponents up to a tenth of the way beyond the place: 2 m for a pass of
// 20 m. One who is 1.5 m off the lane gives 0.5.
float SupportPlayerCalculator::EvaluateFactorClearPassingLane(const Moment& moment, Vector3 place) const {
  const Player& passer = player.AISystem().DesignatedPossessionPlayer();
  const Lane lane(moment.positions[passer.Id()], place);
  for (const Vector3 there : moment.fieldPlayers[size_t(passer.Team().OpponentTeamId())]) {
    const float along = lane.Along(there);
    if (!(along >= 0 && along <= 1.1f)) continue;
    const float distance = lane.DistanceTo(there, along);
    if (distance <= 3) return distance / 3;
  }
  return 1;
}

// --- Who -------------------------------------------------------------------------------------------------------------

SupportPlayerTeamController::SupportPlayerTeamController(Team& team, FEStateCollector& collector)
    : CustomBehaviorTeamController(team) {
  collector.AddState("SupportPlayerTeamControllerState", chosenSupportPlayer);
  // The handler holds this object, which therefore has to exist for as long as the hub reports
  // passes.
  team.MatchContext().eventHub->OnPass += [this](const PassEvent&) { Release(); };
}

void SupportPlayerTeamController::Process() {
  if (team.AISystem().BestPossessionTeam() != &team) {
    if (chosenSupportPlayer) SupportOf(*chosenSupportPlayer).DeactivateBehavior();
    return;
  }
  // The desires come first, since rules for beginning and ending a run can ask for them.
  UpdateDesires();
  // Released before the search below, so a successor can be found in the same call.
  if (chosenSupportPlayer && SupportOf(*chosenSupportPlayer).ShouldStop()) Release();
  if (chosenSupportPlayer) return;
  // Seen from the player on the ball, and only those further forward than he is. If the nearest of
  // them can't start, no other is tried in this call.
  Player* candidate = team.DesignatedTeamPossessionPlayer().PlayerSensorSystem().GetClosestTeammateInSight(true, true);
  if (!candidate || !SupportOf(*candidate).CanStart()) return;
  SupportOf(*candidate).ActivateBehavior();
  chosenSupportPlayer = candidate;
}

// Here the forward rating doesn't count, so the one with desire 1 may be behind the ball and
// needn't be the candidate of Process. With no teammate in sight everybody gets 0.
void SupportPlayerTeamController::UpdateDesires() const {
  const Player* nearest =
      team.DesignatedTeamPossessionPlayer().PlayerSensorSystem().GetClosestTeammateInSight(false, true);
  for (const Player* player : team.AllPlayers()) SupportOf(*player).SetSupportPlayerDesire(player == nearest ? 1 : 0);
}

void SupportPlayerTeamController::Release() {
  if (chosenSupportPlayer) SupportOf(*chosenSupportPlayer).DeactivateBehavior();
  chosenSupportPlayer = nullptr;
}

}  // namespace football
