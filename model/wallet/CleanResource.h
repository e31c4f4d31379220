#pragma once

#include <string>

#include "core/UserResource.h"
#include "wire/messages/Wallet.h"

namespace model {

// Opened with OpenPopupFor: the user can't pay, and may buy what is missing.
struct NotEnoughCurrency {
  Communication::CurrencyType type;
  int64_t price = 0;  // 0 where nobody knows
};

// What the user has of one currency.
class CleanResource : public core::UserResourceLong {
 public:
  explicit CleanResource(Communication::CurrencyType type) : type(type) {}

  Communication::CurrencyType Type() const { return type; }
  virtual std::string ResourceKey() const;  // of its name's text
  std::string ResourceName() const;

 protected:
  void ShowNotEnoughResourcesPopup(bool wouldUserHaveEnoughIfHeDoesntHaveReservedResources) override;

 private:
  const Communication::CurrencyType type;
};

}  // namespace model
