/*
 * Tests the whole game server through a connected client: logging in, time that passes by itself,
 * and requests that must be carried out completely or not at all. TestClient connects, logs in and
 * asks, while the tests also reach into the server's accounts to prepare a state or to compare it.
 * A login has to come first, since that is what creates the account. To show that a refused
 * request left no trace, several tests serialize a part of the account before and after and
 * compare the bytes. Others start a second GameWorld on the same folder to see what has reached
 * the disk.
 */
#include "backend/game/GameWorld.h"

#include <gmock/gmock.h>

#include "backend/tests/TestClient.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Contracts.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Shop.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Training.h"
#include "communication/handlers/Transfers.h"
#include "communication/handlers/TrophyRoad.h"
#include "communication/handlers/User.h"
#include "communication/handlers/Wallet.h"
#include "communication/session/Handlers.h"
#include "platform/frame/Clock.h"
#include "platform/storage/File.h"
#include "wire/messages/Payments.h"
#include "wire/messages/TrainingRequests.h"
#include "world/Players.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;
using enum GWLoginStatus;

// Each test gets its own server and connection. State() gives the first account there is, so it
// needs an earlier login and suits tests with a single user.
struct GameWorldTest : testing::Test, TestClient {
  GameWorldTest() { Connect(); }

  CleanLoginResponse& State() { return *game->Accounts().All().begin()->second.state; }

  static Bytes ToBytes(std::string_view text) {
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
  }
};

TEST_F(GameWorldTest, LetsOnlyThoseInWhoCanProveWhoTheyAre) {
  // Registering is asked for by adding a gameworldLoginInfo, even an empty one. Without it, an
  // unknown user is turned away and no account is made.
  const auto login = [&](SocialNetworkType network, const std::string& id, std::string_view proof, bool registers) {
    GWLoginRequest request = {
        .loginInfo = New<SocialNetworkLoginInfo>({.snType = network, .snId = id, .validationData = ToBytes(proof)}),
        .languageCode = "it_IT"};
    if (registers) request.gameworldLoginInfo = New<SocialNetworkLoginInfo>();
    return Login(request);
  };
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "secret", false)->status, NOT_REGISTERED);
  const auto registered = login(SocialNetworkType::GUEST, "anna", "secret", true);
  EXPECT_EQ(registered->status, REGISTRATION_SUCCESS);
  EXPECT_EQ(registered->languageCode, "it_IT");
  // A known guest with the right proof gets his old account, even if he asks to register. With a
  // wrong proof he gets neither that account nor a new one.
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "secret", true)->loginId, registered->loginId);
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "guess", true)->status, LOGIN_FAILED);

  const auto& id = *registered->loginInfoList.at(0);
  // What registering handed out is enough to log in later. With it, a wrong proof and an unknown
  // id get different answers.
  EXPECT_EQ(Login({.loginInfo = registered->loginInfoList[0]})->status, LOGIN_SUCCESS);
  EXPECT_EQ(login(id.snType, id.snId, "guess", false)->status, QUORVIX_LOGIN_ID_VALIDATION_FAILED);
  EXPECT_EQ(login(id.snType, "777", "guess", false)->status, NOT_REGISTERED);

  game->Save();
  const std::string file = platform::ReadText(folder.path / "accounts" / (id.snId + ".account"));
  // Neither the guest's secret nor the proof that the server handed out may stand in the saved
  // file as it was sent.
  for (const Bytes& secret : {ToBytes("secret"), *id.validationData})
    EXPECT_EQ(file.find(std::string(reinterpret_cast<const char*>(secret.data()), secret.size())), file.npos);
}

TEST_F(GameWorldTest, LetsAUserPlayOnOneDeviceOnly) {
  const auto first = LoginAsGuest();
  // Kept, because the factory is cleared for the second device and the first session has to be
  // watched from here.
  const auto older = communication::Session::Instance()[communication::ServerType::World];
  communication::Session::ClearSessionFactory();
  Connect();
  GWLoginRequest request = {.loginInfo = first->loginInfoList.at(0)};
  // The second device isn't let in silently: it is told of the other session and must insist,
  // which then ends the older one.
  EXPECT_EQ(Login(request)->status, PREVIOUS_SESSION_ACTIVE);
  request.forceLogin = true;
  EXPECT_EQ(Login(request)->status, LOGIN_SUCCESS);
  WaitFor([&] { return !older->IsConnected(); });

  const auto last = communication::Session::Instance()[communication::ServerType::World];
  core::AppEvents::Quit.Dispatch();  // after which there is no frame in which to end the session
  communication::Session::ClearSessionFactory();
  Connect();
  // The login doesn't insist this time, so it succeeds when the server has noticed the end of the
  // last session. It is repeated until then.
  WaitFor([&] { return Login({.loginInfo = first->loginInfoList.at(0)})->status == LOGIN_SUCCESS; });
}

TEST_F(GameWorldTest, TellsWhatHappensByItself) {
  LoginAsGuest();
  std::vector<std::string> heard;
  // Makes a listener that writes down its label for each message that isn't null, so `heard` shows
  // what came and how often.
  const auto note = [&](const char* what) -> communication::Session::OnReceive {
    return [&heard, what](int32_t, const std::shared_ptr<Record>& message) {
      if (message) heard.push_back(what);
    };
  };
  Handlers::LeagueRoundFinished.Subscribe(note("round"));
  Handlers::AuctionStateBroadcast.Subscribe(note("auction"));
  Handlers::PlayerSaleFinished.Subscribe(note("sale"));
  // Copied as a number before time passes, to compare with afterwards.
  const int32_t round = State().leagueInformation->currentRoundIndex;
  game->Tick((platform::UtcNow() + base::TimeSpan::FromDays(1)).ToUnixMilliseconds());
  Ask(Handlers::GetAllDivisionsHandler);  // what waits comes with the answer
  // The matcher wants the auction twice, so one message about auctions would not do.
  EXPECT_THAT(heard, testing::IsSupersetOf({"round", "auction", "auction", "sale"}));
  EXPECT_EQ(State().leagueInformation->currentRoundIndex, round + 1);
}

TEST_F(GameWorldTest, GoesOnForOthersWhenTimeCannotPassForAUser) {
  // Stands in for the connections: everybody counts as online, and the ids of those who are told
  // something are collected.
  struct : Sessions {
    bool IsOnline(int64_t, const Caller&) override { return true; }
    void End(int64_t, const Caller&) override {}
    void Push(int64_t loginId, int32_t, Bytes) override { told.insert(loginId); }
    std::set<int64_t> told;
  } everybody;
  const int64_t anna = LoginAsGuest("anna")->loginId, ben = LoginAsGuest("ben")->loginId;
  Account& broken = *game->Accounts().Find(anna);
  // A round far beyond the league's, with which time can't pass for this account.
  broken.league->currentRoundIndex = 1000;
  broken.isChanged = true;
  const Bytes market = Serializer().Serialize(*broken.market);
  game->SetSessions(&everybody);
  const int64_t tomorrow = (platform::UtcNow() + base::TimeSpan::FromDays(1)).ToUnixMilliseconds();
  // Three ticks, one second apart, try the broken account again and again.
  for (int second = 0; second < 3; ++second) game->Tick(tomorrow + 1000 * second);
  // `everybody` lives on this test's stack, so the server must let go of it before the test ends.
  game->SetSessions(nullptr);
  EXPECT_THAT(everybody.told, testing::ElementsAre(ben));
  // What had been done for her before the failure is undone, so the market is the same to the
  // byte. The log has one entry that names her, not one for each tick.
  EXPECT_EQ(Serializer().Serialize(*broken.market), market);
  EXPECT_THAT(world.log.Take(), testing::ElementsAre(testing::HasSubstr("user " + std::to_string(anna))));
}

TEST_F(GameWorldTest, KeepsTheBooksOfATransfer) {
  LoginAsGuest();
  State().wallet->softCurrency = 10'000'000;
  const auto market = Ask(Handlers::GetTransfers);
  const auto auction = market->players.at(0)->auctionState;
  const auto bid = [&](int64_t money) {
    return Ask(Handlers::AuctionBid,
               {.auctionId = auction->auctionId, .offer = New<AuctionOffer>({.softCurrency = money})});
  };
  // The price comes from the client's copy of the market, which later bids don't change.
  const int64_t price = auction->nextOffer->softCurrency;
  // One less than the next offer is taken for a bid on an outdated auction. An offer of 20 million
  // against a balance of 10 million fails for want of money.
  EXPECT_EQ(bid(price - 1)->status, AuctionBidResult::BID_AUCTION_CHANGED);
  EXPECT_EQ(bid(20'000'000)->status, AuctionBidResult::BID_NOT_ENOUGH_SOFT_CURRENCY);
  // A new account may already have money reserved for other bids, so the new reservation is
  // measured from here.
  const int64_t reserved = State().wallet->reservedSoftCurrency;
  EXPECT_EQ(bid(price)->status, AuctionBidResult::BID_SUCCESS);
  EXPECT_EQ(State().wallet->softCurrency, 10'000'000);
  EXPECT_EQ(State().wallet->reservedSoftCurrency, reserved + price);

  const size_t players = State().squadData->allPlayers.size();
  const auto scouted = market->scoutPlayers.at(0);
  EXPECT_EQ(Ask(Handlers::BuyScoutPlayer, {.scoutOfferId = scouted->scoutOfferId})->status,
            BuyScoutResult::SCOUT_BUY_SUCCESS);
  EXPECT_EQ(Ask(Handlers::BuyScoutPlayer, {.scoutOfferId = scouted->scoutOfferId})->status,
            BuyScoutResult::SCOUT_BUY_INVALID);
  EXPECT_EQ(State().squadData->allPlayers.size(), players + 1);

  // Down to the last eleven, who are all in the lineup.
  while (Ask(Handlers::SellPlayerImmediately, {.playerId = State().squadData->currentLineup->playersOnPitch.at(3)})
             ->status == SellImmediatelyPlayersStatus::SELL_IMMEDIATELY_OK) {}
  EXPECT_GE(State().squadData->allPlayers.size(), 11u);
  // Each sale took the player at place 3, so the server had to fill the gap again and again. No
  // place may name somebody who is gone, and no player may be in the squad twice.
  for (const std::string& id : State().squadData->currentLineup->playersOnPitch)
    EXPECT_EQ(std::ranges::count(State().squadData->allPlayers, id, &PlayerData::playerId), 1);
}

TEST_F(GameWorldTest, DoesAllOfARequestOrNothing) {
  LoginAsGuest();
  const Bytes before = Serializer().Serialize(*State().squadData);
  const int64_t boosters = State().wallet->staminaBoosterCurrency;
  const std::string tired = State().squadData->allPlayers.at(0)->playerId;
  const auto rest = [](const std::string& id) {
    return New<RestSinglePlayerRequest>({.playerId = id, .boostersUsed = 1});
  };
  // Two boosters are enough for both players of the request, so the refusal can't come from a lack
  // of them.
  ASSERT_GE(boosters, 2);
  // The first player could rest, but the second doesn't exist. By then the work on the first may
  // be done, and it must be undone along with the booster.
  EXPECT_EQ(Ask(Handlers::RestPlayers, {.players = {rest(tired), rest("nobody")}}), nullptr);
  EXPECT_EQ(State().wallet->staminaBoosterCurrency, boosters);
  EXPECT_EQ(Serializer().Serialize(*State().squadData), before);
  EXPECT_THAT(world.log.Take(), testing::ElementsAre(testing::HasSubstr("No such player: nobody")));

  // What was answered survives the end of the server at any moment.
  ASSERT_NE(Ask(Handlers::RestPlayers, {.players = {rest(tired)}}), nullptr);
  // Nothing was saved by hand: a second server on the same folder finds the spent booster, so the
  // request was on the disk when its answer came.
  GameWorld restarted(folder.path / "accounts");
  EXPECT_EQ(restarted.Accounts().All().begin()->second.state->wallet->staminaBoosterCurrency, boosters - 1);
}

// Whatever clients offer: these would cost something and bring nothing, or come for nothing.
TEST_F(GameWorldTest, RefusesWhatHelpsNobody) {
  LoginAsGuest();
  PlayerData& player = *State().squadData->allPlayers.at(0);
  const std::string id = player.playerId;
  // Full stamina leaves nothing to rest for, and without trained points there is nothing to train
  // with.
  player.currentStamina = 100;
  player.currentTrainedXp = 0;
  player.contractMatchesRemaining = 5;
  // The talks are opened while 5 matches remain, to have a real offer to quote. Then the contract
  // is set to 40, which leaves no reason for talks.
  const auto talk = Ask(Handlers::GetContractNegotiation, {.playerId = id})->negotiation;
  player.contractMatchesRemaining = 40;
  // With so much money, the refusals can't be put down to the price.
  State().wallet->softCurrency = 100'000'000;
  // The edits above went past the request handlers, so the account is marked as changed by hand.
  // The comparison below expects the edited values to survive the refusals.
  game->Accounts().Find(1001)->isChanged = true;
  const Bytes squad = Serializer().Serialize(*State().squadData), wallet = Serializer().Serialize(*State().wallet);

  EXPECT_EQ(
      Ask(Handlers::RestPlayers, {.players = {New<RestSinglePlayerRequest>({.playerId = id, .boostersUsed = 1})}}),
      nullptr);
  EXPECT_EQ(Ask(Handlers::TrainPlayer, {.playerId = id}), nullptr);
  EXPECT_EQ(Ask(Handlers::AcceptContractNegotiationOffer, {.playerId = id})->negotiation, nullptr);
  EXPECT_EQ(Ask(Handlers::SendContractNegotiationCounterOffer,
                {.playerId = id, .counterOffer = talk->negotiationPlayerInfo->lastOffer})
                ->negotiation,
            nullptr);
  EXPECT_EQ(Serializer().Serialize(*State().squadData), squad);
  EXPECT_EQ(Serializer().Serialize(*State().wallet), wallet);
  world.log.Take();
}

// Developers' commands pass on whatever was typed.
TEST_F(GameWorldTest, ReckonsOnAfterNumbersBeyondMeasure) {
  LoginAsGuest();
  constexpr int32_t Most = INT32_MAX;
  constexpr int64_t MostOfAll = INT64_MAX;
  // The second round adds to sums that are already huge, where an addition without a limit would
  // overflow.
  for (int i = 0; i < 2; ++i) {
    Ask(Handlers::AddCurrency, {.currencyType = CurrencyType::Soft, .amount = Most});
    Ask(Handlers::UpdateWallet, {.wallet = New<Wallet>({.hardCurrency = MostOfAll, .softCurrency = MostOfAll})});
    Ask(Handlers::AddFans, {.fans = MostOfAll});
    Ask(Handlers::SetMatchesPlayedHandler, {.matchType = MatchType::Stadium, .count = Most});
    for (const auto* set : {&Handlers::SetOvrForPlayers, &Handlers::SetCurrentXpForPlayers})
      Ask(*set, {.attribute = Most});
  }
  const CleanLoginResponse& state = State();
  // Half the range leaves room to reckon: two sums below it can be added and still fit into 64
  // bits. A sum that had wrapped around could show up as negative, hence the check against 0.
  const int64_t room = MostOfAll / 2;
  for (const int64_t sum : {state.wallet->hardCurrency, state.wallet->softCurrency, state.trophyRoadProgress->fans}) {
    EXPECT_GT(sum, 0);
    EXPECT_LT(sum, room);
  }
  EXPECT_LT(state.allMatchesStats->stadiumMatches->matchesPlayed, Most);
  for (const auto& player : state.squadData->allPlayers) {
    EXPECT_GT(player->sellImmediatelyPrice, 0);
    EXPECT_LT(player->currentTrainedXp, Most / 2);
    // The rating is cut to the highest one, whatever was typed.
    EXPECT_EQ(player->stats->currentOVR, world::HighestOvr);
  }
}

TEST_F(GameWorldTest, UndoesWhatTheDiskDoesNotTakeAndTellsOnce) {
  LoginAsGuest();
  std::vector<Trouble> troubles;
  game->SetTroubleHandler([&](Trouble trouble) { troubles.push_back(trouble); });
  const auto buy = [&] {
    // The offer is looked up anew for each purchase, so nothing from before an undone request is
    // used again.
    const ShopOffer& offer = *State().shopData->staminaOffers.at(0);
    return Ask(Handlers::ShopBuyStaminaBoosters, {.wallet = offer.content.at(0)->wallet, .price = offer.price});
  };
  const Bytes wallet = Serializer().Serialize(*State().wallet);
  // A folder stands where the server wants to write the account's new file. As there is another
  // one inside, it can't simply be removed, and each save fails.
  const platform::Path obstacle = folder.path / "accounts" / "1001.account.new" / "full";
  platform::MakeFolder(obstacle);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(buy(), nullptr);
  EXPECT_EQ(Serializer().Serialize(*State().wallet), wallet);
  // Three failures in a row, but the trouble is reported once.
  EXPECT_THAT(troubles, testing::ElementsAre(Trouble::DiskIsFull));

  // Just the inner folder goes. The empty one with the file's name stays and may not hinder the
  // saving any longer.
  std::filesystem::remove(obstacle);
  EXPECT_NE(buy(), nullptr);
  GameWorld restarted(folder.path / "accounts");
  EXPECT_EQ(*restarted.Accounts().Find(1001)->state->wallet, *State().wallet);
  world.log.Take();
}

TEST_F(GameWorldTest, TellsWhoeverCannotKnowThatHisSquadChanged) {
  LoginAsGuest();
  std::shared_ptr<SquadData> told;
  Handlers::SquadBroadcast.Subscribe(
      [&](int32_t, const std::shared_ptr<Record>& message) { told = Cast<SquadBroadcast>(message)->squadData; });
  // He asked for the squad and gets it in the answer, so a broadcast would tell him the same
  // twice.
  Ask(Handlers::RefreshSquadRequest);
  EXPECT_EQ(told, nullptr);  // the answer has it

  // Copied as text, since the sale changes the lineup that it comes from.
  const std::string sold = State().squadData->currentLineup->playersOnPitch.at(3);
  Ask(Handlers::SellPlayerImmediately, {.playerId = sold});
  ASSERT_NE(told, nullptr);
  EXPECT_EQ(std::ranges::count(told->currentLineup->playersOnPitch, sold), 0);
}

TEST_F(GameWorldTest, OffersInTheNewLanguageBeforeTheClientChangesToIt) {
  LoginAsGuest();
  std::string offers;
  Handlers::PaymentOfferBroadcast.Subscribe(
      [&](int32_t, const std::shared_ptr<Record>& message) { offers = Cast<PaymentOffer>(message)->offer; });
  Ask(Handlers::ChangeLanguage, {.languageCode = "it_IT"});
  // The text must have arrived by the time Ask returns, so the broadcast can't come later than the
  // answer.
  EXPECT_THAT(offers, testing::HasSubstr("Un bomber per la tua squadra"));
}

TEST_F(GameWorldTest, AnswersEverythingThatTheClientCanAsk) {
  LoginAsGuest();
  for (const communication::HandlerDefinitionBase* each : Handlers::All()) {
    // Pushes go from the server to the client, so there is no request to answer.
    if (each->isPush) continue;
    ASSERT_TRUE(game->Catalogue().Has(each->code)) << each->code;
    Caller caller = {.loginId = game->Accounts().All().begin()->first};
    // The request goes straight to the game, with a code and no contents, so each handler has to
    // cope with fields that were never filled.
    game->Answer(caller, {.handlerCode = each->code});  // a request that says nothing does no harm
  }
  // One of them deleted the account.
  EXPECT_EQ(LoginAsGuest()->status, REGISTRATION_SUCCESS);
}

}  // namespace
}  // namespace backend
