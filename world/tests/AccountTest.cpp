/*
 * Checks the sample account for each career, and the order of the competition packs. The account
 * tests run once per career on a freshly built account: one sends it through the serializer, the
 * other compares its parts with each other, such as lineup with squad and ratings with training
 * requirements. The pack test stands alone and needs no account.
 */
#include "world/sample/Account.h"

#include <gtest/gtest.h>

#include <set>

#include "wire/Serializer.h"
#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Login.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Players.h"
#include "wire/messages/Squad.h"
#include "wire/messages/TrophyRoad.h"
#include "world/Packs.h"

namespace Communication {
namespace {

constexpr int64_t Now = 1'800'000'000'000;

// Inside this struct its own name hides the function SampleAccount, hence the qualified call.
struct SampleAccount : testing::TestWithParam<Career> {
  const std::shared_ptr<CleanLoginResponse> account = Communication::SampleAccount(Now, GetParam());
};

TEST_P(SampleAccount, ComesBackWholeFromItsBytes) {
  EXPECT_EQ(*Serializer().DeepClone(*account), *account);
  // Building the account twice must give the same bytes, so nothing in it may depend on chance or
  // on the clock.
  EXPECT_EQ(Serializer().Serialize(*account), Serializer().Serialize(*Communication::SampleAccount(Now, GetParam())));
}

// What the game relies on without asking.
TEST_P(SampleAccount, FitsTogether) {
  std::set<std::string> players;
  std::set<int32_t> ratings;
  for (const auto& player : account->squadData->allPlayers) {
    players.insert(player->playerId);
    ratings.insert(player->stats->currentOVR);
    EXPECT_GT(player->currentStamina, account->squadData->staminaInfo->minimumStaminaToPlay) << player->lastName;
    EXPECT_GT(player->contractMatchesRemaining, 0) << player->lastName;
  }
  // Ids that occurred twice would make the set smaller than the list.
  EXPECT_EQ(players.size(), account->squadData->allPlayers.size());

  const auto& lineup = account->squadData->currentLineup->playersOnPitch;
  EXPECT_EQ(std::set(lineup.begin(), lineup.end()).size(), 11u);
  for (const auto& id : lineup) EXPECT_TRUE(players.contains(id)) << id;
  EXPECT_EQ(account->squadData->allPlayers[0]->position, PositionOnPitch::GK);

  for (const auto& requirement : account->trainingData->trainingRequirements) {
    // A requirement covers its own rating and the one below: 65 takes out 65 and 64. What is left
    // at the end has no requirement.
    ratings.erase(requirement->ovr);
    ratings.erase(requirement->ovr - 1);
  }
  // The message is only put together when the check fails, and then the set has a first element to
  // read.
  EXPECT_TRUE(ratings.empty()) << *ratings.begin() << " can't be trained";

  // Starts below zero so that the first milestone may lie at 0 fans.
  int64_t fans = -1;
  int32_t stadium = 0;
  for (const auto& milestone : account->trophyRoadSettings->milestones) {
    EXPECT_GT(milestone->fans, fans);
    fans = milestone->fans;
    // Milestones without a stadium don't count here; those with one must bring the levels 1, 2, 3
    // and so on, without a gap.
    if (!milestone->stadium) continue;
    EXPECT_EQ(milestone->stadium->level, ++stadium);
  }
}

INSTANTIATE_TEST_SUITE_P(EveryCareer, SampleAccount,
                         testing::Values(Career::BrandNew, Career::FirstWeek, Career::FullSeason,
                                         Career::EverythingUnlocked, Career::Empty),
                         [](const auto& career) {
                           std::string name = base::ToText(career.param);
                           // GoogleTest takes only letters, digits and underscores in the names of
                           // parameters, so blanks have to go.
                           std::erase(name, ' ');
                           return name;
                         });

TEST(SamplePacks, HoldMoreTheFurtherOneCameInACompetition) {
  using enum PackInfo::PackType;
  const std::vector<PackInfo::PackType> competitions[] = {
      {League, LeaguePosition5, LeaguePosition4, LeaguePosition3, LeagueRunnerUp, LeagueWinner},
      {Cup, CupLast16, CupQuarterFinal, CupSemifinal, CupRunnerUp, CupWinner},
      {ChampionsLeagueGroup, ChampionsLeagueLast16, ChampionsLeagueQuarterFinal, ChampionsLeagueSemifinal,
       ChampionsLeagueRunnerUp, ChampionsLeagueWinner}};
  for (const auto& places : competitions) {
    // Each pack is compared with the one before it, so the lists above must run from the worst
    // result to the best.
    for (size_t i = 1; i < places.size(); ++i) {
      // Copies the chances, as the pack they come from may be gone after this statement.
      const PackChances better = *world::Pack(places[i], 2)->packReward->packChances;
      const PackChances worse = *world::Pack(places[i - 1], 2)->packReward->packChances;
      EXPECT_GT(better.tokensMin, worse.tokensMin) << base::ToText(places[i]);
      EXPECT_GT(better.moneyMax, worse.moneyMax) << base::ToText(places[i]);
      EXPECT_GE(better.newPlayerMinOvr, worse.newPlayerMinOvr) << base::ToText(places[i]);
    }
  }
}

}  // namespace
}  // namespace Communication
