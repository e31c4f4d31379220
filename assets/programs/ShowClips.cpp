// Draws clips as strips of pictures, to look at them frame by frame.
//
//   show_clips PICTURE.png EVERY YAW NAME...   every so many key frames, seen from that side of the player
//
// A name may be followed by M for the mirrored clip. The player stays in the middle of each picture unless the yaw ends
// with a w: then the camera stands still beside his way.

#include <cstdio>

#include "assets/programs/Stage.h"
#include "base/Exception.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/RuntimeKeyFrame.h"
#include "football/views/PlayerModel.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"

namespace {

using namespace football;
using namespace platform;

Picture Show(Stage& stage, PlayerModel& player, const AnimationDataHolder& clip, bool mirrored, int frame, float yaw,
             bool standsStill) {
  RuntimeKeyFrame pose(clip.data.boneCount);
  RuntimeKeyFrame::GetBlendedKeyframe(clip.data, {frame, frame, 0}, pose);
  if (mirrored) {
    pose.MirrorKeyframe(AnimationMirroringInfo::GenerateMirroringInfo(PlayerSkeleton::BoneNames()));
    pose.rootMotionPosition.x = -pose.rootMotionPosition.x;
  }
  const Quaternion turn = Quaternion::Euler(0, pose.rootMotionOrientation, 0);
  player.Node().SetPosition(pose.rootMotionPosition);
  player.Node().SetRotation(turn);
  player.Pose(pose.pose.boneLocalRotations, pose.pose.bonePositions.pelvis);
  stage.PlaceBall(pose.rootMotionPosition + turn * pose.pose.bonePositions.ballLocalPosition);
  return stage.TakePicture(standsStill ? clip.data.keyFrames.back().rootMotionPosition / 2 : pose.rootMotionPosition,
                           yaw);
}

int Run(int count, char** arguments) {
  HeadlessHost host({.width = Stage::Width, .height = Stage::Height});
  const Services services(FolderPaths::Under(ShippedFolder(), std::filesystem::temp_directory_path() / "show_clips"));
  const AnimationLibrary library(Resources());
  Stage stage;
  PlayerModel player({});
  const int every = std::atoi(arguments[2]);
  const bool standsStill = std::string_view(arguments[3]).ends_with('w');

  std::vector<std::vector<Picture>> rows;
  for (int i = 4; i < count; ++i) {
    std::string name = arguments[i];
    const bool mirrored = name.ends_with('M');
    if (mirrored) name.pop_back();
    const auto clip = std::ranges::find(library.Clips(), name, [](const auto& clip) { return clip->sourceClipName; });
    if (clip == library.Clips().end()) return std::fprintf(stderr, "No clip %s\n", name.c_str()), 1;
    auto& row = rows.emplace_back();
    for (int frame = 0; frame < int((*clip)->data.keyFrames.size()); frame += every)
      row.push_back(Show(stage, player, **clip, mirrored, frame, float(std::atof(arguments[3])), standsStill));
  }
  Stage::Save(rows, arguments[1]);
  return 0;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 5) return std::fprintf(stderr, "show_clips PICTURE.png EVERY YAW NAME...\n"), 1;
  try {
    return Run(count, arguments);
  } catch (const base::Exception& exception) {
    std::fprintf(stderr, "%s\n", exception.Text().c_str());
    return 1;
  }
}
