#include "core/commands/Commands.h"
#include "match/stadium/StadiumParts.h"

namespace match {

void RegisterStadiumTypes() {
  core::RegisterCommands("ObjectDetailController", {{"DisableDetail", &ObjectDetailController::DisableDetail, {"type"}},
                                                    {"EnableDetail", &ObjectDetailController::EnableDetail, {"type"}}});
}

}  // namespace match
