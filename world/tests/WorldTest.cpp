/*
 * Checks that the sample competitions, leaderboards, squads, transfers and shop agree with each
 * other and with the account. Most tests make a World, which holds the account's user id and the
 * three competitions for one fixed time, and follow ids or shared objects from one sample to the
 * next. Others look at the generated players and clubs, whose ratings, skills and faces have to
 * keep certain rules. The last one sends the samples through the serializer.
 */
#include "world/sample/World.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "wire/Heads.h"
#include "wire/Serializer.h"
#include "wire/messages/Login.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Training.h"
#include "wire/messages/Wallet.h"
#include "world/Clubs.h"
#include "world/Divisions.h"
#include "world/Players.h"
#include "world/Shop.h"
#include "world/sample/Account.h"

namespace Communication {
namespace {

constexpr int64_t Now = 1'800'000'000'000;

// Each test makes its own, so one that writes into a competition, as the cup test does, leaves the
// others alone.
struct World {
  int64_t me = SampleAccount(Now)->userInfo->userId;
  std::shared_ptr<LeagueData> league = SampleLeague(Now);
  std::shared_ptr<CupData> cup = SampleCup(Now);
  std::shared_ptr<ChampionsLeagueData> championsLeague = SampleChampionsLeague(Now);
};

TEST(SampleWorld, HasAMatchForTheUserInEveryCompetition) {
  const World world;
  // Shared pointers are equal when they point to the same object, so the next match must be the
  // very one in the round and not a copy with the same content.
  const auto has = [](const auto& matches, const auto& match) {
    return !match->result && std::ranges::count(matches, match) == 1;
  };
  EXPECT_TRUE(has(world.league->rounds[size_t(world.league->currentRoundIndex)]->match, world.league->nextMatch));
  // Only the first group is searched, so the user has to be in it.
  EXPECT_TRUE(has(world.championsLeague->groups[0]->rounds[size_t(world.championsLeague->currentRound)]->match,
                  world.championsLeague->nextMatch));
  const auto& ties = world.cup->rounds[size_t(world.cup->currentRoundIndex)]->ties;
  // The user's cup match is the second of a tie, whose first has been played.
  EXPECT_EQ(std::ranges::count(ties, world.cup->nextMatch, &CupTie::secondMatch), 1);
  for (const auto& match : {world.league->nextMatch, world.cup->nextMatch, world.championsLeague->nextMatch})
    EXPECT_TRUE(match->home->userInfo->userId == world.me || match->away->userInfo->userId == world.me);
}

TEST(SampleWorld, HasTablesThatAddUp) {
  const World world;
  const auto check = [](const auto& table, size_t size) {
    EXPECT_EQ(table->participants.size(), size);
    // The start value lets the first row pass whatever its points are. After that each row is
    // compared with the one above it.
    int32_t goals = 0, wins = 0, before = INT32_MAX;
    for (const auto& row : table->participants) {
      goals += row->goalDifference;
      wins += row->wins - row->losses;
      EXPECT_LE(row->points, std::exchange(before, row->points));
      EXPECT_EQ(row->matchesPlayed, row->wins + row->draws + row->losses);
    }
    // What one club wins another loses: a 2:0 adds 2 and -2 to the goals, and a win and a loss to
    // the wins. So both sums come to 0 over a whole table.
    EXPECT_EQ(goals, 0);
    EXPECT_EQ(wins, 0);
  };
  check(world.league->table, 18);
  for (const auto& group : world.championsLeague->groups) check(group->table, 4);

  int32_t matches = 0;
  for (const auto& round : world.league->rounds) matches += int32_t(round->match.size());
  // This is the programme of one club, 17 opponents twice. All pairings of 18 clubs would come to
  // 306 matches.
  EXPECT_EQ(matches, 34);  // everybody at home and away
}

TEST(SampleWorld, KnowsTheSquadOfEveryoneItShows) {
  std::set<int64_t> shown;
  const auto show = [&](const auto& match) {
    // A side may be null, and is then passed over.
    for (const auto& side : {match->home, match->away})
      if (side) shown.insert(side->userInfo->userId);
  };
  const World world;
  for (const auto& round : world.cup->rounds)
    for (const auto& tie : round->ties) show(tie->firstMatch);
  const auto leaderboards = SampleLeaderboards();
  for (const auto& entry : leaderboards->global) shown.insert(entry->user->userId);
  // The cup alone has 128 clubs, so the leaderboards may only show users who also play in it.
  EXPECT_EQ(shown.size(), 128u);

  for (const int64_t user : shown) {
    const auto squad = SampleUser(user, Now)->squadInfo;
    EXPECT_GE(squad->allPlayers.size(), 18u);
    EXPECT_EQ(squad->currentLineup->playersOnPitch.size(), 11u);
  }
  // No sample user has the id 5.
  EXPECT_EQ(SampleUser(5, Now), nullptr);
}

TEST(SampleWorld, GivesEverybodyOnThePitchAFaceOfHisOwn) {
  const auto own = SampleAccount(Now)->squadData->allPlayers;
  std::map<int32_t, std::set<int32_t>> complexions;  // by country
  for (const world::Team& team : world::Teams()) {
    std::set<std::string> faces;
    for (const auto& player : own) faces.insert(player->head);
    // The account's players are handed over as opponents, which is what keeps their faces out of
    // the generated squad.
    const auto theirs = SampleUser(team.user->userId, Now, 0, own)->squadInfo->allPlayers;
    for (const auto& player : theirs) {
      faces.insert(player->head);
      // The head has to be a number written as text, or stoi throws.
      complexions[player->nationality].insert(ComplexionOf(std::stoi(player->head)));
    }
    // The sizes only match if no face occurs twice, neither within a squad nor across the two.
    EXPECT_EQ(faces.size(), own.size() + theirs.size()) << team.user->userId;
  }
  constexpr int32_t Serbia = 7, Nigeria = 91;
  // The two ranges of values must not even touch. Both countries need at least one player among
  // the clubs, since an empty set has no ends to read.
  EXPECT_LT(*complexions[Serbia].rbegin(), *complexions[Nigeria].begin());
}

// What tables say of a club is what its eleven add up to.
TEST(SampleWorld, GivesClubsTheElevenOfTheirRating) {
  for (const int32_t rating : {63, 95, 97, world::HighestOvr})
    for (const world::Team& team : world::Teams()) {
      int32_t sum = 0;
      for (size_t place = 0; place < 11; ++place) {
        const int32_t player = world::RatingOf(team.user->userId, rating, place);
        EXPECT_LE(player, world::HighestOvr) << team.user->userId;
        sum += player;
      }
      // The division drops the remainder: for a rating of 63 any sum from 693 to 703 will do. At
      // HighestOvr there is no such room, because no player may exceed it, so all eleven must have
      // exactly that rating.
      EXPECT_EQ(sum / 11, rating) << team.user->userId;
    }
}

TEST(SampleWorld, HasClubsThatAttackBetterThanTheyDefendAndOthers) {
  int32_t attacking = 0, defending = 0;
  for (const world::Team& team : world::Teams()) {
    const auto side = world::Side(team);
    // A comparison counts as 0 or 1, so this adds up the clubs whose attack is ahead by more than
    // one point.
    attacking += side->ovrAttack > side->ovrDefence + 1;
    defending += side->ovrDefence > side->ovrAttack + 1;
  }
  EXPECT_GT(attacking, 20);
  EXPECT_GT(defending, 20);
}

// Otherwise the rating would tell all, and nobody had to compare players.
TEST(SampleWorld, HasNoPlayerWhoDoesEverythingBetterThanAnotherOfHisRating) {
  using Skill = int32_t PlayerAttributes::*;
  constexpr Skill Skills[] = {&PlayerAttributes::sprintingSpeed, &PlayerAttributes::shootingPower,
                              &PlayerAttributes::passingAccuracy, &PlayerAttributes::ballGuarding,
                              &PlayerAttributes::tackling};
  // The set drops players with equal values, so its size tells how many really differ.
  std::set<std::vector<int32_t>> players;
  for (int64_t number = 1; number <= 50; ++number) {
    const auto card = world::Card(world::Stranger(number, 60, {PositionOnPitch::ST}), number);
    std::vector<int32_t> values;
    for (const Skill skill : Skills) values.push_back(*card->stats->attributes.*skill);
    players.insert(values);
  }
  EXPECT_GT(players.size(), 20u);
  const auto best = world::Card(world::Stranger(1, 100, {PositionOnPitch::ST}), 1);
  // Even at a rating of 100, where strengths could push single skills higher, none may pass 100.
  for (const int32_t* skill : world::SkillsOf(*best->stats->attributes)) EXPECT_LE(*skill, 100);
  for (const auto& one : players)
    for (const auto& other : players)
      EXPECT_TRUE(one == other || !std::ranges::equal(one, other, std::greater_equal())) << testing::PrintToString(one);
}

TEST(SampleWorld, TellsTheHomeScreenHowFarTheUserCameInTheCup) {
  const World world;
  CupData& cup = *world.cup;
  // Finds the tie by its second match. It has to be in round 1, as the result is dereferenced
  // directly.
  const auto tie = *std::ranges::find(cup.rounds[1]->ties, cup.nextMatch, &CupTie::secondMatch);
  // The sides change between the two matches: whoever was at home in the first is away in the
  // second, so his goals go into goalsAway there.
  const bool isFirst = tie->firstMatch->home->userInfo->userId == world.me;
  const auto end = [&](int32_t his, int32_t others, int32_t penalties = 0) {
    // With 1:1 in the first match the second one decides the tie.
    tie->firstMatch->result = New<MatchResult>({.goalsHome = 1, .goalsAway = 1});
    tie->secondMatch->result =
        isFirst ? New<MatchResult>({.goalsHome = others, .goalsAway = his, .penaltiesAway = penalties})
                : New<MatchResult>({.goalsHome = his, .goalsAway = others, .penaltiesHome = penalties});
  };

  EXPECT_EQ(InShort(cup, world.me)->matchesPlayedInRound, 1);
  // Over both matches these are 3:1, 1:2 and 2:2, the last won by 4:0 on penalties.
  for (const auto& [his, others, penalties, hasWon] :
       std::initializer_list<std::tuple<int32_t, int32_t, int32_t, bool>>{
           {2, 0, 0, true}, {0, 1, 0, false}, {1, 1, 4, true}}) {
    end(his, others, penalties);
    const auto information = InShort(cup, world.me);
    EXPECT_EQ(information->matchesPlayedInRound, 2);
    EXPECT_EQ(information->wonInLastTie, hasWon) << his << ':' << others;
  }

  cup.currentRoundIndex = 3;  // he was out before
  const auto information = InShort(cup, world.me);
  EXPECT_EQ(information->myCurrentRoundIndex, 1);
  EXPECT_EQ(information->matchesInRound, 0);
  // A user who isn't in the cup at all gets round 0.
  EXPECT_EQ(InShort(cup, 5)->myCurrentRoundIndex, 0);
}

TEST(SampleWorld, OffersPlayersOfTheSquadWhoKnowIt) {
  const auto account = SampleAccount(Now);
  const auto transfers = SampleTransfers(Now);
  int32_t onSale = 0;
  // A sale counts only if it is still open and its player is marked as being sold in the squad.
  // The total must then equal the number of players marked, so none of them may be missing from
  // the market.
  for (const auto& sale : transfers->sellingPlayerInformation)
    onSale += sale->currentStatus == SellingPlayerCurrentStatus::SELLING_PLAYER_ON_SALE &&
              std::ranges::any_of(account->squadData->allPlayers, [&](const auto& player) {
                return player->isBeingSold && player->playerId == sale->playerData->playerId;
              });
  EXPECT_EQ(onSale, std::ranges::count(account->squadData->allPlayers, true, &PlayerData::isBeingSold));
  EXPECT_EQ(account->myBiddedPlayers.size(), transfers->myBiddedPlayers.size());
}

// What a pack holds, about and on average, in the tokens that it costs one by one.
double WorthOf(const PackChances& pack) {
  const double players = pack.newPlayerDropChance * pack.numberOfPlayers * world::ValueOf(pack.newPlayerMinOvr + 1);
  const double cash = players + (pack.moneyMin + pack.moneyMax) / 2.0;
  // The first training session counts 60 and each further one 8, so three are worth 60 + 2 * 8 =
  // 76.
  const int32_t forCountry = std::min(pack.numberOfTrainingSessions, 1);
  return (pack.tokensMin + pack.tokensMax) / 2.0 + cash / 300 + pack.txpCardValueMax / 40.0 +
         pack.staminaBoostersMax / 2.0 * 3.5 + 60 * forCountry + 8 * (pack.numberOfTrainingSessions - forCountry);
}

TEST(Shop, CallsThatTheBestValueWhichIs) {
  // The three kinds of content are measured in different units. That does no harm, as offers are
  // only compared within their own list.
  const auto worth = [](const RewardContent& content) {
    if (content.packReward) return WorthOf(*content.packReward->packChances);
    if (content.trainingXpReward) return double(content.trainingXpReward->amount);
    return double(content.wallet->softCurrency + content.wallet->staminaBoosterCurrency);
  };
  for (const auto& division : world::Divisions()) {
    const auto shop = world::Shop(division->division);
    for (const auto& offers : {shop->packOffers, shop->moneyOffers, shop->trainingXpOffers, shop->staminaOffers}) {
      // The best offer is the one with the most worth for its price. An offer without content
      // would make at(0) throw.
      const auto best = std::ranges::max_element(
          offers, {}, [&](const auto& offer) { return worth(*offer->content.at(0)) / double(offer->price->amount); });
      EXPECT_TRUE((*best)->isPopular) << "for " << (*best)->price->amount << " in division " << division->division;
    }
  }
}

TEST(SampleWorld, RemembersTheSeasonThatTheUserWon) {
  // Positions count from 0, so this is the first place.
  EXPECT_EQ(SampleLeagueResult()->previousPosition, 0);
  EXPECT_EQ(SampleLeagueResult()->topParticipants.front()->userInfo->userId, World().me);
  EXPECT_TRUE(SampleCrowns()->leagueWon);
}

TEST(SampleWorld, ComesBackWholeFromItsBytes) {
  const World world;
  EXPECT_EQ(*Serializer().DeepClone(*world.league), *world.league);
  EXPECT_EQ(*Serializer().DeepClone(*world.cup), *world.cup);
  EXPECT_EQ(*Serializer().DeepClone(*world.championsLeague), *world.championsLeague);
  // Here the transfers are made twice, so two calls with the same time must also give equal
  // results.
  EXPECT_EQ(*Serializer().DeepClone(*SampleTransfers(Now)), *SampleTransfers(Now));
}

}  // namespace
}  // namespace Communication
