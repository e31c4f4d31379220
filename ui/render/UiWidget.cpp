/*
 * Holds what a widget shows and writes its mesh into the combined geometry of a draw call. The
 * setters compare with the last value, collect in dirty what has to be rewritten and tell the
 * batcher once there is a draw call. WriteToDrawCall appends the mesh and remembers where, and
 * UpdateInDrawCall later rewrites only the dirty parts at that place, which holds only while the
 * lengths of the lists stay the same. Subclasses supply the lists through the virtual getters.
 */
#include "ui/render/UiWidget.h"

#include "base/math/Scalar.h"
#include "ui/render/Batcher.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Control.h"

namespace ui {
namespace {

// Transparent widgets keep their room in the mesh, out of sight, so that they can come back without a rebuild.
constexpr base::Vector3 OffscreenVector = {-1000, -1000, 0};

// Reads count values without a check, so the span has to hold at least that many.
template <class T, class From, class Convert>
void Write(OpenList<T>& list, int at, std::span<const From> values, int count, Convert convert) {
  for (int i = 0; i < count; ++i) list[at + i] = convert(values[size_t(i)]);
}

}  // namespace

void UiWidget::Init(Batcher& newBatcher, ui::Control& newControl) {
  batcher = &newBatcher;
  Init(newControl);
}

// Leaves the batcher as it was, since the setters use it only with a draw call. OnInit runs last,
// so that a subclass can replace the defaults.
void UiWidget::Init(ui::Control& newControl) {
  control = &newControl;
  drawCall = nullptr;
  material = nullptr;
  color = {1, 1, 1, 1};
  lastScale = control->Scale();
  size = {};
  geometryToUse = UiGeometryType::Default;
  dirty = UiGeometryType::All;
  OnInit();
}

// Drops the material without unlocking it, so whoever locked it has to unlock it before.
// SortingOrder and GlobalBounds need a control and can't be called until the next Init.
void UiWidget::Clear() {
  control = nullptr;
  drawCall = nullptr;
  material = nullptr;
  SetDepth(0);
}

int UiWidget::SortingOrder() const { return control->SortingOrder(); }

UiBounds UiWidget::GlobalBounds() const {
  const UiTransform& transform = control->Transform();
  const UiBounds drawn = DrawnBounds();
  // A widget that fills its control can use the box the transform already has. Otherwise the four
  // corners are taken to world space one by one, as a turned rectangle needs all of them for its
  // box.
  if (drawn == UiBounds::At({}, control->Size())) return transform.GlobalAABB();
  UiBoundsCalculator bounds;
  for (const float x : {drawn.Left(), drawn.Right()})
    for (const float y : {drawn.Top(), drawn.Bottom()}) bounds.Include(transform.ToWorldSpace({x, y, 0}));
  return bounds.ToUiBounds();
}

void UiWidget::SetColor(base::Color value) {
  // The comparison is with the last colour taken, not the last one offered, so small steps add up
  // until they count.
  if (Approximately(ToUiColor(color), ToUiColor(value))) return;
  // Going to or from transparency also moves the vertices, as WriteVertices puts transparent
  // widgets out of sight. From alpha 0 to 0.5 both are dirty, from 0.5 to 1 only the colours.
  const bool appears = (color.a == 0) != (value.a == 0);
  color = value;
  SetDirty(appears ? UiGeometryType::Colors | UiGeometryType::Vertices : UiGeometryType::Colors);
}

// The scale serves only to notice a change; the positions come from the control's transform.
void UiWidget::SetScale(UiVector3 value) {
  if (lastScale.Approximately(value)) return;
  lastScale = value;
  SetDirty(UiGeometryType::Vertices);
}

void UiWidget::SetSize(UiSize value) {
  if (size.Approximately(value)) return;
  size = value;
  SetDirty(UiGeometryType::Vertices);
  // Called last, so that the subclass finds the new size in place.
  OnSizeChanged();
}

void UiWidget::SetMaterial(std::shared_ptr<platform::Material> value) {
  if (material == value) return;
  material = std::move(value);
  if (!drawCall) return;
  // A draw call has one material for all its widgets. It can be swapped when this is the only one,
  // otherwise the batcher has to regroup them.
  if (drawCall->widgets.size() == 1)
    drawCall->SetMaterial(material);
  else
    batcher->BreakingInvalidate(*this);
}

void UiWidget::SetGeometryToUse(UiGeometryType value) {
  if (geometryToUse == value) return;
  geometryToUse = value;
  if (drawCall) batcher->BreakingInvalidate(*this);
}

void UiWidget::SetDirty(UiGeometryType type) {
  dirty = dirty | type;
  if (drawCall) batcher->Invalidate(*this);
}

void UiWidget::InvalidateDrawCall() {
  if (drawCall) batcher->Invalidate(*drawCall);
}

void UiWidget::WriteToDrawCall() {
  offset = WriteTo(*drawCall);
  dirty = UiGeometryType::None;
}

void UiWidget::UpdateInDrawCall() {
  if (drawCall && dirty != UiGeometryType::None) UpdateIn(*drawCall, offset, dirty);
  // Also without a draw call nothing is lost, because WriteToDrawCall writes everything.
  dirty = UiGeometryType::None;
}

// Leaves offset and dirty alone, so a repeated copy doesn't disturb the widget's own place.
GeometryOffset UiWidget::WriteTo(ui::DrawCall& target) {
  const GeometryOffset at = target.combinedGeometry.Extend(int(GetVertices().size()), int(GetTriangles().size()));
  UpdateIn(target, at, UiGeometryType::All);
  return at;
}

void UiWidget::UpdateIn(ui::DrawCall& target, GeometryOffset at, UiGeometryType what) {
  UiCombinedGeometry& geometry = target.combinedGeometry;
  const auto vertices = GetVertices();
  const int count = int(vertices.size());
  // Vertices and triangles come before the mask below, so they are written whatever geometryToUse
  // says.
  if (IsSet(what, UiGeometryType::Vertices))
    WriteVertices(target, std::span(geometry.vertices.buffer).subspan(size_t(at.vertices), size_t(count)), vertices);
  if (IsSet(what, UiGeometryType::Triangles)) {
    const auto triangles = GetTriangles();
    // Indices count from the widget's first vertex: index 2 of a widget that starts at vertex 100
    // becomes 102.
    Write(geometry.triangles, at.triangles, triangles, int(triangles.size()),
          [&](int32_t index) { return index + at.vertices; });
  }

  // What the draw call has and this widget doesn't, its material doesn't read either.
  what = what & geometryToUse & geometry.geometryToUse;
  // Each channel in use needs an entry per vertex. Only colours may be empty and then take the
  // widget's own.
  for (int i = 0; i < 4; ++i)
    if (IsSet(what, UvChannel(i)))
      Write(geometry.uvs[size_t(i)], at.vertices, GetUvChannel(i), count, [](UiVector2 uv) { return ToVector2(uv); });
  if (IsSet(what, UiGeometryType::Colors)) {
    const auto colors = GetColors();
    for (int i = 0; i < count; ++i) geometry.colors[at.vertices + i] = colors.empty() ? color : colors[size_t(i)];
  }
  if (IsSet(what, UiGeometryType::Tangents))
    Write(geometry.tangents, at.vertices, GetTangents(), count, [](base::Vector4 tangent) { return tangent; });
}

void UiWidget::WriteVertices(ui::DrawCall& target, std::span<base::Vector3> to,
                             std::span<const UiVector3> vertices) const {
  if (color.a <= 0) return std::fill(to.begin(), to.end(), OffscreenVector);
  const UiTransform& transform = control->Transform();
  // Has to come before the loop, which uses the transform it prepares.
  transform.PrepareOptimalSpaceTransform();
  for (size_t i = 0; i < to.size(); ++i) to[i] = ToVector3InvertedY(transform.ToWorldSpaceOptimal(vertices[i]));
  // A draw call with its own transform wants positions in its space, so they are converted once
  // more, after y is inverted.
  if (target.IsIdentityTransform()) return;
  target.PrepareToLocalSpace();
  for (base::Vector3& vertex : to) vertex = target.ToLocalSpace(vertex);
}

std::span<const UiVector2> UiWidget::GetUvChannel(int channel) {
  switch (channel) {
    case 0: return GetUvs();
    case 1: return GetUv2s();
    case 2: return GetUv3s();
    default: return GetUv4s();
  }
}

}  // namespace ui
