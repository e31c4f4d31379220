/*
 * Lets the user haggle with a player over a further contract. Get begins or resumes a talk, Accept
 * takes the player's last demand, Counter makes an offer of the user's own, and Skip pays to end a
 * cooldown. A talk with its lines is kept in account.negotiations, and its negotiationPlayerInfo
 * is the same object as in the state's contractsNegotiationData, so a new demand or cooldown shows
 * in both. Refused offers worsen the mood until the player breaks off in anger; signing removes
 * the talk from both places.
 */
#include <algorithm>

#include "backend/game/Rewards.h"
#include "backend/game/Squad.h"
#include "communication/handlers/Contracts.h"
#include "world/Players.h"
#include "world/Prices.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

using Line = ContractNegotiationOfferMessage;
using Mood = PlayerNegotiationMood;

// The lower bound applies to a single match, before multiplying, so the price stays proportional
// to the length: at 300 a match, 10 matches cost 3000 and 20 cost 6000.
int64_t FairPrice(const PlayerData& player, int32_t matches) {
  return std::max(world::ValueOf(player.stats->currentOVR) / world::WorthOfMatches, world::LowestMatchPrice) * matches;
}

// The texts' keys: "Negotiation_Offer_Happy" and the like.
void Say(ContractNegotiation& talk, Line::Type type, Mood mood, std::string_view what,
         std::shared_ptr<ContractNegotiationOffer> offer = nullptr) {
  // Indexed by the number of the mood, so the order must follow PlayerNegotiationMood. The user's
  // lines get no suffix, but store their mood too.
  static constexpr const char* Moods[] = {"", "_Happy", "_Neutral", "_Unhappy", "_Angry"};
  const bool isUser = type == Line::Type::UserOffer || type == Line::Type::UserAccept;
  talk.messages.push_back(
      New<Line>({.type = type,
                 .playerNegotiationMood = mood,
                 .localizationKey = "Negotiation_" + std::string(what) + (isUser ? "" : Moods[int(mood)]),
                 .negotiationOffer = std::move(offer)}));
}

// In these steps clients offer money.
int64_t RoundUpToStep(int64_t money, int64_t highest) {
  // About half a percent of the highest price, and at least 1, as the next line divides by it.
  // With a highest price of 200000 the step is 1000 and 12001 becomes 13000; with 900 the step is
  // 1 and money stays as it is.
  const int64_t step = std::max<int64_t>(highest / 1000 * 5, 1);
  return (money + step - 1) / step * step;
}

void Propose(ContractNegotiation& talk, const PlayerData& player, Mood mood, int64_t money) {
  // Twice the fair price of the longest contract is the upper limit. It also sets the rounding
  // step, so the demand and the lowest offer are rounded alike.
  const int64_t highest = FairPrice(player, world::LongestContract) * 2;
  const auto offer =
      New<ContractNegotiationOffer>({.money = RoundUpToStep(money, highest), .contractMatches = world::UsualContract});
  Say(talk, Line::Type::PlayerOffer, mood, "Offer", offer);
  // Accept pays this very offer and Counter compares with it, so it has to change together with
  // the line that the user sees.
  talk.negotiationPlayerInfo->lastOffer = offer;
  talk.negotiationPriceInfo = New<ContractNegotiationPriceInfo>(
      {.minMatches = world::ShortestContract,
       .maxMatches = world::LongestContract,
       .minMoney = RoundUpToStep(FairPrice(player, world::ShortestContract) / 2, highest),
       .maxMoney = highest});
}

std::shared_ptr<ContractNegotiation> Begin(const Turn& turn, const PlayerData& player, Line::Type greeting) {
  const auto talk = New<ContractNegotiation>(
      {.negotiationPlayerInfo = New<ContractNegotiationPlayerInfo>({.playerId = player.playerId})});
  Say(*talk, greeting, Mood::Happy, greeting == Line::Type::Welcome ? "Welcome" : "AfterCooldown");
  Propose(*talk, player, Mood::Happy, FairPrice(player, world::UsualContract) * world::FirstDemand / 100);
  turn.account.negotiations[player.playerId] = talk;

  auto& known = turn.State().contractsNegotiationData->negotiationPlayerInfo;
  // The old entry goes first, so that a player has one entry and his former cooldown can't be
  // found again.
  std::erase_if(known, [&](const auto& each) { return each->playerId == player.playerId; });
  known.push_back(talk->negotiationPlayerInfo);
  return talk;
}

// Of a talk that ended in anger, the login may be all that is known.
std::shared_ptr<ContractNegotiation> FindTalk(const Turn& turn, const PlayerData& player) {
  auto& talks = turn.account.negotiations;
  if (const auto known = talks.find(player.playerId); known != talks.end()) return known->second;
  for (const auto& info : turn.State().contractsNegotiationData->negotiationPlayerInfo) {
    if (info->playerId != player.playerId || info->cooldownEndsAt == 0) continue;
    // This talk has no negotiationPriceInfo, which Counter needs, but it is cooling and so
    // OpenTalk doesn't hand it out.
    const auto talk = New<ContractNegotiation>({.negotiationPlayerInfo = info});
    Say(*talk, Line::Type::Declined, Mood::Angry, "Declined");
    return talks[player.playerId] = talk;
  }
  return nullptr;
}

// One whose time to cool down is over begins anew.
std::shared_ptr<ContractNegotiation> TalkWith(const Turn& turn, const PlayerData& player) {
  const auto talk = FindTalk(turn, player);
  if (!talk) return Begin(turn, player, Line::Type::Welcome);
  const int64_t cooldown = talk->negotiationPlayerInfo->cooldownEndsAt;
  return cooldown > 0 && cooldown <= turn.now ? Begin(turn, player, Line::Type::AfterCooldown) : talk;
}

// Still true when the time is over, until Begin replaces the info that carries the cooldown.
bool IsCooling(const ContractNegotiation& talk) { return talk.negotiationPlayerInfo->cooldownEndsAt > 0; }

bool IsAllowed(const ContractNegotiationPriceInfo& limits, const ContractNegotiationOffer& offer) {
  return offer.money >= limits.minMoney && offer.money <= limits.maxMoney &&
         offer.contractMatches >= limits.minMatches && offer.contractMatches <= limits.maxMatches;
}

// He may have become better since he asked for it.
bool KeepsHisWord(const ContractNegotiationOffer& demand, const ContractNegotiationOffer& offer) {
  return offer.money >= demand.money && offer.contractMatches <= demand.contractMatches;
}

// Payment comes first, so that without enough money neither contract nor talk changes. New matches
// add to the remaining ones: 3 left and 20 signed make 23. Callers hold the talk by their own
// pointer and can still add its last line.
bool Sign(const Turn& turn, PlayerData& player, const ContractNegotiationOffer& offer) {
  if (!Pay(turn, CurrencyType::Soft, offer.money)) return false;
  player.contractMatchesRemaining += offer.contractMatches;
  turn.account.negotiations.erase(player.playerId);
  std::erase_if(turn.State().contractsNegotiationData->negotiationPlayerInfo,
                [&](const auto& each) { return each->playerId == player.playerId; });
  return true;
}

// Players with a long contract don't talk about another one, whatever was said before.
bool Talks(const Turn& turn, const PlayerData& player) {
  return player.contractMatchesRemaining <= turn.State().contractsInfo->maxNumberOfContractsToRenew;
}

GetContractNegotiationResponse Get(Turn& turn, const GetContractNegotiationRequest& request) {
  const PlayerData& player = PlayerOf(turn, request.playerId);
  if (!Talks(turn, player)) return {};
  return {.negotiation = TalkWith(turn, player)};
}

// In which the user can answer. Null where it hasn't begun or is over: whoever accepts again because the answer was
// lost would pay for a second contract.
std::shared_ptr<ContractNegotiation> OpenTalk(const Turn& turn, const PlayerData& player) {
  const auto talk = Talks(turn, player) ? FindTalk(turn, player) : nullptr;
  return talk && !IsCooling(*talk) ? talk : nullptr;
}

AcceptContractNegotiationOfferResponse Accept(Turn& turn, const AcceptContractNegotiationOfferRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  AcceptContractNegotiationOfferResponse answer = {.squadData = turn.State().squadData, .wallet = turn.State().wallet};
  const auto talk = OpenTalk(turn, player);
  if (!talk) return answer;
  const auto offer = talk->negotiationPlayerInfo->lastOffer;
  if (!Sign(turn, player, *offer)) return answer;
  Say(*talk, Line::Type::UserAccept, Mood::Happy, "UserAccept", offer);
  answer.negotiation = talk;
  return answer;
}

SendContractNegotiationCounterOfferResponse Counter(Turn& turn,
                                                    const SendContractNegotiationCounterOfferRequest& request) {
  PlayerData& player = PlayerOf(turn, request.playerId);
  SendContractNegotiationCounterOfferResponse answer = {.squadData = turn.State().squadData,
                                                        .wallet = turn.State().wallet};
  const auto talk = OpenTalk(turn, player);
  const auto& offer = request.counterOffer;
  if (!talk || !offer || !IsAllowed(*talk->negotiationPriceInfo, *offer)) return answer;
  if (offer->money > Available(turn, CurrencyType::Soft)) return answer;
  answer.negotiation = talk;

  // The mood is kept only in the lines, so the latest one tells how the player feels, and the
  // user's line repeats it.
  const Mood before = talk->messages.back()->playerNegotiationMood;
  Say(*talk, Line::Type::UserOffer, before, "UserOffer", offer);
  // IsAllowed has ensured at least minMatches here. The division rounds down: 9999 for a fair
  // 10000 gives 99, which is too little unless it meets the player's own last demand.
  const int64_t worth = 100 * offer->money / FairPrice(player, offer->contractMatches);  // percent
  const bool isEnough = worth >= 100 || KeepsHisWord(*talk->negotiationPlayerInfo->lastOffer, *offer);
  if (isEnough && Sign(turn, player, *offer)) {
    Say(*talk, Line::Type::PlayerAccept, Mood::Happy, "Accept", offer);
    return answer;
  }

  // A refused offer costs one step, an insult two, and Angry is the limit. From Happy, which is 1,
  // three ordinary refusals lead over 2 and 3 to 4; two insults lead to 3 and then to 5, cut to 4.
  const Mood mood = Mood(std::min(int32_t(before) + (worth < world::Insult ? 2 : 1), int32_t(Mood::Angry)));
  if (mood == Mood::Angry) {
    Say(*talk, Line::Type::Declined, mood, "Declined");
    talk->negotiationPlayerInfo->cooldownEndsAt = turn.now + world::AngerLasts;
  } else {
    Propose(*talk, player, mood, FairPrice(player, world::UsualContract) * world::LaterDemand / 100);
  }
  return answer;
}

SkipContractNegotiationCooldownResponse Skip(Turn& turn, const SkipContractNegotiationCooldownRequest& request) {
  const PlayerData& player = PlayerOf(turn, request.playerId);
  if (!Talks(turn, player)) return {.wallet = turn.State().wallet};
  // TalkWith already renews a talk whose cooldown has run out, so the user pays only while it
  // lasts. If he can't pay, he gets the angry talk back as it was.
  auto talk = TalkWith(turn, player);
  const int32_t price = turn.State().contractsInfo->skipNegotiationCooldownTokensPrice;
  if (IsCooling(*talk) && Pay(turn, CurrencyType::Hard, price)) talk = Begin(turn, player, Line::Type::AfterCooldown);
  return {.negotiation = talk, .wallet = turn.State().wallet};
}

}  // namespace

void AddContractRequests(Requests& requests) {
  requests.On(Handlers::GetContractNegotiation, &Get);
  requests.On(Handlers::AcceptContractNegotiationOffer, &Accept);
  requests.On(Handlers::SendContractNegotiationCounterOffer, &Counter);
  requests.On(Handlers::SkipContractNegotiationCooldown, &Skip);
}

}  // namespace backend
