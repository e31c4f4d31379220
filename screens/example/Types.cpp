#include "screens/example/ExamplePopup.h"
#include "screens/example/ExampleScreen.h"

namespace screens {

void RegisterExampleTypes() { base::RegisterTypes<ExampleCard, ExamplePopup, ExampleScreen, Scorer>(); }

}  // namespace screens
