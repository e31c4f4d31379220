#include "football/behaviours/MainMovementBehaviour.h"

#include "football/ai/AISystem.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/behaviours/AttackingRunBaseMovementBehavior.h"
#include "football/behaviours/HuntBaseMovementBehaviour.h"
#include "football/behaviours/SupportPlayerBaseMovementBehavior.h"
#include "football/diagnostics/DebugInfo.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/BaseFootballPlayer.h"

namespace football {

MainMovementBehaviour::MainMovementBehaviour(Player& player, PlayerCommandResolverState& resolverState,
                                             FEStateCollector& collector)
    : BasePlayerBehaviour(player, resolverState),
      movementLogData(std::make_unique<football::MovementLogData>()),
      supportPlayerMovement(std::make_unique<SupportPlayerBaseMovementBehavior>(player, resolverState, collector)),
      attackingRunMovement(std::make_unique<AttackingRunBaseMovementBehavior>(player, resolverState)),
      huntMovement(std::make_unique<HuntBaseMovementBehaviour>(player, resolverState)),
      goForTheBallMovement(player, resolverState),
      tryToGetToTheBallMovement(player, resolverState),
      approachAndMirrorMovement(player, resolverState),
      strategyOutputMovement(player, resolverState),
      movementSequencer{&goForTheBallMovement,       &tryToGetToTheBallMovement, huntMovement.get(),
                        supportPlayerMovement.get(), attackingRunMovement.get(), &approachAndMirrorMovement,
                        &strategyOutputMovement} {
  movementLogData->attackingRunPositionIdeas.reserve(size_t(ProxyAiSettings().candidatePointsForAttackingRun));
}

MainMovementBehaviour::~MainMovementBehaviour() = default;

void MainMovementBehaviour::HandleMovement(PlayerCommandQueue& queue, const InputVelocity& input) {
  ForgetMovement();
  PlayerCommand command;
  for (BaseMovementBehaviour* behaviour : movementSequencer) {
    if (!behaviour->TryMovement(input, command, false)) continue;
    if (auto* reporter = AISystem().MovementDiagnosticsReporter())
      reporter->ReportRequestedMovement(FootballPlayer(), behaviour->Type(), command,
                                        MatchContext().CurrentTime().time);
    return queue.Add(std::move(command));
  }
}

// Behaviours that aren't asked this time leave nothing behind. Whom he marks was found out before.
void MainMovementBehaviour::ForgetMovement() {
  football::MovementLogData& log = MovementLogData();
  log.shouldHunt = log.shouldApproachAndMirror = false;
  log.autoMovement.reset();
  log.manualMovement.reset();
  log.resultingMovement.reset();
  log.attackingRunPositionIdeas.clear();
  log.bestIdea.reset();
  if (FootballPlayerDebugInfo* info = FootballPlayer().debugInfo) info->focusPoint.reset();
}

MovementLogData& MainMovementBehaviour::MovementLogData() const {
  const auto* reporter = AISystem().MovementDiagnosticsReporter();
  const auto log = reporter ? reporter->AppliedMovementLogs()[player.Id()] : nullptr;
  return log ? *log : *movementLogData;
}

PlayerCommand MainMovementBehaviour::CreateMoveToPointCommand(const Player& player, Vector3 targetPos,
                                                              SpeedCategory speedCategory) {
  PlayerCommand command = PlayerCommand::New(player.MatchContext());
  command.desiredFunctionType = e_FunctionType::MoveToPointMovement;
  command.desiredDirection = (targetPos - player.Position()).Normalized();
  command.desiredPoint = targetPos;
  command.desiredSpeedCategory = speedCategory;
  command.useDesiredLookAt = true;
  command.desiredLookAt = targetPos;
  return command;
}

}  // namespace football
