/*
 * Stores the layout wishes of containers and items and asks for a new layout when one changes. The
 * setters compare first, store second and reposition last, so the layout sees the new value and an
 * unchanged one costs nothing. Container settings reposition the children of their control, item
 * settings its siblings. Linear and grid settings fill gaps from the layout's defaults at each
 * read, so a getter can return what was never stored. The Describe functions register the same
 * getters and setters as named properties.
 */
#include "ui/layout/ControlSettings.h"

#include "ui/layout/Layouts.h"
#include "ui/tree/Control.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {

// Only a weak reference, so settings don't keep their control alive. Another call binds them to
// the new control.
void ControlContainerSettings::Init(ui::Control& container) { control = Weak(&container); }

void ControlContainerSettings::RepositionChildren() const {
  // Unbound settings, or ones whose control is gone, just keep the value.
  if (const auto container = control.lock()) container->RepositionChildren();
}

// Chosen over the template for dimensions, as it compares approximately. A value close enough to
// the stored one is dropped, and the old one stays.
void ControlContainerSettings::Change(UiDimension& stored, const UiDimension& value) {
  if (stored.Approximately(value)) return;
  stored = value;
  RepositionChildren();
}

void ControlItemSettings::Init(ui::Control& item) { control = Weak(&item); }

void ControlItemSettings::RepositionSiblings() const {
  if (const auto item = control.lock()) item->RepositionSiblings();
}

// Finds the settings that supply missing values. The defaults of the horizontal layout are the
// last resort: when there is no control, or when its layout has no defaults of type
// LinearContainerSettings. GridContainerSettings isn't derived from that type, so grid defaults
// don't count here. The last resort must itself have an alignment and both cell sizes, or the
// getters would call themselves without end.
const LinearContainerSettingsBase& LinearContainerSettingsBase::Fallback() const {
  const auto container = Control();
  const auto* defaults = container ? container->Layout().DefaultContainerSettings() : nullptr;
  if (const auto* linear = dynamic_cast<const LinearContainerSettings*>(defaults)) return *linear;
  return static_cast<const LinearContainerSettings&>(*Layouts::Horizontal->DefaultContainerSettings());
}

// Each value falls back on its own: setting just the alignment leaves both cell sizes to the
// defaults.
ui::Alignment LinearContainerSettingsBase::Alignment() const { return alignment ? *alignment : Fallback().Alignment(); }
UiDimension LinearContainerSettingsBase::CellWidth() const {
  return cellWidth.IsSet() ? cellWidth : Fallback().CellWidth();
}
UiDimension LinearContainerSettingsBase::CellHeight() const {
  return cellHeight.IsSet() ? cellHeight : Fallback().CellHeight();
}

LinearContainerSettings::LinearContainerSettings(ui::Alignment ownAlignment, UiDimension width, UiDimension height) {
  // Assigned directly, not through the setters: no control is bound yet, so there is nothing to
  // lay out.
  alignment = ownAlignment;
  cellWidth = width;
  cellHeight = height;
}

// With both cell sizes set from the start, a grid falls back only for its alignment, unless a cell
// size is later replaced by an unset one.
GridContainerSettings::GridContainerSettings() { cellWidth = cellHeight = Relative(1); }

// Delegates first, so that the cell sizes are there as well.
GridContainerSettings::GridContainerSettings(ui::Alignment ownAlignment) : GridContainerSettings() {
  alignment = ownAlignment;
}

void AlignmentItemSettings::Set(UiDimension& stored, const UiDimension& value) {
  if (stored.Approximately(value)) return;
  stored = value;
  RepositionSiblings();
}

// Changes both sides with one repositioning, where two single setters could cause two, the first
// with only half of the change. If either side differs, both are stored.
void AlignmentItemSettings::SetTopAndBottom(const UiDimension& newTop, const UiDimension& newBottom) {
  if (top.Approximately(newTop) && bottom.Approximately(newBottom)) return;
  top = newTop;
  bottom = newBottom;
  RepositionSiblings();
}

void AlignmentItemSettings::SetLeftAndRight(const UiDimension& newLeft, const UiDimension& newRight) {
  if (left.Approximately(newLeft) && right.Approximately(newRight)) return;
  left = newLeft;
  right = newRight;
  RepositionSiblings();
}

// Called by AlignmentLayout while it places the item, so it doesn't ask for repositioning as the
// setters do. Mind the order: left, right, top, bottom.
void AlignmentItemSettings::UpdateCalculatedValues(std::optional<float> newLeft, std::optional<float> newRight,
                                                   std::optional<float> newTop, std::optional<float> newBottom) {
  if (newLeft) left.SetCalculatedValue(newLeft);
  if (newRight) right.SetCalculatedValue(newRight);
  if (newTop) top.SetCalculatedValue(newTop);
  if (newBottom) bottom.SetCalculatedValue(newBottom);
}

std::string ToText(const AlignmentItemSettings& settings) {
  return "[top:" + ToText(settings.Top()) + "], left:" + ToText(settings.Left()) +
         "], right:" + ToText(settings.Right()) + "], bottom:" + ToText(settings.Bottom()) +
         "], verticalCenter:" + ToText(settings.VerticalCenter()) +
         "],  horizontalCenter:" + ToText(settings.HorizontalCenter()) + "]";
}

void GridItemSettings::SetIsStartOfLine(bool value) {
  if (isStartOfLine == value) return;
  isStartOfLine = value;
  RepositionSiblings();
}

void GridItemSettings::SetIsEndOfLine(bool value) {
  if (isEndOfLine == value) return;
  isEndOfLine = value;
  RepositionSiblings();
}

void GridItemSettings::SetIsHeader(bool value) {
  // Held to the end of the method, so both flags have their new values when it is released.
  const auto lock = LayoutingManager::AutoLock();
  // False clears both flags, even on an item that only started a line and was no header.
  SetIsStartOfLine(value);
  SetIsEndOfLine(value);
}

void ControlContainerSettings::Describe(base::Description<ControlContainerSettings>& type) {
  type.Name("ControlContainerSettings");
}

void ControlItemSettings::Describe(base::Description<ControlItemSettings>& type) { type.Name("ControlItemSettings"); }

void LinearContainerSettingsBase::Describe(base::Description<LinearContainerSettingsBase>& type) {
  using Class = LinearContainerSettingsBase;
  type.Name("LinearContainerSettingsBase").Base<ControlContainerSettings>();
  // The getter includes the fallback, so reading this property gives the alignment in effect, even
  // if none was set.
  type.Property<&Class::Alignment, &Class::SetAlignment>("Alignment");
  type.Property<&Class::CellWidth, &Class::SetCellWidth>("CellWidth");
  type.Property<&Class::CellHeight, &Class::SetCellHeight>("CellHeight");
  type.Property<&Class::OverrideChildrenSize, &Class::SetOverrideChildrenSize>("OverrideChildrenSize");
}

void LinearContainerSettings::Describe(base::Description<LinearContainerSettings>& type) {
  type.Name("LinearContainerSettings").Base<LinearContainerSettingsBase>();
  type.Property<&LinearContainerSettings::Gap, &LinearContainerSettings::SetGap>("Gap");
}

void GridContainerSettings::Describe(base::Description<GridContainerSettings>& type) {
  using Class = GridContainerSettings;
  // The base is the one shared with rows and columns, so Gap is not among a grid's properties; it
  // has one gap for each axis instead.
  type.Name("GridContainerSettings").Base<LinearContainerSettingsBase>();
  type.Property<&Class::Orientation, &Class::SetOrientation>("Orientation");
  type.Property<&Class::CellsPerLine, &Class::SetCellsPerLine>("CellsPerLine");
  type.Property<&Class::HorizontalGap, &Class::SetHorizontalGap>("HorizontalGap");
  type.Property<&Class::VerticalGap, &Class::SetVerticalGap>("VerticalGap");
}

void AspectRatioContainerSettings::Describe(base::Description<AspectRatioContainerSettings>& type) {
  using Class = AspectRatioContainerSettings;
  type.Name("AspectRatioContainerSettings").Base<ControlContainerSettings>();
  // Unlike the linear property of this name, it reads a plain field that starts as MiddleCenter,
  // without any fallback.
  type.Property<&Class::Alignment, &Class::SetAlignment>("Alignment");
}

void LinearItemSettings::Describe(base::Description<LinearItemSettings>& type) {
  type.Name("LinearItemSettings").Base<ControlItemSettings>();
}

void AlignmentItemSettings::Describe(base::Description<AlignmentItemSettings>& type) {
  using Class = AlignmentItemSettings;
  type.Name("AlignmentItemSettings").Base<ControlItemSettings>();
  // Writing goes through the setters, so a change made by name repositions the siblings too.
  type.Property<&Class::Left, &Class::SetLeft>("Left").Property<&Class::Right, &Class::SetRight>("Right");
  type.Property<&Class::Top, &Class::SetTop>("Top").Property<&Class::Bottom, &Class::SetBottom>("Bottom");
  type.Property<&Class::HorizontalCenter, &Class::SetHorizontalCenter>("HorizontalCenter");
  type.Property<&Class::VerticalCenter, &Class::SetVerticalCenter>("VerticalCenter");
}

void GridItemSettings::Describe(base::Description<GridItemSettings>& type) {
  using Class = GridItemSettings;
  type.Name("GridItemSettings").Base<ControlItemSettings>();
  type.Property<&Class::IsStartOfLine, &Class::SetIsStartOfLine>("IsStartOfLine");
  type.Property<&Class::IsEndOfLine, &Class::SetIsEndOfLine>("IsEndOfLine");
  // Not stored by itself: it reads and writes the two flags above. When all three are written, the
  // last one decides.
  type.Property<&Class::IsHeader, &Class::SetIsHeader>("IsHeader");
}

}  // namespace ui
