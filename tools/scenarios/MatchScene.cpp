/*
 * Puts a match scene together: stadium, ball, a runner with its AI switched on, a dressed and
 * named figure for each player, and a camera node that carries two behaviours. Both behaviours
 * refer to the runner and do nothing while its Match() is null, so they can be attached before
 * there is a match. LoadMatchScene registers the building under the scene's name, loads it and
 * then looks up the runner that was left in the scene.
 */
#include "tools/scenarios/MatchScene.h"

#include "football/animation/AnimationEngineResources.h"
#include "football/match/FootballMath.h"
#include "football/views/DravelAnimationControllerView.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "match/scene/PlayerJersey.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "platform/frame/FrameTime.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

using platform::SceneNode;
using platform::Scenes;

constexpr std::string_view ScenePath = "Match";
// Indexed by the player's id in the match. A list that is too short would still compile and leave
// null names at its end.
constexpr const char* Names[PlayersInMatch] = {
    "Adler", "Basso",  "Cortez", "Dahl",   "Engel",  "Farina", "Gomes", "Holm", "Ivers",  "Jarosz", "Keita",
    "Lindt", "Moreau", "Nkosi",  "Okafor", "Petrov", "Quiroz", "Rossi", "Sato", "Toledo", "Urban",  "Vidal"};

// Keeps the ball in sight and whoever is nearest to it. Where few play, it comes nearer. The mouse's wheel does so too.
class MatchCamera final : public platform::Behaviour {
 public:
  explicit MatchCamera(const RevaziroVivariHostraRunner& runner) : runner(runner) {}

 private:
  static constexpr float FollowSpeed = 3;     // the larger, the sooner it is there
  static constexpr float NearestStand = -39;  // the people in it would hide the match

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

    // Within 25 of the ball the nearest player shares the view with it, at the midpoint; farther
    // off he gets it alone. With no player counted, nearest is still the ball.
    const Vector3 target = PitchDescription::ClampToPitch(distance < 25 ? (ball + nearest) / 2 : nearest);
    standOff = std::clamp(standOff * std::pow(0.9f, platform::Input().Wheel().y), 0.3f, 4.0f);
    // The exponential makes the approach independent of the frame rate: a frame of 1/60 s covers 1
    // - exp(-0.05), about 0.049 of the way, and two frames of half that length cover the same.
    const float share = 1 - std::exp(-FollowSpeed * platform::Time().Delta());
    focus = focus ? *focus + (target - *focus) * share : target;
    // Before the stand it rises instead of going back.
    const Vector3 wanted = Vector3{0, 10, -17} * (active > 4 ? standOff : standOff * 0.6f);
    // The distance to the focus stays the same while the way back is cut short. With standOff 1
    // and focus z -30, back is -9 instead of -17, and the height grows from 10 to sqrt(389 - 81),
    // about 17.5.
    const float back = std::max(wanted.z, NearestStand - focus->z);
    Node().SetPosition(*focus + Vector3{0, std::sqrt(Dot(wanted, wanted) - back * back), back});
    Node().LookAt(*focus);
  }

  const RevaziroVivariHostraRunner& runner;
  std::optional<Vector3> focus;
  float standOff = 1;
};

// Lets the stands see the goals of a match.
class GoalWatcher final : public platform::Behaviour {
 public:
  GoalWatcher(const RevaziroVivariHostraRunner& runner, match::Stadium& stadium) : runner(runner), stadium(stadium) {}

 private:
  void OnUpdate() override {
    // The match is tested first, so listens only turns true once there is a hub to subscribe to,
    // and the handler is added once.
    if (!runner.Match() || std::exchange(listens, true)) return;
    runner.Match()->MatchContext().eventHub->OnBallEvent += [this](const BallEvent& event) {
      if (event.eventType == BallEventType::GoalScored) stadium.OnGoalScored();
    };
  }

  const RevaziroVivariHostraRunner& runner;
  match::Stadium& stadium;
  bool listens = false;
};

}  // namespace

RevaziroVivariHostraRunner& BuildMatchScene(const match::StadiumLook& look) {
  match::Stadium& stadium = match::BuildStadium(look);
  match::AddBall();

  auto& runner = Scenes().Create("Runner").AddComponent<RevaziroVivariHostraRunner>();
  runner.useAISystem = true;
  runner.startFromTime = 0;
  AnimationEngineResources::I().Equip(runner.config);
  const auto kits = match::MatchKits::Of(0, 1);
  const auto studio = match::PlayerJersey::CreateRenderingContext(nullptr, nullptr);
  for (int32_t id = 0; id < PlayersInMatch; ++id) {
    // Ids rise through the loop, so both lists hold their views in the order of the ids.
    auto& views =
        PlayerId{id}.IsGoalkeeper() ? runner.goalkeeperAnimationControllers : runner.footballerAnimationControllers;
    const PlayerLook look = kits.LookOf({id}, id);
    SceneNode& node = Scenes().Create("Player");
    auto& view = node.AddComponent<DravelAnimationControllerView>(look);
    views.emplace_back(&view);
    auto& jersey = node.AddComponent<match::PlayerJersey>();
    jersey.body = &view.Model().Body();
    jersey.inkColor = match::InkOn(look);
    jersey.GenerateTexture(studio, Names[id], std::to_string(PlayerId{id}.PlayerIdInTeam() + 1), nullptr, nullptr,
                           nullptr);
  }

  SceneNode& camera = Scenes().Create("Camera");
  camera.SetTag("MainCamera");
  camera.AddComponent<platform::Camera>().fieldOfView = 40;
  camera.AddComponent<MatchCamera>(runner);
  camera.AddComponent<GoalWatcher>(runner, stadium);
  return runner;
}

void StopFollowingTheBall(SceneNode& camera) {
  // Only the following ends. The GoalWatcher on the same node stays, and a node without a
  // MatchCamera is left as it is.
  if (auto* follower = camera.GetComponent<MatchCamera>()) follower->Destroy();
}

RevaziroVivariHostraRunner& LoadMatchScene(const match::StadiumLook& look) {
  // The look is copied, because the registered function can be run after the caller's reference is
  // gone.
  Scenes().Register(std::string(ScenePath), [look] { BuildMatchScene(look); });
  Scenes().Load(ScenePath);
  return base::Deref(Scenes().First<RevaziroVivariHostraRunner>());
}

}  // namespace football
