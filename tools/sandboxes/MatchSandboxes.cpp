#include "tools/sandboxes/MatchSandboxes.h"

#include "football/ball/BallControllerView.h"
#include "football/views/DiagnosticSystemsHolder.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/AnimationDebugUI.h"
#include "tools/sandboxes/CameraMouseController.h"
#include "tools/sandboxes/PerformanceMenuUI.h"
#include "tools/sandboxes/ScenarioDebugUI.h"
#include "tools/sandboxes/SeedController.h"
#include "tools/scenarios/MatchScene.h"

namespace football {
namespace {

using platform::SceneNode;
using platform::Scenes;

// Two AI teams, with the tools that every such scene has.
RevaziroVivariHostraRunner& BuildSandbox() {
  RevaziroVivariHostraRunner& runner = BuildMatchScene();
  SceneNode& tools = Scenes().Create("Tools");
  tools.AddComponent<AnimationDebugUI>();
  Scenes().Create("Seeds").AddComponent<SeedController>();
  runner.config.randomSeed = base::Deref(SeedController::Instance()).seed;

  SceneNode& camera = base::Deref(Scenes().Find("Camera"));
  StopFollowingTheBall(camera);
  camera.SetPosition({0, 12, -20});
  camera.LookAt({});
  auto& mouse = camera.AddComponent<CameraMouseController>();
  mouse.camera = camera.GetComponent<platform::Camera>();
  mouse.LockOnto(*mouse.camera, &base::Deref(Scenes().First<BallControllerView>()).Node());
  mouse.lockedDist = 22;
  return runner;
}

void Load(const char* path, void (*build)()) {
  Scenes().Register(path, build);
  Scenes().Load(path);
}

}  // namespace

void LoadMatchSandbox() {
  Load("RevaziroVivariDravelDididizudAI", [] { BuildSandbox(); });
}

void LoadScenarioSandbox() {
  Load("Scenarios", [] {
    BuildSandbox().deploymentProvider = ScenarioDebugUI::ChosenDeployment();
    Scenes().Find("Tools")->AddComponent<ScenarioDebugUI>();
  });
}

void LoadPerformanceSandbox() {
  Load("Performance", [] {
    Scenes().Create("Diagnostics").AddComponent<DiagnosticSystemsHolder>();
    BuildSandbox();
    Scenes().Find("Tools")->AddComponent<PerformanceMenuUI>();
  });
}

}  // namespace football
