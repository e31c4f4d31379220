#pragma once

#include "assets/drawing/PictureTables.h"

namespace drawing {

// The footballer with that head, seen from the front down to his hips, put together from the shapes in Players.table.
Shape DrawPlayer(int number);      // in the kit of some club
Shape DrawBarePlayer(int number);  // without any, for the kit that is drawn over him
Shape DrawKit(int number);         // alone, to lie over any of them

}  // namespace drawing
