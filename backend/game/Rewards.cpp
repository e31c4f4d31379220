/*
 * Changes what the user owns: it takes payments, adds currency, cards, sessions and fans, and
 * turns rewards, packs and milestones into gains. A milestone claim goes through Give, which
 * applies its rewards one by one, and a reward that is a pack goes on to Unpack. Each step writes
 * to the account's state at once and returns a description of what was given, with random choices
 * already settled. The country that needs training sessions most is worked out from the squad,
 * both for rewards and for the shop's offers.
 */
#include "backend/game/Rewards.h"

#include <algorithm>
#include <map>
#include <ranges>

#include "backend/game/Quests.h"
#include "backend/game/Squad.h"
#include "base/Checked.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Settings.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "world/Packs.h"
#include "world/Players.h"
#include "world/Prices.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;

namespace {

using Gained = GainedRewardContent;

// Null for a currency that has no balance here; Available then reports 0 and Pay refuses.
int64_t* AmountOf(Wallet& wallet, CurrencyType currency) {
  switch (currency) {
    case CurrencyType::Hard: return &wallet.hardCurrency;
    case CurrencyType::Soft: return &wallet.softCurrency;
    case CurrencyType::Goals: return &wallet.goalsCurrency;
    case CurrencyType::StaminaBooster: return &wallet.staminaBoosterCurrency;
    default: return nullptr;
  }
}

// Both ends of the roll may come, so there are 14 possible positions.
PositionOnPitch AnyPosition(const Turn& turn) { return PositionOnPitch(turn.Roll(0, 13)); }

// Picks evenly among the card amounts within both limits, which are inclusive. Where no amount
// fits, the card is an Xp100. The type is rolled as well, and a caller that wants a certain one
// overwrites it afterwards.
std::shared_ptr<TrainingXp> RandomCard(const Turn& turn, int32_t atLeast, int32_t atMost) {
  using enum TrainingXp::TrainingXpAmount;
  std::vector<TrainingXp::TrainingXpAmount> fitting;
  for (const auto amount : {Xp50, Xp100, Xp200, Xp500, Xp1000, Xp2000, Xp3000, Xp5000})
    if (int32_t(amount) >= atLeast && int32_t(amount) <= atMost) fitting.push_back(amount);
  const auto amount = fitting.empty() ? Xp100 : fitting[size_t(turn.Roll(0, int32_t(fitting.size()) - 1))];
  return New<TrainingXp>({.type = TrainingXp::TrainingXpType(turn.Roll(0, 4)), .amount = amount});
}

// Builds an ordinary new player with the model's rating and position, then puts the model's
// identity over his. If the squad already holds the model, the generated name, nationality and
// head stay.
std::shared_ptr<PlayerData> RiggedCard(const Turn& turn, const RiggedPlayer& model) {
  const auto player = NewPlayer(turn, model.ovr, model.position);
  player->featuredPlayerType = model.featuredPlayerType;
  if (!Holds(turn.Squad().allPlayers, model)) {  // or another star as good as he: nobody plays beside his twin
    player->firstName = model.firstName;
    player->lastName = player->jerseyName = model.lastName;
    player->nationality = model.nationalityId;
    player->head = model.head;
  }
  // Comes last so that it sees the finished player, with the nationality and featured type that
  // were set above.
  world::Appraise(*player);
  return player;
}

// Needs a squad with at least one player. The XP is only added to the player's count; his rating
// isn't recalculated here.
std::shared_ptr<SpecificPlayerTrainingXp> TrainSomebody(const Turn& turn, int32_t amount) {
  const auto& players = turn.Squad().allPlayers;
  PlayerData& player = *players.at(size_t(turn.Roll(0, int32_t(players.size()) - 1)));
  player.currentTrainedXp += amount;
  return New<SpecificPlayerTrainingXp>({.TrainingXpAmount = amount, .playerId = player.playerId});
}

// Those whose sessions the user lacks come first, led by the country of the best player who can't get better without
// one.
std::vector<int32_t> CountriesInNeed(const Turn& turn) {
  const auto isOwned = [&](int32_t nationality) {
    return std::ranges::any_of(turn.State().trainingData->modelData->trainingSessions, [&](const auto& each) {
      // An entry whose amount has been spent down to 0 counts as lacking.
      return each->type == TrainingSession::Type::Nationality && each->nationality == nationality && each->amount > 0;
    });
  };
  // The tuple is compared from left to right: sessions are missing and a player is at his maximum,
  // sessions are missing, the rating. A country missing sessions with an 80 at his maximum comes
  // before one missing them with a 90 who can still grow, and both come before a country with
  // sessions and a 95.
  std::map<int32_t, std::tuple<bool, bool, int32_t>> needs;  // a squad has many players of few countries
  for (const auto& player : turn.Squad().allPlayers) {
    const auto [need, isFirst] = needs.try_emplace(player->nationality);
    // Only a country's first player searches the sessions. The answer is the same for his
    // compatriots, who read it back from the tuple.
    const bool isMissing = isFirst ? !isOwned(player->nationality) : std::get<1>(need->second);
    const bool isAtMaximum = player->stats->currentOVR >= player->stats->maxOvr;
    // Keeps the neediest player's tuple as the country's.
    need->second = std::max(need->second, std::tuple(isMissing && isAtMaximum, isMissing, player->stats->currentOVR));
  }
  std::vector<int32_t> countries;
  for (const auto& [country, need] : needs) countries.push_back(country);
  // Descending by need; equal countries keep the map's order, the lower number first.
  std::ranges::stable_sort(countries, std::greater(), [&](int32_t country) { return needs.at(country); });
  return countries;
}

TrainingSession SessionsFor(const Turn& turn, TrainingSession::Type type, int32_t amount) {
  const bool isForCountry = type == TrainingSession::Type::Nationality;
  // Other types carry country 0. A nationality session needs a squad with players, since at(0)
  // throws on an empty list.
  return {.type = type, .nationality = isForCountry ? CountriesInNeed(turn).at(0) : 0, .amount = amount};
}

// A negative number takes fans away, but not below 0. The maximum stays, so milestones once within
// reach remain so.
void AddFans(TrophyRoadProgress& progress, int64_t fans) {
  progress.fans = std::max<int64_t>(progress.fans + fans, 0);
  progress.maxFans = std::max(progress.maxFans, progress.fans);
}

// Applies one reward to the account and describes it. Where the reward leaves something to chance,
// the description holds the card, player or sessions that came out, not the wish.
Gained GiveOne(const Turn& turn, const RewardContent& reward) {
  switch (reward.type) {
    case RewardContent::RewardType::TrainingXp:
      AddCards(turn, base::Deref(reward.trainingXpReward));
      return {.type = Gained::RewardType::TrainingXp, .trainingXp = reward.trainingXpReward};
    case RewardContent::RewardType::RandomTrainingXp: {
      const RandomTrainingXpReward& wish = base::Deref(reward.randomTrainingXp);
      // With both limits equal, the card has exactly the wished amount, or is an Xp100 if there is
      // no such card.
      const auto card = RandomCard(turn, wish.amount, wish.amount);
      if (wish.type <= TrainingXp::TrainingXpType::General) card->type = wish.type;  // cards of the others fit nobody
      AddCards(turn, *card);
      return {.type = Gained::RewardType::TrainingXp, .trainingXp = card};
    }
    case RewardContent::RewardType::PlayerXp:
      return {.type = Gained::RewardType::PlayerXp,
              .playerXp = TrainSomebody(turn, base::Deref(reward.playerXpReward).amount)};
    case RewardContent::RewardType::Player: {
      const RandomPlayerReward& wish = base::Deref(reward.randomPlayerReward);
      const auto player =
          NewPlayer(turn, turn.Roll(wish.fromOvr, wish.toOvr), wish.isPositionSet ? wish.position : AnyPosition(turn));
      AddPlayer(turn, player);
      return {.type = Gained::RewardType::Player, .player = player};
    }
    case RewardContent::RewardType::RiggedPlayer: {
      const auto player = RiggedCard(turn, base::Deref(reward.riggedPlayer));
      AddPlayer(turn, player);
      return {.type = Gained::RewardType::Player, .player = player};
    }
    case RewardContent::RewardType::Currency:
      Add(turn.Wallet(), base::Deref(reward.wallet));
      return {.type = Gained::RewardType::Currency, .wallet = reward.wallet};
    case RewardContent::RewardType::Pack:
      return {.type = Gained::RewardType::Pack, .pack = Unpack(turn, base::Deref(reward.packReward))};
    case RewardContent::RewardType::NewFeature: {
      auto& features = turn.State().userData->UnlockedFeatures;
      const int32_t feature = int32_t(reward.newFeatureReward);
      // Unlocking a feature twice leaves a single entry, though the gain is reported both times.
      if (!std::ranges::count(features, feature)) features.push_back(feature);
      return {.type = Gained::RewardType::NewFeature, .newFeature = reward.newFeatureReward};
    }
    case RewardContent::RewardType::Fans:
      AddFans(*turn.State().trophyRoadProgress, reward.fans);
      return {.type = Gained::RewardType::Fans, .fans = reward.fans};
    case RewardContent::RewardType::TrainingSession:
      AddSessions(turn, base::Deref(reward.trainingSession));
      return {.type = Gained::RewardType::TrainingSession, .trainingSession = reward.trainingSession};
    case RewardContent::RewardType::RandomTrainingSessions: {
      const RandomTrainingSessionsReward& wish = base::Deref(reward.randomTrainingSessions);
      const auto sessions = New<TrainingSession>(SessionsFor(turn, wish.type, wish.amount));
      AddSessions(turn, *sessions);
      return {.type = Gained::RewardType::TrainingSession, .trainingSession = sessions};
    }
    case RewardContent::RewardType::NewPlayerClass:
    case RewardContent::RewardType::ContractItem:
      // These two kinds change nothing in the account. The reward's number is carried over as the
      // gain's type, with anything above 8 becoming 8.
      return {.type = Gained::RewardType(std::min(int32_t(reward.type), 8))};
  }
  return {};
}

// Of a new player: not below the lowest one that the pack names, and of its rarity.
std::pair<int32_t, int32_t> PromisedRatings(const Turn& turn, const PackChances& chances) {
  constexpr int32_t Spread = 5;
  // For a minimum of 70 this starts as 70 to 75. A rarity range of 72 to 74 narrows it to 72 to
  // 74, while one of 80 to 89 moves it to exactly 80.
  std::pair<int32_t, int32_t> ratings = {chances.newPlayerMinOvr, chances.newPlayerMinOvr + Spread};
  for (const auto& range : turn.State().basicSettings->raritySettings->rarityRanges) {
    // A range that ends below the pack's minimum is skipped, so the minimum wins over the rarity.
    // It also keeps the lower limit of the clamp below from passing the upper one.
    if (range->rarity != chances.playerRarity || range->upperBound < ratings.first) continue;
    ratings.first = std::max(ratings.first, range->lowerBound);
    ratings.second = std::clamp(ratings.second, ratings.first, range->upperBound);
  }
  return ratings;
}

}  // namespace

int64_t Available(const Turn& turn, CurrencyType currency) {
  Wallet& wallet = turn.Wallet();
  const int64_t* const owned = AmountOf(wallet, currency);
  if (!owned) return 0;
  // Only hard and soft currency can be reserved: of 100 owned with 30 reserved, 70 are available.
  return *owned - (currency == CurrencyType::Hard   ? wallet.reservedHardCurrency
                   : currency == CurrencyType::Soft ? wallet.reservedSoftCurrency
                                                    : 0);
}

bool Pay(const Turn& turn, CurrencyType currency, int64_t amount) {
  int64_t* const owned = AmountOf(turn.Wallet(), currency);
  // A negative amount is refused because subtracting it would add money. Everything is checked
  // before the balance is touched.
  if (!owned || amount < 0 || Available(turn, currency) < amount) return false;
  *owned -= amount;
  return true;
}

void Add(Wallet& to, const Wallet& amount) {
  const auto add = [](int64_t& owned, int64_t more) {
    // The added amount is limited before the sum, so that even a huge one can't overflow a balance
    // that is within its limits. Negative amounts reduce the balance, at most to 0.
    owned = std::clamp<int64_t>(owned + std::clamp(more, -world::MostMoney, world::MostMoney), 0, world::MostMoney);
  };
  add(to.hardCurrency, amount.hardCurrency);
  add(to.softCurrency, amount.softCurrency);
  add(to.goalsCurrency, amount.goalsCurrency);
  add(to.staminaBoosterCurrency, amount.staminaBoosterCurrency);
}

void AddCards(const Turn& turn, const TrainingXp& card, int32_t count) {
  auto& cards = turn.State().trainingData->modelData->trainingXpCards;
  // Each card is a separate object, so changing one later leaves the others alone. At most 1000
  // are added per call, and none for a count of 0 or less.
  for (int32_t i = 0; i < std::min(count, 1000); ++i) cards.push_back(New<TrainingXp>(card));
}

// Keeps one entry for each pair of type and nationality by adding to an existing one.
// SpendSessions relies on this, as it looks for a single entry that covers the wanted amount.
void AddSessions(const Turn& turn, const TrainingSession& sessions) {
  auto& owned = turn.State().trainingData->modelData->trainingSessions;
  for (const auto& each : owned)
    if (each->type == sessions.type && each->nationality == sessions.nationality) {
      each->amount += sessions.amount;
      return;
    }
  owned.push_back(New<TrainingSession>(sessions));
}

// Finds all entries first and subtracts afterwards, so a price that fails halfway leaves the
// earlier entries untouched. An empty price succeeds.
bool SpendSessions(const Turn& turn, const std::vector<std::shared_ptr<TrainingSession>>& price) {
  std::vector<std::pair<TrainingSession*, int32_t>> spent;
  for (const auto& wanted : price) {
    const auto& owned = turn.State().trainingData->modelData->trainingSessions;
    const auto found = std::ranges::find_if(owned, [&](const auto& each) {
      return each->type == wanted->type && each->nationality == wanted->nationality && each->amount >= wanted->amount;
    });
    if (found == owned.end()) return false;
    spent.emplace_back(found->get(), wanted->amount);
  }
  for (const auto& [sessions, amount] : spent) sessions->amount -= amount;
  return true;
}

// The rewards are applied in their order, so a later one already sees the account as the earlier
// ones left it.
std::shared_ptr<GainedRewardInfo> Give(const Turn& turn, const std::vector<std::shared_ptr<RewardContent>>& contents) {
  const auto gained = New<GainedRewardInfo>();
  for (const auto& each : contents) gained->contents.push_back(New<GainedRewardContent>(GiveOne(turn, *each)));
  return gained;
}

std::shared_ptr<PackContentInfo> Unpack(const Turn& turn, const PackInfo& pack) {
  // Chances that come with the pack take precedence over those that the world defines for its type
  // and level. Levels below 1 are looked up as 1, but the content reports the level as it was
  // given.
  const PackChances chances =
      pack.packChances ? *pack.packChances : *world::Pack(pack.type, std::max(pack.level, 1))->packReward->packChances;
  const auto content = New<PackContentInfo>({.packType = pack.type, .level = pack.level});
  content->wallet = New<Wallet>({
      .hardCurrency = turn.Roll(chances.tokensMin, chances.tokensMax),
      .softCurrency = turn.Roll(chances.moneyMin, chances.moneyMax),
      .staminaBoosterCurrency = turn.Roll(chances.staminaBoostersMin, chances.staminaBoostersMax),
  });
  Add(turn.Wallet(), *content->wallet);
  // Packs that come as a reward pass through here too, so they count for the quest as well.
  AdvanceQuests(turn, "Quest_OpenPacks");

  // Two cards, each rolled on its own, so both may be alike; none where the maximum is 0.
  for (int32_t i = 0; i < 2 && chances.txpCardValueMax > 0; ++i) {
    content->trainingXp.push_back(RandomCard(turn, chances.txpCardValueMin, chances.txpCardValueMax));
    AddCards(turn, *content->trainingXp.back());
  }
  if (chances.playerSpecificTxpMax > 0)
    content->specificPlayerTrainingXp.push_back(
        TrainSomebody(turn, turn.Roll(chances.playerSpecificTxpMin, chances.playerSpecificTxpMax)));
  // One roll decides about all the players of the pack: either numberOfPlayers of them come or
  // none.
  if (turn.Chance(std::clamp(chances.newPlayerDropChance, 0.0f, 1.0f))) {
    const auto [worst, best] = PromisedRatings(turn, chances);
    for (int32_t i = 0; i < chances.numberOfPlayers; ++i)
      content->players.push_back(NewPlayer(turn, turn.Roll(worst, best), AnyPosition(turn)));
    // Sorted from worst to best, so the best player is the last in the content and the last to be
    // added.
    std::ranges::stable_sort(content->players, {}, [](const auto& player) { return player->stats->currentOVR; });
    for (const auto& player : content->players) AddPlayer(turn, player);
  }
  using enum TrainingSession::Type;
  // One session of the total is for a country and the rest are basic: 5 make 4 and 1, 1 makes 0
  // and 1. With 0 the amounts are -1 and 0, and both are skipped.
  for (const auto& [type, amount] : {std::pair(Basic, chances.numberOfTrainingSessions - 1),
                                     std::pair(Nationality, std::min(chances.numberOfTrainingSessions, 1))}) {
    if (amount <= 0) continue;
    content->trainingSessions.push_back(New<TrainingSession>(SessionsFor(turn, type, amount)));
    AddSessions(turn, *content->trainingSessions.back());
  }
  return content;
}

// Keeps the offers before the first one that is for a country or has no session, and replaces the
// rest with one offer per country. The first of those replaced is the model for the new ones,
// which differ from it only in their content. Without such an offer the list comes back unchanged.
std::vector<std::shared_ptr<ShopOffer>> SessionOffers(const Turn& turn, size_t countries) {
  auto offers = turn.State().shopData->trainingSessionOffers;
  const auto first = std::ranges::find_if(offers, [](const auto& offer) {
    const auto& sessions = offer->content.at(0)->trainingSession;
    return !sessions || sessions->type == TrainingSession::Type::Nationality;
  });
  if (first == offers.end()) return offers;
  // Copied before the erase, which removes the element that the iterator points to.
  const ShopOffer model = **first;
  offers.erase(first, offers.end());
  for (const int32_t country : CountriesInNeed(turn) | std::views::take(countries)) {
    const auto offer = New<ShopOffer>(model);
    offer->content = {world::Sessions(TrainingSession::Type::Nationality, 1, country)};
    offers.push_back(offer);
  }
  return offers;
}

// Writes the result back into the shop, so the next call takes its model from these offers and
// replaces them rather than adding more.
void OfferSessionsInNeed(const Turn& turn) {
  constexpr size_t OfferedCountries = 7;
  turn.State().shopData->trainingSessionOffers = SessionOffers(turn, OfferedCountries);
}

std::shared_ptr<ClaimedTrophyRoadMilestone> ClaimMilestone(const Turn& turn,
                                                           const std::shared_ptr<TrophyRoadMilestone>& milestone) {
  TrophyRoadProgress& progress = *turn.State().trophyRoadProgress;
  // Compares with the highest number of fans ever reached: with 500 now and 900 once, a milestone
  // at 800 can still be claimed. A milestone is known by its fans alone, so that number has to be
  // unique.
  if (milestone->fans > progress.maxFans || std::ranges::count(progress.claimedMilestones, milestone->fans))
    return nullptr;
  progress.claimedMilestones.push_back(milestone->fans);
  const auto claimed =
      New<ClaimedTrophyRoadMilestone>({.milestone = milestone, .reward = Give(turn, milestone->rewards)});
  // Stored under the same key that the claim request reads, so that a repeated claim finds this
  // gain.
  FirstGain(turn, "milestone-" + std::to_string(milestone->fans)).milestones = {claimed};
  return claimed;
}

// Goes through the milestones once, in the order of the settings. A match is claimed whole, with
// its other rewards too, and fans among them can bring later milestones of the same pass within
// reach.
std::vector<std::shared_ptr<ClaimedTrophyRoadMilestone>> ClaimWhatClaimsItself(const Turn& turn) {
  const auto isFeature = [](const auto& reward) { return reward->type == RewardContent::RewardType::NewFeature; };
  std::vector<std::shared_ptr<ClaimedTrophyRoadMilestone>> claimed;
  for (const auto& milestone : turn.State().trophyRoadSettings->milestones)
    if (milestone->stadium || std::ranges::any_of(milestone->rewards, isFeature))
      if (auto reward = ClaimMilestone(turn, milestone)) claimed.push_back(std::move(reward));
  return claimed;
}

// Returns a reference into the account, through which ClaimMilestone stores the gain and later
// requests read it.
Gain& FirstGain(const Turn& turn, const std::string& claim) { return turn.account.gains[claim]; }

}  // namespace backend
