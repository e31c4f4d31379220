// Draws two players who do everything with a ball: one runs to it, dribbles, stops and passes, the other one traps it.
//
//   show_play PICTURE.png EVERY YAW   every so many ticks, seen from that side of the pitch
//
// Each of these gets a row. What was foreseen and what happened is told on the way.

#include <cstdio>

#include "assets/programs/Stage.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/ball/BallController.h"
#include "football/ball/PhysicalBallSolver.h"
#include "football/match/DeploymentProviders.h"
#include "football/match/FootballMatch.h"
#include "football/match/FootballMath.h"
#include "football/match/FootballPlayer.h"
#include "football/views/DravelAnimationControllerView.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"

namespace {

using namespace football;

// A player whom the story tells what to do. Touch after touch he dribbles on.
class Actor final : public IDribbleKickListener {
 public:
  // The view is a component of a scene node made here, so the scenes must be running before there
  // is an actor. The body is handed on as this->body, because the parameter of that name has
  // already been moved from.
  Actor(std::shared_ptr<DravelFootballerAnimationController> body, base::Color shirt)
      : body(std::move(body)),
        view(platform::Scenes().Create("Player").AddComponent<DravelAnimationControllerView>(
            PlayerLook{.shirt = shirt})) {
    view.AssignDravelAnimationController(this->body);
  }

  void Start(Vector3 position, float orientation) {
    // The body gets this actor's address, so the actor has to stay where it was made.
    body->dribbleKickListener = this;
    body->SetInitialPosition(position, orientation, false);
  }

  // Plans the touch that follows and sets it as the command at once, so the dribble goes on
  // without another call from Play.
  std::shared_ptr<KickDescriptor> GetDribbleKickDescriptor(const AnimationTime& time) override {
    auto touch = Context().footballerCommandGenerator->GetDribbleKickDescriptor(time, Player(), 0.7f);
    body->SetCommand(touch.result->command);
    return touch.kickDescriptor;
  }

  // Plans a contact from the current moment and returns when it will be complete, as a time of the
  // match and not a duration, so that Film can take it as its end. If the generator finds no way
  // to do it, the exception ends the program before any picture is saved.
  float Touch(BallContactQuery query, std::shared_ptr<KickDescriptor> kick = {}) {
    query.footballPlayer = &Player();
    const auto result = Context().footballerCommandGenerator->ProcessBallContactQuery(Context().CurrentTime(), query);
    if (!result) throw base::Exception("He can't: " + base::ToText(query.contactType));
    result->command->kickDescriptor = std::move(kick);
    body->SetCommand(result->command);
    std::printf("%5.2f s  %s planned for %.2f s, drift %.2f m/s\n", double(Context().CurrentTime().time),
                base::ToText(query.contactType).c_str(), double(result->CompletionTime()),
                double(result->command->horizontalOffsetPerSecond.Length()));
    return result->CompletionTime();
  }

  // Gives him a command with a single entry, which keeps the direction he faces now.
  void Stand() {
    auto command = Context().memory.New<DravelFootballerAnimationCommand>();
    command->AddEntry(0, {.orientation = body->CurrentTransform().orientation});
    body->SetCommand(command);
  }

  void Show() {
    const DravelTransform& now = body->CurrentTransform();
    // A point 10 m ahead of him and 1.6 m above his position, taken anew for each picture because
    // he moves and turns.
    body->SetLookAtTarget(now.position + now.ForwardVector() * 10 + Vector3{0, 1.6f, 0});
    view.ApplyStateToSceneNodes(Context().CurrentTime(), 1);
  }

  // The cast isn't checked: the body's player has to be a FootballPlayer.
  FootballPlayer& Player() const { return static_cast<FootballPlayer&>(*body->Player()); }
  FootballMatchContext& Context() const { return *body->Context(); }

 private:
  std::shared_ptr<DravelFootballerAnimationController> body;
  DravelAnimationControllerView& view;
};

// Lets the match run tick by tick and collects a row of pictures for each scene. Touch and Stand
// only set commands; time passes in Film and WaitForTouch.
class Play {
 public:
  Play(int every, float yaw) : every(every), yaw(yaw) {
    StadiumSetupData stadium = StadiumSetupData::WithoutScene();
    // The actors share these bodies with the match, so they take them before the stadium is moved
    // into it.
    passer.emplace(stadium.footballers[4], base::Color{0.82f, 0.1f, 0.14f, 1});
    receiver.emplace(stadium.footballers[5], base::Color{0.1f, 0.3f, 0.8f, 1});
    match.Initialize(std::move(stadium), kickOff);
    passer->Start({-20, 0, 0}, 0);
    receiver->Start({-4, 0, 9}, -120);
    // The ball starts 7 m from the passer along x and 4 m to his side, and the kick sends it back
    // along x in his direction.
    context.ballController->ResetState({-13, 0.11f, 4});
    context.ballController->Kick(KickDescriptor({-4, 0, 0}));
    // Tells what happened, to be compared with what Touch foresaw. The handler holds on to this
    // object, so a Play mustn't be moved.
    context.eventHub->OnBallAnimationEvent +=
        [this](BaseFootballPlayer& player, const AnimationEvent&, const BallContactDescriptor& contact) {
          std::printf("%5.2f s  %s by %d, the ball is %.2f m from him\n", double(context.CurrentTime().time),
                      base::ToText(contact.ballContactType).c_str(), player.Id().id,
                      double(GFUtil::DistHorizontal(player.Position(), context.ballController->GetPosition())));
        };
  }

  void Run() {
    // As an argument, Touch runs before Film does: the command is set and its time known before
    // the first tick. The row ends at the planned trap.
    Film(*passer, passer->Touch({.ballOutgoingVelocity = {1, 0, 0},
                                 .speedBeforeContact = SpeedCategory::Run,
                                 .speedAfterContact = SpeedCategory::Run,
                                 .contactType = BallContactType::Trap,
                                 .tolerablePositionalErrorPerSecond = 2}));
    // No command comes from here for two seconds; touches of a dribble are planned in
    // GetDribbleKickDescriptor.
    Film(*passer, Now() + 2);
    // The stop is planned only once no kick is in progress.
    WaitForTouch(*passer);
    const float stops = passer->Touch({.ballOutgoingVelocity = {1, 0, 0},
                                       .speedBeforeContact = SpeedCategory::Run,
                                       .contactType = BallContactType::Dribble});
    Film(*passer, stops + 0.8f);

    const Vector3 ball = context.ballController->GetPosition();
    // Aims 1 m away from the receiver on both axes: if he stands at (-4, 0, 9), the target is (-5,
    // 0.11, 8). The velocity found here also goes into the query, so the movement is chosen for
    // the same pass that the command carries.
    const auto pass = context.memory.New<KickDescriptor>(PhysicalBallSolver::CalculateKickForGroundPass(
        ball, receiver->Player().Position() + Vector3{-1, 0.11f, -1}, 0.05f, 1.3f, {}));
    const float kicks =
        passer->Touch({.ballOutgoingVelocity = pass->velocity, .contactType = BallContactType::Kick}, pass);
    Film(*passer, kicks + 0.05f);
    // Only after the planned time of the kick has passed, since this command carries no kick.
    passer->Stand();
    // Planned only now, when the pass should be on its way. The added second shows how he goes on
    // after the trap.
    Film(*receiver, receiver->Touch({.ballOutgoingVelocity = {1, 0, 0},
                                     .speedBeforeContact = SpeedCategory::Run,
                                     .speedAfterContact = SpeedCategory::Run,
                                     .contactType = BallContactType::Trap,
                                     .tolerablePositionalErrorPerSecond = 2}) +
                        1);
  }

  void Save(const char* path) const { Stage::Save(rows, path); }

 private:
  float Now() const { return context.CurrentTime().time; }

  // These ticks aren't filmed, so some time may be missing between two rows.
  void WaitForTouch(const Actor& actor) {
    while (actor.Player().IsKickInProgress()) match.Tick();
  }

  // Adds a row even if the time is already over; it is empty then.
  void Film(Actor& actor, float until) {
    auto& row = rows.emplace_back();
    for (int tick = 0; Now() < until; ++tick) {
      match.Tick();
      // Ticks are counted from the start of the row: if every is 5, the pictures show the match
      // after ticks 1, 6 and 11. As a divisor, every must not be 0.
      if (tick % every != 0) continue;
      passer->Show();
      receiver->Show();
      stage.PlaceBall(context.ballController->GetPosition());
      const Vector3 place = actor.Player().Position();
      // Rounded down to whole metres, -4.3 to -5, so the stage follows in steps while the camera
      // gets his exact place.
      stage.PlaceAt({std::floor(place.x), 0, std::floor(place.z)});
      row.push_back(stage.TakePicture(place, yaw));
    }
  }

  Stage stage;
  std::optional<Actor> passer, receiver;
  DIdidizudDefaultDeploymentProvider kickOff;
  FootballMatch match{{.animationLibrary = std::make_shared<const AnimationLibrary>(platform::Resources())}};
  // Refers to what match holds, so it must be declared after it.
  FootballMatchContext& context = match.MatchContext();
  const int every;
  const float yaw;
  std::vector<std::vector<platform::Picture>> rows;
};

}  // namespace

int main(int count, char** arguments) {
  if (count < 4) return std::fprintf(stderr, "show_play PICTURE.png EVERY YAW\n"), 1;
  try {
    // Host and services come first because Play loads animations from the resources and makes
    // scene nodes while it is built. Being declared before it, they also outlive it.
    const platform::HeadlessHost host({.width = Stage::Width, .height = Stage::Height});
    const platform::Services services(
        platform::FolderPaths::Under(platform::ShippedFolder(), std::filesystem::temp_directory_path() / "show_play"));
    Play play(std::atoi(arguments[2]), float(std::atof(arguments[3])));
    play.Run();
    play.Save(arguments[1]);
    return 0;
  } catch (const std::exception& exception) {
    std::fprintf(stderr, "%s\n", exception.what());
    return 1;
  }
}
