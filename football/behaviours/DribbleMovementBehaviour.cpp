/*
 * Turns what surrounds the player on the ball into force spots and reads one run from their sum.
 * GetBestDribbleMovement settles where and when he will touch the ball, clears the calculator, has
 * the Add methods fill it again, and asks it for a movement at that place. The speed cap is read
 * from the same spots, so they must all be added before the first question and stay until the
 * last.
 */
#include "football/behaviours/DribbleMovementBehaviour.h"

#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {
namespace {

constexpr float SlowestRun = 4.2f;
constexpr float FastestStop = 1.8f;

float Sign(float value) { return float((value > 0) - (value < 0)); }

}  // namespace

InputVelocity DribbleMovementBehaviour::GetBestDribbleMovement(std::optional<float> futureSecEstimate,
                                                               std::optional<Vector3> futurePositionEstimate) {
  const Contact contact = GetEstimatedContactPosition(futureSecEstimate, futurePositionEstimate);
  football::ForceSpotCalculator& spots = ForceSpotCalculator();
  spots.Clear();
  AddPlayerSpots(contact.secondsAhead);
  AddLineSpots();
  RiggingContext().AddForceSpotIfNeeded(player, spots, ProxyAiSettings().averageDribbleVelocityFactor);
  AddGoalSpot();

  const Vector3 movement = spots.GetForceFieldMovement(contact.position, 1);
  // Where the spots cancel each other out there is no direction to take, and he keeps that of his
  // present movement.
  const Vector3 direction = GetNormalized(movement, player.GetMovement().Normalized());
  float speed = std::clamp(GFConsts::distanceToVelocityMultiplier * movement.Length(), 0.0f,
                           GetSpeedCapBasedOnCollisionWithRepel(contact.position, direction));
  // This comes after the cap and can lift the speed above it. A speed of 3 becomes 4.2, as does
  // any speed of a player who has hardly moved of late, so that he gets going. For one already on
  // the move, 1.5 stays 1.5.
  if (speed > FastestStop || player.GetAverageVelocity(0.5f) < 1) speed = std::max(speed, SlowestRun);
  return {.inputDirection = direction, .inputVelocityFloat = speed};
}

DribbleMovementBehaviour::Contact DribbleMovementBehaviour::GetEstimatedContactPosition(
    std::optional<float> futureSecEstimate, std::optional<Vector3> futurePositionEstimate) const {
  const NextContactAnimationInfo contact = FootballPlayer().GetNextContactAnimation();
  // A contact that his animation has already fixed goes before both estimates. Its time is a point
  // on the match clock, so the current time is taken off to get the seconds ahead.
  if (contact.IsValid()) return {contact.time - MatchContext().CurrentTime().time, contact.position};
  // The time to the ball comes in milliseconds, all else here is in seconds. Each estimate is
  // replaced on its own: with seconds but no position, he is placed where he will be after those
  // seconds.
  const float seconds = futureSecEstimate.value_or(player.GetTimeNeededToGetToBall_ms() / 1000);
  return {seconds, futurePositionEstimate.value_or(FootballPlayer().EstimatePosition(seconds))};
}

void DribbleMovementBehaviour::AddPlayerSpots(float secondsAhead) {
  const football::ProxyAiSettings& settings = ProxyAiSettings();
  // The lower cap applies before the exponent. An opponent 5 m away has (1 - 5 / 15)^3 = 0.30 of
  // his power; from 9 m on it stays at 0.4^3 = 0.064, so even distant opponents push a little.
  const float power = 2 * settings.averageDribbleVelocityFactor;
  const auto add = [&](Vector3 origin, float strength, float scale) {
    ForceSpotCalculator().Add({.origin = origin,
                               .magnetType = e_MagnetType::Repel,
                               .decayType = e_DecayType::Variable,
                               .exp = 3,
                               .power = strength,
                               .scale = scale,
                               .lowercap = 0.4f});
  };

  const bool isNearOwnGoal = Distance(player.Position(), Team().MyGoalPosition()) < settings.noRiskDribbleDistance;
  PlayerList opponents;
  Team().OpponentTeam().GetClosestPlayers(player.Position(), opponents, 3);
  for (const Player* opponent : opponents) {
    // Opponents are taken from his mental image, the teammate below from his actual position. Both
    // are moved on to the moment of the touch, since the field is read at that moment's place.
    const PlayerImage image = MentalImage().GetPlayerImage(opponent->Id());
    add(image.position + image.movement * secondsAhead, isNearOwnGoal ? power * settings.noRiskDribbleFactor : power,
        15);
  }
  if (const Player* mate = Team().GetClosestPlayer(player.Position(), &player, true))
    add(mate->Position() + mate->GetMovement() * secondsAhead, power, 20);
}

void DribbleMovementBehaviour::AddLineSpots() {
  const PitchDescription& pitch = MatchContext().pitchDescription;
  const Vector3 position = player.Position();
  // The spots lie 5 m beyond the nearer side line and goal line, level with him. At 5 m from a
  // line he is 10 m from its spot, which leaves (1 - 10 / 20)^0.7 = 0.62 of the power; at 15 m
  // from the line nothing is left.
  for (const Vector3 origin : {Vector3{position.x, 0, Sign(position.z) * (pitch.sizeZ / 2 + 5)},
                               Vector3{Sign(position.x) * (pitch.sizeX / 2 + 5), 0, position.z}})
    ForceSpotCalculator().Add({.origin = origin,
                               .magnetType = e_MagnetType::Repel,
                               .decayType = e_DecayType::Variable,
                               .exp = 0.7f,
                               .power = 4 * ProxyAiSettings().averageDribbleVelocityFactor,
                               .scale = 20});
}

// Far from it he keeps to his side of the pitch, as his team's tactic lets him.
void DribbleMovementBehaviour::AddGoalSpot() {
  const Vector3 position = player.Position();
  const float offensiveness = ZuTeamTactic::GetDribbleOffensivenessByMentalityBaseValue(Team().AiDifficulty()) +
                              0.05f * player.GetDynamicRoleMindset();
  const float out = base::Clamp01(std::abs(position.x) / (MatchContext().pitchDescription.sizeX / 2));
  // With no centre magnet and z at 20, the spot lies 10 m beside the goal when he is on the
  // halfway line, and 20 * 0.5 * (1 - 0.75^2) = 4.4 m when he is three quarters of the way to a
  // goal line. At the goal line, or with a magnet of 1, it is the goal itself.
  const float aside = (1 - out * out) * 0.5f * (1 - Team().TeamData().tactics.dribble_centermagnet) * position.z;
  // The default decay is constant, so the goal draws him equally from everywhere on the pitch.
  ForceSpotCalculator().Add({.origin = Team().OpponentGoalPosition() + Vector3{0, 0, aside},
                             .power = ProxyAiSettings().averageDribbleVelocityFactor * offensiveness});
}

float DribbleMovementBehaviour::GetSpeedCapBasedOnCollisionWithRepel(Vector3 position, Vector3 direction) const {
  const football::ForceSpotCalculator& spots = ForceSpotCalculator();
  const PlayerStatsModel& stats = FootballPlayer().Stats();
  // Sprinting for a second without a collision allows 7. Otherwise the slower and shorter run
  // decides between 4 and a stop.
  if (!spots.CollidesWithRepelAtSpeed(position, direction, stats.dribbleSprintSpeed, 1)) return 7;
  return spots.CollidesWithRepelAtSpeed(position, direction, stats.dribbleRunSpeed, 0.71f) ? 0 : 4;
}

}  // namespace football
