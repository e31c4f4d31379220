#pragma once

#include <memory>
#include <optional>

#include "ui/layout/Alignment.h"
#include "ui/layout/UiDimension.h"

// What a container tells its layout, and what a child tells the layout of its parent. Settings belong to one control;
// a change lays out what it concerns. Without settings, or with those of another layout, the layout's defaults hold.
namespace ui {

class Control;

class ControlContainerSettings {
 public:
  virtual ~ControlContainerSettings() = default;
  static void Describe(base::Description<ControlContainerSettings>& type);

  void Init(Control& container);
  void Clear() { control.reset(); }
  std::shared_ptr<ui::Control> Control() const { return control.lock(); }
  void RepositionChildren() const;

 protected:
  // Stores a changed value and lays out the children.
  template <class Value>
  void Change(Value& stored, const Value& value) {
    if (stored == value) return;
    stored = value;
    RepositionChildren();
  }
  void Change(UiDimension& stored, const UiDimension& value);

 private:
  std::weak_ptr<ui::Control> control;
};

class ControlItemSettings {
 public:
  virtual ~ControlItemSettings() = default;
  static void Describe(base::Description<ControlItemSettings>& type);

  void Init(Control& item);
  std::shared_ptr<ui::Control> Control() const { return control.lock(); }
  void RepositionSiblings() const;
  virtual std::shared_ptr<ControlItemSettings> Clone() const = 0;  // bound to no control

 protected:
  template <class Derived>
  static std::shared_ptr<ControlItemSettings> CloneOf(const Derived& settings) {
    auto clone = std::make_shared<Derived>(settings);
    clone->control.reset();
    return clone;
  }

 private:
  std::weak_ptr<ui::Control> control;
};

// The cell is the size of children that have none of their own, or of all with OverrideChildrenSize.
// Values that aren't set come from the defaults of the control's layout.
class LinearContainerSettingsBase : public ControlContainerSettings {
 public:
  static void Describe(base::Description<LinearContainerSettingsBase>& type);

  ui::Alignment Alignment() const;
  void SetAlignment(ui::Alignment value) { Change(alignment, std::optional(value)); }
  UiDimension CellWidth() const;
  void SetCellWidth(const UiDimension& value) { Change(cellWidth, value); }
  UiDimension CellHeight() const;
  void SetCellHeight(const UiDimension& value) { Change(cellHeight, value); }
  bool OverrideChildrenSize() const { return overrideChildrenSize; }
  void SetOverrideChildrenSize(bool value) { Change(overrideChildrenSize, value); }

 protected:
  std::optional<ui::Alignment> alignment;
  UiDimension cellWidth, cellHeight;
  bool overrideChildrenSize = false;

 private:
  const LinearContainerSettingsBase& Fallback() const;
};

// For rows and columns.
class LinearContainerSettings : public LinearContainerSettingsBase {
 public:
  LinearContainerSettings() = default;
  LinearContainerSettings(ui::Alignment alignment, UiDimension cellWidth, UiDimension cellHeight);
  static void Describe(base::Description<LinearContainerSettings>& type);

  const UiDimension& Gap() const { return gap; }
  void SetGap(const UiDimension& value) { Change(gap, value); }

 private:
  UiDimension gap = ScaledPixels(0);
};

// Lines are rows when the orientation is Vertical, and columns when it is Horizontal.
class GridContainerSettings : public LinearContainerSettingsBase {
 public:
  GridContainerSettings();
  explicit GridContainerSettings(ui::Alignment alignment);
  static void Describe(base::Description<GridContainerSettings>& type);

  ui::Orientation Orientation() const { return orientation; }
  void SetOrientation(ui::Orientation value) { Change(orientation, value); }
  int CellsPerLine() const { return cellsPerLine; }  // 0: as many as fit
  void SetCellsPerLine(int value) { Change(cellsPerLine, value); }
  const UiDimension& HorizontalGap() const { return horizontalGap; }
  void SetHorizontalGap(const UiDimension& value) { Change(horizontalGap, value); }
  const UiDimension& VerticalGap() const { return verticalGap; }
  void SetVerticalGap(const UiDimension& value) { Change(verticalGap, value); }

 private:
  ui::Orientation orientation = ui::Orientation::Vertical;
  int cellsPerLine = 3;
  UiDimension horizontalGap = 0, verticalGap = 0;
};

class AspectRatioContainerSettings : public ControlContainerSettings {
 public:
  static void Describe(base::Description<AspectRatioContainerSettings>& type);

  ui::Alignment Alignment() const { return alignment; }
  void SetAlignment(ui::Alignment value) { Change(alignment, value); }

 private:
  ui::Alignment alignment = ui::Alignment::MiddleCenter;
};

class LinearItemSettings : public ControlItemSettings {
 public:
  static void Describe(base::Description<LinearItemSettings>& type);
  std::shared_ptr<ControlItemSettings> Clone() const override { return CloneOf(*this); }
};

// Distances from the edges of the container and offsets from its centre lines. What isn't set leaves that side free.
class AlignmentItemSettings : public ControlItemSettings {
 public:
  static void Describe(base::Description<AlignmentItemSettings>& type);
  std::shared_ptr<ControlItemSettings> Clone() const override { return CloneOf(*this); }

  const UiDimension& Left() const { return left; }
  const UiDimension& Right() const { return right; }
  const UiDimension& Top() const { return top; }
  const UiDimension& Bottom() const { return bottom; }
  const UiDimension& HorizontalCenter() const { return horizontalCenter; }
  const UiDimension& VerticalCenter() const { return verticalCenter; }
  void SetLeft(const UiDimension& value) { Set(left, value); }
  void SetRight(const UiDimension& value) { Set(right, value); }
  void SetTop(const UiDimension& value) { Set(top, value); }
  void SetBottom(const UiDimension& value) { Set(bottom, value); }
  void SetHorizontalCenter(const UiDimension& value) { Set(horizontalCenter, value); }
  void SetVerticalCenter(const UiDimension& value) { Set(verticalCenter, value); }
  void SetTopAndBottom(const UiDimension& top, const UiDimension& bottom);
  void SetLeftAndRight(const UiDimension& left, const UiDimension& right);

  // The layout keeps the pixels here; sides that aren't set keep what they have.
  void UpdateCalculatedValues(std::optional<float> left, std::optional<float> right, std::optional<float> top,
                              std::optional<float> bottom);

 private:
  void Set(UiDimension& stored, const UiDimension& value);

  UiDimension left, right, top, bottom, horizontalCenter, verticalCenter;
};

std::string ToText(const AlignmentItemSettings& settings);

class GridItemSettings : public ControlItemSettings {
 public:
  static void Describe(base::Description<GridItemSettings>& type);
  std::shared_ptr<ControlItemSettings> Clone() const override { return CloneOf(*this); }

  bool IsStartOfLine() const { return isStartOfLine; }
  void SetIsStartOfLine(bool value);
  bool IsEndOfLine() const { return isEndOfLine; }
  void SetIsEndOfLine(bool value);
  bool IsHeader() const { return isStartOfLine && isEndOfLine; }  // alone on its line
  void SetIsHeader(bool value);

 private:
  bool isStartOfLine = false, isEndOfLine = false;
};

}  // namespace ui
