#include "tools/steering/SteeringSandboxes.h"

#include <imgui/imgui.h>

#include "football/animation/AnimationEngineResources.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "platform/debug/Widgets.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/AnimationDebugUI.h"
#include "tools/sandboxes/MultiCameras.h"
#include "tools/sandboxes/PanelBehaviour.h"
#include "tools/steering/CommandPanel.h"
#include "tools/steering/DravelFootballerGamepadInputController.h"

namespace football {
namespace {

namespace gui = platform::gui;
using platform::SceneNode;
using platform::Scenes;

constexpr const char* PlayerName = "Footballer";

bool playsPreparedInputs = false;  // in the scenes that load from now on

// A run with the ball, a turn and a shot.
std::vector<DravelTestInputController::PrerecordedInputState> PreparedInputs() {
  const auto run = [](float direction, SpeedCategory speed) {
    return FootballerInputState{.orientation = direction, .speedCategory = speed, .inputDirection = direction};
  };
  FootballerInputState shot = run(90, SpeedCategory::Run);
  shot.isKicking = true;
  shot.kickVelocity = {22, 4, 0};
  return {{0, run(90, SpeedCategory::Jog)},
          {1.5f, run(30, SpeedCategory::Run)},
          {3, run(90, SpeedCategory::Run)},
          {4, shot},
          {5.5f, run(90, SpeedCategory::Stop)}};
}

class SteeringPanel final : public PanelBehaviour {
 public:
  explicit SteeringPanel(DravelFootballerGamepadInputController& steered) : steered(steered) {}

 private:
  void Draw() override {
    const gui::Panel panel("Steering", {.corner = {0, 1}, .width = 420});
    if (!panel) return;
    gui::Label(std::string(DravelFootballerGamepadInputController::Help));
    gui::Note(std::string(MultiCameras::Help));
    ImGui::ProgressBar(steered.KickCharge(), {ImGui::GetContentRegionAvail().x, 0}, "Kick");
    gui::Toggle("Full speed only", steered.discretizeGamePadSpeed);
    gui::SameLine();
    gui::Toggle("Eight directions", steered.discretizeGamePadDirection);
    gui::Toggle("Touches go first", steered.InputController().dontOverrideBallContactWithLocomotion);
    gui::SameLine();
    if (gui::Toggle("Prepared inputs", playsPreparedInputs)) Scenes().LoadLater(Scenes().Active().Path());
    gui::Slider("Seconds until a new wish counts", steered.inputSettleTime, 0, 0.5f);
  }

  DravelFootballerGamepadInputController& steered;
};

SceneNode& BuildSceneWithOnePlayer() {
  match::BuildStadium({});
  match::AddBall();
  auto& runner = Scenes().Create("Runner").AddComponent<RevaziroVivariHostraRunner>();
  runner.startFromTime = 0;
  AnimationEngineResources::I().Equip(runner.config);
  SceneNode& player = Scenes().Create(PlayerName);
  auto& view = player.AddComponent<DravelAnimationControllerView>(match::MatchKits::Of(0, 1).LookOf({1}, 1));
  runner.footballerAnimationControllers = {&view};
  runner.initialPlayerWithTheBall = &view;
  Scenes().Create("Tools").AddComponent<AnimationDebugUI>();
  MultiCameras::Create({.playerName = PlayerName, .fullScreen = MultiCameras::Back, .distance = 30});
  return player;
}

void BuildSteeringScene() {
  SceneNode& player = BuildSceneWithOnePlayer();
  auto& controller = player.AddComponent<DravelFootballerGamepadInputController>();
  if (playsPreparedInputs) controller.debugInputs = PreparedInputs();
  player.AddComponent<SteeringPanel>(controller);
}

void BuildCommandScene() {
  SceneNode& player = BuildSceneWithOnePlayer();
  auto& controller = player.AddComponent<DravelCustomCommandTestController>();
  controller.command.AddEntry(0, {.speed = SpeedCategory::Run, .orientation = 90});
  controller.command.AddEntry(1.5f, {.speed = SpeedCategory::Sprint, .orientation = 0});
  controller.command.AddEntry(3, {.speed = SpeedCategory::Jog, .orientation = -90});
  controller.command.AddEntry(4.5f, {.speed = SpeedCategory::Stop, .orientation = 180});
  controller.command.kickDescriptor = std::make_shared<KickDescriptor>(Vector3{0, 3, 15});
  player.AddComponent<CommandPanel>(controller);
}

void Load(const char* path, void (*build)()) {
  Scenes().Register(path, build);
  Scenes().Load(path);
}

}  // namespace

void LoadSteeringSandbox() { Load("Steering", &BuildSteeringScene); }
void LoadCommandSandbox() { Load("Commands", &BuildCommandScene); }

}  // namespace football
