#pragma once

#include "ui/lists/ScrollList.h"
#include "ui/lists/TreeItemState.h"

namespace ui {

// Shows a tree as a list of rows, of which each can hide those below it.
//
//   view->SetItemInstantiator(ListItemInstantiator::Get<TreeViewItem>());  // it may map classes of nodes to rows
//   view->SetData(root, false);                                           // again when the tree has changed
class TreeViewControl : public ScrollList {
 public:
  static void Describe(base::Description<TreeViewControl>& type);

  using ScrollList::SetData;
  void SetData(const std::shared_ptr<ITreeNamedItem>& treeRoot, bool includeRoot);
  void SetItemInstantiator(std::shared_ptr<ListItemInstantiator> value) override;

 protected:
  void CreateParts();
  void OnConstructed() { ScrollList::OnConstructed(); }
  void OnStart() override;
  void BeforeDataProviderSet(const DataList* oldProvider, const DataList* newProvider) override;

 private:
  void OnToggleCollapsed(TreeItemState& collapsedItem);

  std::vector<std::shared_ptr<TreeItemState>> statePool;  // as they were shown last
};

struct ToggleCollapsedContext : EventContext {
  explicit ToggleCollapsedContext(std::shared_ptr<TreeItemState> state) : state(std::move(state)) {}
  std::shared_ptr<TreeItemState> state;
};

// The usual row: a triangle, if there is something to hide, and the name.
class TreeViewItem : public ListItem {
 public:
  static const EventTypeOf<ToggleCollapsedContext> ToggleCollapsed;

  static void Describe(base::Description<TreeViewItem>& type);

  std::shared_ptr<TreeItemState> State() const;  // none without data
  std::shared_ptr<ITreeNamedItem> NamedItem() const { return State() ? State()->Item() : nullptr; }

  Image& Triangle() const { return *triangle; }
  Group& NameGroup() const { return *nameGroup; }
  Label& Name() const { return *name; }
  const std::string& NormalTriangleImage() const { return normalTriangleImage; }
  void SetNormalTriangleImage(std::string value);
  const std::string& CollapsedTriangleImage() const { return collapsedTriangleImage; }
  void SetCollapsedTriangleImage(std::string value);

  void Select() override;
  void Deselect() override;

 protected:
  void CreateParts();
  void OnStart() override;
  void OnDataChanged() override;

 private:
  void OnTriangleClicked(EventArgument& argument);
  void ShowTriangle();

  std::shared_ptr<Image> triangle;
  std::shared_ptr<Group> nameGroup;
  std::shared_ptr<Image> selectedBackground;
  std::shared_ptr<Label> name;
  std::string normalTriangleImage = "PirrelUi/Images/TriangleDown.png";
  std::string collapsedTriangleImage = "PirrelUi/Images/TriangleRight.png";
};

}  // namespace ui
