#include "football/views/PlayerModel.h"

#include "football/views/GroundShadow.h"
#include "platform/Services.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/Assets.h"

namespace football {
namespace {

// Gives a figure the mesh that is fine enough for the camera that draws it.
class FigureDetail final : public platform::Component {
 public:
  FigureDetail(platform::MeshRenderer& renderer, std::shared_ptr<platform::Mesh> near,
               std::shared_ptr<platform::Mesh> far)
      : renderer(renderer), near(std::move(near)), far(std::move(far)) {}

 private:
  void OnCreated() override { renderer.WillBeDrawn += {this, &FigureDetail::Choose}; }
  void Choose(const platform::Camera& camera) {
    constexpr float Height = 1.8f;
    constexpr float ShareOfPicture = 0.13f;  // from which on one sees a face
    const float distance = Distance(camera.Node().Position(), Node().Position());
    const float seen = 2 * distance * std::tan(camera.fieldOfView * base::DegreesToRadians / 2);
    const bool isNear = camera.isOrthographic || Height > ShareOfPicture * seen;
    renderer.mesh = isNear ? near : far;
  }

  platform::MeshRenderer& renderer;  // on the same node
  const std::shared_ptr<platform::Mesh> near, far;
};

std::shared_ptr<platform::Material> MakeMaterial(const PlayerLook& look) {
  const auto picture = [](const std::string& name) {
    return platform::Resources().Load<platform::Texture>("MatchScene/Figures/" + name);
  };
  auto material = std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Match/Figure.shader"));
  material->SetMainTexture(picture(look.pattern));
  material->SetTexture("_Face", picture("Face"));
  const std::pair<const char*, base::Color> colors[] = {
      {"_Shirt", look.shirt}, {"_Second", look.second}, {"_Trim", look.trim},     {"_Shorts", look.shorts},
      {"_Socks", look.socks}, {"_Boots", look.boots},   {"_Gloves", look.gloves}, {"_Skin", look.skin},
      {"_Hair", look.hair},   {"_Eyes", look.eyes}};
  for (const auto& [property, color] : colors) material->SetColor(property, color);
  material->SetVector("_Beard", {look.beard.reach, look.beard.density, 0, 0});
  material->SetFloat("_Breadth", look.breadth);
  return material;
}

}  // namespace

PlayerModel::PlayerModel(const PlayerLook& look, platform::SceneNode* parent)
    : node(&platform::Scenes().Create("Player", parent)), body(&platform::Scenes().Create("Body", node)) {
  using namespace PlayerSkeleton;
  std::vector<base::Handle<platform::SceneNode>> handles;
  for (size_t i = 0; i < BoneCount; ++i) {
    const auto& bone = Bones[i];
    const Quaternion above = bone.parent < 0 ? Quaternion() : UprightRotation(Bones[size_t(bone.parent)]);
    bones[i] = &platform::Scenes().Create(std::string(bone.name), bone.parent < 0 ? node : bones[size_t(bone.parent)]);
    bones[i]->SetLocalPosition(LocalOffset(PlayerSkeleton::Bone(i)));
    bones[i]->SetLocalRotation(above.Inverse() * UprightRotation(bone));
    handles.emplace_back(bones[i]);
  }
  const auto near = figures->Near(look.hairStyle);
  auto& renderer = body->AddComponent<platform::MeshRenderer>(near, MakeMaterial(look));
  renderer.boneNodes = handles;
  body->AddComponent<FigureDetail>(renderer, near, figures->Far(look.hairStyle));
  if (const int32_t lights = GroundShadow::Count(); lights > 0)
    GroundShadow::Add(*node, figures->Shadow(lights), std::move(handles));
}

void PlayerModel::Pose(std::span<const Quaternion> localRotations, Vector3 pelvis) {
  for (size_t i = 0; i < bones.size(); ++i) bones[i]->SetLocalRotation(localRotations[i]);
  bones[PlayerSkeleton::Hips]->SetLocalPosition(pelvis);
}

}  // namespace football
