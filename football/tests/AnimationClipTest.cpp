/*
 * Follows animation clips from their file format to the nodes of the library. Clips are written,
 * read back, cut short and damaged to show that reading either restores them or throws. Further
 * tests cover the turn that remains in a clip, the mirroring of whole skeletons and the blending
 * of poses under a mask. The last one writes a folder of clips with metadata and checks which of
 * them the library offers to footballers and goalkeepers.
 */
#include <gtest/gtest.h>

#include "base/Exception.h"
#include "core/json/JsonMapper.h"
#include "football/animation/AnimationDataSerialization.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/animation/RuntimeKeyFrame.h"
#include "football/tests/TestClips.h"
#include "platform/storage/Assets.h"
#include "platform/storage/TemporaryFolder.h"

namespace football {
namespace {

TEST(AnimationClip, ComesBackFromItsFile) {
  AnimationDataHolder clip = MakeClip(4, 2, 90, 2);
  clip.sourceClipName = std::string(200, 'x');  // its length takes two bytes
  clip.mask = {{0, 0.5f}};
  clip.warpSegmentTotalRotation = 90;
  clip.data.bonePositions[1].leftLeg = {1, 2, 3};
  clip.data.boneLocalRotations[3] = Quaternion::Euler(10, 20, 30);
  const auto file = AnimationDataSerialization::Write(clip);
  // The name takes 2 bytes of length and 200 characters, the mask's one entry 8 bytes, and each of
  // the 4 frames 198, which makes 254 + 792 = 1046 bytes in all.
  EXPECT_EQ(file.size(), 4 + 202 + 24 + 4 + 8 + 12 + 4 * (166 + 32u));

  const AnimationDataHolder read = AnimationDataSerialization::Read(file);
  EXPECT_TRUE(AnimationDataSerialization::Compare(read, clip));
  EXPECT_EQ(read.warpSegmentTotalRotation, 90);
  // A change of 0.1 in one bone of one frame is enough to make the clips differ.
  clip.data.bonePositions[1].leftLeg.y = 2.1f;
  EXPECT_FALSE(AnimationDataSerialization::Compare(read, clip));
}

TEST(AnimationClip, IsRefusedWhereItsFileIsBroken) {
  const auto file = AnimationDataSerialization::Write(MakeClip(3));
  // Each proper beginning of the file is tried, the empty one included, so a read past the end
  // can't go unnoticed at some field.
  for (size_t length = 0; length < file.size(); ++length)
    EXPECT_THROW(AnimationDataSerialization::Read(std::span(file).first(length)), base::Exception) << length;

  for (const size_t at :
       {size_t(0), size_t(4), size_t(4 + 4 + 24), size_t(4 + 4 + 24 + 12)}) {  // version, name, counts
    // A fresh copy per place keeps the damage to one field at a time.
    auto broken = file;
    for (size_t i = 0; i < 3; ++i) broken[at + i] = std::byte(0xFF);
    // With 0x7F last, the four bytes read as a little-endian number are 2147483647. It is
    // positive, so a check for negative counts alone wouldn't refuse it.
    broken[at + 3] = std::byte(0x7F);
    EXPECT_THROW(AnimationDataSerialization::Read(broken), base::Exception) << at;
  }
}

TEST(AnimationClip, KnowsItsRemainingTurnUpToItsVeryEnd) {
  AnimationDataHolder clip = MakeClip(32, 1, 90);
  clip.data.frameTime = 1 / 30.0f;
  // The last of 32 frames has index 31, so a position slightly above 31 must not lead to a frame
  // behind it.
  clip.data.length = 31 * clip.data.frameTime;  // divided by the frame time it is a little more than 31
  EXPECT_EQ(clip.data.GetRemainingRotationAtTime(0), 90);
  // Halfway between frames 15 and 16 the turn is interpolated: half of 90 is left.
  EXPECT_FLOAT_EQ(clip.data.GetRemainingRotationAtTime(15.5f * clip.data.frameTime), 45);
  EXPECT_EQ(clip.data.GetRemainingRotationAtTime(clip.data.length), 0);
}

TEST(PlayerSkeleton, IsReflectedByMirroredPoses) {
  using namespace PlayerSkeleton;
  const auto info = AnimationMirroringInfo::GenerateMirroringInfo(BoneNames());
  RuntimeKeyFrame frame(BoneCount);
  // The angles differ from bone to bone, so that a bone mapped to the wrong partner ends up in the
  // wrong place.
  for (int32_t bone = Hips; bone < BoneCount; ++bone)
    frame.pose.boneLocalRotations[size_t(bone)] =
        UprightRotation(Bones[size_t(bone)]) * Quaternion::Euler(float(7 * bone), float(31 * bone), float(-13 * bone));
  // The bones have to be placed before MirrorKeyframe, which changes the frame itself.
  const auto placed = Place(frame.pose.boneLocalRotations, {0.1f, 1, 0.2f}, {});
  frame.MirrorKeyframe(info);
  const auto mirrored = Place(frame.pose.boneLocalRotations, {-0.1f, 1, 0.2f}, {});
  for (int32_t bone = Hips; bone < BoneCount; ++bone) {
    const std::string_view name = Bones[size_t(bone)].name;
    if (name.ends_with("End") && name != "HeadEnd") continue;  // ends have no image of their own, and none is needed
    const Vector3 expected = placed[size_t(bone)].position;
    // A bone's mirror image is found at its partner, such as the left arm's at the right arm, with
    // x negated.
    const Vector3 found = mirrored[size_t(info.boneMappings[size_t(bone)])].position;
    EXPECT_LT(Distance(found, {-expected.x, expected.y, expected.z}), 1e-5f) << name;
  }
  auto names = BoneNames();
  names.pop_back();
  // A skeleton that lacks a bone is refused instead of being mirrored in part.
  EXPECT_THROW(AnimationMirroringInfo::GenerateMirroringInfo(names), base::Exception);
}

TEST(RuntimePose, TurnsBonesByTheirWeightInTheMask) {
  using namespace PlayerSkeleton;
  const auto info = AnimationMirroringInfo::GenerateMirroringInfo(BoneNames());
  const RuntimeKeyFrame rest(BoneCount);
  RuntimeKeyFrame turned(BoneCount);
  for (auto& rotation : turned.pose.boneLocalRotations) rotation = Quaternion::Euler(0, 80, 0);
  std::vector<float> mask(BoneCount);
  // The mask names the left arm but not the right, so a mirrored use of it shows in which arm
  // turns.
  mask[LeftArm] = 1;
  mask[Head] = 1;
  const auto angles = [&](const RuntimeKeyFrame& frame) {
    std::vector<int> degrees;
    for (const int32_t bone : {LeftArm, RightArm, Head})
      degrees.push_back(int(std::nearbyint(Angle({}, frame.pose.boneLocalRotations[size_t(bone)]))));
    return degrees;
  };

  RuntimeKeyFrame target = rest;
  turned.pose.CopyToMasked(target.pose, mask, 0.5f, true, info);
  // Mirrored, the left arm's weight goes to the right arm, which turns by half of 80; the head is
  // its own image and the left arm stays at rest.
  EXPECT_EQ(angles(target), (std::vector{0, 40, 40}));

  // The copy above wrote into target, so it has to start from rest again.
  target = rest;
  RuntimePose::CopyPoseMaskedBlended({turned.pose, mask}, {turned.pose, mask, true}, 0.5f, info, target.pose);
  // The plain pose gives the left arm 40 and the mirrored one the right arm 40. The head is in
  // both masks and gets 40 + 40.
  EXPECT_EQ(angles(target), (std::vector{40, 40, 80}));
}

TEST(AnimationLibrary, MakesNodesOfClipsWithMetadataAndLeavesBrokenOnesOut) {
  const platform::TemporaryFolder folder;
  // Writes a clip and its metadata side by side under the same path, and names the clip after the
  // path's last part.
  const auto add = [&](const std::string& path, AnimationDataHolder clip, const std::string& metadata) {
    clip.sourceClipName = path.substr(path.rfind('/') + 1);
    const auto file = folder.path / "ProcessedAnimations" / path;
    std::filesystem::create_directories(file.parent_path());
    platform::WriteFile(file.string() + "_anim.bytes", AnimationDataSerialization::Write(clip));
    platform::WriteFile(file.string() + "_animmeta.json", metadata);
  };
  add("Footballer/run", MakeClip(3), R"({"AnimationName": "run", "OutSpeed": 3, "OutOrientation": 90, "KickSpeedId": 18,
      "KickSpeed": {"MinValue": 16, "MaxValue": 21}, "Interruptibility": {"InterruptibilityRanges": [
      {"Type": 2, "StartFrame": 1, "EndFrame": 2, "InterruptionParams": {"UseOutSpeed": true, "OutSpeed": 4}}]}})");
  add("Common/gk-like", MakeClip(3), R"({"AnimationName": "gk-like"})");
  add("Footballer/empty", MakeClip(1), R"({"AnimationName": "empty"})");
  // The metadata names another animation than the file, so no node comes of it.
  add("Footballer/nameless", MakeClip(3), R"({"AnimationName": "somebody else"})");
  add("Goalkeeper/gk-run", MakeClip(3), R"({"AnimationName": "gk-run", "BallContactSideDistance": 2})");
  AnimationDataHolder withoutFrames = MakeClip(3);
  withoutFrames.data = {};
  add("Footballer/broken", withoutFrames, R"({"AnimationName": "broken"})");
  platform::WriteFile(folder.path / "ProcessedAnimations/Footballer/torn_anim.bytes", "torn");

  const platform::AssetReaders readers;
  const AnimationLibrary library{platform::ResourceFolder(folder.path, readers)};
  // Common clips count for footballers too, and the names come out sorted rather than in the order
  // added.
  EXPECT_EQ(library.AvailableFootballerNodeNames(), (std::vector<std::string>{"empty", "gk-like", "run"}));
  // The torn file is the one missing among seven. The clip without frames and the one with the
  // wrong name can still be read, so they count here although they have no footballer node.
  EXPECT_EQ(library.Clips().size(), 6u);
  EXPECT_EQ(library.FindFootballerNode("nobody"), nullptr);

  const auto& run = *library.FindFootballerNode("run");
  const auto& mirrored = *library.FindFootballerNode("run", true);
  // The mirrored node directly follows the plain one, and both use the same clip; just the
  // metadata is mirrored.
  EXPECT_EQ(&mirrored, &run + 1);
  EXPECT_EQ(&run.Animation(), &mirrored.Animation());
  EXPECT_EQ(run.Metadata().kickSpeed, Range(16, 21));
  EXPECT_EQ(mirrored.Metadata().outOrientation, -90);
  // Frames are 0.1 apart, so 0.15 is frame 1.5, within the range from 1 to 2, while 0.05 is frame
  // 0.5 and lies before it.
  EXPECT_EQ(run.GetInterruptibilityTypeAtTime(0.15f), InterruptibilityType::RotationWarpingAdjustable);
  EXPECT_EQ(run.GetInterruptibilityTypeAtTime(0.05f), InterruptibilityType::None);
  EXPECT_EQ(library.FindGoalkeeperNode("gk-run", true)->Metadata().ballContactSideDistance, -2);
}

}  // namespace
}  // namespace football
