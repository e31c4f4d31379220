#pragma once

#include <string>
#include <vector>

#include "football/match/Vectors.h"

namespace football {

// How a skeleton's pose becomes its mirror image: which bones change places, and how their rotations change. The bones
// of the right side must have their axes turned round against those of the left side, and the middle ones lie along the
// body's, as in PlayerSkeleton.
struct AnimationMirroringInfo {
  struct Entry {
    int32_t index1 = 0;
    int32_t index2 = 0;  // the same for a bone of the middle
    bool flipYandZ = false;
    bool rotateBy180Multiplier = false;
  };
  std::vector<Entry> mirroringActions;
  std::vector<int32_t> boneMappings;  // for each bone its mirror image, or itself

  // Throws for a skeleton that lacks one of the bones.
  static AnimationMirroringInfo GenerateMirroringInfo(const std::vector<std::string>& boneNames);
};

}  // namespace football
