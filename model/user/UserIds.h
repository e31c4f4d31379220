#pragma once

#include <cstdint>

namespace model {

int64_t MyUserId();  // the logged-in user's; in records made before anybody logged in, the stand-in for him

template <class Participant>
int64_t UserIdOf(const Participant& participant) {
  return participant.userInfo ? participant.userInfo->userId : 0;
}

}  // namespace model
