#include "communication/settings/PaymentsSettings.h"
#include "services/store/StoreModel.h"
#include "services/tests/ServicesWorld.h"

namespace services {
namespace {

using testing::ElementsAre;

// The device's store, which remembers payments until they are consumed, whatever becomes of the game.
struct Shelf {
  std::vector<IStore::Transaction> unconsumed;
  int transactions = 0;
};

struct ScriptedStore : IStore {
  explicit ScriptedStore(Shelf& shelf) : shelf(shelf) {}
  void Init(const std::vector<std::string>& productIds) override {
    std::vector<Product> products;
    for (const std::string& id : productIds) products.push_back({id, "2,99 €", 2.99, "EUR"});
    ProductsLoaded.Dispatch(products);
    for (const Transaction& transaction : std::vector(shelf.unconsumed)) Paid.Dispatch(transaction);
  }
  void Buy(const std::string& productId) override {
    if (productId == "nothing") return Cancelled.Dispatch(productId);
    shelf.unconsumed.push_back({"t" + std::to_string(++shelf.transactions), productId, "receipt"});
    Paid.Dispatch(Transaction(shelf.unconsumed.back()));
  }
  void Consume(const std::string& id) override {
    std::erase_if(shelf.unconsumed, [&id](const Transaction& each) { return each.id == id; });
  }
  Shelf& shelf;
};

struct StoreTest : testing::Test {
  void Start(const std::string& validation) {
    core::InjectionMapper::RegisterInstance<IStore>(std::make_shared<ScriptedStore>(shelf));
    communication::PaymentsSettings::I().billingVerification = validation;
    StoreModel::I().Init("7", {{.productId = "gold"}, {.productId = "nothing"}});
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

}  // namespace
}  // namespace services
