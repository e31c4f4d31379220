/*
 * Sets up the season's deals and the sponsors' offers as fixed tables. SeasonDeals describes each
 * deal as a list of Step rows, and Deal turns these into wire messages and derives their text keys
 * and ids. Prices, limits and rewards can thus be changed in the rows alone, but the order of the
 * rows decides the step ids.
 */
#include "world/Deals.h"

#include "wire/messages/Packs.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Sponsors.h"
#include "wire/messages/Training.h"
#include "world/Packs.h"
#include "world/Rewards.h"

namespace Communication::world {
namespace {

// A row may leave out possible; Deal then sets its number of rolls to 0, and otherwise to 1.
struct Step {
  int32_t tokens;
  int32_t limit;  // 0 for none
  std::vector<std::shared_ptr<RewardContent>> guaranteed;
  std::vector<std::shared_ptr<RewardContent>> possible = {};
};

std::shared_ptr<SeasonDeal> Deal(const std::string& id, std::vector<std::shared_ptr<RiggedPlayer>> players,
                                 const std::vector<Step>& steps) {
  // The id is part of every key, so "Striker" needs texts under "SeasonDeal_Title_Striker" and
  // "SeasonDeal_Tooltip_Striker".
  const auto deal = New<SeasonDeal>({.titleKey = "SeasonDeal_Title_" + id,
                                     .featuredPlayers = std::move(players),
                                     .tooltipKey = "SeasonDeal_Tooltip_" + id,
                                     .id = id});
  // A step's id is made before the step is added, so they count from 1: "Striker-1", "Striker-2".
  // A row put in between renames those after it.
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

}  // namespace

std::vector<std::shared_ptr<SeasonDeal>> SeasonDeals(const std::vector<std::shared_ptr<RiggedPlayer>>& stars) {
  using enum PackInfo::PackType;
  const auto basic = [](int32_t amount) { return Sessions(TrainingSession::Type::Basic, amount); };
  // Needs at least five stars, as the last step may bring stars[4], who isn't among the featured
  // ones. Buying all of the first deal costs 3 * 30 + 80 + 400 = 570 tokens, and its last step is
  // sure to bring the star. In the second deal, signings are only among the possible rewards.
  return {Deal("Striker", {stars[0]},
               {{.tokens = 30, .limit = 3, .guaranteed = {SoftCurrency(8'000)}, .possible = {basic(2)}},
                {.tokens = 80, .limit = 1, .guaranteed = {basic(4), StaminaBoosters(3), HardCurrency(10)}},
                {.tokens = 400, .limit = 1, .guaranteed = {Signing(stars[0])}}}),
          Deal("Legends", {stars[1], stars[2], stars[3]},
               {{.tokens = 60,
                 .limit = 0,
                 .guaranteed = {XpCard(TrainingXp::TrainingXpType::General, TrainingXp::TrainingXpAmount::Xp1000)},
                 .possible = {Signing(stars[1]), Signing(stars[3]), Pack(ShopGold, 2)}},
                {.tokens = 150,
                 .limit = 5,
                 .guaranteed = {Pack(ShopPlatinum, 2)},
                 .possible = {Signing(stars[2]), Signing(stars[4]), basic(5), HardCurrency(60)}}})};
}

std::vector<std::shared_ptr<SponsorDeal>> Sponsors() {
  // Seven daily payments make 20 + 7 * 10 = 90 tokens for the first, before its bonus of 40, and
  // 60 + 7 * 5 = 95 for the second.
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

}  // namespace Communication::world
