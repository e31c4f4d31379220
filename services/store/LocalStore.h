#pragma once

#include <memory>

#include "base/Describe.h"
#include "services/store/IStore.h"

namespace services {

// A store for devices that have none: its products have prices, but nobody pays. What was bought stays on the device
// until the game has consumed it, as in any store.
//
//   const auto store = std::make_shared<LocalStore>();
//   store->AskUser = &AskToPay;  // without it the store doesn't ask
//   InjectionMapper::RegisterInstance<IStore>(store);
class LocalStore : public IStore, public std::enable_shared_from_this<LocalStore> {
 public:
  // What becomes of a purchase.
  enum class Outcome {
    Paid,
    Failed,
    Waiting,  // somebody else must agree first
    Unheard,  // it is paid, but the game only learns of it at its next start
  };

  // Whoever doesn't want to pay has cancelled. It is to be answered once.
  base::Callback<void(const std::string& productId, const base::Callback<void(bool wantsToPay)>& answer)> AskUser;

  void SetNextOutcome(Outcome value) { nextOutcome = value; }  // of the next purchase only
  void Agree();                                                // to all that wait

  void Init(const std::vector<std::string>& productIds) override;
  void Buy(const std::string& productId) override;
  void Consume(const std::string& transactionId) override;

  struct Purchase {
    std::string transactionId;
    std::string productId;
    std::string receipt;
    bool isWaiting = false;
  };

 private:
  void Pay(const std::string& productId);
  void Finish(const std::string& productId, Outcome outcome);
  void Later(float seconds, base::Callback<void()> action);

  Outcome nextOutcome = Outcome::Paid;
};
void Describe(base::Description<LocalStore::Purchase>& type);

}  // namespace services
