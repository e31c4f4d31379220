/*
 * Keeps two caches, one of materials by texture, shader and stencil settings, one of clipped
 * copies by original and clip id. Materials from both are counted in one table by their address.
 * Getting a material doesn't count as using it: only Lock raises the count, and only an Unlock
 * that brings it to zero takes the material out of the caches and destroys it.
 */
#include "ui/render/MaterialProvider.h"

#include "base/Exception.h"
#include "platform/render/Texture.h"
#include "ui/render/ResourceResolver.h"

namespace ui {

using platform::Material;

std::shared_ptr<Material> MaterialProvider::Get(const std::string& texturePath, const std::string& shaderName,
                                                uint32_t clipId, StencilOp stencilOp,
                                                const std::vector<std::string_view>& keywords) {
  auto& material = materials[Key(texturePath, shaderName, clipId, stencilOp, keywords)];
  const auto texture = resources.Get<platform::Texture>(texturePath);
  // The path may stand for another texture by now, for instance after CacheResource. Then a new
  // material takes over the entry, while the old one lives on with its holders until their last
  // Unlock.
  if (material && !material->IsDestroyed() && material->MainTexture() == texture) return material;

  material = std::make_shared<Material>(resources.GetShader(shaderName));
  material->SetMainTexture(texture);
  if (texture) material->name = texture->name;
  material->SetFloat("_Stencil", float(clipId));
  material->SetInt("_StencilOp", int32_t(stencilOp));
  for (const std::string_view keyword : keywords) material->EnableKeyword(keyword);
  return material;
}

std::shared_ptr<Material> MaterialProvider::GetPirrelCopy(const std::shared_ptr<Material>& material, uint32_t clipId) {
  Copy& entry = copies[{material.get(), clipId}];
  if (entry.copy && !entry.copy->IsDestroyed()) return entry.copy;
  entry.original = material;
  // Changing the original instead would clip every other text that uses the same material.
  entry.copy = std::make_shared<Material>(*material);
  entry.copy->SetFloat("_StencilComp", 3);
  entry.copy->SetFloat("_Stencil", float(clipId));
  entry.copy->SetFloat("_PerspectiveFilter", 0);
  return entry.copy;
}

void MaterialProvider::Unlock(const std::shared_ptr<Material>& material) {
  const auto count = users.find(material.get());
  if (count == users.end()) throw base::Exception("Material to unlock not found.");
  // With two locks, the first Unlock leaves 1 and returns; the second reaches 0 and goes on.
  if (--count->second > 0) return;
  users.erase(count);
  std::erase_if(materials, [&](const auto& each) { return each.second == material; });
  std::erase_if(copies, [&](const auto& each) { return each.second.copy == material; });
  material->Destroy();
}

void MaterialProvider::Clear() {
  for (const auto& [key, material] : materials) material->Destroy();
  for (const auto& [key, entry] : copies) entry.copy->Destroy();
  materials.clear();
  copies.clear();
  // Locks don't outlast this: an Unlock for a material that was locked before finds no count and
  // throws.
  users.clear();
}

}  // namespace ui
