/*
 * Buys through the models and by touches on the shop's screens, with a local store standing in for
 * the platform's, and checks that the user gets exactly what was paid for. A run is ready only
 * once login and offers are there. For purchases in the store, a test sets the next outcome,
 * starts the purchase, and runs frames until the expected updates or amounts arrive. Two tests end
 * a run and start another on the same folder, as when the app is closed with a purchase still
 * open.
 */
#include "model/market/AuctionsModel.h"
#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "model/rewards/RewardWrappers.h"
#include "model/shop/OffersModel.h"
#include "model/shop/ShopModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/deals/SeasonalDealPopup.h"
#include "screens/shop/ShopConfirmPopup.h"
#include "screens/shop/ShopPopup.h"
#include "services/store/LocalStore.h"
#include "services/store/StoreModel.h"
#include "startup/players/Screen.h"
#include "startup/tests/GameRun.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

using communication::TokenOffer;
using model::OffersModel;
using model::WalletModel;
using services::LocalStore;
using services::PurchaseStatus;
using services::StoreModel;

struct ShoppingRun : GameRun {
  explicit ShoppingRun(const platform::Path& device) : GameRun(device) {
    WaitForLogin();
    // Both kinds of offers must be there, since the tests take the first of either list without
    // checking.
    WaitFor([] { return StoreModel::I().HasOffers() && !OffersModel::Instance().AllActiveOffers().empty(); });
    // Without a question the store goes ahead by itself. A test that wants the user to refuse sets
    // its own.
    Store().AskUser = nullptr;
  }
  static int64_t Tokens() { return WalletModel::Instance().HardCurrency().Amount(); }
  static LocalStore& Store() {
    // Casting to a reference throws if another kind of store is registered, instead of letting a
    // test go on with it.
    return dynamic_cast<LocalStore&>(*core::InjectionMapper::ResolveInstance<services::IStore>());
  }

  // Buys the first offer with the given outcome and returns the statuses heard until there were at
  // least that many. With 0 updates the wait ends at once, which suits an outcome that reports
  // nothing.
  std::vector<PurchaseStatus> Buy(LocalStore::Outcome outcome, size_t updates) {
    std::vector<PurchaseStatus> heard;
    // Kept in a variable because the same callback has to be removed below. It writes to a local
    // list and must not stay registered after the return.
    const base::Callback<void(const services::PurchaseArgs&)> listener = [&](const auto& purchase) {
      heard.push_back(purchase.status);
    };
    StoreModel::I().PurchaseUpdated += listener;
    Store().SetNextOutcome(outcome);
    StoreModel::I().Purchase(StoreModel::I().Offers().at(0), "productId");
    WaitFor([&] { return heard.size() >= updates; });
    StoreModel::I().PurchaseUpdated -= listener;
    return heard;
  }
};

TEST(Shopping, BringsWhatWasPaidForHoweverThePurchaseEnds) {
  using enum PurchaseStatus;
  using Outcome = LocalStore::Outcome;
  // Lives outside the inner block, so that the second run finds the files of the first.
  const platform::TemporaryFolder device;
  int64_t tokens = 0;
  {
    ShoppingRun run(device.path);
    tokens = run.Tokens();
    EXPECT_THAT(run.Buy(Outcome::Failed, 1), testing::ElementsAre(Failed));
    // The user's refusal decides: the purchase is cancelled although the store would have taken
    // the payment.
    run.Store().AskUser = [](const std::string&, const base::Callback<void(bool)>& answer) { answer(false); };
    EXPECT_THAT(run.Buy(Outcome::Paid, 1), testing::ElementsAre(Cancelled));
    run.Store().AskUser = nullptr;
    // Neither the failed nor the cancelled purchase may have changed the tokens.
    EXPECT_EQ(run.Tokens(), tokens);
    EXPECT_THAT(run.Buy(Outcome::Paid, 2), testing::ElementsAre(TransactionInfoReceived, Succeeded));
    run.WaitFor([&] { return run.Tokens() == tokens + 80; });
    // A payment that still needs consent brings nothing yet. The tokens come only after Agree,
    // making 160 with the 80 from before.
    EXPECT_THAT(run.Buy(Outcome::Waiting, 1), testing::ElementsAre(ValidationRetryScheduled));
    run.Store().Agree();
    run.WaitFor([&] { return run.Tokens() == tokens + 160; });
    // Paid, but the game hears nothing of it in this run, so the amount must still be 160 above
    // the start.
    run.Buy(Outcome::Unheard, 0);
    run.Pass(1);
    EXPECT_EQ(run.Tokens(), tokens + 160);
    EXPECT_EQ(run.errors, "");
  }
  // The new run on the same folder must find the unheard purchase and credit it: three paid
  // purchases of 80 make 240.
  ShoppingRun run(device.path);
  run.WaitFor([&] { return run.Tokens() == tokens + 240; });
}

TEST(Shopping, ShowsTheRewardOfAnOfferThatWasPaidInAnEarlierRun) {
  const platform::TemporaryFolder device;
  {
    // The block ends this run before the next one starts, leaving a paid offer whose reward has
    // not been shown.
    ShoppingRun run(device.path);
    run.Store().SetNextOutcome(LocalStore::Outcome::Unheard);
    OffersModel::Instance().Purchase(*OffersModel::Instance().AllActiveOffers().at(0));
    run.Pass(1);
  }
  ShoppingRun run(device.path);
  int shown = 0;
  // Replaces the popup for opened packs with a counter, so the test can tell how often the reward
  // was shown.
  model::SetPopupFor<model::PackOpening>([&shown](const model::PackOpening&) { ++shown; });
  // Asks again in each round, since the reward may become ready only some time after the login.
  run.WaitFor([&] {
    OffersModel::Instance().ShowWaitingRewards();
    return shown > 0;
  });
  run.Frames(50);
  // A second request after the reward was shown must not show it again, so the count stays at 1.
  OffersModel::Instance().ShowWaitingRewards();
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(run.errors, "");
}

// Offers change by themselves, such as at a season's end.
TEST(Shopping, SellsWhatLayUnderTheFingerWhenItCameDown) {
  const platform::TemporaryFolder device;
  ShoppingRun run(device.path);
  auto& shop = model::ShopModel::Instance();
  ui::ControlHolder& popups = ui::Application::CurrentApp()->Popups();
  const ui::Control& screen = *popups.Open<screens::ShopPopup>()->GetById("shopSubScreen");
  const auto* packs = screen.GetById<ui::ListControl>("packOffers");
  // Special offers come with their pictures, and move what is below them.
  run.WaitFor([] { return model::OffersModel::Instance().AllActiveNotDownloadedOffers().empty(); });
  run.Pass(1);
  ui::ListItem& first = *packs->GetListItem(0);
  // The touch goes to a place on the screen, so the pack has to be scrolled into view first and
  // given time to settle.
  screen.GetById<ui::ScrollView>("scrollView")
      ->ScrollToTarget(*screen.GetById("packOffersGroup"), ui::ScrollToTargetType::Center);
  run.Pass(1);

  // Keeps the offers from before the change, to compare with what the confirmation asks about.
  const auto offered = shop.PackOffers();
  // Worked out once, so the finger goes down and up at the same spot even if the list changes in
  // between.
  const base::Vector2 middle = {first.GlobalPosition().x + first.Size().width / 2,
                                first.GlobalPosition().y + first.Size().height / 2};
  const auto touch = [&](platform::TouchPhase phase) {
    platform::Input().Post(platform::InputState::TouchChange{0, phase, middle});
    run.Frames(3);
  };
  touch(platform::TouchPhase::Began);
  // Leaves only the third offer while the finger is down. The confirmation must still be for the
  // first one, on which the touch began.
  shop.UpdatePackOffers({offered.at(2)->offer});
  run.Frames(3);
  touch(platform::TouchPhase::Ended);
  const auto* question = popups.TopControl<screens::ShopConfirmPopup>();
  ASSERT_TRUE(question);
  EXPECT_EQ(question->GetById<ui::DataControl>("shopOffer")->Data().As<screens::ShopConfirmPopup::Offer>()->offer,
            offered[0]->offer);
  EXPECT_EQ(packs->ItemCount(), 1) << "then the shop shows what there is now";
}

// As when an offer ends while the user reaches for something.
TEST(Shopping, KeepsTapsOnlyFromWhatHasJustMoved) {
  const platform::TemporaryFolder device;
  ShoppingRun run(device.path);
  ui::ControlHolder& popups = ui::Application::CurrentApp()->Popups();
  const ui::Control& screen = *popups.Open<screens::ShopPopup>()->GetById("shopSubScreen");
  run.Pass(1);

  const auto tap = [&run](const ui::Control& control) { Tap(run.host, MiddleOf(control)); };
  // Looks the item up at each tap, because the list may have been rebuilt since the last one.
  const auto tapPack = [&] { tap(*screen.GetById<ui::ListControl>("packOffers")->GetListItem(0)); };
  // The next one takes the place of an offer that ends.
  OffersModel::Instance().AllActiveOffers().at(0)->endTime = {};
  // The offer was changed directly, so the shop has to be told to look again.
  OffersModel::Instance().OfferUpdated.Dispatch();
  run.Frames(2);
  // Comes two frames after the offers have moved, so the tap must be ignored and the shop stay on
  // top.
  tap(*screen.GetById<ui::ListControl>("specialOffers")->GetListItem(0));
  EXPECT_TRUE(popups.TopControl<screens::ShopPopup>());

  // Removing the special offers moves the packs as well, so the next tap on a pack must be ignored
  // too.
  OffersModel::ClearTestOffers();
  run.Frames(2);
  tapPack();
  EXPECT_TRUE(popups.TopControl<screens::ShopPopup>());
  // At the same moment the seasonal deals still react, which shows that taps are held back for
  // what moved and not for the whole shop.
  tap(*screen.GetById("seasonalDealPanelsList"));
  EXPECT_TRUE(popups.TopControl<screens::SeasonalDealPopup>());
  popups.CloseTopControl();
  // Once some time has passed, the same tap on a pack must count again.
  run.Pass(2);
  tapPack();
  EXPECT_TRUE(popups.TopControl<screens::ShopConfirmPopup>());
}

TEST(Shopping, SellsEverythingThatTheShopShowsAtItsPrice) {
  const platform::TemporaryFolder device;
  ShoppingRun run(device.path);
  bool isOver = false;
  // Gives enough tokens to buy everything below, as no purchase here may fail for lack of them.
  WalletModel::Instance().Give(Communication::CurrencyType::Hard, 10'000, [&](bool) { isOver = true; });
  run.WaitFor([&] { return isOver; });

  auto& shop = model::ShopModel::Instance();
  EXPECT_EQ(shop.TrainingSessionOffers().size(), 9u) << "two for all players, the others for their countries";
  for (const auto& offers :
       {shop.MoneyOffers(), shop.TxpOffers(), shop.PackOffers(), shop.StaminaOffers(), shop.TrainingSessionOffers()})
    for (const auto& offer : offers) {
      SCOPED_TRACE(base::ToText(offer->type) + " for " + std::to_string(offer->Price()));
      const int64_t before = run.Tokens();
      isOver = false;
      shop.BuyOffer(offer, [&](auto, const auto& content) {
        EXPECT_TRUE(content);
        // A pack can itself contain tokens: with 500 before, a price of 100 and 20 in the pack,
        // 420 must be left. This is checked inside the callback, so the wallet has to be right by
        // the time the answer is passed on.
        const int64_t fromPack = content && content->pack ? content->pack->wallet->hardCurrency : 0;
        EXPECT_EQ(run.Tokens(), before - offer->Price() + fromPack);
        if (content && content->trainingSessions) {  // those that were offered, for that country
          EXPECT_EQ(base::Deref(content->trainingSessions->contents.at(0)->trainingSession),
                    base::Deref(offer->offer->content.at(0)->trainingSession));
        }
        isOver = true;
      });
      run.WaitFor([&] { return isOver; });
    }
  ASSERT_FALSE(shop.SeasonDeals().empty());
  // Buys the steps of a deal in the order in which it lists them, waiting for each before the
  // next. Afterwards no deal may have anything left to sell.
  for (const auto& deal : shop.SeasonDeals())
    for (const auto& step : deal->steps) {
      isOver = false;
      shop.BuySeasonDealStep(deal->id, step->stepId, [&](const auto& reward) {
        EXPECT_TRUE(reward && !reward->rewards.empty()) << step->stepId;
        isOver = true;
      });
      run.WaitFor([&] { return isOver; });
    }
  EXPECT_FALSE(shop.HaveSeasonDealAvailableForPurchase());
  EXPECT_EQ(run.errors, "");
}

// By the models' operations alone, as the screens will do it.
TEST(Shopping, KeepsTheUsersMoneyRightThroughTransfersAndPurchases) {
  const platform::TemporaryFolder device;
  ShoppingRun run(device.path);
  auto& auctions = model::AuctionsModel::Instance();
  auto& shop = model::ShopModel::Instance();
  const auto& money = WalletModel::Instance().SoftCurrency();

  auctions.GetAuctions();
  // Loading must be reported right after the call, or the wait below would end before the list had
  // come.
  EXPECT_TRUE(auctions.IsLoading());
  run.WaitFor([&] { return !auctions.IsLoading(); });
  ASSERT_FALSE(auctions.AuctionsData()->auctionPlayers.empty());

  bool isRich = false;
  WalletModel::Instance().Give(Communication::CurrencyType::Soft, 1'000'000, [&](bool success) { isRich = success; });
  run.WaitFor([&] { return isRich; });

  bool isBought = false;
  shop.BuyOffer(shop.MoneyOffers().at(0),
                [&](auto, const auto& content) { isBought = content && content->amount > 0; });
  // Read after the purchase was sent but before a frame has run. The comparison counts on the
  // money being credited only with the answer.
  const int64_t before = money.Amount();
  run.WaitFor([&] { return isBought; });
  EXPECT_EQ(money.Amount(), before + shop.MoneyOffers()[0]->Amount());

  using enum Communication::AuctionBidResult;
  std::shared_ptr<model::AuctionPlayerWrapper> player;
  std::optional<Communication::AuctionBidResult> result;
  do {  // again when another club was faster
    // The list is fetched again in each round, because a rival bid changes the next offer and the
    // old one would be turned down again.
    auctions.GetAuctions();
    run.WaitFor([&] { return !auctions.IsLoading(); });
    player = auctions.AuctionsData()->auctionPlayers[0];
    // Cleared so that the wait can't end on the result of the round before.
    result.reset();
    auctions.BidOnAuction(player->auctionState->auctionId, *player->auctionState->nextOffer,
                          [&](Communication::AuctionBidResult status) { result = status; });
    run.WaitFor([&] { return result.has_value(); });
  } while (*result == BID_AUCTION_CHANGED);
  ASSERT_EQ(*result, BID_SUCCESS);
  // The new bid is expected at the end of the user's own list, with him in the lead.
  EXPECT_EQ(auctions.AuctionsData()->myBiddedPlayers.back()->PlayerId(), player->PlayerId());
  EXPECT_TRUE(auctions.AuctionsData()->myBiddedPlayers.back()->auctionState->UserIsWinning());
  EXPECT_EQ(run.errors, "");
}

}  // namespace
}  // namespace startup
