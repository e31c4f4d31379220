#pragma once

#include <array>
#include <vector>

#include "ui/render/IWidget.h"

namespace ui {

// Puts widgets into their drawing order: that of the tree, with one exception. Neighbouring render sorting parents,
// such as the rows of a list, are drawn in layers, all backgrounds first, then all pictures and so on, because equal
// parts of them can then share a draw call. So their parts are ordered by their places inside their row.
//
// Whatever else is drawn between two rows parts them, and clippings stay whole.
class WidgetOrder {
 public:
  static constexpr int MaxDepth = 20;  // a part that lies deeper in its row keeps its place in the tree's order

  void Sort(std::vector<IWidget*>& widgets);
  // Then the order may also change when something goes away.
  bool HasRows() const { return hasRows; }

 private:
  using Path = std::array<uint16_t, MaxDepth>;  // the sibling orders from below the render sorting parent down
  struct Entry {
    uint64_t key;
    IWidget* widget;
  };
  struct Layer {  // what may be reordered among each other
    const Control* renderGroup = nullptr;
    const Control* parentOfRows = nullptr;
    friend bool operator==(const Layer&, const Layer&) = default;
  };
  struct Placed {
    Path path;
    Entry entry;
  };
  static Layer LayerOf(const Control& control);
  static Path PathOf(const Control& control);
  void SortLayer(size_t begin, size_t end);

  std::vector<Entry> entries;
  std::vector<Placed> placed;
  std::vector<size_t> clips;  // that are open
  bool hasRows = false;
};

}  // namespace ui
