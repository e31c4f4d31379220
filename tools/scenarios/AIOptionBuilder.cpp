#include "tools/scenarios/AIOptionBuilder.h"

#include "football/animation/DravelPlayerConsts.h"
#include "football/match/FootballMath.h"
#include "tools/scenarios/IntegrationTestUtil.h"
#include "tools/scenarios/Predicates.h"
#include "tools/scenarios/TestBuilder.h"
#include "tools/scenarios/options/BallOptions.h"
#include "tools/scenarios/options/BehaviourOptions.h"

namespace football {
namespace {

constexpr Vector3 Up = {0, 0, 1};
constexpr Vector3 Down = {0, 0, -1};
constexpr Vector3 Left = {-1, 0, 0};
constexpr Vector3 Right = {1, 0, 0};

constexpr float NearTheBall = 2;

bool Moves(const PlayerCommand& command) {
  return IsMovement(command.desiredFunctionType) || IsBallControl(command.desiredFunctionType);
}
bool MovesOrShoots(const PlayerCommand& command) { return Moves(command) || IsShot(command.desiredFunctionType); }
bool MovesOrTackles(const PlayerCommand& command) { return Moves(command) || IsTackle(command.desiredFunctionType); }
bool MovesOrTraps(const PlayerCommand& command) { return Moves(command) || IsTrap(command.desiredFunctionType); }

}  // namespace

AIOptionBuilder::AIOptionBuilder(TestBuilder& builder, int32_t teamId, int32_t playerId)
    : builder(builder), teamId(teamId), playerId(playerId) {
  builder.GetPlayer(teamId, playerId);  // throws before anything is written for nobody
}

PlayerId AIOptionBuilder::Self() const { return {playerId + (teamId == 0 ? 0 : PlayersInTeam)}; }

TestBuilder& AIOptionBuilder::ScriptEnd(bool shouldLoop) {
  IntegrationTestPlayer& player = builder.GetPlayer(teamId, playerId);
  player.aiOptionScript = {scriptedAiOptions, shouldLoop};
  player.playerLogic = e_PlayerLogic::Scripted;
  return builder;
}

template <class Option, class... Arguments>
AIOptionBuilder& AIOptionBuilder::Add(const Arguments&... arguments) {
  return InjectScriptedOption(std::make_shared<Option>(arguments...));
}

template <class Predicate, class... Arguments>
AIOptionBuilder& AIOptionBuilder::Judge(const Arguments&... arguments) {
  return Judge({std::make_shared<Predicate>(arguments...)});
}

AIOptionBuilder& AIOptionBuilder::Judge(const Predicates& predicates) {
  if (scriptedAiOptions->empty()) throw base::InvalidOperationException("There is nothing yet to be judged");
  scriptedAiOptions->back()->AddPostConditions(predicates);
  return *this;
}

AIOptionBuilder& AIOptionBuilder::Inject(const AIOption& injectedBehaviour) {
  if (injectedBehaviour) injectedBehaviour(*this);
  return *this;
}

AIOptionBuilder& AIOptionBuilder::Inject(const std::vector<AIOption>& injectedBehaviours) {
  if (injectedBehaviours.empty()) throw base::ArgumentOutOfRangeException("injectedBehaviours");
  for (const AIOption& behaviour : injectedBehaviours) Inject(behaviour);
  return *this;
}

AIOptionBuilder& AIOptionBuilder::InjectScriptedOption(std::shared_ptr<ScriptedAIOption> option) {
  scriptedAiOptions->push_back(std::move(option));
  return *this;
}

AIOptionBuilder& AIOptionBuilder::AssertPlayerOrientation(float angleAssert) {
  return Judge<PlayerOrientationPlayerPredicate>(angleAssert);
}

AIOptionBuilder& AIOptionBuilder::AssertPlayerPosition(Vector3 positionAssert, float comparisonDelta) {
  return Judge<PlayerPositionPlayerPredicate>(positionAssert, comparisonDelta);
}

// --- One way over the pitch

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveToThe(const PlayerStatsModel& statsModel, Vector3 direction,
                                                    SpeedCategory speed, float durationSeconds,
                                                    const Predicates& predicates,
                                                    std::optional<Vector3> lookAtDirection, bool isJockey) {
  return Add<AbsoluteMovementScriptedAIOption>(statsModel, direction, speed, durationSeconds, isJockey, lookAtDirection)
      .Judge(predicates);
}

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveToTheRight(const PlayerStatsModel& statsModel, SpeedCategory speed,
                                                         float durationSeconds, const Predicates& predicates,
                                                         bool isJockey) {
  return AbsoluteMoveToThe(statsModel, Right, speed, durationSeconds, predicates, {}, isJockey);
}

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveToTheLeft(const PlayerStatsModel& statsModel, SpeedCategory speed,
                                                        float durationSeconds, const Predicates& predicates,
                                                        bool isJockey) {
  return AbsoluteMoveToThe(statsModel, Left, speed, durationSeconds, predicates, {}, isJockey);
}

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveToTheTop(const PlayerStatsModel& statsModel, SpeedCategory speed,
                                                       float durationSeconds, const Predicates& predicates,
                                                       bool isJockey) {
  return AbsoluteMoveToThe(statsModel, Up, speed, durationSeconds, predicates, {}, isJockey);
}

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveToTheBottom(const PlayerStatsModel& statsModel, SpeedCategory speed,
                                                          float durationSeconds, const Predicates& predicates,
                                                          bool isJockey) {
  return AbsoluteMoveToThe(statsModel, Down, speed, durationSeconds, predicates, {}, isJockey);
}

AIOptionBuilder& AIOptionBuilder::AbsoluteMoveByTheAngle(const PlayerStatsModel& statsModel, float angle,
                                                         SpeedCategory speedCategory, float durationSeconds,
                                                         bool isJockey) {
  return AbsoluteMoveToThe(statsModel, GetRotated2DDegrees(Right, angle), speedCategory, durationSeconds, {}, {},
                           isJockey);
}

AIOptionBuilder& AIOptionBuilder::ZigZagMovement(const PlayerStatsModel& statsModel, float angle1, float angle2,
                                                 SpeedCategory speed, int32_t repeat, float durationSecondsPerZigZag) {
  for (int32_t i = 0; i < repeat; ++i)
    for (const float angle : {angle1, angle2})
      AbsoluteMoveByTheAngle(statsModel, angle, speed, durationSecondsPerZigZag);
  return *this;
}

AIOptionBuilder& AIOptionBuilder::BehaviorRectangularMovement(const PlayerStatsModel& statsModel,
                                                              SpeedCategory velocity, float durationPerOne) {
  for (const Vector3 direction : {Right, Down, Left, Up})
    AbsoluteMoveToThe(statsModel, direction, velocity, durationPerOne);
  return *this;
}

AIOptionBuilder& AIOptionBuilder::LinearAcceleration(const PlayerStatsModel& statsModel, float angle, float minVelocity,
                                                     float maxVelocity, int32_t iterations, float durationSeconds) {
  for (const float speed : LinSpace(minVelocity, maxVelocity, iterations))
    AbsoluteMoveByTheAngle(statsModel, angle, DravelPlayerConsts::GetSpeedCategory(speed, false),
                           durationSeconds / float(iterations));
  return *this;
}

AIOptionBuilder& AIOptionBuilder::MoveWithDirection(Vector3 direction, SpeedCategory speedCategory,
                                                    float durationSeconds, const PlayerStatsModel& statsModel) {
  return AbsoluteMoveToThe(statsModel, direction, speedCategory, durationSeconds);
}

AIOptionBuilder& AIOptionBuilder::MoveUp(SpeedCategory speedCategory, float durationSeconds,
                                         const PlayerStatsModel& statsModel) {
  return MoveWithDirection(Up, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::MoveDown(SpeedCategory speedCategory, float durationSeconds,
                                           const PlayerStatsModel& statsModel) {
  return MoveWithDirection(Down, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::MoveLeft(SpeedCategory speedCategory, float durationSeconds,
                                           const PlayerStatsModel& statsModel) {
  return MoveWithDirection(Left, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::MoveRight(SpeedCategory speedCategory, float durationSeconds,
                                            const PlayerStatsModel& statsModel) {
  return MoveWithDirection(Right, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::MoveWithLookDirection(Vector3 direction, Vector3 lookDirection,
                                                        SpeedCategory speedCategory, float durationSeconds,
                                                        const PlayerStatsModel& statsModel) {
  return AbsoluteMoveToThe(statsModel, direction, speedCategory, durationSeconds, {}, lookDirection)
      .Judge<PlayerInAnimationWithDirectionPredicate>(direction, lookDirection, speedCategory);
}

// --- Other ways to move

AIOptionBuilder& AIOptionBuilder::LocalMovement(const MovementParams& movementParams,
                                                const PlayerStatsModel& statsModel) {
  return Add<LocalMovementScriptedAIOption>(movementParams, statsModel);
}

AIOptionBuilder& AIOptionBuilder::MoveToPoint(Vector3 targetPointAbs, float durationSeconds, Vector3 lookAtPoint,
                                              bool applyAsserts) {
  return Add<MoveToPointAIOption>(targetPointAbs, durationSeconds, lookAtPoint, applyAsserts);
}

AIOptionBuilder& AIOptionBuilder::MoveInCircle(DeploymentPosition center, bool lookAtCenter, SpeedCategory speed,
                                               const PlayerStatsModel& statsModel, float durationSeconds,
                                               const Predicates& predicates) {
  return Add<MoveInCircleAIOption>(center.Get({}), speed, lookAtCenter, durationSeconds, statsModel).Judge(predicates);
}

AIOptionBuilder& AIOptionBuilder::MoveByStrategyInput(const PlayerStatsModel& statsModel, float durationSeconds,
                                                      const std::optional<Predicates>& predicates) {
  Add<MoveByStrategyAIOptions>(durationSeconds, statsModel);
  return predicates ? Judge(*predicates) : Judge<PlayerStandsStillPredicate>();
}

AIOptionBuilder& AIOptionBuilder::MoveByApproachAndMirror(float durationSeconds, bool forceMovement,
                                                          const PlayerStatsModel& statsModel) {
  return Add<football::MoveByApproachAndMirror>(durationSeconds, statsModel, forceMovement);
}

AIOptionBuilder& AIOptionBuilder::ExecuteAttackingRunLogic(float duration) {
  return Add<AttackingRunAIOption>(duration, PlayerStatsModel());
}

// --- Left to the AI

AIOptionBuilder& AIOptionBuilder::BeIdle(float durationSeconds) {
  return Add<IdleCommandScriptedAIOption>(durationSeconds, PlayerStatsModel());
}

AIOptionBuilder& AIOptionBuilder::FullAIBehaviour(float durationSeconds) {
  return Add<FullAiBehaviour>(durationSeconds, PlayerStatsModel());
}

AIOptionBuilder& AIOptionBuilder::MoveWithDefaultAI(float durationSeconds) {
  return Add<FullAiBehaviour>(durationSeconds, PlayerStatsModel(), &Moves);
}

AIOptionBuilder& AIOptionBuilder::MoveAndShootWithDefaultAI(float durationSeconds) {
  return Add<FullAiBehaviour>(durationSeconds, PlayerStatsModel(), &MovesOrShoots);
}

AIOptionBuilder& AIOptionBuilder::MoveAndTackleWithDefaultAI(float durationSeconds) {
  return Add<FullAiBehaviour>(durationSeconds, PlayerStatsModel(), &MovesOrTackles);
}

AIOptionBuilder& AIOptionBuilder::MoveAndTrapWithDefaultAI(float durationSeconds) {
  return Add<FullAiBehaviour>(durationSeconds, PlayerStatsModel(), &MovesOrTraps);
}

// --- Dribbling

AIOptionBuilder& AIOptionBuilder::Dribble(Vector3 direction, SpeedCategory speedCategory, float durationSeconds,
                                          const PlayerStatsModel& statsModel) {
  return Add<DribbleScriptedAIOption>(statsModel, direction, speedCategory, durationSeconds)
      .Judge<PlayerPossessesTheBallPredicate>()
      .Judge<PlayerNearTheBallPredicate>(NearTheBall);
}

AIOptionBuilder& AIOptionBuilder::DribbleUp(SpeedCategory speedCategory, float durationSeconds,
                                            const PlayerStatsModel& statsModel) {
  return Dribble(Up, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleDown(SpeedCategory speedCategory, float durationSeconds,
                                              const PlayerStatsModel& statsModel) {
  return Dribble(Down, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleLeft(SpeedCategory speedCategory, float durationSeconds,
                                              const PlayerStatsModel& statsModel) {
  return Dribble(Left, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleRight(SpeedCategory speedCategory, float durationSeconds,
                                               const PlayerStatsModel& statsModel) {
  return Dribble(Right, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleWithLookDirection(Vector3 direction, Vector3 lookDirection,
                                                           SpeedCategory speedCategory, float durationSeconds,
                                                           const PlayerStatsModel& statsModel) {
  return Add<DribbleScriptedAIOption>(statsModel, direction, speedCategory, durationSeconds, lookDirection)
      .Judge<PlayerPossessesTheBallPredicate>()
      .Judge<PlayerNearTheBallPredicate>(NearTheBall)
      .Judge<PlayerInAnimationWithDirectionPredicate>(direction, lookDirection, speedCategory);
}

AIOptionBuilder& AIOptionBuilder::DribbleInCircle(DeploymentPosition center, bool lookAtCenter, SpeedCategory speed,
                                                  const PlayerStatsModel& statsModel, float durationSeconds,
                                                  const Predicates& predicates) {
  return Add<DribbleInCircleAIOption>(center.Get({}), speed, lookAtCenter, durationSeconds, statsModel)
      .Judge(predicates);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMove(Vector3 direction, SpeedCategory speedCategory, float durationSeconds,
                                                const PlayerStatsModel& statsModel) {
  return Add<DribbleOrMoveScriptedAIOption>(statsModel, direction, speedCategory, durationSeconds);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMoveUp(SpeedCategory speedCategory, float durationSeconds,
                                                  const PlayerStatsModel& statsModel) {
  return DribbleOrMove(Up, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMoveDown(SpeedCategory speedCategory, float durationSeconds,
                                                    const PlayerStatsModel& statsModel) {
  return DribbleOrMove(Down, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMoveLeft(SpeedCategory speedCategory, float durationSeconds,
                                                    const PlayerStatsModel& statsModel) {
  return DribbleOrMove(Left, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMoveRight(SpeedCategory speedCategory, float durationSeconds,
                                                     const PlayerStatsModel& statsModel) {
  return DribbleOrMove(Right, speedCategory, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::DribbleOrMoveWithLookDirection(Vector3 direction, Vector3 lookDirection,
                                                                 SpeedCategory speedCategory, float durationSeconds,
                                                                 const PlayerStatsModel& statsModel) {
  return Add<DribbleOrMoveScriptedAIOption>(statsModel, direction, speedCategory, durationSeconds, lookDirection)
      .Judge<PlayerInAnimationWithDirectionPredicate>(direction, lookDirection, speedCategory);
}

// --- Passing, receiving and shooting

AIOptionBuilder& AIOptionBuilder::SchedulePassTo(PlayerId targetPlayerId, std::optional<PassType> passType,
                                                 float commandDuration, bool passMustHappen,
                                                 const PlayerStatsModel& statsModel) {
  return Add<PassScriptedOption>(Self(), targetPlayerId, passType, commandDuration, statsModel, passMustHappen);
}

AIOptionBuilder& AIOptionBuilder::ScheduleDirectPassTo(PlayerId targetPlayerId, float commandDuration,
                                                       bool passMustHappen) {
  return SchedulePassTo(targetPlayerId, PassType::ShortPass, commandDuration, passMustHappen);
}

AIOptionBuilder& AIOptionBuilder::PassAndMove(PlayerId targetPlayerId, Vector3 movementAfterPass,
                                              SpeedCategory speedAfterPass, std::optional<PassType> passType,
                                              float commandDuration, bool passMustHappen,
                                              const PlayerStatsModel& statsModel) {
  return Add<PassAndMoveScriptedAIOption>(Self(), targetPlayerId, passType, movementAfterPass, speedAfterPass,
                                          commandDuration, statsModel, passMustHappen);
}

AIOptionBuilder& AIOptionBuilder::PassTheBallBackAsap(PlayerId targetPlayerId, float commandDuration) {
  return Add<PassTheBallBackAsapAIOption>(Self(), targetPlayerId, commandDuration, PlayerStatsModel());
}

AIOptionBuilder& AIOptionBuilder::PassInteraction(OpponentPassInteractionType interactionType, float durationSeconds,
                                                  const PlayerStatsModel& statsModel) {
  return Add<PassInteractionScriptedAIOption>(interactionType, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::Trap(Vector3 direction, SpeedCategory speedCategory, bool isFake,
                                       float durationSeconds, const PlayerStatsModel& statsModel,
                                       std::optional<PlayerId> judgedPlayerId) {
  return Add<TrapScriptedAIOption>(judgedPlayerId.value_or(Self()), direction, speedCategory, isFake, durationSeconds,
                                   statsModel)
      .Judge<TrapDirectionPredicate>(direction, speedCategory);
}

AIOptionBuilder& AIOptionBuilder::ShootAt(const PlayerStatsModel& statsModel, Vector3 targetPosition, float power,
                                          float durationSeconds) {
  return Add<ShootingScriptedAIOption>(targetPosition, power, durationSeconds, statsModel);
}

AIOptionBuilder& AIOptionBuilder::ShootAtCenterOfRightGoal(const PlayerStatsModel& statsModel, float power,
                                                           float durationSeconds) {
  return ShootAt(statsModel, PitchDescription().GetGoalPosition(false), power, durationSeconds);
}

AIOptionBuilder& AIOptionBuilder::ShootWithIdea(const AIShootingIdea& idea, bool forceShoot, float durationSeconds) {
  return Add<ShootingWithIdeaScriptedAIOption>(idea, forceShoot, durationSeconds, PlayerStatsModel());
}

}  // namespace football
