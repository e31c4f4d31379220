#include "screens/preview/MainScreenStandIn.h"

namespace screens {

void RegisterPreviewTypes() { base::RegisterTypes<MainScreenStandIn>(); }

}  // namespace screens
