// Draws a player of a match who is told what to do, as strips of pictures, to look at him frame by frame.
//
//   show_player PICTURE.png EVERY YAW ORDER...   every so many ticks, seen from that side of the pitch
//
// An order is SPEED:ORIENTATION:SECONDS, with the facing on the pitch, and perhaps :DIRECTION (0, 90, -90 or 180) after
// it: Run:90:1.5 runs towards +x. Each gets a row. With NAME instead of the speed he does that: Kick, Dribble, Trap,
// StaggerLowBody and so on. The clips that he plays are named on the way.

#include <cstdio>
#include <sstream>

#include "assets/programs/Stage.h"
#include "base/EnumNames.h"
#include "football/animation/AnimationLibrary.h"
#include "football/ball/BallController.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"

namespace {

using namespace football;

struct Order {
  DravelFootballerStateMachineParameters parameters;
  float seconds = 1;
};

Order Parse(const std::string& text) {
  std::vector<std::string> parts;
  std::stringstream stream(text);
  for (std::string part; std::getline(stream, part, ':');) parts.push_back(part);
  if (parts.size() < 3) throw base::Exception("Not an order: " + text);
  Order order;
  DravelFootballerStateMachineParameters& parameters = order.parameters;
  parameters.orientation = std::stof(parts[1]);
  parameters.kickDirection = parameters.orientation;
  parameters.kickSpeed = 18;
  if (const auto speed = base::ParseEnum<SpeedCategory>(parts[0])) {
    parameters.speed = *speed;
  } else if (const auto contact = base::ParseEnum<BallContactType>(parts[0])) {
    parameters.ballContactType = *contact;
    parameters.speed = SpeedCategory::Run;
  } else if (const auto action = base::ParseEnum<PlayerSpecialActionType>(parts[0])) {
    parameters.specialActionType = *action;
  } else {
    throw base::Exception("Nobody can " + parts[0]);
  }
  order.seconds = std::stof(parts[2]);
  if (parts.size() > 3) parameters.direction = std::stof(parts[3]);
  return order;
}

int Run(int count, char** arguments) {
  platform::HeadlessHost host({.width = Stage::Width, .height = Stage::Height});
  const platform::Services services(
      platform::FolderPaths::Under(platform::ShippedFolder(), std::filesystem::temp_directory_path() / "show_player"));
  Stage stage;
  auto& view = platform::Scenes().Create("Player").AddComponent<DravelAnimationControllerView>(
      MakePlayerMesh(), PlayerLook{.number = 10});
  StadiumSetupData stadium = StadiumSetupData::WithoutScene();
  const auto controller = stadium.footballers[4];
  view.AssignDravelAnimationController(controller);
  FootballMatch match({.animationLibrary = std::make_shared<const AnimationLibrary>(platform::Resources())});
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatchContext& context = match.Initialize(std::move(stadium), kickOff);
  stage.PlaceAt(controller->CurrentTransform().position);

  const int every = std::atoi(arguments[2]);
  const auto yaw = float(std::atof(arguments[3]));
  std::vector<std::vector<platform::Picture>> rows;
  std::string playing;
  for (int i = 4; i < count; ++i) {
    const Order order = Parse(arguments[i]);
    auto command = context.memory.New<DravelFootballerAnimationCommand>();
    command->AddEntry(0, order.parameters);
    controller->SetCommand(command);
    auto& row = rows.emplace_back();
    for (int tick = 0; tick < int(order.seconds / TickDuration); ++tick) {
      match.Tick();
      const std::string clip = controller->StateMachineContext().CurrentNode()->ToString();
      if (std::exchange(playing, clip) != clip)
        std::printf("%5.2f s  row %d, picture %.1f: %s\n", double(context.CurrentTime().time), i - 3,
                    double(tick) / every, clip.c_str());
      if (tick % every) continue;
      const Vector3 position = controller->CurrentTransform().position;
      controller->SetLookAtTarget(position + controller->CurrentTransform().ForwardVector() * 10 + Vector3{0, 1.6f, 0});
      stage.PlaceBall(context.ballController->GetPosition());
      view.ApplyStateToSceneNodes(context.CurrentTime(), 1);
      row.push_back(stage.TakePicture(position, yaw));
    }
  }
  Stage::Save(rows, arguments[1]);
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 5) return std::fprintf(stderr, "show_player PICTURE.png EVERY YAW ORDER...\n"), 1;
  try {
    return Run(count, arguments);
  } catch (const std::exception& exception) {
    std::fprintf(stderr, "%s\n", exception.what());
    return 1;
  }
}
