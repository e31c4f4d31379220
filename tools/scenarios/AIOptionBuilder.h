#pragma once

#include <functional>
#include <optional>

#include "football/decisions/PassInteractionAPI.h"
#include "football/decisions/ShootSolverAPI.h"
#include "football/match/DeploymentPosition.h"
#include "football/match/MatchTypes.h"
#include "tools/scenarios/ScriptedAIOption.h"
#include "tools/scenarios/options/MovementOptions.h"

namespace football {

class AIOptionBuilder;
class TestBuilder;

// A piece of script that many situations share:
//
//   const AIOption run = [](AIOptionBuilder& src) { src.MoveUp(SpeedCategory::Run, 2); };
using AIOption = std::function<void(AIOptionBuilder& src)>;

// Writes the script of one player: each operation adds something that he does next. TestBuilder::ScriptBegin makes it,
// and shows how it reads.
//
// Directions and points are those of the pitch, in metres: x along it, towards the right goal, z across. A direction
// may have any length. Angles are in degrees, durations in seconds. Other players are named by their number in the
// match.
class AIOptionBuilder {
 public:
  AIOptionBuilder(TestBuilder& builder, int32_t teamId, int32_t playerId);
  AIOptionBuilder(const AIOptionBuilder&) = delete;
  AIOptionBuilder& operator=(const AIOptionBuilder&) = delete;

  // The player gets the script. What is added later still reaches it.
  TestBuilder& ScriptEnd(bool shouldLoop = false);

  AIOptionBuilder& Inject(const AIOption& injectedBehaviour);                // nothing for none
  AIOptionBuilder& Inject(const std::vector<AIOption>& injectedBehaviours);  // throws for an empty list
  AIOptionBuilder& InjectScriptedOption(std::shared_ptr<ScriptedAIOption> option);

  // Judge the end of what was added last; they throw where there is nothing.
  AIOptionBuilder& AssertPlayerOrientation(float angleAssert);
  AIOptionBuilder& AssertPlayerPosition(Vector3 positionAssert, float comparisonDelta = 0.1f);

  // --- One way over the pitch. Angles go from +x towards +z.

  AIOptionBuilder& AbsoluteMoveToThe(const PlayerStatsModel& statsModel, Vector3 direction, SpeedCategory speed,
                                     float durationSeconds, const Predicates& predicates = {},
                                     std::optional<Vector3> lookAtDirection = {}, bool isJockey = false);
  AIOptionBuilder& AbsoluteMoveToTheRight(const PlayerStatsModel& statsModel, SpeedCategory speed = SpeedCategory::Run,
                                          float durationSeconds = 0, const Predicates& predicates = {},
                                          bool isJockey = false);
  AIOptionBuilder& AbsoluteMoveToTheLeft(const PlayerStatsModel& statsModel, SpeedCategory speed = SpeedCategory::Run,
                                         float durationSeconds = 0, const Predicates& predicates = {},
                                         bool isJockey = false);
  AIOptionBuilder& AbsoluteMoveToTheTop(const PlayerStatsModel& statsModel, SpeedCategory speed = SpeedCategory::Run,
                                        float durationSeconds = 0, const Predicates& predicates = {},
                                        bool isJockey = false);
  AIOptionBuilder& AbsoluteMoveToTheBottom(const PlayerStatsModel& statsModel, SpeedCategory speed = SpeedCategory::Run,
                                           float durationSeconds = 0, const Predicates& predicates = {},
                                           bool isJockey = false);
  AIOptionBuilder& AbsoluteMoveByTheAngle(const PlayerStatsModel& statsModel, float angle, SpeedCategory speedCategory,
                                          float durationSeconds = 0, bool isJockey = false);
  AIOptionBuilder& ZigZagMovement(const PlayerStatsModel& statsModel, float angle1, float angle2, SpeedCategory speed,
                                  int32_t repeat, float durationSecondsPerZigZag);
  AIOptionBuilder& BehaviorRectangularMovement(const PlayerStatsModel& statsModel, SpeedCategory velocity,
                                               float durationPerOne);
  // From one speed to the other in so many steps, in m/s.
  AIOptionBuilder& LinearAcceleration(const PlayerStatsModel& statsModel, float angle, float minVelocity,
                                      float maxVelocity, int32_t iterations, float durationSeconds);

  AIOptionBuilder& MoveWithDirection(Vector3 direction, SpeedCategory speedCategory, float durationSeconds,
                                     const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& MoveUp(SpeedCategory speedCategory, float durationSeconds, const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& MoveDown(SpeedCategory speedCategory, float durationSeconds,
                            const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& MoveLeft(SpeedCategory speedCategory, float durationSeconds,
                            const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& MoveRight(SpeedCategory speedCategory, float durationSeconds,
                             const PlayerStatsModel& statsModel = {});
  // He must end in a steady movement that fits.
  AIOptionBuilder& MoveWithLookDirection(Vector3 direction, Vector3 lookDirection, SpeedCategory speedCategory,
                                         float durationSeconds, const PlayerStatsModel& statsModel = {});

  // --- Other ways to move

  AIOptionBuilder& LocalMovement(const MovementParams& movementParams, const PlayerStatsModel& statsModel = {});
  // With asserts he must end there, standing still and facing the other point.
  AIOptionBuilder& MoveToPoint(Vector3 targetPointAbs, float durationSeconds, Vector3 lookAtPoint,
                               bool applyAsserts = true);
  AIOptionBuilder& MoveInCircle(DeploymentPosition center, bool lookAtCenter, SpeedCategory speed,
                                const PlayerStatsModel& statsModel, float durationSeconds = Unlimited,
                                const Predicates& predicates = {});
  // Without a list he must end standing still; an empty list asks for nothing.
  AIOptionBuilder& MoveByStrategyInput(const PlayerStatsModel& statsModel, float durationSeconds = Unlimited,
                                       const std::optional<Predicates>& predicates = {});
  AIOptionBuilder& MoveByApproachAndMirror(float durationSeconds = Unlimited, bool forceMovement = true,
                                           const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& ExecuteAttackingRunLogic(float duration = 1);

  // --- Left to the AI

  AIOptionBuilder& BeIdle(float durationSeconds = Unlimited);
  AIOptionBuilder& FullAIBehaviour(float durationSeconds = Unlimited);
  // These let him run and control the ball, and nothing more but what they name.
  AIOptionBuilder& MoveWithDefaultAI(float durationSeconds = Unlimited);
  AIOptionBuilder& MoveAndShootWithDefaultAI(float durationSeconds = Unlimited);
  AIOptionBuilder& MoveAndTackleWithDefaultAI(float durationSeconds = Unlimited);
  AIOptionBuilder& MoveAndTrapWithDefaultAI(float durationSeconds = Unlimited);

  // --- Dribbling. He must end with the ball, and near it.

  AIOptionBuilder& Dribble(Vector3 direction, SpeedCategory speedCategory, float durationSeconds,
                           const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleUp(SpeedCategory speedCategory, float durationSeconds,
                             const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleDown(SpeedCategory speedCategory, float durationSeconds,
                               const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleLeft(SpeedCategory speedCategory, float durationSeconds,
                               const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleRight(SpeedCategory speedCategory, float durationSeconds,
                                const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleWithLookDirection(Vector3 direction, Vector3 lookDirection, SpeedCategory speedCategory,
                                            float durationSeconds, const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleInCircle(DeploymentPosition center, bool lookAtCenter, SpeedCategory speed,
                                   const PlayerStatsModel& statsModel, float durationSeconds = Unlimited,
                                   const Predicates& predicates = {});

  // With the ball or without, and not judged.
  AIOptionBuilder& DribbleOrMove(Vector3 direction, SpeedCategory speedCategory, float durationSeconds,
                                 const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleOrMoveUp(SpeedCategory speedCategory, float durationSeconds,
                                   const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleOrMoveDown(SpeedCategory speedCategory, float durationSeconds,
                                     const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleOrMoveLeft(SpeedCategory speedCategory, float durationSeconds,
                                     const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& DribbleOrMoveRight(SpeedCategory speedCategory, float durationSeconds,
                                      const PlayerStatsModel& statsModel = {});
  // But for this one: he must end in a steady movement that fits.
  AIOptionBuilder& DribbleOrMoveWithLookDirection(Vector3 direction, Vector3 lookDirection, SpeedCategory speedCategory,
                                                  float durationSeconds, const PlayerStatsModel& statsModel = {});

  // --- Passing, receiving and shooting

  // He has so much time for it. A pass that must happen is judged by how it looks.
  AIOptionBuilder& SchedulePassTo(PlayerId targetPlayerId, std::optional<PassType> passType, float commandDuration = 5,
                                  bool passMustHappen = true, const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& ScheduleDirectPassTo(PlayerId targetPlayerId, float commandDuration = 5, bool passMustHappen = true);
  AIOptionBuilder& PassAndMove(PlayerId targetPlayerId, Vector3 movementAfterPass, SpeedCategory speedAfterPass,
                               std::optional<PassType> passType, float commandDuration = 5, bool passMustHappen = true,
                               const PlayerStatsModel& statsModel = {});
  AIOptionBuilder& PassTheBallBackAsap(PlayerId targetPlayerId, float commandDuration);
  AIOptionBuilder& PassInteraction(OpponentPassInteractionType interactionType, float durationSeconds = 0,
                                   const PlayerStatsModel& statsModel = {});
  // A feigned trap only has to go the right way. Otherwise his touches are judged too, or those of the player for whom
  // the ball is meant.
  AIOptionBuilder& Trap(Vector3 direction, SpeedCategory speedCategory, bool isFake = false, float durationSeconds = 0,
                        const PlayerStatsModel& statsModel = {}, std::optional<PlayerId> judgedPlayerId = {});
  // The power is from 0 for 10 m/s to 1 for the player's own.
  AIOptionBuilder& ShootAt(const PlayerStatsModel& statsModel, Vector3 targetPosition, float power,
                           float durationSeconds = 0);
  AIOptionBuilder& ShootAtCenterOfRightGoal(const PlayerStatsModel& statsModel, float power, float durationSeconds = 0);
  AIOptionBuilder& ShootWithIdea(const AIShootingIdea& idea, bool forceShoot = false, float durationSeconds = 0);

 private:
  template <class Option, class... Arguments>
  AIOptionBuilder& Add(const Arguments&... arguments);
  template <class Predicate, class... Arguments>
  AIOptionBuilder& Judge(const Arguments&... arguments);  // what was added last
  AIOptionBuilder& Judge(const Predicates& predicates);

  PlayerId Self() const;

  TestBuilder& builder;
  const int32_t teamId;
  const int32_t playerId;
  const std::shared_ptr<ScriptedAIOptions> scriptedAiOptions = std::make_shared<ScriptedAIOptions>();
};

}  // namespace football
