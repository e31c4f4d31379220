#pragma once

#include "tools/scenarios/TestBuilder.h"

// How situations of passing play begin.
namespace football {

// One of the left team, who does what his script says and then stands still.
struct ScriptedAttacker {
  Vector2 position;       // x and z, in metres
  float orientation = 0;  // 90 looks at the right goal
  AIOption script = {};
};

// Number 9 has the ball on the side of the right goal, and 8 is there to receive it.
TestBuilder PassingScene(const ScriptedAttacker& passer, const ScriptedAttacker& receiver);

// Number 9 looks at the receiver, with the ball between them, a step ahead. His own orientation doesn't count.
TestBuilder PassingSceneFacingReceiver(const ScriptedAttacker& passer, const ScriptedAttacker& receiver);

void AddAttacker(TestBuilder& builder, int32_t id, const ScriptedAttacker& attacker, bool hasBall = false);
void AddOpponent(TestBuilder& builder, int32_t id, Vector2 position, e_PlayerRole role, const AIOption& script);

}  // namespace football
