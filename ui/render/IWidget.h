#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/math/Color.h"
#include "platform/render/Material.h"
#include "ui/layout/UiBounds.h"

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
constexpr UiGeometryType operator&(UiGeometryType a, UiGeometryType b) { return UiGeometryType(int(a) & int(b)); }
constexpr bool IsSet(UiGeometryType value, UiGeometryType any) { return (int(value) & int(any)) != 0; }

// What a widget does to the clipping of those drawn after it.
enum class ClippingRole : uint8_t { None, Begins, Closes };

// The unit of what is drawn: the geometry that one control adds to a draw call. The batcher decides which draw call
// that is; the widget writes its mesh there, and later rewrites only what changed.
class IWidget {
 public:
  IWidget() = default;
  IWidget(const IWidget&) = delete;
  IWidget& operator=(const IWidget&) = delete;
  virtual ~IWidget() = default;

  virtual base::Color Color() const = 0;
  virtual ui::Control* Control() const = 0;
  virtual UiGeometryType GeometryToUse() const = 0;
  virtual ui::DrawCall* DrawCall() const = 0;  // none while it is in no draw call
  virtual void SetDrawCall(ui::DrawCall* value) = 0;
  virtual const std::shared_ptr<platform::Material>& Material() const = 0;
  virtual void SetMaterial(std::shared_ptr<platform::Material> value) = 0;

  virtual int SortingOrder() const = 0;     // the place of its control in the tree's drawing order
  virtual int SubSortingOrder() const = 0;  // among the widgets at that place
  virtual int Depth() const = 0;            // the place in the drawing order that the batcher gave it
  virtual void SetDepth(int value) = 0;
  virtual int DepthToReserve() const { return 0; }  // further depths that it takes after its own

  virtual UiBounds GlobalBounds() const = 0;  // of what it draws, which may stick out of its control

  virtual ClippingRole Clipping() const { return ClippingRole::None; }
  virtual bool NeedsOwnDrawCall() const { return Clipping() != ClippingRole::None; }

  virtual void Clear() = 0;  // belongs to no control from then on
  virtual void WriteToDrawCall() = 0;
  virtual void UpdateInDrawCall() = 0;
  virtual bool HasMoved() const = 0;  // its vertices are to be rewritten

  std::string ToString() const;  // a line with all that it is sorted by, for developers

 private:
  friend class Batcher;
  friend class ui::DrawCall;
  // Where it stands in the lists of the batcher and in its draw call.
  int activeIndex = -1, sortedIndex = -1, waitingIndex = -1, drawCallIndex = -1;
};

}  // namespace ui
