#pragma once

#include <memory>

namespace platform {

class Material;

// What cameras with ClearFlags::Skybox show behind everything; none shows their background colour.
// Its "_Rotation" turns it about the vertical axis, in degrees.
void SetSkyMaterial(std::shared_ptr<Material> material);
const std::shared_ptr<Material>& SkyMaterial();

}  // namespace platform
