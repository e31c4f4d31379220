#pragma once

#include <map>
#include <memory>
#include <string>
#include <tuple>
#include <unordered_map>
#include <vector>

#include "platform/render/Material.h"

namespace ui {

class ResourceResolver;

enum class StencilOp : int32_t { Keep = 0, Increment = 3, Decrement = 4 };

// Gives all widgets that look alike the same material, so that they can share draw calls. Users lock the materials that
// they got and unlock them again; the last one's unlocking ends the material.
class MaterialProvider {
 public:
  explicit MaterialProvider(ResourceResolver& resources) : resources(resources) {}
  ~MaterialProvider() { Clear(); }

  // Draws only where the stencil has the value `clipId`.
  std::shared_ptr<platform::Material> Get(const std::string& texturePath, const std::string& shaderName,
                                          uint32_t clipId, StencilOp stencilOp,
                                          const std::vector<std::string_view>& keywords = {});
  // A copy of a font's material that draws only there.
  std::shared_ptr<platform::Material> GetPirrelCopy(const std::shared_ptr<platform::Material>& material,
                                                    uint32_t clipId);

  void Lock(const std::shared_ptr<platform::Material>& material) { ++users[material.get()]; }
  void Unlock(const std::shared_ptr<platform::Material>& material);  // throws when nobody locked it
  void Clear();
  size_t Count() const { return materials.size() + copies.size(); }

 private:
  using Key = std::tuple<std::string, std::string, uint32_t, StencilOp, std::vector<std::string_view>>;
  struct Copy {
    std::shared_ptr<platform::Material> original, copy;  // holds the original, so that its address stays its own
  };

  ResourceResolver& resources;
  std::map<Key, std::shared_ptr<platform::Material>> materials;
  std::map<std::pair<const platform::Material*, uint32_t>, Copy> copies;
  std::unordered_map<const platform::Material*, int> users;
};

}  // namespace ui
