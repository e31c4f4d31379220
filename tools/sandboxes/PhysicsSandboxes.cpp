/*
 * Builds five small scenes for trying out the goalkeeper, the ball and collisions. Each public
 * function passes a path and a builder to Load, and the builder puts together the stadium, the
 * tested objects, the cameras and the tools. The goalkeeper scene runs a whole match through a
 * runner. Three others hand a ball's node to a test component, whose ball then also gives the
 * tools their time.
 */
#include "tools/sandboxes/PhysicsSandboxes.h"

#include "football/ai/AIAssets.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/ball/BallControllerView.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/AnimationDebugUI.h"
#include "tools/sandboxes/BallPhysicsTestControllers.h"
#include "tools/sandboxes/Box3CollisionTest.h"
#include "tools/sandboxes/CameraMouseController.h"
#include "tools/sandboxes/DravelGoalkeeperTestController.h"
#include "tools/sandboxes/MultiCameras.h"
#include "tools/sandboxes/ShootingTestController.h"

namespace football {
namespace {

using platform::SceneNode;
using platform::Scenes;

// The builder has to be known under its path before that path can be loaded. SeedController and
// ScenarioDebugUI reload a scene by its path alone.
void Load(const char* path, void (*build)()) {
  Scenes().Register(path, build);
  Scenes().Load(path);
}

platform::Camera& AddCamera(Vector3 position, Vector3 target) {
  SceneNode& node = Scenes().Create("Camera");
  node.SetTag("MainCamera");
  node.SetPosition(position);
  node.LookAt(target);
  auto& camera = node.AddComponent<platform::Camera>();
  camera.fieldOfView = 40;
  return camera;
}

// One that the mouse moves.
void AddFreeCamera(Vector3 position, Vector3 target) {
  platform::Camera& camera = AddCamera(position, target);
  camera.Node().AddComponent<CameraMouseController>().camera = &camera;
}

// The lambda keeps a reference, so the ball must live as long as the tools ask for its time. Pass
// a ball that a component of the same scene owns, never a temporary one.
void AddTimeControls(const LooseBall& ball) {
  auto& controls = Scenes().Create("Tools").AddComponent<AnimationDebugUI>();
  controls.resetSceneOnSpace = false;
  controls.simulationTime = [&ball] { return ball.FlightTime(); };
}

// --- The goalkeeper --------------------------------------------------------------------------------------------------

constexpr const char* GoalkeeperName = "Goalkeeper";

// Alone before the left goal. A match can't do without a field player, who stands outside.
class GoalkeeperDeploymentProvider final : public PitchDeploymentProvider {
 public:
  // Starts with everybody disabled and then gives a place to player 0 alone. With the goal line at
  // x = -52.5, he stands half a metre before it.
  PitchDeploymentData BuildDeploymentData(FootballMatchContext&) override {
    PitchDeploymentData data = PitchDeploymentData::GetAllDisabledDeploymentData();
    data.actionType = FootballActionType::Scenario;
    data.players[PlayerId{0}] = {.initialPosition = DeploymentPosition::Abs({-52, 0, 0}), .initialOrientation = 90};
    return data;
  }
};

DravelAnimationControllerView& AddPlayer(const char* name, PlayerId id) {
  return Scenes().Create(name).AddComponent<DravelAnimationControllerView>(match::MatchKits::Of(0, 1).LookOf(id, 1));
}

// The runner makes its match in its first frame, so its config, deployment and players must all be
// set while the scene is built.
void BuildGoalkeeperScene() {
  match::BuildStadium({});
  match::AddBall();
  auto& runner = Scenes().Create("Runner").AddComponent<RevaziroVivariHostraRunner>();
  runner.startFromTime = 0;
  AnimationEngineResources::I().Equip(runner.config);
  runner.deploymentProvider = std::make_shared<GoalkeeperDeploymentProvider>();
  // Id 0 must stay the one that the deployment provider places. The node's name is shared with the
  // cameras below, which are told by name whom to show.
  auto& goalkeeper = AddPlayer(GoalkeeperName, {0});
  runner.goalkeeperAnimationControllers = {&goalkeeper};
  auto& outside = AddPlayer("Nobody", {1});
  runner.footballerAnimationControllers = {&outside};
  // Switched off only after the runner has him: he fills the place of a field player without being
  // seen.
  outside.Node().SetActive(false);

  goalkeeper.Node().AddComponent<DravelGoalkeeperTestController>();
  Scenes().Create("Tools").AddComponent<AnimationDebugUI>().resetSceneOnSpace = false;
  MultiCameras::Create({.playerName = GoalkeeperName, .fullScreen = MultiCameras::Left, .distance = 22});
}

// --- Balls without a match -------------------------------------------------------------------------------------------

void BuildBallScene() {
  match::BuildStadium({});
  auto& test = Scenes().Create("Test").AddComponent<BallPhysicsTestController>(match::AddBall().Node());
  test.mainCam = &AddCamera({2, 5, -16}, {});
  AddTimeControls(test.Ball());
}

void BuildRecordedKickScene() {
  match::BuildStadium({});
  auto& test = Scenes().Create("Test").AddComponent<PrecalculatedBallPhysicsTestController>(match::AddBall().Node());
  test.mainCam = &AddCamera({0, 7, -24}, {});
  AddTimeControls(test.Ball());
}

void BuildShootingScene() {
  match::BuildStadium({});
  const auto& test = Scenes().Create("Test").AddComponent<ShootingTestController>(
      match::AddBall().Node(), AIAssets::I().DefaultProxyAiSettings());
  AddTimeControls(test.Ball());
  // Stands behind the default origin of the shots at x = 35 and looks towards the right goal at x
  // = 52.5.
  AddFreeCamera({26, 4, 11}, {48, 1, 1});
}

void BuildBoxScene() {
  match::BuildStadium({});
  Scenes().Create("Test").AddComponent<Box3CollisionTest>();
  AddFreeCamera({1, 3.5f, -9}, {0, 1, 0});
}

}  // namespace

void LoadGoalkeeperSandbox() { Load("Goalkeeper", &BuildGoalkeeperScene); }
void LoadBallSandbox() { Load("Ball", &BuildBallScene); }
void LoadRecordedKickSandbox() { Load("RecordedKick", &BuildRecordedKickScene); }
void LoadShootingSandbox() { Load("Shooting", &BuildShootingScene); }
void LoadBoxSandbox() { Load("Boxes", &BuildBoxScene); }

}  // namespace football
