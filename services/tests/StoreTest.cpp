/*
 * Checks that a payment is granted once and consumed at the store, even if the game dies, the
 * server is away or the disk is full. Start puts a ScriptedStore over the fixture's shelf, which
 * outlives the GameRuns as a device's store does, and records the statuses that StoreModel
 * reports. Clear ends a run, and Start then adds its handler anew.
 */
#include "communication/settings/PaymentsSettings.h"
#include "platform/tests/FullDisk.h"
#include "services/store/StoreModel.h"
#include "services/tests/ScriptedStore.h"
#include "services/tests/ServicesWorld.h"

namespace services {
namespace {

using testing::ElementsAre;

struct StoreTest : testing::Test {
  void Start(const std::string& validation) {
    core::InjectionMapper::RegisterInstance<IStore>(std::make_shared<ScriptedStore>(shelf));
    communication::PaymentsSettings::I().billingVerification = validation;
    StoreModel::I().Init("7", {{.productId = "gold"}, {.productId = "nothing"}});
    // Added after Init, so what Init reports right away isn't in updates.
    StoreModel::I().PurchaseUpdated += [this](const PurchaseArgs& args) { updates.push_back(args.status); };
  }

  platform::TemporaryFolder folder;
  backend::WebServer server{folder / "content"};
  Shelf shelf;
  std::vector<PurchaseStatus> updates;
};

TEST_F(StoreTest, GrantsAPaymentOnceHoweverTheGameEnds) {
  using enum PurchaseStatus;
  {
    GameRun game(folder.path);
    Start("http://127.0.0.1:1/nobody");
    EXPECT_EQ(StoreModel::I().Offers().at(0).price, "2,99 €");
    StoreModel::I().Purchase(StoreModel::I().Offers().at(1), "shop");
    StoreModel::I().Purchase(StoreModel::I().Offers().at(0), "shop", "coins");
    game.WaitFor([this] { return updates.size() == 3; });
    EXPECT_THAT(updates, ElementsAre(Cancelled, TransactionInfoReceived, ValidationRetryScheduled));
    StoreModel::I().Clear();  // it dies before the server has heard of the payment
  }
  // The first start finds t1 still on the shelf and gets it granted; the second finds the shelf
  // empty and must stay silent. The 50 frames leave time for an update too many to show.
  for (int start = 0; start < 2; ++start) {
    updates.clear();
    GameRun game(folder.path);
    Start(server.Address("payments/validate"));
    if (start == 0) game.WaitFor([this] { return !updates.empty(); });
    for (int i = 0; i < 50; ++i) game.world.Frame();
    EXPECT_EQ(updates.size(), start == 0 ? 1u : 0u);
    EXPECT_THAT(server.GrantedPurchases(), ElementsAre("t1"));
    EXPECT_TRUE(shelf.unconsumed.empty());
    StoreModel::I().Clear();
  }
}

TEST_F(StoreTest, KnowsWhatALatePaymentWasFor) {
  {
    GameRun game(folder.path);
    Start("http://127.0.0.1:1/nobody");
    shelf.isClosed = true;
    StoreModel::I().Purchase(StoreModel::I().Offers().at(0), "shop", "coins");
    StoreModel::I().Clear();  // it dies while the user still pays
  }
  // Paid between the runs, so the next store reports it in its Init. A transaction names no
  // service or item: shop and coins must come from what the first run kept.
  shelf.Pay("gold");
  GameRun game(folder.path);
  // Starts as Failed, so that the wait can't end before an update has come.
  PurchaseArgs granted = {.status = PurchaseStatus::Failed};
  Start(server.Address("payments/validate"));
  StoreModel::I().PurchaseUpdated += [&granted](const PurchaseArgs& args) { granted = args; };
  game.WaitFor([&granted] { return granted.status == PurchaseStatus::Succeeded; });
  EXPECT_EQ(granted.itemService, "shop");
  EXPECT_EQ(granted.itemId, "coins");
  StoreModel::I().Clear();
}

// The disk fills up while the user thinks it over. Whoever waits for the payment hears how it ends.
TEST_F(StoreTest, EndsEachPurchaseOnAFullDisk) {
  using enum PurchaseStatus;
  GameRun game(folder.path);
  Start(server.Address("payments/validate"));
  // Buy now stays silent, so both purchases are still open when the disk fills up, and the test
  // itself tells how they end.
  shelf.isClosed = true;
  for (const TokenOffer& offer : StoreModel::I().Offers()) StoreModel::I().Purchase(offer, "shop");

  const platform::FullDisk full;
  const auto store = core::InjectionMapper::ResolveInstance<IStore>();
  store->Cancelled.Dispatch("nothing");
  // A copy, since Consume erases the shelf's entry while the event may still be running.
  store->Paid.Dispatch(IStore::Transaction(shelf.Pay("gold")));
  game.WaitFor([this] { return updates.size() == 3; });
  EXPECT_THAT(updates, ElementsAre(Cancelled, TransactionInfoReceived, Succeeded));
  EXPECT_TRUE(shelf.unconsumed.empty());
  StoreModel::I().Clear();
}

}  // namespace
}  // namespace services
