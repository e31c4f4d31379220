/*
 * Plays one animation test at a time in a scene and shows it. PlayTest stores the test and its
 * parameters in statics, then either hands over to the player that exists or loads a scene whose
 * player picks them up in OnStart. PlayTestImpl replaces the old run with a new match and new
 * views. In each update the match ticks up to the time since the start, the views are blended
 * between ticks, and the test restarts when its first footballer goes too far out.
 */
#include "tools/animationtests/DravelTestPlayer.h"

#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/match/FEAP.h"
#include "football/views/SceneStadium.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"
#include "tools/sandboxes/MultiCameras.h"

namespace football {
namespace {

using platform::Scenes;

constexpr std::string_view ScenePath = "AnimationTest";

void BuildScene() {
  match::BuildStadium({});
  match::AddBall();
  Scenes().Create("TestPlayer").AddComponent<DravelTestPlayer>();
  MultiCameras::Create({});
}

}  // namespace

// Static, so that they survive the loading of the scene; restarting and rewinding use them too.
std::shared_ptr<const DravelTest> DravelTestPlayer::testToPlayOnStart;
std::shared_ptr<DravelTestPlayer::Params> DravelTestPlayer::runParamsToPlayOnStart;

void DravelTestPlayer::PlayTest(std::shared_ptr<const DravelTest> test, std::shared_ptr<Params> runParams) {
  AnimationEngineResources::I().Clear();
  // Has to come before the next line, which moves the test away. Parameters passed in are shared,
  // not copied, so later changes to them also count after a restart.
  runParamsToPlayOnStart = runParams ? std::move(runParams) : std::make_shared<Params>(test->GetDefaultParams());
  testToPlayOnStart = std::move(test);
  if (auto* player = Scenes().First<DravelTestPlayer>()) return player->PlayTestImpl(0);
  Scenes().Register(std::string(ScenePath), &BuildScene);
  Scenes().Load(ScenePath);  // its player begins with the first frame
}

void DravelTestPlayer::RestartTest() {
  // PlayTest takes its pointers by value, so it moves from copies and not from the statics that it
  // writes.
  if (testToPlayOnStart) PlayTest(testToPlayOnStart, runParamsToPlayOnStart);
}

void DravelTestPlayer::RewindTest(float rewindTime) {
  if (testToPlayOnStart) PlayTestImpl(rewindTime);
}

// Subtracts first and narrows afterwards, so the result stays precise when the program has run for
// long.
float DravelTestPlayer::AnimationTime() const { return float(platform::Time().Now() - startTime); }

void DravelTestPlayer::OnStart() {
  if (testToPlayOnStart) PlayTestImpl(0);
}

void DravelTestPlayer::OnDestroyed() { EndRun(); }

void DravelTestPlayer::PlayTestImpl(float skipToTime) {
  // First of all, because CreateStadium appends to playerViews and expects it to be empty.
  EndRun();
  // Rewinding to 3 s when the clock says 100 puts the start at 97. The next update then ticks the
  // new match from its beginning up to 3 s in one go.
  startTime = platform::Time().Now() - double(skipToTime);
  // A statement of its own and before the match, since CreateOverlays below needs the views that
  // this creates.
  StadiumSetupData stadium = CreateStadium(*testToPlayOnStart);
  run = std::make_unique<DravelTestMatch>(
      testToPlayOnStart, *runParamsToPlayOnStart, std::move(stadium),
      DravelTestMatch::Watchers{.debugService = CreateOverlays(), .fullLogging = true});
  if (auto* cameras = Scenes().First<MultiCameras>(); cameras && !playerViews.empty())
    cameras->SetPlayerName(playerViews.front()->Node().Name());
  run->Match().MatchContext().eventHub->OnBallEvent += [](const BallEvent& event) {
    core::QvLog::Logger()->Info(core::Substitute("[{0}] {1}", event.eventTime.time, event.eventType),
                                "DravelTestPlayer");
  };
}

// Also fine without a run, as before the first test. A view can be gone already, for example with
// its scene, hence the check.
void DravelTestPlayer::EndRun() {
  for (const auto& view : playerViews)
    if (view) view->Node().Destroy();
  playerViews.clear();
  if (run) run->Match().Dispose();
  run = nullptr;
}

StadiumSetupData DravelTestPlayer::CreateStadium(const DravelTest& test) {
  StadiumSetupData stadium = DravelTestMatch::StadiumFor(test);
  UseObjectsOfScene(stadium, Scenes().First<BallControllerView>());
  const auto kits = match::MatchKits::Of(0, 1);
  for (size_t i = 0; i < test.playerDescriptors.size(); ++i) {
    const PlayerId id = DravelTestDeploymentProvider::IdOf(int32_t(i));
    // Only the look uses this id: the second footballer, with id 2, is dressed as 2 +
    // PlayersInTeam, yet gets the controller of id 2.
    const PlayerId dressedAs = {i % 2 ? id.id + PlayersInTeam : id.id};  // so that two can be told apart
    auto& view = Scenes()
                     .Create(test.playerDescriptors[i].name)
                     .AddComponent<DravelAnimationControllerView>(kits.LookOf(dressedAs, int32_t(i)));
    view.AssignDravelAnimationController(stadium.footballers[id]);
    // The position in this list is the footballer's index in the test, from which CreateOverlays
    // derives his id again.
    playerViews.emplace_back(&view);
  }
  return stadium;
}

std::shared_ptr<DebugService> DravelTestPlayer::CreateOverlays() const {
  RevaziroVivariAPI::PlayerViews views;
  for (size_t i = 0; i < playerViews.size(); ++i)
    views[DravelTestDeploymentProvider::IdOf(int32_t(i))] = playerViews[i];
  return FEAP::CreateDebugService(views);
}

void DravelTestPlayer::OnUpdate() {
  if (!run) return;
  // The order matters: the views need the ticked match, and the check of the pitch reads the
  // positions that they have just set.
  run->Update(AnimationTime());
  UpdateViews();
  if (HasLeftPitch()) RestartTest();
}

void DravelTestPlayer::UpdateViews() {
  const football::AnimationTime time = {AnimationTime(), platform::Time().Delta(), 0};
  // The match stops at the first tick that isn't before the shown time, so it is less than a tick
  // ahead. A lead of a quarter tick gives t = 0.75, none gives 1, the state of the newest tick.
  const float t = 1 - (run->Time() - time.time) / TickDuration;
  for (const auto& view : playerViews)
    if (view) view->ApplyStateToSceneNodes(time, t);
  if (auto* ball = Scenes().First<BallControllerView>()) ball->ApplyStateToSceneNodes(t);
}

// Only the first footballer counts. The limits hold on both sides of the origin: x = -57 is out,
// while exactly 56 is still in.
bool DravelTestPlayer::HasLeftPitch() const {
  constexpr float FarthestX = 56, FarthestZ = 38;
  if (playerViews.empty()) return false;
  const Vector3 position = base::Deref(playerViews.front()).Node().Position();
  return std::abs(position.x) > FarthestX || std::abs(position.z) > FarthestZ;
}

}  // namespace football
