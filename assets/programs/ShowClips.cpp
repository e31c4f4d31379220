// Draws clips as strips of pictures, to look at them frame by frame.
//
//   show_clips PICTURE.png EVERY YAW NAME...   every so many key frames, seen from that side of the player
//
// A name may be followed by M for the mirrored clip. The player stays in the middle of each picture unless the yaw ends
// with a w: then the camera stands still beside his way.

#include <cstdio>

#include "base/Exception.h"
#include "football/animation/AnimationLibrary.h"
#include "football/animation/RuntimeKeyFrame.h"
#include "football/views/PlayerModel.h"
#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"

namespace {

using namespace football;
using namespace platform;

constexpr int Width = 190, Height = 250;

class Stage {
 public:
  Stage() : player(MakePlayerMesh(), {.number = 10}) {
    SetGlobalVector("custom_LightPosition0", {-0.5f, 0.7f, 0.5f, 0});
    SetGlobalVector("custom_LightColor0", {0.6f, 0.6f, 0.57f, 1});
    SetGlobalVector("custom_LightPosition1", {0.6f, 0.5f, -0.6f, 0});
    SetGlobalVector("custom_LightColor1", {0.45f, 0.45f, 0.48f, 1});
    camera.isOrthographic = true;
    camera.orthographicSize = 1.15f;
    camera.clearFlags = ClearFlags::SolidColor;
    camera.backgroundColor = {0.45f, 0.62f, 0.42f, 1};
    ball.SetLocalScale({0.22f, 0.22f, 0.22f});
    auto grass = std::make_shared<Material>(Shader::Find("Shaders/Lit.shader"));
    // Stripes of half a metre show whether feet slide.
    for (int stripe = -12; stripe < 40; ++stripe) {
      SceneNode& node = Scenes().Create("Stripe");
      auto material = std::make_shared<Material>(*grass);
      material->SetColor(stripe % 2 ? base::Color{0.3f, 0.55f, 0.28f, 1} : base::Color{0.36f, 0.62f, 0.33f, 1});
      node.AddComponent<MeshRenderer>(MakeCube(), material);
      node.SetLocalScale({14, 0.02f, 0.5f});
      node.SetPosition({0, -0.011f, 0.5f * float(stripe)});
    }
  }

  Picture Show(const AnimationDataHolder& clip, bool mirrored, int frame, float yaw, bool standsStill) {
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
    ball.SetPosition(pose.rootMotionPosition + turn * pose.pose.bonePositions.ballLocalPosition);

    const Vector3 centre = standsStill ? clip.data.keyFrames.back().rootMotionPosition / 2 : pose.rootMotionPosition;
    const Quaternion view = Quaternion::Euler(10, yaw, 0);
    camera.Node().SetPosition(centre + Vector3{0, 1.0f, 0} - view * Vector3{0, 0, 8});
    camera.Node().SetRotation(view);
    return TakePicture();
  }

 private:
  PlayerModel player;
  SceneNode& ball = Scenes().Create("Ball");
  MeshRenderer& ballMesh =
      ball.AddComponent<MeshRenderer>(MakeSphere(), std::make_shared<Material>(Shader::Find("Shaders/Lit.shader")));
  Camera& camera = Scenes().Create("Camera").AddComponent<Camera>();
};

int Run(int count, char** arguments) {
  HeadlessHost host({.width = Width, .height = Height});
  const Services services(FolderPaths::Under(ShippedFolder(), std::filesystem::temp_directory_path() / "show_clips"));
  const AnimationLibrary library(Resources());
  Stage stage;
  const int every = std::atoi(arguments[2]);
  const bool standsStill = std::string_view(arguments[3]).ends_with('w');

  std::vector<std::vector<Picture>> rows;
  size_t columns = 0;
  for (int i = 4; i < count; ++i) {
    std::string name = arguments[i];
    const bool mirrored = name.ends_with('M');
    if (mirrored) name.pop_back();
    const auto clip = std::ranges::find(library.Clips(), name, [](const auto& clip) { return clip->sourceClipName; });
    if (clip == library.Clips().end()) return std::fprintf(stderr, "No clip %s\n", name.c_str()), 1;
    auto& row = rows.emplace_back();
    for (int frame = 0; frame < int((*clip)->data.keyFrames.size()); frame += every)
      row.push_back(stage.Show(**clip, mirrored, frame, float(std::atof(arguments[3])), standsStill));
    columns = std::max(columns, row.size());
  }

  Picture strip{.width = int(columns) * Width, .height = int(rows.size()) * Height};
  strip.pixels.resize(size_t(strip.width) * size_t(strip.height) * 4, 255);
  for (size_t row = 0; row < rows.size(); ++row)
    for (size_t column = 0; column < rows[row].size(); ++column)
      for (size_t y = 0; y < Height; ++y)
        std::copy_n(&rows[row][column].pixels[y * Width * 4], Width * 4,
                    &strip.pixels[((row * Height + y) * size_t(strip.width) + column * Width) * 4]);
  strip.SavePng(arguments[1]);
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
