#include "screens/popups/ExpandableDrawer.h"

#include "ui/input/DragNegotiators.h"
#include "ui/lists/ScrollView.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

// Design pixels.
constexpr float CollapsedHeaderSize = 50;
constexpr float ExpandedHeaderSize = 125;

constexpr float AlmostOne = 0.999f;

ui::IScrollControl* FindScrollControl(const ui::Control& below) {
  for (const auto& child : below.Children()) {
    if (auto* found = dynamic_cast<ui::IScrollControl*>(child.get())) return found;
    if (auto* found = FindScrollControl(*child)) return found;
  }
  return nullptr;
}

}  // namespace

void ExpandableDrawer::Describe(base::Description<ExpandableDrawer>& type) {
  using Self = ExpandableDrawer;
  type.Name("ExpandableDrawer").Base<EmptyDrawer>();
  ui::SkinParts<&Self::titleLabel>(type);
}

void ExpandableDrawer::OnConstructed() {
  EmptyDrawer::OnConstructed();
  headerContent->Click() += [this] { SetIsExpanded(false, true); };
}

void ExpandableDrawer::OnStart() {
  EmptyDrawer::OnStart();
  ChangeOffset(CollapsedSize());
  scrollableContent = FindScrollControl(*contentHolder);
  if (auto* list = dynamic_cast<ui::Control*>(scrollableContent))
    list->Subscribe(ui::ScrollEvents::ProgressChanged, {this, &ExpandableDrawer::OnScrolled});
}

ui::DragNegotiator* ExpandableDrawer::ChildDragNegotiator() const {
  if (!contentHolder->HasChildren()) return nullptr;
  const auto* child = dynamic_cast<const ui::IHaveDragNegotiator*>(contentHolder->GetChild(0));
  return child ? &child->DragNegotiator() : nullptr;
}

void ExpandableDrawer::OnProgressChanged(float progress) {
  const float share = base::Clamp01(progress);
  headerHolder->SetHeight(ToPixels(CollapsedHeaderSize + (ExpandedHeaderSize - CollapsedHeaderSize) * share));
  headerContent->SetAlpha(share);
  dragHandleImage->SetAlpha(1 - share);
  if (ui::DragNegotiator* child = ChildDragNegotiator()) {
    child->IsActive = share > AlmostOne;
    child->Direction = ui::Direction::ToDown;  // the finger goes up
  }
}

void ExpandableDrawer::OnScrolled() {
  if (ui::DragNegotiator* child = ChildDragNegotiator())
    child->Direction =
        scrollableContent->Progress().y < 1 - AlmostOne ? ui::Direction::ToDown : ui::Direction::AnyVertical;
}

}  // namespace screens
