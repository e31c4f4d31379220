/*
 * Joins one footballer's AI state to the behaviours, strategies and controllers that act on it.
 * The constructor builds most of these around the player; Activate, SetFootballPlayer and
 * OnPostInitialization then supply the controller, the body and the helpers that need the other
 * players. Process refreshes his delayed view of the match, his position history, possession time
 * and fatigue in `state`, from which the query methods answer. An external controller decides for
 * him if one is set, otherwise the one that state.controllerId selects.
 */
#include "football/ai/Player.h"

#include "base/Rounding.h"
#include "football/ai/AIDifficulty.h"
#include "football/ai/AISystem.h"
#include "football/ai/PlayerSensors.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/SupportPlayer.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/ai/strategies/GoalieDefaultStrategy.h"
#include "football/ai/strategies/LineStrategy.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalCollider.h"
#include "football/behaviours/DribbleBehaviour.h"
#include "football/behaviours/DribbleMovementBehaviour.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/behaviours/GoalkeeperBehaviour.h"
#include "football/behaviours/InterceptBehaviour.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/behaviours/PassReceiveBehaviour.h"
#include "football/behaviours/RavikController.h"
#include "football/behaviours/SetPieceControllers.h"
#include "football/behaviours/ShootBehaviour.h"
#include "football/behaviours/TackleBehaviour.h"
#include "football/behaviours/TacticalPlayerSituationAnalyzer.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballPlayer.h"
#include "football/match/KickData.h"

namespace football {
namespace {

// Spacing of the samples in the position history. GetAverageVelocity counts one step in the
// history as one second, so the two must change together.
constexpr float PositionHistoryPeriod_ms = 1000;
// How long a run ordered by SetForcedRun stays in progress.
constexpr float SpecialMovementPeriod_ms = 1500;
constexpr float PlayerHeight = 1.7f;
constexpr float PlayerRadius = 0.6f;

}  // namespace

// Members are initialised in the order of the header, so `state` and `resolverState` exist before
// the behaviours that receive them. The body is still missing here: nothing run from this
// constructor may call FootballPlayer().
Player::Player(football::Team& team, football::PlayerId registrationId, FEStateCollector& collector)
    : team(team),
      matchContext(team.MatchContext()),
      motions(matchContext.playerMotions),
      id(registrationId),
      forceSpotCalculator(std::make_unique<football::ForceSpotCalculator>()),
      mainMovementBehaviour(std::make_unique<football::MainMovementBehaviour>(*this, resolverState, collector)),
      dribbleMovementBehaviour(std::make_unique<football::DribbleMovementBehaviour>(*this, resolverState)),
      passBehaviour(std::make_unique<football::PassBehaviour>(*this, resolverState, collector)),
      shootBehaviour(std::make_unique<football::ShootBehaviour>(*this, resolverState, collector)),
      passReceiveBehaviour(std::make_unique<football::PassReceiveBehaviour>(*this, resolverState)),
      interceptBehaviour(std::make_unique<football::InterceptBehaviour>(*this, resolverState)),
      tackleBehaviour(std::make_unique<football::TackleBehaviour>(*this, resolverState)),
      dribbleBehaviour(std::make_unique<football::DribbleBehaviour>(*this, resolverState)),
      goalkeeperBehaviour(std::make_unique<football::GoalkeeperBehaviour>(*this, resolverState)),
      defenseStrategy(std::make_unique<DefaultDefenseStrategy>(*this)),
      midfieldStrategy(std::make_unique<DefaultMidfieldStrategy>(*this)),
      offenseStrategy(std::make_unique<DefaultOffenseStrategy>(*this)),
      goalieStrategy(std::make_unique<GoalieDefaultStrategy>(*this)),
      playerCollider(std::make_shared<PhysicalPlayerCollider>()),
      ownControllers{std::make_unique<RavikController>(), std::make_unique<CornerKickController>(collector),
                     std::make_unique<FreeKickController>(collector)} {
  const ProxyAiSettings& settings = *matchContext.proxyAiSettings;
  state.fatigueFactorInv = settings.fatigueFactorInv;
  state.attackingRunEnabled = settings.GetAttackingRuns(team.Id());
  collector.AddState("Player " + std::to_string(id.id), state);
  collector.AddState("PlayerCommandResolver", resolverState);

  // The collider is shared with the ball controller and starts disabled; UpdateCollider switches
  // it on while a shot calls for it.
  playerCollider->name = "Player " + std::to_string(id.id);
  playerCollider->elasticity = 0.5f;
  playerCollider->enabled = false;
  playerCollider->onCollision = {this, &Player::OnBallCollision};
  matchContext.ballController->RegisterCollider(playerCollider);

  // Slot 0 belongs to the scenario, so his own controllers move up by one. Their order in
  // ownControllers must match ControllerId: index 0 becomes Ravik (1), index 1 CornerKick (2) and
  // index 2 FreeKick (3).
  for (size_t i = 0; i < ownControllers.size(); ++i) {
    controllers[i + 1] = ownControllers[i].get();
    controllers[i + 1]->SetPlayer(*this);
  }
}

// Defined here because the header only forward-declares the types behind its unique_ptr members,
// and deleting them needs the complete types.
Player::~Player() = default;

void Player::Activate(PlayerController* scenarioController, const FormationPositionData& formationPositionData) {
  state.isActive = true;
  // The slot is filled before SetController, which throws on an empty one. SetPlayer is called
  // directly as well, because SetController returns early when Scenario is already selected and a
  // new controller would then not learn its player.
  controllers[size_t(ControllerId::Scenario)] = scenarioController;
  if (scenarioController) scenarioController->SetPlayer(*this);
  SetController(scenarioController ? ControllerId::Scenario : ControllerId::Ravik);
  state.dynamicFormationPositionData = formationPositionData;
}

void Player::Deactivate() {
  state.isActive = false;
  // 100 seconds puts him behind anybody with a realistic time in comparisons of who reaches the
  // ball first.
  state.timeNeededToGetToBall_ms = 100000;
  playerCollider->enabled = false;
}

void Player::SetFootballPlayer(BaseFootballPlayer& value) {
  footballPlayer = &value;
  // Activate and Deactivate leave the body's flag alone, so the body takes over whatever
  // state.isActive holds at this moment.
  value.SetActive(state.isActive);
}

void Player::OnPostInitialization(FEStateCollector& collector) {
  playerSensorSystem = std::make_unique<football::PlayerSensorSystem>(*this);
  supportPlayerCalculator = std::make_unique<football::SupportPlayerCalculator>(*this, collector);
}

AISystem& Player::AISystem() const { return team.AISystem(); }
BaseFootballPlayer& Player::FootballPlayer() const { return base::Deref(footballPlayer); }
ProtoHumanoid& Player::Humanoid() const { return base::Deref(FootballPlayer().BaseHumanoid()); }
ActionRiggingContext& Player::RiggingContext() const { return *matchContext.actionRiggingContext; }

float Player::GetVelocityTo(Vector3 target, bool isUrgent) const {
  return GFConsts::GetVelocity(Distance(target, Position()), matchContext.CurrentTime().time, GetDynamicRoleMindset(),
                               isUrgent);
}

// The side's sign turns the pitch so that a team's own half has positive x. With side -1, a player
// at x = -20 gives 20 and is on his own half.
bool Player::IsOnTeamHalf() const { return Position().x * float(team.GetSide()) >= 0; }

bool Player::IsInFront(const Player& player) const {
  const auto side = float(team.GetSide());
  return Position().x * side < player.Position().x * side;
}

// Asks whether this player, not the argument, is the nearer one. If he is 20 m from the goal and
// the other 30 m, the difference is 10, which is true for 5 metres and false for 10.
bool Player::IsPlayerCloserToOpponentGoalByMeters(const Player& player, float meters) const {
  const Vector3 goal = team.OpponentGoalPosition();
  return Distance(player.Position(), goal) - Distance(Position(), goal) > meters;
}

float Player::GetDirectionAngleRelativeTo(const Player& player) const {
  return GetAngle(GetDirection(), player.Position() - Position());
}

// The newest distance counts also for periods below a second.
float Player::GetAverageVelocity(float timePeriod_sec) const {
  const auto& history = state.positionHistoryPerSecond;
  float sum = 0;
  // Walks back from the newest sample at the end of the list. The second condition keeps the older
  // sample of each pair in range, so a history with a single entry adds no distance.
  for (size_t step = 0; float(step) <= timePeriod_sec && step + 1 < history.size(); ++step) {
    const size_t newer = history.size() - 1 - step;
    sum += Distance(history[newer], history[newer - 1]);
  }
  return history.empty() ? 0 : sum / timePeriod_sec;
}

bool Player::HasBall() const { return FootballPlayer().HasBall(); }
bool Player::IsTeamDesignatedPlayer() const { return &team.DesignatedTeamPossessionPlayer() == this; }
bool Player::IsMatchDesignatedPlayer() const { return &AISystem().DesignatedPossessionPlayer() == this; }
bool Player::IsSetPieceTaker() const { return AISystem().SetPieceTaker() == this; }

// Compares ids, and is false for everyone while no pass is active.
bool Player::IsPassReceiver() const {
  const auto pass = matchContext.passContext->ActivePass();
  return pass && pass->receiver->Id() == id;
}

float Player::GetDesiredTimeToBall() const {
  // The wish is capped at one second but never undercuts what he needs. With 400 ms needed and
  // 3000 wished the result is 1000; with 1500 needed it is 1500.
  return std::max(state.timeNeededToGetToBall_ms, std::min(state.desiredTimeToBall_ms, 1000.0f));
}

float Player::GetLastTouchBias(float decay_ms, float time_ms) const {
  // Written as a negation so that NaN is turned away along with zero and negative decays, before
  // the division below.
  if (!(decay_ms > 0)) return 0;
  // A time of 0 stands for the present. With a decay of 1000 ms and a touch 250 ms ago the result
  // is 0.75; a touch later than the given time is clamped to 1.
  const float now = time_ms == 0 ? AISystem().ActualTime_ms() : time_ms;
  return 1 - std::clamp((now - state.lastTouchTime_ms) / decay_ms, 0.0f, 1.0f);
}

bool Player::WillOpponentTrapTheBallFirst() const {
  const NextContactAnimationInfo mine = FootballPlayer().GetNextContactAnimation();
  // Without a valid contact of his own there is nothing to compare, so the answer is false even if
  // an opponent has one. Equal times also count as false.
  if (!mine.IsValid()) return false;
  for (const Player* opponent : team.OpponentTeam().AllPlayers()) {
    const NextContactAnimationInfo theirs = opponent->FootballPlayer().GetNextContactAnimation();
    if (theirs.IsValid() && theirs.time < mine.time) return true;
  }
  return false;
}

// This position is kept by the team under his id. The dynamic one in `state` is separate, and it
// is the dynamic role that decides his strategy and through-pass eligibility.
FormationPositionData Player::GetFormationPositionData() const { return team.GetFormationPositionData(id); }

void Player::SetFormationPositionData(const FormationPositionData& value) { team.SetFormationPositionData(id, value); }

bool Player::EligibleForThroughPass() const {
  const e_PlayerRole role = state.dynamicFormationPositionData.role;
  return role == e_PlayerRole::AM || role == e_PlayerRole::CF || role == e_PlayerRole::LM || role == e_PlayerRole::RM;
}

float Player::TacticalRating() const {
  return passBehaviour->TacticalSituationAnalyzer().CalculateCommonSenseValue(*this, Position());
}

float Player::ForwardRating() const {
  return passBehaviour->TacticalSituationAnalyzer().EvaluateForwardRating(Position());
}

void Player::SetForcedRun(Vector3 target) {
  state.forceMoveTarget = target;
  state.forceRunTimer = AISystem().ActualTime_ms();
}

bool Player::IsForcedRunInProgress() const {
  return AISystem().ActualTime_ms() < state.forceRunTimer + SpecialMovementPeriod_ms;
}

// SetController still changes the AI's choice while an external controller is set; it takes effect
// once that one is removed.
PlayerController& Player::GetController() const { return externalController ? *externalController : GetAiController(); }

PlayerController& Player::GetAiController() const { return base::Deref(base::At(controllers, state.controllerId)); }

void Player::SetController(ControllerId value) {
  // Checked before anything is changed, so a failed call leaves the present controller in charge.
  // The scenario's slot is empty when Activate was given none.
  if (!base::At(controllers, int32_t(value)))
    throw base::Exception("Tried to set non existing controller to Player " + std::to_string(id.id));
  if (state.controllerId == int32_t(value)) return;
  state.controllerId = int32_t(value);
  GetAiController().SetPlayer(*this);
}

void Player::SetExternalController(PlayerController* value) {
  if (externalController == value) return;
  externalController = value;
  if (value) value->SetPlayer(*this);
}

// Chosen afresh at each call from the dynamic role, so a change of role switches the strategy at
// once. Any line other than the three outfield ones gets the goalie's.
PlayerBehaviourStrategy& Player::GetActiveStrategy() const {
  switch (GetLine(state.dynamicFormationPositionData.role)) {
    case e_FormationLine::Defense: return *defenseStrategy;
    case e_FormationLine::Midfield: return *midfieldStrategy;
    case e_FormationLine::Attack: return *offenseStrategy;
    default: return *goalieStrategy;
  }
}

bool Player::IsImmuneToStagger() const {
  // A neutral outcome ends the matter for everybody, even the man on the ball. Otherwise the
  // passer, the receiver and the interceptor picked by the pass option are immune, as is whoever
  // has the ball.
  if (RiggingContext().NextPassOutcome() == PassOutcome::Neutral) return false;
  const auto pass = matchContext.passContext->ActivePass();
  if (pass &&
      (pass->passer == footballPlayer || pass->receiver == footballPlayer || pass->passOption->interceptor == id))
    return true;
  return HasBall();
}

void Player::FreePassLine(Vector3 passEvaluationWorstInterceptPoint) {
  // Earlier buffs are reset before he is registered; the other way round, the reset would come
  // after his own registration.
  RiggingContext().ResetOnPlayerBuffs();
  RiggingContext().RegisterBuffedPlayer(*this);
  potentialInterceptionPoint = passEvaluationWorstInterceptPoint;
}

void Player::OnBallCollision() { AISystem().OnBallCollisionWithPlayer(FootballPlayer()); }

void Player::Process() {
  if (!state.isActive) return;
  // The wished time counts down with the clock and stops at 0, so it need not be set again in each
  // tick.
  state.desiredTimeToBall_ms = std::max(0.0f, state.desiredTimeToBall_ms - TickDuration_ms);
  CalculateSituation();
  UpdatePositionHistory();
  // A single tick without the ball starts the count again from 0.
  state.possessionDuration_ms = HasBall() ? state.possessionDuration_ms + TickDuration_ms : 0;
  UpdateFatigue();
}

// Bodies stop shots of the user's team only.
void Player::UpdateCollider(const ShootData* shot) {
  // The shooter is left out so that his own body does not stop his shot. The flag is worked out
  // anew at each call, so a call without a shot switches the collider off.
  playerCollider->enabled = state.isActive && shot && shot->player != footballPlayer &&
                            shot->TeamId() == AISystem::HumanTeamId &&
                            RiggingContext().ColliderUpdate() != ShootColliderUpdate::Disabled;
  if (!playerCollider->enabled) return;
  const Vector3 feet = Get2D(Position());
  playerCollider->SetCapsule({{feet, feet + Vector3{0, PlayerHeight, 0}}, PlayerRadius});
}

void Player::CalculateSituation() {
  float delay_ms = 0;
  // The man on the ball and his team's designated player see the present, with no delay. For
  // others a better reaction shortens it: a base of 300 ms and a physicalReaction of 0.5 give 280.
  if (!HasBall() && !IsTeamDesignatedPlayer()) {
    delay_ms = base::HalfToEven(team.AiDifficulty().playerReactionTimeInMillis -
                                40 * FootballPlayer().Stats().physicalReaction);
    if (AISystem().BestPossessionTeam() != &team) delay_ms += RiggingContext().GetBuffOpponentReactionTimeAddition();
  }
  state.reactionTime_ms = delay_ms;
  state.mentalImage = &AISystem().GetMentalImage(delay_ms);
  // Uses the time stored by the preceding call, since previousTimeNeeded_ms is renewed only
  // afterwards. The 200 ms on both sides dampen the ratio and keep the divisor above zero at a
  // time of 0: opponents at 1000 and he at 400 give 1200 / 600 = 2.
  state.possessionAmount = (team.OpponentTeam().TimeNeededToGetToBall_ms() + 200) / (state.previousTimeNeeded_ms + 200);
  state.previousTimeNeeded_ms = state.timeNeededToGetToBall_ms;
}

const MentalImage& Player::MentalImage() const {
  // Until CalculateSituation has stored an image, one is fetched with the current reaction time.
  return state.mentalImage ? *state.mentalImage : AISystem().GetMentalImage(state.reactionTime_ms);
}

void Player::UpdatePositionHistory() {
  if (state.positionHistoryTime >= AISystem().ActualTime_ms()) return;
  // Advances by the fixed period instead of jumping to the present, so late ticks do not shift the
  // rhythm. Due at 2000 and called at 2010, it samples and is next due after 3000.
  state.positionHistoryTime += PositionHistoryPeriod_ms;
  auto& history = state.positionHistoryPerSecond;
  // Room is made by dropping the oldest entry at the front; the newest must stay last for
  // GetAverageVelocity.
  if (history.size() == history.capacity()) history.erase(0);
  history.push_back(Position());
}

void Player::UpdateFatigue() {
  const PlayerStatsModel& stats = FootballPlayer().Stats();
  const float distance = FootballPlayer().BaseAnimationController().State().deltaPosition.Length();
  // The factor falls with distance covered: 1000 units cost 0.03 at a stamina of 1 and 0.06 at 0.
  // The floor of 0.01 keeps it above zero.
  state.fatigueFactorInv += distance * -0.00003f * (2 - stats.physicalStamina);
  state.fatigueFactorInv = std::clamp(state.fatigueFactorInv, 0.01f, 1.0f);
}

// A player is stored as his id and found again through the match's AI master, since a pointer
// means nothing in another state of the match.
void VisitField(StateFields& fields, Player*& player) {
  fields.Reference(
      player, [](const Player& living) { return living.Id(); },
      [](FootballMatchContext& match, PlayerId id) { return match.aiMaster->GetPlayer(id); });
}

}  // namespace football
