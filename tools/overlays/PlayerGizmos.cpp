#include "tools/overlays/PlayerGizmos.h"

#include "football/ai/Player.h"
#include "football/ai/rigging/ActionRiggingContext.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/behaviours/MainMovementBehaviour.h"
#include "football/decisions/Humanoid.h"
#include "tools/overlays/GizmosUtil.h"

namespace football::FootballPlayerGizmo {

Player& MindOf(const BaseFootballPlayer& player) { return base::Deref(player.AIPlayer()); }

Humanoid& DecisionsOf(const BaseFootballPlayer& player) {
  return base::Deref(dynamic_cast<Humanoid*>(player.BaseHumanoid()));
}

const MovementLogData& MovementLogOf(const BaseFootballPlayer& player) {
  return MindOf(player).MainMovementBehaviour().MovementLogData();
}

bool MovesByCommand(const PlayerCommand& command) {
  using enum e_FunctionType;
  const e_FunctionType type = command.desiredFunctionType;
  return type == Movement || type == SupportPlayerMovement || type == MoveToPointMovement;
}

void DrawArrow(Vector3 from, Vector3 to, base::Color colour) {
  GizmosUtil::DrawLine(from, to, colour);
  GizmosUtil::DrawCircle(to, 0.4f, colour);
}

void DrawViewCone(Vector3 from, Vector3 facing, float degrees, float length, base::Color colour) {
  for (const float turn : {0.0f, degrees / 2, -degrees / 2}) {
    const Vector3 direction = base::Quaternion::AngleAxis(turn, base::Up) * facing;
    GizmosUtil::DrawLine(from, from + direction.Normalized() * length, colour);
  }
}

PassForDrawing GetActivePassForDrawing(const FootballMatchContext& match) {
  if (!match.aiMaster) return {};
  const auto pass = match.passContext->ActivePass();
  if (!pass) return {.player = match.PlayerWithBall()};
  Humanoid& receiver = DecisionsOf(base::Deref(pass->receiver));
  if (receiver.IsPassing()) return {.player = pass->receiver, .pass = receiver.Context().passData};
  return {.player = pass->passer, .pass = pass};
}

const RiggingScenarioSetup* SteeredMove(const FootballMatchContext& match) {
  const ActionRiggingContext& rigging = base::Deref(match.actionRiggingContext);
  return rigging.ShooterGrid() ? &rigging.Setup() : nullptr;
}

AnimationMatch AnimationMatchesAIMovement(const FootballPlayer& player) {
  const DravelFootballerStateMachineContext& playing = player.AnimationController().StateMachineContext();
  if (playing.TransitionInProgress()) return {.reason = "Transition in progress"};
  const FootballerAnimationMetadata& clip = base::Deref(playing.CurrentNode()).Metadata();
  if (clip.outSpeed != clip.inSpeed) return {.reason = "Changing speed"};
  if (clip.ballContactType != BallContactType::None) return {.reason = "Ball contact"};
  if (DecisionsOf(player).CurrentCommand().desiredSpeedCategory != clip.outSpeed) return {.reason = "Wrong speed"};
  if (clip.outOrientation != 0) return {.reason = "Turn"};
  return {.matches = true};
}

}  // namespace football::FootballPlayerGizmo
