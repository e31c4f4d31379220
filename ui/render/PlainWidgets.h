#pragma once

#include <array>

#include "ui/render/GeometryParts.h"
#include "ui/render/UiWidget.h"

namespace platform {
class SceneNode;
}

namespace ui {

// Has no picture, only a place in the drawing order.
class EmptyWidget : public UiWidget {
 public:
  bool NeedsOwnDrawCall() const override { return true; }
};

// A rectangle of the control's size, without texture.
class BlankQuadWidget : public UiWidget {
 protected:
  void OnInit() override { SetGeometryToUse(UiGeometryType::Vertices); }
  std::span<const UiVector3> GetVertices() override {
    for (size_t i = 0; i < vertices.size(); ++i) vertices[i] = GeometryParts::VerticesSprite[i] * ToUiVector3(Size());
    return vertices;
  }
  std::span<const int32_t> GetTriangles() override { return GeometryParts::TrianglesSprite; }

 private:
  std::array<UiVector3, 4> vertices;
};

// Raises the stencil inside a control, so that its descendants show only there.
class BeginClippingWidget : public BlankQuadWidget {
 public:
  int SubSortingOrder() const override { return 1 << 16; }  // behind what the control itself shows
  ClippingRole Clipping() const override { return ClippingRole::Begins; }
};

// Lowers the stencil again, after the last descendant. It repeats the shape of the widget that raised it.
class CloseClippingWidget : public IWidget {
 public:
  void Init(Batcher& batcher, UiWidget& opening);
  void SetDirty();  // the shape changed

  base::Color Color() const override { return actualWidget->Color(); }
  ui::Control* Control() const override { return actualWidget ? actualWidget->Control() : nullptr; }
  UiGeometryType GeometryToUse() const override { return actualWidget->GeometryToUse(); }
  ui::DrawCall* DrawCall() const override { return drawCall; }
  void SetDrawCall(ui::DrawCall* value) override { drawCall = value; }
  const std::shared_ptr<platform::Material>& Material() const override { return material; }
  void SetMaterial(std::shared_ptr<platform::Material> value) override;

  int SortingOrder() const override;     // that of the last descendant
  int SubSortingOrder() const override;  // of several that close there, the inner one comes first
  int Depth() const override { return depth; }
  void SetDepth(int value) override { depth = value; }
  UiBounds GlobalBounds() const override { return actualWidget->GlobalBounds(); }
  ClippingRole Clipping() const override { return ClippingRole::Closes; }

  void Clear() override;
  void WriteToDrawCall() override;
  void UpdateInDrawCall() override;
  bool HasMoved() const override { return isDirty; }

 private:
  Batcher* batcher = nullptr;
  UiWidget* actualWidget = nullptr;
  ui::DrawCall* drawCall = nullptr;
  std::shared_ptr<platform::Material> material;
  bool isDirty = false;
  int depth = 0;
};

// Gives the renderers of 3D objects their places among the widgets, in the order that they had among themselves.
class Control3DWidget : public EmptyWidget {
 public:
  platform::SceneNode* Instance() const { return instance.Get(); }
  void SetInstance(platform::SceneNode* value) {
    instance = value;
    isNew = true;
  }

  void Clear() override;
  int DepthToReserve() const override;
  void SetDepth(int value) override;

 private:
  base::Handle<platform::SceneNode> instance;
  bool isNew = false;  // its renderers have no places yet
};

}  // namespace ui
