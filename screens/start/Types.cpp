#include "screens/start/VeskHomeScreen.h"

namespace screens {

void RegisterStartTypes() { base::RegisterTypes<VeskHomeScreen>(); }

}  // namespace screens
