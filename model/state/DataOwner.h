#pragma once

#include "model/state/GameModel.h"

namespace model {

// Whose data a model holds that it keeps beyond a logout.
//
//   if (owner.ChangesWith(loginResponse)) offers.clear();
class DataOwner {
 public:
  // True when another user has logged in than the last time.
  bool ChangesWith(const IGameModel::LoginResponse& loginResponse);

 private:
  int64_t userId = 0;
};

}  // namespace model
