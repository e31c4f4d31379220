#include "services/store/StoreModel.h"

#include "communication/settings/PaymentsSettings.h"
#include "core/QvLog.h"
#include "core/registry/IoCContainer.h"

namespace services {

StoreModel& StoreModel::I() {
  static StoreModel& model = *new StoreModel;  // not destroyed with the process: others may still use it then
  return model;
}

void StoreModel::Init(const std::string& id, std::vector<TokenOffer> tokenOffers) {
  Clear();
  userId = id;
  offers = std::move(tokenOffers);
  store = core::InjectionMapper::ResolveInstanceSafe<IStore>();
  if (!store) return core::QvLog::Logger()->Info("There is no store on this device", "Store");

  validator = std::make_unique<PurchaseValidator>(communication::PaymentsSettings::I().billingVerification);
  validator->Ended += {this, &StoreModel::OnValidated};
  store->ProductsLoaded += {this, &StoreModel::OnProductsLoaded};
  store->Paid += {this, &StoreModel::OnPaid};
  store->Cancelled += {this, &StoreModel::OnCancelled};
  store->Failed += {this, &StoreModel::OnFailed};
  std::vector<std::string> productIds;
  for (const TokenOffer& offer : offers) productIds.push_back(offer.productId);
  store->Init(productIds);
}

void StoreModel::Clear() {
  if (store) {
    store->ProductsLoaded -= {this, &StoreModel::OnProductsLoaded};
    store->Paid -= {this, &StoreModel::OnPaid};
    store->Cancelled -= {this, &StoreModel::OnCancelled};
    store->Failed -= {this, &StoreModel::OnFailed};
  }
  store = nullptr;
  validator = nullptr;
  userId.clear();
  offers.clear();
  hasOffers = false;
  products.clear();
  buying.clear();
  OffersChanged.Clear();
  PurchaseUpdated.Clear();
}

void StoreModel::Purchase(const TokenOffer& offer, const std::string& itemService, const std::string& itemId,
                          const std::string& gameSpecificData) {
  if (!store) return PurchaseUpdated.Dispatch({PurchaseStatus::Failed, itemService, itemId});
  buying[offer.productId] = {.productId = offer.productId,
                             .userId = userId,
                             .itemService = itemService,
                             .itemId = itemId,
                             .gameSpecificData = gameSpecificData};
  store->Buy(offer.productId);
}

void StoreModel::OnProductsLoaded(const std::vector<IStore::Product>& loaded) {
  for (const IStore::Product& product : loaded) {
    products[product.id] = product;
    for (TokenOffer& offer : offers)
      if (offer.productId == product.id) offer.price = product.price;
    hasOffers = hasOffers || !product.price.empty();
  }
  OffersChanged.Dispatch();
}

void StoreModel::OnPaid(const IStore::Transaction& transaction) {
  // Without a purchase of this run it is one that an earlier run was paid for and did not live to validate.
  PendingPurchase purchase = {.productId = transaction.productId, .userId = userId};
  if (const auto found = buying.find(transaction.productId); found != buying.end()) {
    purchase = found->second;
    buying.erase(found);
  }
  if (validator->IsPending(transaction.id)) return;
  purchase.transactionId = transaction.id;
  purchase.receipt = transaction.receipt;
  purchase.paidAmount = products[transaction.productId].amount;
  purchase.paidCurrency = products[transaction.productId].currency;
  validator->Validate(purchase);
  PurchaseUpdated.Dispatch({PurchaseStatus::TransactionInfoReceived, purchase.itemService, purchase.itemId});
}

void StoreModel::OnValidated(const PendingPurchase& purchase, PurchaseValidator::Result result) {
  using Result = PurchaseValidator::Result;
  if (result != Result::RetryScheduled) store->Consume(purchase.transactionId);
  PurchaseUpdated.Dispatch({result == Result::Granted   ? PurchaseStatus::Succeeded
                            : result == Result::Refused ? PurchaseStatus::Failed
                                                        : PurchaseStatus::ValidationRetryScheduled,
                            purchase.itemService, purchase.itemId});
}

void StoreModel::EndBuying(const std::string& productId, PurchaseStatus status) {
  const PendingPurchase purchase = std::exchange(buying[productId], {});
  buying.erase(productId);
  PurchaseUpdated.Dispatch({status, purchase.itemService, purchase.itemId});
}

}  // namespace services
