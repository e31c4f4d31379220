#pragma once

#include <vector>

#include "platform/render/Texture.h"

namespace football {

// Pictures of one size side by side in rows, in their order.
void SavePictureStrip(const std::vector<platform::Picture>& pictures, const std::string& file, int columns = 4);

}  // namespace football
