#pragma once

#include <string>
#include <vector>

#include "ui/tree/Control.h"

namespace ui {

// What is asked of the tree again and again. No control has no relatives.
struct ControlUtil {
  template <class T>
  using Predicate = base::Callback<bool(const T&)>;

  template <class T>
  static T* FindChild(const Control& parent, const Predicate<T>& predicate = nullptr) {
    for (const auto& child : parent.Children())
      if (auto* found = dynamic_cast<T*>(child.get()); found && (!predicate || predicate(*found))) return found;
    return nullptr;
  }

  // Itself or the nearest above it.
  template <class T = Control>
  static T* FindParent(Control* current, const Predicate<T>& predicate = nullptr) {
    for (; current; current = current->Parent())
      if (auto* found = dynamic_cast<T*>(current); found && (!predicate || predicate(*found))) return found;
    return nullptr;
  }
  template <class T>
  static T* FindAddonInParents(const Control* current) {
    for (; current; current = current->Parent())
      if (T* found = current->GetComponent<T>()) return found;
    return nullptr;
  }

  static bool IsDescendant(const Control* control, const Control* parent);  // at any depth; nobody is his own
  static bool IsAscendant(const Control* control, const Control* child) { return IsDescendant(child, control); }
  static Control* FindCommonParent(Control* first, Control* second);  // one of the two, if it holds the other

  // The descendants in the order in which they are drawn. What is skipped still shows its children; of a skipped
  // subtree the root is still there.
  static void FilterSubtree(Control& root, std::vector<Control*>& list, const Predicate<Control>& shouldSkip,
                            const Predicate<Control>& shouldSkipSubtree);

  static int DestroyChildren(Control& parent, const Predicate<Control>& shouldRemove);  // how many there were

  // Gives a row, column or grid settings of its own, which start as the layout's defaults. None for other layouts.
  static ControlContainerSettings* InitDefaultContainerSettings(Control& control);
  static void SetGap(Control& control, const UiDimension& gap);  // of rows and columns

  // By which layout a control is placed.
  static bool IsInAlignmentLayout(const Control* control);
  static bool IsInNoLayout(const Control* control);
  static bool IsInLinearLayout(const Control* control);

  static std::string LogHierarchy(const Control* control);  // one line for each, from the control up to the root
};

}  // namespace ui
