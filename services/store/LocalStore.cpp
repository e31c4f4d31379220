/*
 * Plays a store on the device itself, with its purchases as one list in the protected store. Buy
 * asks the user if AskUser is set, Pay fixes the outcome, and Finish writes the purchase down
 * after a short wait before it tells anybody. Every change loads the list, alters it and saves it
 * whole. Init reports again whatever was not consumed, so a purchase outlives a restart.
 */
#include "services/store/LocalStore.h"

#include <cstdio>

#include "core/QvTimer.h"
#include "core/json/JsonMapper.h"
#include "platform/Console.h"
#include "platform/device/Guid.h"
#include "platform/storage/SecretStore.h"

namespace services {
namespace {

constexpr const char* PurchasesKey = "LOCAL_STORE";
constexpr float PaymentSeconds = 0.5f;

constexpr struct {
  const char* id;
  double dollars;
} Prices[] = {
    {"tokens_80", 0.99},    {"tokens_450", 4.99},   {"tokens_950", 9.99},
    {"tokens_2000", 19.99}, {"tokens_5500", 49.99}, {"offer_team", 7.99},
    {"offer_bundle", 4.99}, {"offer_tokens", 2.99}, {"tokens_12000", 99.99},
};

std::vector<LocalStore::Purchase> Load() {
  const auto stored = platform::Secrets().Find(PurchasesKey);
  return stored ? core::JsonMapper::ToObject<std::vector<LocalStore::Purchase>>(*stored)
                : std::vector<LocalStore::Purchase>();
}

// Tells whether the disk has them.
bool Save(const std::vector<LocalStore::Purchase>& purchases) {
  // Only an IOException becomes false; anything else reaches the caller.
  try {
    platform::Secrets().Set(PurchasesKey, core::JsonMapper::ToJson(purchases));
    return true;
  } catch (const base::IOException& error) {
    platform::WriteToConsole(error);
    return false;
  }
}

IStore::Transaction ToTransaction(const LocalStore::Purchase& purchase) {
  return {.id = purchase.transactionId, .productId = purchase.productId, .receipt = purchase.receipt};
}

}  // namespace

void Describe(base::Description<LocalStore::Purchase>& type) {
  using Self = LocalStore::Purchase;
  type.Name("LocalStorePurchase").Field<&Self::transactionId>("transactionId").Field<&Self::productId>("productId");
  type.Field<&Self::receipt>("receipt").Field<&Self::isWaiting>("isWaiting");
}

void LocalStore::Later(float seconds, base::Callback<void()> action) {
  // The callback is tied to a weak pointer, so a waiting timer doesn't own the store. That pointer
  // is only set where a shared_ptr holds the store.
  core::QvTimer::Starter().Start(seconds, base::WhileAlive<>(weak_from_this(), std::move(action)));
}

void LocalStore::Init(const std::vector<std::string>& productIds) {
  std::vector<Product> products;
  for (const auto& [id, dollars] : Prices) {
    // Products that weren't asked for are left out, and ids without a price here are passed over
    // silently.
    if (std::ranges::find(productIds, id) == productIds.end()) continue;
    char price[16];
    snprintf(price, sizeof(price), "$%.2f", dollars);
    products.push_back({.id = id, .price = price, .amount = dollars, .currency = "USD"});
  }
  // Prices go out before purchases, because StoreModel takes the paid amount and currency from the
  // products it has been told of. The purchases are loaded when the timer fires, not when Init is
  // called.
  Later(0, [this, products] {
    ProductsLoaded.Dispatch(products);
    for (const Purchase& purchase : Load())
      purchase.isWaiting ? Deferred.Dispatch(purchase.productId) : Paid.Dispatch(ToTransaction(purchase));
  });
}

void LocalStore::Buy(const std::string& productId) {
  if (!AskUser) return Pay(productId);
  AskUser(productId, base::WhileAlive<bool>(weak_from_this(), [this, productId](bool wantsToPay) {
            wantsToPay ? Pay(productId) : Cancelled.Dispatch(productId);
          }));
}

void LocalStore::Pay(const std::string& productId) {
  // Takes the outcome and sets it back to Paid, so it holds for one purchase. As it is fixed here,
  // a SetNextOutcome during the half second of waiting counts for the next purchase.
  const Outcome outcome = std::exchange(nextOutcome, Outcome::Paid);
  Later(PaymentSeconds, [this, productId, outcome] { Finish(productId, outcome); });
}

void LocalStore::Finish(const std::string& productId, Outcome outcome) {
  if (outcome == Outcome::Failed) return Failed.Dispatch(productId);
  const auto earlier = Load();
  auto purchases = earlier;
  purchases.push_back({.transactionId = platform::NewGuid(),
                       .productId = productId,
                       .receipt = platform::NewGuid(),
                       .isWaiting = outcome == Outcome::Waiting});
  if (!Save(purchases)) {
    // Puts the earlier list back, so that a purchase reported as Failed doesn't turn up as Paid at
    // the next start.
    Save(earlier);
    return Failed.Dispatch(productId);
  }
  // Unheard matches neither line: it is saved with isWaiting false, and the next Init dispatches
  // it as Paid.
  if (outcome == Outcome::Paid) Paid.Dispatch(ToTransaction(purchases.back()));
  if (outcome == Outcome::Waiting) Deferred.Dispatch(productId);
}

void LocalStore::Agree() {
  auto purchases = Load();
  std::vector<Transaction> paid;
  // The exchange clears the flag and tells whether it was set. Unheard purchases have it cleared
  // already and stay unheard.
  for (Purchase& purchase : purchases)
    if (std::exchange(purchase.isWaiting, false)) paid.push_back(ToTransaction(purchase));
  // Saved before the dispatch, since a listener may call Consume, which rewrites the list; saving
  // afterwards would bring consumed purchases back.
  Save(purchases);
  for (const Transaction& transaction : paid) Paid.Dispatch(transaction);
}

void LocalStore::Consume(const std::string& transactionId) {
  auto purchases = Load();
  std::erase_if(purchases, [&](const Purchase& purchase) { return purchase.transactionId == transactionId; });
  Save(purchases);
}

}  // namespace services
