/*
 * Follows amounts of currency from a wallet message to the screen: WalletModel takes them over,
 * directly or from a broadcast of the server, and answers whether a price can be paid, and the
 * currency helpers turn amounts into short texts. Listeners hear changes through the resource of
 * each currency or through ModelUpdated. The fixture registers the handlers that broadcasts need
 * and clears the session factory afterwards.
 */
#include <gmock/gmock.h>

#include "communication/session/HandlerCode.h"
#include "communication/session/Handlers.h"
#include "content/tests/ContentWorld.h"
#include "model/login/SessionObserver.h"
#include "model/popups/PopupFor.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"

namespace model {
namespace {

using Communication::CurrencyType;
using Communication::New;
using Communication::Wallet;

struct WalletTest : testing::Test {
  WalletTest() { communication::Handlers::Register(); }
  ~WalletTest() override { communication::Session::ClearSessionFactory(); }

  content::ContentWorld world;
  WalletModel& wallet = WalletModel::Instance();
};

TEST_F(WalletTest, SpendsNothingThatIsReserved) {
  std::vector<CurrencyType> missing;
  SetPopupFor<NotEnoughCurrency>([&](const NotEnoughCurrency& data) { missing.push_back(data.type); });
  // Of 100 hard currency 40 are reserved, which leaves 60 to spend: 60 can be paid and 61 cannot.
  wallet.UpdateWallet(New<Wallet>({.hardCurrency = 100, .softCurrency = 50, .reservedHardCurrency = 40}));
  EXPECT_TRUE(wallet.CanAfford(CurrencyType::Hard, 60, true));
  // Without the third argument a refusal stays silent. With it, the popup is told which currency
  // falls short.
  EXPECT_FALSE(wallet.CanAfford(CurrencyType::Hard, 61));
  EXPECT_TRUE(missing.empty());
  EXPECT_FALSE(wallet.CanAfford(CurrencyType::Hard, 61, true));
  EXPECT_FALSE(wallet.CanAfford(CurrencyType::Soft, 51, true));
  EXPECT_EQ(missing, (std::vector{CurrencyType::Hard, CurrencyType::Soft}));
  EXPECT_ANY_THROW(wallet.GetCurrency(CurrencyType::RealMoney));

  wallet.UpdateWallet(nullptr);
  // A null message changes nothing. Amount still counts the reserved part, so it says 100 and not
  // 60.
  EXPECT_EQ(wallet.HardCurrency().Amount(), 100);
  // A message replaces the whole wallet: the reserve of 40 is gone, so all 60 can be spent, and
  // the soft currency left out of it becomes 0.
  wallet.UpdateWallet(New<Wallet>({.hardCurrency = 60}));
  EXPECT_TRUE(wallet.CanAfford(CurrencyType::Hard, 60));
  EXPECT_FALSE(wallet.CanAfford(CurrencyType::Soft, 1));
}

TEST_F(WalletTest, TellsThatTheLastOfACurrencyIsSpent) {
  using enum CurrencyType;
  wallet.UpdateWallet(
      New<Wallet>({.hardCurrency = 1, .softCurrency = 1, .goalsCurrency = 1, .staminaBoosterCurrency = 1}));
  std::vector<CurrencyType> spent;
  for (const auto type : {Hard, Soft, Goals, StaminaBooster})
    wallet.GetCurrency(type).Subscribe(core::UserResourceEvent::AmountUpdated,
                                       [&spent, type] { spent.push_back(type); });
  // An empty message takes each currency from 1 to 0. Reaching zero has to be announced like any
  // other change, or a display would go on showing the last coin.
  wallet.UpdateWallet(New<Wallet>());
  EXPECT_EQ(spent, (std::vector{Hard, Soft, Goals, StaminaBooster}));
}

TEST_F(WalletTest, HearsTheServerBetweenLoginAndLogout) {
  // Sends a broadcast, gives it three frames to arrive and answers with the amount that the wallet
  // then holds.
  const auto push = [&](int64_t tokens) {
    TellmarServers::Gameworld()->SimulateResponse(communication::MessageCode::WALLET_BROADCAST,
                                                  New<Wallet>({.hardCurrency = tokens}));
    for (int i = 0; i < 3; ++i) world.game.Frame();
    return wallet.HardCurrency().Amount();
  };
  EXPECT_EQ(push(5), 0);
  wallet.Subscribe();
  int updates = 0;
  wallet.ModelUpdated += [&] { ++updates; };
  EXPECT_EQ(push(6), 6);
  EXPECT_GT(updates, 0);
  wallet.Unsubscribe();
  wallet.Clear();
  // Clear has taken the 6 away, and the 7 arrives after unsubscribing, so the wallet stays at 0.
  EXPECT_EQ(push(7), 0);
}

TEST_F(WalletTest, SaysWhenNobodyAnswered) {
  std::vector<bool> outcomes;
  wallet.Give(CurrencyType::Soft, 100, [&](bool success) { outcomes.push_back(success); });
  for (int i = 0; i < 5; ++i) world.game.Frame();
  // The callback comes exactly once, and with false, so a caller who waits for it is not left
  // hanging.
  EXPECT_EQ(outcomes, std::vector{false});
}

TEST(CurrenciesTest, ShortenAmounts) {
  // Amounts below 10,000 and the negative ones are written out. Then two decimals are kept: 12,355
  // is 12.355K, shown as 12.36K. The unit is chosen before rounding, so 999,999 becomes 1000K and
  // not 1M. Billions start one above 1,000,000,000.
  const std::pair<int64_t, const char*> cases[] = {
      {0, "0"},           {-5, "-5"},         {-123'456, "-123456"}, {9'999, "9999"},          {10'000, "10K"},
      {12'355, "12.36K"}, {999'999, "1000K"}, {1'000'000, "1M"},     {1'000'000'000, "1000M"}, {1'000'000'001, "1B"}};
  for (const auto& [amount, text] : cases) EXPECT_EQ(CurrencyTypeExtensions::ToFormattedCurrency(amount), text);
  EXPECT_EQ(CurrencyTypeExtensions::ToFormattedCurrency(int64_t(2'500'000), 80), "2.5<size=80%>M</size>");
  // The literal is an int, and for an int the text stays with M where an int64_t of this size
  // would go on to B.
  EXPECT_EQ(CurrencyTypeExtensions::ToFormattedCurrency(1'500'000'000), "1500M");
  // The short form starts at 1,000 and keeps one decimal: 1,050 is 1.05K, rounded up to 1.1K.
  const std::pair<int32_t, const char*> shortCases[] = {
      {999, "999"}, {1'050, "1.1K"}, {1'500, "1.5K"}, {2'000'000, "2M"}};
  for (const auto& [amount, text] : shortCases)
    EXPECT_EQ(CurrencyTypeExtensions::ToShortFormattedCurrency(amount), text);
}

TEST(CurrenciesTest, ShowTheFirstCurrencyOfAReward) {
  EXPECT_EQ(CurrencyWrapper(Wallet({.goalsCurrency = 5})), CurrencyWrapper());
  // The order of the currencies decides and not the amount: 3 hard come before 7 soft. Goals alone
  // count as no currency at all.
  EXPECT_EQ(CurrencyWrapper(Wallet({.hardCurrency = 3, .softCurrency = 7})), CurrencyWrapper(CurrencyType::Hard, 3));
  EXPECT_EQ(CurrencyWrapper(Wallet({.staminaBoosterCurrency = 2})), CurrencyWrapper(CurrencyType::StaminaBooster, 2));
}

}  // namespace
}  // namespace model
