/*
 * Keeps the plan of a staged move and answers from it whoever decides in the match; what depends
 * on the stage is asked of the current phase. Process ticks that phase, which calls back into the
 * Rig and Determine methods to write the shared state, and TransitionToPhase swaps it. Match
 * events take parts of the plan back once the awaited pass, tackle, shot, trap or change of
 * possession has come. The constructor prepares the setup and the grids, Initialize starts the
 * first phase and subscribes, and Process belongs after both.
 */
#include "football/ai/rigging/ActionRiggingContext.h"

#include "base/Checked.h"
#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/RiggingPositioningEvaluation.h"
#include "football/ball/BallController.h"
#include "football/behaviours/UtilityCalculator.h"
#include "football/match/BaseFootballPlayer.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/GoalkeeperSaveDecision.h"

namespace football {
namespace {

bool Contains(const PlayerList& players, const Player& player) {
  return std::find(players.begin(), players.end(), &player) != players.end();
}

// Keeps the lists free of duplicates, so a player may be registered again in each tick. Players
// are compared by address.
void AddOnce(PlayerList& players, Player& player) {
  if (!Contains(players, player)) players.push_back(&player);
}

}  // namespace

ActionRiggingContext::ActionRiggingContext(FootballMatchContext& matchContext, FEStateCollector& collector)
    : matchContext(matchContext) {
  matchContext.actionRiggingContext = this;
  const ProxyAiSettings& settings = *matchContext.proxyAiSettings;
  riggingSetup = {{settings.riggForcedAssistant},
                  {settings.riggForcedShooter},
                  settings.riggMinHighlightLenght,
                  settings.riggMaxHighlightLenght};
  collector.AddState("Rigging context", state);
  // After this return both grids stay empty, and no phase that looks for places may be entered,
  // because the search dereferences them.
  if (settings.enableDefaultRigging == RiggingType::NoRigging) return;

  collector.AddState("RiggingScenarioSetup", riggingSetup);
  collector.AddState("ScenarioAssistantShooter", status);
  for (auto* grid : {&assistantGrid, &shooterGrid})
    grid->emplace(collector, PitchDescription(), settings.positionRectXstart, settings.positionRectXend,
                  settings.positionRectZstart, settings.positionRectZend, settings.positionRectXNumLines,
                  settings.positionRectZNumLines);
}

// Without rigging the state keeps its initial NoRiggingPhase and no event is subscribed to. An
// unknown type throws before anything has changed.
void ActionRiggingContext::Initialize(RiggingType riggingType) {
  if (riggingType == RiggingType::NoRigging) return;
  if (riggingType != RiggingType::DefaultRigging) throw base::ArgumentOutOfRangeException("riggingType");
  TransitionToPhase(RiggingPhaseId::FreePlayPhase);

  FootballMatchEventHub& events = *matchContext.eventHub;
  // The handlers capture this and nothing here removes them, so the object has to outlive the
  // events. A second call would have each event handled twice.
  events.OnBallEvent += [this](const BallEvent& event) { HandleBallEvent(event); };
  events.OnPass += [this](const PassEvent& event) { HandlePass(event); };
  events.OnTrap += [this](const TrapEvent&) { HandleTrap(); };
  events.OnOpponentTeamTookTheBall += [this](const auto&) { HandleOpponentTeamTookTheBall(); };
  events.OnTackle += [this](const auto&) { HandleTackle(); };
  events.OnShotFinished += [this](const auto&) { HandleShotFinished(); };
}

void ActionRiggingContext::Process() {
  log.assistantDesiredPosition = log.shooterDesiredPosition = std::nullopt;
  Phase().TickPhase(*this);
}

void ActionRiggingContext::SetRiggingSetup(const RiggingScenarioSetup& value) {
  riggingSetup = value;
  status = {};
}

void ActionRiggingContext::TransitionToPhase(RiggingPhaseId phase) {
  // Set before the phase is entered, because Phase() looks it up in the state. The phase that is
  // left isn't told, so what it wrote stays until somebody overwrites it.
  state.currentPhase = phase;
  Phase().EnterPhase(*this);
}

// --- The two players and their places --------------------------------------------------------------------------------

AISystem& ActionRiggingContext::AI() const { return *matchContext.aiMaster; }
float ActionRiggingContext::CurrentTime() const { return matchContext.CurrentTime().time; }
Team& ActionRiggingContext::RiggedTeam() const { return AI().GetTeam(riggingSetup.TeamId()); }
Player& ActionRiggingContext::Shooter() const { return base::Deref(AI().GetPlayer(riggingSetup.shooterId)); }

Player* ActionRiggingContext::Assistant() const {
  return riggingSetup.assistantId.IsValid() ? AI().GetPlayer(riggingSetup.assistantId) : nullptr;
}

// With the ball standing in for a missing assistant, the search for the shooter's place and the
// test for the wing need no case of their own.
Vector3 ActionRiggingContext::AssistantPosition() const {
  const Player* assistant = Assistant();
  return assistant ? assistant->Position() : matchContext.ballController->GetPosition();
}

bool ActionRiggingContext::OpponentTeamHasTheBall() const { return AI().BestPossessionTeam() != &RiggedTeam(); }

// The three values change together. While the flag is set, AssistantHysteresis doubles the
// distances by which the phases judge who is in place.
void ActionRiggingContext::SetAssistantIsNear(bool value) {
  state.assistantIsNear = value;
  state.openUpForReceive = value ? OpenUpForReceive::ForwardSupportRun : OpenUpForReceive::Neutral;
  state.openForReceivePlayerId = value ? riggingSetup.assistantId : InvalidPlayerId;
}

void ActionRiggingContext::DetermineShooterAssistantSetup() {
  // The assistant comes first, because the shooter's place is rated from where the assistant is
  // going to be. If no place is known for him, his present position serves instead.
  if (const Player* assistant = Assistant())
    state.assistantPosition =
        RiggingPositioningEvaluation::FindAssistantPosition(RiggedTeam(), *assistant, *assistantGrid);
  log.assistantDesiredPosition = state.assistantPosition;
  DetermineShooterPosition(state.assistantPosition.value_or(AssistantPosition()));
}

// Rates from where the assistant stands now; his planned place stays as it is.
void ActionRiggingContext::SetupForShoot() { DetermineShooterPosition(AssistantPosition()); }

void ActionRiggingContext::DetermineShooterPosition(Vector3 assistantPosition) {
  state.shooterPosition =
      RiggingPositioningEvaluation::FindShooterPosition(RiggedTeam(), assistantPosition, *shooterGrid);
  log.shooterDesiredPosition = state.shooterPosition;
}

std::optional<Vector3> ActionRiggingContext::ForcedPosition(PlayerId player) const {
  // Comes first because the setup itself may hold an invalid assistant id, which an invalid player
  // could match.
  if (!player.IsValid()) return std::nullopt;
  if (player == riggingSetup.shooterId) return state.shooterPosition;
  return player == riggingSetup.assistantId ? state.assistantPosition : std::nullopt;
}

bool ActionRiggingContext::GetRiggingPosition(const Player& player, Vector3& position) const {
  const auto forced = ForcedPosition(player.Id());
  position = forced.value_or(Vector3());
  return forced.has_value();
}

// With a window from 60 to 90 this gives 0.7 up to 60, 0.85 at 75 and 1 from 90 on. An empty or
// reversed window counts as no time left, which also spares the division by zero.
float ActionRiggingContext::GetUrgencyFactor() const {
  const float window = riggingSetup.maxTime - riggingSetup.minTime;
  if (window <= 0) return 1;
  return 0.7f + 0.3f * (1 - std::clamp(riggingSetup.maxTime - CurrentTime(), 0.0f, window) / window);
}

float ActionRiggingContext::GetUrgencyFactor(const Player& player, Vector3 riggingPosition) const {
  const Vector3 ball = matchContext.ballController->GetPosition();
  const float distance = Distance(player.Position(), riggingPosition);
  // GetSide turns x so that it grows towards the player's own goal. A negative difference puts the
  // ball nearer to the opponents' goal than he is.
  const bool isBallAhead = (ball.x - player.Position().x) * float(player.Team().GetSide()) < 0;
  if (isBallAhead && distance > 10) return 1;
  if (distance <= 10 && Distance(player.Position(), ball) > 25) return 0.5f;
  // Otherwise the clock decides, capped at 0.75. In a window from 60 to 90 the cap is reached at
  // 65.
  return std::min(GetUrgencyFactor(), 0.75f);
}

void ActionRiggingContext::AddForceSpotIfNeeded(const Player& player, ForceSpotCalculator& spots,
                                                float powerMultiplier) const {
  if (!OpponentTeamHasTheBall()) Phase().AddForceSpotIfNeeded(player, spots, powerMultiplier, *this);
}

bool ActionRiggingContext::ShouldSkipSupportMovement(PlayerId player) const {
  // The order matters: a phase may dereference the forced place, as SetupPassToAssistantPhase
  // does, so it is asked only about a player who has one.
  return ForcedPosition(player) && Phase().ShouldSkipSupportMovement(base::Deref(AI().GetPlayer(player)), *this);
}

float ActionRiggingContext::GetFutureMsForOffsideLine(PlayerId player) const {
  constexpr float Usual = 240;
  // RigNextReceiver sets Careful, so the player it names gets 0, while everybody else keeps the
  // usual value.
  if (player != state.nextPassReceiverId) return Usual;
  switch (state.attentionToOffside) {
    case AttentionToOffside::Neutral: return Usual;
    case AttentionToOffside::Reckless: return 500;
    case AttentionToOffside::Careful: return 0;
  }
  throw base::ArgumentOutOfRangeException("AttentionToOffside");
}

// --- Passes and shots ------------------------------------------------------------------------------------------------

bool ActionRiggingContext::ShouldSkipPassEvaluation(Vector3 target, Vector3 opponentGoal, PlayerId targetPlayer) const {
  // A named receiver rules out every other target before the phase is asked. He himself still has
  // to get past the phase.
  if (state.nextPassReceiverId.IsValid() && targetPlayer != state.nextPassReceiverId) return true;
  if (!Phase().ShouldSkipPassEvaluation(target, opponentGoal)) return false;
  // The pass from assistant to shooter is exempt from what the phase refuses.
  // SetupPassToAssistantPhase turns down targets close to the goal, and that is where the shooter
  // may be waiting.
  const bool isTheMoveItself = targetPlayer == riggingSetup.shooterId &&
                               RiggedTeam().DesignatedTeamPossessionPlayer().Id() == riggingSetup.assistantId;
  return !isTheMoveItself;
}

void ActionRiggingContext::AddRiggingFactorsIfNeeded(UtilityCalculator& passRating, Vector3 targetPosition) const {
  if (!Phase().ShouldFocusPassingToAssistant()) return;
  const Player* assistant = Assistant();
  if (!assistant || assistant->HasBall()) return;
  passRating.Add(RiggingPositioningEvaluation::EvaluateCloseness(assistant->Position(), targetPosition, 15), 2,
                 "AssistantFactor");
}

void ActionRiggingContext::RigKeepingThePossession() {
  state.nextPassOutcome = PassOutcome::Successful;
  state.rigTackle = RigTackle::TackleFail;
  state.rigHunt = RigHunt::HuntNot;
}

void ActionRiggingContext::RigLoosingPossession() {
  state.nextPassOutcome = PassOutcome::Intercepted;
  state.rigTackle = RigTackle::TackleSuccess;
  state.rigHunt = RigHunt::ForceHunt;
  // Lets HandleOpponentTeamTookTheBall switch back to keeping the ball as soon as the change is
  // reported, without waiting for a tick.
  state.awaitsPossession = true;
}

// The name lasts until HandlePass sees a pass to this player or another call replaces it. An
// invalid id names nobody, and then no target is ruled out on that account.
void ActionRiggingContext::RigNextReceiver(PlayerId player) {
  state.nextPassReceiverId = state.openForReceivePlayerId = player;
  state.nextPassOutcome = PassOutcome::Successful;
  state.buffOpponent = BuffOpponent::Neutral;
  state.forceThroughPass = false;
  state.attentionToOffside = AttentionToOffside::Careful;
  state.openUpForReceive = OpenUpForReceive::LookForSpace;
}

// The next tackle turns the value into AttemptNot. RigKeepingThePossession writes the same field
// without arming the flag, so it belongs before this call; afterwards it would replace the value.
void ActionRiggingContext::RigTackleUntilTheNext(football::RigTackle value) {
  state.rigTackle = value;
  state.awaitsTackle = true;
}

// Doesn't arm awaitsSave, so a decision made directly, as in free play, outlasts traps until
// another one replaces it.
void ActionRiggingContext::RigGoalkeeper(GoalkeeperDefendOutcome outcome, GoalkeeperBallContactType contactType,
                                         GoalkeeperDeflectType deflectType) {
  *matchContext.goalkeeperSaveDecision = {true, outcome, contactType, deflectType};
}

void ActionRiggingContext::RigShootAtGoal(football::ShootOutcome shootOutcome, GoalkeeperDefendOutcome outcome,
                                          GoalkeeperBallContactType contactType, GoalkeeperDeflectType deflectType) {
  RigGoalkeeper(outcome, contactType, deflectType);
  state.shootOutcome = shootOutcome;
  state.colliderUpdate = ShootColliderUpdate::Disabled;
  state.nextShooterId = riggingSetup.shooterId;
  state.awaitsShot = true;
}

// --- Duels -----------------------------------------------------------------------------------------------------------

bool ActionRiggingContext::ShouldPlayerAttemptFailedTackle(const Player& player) const {
  return Contains(state.tackleAttempters, player);
}

bool ActionRiggingContext::ShouldPlayerSkipHunting(bool closeEnough) const {
  // HuntNot outweighs closeness and ForceHunt outweighs distance; with Neutral, being close enough
  // decides.
  if (state.rigHunt == RigHunt::HuntNot) return true;
  return !closeEnough && state.rigHunt != RigHunt::ForceHunt;
}

bool ActionRiggingContext::IsImmuneToStagger(PlayerId id) const {
  const Player* player = RiggedTeam().GetPlayerByIdentifier(id);
  if (!player) return false;
  const bool shouldBeImmune =
      Contains(state.playersImmuneToStaggers, *player) || player->FootballPlayer().GetNextContactAnimation().IsValid();
  // The list and a coming contact are just a proposal, and the phase has the last word:
  // NoRiggingPhase turns it down, while the two passing phases add their receiver.
  return Phase().IsImmuneToStagger(*this, shouldBeImmune, id);
}

void ActionRiggingContext::AddPlayerImmuneToStaggers(Player& player) { AddOnce(state.playersImmuneToStaggers, player); }

float ActionRiggingContext::GetBuffOpponentReactionTimeAddition() const {
  switch (state.buffOpponent) {
    case BuffOpponent::Neutral: return 0;
    case BuffOpponent::Minor: return 200;
    case BuffOpponent::Maximum: return 500;
  }
  throw base::ArgumentOutOfRangeException("BuffOpponent");
}

void ActionRiggingContext::RegisterBuffedPlayer(Player& player) { AddOnce(state.buffedPlayers, player); }
bool ActionRiggingContext::IsPlayerBuffed(const Player& player) const { return Contains(state.buffedPlayers, player); }

// --- What happens on the pitch ---------------------------------------------------------------------------------------

void ActionRiggingContext::HandleBallEvent(const BallEvent& event) {
  switch (event.eventType) {
    case BallEventType::GoalScored:
      // The shooter must have touched the ball last. If it went in off somebody else, neither the
      // success nor an ending time is noted.
      if (event.lastPlayerToTouchTheBallId != riggingSetup.shooterId) return;
      status.goalScored = true;
      break;
    case BallEventType::GoalOut:
    case BallEventType::BallOut:
    case BallEventType::BallHeldByGoalkeeper: break;
    case BallEventType::BallTouchedTheNet:
    case BallEventType::BallHitThePost: return;
  }
  // Reached after the shooter's goal and when the ball is out or held. The net and the post
  // returned above, so they end nothing.
  status.endingTime = event.eventTime.time;
}

void ActionRiggingContext::HandlePass(const PassEvent& event) {
  status.lastPassingPlayer = event.passingPlayerId;
  status.lastReceivingPlayer = event.receivingPlayerId;
  if (!state.nextPassReceiverId.IsValid() || event.receivingPlayerId != state.nextPassReceiverId) return;
  // Cleared before the phase is told, because the phase may enter the next one, which names a new
  // receiver. Clearing it afterwards would erase that name: the pass to the assistant leads
  // straight to naming the shooter.
  state.nextPassReceiverId = InvalidPlayerId;
  state.buffedPlayers.clear();
  Phase().RequestedPassHappened(*this);
}

void ActionRiggingContext::HandleOpponentTeamTookTheBall() {
  if (std::exchange(state.awaitsPossession, false)) RigKeepingThePossession();
}

void ActionRiggingContext::HandleTackle() {
  if (std::exchange(state.awaitsTackle, false)) state.rigTackle = RigTackle::AttemptNot;
}

void ActionRiggingContext::HandleTrap() {
  // Any trap ends the immunity, but the goalkeeper's decision goes only after a staged shot has
  // finished, so traps before the shot leave it in place.
  state.playersImmuneToStaggers.clear();
  if (std::exchange(state.awaitsSave, false)) *matchContext.goalkeeperSaveDecision = {};
}

// The goalkeeper answers only now, so what he does stays decided until somebody has the ball again.
void ActionRiggingContext::HandleShotFinished() {
  if (!std::exchange(state.awaitsShot, false)) return;
  state.shootOutcome = ShootOutcome::Neutral;
  state.nextShooterId = InvalidPlayerId;
  state.awaitsSave = true;
}

// Lists each field of the state by name. A new field has to be added here as well, or it won't be
// visited.
void ActionRiggingContext::ActionRiggingContextState::VisitFields(StateFields& fields) {
  fields("CurrentPhase", currentPhase)("AssistantPosition", assistantPosition)("ShooterPosition", shooterPosition);
  fields("NextShooterId", nextShooterId)("ShootOutcome", shootOutcome)("ColliderUpdate", colliderUpdate);
  fields("PlayersImmuneToStaggers", playersImmuneToStaggers)("BuffedPlayers", buffedPlayers);
  fields("TackleAttempters", tackleAttempters)("BuffOpponent", buffOpponent)("NextPassOutcome", nextPassOutcome);
  fields("NextPassReceiverId", nextPassReceiverId)("ForceThroughPass", forceThroughPass);
  fields("AttentionToOffside", attentionToOffside)("OpenUpForReceive", openUpForReceive);
  fields("OpenForReceivePlayerId", openForReceivePlayerId)("AssistantIsNear", assistantIsNear);
  fields("RigTackle", rigTackle)("RigHunt", rigHunt);
  fields("AwaitsPossession", awaitsPossession)("AwaitsTackle", awaitsTackle)("AwaitsShot", awaitsShot);
  fields("AwaitsSave", awaitsSave);
}

}  // namespace football
