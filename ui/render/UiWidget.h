#pragma once

#include <span>

#include "ui/layout/UiVector.h"
#include "ui/render/DrawCall.h"

namespace ui {

class Batcher;

// The base of widgets that write a mesh. Its positions lie in the control's own space, in pixels with y downwards.
//
// The bridge of the control hands in what the control shows now; the widget itself sees what that changes. Lists of a
// channel have an entry for each vertex, and their lengths stay the same between two writes: a widget whose length
// changes calls InvalidateDrawCall.
class UiWidget : public IWidget {
 public:
  void Init(Batcher& batcher, ui::Control& control);  // with default values; it keeps nothing of its last control
  void Init(ui::Control& control);                    // for one that goes into no draw call
  void Clear() override;

  ui::Control* Control() const override { return control; }
  base::Color Color() const override { return color; }
  void SetColor(base::Color value);
  void SetScale(UiVector3 value);  // of the control, in the world
  UiSize Size() const { return size; }
  void SetSize(UiSize value);
  const std::shared_ptr<platform::Material>& Material() const override { return material; }
  void SetMaterial(std::shared_ptr<platform::Material> value) override;
  UiGeometryType GeometryToUse() const override { return geometryToUse; }
  void SetGeometryToUse(UiGeometryType value);
  ui::DrawCall* DrawCall() const override { return drawCall; }
  void SetDrawCall(ui::DrawCall* value) override { drawCall = value; }

  int SortingOrder() const override;
  int SubSortingOrder() const override { return subSortingOrder; }
  void SetSubSortingOrder(int value) { subSortingOrder = value; }
  int Depth() const override { return depth; }
  void SetDepth(int value) override { depth = value; }
  UiBounds GlobalBounds() const override;

  UiGeometryType Dirty() const { return dirty; }  // what is to be rewritten
  void SetDirty(UiGeometryType type);
  bool HasMoved() const override { return IsSet(dirty, UiGeometryType::Vertices); }

  void WriteToDrawCall() override;
  void UpdateInDrawCall() override;
  GeometryOffset WriteTo(ui::DrawCall& target);  // also one that repeats this widget

 protected:
  virtual void OnInit() {}
  virtual void OnSizeChanged() {}
  void InvalidateDrawCall();

  virtual UiBounds DrawnBounds() const { return UiBounds::At({}, size); }  // in the control
  virtual std::span<const UiVector3> GetVertices() { return {}; }          // asked for first
  virtual std::span<const int32_t> GetTriangles() { return {}; }           // from its first vertex on
  virtual std::span<const base::Color> GetColors() { return {}; }          // none: its own colour everywhere
  virtual std::span<const UiVector2> GetUvs() { return {}; }
  virtual std::span<const UiVector2> GetUv2s() { return {}; }
  virtual std::span<const UiVector2> GetUv3s() { return {}; }
  virtual std::span<const UiVector2> GetUv4s() { return {}; }
  virtual std::span<const base::Vector4> GetTangents() { return {}; }

 private:
  void UpdateIn(ui::DrawCall& target, GeometryOffset at, UiGeometryType what);
  std::span<const UiVector2> GetUvChannel(int channel);
  void WriteVertices(ui::DrawCall& target, std::span<base::Vector3> to, std::span<const UiVector3> vertices) const;

  Batcher* batcher = nullptr;
  ui::Control* control = nullptr;
  ui::DrawCall* drawCall = nullptr;
  GeometryOffset offset;
  std::shared_ptr<platform::Material> material;
  base::Color color;
  UiVector3 lastScale;
  UiSize size;
  UiGeometryType geometryToUse = UiGeometryType::Default;
  UiGeometryType dirty = UiGeometryType::None;
  int subSortingOrder = 0;
  int depth = 0;
};

}  // namespace ui
