/*
 * Gathers the geometry of several widgets into one mesh with one material, shown by a scene node
 * of its own. Add gives a widget its index and lets it write its vertices; PushToGpu then hands
 * the result to the renderer. The list of widgets and the boxes of the covered area run in
 * parallel, so one index serves both. Vertices are meant for a node without a transform, which is
 * why a new render group or a rebuild resets the node's place.
 */
#include "ui/render/DrawCall.h"

#include "core/scene/PirrelHostraUtil.h"
#include "ui/tree/Control.h"

namespace ui {

// Just the sizes go back to zero; the buffers keep their memory for the next build.
void UiCombinedGeometry::Clear() {
  vertices.size = triangles.size = colors.size = tangents.size = 0;
  for (auto& channel : uvs) channel.size = 0;
}

// Returns where the new part begins. With 8 vertices and 12 indices present, a quad of 4 and 6
// gets {8, 12}, and the sizes become 12 and 18. The channels in use must not change between two
// calls, or they would no longer match the vertices.
GeometryOffset UiCombinedGeometry::Extend(int vertexCount, int indexCount) {
  const GeometryOffset at = {vertices.size, triangles.size};
  const auto extend = [](auto& list, int count) {
    list.MakeLargerThan(list.size + count);
    list.size += count;
  };
  extend(vertices, vertexCount);
  extend(triangles, indexCount);
  for (int i = 0; i < 4; ++i)
    if (IsSet(geometryToUse, UvChannel(i))) extend(uvs[size_t(i)], vertexCount);
  if (IsSet(geometryToUse, UiGeometryType::Colors)) extend(colors, vertexCount);
  if (IsSet(geometryToUse, UiGeometryType::Tangents)) extend(tangents, vertexCount);
  return at;
}

void UiCombinedGeometry::WriteTo(platform::Mesh& mesh) const {
  mesh.Clear();
  // A buffer may be longer than what is used, with old values behind it, so just the used part is
  // passed on.
  const auto used = [](const auto& list) { return std::span(list.buffer).first(size_t(list.size)); };
  mesh.SetVertices(used(vertices));
  for (int i = 0; i < 4; ++i)
    if (IsSet(geometryToUse, UvChannel(i))) mesh.SetUvs(i, used(uvs[size_t(i)]));
  if (IsSet(geometryToUse, UiGeometryType::Colors)) mesh.SetColors(used(colors));
  if (IsSet(geometryToUse, UiGeometryType::Tangents)) mesh.SetTangents(used(tangents));
  mesh.SetTriangles(used(triangles));
}

void CoveredArea::Clear() {
  Restart();
  clip.reset();
}

// Keeps the clip, unlike Clear, so boxes added by a rebuild are cut as before.
void CoveredArea::Restart() {
  boxes.clear();
  blocks.clear();
  whole = {};
}

void CoveredArea::Add(UiBounds box) {
  if (boxes.size() % BlockSize == 0) blocks.emplace_back();
  boxes.emplace_back();
  Replace(int(boxes.size()) - 1, box);
}

void CoveredArea::Replace(int index, UiBounds box) {
  if (clip) box = box.Intersection(*clip);
  UiBounds& block = blocks[size_t(index) / BlockSize];
  // Blocks and whole just grow here. A box that moves from 0..10 to 20..30 leaves its block at
  // 0..30: too large at worst, so a search that starts from them misses nothing.
  block = UiBounds::Union(block, box);
  whole = UiBounds::Union(whole, box);
  boxes[size_t(index)] = box;
}

void CoveredArea::Cut(const UiBounds& by) {
  // The clip is kept for boxes that are added or replaced later. A second cut leaves what both
  // have in common.
  clip = clip ? clip->Intersection(by) : by;
  whole = whole.Intersection(by);
  for (UiBounds& box : boxes) box = box.Intersection(by);
  for (UiBounds& block : blocks) block = block.Intersection(by);
}

DrawCall::DrawCall(platform::SceneNode* holder) {
  platform::SceneNode& created = core::PirrelHostraUtil::CreateUiSceneNode("DrawCall");
  if (holder) created.SetParent(holder, platform::SceneNode::Keep::Local);
  created.SetActive(false);
  node = &created;
  renderer = &created.AddComponent<platform::MeshRenderer>(mesh, nullptr);
}

DrawCall::~DrawCall() {
  if (node) node->Destroy();
}

// Switching off also gives back the material, the area and the depth; widgets and geometry are
// left to Clear.
void DrawCall::SetIsActive(bool value) {
  if (isActive == value) return;
  isActive = value;
  if (node) node->SetActive(value);
  if (value) return;
  SetMaterial(nullptr);
  area.Clear();
  depth = 0;
}

void DrawCall::SetMaterial(std::shared_ptr<platform::Material> value) {
  material = std::move(value);
  if (renderer) renderer->SetMaterial(material);
}

void DrawCall::SetRenderGroup(Control* value) {
  renderGroup = value;
  ResetPlace();
}

// A moved render group leaves its offset in the node. Geometry written anew already contains the
// move, so keeping the offset would apply it twice.
void DrawCall::ResetPlace() {
  if (!node || IsIdentityTransform()) return;
  node->SetLocalPosition({});
  node->SetLocalRotation({});
  node->SetLocalScale({1, 1, 1});
}

bool DrawCall::IsIdentityTransform() const {
  return !node || (node->LocalPosition() == base::Vector3() && node->LocalRotation() == base::Quaternion() &&
                   node->LocalScale() == base::Vector3{1, 1, 1});
}

// Leads from the holder's space into that of the node: with the node moved by 50, a point at 70
// becomes 20. It holds until the node moves again.
void DrawCall::PrepareToLocalSpace() {
  if (node)
    fromHolder = base::Matrix4::Transform(node->LocalPosition(), node->LocalRotation(), node->LocalScale()).Inverse();
}

void DrawCall::Add(IWidget& widget) {
  // Index and draw call are set before the widget writes, so that it can find its place from
  // there.
  widget.drawCallIndex = int(widgets.size());
  widgets.push_back(&widget);
  widget.SetDrawCall(this);
  area.Add(widget.GlobalBounds());
  widget.WriteToDrawCall();
}

void DrawCall::Remove(IWidget& widget) {
  // Leaves a gap, so the other widgets keep their indices. The vertices stay in the buffers until
  // Rebuild.
  widgets[size_t(widget.drawCallIndex)] = nullptr;
  widget.SetDrawCall(nullptr);
}

void DrawCall::Clear() {
  for (IWidget* widget : widgets)
    if (widget) widget->SetDrawCall(nullptr);
  widgets.clear();
  area.Clear();
  combinedGeometry.Clear();
  renderGroup = nullptr;
}

void DrawCall::Rebuild() {
  // Closes the gaps, so the loop below has to number the widgets afresh. If none is left, the
  // caller retires the draw call.
  std::erase(widgets, nullptr);
  combinedGeometry.Clear();
  area.Restart();
  if (widgets.empty()) return;
  ResetPlace();
  combinedGeometry.geometryToUse = widgets.front()->GeometryToUse();
  SetMaterial(widgets.front()->Material());
  for (size_t i = 0; i < widgets.size(); ++i) {
    widgets[i]->drawCallIndex = int(i);
    area.Add(widgets[i]->GlobalBounds());
    widgets[i]->WriteToDrawCall();
  }
}

void DrawCall::PushToGpu() {
  if (!renderer) return;
  const bool isEmpty = combinedGeometry.vertices.size == 0;
  renderer->SetEnabled(!isEmpty);
  // The old mesh stays as it is, unseen, because the renderer is off.
  if (isEmpty) return;
  combinedGeometry.WriteTo(*mesh);
  renderer->sortingOrder = depth;
}

}  // namespace ui
