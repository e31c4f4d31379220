/*
 * Plays a club's days through the model singletons, without touching the screens. A visit first
 * collects what is due, then spends on packs, contracts, training, the market and the shop, sets
 * the line-up, plays matches, and finally moves the clock on. Operations that take a callback go
 * through one helper that runs the host's frames until the answer is there, and those without one
 * are awaited by polling the model's own state, so the steps run strictly one after another. The
 * random choices come from one seeded generator, so adding or reordering a draw changes the whole
 * season that a seed gives.
 */
#include "startup/tests/SeasonPlayer.h"

#include <chrono>

#include "communication/handlers/Wallet.h"
#include "communication/login/LoginModel.h"
#include "match/flow/PlayWithoutPitch.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/competitions/TripleCrownModel.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/market/AuctionsModel.h"
#include "model/packs/PackModel.h"
#include "model/quests/QuestsModel.h"
#include "model/shop/ShopModel.h"
#include "model/shop/SponsorsModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/wallet/WalletModel.h"
#include "ui/tree/Application.h"

namespace startup {

using namespace model;
using Communication::CurrencyType;
using match::MatchModel;
using match::MatchType;

namespace {

// Must divide 24, as the pause after a visit is the whole number 24 / Visits: 2 gives two pauses
// of 12 hours, while 5 would give five of 4 and a day of only 20 hours.
constexpr int Visits = 2;  // a day
constexpr int SeniorsToKeep = 18;

// The user's next match of a competition.
MatchModel::MatchRequest RequestFor(MatchType type, const MatchWrapper& match) {
  // The side is found by comparing the home participant's user with the one who is logged in, so
  // this needs a login. Only the cup counts as a knockout.
  return {.matchType = type,
          .matchId = match.matchId,
          .isUserHome = match.homeParticipant->userInfo->userId == communication::LoginModel::Instance().UserId(),
          .isKnockoutMatch = type == MatchType::Cup};
}

}  // namespace

// Runs frames until the condition holds. It is checked before the first frame, so one that already
// holds costs nothing. The limit is 60 seconds of real time by the steady clock, which the jumps
// of the host's clock in Sleep don't touch.
void SeasonPlayer::WaitFor(const std::function<bool()>& condition, const char* what) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!condition()) {
    host.RunFrame();
    if (std::chrono::steady_clock::now() > end) throw base::Exception(std::string("Nothing came of this: ") + what);
  }
}

template <class Operation>
void SeasonPlayer::Await(const char* what, Operation operation) {
  // The count is shared with the callback, which takes whatever arguments the operation answers
  // with and drops them. A refusal therefore ends the wait just as a success does, and callers
  // look at the models afterwards to see what came of it.
  const auto calls = std::make_shared<int>(0);  // late calls must find it
  operation([calls](const auto&...) { ++*calls; });
  WaitFor([&] { return *calls > 0; }, what);
  // One more frame gives a second answer the chance to arrive before the count is checked.
  host.RunFrame();
  if (*calls > 1) throw base::Exception(std::string("This was answered twice: ") + what);
}

void SeasonPlayer::Sleep(int hours) {
  // The clock moves before the server keeps house, so that its work there is done at the new time.
  host.Clock().SetUtcNow(platform::UtcNow() + base::TimeSpan{hours * base::TicksPerHour});
  server.KeepHouse();
  // Whatever it told has come when this is answered.
  Await("the time", [](auto done) { communication::Handlers::UpdateWallet.Send({}, done); });
}

// Claiming comes first so that rewards can be spent in the same visit. The line-up is set after
// training and trading, which change the players it chooses from, and just before the matches that
// need it.
void SeasonPlayer::PlayDay() {
  for (int visit = 0; visit < Visits; ++visit) {
    ClaimEverything();
    OpenPacks();
    ExtendContracts();
    Train();
    Trade();
    Shop();
    LineUp();
    PlayMatches();
    // Nobody taps here, so popups that are still open are closed before the next visit. There may
    // be no current application.
    if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().CloseAll();
    Sleep(24 / Visits);
  }
}

// Asks only for what a model reports as due, so a club with nothing waiting sends no claims. Also
// called by itself after a day, to collect what the last pause brought.
void SeasonPlayer::ClaimEverything() {
  if (LeagueModel::Instance().PreviousLeagueResult())
    Await("the league's reward", [](auto done) { LeagueModel::Instance().ClaimPreviousLeagueReward(done); });
  if (const auto cup = CupModel::Instance().CupData(); cup && cup->previousCupResult)
    Await("the cup's reward", [](auto done) { CupModel::Instance().ClaimPreviousCupReward(done); });
  if (const auto data = ChampionsLeagueModel::Instance().CLData(); data && data->previousSeasonResult)
    Await("the champions league's reward",
          [](auto done) { ChampionsLeagueModel::Instance().ClaimPreviousChampionsLeagueReward(done); });
  if (TripleCrownModel::Instance().PreviousSeasonData())
    Await("the crowns", [](auto done) { TripleCrownModel::Instance().ClaimPreviousSeasonRewards(done); });

  SponsorsModel& sponsors = SponsorsModel::Instance();
  // A deal signed now isn't claimed from before the next visit, because the two cases exclude each
  // other.
  if (sponsors.CanSignSponsor()) {
    const auto deal = Any(sponsors.SponsorDeals());
    Await("a sponsor", [&](auto done) { sponsors.SignSponsorDeal(deal->id, done); });
  } else if (sponsors.CanClaimToday()) {
    Await("the sponsor's tokens", [&](auto done) { sponsors.ClaimSponsorReward(sponsors.ActiveDeal()->id, done); });
  }

  QuestsModel& quests = QuestsModel::Instance();
  // Takes one quest at a time and asks the model again, since a claim changes which quest is next.
  // The id is copied, so it stays valid when the answer changes the quest data.
  while (quests.QuestData() && quests.QuestData()->ClaimableQuest()) {
    const std::string id = quests.QuestData()->ClaimableQuest()->id;
    Await("a quest", [&](auto done) { quests.ClaimQuest(id, done); });
    // The same quest coming up again means that the claim had no effect, and the loop would
    // otherwise go on forever.
    if (quests.QuestData()->ClaimableQuest() && quests.QuestData()->ClaimableQuest()->id == id)
      throw base::Exception("The quest " + id + " can't be claimed");
  }
  // The flag chooses both the list that is looked at and the one that is claimed from, daily
  // first. The data is read afresh in each round, as a claim may have changed it.
  for (const bool isDaily : {true, false})
    while (quests.QuestData() &&
           (isDaily ? quests.QuestData()->dailyQuests : quests.QuestData()->weeklyQuests)->HasClaimableMilestone())
      Await("a milestone of the quests", [&](auto done) { quests.ClaimMilestone(isDaily, done); });

  TrophyRoadModel& road = TrophyRoadModel::Instance();
  // Walks a copy, so that claims can't disturb the list during the loop.
  for (const auto& milestone : std::vector(road.Milestones()))
    if (milestone->IsReached(road.Fans()) && !road.IsClaimed(*milestone))
      Await("a milestone of the road", [&](auto done) { road.ClaimMilestone(milestone->Fans(), false, done); });
}

// Opens at most one pack of each kind in a visit. Taking the front one relies on a ready pack
// being the first of its list.
void SeasonPlayer::OpenPacks() {
  PackModel& packs = PackModel::Instance();
  if (packs.Data()->IsFreePackReady())
    Await("a free pack", [&](auto done) { packs.OpenFreePack(packs.Data()->freePacks.front()->packId, done); });
  if (packs.Data()->IsGoalsPackReady())
    Await("a goals pack", [&](auto done) { packs.OpenGoalPack(packs.Data()->goalPacks.front()->packId, done); });
}

void SeasonPlayer::Train() {
  TrainingModel& training = TrainingModel::Instance();
  if (training.IdleTrainingInformation().CanBeClaimed())
    Await("what the team learned meanwhile", [&](auto done) { training.ShowIdleTrainingProgress(done); });

  for (const auto& player : SquadModel::Instance().PlayersOnPitch()) {
    // Places on the pitch can be empty. The draw comes last, so only players who could be trained
    // use up a random number.
    if (!player || player->isBeingSold || !Chance(0.5)) continue;
    const auto next = player->stats.nextMaxOvrInfo;
    // A maximum is raised only once the player has reached the present one and there are enough
    // sessions for the next.
    if (next && player->stats.ovr == player->stats.maxOvr &&
        training.HasEnoughRequiredTrainingSessions(next->nextMaxOvrRequirements))
      Await("a higher maximum", [&](auto done) { training.IncreaseMaxOvr(player->playerId, done); });

    // Adds cards one by one until they suffice for a level, so no more than needed are spent: if
    // one card gives no level and two give one, two are used. The loop ends there even when the
    // training is too dear or the player is at his maximum, so he trains at most once a visit.
    TrainingXpCards cards;
    for (const auto& card : training.GetTrainingXpCards(player->position)) {
      cards.push_back(card);
      const auto steps = training.CanBeLeveledUp(*player, cards);
      if (steps.numberOfLevelUps == 0) continue;
      if (player->stats.ovr < player->stats.maxOvr &&
          WalletModel::Instance().CanAfford(CurrencyType::Soft, steps.softCurrencyNeeded))
        Await("a training", [&](auto done) { training.TrainPlayer(*player, cards, done); });
      break;
    }
  }
}

void SeasonPlayer::ExtendContracts() {
  auto& contracts = ContractNegotiationsModel::Instance();
  for (const auto& player : SquadModel::Instance().AllPlayers()) {
    if (player->isBeingSold || !contracts.CanExtendContract(player->contractMatchesRemaining)) continue;
    const std::string& id = player->playerId;
    Await("a talk about a contract", [&](auto done) { contracts.GetContractNegotiation(id, done); });
    // The answer itself was dropped by Await, so the talk is read from the model.
    const auto talk = contracts.GetNegotiationInfo(id);
    if (!talk || talk->IsCooldownActive() || !talk->NegotiationPriceInfo()) continue;
    const auto& limits = *talk->NegotiationPriceInfo();
    // Offers the top of the range or its middle: between 100 and 300 that is 300 or 200.
    const int64_t offer = Chance(0.5) ? limits.maxMoney : (limits.minMoney + limits.maxMoney) / 2;
    // Checked against the maximum even for the lower offer. Too little money ends the talks with
    // the remaining players too.
    if (!WalletModel::Instance().CanAfford(CurrencyType::Soft, limits.maxMoney)) return;
    const auto asked = talk->LastPlayerOffer();
    if (asked && Chance(0.6))
      Await("an accepted offer", [&](auto done) { contracts.AcceptContractNegotiationOffer(id, done); });
    else
      Await("a counter-offer", [&](auto done) {
        contracts.SendContractNegotiationCounterOffer(id, {limits.maxMatches, offer}, done);
      });
  }
}

void SeasonPlayer::Trade() {
  AuctionsModel& market = AuctionsModel::Instance();
  market.GetAuctions();
  // GetAuctions takes no callback, so its end shows only in the loading flag, and the list must
  // not be read before.
  WaitFor([&] { return !market.IsLoading(); }, "the transfer list");
  const auto list = market.AuctionsData();

  // Copies again here and below, as claiming may take entries out of the list being walked.
  for (const auto& sold : std::vector(list->soldPlayers))
    Await("the money for a player", [&](auto done) { market.ClaimSoldPlayer(sold->PlayerId(), done); });
  for (const auto& kept : std::vector(list->failedToSellPlayers))
    Await("a player whom nobody wanted", [&](auto done) { market.MarkFailedToSellPlayer(kept->PlayerId(), done); });

  WalletModel& wallet = WalletModel::Instance();
  if (!list->auctionPlayers.empty() && Chance(0.6)) {
    const auto state = Any(list->auctionPlayers)->auctionState;
    if (state && state->IsActive() && state->nextOffer &&
        wallet.CanAfford(CurrencyType::Soft, state->nextOffer->money) &&
        wallet.CanAfford(CurrencyType::Hard, state->nextOffer->tokens))
      Await("a bid", [&](auto done) { market.BidOnAuction(state->auctionId, *state->nextOffer, done); });
  }
  if (!list->scoutPlayers.empty() && Chance(0.2)) {
    const auto scouted = Any(list->scoutPlayers);
    if (!scouted->isBought && wallet.CanAfford(CurrencyType::Soft, scouted->scoutPrice.softCurrency) &&
        wallet.CanAfford(CurrencyType::Hard, scouted->scoutPrice.hardCurrency))
      Await("a scouted player", [&](auto done) { market.BuyScoutPlayer(scouted->scoutId, done); });
  }

  SquadModel& squad = SquadModel::Instance();
  // Players on sale count as gone already: 20 players with 2 on sale leave 18, and nobody more is
  // sold. The cast keeps the subtraction signed.
  if (int(squad.AllPlayers().size()) - squad.NumberOfPlayersOnSale() <= SeniorsToKeep) return;
  const auto player = Any(squad.SubstitutePlayers());
  if (player->isBeingSold) return;
  // Of the visits that get here, 30% sell at once, half of the other 70% (35%) put the player up
  // for auction, and 35% keep him.
  if (Chance(0.3))
    Await("a sale at once", [&](auto done) { market.SellPlayerImmediately(player->playerId, done); });
  else if (Chance(0.5))
    Await("a sale at auction",
          [&](auto done) { market.PutPlayerOnAuction(player->playerId, player->marketValue, done); });
}

void SeasonPlayer::Shop() {
  if (!Chance(0.4)) return;
  ShopModel& shop = ShopModel::Instance();
  // A copy, so that adding the other offers and dropping those too dear leaves the shop's own list
  // alone.
  ShopModel::Offers offers = shop.PackOffers();
  for (const auto& more : {shop.MoneyOffers(), shop.TxpOffers(), shop.StaminaOffers(), shop.TrainingSessionOffers()})
    offers.insert(offers.end(), more.begin(), more.end());
  // Filtering before the draw means that whatever is picked can be paid, and an empty rest means
  // no purchase.
  std::erase_if(offers, [](const auto& offer) {
    return !WalletModel::Instance().CanAfford(offer->PriceCurrency(), offer->Price());
  });
  if (!offers.empty()) Await("a purchase", [&](auto done) { shop.BuyOffer(Any(offers), done); });
}

void SeasonPlayer::LineUp() {
  SquadModel& squad = SquadModel::Instance();
  if (Chance(0.2)) {
    const std::vector<Communication::SquadFormation> formations = {
        Communication::SquadFormation::F442, Communication::SquadFormation::F433, Communication::SquadFormation::F352,
        Communication::SquadFormation::F532};
    squad.ChangeFormation(Any(formations));
  }
  // Comes after the change of formation, so that players are chosen for the new one.
  squad.PutBestAvailableSquadOnPitch();
  // Rest is paid for only when even the best available squad isn't ready. If the boosters don't
  // cover it, Play skips the visit's matches.
  if (!squad.IsSquadReady() &&
      squad.GetPriceForRestingTiredPlayersOnPitch() <= WalletModel::Instance().StaminaBoosterCurrency().Amount())
    Await("a rest", [&](auto done) { squad.RestNowPlayersOnPitch(false, done); });
  squad.SaveModelImmediately();
}

void SeasonPlayer::PlayMatches() {
  Play({.matchType = MatchType::Stadium});
  LeagueModel& league = LeagueModel::Instance();
  Await("the league", [&](auto done) { league.GetLeague(done); });
  // The league was fetched just before, so the next match is up to date after the pause.
  if (league.RemainingMatchesInRound() > 0 && league.NextMatch())
    Play(RequestFor(MatchType::League, *league.NextMatch()));

  CupModel& cup = CupModel::Instance();
  cup.GetCup();
  WaitFor([&] { return !cup.IsLoading(); }, "the cup");
  if (const auto data = cup.CupData(); data && data->nextMatch) Play(RequestFor(MatchType::Cup, *data->nextMatch));
}

void SeasonPlayer::Play(const MatchModel::MatchRequest& request) {
  // Checked before each match, as an earlier one in the same visit can leave the squad unready.
  if (!SquadModel::Instance().IsSquadReady()) return;
  MatchModel& match = MatchModel::Instance();
  match.StartMatch(request);
  // The search also ends when there is no opponent, so the next line has to tell the two cases
  // apart.
  WaitFor([&] { return !match.IsLookingForMatch(); }, "an opponent");
  if (!match.IsMatchInProgress()) return;  // the stadium has no more matches today
  match::PlayWithoutPitch(match);
  WaitFor([&] { return !match.IsMatchInProgress(); }, "a match's rewards");
}

}  // namespace startup
