/*
 * Turns one finished sample account into that of a user at another stage of his career.
 * SampleAccount asks sample::FullSeason for a complete account and lets one function per career
 * overwrite parts of it in place; what that function leaves alone stays as in the full season.
 * Order counts where a step reads what an earlier one wrote: rookies must be in the squad before
 * they are trained, and the shop's season figures stored before the shop is emptied.
 */
#include <algorithm>
#include <set>
#include <string_view>

#include "base/DateTime.h"
#include "wire/messages/Contracts.h"
#include "wire/messages/Matches.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Stadium.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Wallet.h"
#include "world/Calendar.h"
#include "world/NewUsers.h"
#include "world/Players.h"
#include "world/Stamina.h"
#include "world/sample/Account.h"
#include "world/sample/Sections.h"

namespace Communication {
namespace {

using world::Day;

constexpr int32_t Lessons = 7;
constexpr int64_t FirstRookie = 50'000;  // numbers of players who learn it still

// The eleven in the order of the 4-4-2, then the substitutes. They are fresh and stay for long.
std::shared_ptr<SquadData> Rookies(int32_t ovr, int64_t now, size_t count = world::FirstPlayers) {
  using enum PositionOnPitch;
  // There are eighteen positions, so a larger count still ends with 18 players; a count of 11
  // gives no substitutes.
  constexpr PositionOnPitch Positions[] = {GK, DR, DC, DC, DL, MR, MC, MC, ML, ST, ST, GK, DC, DL, MC, MR, AMC, ST};
  static_assert(world::FirstPlayers <= std::size(Positions));
  std::vector<world::Person> people;
  for (const auto position : Positions) {
    if (people.size() == count) break;
    int64_t number = FirstRookie + int64_t(people.size());
    // The remainder spreads the ratings from ovr - 4 to ovr + 4. With ovr 54, number 50,000 leaves
    // 8 and gets 58, and 50,001 leaves 6 and gets 56. The search for a free last name below can
    // raise the number, but the rating stays.
    const int32_t rating = ovr + int32_t(number * 7 % 9) - 4;
    world::Person rookie = world::Stranger(number, rating, {position});
    const auto hasHisName = [&rookie](const world::Person& other) {
      return std::string_view(other.lastName) == rookie.lastName;
    };
    while (std::ranges::any_of(people, hasHisName)) rookie = world::Stranger(++number, rating, {position});
    people.push_back(rookie);
  }
  const auto squad = world::SquadOf(people, FirstRookie, now);
  for (const auto& player : squad->allPlayers) {
    player->currentStamina = world::FullStamina;
    player->currentTrainedXp = 0;
    player->matchesPlayed = 0;
    player->contractMatchesRemaining = world::FirstContracts;
  }
  return squad;
}

// The season began with them, and shop and offers go by that.
void Employ(CleanLoginResponse& account, std::shared_ptr<SquadData> squad) {
  // The first eleven entries of allPlayers count, so the squad needs at least that many. They must
  // be read before the squad is moved into the account, which leaves the parameter null. The
  // average drops its fraction: a sum of 600 gives 54.
  constexpr size_t Eleven = 11;
  int32_t sum = 0, best = 0;
  for (size_t i = 0; i < Eleven; ++i) {
    const int32_t ovr = squad->allPlayers[i]->stats->currentOVR;
    sum += ovr;
    best = std::max(best, ovr);
  }
  account.squadData = std::move(squad);
  account.shopData->shopHelperData =
      New<ShopHelperData>({.bestPlayerOvrAtSeasonStart = best, .bestElevenOvrAtSeasonStart = sum / int32_t(Eleven)});
}

std::shared_ptr<AllMatchesStats> Played(int32_t tutorials, int32_t won = 0, int32_t lost = 0) {
  return New<AllMatchesStats>(
      {.stadiumMatches = New<MatchesStats>({.matchesPlayed = won + lost, .matchesWon = won, .matchesLost = lost}),
       .leagueMatches = New<MatchesStats>(),
       .cupMatches = New<MatchesStats>(),
       .championLeagueMatches = New<MatchesStats>(),
       .tutorialMatches = New<MatchesStats>({.matchesPlayed = tutorials, .matchesWon = tutorials})});
}

void StartQuests(QuestData& quests) {
  // The braces copy the pointers and not the lists, so the loop changes the account's own quests.
  for (const auto& list : {quests.daily, quests.weekly}) {
    list->currentProgress = 0;
    for (const auto& entry : list->entries) entry->quest->currentProgress = 0;
    if (list->featuredPlayerQuestEntry) list->featuredPlayerQuestEntry->collectedPlayers.clear();
  }
}

// With the milestones that so many fans reach, and the features that they open.
void SetFans(CleanLoginResponse& account, int64_t fans) {
  TrophyRoadProgress& progress = *account.trophyRoadProgress;
  // This also drops the milestones claimed so far; the loop below claims them anew. It stops at
  // the first milestone above fans, so they must be sorted in rising order. With 620 fans a
  // milestone at 620 counts, one at 621 doesn't.
  progress = {.fans = fans, .maxFans = fans};
  account.userData->UnlockedFeatures.clear();
  for (const auto& milestone : account.trophyRoadSettings->milestones) {
    if (milestone->fans > fans) break;
    progress.claimedMilestones.push_back(milestone->fans);
    for (const auto& reward : milestone->rewards)
      if (reward->type == RewardContent::RewardType::NewFeature)
        account.userData->UnlockedFeatures.push_back(int32_t(reward->newFeatureReward));
  }
}

// Without transfers, talks and sponsors.
void ForgetThePast(CleanLoginResponse& account) {
  account.myBiddedPlayers.clear();
  account.successfulSalesCount = account.failedSalesCount = 0;
  account.activeSponsorDeal = nullptr;
  account.contractsNegotiationData = New<ContractNegotiationData>();
  StartQuests(*account.quests);
}

// So far that a single card makes anybody better: the first lesson is about that.
void TrainNearly(const CleanLoginResponse& account) {
  constexpr int32_t Missing = 400;
  const auto& requirements = account.trainingData->trainingRequirements;
  for (const auto& player : account.squadData->allPlayers) {
    const int32_t next = player->stats->currentOVR + 1;
    // Puts each player 400 points short of what his next rating requires: 1,000 becomes 600, and
    // 300 becomes 0 instead of -100. Without an entry for that rating he keeps the points he has.
    const auto needed = std::ranges::find(requirements, next, &TrainingRequirement::ovr);
    if (needed != requirements.end()) player->currentTrainedXp = std::max((*needed)->trainingXp - Missing, 0);
  }
}

void MakeBrandNew(CleanLoginResponse& account, int64_t now) {
  ForgetThePast(account);
  SetFans(account, 0);
  for (int32_t lesson = 0; lesson < Lessons; ++lesson) account.tutorialsProgress->nonCompletedSteps.push_back(lesson);
  account.userData->RegistrationDate.clear();  // the client makes up the rest
  account.wallet = New<Wallet>({.hardCurrency = world::FirstTokens,
                                .softCurrency = world::FirstMoney,
                                .staminaBoosterCurrency = world::FirstBoosters});
  Employ(account, Rookies(world::FirstRating, now));
  account.allMatchesStats = Played(0);
  account.idleTrainingInformation->lastClaimTimestamp = now;
  TrainingModelData& training = *account.trainingData->modelData;
  training.trainingSessions.clear();
  std::set<TrainingXp::TrainingXpType> kinds;
  for (const auto& card : training.trainingXpCards) card->amount = world::FirstCards;
  // Inserting a type succeeds once, so the first card of each type stays and repeats go.
  std::erase_if(training.trainingXpCards, [&](const auto& card) { return !kinds.insert(card->type).second; });
  // Needs the rookies from Employ; any earlier, it would train the players whom they replace.
  TrainNearly(account);
}

void MakeFirstWeek(CleanLoginResponse& account, int64_t now) {
  ForgetThePast(account);
  SetFans(account, 620);
  account.userData->RegistrationDate = base::DateTime::FromUnixMilliseconds(now - 5 * Day).ToRoundTripText();
  account.wallet =
      New<Wallet>({.hardCurrency = 85, .softCurrency = 16'500, .goalsCurrency = 3, .staminaBoosterCurrency = 4});
  Employ(account, Rookies(54, now));
  account.allMatchesStats = Played(3, 9, 5);
}

void UnlockEverything(CleanLoginResponse& account) {
  // Going beyond the last milestone claims the whole road; back() needs at least one milestone.
  SetFans(account, account.trophyRoadSettings->milestones.back()->fans + 500);
  account.wallet = New<Wallet>(
      {.hardCurrency = 25'000, .softCurrency = 12'500'000, .goalsCurrency = 60, .staminaBoosterCurrency = 99});
  for (const auto* packs : {&account.packsData->FreePacks, &account.packsData->GoalPacks})
    for (const auto& pack : *packs) pack->state = PackState::Ready;
  for (const auto& sessions : account.trainingData->modelData->trainingSessions) sessions->amount = 50;
}

void EmptyEverything(CleanLoginResponse& account, int64_t now) {
  ForgetThePast(account);
  SetFans(account, 0);
  account.wallet = New<Wallet>();
  Employ(account, Rookies(50, now, 11));
  account.allMatchesStats = Played(3);
  account.trainingData->modelData = New<TrainingModelData>();
  // Employ must have run by now, because the otherwise fresh shop takes over the season figures it
  // stored.
  account.shopData = New<ShopData>({.shopHelperData = account.shopData->shopHelperData});
  account.sponsorDeals.clear();
  // The old expiry is read before the list is replaced, so an empty list still ends on time. The
  // season below keeps its end likewise.
  for (const auto& list : {account.quests->daily, account.quests->weekly})
    *list = QuestList({.expiresAt = list->expiresAt});
  account.stadiumData->numberOfMatchesWithPackRemaining = 0;
  account.seasonInformation = New<SeasonInformation>({.seasonEndsAt = account.seasonInformation->seasonEndsAt});
}

}  // namespace

std::shared_ptr<CleanLoginResponse> SampleAccount(int64_t now, Career career) {
  const auto account = sample::FullSeason(now);
  // There is no default case: a career not listed here would get the full season unchanged.
  switch (career) {
    case Career::BrandNew: MakeBrandNew(*account, now); break;
    case Career::FirstWeek: MakeFirstWeek(*account, now); break;
    case Career::FullSeason: break;
    case Career::EverythingUnlocked: UnlockEverything(*account); break;
    case Career::Empty: EmptyEverything(*account, now); break;
  }
  return account;
}

}  // namespace Communication
