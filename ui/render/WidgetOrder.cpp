/*
 * Sorts widgets by their place in the tree, then goes through them once and cuts them into runs
 * with the same layer. Runs made of rows are sorted again by the path of each part inside its row.
 * The lists are members, so their memory is reused from one sort to the next.
 */
#include "ui/render/WidgetOrder.h"

#include <algorithm>

#include "ui/tree/Control.h"

namespace ui {

void WidgetOrder::Sort(std::vector<IWidget*>& widgets) {
  const auto isBefore = [](const Entry& a, const Entry& b) { return a.key < b.key; };
  entries.clear();
  for (IWidget* widget : widgets) {
    // Flipping the sign bit makes negative numbers sort first when unsigned: -1 becomes 0x7FFFFFFF
    // and 0 becomes 0x80000000. The sorting order fills the upper half of the key, so the sub
    // order only decides between equals.
    const auto unsignedOf = [](int value) { return uint32_t(value) ^ 0x80000000; };
    entries.push_back(
        {uint64_t(unsignedOf(widget->SortingOrder())) << 32 | unsignedOf(widget->SubSortingOrder()), widget});
  }
  if (!std::is_sorted(entries.begin(), entries.end(), isBefore)) std::sort(entries.begin(), entries.end(), isBefore);

  clips.clear();
  hasRows = false;
  size_t begin = 0;
  Layer layer;
  const auto finishAt = [&](size_t end) {
    // What a clipping holds stands at one place of its row, in the tree's order, so it can stay as it is.
    const auto open = std::find_if(clips.begin(), clips.end(), [&](size_t clip) { return clip >= begin; });
    // Stops at the outermost clipping that began in this run and is still open, since its closing
    // widget lies beyond the end.
    if (layer.parentOfRows) SortLayer(begin, open == clips.end() ? end : *open);
    begin = end;
  };
  for (size_t i = 0; i < entries.size(); ++i) {
    const ClippingRole clipping = entries[i].widget->Clipping();
    // The closing of a clipping that began before this run gets the empty layer, which ends the
    // run and keeps it in place.
    const bool closesEarlier = clipping == ClippingRole::Closes && (clips.empty() || clips.back() < begin);
    const Layer own = closesEarlier ? Layer() : LayerOf(*entries[i].widget->Control());
    // Has to come before layer changes, as finishAt looks at the layer of the run that ends.
    if (!(own == layer) || !own.parentOfRows) finishAt(i);
    layer = own;
    if (clipping == ClippingRole::Begins) clips.push_back(i);
    if (clipping == ClippingRole::Closes && !clips.empty()) clips.pop_back();
  }
  finishAt(entries.size());
  for (size_t i = 0; i < entries.size(); ++i) widgets[i] = entries[i].widget;
}

// A control may move only with a row that has a parent and doesn't clip, and only if its path fits
// into MaxDepth places. The empty layer means it stays.
WidgetOrder::Layer WidgetOrder::LayerOf(const Control& control) {
  const Control* row = control.RenderSortingParent();
  const bool canMove = row && row->Parent() && !row->HasClipping() && control.RenderGroup() &&
                       control.HierarchyDepth() - row->HierarchyDepth() <= MaxDepth;
  return canMove ? Layer{control.RenderGroup(), row->Parent()} : Layer();
}

// Everything inside a clipping has the same path as the clipping itself.
WidgetOrder::Path WidgetOrder::PathOf(const Control& control) {
  const Control* row = control.RenderSortingParent();
  Path path = {};
  const int last = control.HierarchyDepth() - row->HierarchyDepth() - 1;
  const Control* node = &control;
  for (int i = last; i >= 0 && node != row; --i, node = node->Parent()) {
    if (node->HasClipping()) std::fill(path.begin() + i + 1, path.begin() + last + 1, uint16_t(0));
    path[size_t(i)] = uint16_t(node->SiblingOrder());
  }
  return path;
}

void WidgetOrder::SortLayer(size_t begin, size_t end) {
  // Set even for a single entry, before the early return.
  hasRows = true;
  if (end - begin < 2) return;
  placed.clear();
  for (size_t i = begin; i < end; ++i) placed.push_back({PathOf(*entries[i].widget->Control()), entries[i]});
  std::sort(placed.begin(), placed.end(), [](const Placed& a, const Placed& b) {
    // Equal paths, such as the same part of two rows, keep the order of the tree.
    return a.path != b.path ? a.path < b.path : a.entry.key < b.entry.key;
  });
  for (size_t i = begin; i < end; ++i) entries[i] = placed[i - begin].entry;
}

}  // namespace ui
