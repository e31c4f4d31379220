#include "screens/RegisterTypes.h"

#include "screens/example/ExampleScreen.h"

namespace screens {

void RegisterTypes() { base::RegisterTypes<ExampleScreen>(); }

}  // namespace screens
