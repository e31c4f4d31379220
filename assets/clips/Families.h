#pragma once

#include <vector>

#include "assets/clips/ClipTable.h"
#include "assets/clips/Take.h"

// The rows of the table become clips, family by family.
namespace clips {

void MakeLocomotion(std::vector<Clip>& clips);
void MakeBallPlay(std::vector<Clip>& clips);
void MakeActions(std::vector<Clip>& clips);  // tackles, staggers, falls, celebrations, walls
void MakeGoalkeepers(std::vector<Clip>& clips);

// --- What families share ---------------------------------------------------------------------------------------------

// "fwd", "side", "back", as in names of clips.
std::string NameOfDirection(float direction);
// "05": in metres a second, rounded.
std::string NameOfSpeed(football::SpeedCategory speed);
std::string NameOfAngle(float degrees);  // "a090"

Motion MotionOf(football::SpeedCategory speed, float direction = 0, bool withBall = false);

// On the way up from the ground, as seen by the player; the next pose is standing.
FigurePose OnHandsAndKnees();
FigurePose OnOneKnee();

// How somebody stands who waits for nothing.
FigurePose StandingAt(float time, float length);

// Where a clip may be left: nowhere at first, then by any other that begins at the speed that the player has then.
// While he turns, the turn can be bent. Who only goes may also play a ball on the way, where he is as fast as at the
// end.
std::shared_ptr<football::InterruptibilityDataRuntime> FreeFrom(int frame, const Take& take, bool withBall = false,
                                                                bool canPlayOnTheWay = false);
std::shared_ptr<football::InterruptibilityDataRuntime> AlwaysFree();

}  // namespace clips
