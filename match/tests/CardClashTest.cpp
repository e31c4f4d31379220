#include <gmock/gmock.h>

#include "match/clash/CardClashBalanceTest.h"
#include "match/clash/CardClashDataMocker.h"
#include "match/clash/ClashDeciders.h"
#include "match/clash/ClashMatch.h"
#include "match/clash/VodaRarezedaSimulationExecutor.h"
#include "match/flow/CardClash.h"
#include "match/flow/ClashTeams.h"
#include "match/tests/MatchWorld.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"

namespace match {
namespace {

struct CardClashTest : testing::Test {
  MatchWorld world;
};

VodaRarezeda::TeamData Team(bool isHome, int32_t ovr) {
  return {.players = CardClashBalanceTest::GetRandomPlayers(isHome, ovr),
          .tacticsData = {.attackingSide = TacticAttackingSide::Neutral, .mentality = TacticMentality::Neutral}};
}

// Whatever the tactics and whoever is missing, the ball goes from one player to the next until the highlight can begin.
TEST_F(CardClashTest, TheBallComesToWhereTheHighlightBegins) {
  auto home = CardClashDataMocker::GetRandomTeamData(true), away = CardClashDataMocker::GetRandomTeamData(false);
  for (int32_t match = 0; match < 600; ++match) {
    home.tacticsData = {TacticAttackingSide(match % 5), TacticMentality(match % 3), ActionPreference(match / 3 % 3)};
    if (match == 400) std::erase_if(home.players, [](const auto& p) { return p->position == PositionOnPitch::ST; });

    const auto highlights = VodaRarezedaSimulationExecutor::GenerateHighlights(home, away);
    ASSERT_EQ(highlights.size(), 8u);
    EXPECT_EQ(
        std::count_if(highlights.begin(), highlights.end(), [](auto& h) { return h.isRiggingSetToHomeAttacking; }), 4);
    for (const auto& highlight : highlights) {
      const ClashSequence& sequence = highlight.clashSequence;
      EXPECT_EQ(sequence.isClashSequenceEndingInWhistleBlow, &highlight == &highlights.back());
      EXPECT_FALSE(sequence.clashes.front().battleHappened);
      EXPECT_EQ(sequence.clashes.front().attacker->IsHome(), sequence.homeHasBallAtStart);

      ClashData::Player carrier = sequence.clashes.front().attacker;
      ZoneType zone = sequence.clashes.front().attackerStartingZone;
      for (const ClashData& clash : sequence.clashes) {
        ASSERT_EQ(clash.attacker, carrier);
        ASSERT_EQ(clash.attackerStartingZone, zone);
        ASSERT_NE(clash.defender->IsHome(), carrier->IsHome());
        if (clash.passReceiver) {
          ASSERT_NE(clash.passReceiver, carrier);
          ASSERT_EQ(clash.passReceiver->IsHome(), carrier->IsHome());
        }
        if (clash.attackerWonBattle && clash.passReceiver) carrier = clash.passReceiver;
        if (!clash.attackerWonBattle) carrier = clash.defender;
        zone = clash.attackerWonBattle ? clash.newZone : ZoneTypeUtil::MapMyZoneToOpponentsZone(zone);
      }
      EXPECT_EQ(carrier->IsHome(), sequence.HomeAttacksNext());
      if (sequence.isClashSequenceEndingInWhistleBlow) continue;
      const ZoneType wanted = ZoneTypeUtil::GetZoneTypeForHighlightDifficulty(sequence.highlightDifficulty, zone);
      if (sequence.highlightDifficulty != HighlightDifficulty::SuperEasy) {
        EXPECT_EQ(zone, wanted);
      }
      EXPECT_GE(zone, ZoneType::OpponentLong);
    }
  }
}

TEST_F(CardClashTest, AMatchHasEightHighlights) {
  const auto home = Team(true, 70), away = Team(false, 70);
  VodaRarezedaSimulationExecutor clash(70, 70);
  for (int32_t i = 0; i < 8; ++i) clash.GenerateNextClashSequenceHighlight(home, away);
  EXPECT_ANY_THROW(clash.GenerateNextClashSequenceHighlight(home, away));
}

TEST_F(CardClashTest, SettingsSayHowMuchEachAdvantageCounts) {
  auto& settings = VodaRarezedaSettings::I();
  const struct {
    float luck, rigging, historyPower, formationBonus;
    ClashSequenceSimulationData data;
    int32_t statDiff, inBelt;
    float chance;
  } cases[] = {
      {0.5f, 0, 0, 0, {.clashesCount = 4}, 5, 0, 0.990f},
      {0, 0, 0, 0, {.clashesCount = 4}, -1, 0, 0},
      {0.5f, 0.3f, 0, 0, {.clashesCount = 4}, 0, 0, 0.5f},
      {0.5f, 0.3f, 0, 0, {.clashesCount = 4, .currentClashIndex = 3}, 0, 0, 0.2f},
      {0.5f, 0.3f, 0, 0, {.isRiggingSetToHomeAttacking = true, .clashesCount = 4, .currentClashIndex = 3}, 0, 0, 0.8f},
      {0.5f, 0, 0.15f, 0, {.clashesCount = 4, .clashesDiff = 2}, 0, 0, 0.7f},
      {0.5f, 0, 0, 0.1f, {.clashesCount = 4}, 0, -2, 0.3f},
  };
  for (const auto& c : cases) {
    settings.luck = c.luck;
    settings.rigging = c.rigging;
    settings.historyPower = c.historyPower;
    settings.formationBonus = c.formationBonus;
    EXPECT_NEAR(BattleWinnerDecider::WinnerDeciderCalculation(c.data, c.statDiff, c.inBelt), c.chance, 0.001f);
  }
}

TEST_F(CardClashTest, NobodyLeavesThePitch) {
  using enum ZoneChange;
  const struct {
    ZoneType zone;
    Chances<ZoneChange> authored, possible;
  } cases[] = {
      {ZoneType::FriendlyBox,
       {{GoBackOneZone, 0.2f}, {StayInSameZone, 0.3f}, {PushOneZone, 0.3f}, {PushTwoZones, 0.2f}},
       {{GoBackOneZone, 0}, {StayInSameZone, 0.3667f}, {PushOneZone, 0.3667f}, {PushTwoZones, 0.2667f}}},
      {ZoneType::OpponentBox,
       {{GoBackOneZone, 0.25f}, {StayInSameZone, 0.25f}, {PushOneZone, 0.25f}, {PushTwoZones, 0.25f}},
       {{GoBackOneZone, 0.5f}, {StayInSameZone, 0.5f}, {PushOneZone, 0}, {PushTwoZones, 0}}},
      {ZoneType::OpponentClose,
       {{GoBackOneZone, 0.5f}, {StayInSameZone, 0}, {PushOneZone, 0.3f}, {PushTwoZones, 0.2f}},
       {{GoBackOneZone, 0.6f}, {StayInSameZone, 0}, {PushOneZone, 0.4f}, {PushTwoZones, 0}}},
  };
  for (const auto& [zone, authored, possible] : cases) {
    const auto steps = NewZoneByMentalityImpactProbability{.neutralMentalityProbabilities = authored}.GetPossibleSteps(
        TacticMentality::Neutral, zone);
    for (const auto& [step, chance] : possible) EXPECT_NEAR(steps.at(step), chance, 0.001f) << base::ToText(zone);
  }
}

TEST_F(CardClashTest, TheBetterSideGetsTheEasierHighlights) {
  using enum HighlightDifficulty;
  HighlightDifficultySettings::I().data = {{-7, {Hard}}, {7, {Easy, SuperEasy}}};
  HighlightDifficultyDecider decider(82, 70);
  const auto next = [&] { return decider.Execute(true); };
  EXPECT_THAT((std::vector{next(), next()}), testing::UnorderedElementsAre(Easy, SuperEasy));
  EXPECT_THAT((std::vector{next(), next()}), testing::UnorderedElementsAre(Easy, SuperEasy));
  EXPECT_EQ(next(), Medium);
  EXPECT_EQ(decider.Execute(false), Hard);
  EXPECT_EQ(HighlightDifficultyDecider(70, 71).Execute(true), Medium) << "the table has no such row";
}

// With room for chance: five times what it may do in so many matches.
TEST_F(CardClashTest, ResultsFeelRight) {
  const int32_t matches = 4000;
  const auto play = [&](int32_t homeOvr) {
    std::array<double, 3> shares = {};  // wins, losses, goals
    const auto home = Team(true, homeOvr), away = Team(false, 70);
    for (int32_t i = 0; i < matches; ++i) {
      const auto score = PlayClashMatch(home, away);
      shares[0] += score.GoalDifference() > 0;
      shares[1] += score.GoalDifference() < 0;
      shares[2] += score.homeScore + score.awayScore;
    }
    for (double& share : shares) share /= matches;
    return shares;
  };
  const auto equal = play(70), better = play(80);
  EXPECT_NEAR(equal[0], equal[1], 0.07);
  EXPECT_GT(equal[2], 2);
  EXPECT_LT(equal[2], 4);
  EXPECT_NEAR(better[0], 0.67, 0.08);
  EXPECT_GT(better[1], 0.05) << "the weak win now and then";
}

// Whoever is told before the match that he has three great chances gets three, as long as both sides attack as often as
// planned; and the better team's are better.
TEST_F(CardClashTest, ChancesAreWhatWasToldBeforeTheMatch) {
  VodaRarezedaSettings::I().homeTeam = Team(true, 70);
  VodaRarezedaSettings::I().awayTeam = Team(false, 70);
  const auto match = MatchDataHelper::CreateDummyMatchData(MatchType::PlaySession, {}, 4, false);
  match->highlightData.highlights.clear();
  for (int32_t i = 0; i < 8; ++i)
    match->highlightData.highlights.push_back(std::make_shared<Highlight>(
        Highlight{.highlightIndex = i, .isHomeAttacking = i % 2 == 0, .highlightScenario = HighlightScenario()}));
  SetUpClashTeams(*match);
  PlanChances(*match);
  std::array<std::multiset<ScenarioDifficulty>, 2> told, had;
  for (const auto& highlight : match->highlightData.highlights)
    told[highlight->isHomeAttacking].insert(highlight->highlightScenario->difficulty);

  CardClash clash(*match);
  for (int32_t i = 0; i < 7; ++i) {
    clash.GenerateNext();
    Highlight highlight = {.isHomeAttacking = i % 2 == 0};
    clash.Decide(highlight, {0.8f, 0.2f});
    auto& side = had[highlight.isHomeAttacking];
    if (side.size() < 4) side.insert(highlight.highlightScenario->difficulty);
  }

  clash.GenerateNext();
  Highlight last = {.highlightScenario = HighlightScenario{.difficulty = ScenarioDifficulty::HARD}};
  clash.Decide(last, {0.8f, 0.2f});
  EXPECT_EQ(last.highlightScenario->difficulty, ScenarioDifficulty::EASY) << "the greatest chance ends each match";
  for (const bool isHome : {true, false})
    EXPECT_TRUE(std::ranges::includes(told[isHome], had[isHome])) << (isHome ? "home" : "away");
}

// A clash can leave the ball anywhere, above all before a match's last chance, which is always one of the greatest.
TEST_F(CardClashTest, NoOpeningIsPlayedMuchMoreOftenThanOthers) {
  using enum HighlightDifficulty;
  const struct {
    HighlightDifficulty difficulty;
    float from, to;  // metres from the centre
  } cases[] = {{SuperEasy, -30, 40}, {Easy, 18, 32}, {Medium, 8, 28}, {Hard, 8, 22}};
  for (const auto& [difficulty, from, to] : cases) {
    std::map<std::string, double> shares;
    const int32_t steps = 40;
    for (int32_t x = 0; x < steps; ++x)
      for (int32_t z = 0; z < steps; ++z) {
        const Vector3 ball = {from + (to - from) * float(x) / steps, 0, 19 * float(z) / steps};
        const auto best = MatchDataHelper::GetBestScenario(
            ball, true, MatchDataHelper::FetchGeneratedScenariosByDifficulty(difficulty));
        shares[best.scenario->scenarioName] += 1.0 / (steps * steps);
      }
    for (const auto& [name, share] : shares) EXPECT_LT(share, 0.15) << name;
  }
}

// The highlight goes on where the clash has ended, whoever was to attack in it, and at home as away.
TEST_F(CardClashTest, TheWinnerAttacksFromWhereHeHasTheBall) {
  VodaRarezedaSettings::I().homeTeam = Team(true, 70);
  VodaRarezedaSettings::I().awayTeam = Team(false, 70);
  const auto match = MatchDataHelper::CreateDummyMatchData(MatchType::PlaySession, {}, 4, false);
  match->awayUser->squad->SetFormation(SquadFormation::F433);
  VodaRarezedaSettings::I().UserTeam().tacticsData.actionPreference = ActionPreference::Dribbling;
  for (const bool isUserHome : {true, false}) {
    match->isUserHome = isUserHome;
    SetUpClashTeams(*match);
    EXPECT_EQ(VodaRarezedaSettings::I().homeTeam.tacticsData.actionPreference == ActionPreference::Dribbling,
              isUserHome);
    EXPECT_EQ(VodaRarezedaSettings::I().UserTeam().tacticsData.actionPreference, ActionPreference::Dribbling)
        << "his tactics go with him";
    CardClash clash(*match);
    std::set<std::string> played;
    for (int32_t i = 0; i < 8; ++i) {
      const ClashSequence& sequence = clash.GenerateNext();
      const bool homeWon = sequence.HomeAttacksNext(), userWon = homeWon == isUserHome;
      Highlight highlight = {.isHomeAttacking = i % 2 == 0};
      clash.Decide(highlight, {userWon ? 0.85f : 0.15f, 0.2f});

      EXPECT_EQ(highlight.isHomeAttacking, homeWon);
      ASSERT_TRUE(highlight.highlightScenario);
      const HighlightScenario& scenario = *highlight.highlightScenario;
      EXPECT_EQ(scenario.isAttackingOnRightGoal, userWon);
      EXPECT_EQ(scenario.ballPosition.x > 0, userWon) << highlight.scenarioId;
      EXPECT_GT(scenario.ballPosition.z, -0.1f) << "the far side is the left one of who attacks to the right";
      EXPECT_EQ(scenario.attackingTeamData.formation, homeWon ? SquadFormation::F442 : SquadFormation::F433);
      EXPECT_EQ(scenario.attackingTeamData.positions.at(size_t(scenario.playerWithBallIndex)), scenario.ballPosition);
      if (clash.Carrier().position != PositionOnPitch::GK) {
        EXPECT_EQ(scenario.playerWithBallIndex, clash.Carrier().index % 11);
      }
      EXPECT_EQ(clash.Carrier().IsHome(), homeWon);
      EXPECT_TRUE(played.insert(highlight.scenarioId).second) << "no scenario comes twice";
    }
    clash.GenerateNext();  // of a match with more highlights than usual
  }
}

}  // namespace
}  // namespace match
