#include "screens/example/ExampleScreen.h"

namespace screens {

void RegisterExampleTypes() { base::RegisterTypes<ExampleScreen>(); }

}  // namespace screens
