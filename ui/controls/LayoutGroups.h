#pragma once

#include "ui/tree/Control.h"

// Plain containers. Groups of a fixed layout have it for life, and their layout's settings as properties:
//
//   auto row = panel->AddChild<HorizontalGroup>();
//   row->SetGap(UiConstants::Gap);
namespace ui {

class Group : public Control {
 public:
  static void Describe(base::Description<Group>& type) { type.Name("Group").Base<Control>(); }
};

// An empty control that takes one share of the free space.
class Spacer : public Control {
 public:
  static void Describe(base::Description<Spacer>& type) { type.Name("Spacer").Base<Control>(); }

 protected:
  void OnConstructed() {
    Control::OnConstructed();
    Resize(Relative(1), Relative(1));
  }
};

// The control's settings of that kind, or else those that its layout has for all.
template <class Settings>
const Settings& ContainerSettingsOrDefault(const Control& control) {
  if (const auto* own = dynamic_cast<const Settings*>(control.ContainerSettings())) return *own;
  if (const auto* usual = dynamic_cast<const Settings*>(control.Layout().DefaultContainerSettings())) return *usual;
  throw base::InvalidCastException(control.ToString() + " has a layout with other settings");
}

// New ones replace settings of another kind.
template <class Settings>
Settings& GetOrCreateContainerSettings(Control& control) {
  if (auto* own = dynamic_cast<Settings*>(control.ContainerSettings())) return *own;
  const auto created = std::make_shared<Settings>();
  control.SetContainerSettings(created);
  return *created;
}

// Parent is a Control whose layout is fixed to one that places children in a line.
template <class Parent>
class WithLinearSettings : public Parent {
  using Settings = LinearContainerSettings;

 public:
  const UiDimension& Gap() const { return ContainerSettingsOrDefault<Settings>(*this).Gap(); }
  void SetGap(const UiDimension& value) { GetOrCreateContainerSettings<Settings>(*this).SetGap(value); }
  ui::Alignment Alignment() const { return ContainerSettingsOrDefault<Settings>(*this).Alignment(); }
  void SetAlignment(ui::Alignment value) { GetOrCreateContainerSettings<Settings>(*this).SetAlignment(value); }

 protected:
  template <class T>
  static void DescribeSettings(base::Description<T>& type) {
    type.template Property<&T::Gap, &T::SetGap>("Gap");
    type.template Property<&T::Alignment, &T::SetAlignment>("Alignment");
  }
};

// Parent is a Control whose layout is fixed to the grid.
template <class Parent>
class WithGridSettings : public Parent {
  using Settings = GridContainerSettings;

 public:
  ui::Orientation Orientation() const { return Current().Orientation(); }
  void SetOrientation(ui::Orientation value) { Own().SetOrientation(value); }
  int CellsPerLine() const { return Current().CellsPerLine(); }
  void SetCellsPerLine(int value) { Own().SetCellsPerLine(value); }
  UiDimension CellWidth() const { return Current().CellWidth(); }
  void SetCellWidth(const UiDimension& value) { Own().SetCellWidth(value); }
  UiDimension CellHeight() const { return Current().CellHeight(); }
  void SetCellHeight(const UiDimension& value) { Own().SetCellHeight(value); }
  const UiDimension& HorizontalGap() const { return Current().HorizontalGap(); }
  void SetHorizontalGap(const UiDimension& value) { Own().SetHorizontalGap(value); }
  const UiDimension& VerticalGap() const { return Current().VerticalGap(); }
  void SetVerticalGap(const UiDimension& value) { Own().SetVerticalGap(value); }
  ui::Alignment Alignment() const { return Current().Alignment(); }
  void SetAlignment(ui::Alignment value) { Own().SetAlignment(value); }

 protected:
  template <class T>
  static void DescribeSettings(base::Description<T>& type) {
    type.template Property<&T::Orientation, &T::SetOrientation>("Orientation");
    type.template Property<&T::CellsPerLine, &T::SetCellsPerLine>("CellsPerLine");
    type.template Property<&T::CellWidth, &T::SetCellWidth>("CellWidth");
    type.template Property<&T::CellHeight, &T::SetCellHeight>("CellHeight");
    type.template Property<&T::HorizontalGap, &T::SetHorizontalGap>("HorizontalGap");
    type.template Property<&T::VerticalGap, &T::SetVerticalGap>("VerticalGap");
    type.template Property<&T::Alignment, &T::SetAlignment>("Alignment");
  }

 private:
  const Settings& Current() const { return ContainerSettingsOrDefault<Settings>(*this); }
  Settings& Own() { return GetOrCreateContainerSettings<Settings>(*this); }
};

class FixedLayoutGroup : public Group {
 public:
  static void Describe(base::Description<FixedLayoutGroup>& type) { type.Name("FixedLayoutGroup").Base<Group>(); }
  void SetLayout(const ILayout* value) override;  // always throws

 protected:
  FixedLayoutGroup() { ChangeLayout(*Layouts::Alignment); }
};

class AlignmentGroup : public FixedLayoutGroup {
 public:
  static void Describe(base::Description<AlignmentGroup>& type) {
    type.Name("AlignmentGroup").Base<FixedLayoutGroup>();
  }
};

class GridGroup : public WithGridSettings<FixedLayoutGroup> {
 public:
  static void Describe(base::Description<GridGroup>& type) {
    DescribeSettings(type.Name("GridGroup").Base<FixedLayoutGroup>());
  }

 protected:
  GridGroup() { ChangeLayout(*Layouts::Grid); }
};

class LinearGroup : public WithLinearSettings<FixedLayoutGroup> {
 public:
  static void Describe(base::Description<LinearGroup>& type) {
    DescribeSettings(type.Name("LinearGroup").Base<FixedLayoutGroup>());
  }

 protected:
  LinearGroup() { ChangeLayout(*Layouts::Horizontal); }
};

class HorizontalGroup : public LinearGroup {
 public:
  static void Describe(base::Description<HorizontalGroup>& type) { type.Name("HorizontalGroup").Base<LinearGroup>(); }
};

class VerticalGroup : public LinearGroup {
 public:
  static void Describe(base::Description<VerticalGroup>& type) { type.Name("VerticalGroup").Base<LinearGroup>(); }

 protected:
  VerticalGroup() { ChangeLayout(*Layouts::Vertical); }
};

}  // namespace ui
