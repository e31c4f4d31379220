/*
 * Shows a tree as a flat scrolling list with one row for each node state, indented by depth.
 * SetData turns the nodes into states, and the instantiator wrapper lets the row class be chosen
 * by the node while the row's data stays the state. A click on a row's triangle raises
 * ToggleCollapsed; the control answers by flipping the state and refreshing the rows, which then
 * read their visibility from it.
 */
#include "ui/lists/TreeView.h"

#include <algorithm>

#include "ui/skins/ClassParts.h"

namespace ui {
namespace {

using State = std::shared_ptr<TreeItemState>;

constexpr float IndentPercents = 3;

// The node decides on the class of the row, whose data is the node's state.
class StateInstantiator : public ListItemInstantiator {
 public:
  // The base class is initialised before the member, so the pointer is still set when its default
  // type is read, and is moved only afterwards.
  explicit StateInstantiator(std::shared_ptr<ListItemInstantiator> ofNodes)
      : ListItemInstantiator(ofNodes->DefaultListItemType(), nullptr), ofNodes(std::move(ofNodes)) {}

  const base::Type& GetItemType(const base::Value& data) const override { return ofNodes->GetItemType(NodeOf(data)); }
  std::shared_ptr<ListItem> Instantiate(const base::Value& data) const override {
    return ofNodes->Instantiate(NodeOf(data));
  }

 private:
  static base::Value NodeOf(const base::Value& data) { return data.As<State>()->Item(); }

  std::shared_ptr<ListItemInstantiator> ofNodes;
};

}  // namespace

void TreeViewControl::Describe(base::Description<TreeViewControl>& type) {
  type.Name("TreeViewControl").Base<ScrollList>();
  PartsBy<&TreeViewControl::CreateParts>(type);
}

void TreeViewControl::CreateParts() {
  const auto allEdges = std::make_shared<AlignmentItemSettings>();
  allEdges->SetTopAndBottom(ScaledPixels(0), ScaledPixels(0));
  allEdges->SetLeftAndRight(ScaledPixels(0), ScaledPixels(0));
  ScrollView().SetItemSettings(allEdges);
}

void TreeViewControl::OnStart() {
  ScrollList::OnStart();
  SafeSubscribe({*this, TreeViewItem::ToggleCollapsed}, [this](EventArgument& argument) {
    OnToggleCollapsed(*TreeViewItem::ToggleCollapsed.GetContext(argument).state);
  });
}

void TreeViewControl::SetData(const std::shared_ptr<ITreeNamedItem>& treeRoot, bool includeRoot) {
  // The old pool is given up and replaced by the result, which is how collapsed nodes stay
  // collapsed when the same nodes are set again. The pool keeps its own copy of the list for the
  // next call.
  statePool = PrepareTreeStates(std::move(statePool), treeRoot, includeRoot);
  SetDataProvider(MakeDataList(statePool));
}

void TreeViewControl::SetItemInstantiator(std::shared_ptr<ListItemInstantiator> value) {
  // Null is passed on as null, because the wrapper's constructor dereferences what it gets.
  ScrollList::SetItemInstantiator(value ? std::make_shared<StateInstantiator>(std::move(value)) : nullptr);
}

void TreeViewControl::BeforeDataProviderSet(const DataList* oldProvider, const DataList* newProvider) {
  ScrollList::BeforeDataProviderSet(oldProvider, newProvider);
  const auto isState = [](const base::Value& data) { return data.TryAs<State>() != nullptr; };
  // An empty list passes, as there is no element to fail the test; a null provider does not and
  // ends in the exception.
  if (newProvider && std::all_of(newProvider->begin(), newProvider->end(), isState)) return;
  base::ArgumentOutOfRangeException error("DataProvider");
  error.SetMessage("DataProvider must be IEnumerable<TreeItemState>");
  throw error;
}

void TreeViewControl::OnToggleCollapsed(TreeItemState& collapsedItem) {
  collapsedItem.SetIsCollapsed(!collapsedItem.IsCollapsed());
  const base::Value selected = SelectedData();
  // SetIsCollapsed has just updated the flags below the node, so a selected row that is now hidden
  // shows up here and loses its selection. The node that was toggled keeps its own visibility, and
  // with it its selection.
  if (selected && !selected.As<State>()->isVisible) SetSelectedData({});
  RefreshItems();
}

// --- The rows -------------------------------------------------------------------------------------------------------

constinit const EventTypeOf<ToggleCollapsedContext> TreeViewItem::ToggleCollapsed("ToggleCollapsed", true);

void TreeViewItem::Describe(base::Description<TreeViewItem>& type) {
  type.Name("TreeViewItem").Base<ListItem>();
  PartsBy<&TreeViewItem::CreateParts>(type);
  type.Property<&TreeViewItem::NormalTriangleImage, &TreeViewItem::SetNormalTriangleImage>("NormalTriangleImage");
  type.Property<&TreeViewItem::CollapsedTriangleImage, &TreeViewItem::SetCollapsedTriangleImage>(
      "CollapsedTriangleImage");
}

void TreeViewItem::CreateParts() {
  SetHeight(ScaledPixels(20));
  SetPaddings({0, Percents(0), 0, Percents(0)});
  SetLayout(Layouts::Horizontal);
  GetOrCreateContainerSettings<LinearContainerSettings>(*this).SetGap(ScaledPixels(5));

  triangle = AddPart<Image>(*this, "Triangle");
  triangle->Resize(AspectRatio(1), ScaledPixels(8));
  triangle->SetFittingMode(ImageFittingMode::AspectFit);
  triangle->SetSource(collapsedTriangleImage);

  nameGroup = AddPart<Group>(*this, "NameGroup");
  nameGroup->SetLayout(Layouts::Horizontal);
  nameGroup->SetPaddings(ScaledPixels(0));
  nameGroup->SetWidth(AutoSize());
  selectedBackground = AddPart<Image>(*this, *nameGroup, "SelectedBackground");
  // Lets the background fill the group instead of taking a place in the horizontal row beside the
  // name.
  selectedBackground->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  selectedBackground->SetColor(UiColor::FromBytes(59, 66, 255));
  name = AddPart<Label>(*this, *nameGroup, "Name");
  name->Resize(TextSize(), Percents(100));
  name->SetAutoFontSize(false);
}

void TreeViewItem::OnStart() {
  ListItem::OnStart();
  SafeSubscribe(triangle->Click(), {this, &TreeViewItem::OnTriangleClicked});
}

// Null while the row has no data; the methods that show the state return early then.
State TreeViewItem::State() const { return Data() ? Data().As<std::shared_ptr<TreeItemState>>() : nullptr; }

void TreeViewItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto state = State();
  if (!state) return;
  // A hidden row also leaves the layout, so that the rows after it close the gap.
  SetVisibleAndIncludeInLayout(state->isVisible);
  name->SetText(state->Name());
  ShowTriangle();
  // Set again with the data, because Select and Deselect change the background only at the moment
  // they are called.
  selectedBackground->SetVisible(IsSelected());
  // A node at depth 2 gets a left padding of 6 percent, one at depth 0 none.
  SetPaddingLeft(Percents(float(state->depth) * IndentPercents));
}

// The node itself is asked for its children, so a leaf shows no triangle. The image setters call
// this too, possibly before there is data; the new image is then used once OnDataChanged runs.
void TreeViewItem::ShowTriangle() {
  const auto state = State();
  if (!state) return;
  triangle->SetVisible(state->Item()->ChildCount() > 0);
  triangle->SetSource(state->IsCollapsed() ? collapsedTriangleImage : normalTriangleImage);
}

void TreeViewItem::SetNormalTriangleImage(std::string value) {
  normalTriangleImage = std::move(value);
  ShowTriangle();
}

void TreeViewItem::SetCollapsedTriangleImage(std::string value) {
  collapsedTriangleImage = std::move(value);
  ShowTriangle();
}

void TreeViewItem::OnTriangleClicked(EventArgument& argument) {
  // Marks the click as handled by the triangle before the toggle is announced.
  argument.Consume();
  ToggleCollapsedContext context(State());
  // The row changes nothing itself: the control that subscribed in OnStart flips the state. The
  // context is a local object, so a handler must not keep a reference to it after the dispatch.
  Dispatch(ToggleCollapsed, context);
}

void TreeViewItem::Select() {
  ListItem::Select();
  selectedBackground->SetVisible(true);
}

void TreeViewItem::Deselect() {
  ListItem::Deselect();
  selectedBackground->SetVisible(false);
}

}  // namespace ui
