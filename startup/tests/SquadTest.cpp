#include "model/squad/SquadModel.h"

#include "model/training/TrainingModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/storage/TemporaryFolder.h"
#include "services/analytics/QvAnalytics.h"
#include "startup/tests/GameRun.h"
#include "wire/messages/Packs.h"

namespace startup {
namespace {

using model::SquadModel;
using model::TrainingModel;
using model::WalletModel;

struct SquadRun : GameRun {
  // A new user begins in the middle of a season.
  explicit SquadRun(const platform::Path& device, bool isNew = true) : GameRun(device) {
    if (isNew) game.Server()->SetNextCareer(Communication::Career::FullSeason);
    WaitForLogin();
  }

  // What the operation's callback tells, once.
  template <class Operation>
  bool Ends(Operation operation) {
    int32_t calls = 0;
    bool result = false;
    operation([&](bool success) {
      ++calls;
      result = success;
    });
    WaitFor([&] { return calls > 0; });
    Frames(5);
    EXPECT_EQ(calls, 1);
    return result;
  }

  SquadModel& squad = SquadModel::Instance();
  TrainingModel& training = TrainingModel::Instance();
};

TEST(Squad, IsTheSameAfterTheNextStart) {
  const platform::TemporaryFolder device;
  std::vector<std::string> lineup;
  int32_t ovr = 0;
  {
    SquadRun run(device.path);
    const auto substitute = run.squad.SubstitutePlayers().at(0);
    EXPECT_TRUE(run.squad.SwapPlayers(run.squad.PlayersOnPitchIds().at(4), substitute->playerId).IsSuccess());
    run.squad.ChangeFormation(Communication::SquadFormation::F433);
    lineup = run.squad.PlayersOnPitchIds();
    run.Pass(3);

    const auto player = run.squad.PlayersOnPitch().at(6);
    const size_t before = run.training.TrainingXpCards().size();
    TrainingModel::AddSpecificTxpCard(TrainingModel::TrainingXpType::General, TrainingModel::TrainingXpAmount::Xp5000,
                                      1);
    run.WaitFor([&] { return run.training.TrainingXpCards().size() > before; });
    const auto cards = run.training.GetTrainingXpCards(player->position);
    auto& wallet = WalletModel::Instance();
    EXPECT_TRUE(run.Ends([&](auto done) { wallet.Give(Communication::CurrencyType::Soft, 10'000'000, done); }));
    const int64_t money = wallet.SoftCurrency().Amount();
    const int64_t xpOfCards = run.training.UsableXp(player->position);
    const auto steps = run.training.CanBeLeveledUp(*player, cards);
    ASSERT_GT(steps.numberOfLevelUps, 0);
    int64_t toldXp = 0;
    const base::Callback<void(services::AnalyticsEvent&)> note = [&](services::AnalyticsEvent& event) {
      constexpr int32_t TrainingExpChanged = 7010;
      if (event.Record()->eventId != TrainingExpChanged) return;
      for (const auto& each : event.Record()->intParameters)
        if (each->key == "amount") toldXp += each->value;
    };
    services::QvAnalytics::Tracker()->OnTracking += note;
    EXPECT_TRUE(run.Ends([&](auto done) { run.training.TrainPlayer(*player, cards, done); }));
    services::QvAnalytics::Tracker()->OnTracking -= note;
    EXPECT_EQ(toldXp, xpOfCards);
    ovr = run.squad.GetPlayer(player->playerId)->OvrWithoutModifiers();
    EXPECT_EQ(ovr, std::min(player->OvrWithoutModifiers() + steps.numberOfLevelUps, player->stats.maxOvr));
    EXPECT_LT(wallet.SoftCurrency().Amount(), money);
    EXPECT_TRUE(run.training.GetTrainingXpCards(player->position).empty());
    EXPECT_FALSE(run.Ends([&](auto done) { run.training.TrainPlayer(*player, cards, done); }));  // they are gone
    EXPECT_THAT(run.errors, testing::HasSubstr("He has no such card"));
  }
  SquadRun run(device.path, false);
  EXPECT_EQ(run.squad.Formation(), Communication::SquadFormation::F433);
  EXPECT_EQ(run.squad.PlayersOnPitchIds(), lineup);
  EXPECT_EQ(run.squad.PlayersOnPitch().at(6)->OvrWithoutModifiers(), ovr);
  EXPECT_EQ(run.errors, "");
}

TEST(Squad, RestsForBoostersAndTokens) {
  const platform::TemporaryFolder device;
  SquadRun run(device.path);
  auto& wallet = WalletModel::Instance();
  const int64_t boosters = wallet.StaminaBoosterCurrency().Amount();
  const int32_t price = run.squad.GetPriceForFullRestingPlayersOnPitch();
  ASSERT_GT(price, 0);
  EXPECT_TRUE(run.Ends([&](auto done) { run.squad.RestNowPlayersOnPitch(true, done); }));
  EXPECT_TRUE(run.squad.IsSquadFullyRested());
  EXPECT_EQ(wallet.StaminaBoosterCurrency().Amount(), std::max<int64_t>(boosters - price, 0));

  const auto player = run.squad.PlayersOnPitch().at(0);
  EXPECT_FALSE(run.Ends([&](auto done) { run.squad.RestNowPlayer(*player, 1'000'000, 0, done); }));
  EXPECT_EQ(wallet.StaminaBoosterCurrency().Amount(), std::max<int64_t>(boosters - price, 0));
}

}  // namespace
}  // namespace startup
