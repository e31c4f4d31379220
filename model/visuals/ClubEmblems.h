#pragma once

#include <cstdint>
#include <string>

namespace model {

// The picture of a club's emblem. One that this game doesn't know shows as the first, and the log says so.
const std::string& PictureOfEmblem(int32_t emblemId);

}  // namespace model
