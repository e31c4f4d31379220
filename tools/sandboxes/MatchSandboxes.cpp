/*
 * Registers and loads the sandbox scenes, which are built in layers. BuildMatch sets up the match,
 * its seed and its switches; BuildSandbox adds the flying camera and movable stands; each Load
 * function then adds its own tools or changes the runner's config. The layers find each other's
 * nodes by name, so "Camera" and "Tools" have to exist before a later step asks for them.
 */
#include "tools/sandboxes/MatchSandboxes.h"

#include "football/ai/AIAssets.h"
#include "football/ball/BallControllerView.h"
#include "football/views/DiagnosticSystemsHolder.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/debug/Gizmos.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/AnimationDebugUI.h"
#include "tools/sandboxes/CameraDebugger.h"
#include "tools/sandboxes/CameraMouseController.h"
#include "tools/sandboxes/NewTacklingDebugger.h"
#include "tools/sandboxes/PerformanceMenuUI.h"
#include "tools/sandboxes/ScenarioDebugUI.h"
#include "tools/sandboxes/SeedController.h"
#include "tools/sandboxes/SimulationDebugUI.h"
#include "tools/sandboxes/TacklingTables.h"
#include "tools/sandboxes/ToggleChildren.h"
#include "tools/scenarios/MatchScene.h"

namespace football {
namespace {

using platform::SceneNode;
using platform::Scenes;

// Where the camera flies, stands and people may be in its way.
void LetStandsGo() {
  SceneNode& stadium = base::Deref(Scenes().Find("Stadium"));
  SceneNode& surroundings = Scenes().Create("Surroundings", &stadium);
  // The parts get a parent of their own so that one key can switch them together without touching
  // the rest of the stadium. A name that the stadium doesn't have is passed over.
  for (const char* name : {"Stands", "Boards", "Crowd", "Flags"})
    if (SceneNode* const part = stadium.Find(name)) part->SetParent(&surroundings);
  surroundings.AddComponent<ToggleChildren>().key = platform::KeyCode::H;
}

// Two AI teams, with the tools that every such scene has. The camera is left to others.
RevaziroVivariHostraRunner& BuildMatch() {
  RevaziroVivariHostraRunner& runner = BuildMatchScene();
  Scenes().Create("Tools").AddComponent<AnimationDebugUI>();
  Scenes().Create("Seeds").AddComponent<SeedController>();
  // The seed comes from the controller added just above, so these two lines can't change places.
  runner.config.randomSeed = base::Deref(SeedController::Instance()).seed;
  runner.config.switches = PerformanceMenuUI::Switches();
  // The camera must stop following the ball here, or it would compete with the controller that a
  // sandbox adds later.
  StopFollowingTheBall(base::Deref(Scenes().Find("Camera")));
  return runner;
}

// The same with a camera that flies.
RevaziroVivariHostraRunner& BuildSandbox() {
  RevaziroVivariHostraRunner& runner = BuildMatch();
  SceneNode& camera = *Scenes().Find("Camera");
  camera.SetPosition({0, 12, -20});
  camera.LookAt({});
  auto& mouse = camera.AddComponent<CameraMouseController>();
  mouse.camera = camera.GetComponent<platform::Camera>();
  // The camera is locked onto the ball's node, so the match scene with its ball view has to be
  // built by now.
  mouse.LockOnto(*mouse.camera, &base::Deref(Scenes().First<BallControllerView>()).Node());
  mouse.lockedDist = 22;
  LetStandsGo();
  return runner;
}

// The builder is a plain function pointer, so the lambdas passed here can't capture anything. What
// has to outlast a scene comes from static state such as PerformanceMenuUI::Switches().
void Load(const char* path, void (*build)()) {
  Scenes().Register(path, build);
  Scenes().Load(path);
}

}  // namespace

void LoadMatchSandbox() {
  Load("RevaziroVivariDravelDididizudAI", [] { BuildSandbox(); });
}

void LoadCameraSandbox() {
  Load("Cameras", [] {
    BuildMatch();
    Scenes().Find("Camera")->AddComponent<CameraDebugger>();
  });
}

void LoadTacklingSandbox() {
  Load("Tackling", [] {
    RevaziroVivariHostraRunner& runner = BuildSandbox();
    // Both teams point to the same difficulty object, so a value tuned there counts for both at
    // once.
    runner.config.humanTeamAIDifficulty = runner.config.aITeamAIDifficulty = &TunedTackling::Instance().difficulty;
    SceneNode& tools = *Scenes().Find("Tools");
    tools.AddComponent<TacklingTables>();
    tools.AddComponent<SimulationDebugUI>();
    // The players come from BuildSandbox, so this loop has to run after it to reach them.
    for (auto* player : Scenes().All<DravelAnimationControllerView>())
      player->Node().AddComponent<NewTacklingDebugger>();
    platform::DebugGizmos().SetOn(true);
  });
}

void LoadScenarioSandbox() {
  Load("Scenarios", [] {
    BuildSandbox().deploymentProvider = ScenarioDebugUI::ChosenDeployment();
    Scenes().Find("Tools")->AddComponent<ScenarioDebugUI>();
  });
}

void LoadSteeredSandbox() {
  Load("Steered", [] { BuildSandbox().config.proxyAiSettings = &AIAssets::I().RiggingProxyAiSettings(); });
}

void LoadPerformanceSandbox() {
  Load("Performance", [] {
    // The holder is created ahead of the match, so it can already be found while the match scene
    // is built.
    Scenes().Create("Diagnostics").AddComponent<DiagnosticSystemsHolder>();
    BuildSandbox();
    Scenes().Find("Tools")->AddComponent<PerformanceMenuUI>();
  });
}

}  // namespace football
