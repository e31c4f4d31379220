#include "communication/handlers/Competitions.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/packs/PackModel.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/frame/FrameLoop.h"
#include "platform/storage/TemporaryFolder.h"
#include "services/analytics/QvAnalytics.h"
#include "startup/GameStage.h"
#include "startup/tests/GameRun.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

using Communication::CurrencyType;
using model::ContractNegotiationsModel;

// What the models know of the user's possessions.
std::string Possessions() {
  auto& wallet = model::WalletModel::Instance();
  std::string all;
  for (const auto currency :
       {CurrencyType::Hard, CurrencyType::Soft, CurrencyType::Goals, CurrencyType::StaminaBooster})
    all += std::to_string(wallet.GetCurrency(currency).Amount()) + " ";
  for (const auto& player : model::SquadModel::Instance().AllPlayers())
    all += player->playerId + ":" + std::to_string(player->contractMatchesRemaining) + " ";
  return all;
}

void LogInAgain(GameRun& run) {
  GameRun::Controller().Logout();
  run.Frames(2);
  ui::Application::CurrentApp()->Popups().CloseAll();  // whoever reads the alert logs in again
  run.WaitForLogin();
}

TEST(AccountModels, AgreeWithTheServerAfterEveryAnswer) {
  const platform::TemporaryFolder device;
  GameRun run(device.path);
  run.game.Server()->SetNextCareer(Communication::Career::FullSeason);
  run.WaitForLogin();

  int answers = 0;
  const auto wait = [&] { run.WaitFor([&, before = answers] { return answers > before; }); };
  model::PackModel::UnlockFreePack();
  run.WaitFor([] { return model::PackModel::Instance().GetNumberOfFreePacksReady() > 0; });
  model::PackModel::Instance().OpenFreePack("free-1", [&](const auto& content) {
    EXPECT_TRUE(content);
    ++answers;
  });
  wait();

  // Pays what a player asks for.
  auto& wallet = model::WalletModel::Instance();
  wallet.Give(CurrencyType::Soft, 1'000'000, [&](bool success) { answers += success; });
  wait();
  auto& contracts = ContractNegotiationsModel::Instance();
  std::string expiring;
  for (const auto& player : model::SquadModel::Instance().AllPlayers())
    if (contracts.CanExtendContract(player->contractMatchesRemaining) &&
        !contracts.HasActiveNegotiation(player->playerId))
      expiring = player->playerId;
  ASSERT_NE(expiring, "") << run.errors << Possessions();
  const int32_t matches = model::SquadModel::Instance().GetPlayer(expiring)->contractMatchesRemaining;
  const auto onAnswer = [&](const ContractNegotiationsModel::Negotiation& negotiation) {
    EXPECT_TRUE(negotiation);
    ++answers;
  };
  contracts.GetContractNegotiation(expiring, onAnswer);
  wait();
  EXPECT_TRUE(contracts.GetNegotiationInfo(expiring)->LastPlayerOffer());
  contracts.AcceptContractNegotiationOffer(expiring, onAnswer);
  wait();
  EXPECT_GT(model::SquadModel::Instance().GetPlayer(expiring)->contractMatchesRemaining, matches);
  EXPECT_FALSE(contracts.HasActiveNegotiation(expiring));

  EXPECT_TRUE(model::UserModel::Instance().ChangeUserInfo("Ada", "Adelaide Rovers", 4).IsSuccess());
  run.Frames(100);                     // a fifth of a second, in which the names are on their way
  platform::Frames().SetPaused(true);  // who leaves the game loses nothing, though the record waits for the next second
  platform::Frames().SetPaused(false);
  const std::string before = Possessions();
  LogInAgain(run);
  EXPECT_EQ(Possessions(), before);
  EXPECT_EQ(model::UserModel::Instance().Data()->userName, "Ada");
  EXPECT_EQ(model::UserModel::Instance().Data()->clubData.name, "Adelaide Rovers");
  EXPECT_EQ(run.errors, "");
}

TEST(AccountModels, LeadANewUserThroughHisLessons) {
  using enum model::TutorialType;
  const platform::TemporaryFolder device;
  GameRun run(device.path);
  run.WaitForLogin();
  auto& user = model::UserModel::Instance();
  EXPECT_FALSE(user.HasUserNameSet());
  EXPECT_EQ(user.Day(), 0);
  EXPECT_FALSE(user.Data()->clubData.name.empty());

  auto& lessons = model::TutorialModel::Instance();
  EXPECT_TRUE(lessons.Data().finished.empty());  // also in developers' builds
  EXPECT_TRUE(lessons.IsInProgress(FirstTutorialMatch));
  int ends = 0;
  const base::Callback<void()> onEnd = [&] { ++ends; };
  model::TutorialModel::AllInitialTutorialStepsFinished += onEnd;
  for (const auto lesson : {FirstTutorialMatch, TrainPlayer, SecondTutorialMatch}) lessons.Finish(lesson);
  EXPECT_TRUE(lessons.IsInProgress(SwapPlayer));
  EXPECT_FALSE(lessons.IsInProgress(FullMatch));
  for (const auto lesson : {SwapPlayer, FullMatch, TrophyRoad, TrophyRoad}) lessons.Finish(lesson);
  EXPECT_TRUE(lessons.IsEverythingFinished());
  EXPECT_EQ(ends, 1);
  model::TutorialModel::AllInitialTutorialStepsFinished -= onEnd;

  user.SetFeatureUnlocked(Communication::NewFeatureType::TransferCenterFeature);
  EXPECT_FALSE(lessons.IsEverythingFinished());
  run.Pass(2);
  bool hasHeard = false;  // the server takes one message after the other
  communication::Handlers::GetLeague.Send({}, [&hasHeard](const auto&) { hasHeard = true; });
  run.WaitFor([&hasHeard] { return hasHeard; });
  LogInAgain(run);
  EXPECT_TRUE(lessons.IsFinished(TrophyRoad));
  EXPECT_TRUE(lessons.IsInProgress(TransferCenter));
  EXPECT_FALSE(lessons.IsEverythingFinished());
  EXPECT_EQ(run.errors, "");
}

TEST(AccountModels, FollowTheCareerThatStepsChoose) {
  const platform::TemporaryFolder device;
  GameRun run(device.path);
  GameStage stage(run.game);
  run.WaitForLogin();
  for (const auto& [career, features] : {std::pair("full season", 4u), {"everything empty", 1u}}) {
    stage.Let(std::string("account ") + career);
    run.WaitForLogin();
    EXPECT_EQ(model::UserModel::Instance().Data()->unlockedFeatures.size(), features) << career;
  }
  EXPECT_EQ(run.errors, "");
}

TEST(AccountModels, TellAnalyticsOfTheClub) {
  const platform::TemporaryFolder device;
  GameRun run(device.path);
  run.WaitForLogin();
  std::map<std::string, int64_t> told;
  const base::Callback<void(services::AnalyticsEvent&)> note = [&](services::AnalyticsEvent& event) {
    told.clear();
    for (const auto& each : event.Record()->intParameters) told[each->key] = each->value;
    for (const auto& each : event.Record()->longParameters) told[each->key] = each->value;
  };
  services::QvAnalytics::Tracker()->OnTracking += note;
  model::UserModel::TrackUserSnapshot("login");
  EXPECT_EQ(told["number_of_gk_txp_items"], 1);
  EXPECT_EQ(told["gk_txp_amount"], 500);
  EXPECT_EQ(told["num_players"], 18);
  EXPECT_EQ(told["cash"], model::WalletModel::Instance().SoftCurrency().Amount());
  EXPECT_TRUE(told.contains("league_position") && told.contains("league_points"));
  model::UserModel::Instance().Data()->unlockedFeatures.clear();
  model::UserModel::TrackUserSnapshot("login");
  EXPECT_FALSE(told.contains("league_position"));
  services::QvAnalytics::Tracker()->OnTracking -= note;
  EXPECT_EQ(run.errors, "");
}

}  // namespace
}  // namespace startup
