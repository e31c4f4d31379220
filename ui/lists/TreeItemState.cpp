/*
 * Flattens a tree of nodes into a list of states, parents before their children, and keeps the
 * visibility of the states in step with what is collapsed. The walk uses its own stack instead of
 * recursion and takes states from the previous list where the node is the same object.
 */
#include "ui/lists/TreeItemState.h"

#include <algorithm>

#include "base/Checked.h"

namespace ui {
namespace {

using State = std::shared_ptr<TreeItemState>;

struct StackItem {
  int depth;
  std::shared_ptr<ITreeNamedItem> item;
  State parentState;
};

// The last one first, so that the first is on top.
void PushChildren(std::vector<StackItem>& stack, const ITreeNamedItem& item, int depth, const State& parentState) {
  for (int i = item.ChildCount(); i-- > 0;) {
    const auto child = item.GetChild(i);
    if (!child) throw base::InvalidCastException("A child of " + item.Name() + " is no item of a tree");
    stack.push_back({depth, child, parentState});
  }
}

// The next one expected lies at the end.
State TakeState(std::vector<State>& known, const std::shared_ptr<ITreeNamedItem>& item) {
  // Searching from the end finds the state at once while the tree is unchanged; only moved, new or
  // removed nodes cost a longer search.
  const auto found =
      std::find_if(known.rbegin(), known.rend(), [&](const State& state) { return state->Item() == item; });
  if (found == known.rend()) return std::make_shared<TreeItemState>(item);
  const State state = *found;
  // The base of a reverse iterator lies one element further on, so it takes the next one to erase
  // the element found.
  known.erase(std::next(found).base());
  const int oldChildCount = state->ChildCount();
  state->children.clear();
  // Growing from 2 children to 3 opens the node; shrinking from 3 to 2 leaves it as it was. The
  // children are already cleared here, so this changes only the flag.
  if (oldChildCount < item->ChildCount()) state->SetIsCollapsed(false);
  return state;
}

}  // namespace

std::shared_ptr<ITreeNamedItem> TreeItemState::GetChild(int index) const {
  if (index < 0 || index >= ChildCount()) throw base::ArgumentOutOfRangeException("index");
  return children[size_t(index)];
}

void TreeItemState::SetIsCollapsed(bool value) {
  if (isCollapsed == value) return;
  isCollapsed = value;
  ShowChildren(!value);
}

void TreeItemState::ShowChildren(bool value) {
  for (const auto& child : children) {
    child->isVisible = value;
    // What lies below a collapsed child is hidden already and must stay so when the child itself
    // shows again.
    if (!child->isCollapsed) child->ShowChildren(value);
  }
}

std::vector<State> PrepareTreeStates(std::vector<State> known, const std::shared_ptr<ITreeNamedItem>& treeRoot,
                                     bool includeRoot) {
  std::vector<State> result;
  if (!treeRoot) return result;
  std::reverse(known.begin(), known.end());
  std::vector<StackItem> stack;
  if (includeRoot)
    stack.push_back({0, treeRoot, nullptr});
  else
    PushChildren(stack, *treeRoot, 0, nullptr);

  while (!stack.empty()) {
    // Moved out before the pop, since the pushes below may reallocate the stack.
    const auto [depth, item, parent] = std::move(stack.back());
    stack.pop_back();
    const State state = TakeState(known, item);
    state->parent = parent;
    state->depth = depth;
    // The parent was handled earlier, so its own visibility is final here.
    state->isVisible = !parent || (parent->isVisible && !parent->IsCollapsed());
    if (parent) parent->children.push_back(state);
    PushChildren(stack, *item, depth + 1, state);
    result.push_back(state);
  }
  return result;
}

}  // namespace ui
