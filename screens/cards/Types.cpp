#include "screens/cards/BuffedPlayerVfx.h"

namespace screens {

void RegisterCardsTypes() {
  base::RegisterTypes<  //
      BuffedPlayerVfx>();
}

}  // namespace screens
