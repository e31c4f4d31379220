/*
 * Answers questions about relatives and layouts in the control tree, and changes children or
 * container settings in bulk. Questions about ancestors climb the parent pointers until they meet
 * their goal or pass the root. The settings helpers work on the control's own settings object and
 * create it from the layout's defaults when needed.
 */
#include "ui/tree/ControlUtil.h"

#include "ui/tree/Application.h"
#include "ui/tree/TreeWalk.h"

namespace ui {

bool ControlUtil::IsDescendant(const Control* control, const Control* parent) {
  if (!control || !parent) return false;
  // Steps up before it compares, so a control is not its own descendant.
  do control = control->Parent();
  while (control && control != parent);
  return control != nullptr;
}

Control* ControlUtil::FindCommonParent(Control* first, Control* second) {
  if (!first || !second || first->IsDestroyed() || second->IsDestroyed()) return nullptr;
  while (first && second && first != second) {
    // The deeper one climbs alone until both are level, then both climb together. From depths 4
    // and 2, the first goes up twice before the second moves. In separate trees both run out, and
    // the result is null.
    const int difference = first->HierarchyDepth() - second->HierarchyDepth();
    if (difference >= 0) first = first->Parent();
    if (difference <= 0) second = second->Parent();
  }
  return first && second ? first : nullptr;
}

void ControlUtil::FilterSubtree(Control& root, std::vector<Control*>& list, const Predicate<Control>& shouldSkip,
                                const Predicate<Control>& shouldSkipSubtree) {
  list.clear();
  for (Control& control : ChildrenPreOrder(
           root,
           {.childOrder = &Application::SortMethod, .shouldSkip = shouldSkip, .shouldSkipSubtree = shouldSkipSubtree}))
    list.push_back(&control);
}

// Counts on Destroy taking the child out of the parent, so that the next one slides into place i.
// Advancing then would skip it: of A B C with A and B to go, i stays 0 twice, and the result is 2.
int ControlUtil::DestroyChildren(Control& parent, const Predicate<Control>& shouldRemove) {
  int count = 0;
  for (int i = 0; i < parent.ChildCount();) {
    Control* child = parent.GetChild(i);
    if (!shouldRemove(*child)) {
      ++i;
      continue;
    }
    child->Destroy();
    ++count;
  }
  return count;
}

ControlContainerSettings* ControlUtil::InitDefaultContainerSettings(Control& control) {
  // Settings of the right class are kept with their values, and the new ones are dropped; those of
  // another class are replaced. The plain pointer returned doesn't keep the settings alive.
  const auto ownOr = [&control]<class Settings>(std::shared_ptr<Settings> created) -> ControlContainerSettings* {
    if (auto* own = dynamic_cast<Settings*>(control.ContainerSettings())) return own;
    control.SetContainerSettings(created);
    return created.get();
  };
  const auto* defaults = control.Layout().DefaultContainerSettings();
  // A grid's defaults are copied whole, for a row or column just alignment and gap. The copy lets
  // a control change its settings without touching the defaults.
  if (const auto* grid = dynamic_cast<const GridContainerSettings*>(defaults))
    return ownOr(std::make_shared<GridContainerSettings>(*grid));
  const auto* linear = dynamic_cast<const LinearContainerSettings*>(defaults);
  if (!linear) return nullptr;
  auto created = std::make_shared<LinearContainerSettings>();  // its cells stay those of the layout, whichever it gets
  created->SetAlignment(linear->Alignment());
  created->SetGap(linear->Gap());
  return ownOr(std::move(created));
}

// Where the control ends up without linear settings, the gap is ignored.
void ControlUtil::SetGap(Control& control, const UiDimension& gap) {
  if (auto* linear = dynamic_cast<LinearContainerSettings*>(InitDefaultContainerSettings(control))) linear->SetGap(gap);
}

// Layouts are compared by address, so it is the shared instance that counts, not the class. A
// control without a parent is placed by none.
bool ControlUtil::IsInAlignmentLayout(const Control* control) {
  return control && control->Parent() && control->EffectiveLayout() == Layouts::Alignment;
}

bool ControlUtil::IsInNoLayout(const Control* control) {
  return control && control->Parent() && control->EffectiveLayout() == Layouts::NoLayout;
}

bool ControlUtil::IsInLinearLayout(const Control* control) {
  if (!control || !control->Parent()) return false;
  const ILayout* layout = control->EffectiveLayout();
  return layout == Layouts::Horizontal || layout == Layouts::Vertical;
}

std::string ControlUtil::LogHierarchy(const Control* control) {
  std::string text;
  for (; control; control = control->Parent()) {
    text += control->GetType().name;
    if (!control->Id().empty()) text += "[#" + control->Id() + "]";
    text += '\n';
  }
  return text;
}

}  // namespace ui
