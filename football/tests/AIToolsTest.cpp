/*
 * Checks the helpers behind the teams' decisions, mostly with small inputs whose results can be
 * worked out by hand. Hungarian is compared with a search through all pairings instead. The two
 * AIAssets tests look at the shipped settings, so a change to those files can break them without
 * any change to code.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>

#include "core/json/JsonMapper.h"
#include "football/ai/Hungarian.h"
#include "football/ai/Line.h"
#include "football/ai/PitchZone.h"
#include "football/ai/TemporalSmoother.h"
#include "football/ai/ZuTeamTactic.h"
#include "football/behaviours/ForceSpotCalculator.h"
#include "football/match/FEStateCollector.h"
#include "football/match/RandomGenerator.h"
#include "football/tests/ThinkingMatch.h"

namespace football {
namespace {

// Draws 300 small problems of 1 to 6 rows and columns with costs from 0 to 8, few enough to try
// each pairing: at most 6! = 720.
TEST(Hungarian, FindsTheLeastTotalOfAllPairings) {
  RandomGenerator random(3);
  for (int round = 0; round < 300; ++round) {
    const int32_t rows = 1 + int32_t(random.Integer() % 6), columns = 1 + int32_t(random.Integer() % 6);
    const int32_t size = std::max(rows, columns);
    Hungarian problem(rows, columns);
    for (int32_t row = 0; row < rows; ++row)
      for (int32_t column = 0; column < columns; ++column) problem.Cost(row, column) = int32_t(random.Integer() % 9);
    // Copied before Solve runs, so that totals are taken from the costs as drawn, whatever Solve
    // does to its own.
    const Hungarian original = problem;
    const auto total = [&](const auto& columnOf) {
      int32_t sum = 0;
      // Runs over the larger of the two dimensions, so in a problem that isn't square the cells
      // that were never assigned count as well.
      for (int32_t row = 0; row < size; ++row) sum += Hungarian(original).Cost(row, columnOf(row));
      return sum;
    };

    std::vector<int32_t> order(size_t(size), 0);
    // next_permutation visits all orders only when it starts from the sorted one. The starting
    // value of 1000 lies above any possible total, which is at most 6 * 8 = 48.
    std::iota(order.begin(), order.end(), 0);
    int32_t least = 1000;
    do least = std::min(least, total([&](int32_t row) { return order[size_t(row)]; }));
    while (std::next_permutation(order.begin(), order.end()));
    EXPECT_EQ(problem.Solve(), least) << round;
    // The returned cost alone could be right with a wrong assignment, so the pairing is added up
    // too.
    EXPECT_EQ(total([&](int32_t row) { return problem.ColumnOf(row); }), least) << round;
  }
  EXPECT_ANY_THROW(Hungarian(12, 3));
}

TEST(FormationRemapUtil, SendsEachPlayerToTheNextPosition) {
  std::vector<Vector3> formation;
  for (int i = 0; i < 11; ++i) formation.push_back({float(i % 4) * 10, 0, float(i / 4) * 12});
  const std::vector<int32_t> wanted = {0, 4, 10, 1, 2, 9, 8, 3, 7, 5, 6};
  std::vector<Vector3> players;
  // Each player stands about 2.2 m from his slot while slots are at least 10 m apart, so the
  // nearest one is beyond doubt.
  for (const int32_t slot : wanted) players.push_back(formation[size_t(slot)] + Vector3{1, 0, -2});
  players[0] = {90, 0, 0};  // the goalkeeper stays in goal wherever he is
  EXPECT_EQ(FormationRemapUtil::Remap(players, formation), wanted);

  // With ten players for eleven positions, they are expected to keep the order in which they came.
  players.pop_back();
  EXPECT_EQ(FormationRemapUtil::Remap(players, formation), (std::vector<int32_t>{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
}

TEST(Line, MeasuresWhereSomebodyMeetsABall) {
  const ai::Line line = {{0, 0, 0}, {10, 0, 0}};
  float u;
  // The point lies 2 m beyond the end of a 10 m line. Unclamped, the line runs on: u is 1.2 and
  // the distance 0. Clamped, u stops at 1 and the 2 m remain.
  EXPECT_FLOAT_EQ(line.GetDistanceToPoint({12, 0, 0}, u), 0);
  EXPECT_FLOAT_EQ(u, 1.2f);
  EXPECT_FLOAT_EQ(line.GetDistanceToPointClamped({12, 0, 0}, u), 2);
  EXPECT_FLOAT_EQ(u, 1);
  EXPECT_FLOAT_EQ(ai::Line::TopSecretFormula(3, 4, 5), 4);
  EXPECT_FLOAT_EQ(ai::Line::TopSecretFormula(3, 6, 5), 3);
  // The ball is 4 m further on when he gets to its way.
  EXPECT_FLOAT_EQ(line.GetDistanceToPointImproved({3, 0, 3}, u, 5, 4), 5);
  // The point's foot is at 3 m, and 4 m further is 7 of 10. From (3, 0, 3) to (7, 0, 0) it is 4 m
  // along and 3 m across, hence the distance of 5.
  EXPECT_FLOAT_EQ(u, 0.7f);
  // The second segment ends a metre short of the first, so this holds only if it is extended
  // beyond its ends.
  EXPECT_TRUE(line.IntersectsWith({{5, 0, -1}, {5, 0, -2}}));
  EXPECT_FLOAT_EQ(ai::Line::DistanceBetweenLines(line, {{2, 0, 3}, {8, 0, 3}}), 3);
  EXPECT_TRUE(line.WhatSide({5, 0, 1}));
  EXPECT_FALSE(line.WhatSide({5, 0, -1}));
}

TEST(PitchZoneGrid, MovesItsZonesOverThePitch) {
  FEStateCollector collector;
  // 25 m in five parts gives zones 5 m wide, with centres from -10 to 10. With all values equal,
  // the first zone is the greatest.
  PitchZoneGrid grid(collector, {}, -12.5f, 12.5f, -12.5f, 12.5f, 5, 5);
  EXPECT_EQ(grid.GetMaxZoneIndex(), 0);
  EXPECT_EQ(grid.Grid()[0].CenterScaled(), (Vector3{-10, 0, -10}));
  grid.RecenterToUnormalizedPosition({30, 0, 10});
  // The last zone moves from (10, 0, 10) to (40, 0, 20) and reaches 2.5 m to each side, so x = 37
  // is just outside.
  EXPECT_TRUE(grid.Grid()[24].IsInPitchZone({40, 0, 20}));
  EXPECT_FALSE(grid.Grid()[24].IsInPitchZone({37, 0, 20}));
  grid.Grid()[7].zoneValue = 1;
  // Index 7 is 1 * 5 + 2, with x changing slowest: an offset of (-5, 0, 0) from the new centre.
  EXPECT_EQ(grid.GetMaxZone()->CenterScaled(), (Vector3{25, 0, 10}));

  const auto others = PitchZones::GetPitchZones(1, {});
  EXPECT_TRUE(others[0].IsInPitchZone({52.5f, 0, 0})) << "the goalkeeper of team 1";
  EXPECT_EQ(others[0].CenterScaled(), (Vector3{0.9f * 52.5f, 0, 0}));
}

TEST(ForceSpotCalculator, AddsUpWhatDrawsAndDrives) {
  constexpr auto Repel = e_MagnetType::Repel;
  constexpr auto Variable = e_DecayType::Variable;
  struct Case {
    const char* what;
    std::vector<ForceSpot> spots;
    float movement;  // along x
  };
  // The expected values fit a mean weighted by strength, times 7. In the last case the left spot
  // pulls with 1 and the right one with 1 - 9 / 18 = 0.5, so (-1 + 0.5) / 1.5 is -1/3. For the
  // same reason a power of 3 on its own changes nothing; there the movement is halved by being
  // only 1 m away.
  for (const Case& c : std::vector<Case>{
           {"nothing", {}, 0},
           {"drawn", {{.origin = {20, 0, 0}, .power = 1}}, 7},
           {"nearly there", {{.origin = {1, 0, 0}, .power = 3}}, 3.5f},
           {"driven", {{.origin = {20, 0, 0}, .magnetType = Repel, .power = 1}}, -7},
           {"both from one side",
            {{.origin = {9, 0, 0}, .power = 1}, {.origin = {9, 0, 0}, .magnetType = Repel, .power = 1}},
            0},
           {"too far", {{.origin = {9, 0, 0}, .decayType = Variable, .power = 1, .scale = 8}}, 0},
           {"half as strong",
            {{.origin = {-9, 0, 0}, .power = 1}, {.origin = {9, 0, 0}, .decayType = Variable, .power = 1, .scale = 18}},
            -7.0f / 3}}) {
    ForceSpotCalculator calculator;
    for (const ForceSpot& spot : c.spots) calculator.Add(spot);
    EXPECT_NEAR(calculator.GetForceFieldMovement({}, 2).x, c.movement, 1e-4f) << c.what;
  }

  ForceSpotCalculator calculator;
  calculator.Add({.origin = {10, 0, 3}, .magnetType = Repel, .power = 1});
  EXPECT_TRUE(calculator.CollidesWithRepelAtSpeed({}, {1, 0, 0}, 5, 2)) << "he is there first";
  EXPECT_FALSE(calculator.CollidesWithRepelAtSpeed({}, {-1, 0, 0}, 5, 2));
}

TEST(TemporalSmoother, BlendsTheSamplesAroundATime) {
  TemporalSmootherFloat3 smoother;
  EXPECT_EQ(smoother.GetValue(100, 0), Vector3());
  smoother.SetValue({0, 0, 0}, 100);
  smoother.SetValue({1, 0, 0}, 116.667f);
  // 50 before 158.3335 is 108.3335, halfway between the two samples. The next query asks for a
  // time after the last sample and gets that sample.
  EXPECT_NEAR(smoother.GetValue(158.3335f, 50).x, 0.5f, 1e-4f);
  EXPECT_EQ(smoother.GetValue(900, 50).x, 1);
  for (int i = 0; i < 4; ++i) smoother.SetValue({2, 0, 0}, 200 + float(i));
  // Six samples were set. The time asked for is 110, which would lie between the first two;
  // getting exactly 1 shows that the second is now the oldest.
  EXPECT_EQ(smoother.GetValue(150, 40).x, 1) << "the first sample is gone";
}

TEST(ZuTeamTactic, ChangesOnlyWhatTheManagerChose) {
  TeamTacticsProperties properties;
  ZuTeamTactic tactic = {.marking = Marking::Neutral};
  EXPECT_EQ(tactic.ConvertToEngine(properties), properties);
  tactic = {.teamMentality = TeamMentality::HardAttacking, .marking = Marking::ManToMan};
  // These five fields are all that the two choices may change together, since the rest is compared
  // with untouched defaults.
  properties.position_offense_midfieldfocus = properties.position_defense_midfieldfocus = 0.7f;
  properties.position_defense_depth_factor = 0.75f;
  properties.position_defense_width_factor = 0.8f;
  properties.position_defense_microfocus_strength = 0.35f;
  EXPECT_EQ(tactic.ConvertToEngine({}), properties);
  tactic.offsideTrap = OffsideTrap(7);
  EXPECT_ANY_THROW(tactic.ConvertToEngine({}));
}

TEST(TacklingStyleTable, HasARowForEachTime) {
  const TacklingStyleTable table = {{{0, 1}, {2, 2}, {5, 3}}};
  // A row holds from its own time until the next one begins, so 4.99 still gives the row of 2, and
  // the last row has no end.
  for (const auto& [time, row] : {std::pair{0.0f, 1.0f}, {2, 2}, {4.99f, 2}, {100, 3}})
    EXPECT_EQ(table.GetTacklingData(time).standingTackleSlide, row) << time;
  EXPECT_ANY_THROW(table.GetTacklingData(-1));
  // A time before the first row gets that row, as long as it isn't negative.
  EXPECT_EQ((TacklingStyleTable{{{1, 1}}}).GetTacklingData(0.5f).standingTackleSlide, 1);
}

// Whatever a file names that the settings don't have would be skipped in silence.
TEST(AIAssets, NameOnlySettingsThatThereAre) {
  static const platform::AssetReaders readers;
  const platform::ResourceFolder files(platform::ShippedFolder() / "Resources", readers);
  const auto check = [&](const std::string& path, const base::Type& type) {
    const core::JsonData settings = core::JsonMapper::ToObject(files.LoadText(path));
    // Looks at the top level of each file only, and in one direction: a setting that a file leaves
    // out is no failure.
    for (const auto& [name, value] : settings.Members())
      EXPECT_TRUE(
          std::any_of(type.members.begin(), type.members.end(), [&](const auto& m) { return m.name == name; }) ||
          name == "TacticalInfluenceConfig")
          << path << ": " << name;
  };
  for (const char* settings : {"Settings/DefaultProxyAiSettings", "Settings/RiggingProxyAiSettings"})
    check(settings, base::TypeOf<ProxyAiSettings>());
  for (const std::string& path : files.Paths("AILevels")) check(path, base::TypeOf<AIDifficulty>());
  for (const std::string& path : files.Paths("TacticalConfig")) check(path, base::TypeOf<TacticalInfluenceConfig>());
}

TEST(AIAssets, StandInForWhatIsMissing) {
  AIAssets& assets = ShippedAIAssets();
  EXPECT_EQ(assets.GetAiVsAIDifficulty().marking, Marking::Neutral);
  // Compares addresses, so both ways must lead to the same object and not to an equal copy.
  EXPECT_EQ(&assets.GetAiVsAIDifficulty(), &assets.GetAiDifficultyByName("ai_vs_ai"));
  EXPECT_EQ(assets.LoadHeadlessConfigs().at(0).second, &assets.GetAiVsAIDifficulty());
  // An unknown name still has to give a difficulty whose tactics and tackling tables can be used.
  const AIDifficulty& unknown = assets.GetAiDifficultyByName("nobody's");
  EXPECT_EQ(unknown.TacticalInfluence().teamMentality, TeamMentality::Neutral);
  EXPECT_GT(unknown.GetTacklingTable(TacklingStyle::Hard).GetTacklingData(3).slidingTackleSlide, 0);
  EXPECT_FLOAT_EQ(assets.DefaultProxyAiSettings().EstimatePassDuration(20, false), 20 / 12.5f);
  EXPECT_FLOAT_EQ(assets.DefaultProxyAiSettings().EstimatePassDuration(50, true), 2.65f);
}

}  // namespace
}  // namespace football
