#include <typeinfo>

#include "football/ai/AISystem.h"
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/collisions/PlayerColliders.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/ball/Shapes.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/behaviours/RavikController.h"
#include "football/decisions/Humanoid.h"
#include "football/diagnostics/MovementDiagnosticsReporter.h"
#include "football/match/FootballMath.h"
#include "platform/debug/Gizmos.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/GizmosUtil.h"
#include "tools/overlays/PlayerGizmos.h"

// How a player moves: what draws and drives him, what his AI makes of it, and what his clips do.
namespace football {
namespace {

using namespace FootballPlayerGizmo;

using Match = FootballMatchContext;

base::Color ColourOf(const ForceSpot& spot) { return spot.magnetType == e_MagnetType::Attract ? Green : Red; }

Vector3 TowardsLookAt(const FootballPlayer& player, const PlayerCommand& command) {
  return (command.desiredLookAt - player.Position()).Normalized();
}

// --- Forces ----------------------------------------------------------------------------------------------------------

void DrawForceFields(const Player& player) {
  platform::Gizmos& gizmos = platform::DebugGizmos();
  for (const ForceSpot& spot : player.ForceSpotCalculator().Spots()) {
    gizmos.SetColor(ColourOf(spot));
    gizmos.Cube(spot.origin, {spot.power, 0, spot.power});
    gizmos.Line(player.Position(), spot.origin);
  }
}

// Only of those whom the AI controls.
void DrawForceFieldGizmos(Match&, FootballPlayer& player) {
  const Player& mind = MindOf(player);
  if (typeid(mind.GetController()) == typeid(RavikController)) DrawForceFields(mind);
}

void DrawDribbleForceFieldGizmos(Match&, FootballPlayer& player) {
  if (!player.HasBall()) return;
  const Player& mind = MindOf(player);
  const ForceSpotCalculator& forces = mind.ForceSpotCalculator();
  const Vector3 position = player.Position();
  for (const ForceSpot& spot : forces.Spots()) {
    GizmosUtil::DrawCircle(spot.origin, spot.power, ColourOf(spot));
    GizmosUtil::DrawLine(position, spot.origin, ColourOf(spot));
  }
  GizmosUtil::DrawLine(position,
                       position + forces.GetForceFieldMovement(position + mind.GetMovement() * 0.25f, 1) * 2.5f, Blue);
}

// --- What the AI wants -----------------------------------------------------------------------------------------------

void DrawAutoMovement(Match&, FootballPlayer& player) {
  const auto& movement = MovementLogOf(player).autoMovement;
  if (!movement) return;
  const Vector3 position = MindOf(player).Position();
  DrawArrow(position, position + movement->movement, Green);
  DrawArrow(position, position + movement->lookAtDirection * 2, Cyan);
}

void DrawResultingMovement(Match&, FootballPlayer& player) {
  const MovementLogData& log = MovementLogOf(player);
  if (!log.autoMovement || !log.manualMovement || !log.resultingMovement) return;
  const Vector3 position = player.Position();
  DrawArrow(position, position + log.autoMovement->movement, Red);
  DrawArrow(position, position + *log.manualMovement, Green);
  DrawArrow(position, position + *log.resultingMovement, Blue);
}

void DrawPlayerCurrentCommandMovementDirection(Match& match, FootballPlayer& player) {
  constexpr float Length = 2.5f;
  const PlayerCommand& command = DecisionsOf(player).CurrentCommand();
  if (!MovesByCommand(command)) return;
  const Vector3 position = player.Position();
  GizmosUtil::DrawLine(position, position + command.desiredDirection * Length, Red);
  GizmosUtil::DrawLine(position, position + TowardsLookAt(player, command) * Length, Blue);

  const DravelFootballerAnimationController& body = player.AnimationController();
  const auto& parameters =
      base::Deref(base::Deref(body.CurrentCommand()).GetParametersForTime(match.CurrentTime().time));
  const float bend = FootballerAnimationNode::GetTargetOrientationForWarping(
      parameters, base::Deref(body.StateMachineContext().CurrentNode()).Metadata());
  GizmosUtil::DrawLine(position, position + GFUtil::ConvertOrientationToDirection(bend) * Length, Yellow);
}

void DrawLookAtGizmo(Match&, FootballPlayer& player) {
  GizmosUtil::DrawLine(player.Position(),
                       player.Position() + TowardsLookAt(player, DecisionsOf(player).CurrentCommand()), Black);
}

void DrawTrapCommand(Match&, FootballPlayer& player) {
  const PlayerCommand& command = DecisionsOf(player).CurrentCommand();
  if (command.desiredFunctionType != e_FunctionType::Trap) return;
  GizmosUtil::DrawLine(player.Position(), player.Position() + command.desiredDirection, Red);
}

void DrawHuntingMovement(Match&, FootballPlayer& player) {
  const MovementLogData& log = MovementLogOf(player);
  if (log.shouldHunt && log.defendPosition) DrawArrow(MindOf(player).Position(), *log.defendPosition, Red);
}

void DrawApproachAndMirror(Match&, FootballPlayer& player) {
  const MovementLogData& log = MovementLogOf(player);
  if (!log.shouldApproachAndMirror || log.approachAndMirrorMarkingBias >= 0.8f) return;
  DrawArrow(MindOf(player).Position(), log.apprachHuntTarget, Magenta);
}

// --- What his body does ----------------------------------------------------------------------------------------------

void DrawPlayerMovement(Match&, FootballPlayer& player) {
  GizmosUtil::DrawLine(player.Position(),
                       player.Position() + GFUtil::ConvertOrientationToDirection(player.Orientation()), Red);
}

void DrawDirectionGizmo(Match&, FootballPlayer& player) {
  GizmosUtil::DrawLine(player.Position(), player.Position() + player.Direction() * 2, Blue);
}

void DrawMovementAnimationMatchesAI(Match&, FootballPlayer& player) {
  if (!MovesByCommand(DecisionsOf(player).CurrentCommand())) return;
  platform::DebugGizmos().Sphere(player.Position(), 0.3f, AnimationMatchesAIMovement(player).matches ? Blue : Red);
}

void DrawBox(const OrientedBox& box) {
  GizmosUtil::DrawBox3({.center = box.centre, .axes = box.axes, .extents = box.extents});
}

void DrawRuntimePose(Match& match, FootballPlayer& player) {
  const PlayerCollisionSystemConfig& config = base::Deref(match.proxyAiSettings).playerCollisionConfig;
  const DravelFootballerAnimationController& body = player.AnimationController();
  const BonePositions bones = body.CurrentBonePositions();
  const PlayerColliders::Legs legs = PlayerColliders::GetLegColliders(body.CurrentTransform(), bones, config);
  DrawBox(PlayerColliders::GetTorsoCollider(body.CurrentTransform(), bones, config));
  DrawBox(legs.left);
  DrawBox(legs.right);
}

void DrawPlayerImuneToStagger(Match&, FootballPlayer& player) {
  if (MindOf(player).IsImmuneToStagger()) GizmosUtil::DrawCircle(player.Position(), 2, Red);
}

// Red: where he is told to be when the ball is next touched. Blue: where he would be if he only ran on.
void DrawEstimatedPlayerPositionsWrtNextBallContact(Match& match, FootballPlayer& player) {
  const Player& onBall = base::Deref(match.aiMaster).DesignatedPossessionPlayer();
  const NextContactAnimationInfo contact = onBall.FootballPlayer().GetNextContactAnimation();
  const float ahead = contact.IsValid() ? contact.time - match.CurrentTime().time : 0;
  if (player.HasBall()) GizmosUtil::DrawCircle(contact.position, 0.5f, WithAlpha(Green, 0.5f));
  const auto draw = [&](Vector3 then, base::Color colour) {
    GizmosUtil::DrawLine(player.Position(), then, colour);
    GizmosUtil::DrawCircle(then, 0.5f, colour);
  };
  draw(player.PredictPosition(ahead), WithAlpha(Red, 0.5f));
  draw(player.EstimatePosition(ahead), WithAlpha(Blue, 0.5f));
}

}  // namespace

void AddMovementGizmos(Catalogue& catalogue) {
  catalogue.AddPlayerGizmo("Forcefields", &DrawForceFieldGizmos, Catalogue::Pass::Scene);
  catalogue.AddPlayerGizmo("Dribble Forcefields", &DrawDribbleForceFieldGizmos);
  catalogue.AddPlayerGizmo("Auto Movement visualization", &DrawAutoMovement);
  catalogue.AddPlayerGizmo("Resulting Movement visualization", &DrawResultingMovement);
  catalogue.AddPlayerGizmo("Current Command Movement Direction", &DrawPlayerCurrentCommandMovementDirection);
  catalogue.AddPlayerGizmo("Look At direction", &DrawLookAtGizmo);
  catalogue.AddPlayerGizmo("PlayerCommand: Trap", &DrawTrapCommand);
  catalogue.AddPlayerGizmo("Hunting showcase", &DrawHuntingMovement);
  catalogue.AddPlayerGizmo("Approach and mirror", &DrawApproachAndMirror);
  catalogue.AddPlayerGizmo("Player Movement", &DrawPlayerMovement);
  catalogue.AddPlayerGizmo("Player Direction", &DrawDirectionGizmo);
  catalogue.AddPlayerGizmo("Animation matches AI input", &DrawMovementAnimationMatchesAI);
  catalogue.AddPlayerGizmo("Runtime Pose Prediction", &DrawRuntimePose, Catalogue::Pass::Scene);
  catalogue.AddPlayerGizmo("Immune to Stagger", &DrawPlayerImuneToStagger);
  catalogue.AddPlayerGizmo("Estimated Player Positions wrt ball contact time",
                           &DrawEstimatedPlayerPositionsWrtNextBallContact);
}

}  // namespace football
