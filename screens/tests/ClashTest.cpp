#include <gtest/gtest.h>

#include "core/HostraProxy.h"
#include "match/flow/ClashTeams.h"
#include "model/competitions/LeagueModel.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "platform/input/Screen.h"
#include "screens/clash/ClockAndBarTransitionControl.h"
#include "screens/interlude/HighlightControl.h"
#include "screens/interlude/MatchChancesControl.h"
#include "screens/interlude/MatchEndedControl.h"
#include "screens/interlude/MatchTransitionControl.h"
#include "screens/results/MatchPopupHeader.h"
#include "screens/tests/ScreenWorld.h"
#include "services/analytics/QvAnalytics.h"

namespace screens {
namespace {

struct ClashWorld : testing::ScreenWorld {
  ClashWorld() {
    LogIn<model::UserModel, model::SquadModel, model::LeagueModel>();
    match.homeUser = match.awayUser = model::UserModel::Instance().Data();
    match.type = match::MatchType::League;
  }

  // Seconds until the routine is over; it has to be some day.
  float Play(
      base::Routine routine, const base::Callback<void()>& eachFrame = [] {}) {
    constexpr float FrameSeconds = 1 / 30.f, TooLong = 90;
    const base::Routine running = core::HostraProxy::StartFrameRoutine(std::move(routine));
    float seconds = 0;
    for (; running.IsRunning() && seconds < TooLong; seconds += FrameSeconds) {
      Frame(FrameSeconds);
      eachFrame();
    }
    EXPECT_FALSE(running.IsRunning());
    return seconds;
  }

  match::MatchData match;
};

// The ball goes from clash to clash over the board, and whoever has it at last attacks to his side from there.
TEST(CardClashOnScreen, LeadsTheClockAndTheBallToTheNextHighlight) {
  ClashWorld world;
  const auto clock = world.app->Popups().AddChild<ClockAndBarTransitionControl>();
  world.Frame();
  for (const bool isUserHome : {true, false}) {
    world.match.isUserHome = isUserHome;
    match::SetUpClashTeams(world.match);
    clock->Initialize(world.match);
    for (int32_t minute = 10; minute < 90; minute += 20) {
      match::Highlight highlight = {.minute = minute};
      float progress = 0;
      const float seconds = world.Play(clock->Animate(world.match, highlight), [&] {
        EXPECT_GE(clock->Board().Progress() + 0.001f, progress) << "the clock never runs back";
        progress = clock->Board().Progress();
      });
      const auto& clashes = clock->CardClash().Sequence().clashes;
      EXPECT_EQ(clock->Board().AllPositions().size(), clashes.size() + 1);
      EXPECT_LT(seconds, 6 + 4.5f * float(clashes.size()));
      EXPECT_EQ(progress, 1);
      const bool userWon = highlight.isHomeAttacking == isUserHome;
      ASSERT_TRUE(highlight.highlightScenario);
      EXPECT_EQ(highlight.highlightScenario->isAttackingOnRightGoal, userWon);
    }
  }
}

TEST(CardClashOnScreen, KeepsTheBallOverThePitchInAWindowThatChanges) {
  ClashWorld world;
  const auto clock = world.app->Popups().AddChild<ClockAndBarTransitionControl>();
  world.Frame();
  match::SetUpClashTeams(world.match);
  clock->Initialize(world.match);
  match::Highlight highlight;
  int frames = 0;
  world.Play(clock->Animate(world.match, highlight), [&] {
    const bool isWide = ++frames / 10 % 2 == 1;
    platform::Screen().SetDisplay({.width = isWide ? 2048 : 768, .height = 1536});
  });
  const auto middle = [&](const ui::Control& control) {
    const ui::UiBounds place = control.BoundsOnScreen();
    return place.x + place.width / 2;
  };
  const auto& dots = base::Deref(clock->Board().GetById<ui::ListControl>("dots"));
  EXPECT_NEAR(middle(base::Deref(clock->Board().GetById("ball"))),
              middle(base::Deref(dots.GetListItem(dots.ItemCount() - 1))), 2);
}

TEST(CardClashOnScreen, EndsWithoutItsAnimations) {
  ClashWorld world;
  const auto clock = world.app->Popups().AddChild<ClockAndBarTransitionControl>();
  clock->Board().GetComponent<ui::AnimationAddon>()->SetAnimationCollection(
      std::make_shared<ui::AnimationCollection>());
  world.Frame();
  match::SetUpClashTeams(world.match);
  clock->Initialize(world.match);
  match::Highlight highlight;
  world.Play(clock->Animate(world.match, highlight));
}

struct GestureCounter : services::IAnalyticsTracker {
  void Track(services::AnalyticsEvent& event) override { count += event.Record()->eventId == 100292; }
  void SetUserId(int64_t) override {}
  std::string TrackingSessionId() const override { return ""; }
  void EnteredBackground() override {}
  void EnteredForeground() override {}

  int count = 0;
};

TEST(MatchTransition, TellsOfGesturesFromTheCardClashUntilThePitchShows) {
  ClashWorld world;
  const auto tracker = std::make_shared<GestureCounter>();
  services::QvAnalytics::StartAnalytics(tracker);
  const auto transition = world.app->Popups().AddChild<MatchTransitionControl>();
  world.Frame();
  match::SetUpClashTeams(world.match);
  world.Play(transition->StartMatchIntro(world.match));
  world.app->Dispatch(ui::MouseEvents::Release);
  EXPECT_EQ(tracker->count, 0);

  match::Highlight highlight;
  int frames = 0;
  world.Play(transition->HighlightIntro(world.match, highlight), [&] {
    ++frames;
    world.app->Dispatch(ui::MouseEvents::Release);
  });
  EXPECT_EQ(tracker->count, frames - 1) << "the last frame ends it";
  services::QvAnalytics::StartAnalytics(nullptr);
}

// The user reads what the last chance means to him, wherever he plays and whoever has it.
TEST(LastChance, IsToldByTheScoreAndByWhoAttacks) {
  ClashWorld world;
  const auto card = world.app->Popups().AddChild<HighlightControl>();
  card->SetIsLocalUser(true);
  struct Case {
    model::MatchScore score;
    bool isUserHome, isOpponentAttacking;
    std::string text;
  };
  for (const auto& [score, isUserHome, isOpponentAttacking, text] :
       {Case{{1, 1}, true, false, "Take the lead"}, Case{{2, 1}, false, false, "you are 1 goal behind"},
        Case{{2, 1}, true, false, "you lead by 1 goal"}, Case{{1, 1}, false, true, "Keep it level"},
        Case{{1, 2}, false, true, "Keep your lead"}, Case{{1, 2}, true, true, "Don't concede"}}) {
    match::HighlightControlData data = {
        .isLast = true, .isOpponentAttacking = isOpponentAttacking, .isUserHome = isUserHome};
    data.highlightControlType = match::HighlightControlData::HighlightControlType::UserAttacking;
    data.score = std::make_shared<model::MatchScore>(score);
    card->SetData(data);
    EXPECT_TRUE(card->GetById<ui::Label>("descriptionLabel")->Text().find(text) != std::string::npos) << text;
  }
}

TEST(MatchChances, AreExplainedOnceUntilATapOrForAWhile) {
  ClashWorld world;
  const auto panel = world.app->Popups().AddChild<MatchChancesControl>();
  world.Frame();
  const auto secondsWith = [&](bool isNew, bool taps) {
    model::TutorialModel::Instance().Clear();
    if (!isNew) model::TutorialModel::Instance().Finish(model::TutorialType::FullMatch);
    panel->SetData(world.match);
    return world.Play(panel->DoIntroAnimation(), [&] {
      if (taps && panel->IsExplaining()) panel->Dispatch(ui::MouseEvents::Click);
    });
  };
  const float asUsual = secondsWith(false, false);
  EXPECT_GT(secondsWith(true, false), asUsual + 8);
  EXPECT_LT(secondsWith(true, false), asUsual + 1);
  ++model::UserModel::Instance().Data()->userId;  // another user of the device
  EXPECT_LT(secondsWith(true, true), asUsual + 1);
}

// The season may end during the match, and the user is in another division then.
TEST(MatchSummary, NamesTheDivisionOfTheMatchAsItsRewardsDo) {
  ClashWorld world;
  const auto panel = world.app->Popups().AddChild<MatchEndedControl>();
  const auto header = world.app->Popups().AddChild<MatchPopupHeader>();
  world.match.matchInfo.isKnockoutMatch = true;
  world.match.matchLevel = 5;
  ASSERT_NE(base::Deref(model::LeagueModel::Instance().CurrentDivision()).divisionId, 5);
  for (const auto& [type, name] :
       {std::pair(match::MatchType::League, "DIVISION 5"), std::pair(match::MatchType::Cup, "CUP 5"),
        std::pair(match::MatchType::ChampionsLeague, "CHAMPIONS LEAGUE 5")}) {
    world.match.type = type;
    panel->SetData(world.match);
    header->SetMatch(world.match);
    EXPECT_EQ(panel->GetById<ui::Label>("matchTypeSubLabel")->Text(), name);
    EXPECT_EQ(header->GetById<ui::Label>("nameLabel")->Text(), name);
  }
}

TEST(MatchSummary, NamesTheUserFirstAlsoInTheSecondLeg) {
  ClashWorld world;
  const auto panel = world.app->Popups().AddChild<MatchEndedControl>();
  const auto textOf = [&panel](const char* id) {
    const auto* label = panel->GetById<ui::Label>(id);
    return label->GloballyVisible() ? label->Text() : "";
  };
  struct Case {
    bool isUserHome;
    model::MatchScore score;
    std::optional<std::pair<int32_t, int32_t>> firstLeg;  // home and away goals in it
    std::string scoreText, aggregate;
    bool userWins, opponentWins;
  };
  for (const auto& [isUserHome, score, firstLeg, scoreText, aggregate, userWins, opponentWins] :
       {Case{true, {2, 2}, {}, "2-2", "", false, false}, Case{false, {3, 1}, {}, "1-3", "", false, true},
        Case{true, {1, 1, 4, 3}, {}, "<sup>4</sup> 1-1 <sup>3</sup>", "", true, false},
        Case{false, {1, 1, 0, 2}, {}, "<sup>2</sup> 1-1 <sup>0</sup>", "", true, false},
        Case{true, {2, 1}, {{1, 0}}, "2-1", "2-2", true, false},
        Case{false, {2, 1}, {{3, 0}}, "1-2", "4-2", false, true},
        Case{true, {2, 1, 3, 4}, {{2, 1}}, "<sup>3</sup> 2-1 <sup>4</sup>", "3-3", false, true}}) {
    world.match.isUserHome = isUserHome;
    world.match.matchScore = score;
    world.match.matchInfo.previousMatch = nullptr;
    if (firstLeg) {
      Communication::Match match;
      match.result = std::make_shared<Communication::MatchResult>();
      match.result->goalsHome = firstLeg->first;
      match.result->goalsAway = firstLeg->second;
      world.match.matchInfo.previousMatch = std::make_shared<model::MatchWrapper>(match);
    }
    panel->SetData(world.match);
    EXPECT_EQ(textOf("scoreLabel"), scoreText);
    world.Frame();
    const auto* shown = panel->GetById<ui::Label>("scoreLabel");
    const float width = shown->TextWidth() * float(shown->ActualFontSize()) / float(shown->FontSize());
    EXPECT_LE(width, shown->Size().width) << scoreText << " lies over the crests";
    EXPECT_EQ(textOf("aggregateLabel"), aggregate);
    EXPECT_EQ(panel->GetById("userWinnerLabel")->Visible(), userWins);
    EXPECT_EQ(panel->GetById("opponentWinnerLabel")->Visible(), opponentWins);
  }
}

// Whose first leg it was at home plays the second one away.
TEST(MatchSummary, ShowsTheFirstLegsScoreBeforeTheSecondLegAndAddsItAfterwards) {
  ClashWorld world;
  Communication::Match firstLeg;
  firstLeg.result = std::make_shared<Communication::MatchResult>();
  firstLeg.result->goalsHome = 3;
  firstLeg.result->goalsAway = 1;
  world.match.matchInfo.previousMatch = std::make_shared<model::MatchWrapper>(firstLeg);
  world.match.matchScore = {2, 0};
  for (const bool isOver : {false, true}) {
    const auto header = world.app->Popups().AddChild<MatchPopupHeader>();
    header->ShowMatchResult = isOver;
    header->SetMatch(world.match);
    const auto* aggregate = header->GetById<ui::Label>("aggregateLabel");
    EXPECT_TRUE(aggregate->GloballyVisible());
    EXPECT_EQ(aggregate->Text(), isOver ? "3-3" : "1-3");
    EXPECT_EQ(header->GetById("resultLabel")->GloballyVisible(), isOver);
    EXPECT_EQ(header->GetById("vsLabel")->GloballyVisible(), !isOver);
    header->Destroy();
  }
}

TEST(MatchChances, AreCountedForTheUserWhereverHePlays) {
  using match::ScenarioDifficulty;
  match::MatchData match;
  for (const auto& [isHomeAttacking, difficulty] :
       {std::pair(true, ScenarioDifficulty::EASY), std::pair(true, ScenarioDifficulty::HARD),
        std::pair(false, ScenarioDifficulty::EASY), std::pair(true, ScenarioDifficulty::EASY)})
    match.highlightData.highlights.push_back(std::make_shared<match::Highlight>(match::Highlight{
        .isHomeAttacking = isHomeAttacking, .highlightScenario = match::HighlightScenario{.difficulty = difficulty}}));
  for (const bool isUserHome : {true, false}) {
    match.isUserHome = isUserHome;
    const MatchChancesListItem::MatchChancesData easy(ScenarioDifficulty::EASY, match);
    EXPECT_EQ(easy.userCount, isUserHome ? 2 : 1);
    EXPECT_EQ(easy.opponentCount, isUserHome ? 1 : 2);
  }
}

}  // namespace
}  // namespace screens
