#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/Describe.h"

namespace ui {

// A node of a tree that a TreeViewControl can show.
class ITreeNamedItem {
 public:
  virtual ~ITreeNamedItem() = default;
  static void Describe(base::Description<ITreeNamedItem>& type) { type.Name("ITreeNamedItem"); }

  virtual std::string Name() const = 0;
  virtual int ChildCount() const = 0;
  virtual std::shared_ptr<ITreeNamedItem> GetChild(int index) const = 0;
};

// How the view shows one node. Its children are those of the node, in their order.
class TreeItemState : public ITreeNamedItem {
 public:
  static void Describe(base::Description<TreeItemState>& type) { type.Name("TreeItemState").Base<ITreeNamedItem>(); }

  explicit TreeItemState(std::shared_ptr<ITreeNamedItem> item) : item(std::move(item)) {}

  const std::shared_ptr<ITreeNamedItem>& Item() const { return item; }
  bool IsCollapsed() const { return isCollapsed; }
  void SetIsCollapsed(bool value);  // hides or shows what is below it

  std::string Name() const override { return item->Name(); }
  int ChildCount() const override { return int(children.size()); }
  std::shared_ptr<ITreeNamedItem> GetChild(int index) const override;  // throws outside the list

  std::vector<std::shared_ptr<TreeItemState>> children;
  std::weak_ptr<TreeItemState> parent;  // none at the top
  bool isSelected = false;              // for the owner's use
  int depth = 0;
  bool isVisible = false;  // nothing above it is collapsed

 private:
  void ShowChildren(bool value);

  std::shared_ptr<ITreeNamedItem> item;
  bool isCollapsed = false;
};

// The states of all nodes, each followed by those below it. States of nodes that were known before are used again, so
// that collapsed ones stay so, unless they have gained children.
std::vector<std::shared_ptr<TreeItemState>> PrepareTreeStates(std::vector<std::shared_ptr<TreeItemState>> known,
                                                              const std::shared_ptr<ITreeNamedItem>& treeRoot,
                                                              bool includeRoot);

}  // namespace ui
