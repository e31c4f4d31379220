/*
 * Draws debug shapes over a running match from what the players' minds, decisions and settings
 * hold at that moment. AddBallGizmos registers each drawing under a title, either for the match as
 * a whole or for one player at a time. The drawings keep nothing between calls and don't depend on
 * each other's order. Those for a player return early where he isn't concerned, mostly because he
 * doesn't have the ball.
 */
#include "football/ai/Player.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/ai/Team.h"
#include "football/ai/rigging/RiggingScenarioSetup.h"
#include "football/behaviours/BaseMovementBehaviour.h"
#include "football/behaviours/PassBehaviour.h"
#include "football/decisions/Humanoid.h"
#include "football/match/FootballMath.h"
#include "platform/debug/Gizmos.h"
#include "tools/overlays/Catalogue.h"
#include "tools/overlays/GizmosUtil.h"
#include "tools/overlays/PlayerGizmos.h"

// What becomes of the ball: passes that were thought of and who could take them, shots, and how it is defended.
namespace football {
namespace {

using namespace FootballPlayerGizmo;

using Match = FootballMatchContext;

// A way between two points with a small mark at both.
void DrawWay(Vector3 from, Vector3 to, base::Color colour) {
  for (const Vector3 end : {from, to}) {
    GizmosUtil::DrawCircle(end, 0.15f, colour);
    GizmosUtil::DrawCircle(end, 0.2f, colour);
  }
  GizmosUtil::DrawLine(from, to, colour);
}

void DrawCorridor(Vector3 from, Vector3 to, float width, base::Color colour) {
  // The way is turned by 90 degrees about the vertical and brought to the length of the width.
  // That is the distance from the middle line to each side, so a width of 3 draws a corridor 6
  // wide.
  const Vector3 aside = (base::Quaternion::AngleAxis(90, base::Up) * (to - from)).Normalized() * width;
  for (const Vector3 offset : {Vector3(), aside, -aside}) GizmosUtil::DrawLine(from + offset, to + offset, colour);
}

// --- Passes ----------------------------------------------------------------------------------------------------------

const std::vector<AIPassingIdea>& IdeasOf(const BaseFootballPlayer& player) {
  return MindOf(player).PassBehaviour().PassContext().passIdeaQueue.Ideas();
}

// Those that he has rated, or the one that he is playing.
void DrawPassingEvaluationGizmos(Match& match) {
  // There may be a passer without an active pass; then all of his rated passes are drawn.
  const auto [passer, pass] = GetActivePassForDrawing(match);
  if (!passer) return;
  for (const EvaluatedPassLogData& rated :
       MindOf(*passer).PassBehaviour().PassContext().passIdeaQueue.EvaluatedPasses()) {
    if (rated.IsSkip()) continue;  // nobody knows its way
    // The receiver alone doesn't identify a pass, as the way of receiving it is compared too.
    if (pass &&
        (rated.targetPlayer != pass->receiver->Id() || rated.receiveBehaviour != pass->passOption->ReceiveBehaviour()))
      continue;
    DrawWay(rated.passOrigin, rated.passTarget, WithAlpha(White, 0.25f));
    for (const PotentialInterceptorLog& interceptor : rated.potentialInterceptors) {
      // From where the opponent is expected when the pass is played to where he would cut it off.
      // The cube marks where he stands now.
      DrawWay(interceptor.estimatedPassTimePosition, interceptor.passInterceptionPoint, WithAlpha(Red, 0.4f));
      GizmosUtil::DrawDoubleCube(base::Deref(match.GetFootballPlayer(interceptor.closeOpponent)).Position(), {1, 1, 1},
                                 WithAlpha(Red, 0.4f));
    }
  }
}

void VisualizePassingTacticalRatingFunction(Match& match, FootballPlayer& player) {
  if (!player.HasBall()) return;
  for (const AIPassingIdea& idea : IdeasOf(player)) {
    // A rating of 0.5 gives a cube 10 high in a colour halfway from red to green. The colour is
    // clamped to 0 and 1 but the height isn't, so a rating above 1 still shows as a taller cube.
    GizmosUtil::DrawCube(idea.targetPosition, {1, 20 * idea.tacticalRating, 1},
                         base::Lerp(Red, Green, base::Clamp01(idea.tacticalRating)));
    // The line leads from where the mate is now to where the pass would reach him.
    const Vector3 mate = base::Deref(match.GetFootballPlayer(idea.targetPlayer)).Position();
    GizmosUtil::DrawLine(mate, idea.targetPosition, WithAlpha(White, 0.3f));
    GizmosUtil::DrawCircle(idea.targetPosition, 0.3f, WithAlpha(White, 0.3f));
  }
}

// The same flat on the ground, for cameras that look down: the better a place, the wider its ring.
void VisualizeTacticalRatingValues(Match&, FootballPlayer& player) {
  if (!player.HasBall()) return;
  // The radius is twice the rating, so 0.5 gives a ring of radius 1.
  for (const AIPassingIdea& idea : IdeasOf(player))
    platform::DebugGizmos().Circle(Get2D(idea.targetPosition), 2 * idea.tacticalRating,
                                   base::Lerp(Red, Green, base::Clamp01(idea.tacticalRating)));
}

void DrawBallRetainerAngles(Match&, FootballPlayer& player) {
  const Player& mind = MindOf(player);
  if (!mind.HasBall()) return;
  // The list has the player himself in it. For him a red line of 3 m shows where he faces, in
  // place of one of no length to his own position.
  for (const Player* mate : mind.Team().AllPlayers()) {
    if (!mate->IsActive()) continue;
    const bool isHe = mate == &mind;
    const Vector3 end = isHe ? player.Position() + mind.GetDirection() * 3 : mate->Position();
    GizmosUtil::DrawCircle(end, 0.3f, WithAlpha(isHe ? Red : Green, 0.25f));
    GizmosUtil::DrawLine(player.Position(), end, WithAlpha(isHe ? Red : Green, 0.25f));
  }
}

// --- Shots -----------------------------------------------------------------------------------------------------------

// As somebody told him, or else as far as the ball that he has chosen flies in a second.
Vector3 WayOfShot(const PlayerCommand& command) {
  const TouchInfo& touch = command.touchInfo;
  // A given power takes precedence over the chosen kick, and 0.3 gives a way of 30 m. With neither
  // power nor option the product is zero, and the shot is drawn where the player stands.
  if (touch.desiredPower != 0 || !command.shootOption) return touch.desiredDirection * (touch.desiredPower * 100);
  const auto& kick = base::Deref(base::Deref(command.shootOption->kickQueryResult).command).kickDescriptor;
  // The velocity serves as a way, which is what the ball would cover in one second at that speed.
  // A command without a kick gives no way at all.
  return kick ? kick->velocity : Vector3();
}

void DrawShootingGizmos(Match&, FootballPlayer& player) {
  const PlayerCommand& command = DecisionsOf(player).CurrentCommand();
  if (command.desiredFunctionType != e_FunctionType::Shot) return;
  const Vector3 end = player.Position() + WayOfShot(command);
  GizmosUtil::DrawLine(player.Position(), end, Blue);
  GizmosUtil::DrawCube(end, {1, 0, 1}, Blue);
}

void DrawLongShotGizmos(Match& match, FootballPlayer& player) {
  if (!player.HasBall()) return;
  const ProxyAiSettings& settings = base::Deref(match.proxyAiSettings);
  const Vector3 position = player.Position();
  // The setting goes in as the distance to each side, so the strip drawn is twice as wide.
  DrawCorridor(position, MindOf(player).Team().OpponentGoalPosition(), settings.longShootStripMaxDistance, Blue);
  // The circle has the radius of the view cone, so the cone below reaches exactly to it.
  GizmosUtil::DrawCircle(position, settings.longShootViewConeDistance, Blue);
  DrawViewCone(position, player.Direction(), settings.longShootViewConeAngle, settings.longShootViewConeDistance,
               Yellow);
  // The two circles bound a ring around the goal, from the least to the greatest distance of the
  // settings.
  GizmosUtil::DrawCircle(player.OpponentGoalPosition(), settings.longShootMinDistance, Blue);
  GizmosUtil::DrawCircle(player.OpponentGoalPosition(), settings.longShootMaxDistance, Blue);
}

void DrawEmptyGoalShootingGizmos(Match& match, FootballPlayer& player) {
  if (!player.HasBall()) return;
  DrawCorridor(player.Position(), MindOf(player).Team().OpponentGoalPosition(),
               base::Deref(match.proxyAiSettings).emptyGoalStripWidth, Green);
}

// --- Defence ---------------------------------------------------------------------------------------------------------

void DrawJockeyGizmos(Match& match, FootballPlayer& player) {
  if (!player.HasBall()) return;
  const ProxyAiSettings& settings = base::Deref(match.proxyAiSettings);
  // Drawn around the player with the ball, not around the one who defends. Circle and cone share
  // one radius, so the cone is a sector of the circle.
  GizmosUtil::DrawCircle(player.Position(), settings.jockeyMaxDistance, Magenta);
  DrawViewCone(player.Position(), player.Direction(), settings.jockeyAngleAreaWidth, settings.jockeyMaxDistance, Green);
}

void DrawJockeyIndicatorGizmos(Match&, FootballPlayer& player) {
  // The counterpart of the area above, seen from the defender: he gets the rings while he is
  // inside the area of the opponent. The designated player of the other team may be without the
  // ball, which is why that is asked first.
  const Player& opponent = MindOf(player).Team().OpponentTeam().DesignatedTeamPossessionPlayer();
  if (!opponent.HasBall() || !BaseMovementBehaviour::IsPlayerInJockeyArea(MindOf(player), opponent)) return;
  GizmosUtil::DrawCircle(player.Position(), 2, Red);
  GizmosUtil::DrawCircle(player.Position(), 2.2f, Red);
}

void InterceptionGizmos(Match&, FootballPlayer& player) {
  const Humanoid& decisions = DecisionsOf(player);
  if (!decisions.IsTrapping()) return;
  GizmosUtil::DrawCircle(player.Position(), 1, WithAlpha(White, 0.5f));
  // There may be no animation yet; then the white circle at his present place stands alone. The
  // blue one is where the animation takes him.
  if (const auto& trap = decisions.CurrentAnimationResult())
    GizmosUtil::DrawCircle(trap->ReachedPosition(), 0.5f, Blue);
}

void DrawHardEnforceDemonstration(Match& match, FootballPlayer& player) {
  // Without a steered move there is nothing to show. With one, the assistant is green, the shooter
  // red, and all others are left unmarked.
  const RiggingScenarioSetup* move = SteeredMove(match);
  if (!move) return;
  if (player.Id() == move->assistantId) return GizmosUtil::DrawCircle(player.Position(), 0.6f, Green);
  if (player.Id() == move->shooterId) GizmosUtil::DrawCircle(player.Position(), 0.6f, Red);
}

}  // namespace

// The titles are what the catalogue knows the drawings by. A drawing for players has to accept the
// match as well, which is why some leave that parameter unnamed.
void AddBallGizmos(Catalogue& catalogue) {
  catalogue.AddMatchGizmo("Pass Option Evaluation", &DrawPassingEvaluationGizmos);
  catalogue.AddPlayerGizmo("Tactical Rating Function", &VisualizePassingTacticalRatingFunction);
  // The one drawing here that names its pass; the others take the catalogue's default.
  catalogue.AddPlayerGizmo("Tactical Rating Values", &VisualizeTacticalRatingValues, Catalogue::Pass::Scene);
  catalogue.AddPlayerGizmo("Ball Retainer Angles", &DrawBallRetainerAngles);
  catalogue.AddPlayerGizmo("Shooting", &DrawShootingGizmos);
  catalogue.AddPlayerGizmo("Shooting - Long Shot", &DrawLongShotGizmos);
  catalogue.AddPlayerGizmo("Empty Goal", &DrawEmptyGoalShootingGizmos);
  catalogue.AddPlayerGizmo("Jockey", &DrawJockeyGizmos);
  catalogue.AddPlayerGizmo("Jockey Indicator", &DrawJockeyIndicatorGizmos);
  catalogue.AddPlayerGizmo("Interception", &InterceptionGizmos);
  catalogue.AddPlayerGizmo("Hard Enforce Demonstration", &DrawHardEnforceDemonstration);
}

}  // namespace football
