/*
 * Describes packs and what they may contain. PackOf finds the row of PackKinds for a type, scales
 * it by level and writes the ranges into a PackInfo. Pack wraps that as a reward, PackAsPrize adds
 * the kind for results, and Packs puts four of them into a user's slots. The table and
 * LeaguePackLike both rely on the numeric order of PackType, so a change to that enum has to be
 * checked against both.
 */
#include "world/Packs.h"

#include <algorithm>

#include "wire/messages/Rewards.h"
#include "world/Calendar.h"
#include "world/Players.h"

namespace Communication::world {
namespace {

// What packs promise. With each level the ratings rise, and there is more of the rest.
struct PackKind {
  // Rows must therefore stand in rising order of type, or a search would stop at the wrong one.
  PackInfo::PackType lastType;  // it counts from the type after that of the row above
  int32_t players;
  float playerChance;
  int32_t lowestRating;
  int32_t tokens;
  int32_t money;
  int32_t boosters;
  int32_t sessions;
  int32_t card;  // the best one
};
// A type takes the first row whose type isn't below its own: the one right after Free falls under
// Goals. Types beyond the last row have none, so a new one at the end of the enum needs a row of
// its own.
constexpr PackKind PackKinds[] = {
    // type                          players chance rating tokens money boosters sessions card
    {PackInfo::PackType::TrainingSuperb, 0, 0.0f, 0, 0, 500, 0, 2, 1000},
    {PackInfo::PackType::Free, 1, 0.25f, 52, 3, 1'000, 1, 0, 200},
    {PackInfo::PackType::Goals, 1, 0.5f, 54, 5, 1'500, 2, 0, 500},
    {PackInfo::PackType::ShopGold, 1, 1.0f, 56, 2, 2'000, 1, 0, 500},
    {PackInfo::PackType::ShopPlatinum, 2, 1.0f, 58, 5, 4'000, 3, 1, 1000},
    {PackInfo::PackType::ShopMegaPlatinum, 6, 1.0f, 60, 10, 8'000, 5, 3, 2000},
    {PackInfo::PackType::Tutorial, 1, 1.0f, 52, 5, 1'000, 1, 0, 200},
    {PackInfo::PackType::League, 1, 0.25f, 53, 4, 2'000, 1, 0, 500},  // of single matches
    {PackInfo::PackType::LeagueGreat, 1, 0.5f, 55, 5, 2'500, 2, 1, 1000},
    {PackInfo::PackType::LeagueSuperb, 1, 0.75f, 55, 8, 3'000, 2, 1, 1000},
    {PackInfo::PackType::LeagueWinner, 2, 1.0f, 59, 40, 10'000, 5, 4, 2000},  // of whole seasons
    {PackInfo::PackType::LeagueRunnerUp, 2, 1.0f, 58, 25, 8'000, 4, 3, 2000},
    {PackInfo::PackType::LeaguePosition3, 1, 1.0f, 58, 20, 6'000, 3, 2, 1000},
    {PackInfo::PackType::LeaguePosition4, 1, 1.0f, 57, 15, 5'000, 3, 2, 1000},
    {PackInfo::PackType::LeaguePosition5, 1, 1.0f, 56, 10, 4'000, 3, 1, 1000},
    {PackInfo::PackType::TrainingSession, 1, 0.5f, 55, 5, 2'500, 2, 1, 1000},
};
constexpr int32_t RatingPerLevel = 3;

// Cup and champions league reward each place as the league does.
PackInfo::PackType LeaguePackLike(PackInfo::PackType type) {
  using enum PackInfo::PackType;
  // The group stage has a single pack and no places, so it is matched to a row directly.
  if (type == ChampionsLeagueGroup) return LeagueSuperb;
  // Keeps the distance from the first type of the competition: Cup + 4 becomes League + 4.
  // Champions league is tried first, as its types are above Cup as well and would get too large a
  // distance from there. All three must list their packs in the same order.
  for (const auto first : {ChampionsLeague, Cup})
    if (type >= first && type < ChampionsLeagueGroup)
      return PackInfo::PackType(int32_t(type) - int32_t(first) + int32_t(League));
  return type;
}

std::shared_ptr<PackInfo> PackOf(PackInfo::PackType type, int32_t level, int32_t goals = 0) {
  // Only the search uses the matching type; the pack itself keeps the one it was asked for.
  const auto like = LeaguePackLike(type);
  const PackKind& kind =
      *std::ranges::find_if(PackKinds, [like](const PackKind& kind) { return like <= kind.lastType; });
  // Levels count from 1, where the row's own rating holds: ShopGold has 56 at level 1 and 62 at
  // level 3. Packs without players get 0.
  const int32_t rating = kind.players > 0 ? kind.lowestRating + RatingPerLevel * (level - 1) : 0;
  // The least is half of the most, rounded up for tokens and down for money: Free at level 1 has 2
  // to 3 tokens and 500 to 1000 money. Tokens, money and playerSpecificTxpMax grow with the level,
  // while boosters, sessions and the best card come from the row as they are.
  return New<PackInfo>({
      .type = type,
      .level = level,
      .packState = PackState::Ready,
      .packChances = New<PackChances>({.numberOfPlayers = kind.players,
                                       .tokensMin = (kind.tokens * level + 1) / 2,
                                       .tokensMax = kind.tokens * level,
                                       .moneyMin = kind.money * level / 2,
                                       .moneyMax = kind.money * level,
                                       .newPlayerDropChance = kind.playerChance,
                                       .newPlayerMinOvr = rating,
                                       .playerSpecificTxpMin = 50,
                                       .playerSpecificTxpMax = 200 * level,
                                       .txpCardValueMin = 50,
                                       .txpCardValueMax = kind.card,
                                       .playerRarity = RarityOf(rating),
                                       .staminaBoostersMax = kind.boosters,
                                       .numberOfTrainingSessions = kind.sessions}),
      .additionalCondition = goals,
  });
}

}  // namespace

std::shared_ptr<RewardContent> Pack(PackInfo::PackType type, int32_t level) {
  return New<RewardContent>({.type = RewardContent::RewardType::Pack, .packReward = PackOf(type, level)});
}

// Results also tell the kind of the pack by itself.
std::shared_ptr<RewardContent> PackAsPrize(PackInfo::PackType type, int32_t level) {
  const auto pack = Pack(type, level);
  // Pack has just made this content for us, so adding to it changes no other reward.
  pack->packContent = New<PackContentInfo>({.packType = type, .level = level});
  return pack;
}

std::shared_ptr<PackModelData> Packs(int64_t now) {
  // unlockedAt is a point in time, in milliseconds like now, while timeToUnlock is a length and
  // the same for all slots.
  const auto slot = [](const char* id, PackState state, int64_t unlockedAt, std::shared_ptr<PackInfo> pack) {
    return New<PackData>({.state = state,
                          .unlockedAt = unlockedAt,
                          .timeToUnlock = 4 * 3600,
                          .packId = id,
                          .packInfo = std::move(pack)});
  };
  // The first goal pack has now as its time and asks for 5 goals. The second is locked, asks for
  // 15 and has level 2, so it holds 5 to 10 tokens and players from 57.
  return New<PackModelData>({
      .FreePacks = {slot("free-1", PackState::Opening, now + 2 * Hour, PackOf(PackInfo::PackType::Free, 1)),
                    slot("free-2", PackState::Opening, now + 4 * Hour, PackOf(PackInfo::PackType::Free, 1))},
      .GoalPacks = {slot("goals-1", PackState::Opening, now, PackOf(PackInfo::PackType::Goals, 1, 5)),
                    slot("goals-2", PackState::Locked, now + 4 * Hour, PackOf(PackInfo::PackType::Goals, 2, 15))},
  });
}

}  // namespace Communication::world
