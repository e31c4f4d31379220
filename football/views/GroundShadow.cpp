#include "football/views/GroundShadow.h"

#include "platform/scene/Scenes.h"

namespace football {
namespace {

const platform::PropertyId Darkness = "match_Shadow";  // how dark they are, and how many

}  // namespace

void GroundShadow::Set(int32_t count, float darkness) {
  platform::SetGlobalVector(Darkness, {darkness, float(count), 0, 0});
}

int32_t GroundShadow::Count() { return int32_t(platform::GlobalVector(Darkness).y); }

void GroundShadow::Add(platform::SceneNode& node, std::shared_ptr<platform::Mesh> shape,
                       std::vector<base::Handle<platform::SceneNode>> bones) {
  if (Count() == 0) return;
  auto material = std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Match/Shadow.shader"));
  auto& shadow = platform::Scenes()
                     .Create("Shadow", &node)
                     .AddComponent<platform::MeshRenderer>(std::move(shape), std::move(material));
  shadow.boneNodes = std::move(bones);
  shadow.sortingOrder = SortingOrder;
}

}  // namespace football
