#pragma once

#include <array>
#include <optional>
#include <vector>

#include "base/math/Vector.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneNode.h"
#include "ui/layout/UiBounds.h"
#include "ui/render/IWidget.h"
#include "ui/render/OpenList.h"

namespace ui {

// Where a widget's part begins.
struct GeometryOffset {
  int vertices = 0;
  int triangles = 0;
};

// The geometry of all widgets of a draw call. Every channel that is in use has an entry for each vertex.
struct UiCombinedGeometry {
  OpenList<base::Vector3> vertices;
  OpenList<int32_t> triangles;  // vertex indices, three for each triangle
  std::array<OpenList<base::Vector2>, 4> uvs;
  OpenList<base::Color> colors;
  OpenList<base::Vector4> tangents;
  UiGeometryType geometryToUse = UiGeometryType::Default;

  void Clear();
  GeometryOffset Extend(int vertexCount, int indexCount);  // makes room for a widget at the end
  void WriteTo(platform::Mesh& mesh) const;
};

constexpr UiGeometryType UvChannel(int channel) { return UiGeometryType(int(UiGeometryType::UV) << channel); }

// What a draw call covers: a box for each widget, in blocks, so that most are never looked at.
class CoveredArea {
 public:
  void Clear();
  void Restart();  // keeps what it is cut to
  void Add(UiBounds box);
  void Replace(int index, UiBounds box);  // covers the old place as well until it is cleared
  void Cut(const UiBounds& clip);         // also what comes later
  const UiBounds& Whole() const { return whole; }
  bool IsEmpty() const { return whole.IsEmpty(); }

  bool Intersects(const UiBounds& box) const {
    return Any(box, [](int) { return true; });
  }
  // Whether a box that intersects this one matches, by its index.
  template <class Match>
  bool Any(const UiBounds& box, Match match) const {
    if (boxes.empty() || !whole.Intersects(box)) return false;
    for (size_t block = 0; block < blocks.size(); ++block) {
      if (!blocks[block].Intersects(box)) continue;
      const size_t end = std::min(boxes.size(), (block + 1) * BlockSize);
      for (size_t i = block * BlockSize; i < end; ++i)
        if (boxes[i].Intersects(box) && match(int(i))) return true;
    }
    return false;
  }

 private:
  static constexpr size_t BlockSize = 16;

  UiBounds whole;
  std::vector<UiBounds> boxes, blocks;
  std::optional<UiBounds> clip;
};

// Widgets that are drawn at once: a mesh with one material at one place in the drawing order. Its scene node moves,
// turns and grows with the render group that it belongs to; the mesh stays as it is then.
class DrawCall {
 public:
  explicit DrawCall(platform::SceneNode* holder);
  ~DrawCall();
  DrawCall(const DrawCall&) = delete;
  DrawCall& operator=(const DrawCall&) = delete;

  bool IsActive() const { return isActive; }
  void SetIsActive(bool value);
  const std::shared_ptr<platform::Material>& Material() const { return material; }
  void SetMaterial(std::shared_ptr<platform::Material> value);
  Control* RenderGroup() const { return renderGroup; }
  void SetRenderGroup(Control* value);
  platform::SceneNode* SceneNode() const { return node.Get(); }

  void Add(IWidget& widget);     // and lets it write itself
  void Remove(IWidget& widget);  // the others need a Rebuild then
  void Clear();
  void Rebuild();  // from its widgets, at the place where they are now
  void PushToGpu();

  bool IsIdentityTransform() const;
  base::Vector3 ToLocalSpace(base::Vector3 position) const { return fromHolder.Point(position); }
  void PrepareToLocalSpace();  // before a row of calls of it

  std::vector<IWidget*> widgets;  // in drawing order
  UiCombinedGeometry combinedGeometry;
  CoveredArea area;  // in the UI's space; in a render group, where that was when the widgets were written
  int depth = 0;

 private:
  void ResetPlace();

  bool isActive = false;
  base::Handle<platform::SceneNode> node;
  base::Handle<platform::MeshRenderer> renderer;
  std::shared_ptr<platform::Mesh> mesh = std::make_shared<platform::Mesh>();
  std::shared_ptr<platform::Material> material;
  Control* renderGroup = nullptr;
  base::Matrix4 fromHolder;
};

}  // namespace ui
