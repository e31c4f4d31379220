#pragma once

#include "backend/game/AccountStore.h"
#include "world/sample/World.h"

namespace backend {

// The user has another name or club: all tables, matches and auctions of his account show it from now on.
void ShowNewIdentity(Account& account);

// Samples that are made while it lives belong to the account's user.
struct AccountOwner : Communication::SampleOwner {
  explicit AccountOwner(const Account& account);
};

}  // namespace backend
