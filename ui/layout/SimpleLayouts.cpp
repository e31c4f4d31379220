/*
 * Defines one constant object for each layout, finds six of them by name or by address, and places
 * single items. Before it positions an item, a layout may ask LayoutSpecialIfNeeded, which hands
 * the item to another layout when the item overrides its parent's. FullScreenLayout works on the
 * control's global scale, rotation and position instead of the given bounds, and keeps a flag so
 * that its own changes don't make it start again.
 */
#include "base/Checked.h"
#include "ui/layout/AlignmentLayout.h"
#include "ui/layout/FullScreenLayout.h"
#include "ui/layout/GridLayout.h"
#include "ui/layout/LinearLayout.h"
#include "ui/tree/Control.h"

namespace ui {
namespace {

// Stands in for a side that isn't set, separately for width and height: an item with only a width
// of 50 pixels becomes 50 by 100.
constexpr float DefaultSize = 100;

class NoLayoutClass : public ISingleItemLayout {
 public:
  std::string_view Name() const override { return "NoLayout"; }
  void RepositionSingle(ILayoutItem& item, const UiBounds& bounds) const override {
    // True means that the item is already placed, or no longer in the tree, so its size must not
    // be touched here.
    if (LayoutSpecialIfNeeded(*this, item, bounds)) return;
    // Only the size is applied; the item stays where it is.
    item.ApplySize(item.ExplicitWidth().TryCalculateHorizontal(item).value_or(DefaultSize),
                   item.ExplicitHeight().TryCalculateVertical(item).value_or(DefaultSize));
  }
};

class FillAllLayout : public ISingleItemLayout {
 public:
  std::string_view Name() const override { return "FillAllLayout"; }
  void RepositionSingle(ILayoutItem& item, const UiBounds&) const override {
    // Measures the parent's whole bounds and ignores the inner bounds passed in, so the item also
    // covers what the parent keeps free around its content.
    const UiSize parent = base::Deref(item.Parent()).Bounds().Size();
    item.MoveTo(0, 0);
    item.ApplySize(parent.width, parent.height);
  }
};

// With constinit these objects exist before any code runs, so static initializers elsewhere can
// use the pointers below without depending on their order.
constinit const NoLayoutClass noLayout;
constinit const AlignmentLayout alignmentLayout;
constinit const GridLayout gridLayout;
constinit const LinearLayout horizontalLayout(Orientation::Horizontal);
constinit const LinearLayout verticalLayout(Orientation::Vertical);
constinit const AspectRatioLayout aspectRatioLayout;
constinit const FullScreenLayout fullScreenLayout;
constinit const FillAllLayout fillAllLayout;

}  // namespace

constinit const ISingleItemLayout* const Layouts::NoLayout = &noLayout;
constinit const ISingleItemLayout* const Layouts::Alignment = &alignmentLayout;
constinit const ILayout* const Layouts::Grid = &gridLayout;
constinit const ILayout* const Layouts::Horizontal = &horizontalLayout;
constinit const ILayout* const Layouts::Vertical = &verticalLayout;
constinit const ILayout* const Layouts::AspectRatio = &aspectRatioLayout;
constinit const FullScreenLayout* const Layouts::FullScreen = &fullScreenLayout;
constinit const ISingleItemLayout* const Layouts::FillAll = &fillAllLayout;

constinit const std::array<std::string_view, 6> Layouts::LayoutNames = {"NoLayout",   "Alignment", "Grid",
                                                                        "Horizontal", "Vertical",  "AspectRatio"};

namespace {
// Runs parallel to LayoutNames: entry i here belongs to name i there, so both must change
// together. FullScreen and FillAll have no entry; Get can't find them.
constinit const std::array<const ILayout*, 6> named = {&noLayout,         &alignmentLayout, &gridLayout,
                                                       &horizontalLayout, &verticalLayout,  &aspectRatioLayout};
}

// Compares exactly, including case, and throws for an unknown name instead of returning null.
const ILayout* Layouts::Get(std::string_view name) {
  for (size_t i = 0; i < named.size(); ++i)
    if (LayoutNames[i] == name) return named[i];
  throw base::KeyNotFoundException("There is no layout \"" + std::string(name) + "\"");
}

// Gives an empty view for null and for layouts that have no name, such as FillAll.
std::string_view Layouts::GetName(const ILayout* layout) {
  for (size_t i = 0; i < named.size(); ++i)
    if (named[i] == layout) return LayoutNames[i];
  return {};
}

// Null means that the parent's own layout keeps the item.
const ISingleItemLayout* ToLayout(ParentLayoutOverrideType type) {
  switch (type) {
    case ParentLayoutOverrideType::DoNotOverride: return nullptr;
    case ParentLayoutOverrideType::NoLayout: return Layouts::NoLayout;
    case ParentLayoutOverrideType::Alignment: return Layouts::Alignment;
    case ParentLayoutOverrideType::FillAll: return Layouts::FillAll;
    case ParentLayoutOverrideType::FullScreen: return Layouts::FullScreen;
  }
  throw base::ArgumentOutOfRangeException("type");
}

// True tells the calling layout to leave the item alone, false to place it itself.
bool LayoutSpecialIfNeeded(const ILayout& current, ILayoutItem& item, const UiBounds& innerBounds) {
  if (!item.Parent()) return true;  // a handler has taken it out of the tree that is being laid out
  if (!ShouldOverrideLayout(item)) return false;
  const ISingleItemLayout* wanted = ToLayout(item.OverrideParentLayout());
  // Without this test, NoLayout would pass an item that asks for NoLayout back to itself without
  // end.
  if (wanted == &current) return false;
  wanted->RepositionSingle(item, innerBounds);
  return true;
}

// Places each child on its own, without regard to its siblings, and has no use for the container's
// settings.
void ISingleItemLayout::Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings*,
                                   const UiBounds& innerBounds) const {
  for (ILayoutItem* child : children) RepositionSingle(*child, innerBounds);
}

void FullScreenLayout::RepositionSingle(ILayoutItem& item, const UiBounds&) const {
  const UiBounds screen = item.UiScreenBounds();
  // Items that aren't controls have no global transform to work with and stay as they are.
  auto* control = dynamic_cast<Control*>(&item);
  if (!control) return;

  // Clears the flag on every way out, exceptions included; otherwise later position changes would
  // be ignored for good.
  struct Mark {
    explicit Mark(bool& flag) : flag(flag) { flag = true; }
    ~Mark() { flag = false; }
    bool& flag;
  } const inProgress(repositionInProgress);
  const UiVector3 scale = control->GlobalScale();
  // Divides the scale out again: on a screen 1000 wide, a control with a global scale of 2 gets a
  // width of 500 and still covers it.
  item.ApplySize(screen.width / scale.x, screen.height / scale.y);
  // The inverse cancels the rotation inherited from the parent, so the control ends up unrotated
  // on the screen.
  if (const Control* parent = control->Parent()) control->SetRotation3D(parent->Transform().GlobalRotation().Inverse());
  control->SetGlobalPosition(UiVector3::Zero());
}

bool FullScreenLayout::RepositionOnPositionChange(ILayoutItem& item) const {
  // The change comes from RepositionSingle itself; answering it would lead to endless recursion.
  if (repositionInProgress) return false;
  RepositionSingle(item, {});
  return true;
}

}  // namespace ui
