#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "base/math/Color.h"
#include "platform/render/Material.h"

namespace ui {

class Control;
class DrawCall;

// The channels of a mesh.
enum class UiGeometryType : uint8_t {
  None = 0,
  Vertices = 1,
  Triangles = 2,
  UV = 4,
  UV2 = 8,
  UV3 = 16,
  UV4 = 32,
  Colors = 64,
  Tangents = 128,
  Default = 71,
  All = 255
};
constexpr UiGeometryType operator|(UiGeometryType a, UiGeometryType b) { return UiGeometryType(int(a) | int(b)); }
constexpr bool IsSet(UiGeometryType value, UiGeometryType any) { return (int(value) & int(any)) != 0; }

// The unit of what is drawn: the geometry that one control adds to a draw call. The batcher decides which draw call
// that is; the widget writes its mesh there, and later rewrites only what changed.
class IWidget {
 public:
  static constexpr int MaxDepth = 20;
  using SiblingPath = std::array<uint16_t, MaxDepth>;  // the sibling orders from the render sorting parent down

  virtual ~IWidget() = default;

  virtual base::Color Color() const = 0;
  virtual ui::Control* Control() const = 0;
  virtual UiGeometryType GeometryToUse() const = 0;
  virtual void SetGeometryToUse(UiGeometryType value) = 0;
  virtual ui::DrawCall* DrawCall() const = 0;  // none while it is in no draw call
  virtual void SetDrawCall(ui::DrawCall* value) = 0;
  virtual const std::shared_ptr<platform::Material>& Material() const = 0;
  virtual void SetMaterial(std::shared_ptr<platform::Material> value) = 0;

  // What it is sorted by, the most important first.
  virtual const SiblingPath* SiblingSortingOrder() const = 0;
  virtual int SortingOrder() const = 0;
  virtual int SubSortingOrder() const = 0;
  virtual int Depth() const = 0;
  virtual void SetDepth(int value) = 0;
  virtual int DepthToReserve() const = 0;  // further depths that it takes after its own

  virtual void Clear() = 0;  // belongs to no control from then on
  virtual void WriteToDrawCall() = 0;
  virtual void UpdateInDrawCall() = 0;
};

}  // namespace ui
