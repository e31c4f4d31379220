#pragma once

namespace platform {

// What a graphics device keeps for a texture or a mesh. It ends with its owner, on any thread, even after the device.
struct GpuResource {
  virtual ~GpuResource() = default;
};

}  // namespace platform
