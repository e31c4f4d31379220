/*
 * Tests how accounts are created, stored, read back and changed by requests about packs and
 * contracts. A test logs a guest in through the TestClient, often changes his state directly, and
 * then looks at the answers or at the state again. To see what a restart would find, tests open a
 * second AccountStore or GameWorld on the same folder. Where a test has changed the state by hand
 * before saving, it sets isChanged first. The first user has the id 1001, which is also the name
 * of his file.
 */
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <set>

#include "backend/game/AccountStore.h"
#include "backend/tests/TestClient.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Contracts.h"
#include "communication/handlers/Packs.h"
#include "communication/handlers/User.h"
#include "communication/session/ProtocolParser.h"
#include "platform/storage/File.h"
#include "wire/messages/Contracts.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Quests.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Shop.h"
#include "wire/messages/Transfers.h"
#include "world/Prices.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;
using communication::ProtocolParser;

struct AccountsTest : testing::Test, TestClient {
  AccountsTest() { Connect(); }

  // The account must exist, since the result of Find is dereferenced at once.
  Account& AccountOf(const std::string& guest) { return *game->Accounts().Find(SocialNetworkType::GUEST, guest); }
  // Takes the first account in the store, so it suits tests with a single user. With more of them,
  // AccountOf tells them apart.
  CleanLoginResponse& State() { return *game->Accounts().All().begin()->second.state; }
};

TEST_F(AccountsTest, GivesEveryUserAPlaceOfHisOwnInHisWorld) {
  // Both log in over the same connection, which speaks for Ben from the second login on. The
  // requests below are therefore his.
  LoginAsGuest("anna");
  LoginAsGuest("ben");
  const int64_t anna = AccountOf("anna").state->userInfo->userId;
  const int64_t ben = AccountOf("ben").state->userInfo->userId;
  EXPECT_NE(anna, ben);

  // Asks for the league anew at each call. Ben must find himself once in the table, and Anna not
  // at all, since she has a world of her own.
  const auto countInTable = [&](int64_t user) {
    return std::ranges::count_if(Ask(Handlers::GetLeague)->league->table->participants,
                                 [&](const auto& row) { return row->userInfo->userId == user; });
  };
  EXPECT_EQ(countInTable(ben), 1);
  EXPECT_EQ(countInTable(anna), 0);

  // The date makes this the update that ends the registration, so his first season begins again.
  // His next match must then show the new names and not those from the login.
  Ask(Handlers::UpdateUserData, {.userData = New<UserData>({.UserName = "Ben",
                                                            .ClubData = New<ClubInfo>({.Name = "Benfield"}),
                                                            .RegistrationDate = "2026-01-15T10:30:00.0000000Z"})});
  const auto league = Ask(Handlers::GetLeague)->league;
  EXPECT_EQ(league->nextMatch->home->userInfo->name, "Ben");
  EXPECT_EQ(league->nextMatch->home->clubInfo->Name, "Benfield");
}

TEST_F(AccountsTest, LetsNewUsersBeginWithNothingLearned) {
  game->SetFirstCareer(Career::BrandNew);
  // Reads the state from the login's answer and not from the store, so this is what the client
  // really gets.
  const auto state = Serializer().Deserialize<CleanLoginResponse>(LoginAsGuest()->customPayload.value());
  EXPECT_EQ(state->tutorialsProgress->nonCompletedSteps.size(), 7u);
  EXPECT_EQ(state->userData->RegistrationDate, "");
  EXPECT_THAT(state->userData->UnlockedFeatures, testing::ElementsAre(int32_t(NewFeatureType::LeagueFeature)));
  EXPECT_EQ(state->allMatchesStats->stadiumMatches->matchesPlayed, 0);

  // The first career was for a user who didn't exist yet. This one is for the next login of the
  // same guest, whose state is then replaced.
  game->SetNextCareer(Career::EverythingUnlocked);
  LoginAsGuest();
  EXPECT_EQ(State().userData->UnlockedFeatures.size(), 3u);
}

TEST_F(AccountsTest, LetNewUsersMeetClubsWithOtherCrests) {
  game->SetFirstCareer(Career::BrandNew);
  LoginAsGuest();
  constexpr int32_t Crest = 7;
  Ask(Handlers::UpdateUserData, {.userData = New<UserData>({.UserName = "Ben",
                                                            .ClubData = New<ClubInfo>({.EmblemId = Crest}),
                                                            .RegistrationDate = "2026-01-15T10:30:00.0000000Z"})});
  std::set<int32_t> crests;
  const auto table = Ask(Handlers::GetLeague)->league->table->participants;
  for (const auto& row : table) crests.insert(row->clubInfo->EmblemId);
  EXPECT_TRUE(crests.contains(Crest));
  // A set keeps equal crests once. If two clubs wore the same one, whether the user's or another,
  // it would be smaller than the table.
  EXPECT_EQ(crests.size(), table.size());
}

// Stored before somebody thought of quests, or of the market.
TEST_F(AccountsTest, ReadsAccountsThatLackASection) {
  LoginAsGuest();
  State().wallet->hardCurrency = 77;
  // Two kinds of gaps are made: the quests are null when the account is saved, and the market's
  // section is cut out of the file afterwards.
  State().quests = nullptr;
  game->Accounts().Find(1001)->isChanged = true;
  game->Save();
  const platform::Path file = folder.path / "accounts" / "1001.account";
  ProtocolParser parser;
  parser.AppendBytes(platform::ReadFile(file));
  Bytes older;
  constexpr int32_t MarketSection = 5, Checksum = 10;
  // Takes the file apart into its sections and packs all but two of them again. The checksum has
  // to go with the market, because it was made for a file that still had it.
  while (const auto section = parser.Unpack()) {
    if (section->handlerCode == MarketSection || section->handlerCode == Checksum) continue;
    const auto frame = ProtocolParser::Pack(*section);
    older.insert(older.end(), frame.begin(), frame.end());
  }
  platform::WriteFile(file, older);

  AccountStore store(folder.path / "accounts");
  ASSERT_TRUE(store.Find(1001));
  EXPECT_EQ(store.Find(1001)->state->wallet->hardCurrency, 77);
  // What was missing must be filled with something usable and not merely be allowed to be absent,
  // while the money from the same file is kept.
  EXPECT_FALSE(store.Find(1001)->state->quests->daily->entries.empty());
  EXPECT_FALSE(store.Find(1001)->market->players.empty());
}

// A power cut, or a card that goes bad, may damage what was written last.
TEST_F(AccountsTest, GoesBackToTheLastGoodFile) {
  LoginAsGuest();
  const platform::Path file = folder.path / "accounts" / "1001.account";
  // Each call writes the whole account with another amount, so the amount tells later which of the
  // saves was read.
  const auto saveWith = [&](int64_t money) {
    State().wallet->softCurrency = money;
    game->Accounts().Find(1001)->isChanged = true;
    game->Save();
  };
  saveWith(1'000);
  // Tells the game that the save with 1'000 has reached the disk. Only such a file may serve as
  // the one to go back to. The next two saves aren't confirmed, so the backup must stay at 1'000
  // and not move on to 2'000.
  game->OnSynced(game->TakeUnsynced());
  saveWith(2'000);  // which the disk may not have yet
  saveWith(3'000);
  const Bytes last = platform::ReadFile(file);
  // Flips a single bit in the middle. The length stays right, so only a check of the content can
  // notice it. The other two cases are an empty file and one that breaks off after 5'000 bytes.
  Bytes changed = last;
  changed[last.size() / 2] ^= std::byte(1);
  for (const Bytes& damaged : {Bytes(), Bytes(last.begin(), last.begin() + 5'000), changed}) {
    platform::WriteFile(file, damaged);
    GameWorld restarted(folder.path / "accounts");
    ASSERT_TRUE(restarted.Accounts().Find(1001));
    EXPECT_EQ(restarted.Accounts().Find(1001)->state->wallet->softCurrency, 1'000);
    EXPECT_TRUE(restarted.Accounts().Find(1001)->isOlder);
  }
  // Now the last save is confirmed too, but its file is damaged before the next save. That save
  // must not make the damaged file its backup. When the file with 4'000 is emptied in turn, 1'000
  // is still there.
  game->OnSynced(game->TakeUnsynced());
  platform::WriteFile(file, changed);  // while the game runs
  saveWith(4'000);
  platform::WriteFile(file, Bytes());
  EXPECT_EQ(GameWorld(folder.path / "accounts").Accounts().Find(1001)->state->wallet->softCurrency, 1'000);

  // With neither the file nor its backup left, the account is gone. The store must start all the
  // same and report the loss.
  for (const char* ending : {"", ".older"}) platform::WriteFile(file.string() + ending, Bytes());
  game.emplace(folder.path / "accounts");
  EXPECT_FALSE(game->Accounts().Find(1001));
  EXPECT_TRUE(game->Accounts().TakeLoss());
}

TEST_F(AccountsTest, LeavesAFileThatCannotBeOpened) {
  LoginAsGuest();
  game->Save();
  const platform::Path file = folder.path / "accounts/1001.account";
  // A good backup lies beside the file. Even so the store has to throw instead of using it: a file
  // that can't be opened isn't known to be damaged, and going back would cost the user his latest
  // progress.
  std::filesystem::rename(file, file.string() + ".older");
  ASSERT_EQ(::mknod(file.c_str(), S_IFSOCK | 0600, 0), 0);  // nobody can open this, not even root
  EXPECT_THROW(AccountStore(folder.path / "accounts"), base::IOException);
  EXPECT_TRUE(std::filesystem::is_socket(file));
}

// What the world asks and offers is today's; what the user has reached is his.
TEST_F(AccountsTest, GivesAccountsOfAnOlderGameTodaysRules) {
  LoginAsGuest();
  const auto& road = State().trophyRoadSettings->milestones;
  // The numbers are copied before anything changes: a stadium and a prize that are claimed, and a
  // milestone that isn't.
  const int64_t stadium = road[3]->fans, prize = road[6]->fans, unclaimed = road[8]->fans;
  ASSERT_TRUE(road[3]->stadium);
  std::vector<int64_t>& claimed = State().trophyRoadProgress->claimedMilestones;
  const std::vector<int64_t> claimedToday = claimed;
  // Plays the older game, in which these milestones lay one fan higher. The claims move along with
  // the road, so after loading they must be back at exactly today's numbers.
  for (const int64_t fans : {stadium, prize}) std::ranges::replace(claimed, fans, fans + 1);
  for (const int64_t fans : {stadium, prize, unclaimed})
    (*std::ranges::find(road, fans, &TrophyRoadMilestone::fans))->fans += 1;
  State().shopData->moneyOffers[0]->price->amount = 1;
  State().trainingData->trainingRequirements[50]->trainingXp = 1;
  // Price and purchases sit in the same step, but the price belongs to the world and returns to
  // 30, while the two purchases are the user's and stay.
  State().shopData->seasonDeal[0]->steps[0]->tokensPrice = 1;
  State().shopData->seasonDeal[0]->steps[0]->purchases = 2;
  State().wallet->hardCurrency = 77;
  game->Accounts().Find(1001)->isChanged = true;
  game->Save();

  AccountStore store(folder.path / "accounts");
  const CleanLoginResponse& state = *store.Find(1001)->state;
  EXPECT_EQ(*state.trophyRoadSettings, *SampleAccount(0)->trophyRoadSettings);
  EXPECT_EQ(state.trophyRoadProgress->claimedMilestones, claimedToday);
  EXPECT_EQ(state.shopData->moneyOffers[0]->price->amount, 20);
  EXPECT_GT(state.trainingData->trainingRequirements[50]->trainingXp, 1);
  EXPECT_EQ(state.shopData->seasonDeal[0]->steps[0]->tokensPrice, 30);
  EXPECT_EQ(state.shopData->seasonDeal[0]->steps[0]->purchases, 2);
  EXPECT_EQ(state.wallet->hardCurrency, 77);
}

TEST_F(AccountsTest, SellsANewUserTheSamePacksAfterTheNextStart) {
  game->SetFirstCareer(Career::BrandNew);
  LoginAsGuest();
  // Loading builds the shop anew from the user's division. It has to arrive at the offers that he
  // saw at his first login, which are compared by value.
  const auto offers = State().shopData->packOffers;
  game->Save();
  AccountStore store(folder.path / "accounts");
  const auto& later = store.Find(1001)->state->shopData->packOffers;
  ASSERT_EQ(later.size(), offers.size());
  for (size_t i = 0; i < offers.size(); ++i) EXPECT_EQ(*later[i], *offers[i]);
}

TEST_F(AccountsTest, PutsIntoAPackWhatItPromises) {
  LoginAsGuest();
  PackChances& chances = *State().packsData->FreePacks[0]->packInfo->packChances;
  chances.numberOfPlayers = 3;
  // Every player is a new one, rated at least 67, and gold ends at 69. So only 67, 68 and 69 are
  // allowed. Twenty packs are opened, because one could keep the promise by chance.
  chances.newPlayerDropChance = 1;
  chances.newPlayerMinOvr = 67;
  chances.playerRarity = PlayerRarity::Gold;  // up to 69
  for (int i = 0; i < 20; ++i) {
    Ask(Handlers::UnlockFreePack);
    const size_t players = State().squadData->allPlayers.size();
    const auto opened = Ask(Handlers::OpenPack, {.packId = "free-1"});
    ASSERT_EQ(opened->packContent->players.size(), 3u);
    EXPECT_EQ(opened->squadData->allPlayers.size(), players + 3);
    // Starts at the lowest allowed rating and then follows the players, so the loop also checks
    // that the weakest comes first.
    int32_t last = 67;
    for (const auto& player : opened->packContent->players) {
      EXPECT_GE(player->stats->currentOVR, last);
      EXPECT_LE(last = player->stats->currentOVR, 69);
      EXPECT_EQ(player->stats->playerRarity, PlayerRarity::Gold);
    }
  }
}

// Clients show only the first pack of each list.
TEST_F(AccountsTest, PutsPacksThatAreReadyFirst) {
  LoginAsGuest();
  PackModelData& packs = *State().packsData;
  const int64_t now = platform::UtcNow().ToUnixMilliseconds();
  // In both lists the second pack is ready and the first one isn't: the first goals pack has about
  // 17 minutes left. There is money enough for goals packs, so only the time can decide.
  packs.FreePacks[1]->unlockedAt = now;
  packs.GoalPacks[0]->unlockedAt = now + 1'000'000;
  packs.GoalPacks[1]->unlockedAt = now;
  State().wallet->goalsCurrency = 50;
  // The login puts the lists in order. It does so in the same object, so packs still refers to the
  // current lists.
  LoginAsGuest();
  EXPECT_EQ(packs.FreePacks[0]->packId, "free-2");
  EXPECT_EQ(packs.GoalPacks[0]->packId, "goals-2");
  const auto after = Ask(Handlers::OpenPack, {.packId = "free-2"})->packData;
  EXPECT_EQ(after->FreePacks[0]->packId, "free-1") << "the other one is next";
}

TEST_F(AccountsTest, OpensAPackOnceAndTellsTwice) {
  LoginAsGuest();
  State().wallet->goalsCurrency = 6;  // the first one costs 5
  const auto first = Ask(Handlers::OpenPack, {.type = PackInfo::PackType::Goals, .packId = "goals-1"});
  // The same request again, as after a lost answer. It must bring the same players and the same
  // wallet: 6 less 5 is 1, and nothing is taken a second time.
  const auto again = Ask(Handlers::OpenPack, {.type = PackInfo::PackType::Goals, .packId = "goals-1"});
  ASSERT_TRUE(first->packContent);
  EXPECT_EQ(*again->packContent, *first->packContent);
  EXPECT_EQ(*again->walllet, *first->walllet);
  EXPECT_EQ(again->walllet->goalsCurrency, 1);
  EXPECT_EQ(first->packData->GoalPacks[0]->state, PackState::Locked);
  // Another pack isn't a repetition, so the remembered content must not be handed out for it.
  EXPECT_EQ(Ask(Handlers::OpenPack, {.packId = "goals-2"})->packContent, nullptr);
}

TEST_F(AccountsTest, TalksAboutAContractUntilSomebodyAgreesOrIsAngry) {
  LoginAsGuest();
  PlayerData& player = *State().squadData->allPlayers[7];  // his contract runs out
  const int32_t matches = player.contractMatchesRemaining;
  const auto offer = [&](int64_t money) {
    const auto terms = New<ContractNegotiationOffer>({.money = money, .contractMatches = 20});
    return Ask(Handlers::SendContractNegotiationCounterOffer, {.playerId = player.playerId, .counterOffer = terms});
  };
  const auto talk = Ask(Handlers::GetContractNegotiation, {.playerId = player.playerId})->negotiation;
  const int64_t demand = talk->negotiationPlayerInfo->lastOffer->money;
  // Reserved money can't be spent, so he has exactly one less than is demanded. Accepting and
  // offering the full demand must both fail.
  State().wallet->softCurrency = State().wallet->reservedSoftCurrency + demand - 1;
  EXPECT_EQ(Ask(Handlers::AcceptContractNegotiationOffer, {.playerId = player.playerId})->negotiation, nullptr);
  EXPECT_EQ(offer(demand)->negotiation, nullptr) << "he can't pay that";

  // The lowest price is an insult. The first one is forgiven, the second starts the cooldown,
  // during which even a good offer gets no answer.
  offer(talk->negotiationPriceInfo->minMoney);
  const auto angry = offer(talk->negotiationPriceInfo->minMoney)->negotiation;
  EXPECT_GT(angry->negotiationPlayerInfo->cooldownEndsAt, 0);
  EXPECT_EQ(offer(demand - 1)->negotiation, nullptr);

  const int64_t tokens = State().wallet->hardCurrency;
  EXPECT_LT(Ask(Handlers::SkipContractNegotiationCooldown, {.playerId = player.playerId})->wallet->hardCurrency,
            tokens);
  // One below the demand is still acceptable, and it is just what he can pay. The 20 matches are
  // added to those that remained.
  const auto signedBoth = offer(demand - 1)->negotiation;
  EXPECT_EQ(signedBoth->messages.back()->type, ContractNegotiationOfferMessage::Type::PlayerAccept);
  EXPECT_EQ(State().squadData->allPlayers[7]->contractMatchesRemaining, matches + 20);
}

TEST_F(AccountsTest, TellsHowATalkStandsAlsoAfterARestart) {
  LoginAsGuest();
  // Ids and answers are held as values of their own, because Undo below replaces the state, and
  // references into it would be left hanging.
  const std::string id = State().squadData->allPlayers[7]->playerId;
  const auto talk = Ask(Handlers::GetContractNegotiation, {.playerId = id})->negotiation;
  Account& account = AccountOf("guest");
  AccountStore::Remember(account);
  AccountStore::Undo(account);  // reads it as a restart does
  const auto insult = New<ContractNegotiationOffer>(
      {.money = talk->negotiationPriceInfo->minMoney, .contractMatches = world::UsualContract});
  for (int i = 0; i < 2; ++i)
    Ask(Handlers::SendContractNegotiationCounterOffer, {.playerId = id, .counterOffer = insult});
  // Looks into the state that a login sends, not into the answers. The talk that goes on after
  // loading must be the one that is listed there.
  const auto& told = State().contractsNegotiationData->negotiationPlayerInfo;
  const auto info = std::ranges::find(told, id, &ContractNegotiationPlayerInfo::playerId);
  ASSERT_NE(info, told.end());
  EXPECT_GT((*info)->cooldownEndsAt, 0);
}

// A short contract leaves him ready to talk about the next one.
TEST_F(AccountsTest, SignsNothingOutsideOfATalk) {
  LoginAsGuest();
  // Money and the number of contracts are raised out of the way, so a refusal can only come from
  // the missing talk.
  State().wallet->softCurrency = 10'000'000;
  State().contractsInfo->maxNumberOfContractsToRenew = 1000;
  const std::string id = State().squadData->allPlayers[7]->playerId;
  const auto accept = [&] { return Ask(Handlers::AcceptContractNegotiationOffer, {.playerId = id}); };
  const auto begin = [&] { return Ask(Handlers::GetContractNegotiation, {.playerId = id})->negotiation; };
  EXPECT_EQ(accept()->negotiation, nullptr) << "nobody has asked him";

  const auto demand = begin()->negotiationPlayerInfo->lastOffer;
  const auto first = accept();
  EXPECT_NE(first->negotiation, nullptr);
  // The contract has ended the talk. Accepting again, or offering what he had demanded, must
  // neither sign nor cost anything until a new talk begins.
  const auto again = accept();  // the answer was lost, say
  EXPECT_EQ(again->negotiation, nullptr);
  EXPECT_EQ(*again->wallet, *first->wallet);
  const auto offer = Ask(Handlers::SendContractNegotiationCounterOffer, {.playerId = id, .counterOffer = demand});
  EXPECT_EQ(offer->negotiation, nullptr);
  EXPECT_EQ(*offer->wallet, *first->wallet);

  begin();
  EXPECT_NE(accept()->negotiation, nullptr);
}

TEST_F(AccountsTest, SignsForWhatAPlayerHasAskedForThoughHeHasGotBetter) {
  LoginAsGuest();
  State().wallet->softCurrency = 10'000'000;
  const auto& player = State().squadData->allPlayers[7];
  const std::string id = player->playerId;
  const auto demand =
      Ask(Handlers::GetContractNegotiation, {.playerId = id})->negotiation->negotiationPlayerInfo->lastOffer;
  // His rating rises between the demand and the offer. The offer must be held against what he has
  // said, not against a price that is worked out anew.
  player->stats->currentOVR += 10;
  const auto answer = Ask(Handlers::SendContractNegotiationCounterOffer, {.playerId = id, .counterOffer = demand});
  EXPECT_EQ(answer->negotiation->messages.back()->type, ContractNegotiationOfferMessage::Type::PlayerAccept);
}

}  // namespace
}  // namespace backend
