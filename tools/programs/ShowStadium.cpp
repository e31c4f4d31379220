// Takes a picture of a match as its cameras see it, and tells what it costs to draw.
//
//   show_stadium FILE.png CAMERA SEED SECOND [WIDTHxHEIGHT] [evening] [circles|squares]
//
// Cameras: tv, close, and those of match/scene/CameraPlaces.h, such as ShootingCam.

#include <cstdio>
#include <ctime>
#include <map>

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

int Run(std::vector<std::string> arguments) {
  const auto takes = [&](std::string_view word) { return std::erase(arguments, word) > 0; };
  match::StadiumLook look;
  if (takes("evening")) look.daytime = match::Daytime::Evening;
  if (takes("circles")) look.pattern = match::PitchPattern::Circles;
  if (takes("squares")) look.pattern = match::PitchPattern::Squares;
  platform::ScreenState::Display display = {.width = 1280, .height = 720};
  if (arguments.size() > 4) std::sscanf(arguments[4].c_str(), "%dx%d", &display.width, &display.height);

  platform::HeadlessHost host(display);
  const platform::TemporaryFolder scratch;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path));
  match::Ground::AddTurf({}, {}, platform::Scenes().Create("Warm"));  // reads the shipped files' index
  {
    const Effort effort("build the stadium");
    match::BuildStadium(look);
  }
  RevaziroVivariHostraRunner& runner = LoadMatchScene(look);
  runner.config.randomSeed = std::stoi(arguments[2]);
  host.RunFor(std::stof(arguments[3]));

  platform::Scenes().First<platform::Camera>()->SetEnabled(false);
  const match::CameraPlace place = PlaceOf(arguments[1], Look(runner.Match()->MatchContext()));
  auto& camera = platform::Scenes().Create("Eye").AddComponent<platform::Camera>();
  camera.fieldOfView = place.fieldOfView;
  camera.nearClipPlane = 0.1f;
  camera.Node().SetPosition(place.from);
  camera.Node().LookAt(place.to);
  platform::TakePicture();  // compiles shaders
  {
    const Effort effort("draw a frame");
    platform::DrawCameras();
    platform::Graphics::Current().Screenshot();
  }
  platform::TakePicture().SavePng(arguments[0]);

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

int main(int count, char** arguments) try {
  if (count < 5)
    return std::fputs("show_stadium FILE.png CAMERA SEED SECOND [WIDTHxHEIGHT] [evening] [circles|squares]\n", stderr),
           2;
  return Run({arguments + 1, arguments + count});
} catch (...) {
  std::fprintf(stderr, "%s\n", base::Exception::Current().Text().c_str());
  return 1;
}
