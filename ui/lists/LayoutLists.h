#pragma once

#include "ui/controls/LayoutGroups.h"
#include "ui/lists/ListControl.h"

// Lists whose rows lie in a layout that is fixed, as those of the groups are.
namespace ui {

class FixedLayoutList : public ListControl {
 public:
  static void Describe(base::Description<FixedLayoutList>& type) { type.Name("FixedLayoutList").Base<ListControl>(); }
  void SetLayout(const ILayout*) override {
    throw base::InvalidOperationException("Cannot change layout of FixedLayoutList!");
  }
};

class GridList : public WithGridSettings<FixedLayoutList> {
 public:
  static void Describe(base::Description<GridList>& type) {
    DescribeSettings(type.Name("GridList").Base<FixedLayoutList>());
  }

 protected:
  GridList() { ChangeLayout(*Layouts::Grid); }
};

class LinearList : public WithLinearSettings<FixedLayoutList> {
 public:
  static void Describe(base::Description<LinearList>& type) {
    DescribeSettings(type.Name("LinearList").Base<FixedLayoutList>());
  }
};

class HorizontalList : public LinearList {
 public:
  static void Describe(base::Description<HorizontalList>& type) { type.Name("HorizontalList").Base<LinearList>(); }

 protected:
  HorizontalList() { ChangeLayout(*Layouts::Horizontal); }
};

class VerticalList : public LinearList {
 public:
  static void Describe(base::Description<VerticalList>& type) { type.Name("VerticalList").Base<LinearList>(); }

 protected:
  VerticalList() { ChangeLayout(*Layouts::Vertical); }
};

}  // namespace ui
