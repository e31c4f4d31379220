#pragma once

#include "services/store/IStore.h"

namespace services {

// The device's store, which remembers payments until they are consumed, whatever becomes of the game.
struct Shelf {
  std::vector<IStore::Transaction> unconsumed;
  int transactions = 0;
  bool isClosed = false;  // whoever buys then doesn't hear of it

  const IStore::Transaction& Pay(const std::string& productId) {
    return unconsumed.emplace_back("t" + std::to_string(++transactions), productId, "receipt");
  }
};

// What a game sees of it. "nothing" is what users look at and don't buy.
struct ScriptedStore : IStore {
  explicit ScriptedStore(Shelf& shelf) : shelf(shelf) {}
  void Init(const std::vector<std::string>& productIds) override {
    std::vector<Product> products;
    for (const std::string& id : productIds) products.push_back({id, "2,99 €", 2.99, "EUR"});
    ProductsLoaded.Dispatch(products);
    for (const Transaction& transaction : std::vector(shelf.unconsumed)) Paid.Dispatch(transaction);
  }
  void Buy(const std::string& productId) override {
    if (shelf.isClosed) return;
    if (productId == "nothing") return Cancelled.Dispatch(productId);
    Paid.Dispatch(Transaction(shelf.Pay(productId)));
  }
  void Consume(const std::string& id) override {
    std::erase_if(shelf.unconsumed, [&id](const Transaction& each) { return each.id == id; });
  }
  Shelf& shelf;
};

}  // namespace services
