#include "core/commands/Commands.h"
#include "model/shop/OffersModel.h"
#include "model/shop/SponsorsModel.h"

namespace model {

void RegisterShopTypes() {
  core::RegisterCommands("OffersModel", {{"ClearTestOffers", &OffersModel::ClearTestOffers},
                                         {"FillWithTestOffers", &OffersModel::FillWithTestOffers}});
  core::RegisterCommands(
      "SponsorsModel",
      {{"UpdateActiveDeal", &SponsorsModel::UpdateActiveDeal, {"id", "daysRemaining", "daysInRow", "hasClaimed"}}});
}

}  // namespace model
