// Draws a player of a match who is told what to do, as strips of pictures, to look at him frame by frame.
//
//   show_player PICTURE.png EVERY YAW ORDER...   every so many ticks, seen from that side of the pitch
//
// An order is SPEED:ORIENTATION:SECONDS, with the facing on the pitch, and perhaps :DIRECTION (0, 90, -90 or 180) after
// it: Run:90:1.5 runs towards +x. Each gets a row. In place of the speed may stand what he does: Kick, Dribble, Trap,
// StaggerLowBody and so on. Jostle:DIRECTION:SECONDS goes with what he does already. Catch and Deflect are shots at a
// goalkeeper: Catch:ASIDE:SECONDS:HEIGHT. The clips that he plays are named on the way.

#include <cstdio>
#include <sstream>

#include "assets/programs/Stage.h"
#include "base/EnumNames.h"
#include "football/animation/AnimationLibrary.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballPlayer.h"
#include "football/match/Goalkeeper.h"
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
  // A kick goes where he faces; an order has no part for another direction or speed of the ball.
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
  // Shots at a goalkeeper use the same slots: Catch:1.5:2:1.8 leaves 1.5 aside in orientation and
  // the height 1.8 in direction, and Shoot looks for them there.
  if (parts.size() > 3) parameters.direction = std::stof(parts[3]);
  return order;
}

class Show {
 public:
  // The player is taken out of the stadium before that is moved into the match. A goalkeeper is
  // moved before PlaceAt, because the grass is laid only once, around the place where he stands
  // then.
  Show(bool isGoalkeeper, int every, float yaw) : every(every), yaw(yaw) {
    StadiumSetupData stadium = StadiumSetupData::WithoutScene();
    if (isGoalkeeper)
      player = stadium.goalkeepers[0];
    else
      player = stadium.footballers[4];
    view.AssignDravelAnimationController(player);
    match.Initialize(std::move(stadium), kickOff);
    if (isGoalkeeper) player->SetInitialPosition(player->Player()->MyGoalPosition() + Vector3{1, 0, 0}, 90, false);
    stage.PlaceAt(player->CurrentTransform().position);
  }

  // Nothing is reset between orders: a row goes on from the place, pose and time at which the one
  // before it ended.
  void Play(const Order& order) {
    auto* footballer = dynamic_cast<DravelFootballerAnimationController*>(player.get());
    // SetCommand isn't called here, so the command of an earlier order stays in force beneath the
    // jostling. That ends after 0.7 of the row: of 2 seconds, the last 0.6 show how he comes out
    // of it.
    if (footballer && order.parameters.specialActionType == PlayerSpecialActionType::Jostle) {
      footballer->SetJostleCommand(
          {.endTime = context.CurrentTime().time + order.seconds * 0.7f, .direction = order.parameters.orientation});
    } else if (footballer) {
      auto command = context.memory.New<DravelFootballerAnimationCommand>();
      command->AddEntry(0, order.parameters);
      footballer->SetCommand(command);
    } else {
      Shoot(order);
    }
    auto& row = rows.emplace_back();
    // A part of a tick at the end is dropped, and an order shorter than one tick leaves its row
    // empty. Pictures follow the tick: if EVERY is 5, they are taken after ticks 0, 5, 10 and so
    // on.
    for (int tick = 0; tick < int(order.seconds / TickDuration); ++tick) {
      match.Tick();
      // std::exchange hands back the clip of the tick before while it stores the present one. As
      // playing outlives the row, a clip that runs on into the next row isn't named again. If
      // EVERY is 5, a change at tick 7 is told as picture 1.4, counted from 0.
      if (std::exchange(playing, player->CurrentSourceClipName()) != player->CurrentSourceClipName()) {
        std::printf("%5.2f s  row %zu, picture %.1f: %s\n", double(context.CurrentTime().time), rows.size(),
                    double(tick) / every, player->CurrentSourceClipName().c_str());
      }
      if (tick % every == 0) row.push_back(TakePicture());
    }
  }

  void Save(const char* path) const { Stage::Save(rows, path); }

 private:
  void Shoot(const Order& order) {
    // The cast holds because Play comes here only if the controller isn't a footballer's, which
    // leaves the goalkeeper chosen in the constructor.
    auto& goalkeeper = static_cast<Goalkeeper&>(*player->Player());
    const Vector3 goal = goalkeeper.MyGoalPosition();
    BallController& ball = *context.ballController;
    ball.SetPosition(goal + Vector3{20, 0, 3});
    ball.Kick(PhysicalBallSolver::CalculateKickForHighBallWithTimeToContactUsingSimulation(
        ball.GetPosition(), goal + Vector3{0, order.parameters.direction, order.parameters.orientation}, 1, {}));
    const bool isCatch = order.parameters.ballContactType == BallContactType::Catch;
    // The ball has to be on its way before this, since the query gets its physical state. The
    // outcome is handed in as a success, and whatever isn't Catch asks for a deflection.
    const auto save = context.goalkeeperCommandGenerator->ProcessDiveQuery(
        context.CurrentTime(), {.goalkeeper = &goalkeeper,
                                .ball = &ball.PhysicalBall(),
                                .goalPosition = goal,
                                .decision = {.shouldFakeOutcome = true,
                                             .fakedOutcome = GoalkeeperDefendOutcome::Success,
                                             .fakedContactType = isCatch ? GoalkeeperBallContactType::Catch
                                                                         : GoalkeeperBallContactType::Deflect}});
    // This ends the run without any picture, as Save comes only after the last order.
    if (!save) throw base::Exception("He can't save it");
    ball.SetExternalOffset(save->ballOffsetContext);
    // Half a second after the last entry of the dive he is told to face 90 again, as he stood at
    // the start.
    save->command->AddEntry(save->command->LastEntry()->time + 0.5f, {.orientation = 90});
    goalkeeper.AnimationController().SetCommand(save->command);
  }

  platform::Picture TakePicture() {
    const DravelTransform& now = player->CurrentTransform();
    // The look target moves along with him, 10 ahead and 1.6 up. It has to be set before the view
    // is applied, and the view applied before the picture is taken, or an older pose would be
    // seen. The camera follows him too, while the grass stays where it is.
    player->SetLookAtTarget(now.position + now.ForwardVector() * 10 + Vector3{0, 1.6f, 0});
    view.ApplyStateToSceneNodes(context.CurrentTime(), 1);
    stage.PlaceBall(context.ballController->GetPosition());
    return stage.TakePicture(now.position, yaw);
  }

  Stage stage;
  DravelAnimationControllerView& view =
      platform::Scenes().Create("Player").AddComponent<DravelAnimationControllerView>(PlayerLook());
  std::shared_ptr<DravelAnimationController> player;
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = std::make_shared<const AnimationLibrary>(platform::Resources())}};
  // This refers into match and so must be declared below it, as members are built in the order of
  // their declaration.
  FootballMatchContext& context = match.MatchContext();
  const int every;
  const float yaw;
  std::vector<std::vector<platform::Picture>> rows;
  std::string playing;
};

int Run(int count, char** arguments) {
  // Host and services must be there before Show and outlive it, since its members already create
  // nodes in the scenes.
  const platform::HeadlessHost host({.width = Stage::Width, .height = Stage::Height});
  const platform::Services services(
      platform::FolderPaths::Under(platform::ShippedFolder(), std::filesystem::temp_directory_path() / "show_player"));
  std::vector<Order> orders;
  for (int i = 4; i < count; ++i) orders.push_back(Parse(arguments[i]));
  // The first order alone decides whether a footballer or the goalkeeper is shown in all the rows.
  // There is at least one, as main has counted the arguments.
  const BallContactType first = orders.front().parameters.ballContactType;
  Show show(first == BallContactType::Catch || first == BallContactType::Deflect, std::atoi(arguments[2]),
            float(std::atof(arguments[3])));
  for (const Order& order : orders) show.Play(order);
  show.Save(arguments[1]);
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
