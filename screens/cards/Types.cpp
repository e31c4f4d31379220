#include "screens/cards/PlayerCardControl.h"

namespace screens {

void RegisterCardsTypes() {
  base::RegisterTypes<  //
      BuffedPlayerVfx,  //
      PlayerCardControl>();
}

}  // namespace screens
