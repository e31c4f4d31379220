/*
 * Registers the types of the clash screen with the base library, all in one call that takes no
 * arguments.
 */
#include "screens/clash/ClockAndBarTransitionControl.h"

namespace screens {

void RegisterClashTypes() {
  base::RegisterTypes<ClashHappenedDots,             //
                      ClashHappenedDotsData,         //
                      ClockAndBarTransitionControl,  //
                      LineRendererControl3D,         //
                      VodaRarezedaControl>();
}

}  // namespace screens
