/*
 * Holds the table of all developers' scenes and the small loaders that some rows need. Asking for
 * the table loads nothing: a caller picks a row and calls its function, which registers and loads
 * the scene.
 */
#include "tools/sandboxes/Sandboxes.h"

#include "platform/scene/Scenes.h"
#include "tools/animationtests/DravelTestPanel.h"
#include "tools/blends/VisualVerificationUIHandlers.h"
#include "tools/sandboxes/ControlsSandbox.h"
#include "tools/sandboxes/KitEditor.h"
#include "tools/sandboxes/MatchSandboxes.h"
#include "tools/sandboxes/PhysicsSandboxes.h"
#include "tools/stats/StatsEditor.h"
#include "tools/steering/SteeringSandboxes.h"

namespace football {
namespace {

// The table stores plain pointers to functions without parameters or result, and this wrapper has
// exactly that type.
void LoadAnimationSandbox() { DravelTestPanel::Load(); }

// Registers the builder first, because loading finds it by the path.
void LoadKitSandbox() {
  platform::Scenes().Register("Kits", &KitEditor::Build);
  platform::Scenes().Load("Kits");
}

}  // namespace

// The span only points at the rows. They are static, so it stays valid after the return; with a
// local array it would dangle. The rows are sorted by name, and a new one should keep that order.
// A row that ends with false has showsOverlays off, the others take the default of true.
std::span<const Sandbox> AllSandboxes() {
  static constexpr Sandbox Sandboxes[] = {
      {"animations", "players do what a time line tells them, with other parameters on request", &LoadAnimationSandbox},
      {"ball", "a ball flies with any velocity, spin and physics", &LoadBallSandbox},
      {"blends", "one clip after the other, at any time, and how the ball is met", &VisualVerificationUIHandlers::Load},
      {"boxes", "whether two boxes collide, as players do", &LoadBoxSandbox},
      {"cameras", "a match as users see it, attacking and defending", &LoadCameraSandbox},
      {"commands", "a footballer carries out a command that is written by hand", &LoadCommandSandbox},
      {"controls", "the UI's controls, drawn by the game's renderer or by others", &tools::LoadControlsSandbox, false},
      {"goalkeeper", "he dives as he is told, or saves a shot at any place", &LoadGoalkeeperSandbox},
      {"kits", "what is printed on a kit, and where", &LoadKitSandbox},
      {"match", "AI teams play from one seed after the other", &LoadMatchSandbox},
      {"performance", "switches of the engine, and how fast it is with them", &LoadPerformanceSandbox},
      {"recorded", "a ball repeats how a kick would fly, faster or slower", &LoadRecordedKickSandbox},
      {"scenarios", "how highlights begin, played by AI teams", &LoadScenarioSandbox},
      {"shots", "shots as players solve them, and how exact they are", &LoadShootingSandbox},
      {"stats", "a table of what the players of two teams can do", &tools::StatsEditor::Load, false},
      {"steered", "the game leads its scenes to a goal that it has chosen", &LoadSteeredSandbox},
      {"steering", "a footballer and a ball, steered by keys or a game pad", &LoadSteeringSandbox},
      {"tackling", "from how far players tackle, and a table of how they do", &LoadTacklingSandbox},
  };
  return Sandboxes;
}

}  // namespace football
