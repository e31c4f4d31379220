/*
 * Makes LoginScreen known to the type registry once RegisterLoginTypes is called.
 */
#include "screens/login/LoginScreen.h"

namespace screens {

void RegisterLoginTypes() { base::RegisterTypes<LoginScreen>(); }

}  // namespace screens
