/*
 * Checks how scroll views, lists, trees and accordions place, move and show their contents. The
 * tests send wheel, drag, click and key events straight to controls, play frames by hand and then
 * read the position of the content. That position is 0 at the start and goes down to the view's
 * size minus the content's at the end, so scrolling forward makes it more negative. Layout is
 * mostly read after a frame, while scrolling without animation is expected to show at once.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/lists/Accordion.h"
#include "ui/lists/TextListItem.h"
#include "ui/lists/TreeView.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

// The event goes straight to the control, so no hit test decides who gets it; the position matters
// to handlers that read it, as when the track of a bar is clicked at its far end.
void ClickAt(Control& control, UiVector2 offset = {}) {
  MouseButtonEventContext context;
  context.position = ToUiVector2(control.GlobalPosition()) + offset;
  control.Dispatch(MouseEvents::Click, context);
}

struct ScrollViewTest : ::testing::Test {
  UiWorld world;
  int changes = 0;

  // Rows of 100 pixels in a view of 400, with a bar of 40 beside them.
  std::shared_ptr<ScrollView> AddView(int rows) {
    const auto view = world.app->AddChild<ScrollView>();
    view->SetSize({400, 400});
    for (int i = 0; i < rows; ++i) view->ContentHolder().AddChild<Group>();
    world.Frame();
    // Subscribed after the first frame, so that changes does not count what the first layout
    // raises.
    view->Subscribe(ScrollEvents::ProgressChanged, [this] { ++changes; });
    return view;
  }
  static bool Wheel(Control& control, UiVector2 delta) {
    MouseMoveEventContext context;
    context.delta = delta;
    // Built by hand, because the caller wants to know afterwards whether a handler consumed the
    // event.
    EventArgument argument(control, &context);
    control.Continue(MouseEvents::Scroll, argument);
    return argument.IsConsumed();
  }
  static void Drag(Control& control, UiVector2 delta) {
    DragEventContext context;
    context.delta = delta;
    control.Dispatch(DragEvents::Drag, context);
  }
};

TEST_F(ScrollViewTest, BarsDragsAndTheWheelMoveTheContent) {
  const auto view = AddView(14);
  Group& content = view->ContentHolder();
  ScrollBar& bar = view->VerticalScrollBar();
  // 14 rows of 100 make 1400, and the bar takes 40 of the 400 in width. The view shows 400 of it,
  // which leaves 1000 to scroll.
  ASSERT_EQ(content.Size(), (UiSize{360, 1400}));
  EXPECT_TRUE(bar.VisibleAndIncludeInLayout());
  EXPECT_FALSE(view->HorizontalScrollBar().Parent()->Visible());
  // The handle takes the same share of its track as the view does of the content, 2/7 here.
  EXPECT_NEAR(bar.DragHandle().Size().height, bar.HandleBackground().Size().height * 400 / 1400, 0.01f);

  // The 30 sideways are dropped, since the width fits; 100 of 1000 is a progress of 0.1.
  Drag(view->ContentHolderParent(), {30, -100});
  EXPECT_EQ(content.Position(), (UiVector2{0, -100}));
  EXPECT_FLOAT_EQ(view->Progress().y, 0.1f);
  // Five units of wheel move the content by 100, so one unit is 20 pixels.
  EXPECT_TRUE(Wheel(*view, {0, -5}));
  EXPECT_EQ(content.Y(), -200);
  // A wheel that moves nothing is left unconsumed and raises no progress.
  EXPECT_FALSE(Wheel(*view, {1, 0}));
  EXPECT_EQ(changes, 2);

  ClickAt(bar.IncreaseButton());
  EXPECT_NEAR(content.Y(), -400, 0.01f);
  // The offset is the full size of the track, so the click lands at its far end and the content
  // goes to its own end, 400 - 1400.
  ClickAt(bar.HandleBackground(), ToUiVector2(bar.HandleBackground().Size()));
  EXPECT_EQ(content.Y(), -1000);
  // Far more than the track is long: the handle stops at its start. With the two clicks this makes
  // three more changes.
  Drag(bar.DragHandle(), {0, -1000});
  EXPECT_EQ(content.Y(), 0);
  EXPECT_EQ(changes, 5);

  // Both parts are clamped to 0..1.
  view->SetProgress({2, -1});
  EXPECT_EQ(view->Progress(), (UiVector2{1, 0}));
  // Without the spring a pull beyond the start moves nothing; with it the content would give way,
  // as in SpringsBackFromItsEnds.
  view->SetHasSpring(false);
  Drag(view->ContentHolderParent(), {0, 50});
  EXPECT_EQ(content.Y(), 0);
}

TEST_F(ScrollViewTest, StaysUnderTheFingerInAScaledLayer) {
  const auto view = AddView(14);
  world.app->SceneHolder().AddChild(view);
  // From here on a local distance is 0.8 of itself on the screen, so content that follows a drag
  // of 100 has to move 125 locally.
  world.app->SceneHolder().SetScale(UiVector3::All(0.8f));
  world.Frame();
  const Control& content = view->ContentHolder();
  const Control& handle = view->VerticalScrollBar().DragHandle();
  const float top = content.GlobalPosition().y;
  Drag(view->ContentHolderParent(), {0, -100});
  EXPECT_NEAR(content.GlobalPosition().y, top - 100, 0.01f);
  const float handleTop = handle.GlobalPosition().y;
  // The handle is held to the same rule: it moves as far on the screen as the finger does.
  Drag(view->VerticalScrollBar().DragHandle(), {0, 50});
  EXPECT_NEAR(handle.GlobalPosition().y, handleTop + 50, 0.01f);
}

TEST_F(ScrollViewTest, ContentThatFitsStaysInItsPlace) {
  const auto view = AddView(2);
  EXPECT_FALSE(view->VerticalScrollBar().VisibleAndIncludeInLayout());
  EXPECT_FALSE(Wheel(*view, {0, -5}));
  // Two rows are 200 high in a view of 400, so 200 remain free: all of it above the content for
  // the bottom, half for the middle, none for the top.
  const std::pair<Alignment, float> cases[] = {
      {Alignment::BottomLeft, 200}, {Alignment::MiddleLeft, 100}, {Alignment::TopLeft, 0}};
  for (const auto& [alignment, y] : cases) {
    view->SetContentAlignment(alignment);
    world.Frame();
    EXPECT_EQ(view->ContentHolder().Y(), y);
  }
  // Ten rows now, 1000 high: the content no longer fits and its end lies at 400 - 1000.
  for (int i = 0; i < 8; ++i) view->ContentHolder().AddChild<Group>();
  world.Frame();
  EXPECT_TRUE(view->VerticalScrollBar().VisibleAndIncludeInLayout());
  view->SetProgress({0, 1});
  EXPECT_EQ(view->ContentHolder().Y(), -600);
}

TEST_F(ScrollViewTest, ShowsTheSamePartOfItsContentInAnotherWindow) {
  const auto view = AddView(14);
  // The view follows the width of the window and stays square, so the windows below give it
  // different sizes.
  view->Resize(Percents(40), AspectRatio(1));
  const UiSize windows[] = {{500, 1000}, {800, 800}, {1000, 1000}};
  for (const float progress : {0.0f, 0.5f, 1.0f}) {
    view->SetProgress({0, progress});
    for (const UiSize window : windows) {
      world.app->SetResolution(window);
      world.Frame();
      const Group& content = view->ContentHolder();
      // Progress is what survives a new window, not the position in pixels; the position is
      // therefore worked out from the sizes of the moment.
      EXPECT_NEAR(content.Y(), progress * (view->Size().height - content.Size().height), 0.1f) << progress;
    }
  }

  world.app->SetResolution({1000, 500});
  while (view->ContentHolder().ChildCount() > 5) view->ContentHolder().GetChild(0)->Destroy();
  world.Frame();
  ASSERT_TRUE(view->ContentFits());
  // No frame is played after this, so ContentFits and the position are expected to answer for the
  // new window before the next layout.
  world.app->SetResolution({900, 1000});
  EXPECT_FALSE(view->ContentFits());
  EXPECT_EQ(view->ContentHolder().Y(), 0);
}

TEST_F(ScrollViewTest, ScrollsSideways) {
  const auto view = AddView(8);
  auto& cells = GetOrCreateContainerSettings<GridContainerSettings>(view->ContentHolder());
  cells.SetOrientation(Orientation::Horizontal);
  cells.SetCellWidth(ScaledPixels(100));
  cells.SetCellHeight(Percents(100));
  view->SetDragDirection(OrientationFlags::Horizontal);
  world.Frame();
  // Eight cells of 100 side by side, as high as the view less the 40 of its bar.
  EXPECT_EQ(view->ContentHolder().Size(), (UiSize{800, 360}));
  EXPECT_EQ(view->ContentHolder().GetChild(7)->Bounds(), UiBounds::At(700, 0, 100, 360));
  EXPECT_FALSE(view->VerticalScrollBar().VisibleAndIncludeInLayout());
  // Child 2 begins at 200, well within the 400 there are to scroll, so nothing is clamped.
  view->ScrollToChild(2, ScrollToTargetType::Start);
  EXPECT_EQ(view->ContentHolder().Position(), (UiVector2{-200, 0}));
}

// Pulled beyond its end it gives way, and nobody hears of progress; let go, it comes back.
TEST_F(ScrollViewTest, SpringsBackFromItsEnds) {
  const auto view = AddView(14);
  Control& viewport = view->ContentHolderParent();
  Drag(viewport, {0, 60});
  const float pulled = view->ContentHolder().Y();
  // The content follows the pull, but by less than the 60 the finger went.
  EXPECT_GT(pulled, 10);
  EXPECT_LT(pulled, 60);
  EXPECT_EQ(view->Progress().y, 0);
  MouseButtonEventContext release;
  viewport.Dispatch(MouseEvents::Release, release);
  // Sixty frames give the spring time to finish; the test does not say how long it takes.
  for (int i = 0; i < 60; ++i) world.Frame();
  EXPECT_EQ(view->ContentHolder().Y(), 0);
}

TEST_F(ScrollViewTest, ScrollsToChildrenAndSnapsToThem) {
  const auto view = AddView(14);
  // Row 5 spans 500 to 600. Start puts its top at the top of the view, Center puts its middle at
  // 550 - 200, End puts its bottom at 600 - 400. Row 13 would need -1300 and stops at -1000; row 0
  // at the end would need +300 and stops at 0.
  const std::tuple<int, ScrollToTargetType, float> cases[] = {{5, ScrollToTargetType::Start, -500},
                                                              {5, ScrollToTargetType::Center, -350},
                                                              {5, ScrollToTargetType::End, -200},
                                                              {13, ScrollToTargetType::Start, -1000},
                                                              {0, ScrollToTargetType::End, 0}};
  int finished = 0;
  for (const auto& [index, type, y] : cases) {
    view->ScrollToChild(index, type, false, nullptr, [&] { ++finished; });
    EXPECT_NEAR(view->ContentHolder().Y(), y, 0.01f);
  }
  // No frame has been played, so without animation the callback comes before ScrollToChild
  // returns.
  EXPECT_EQ(finished, 5);
  // With true a child already in view causes no move: row 1 spans 100 to 200 while the view shows
  // 0 to 400, so the content stays at 0 instead of going to -100.
  view->ScrollToChild(1, ScrollToTargetType::Start, true);
  EXPECT_EQ(view->ContentHolder().Y(), 0);

  view->ShouldSnapToChildren = true;
  // A release snaps to the nearest row: 325 is closer to 300, 366 closer to 400.
  for (const auto& [y, snapped] : {std::pair(-325.0f, -300.0f), {-366, -400}}) {
    view->ContentHolder().MoveTo(0, y);
    MouseButtonEventContext release;
    view->Dispatch(MouseEvents::Release, release);
    EXPECT_NEAR(view->ContentHolder().Y(), snapped, 0.01f);
  }

  // Two at once, and the view goes before they are over.
  view->ScrollToPosition({0, 1}, [&] { ++finished; });
  // ScrollToPosition takes frames to arrive, unlike the calls above; twenty are enough for it to
  // end and call back once.
  for (int i = 0; i < 20; ++i) world.Frame();
  EXPECT_EQ(view->Progress().y, 1);
  EXPECT_EQ(finished, 6);
  view->ScrollToPosition({0, 0}, [&] { ++finished; });
  view->ScrollToPosition({0, 0}, [&] { ++finished; });
  world.Frame();
  view->Destroy();
  for (int i = 0; i < 20; ++i) world.Frame();
  // Neither of the last two scrolls calls back, though frames enough to finish them have been
  // played since the view went.
  EXPECT_EQ(finished, 6);
}

// Adds a list of fifty rows to the fixture. Its rows are 30 high, so the content is 1500 and there
// are 1100 to scroll.
struct ScrollListTest : ScrollViewTest {
  // Made from world, which the base class has constructed by the time members are initialised.
  std::shared_ptr<ScrollList> list = world.app->AddChild<ScrollList>();

  ScrollListTest() {
    list->SetSize({400, 400});
    list->SetItemInstantiator(ListItemInstantiator::Get<TextListItem>());
    // Fifty equal values, so a row can be told from the others by its index alone.
    std::vector<int> numbers(50);
    list->SetDataProvider(MakeDataList(numbers));
    world.Frame();
    list->Subscribe(ScrollEvents::ProgressChanged, [this] { ++changes; });
  }
  float Top() const { return list->ContentHolder().Y(); }
};

TEST_F(ScrollListTest, KeepsTheSelectedRowInView) {
  ASSERT_EQ(list->ContentHolder().Size().height, 1500);
  const auto press = [&](KeyCode key) {
    KeyboardEventContext context;
    context.keyCode = key;
    list->Dispatch(KeyboardEvents::Down, context);
  };
  list->SetSelectedIndex(12);
  press(KeyCode::DownArrow);  // of 13 1/3 rows in view the last is cut off
  // Row 13 ends at 14 * 30 = 420, which is 20 below the view of 400. Row 0 still shows its last 10
  // pixels and so counts as visible.
  EXPECT_NEAR(Top(), -20, 0.01f);
  EXPECT_GT(changes, 0);
  EXPECT_EQ(list->GetFirstVisibleRendererIndex(), 0);
  EXPECT_EQ(list->GetLastVisibleRendererIndex(), 13);
  press(KeyCode::PageDown);
  press(KeyCode::PageUp);
  press(KeyCode::PageUp);
  // The three presses end with row 3 at the top, 3 * 30. That fits pages of ten rows: from 13 to
  // 23, back to 13, then to 3.
  EXPECT_NEAR(Top(), -90, 0.01f);

  list->SetSelectedIndex(30);
  list->ScrollToSelected(ScrollToSelectedKind::ScrollUntilCentered, {0, 15});
  // The middle of row 30 lies at 915, and centred in 400 that gives -715; the offset of 15 is
  // added to it.
  EXPECT_NEAR(Top(), -700, 0.01f);
  list->SetSelectedIndex(31);  // in view, but not in its middle
  list->ScrollToSelected(ScrollToSelectedKind::ScrollUntilCentered);
  // The middle of row 31 is 945, less half the view.
  EXPECT_NEAR(Top(), -745, 0.01f);
  list->ScrollToBottom();
  EXPECT_EQ(Top(), -1100);
  EXPECT_EQ(list->GetLastVisibleRendererIndex(), 49);

  list->AnimateScrollToSelected = true;
  list->SetSelectedIndex(0);
  const auto stopped = list->ScrollToSelected(ScrollToSelectedKind::ScrollUntilJustFits);
  world.Frame();
  // A second scroll cancels the one under way, so two animations never pull at the same content.
  // The returned handles let the test tell the cancelled one from the one that still runs.
  const auto task = list->ScrollToSelected(ScrollToSelectedKind::ScrollUntilJustFits);
  EXPECT_TRUE(stopped->IsCanceled());
  EXPECT_TRUE(task->IsInProgress());
  for (int i = 0; i < 20; ++i) world.Frame();
  EXPECT_FALSE(task->IsInProgress());
  EXPECT_EQ(Top(), 0);
}

// --- Trees ----------------------------------------------------------------------------------------------------------

struct Node : ITreeNamedItem {
  Node(std::string name, std::vector<std::shared_ptr<Node>> children = {})
      : name(std::move(name)), children(std::move(children)) {}
  std::string Name() const override { return name; }
  int ChildCount() const override { return int(children.size()); }
  // An index out of range throws, since at() checks it.
  std::shared_ptr<ITreeNamedItem> GetChild(int index) const override { return children.at(size_t(index)); }

  std::string name;
  // Open to the test, which adds a child after the tree has been shown.
  std::vector<std::shared_ptr<Node>> children;
};

TEST_F(ScrollViewTest, TreesHideWhatIsBelowCollapsedItems) {
  const auto leaf = [](const char* name) { return std::make_shared<Node>(name); };
  const auto a1 = std::make_shared<Node>("A1", std::vector{leaf("A11")});
  const auto a = std::make_shared<Node>("A", std::vector{a1, leaf("A2")});
  const auto root = std::make_shared<Node>("root", std::vector{a, leaf("B")});
  const auto tree = world.app->AddChild<TreeViewControl>();
  tree->SetItemInstantiator(ListItemInstantiator::Get<TreeViewItem>());
  // With false the root gets no row: its children A and B stand at depth 0.
  tree->SetData(root, false);
  world.Frame();
  const auto row = [&](int index) { return dynamic_cast<TreeViewItem*>(tree->GetListItem(index)); };
  // Joins name and depth without a gap: "A11" is A1 at depth 1, "A112" is A11 at depth 2. Hidden
  // rows keep their place in the list and are skipped here.
  const auto shown = [&] {
    std::string names;
    for (int i = 0; i < tree->ItemCount(); ++i)
      if (row(i)->VisibleAndIncludeInLayout())
        names += row(i)->Name().Text() + std::to_string(row(i)->State()->depth) + " ";
    return names;
  };
  EXPECT_EQ(shown(), "A0 A11 A112 A21 B0 ");
  EXPECT_EQ(row(2)->PaddingLeft(), Percents(6));
  EXPECT_FALSE(row(4)->Triangle().Visible());

  tree->SetSelectedIndex(3);
  // A1 is collapsed before A, so that opening A again can show whether A1 kept its own state.
  ClickAt(row(1)->Triangle());
  ClickAt(row(0)->Triangle());
  EXPECT_EQ(shown(), "A0 B0 ");
  // The selected A2 is hidden now, and a hidden row does not stay selected.
  EXPECT_EQ(tree->SelectedIndex(), -1);
  // The same data once more keeps what was collapsed.
  tree->SetData(root, false);
  EXPECT_EQ(shown(), "A0 B0 ");
  ClickAt(row(0)->Triangle());
  // A1 is back but still collapsed, so A11 stays hidden.
  EXPECT_EQ(shown(), "A0 A11 A21 B0 ");

  ClickAt(row(0)->Triangle());
  a->children.push_back(leaf("A3"));
  tree->SetData(root, false);
  // A was collapsed before its children changed and comes back open with A3, while the untouched
  // A1 stays collapsed.
  EXPECT_EQ(shown(), "A0 A11 A21 A31 B0 ");
  // Rows of a tree come through SetData; a list of plain numbers is refused.
  EXPECT_THROW(tree->SetDataProvider(MakeDataList(std::vector{1})), base::ArgumentOutOfRangeException);
  tree->SetData(nullptr, false);
  EXPECT_EQ(tree->ItemCount(), 0);
}

// --- Accordions -----------------------------------------------------------------------------------------------------

TEST_F(ScrollViewTest, AccordionsKeepOneTabOpen) {
  const auto accordion = world.app->AddChild<Accordion>();
  // One list of data, shared by the three tabs.
  const auto body = std::make_shared<DataList>(DataList{1, 2, 3});
  const auto fill = [&] {
    const AccordionTabData tab{std::string("Header"), body, true};
    accordion->SetDataProvider(MakeDataList(std::vector{tab, tab, tab}));
  };
  fill();
  world.Frame();
  // Looked up at each call, so it holds no row from before a new data provider.
  const auto tab = [&](int index) { return dynamic_cast<AccordionTab*>(accordion->GetListItem(index)); };
  const auto open = [&] {
    std::vector<int> indices;
    for (int i = 0; i < 3; ++i)
      if (tab(i)->IsExpanded()) indices.push_back(i);
    return indices;
  };
  // The three tabs get equal data, yet only the first comes up open.
  EXPECT_THAT(open(), ElementsAre(0));
  EXPECT_EQ(tab(1)->Button().Label().Text(), "Header");

  // Added to a tab that is still closed, so opening the tab is what hands the body's data to it.
  const auto list = tab(1)->TabContent().AddChild<VerticalList>();
  // Lets the list grow with its rows, which the height of the tab depends on: 40 for the header
  // and three rows of 30.
  list->SetHeight(AutoSize());
  list->SetItemInstantiator(ListItemInstantiator::Get<TextListItem>());
  ClickAt(tab(1)->Button());
  EXPECT_THAT(open(), ElementsAre(1));
  EXPECT_EQ(list->ItemCount(), 3);
  world.Frame();
  EXPECT_EQ(tab(1)->Size().height, 40 + 3 * 30);
  list->SetDataProvider(nullptr);
  // A click on the open tab closes it and opens no other, so none may be open at all.
  ClickAt(tab(1)->Button());
  EXPECT_THAT(open(), ElementsAre());
  ClickAt(tab(1)->Button());
  EXPECT_EQ(list->ItemCount(), 0);  // filled once only, until there is new data
  fill();
  // After new data the next opening fills the same list again.
  tab(1)->SetIsExpanded(true);
  EXPECT_EQ(list->ItemCount(), 3);

  // Now opening tab 2 leaves tab 1 as it is.
  accordion->KeepOnlyOneTabExpanded = false;
  tab(2)->SetIsExpanded(true);
  EXPECT_THAT(open(), ElementsAre(1, 2));
}

}  // namespace
}  // namespace ui
