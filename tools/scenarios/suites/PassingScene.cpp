/*
 * Places the players and the ball for passing scenes and hands back a builder that callers can
 * still extend. Both public scenes end in Scene, which puts 9 and 8 on the left team and gives 9
 * the ball; they differ in how they work out the ball's position and the passer's orientation.
 */
#include "tools/scenarios/suites/PassingScene.h"

#include "football/match/FootballMath.h"
#include "tools/scenarios/IntegrationTestUtil.h"

namespace football {
namespace {

DeploymentPosition Abs(Vector2 point) { return DeploymentPosition::Abs(point.x, point.y); }

TestBuilder Scene(const ScriptedAttacker& passer, const ScriptedAttacker& receiver, Vector2 ball) {
  auto builder = TestBuilder::CreateBuilder();
  builder.SetBallPosition(Abs(ball));
  AddAttacker(builder, 9, passer, true);
  AddAttacker(builder, 8, receiver);
  return builder;
}

}  // namespace

TestBuilder PassingScene(const ScriptedAttacker& passer, const ScriptedAttacker& receiver) {
  // The ball's direction is fixed along positive x and doesn't follow the passer's orientation, so
  // he may start looking elsewhere.
  return Scene(passer, receiver, GetBallPosition(passer.position, Vector2{1, 0}));
}

TestBuilder PassingSceneFacingReceiver(const ScriptedAttacker& passer, const ScriptedAttacker& receiver) {
  // The two have to stand apart, or there is no direction to look in. A receiver 10 metres along x
  // gives an orientation of 90.
  const Vector2 way = receiver.position - passer.position;
  const float orientation = GFUtil::ConvertDirectionToOrientation({way.x, 0, way.y});
  return Scene({passer.position, orientation, passer.script}, receiver,
               GetBallPosition(passer.position, orientation, true));
}

void AddAttacker(TestBuilder& builder, int32_t id, const ScriptedAttacker& attacker, bool hasBall) {
  // Team 0 is the left one and 1 the right one.
  builder.AddPlayerToLeftTeam(id, Abs(attacker.position), e_PlayerRole::CF, hasBall, attacker.orientation)
      .ScriptBegin(0, id)
      .Inject(attacker.script)
      .ScriptEnd();
}

// Opponents look at -90, towards the left goal.
void AddOpponent(TestBuilder& builder, int32_t id, Vector2 position, e_PlayerRole role, const AIOption& script) {
  builder.AddPlayerToRightTeam(id, Abs(position), role, false, -90).ScriptBegin(1, id).Inject(script).ScriptEnd();
}

}  // namespace football
