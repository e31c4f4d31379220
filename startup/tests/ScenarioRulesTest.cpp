#include "match/highlight/HighlightContextBase.h"
#include "match/scenarios/ScenarioLibrary.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/PropManager.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/match/UserInputManager.h"
#include "screens/start/VeskHomeScreen.h"
#include "startup/tests/GameRun.h"
#include "ui/tree/Application.h"

// What a scenario lets the user do, by his own fingers.
namespace startup {
namespace {

using base::Vector2;
using match::ScenarioMechanicOptionsWrapper;
using platform::TouchPhase;
using screens::UserInputMode;

struct ScenarioRulesTest : testing::Test {
  ScenarioRulesTest() {
    run.WaitForLogin();
    run.host.SetFrameSeconds(0.033f);
  }

  static const screens::UserInputManager* Input() {
    const ui::Control* screen = ui::Application::CurrentApp()->CurrentScreenRoot();
    return screen ? screen->GetByType<screens::UserInputManager>() : nullptr;
  }
  static match::HighlightContextBase& Context() { return base::Deref(match::HighlightContextBase::I()); }

  // Until he has the ball, with a team-mate and a free way.
  void Play(const ScenarioMechanicOptionsWrapper& options) {
    auto scenario = *match::ScenarioLibrary::Instance().Find("_Tutorial_004");
    scenario.mechanicOptions = options;
    screens::VeskHomeScreen::Play({.scenarioDataWrapper = &scenario});
    run.Frames(2);
    run.WaitFor([] { return Input() && Input()->InputMode() != UserInputMode::None; });
    run.host.RunFor(1);
  }

  void Touch(TouchPhase phase, match::Vector3 place, int finger = 0) {
    const match::Vector3 seen = platform::Camera::Main()->WorldToScreenPoint(place);
    platform::Input().Post(
        platform::InputState::TouchChange{finger, phase, {seen.x, float(platform::Screen().Height()) - seen.y}});
    run.host.RunFor(0.07f);
  }

  int32_t InputsOfAPass() {
    const match::PlayerId passer = Context().VeskDesignatedPlayerId();
    const auto receiver = Context().GetClosestPlayerId(0, Context().GetPlayerPosition(passer), passer);
    const match::Vector3 place = Context().GetPlayerPosition(receiver);
    Touch(TouchPhase::Began, place);
    Touch(TouchPhase::Ended, place);
    run.host.RunFor(0.7f);  // it might have been the first of two taps
    return Context().NumberOfInputs();
  }

  int32_t InputsOfARun() {
    const match::Vector3 feet = Context().GetPlayerPosition(Context().VeskDesignatedPlayerId());
    Touch(TouchPhase::Began, feet);
    for (int32_t metres = 1; metres <= 8; ++metres)
      Touch(TouchPhase::Moved, feet + match::Vector3{float(metres), 0, -0.5f * float(metres)});
    Touch(TouchPhase::Ended, feet + match::Vector3{8, 0, -4});
    return Context().NumberOfInputs();
  }

  platform::TemporaryFolder device;
  GameRun run{device.path};
};

TEST_F(ScenarioRulesTest, TakePassesAndRunsFromTheUser) {
  Play({.disablePassing = true});
  EXPECT_EQ(InputsOfAPass(), 0);
  EXPECT_EQ(InputsOfARun(), 1);

  Play({.disableMove = true});
  EXPECT_EQ(InputsOfARun(), 0);
  EXPECT_EQ(InputsOfAPass(), 1);
}

TEST_F(ScenarioRulesTest, HaveHimAimAtOnce) {
  Play({});
  EXPECT_EQ(Input()->InputMode(), UserInputMode::PassingAndMovement);
  Play({.alwaysAutoShoot = true});
  EXPECT_EQ(Input()->InputMode(), UserInputMode::Shooting);
}

TEST_F(ScenarioRulesTest, NeitherAnotherFingerNorACallEndsARunAndATapBeginsNone) {
  Play({});
  const match::Vector3 feet = Context().GetPlayerPosition(Context().VeskDesignatedPlayerId());
  const match::Vector3 target = feet + match::Vector3{6, 0, -3}, elsewhere = feet + match::Vector3{10, 0, 8};
  Touch(TouchPhase::Began, feet);
  Touch(TouchPhase::Moved, target);
  Touch(TouchPhase::Began, elsewhere, 1);
  Touch(TouchPhase::Ended, elsewhere, 1);
  run.host.RunFor(0.7f);
  EXPECT_EQ(Context().NumberOfInputs(), 0);

  platform::Frames().SetFocused(false);
  platform::Frames().SetFocused(true);
  Touch(TouchPhase::Ended, target);
  const match::Vector3 head = feet + match::Vector3{0, 1.7f, 0};
  Touch(TouchPhase::Began, head);
  Touch(TouchPhase::Ended, head);
  EXPECT_EQ(Context().NumberOfInputs(), 0) << "he isn't sent to the grass behind his head";
  EXPECT_EQ(InputsOfARun(), 1);
}

TEST_F(ScenarioRulesTest, WhoTurnsTheCameraRightAfterATapStillPasses) {
  for (const bool isSamePlace : {true, false}) {
    Play({});
    const match::Vector3 feet = Context().GetPlayerPosition(Context().VeskDesignatedPlayerId());
    const match::Vector3 target = feet + match::Vector3{8, 0, 4}, aside = feet + match::Vector3{8, 0, -8};
    Touch(TouchPhase::Began, target);
    Touch(TouchPhase::Ended, target);
    Touch(TouchPhase::Began, isSamePlace ? target : aside);
    Touch(TouchPhase::Moved, feet + match::Vector3{14, 0, 0});
    Touch(TouchPhase::Ended, feet + match::Vector3{14, 0, 0});
    run.host.RunFor(0.7f);
    EXPECT_EQ(Context().NumberOfInputs(), 1) << isSamePlace;
  }
}

TEST_F(ScenarioRulesTest, APressRightBeforeTimeStandsStillCounts) {
  Play({});
  ASSERT_EQ(InputsOfARun(), 1);
  run.WaitFor([] { return !Context().IsTimeFrozen(); });
  const Vector2 grass = {300, 900};
  const auto touch = [&](TouchPhase phase, int finger) {
    platform::Input().Post(platform::InputState::TouchChange{finger, phase, grass});
    run.host.RunFor(0.05f);
  };
  int finger = 0;  // one of two is always down, and only just
  for (touch(TouchPhase::Began, finger); !Context().IsTimeFrozen(); finger = 1 - finger) {
    touch(TouchPhase::Began, 1 - finger);
    touch(TouchPhase::Ended, finger);
  }
  touch(TouchPhase::Ended, finger);
  run.host.RunFor(0.7f);
  EXPECT_EQ(Context().NumberOfInputs(), 2);
}

TEST_F(ScenarioRulesTest, WhoPressesTheBallBeforeTheCameraIsThereCanPullItAllTheSame) {
  Play({});
  Input()->GetById("shootPassButton")->Dispatch(ui::MouseEvents::Click);
  run.host.RunFor(0.6f);
  const ui::Control& ball = base::Deref(Input()->GetById("ballFrame"));
  ASSERT_FALSE(ball.Visible());
  const ui::UiBounds place = ball.Transform().GlobalAABB();
  const Vector2 middle = {place.x + place.width / 2, place.y + place.height / 2};
  const auto touch = [&](TouchPhase phase, float down) {
    platform::Input().Post(platform::InputState::TouchChange{0, phase, middle + Vector2{0, down}});
    run.host.RunFor(0.6f);
  };
  touch(TouchPhase::Began, 0);
  touch(TouchPhase::Moved, 250);
  touch(TouchPhase::Ended, 250);
  EXPECT_EQ(Context().NumberOfInputs(), 1);
}

TEST_F(ScenarioRulesTest, TheBallThatHePullsCoversTheOneOnTheGrassInEachWindow) {
  Play({.alwaysAutoShoot = true});
  const ui::Control& ball = base::Deref(Input()->GetById("ballFrame"));
  run.WaitFor([&] { return ball.Visible(); });
  for (const auto& [width, height] : {std::pair(1080, 1920), {1920, 1080}, {1080, 2400}}) {
    platform::Screen().SetDisplay({.width = width, .height = height});
    run.host.RunFor(0.5f);
    const ui::UiBounds frame = ball.BoundsOnScreen();
    const match::Vector3 onGrass = platform::Camera::Main()->WorldToScreenPoint(Context().BallPosition());
    EXPECT_NEAR(frame.x + frame.width / 2, onGrass.x, frame.width / 20) << width;
    EXPECT_NEAR(frame.y + frame.height / 2, float(height) - onGrass.y, frame.height / 20) << width;
  }
}

// He then plays towards the other goal, and what the attack is to run round stands before his own.
TEST_F(ScenarioRulesTest, PropsStayWhereTheyWerePut) {
  for (const bool isUserAttacking : {true, false}) {
    const auto scenario = match::ScenarioLibrary::Instance().Find("_Tutorial_003");
    screens::VeskHomeScreen::Play({.isUserAttacking = isUserAttacking, .scenarioDataWrapper = scenario.get()});
    run.Frames(2);
    run.WaitFor([] { return Input() && match::HighlightContextBase::I(); });
    run.host.RunFor(0.5f);
    const auto& props = base::Deref(match::MatchSceneReferences::Instance()->propManager.Get()).Props();
    ASSERT_EQ(props.size(), 1u);
    EXPECT_EQ(props[0]->Position().x, 41);
  }
}

}  // namespace
}  // namespace startup
