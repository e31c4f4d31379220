#include "core/commands/Commands.h"
#include "model/packs/PackModel.h"

namespace model {

void RegisterPacksTypes() {
  core::RegisterCommands("PackModel", {{"OpenStadiumPack", &PackModel::OpenStadiumPack},
                                       {"UnlockFreePack", &PackModel::UnlockFreePack},
                                       {"UnlockGoalsPack", &PackModel::UnlockGoalsPack}});
}

}  // namespace model
