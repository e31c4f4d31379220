/*
 * Works out where nodes lie on the screen, as late as it can. Setters store a local value and mark
 * the global ones out of date; getters climb through the parents and cache what they find. A plain
 * move shifts cached values down to the next render group, below which nodes are just marked,
 * since the renderer moves their picture. Turning or scaling a group works in the same way. The
 * old global values have to be read before the new local one is stored. Const getters write the
 * caches too, so two threads can't read one tree at once.
 */
#include "ui/tree/UiTransform.h"

#include <algorithm>

#include "base/math/Scalar.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr float MinRenderGroupScale = 0.001f;  // smaller pictures can't be grown back from

// Each axis has to pass, and the sign plays no part: a mirrored {-1, 1, 1} can be scaled, a flat
// {1, 0, 1} can't. Serves for a scale that is about to be a divisor, and for the ratio that comes
// out.
bool CanScalePicture(UiVector3 scale) {
  const UiVector3 size = scale.Absolute();
  return size.x > MinRenderGroupScale && size.y > MinRenderGroupScale && size.z > MinRenderGroupScale;
}

UiVector3 Rotate(const UiQuaternion& rotation, UiVector3 point) {
  return rotation.IsIdentity() ? point : rotation * point;
}

// Does nothing for a node without a control, or a control without an application or
// infrastructure. The callbacks may dereference the owner because they run after this check.
template <class Notify>
void TellRenderer(Control* control, Notify notify) {
  if (!control || !control->App()) return;
  if (auto* infrastructure = control->App()->Infrastructure()) notify(*infrastructure);
}

}  // namespace

// The links are raw pointers in both directions and own nothing, so both ends are cut here.
// Children live on as roots.
UiTransform::~UiTransform() {
  if (parent) std::erase(parent->children, this);
  for (UiTransform* child : children) child->parent = nullptr;
}

void UiTransform::SetParent(UiTransform* value) {
  if (parent == value) return;
  if (parent) std::erase(parent->children, this);
  parent = value;
  if (!parent) return;
  parent->children.push_back(this);
  // Global values depend on the new parent, so the mark goes to every descendant, even those
  // marked already.
  Invalidate(TransformFlags::All, true);
}

void UiTransform::SetPosition(UiVector3 value) {
  if (!(position == value)) MoveTo(value.x, value.y, value.z);
}

void UiTransform::MoveTo(float x, float y, float z) {
  // The first layout of a tree: nobody has drawn it or asked where it lies, so everything below is out of date already.
  if (owner && !owner->IsInitialized() && IsDirty(TransformFlags::Position) && isChanged) {
    position = {x, y, z};
    return PositionChanged();
  }
  // Has to come before the assignment: a position that is out of date would otherwise be worked
  // out from the new value, and the difference would be zero.
  const UiVector3 old = GlobalPosition();
  position = {x, y, z};
  InvalidatePositionOnly(old);
}

void UiTransform::SetRotation(UiQuaternion value) {
  if (rotation == value) return;
  if (!isRenderGroup) {
    rotation = value;
    return Invalidate(TransformFlags::All, true);
  }
  const UiQuaternion oldRotation = GlobalRotation();
  const UiVector3 oldPivot = GlobalPivotPosition();
  rotation = value;
  InvalidateRotationOnly(oldRotation, oldPivot);
}

void UiTransform::SetScale(UiVector3 value) {
  if (scale == value) return;
  const UiVector3 oldScale = GlobalScale();
  // InvalidateScaleOnly divides by the old scale. A group that was next to nothing has no picture
  // to enlarge, so its subtree is drawn anew.
  if (!isRenderGroup || !CanScalePicture(oldScale)) {
    scale = value;
    return Invalidate(TransformFlags::All, true);
  }
  const UiVector3 oldPivot = GlobalPivotPosition();
  scale = value;
  InvalidateScaleOnly(oldScale, oldPivot);
}

void UiTransform::SetPivot(UiVector3 value) {
  if (pivot == value) return;
  pivot = value;
  // Comes before Invalidate, whose PositionChanged may lead a listener to ask for the global
  // position at once.
  UpdateAbsolutePivot();
  Invalidate(TransformFlags::All, true);
  PositionChanged();
}

void UiTransform::SetSize(UiSize value) {
  if (size.Approximately(value)) return;
  size = value;
  // The bounds depend on the size even where the position doesn't.
  isAABBDirty = true;
  if (pivot.IsZero()) return;  // the place doesn't depend on the size
  UpdateAbsolutePivot();
  Invalidate(TransformFlags::All, true);
}

// A pivot of 0.5 in a width of 200 lies at 100. Has to follow each change of pivot or size.
void UiTransform::UpdateAbsolutePivot() { absolutePivot = pivot * ToUiVector3(size); }

UiVector3 UiTransform::GlobalPosition() const {
  if (IsDirty(TransformFlags::Position)) RefreshGlobalPosition();
  return globalPosition;
}

void UiTransform::RefreshGlobalPosition() const {
  ClearDirty(TransformFlags::Position);
  // Keeps the pivot in place while the corner moves around it. With the pivot at 50, scale 2 and
  // no rotation, the corner lies at position + 50 - 100, so the rectangle grows by the same amount
  // on both sides.
  const UiVector3 local = position + absolutePivot - Rotate(rotation, scale * absolutePivot);
  // Brings all three global values of the parent up to date, and so those of all ancestors.
  // InvalidateChildren relies on this when it passes over a branch.
  globalPosition = parent ? parent->ToWorldSpace(local) : local;
}

UiQuaternion UiTransform::GlobalRotation() const {
  if (IsDirty(TransformFlags::Rotation)) {
    ClearDirty(TransformFlags::Rotation);
    globalRotation = parent ? parent->GlobalRotation() * rotation : rotation;
  }
  return globalRotation;
}

UiVector3 UiTransform::GlobalScale() const {
  if (IsDirty(TransformFlags::Scale)) {
    ClearDirty(TransformFlags::Scale);
    globalScale = parent ? parent->GlobalScale() * scale : scale;
  }
  return globalScale;
}

void UiTransform::PrepareOptimalSpaceTransform() const {
  GlobalPosition();
  GlobalRotation();
  GlobalScale();
}

UiVector3 UiTransform::ToWorldSpace(UiVector3 local) const {
  return GlobalPosition() + Rotate(GlobalRotation(), local) * GlobalScale();
}

UiVector3 UiTransform::ToLocalSpace(UiVector3 world) const {
  return Rotate(GlobalRotation().Inverse(), world - GlobalPosition()) / GlobalScale();
}

UiVector3 UiTransform::ToLocalSpaceOptimal(UiVector3 world) const {
  const auto divisor = [](float part) { return base::Approximately(part, 0) ? 1 : part; };
  const UiVector3 by = {divisor(globalScale.x), divisor(globalScale.y), divisor(globalScale.z)};
  return globalRotation.Inverse() * (world - globalPosition) / by;
}

const UiBounds& UiTransform::GlobalAABB() const {
  if (!isAABBDirty) return globalAABB;
  isAABBDirty = false;
  PrepareOptimalSpaceTransform();
  globalAABB = UiBounds::At(globalPosition, {});
  // Two opposite corners are enough for an upright rectangle; a turned one needs the other two as
  // well.
  globalAABB.AddPoint(ToWorldSpaceOptimal({size.width, size.height, 0}));
  if (!globalRotation.IsIdentity()) {
    globalAABB.AddPoint(ToWorldSpaceOptimal({size.width, 0, 0}));
    globalAABB.AddPoint(ToWorldSpaceOptimal({0, size.height, 0}));
  }
  return globalAABB;
}

void UiTransform::Invalidate(TransformFlags flags, bool invalidate) {
  isAABBDirty = true;
  SetDirty(flags);
  InvalidateChildren(flags, invalidate);
  // The renderer hears of a node once, until the flag is reset.
  if (invalidate && !isChanged) {
    isChanged = true;
    TellRenderer(owner, [this](Infrastructure& renderer) { renderer.Invalidate(*owner); });
  }
  // Each time, unlike the renderer: who follows this place, and looks at it, would otherwise stay where the frame's
  // first change led.
  if ((int(flags) & int(TransformFlags::Position)) != 0) PositionChanged();
}

// A place that nobody has asked for since its last change is out of date already, and so is all below it: looking at a
// place brings those above it up to date. So a long list that scrolls passes over its rows, but not through them.
void UiTransform::InvalidateChildren(TransformFlags flags, bool invalidate) {
  for (size_t i = 0; i < children.size(); ++i) {
    const UiTransform& child = *children[i];
    // All the flags have to be set already. With flags 7 and a child at 5, the rotation has been
    // asked for since, so the child is visited again.
    const bool isKnown = child.isAABBDirty && (int(child.dirty) & int(flags)) == int(flags);
    if (invalidate || !isKnown) children[i]->Invalidate(flags, invalidate);
  }
}

void UiTransform::ShiftGlobals(UiVector3 difference) { globalAABB.SetPosition3D(globalAABB.Position3D() + difference); }

void UiTransform::InvalidatePositionOnly(UiVector3 oldGlobalPosition) {
  SetDirty(TransformFlags::Position);
  const UiVector3 difference = GlobalPosition() - oldGlobalPosition;
  ShiftGlobals(difference);
  PassOnMove(difference);
}

// An ancestor moved without turning or growing: everything below it moves by the same difference.
void UiTransform::InvalidatePositionWithDiff(UiVector3 difference) {
  // A position that is out of date may be shifted too: its flag stays set, so it is worked out
  // anew when asked for.
  globalPosition = globalPosition + difference;
  ShiftGlobals(difference);
  PassOnMove(difference);
}

void UiTransform::PassOnMove(UiVector3 difference) {
  if (isRenderGroup) {
    TellRenderer(owner, [&](Infrastructure& renderer) { renderer.InvalidateGroupPosition(*owner, difference); });
    // Without `invalidate`, the descendants don't count as changed and keep their picture.
    InvalidateChildren(TransformFlags::Position, false);
  } else {
    isChanged = true;
    TellRenderer(owner, [this](Infrastructure& renderer) { renderer.Invalidate(*owner); });
    for (size_t i = 0; i < children.size(); ++i) children[i]->InvalidatePositionWithDiff(difference);
  }
  PositionChanged();
}

void UiTransform::InvalidateRotationOnly(UiQuaternion oldRotation, UiVector3 oldPivot) {
  SetDirty(TransformFlags::Rotation);
  // Turning about the pivot moves the corner, but the position isn't marked, so GlobalPosition()
  // would return the old one.
  RefreshGlobalPosition();
  isAABBDirty = true;
  const UiQuaternion change = GlobalRotation() * oldRotation.Inverse();
  TellRenderer(owner, [&](Infrastructure& renderer) { renderer.InvalidateGroupRotation(*owner, change, oldPivot); });
  InvalidateChildren(TransformFlags::All, false);
  PositionChanged();
}

void UiTransform::InvalidateScaleOnly(UiVector3 oldScale, UiVector3 oldPivot) {
  SetDirty(TransformFlags::Scale);
  RefreshGlobalPosition();
  isAABBDirty = true;
  // Going from 2 to 1 gives 0.5, which the renderer applies to the picture it has. From 1 to
  // 0.0005 is too small, and the subtree is drawn anew.
  const UiVector3 ratio = GlobalScale() / oldScale;
  if (!CanScalePicture(ratio)) return Invalidate(TransformFlags::All, true);
  TellRenderer(owner, [&](Infrastructure& renderer) { renderer.InvalidateGroupScale(*owner, ratio, oldPivot); });
  InvalidateChildren(TransformFlags::All, false);
  PositionChanged();
}

}  // namespace ui
