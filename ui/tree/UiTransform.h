#pragma once

#include <vector>

#include "base/Event.h"
#include "ui/layout/UiBounds.h"
#include "ui/layout/UiQuaternion.h"

namespace ui {

class Control;

// Which global values are out of date.
enum class TransformFlags : uint8_t { None = 0, Position = 1, Rotation = 2, Scale = 4, All = 7 };

// The place of one node, relative to its parent: a rectangle that is scaled and turned about its pivot. Global values
// are worked out when they are asked for. A plain move shifts those of the whole subtree instead.
//
// The descendants of a render group keep their picture while the group moves, turns or grows: the renderer moves its
// draw calls, and the descendants don't count as changed. The renderer hears of the changes of controls through the
// infrastructure of their application.
class UiTransform {
 public:
  explicit UiTransform(Control* owner = nullptr) : owner(owner) {}
  UiTransform(const UiTransform&) = delete;
  UiTransform& operator=(const UiTransform&) = delete;
  ~UiTransform();

  Control* Owner() const { return owner; }  // none where it places something else than a control
  UiTransform* Parent() const { return parent; }
  void SetParent(UiTransform* value);
  const std::vector<UiTransform*>& Children() const { return children; }

  UiVector3 Position() const { return position; }  // of the top left corner, unscaled and unturned
  void SetPosition(UiVector3 value);
  void MoveTo(float x, float y) { MoveTo(x, y, position.z); }
  void MoveTo(float x, float y, float z);  // counts as a change even to the same place
  UiQuaternion Rotation() const { return rotation; }
  void SetRotation(UiQuaternion value);
  UiVector3 Scale() const { return scale; }
  void SetScale(UiVector3 value);
  UiVector3 Pivot() const { return pivot; }  // as parts of the size
  void SetPivot(UiVector3 value);
  UiSize Size() const { return size; }
  void SetSize(UiSize value);
  bool IsRenderGroup() const { return isRenderGroup; }
  void SetIsRenderGroup(bool value) { isRenderGroup = value; }

  UiVector3 GlobalPosition() const;
  UiQuaternion GlobalRotation() const;
  UiVector3 GlobalScale() const;
  UiVector3 GlobalPivotPosition() const { return ToWorldSpace(absolutePivot); }
  const UiBounds& GlobalAABB() const;  // the upright bounds of the turned rectangle

  UiVector3 ToWorldSpace(UiVector3 local) const;
  UiVector3 ToLocalSpace(UiVector3 world) const;
  // For many points in a row: the first call brings the global values up to date, the others rely on it.
  void PrepareOptimalSpaceTransform() const;
  UiVector3 ToWorldSpaceOptimal(UiVector3 local) const { return globalPosition + globalRotation * local * globalScale; }
  UiVector3 ToLocalSpaceOptimal(UiVector3 world) const;  // without scale it divides by 1

  // Changed since the renderer last drew it.
  bool IsChanged() const { return isChanged; }
  void SetIsChanged(bool value) { isChanged = value; }
  void ResetIsChanged() { isChanged = false; }
  void Invalidate(TransformFlags flags, bool invalidate);

  base::Event<> PositionChanged;  // it may have moved on the screen

 private:
  bool IsDirty(TransformFlags flag) const { return (int(dirty) & int(flag)) != 0; }
  void SetDirty(TransformFlags flags) const { dirty = TransformFlags(int(dirty) | int(flags)); }
  void ClearDirty(TransformFlags flags) const { dirty = TransformFlags(int(dirty) & ~int(flags)); }

  void RefreshGlobalPosition() const;
  void UpdateAbsolutePivot();
  void ShiftGlobals(UiVector3 difference);
  void InvalidatePositionOnly(UiVector3 oldGlobalPosition);
  void InvalidatePositionWithDiff(UiVector3 difference);
  void PassOnMove(UiVector3 difference);
  void InvalidateRotationOnly(UiQuaternion oldRotation, UiVector3 oldPivot);
  void InvalidateScaleOnly(UiVector3 oldScale, UiVector3 oldPivot);
  void InvalidateChildren(TransformFlags flags, bool invalidate);

  Control* owner;
  UiTransform* parent = nullptr;
  std::vector<UiTransform*> children;

  UiVector3 pivot, absolutePivot, position;
  UiQuaternion rotation;
  UiVector3 scale = {1, 1, 1};
  UiSize size;
  bool isRenderGroup = false;
  bool isChanged = true;

  mutable TransformFlags dirty = TransformFlags::All;
  mutable bool isAABBDirty = true;
  mutable UiVector3 globalPosition;
  mutable UiQuaternion globalRotation;
  mutable UiVector3 globalScale = {1, 1, 1};
  mutable UiBounds globalAABB;
};

}  // namespace ui
