#include "model/user/UserIds.h"

#include "model/user/UserModel.h"

namespace model {

int64_t MyUserId() {
  constexpr int64_t StandIn = 666;
  const auto& user = UserModel::Instance().Data();
  return user ? user->userId : StandIn;
}

}  // namespace model
