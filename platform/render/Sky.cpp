#include "platform/render/Sky.h"

#include "platform/render/Material.h"

namespace platform {
namespace {

std::shared_ptr<Material>& Held() {
  static std::shared_ptr<Material> material;
  return material;
}

}  // namespace

void SetSkyMaterial(std::shared_ptr<Material> material) { Held() = std::move(material); }
const std::shared_ptr<Material>& SkyMaterial() { return Held(); }

}  // namespace platform
