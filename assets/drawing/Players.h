#pragma once

#include "assets/drawing/PictureTables.h"

namespace drawing {

// The footballer with that head, seen from the front down to his hips, put together from the shapes in Players.table.
// He wears the kit of some club.
Shape DrawPlayer(int number);
Shape DrawKit(int number);  // alone, to lie over any of them

}  // namespace drawing
