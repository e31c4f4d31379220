#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "core/QvDelegate.h"
#include "platform/network/HttpClient.h"

namespace core {
class ITimer;
}

namespace services {

// A payment that the server has not granted yet.
struct PendingPurchase {
  std::string transactionId;
  std::string productId;
  std::string receipt;
  std::string userId;
  std::string itemService;
  std::string itemId;
  std::string gameSpecificData;
  double paidAmount = 0;
  std::string paidCurrency;
};
void Describe(base::Description<PendingPurchase>& type);

// Shows payments to the server, which grants what was paid for: once for each transaction, however often it is asked.
// Until then a payment is kept in the protected store, so that neither a crash nor a lost network can swallow it.
class PurchaseValidator {
 public:
  enum class Result { Granted, Refused, RetryScheduled };

  // Goes on with what an earlier run left.
  explicit PurchaseValidator(std::string address);
  ~PurchaseValidator();

  void Validate(PendingPurchase purchase);  // nothing new for a transaction that is on its way already
  bool IsPending(const std::string& transactionId) const { return active.contains(transactionId); }
  bool IsProductPending(const std::string& productId) const;

  core::QvDelegate<const PendingPurchase&, Result> Ended{"Ended"};

 private:
  struct Active {
    PendingPurchase purchase;
    size_t tries = 0;
    std::shared_ptr<platform::HttpTransfer> transfer = {};
    std::shared_ptr<core::ITimer> timer = {};
  };

  void Send(const std::string& transactionId);
  void OnAnswer(const std::string& transactionId, platform::HttpTransfer& transfer);
  void End(const std::string& transactionId, Result result);
  void Save() const;

  const std::string address;
  std::map<std::string, Active> active;  // by transaction
};

}  // namespace services
