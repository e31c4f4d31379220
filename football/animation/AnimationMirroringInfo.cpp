/*
 * Builds the table for mirroring a pose from the names of a skeleton's bones. The descriptors list
 * the middle and left bones, and the right ones are found by exchanging the prefix. Both the list
 * of actions and the bone mapping hold indexes into the given names, so they fit only skeletons
 * with that bone order.
 */
#include "football/animation/AnimationMirroringInfo.h"

#include "base/Exception.h"

namespace football {
namespace {

struct MirroringEntryDescriptor {
  std::string_view name;
  bool flipYandZ = false;
  bool rotateBy180Multiplier = false;
};

// A right bone listed here would be treated as a middle one and mapped to itself.
constexpr auto Descriptors = std::to_array<MirroringEntryDescriptor>({
    {"Hips", true},
    {"Spine", true},
    {"Spine1", true},
    {"Spine2", true},
    {"Neck", true},
    {"Neck1", true},
    {"Head", true},
    {"LeftShoulder", false, true},
    {"LeftArm"},
    {"LeftForeArm"},
    {"LeftHand"},
    {"LeftUpLeg", false, true},
    {"LeftLeg"},
    {"LeftFoot"},
    {"LeftToeBase"},
    {"Ball"},
});

}  // namespace

AnimationMirroringInfo AnimationMirroringInfo::GenerateMirroringInfo(const std::vector<std::string>& boneNames) {
  const auto find = [&boneNames](std::string_view name) {
    const auto found = std::ranges::find(boneNames, name);
    if (found == boneNames.end()) throw base::Exception("AnimationSequence could not generate mirroring bone mapping.");
    return int32_t(found - boneNames.begin());
  };

  AnimationMirroringInfo info;
  // Bones without a descriptor keep this mapping to themselves.
  for (int32_t bone = 0; bone < int32_t(boneNames.size()); ++bone) info.boneMappings.push_back(bone);
  for (const auto& [name, flipYandZ, rotateBy180Multiplier] : Descriptors) {
    const int32_t index1 = find(name);
    // "LeftArm" loses its first four letters and becomes "RightArm". If these are bones 8 and 12,
    // then 8 maps to 12 and 12 to 8; for a middle bone both writes hit the same slot.
    const int32_t index2 = name.starts_with("Left") ? find("Right" + std::string(name.substr(4))) : index1;
    info.mirroringActions.push_back({index1, index2, flipYandZ, rotateBy180Multiplier});
    info.boneMappings[size_t(index1)] = index2;
    info.boneMappings[size_t(index2)] = index1;
  }
  return info;
}

}  // namespace football
