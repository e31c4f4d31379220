#include "base/math/Scalar.h"
#include "ui/layout/FullScreenLayout.h"
#include "ui/layout/OldSizes.h"
#include "ui/layout/ScratchItems.h"
#include "ui/tree/Application.h"
#include "ui/tree/LayoutingManager.h"

// Size, place and layout of a control.
namespace ui {
namespace {

using base::Approximately;

Offsets InPixels(const UiDimensionOffsets& offsets) {
  return {offsets.top.Pixels(), offsets.right.Pixels(), offsets.bottom.Pixels(), offsets.left.Pixels()};
}

// Children are measured where they lie, which depends on the size: less than this is rounding, and would never end.
constexpr float SmallestAutoChange = 0.001f;

// The control that is placing its children. The sizes that it gives them are no news to it.
const Control* placing = nullptr;

class Placing {
 public:
  explicit Placing(const Control& control) {
    placing = &control;
    wasOldSizeUsed = false;
  }
  ~Placing() { placing = nullptr; }
  Placing(const Placing&) = delete;
  Placing& operator=(const Placing&) = delete;
};

float AutoSide(const UiDimension& side, float content) {
  return IsAuto(side) && std::abs(content - side.Pixels()) > SmallestAutoChange ? content : side.Pixels();
}

UiDimension NotNegative(const UiDimension& size) { return size.OriginalValue() < 0 ? size.WithOriginalValue(0) : size; }

}  // namespace

void Control::SetWidth(const UiDimension& value) {
  const UiDimension wanted = NotNegative(value);
  if (width.Approximately(wanted)) return;
  isLayoutingDone = false;
  width = wanted.ClearCachedData();
  RepositionSiblings();
}

void Control::SetHeight(const UiDimension& value) {
  const UiDimension wanted = NotNegative(value);
  if (height.Approximately(wanted)) return;
  isLayoutingDone = false;
  height = wanted.ClearCachedData();
  RepositionSiblings();
}

void Control::Resize(const UiDimension& newWidth, const UiDimension& newHeight) {
  const UiDimension wantedWidth = NotNegative(newWidth), wantedHeight = NotNegative(newHeight);
  if (width.Approximately(wantedWidth) && height.Approximately(wantedHeight)) return;
  isLayoutingDone = false;
  width = wantedWidth.ClearCachedData();
  height = wantedHeight.ClearCachedData();
  RepositionSiblings();
  if (!IsRoot()) return;  // the others get their size from a layout
  transform.SetSize(Size());
  SizeChanged();
}

UiSize Control::Size() const {
  const auto calculatedWidth = width.CalculatedValue(), calculatedHeight = height.CalculatedValue();
  return calculatedWidth && calculatedHeight ? UiSize{*calculatedWidth, *calculatedHeight} : UiSize();
}

// A layout may give an automatic side another size than the children need. The children win, and when the layout comes
// back with what it gave before, that is no news: otherwise the two would go on for ever.
void Control::ApplySize(float newWidth, float newHeight) {
  const UiSize given = {newWidth, newHeight};
  const bool isNews = !isLayoutingDone || !given.Approximately(sizeFromLayout);
  sizeFromLayout = given;
  if (isNews || !(IsAuto(width) || IsAuto(height))) SetCalculatedSize(newWidth, newHeight);
  if (HavePaddingsChanged()) RepositionChildren();
}

// Whether the children were laid out with other paddings. Those in percent follow the parent, whatever this control's
// own size does.
bool Control::HavePaddingsChanged() const {
  const auto isPercent = [](const UiDimension& side) { return side.Unit() == UiUnit::Percents; };
  if (!isPercent(paddings.top) && !isPercent(paddings.right) && !isPercent(paddings.bottom) &&
      !isPercent(paddings.left))
    return false;
  paddings.RecalculateAll(*this);
  return !ui::Approximately(InPixels(paddings), paddingsOfLayout);
}

void Control::SetCalculatedSize(float newWidth, float newHeight) {
  const auto oldWidth = width.CalculatedValue(), oldHeight = height.CalculatedValue();
  if (isLayoutingDone && oldWidth && oldHeight && Approximately(*oldWidth, newWidth) &&
      Approximately(*oldHeight, newHeight))
    return;
  isLayoutingDone = true;
  width.SetCalculatedValue(newWidth);
  height.SetCalculatedValue(newHeight);
  transform.SetSize({newWidth, newHeight});
  OnSizeChanged();
}

void Control::OnSizeChanged() {
  RepositionChildren();
  if (!placing || placing != parent || wasOldSizeUsed) RepositionSiblings();
  Invalidate();
  SizeChanged();
}

void Control::MoveTo(float x, float y, float z) {
  const UiVector3 target = {x, y, z};
  if (transform.Position().Approximately(target)) return;
  transform.MoveTo(x, y, z);
  OnMoved();
}

void Control::MoveBy(float x, float y) {
  if (Approximately(x, 0) && Approximately(y, 0)) return;
  transform.MoveTo(X() + x, Y() + y, Z());
  OnMoved();
}

void Control::GlobalMoveTo(float x, float y, float z) {
  const UiVector3 target = {x, y, z};
  const UiVector3 local = parent ? parent->transform.ToLocalSpace(target) : target;
  MoveTo(local.x, local.y, local.z);
}

void Control::CenterAtGlobalPosition(UiVector2 position) {
  const UiVector3 center = transform.ToWorldSpace(ToUiVector3(Size() * 0.5f));
  const UiVector3 corner = parent ? parent->transform.ToWorldSpace(Position3D()) : Position3D();
  const UiVector3 target = ToUiVector3(position) - (center - corner);
  MoveTo(ToUiVector2(parent ? parent->transform.ToLocalSpace(target) : target));
}

float Control::Rotation() const { return ToEuler(transform.Rotation()).z; }

void Control::SetRotation(float value) {
  const UiVector3 angles = ToEuler(transform.Rotation());
  transform.SetRotation(UiQuaternion::Euler(angles.x, angles.y, value));
}

UiBounds Control::Bounds() const { return UiBounds::At(X(), Y(), width.Pixels(), height.Pixels()); }

void Control::SetBounds(const UiBounds& value) {
  MoveTo(value.x, value.y);
  Resize(value.width, value.height);
}

UiBounds Control::InnerBounds() const {
  paddings.RecalculateAll(*this);
  return UiBounds::At(paddings.left.Pixels(), paddings.top.Pixels(),
                      std::max(0.0f, width.Pixels() - paddings.Horizontal()),
                      std::max(0.0f, height.Pixels() - paddings.Vertical()));
}

UiBounds Control::OuterBounds() const {
  margins.RecalculateAll(*this);
  return UiBounds::At(X() - margins.left.Pixels(), Y() - margins.top.Pixels(), width.Pixels() + margins.Horizontal(),
                      height.Pixels() + margins.Vertical());
}

UiBounds Control::UiScreenBounds() const { return application ? application->InnerBounds() : UiBounds(); }

UiBounds Control::BoundsOf(const Control& other) const {
  transform.PrepareOptimalSpaceTransform();
  const auto toOwn = [&](UiVector3 point) {
    return transform.ToLocalSpaceOptimal(other.transform.ToWorldSpace(point));
  };
  const UiSize size = other.Size();
  UiBounds bounds = UiBounds::At(toOwn({}), {});
  bounds.AddPoint(toOwn({size.width, 0, 0}));
  bounds.AddPoint(toOwn({0, size.height, 0}));
  bounds.AddPoint(toOwn({size.width, size.height, 0}));
  return bounds;
}

const UiSettings& Control::ScreenSettings() const {
  return application ? *application->Settings() : UiSettings::Instance();
}

void Control::SetPaddings(const UiDimensionOffsets& value) {
  if (paddings == value) return;
  paddings = value;
  RepositionChildren();
}

void Control::SetPadding(UiDimension& stored, const UiDimension& value) {
  if (stored == value) return;
  stored = value;
  RepositionChildren();
}

void Control::SetMargins(const UiDimensionOffsets& value) {
  if (margins == value) return;
  margins = value;
  if (parent) parent->RepositionChildren();
}

void Control::SetCalculatedMargins(float top, float bottom, float left, float right) {
  margins.top.SetCalculatedValue(top);
  margins.bottom.SetCalculatedValue(bottom);
  margins.left.SetCalculatedValue(left);
  margins.right.SetCalculatedValue(right);
}

void Control::SetLayout(const ILayout* value) {
  if (!value) throw base::ArgumentNullException("value");
  ChangeLayout(*value);
}

void Control::ChangeLayout(const ILayout& value) {
  if (layout == &value) return;
  layout = &value;
  RepositionChildren();
}

const ILayout* Control::EffectiveLayout() const {
  if (IsOverrideParentLayoutSet()) return ToLayout(overrideParentLayout);
  return parent ? &parent->Layout() : nullptr;
}

void Control::SetOverrideParentLayout(ParentLayoutOverrideType value) {
  if (overrideParentLayout == value) return;
  if (overrideParentLayout == ParentLayoutOverrideType::FullScreen)
    transform.PositionChanged -= {this, &Control::FixFullScreenPosition};
  else if (value == ParentLayoutOverrideType::FullScreen)
    transform.PositionChanged += {this, &Control::FixFullScreenPosition};
  overrideParentLayout = value;
  RepositionSiblings();
}

void Control::FixFullScreenPosition() {
  if (Layouts::FullScreen->RepositionOnPositionChange(*this)) RepositionChildren();
}

void Control::SetIncludeInLayout(bool value) {
  SetOverrideParentLayout(value ? ParentLayoutOverrideType::DoNotOverride : ParentLayoutOverrideType::NoLayout);
}

void Control::SetVisibleAndIncludeInLayout(bool value) {
  SetVisible(value);
  if (!value || overrideParentLayout == ParentLayoutOverrideType::NoLayout) SetIncludeInLayout(value);
}

void Control::SetItemSettings(std::shared_ptr<ControlItemSettings> value) {
  if (itemSettings == value) return;
  itemSettings = std::move(value);
  if (itemSettings) itemSettings->Init(*this);
  RepositionSiblings();
}

void Control::SetContainerSettings(std::shared_ptr<ControlContainerSettings> value) {
  if (containerSettings == value) return;
  if (containerSettings) containerSettings->Clear();
  containerSettings = std::move(value);
  if (containerSettings) containerSettings->Init(*this);
  RepositionChildren();
}

void Control::MoveInAlignmentLayout(const AlignmentItemSettings& initial, UiVector2 offset) {
  const ILayout* effective = EffectiveLayout();
  if (effective != Layouts::Alignment)
    throw base::InvalidOperationException("Calling MoveInAlignmentLayout on control not in Alignment layout. " +
                                          ToString() + " is in " +
                                          std::string(effective ? effective->Name() : "no layout") + ".");
  const auto lock = LayoutingManager::AutoLock();
  if (!dynamic_cast<AlignmentItemSettings*>(ItemSettings())) SetItemSettings(std::make_shared<AlignmentItemSettings>());
  auto& settings = static_cast<AlignmentItemSettings&>(*ItemSettings());
  const auto moved = [](const UiDimension& from, float by) {
    return from.WithOriginalValue(from.OriginalValue() + by);
  };
  if (initial.Left().IsSet()) settings.SetLeft(moved(initial.Left(), offset.x));
  if (initial.Right().IsSet()) settings.SetRight(moved(initial.Right(), -offset.x));
  if (initial.HorizontalCenter().IsSet()) settings.SetHorizontalCenter(moved(initial.HorizontalCenter(), offset.x));
  if (initial.Top().IsSet()) settings.SetTop(moved(initial.Top(), offset.y));
  if (initial.Bottom().IsSet()) settings.SetBottom(moved(initial.Bottom(), -offset.y));
  if (initial.VerticalCenter().IsSet()) settings.SetVerticalCenter(moved(initial.VerticalCenter(), offset.y));
}

bool Control::RepositionChildren() { return !IsDestroyed() && application && LayoutingManager::TryReposition(*this); }

void Control::RepositionSiblings() {
  if (IsDestroyed()) return;
  (parent ? parent : this)->RepositionChildren();
}

void Control::RepositionChildrenNow() {
  if (IsDestroyed() || !application) return;
  for (UiDimension* side : {&width, &height})
    if (IsAuto(*side) && !side->CalculatedValue()) side->SetCalculatedValue(0);

  if (!width.CalculatedValue() || !height.CalculatedValue()) {
    if (!LayoutingManager::IsLayoutingInProgress())
      throw base::InvalidOperationException("Control" + ToString() + " not ready to layout.");
    if (parent) LayoutingManager::Schedule(*parent);  // which gives it a size first
    return;
  }

  LayoutingManager::MarkAsRepositioned(*this);
  const UiBounds innerBounds = InnerBounds();
  paddingsOfLayout = InPixels(paddings);
  if (!children.empty()) {
    ScratchItems scratch;  // handlers may change the children meanwhile
    for (const auto& child : children) scratch.items.push_back(child.get());
    const Placing mark(*this);
    layout->Reposition(scratch.items, containerSettings.get(), innerBounds);
  }
  ResolveAutoSize();
  OnChildrenLayoutingDone();
}

void Control::ResolveAutoSize() {
  if (!IsAuto(width) && !IsAuto(height)) return;
  if (parent && EffectiveLayout() == Layouts::Grid) {
    const auto* grid = dynamic_cast<const GridContainerSettings*>(parent->ContainerSettings());
    if (grid && grid->OverrideChildrenSize()) return;  // the grid decides
  }
  const UiSize content = MeasureChildren();
  SetCalculatedSize(AutoSide(width, content.width + paddings.Horizontal()),
                    AutoSide(height, content.height + paddings.Vertical()));
}

// Children above each other: the largest one. Otherwise what they cover together; those that take their size from this
// control don't count.
UiSize Control::MeasureChildren() const {
  const bool isSingle = layout->IsSingleItemLayout(), isGrid = layout == Layouts::Grid;
  const auto dependsOnParent = [&](const UiDimension& side) {
    return !isGrid && (!side.IsSet() || IsRelative(side) || side.Unit() == UiUnit::Percents);
  };
  UiSize largest;
  UiBoundsCalculator covered;
  for (const auto& child : children) {
    if (ShouldOverrideLayout(*child) || !child->width.CalculatedValue() || !child->height.CalculatedValue()) continue;
    const UiSize size = child->Size();
    if (isSingle)
      largest = {std::max(largest.width, size.width), std::max(largest.height, size.height)};
    else
      covered.Include(child->X(), child->Y(), dependsOnParent(child->width) ? 0 : size.width,
                      dependsOnParent(child->height) ? 0 : size.height);
  }
  return isSingle ? largest : covered.ToUiBounds().Size();
}

}  // namespace ui
