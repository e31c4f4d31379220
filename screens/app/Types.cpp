#include "screens/app/TellmarApp.h"

namespace screens {

void RegisterAppTypes() { base::RegisterTypes<TellmarApp>(); }

}  // namespace screens
