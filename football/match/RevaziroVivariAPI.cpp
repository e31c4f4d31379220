/*
 * Lets outside code question and steer a running match through player and team numbers instead of
 * objects. Each call looks up the player's body, his AI mind or his team in the match context and
 * passes the question on. Simple queries answer a missing player with a neutral value, while calls
 * that cannot work without him throw. The last part drives the whole: it ticks the match up to the
 * time asked for and then has the views show a state between two ticks.
 */
#include "football/match/RevaziroVivariAPI.h"

#include "base/Checked.h"
#include "football/ai/AISystem.h"
#include "football/ai/HumanGamer.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ai/TeamAIController.h"
#include "football/ball/PhysicalBallSimulation.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/PlayerController.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/decisions/ProtoHumanoid.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "platform/frame/FrameTime.h"

namespace football {
namespace {

// The length of the way in GetClosestPlayerInCone. A team-mate 70 metres straight ahead is past
// its end, so he counts as 10 metres beside it.
constexpr float ConeLength = 60;

// A template, so that it serves every player type with an Id(). It turns the null of "nobody" into
// the number for nobody.
template <class AnyPlayer>
PlayerId IdOf(const AnyPlayer* player) {
  return player ? player->Id() : InvalidPlayerId;
}

// For callers that have no sensible answer without the player. The context is const but the player
// is not, which is what lets SetStatsToPlayer change him through it.
BaseFootballPlayer& Existing(const FootballMatchContext& context, PlayerId player) {
  BaseFootballPlayer* found = context.GetFootballPlayer(player);
  if (!found) throw base::Exception("RevaziroVivariAPI: unable to access player " + std::to_string(player.id));
  return *found;
}

// Null has two causes that callers cannot tell apart: there is no such player, or he has no AI.
Player* Mind(const FootballMatchContext& context, PlayerId player) {
  const BaseFootballPlayer* found = context.GetFootballPlayer(player);
  return found ? found->AIPlayer() : nullptr;
}

// Throws in both cases in which Mind returns null.
Player& ExistingMind(const FootballMatchContext& context, PlayerId player) {
  return base::Deref(Existing(context, player).AIPlayer());
}

// Throws in a match without AI, so everything that goes through here needs aiMaster to be set.
Team& ThinkingTeam(const FootballMatchContext& context, int32_t teamId) {
  return base::Deref(context.aiMaster).GetTeam(teamId);
}

// Without this a wrong team would pass unnoticed or lead out of range: team 2 would have its
// goalkeeper at 2 * 11 = 22, while the last player number is 21.
void RequireTeam(int32_t teamId) {
  if (teamId != 0 && teamId != 1) throw base::ArgumentOutOfRangeException("teamId");
}

// How a team-mate stands to a way that leads from a player to somewhere.
struct BesideTheWay {
  float along;    // his share of the way, beyond 0 and 1 too
  float lateral;  // metres beside it, over the ground
  // Straight from the player to his team-mate, not from the way.
  float distance;
};

// The team-mate with the lowest score; of equal ones the first. A negative score is none.
template <class Score>
PlayerId BestTeamMate(const FootballMatchContext& context, PlayerId player, Vector3 towards, float length,
                      Score score) {
  const Vector3 from = Existing(context, player).Position();
  // Only the direction of towards counts; how far the way reaches is set by length.
  const Vector3 way = (towards - from).Normalized() * length;
  PlayerId best;
  float bestScore = std::numeric_limits<float>::max();
  for (const BaseFootballPlayer* mate : context.footballPlayers) {
    // Skips empty places, the player himself, opponents and those who take no part, as the latter
    // still have a position outside the pitch. The goalkeeper is not left out.
    if (!mate || mate->Id() == player || mate->Id().TeamId() != player.TeamId() || !mate->IsActive()) continue;
    const Vector3 to = mate->Position() - from;
    // The projection onto the way, as a share of its length. For a way of (10, 0, 0) and a mate at
    // (5, 0, 3) from the player it is 50 / 100 = 0.5. A way of length 0 gives 0 / 0, which is NaN.
    const float along = (way.z * to.z + way.x * to.x) / way.SquaredLength();
    // The share is held between 0 and 1 here, so for a mate behind the player or past the end,
    // lateral is measured from the nearer end of the way. The score still gets the share as it
    // was.
    const Vector3 nearest = from + way * base::Clamp01(along);
    const float value = score(BesideTheWay{along, GFUtil::DistHorizontal(nearest, mate->Position()), to.Length()});
    // Written as a negation so that a NaN score is skipped as well, since any comparison with NaN
    // is false.
    if (!(value >= 0 && value < bestScore)) continue;
    bestScore = value;
    best = mate->Id();
  }
  // Still InvalidPlayerId if nobody had a valid score.
  return best;
}

}  // namespace

// --- Ball ------------------------------------------------------------------------------------------------------------

std::optional<BallAPI::PassInfo> BallAPI::GetActivePass() const {
  const auto pass = context.passContext->ActivePass();
  if (!pass) return std::nullopt;
  return PassInfo{pass->id, pass->passer->Id(), pass->receiver->Id()};
}

// An empty optional means that no shot is under way; it is not expressed as InvalidPlayerId.
std::optional<PlayerId> BallAPI::GetActiveShooter() const {
  const auto shot = context.passContext->ActiveShootAtGoal();
  if (!shot) return std::nullopt;
  return shot->player->Id();
}

// Works on the given points and default simulation parameters alone; the match's own ball plays no
// part.
KickDescriptor BallPhysicsAPI::CalculateInitialVelocityForHighBall(Vector3 from, Vector3 to, float timeToContact,
                                                                   Vector3 curvePower) const {
  return PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
      from, to, timeToContact, curvePower, SimulationParams::Default());
}

BallTrajectory BallPhysicsAPI::GetTrajectory(int32_t numberOfPoints, float xLimit) const {
  // A simulation of this call's own, started from the present state of the match's ball.
  // GetTrajectoryWithKickParams does the same with a kick added.
  PhysicalBallSimulation simulation;
  simulation.LoadBallState(context.ballController->PhysicalBall());
  return simulation.GetTrajectory(numberOfPoints, xLimit);
}

BallTrajectory BallPhysicsAPI::GetTrajectoryWithKickParams(int32_t numberOfPoints, const KickDescriptor& kick,
                                                           float kickTime, float xLimit) const {
  const AnimationTime& now = context.CurrentTime();
  PhysicalBallSimulation simulation;
  simulation.LoadBallState(context.ballController->PhysicalBall());
  // The kick has to be scheduled after the ball is loaded and before the trajectory is asked for.
  // A negative kickTime means now; 0 is taken as a real match time.
  simulation.ScheduleKickCommand(kickTime >= 0 ? kickTime : now.time, kick, now);
  return simulation.GetTrajectory(numberOfPoints, xLimit);
}

BallTrajectory BallPhysicsAPI::GetTrajectoryWithKickResult(int32_t numberOfPoints,
                                                           const FootballerAnimationQueryResult& kick,
                                                           float xLimit) const {
  // Takes the end of the animation query as the time of the kick, and throws if its command
  // carries no kick descriptor.
  return GetTrajectoryWithKickParams(numberOfPoints, base::Deref(kick.command->kickDescriptor), kick.CompletionTime(),
                                     xLimit);
}

KickDescriptor BallPhysicsAPI::CalculateKickDescriptorWithInitialSpeed(Vector3 from, Vector3 target, float initialSpeed,
                                                                       Vector3 curve, bool useRandom) const {
  // The solver gets the match's own generator, so any number it draws shifts every later draw of
  // the match.
  return ShootSolverAPI::CalculateKickDescriptorWithSpeed(from, target, initialSpeed, curve, context.randomGenerator,
                                                          useRandom);
}

// --- Players and teams -----------------------------------------------------------------------------------------------

PlayerId PlayerAPI::GetPlayerWithBall() const { return IdOf(context.PlayerWithBall()); }

PlayerId PlayerAPI::GetSetPieceTaker() const { return context.GetSetPieceTaker(); }

// The check is needed because TeamId() alone would count -1 as team 0.
int32_t PlayerAPI::GetTeamId(PlayerId player) const { return context.GetFootballPlayer(player) ? player.TeamId() : -1; }

bool PlayerAPI::IsActive(PlayerId player) const {
  const BaseFootballPlayer* found = context.GetFootballPlayer(player);
  return found && found->IsActive();
}

bool PlayerAPI::IsTrapping(PlayerId player) const {
  const BaseFootballPlayer* found = context.GetFootballPlayer(player);
  return found && found->BaseHumanoid() && found->BaseHumanoid()->IsTrapping();
}

// A missing player gives a default vector and no error, here and in GetVelocity. Where that
// matters, ask IsActive first, which is false for him.
Vector3 PlayerAPI::GetPosition(PlayerId player) const {
  const BaseFootballPlayer* found = context.GetFootballPlayer(player);
  return found ? found->Position() : Vector3();
}

Vector3 PlayerAPI::GetVelocity(PlayerId player) const {
  const BaseFootballPlayer* found = context.GetFootballPlayer(player);
  return found ? found->Velocity() : Vector3();
}

bool PlayerAPI::IsInPenaltyBox(PlayerId player) const {
  return PitchDescription().IsInsideThePenaltyBox(Existing(context, player).Position());
}

// Throws for a missing player and also for a number that names no statistic.
float PlayerAPI::GetPlayerStat(PlayerId player, PlayerStatsModel::StatName stat) const {
  return Existing(context, player).Stats().GetStat(stat);
}

void PlayerAPI::SetStatsToPlayer(PlayerId player, const PlayerStatsModel& stats) {
  Existing(context, player).SetStats(stats);
}

PlayerController* PlayerAPI::GetController(PlayerId player) const {
  const Player* mind = Mind(context, player);
  return mind ? &mind->GetController() : nullptr;
}

PlayerController* PlayerAPI::GetAiController(PlayerId player) const {
  const Player* mind = Mind(context, player);
  return mind ? &mind->GetAiController() : nullptr;
}

// Both players need an AI mind, the ball holder too; otherwise this throws.
bool PlayerAPI::IsPlayerInJockeyArea(PlayerId player, PlayerId ballHolder) const {
  return BaseMovementBehaviour::IsPlayerInJockeyArea(ExistingMind(context, player), ExistingMind(context, ballHolder));
}

bool PlayerAPI::IsCross(PlayerId passer, Vector3 target) const {
  return PassBehaviour::IsCross(ExistingMind(context, passer), target);
}

// Asks the AI's controller and not the one that GetController returns, so the answer is the AI's
// even if something else steers the player.
Vector3 PlayerAPI::GetBestDribbleDirection(PlayerId player) const {
  return ExistingMind(context, player).GetAiController().GetBestDribbleMovement().inputDirection;
}

void PlayerAPI::SetHuntingEnabled(PlayerId player, bool value) {
  ExistingMind(context, player).MainMovementBehaviour().SetHuntingEnabled(value);
}

void PlayerAPI::DisableAttackingRunForPlayer(PlayerId player) {
  // Nobody is allowed, so a result such as that of GetAttackingRunPlayer can be passed in
  // unchecked. Any other number without a mind still throws.
  if (player.IsValid()) ExistingMind(context, player).DisableAttackingRun();
}

// Sets a forced run, and a forced run in progress is what IsAttackingRun reports.
void PlayerAPI::SetAttackingRun(PlayerId receiver, Vector3 target) {
  ExistingMind(context, receiver).SetForcedRun(target);
}

bool PlayerAPI::IsAttackingRun(PlayerId player) const { return ExistingMind(context, player).IsForcedRunInProgress(); }

PlayerCommand PlayerAPI::CreateMoveToPointCommand(PlayerId player, Vector3 target, SpeedCategory speed) const {
  return MainMovementBehaviour::CreateMoveToPointCommand(ExistingMind(context, player), target, speed);
}

// An ordinary move to a point at jogging speed; the flag marks it as defensive.
PlayerCommand PlayerAPI::CreateJockeyMovement(PlayerId player, Vector3 target) const {
  PlayerCommand command = CreateMoveToPointCommand(player, target, SpeedCategory::Jog);
  command.isDefensiveMovement = true;
  return command;
}

std::vector<PlayerId> TeamAPI::GetAllPlayersForTeam(int32_t teamId) const {
  RequireTeam(teamId);
  std::vector<PlayerId> players;
  // Inactive players are listed too, in the order of their places in the match. Ask IsActive to
  // leave them out.
  for (const BaseFootballPlayer* player : context.footballPlayers)
    if (player && player->Id().TeamId() == teamId) players.push_back(player->Id());
  return players;
}

PlayerId TeamAPI::GetGoalkeeperId(int32_t teamId) const {
  RequireTeam(teamId);
  // Gives 0 for team 0 and 11 for team 1, the numbers of the goalkeepers.
  const BaseFootballPlayer* goalkeeper = context.GetFootballPlayer({teamId * PlayersInTeam});
  return goalkeeper && goalkeeper->IsActive() ? goalkeeper->Id() : InvalidPlayerId;
}

int32_t TeamAPI::GetSide(int32_t teamId) const {
  RequireTeam(teamId);
  // Comparing the two truths covers all four cases. With aiTeamIsOnLeftSide set, team 0 gets 1 and
  // team 1 gets -1; without it the signs change places.
  return (teamId == 0) == context.pitchDeploymentData->aiTeamIsOnLeftSide ? 1 : -1;
}

Vector3 TeamAPI::GetGoalPosition(int32_t myTeamId) const {
  RequireTeam(myTeamId);
  return context.pitchDescription.GetMyGoalPosition(myTeamId);
}

void TeamAPI::SetTeamAIDifficulty(int32_t teamId, const AIDifficulty& difficulty) {
  ThinkingTeam(context, teamId).SetAiDifficulty(difficulty);
}

PlayerId TeamAPI::GetHumanGamerSelectedPlayerId() const {
  const HumanGamer* gamer = ThinkingTeam(context, GetHumanControlledTeamId()).HumanGamer();
  // Nobody is the answer both for a team without a human gamer and for a gamer who has selected no
  // player.
  return gamer ? IdOf(gamer->GetSelectedPlayer()) : InvalidPlayerId;
}

// The team's controller gives a pointer, and IdOf turns null into InvalidPlayerId. The second
// runner and the support player below are handled in the same way.
PlayerId TeamAPI::GetAttackingRunPlayer(int32_t teamId) const {
  return IdOf(ThinkingTeam(context, teamId).TeamAIController().AttackingRunPlayer());
}

PlayerId TeamAPI::GetAttackingRunPlayer2(int32_t teamId) const {
  return IdOf(ThinkingTeam(context, teamId).TeamAIController().AttackingRunPlayer2());
}

std::optional<Vector3> TeamAPI::GetAttackingRunTargetPosition(int32_t teamId) const {
  return ThinkingTeam(context, teamId).TeamAIController().AttackingRunTargetPosition();
}

PlayerId TeamAPI::GetForwardSupportPlayer(int32_t teamId) const {
  return IdOf(ThinkingTeam(context, teamId).TeamAIController().SupportPlayerTeamController().ChosenSupportPlayer());
}

float TeamAPI::GetMyTeamOffsideLine(int32_t myTeamId) const {
  return ThinkingTeam(context, myTeamId).GetOffsideLine(0);
}

float ShootingAPI::CalculateNormalizedShootingPower(PlayerId player) const {
  return ShootBehaviour::CalculateNormalizedShotSpeed(ExistingMind(context, player), 1);
}

Vector3 ShootingAPI::LimitShootingTargetWithAngle(Vector3 from, Vector3 target) const {
  // The largest angle is a setting of the match, so this throws if proxyAiSettings is missing.
  return ShootBehaviour::LimitShootingTargetWithAngle(from, target,
                                                      base::Deref(context.proxyAiSettings).shotTargetVectorMaxAngle);
}

PlayerId UtilityAPI::GetClosestPlayerOnLine(Vector3 position, PlayerId player, float minimumDistance, float pathLength,
                                            float distanceToIgnore) const {
  // Turns metres into a share of the way, to compare with along: ignoring 5 metres on a path of 20
  // gives 0.25.
  const float start = distanceToIgnore / pathLength;
  return BestTeamMate(context, player, position, pathLength, [&](const BesideTheWay& mate) {
    // Despite its name, minimumDistance is the limit that a mate's distance from the way must stay
    // below. There is no upper limit on along: on a path of 20 metres, a mate 21 metres straight
    // ahead lies 1 metre from its end and still counts if the limit is 2.
    return mate.along >= start && mate.lateral < minimumDistance ? mate.distance : -1;
  });
}

PlayerId UtilityAPI::GetClosestPlayerInCone(Vector3 position, PlayerId player, int32_t power) const {
  return BestTeamMate(context, player, position, ConeLength, [&](const BesideTheWay& mate) {
    // Being off the line costs more the higher the power. With power 2, a mate 8 metres ahead and
    // 6 beside scores 10 + 36 = 46 and loses to one 20 metres straight ahead, who scores 20. With
    // power 0 everyone pays 1, so distance alone decides. Mates behind the player are out.
    return mate.along >= 0 ? mate.distance + std::pow(mate.lateral, float(power)) : -1;
  });
}

float UtilityAPI::GetDistanceBetweenPlayer(PlayerId p1, PlayerId p2) const {
  // Goes through GetPosition, so a missing player does not throw but is taken to stand at the
  // default position.
  const PlayerAPI players(match);
  return Distance(players.GetPosition(p1), players.GetPosition(p2));
}

PlayerId UtilityAPI::GetClosestPlayerId(int32_t teamId, Vector3 position, PlayerId exceptPlayer, bool ignoreGK) const {
  // An exceptPlayer without a mind, such as InvalidPlayerId, is passed on as null, here and in
  // GetClosestPlayerControllers.
  return IdOf(ThinkingTeam(context, teamId).GetClosestPlayer(position, Mind(context, exceptPlayer), ignoreGK));
}

std::vector<PlayerController*> UtilityAPI::GetClosestPlayerControllers(int32_t teamId, Vector3 position,
                                                                       int32_t playerCount, PlayerId exceptPlayer,
                                                                       bool ignoreGK) const {
  PlayerList closest;
  ThinkingTeam(context, teamId)
      .GetClosestPlayers(position, closest, playerCount, Mind(context, exceptPlayer), ignoreGK);
  std::vector<PlayerController*> controllers;
  // Keeps the order in which GetClosestPlayers filled the list.
  for (const Player* player : closest) controllers.push_back(&player->GetController());
  return controllers;
}

// --- The whole -------------------------------------------------------------------------------------------------------

RevaziroVivariAPI::RevaziroVivariAPI(FootballMatch& match, PlayerViews playerViews,
                                     base::Handle<BallControllerView> ballView)
    : match(match),
      context(match.MatchContext()),
      animationControllerViews(std::move(playerViews)),
      ballControllerView(std::move(ballView)) {
  // One view is enough, and the others may be empty; UpdateViews skips those. The check reads the
  // member because the parameter has already been moved from.
  const auto exists = [](const auto& view) { return bool(view); };
  if (std::none_of(animationControllerViews.begin(), animationControllerViews.end(), exists))
    throw base::Exception("Can not create RevaziroVivari API without a list of DravelAnimationControllerView");
  if (!ballControllerView) throw base::Exception("Can not create RevaziroVivari API without a BallControllerView");
}

RevaziroVivariAPI::RevaziroVivariAPI(std::unique_ptr<FootballMatch> own, PlayerViews playerViews,
                                     base::Handle<BallControllerView> ballView)
    : RevaziroVivariAPI(*own, std::move(playerViews), std::move(ballView)) {
  // Only now, as the other constructor needs the match through *own. If that one throws, the
  // parameter still owns the match and destroys it. Moving the pointer leaves the match where it
  // is, so the references stay valid.
  ownMatch = std::move(own);
}

void RevaziroVivariAPI::TickFootballMatch() {
  // Holds a share in this object until the method returns, in case something in the tick lets go
  // of the last other one. Unlike shared_from_this, this does not throw if the object is not held
  // by a shared pointer.
  const auto alive = weak_from_this().lock();
  match.Tick();
}

// Runs as many ticks as it takes to reach matchTime, or none if the match is there already. The
// check before each tick and before the views is needed because a tick may dispose of the match.
void RevaziroVivariAPI::TickRevaziroVivari(float matchTime) {
  const auto alive = weak_from_this().lock();
  while (!match.IsDisposed() && context.CurrentTime().time < matchTime) match.Tick();
  if (!match.IsDisposed()) UpdateViews(matchTime);
}

void RevaziroVivariAPI::UpdateViews(float matchTime) {
  // How far the picture has come from the previous tick to the latest. With ticks of 0.02 s, the
  // match at 1.06 and matchTime 1.05, it is 1 - 0.01 / 0.02 = 0.5; a match exactly at matchTime
  // gives 1.
  const float t = 1 - (context.CurrentTime().time - matchTime) / context.time.fixedTickDuration;
  // The views get the time asked for and the length of the frame, not those of the last tick.
  const AnimationTime time = {matchTime, float(platform::Time().Delta()), 0};
  for (const auto& view : animationControllerViews)
    if (view) view->ApplyStateToSceneNodes(time, t);
  if (ballControllerView) ballControllerView->ApplyStateToSceneNodes(t);
}

}  // namespace football
