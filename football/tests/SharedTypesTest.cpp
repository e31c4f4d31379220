/*
 * Checks small types and helpers that other match code builds on: the clock, random numbers,
 * player ids, pooled memory, state records, searches and metrics. The tests are independent of one
 * another, and several pin exact values, so even a harmless-looking change of the arithmetic
 * shows.
 */
#include <gtest/gtest.h>

#include "football/animation/DravelTransform.h"
#include "football/animation/FootballerAnimationCommand.h"
#include "football/animation/GeometryUtilities.h"
#include "football/diagnostics/AnimationEngineStatHelpers.h"
#include "football/match/EnumerableExtensions.h"
#include "football/match/FEStateCollector.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"

namespace football {
namespace {

// The clock adds a rounded tick length each time and rounds the sum again, so a minute ends
// slightly below 60. Multiplying the ticks by their length would give other digits.
TEST(MatchTime, IsARunningSumInSinglePrecision) {
  MatchTime clock;
  for (int tick = 0; tick < 60; ++tick) clock.Tick();
  EXPECT_EQ(clock.currentAnimationTime.time, 1.00002027f);
  for (int tick = 60; tick < 3600; ++tick) clock.Tick();
  EXPECT_EQ(clock.currentAnimationTime.time, 59.9997864f);
  EXPECT_EQ(clock.currentAnimationTime.ticks, 3600);
}

TEST(RandomGenerator, DrawsTheAgreedNumbers) {
  RandomGenerator random(0);
  for (uint32_t expected : {907633385u, 2549804086u, 3584340087u}) EXPECT_EQ(random.Integer(), expected);
  EXPECT_EQ(RandomGenerator(1).Integer(), 1337126830u);
  // The first integer divided by 2 to the power of 32: 907633385 / 4294967296 is about 0.2113.
  // Stretched over -1 to 1 it becomes -1 + 2 * 0.2113, about -0.5774.
  EXPECT_EQ(RandomGenerator(0).Range(0, 1), 0.211324871f);
  EXPECT_EQ(RandomGenerator(0).Range(-1, 1), -0.577350259f);
  EXPECT_TRUE(RandomGenerator(-5).Proc(1));
}

// Eleven ids make a team and the first of them is the goalkeeper, so 21 is place 21 - 11 = 10 of
// team 1.
TEST(PlayerId, KnowsItsTeamAndItsPlaceInIt) {
  EXPECT_EQ(PlayerId{10}.TeamId(), 0);
  EXPECT_EQ(PlayerId{11}.PlayerIdInTeam(), 0);
  EXPECT_TRUE(PlayerId{11}.IsGoalkeeper());
  EXPECT_EQ(PlayerId{21}.PlayerIdInTeam(), 10);
  PerPlayer<int> goals = {};
  goals[PlayerId{21}] = 2;
  EXPECT_THROW(goals[InvalidPlayerId], base::IndexOutOfRangeException);
}

TEST(MatchMemory, UsesAgainWhatIsGivenBackAndOutlivesItsMatch) {
  auto memory = std::make_unique<MatchMemory>();
  auto kept = memory->New<DravelFootballerAnimationCommand>();
  // The command is a temporary and is given back at the end of this statement, so the next one
  // should get the same place. The address is compared but never read through.
  const void* place = memory->New<DravelFootballerAnimationCommand>().get();
  EXPECT_EQ(memory->New<DravelFootballerAnimationCommand>().get(), place);
  // A command that is still held must stay usable, and must be able to be given back, after its
  // memory object is gone.
  memory.reset();
  kept->AddEntry(1, {});
  kept.reset();
}

// Data can be read only after Done, and nothing can be added from then on. Ending a section that
// was not begun throws as well.
TEST(StateCollector, KeepsRecordsInOrderAndSectionsWhereTheyEnd) {
  FEStateCollector collector;
  MatchTime first, second, inside, last;
  collector.AddState("first", first);
  collector.BeginSection("section");
  collector.AddState("inside", inside);
  collector.EndSection();
  collector.AddState("second", second);
  EXPECT_ANY_THROW(collector.GetCollectedData());
  EXPECT_ANY_THROW(collector.EndSection());
  collector.Done();
  EXPECT_ANY_THROW(collector.AddState("last", last));

  const auto& root = collector.GetCollectedData().root;
  ASSERT_EQ(root.children.size(), 3u);
  EXPECT_EQ(root.children[1].title, "section");
  // Records are numbered in the order they were added, across sections; the section itself takes
  // no number.
  EXPECT_EQ(root.Find("inside")->state, 1);
  EXPECT_EQ(root.ToText(), "Root\n  first\n  section\n    inside\n  second\n");
}

// A comparison with NaN is false, so a leading NaN needs care: the largest skips it, while the
// smallest keeps it. Leaving out the first pair gives 'd' as the smallest.
TEST(EnumerableExtensions, TakeTheFirstOfEqualKeysAndNeverNanAsTheLargest) {
  const std::vector<std::pair<char, float>> pairs = {{'a', NAN}, {'b', 3}, {'c', 3}, {'d', 1}};
  const auto key = [](const auto& pair) { return pair.second; };
  EXPECT_EQ(MaxObject(pairs, key).first, 'b');
  EXPECT_EQ(MinObject(pairs, key).first, 'a');
  EXPECT_EQ(MinObject(std::span(pairs).subspan(1), key).first, 'd');
  EXPECT_THROW(MaxObject(std::vector<int>(), [](int value) { return value; }), base::Exception);
}

TEST(BallContactKickType, NamesTheKicksAmongTheContacts) {
  // Converting there and back must return the same kick for each name. A trap is a contact but no
  // kick, so it has no counterpart.
  for (const auto& [kick, name] : EnumNames(BallContactKickType()))
    EXPECT_EQ(ToBallContactKickType(ToBallContactType(kick)), kick) << name;
  EXPECT_THROW(ToBallContactKickType(BallContactType::Trap), base::Exception);
}

TEST(Metrics, TakeTheMiddleOfSortedNumbers) {
  EXPECT_EQ(GetMetrics(std::array{1.0f, 2.0f, 9.0f}).median, 2);
  // With an even count the median is the mean of the middle two, (2 + 3) / 2.
  EXPECT_EQ(GetMetrics(std::array{1.0f, 2.0f, 3.0f, 10.0f}).median, 2.5f);
  EXPECT_EQ(GetMetrics(std::array{1.0f, 2.0f, 3.0f, 10.0f}).average, 4);
}

}  // namespace
}  // namespace football
