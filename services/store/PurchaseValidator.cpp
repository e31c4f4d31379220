/*
 * Keeps asking the server about each payment until it gets a clear yes or no. Each transaction has
 * one entry in a map, which goes from Send to OnAnswer and from there either to End or to a timer
 * that calls Send again. Save mirrors the purchases of the map to the protected store, and the
 * constructor reads them back. Listeners of Ended hear of every retry as well as of the final
 * result.
 */
#include "services/store/PurchaseValidator.h"

#include <algorithm>

#include "base/Text.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/VersionSettings.h"
#include "core/QvLog.h"
#include "core/QvTimer.h"
#include "core/json/JsonMapper.h"
#include "platform/Console.h"
#include "platform/storage/SecretStore.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/PlatformInfo.h"

namespace services {
namespace {

constexpr const char* PendingKey = "PENDING_PURCHASES";
constexpr float RetrySeconds[] = {2, 8, 20, 30, 60};  // the last one repeats

// What belongs to the payment, the user included, comes from the kept purchase, even if it was
// begun in an earlier run. Session, country, platform and version are read anew for each try.
platform::HttpRequest MakeRequest(const std::string& address, const PendingPurchase& purchase) {
  return platform::HttpRequest::Form(
      address, {{"transactionId", purchase.transactionId},
                {"productId", purchase.productId},
                {"receipt", purchase.receipt},
                {"userId", purchase.userId},
                {"itemService", purchase.itemService},
                {"itemId", purchase.itemId},
                {"gameSpecificData", purchase.gameSpecificData},
                {"trackingSessionId", QvAnalytics::TrackingSessionId()},
                {"paidAmount", base::ToText(purchase.paidAmount)},
                {"paidCurrency", purchase.paidCurrency},
                {"countryCode", communication::ClientInfo::I().countryCode},
                {"platformId", std::to_string(int32_t(PlatformInfo::I().PlatformId()))},
                {"appVersion", std::to_string(communication::VersionSettings::I().ApplicationVersion())},
                {"productType", "consumable"}});
}

// None where it is no answer at all.
std::optional<bool> IsGranted(const std::string& answer) {
  // A body that can't be read, such as an error page in place of JSON, counts as no answer. It
  // leads to another try and not to a refusal, which would be final.
  try {
    const core::JsonData data = core::JsonMapper::ToObject(answer);
    return data["success"].GetBoolean();
  } catch (const base::Exception&) {
    return std::nullopt;
  }
}

}  // namespace

void Describe(base::Description<PendingPurchase>& type) {
  using Self = PendingPurchase;
  // StoreModel keeps its begun purchases as a list of this type too, so a change here concerns
  // both stored lists.
  type.Name("PendingPurchase").Field<&Self::transactionId>("transactionId").Field<&Self::productId>("productId");
  type.Field<&Self::receipt>("receipt").Field<&Self::userId>("userId").Field<&Self::itemService>("itemService");
  type.Field<&Self::itemId>("itemId").Field<&Self::gameSpecificData>("gameSpecificData");
  type.Field<&Self::paidAmount>("paidAmount").Field<&Self::paidCurrency>("paidCurrency");
}

PurchaseValidator::PurchaseValidator(std::string validationAddress) : address(std::move(validationAddress)) {
  const auto stored = platform::Secrets().Find(PendingKey);
  if (!stored) return;
  for (PendingPurchase& purchase : core::JsonMapper::ToObject<std::vector<PendingPurchase>>(*stored)) {
    // Copied first, because the purchase is moved from in the same call that needs the id as key.
    const std::string id = purchase.transactionId;
    active.emplace(id, Active{std::move(purchase)});
  }
  // Those who want to hear of them subscribe first.
  for (auto& [id, each] : active)
    each.timer = core::QvTimer::Starter().Start(0.0f, [this, transaction = id] { Send(transaction); });
}

PurchaseValidator::~PurchaseValidator() {
  // The timers' callbacks hold a bare this and must not fire once the validator is gone. The
  // stored list stays as it is for the next run.
  for (auto& [id, each] : active)
    if (each.timer) each.timer->Terminate();
}

void PurchaseValidator::Validate(PendingPurchase purchase) {
  const std::string id = purchase.transactionId;
  // For a known transaction emplace adds nothing, and the try that is under way goes on
  // undisturbed.
  if (!active.emplace(id, Active{std::move(purchase)}).second) return;
  Save();  // before anybody is told, so that the payment can't get lost
  Send(id);
}

bool PurchaseValidator::IsProductPending(const std::string& productId) const {
  return std::ranges::any_of(active, [&](const auto& each) { return each.second.purchase.productId == productId; });
}

void PurchaseValidator::Send(const std::string& transactionId) {
  // The entry must exist, or at throws. Entries leave the map only through End, when no timer is
  // waiting for them.
  Active& each = active.at(transactionId);
  ++each.tries;
  each.transfer = platform::Http().Send(
      MakeRequest(address, each.purchase),
      [this, transactionId](platform::HttpTransfer& transfer) { OnAnswer(transactionId, transfer); });
}

void PurchaseValidator::OnAnswer(const std::string& transactionId, platform::HttpTransfer& transfer) {
  Active& each = active.at(transactionId);
  // Holds the transfer until this method returns: End erases the entry that owned it, while its
  // answer is still being handled.
  const auto ended = std::exchange(each.transfer, nullptr);
  const bool hasAnswer = transfer.Error() == platform::HttpError::None;
  if (const auto isGranted = hasAnswer ? IsGranted(transfer.Body()) : std::nullopt)
    return End(transactionId, *isGranted ? Result::Granted : Result::Refused);

  // The first try makes tries 1 and waits RetrySeconds[0], 2 seconds; the third waits 20; from the
  // fifth on it is 60. The count isn't stored, so a new run begins at 2 again.
  const float pause = RetrySeconds[std::min(each.tries, std::size(RetrySeconds)) - 1];
  each.timer = core::QvTimer::Starter().Start(pause, [this, transactionId] { Send(transactionId); });
  // Listeners get a copy, so what they hold doesn't depend on the entry in the map.
  Ended.Dispatch(PendingPurchase(each.purchase), Result::RetryScheduled);
}

void PurchaseValidator::End(const std::string& transactionId, Result result) {
  // The entry is taken out and the list saved before anybody is told, so IsPending is already
  // false for listeners of a final result.
  const PendingPurchase purchase = std::move(active.at(transactionId).purchase);
  active.erase(transactionId);
  Save();
  Ended.Dispatch(purchase, result);
}

// On a full disk they go on without: the store brings back whatever it wasn't told to forget.
void PurchaseValidator::Save() const {
  platform::Guard([this] {
    // With nothing left the key itself goes, and the next run finds nothing to load.
    if (active.empty()) return platform::Secrets().Delete(PendingKey);
    std::vector<PendingPurchase> purchases;
    for (const auto& [id, each] : active) purchases.push_back(each.purchase);
    platform::Secrets().Set(PendingKey, core::JsonMapper::ToJson(purchases));
  });
}

}  // namespace services
