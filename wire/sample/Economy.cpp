/*
 * Builds all that is earned, bought or promised in the sample: rewards, packs, shop offers, season
 * deals, sponsors, quests and the trophy road. Small functions each wrap one kind of reward in a
 * RewardContent, Rewards gathers several into a RewardInfo, and the larger functions put these
 * together. What a pack promises comes from one table, which PackOf scales by level. Nothing is
 * kept between calls, but the pointers to stars handed to SeasonDeals are shared by the deals made
 * from them.
 */
#include <algorithm>

#include "wire/Heads.h"
#include "wire/sample/People.h"
#include "wire/sample/Sections.h"
#include "wire/sample/Teams.h"

namespace Communication::sample {
namespace {

using Xp = TrainingXp::TrainingXpType;
using XpAmount = TrainingXp::TrainingXpAmount;

// What packs promise. With each level the ratings rise, and there is more of the rest.
struct PackKind {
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
// The rows have to follow the order of the enumeration, since PackOf takes the first one whose
// lastType isn't below the type it looks for. A row put in the wrong place would take over the
// types of its neighbours. The last row has to reach the highest type asked for, as the search has
// no answer beyond it.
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
// A gold pack of the shop starts at 56, so at level 3 its players have at least 56 + 2 * 3 = 62.
constexpr int32_t RatingPerLevel = 3;

// Cup and champions league reward each place as the league does.
PackInfo::PackType LeaguePackLike(PackInfo::PackType type) {
  using enum PackInfo::PackType;
  // Goes first, because this type lies outside the range tested below and has no place to be
  // translated.
  if (type == ChampionsLeagueGroup) return LeagueSuperb;
  // Keeps the distance from the first type of the competition: the third type from Cup on becomes
  // the third from League on. Both tests share their upper end, so the competition that comes
  // later in the enumeration has to be tried first, or the other would claim its types.
  for (const auto first : {ChampionsLeague, Cup})
    if (type >= first && type < ChampionsLeagueGroup)
      return PackInfo::PackType(int32_t(type) - int32_t(first) + int32_t(League));
  return type;
}

// Levels count from 1, where the numbers of the table hold as they are. Tokens, money, the rating
// and the upper limit of playerSpecificTxp grow with the level; the number of players, their
// chance, boosters, sessions and the best card stay as in the table.
std::shared_ptr<PackInfo> PackOf(PackInfo::PackType type, int32_t level, int32_t goals = 0) {
  const auto like = LeaguePackLike(type);
  const PackKind& kind =
      *std::ranges::find_if(PackKinds, [like](const PackKind& kind) { return like <= kind.lastType; });
  // A pack without players has no rating to promise, at any level.
  const int32_t rating = kind.players > 0 ? kind.lowestRating + RatingPerLevel * (level - 1) : 0;
  // The lower limits are half of the upper ones, with tokens rounded up, so that even a single
  // token stays promised: 3 tokens at level 1 give 2 to 3. A gold pack of level 2 has 2 to 4
  // tokens and 2000 to 4000 of money.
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

// Sells a single content, and the price is in hard currency, which is what `tokens` means
// throughout.
std::shared_ptr<ShopOffer> Offer(std::shared_ptr<RewardContent> content, int64_t tokens, bool isPopular = false) {
  return New<ShopOffer>({.content = {std::move(content)},
                         .isPopular = isPopular,
                         .price = New<Price>({.currency = CurrencyType::Hard, .amount = tokens})});
}

constexpr int64_t StarNumbers = 7'000'000;  // no other stranger has one of these

// The rating is 78 for all. Whoever changes it afterwards has to set the rarity again, since that
// is worked out only here.
std::shared_ptr<RiggedPlayer> Star(const char* firstName, const char* lastName, int32_t nationality,
                                   PositionOnPitch position, const char* head) {
  return New<RiggedPlayer>({.ovr = 78,
                            .playerRarity = RarityOf(78),
                            .position = position,
                            .firstName = firstName,
                            .lastName = lastName,
                            .nationalityId = nationality,
                            .head = head,
                            .featuredPlayerType = FeaturedPlayerType::Hero});
}

// The rating spans five values, and the rarity is that of the lowest: 58 gives 58 to 62 with the
// rarity of 58.
std::shared_ptr<RewardContent> SomePlayer(int32_t fromOvr) {
  return New<RewardContent>({.type = RewardContent::RewardType::Player,
                             .randomPlayerReward = New<RandomPlayerReward>(
                                 {.fromOvr = fromOvr, .toOvr = fromOvr + 4, .playerRarity = RarityOf(fromOvr)})});
}

// One purchase of a season deal. What is guaranteed comes with it each time, while `possible` may
// stay empty for a step without luck.
struct Step {
  int32_t tokens;
  int32_t limit;  // 0 for none
  std::vector<std::shared_ptr<RewardContent>> guaranteed;
  std::vector<std::shared_ptr<RewardContent>> possible = {};
};

// The id does more than name the deal: the keys of its title and tooltip and the ids of its steps
// are made from it, so a new id needs texts under those keys.
std::shared_ptr<SeasonDeal> Deal(const std::string& id, std::vector<std::shared_ptr<RiggedPlayer>> players,
                                 const std::vector<Step>& steps) {
  const auto deal = New<SeasonDeal>({.titleKey = "SeasonDeal_Title_" + id,
                                     .featuredPlayers = std::move(players),
                                     .tooltipKey = "SeasonDeal_Tooltip_" + id,
                                     .id = id});
  // The id of a step counts from 1 and is made before the step is added, so the first of "Striker"
  // is "Striker-1". Without possible rewards there is nothing to roll for, hence 0 rolls.
  for (const Step& step : steps)
    deal->steps.push_back(New<SeasonDealStep>({.maxPurchases = step.limit,
                                               .tokensPrice = step.tokens,
                                               .tooltipKey = "SeasonDeal_Step_Tooltip",
                                               .guaranteedRewards = Rewards(step.guaranteed),
                                               .possibleRewards = Rewards(step.possible),
                                               .rollsCount = step.possible.empty() ? 0 : 1,
                                               .stepId = id + '-' + std::to_string(deal->steps.size() + 1)}));
  return deal;
}

// A quest in short form. List turns it into an entry and also shows the target as the parameter of
// the description, so the two can't differ.
struct Task {
  const char* id;
  const char* key;
  int32_t target;
  int32_t progress;
  bool isOfMatches;
  std::shared_ptr<RewardContent> reward;
};

// Every task gives the same points, and there are three milestones at one, two and three times as
// many. With three tasks the last milestone is therefore reached when all are done.
std::shared_ptr<QuestList> List(const std::vector<Task>& tasks, int64_t expiresAt, int32_t pointsOfEach) {
  const auto list = New<QuestList>({.expiresAt = expiresAt});
  for (const Task& task : tasks)
    list->entries.push_back(New<QuestEntry>({
        .id = task.id,
        .quest = New<Quest>({.descriptionKey = task.key,
                             .additionalDescriptionParameter = std::to_string(task.target),
                             .target = task.target,
                             .currentProgress = task.progress,
                             .isMatchQuest = task.isOfMatches}),
        .reward = New<QuestReward>({.reward = Rewards({task.reward}), .progressPoints = pointsOfEach}),
    }));
  // The tokens equal the points: daily quests worth 10 each give 10, 20 and 30 tokens, weekly ones
  // worth 50 give 50, 100 and 150.
  for (int32_t step = 1; step <= 3; ++step)
    list->milestones.push_back(New<QuestProgressMilestone>(
        {.points = step * pointsOfEach, .reward = Rewards({HardCurrency(step * pointsOfEach)})}));
  return list;
}

}  // namespace

// This function and the next two differ only in the currency of the wallet they fill. The type is
// the same for all, so a reader has to look into the wallet to tell them apart.
std::shared_ptr<RewardContent> SoftCurrency(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.softCurrency = amount})});
}

std::shared_ptr<RewardContent> HardCurrency(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.hardCurrency = amount})});
}

std::shared_ptr<RewardContent> StaminaBoosters(int64_t amount) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Currency, .wallet = New<Wallet>({.staminaBoosterCurrency = amount})});
}

std::shared_ptr<RewardContent> XpCard(Xp type, XpAmount amount) {
  return New<RewardContent>({.type = RewardContent::RewardType::TrainingXp,
                             .trainingXpReward = New<TrainingXp>({.type = type, .amount = amount})});
}

// The nationality matters to sessions of the type Nationality, as in the shop, which passes
// Italy's number. The other callers here leave it out.
std::shared_ptr<RewardContent> Sessions(TrainingSession::Type type, int32_t amount, int32_t nationality) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::TrainingSession,
       .trainingSession = New<TrainingSession>({.type = type, .nationality = nationality, .amount = amount})});
}

std::shared_ptr<RewardContent> Pack(PackInfo::PackType type, int32_t level) {
  return New<RewardContent>({.type = RewardContent::RewardType::Pack, .packReward = PackOf(type, level)});
}

// Results also tell the kind of the pack by itself.
std::shared_ptr<RewardContent> PackAsPrize(PackInfo::PackType type, int32_t level) {
  const auto pack = Pack(type, level);
  // Repeats type and level of packReward, which stays in place; both have to name the same pack.
  pack->packContent = New<PackContentInfo>({.packType = type, .level = level});
  return pack;
}

// The order counts: SeasonDeals, Quests and StarsOfSeason pick from this list by index. The
// striker comes first, and the last one is the prize of the weekly quests.
std::vector<std::shared_ptr<RiggedPlayer>> Stars() {
  return {Star("Bruno", "Castellaro", 3, PositionOnPitch::ST, "7"),
          Star("Alvaro", "Reyzabal", 4, PositionOnPitch::MC, "15"),
          Star("Emil", "Thorvald", 42, PositionOnPitch::DC, "22"),
          Star("Lukas", "Weidhorn", 2, PositionOnPitch::GK, "31"),
          Star("Rafael", "Moncorvo", 25, PositionOnPitch::DL, "40"),
          Star("Kenji", "Amaro", 65, PositionOnPitch::AMC, "11")};
}

// Gives each season other stars, yet the same ones for the same season. The list of Stars only
// lends its length here, as each entry is replaced.
std::vector<std::shared_ptr<RiggedPlayer>> StarsOfSeason(int32_t season, int32_t ovr) {
  using enum PositionOnPitch;
  constexpr PositionOnPitch Positions[] = {MC, DC, GK, DL, AMC, DR, ML, DMC, MR};  // besides the striker's
  auto stars = Stars();
  for (int32_t i = 0; i < int32_t(stars.size()); ++i) {
    // Each season has ten numbers to itself, of which six are used, so no two seasons share a
    // star.
    const int32_t number = 10 * season + i;
    // The five after the striker take neighbouring entries of nine, so none of them share a
    // position, and each season starts two entries further on. In season 3 the second star has
    // index (6 + 1) % 9 = 7, which is DMC.
    const PositionOnPitch position = i == 0 ? ST : Positions[size_t(2 * season + i) % std::size(Positions)];
    const Person person = Stranger(StarNumbers + number, ovr, {position});
    // Heads count from 1 to HeadCount, hence the remainder plus 1. The text made for the head
    // lives until the call is over.
    stars[size_t(i)] = Star(person.firstName, person.lastName, person.nationality, position,
                            std::to_string(number % HeadCount + 1).c_str());
    // Star has set 78 and its rarity, so both are replaced together.
    stars[size_t(i)]->ovr = ovr;
    stars[size_t(i)]->playerRarity = RarityOf(ovr);
  }
  return stars;
}

std::shared_ptr<RewardContent> Signing(std::shared_ptr<RiggedPlayer> player) {
  return New<RewardContent>({.type = RewardContent::RewardType::RiggedPlayer, .riggedPlayer = std::move(player)});
}

std::shared_ptr<RewardContent> Feature(NewFeatureType feature) {
  return New<RewardContent>({.type = RewardContent::RewardType::NewFeature, .newFeatureReward = feature});
}

std::shared_ptr<RewardInfo> Rewards(std::vector<std::shared_ptr<RewardContent>> contents) {
  return New<RewardInfo>({.contents = std::move(contents)});
}

// Shows packs in several states: two free ones that open after 2 and 4 hours, one for goals whose
// time has come at `now`, and one that is still locked.
std::shared_ptr<PackModelData> Packs(int64_t now) {
  // Ties the parts that all slots have in common. timeToUnlock is the same for each, whereas
  // unlockedAt is a moment and has to be counted from `now`.
  const auto slot = [](const char* id, PackState state, int64_t unlockedAt, std::shared_ptr<PackInfo> pack) {
    return New<PackData>({.state = state,
                          .unlockedAt = unlockedAt,
                          .timeToUnlock = 4 * 3600,
                          .packId = id,
                          .packInfo = std::move(pack)});
  };
  // The last argument of PackOf is the number of goals that the pack asks for, 5 and 15 here. The
  // free packs leave it at 0.
  return New<PackModelData>({
      .FreePacks = {slot("free-1", PackState::Opening, now + 2 * Hour, PackOf(PackInfo::PackType::Free, 1)),
                    slot("free-2", PackState::Opening, now + 4 * Hour, PackOf(PackInfo::PackType::Free, 1))},
      .GoalPacks = {slot("goals-1", PackState::Opening, now, PackOf(PackInfo::PackType::Goals, 1, 5)),
                    slot("goals-2", PackState::Locked, now + 4 * Hour, PackOf(PackInfo::PackType::Goals, 2, 15))},
  });
}

// Takes the stars from the caller, so that the deals of any season can be made the same way. It
// needs at least five of them, as the index goes up to 4.
std::vector<std::shared_ptr<SeasonDeal>> SeasonDeals(const std::vector<std::shared_ptr<RiggedPlayer>>& stars) {
  using enum PackInfo::PackType;
  const auto basic = [](int32_t amount) { return Sessions(TrainingSession::Type::Basic, amount); };
  // The steps get dearer, from 30 over 80 to 400 tokens, and only the last one surely brings the
  // striker. The middle step has no possible rewards, so nothing is rolled for it.
  return {Deal("Striker", {stars[0]},
               {{.tokens = 30, .limit = 3, .guaranteed = {SoftCurrency(8'000)}, .possible = {basic(2)}},
                {.tokens = 80, .limit = 1, .guaranteed = {basic(4), StaminaBoosters(3), HardCurrency(10)}},
                {.tokens = 400, .limit = 1, .guaranteed = {Signing(stars[0])}}}),
          Deal("Legends", {stars[1], stars[2], stars[3]},
               {{.tokens = 60,
                 .limit = 0,
                 .guaranteed = {XpCard(Xp::General, XpAmount::Xp1000)},
                 .possible = {Signing(stars[1]), Signing(stars[3]), Pack(ShopGold, 2)}},
                {.tokens = 150,
                 .limit = 5,
                 .guaranteed = {Pack(ShopPlatinum, 2)},
                 .possible = {Signing(stars[2]), Signing(stars[4]), basic(5), HardCurrency(60)}}})};
}

// The packs grow with the division: in division 4 gold has level 3, platinum level 4 and mega
// platinum level 5. In division 1 gold would fall to level 0, which max prevents, as levels begin
// at 1.
std::vector<std::shared_ptr<ShopOffer>> PackOffers(int32_t division) {
  using enum PackInfo::PackType;
  return {Offer(Pack(ShopGold, std::max(division - 1, 1)), 60), Offer(Pack(ShopPlatinum, division), 150, true),
          Offer(Pack(ShopMegaPlatinum, division + 1), 500)};
}

// What is marked as popular is called the best value, and has to be.
std::shared_ptr<ShopData> Shop() {
  constexpr int32_t Italy = 3;
  // Check the popular offers again when a price changes. Money gives 250, 300 and about 286 for a
  // token, so the middle one leads; xp gives about 33, 40 and 38. Boosters cost 4 tokens each in
  // the small offer and 3.5 in the popular one.
  return New<ShopData>({
      .moneyOffers = {Offer(SoftCurrency(5'000), 20), Offer(SoftCurrency(30'000), 100, true),
                      Offer(SoftCurrency(100'000), 350)},
      .trainingXpOffers = {Offer(XpCard(Xp::General, XpAmount::Xp500), 15),
                           Offer(XpCard(Xp::General, XpAmount::Xp2000), 50, true),
                           Offer(XpCard(Xp::General, XpAmount::Xp5000), 130)},
      .packOffers = PackOffers(Division()->division),
      .staminaOffers = {Offer(StaminaBoosters(5), 20), Offer(StaminaBoosters(20), 70, true)},
      .shopHelperData = New<ShopHelperData>({.bestPlayerOvrAtSeasonStart = 68, .bestElevenOvrAtSeasonStart = 64}),
      .trainingSessionOffers = {Offer(Sessions(TrainingSession::Type::Basic, 5), 40),
                                Offer(Sessions(TrainingSession::Type::WorldClass, 1), 90),
                                Offer(Sessions(TrainingSession::Type::Nationality, 1, Italy), 60)},
      .seasonDeal = SeasonDeals(Stars()),
  });
}

// Two deals of the same length to choose between. The first gives 20 + 7 * 10 = 90 tokens to those
// who claim daily, and a bonus of 40 for logging in 4 days in a row. The second gives 60 + 7 * 5 =
// 95 with nothing to claim.
std::vector<std::shared_ptr<SponsorDeal>> Sponsors() {
  return {
      New<SponsorDeal>({.sponsorDealId = 1,
                        .tokensOnSign = 20,
                        .tokensToClaimDaily = 10,
                        .consecutiveLoginBonus = 40,
                        .daysInRowForConsecutiveBonus = 4,
                        .duration = 7}),
      New<SponsorDeal>({.sponsorDealId = 2, .tokensOnSign = 60, .tokensAutoClaimedDaily = 5, .duration = 7}),
  };
}

// The daily quests last until the current round ends, the weekly ones until the last round does.
// The progress is mixed on purpose of the sample's variety: the third daily quest has reached its
// target, the others are under way.
std::shared_ptr<QuestData> Quests(int64_t now) {
  const auto quests = New<QuestData>({
      .daily = List({{"daily-1", "Quest_PlayMatches", 3, 1, true, XpCard(Xp::General, XpAmount::Xp200)},
                     {"daily-2", "Quest_ScoreGoals", 5, 2, true, Sessions(TrainingSession::Type::Basic, 2)},
                     {"daily-3", "Quest_TrainPlayers", 2, 2, false, SoftCurrency(2'500)}},
                    EndOfRound(CurrentRound, now), 10),
      .weekly = List({{"weekly-1", "Quest_WinMatches", 10, 4, true, SomePlayer(70)},
                      {"weekly-2", "Quest_OpenPacks", 8, 3, false, HardCurrency(25)},
                      {"weekly-3", "Quest_ScoreFromTheBox", 12, 5, true, Pack(PackInfo::PackType::ShopGold, 2)}},
                     EndOfRound(RoundCount - 1, now), 50),
  });
  // One star is set aside as the reward, so that it isn't also among the five to collect. It has
  // to be copied before pop_back, which removes it from the list.
  auto stars = Stars();
  const auto last = stars.back();
  stars.pop_back();
  // The 50 points are the same as those of each weekly quest above and should change with them.
  // Together the four give 200 points, while the last milestone stands at 150, so one of them can
  // be left out.
  quests->weekly->featuredPlayerQuestEntry = New<FeaturedPlayerQuestEntry>({
      .id = "weekly-featured",
      .players = stars,
      .collectedPlayers = {stars[1]},
      .reward = New<QuestReward>({.reward = Rewards({Signing(last)}), .progressPoints = 50}),
      .tooltipKey = "Quest_FeaturedPlayers_Tooltip",
      .descriptionKey = "Quest_FeaturedPlayers",
  });
  return quests;
}

// The milestones are added in rising order of fans, and each new one has to ask for more than the
// one before.
std::shared_ptr<TrophyRoadSettings> TrophyRoad() {
  const auto road = New<TrophyRoadSettings>();
  // Adds a milestone with one reward. A stadium of 0 means that none comes with it, and the field
  // then stays unset. Further rewards are pushed to the last milestone, which has to happen before
  // the next call.
  const auto milestone = [&](int64_t fans, std::shared_ptr<RewardContent> reward, int32_t stadium = 0) {
    road->milestones.push_back(New<TrophyRoadMilestone>({.fans = fans, .rewards = {std::move(reward)}}));
    if (stadium > 0) road->milestones.back()->stadium = New<TrophyRoadStadium>({.level = stadium});
  };
  milestone(0, SoftCurrency(1'000), 1);
  road->milestones.back()->rewards.push_back(Feature(NewFeatureType::LeagueFeature));  // from the first day on
  milestone(150, Feature(NewFeatureType::TransferCenterFeature));  // three victories don't open it yet
  milestone(250, XpCard(Xp::General, XpAmount::Xp200));
  milestone(500, HardCurrency(15), 2);
  milestone(900, SomePlayer(58));
  milestone(1'500, Feature(NewFeatureType::CupFeature), 3);
  road->milestones.back()->rewards.push_back(SomePlayer(62));
  milestone(2'200, Sessions(TrainingSession::Type::Basic, 3));
  milestone(3'000, HardCurrency(35), 4);  // the champions league opens to those who finish high in the league
  milestone(4'200, Pack(PackInfo::PackType::ShopGold, 2));
  // Each level gives two milestones, one with the stadium and a pack and one with tokens some way
  // after it. Level 5 stands at 1250 * 5 * 4 / 4 = 6250 fans and its tokens at 6250 + 1500 = 7750,
  // before level 6 at 9375.
  for (int32_t level = 5; level <= 10; ++level) {
    // The division leaves no remainder, because one of two neighbouring numbers is even and 2500
    // can be divided by 4.
    const int64_t fans = 1'250 * int64_t(level) * (level - 1) / 4;
    milestone(fans, Pack(PackInfo::PackType::ShopGold, level), level);
    // Goes to the milestone with the stadium, so it has to stand before the one with tokens is
    // added. Levels 6, 8 and 10 bring players from 70, 80 and 90 on.
    if (level % 2 == 0) road->milestones.back()->rewards.push_back(SomePlayer(40 + 5 * level));
    milestone(fans + 600 * level / 2, HardCurrency(10 * level));
  }
  const auto legend = Star("Teodor", "Valmarin", 42, PositionOnPitch::AMC, "27");
  // Raises the 78 that Star gives, and the rarity follows from the new rating.
  legend->ovr = 92;
  legend->playerRarity = RarityOf(legend->ovr);
  // Counts from the last milestone of the loop, which is at 28125 + 3000 = 31125 fans, so the
  // legend waits at 36125 and stays the end of the road if levels are added.
  milestone(road->milestones.back()->fans + 5'000, Signing(legend));
  return road;
}

}  // namespace Communication::sample
