#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "football/animation/AnimationData.h"

// Clip files: little-endian numbers, in the order in which the source file writes them. There is no mark at the
// beginning but the version, and no checksum.
namespace football::AnimationDataSerialization {

std::vector<std::byte> Write(const AnimationDataHolder& clip);

// Throws for another version, and for files that end early or whose counts can't be. A clip may have no key frames.
AnimationDataHolder Read(std::span<const std::byte> file);

// Whether both show the same movement. The segment that may be warped doesn't count.
bool Compare(const AnimationDataHolder& a, const AnimationDataHolder& b);

}  // namespace football::AnimationDataSerialization
