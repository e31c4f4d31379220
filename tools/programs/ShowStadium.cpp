// Takes a picture of a match as its cameras see it, and tells what it costs to draw.

#include <cstdio>
#include <ctime>
#include <map>

#include "base/Program.h"
#include "football/match/FootballMath.h"
#include "football/views/RevaziroVivariHostraRunner.h"
#include "match/scene/CameraPlaces.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "tools/scenarios/MatchScene.h"

namespace {

using namespace football;

constexpr const char* Help =
    "show_stadium FILE.png CAMERA SEED SECOND [evening] [circles|squares]\n"
    "  --size WxH   of the picture, 1280x720 if not given\n"
    "\n"
    "Cameras: tv, close, and those of match/scene/CameraPlaces.h, such as ShootingCam.\n";

struct Situation {
  Vector3 ball;
  Vector3 player;  // nearest to it
  Vector3 goal;    // that is attacked
};

Situation Look(const FootballMatchContext& match) {
  Situation now = {.ball = match.ballController->GetPosition()};
  float nearest = 1000;
  for (size_t i = 0; i < match.playerMotions.position.size(); ++i) {
    const float distance = Distance(match.playerMotions.position[i], Get2D(now.ball));
    if (!match.playerMotions.isActive[i] || distance >= nearest) continue;
    nearest = distance;
    now.player = match.playerMotions.position[i];
  }
  now.goal = PitchDescription().GetGoalPosition(now.ball.x < 0);
  return now;
}

match::CameraPlace PlaceOf(const std::string& camera, const Situation& now) {
  const Vector3 ball = Get2D(now.ball), toGoal = (now.goal - ball).Normalized();
  const Vector3 aside = {-toGoal.z, 0, toGoal.x};
  if (camera == "tv") return {{ball.x * 0.8f, 16, -46}, ball + base::Up, 26};
  if (camera == "close")
    return {now.player + toGoal * 3.2f + aside * 1.6f + base::Up * 1.5f, now.player + base::Up * 1.05f, 38};
  return match::PlaceOfCamera(camera, {now.ball, now.goal});
}

// Of the processor, whatever else the machine does.
class Effort {
 public:
  ~Effort() { std::printf("%4.0f ms to %s\n", 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC, what); }
  explicit Effort(const char* what) : what(what) {}

 private:
  const char* const what;
  const std::clock_t start = std::clock();
};

int Main(base::Arguments& arguments) {
  const auto [width, height] = arguments.TakeSize("--size", {1280, 720});
  match::StadiumLook look;
  if (arguments.Take("evening")) look.daytime = match::Daytime::Evening;
  if (arguments.Take("circles")) look.pattern = match::PitchPattern::Circles;
  if (arguments.Take("squares")) look.pattern = match::PitchPattern::Squares;
  const std::string file = arguments.Next("FILE.png");
  const std::string camera = arguments.Next("CAMERA");
  const auto seed = arguments.NextNumber<int32_t>("SEED");
  const auto second = arguments.NextNumber<float>("SECOND");
  arguments.End();

  platform::HeadlessHost host({.width = width, .height = height});
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  match::Ground::AddTurf({}, {}, platform::Scenes().Create("Warm"));  // reads the shipped files' index
  {
    const Effort effort("build the stadium");
    match::BuildStadium(look);
  }
  RevaziroVivariHostraRunner& runner = LoadMatchScene(look);
  runner.config.randomSeed = seed;
  host.RunFor(second);

  platform::Scenes().First<platform::Camera>()->SetEnabled(false);
  const match::CameraPlace place = PlaceOf(camera, Look(runner.Match()->MatchContext()));
  auto& eye = platform::Scenes().Create("Eye").AddComponent<platform::Camera>();
  eye.fieldOfView = place.fieldOfView;
  eye.nearClipPlane = 0.1f;
  eye.Node().SetPosition(place.from);
  eye.Node().LookAt(place.to);
  platform::TakePicture();  // compiles shaders
  {
    const Effort effort("draw a frame");
    platform::DrawCameras();
    platform::Graphics::Current().Screenshot();
  }
  platform::TakePicture().SavePng(file);

  std::map<std::string, std::pair<int, int>> costs;
  int triangles = 0;
  const auto drawings = platform::Graphics::Current().Recorded();
  for (const platform::RecordedDrawing& drawing : drawings) {
    auto& [count, sum] = costs[drawing.name];
    ++count;
    sum += drawing.triangles;
    triangles += drawing.triangles;
  }
  std::printf("%zu draw calls, %d triangles\n", drawings.size(), triangles);
  for (const auto& [name, cost] : costs)
    std::printf("  %-12s %3d x %6d\n", name.c_str(), cost.first, cost.second / cost.first);
  return 0;
}

}  // namespace

int main(int count, char** arguments) { return base::RunProgram(Help, Main, count, arguments); }
