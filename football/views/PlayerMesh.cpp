#include "base/math/Matrix.h"
#include "football/views/PlayerModel.h"
#include "football/views/PlayerPicture.h"
#include "platform/render/Mesh.h"

namespace football {
namespace {

using namespace PlayerSkeleton;
using platform::BoneWeights;

constexpr int Segments = 14;

// A cross-section of a part of the body while he stands upright. Sections of feet stand upright themselves.
struct Section {
  Vector3 centre;
  float halfWidth;
  float halfDepth;
  int32_t bone;
  int32_t otherBone = 0;
  float otherWeight = 0;
};

class Builder {
 public:
  // A skin over the sections, in one colour or around the shirt's picture. They go upwards, or forwards.
  void Cover(std::span<const Section> sections, PictureArea area, bool standing = false) {
    const auto first = int32_t(vertices.size());
    const float length = (sections.back().centre - sections.front().centre).Length();
    for (const Section& section : sections)
      for (int i = 0; i <= Segments; ++i) {
        const float turn = float(i) / Segments;  // from the front over his left side
        const float angle = turn * 2 * base::Pi;
        const float x = -std::sin(angle) * section.halfWidth, z = std::cos(angle) * section.halfDepth;
        vertices.push_back(section.centre + (standing ? Vector3{x, z, 0} : Vector3{x, 0, z}));
        uvs.push_back(area.At(turn, (section.centre - sections.front().centre).Length() / length));
        weights.push_back({.bones = {uint8_t(section.bone), uint8_t(section.otherBone)},
                           .weights = {1 - section.otherWeight, section.otherWeight}});
      }
    const int32_t row = Segments + 1;
    const auto rows = int32_t(sections.size());
    for (int32_t ring = 0; ring + 1 < rows; ++ring)
      for (int32_t i = 0; i < Segments; ++i) {
        const int32_t at = first + ring * row + i;
        triangles.insert(triangles.end(), {at, at + row, at + 1, at + 1, at + row, at + row + 1});
      }
    for (int32_t ring = 0; ring < rows; ++ring)
      for (int32_t i = 0; i < row; ++i) {
        const auto at = [&](int32_t r, int32_t segment) {
          return vertices[size_t(first + std::clamp(r, 0, rows - 1) * row + (segment + Segments) % Segments)];
        };
        const Vector3 around = at(ring, i + 1) - at(ring, i - 1), along = at(ring + 1, i) - at(ring - 1, i);
        normals.push_back((standing ? Cross(around, along) : Cross(along, around)).Normalized());
      }
  }

  std::shared_ptr<platform::Mesh> Build() const {
    std::vector<base::Matrix4> bindPoses;
    std::array<Vector3, BoneCount> places;
    for (size_t i = 0; i < BoneCount; ++i) {
      const auto& bone = Bones[i];
      places[i] = bone.offset + (bone.parent < 0 ? Vector3() : places[size_t(bone.parent)]);
      bindPoses.push_back(base::Matrix4::Transform(places[i], UprightRotation(bone)).Inverse());
    }
    auto mesh = std::make_shared<platform::Mesh>();
    mesh->name = "Player";
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetUvs(0, uvs);
    mesh->SetTriangles(triangles);
    mesh->SetBones(weights, bindPoses);
    return mesh;
  }

 private:
  std::vector<Vector3> vertices;
  std::vector<Vector3> normals;
  std::vector<base::Vector2> uvs;
  std::vector<BoneWeights> weights;
  std::vector<int32_t> triangles;
};

constexpr auto Trunk = std::to_array<Section>({{{0, 0.87f, 0}, 0.15f, 0.1f, Hips},
                                               {{0, 0.865f, 0}, 0.186f, 0.142f, Hips},
                                               {{0, 0.96f, 0}, 0.172f, 0.13f, Hips},
                                               {{0, 1.06f, 0}, 0.154f, 0.114f, Hips, Spine, 0.6f},
                                               {{0, 1.17f, 0}, 0.156f, 0.111f, Spine, Spine1, 0.5f},
                                               {{0, 1.27f, 0}, 0.172f, 0.12f, Spine1, Spine2, 0.5f},
                                               {{0, 1.36f, 0}, 0.184f, 0.124f, Spine2},
                                               {{0, 1.425f, 0}, 0.183f, 0.114f, Spine2},
                                               {{0, 1.465f, -0.005f}, 0.15f, 0.095f, Spine2},
                                               {{0, 1.493f, -0.008f}, 0.1f, 0.078f, Spine2},
                                               {{0, 1.51f, -0.008f}, 0.064f, 0.064f, Spine2, Neck, 0.4f}});
constexpr auto NeckPart = std::to_array<Section>({{{0, 1.46f, -0.005f}, 0.058f, 0.058f, Spine2},
                                                  {{0, 1.53f, -0.002f}, 0.055f, 0.056f, Neck},
                                                  {{0, 1.6f, 0.005f}, 0.054f, 0.058f, Neck1, Head, 0.7f}});
constexpr auto Face = std::to_array<Section>({{{0, 1.572f, 0.035f}, 0.001f, 0.001f, Head},
                                              {{0, 1.575f, 0.035f}, 0.03f, 0.04f, Head},
                                              {{0, 1.595f, 0.022f}, 0.052f, 0.07f, Head},
                                              {{0, 1.63f, 0.014f}, 0.067f, 0.086f, Head},
                                              {{0, 1.68f, 0.01f}, 0.075f, 0.094f, Head},
                                              {{0, 1.73f, 0.006f}, 0.074f, 0.093f, Head},
                                              {{0, 1.77f, 0.002f}, 0.058f, 0.074f, Head},
                                              {{0, 1.795f, 0}, 0.001f, 0.001f, Head}});
constexpr auto HairPart = std::to_array<Section>({{{0, 1.625f, -0.03f}, 0.05f, 0.05f, Head},
                                                  {{0, 1.66f, -0.022f}, 0.074f, 0.075f, Head},
                                                  {{0, 1.71f, -0.012f}, 0.08f, 0.09f, Head},
                                                  {{0, 1.745f, -0.004f}, 0.077f, 0.094f, Head},
                                                  {{0, 1.78f, -0.002f}, 0.06f, 0.078f, Head},
                                                  {{0, 1.805f, -0.004f}, 0.03f, 0.042f, Head},
                                                  {{0, 1.812f, -0.004f}, 0.001f, 0.001f, Head}});
constexpr auto Nose = std::to_array<Section>({{{0, 1.645f, 0.1f}, 0.001f, 0.001f, Head},
                                              {{0, 1.65f, 0.102f}, 0.014f, 0.018f, Head},
                                              {{0, 1.69f, 0.096f}, 0.007f, 0.009f, Head},
                                              {{0, 1.7f, 0.094f}, 0.001f, 0.001f, Head}});

// Of the right side.
constexpr auto Eye = std::to_array<Section>({{{0.03f, 1.686f, 0.09f}, 0.001f, 0.001f, Head},
                                             {{0.03f, 1.69f, 0.091f}, 0.011f, 0.006f, Head},
                                             {{0.03f, 1.696f, 0.091f}, 0.011f, 0.006f, Head},
                                             {{0.03f, 1.7f, 0.09f}, 0.001f, 0.001f, Head}});
constexpr auto Sleeve = std::to_array<Section>({{{0.2f, 1.262f, 0}, 0.056f, 0.06f, RightArm},
                                                {{0.196f, 1.33f, 0}, 0.056f, 0.06f, RightArm},
                                                {{0.188f, 1.4f, 0}, 0.058f, 0.064f, RightArm, RightShoulder, 0.15f},
                                                {{0.172f, 1.45f, 0}, 0.052f, 0.06f, RightArm, RightShoulder, 0.5f},
                                                {{0.15f, 1.478f, 0}, 0.03f, 0.04f, RightShoulder, Spine2, 0.4f},
                                                {{0.14f, 1.482f, 0}, 0.001f, 0.001f, RightShoulder, Spine2, 0.5f}});
constexpr auto ArmPart =
    std::to_array<Section>({{{0.185f, 0.885f, 0}, 0.024f, 0.029f, RightForeArm, RightHand, 0.5f},
                            {{0.185f, 0.95f, 0}, 0.027f, 0.032f, RightForeArm},
                            {{0.185f, 1.06f, 0.002f}, 0.038f, 0.042f, RightForeArm},
                            {{0.185f, 1.12f, 0}, 0.037f, 0.041f, RightForeArm, RightArm, 0.25f},
                            {{0.185f, 1.15f, -0.003f}, 0.036f, 0.04f, RightForeArm, RightArm, 0.5f},
                            {{0.185f, 1.18f, 0}, 0.038f, 0.041f, RightArm, RightForeArm, 0.25f},
                            {{0.187f, 1.25f, 0.003f}, 0.044f, 0.047f, RightArm},
                            {{0.189f, 1.34f, 0}, 0.046f, 0.05f, RightArm}});
constexpr auto Hand = std::to_array<Section>({{{0.183f, 0.715f, 0.01f}, 0.001f, 0.001f, RightHand},
                                              {{0.183f, 0.722f, 0.01f}, 0.013f, 0.03f, RightHand},
                                              {{0.184f, 0.77f, 0.008f}, 0.016f, 0.042f, RightHand},
                                              {{0.185f, 0.82f, 0.006f}, 0.019f, 0.045f, RightHand},
                                              {{0.185f, 0.865f, 0.002f}, 0.021f, 0.032f, RightHand},
                                              {{0.185f, 0.9f, 0}, 0.024f, 0.029f, RightForeArm, RightHand, 0.5f}});
constexpr auto ShortsLeg = std::to_array<Section>({{{0.1f, 0.6f, 0}, 0.09f, 0.105f, RightUpLeg},
                                                   {{0.098f, 0.7f, 0}, 0.092f, 0.107f, RightUpLeg},
                                                   {{0.09f, 0.8f, -0.002f}, 0.092f, 0.11f, RightUpLeg, Hips, 0.12f},
                                                   {{0.08f, 0.87f, -0.004f}, 0.085f, 0.106f, RightUpLeg, Hips, 0.5f},
                                                   {{0.068f, 0.92f, -0.002f}, 0.074f, 0.088f, Hips},
                                                   {{0.06f, 0.97f, 0}, 0.05f, 0.06f, Hips}});
constexpr auto Leg = std::to_array<Section>({{{0.095f, 0.42f, -0.003f}, 0.05f, 0.052f, RightLeg},
                                             {{0.095f, 0.465f, 0.002f}, 0.05f, 0.055f, RightLeg, RightUpLeg, 0.25f},
                                             {{0.095f, 0.5f, 0.007f}, 0.052f, 0.057f, RightLeg, RightUpLeg, 0.5f},
                                             {{0.095f, 0.54f, 0.005f}, 0.055f, 0.06f, RightUpLeg, RightLeg, 0.2f},
                                             {{0.097f, 0.62f, 0.003f}, 0.067f, 0.073f, RightUpLeg},
                                             {{0.098f, 0.72f, 0}, 0.077f, 0.084f, RightUpLeg}});
constexpr auto Sock = std::to_array<Section>({{{0.095f, 0.075f, -0.004f}, 0.034f, 0.04f, RightFoot, RightLeg, 0.5f},
                                              {{0.095f, 0.13f, -0.005f}, 0.035f, 0.039f, RightLeg},
                                              {{0.095f, 0.22f, -0.01f}, 0.044f, 0.048f, RightLeg},
                                              {{0.095f, 0.32f, -0.015f}, 0.055f, 0.06f, RightLeg},
                                              {{0.095f, 0.4f, -0.008f}, 0.053f, 0.056f, RightLeg},
                                              {{0.095f, 0.445f, -0.002f}, 0.054f, 0.057f, RightLeg},
                                              {{0.095f, 0.45f, -0.002f}, 0.048f, 0.05f, RightLeg}});
constexpr auto Boot = std::to_array<Section>({{{0.095f, 0.04f, -0.072f}, 0.001f, 0.001f, RightFoot},
                                              {{0.095f, 0.045f, -0.066f}, 0.024f, 0.034f, RightFoot},
                                              {{0.095f, 0.055f, -0.035f}, 0.036f, 0.054f, RightFoot},
                                              {{0.095f, 0.055f, 0.01f}, 0.038f, 0.055f, RightFoot},
                                              {{0.096f, 0.043f, 0.06f}, 0.042f, 0.043f, RightFoot},
                                              {{0.098f, 0.034f, 0.115f}, 0.047f, 0.034f, RightFoot, RightToeBase, 0.4f},
                                              {{0.097f, 0.029f, 0.165f}, 0.042f, 0.028f, RightToeBase},
                                              {{0.094f, 0.025f, 0.2f}, 0.026f, 0.02f, RightToeBase},
                                              {{0.093f, 0.023f, 0.21f}, 0.001f, 0.001f, RightToeBase}});

int32_t MirrorBone(int32_t bone) {
  const std::string_view name = Bones[size_t(bone)].name;
  if (!name.starts_with("Right")) return bone;
  const std::string left = "Left" + std::string(name.substr(5));
  return int32_t(std::ranges::find(Bones, left, &BoneDescription::name) - Bones.begin());
}

void CoverBothSides(Builder& builder, std::span<const Section> right, PictureArea area, bool standing = false) {
  builder.Cover(right, area, standing);
  std::vector<Section> left(right.begin(), right.end());
  for (Section& section : left) {
    section.centre.x = -section.centre.x;
    section.bone = MirrorBone(section.bone);
    section.otherBone = MirrorBone(section.otherBone);
  }
  builder.Cover(left, area, standing);
}

}  // namespace

std::shared_ptr<platform::Mesh> MakePlayerMesh() {
  using enum PictureArea::Name;
  Builder builder;
  builder.Cover(Trunk, Shirt);
  builder.Cover(NeckPart, Skin);
  builder.Cover(Face, Skin);
  builder.Cover(Nose, Skin);
  builder.Cover(HairPart, Hair);
  CoverBothSides(builder, Eye, Hair);
  CoverBothSides(builder, Sleeve, Sleeves);
  CoverBothSides(builder, ArmPart, Skin);
  CoverBothSides(builder, Hand, Hands);
  CoverBothSides(builder, ShortsLeg, Shorts);
  CoverBothSides(builder, Leg, Skin);
  CoverBothSides(builder, Sock, Socks);
  CoverBothSides(builder, Boot, Boots, true);
  return builder.Build();
}

}  // namespace football
