#include "match/stadium/SceneParts.h"

#include "platform/Services.h"
#include "platform/render/Texture.h"
#include "platform/storage/Assets.h"

namespace match {
std::shared_ptr<platform::Material> SceneMaterial(const std::string& shader, const std::string& picture) {
  auto material = std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Match/" + shader + ".shader"));
  if (picture.empty()) return material;
  const auto texture = platform::Resources().Load<platform::Texture>("MatchScene/Stadium/" + picture);
  texture->wrapMode = platform::WrapMode::Repeat;
  material->SetMainTexture(texture);
  return material;
}

}  // namespace match
