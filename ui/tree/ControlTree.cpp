/*
 * Keeps the tree of controls: children enter and leave it, change their order, and are found by
 * id. A parent's list owns its children, while a child points back with a plain pointer and knows
 * its own position in that list. InsertChild first takes a child from its old parent through
 * RemoveChild, then links, renumbers and refreshes it. Changes of order or z-index tell the
 * application to sort anew. Handlers can run between these steps, so links are checked again after
 * them.
 */
#include <algorithm>

#include "base/Checked.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"
#include "ui/tree/LayoutingManager.h"

namespace ui {
namespace {

// Folds just the ASCII letters, by adding 32: 'B' (66) equals 'b' (98). Other bytes must match
// exactly, whatever the locale.
bool IsSameId(std::string_view a, std::string_view b) {
  const auto lower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
  return a.size() == b.size() &&
         std::equal(a.begin(), a.end(), b.begin(), [&](char x, char y) { return lower(x) == lower(y); });
}

}  // namespace

bool Control::IsRoot() const { return application.get() == this; }

void Control::SetParent(Control& value) { value.InsertChild(Shared(this), value.ChildCount()); }

Control* Control::GetChild(int index) const {
  if (index < 0 || index >= ChildCount()) throw base::ArgumentOutOfRangeException("index");
  return children[size_t(index)].get();
}

void Control::InsertChild(std::shared_ptr<Control> child, int siblingIndex) {
  if (IsDestroyed() || base::Deref(child).IsDestroyed() || child->parent == this) return;
  const bool isMoving = child->parent != nullptr;
  if (isMoving) child->parent->RemoveChild(*child);
  // Handlers of the removal may have decided otherwise, and even put this control into that child.
  if (IsDestroyed() || child->IsDestroyed() || child->parent || ControlUtil::IsDescendant(this, child.get())) return;

  // Clamped after the removal, since its handlers may have changed the number of children.
  siblingIndex = std::clamp(siblingIndex, 0, ChildCount());
  child->parent = this;
  child->isLayoutingDone = false;
  children.insert(children.begin() + siblingIndex, child);
  // Children before the new place keep their numbers. Inserting at 1 among three renumbers 1 to 3.
  RenumberChildren(siblingIndex, ChildCount() - 1);
  child->transform.SetParent(&transform);
  if (child->parent == this) {
    const auto lock = LayoutingManager::AutoLock();
    child->RefreshGlobalProperties();
    InvalidateOrder();
    child->ReapplyCss();
    OnChildAdded(*child);
    RepositionChildren();
  }
  if (isMoving && Infrastructure()) Infrastructure()->InvalidateAll();
}

void Control::RemoveChild(Control& child) {
  if (IsDestroyed() || child.parent != this) return;
  // Relies on siblingsIndex being the child's real position, which is why each change of the list
  // renumbers it.
  const auto place = children.begin() + child.siblingsIndex;
  // The list may hold the last reference, so it is handed on before the erase; otherwise `child`
  // could dangle in the lines below.
  KeepForFrame(std::move(*place));
  children.erase(place);
  child.parent = nullptr;
  // The child still has its old number, where the followers now begin. Removing 1 of four
  // renumbers 1 to 2; removing the last one leaves nothing to do.
  RenumberChildren(child.siblingsIndex, ChildCount() - 1);
  child.transform.SetParent(nullptr);
  child.LeaveTree();
  InvalidateOrder();
  RepositionChildren();
  OnChildRemoved(child);
}

void Control::DisconnectFromParent() {
  if (parent) parent->RemoveChild(*this);
  RefreshGlobalProperties();
}

void Control::DestroyAllChildren() {
  const auto present = children;  // handlers may add others, which stay unless this control goes too
  // Goes from last to first, and skips those that a handler has moved elsewhere meanwhile.
  for (auto child = present.rbegin(); child != present.rend(); ++child)
    if ((*child)->parent == this) (*child)->Destroy();
  if (!IsDestroyed()) return;  // they have left by themselves, or will: one may be going further up the stack
  // The list is emptied before the links are cut, so nobody finds a half-detached child in it.
  for (auto& child : std::exchange(children, {})) {
    child->parent = nullptr;
    KeepForFrame(std::move(child));
  }
}

void Control::RenumberChildren(int from, int to) {
  for (int i = from; i <= to; ++i) children[size_t(i)]->siblingsIndex = i;
}

void Control::SetSiblingsIndex(int value) {
  if (!parent) return;
  value = std::clamp(value, 0, parent->ChildCount() - 1);
  if (value == siblingsIndex) return;
  // With A B C D, moving A to 2 rotates the range 0 to 2 and gives B C A D; moving D to 1 rotates
  // 1 to 3 and gives A D B C. Controls outside that range stay where they are, so renumbering it
  // is enough.
  const auto old = parent->children.begin() + siblingsIndex, place = parent->children.begin() + value;
  if (old < place)
    std::rotate(old, old + 1, place + 1);
  else
    std::rotate(place, old, old + 1);
  parent->RenumberChildren(std::min(siblingsIndex, value), std::max(siblingsIndex, value));
  RepositionSiblings();
  InvalidateOrder();
  if (Infrastructure()) Infrastructure()->InvalidateAll();
}

void Control::SetZIndex(int value) {
  if (zIndex == value) return;
  zIndex = value;
  InvalidateOrder();
  if (Infrastructure()) Infrastructure()->InvalidateAll();
}

// Leaves its own z-index out of the comparison, so a repeated call changes nothing: with siblings
// at 0 and 5 it gets 6 each time. Without a sibling there would be no highest value to start from.
void Control::BringToFront() {
  if (!parent || parent->ChildCount() < 2) return;
  int highest = std::numeric_limits<int>::min();
  for (const auto& sibling : parent->children)
    if (sibling.get() != this) highest = std::max(highest, sibling->zIndex);
  SetZIndex(highest + 1);
}

void Control::SendToBack() {
  if (!parent || parent->ChildCount() < 2) return;
  int lowest = std::numeric_limits<int>::max();
  for (const auto& sibling : parent->children)
    if (sibling.get() != this) lowest = std::min(lowest, sibling->zIndex);
  SetZIndex(lowest - 1);
}

void Control::InvalidateOrder() const {
  if (application) application->InvalidateControlSortingOrder();
}

Control* Control::GetById(std::string_view id) const {
  return FindDescendant([id](const Control& each) { return IsSameId(each.Id(), id); });
}

// Searches level by level, so of several matches the one nearest to this control wins, and among
// equals the earlier sibling. The control itself is not tested.
Control* Control::FindDescendant(base::Callback<bool(const Control&)> matches) const {
  static std::vector<const Control*> queue;  // keeps its memory; the search calls nobody who could search
  queue.assign(1, this);
  // Goes by index because push_back may move the queue's memory.
  for (size_t next = 0; next < queue.size(); ++next) {
    for (const auto& child : queue[next]->children) {
      if (matches(*child)) return child.get();
      queue.push_back(child.get());
    }
  }
  return nullptr;
}

// Holds the child weakly: being listed here doesn't keep it alive, and its parent in the tree may
// be another control.
void Control::MarkAsXmlChild(Control& child) {
  xmlChildren.push_back(Weak(&child));
  child.xmlParent = this;
}

void Control::AddXmlChild(Control& xmlRoot, Control& parent, std::shared_ptr<Control> child) {
  xmlRoot.MarkAsXmlChild(base::Deref(child));
  parent.AddChild(std::move(child));
}

// A Button "buy" in a parent "shop" gives "Button [shop -> buy]"; without an id of its own it is
// just "Button".
std::string Control::ToString() const {
  std::string text = GetType().name;
  if (Id().empty()) return text;
  text += " [";
  if (parent && !parent->Id().empty()) text += parent->Id() + " -> ";
  return text + Id() + "]";
}

}  // namespace ui
