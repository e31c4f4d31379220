/*
 * Runs seasons against the game's local server and checks that the models and the server agree on
 * the account. The fixture logs in first, and its helpers run frames until an answer has come, so
 * tests read as plain sequences. Two tests claim rewards step by step. The other two let a
 * SeasonPlayer live for days and compare summaries of the account, one with a real new login at
 * the end, the other daily with a login imitated on a copy of the server's files.
 */
#include <gtest/gtest.h>

#include "backend/game/Identity.h"
#include "backend/game/PassTime.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Wallet.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/competitions/CupModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/competitions/TripleCrownModel.h"
#include "model/quests/QuestsModel.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/storage/TemporaryFolder.h"
#include "startup/AccountSummary.h"
#include "startup/GameModels.h"
#include "startup/tests/GameRun.h"
#include "startup/tests/SeasonPlayer.h"
#include "ui/tree/Application.h"
#include "wire/messages/Payments.h"

namespace startup {
namespace {

using namespace model;
namespace Handlers = communication::Handlers;

struct SeasonTest : testing::Test {
  SeasonTest() { run.WaitForLogin(); }

  // Until the server has answered.
  template <class Request, class Response>
  std::shared_ptr<Response> Ask(const communication::HandlerDefinition<Request, Response>& definition,
                                const std::type_identity_t<Request>& request = {}) {
    // The callback writes to these locals, which is sound because the method waits for it before
    // returning. A flag of its own ends the wait even if the response is null.
    std::shared_ptr<Response> answer;
    bool isOver = false;
    definition.Send(request, [&](const std::shared_ptr<Response>& response) {
      answer = response;
      isOver = true;
    });
    run.WaitFor([&] { return isOver; });
    return answer;
  }

  // Calls an operation of a model with a callback, and tells whether that brought something.
  template <class Operation>
  bool Do(const Operation& operation) {
    int calls = 0;
    bool isSuccess = false;
    operation([&](const auto& answer) {
      ++calls;
      isSuccess = bool(answer);
    });
    run.WaitFor([&] { return calls > 0; });
    // A few more frames, so that a callback that is called twice shows up in the count.
    run.Frames(5);
    EXPECT_EQ(calls, 1);
    return isSuccess;
  }

  void ExpectTheServersWallet() {
    // The server is asked first and the models are read afterwards, so anything still on its way
    // has had time to arrive.
    const auto server = Ask(Handlers::UpdateWallet)->wallet;
    WalletModel& wallet = WalletModel::Instance();
    EXPECT_EQ(wallet.SoftCurrency().Amount(), server->softCurrency);
    EXPECT_EQ(wallet.HardCurrency().Amount(), server->hardCurrency);
    EXPECT_EQ(wallet.GoalsCurrency().Amount(), server->goalsCurrency);
  }

  // Declared before the run, as members are built in this order and destroyed in reverse: the
  // folder must be there when the run starts and outlive it.
  platform::TemporaryFolder device;
  GameRun run{device.path};
};

TEST_F(SeasonTest, EndsWithRewardsThatTheModelsClaim) {
  TrophyRoadModel::AddFans(3'000);  // so that all competitions open
  run.WaitFor([] { return TrophyRoadModel::Instance().CurrentStadiumLevel() > 3; });
  LeagueModel& league = LeagueModel::Instance();
  // Each pass plays one round: check the index, win that round's matches, then have the server
  // process the day. Days 0 to 6 make seven rounds.
  for (int day = 0; day < 7; ++day) {
    EXPECT_EQ(league.CurrentRoundIndex(), day);
    EXPECT_TRUE(Do([&](auto done) { league.GetLeague(done); }));
    EXPECT_GT(league.MyPosition(), 0);
    Ask(Handlers::WinMatchesInLeagueRound);
    Ask(Handlers::WinMatchesInCupRound);
    Ask(Handlers::ProcessSeasonDay);
    // Waits for any other index instead of day + 1, so that the last pass also ends when the
    // league starts again at 0.
    run.WaitFor([&] { return league.CurrentRoundIndex() != day; });
  }
  ASSERT_TRUE(league.PreviousLeagueResult());
  EXPECT_EQ(league.PreviousLeagueResult()->LeagueEndType(), LeagueEndType::Promotion);
  run.WaitFor([] { return ChampionsLeagueModel::Instance().CLData()->IsParticipating(); });
  ASSERT_TRUE(TripleCrownModel::Instance().PreviousSeasonData());

  EXPECT_TRUE(Do([&](auto done) { league.ClaimPreviousLeagueReward(done); }));
  EXPECT_TRUE(Do([&](auto done) { CupModel::Instance().ClaimPreviousCupReward(done); }));
  EXPECT_TRUE(Do([&](auto done) { TripleCrownModel::Instance().ClaimPreviousSeasonRewards(done); }));
  ExpectTheServersWallet();
  EXPECT_EQ(run.errors, "");
}

TEST_F(SeasonTest, LetsTheUserClaimQuestsAndMilestones) {
  QuestsModel& quests = QuestsModel::Instance();
  QuestsModel::FillProgressForAllQuests(0);
  // Filling the progress gives no callback, so the wait is for the quests that the model reports
  // as updated.
  run.WaitFor([&] { return !quests.UpdatedQuests().empty(); });
  while (const auto quest = quests.QuestData()->ClaimableQuest())
    ASSERT_TRUE(Do([&](auto done) { quests.ClaimQuest(quest->id, done); }));
  while (quests.QuestData()->dailyQuests->HasClaimableMilestone())
    ASSERT_TRUE(Do([&](auto done) { quests.ClaimMilestone(true, done); }));
  // With nothing left to claim, one more request must be answered with a refusal.
  EXPECT_FALSE(Do([&](auto done) { quests.ClaimMilestone(true, done); }));

  TrophyRoadModel& road = TrophyRoadModel::Instance();
  TrophyRoadModel::AddFans(1'000);
  // The exact number holds only because the new account starts without fans.
  run.WaitFor([&] { return road.Fans() == 1'000; });
  EXPECT_GT(road.CurrentStadiumLevel(), 1) << "stadiums come by themselves";
  int claimed = 0;
  for (const auto& milestone : road.Milestones()) {
    if (!milestone->IsReached(road.Fans()) || road.IsClaimed(*milestone)) continue;
    EXPECT_TRUE(Do([&](auto done) { road.ClaimMilestone(milestone->Fans(), false, done); }));
    ++claimed;
  }
  EXPECT_GT(claimed, 0);
  EXPECT_EQ(road.NumberOfUnclaimedMilestones(), 0);
  ExpectTheServersWallet();
  EXPECT_EQ(run.errors, "");
}

// --gtest_repeat with --gtest_shuffle plays another season each time.
TEST_F(SeasonTest, LeavesModelsAndServerOfOneMind) {
  // Set before the logout, so that the next login gets this career.
  run.game.Server()->SetNextCareer(Communication::Career::FullSeason);
  const auto logIn = [this] {
    run.Frames(2);
    ui::Application::CurrentApp()->Popups().CloseAll();
    run.WaitForLogin();
  };
  GameRun::Controller().Logout();
  logIn();

  // Goes into the trace, so a failed season can be repeated by giving gtest the same random seed.
  const int seed = testing::UnitTest::GetInstance()->random_seed();
  SCOPED_TRACE(testing::Message() << "seed " << seed);
  SeasonPlayer player(run.host, run.game.Server()->world, uint32_t(seed));
  for (int day = 0; day < 8; ++day) player.PlayDay();
  ExpectTheServersWallet();

  // Taken before the logout: whatever the models merely believed, and the server didn't keep, is
  // missing from the summary after the new login.
  const std::string account = SummarizeAccount();
  GameRun::Controller().Logout();
  logIn();
  EXPECT_EQ(SummarizeAccount(), account);
  EXPECT_EQ(run.errors, "");
}

// What somebody would find who logged in now. He does so at a copy of the server, as nobody here logs out.
std::string SummarizeForANewLogin(const platform::Path& accounts) {
  const platform::TemporaryFolder copy;
  std::filesystem::copy(accounts, copy.path, std::filesystem::copy_options::recursive);
  backend::AccountStore store(copy.path);
  // Takes the first account, so the store must hold at least one.
  backend::Account& account = store.All().begin()->second;
  const backend::AccountOwner owner(account);
  // Seeded by default, so its numbers are the same in each call.
  std::mt19937 random;
  backend::PassTimeAway({account, platform::UtcNow().ToUnixMilliseconds(), nullptr, random},
                        {.gameRun = account.season.gameRun});
  // The models get a clone, because the store and its account go away when this returns.
  const auto login = Communication::Serializer().DeepClone(*account.state);
  // Overwrites the models of the running game. A caller who wants their present state must
  // summarize it before, and goes on playing with what was loaded here.
  for (IGameModel* const model : GameModels()) model->InitializeWithLoginResponse(*login);
  return SummarizeAccount();
}

TEST_F(SeasonTest, TellsAGameThatNeverEndsWhateverChanges) {
  run.game.Server()->SetNextCareer(Communication::Career::FullSeason);
  GameRun::Controller().Logout();
  run.Frames(2);
  ui::Application::CurrentApp()->Popups().CloseAll();
  run.WaitForLogin();

  const int seed = testing::UnitTest::GetInstance()->random_seed();
  SeasonPlayer player(run.host, run.game.Server()->world, uint32_t(seed));
  for (int day = 0; day < 30; ++day) {
    SCOPED_TRACE(testing::Message() << "day " << day << " with seed " << seed);
    player.PlayDay();
    player.ClaimEverything();  // packs are as good as his division once he has seen how the season ended
    // The same order as in a pause of the player: housekeeping first, then a request whose answer
    // shows that its messages have come.
    run.game.Server()->world.KeepHouse();
    Ask(Handlers::UpdateWallet);  // then whatever it told has come
    // Has to come before the imitated login, which replaces what the models hold.
    const std::string account = SummarizeAccount();
    EXPECT_EQ(CompareAccounts(account, SummarizeForANewLogin(device.path / "data/server/accounts"), true), "");
  }
  EXPECT_EQ(run.errors, "");
}

}  // namespace
}  // namespace startup
