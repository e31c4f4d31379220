/*
 * Tests the money side of the game: the transfer market, the wallet, shop deals, packs, sponsors
 * and paid offers. The fixture keeps one account in a temporary folder and a clock of its own. Ask
 * serializes a request, lets the registered handlers answer it and reads the answer back, much as
 * a client would. Time stands still until a test moves it, either by Pass, which also brings the
 * market and the sponsor up to date, or by adding to `now` alone. The handlers work on the same
 * account that the tests read and edit, so a test can set up a state directly and then check what
 * a request makes of it. Pushed messages come back to the fixture itself, because it is the
 * Sessions of its Turns.
 */
#include <gmock/gmock.h>

#include "backend/game/Market.h"
#include "backend/game/Packs.h"
#include "backend/game/Purchases.h"
#include "backend/game/Ratings.h"
#include "backend/game/Sponsors.h"
#include "backend/game/Squad.h"
#include "backend/game/WorldRules.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Sponsors.h"
#include "communication/handlers/Transfers.h"
#include "core/json/JsonMapper.h"
#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/storage/TemporaryFolder.h"
#include "services/store/LocalStore.h"
#include "wire/messages/League.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Payments.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Rewards.h"
#include "wire/messages/Users.h"
#include "world/Calendar.h"
#include "world/Players.h"
#include "world/Prices.h"
#include "world/Shop.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;
using enum SellingPlayerCurrentStatus;

// One user, whose time passes as the test likes. What he is told stays in `pushes`.
struct EconomyTest : testing::Test, Sessions {
  // The handlers have to be registered before a test body runs, since Ask reaches them by their
  // code through `requests`. The wallet starts with plenty, so tests about scarce money set their
  // own sums.
  EconomyTest() {
    AddTransferRequests(requests);
    AddSponsorRequests(requests);
    AddShopRequests(requests);
    AddSeasonDealRequests(requests);
    wallet().hardCurrency = 1000;
    wallet().softCurrency = 100'000'000;
  }

  bool IsOnline(int64_t, const Caller&) override { return true; }
  void End(int64_t, const Caller&) override {}
  // The codes pile up, so a test that asks about one step clears them first. Of the contents just
  // the latest is kept, and it stays there when a later step pushes nothing.
  void Push(int64_t, int32_t handlerCode, Bytes payload) override {
    pushes.push_back(handlerCode);
    lastPush = std::move(payload);
  }

  Turn Now() { return {account, now, this, random}; }
  // The request type is taken from the definition alone: type_identity_t keeps the second argument
  // out of the deduction, which lets tests pass a braced list of fields. Answering doesn't move
  // the clock.
  template <class Request, class Response>
  std::shared_ptr<Response> Ask(const communication::HandlerDefinition<Request, Response>& definition,
                                const std::type_identity_t<Request>& request = {}) {
    Turn turn = Now();
    const Serializer serializer;
    return serializer.Deserialize<Response>(requests.Answer(turn, definition.code, serializer.Serialize(request)));
  }
  // However long the time is, it passes in one leap: the market and the sponsor are advanced once,
  // to the new `now`, and must themselves catch up on what lies between. The clock moves first,
  // because each Turn is made from it.
  void Pass(int64_t time) {
    now += time;
    AdvanceMarket(Now());
    AdvanceSponsor(Now());
    Now().TellChanges();
  }

  // These follow the account's pointers at each call, so they still give the current object after
  // a handler has put another one in its place. A reference kept from an earlier call would not.
  Wallet& wallet() { return *account.state->wallet; }
  GetTransfersResponse& market() { return *account.market; }
  auto& squad() { return account.state->squadData->allPlayers; }

  // The order of these members matters, as they are initialized from top to bottom: the store
  // needs the folder's path, and the account needs both the store and `now`.
  platform::TemporaryFolder folder;
  AccountStore store{folder.path};
  // One hour into day 20000, and not on the edge of a day. The ids of the special offers below
  // contain this number, or 2857, which is 20000 / 7 rounded down, so another start would change
  // them.
  int64_t now = 20'000 * world::Day + world::Hour;
  Account& account = store.Create(now, Communication::Career::FullSeason);
  Requests requests;
  // The fixed seed makes this generator give the same numbers in each run. The tests that count
  // successes over many rounds have bounds that suit such a repeatable run.
  std::mt19937 random{7};
  std::vector<int32_t> pushes;
  Bytes lastPush;
};

// 200 steps of 20 minutes make 4000 minutes, nearly three days, in which auctions run out and
// others must follow. The list may not be empty at any step, and over a hundred different players
// have to appear in all.
TEST_F(EconomyTest, OffersOnlyAuctionsThatRun) {
  std::set<int64_t> seen;
  for (int step = 0; step < 200; ++step) {
    Pass(20 * world::Minute);
    const auto list = Ask(Handlers::GetTransfers);
    EXPECT_GE(list->players.size(), 1u);
    EXPECT_GT(list->expiresAt, now);
    for (const auto& player : list->players) {
      EXPECT_EQ(player->auctionState->status, AuctionStatus::AUCTION_ACTIVE);
      EXPECT_GT(player->auctionState->expiresAt, now);
      seen.insert(player->playerInfo->playerId);
    }
  }
  EXPECT_GT(seen.size(), 100u);
}

TEST_F(EconomyTest, OffersNobodyWhoseNameIsTaken) {
  // Both lists are emptied first, so that the players compared with the squad are those whom the
  // market brings in as the days pass.
  market().players.clear();
  market().scoutPlayers.clear();
  std::vector<std::string> names;
  for (int day = 0; day < 10; ++day) {
    Pass(world::Day);
    names.clear();
    for (const auto& player : squad()) names.push_back(player->lastName);
    for (const auto& player : market().players) names.push_back(player->playerInfo->lastName);
    for (const auto& player : market().scoutPlayers) names.push_back(player->playerInfo->lastName);
    // Sorting puts equal names side by side, so a single look at neighbours finds a name that
    // occurs twice, be it in the squad, among the auctions, among the scouted players or across
    // them.
    std::ranges::sort(names);
    EXPECT_EQ(std::ranges::adjacent_find(names), names.end()) << "on day " << day;
  }
}

// Whoever bids on goes beyond what others would pay, and then nobody takes the player from him.
TEST_F(EconomyTest, ReservesMoneyUntilABidIsBeatenOrWins) {
  // With his earlier bids gone, place 0 of this list is the auction of this test, which the loop
  // relies on. The reservation is cleared as well, so that it can be compared with this one bid.
  account.market->myBiddedPlayers.clear();
  wallet().reservedSoftCurrency = 0;
  Ask(Handlers::ResetTransfersList);
  const int64_t id = market().players.at(0)->auctionState->auctionId;
  const int64_t worth = world::ValueOf(market().players[0]->playerInfo->stats->currentOVR);
  const size_t players = squad().size();
  const int64_t money = wallet().softCurrency;
  int beaten = 0;
  std::shared_ptr<AuctionState> state = market().players[0]->auctionState;
  while (state->status == AuctionStatus::AUCTION_ACTIVE) {
    // He leads when the last bid is his own, 1001 being his user id. Otherwise he has either not
    // bid yet or been beaten, and in both cases nothing may be reserved for him.
    const bool isLeading = !state->bids.empty() && state->bids.back()->bidder->userInfo->userId == 1001;
    if (!isLeading) {
      ++beaten;
      EXPECT_EQ(wallet().reservedSoftCurrency, 0);
      state = Ask(Handlers::AuctionBid, {.auctionId = id, .offer = state->nextOffer})->auctionState;
    }
    EXPECT_EQ(wallet().reservedSoftCurrency, state->bids.back()->offer->softCurrency);
    // A bid sets money aside without taking it: the balance stays as it was until the auction is
    // won, and just the reserved part follows the bid.
    EXPECT_EQ(wallet().softCurrency, money);
    EXPECT_EQ(wallet().reservedSoftCurrency, world::RoundPrice(wallet().reservedSoftCurrency)) << "as the button says";
    Pass(2 * world::Minute);
    state = market().myBiddedPlayers.at(0)->auctionState;
  }
  // This counts his bids, the first one included, so two mean that somebody has beaten him at
  // least once and that the return of the reserved money was really tested.
  EXPECT_GE(beaten, 2);
  // Winning turns the reservation into a payment: the balance falls by his last bid and nothing
  // stays reserved. The price must also lie strictly between half and one and a half times the
  // player's worth, for example between 500 and 1500 for a worth of 1000.
  const int64_t price = money - wallet().softCurrency;
  EXPECT_EQ(price, state->bids.back()->offer->softCurrency);
  EXPECT_GT(price, worth / 2);
  EXPECT_LT(price, worth * 3 / 2);
  EXPECT_EQ(wallet().reservedSoftCurrency, 0);
  EXPECT_EQ(squad().size(), players + 1);
  EXPECT_THAT(pushes, testing::IsSupersetOf({83, 84}));
}

TEST_F(EconomyTest, TellsHowAuctionsEndedWhileTheUserWasAway) {
  account.market->myBiddedPlayers.clear();
  Ask(Handlers::ResetTransfersList);
  const auto auction = market().players.at(0)->auctionState;
  Ask(Handlers::AuctionBid, {.auctionId = auction->auctionId, .offer = auction->nextOffer});
  // The auction ends somewhere inside this one leap, with no step at the moment of its end. The
  // result must still be listed afterwards, and be gone once ResultsStay has passed as well.
  Pass(2 * world::Day);
  ASSERT_EQ(market().myBiddedPlayers.size(), 1u);
  EXPECT_EQ(market().myBiddedPlayers[0]->auctionState->status, AuctionStatus::AUCTION_FINISHED);
  Pass(world::ResultsStay);
  EXPECT_TRUE(market().myBiddedPlayers.empty());
}

TEST_F(EconomyTest, SpendsNoReservedMoney) {
  Ask(Handlers::ResetTransfersList);
  const auto scouted = market().scoutPlayers.at(0);
  // The free money is one short of the price: with a price of 1000 he has 1099, of which 100 are
  // reserved, which leaves 999. A check against the balance alone would let him buy.
  wallet().softCurrency = scouted->price->softCurrency + 99;
  wallet().reservedSoftCurrency = 100;
  EXPECT_EQ(Ask(Handlers::BuyScoutPlayer, {.scoutOfferId = scouted->scoutOfferId})->status,
            BuyScoutResult::SCOUT_NOT_ENOUGH_CURRENCY);
  // The offer is the whole balance, which is 100 more than he may spend.
  EXPECT_EQ(Ask(Handlers::AuctionBid, {.auctionId = market().players[0]->auctionState->auctionId,
                                       .offer = New<AuctionOffer>({.softCurrency = wallet().softCurrency})})
                ->status,
            AuctionBidResult::BID_NOT_ENOUGH_SOFT_CURRENCY);
  // Now the free money is exactly the price, 1100 - 100 = 1000 in the example, and that has to be
  // enough.
  ++wallet().softCurrency;
  EXPECT_EQ(Ask(Handlers::BuyScoutPlayer, {.scoutOfferId = scouted->scoutOfferId})->status,
            BuyScoutResult::SCOUT_BUY_SUCCESS);
}

TEST_F(EconomyTest, LetsTheHighestBidderRaiseWithTheMoneyOfHisBid) {
  Ask(Handlers::ResetTransfersList);
  const auto auction = market().players.at(0)->auctionState;
  // The offer is read anew at each call, so the second bid is higher than the first. That works
  // because `auction` points to the state in the market, which the handler updates.
  const auto bid = [&] {
    return Ask(Handlers::AuctionBid, {.auctionId = auction->auctionId, .offer = auction->nextOffer})->status;
  };
  wallet().reservedSoftCurrency = 0;
  // Enough for one bid and a half. With a first offer of 1000 he has 1500, and after bidding 500
  // are free, too little for a higher bid unless the 1000 already reserved for the same auction
  // count too.
  wallet().softCurrency = auction->nextOffer->softCurrency * 3 / 2;
  EXPECT_EQ(bid(), AuctionBidResult::BID_SUCCESS);
  EXPECT_EQ(bid(), AuctionBidResult::BID_SUCCESS);
  // The new bid replaces the old reservation and is not added to it.
  EXPECT_EQ(wallet().reservedSoftCurrency, auction->bids.back()->offer->softCurrency);
  // One less than the next offer: even with his own reservation counted, the balance has to cover
  // the whole bid.
  wallet().softCurrency = auction->nextOffer->softCurrency - 1;
  EXPECT_EQ(bid(), AuctionBidResult::BID_NOT_ENOUGH_SOFT_CURRENCY);
}

TEST_F(EconomyTest, TeachesBiddingWithSomebodyWhomTheSquadNeeds) {
  // Careers alternate, so both kinds of newcomer are tried ten times, with another squad each.
  for (int user = 0; user < 20; ++user) {
    Account& newcomer = store.Create(now, user % 2 ? Career::FirstWeek : Career::BrandNew);
    // Ask speaks for the fixture's own account, so the newcomer needs a Turn of his own.
    const auto ask = [&] {
      Turn turn{newcomer, now, this, random};
      const int32_t code = Handlers::GetTransfersInTransferCenterTutorial.code;
      return Serializer().Deserialize<GetTransfersResponse>(requests.Answer(turn, code, {}));
    };
    const auto list = ask();
    const auto& first = *list->players.at(0);
    // The lesson may cost a fifth of his money at most, so with 1000 the opening offer is 200 or
    // less.
    EXPECT_LE(first.auctionState->nextOffer->softCurrency, newcomer.state->wallet->softCurrency / 5);
    // Asking again must lead to the same auction, or the client could go on with one that the
    // server no longer means.
    EXPECT_EQ(ask()->players.at(0)->auctionState->auctionId, first.auctionState->auctionId);

    const SquadData& squad = *newcomer.state->squadData;
    // Two things make him needed: he is better than each of the newcomer's players who can play
    // his position, and at least one of those stands in the lineup, so that the new player can
    // take a place there.
    bool isPositionUsed = false;
    for (const auto& own : squad.allPlayers) {
      if (!std::ranges::count(own->canPlay, first.playerInfo->position)) continue;
      isPositionUsed |= std::ranges::count(squad.currentLineup->playersOnPitch, own->playerId) > 0;
      EXPECT_LT(own->stats->currentOVR, first.playerInfo->stats->currentOVR);
    }
    EXPECT_TRUE(isPositionUsed);
    for (size_t i = 1; i < list->players.size(); ++i)
      EXPECT_TRUE(list->players[i]->playerInfo->modifierData.empty()) << "the client would put him first";

    // Both sums are copied before the request, which changes the wallet. The price to be paid is
    // the opening offer that he was shown, to the last coin.
    const int64_t price = first.auctionState->nextOffer->softCurrency, before = newcomer.state->wallet->softCurrency;
    Turn turn{newcomer, now, this, random};
    requests.Answer(turn, Handlers::FinishTransferCenterTutorial.code,
                    Serializer().Serialize(FinishTransferCenterTutorialRequest({.player = list->players[0]})));
    EXPECT_EQ(newcomer.state->wallet->softCurrency, before - price);
  }
}

TEST_F(EconomyTest, SellsAllStarsToWhoeverBuysAllDealsAndNobodyTwice) {
  for (int user = 0; user < 50; ++user) {
    Account& buyer = store.Create(now, Career::FullSeason);
    // Enough tokens that the buying shouldn't stop for want of them, since the test is about who
    // comes out of the deals.
    buyer.state->wallet->hardCurrency = 1'000'000;
    const auto buy = [&](const BuySeasonDealStepRequest& request) {
      Turn turn{buyer, now, this, random};
      const Serializer serializer;
      return serializer.Deserialize<BuySeasonDealStepResponse>(
          requests.Answer(turn, Handlers::BuySeasonDealStep.code, serializer.Serialize(request)));
    };
    // A copy of the list, so that the loops below don't depend on what the purchases do to the one
    // in the account.
    const auto deals = buyer.state->shopData->seasonDeal;
    // Each step is asked for 60 times in a row; requests beyond what it sells are expected to be
    // harmless.
    for (const auto& deal : deals)
      for (const auto& step : deal->steps)
        for (int purchase = 0; purchase < 60; ++purchase) buy({.id = deal->id, .stepId = step->stepId});
    const auto& squad = buyer.state->squadData->allPlayers;
    // Exactly one is stricter than it looks: none means that the deals kept a star back, and two
    // that they sold him twice. Stars are matched by their last name.
    for (const auto& star : buyer.state->quests->weekly->featuredPlayerQuestEntry->players)
      EXPECT_EQ(std::ranges::count(squad, star->lastName, &PlayerData::lastName), 1) << star->lastName;
    // A request that names no deal is used here just to get the current deals in the answer.
    const auto offered = buy({});
    for (const auto& deal : offered->seasonDeal)
      EXPECT_TRUE(deal->featuredPlayers.empty()) << "it promises somebody whom he has";
  }
}

// As the game shows them: once a step was bought, the next one is open, whether it is sold out or not.
TEST_F(EconomyTest, SellsTheStepsOfADealInTheirOrder) {
  // Tells whether the step was sold, by the reward in the answer, and checks on the way that
  // tokens leave the wallet exactly when there is one.
  const auto buy = [&](int step) {
    const int64_t tokens = wallet().hardCurrency;
    const bool isSold =
        Ask(Handlers::BuySeasonDealStep, {.id = "Striker", .stepId = "Striker-" + std::to_string(step)})->reward !=
        nullptr;
    EXPECT_EQ(wallet().hardCurrency != tokens, isSold);
    return isSold;
  };
  // The new account may come with purchases already made, which would open steps too early for the
  // table below.
  for (const auto& step : account.state->shopData->seasonDeal.at(0)->steps) step->purchases = 0;
  // Steps 2 and 3 are refused at first. Buying step 1 opens step 2 but not yet step 3, and buying
  // step 2 opens step 3. Step 2 is then refused a second time, and step 3 is sold all the same.
  const std::pair<int, bool> purchases[] = {{2, false}, {3, false}, {1, true},  {3, false},
                                            {2, true},  {1, true},  {2, false}, {3, true}};
  for (const auto& [step, isSold] : purchases) EXPECT_EQ(buy(step), isSold) << step;
}

// In earlier versions the last purchases could leave out a star.
TEST_F(EconomyTest, SellsAStarWhomTheLastPurchasesLeftOut) {
  // One purchase of the first step opens the second one, which holds the star in question.
  account.state->shopData->seasonDeal.at(1)->steps.at(0)->purchases = 1;
  const auto step = account.state->shopData->seasonDeal.at(1)->steps.at(1);
  const auto star = step->possibleRewards->contents.at(0)->riggedPlayer;
  FeaturedPlayerQuestEntry& quest = *account.state->quests->weekly->featuredPlayerQuestEntry;
  // The order of the cases matters: in the second he gets the star, so the check that he doesn't
  // have him could not pass after it.
  for (const bool hadHim : {true, false}) {
    quest.collectedPlayers = quest.players;
    // This is the one difference between the cases. A star whom he once collected stays away
    // although the squad lacks him, while one whom he has not collected must come.
    if (!hadHim) std::erase_if(quest.collectedPlayers, [&](const auto& each) { return *each == *star; });
    // The step counts as sold out before TakeTodaysRules sees the account, as if all purchases had
    // been made and the star had still not come.
    account.state->shopData->seasonDeal[1]->steps[1]->purchases = step->maxPurchases;
    TakeTodaysRules(account);
    for (int i = 0; i < 3; ++i) Ask(Handlers::BuySeasonDealStep, {.id = "Legends", .stepId = "Legends-2"});
    EXPECT_EQ(Holds(squad(), *star), !hadHim) << "whoever has sold him doesn't get him again";
  }
}

TEST_F(EconomyTest, SellsThoseWhoCostLittleMoreOften) {
  int sold[2] = {};
  for (int round = 0; round < 60; ++round) {
    const bool isGreedy = round % 2 == 1;
    // The pointer is copied, so the player can still be looked at after a sale has taken him out
    // of the squad. Place 11 is the twelfth player of the list.
    const auto player = squad().at(11);
    const std::string id = player->playerId;
    Ask(Handlers::PutPlayerOnAuction,
        {.playerId = id,
         .startSoftCurrencyPrice = isGreedy ? player->sellOnAuctionMaxPrice : player->sellOnAuctionMinPrice});
    EXPECT_TRUE(player->isBeingSold);
    pushes.clear();
    Pass(world::SaleTime);
    EXPECT_THAT(pushes, testing::IsSupersetOf({85, 84}));

    const auto& sale = market().sellingPlayerInformation.back();
    const bool isSold = sale->currentStatus == SELLING_PLAYER_SOLD;
    // A sold player leaves the squad at once, before the money is claimed, and keeps his mark as
    // being sold. One who found no buyer stays and loses the mark.
    EXPECT_EQ(std::ranges::count(squad(), id, &PlayerData::playerId), isSold ? 0 : 1);
    EXPECT_EQ(player->isBeingSold, isSold);
    sold[isGreedy] += isSold;
    const int64_t money = wallet().softCurrency;
    // Copied before the claims, because `sale` is a reference into the market's list and would not
    // outlive a change there.
    const int64_t price = sale->soldPrice;
    // He claims twice, as with an impatient finger, and may be paid once.
    Ask(Handlers::ClaimSoldPlayer, {.playerId = id});
    Ask(Handlers::ClaimSoldPlayer, {.playerId = id});
    EXPECT_EQ(wallet().softCurrency, money + price);
    // Somebody new takes the place of the sold player, so the squad stays large enough for all 60
    // rounds. The id is 5000 plus the round, which no two newcomers share.
    if (isSold) squad().push_back(world::Card(world::Stranger(round, 60, {PositionOnPitch::MC}), 5000 + round));
  }
  // Each kind gets 30 rounds. At the lowest price at least 25 must be sold, at the highest from 1
  // to 15, so greed is a risk but not hopeless.
  EXPECT_GT(sold[0], 24);
  EXPECT_LT(sold[1], 16);
  EXPECT_GT(sold[1], 0);
}

TEST_F(EconomyTest, ForgetsAFailedSaleWhenThePlayerIsSoldInAnotherWay) {
  const auto& sales = market().sellingPlayerInformation;
  const auto hasFailed = [&](const std::string& id) {
    return std::ranges::any_of(sales, [&](const auto& sale) {
      return sale->playerData->playerId == id && sale->currentStatus == SELLING_PLAYER_FAILED;
    });
  };
  std::string id;
  // Players go on sale at their highest price, one after the other, until one finds no buyer.
  // Should everybody be sold, at() throws at the end of the squad and the test fails instead of
  // running on.
  for (size_t place = 11; !hasFailed(id); ++place) {
    id = squad().at(place)->playerId;
    Ask(Handlers::PutPlayerOnAuction,
        {.playerId = id, .startSoftCurrencyPrice = squad()[place]->sellOnAuctionMaxPrice});
    Pass(world::SaleTime);
  }
  EXPECT_EQ(Ask(Handlers::SellPlayerImmediately, {.playerId = id})->status,
            SellImmediatelyPlayersStatus::SELL_IMMEDIATELY_OK);
  EXPECT_FALSE(hasFailed(id));
}

TEST_F(EconomyTest, OffersEverybodyWithTheBonusOfThisSeason) {
  Ask(Handlers::ResetTransfersList);
  // The bid puts somebody on the list of bids, so that all three lists have players to check.
  Ask(Handlers::AuctionBid, {.auctionId = market().players.at(0)->auctionState->auctionId,
                             .offer = market().players[0]->auctionState->nextOffer});
  // The players are gathered once and looked at again after each change, so the bonus has to reach
  // the very objects that were already on offer.
  std::vector<std::shared_ptr<TransferPlayerInfo>> offered;
  for (const auto* list : {&market().players, &market().myBiddedPlayers})
    for (const auto& player : *list) offered.push_back(player->playerInfo);
  for (const auto& player : market().scoutPlayers) offered.push_back(player->playerInfo);

  // The season's bonus changes from one nationality to another. The second round also shows that
  // whoever had the first bonus loses it when he doesn't share the new nationality.
  for (const int32_t nationality : {market().scoutPlayers.at(0)->playerInfo->nationality,
                                    market().myBiddedPlayers.back()->playerInfo->nationality}) {
    account.state->seasonInformation->currentBuff = world::BuffFor(nationality);
    // The shortest possible step, enough to have the market advanced under the new bonus.
    Pass(1);
    for (const auto& player : offered) {
      EXPECT_EQ(player->modifierData.size(), player->nationality == nationality ? 1u : 0u);
      for (const auto& bonus : player->modifierData) EXPECT_EQ(bonus->Value, 3);
    }
  }
}

TEST_F(EconomyTest, GivesBetterPacksForMoreGoals) {
  PackModelData& packs = *account.state->packsData;
  const auto levels = [&] {
    // The map orders the levels by goals, so the comparison doesn't depend on the order of the
    // slots.
    std::map<int32_t, int32_t> byGoals;
    for (const auto& slot : packs.GoalPacks) byGoals[slot->packInfo->additionalCondition] = slot->packInfo->level;
    return byGoals;
  };
  // Given level 3, the pack for 5 goals gets 3 and the one for 15 goals gets 4. The slots are
  // turned around before each go, so a level given by place would be wrong in one of the two.
  for (int order = 0; order < 2; ++order) {
    std::ranges::reverse(packs.GoalPacks);  // as when one has been opened
    SetPackLevels(packs, 3);
    EXPECT_THAT(levels(), testing::ElementsAre(testing::Pair(5, 3), testing::Pair(15, 4)));
  }
  // An account may have been stored with the levels the wrong way round, and taking today's rules
  // has to put them right.
  std::swap(packs.GoalPacks[0]->packInfo->level, packs.GoalPacks[1]->packInfo->level);
  TakeTodaysRules(account);
  EXPECT_THAT(levels(), testing::ElementsAre(testing::Pair(5, 3), testing::Pair(15, 4))) << "he had it wrong";
}

TEST_F(EconomyTest, SellsNoOtherPackThanTheOneThatTheUserSees) {
  // Holds on to the offer that the client still shows while the shop's list is replaced. As the
  // price is the same, it can't tell the two packs apart, so the contents have to be compared.
  const auto seen = account.state->shopData->packOffers.at(1);  // it costs the same in each division
  const int64_t tokens = wallet().hardCurrency;
  account.state->shopData->packOffers = world::PackOffers(1);
  const auto buy = [&](const ShopOffer& offer) {
    return Ask(Handlers::ShopBuyPack, {.packInfo = offer.content[0]->packReward, .price = offer.price})->packContent;
  };
  EXPECT_FALSE(buy(*seen));
  EXPECT_EQ(wallet().hardCurrency, tokens);
  EXPECT_TRUE(buy(*account.state->shopData->packOffers[1]));
}

TEST_F(EconomyTest, SellsNobodyAgainForMoreThanHeHasCost) {
  account.market->myBiddedPlayers.clear();
  Ask(Handlers::ResetTransfersList);
  int bargains = 0;
  // The loop runs over a copy, because bidding and passing time change the market's own list.
  for (const auto& offer : std::vector(market().players)) {
    AuctionState& auction = *offer->auctionState;
    auction.expiresAt = now + world::Second;  // nobody else bids in time
    const int64_t money = wallet().softCurrency;
    const size_t players = squad().size();
    Ask(Handlers::AuctionBid, {.auctionId = auction.auctionId, .offer = auction.nextOffer});
    Pass(world::Second);
    // The squad didn't grow, so he didn't get this one, and there is no price to compare.
    if (squad().size() == players) continue;
    ++bargains;
    PlayerData& player = *squad().back();
    const int64_t price = money - wallet().softCurrency;
    // With 1000 paid, the highest price he can ask lies from 801 to 1000: buying and selling again
    // brings no profit, but doesn't ruin him either.
    EXPECT_LE(player.sellOnAuctionMaxPrice, price);
    EXPECT_GT(player.sellOnAuctionMaxPrice, price * 8 / 10);
    SetRating(Now(), player, player.stats->currentOVR + 5);
    EXPECT_GT(player.sellOnAuctionMaxPrice, price) << "who makes him better earns by it";
  }
  // Without this, the test would pass even if he had won nobody.
  EXPECT_GT(bargains, 5);
  // The limit belongs to bought players. One who was in the squad from the start may be offered
  // for more than his worth.
  const PlayerData& own = *squad().front();
  EXPECT_GT(own.sellOnAuctionMaxPrice, world::ValueOf(own.stats->currentOVR));
}

TEST_F(EconomyTest, CountsTheDaysOfASponsorAsItsPanelDoes) {
  const auto claim = [this](int32_t deal) {
    const int64_t before = wallet().hardCurrency;
    Ask(Handlers::ClaimSponsorship, {.sponsorDealId = deal});
    return wallet().hardCurrency - before;
  };
  account.state->activeSponsorDeal = nullptr;
  // A reference to the account's pointer and not a copy, so it shows when the deal has ended and
  // the pointer is null.
  const auto& active = account.state->activeSponsorDeal;
  const SponsorDeal& loyal = *account.state->sponsorDeals.at(0);
  Ask(Handlers::SignSponsorship, {.sponsorDealId = loyal.sponsorDealId});
  EXPECT_EQ(active->daysRemaining, loyal.duration);

  std::vector<int64_t> tokens;
  for (int day = 0; day < loyal.duration; ++day) {
    if (day != 1) {  // which he forgets
      tokens.push_back(claim(loyal.sponsorDealId));
      EXPECT_EQ(claim(loyal.sponsorDealId), 0);
    }
    Pass(world::Day);
  }
  // Claims are made on days 0, 2, 3, 4, 5 and 6. The 50 come with the fifth claim, on day 5, so a
  // forgotten day moves the larger payment back by one and is itself lost. The second claim of a
  // day brings nothing.
  EXPECT_THAT(tokens, testing::ElementsAre(10, 10, 10, 10, 50, 10));
  EXPECT_EQ(active, nullptr);

  const SponsorDeal& steady = *account.state->sponsorDeals.at(1);
  Ask(Handlers::SignSponsorship, {.sponsorDealId = steady.sponsorDealId});
  // Read before the first claim, so the total below covers that day too.
  const int64_t before = wallet().hardCurrency;
  EXPECT_EQ(claim(steady.sponsorDealId), steady.tokensAutoClaimedDaily);
  // All the days left go by in one leap. Each is paid once, the claimed one isn't paid again, and
  // nothing is paid beyond the duration although 30 days pass.
  Pass(30 * world::Day);  // it pays without him
  EXPECT_EQ(wallet().hardCurrency, before + steady.tokensAutoClaimedDaily * steady.duration);
  EXPECT_EQ(active, nullptr);
}

TEST_F(EconomyTest, SignsPlayersForLongerThanUntilTheirNextTalks) {
  for (int i = 0; i < 30; ++i) {
    const auto player = NewPlayer(Now(), 60, PositionOnPitch::MC);
    // Strictly more than the limit for renewing, for each of 30 players drawn at random.
    EXPECT_GT(player->contractMatchesRemaining, account.state->contractsInfo->maxNumberOfContractsToRenew);
  }
}

TEST_F(EconomyTest, GivesEachSpecialOfferAsPromised) {
  TellOffers(Now(), "http://here/");
  // Telling the same offers again sends nothing, hence the single push.
  TellOffers(Now(), "http://here/");
  EXPECT_THAT(pushes, testing::ElementsAre(76));
  const int32_t season = account.state->shopData->shopHelperData->bestElevenOvrAtSeasonStart;
  const size_t players = squad().size();
  const int64_t tokens = wallet().hardCurrency;
  const auto buy = [this](const char* transaction, const char* piece) {
    return Credit(Now(), {.transactionId = transaction, .loginId = 1, .itemService = "dv2", .itemId = piece});
  };
  EXPECT_TRUE(buy("1", "bundle-20000-1"));
  // The same transaction may be reported twice. Both reports are accepted, since the payment is
  // good, but the squad grows by one player and not by two.
  EXPECT_TRUE(buy("1", "bundle-20000-1"));
  EXPECT_EQ(squad().size(), players + 1);
  EXPECT_EQ(squad().back()->stats->currentOVR, season + 6);
  EXPECT_TRUE(buy("2", "team-2857-1"));
  EXPECT_EQ(RatingOfEleven(account), season + 4);
  EXPECT_TRUE(buy("3", "tokens-2857-2"));
  // All the tokens of the three purchases together, 1850, so the repeated report of the first one
  // has added none.
  EXPECT_EQ(wallet().hardCurrency, tokens + 1'100 + 750);
  EXPECT_FALSE(buy("4", "moon-1-1"));
  // Names a product but no piece of an offer, so there is no telling what to give, and the payment
  // is refused.
  EXPECT_FALSE(Credit(Now(), {.transactionId = "5", .loginId = 1, .product = {.productId = "offer_bundle"}}))
      << "nobody knows what it was for";

  pushes.clear();
  TellOffers(Now(), "http://here/");  // two of them are sold
  EXPECT_THAT(pushes, testing::ElementsAre(76));
}

TEST_F(EconomyTest, OffersTheNextStrikerWhenHeIsBetterThanTheOneThatWasBought) {
  // Looks into the latest push, which may come from an earlier call when nothing has changed
  // since. The quotation marks around the id keep it from matching the beginning of a longer one.
  const auto isOffered = [this](const std::string& piece) {
    TellOffers(Now(), "http://here/");
    return Serializer().Deserialize<PaymentOffer>(lastPush)->offer.find('"' + piece + '"') != std::string::npos;
  };
  account.league->expiresAt = now + 5 * world::Day;
  // Here the clock alone is moved. It is now day 20001, which is the number in the id of the
  // striker's offer.
  now += world::Day;
  EXPECT_TRUE(isOffered("bundle-20001-1"));
  EXPECT_TRUE(Credit(Now(), {.transactionId = "1", .loginId = 1, .itemService = "dv2", .itemId = "bundle-20001-1"}));
  now += world::Day;
  // On day 20002 the striker of the day before has been bought, and the next one is not offered.
  // The offers numbered 2857 go on beside it.
  EXPECT_FALSE(isOffered("bundle-20002-1"));
  EXPECT_TRUE(isOffered("tokens-2857-1"));
  EXPECT_TRUE(isOffered("team-2857-1"));
  now += world::Day;
  // Without this, the push from the day before would satisfy the next check. Now it takes a new
  // one, on day 20003.
  lastPush.clear();
  EXPECT_TRUE(isOffered("team-2857-1")) << "it ended with the day, and nothing else opens by itself";
  account.league->expiresAt += world::RoundsOfASeason * world::RoundTime;  // the next season
  // This leads to day 20007, and 20007 / 7 rounded down is 2858, hence the new number in the last
  // check.
  now += 4 * world::Day;
  EXPECT_TRUE(isOffered("bundle-20007-1"));
  now += world::Day;
  EXPECT_FALSE(isOffered("bundle-20008-1")) << "another one opens by itself on that day";
  EXPECT_TRUE(isOffered("team-2858-1"));
}

TEST_F(EconomyTest, PromisesWhatAnOfferGivesInTheNewSeasonToo) {
  const auto isPromised = [this](int32_t rating) {
    TellOffers(Now(), "http://here/");
    return Serializer().Deserialize<PaymentOffer>(lastPush)->offer.find("a rating of " + std::to_string(rating)) !=
           std::string::npos;
  };
  // A reference into the account, so raising it below changes the season's start for the server
  // too. With 60 the offer promises 64 at first and 65 afterwards.
  int32_t& season = account.state->shopData->shopHelperData->bestElevenOvrAtSeasonStart;
  EXPECT_TRUE(isPromised(season + 4));
  ++season;  // the offers themselves stay
  // The latest push still has the old number, so this fails unless TellOffers sends the same
  // offers again for their changed text.
  EXPECT_TRUE(isPromised(season + 4));
}

TEST_F(EconomyTest, SellsAStrongerTeamOnlyWhereItGetsAsStrongAsPromised) {
  const int32_t promised = account.state->shopData->shopHelperData->bestElevenOvrAtSeasonStart + 4;
  auto& onPitch = account.state->squadData->currentLineup->playersOnPitch;
  // A copy of the lineup, from which each case starts afresh.
  const auto usual = onPitch;
  int transaction = 0;
  for (const int32_t rating : {promised - 4, promised, promised + 1})
    for (const int misplaced : {0, 2, 11}) {
      SCOPED_TRACE(std::to_string(rating) + ", out of place: " + std::to_string(misplaced));
      onPitch = usual;
      if (misplaced == 2) std::swap(onPitch.at(3), onPitch.at(9));  // a defender and a striker
      if (misplaced == 11) std::ranges::reverse(onPitch);
      // All players get the same rating, so what differs between the cases of one rating is who
      // stands where.
      for (const auto& player : squad()) SetRating(Now(), *player, rating);
      const int32_t before = RatingOfEleven(account);

      // What was told and sold in the case before is forgotten. Otherwise TellOffers could keep
      // silent, and the piece would count as bought already.
      account.toldOffers.clear();
      account.economy.soldOfferPieces.clear();
      TellOffers(Now(), "http://here/");
      const std::string told = Serializer().Deserialize<PaymentOffer>(lastPush)->offer;
      const bool isOffered = told.find("offer_team") != std::string::npos;
      // Each case has its own transaction id, because one that was already credited is accepted
      // without giving anything.
      EXPECT_EQ(Credit(Now(), {.transactionId = "t" + std::to_string(++transaction),
                               .loginId = 1,
                               .itemService = "dv2",
                               .itemId = "team-2857-1"}),
                isOffered)
          << "a payment that changes nothing is given back";
      // A sold offer brings the eleven to exactly the promised rating. A refused one leaves it
      // alone.
      EXPECT_EQ(RatingOfEleven(account), isOffered ? promised : before);
      EXPECT_EQ(isOffered, before < promised && misplaced < 11);
      // The promise may not be kept by making a few players enormous: nobody on the pitch ends
      // more than 4 above it.
      for (const std::string& id : onPitch) EXPECT_LE(PlayerOf(Now(), id).stats->currentOVR, promised + 4);
    }
}

// By what the shop asks for the same things one by one, at its best prices.
TEST_F(EconomyTest, OffersWhatTheirTagsSayToEveryClub) {
  core::TestWorld game;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), folder.path));
  const auto offers =
      core::JsonMapper::ToObject<std::vector<communication::TokenOffer>>(core::JsonMapper::ToObject(platform::ReadText(
          platform::ShippedFolder() / "Server/settings.json"))["Payments"]["PaymentOffers"]
                                                                             .ToJson());
  std::vector<std::string> ids;
  for (const auto& offer : offers) ids.push_back(offer.productId);
  std::map<std::string, double> dollars;
  const auto store = std::make_shared<services::LocalStore>();
  store->ProductsLoaded += [&](const auto& products) {
    for (const auto& product : products) dollars[product.id] = product.amount;
  };
  store->Init(ids);
  // The prices must be there when this frame is over, or dollars.at() throws below.
  game.Frame();

  // The best rate of each kind of shop offer: tokens for a dollar, money for a token and training
  // points for a token. The best rates make the hardest test, as they raise what a dollar should
  // bring and lower what the rewards count for.
  double tokensForDollar = 0, moneyForToken = 0, xpForToken = 0;
  for (const auto& offer : offers)
    if (offer.items.contains("Premium"))
      tokensForDollar = std::max(tokensForDollar, offer.items.at("Premium") / dollars.at(offer.productId));
  for (const auto& offer : account.state->shopData->moneyOffers)
    moneyForToken = std::max(moneyForToken, double(offer->content[0]->wallet->softCurrency) / offer->price->amount);
  for (const auto& offer : account.state->shopData->trainingXpOffers)
    xpForToken = std::max(xpForToken, double(offer->content[0]->trainingXpReward->amount) / offer->price->amount);
  // Turns a reward into tokens. At 5000 money for a token, a player worth 1'000'000 counts as 200.
  // Currency is expected to be tokens and counts as it is.
  const auto worth = [&](const core::JsonData& reward) {
    if (reward.ContainsKey("Player")) return world::ValueOf(reward["Player"]["StartOvr"].GetInt()) / moneyForToken;
    if (reward.ContainsKey("Txp")) return reward["Txp"]["Amount"].GetInt() / xpForToken;
    EXPECT_EQ(reward["Currency"]["Type"].GetInt(), int32_t(CurrencyType::Hard));
    return double(reward["Currency"]["Amount"].GetInt());
  };

  std::set<std::string> tagged;
  for (int day = 0; day < 2; ++day, now += world::Day)
    for (int32_t rating = 40; rating <= world::HighestOvr; ++rating) {
      account.state->shopData->shopHelperData->bestElevenOvrAtSeasonStart = rating;
      // Otherwise nothing might be pushed for a rating whose offers look like those before, and
      // `told` would be the old ones.
      account.toldOffers.clear();
      TellOffers(Now(), "http://here/");
      const auto told = core::JsonMapper::ToObject(Serializer().Deserialize<PaymentOffer>(lastPush)->offer);
      for (const core::JsonData& offer : told["SimpleOffers"].Elements()) {
        const std::string tag = offer["Localizations"]["ShopOfferValue"].GetString();
        if (tag.empty()) continue;
        const std::string product = offer["ClientConfig"]["ProductId"].GetString();
        double tokens = 0;
        for (const core::JsonData& reward : offer["ClientConfig"]["Rewards"].Elements()) tokens += worth(reward);
        // The tag is one sign followed by a number. For a number of 3, a price of 2 dollars and a
        // best rate of 100 tokens for a dollar, the rewards must be worth at least 600 tokens.
        EXPECT_GE(tokens, std::stoi(tag.substr(1)) * dollars.at(product) * tokensForDollar)
            << product << " for a club of " << rating;
        tagged.insert(product);
      }
    }
  // Shows that tags were really found and compared, and that no other product has one.
  EXPECT_THAT(tagged, testing::ElementsAre("offer_bundle", "offer_tokens"));
}

}  // namespace
}  // namespace backend
