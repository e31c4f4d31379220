#include "model/user/ClubData.h"

namespace model {

std::shared_ptr<Communication::ClubInfo> ClubData::ToProto() const {
  return Communication::New<Communication::ClubInfo>(
      {.Name = name, .PrimaryColorId = primaryColorId, .EmblemId = emblemId, .tripleCrowns = tripleCrown});
}

}  // namespace model
