#include "football/views/PlayerModel.h"

#include "base/math/Scalar.h"
#include "football/views/PlayerPicture.h"
#include "platform/render/Renderer.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"

namespace football {
namespace {

// Strokes of the digits in a box one unit wide and two high, from its top left corner.
struct Stroke {
  base::Vector2 from, to;
};
constexpr base::Vector2 A = {0, 0}, B = {1, 0}, C = {0, 1}, D = {1, 1}, E = {0, 2}, F = {1, 2};
const std::array<std::vector<Stroke>, 10> Digits = {{{{A, B}, {B, F}, {F, E}, {E, A}},
                                                     {{{0.25f, 0.35f}, {0.6f, 0}}, {{0.6f, 0}, {0.6f, 2}}},
                                                     {{A, B}, {B, D}, {D, C}, {C, E}, {E, F}},
                                                     {{A, B}, {B, F}, {F, E}, {C, D}},
                                                     {{A, C}, {C, D}, {B, F}},
                                                     {{B, A}, {A, C}, {C, D}, {D, F}, {F, E}},
                                                     {{B, A}, {A, E}, {E, F}, {F, D}, {D, C}},
                                                     {{A, B}, {B, {0.45f, 2}}},
                                                     {{A, B}, {B, F}, {F, E}, {E, A}, {C, D}},
                                                     {{D, C}, {C, A}, {A, B}, {B, F}, {F, E}}}};

float DistanceTo(const Stroke& stroke, base::Vector2 point) {
  const base::Vector2 line = stroke.to - stroke.from;
  const float along = base::Clamp01(Dot(point - stroke.from, line) / line.SquaredLength());
  return Distance(point, stroke.from + line * along);
}

// How much a point of the shirt, in pixels, belongs to the number on its back.
float NumberAt(int32_t number, base::Vector2 point) {
  constexpr float Size = 38, Gap = 24, Thickness = 0.21f;
  const base::Vector2 centre = {PictureArea::Width / 2.0f, 96};  // between the shoulder blades
  const std::string text = std::to_string(std::clamp(number, 0, 99));
  const float width = Size * float(text.size()) + Gap * float(text.size() - 1);
  float nearest = 1;
  for (size_t i = 0; i < text.size(); ++i) {
    const base::Vector2 corner = centre - base::Vector2{width / 2 - (Size + Gap) * float(i), Size};
    for (const Stroke& stroke : Digits[size_t(text[i] - '0')])
      nearest = std::min(nearest, DistanceTo(stroke, (point - corner) / Size));
  }
  return base::Clamp01((Thickness - nearest) * Size + 0.5f);
}

}  // namespace

std::shared_ptr<platform::Texture> MakePlayerPicture(const PlayerLook& look) {
  const base::Color parts[] = {look.shirt,  look.sleeves,
                               look.shorts, look.socks,
                               look.boots,  look.hasGloves ? base::Color{0.95f, 0.95f, 0.9f, 1} : look.skin,
                               look.skin,   look.hair};
  platform::Picture picture{.width = PictureArea::Width, .height = PictureArea::Height};
  for (int32_t y = 0; y < picture.height; ++y)
    for (int32_t x = 0; x < picture.width; ++x) {
      base::Color color = look.shirt;
      if (y >= PictureArea::ShirtHeight)
        color = parts[x * int32_t(PictureArea::Name::Count) / picture.width];
      else if (look.number > 0)
        color = Lerp(look.shirt, look.numberColor, NumberAt(look.number, {float(x) + 0.5f, float(y) + 0.5f}));
      for (const float part : {color.r, color.g, color.b, 1.0f})
        picture.pixels.push_back(uint8_t(base::Clamp01(part) * 255 + 0.5f));
    }
  return std::make_shared<platform::Texture>(std::move(picture), "Player " + std::to_string(look.number));
}

PlayerModel::PlayerModel(std::shared_ptr<platform::Mesh> mesh, const PlayerLook& look, platform::SceneNode* parent)
    : node(&platform::Scenes().Create("Player", parent)) {
  using namespace PlayerSkeleton;
  for (size_t i = 0; i < BoneCount; ++i) {
    const auto& bone = Bones[i];
    const Quaternion above = bone.parent < 0 ? Quaternion() : UprightRotation(Bones[size_t(bone.parent)]);
    bones[i] = &platform::Scenes().Create(std::string(bone.name), bone.parent < 0 ? node : bones[size_t(bone.parent)]);
    bones[i]->SetLocalPosition(LocalOffset(PlayerSkeleton::Bone(i)));
    bones[i]->SetLocalRotation(above.Inverse() * UprightRotation(bone));
  }
  auto material = std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Lit.shader"));
  material->SetMainTexture(MakePlayerPicture(look));
  auto& body = platform::Scenes().Create("Body", node).AddComponent<platform::MeshRenderer>(std::move(mesh), material);
  for (platform::SceneNode* bone : bones) body.boneNodes.emplace_back(bone);
}

void PlayerModel::Pose(std::span<const Quaternion> localRotations, Vector3 pelvis) {
  for (size_t i = 0; i < bones.size(); ++i) bones[i]->SetLocalRotation(localRotations[i]);
  bones[PlayerSkeleton::Hips]->SetLocalPosition(pelvis);
}

}  // namespace football
