/*
 * Leads a purchase from the user's wish to the server's word. Purchase writes down what the
 * product is for and asks the store; OnPaid joins that note with the store's transaction and hands
 * both to the validator; OnValidated has the store consume the payment once the result is final.
 * The notes lie under their own key until the validator has taken over. The game follows all this
 * through PurchaseUpdated, and IsPending covers every stage in between.
 */
#include "services/store/StoreModel.h"

#include "communication/settings/PaymentsSettings.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "core/registry/IoCContainer.h"
#include "platform/Console.h"
#include "platform/storage/SecretStore.h"
#include "services/links/AppsFlyerWrapper.h"

namespace services {
namespace {

constexpr const char* BegunKey = "BEGUN_PURCHASES";

}  // namespace

StoreModel& StoreModel::I() {
  static StoreModel& model = *new StoreModel;  // not destroyed with the process: others may still use it then
  return model;
}

void StoreModel::Init(const std::string& id, std::vector<TokenOffer> tokenOffers) {
  // This also drops the listeners of OffersChanged and PurchaseUpdated, so whoever wants to hear
  // of them subscribes after Init.
  Clear();
  userId = id;
  offers = std::move(tokenOffers);
  store = core::InjectionMapper::ResolveInstanceSafe<IStore>();
  if (!store) return core::QvLog::Logger()->Info("There is no store on this device", "Store");

  if (const auto stored = platform::Secrets().Find(BegunKey))
    for (PendingPurchase& purchase : core::JsonMapper::ToObject<std::vector<PendingPurchase>>(*stored))
      begun[purchase.productId] = std::move(purchase);
  // Must exist before the store starts, since OnPaid uses it without a check. It has loaded its
  // own pending payments by then.
  validator = std::make_unique<PurchaseValidator>(communication::PaymentsSettings::I().billingVerification);
  validator->Ended += {this, &StoreModel::OnValidated};
  store->ProductsLoaded += {this, &StoreModel::OnProductsLoaded};
  store->Paid += {this, &StoreModel::OnPaid};
  store->Cancelled += {this, &StoreModel::OnCancelled};
  store->Failed += {this, &StoreModel::OnFailed};
  store->Deferred += {this, &StoreModel::OnDeferred};
  std::vector<std::string> productIds;
  for (const TokenOffer& offer : offers) productIds.push_back(offer.productId);
  // Comes last, when all handlers are connected, because the store may report payments of earlier
  // runs as a result.
  store->Init(productIds);
}

void StoreModel::Clear() {
  // The registry shares the store, which may outlive this session and would go on calling the
  // handlers. There is none at the first Init.
  if (store) {
    store->ProductsLoaded -= {this, &StoreModel::OnProductsLoaded};
    store->Paid -= {this, &StoreModel::OnPaid};
    store->Cancelled -= {this, &StoreModel::OnCancelled};
    store->Failed -= {this, &StoreModel::OnFailed};
    store->Deferred -= {this, &StoreModel::OnDeferred};
  }
  store = nullptr;
  // Ends the retries of this run; the payments stay in the protected store for the next Init.
  validator = nullptr;
  userId.clear();
  offers.clear();
  hasOffers = false;
  products.clear();
  begun.clear();
  asked.clear();
  deferred.clear();
  OffersChanged.Clear();
  PurchaseUpdated.Clear();
}

void StoreModel::Purchase(const TokenOffer& offer, const std::string& itemService, const std::string& itemId,
                          const std::string& gameSpecificData) {
  if (!store) return PurchaseUpdated.Dispatch({PurchaseStatus::Failed, itemService, itemId, offer.productId});
  // There is one note for each product, as the store's events for cancelled, failed and deferred
  // name only the product. A second Purchase of the same product replaces what the first was for,
  // so ask IsPending before.
  begun[offer.productId] = {.productId = offer.productId,
                            .userId = userId,
                            .itemService = itemService,
                            .itemId = itemId,
                            .gameSpecificData = gameSpecificData};
  try {
    KeepBegun();
  } catch (const base::IOException&) {
    return EndBuying(offer.productId, PurchaseStatus::Failed);  // which tries again, and reports why it can't
  }
  // Entered before the call, because a store may answer from within Buy, and that answer takes it
  // out again.
  asked.insert(offer.productId);
  store->Buy(offer.productId);
}

bool StoreModel::IsPending(const std::string& productId) const {
  return asked.contains(productId) || deferred.contains(productId) ||
         (validator && validator->IsProductPending(productId));
}

void StoreModel::OnProductsLoaded(const std::vector<IStore::Product>& loaded) {
  for (const IStore::Product& product : loaded) {
    products[product.id] = product;
    // Goes through all offers, since more than one may sell the same product.
    for (TokenOffer& offer : offers)
      if (offer.productId == product.id) offer.price = product.price;
    hasOffers = hasOffers || !product.price.empty();
  }
  OffersChanged.Dispatch();
}

void StoreModel::OnPaid(const IStore::Transaction& transaction) {
  // The store reports a payment at every start until it is consumed, and the validator may have
  // loaded the same one already.
  if (validator->IsPending(transaction.id)) return;
  asked.erase(transaction.productId);
  deferred.erase(transaction.productId);
  PendingPurchase purchase = FindBegun(transaction.productId);
  purchase.transactionId = transaction.id;
  purchase.receipt = transaction.receipt;
  // A product that the store never described gets an empty entry here, which gives the amount 0
  // and no currency.
  purchase.paidAmount = products[transaction.productId].amount;
  purchase.paidCurrency = products[transaction.productId].currency;
  validator->Validate(purchase);  // which keeps it from now on
  // Forgotten only after the validator has it: a crash between the two leaves the purchase in both
  // lists and not in neither.
  Forget(purchase.productId);
  PurchaseUpdated.Dispatch(
      {PurchaseStatus::TransactionInfoReceived, purchase.itemService, purchase.itemId, purchase.productId});
}

void StoreModel::OnValidated(const PendingPurchase& purchase, PurchaseValidator::Result result) {
  using Result = PurchaseValidator::Result;
  // A refused payment is consumed too, or the store would report it at every start. One that waits
  // for a retry must stay, so that the store can still bring it back.
  if (result != Result::RetryScheduled) store->Consume(purchase.transactionId);
  if (result == Result::Granted) AppsFlyerWrapper::I().TrackPurchase();
  PurchaseUpdated.Dispatch({result == Result::Granted   ? PurchaseStatus::Succeeded
                            : result == Result::Refused ? PurchaseStatus::Failed
                                                        : PurchaseStatus::ValidationRetryScheduled,
                            purchase.itemService, purchase.itemId, purchase.productId, result == Result::Refused});
}

void StoreModel::EndBuying(const std::string& productId, PurchaseStatus status) {
  // Copied before Forget erases it, as the message still needs the item.
  const PendingPurchase purchase = FindBegun(productId);
  asked.erase(productId);
  deferred.erase(productId);
  Forget(productId);
  PurchaseUpdated.Dispatch({status, purchase.itemService, purchase.itemId, productId});
}

// It is still known what it was for, when the payment comes.
void StoreModel::OnDeferred(const std::string& productId) {
  // Still pending, but now it waits for somebody's consent. Unlike in EndBuying the note is kept,
  // and the game gets the status that lets it go on.
  asked.erase(productId);
  deferred.insert(productId);
  const PendingPurchase purchase = FindBegun(productId);
  PurchaseUpdated.Dispatch(
      {PurchaseStatus::ValidationRetryScheduled, purchase.itemService, purchase.itemId, productId});
}

// Some payments were never begun here, such as a code that the user redeemed in the store.
PendingPurchase StoreModel::FindBegun(const std::string& productId) const {
  const auto found = begun.find(productId);
  // A payment without a note goes to the current user with no item named; one with a note keeps
  // the user who began it.
  return found != begun.end() ? found->second : PendingPurchase{.productId = productId, .userId = userId};
}

// Where the disk is full, the next purchase takes its place.
void StoreModel::Forget(const std::string& productId) {
  // Writes only if there was a note, so a redeemed code causes no write here.
  if (begun.erase(productId) > 0) platform::Guard([this] { KeepBegun(); });
}

// Replaces the whole stored list, also with an empty one. An IOException goes to the caller:
// Purchase gives up on it, Forget carries on.
void StoreModel::KeepBegun() const {
  std::vector<PendingPurchase> purchases;
  for (const auto& [productId, purchase] : begun) purchases.push_back(purchase);
  platform::Secrets().Set(BegunKey, core::JsonMapper::ToJson(purchases));
}

}  // namespace services
