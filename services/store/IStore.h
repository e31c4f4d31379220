#pragma once

#include <string>
#include <vector>

#include "core/QvDelegate.h"

namespace services {

// The device's own store. Start-up registers one with the registry; its events come on the main thread.
class IStore {
 public:
  struct Product {
    std::string id;
    std::string price;  // as the store writes it
    double amount = 0;
    std::string currency;
  };
  struct Transaction {
    std::string id;
    std::string productId;
    std::string receipt;  // proves the payment to the server; a secret
  };

  virtual ~IStore() = default;
  virtual void Init(const std::vector<std::string>& productIds) = 0;
  virtual void Buy(const std::string& productId) = 0;
  virtual void Consume(const std::string& transactionId) = 0;  // it was granted, and may be bought again

  core::QvDelegate<const std::vector<Product>&> ProductsLoaded{"ProductsLoaded"};
  core::QvDelegate<const Transaction&> Paid{"Paid"};            // again at every start until it is consumed
  core::QvDelegate<const std::string&> Cancelled{"Cancelled"};  // with the product's id, as the next one
  core::QvDelegate<const std::string&> Failed{"Failed"};
  core::QvDelegate<const std::string&> Deferred{"Deferred"};  // it may be Paid much later, when somebody has agreed
};

}  // namespace services
