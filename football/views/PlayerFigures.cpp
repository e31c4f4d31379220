#include "football/views/PlayerFigures.h"

#include "base/Exception.h"
#include "football/animation/PlayerSkeleton.h"
#include "football/views/FigureFile.h"
#include "platform/Services.h"
#include "platform/storage/Assets.h"

namespace football {
namespace {

using platform::BoneWeights;

std::vector<base::Matrix4> BindPoses() {
  using namespace PlayerSkeleton;
  std::vector<base::Matrix4> poses;
  std::array<Vector3, BoneCount> places;
  for (size_t i = 0; i < BoneCount; ++i) {
    const auto& bone = Bones[i];
    places[i] = bone.offset + (bone.parent < 0 ? Vector3() : places[size_t(bone.parent)]);
    poses.push_back(base::Matrix4::Transform(places[i], UprightRotation(bone)).Inverse());
  }
  return poses;
}

class FigureMesh {
 public:
  // `number` stands in the second texture coordinates in place of the face.
  void Add(const FigurePart& part, std::optional<int32_t> number = {}) {
    const auto first = int32_t(positions.size());
    for (const FigurePart::Vertex& vertex : part.vertices) {
      positions.push_back(vertex.position);
      normals.push_back(vertex.normal);
      uvs.push_back(vertex.uv);
      faces.push_back(number ? Vector2{float(*number), 0} : vertex.face);
      matter.push_back(vertex.matter);
      colors.push_back(vertex.color);
      weights.push_back({vertex.bones, vertex.weights});
    }
    for (const int32_t vertex : part.triangles) triangles.push_back(first + vertex);
  }

  std::shared_ptr<platform::Mesh> Build(std::string name) const {
    auto mesh = std::make_shared<platform::Mesh>();
    mesh->name = std::move(name);
    mesh->SetVertices(positions);
    mesh->SetNormals(normals);
    mesh->SetUvs(0, uvs);
    mesh->SetUvs(1, faces);
    mesh->SetTangents(matter);
    mesh->SetColors(colors);
    mesh->SetTriangles(triangles);
    mesh->SetBones(weights, BindPoses());
    return mesh;
  }

 private:
  std::vector<Vector3> positions, normals;
  std::vector<Vector2> uvs, faces;
  std::vector<Vector4> matter;
  std::vector<base::Color> colors;
  std::vector<BoneWeights> weights;
  std::vector<int32_t> triangles;
};

const FigurePart& PartOf(const std::vector<FigurePart>& parts, const std::string& name) {
  const auto found = std::ranges::find(parts, name, &FigurePart::name);
  if (found == parts.end()) throw base::ArgumentException("There is no figure part " + name);
  return *found;
}

}  // namespace

std::shared_ptr<const PlayerFigures> PlayerFigures::Shipped() {
  static std::weak_ptr<const PlayerFigures> held;
  if (auto figures = held.lock()) return figures;

  auto figures = std::make_shared<PlayerFigures>();
  figures->parts = ReadFigures(platform::Resources().LoadBytes("MatchScene/Figures/Player.figures"));
  FigureMesh shadows;
  for (size_t i = 0; i < figures->shadows.size(); ++i) {
    shadows.Add(PartOf(figures->parts, "Shadow"), int32_t(i));
    figures->shadows[i] = shadows.Build("Shadow");
  }
  held = figures;
  return figures;
}

std::shared_ptr<platform::Mesh> PlayerFigures::Join(const char* body, const char* hair,
                                                    const std::string& hairStyle) const {
  auto& known = joined[hair + hairStyle];
  if (known) return known;
  FigureMesh mesh;
  mesh.Add(PartOf(parts, body));
  if (!hairStyle.empty()) mesh.Add(PartOf(parts, hair + hairStyle));
  return known = mesh.Build("Body");
}

const std::shared_ptr<platform::Mesh>& PlayerFigures::Shadow(int32_t count) const {
  return shadows.at(size_t(count) - 1);
}

}  // namespace football
