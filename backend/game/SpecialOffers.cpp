/*
 * Defines the special offers as a table of data and functions: what an offer shows, whether it is
 * of use to the user now, and what it gives. The striker and the team offer derive their ratings
 * from the user's best eleven at the season's start, and the same function supplies the shown and
 * the given rating, so the two agree. The team offer has no item to hand out: it works out better
 * ratings on copies of the players, and applies them when it is given.
 */
#include "backend/game/SpecialOffers.h"

#include <algorithm>

#include "backend/game/Ratings.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "core/json/MakeJson.h"
#include "world/Calendar.h"
#include "world/Deals.h"
#include "world/Players.h"
#include "world/Rewards.h"

namespace backend {

using namespace Communication;
using core::JsonData;
using core::JsonObject;

namespace {

// Counts from the season's start rather than from today's squad, so a promise doesn't grow with
// the players whom the user gets meanwhile. The cap is 99: a start of 97 with an edge of 5 would
// give 99, not 102.
int32_t AboveTheSeasonsStart(const Turn& turn, int32_t edge) {
  return std::min(turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart + edge, 99);
}

JsonData TokensShown(int64_t amount) {
  return JsonObject({{"Currency", JsonObject({{"Type", int32_t(CurrencyType::Hard)}, {"Amount", amount}})}});
}

namespace striker {

int32_t Rating(const Turn& turn) { return AboveTheSeasonsStart(turn, world::StrikerEdge); }

std::vector<JsonData> Rewards(const Turn& turn) {
  const int32_t ovr = Rating(turn);
  const int32_t reach = ovr + 4;  // at least
  return {
      JsonObject(
          {{"Player", JsonObject({{"StartOvr", ovr}, {"EndOvr", reach}, {"Position", int32_t(PositionOnPitch::ST)}})}}),
      JsonObject({{"Txp", JsonObject({{"Type", int32_t(TrainingXp::TrainingXpType::General)},
                                      {"Amount", world::StrikerXp}})}}),
      TokensShown(world::StrikerTokens)};
}

// The cap can use up the whole edge: an eleven that began the season at 99 would get a striker no
// better than itself.
bool IsOfUse(const Turn& turn) {
  return Rating(turn) > turn.State().shopData->shopHelperData->bestElevenOvrAtSeasonStart;
}

std::shared_ptr<GainedRewardInfo> GiveHim(const Turn& turn) {
  const int32_t ovr = Rating(turn);
  // Both ends of the range are equal, so the striker has exactly the rating that Rewards shows as
  // his start.
  const auto player =
      New<RandomPlayerReward>({.fromOvr = ovr, .toOvr = ovr, .position = PositionOnPitch::ST, .isPositionSet = true});
  return Give(turn, {world::HardCurrency(world::StrikerTokens),
                     world::XpCard(TrainingXp::TrainingXpType::General, TrainingXp::TrainingXpAmount(world::StrikerXp)),
                     New<RewardContent>({.type = RewardContent::RewardType::Player, .randomPlayerReward = player})});
}

}  // namespace striker

namespace team {

int32_t Rating(const Turn& turn) { return AboveTheSeasonsStart(turn, world::TeamEdge); }

std::vector<JsonData> Rewards(const Turn& turn) {
  return {JsonObject({{"TeamOvr", JsonObject({{"Value", Rating(turn)}})}})};
}

std::map<std::string, int64_t> Numbers(const Turn& turn) { return {{"{team}", Rating(turn)}}; }

// The eleven with the ratings that make the team as good as promised: the weakest get better. Empty where it is so good
// already, or where too many stand out of place: to line them up costs nothing.
std::vector<PlayerData> Stronger(const Turn& turn) {
  // No player is raised beyond this, which limits how far a few weak ones can make up for the
  // rest. With a promise of 70 and an edge of 5 it would be 75.
  const int32_t highest = std::min(Rating(turn) + world::TeamEdge, world::HighestOvr);
  std::vector<PlayerData> eleven;
  int32_t missing = 0;
  for (const std::string& id : turn.Squad().currentLineup->playersOnPitch) {
    PlayerData& player = eleven.emplace_back(PlayerOf(turn, id));
    // Copying a player copies just the pointers to his stats and attributes. Without copies of
    // their own, the trial below would change the real squad, even when IsOfUse merely asks.
    player.stats = New<PlayerStats>(*player.stats);
    player.stats->attributes = New<PlayerAttributes>(*player.stats->attributes);
    // Sums up the points that the whole team lacks. With a promise of 70, eleven players whose
    // ratings on the pitch add up to 760 lack 770 - 760 = 10; a player above 70 makes up for one
    // below.
    missing += Rating(turn) - RatingOnPitch(turn.account, player);
  }
  // Also covers an empty lineup, for which min_element below would have nothing to point to.
  if (missing <= 0) return {};

  const auto rating = [](const PlayerData& player) { return player.stats->currentOVR; };
  while (missing > 0) {
    PlayerData& weakest = *std::ranges::min_element(eleven, {}, rating);
    // When even the weakest has reached the limit, nobody can be raised further and the promise
    // can't be kept. This also ends the loop where higher ratings add nothing on the pitch.
    if (rating(weakest) >= highest) return {};
    // Takes the player's old contribution out and puts the new one in. One point of rating needn't
    // be one point on the pitch: for somebody out of place the sum may stay the same, and the loop
    // goes on.
    missing += RatingOnPitch(turn.account, weakest);
    SetRating(*weakest.stats, rating(weakest) + 1);
    missing -= RatingOnPitch(turn.account, weakest);
  }
  return eleven;
}

bool IsOfUse(const Turn& turn) { return !Stronger(turn).empty(); }

std::shared_ptr<GainedRewardInfo> MakeStronger(const Turn& turn) {
  // The ratings are worked out in full before the first real player changes, so the changes can't
  // influence them.
  for (const PlayerData& better : Stronger(turn))
    SetRating(turn, PlayerOf(turn, better.playerId), better.stats->currentOVR);
  // There are no contents to list, since the reward lies in the players themselves.
  return New<GainedRewardInfo>();
}

}  // namespace team

namespace tokens {

std::vector<JsonData> Rewards(const Turn&) { return {TokensShown(world::ChestTokens)}; }

// The text, the picture of the reward and the gift all use the same constant, so they can't
// disagree.
std::map<std::string, int64_t> Numbers(const Turn&) { return {{"{tokens}", world::ChestTokens}}; }

std::shared_ptr<GainedRewardInfo> GiveThem(const Turn& turn) {
  return Give(turn, {world::HardCurrency(world::ChestTokens)});
}

}  // namespace tokens

}  // namespace

// Built at the first call and kept from then on, so references to the offers stay valid. Functions
// that an entry leaves out, such as `isOfUse` for tokens, keep the defaults of SpecialOffer, and
// whoever calls them has to allow for that.
const std::vector<SpecialOffer>& SpecialOffers() {
  static const std::vector<SpecialOffer> offers = {
      {
          .name = "bundle",
          .id = 100'000,
          .productId = "offer_bundle",
          .period = world::Day,
          .isOncePerSeason = true,
          .channels = {"popup", "shop", "home-screen"},
          .picture = "Striker.png",
          .popupPicture = "NewStriker.png",
          .value = "x2",
          .texts = "SpecialOffer_Striker_",
          .rewards = &striker::Rewards,
          .isOfUse = &striker::IsOfUse,
          .give = &striker::GiveHim,
      },
      {
          .name = "team",
          .id = 200'000,
          .productId = "offer_team",
          .period = 7 * world::Day,
          .isOncePerSeason = true,
          .viewType = "team-upgrade",
          .channels = {"popup", "shop"},
          .picture = "Team.png",
          .popupPicture = "Team.png",  // no value: for a weak club it is worth less than for a strong one
          .texts = "SpecialOffer_Team_",
          .rewards = &team::Rewards,
          .numbers = &team::Numbers,
          .isOfUse = &team::IsOfUse,
          .give = &team::MakeStronger,
      },
      {
          .name = "tokens",
          .id = 300'000,
          .productId = "offer_tokens",
          .period = 7 * world::Day,
          .pieces = 3,
          .picture = "Tokens.png",
          .popupPicture = "NewTokens.png",
          .value = "x2",
          .texts = "SpecialOffer_Tokens_",
          .rewards = &tokens::Rewards,
          .numbers = &tokens::Numbers,
          .give = &tokens::GiveThem,
      },
  };
  return offers;
}

}  // namespace backend
