#pragma once

#include <memory>
#include <set>

#include "communication/settings/TokenOffer.h"
#include "services/store/IStore.h"
#include "services/store/PurchaseValidator.h"

namespace services {

using communication::TokenOffer;

// While a validation is retried, it is open how the purchase ends, and the game should go on.
enum class PurchaseStatus : int32_t { Cancelled, Succeeded, Failed, TransactionInfoReceived, ValidationRetryScheduled };

struct PurchaseArgs {
  PurchaseStatus status;
  std::string itemService;  // as they were given to Purchase
  std::string itemId;
  std::string productId = {};
  bool isGivenBack = false;  // it was paid, but brings nothing: the store returns the money
};

// What the user can buy with real money.
//
//   StoreModel::I().PurchaseUpdated += {this, &Shop::OnPurchase};
//   StoreModel::I().Purchase(offer, "productId");
class StoreModel {
 public:
  static StoreModel& I();

  // With the offers whose prices the store is asked for. Purchases that an earlier run left behind go on.
  void Init(const std::string& userId, std::vector<TokenOffer> offers);
  void Clear();

  bool HasOffers() const { return hasOffers; }  // the store has told a price
  const std::vector<TokenOffer>& Offers() const { return offers; }
  // What is bought with it is kept on the device before the store is asked, and fails where it can't be: whenever the
  // payment comes, also in a later run, it is known what it was for.
  void Purchase(const TokenOffer& offer, const std::string& itemService, const std::string& itemId = "",
                const std::string& gameSpecificData = "");
  // The store was asked for it, it is paid, or somebody has to agree: buying it again would cost twice.
  bool IsPending(const std::string& productId) const;

  core::QvDelegate<> OffersChanged{"OffersChanged"};
  core::QvDelegate<const PurchaseArgs&> PurchaseUpdated{"PurchaseUpdated"};

 private:
  void OnProductsLoaded(const std::vector<IStore::Product>& loaded);
  void OnPaid(const IStore::Transaction& transaction);
  void OnCancelled(const std::string& productId) { EndBuying(productId, PurchaseStatus::Cancelled); }
  void OnFailed(const std::string& productId) { EndBuying(productId, PurchaseStatus::Failed); }
  void OnDeferred(const std::string& productId);
  void OnValidated(const PendingPurchase& purchase, PurchaseValidator::Result result);
  void EndBuying(const std::string& productId, PurchaseStatus status);
  PendingPurchase FindBegun(const std::string& productId) const;
  void Forget(const std::string& productId);
  void KeepBegun() const;

  std::shared_ptr<IStore> store;
  std::unique_ptr<PurchaseValidator> validator;
  std::string userId;
  std::vector<TokenOffer> offers;
  bool hasOffers = false;
  std::map<std::string, IStore::Product> products;  // by id
  std::map<std::string, PendingPurchase> begun;     // by product: what the store was asked for
  std::set<std::string> asked;                      // products for which the store hasn't answered yet, in this run
  std::set<std::string> deferred;                   // products for which somebody has to agree
};

}  // namespace services
