/*
 * Builds the visible figure of a player: a node at his feet, a body node that carries the
 * renderer, and a tree of bone nodes that moves the mesh. The constructor sets all of it up once
 * from the look. After that Pose only turns the bones and shifts the hips, while the body's own
 * component picks mesh and opacity for the camera that is about to draw.
 */
#include "football/views/PlayerModel.h"

#include "football/views/GroundShadow.h"
#include "platform/Services.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/Assets.h"

namespace football {
namespace {

// Each call makes a new material, so the colours of one figure don't reach another. The pattern
// goes in as the name of a picture, the colours as shader properties.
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

// Shows a figure as the camera that draws it needs it: with a mesh that is fine enough, and seen through where he would
// hide the match.
class PlayerModel::Nearness final : public platform::Component {
 public:
  Nearness(platform::MeshRenderer& renderer, std::shared_ptr<platform::Mesh> near, std::shared_ptr<platform::Mesh> far)
      : renderer(renderer), near(std::move(near)), far(std::move(far)) {}

  float clearsWithin = 0;

 private:
  // The choice hangs on the drawing and not on a tick, because it depends on the camera.
  void OnCreated() override { renderer.WillBeDrawn += {this, &Nearness::Choose}; }
  void Choose(const platform::Camera& camera) {
    constexpr float Height = 1.8f;
    constexpr float ShareOfPicture = 0.13f;  // from which on one sees a face
    const float distance = Distance(camera.Node().Position(), Node().Position());
    // The height of what the camera sees at his distance. With a field of view of 60 degrees that
    // is about 11.5 m at 10 m, of which 0.13 is 1.5 m: less than his 1.8 m, so he gets the near
    // mesh. From about 12 m on he gets the far one.
    const float seen = 2 * distance * std::tan(camera.fieldOfView * base::DegreesToRadians / 2);
    // Without perspective his size doesn't depend on the distance, so the sum above says nothing
    // there.
    const bool isNear = camera.isOrthographic || Height > ShareOfPicture * seen;
    renderer.mesh = isNear ? near : far;

    // With clearsWithin at 2, a camera 1.5 m away gives 0.5, and one at 1 m gives 0. A
    // clearsWithin of 0 would leave no range to divide by, hence the test.
    const float opacity = clearsWithin > 0 ? base::InverseLerp(clearsWithin / 2, clearsWithin, distance) : 1;
    if (opacity != renderer.GetMaterial()->GetFloat("_Opacity")) renderer.OwnMaterial().SetFloat("_Opacity", opacity);
  }

  platform::MeshRenderer& renderer;  // on the same node
  const std::shared_ptr<platform::Mesh> near, far;
};

PlayerModel::PlayerModel(const PlayerLook& look, platform::SceneNode* parent)
    : node(&platform::Scenes().Create("Player", parent)), body(&platform::Scenes().Create("Body", node)) {
  using namespace PlayerSkeleton;
  std::vector<base::Handle<platform::SceneNode>> handles;
  for (size_t i = 0; i < BoneCount; ++i) {
    const auto& bone = Bones[i];
    // A parent has to stand before its children in Bones, since its node is looked up here. A
    // negative parent marks a root, which hangs on the figure's node.
    const Quaternion above = bone.parent < 0 ? Quaternion() : UprightRotation(Bones[size_t(bone.parent)]);
    bones[i] = &platform::Scenes().Create(std::string(bone.name), bone.parent < 0 ? node : bones[size_t(bone.parent)]);
    bones[i]->SetLocalPosition(LocalOffset(PlayerSkeleton::Bone(i)));
    // Taking the parent's upright rotation out first makes the product down the chain end at the
    // bone's own upright rotation.
    bones[i]->SetLocalRotation(above.Inverse() * UprightRotation(bone));
    handles.emplace_back(bones[i]);
  }
  const auto near = figures->Near(look.hairStyle);
  auto& renderer = body->AddComponent<platform::MeshRenderer>(near, MakeMaterial(look));
  // Copied here, because the shadow below takes the vector itself. Both get the nodes in the order
  // of the bones.
  renderer.boneNodes = handles;
  nearness = &body->AddComponent<Nearness>(renderer, near, figures->Far(look.hairStyle));
  if (const int32_t lights = GroundShadow::Count(); lights > 0)
    GroundShadow::Add(*node, figures->Shadow(lights), std::move(handles));
}

void PlayerModel::SetClearsWithin(float distance) const { nearness->clearsWithin = distance; }

float PlayerModel::ClearsWithin() const { return nearness->clearsWithin; }

// Needs at least one rotation for each bone, in the order of PlayerSkeleton; the length of the
// span isn't tested. Only the hips are moved, so all other bones keep the offsets of the
// constructor, and limbs keep their lengths.
void PlayerModel::Pose(std::span<const Quaternion> localRotations, Vector3 pelvis) {
  for (size_t i = 0; i < bones.size(); ++i) bones[i]->SetLocalRotation(localRotations[i]);
  bones[PlayerSkeleton::Hips]->SetLocalPosition(pelvis);
}

}  // namespace football
