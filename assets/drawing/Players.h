#pragma once

#include "assets/drawing/PictureTables.h"

namespace drawing {

// A footballer from his hair to his thighs. The same number is always the same man.
Shape DrawPlayer(int number);

}  // namespace drawing
