/*
 * Remembers the user id of the latest login and tells whether it differs from the one before; 0
 * stands for a response without user info.
 */
#include "model/state/DataOwner.h"

#include "wire/messages/Login.h"
#include "wire/messages/Users.h"

namespace model {

bool DataOwner::ChangesWith(const IGameModel::LoginResponse& loginResponse) {
  const int64_t now = loginResponse.userInfo ? loginResponse.userInfo->userId : 0;
  return std::exchange(userId, now) != now;
}

}  // namespace model
