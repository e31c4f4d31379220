#pragma once

#include <vector>

#include "platform/text/DistanceField.h"

struct FT_Outline_;

namespace platform {

// Cuts a glyph's outline into edges that are short enough to follow its curves. Its units are 64ths of a pixel.
std::vector<Edge> EdgesOf(FT_Outline_& outline);

}  // namespace platform
