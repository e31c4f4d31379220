#include "screens/squad/SquadSubScreen.h"

namespace screens {

void RegisterSquadTypes() { base::RegisterTypes<SquadSubScreen>(); }

}  // namespace screens
