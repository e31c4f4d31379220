#pragma once

#include <memory>
#include <string>

#include "wire/messages/Users.h"

namespace model {

// Who a club is.
struct ClubData {
  std::string name;
  int32_t primaryColorId = 0;
  int32_t emblemId = 0;
  int32_t tripleCrown = 0;  // so many were won

  ClubData() = default;
  explicit ClubData(const Communication::ClubInfo& clubInfo)
      : name(clubInfo.Name),
        primaryColorId(clubInfo.PrimaryColorId),
        emblemId(clubInfo.EmblemId),
        tripleCrown(clubInfo.tripleCrowns) {}

  std::shared_ptr<Communication::ClubInfo> ToProto() const;
  bool HasAnyTripleCrown() const { return tripleCrown > 0; }

  bool operator==(const ClubData&) const = default;
};

}  // namespace model
