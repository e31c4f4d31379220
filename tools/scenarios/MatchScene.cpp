#include "tools/scenarios/MatchScene.h"

#include "football/animation/AnimationEngineResources.h"
#include "football/ball/GoalColliders.h"
#include "football/match/FootballMath.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/GoalNet.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "platform/frame/FrameTime.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

using platform::SceneNode;
using platform::Scenes;

constexpr std::string_view ScenePath = "Match";
constexpr base::Color White = {0.95f, 0.95f, 0.95f, 1};
constexpr base::Color Surroundings = {0.2f, 0.39f, 0.2f, 1};
constexpr base::Color DarkGrass = {0.24f, 0.47f, 0.22f, 1};
constexpr base::Color LightGrass = {0.29f, 0.54f, 0.26f, 1};

SceneNode& AddShape(std::string name, std::shared_ptr<platform::Mesh> mesh, std::string_view shader, base::Color color,
                    Vector3 position, Vector3 scale) {
  auto material = std::make_shared<platform::Material>(platform::Shader::Find(std::string(shader)));
  material->SetColor(color);
  SceneNode& node = Scenes().Create(std::move(name));
  node.AddComponent<platform::MeshRenderer>(std::move(mesh), std::move(material));
  node.SetPosition(position);
  node.SetLocalScale(scale);
  return node;
}

void AddGrass(const PitchDescription& pitch) {
  constexpr int32_t Stripes = 20;
  constexpr float Margin = 5;
  const auto cube = platform::MakeCube();
  const float width = (pitch.sizeX + 2 * Margin) / float(Stripes);
  for (int32_t i = 0; i < Stripes; ++i)
    AddShape("Grass", cube, "Shaders/Lit.shader", i % 2 ? DarkGrass : LightGrass,
             {(float(i) + 0.5f) * width - pitch.HalfSizeX() - Margin, -0.05f, 0},
             {width, 0.1f, pitch.sizeZ + 2 * Margin});
  AddShape("Surroundings", cube, "Shaders/Lit.shader", Surroundings, {0, -0.1f, 0},
           {3 * pitch.sizeX, 0.1f, 3 * pitch.sizeZ});
}

void AddLines(const PitchDescription& pitch) {
  constexpr float Width = 0.12f;
  const auto cube = platform::MakeCube();
  const auto line = [&](Vector3 from, Vector3 to) {
    const Vector3 way = to - from;
    SceneNode& node = AddShape("Line", cube, "Shaders/Lit.shader", White, (from + to) / 2 + Vector3{0, 0.005f, 0},
                               {Width, 0.01f, way.Length() + Width / 2});
    node.SetRotation(Quaternion::Euler(0, GFUtil::ConvertDirectionToOrientation(way), 0));
  };
  const auto rectangle = [&](float x1, float x2, float halfWidth) {
    line({x1, 0, -halfWidth}, {x1, 0, halfWidth});
    line({x2, 0, -halfWidth}, {x2, 0, halfWidth});
    line({x1, 0, -halfWidth}, {x2, 0, -halfWidth});
    line({x1, 0, halfWidth}, {x2, 0, halfWidth});
  };
  rectangle(-pitch.HalfSizeX(), 0, pitch.HalfSizeZ());
  rectangle(0, pitch.HalfSizeX(), pitch.HalfSizeZ());
  for (const float side : {-1.0f, 1.0f}) {
    rectangle(side * pitch.HalfSizeX(), side * (pitch.HalfSizeX() - 16.5f), 20.16f);
    rectangle(side * pitch.HalfSizeX(), side * (pitch.HalfSizeX() - 5.5f), 9.16f);
  }
  constexpr int32_t Corners = 48;
  const auto onCircle = [](int32_t i) {
    return GFUtil::ConvertOrientationToDirection(360.0f / float(Corners) * float(i)) * 9.15f;
  };
  for (int32_t i = 0; i < Corners; ++i) line(onCircle(i), onCircle(i + 1));
}

// What the ball runs into, as it does in matches without a scene.
void AddGoal(const PitchDescription& pitch, bool leftSideOfPitch) {
  const GoalFrame frame = GoalFrame::Of(pitch, leftSideOfPitch);
  const auto cube = platform::MakeCube();
  const auto post = [&](std::string name, Vector3 from, Vector3 to) {
    constexpr float Width = 2 * GoalPostRadius;
    SceneNode& node = AddShape(std::move(name), cube, "Shaders/Lit.shader", White, (from + to) / 2,
                               {Width, Distance(from, to), Width});
    node.SetRotation(Quaternion::FromTo(base::Up, to - from));
    node.AddComponent<PhysicalCapsuleColliderView>().elasticity = GoalPostElasticity;
  };
  post("Left post", frame.left, frame.left + frame.up);
  post("Right post", frame.right, frame.right + frame.up);
  post("Crossbar", frame.left + frame.up, frame.right + frame.up);
  AddGoalNet(pitch, leftSideOfPitch);
}

PlayerLook LookOf(PlayerId player) {
  PlayerLook look = {.number = player.PlayerIdInTeam() + 1, .hasGloves = player.IsGoalkeeper()};
  if (player.TeamId() == 1) look.shirt = {0.12f, 0.3f, 0.75f, 1};
  if (player.IsGoalkeeper()) look.shirt = {0.9f, 0.75f, 0.15f, 1};
  look.sleeves = look.socks = look.shirt;
  return look;
}

// Keeps the ball in sight and whoever is nearest to it. Where few play, it comes nearer.
class MatchCamera final : public platform::Behaviour {
 public:
  explicit MatchCamera(const RevaziroVivariHostraRunner& runner) : runner(runner) {}

 private:
  static constexpr float FollowSpeed = 3;  // the larger, the sooner it is there

  void OnUpdate() override {
    if (!runner.Match()) return;
    const FootballMatchContext& match = runner.Match()->MatchContext();
    const Vector3 ball = Get2D(match.ballController->GetPosition());
    Vector3 nearest = ball;
    float distance = std::numeric_limits<float>::max();
    int32_t active = 0;
    for (size_t i = 0; i < match.playerMotions.position.size(); ++i) {
      const Vector3 player = match.playerMotions.position[i];
      if (!match.playerMotions.isActive[i] || player.y > 50) continue;
      ++active;
      if (const float toBall = Distance(player, ball); toBall < distance) {
        distance = toBall;
        nearest = player;
      }
    }

    const Vector3 target = distance < 25 ? (ball + nearest) / 2 : nearest;
    const float share = 1 - std::exp(-FollowSpeed * platform::Time().Delta());
    focus = focus ? *focus + (target - *focus) * share : target;
    Node().SetPosition(*focus + Vector3{0, 10, -17} * (active > 4 ? 1.0f : 0.6f));
    Node().LookAt(*focus);
  }

  const RevaziroVivariHostraRunner& runner;
  std::optional<Vector3> focus;
};

void BuildScene() {
  platform::SetGlobalVector("custom_LightPosition0", {-0.4f, 0.8f, -0.45f, 0});
  platform::SetGlobalVector("custom_LightColor0", {0.75f, 0.74f, 0.7f, 1});
  const PitchDescription pitch;
  AddGrass(pitch);
  AddLines(pitch);
  AddGoal(pitch, true);
  AddGoal(pitch, false);
  AddShape("Ball", platform::MakeSphere(), "Shaders/Lit.shader", White, {}, {0.22f, 0.22f, 0.22f})
      .AddComponent<BallControllerView>();

  auto& runner = Scenes().Create("Runner").AddComponent<RevaziroVivariHostraRunner>();
  runner.useAISystem = true;
  runner.startFromTime = 0;
  AnimationEngineResources::I().Equip(runner.config);
  const auto mesh = MakePlayerMesh();
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    auto& views =
        PlayerId{id}.IsGoalkeeper() ? runner.goalkeeperAnimationControllers : runner.footballerAnimationControllers;
    auto& view = Scenes().Create("Player").AddComponent<DravelAnimationControllerView>(mesh, LookOf({id}));
    views.emplace_back(&view);
  }

  SceneNode& camera = Scenes().Create("Camera");
  camera.AddComponent<platform::Camera>().fieldOfView = 40;
  camera.AddComponent<MatchCamera>(runner);
}

}  // namespace

RevaziroVivariHostraRunner& LoadMatchScene() {
  if (!Scenes().IsRegistered(ScenePath)) Scenes().Register(std::string(ScenePath), BuildScene);
  Scenes().Load(ScenePath);
  return base::Deref(Scenes().First<RevaziroVivariHostraRunner>());
}

}  // namespace football
