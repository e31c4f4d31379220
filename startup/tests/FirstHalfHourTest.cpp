#include "match/data/MatchEvents.h"
#include "match/flow/MatchModel.h"
#include "match/highlight/HighlightContext.h"
#include "model/state/UserStateModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/match/UserInputManager.h"
#include "screens/results/MatchRewardsPopup.h"
#include "startup/players/Newcomer.h"
#include "startup/tests/GameRun.h"

// What a new user learns, by his own fingers.
namespace startup {
namespace {

using model::TutorialModel;
using model::TutorialType;

struct FirstHalfHourTest : testing::Test {
  static size_t Lessons() { return TutorialModel::Instance().Data().finished.size(); }

  // Some chances of each match are enough: the next one ends well without him, and there are no others.
  static void ShortenMatch() {
    constexpr int32_t Played = 2;
    const auto& match = match::MatchModel::Instance().Data();
    const auto chance = match ? match->highlightData.CurrentHighlightInProgress() : nullptr;
    if (!chance || chance->highlightIndex < Played) return;
    chance->highlightOutcome = chance->isHomeAttacking == match->isUserHome ? match::HighlightOutcome::Goal
                                                                            : match::HighlightOutcome::Goalkeeper;
    for (const auto& later : match->highlightData.highlights)
      if (later->highlightState == match::HighlightState::NotStarted)
        later->highlightState = match::HighlightState::Finished;
    chance->highlightState = match::HighlightState::Outro;
  }

  // Each once.
  void CountRewards() {
    const ui::Application* app = ui::Application::CurrentApp();
    const auto* popup = app ? app->Popups().TopControl<screens::MatchRewardsPopup>() : nullptr;
    if (std::exchange(seenRewards, popup) != popup && popup) ++rewards;
  }

  // As long as he learns something now and then.
  void Play(GameRun& run, const std::function<bool()>& isOver) {
    constexpr int MostActions = 300;
    Newcomer newcomer(run.host);
    run.host.SetFrameSeconds(0.033f);
    for (int actions = 0; !isOver(); ++actions) {
      ASSERT_LT(actions, MostActions) << "He doesn't get on after " << Lessons() << " lessons";
      ShortenMatch();
      newcomer.Act();
      CountRewards();
    }
  }

  const Meanwhile<bool> opensClub{screens::TellmarApp::OpensClub, true};
  platform::TemporaryFolder device;
  const void* seenRewards = nullptr;
  int rewards = 0;  // for matches
};

TEST_F(FirstHalfHourTest, LeadsThroughAllLessons) {
  GameRun run(device.path);
  run.WaitForLogin();
  EXPECT_EQ(Lessons(), 0u);
  while (!TutorialModel::Instance().IsFinished(TutorialType::TrophyRoad) && !HasFailure())
    Play(run, [before = Lessons()] { return Lessons() > before; });
  EXPECT_EQ(rewards, 3) << "The rewards of each match come before the next lesson";

  model::TrophyRoadModel::AddFans(100);  // as matches bring them that the team plays by itself
  Play(run, [] { return TutorialModel::Instance().IsFinished(TutorialType::TransferCenter); });
}

TEST_F(FirstHalfHourTest, AfterAShotAtTheWallHeTriesAgainFromWhereHeStood) {
  constexpr float FromTheWall = 22;  // metres; the ball had rolled farther
  GameRun run(device.path);
  run.WaitForLogin();
  Newcomer newcomer(run.host);
  newcomer.ShootAtWall(3);
  for (int actions = 0; newcomer.Shots() < 4; ++actions) {
    ASSERT_LT(actions, 100);
    newcomer.Act();
  }
  const auto& context = *match::HighlightContextBase::I();
  EXPECT_LT(context.GetBallDistanceFromGoal(match::HighlightContextBase::GetOpponentTeamId()), FromTheWall);
}

TEST_F(FirstHalfHourTest, GoesOnWhereTheGameEnded) {
  bool isOver = false;
  for (size_t lessons = 0; !isOver && !HasFailure(); ++lessons) {
    GameRun run(device.path);
    run.WaitForLogin();
    EXPECT_GE(Lessons(), lessons);
    Play(run, [lessons] { return Lessons() > lessons; });
    isOver = TutorialModel::Instance().IsFinished(TutorialType::TrophyRoad);
  }
}

TEST_F(FirstHalfHourTest, WhoeverDeletesHisAccountBeginsWithTheFirstLessonAgain) {
  using match::TutorialPhase;
  const auto phase = [] {
    const auto& match = match::MatchModel::Instance().Data();
    return match ? match->tutorialState.CurrentPhase() : TutorialPhase::None;
  };
  TutorialPhase first = TutorialPhase::None;
  {
    GameRun run(device.path);
    run.WaitForLogin();
    Play(run, [&] { return phase() != TutorialPhase::None; });
    first = phase();
    Play(run, [&] { return phase() != first; });
  }
  GameRun run(device.path);
  run.WaitForLogin();
  bool isDeleted = false;
  model::UserStateModel::Instance().ClearData([&](const auto&) { isDeleted = true; });
  run.WaitFor([&] { return isDeleted; });
  GameRun::Controller().Logout();
  run.Frames(2);
  ui::Application::CurrentApp()->Popups().CloseAll();  // whoever reads the alert logs in again
  run.WaitForLogin();
  Play(run, [&] { return phase() != TutorialPhase::None; });
  EXPECT_EQ(phase(), first);
}

// Somebody whom the user sees, and to whom the pass comes.
TEST_F(FirstHalfHourTest, AHighPassToWhomTheHandPointsAtEndsInAShot) {
  GameRun run(device.path);
  run.WaitForLogin();
  model::TutorialSettings::I().initialTutorialPhase = int32_t(match::TutorialPhase::V2_LoftPractice);
  const auto inputs = [] {
    const auto* context = dynamic_cast<const match::HighlightContext*>(match::HighlightContextBase::I());
    return context ? context->NumberOfInputs() : 0;
  };
  Newcomer newcomer(run.host);
  run.host.SetFrameSeconds(0.033f);
  int32_t before = 0;
  for (int actions = 0; newcomer.Shots() == 0; ++actions) {
    ASSERT_LT(actions, 100);
    ASSERT_GE(inputs(), before) << "The pass was lost";
    before = inputs();
    newcomer.Act();
  }
}

TEST_F(FirstHalfHourTest, WhoeverDoesWhatTheHandShowsScoresAtTheFirstTryInEachLesson) {
  constexpr int MostActions = 300;
  std::vector<std::string> scored, lost;
  const base::Callback<void(const match::HighlightEnded&)> listener = [&](const match::HighlightEnded& ended) {
    const match::Highlight& chance = *ended.activeHighlight;
    (chance.highlightOutcome == match::HighlightOutcome::Goal ? scored : lost).push_back(chance.scenarioId);
  };
  GameRun run(device.path);
  run.WaitForLogin();
  Newcomer newcomer(run.host);
  run.host.SetFrameSeconds(0.033f);
  using enum match::TutorialPhase;
  auto phase = None;
  for (int actions = 0; phase != V2_FreePractice1; ++actions) {  // there no hand shows anything
    ASSERT_LT(actions, MostActions) << "He scored in " << testing::PrintToString(scored);
    newcomer.Act();
    const auto& match = match::MatchModel::Instance().Data();
    const auto before = std::exchange(phase, match ? match->tutorialState.CurrentPhase() : None);
    if (before == None && phase != None) match::MatchEvents::I().OnHighlightEnded += listener;
  }
  match::MatchEvents::I().OnHighlightEnded -= listener;
  EXPECT_THAT(lost, testing::IsEmpty());
  EXPECT_EQ(scored.size(), 12u);
}

TEST_F(FirstHalfHourTest, APassAheadMayEndAnywhereInTheMarkedArea) {
  GameRun run(device.path);
  run.WaitForLogin();
  model::TutorialSettings::I().initialTutorialPhase = int32_t(match::TutorialPhase::V2_ThroughPass1);
  Newcomer newcomer(run.host);
  base::Callback<bool(match::Vector3)> isGoodPass;
  for (int actions = 0; !isGoodPass; ++actions) {
    ASSERT_LT(actions, 100);
    newcomer.Act();
    const auto* input = ui::Application::CurrentApp()->CurrentScreenRoot()->GetByType<screens::UserInputManager>();
    if (input) isGoodPass = input->CurrentLimits().isGoodPass;
  }
  const auto& context = dynamic_cast<const match::HighlightContext&>(*match::HighlightContextBase::I());
  for (const match::PropItemWrapper& area : context.Highlight().highlightScenario->props)
    if (area.type == match::PropItemType::MARKED_AREA) {
      for (const float end : {-0.5f, 0.5f})
        for (const float side : {-0.5f, 0.5f})
          EXPECT_TRUE(isGoodPass(area.position + match::Vector3{end * area.height, 0, side * area.width}));
    }
  EXPECT_FALSE(isGoodPass({-30, 0, 0}));
}

}  // namespace
}  // namespace startup
