/*
 * Drives lists, tabs and steppers with data, clicks and keys, and checks which rows exist, what is
 * selected and which events are told. ListsTest records selection changes and clicks as strings in
 * one story, so their order is checked too; TakeStory empties it between steps. NumberRow counts
 * how often rows are given data, which tells rows that were kept from rows that were made anew.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/lists/LateRows.h"
#include "ui/lists/LayoutLists.h"
#include "ui/lists/ScrollView.h"
#include "ui/lists/Stepper.h"
#include "ui/lists/TabsList.h"
#include "ui/lists/TextListItem.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using testing::UiWorld;

int shown = 0;

class NumberRow : public ListItem {
 public:
  static void Describe(base::Description<NumberRow>& type) { type.Name("NumberRow").Base<ListItem>(); }

 protected:
  void OnDataChanged() override { ++shown; }
};

// Each value equals its index, so a row's data tells which place it was made for.
std::shared_ptr<const DataList> Numbers(int count) {
  const auto list = std::make_shared<DataList>();
  for (int i = 0; i < count; ++i) list->emplace_back(i);
  return list;
}

void ClickOn(Control& control) {
  MouseButtonEventContext context;
  control.Dispatch(MouseEvents::Click, context);
}

// Tells whether the control consumed the key, by listening on its parent: an event that gets there
// was not consumed. The control must have a parent.
bool PressKey(Control& control, KeyCode key) {
  struct Outside {
    bool wasHeard = false;
  } outside;
  KeyboardEventContext context;
  context.keyCode = key;
  const IEventDispatcher::Handler listen = [&](EventArgument&) { outside.wasHeard = true; };
  control.Parent()->Subscribe(KeyboardEvents::Down, listen);
  control.Dispatch(KeyboardEvents::Down, context);
  // The handler refers to locals of this function, so it must not outlive the call.
  control.Parent()->Unsubscribe(KeyboardEvents::Down, listen);
  return !outside.wasHeard;  // consumed
}

struct ListsTest : ::testing::Test {
  UiWorld world;
  // Declared after the world, because it is made in the world's app.
  std::shared_ptr<VerticalList> list = world.app->AddChild<VerticalList>();
  std::vector<std::string> story;

  ListsTest() {
    list->SetItemInstantiator(ListItemInstantiator::Get<NumberRow>());
    list->SelectionChanged() += [this](EventArgument& argument) {
      const auto& change = SelectionEvents::SelectionChanged.GetContext(argument);
      story.push_back(std::to_string(change.oldIndex) + ">" + std::to_string(change.newIndex));
    };
    list->ItemClicked += [this](ListItem& item) { story.push_back("click " + std::to_string(item.Index())); };
    shown = 0;
  }
  std::vector<ListItem*> Rows() const {
    std::vector<ListItem*> rows;
    for (int i = 0; i < list->ItemCount(); ++i) rows.push_back(list->GetListItem(i));
    return rows;
  }
  std::vector<std::string> TakeStory() { return std::exchange(story, {}); }
};

TEST(LateRows, AreMadeWhereSomebodyLooksOrWhenTheyAreAskedFor) {
  UiWorld world;
  constexpr int Count = 1000, RowHeight = 20;
  const auto view = world.app->AddChild<ScrollView>();
  view->SetSize({100, 100});
  GetOrCreateContainerSettings<GridContainerSettings>(view->ContentHolder()).SetCellHeight(AutoSize());
  const auto list = view->ContentHolder().AddChild<VerticalList>();
  list->Resize(Percents(100), AutoSize());
  int made = 0;
  LateRows::Use(*list, ListItemInstantiator::Get<NumberRow>([&made](const base::Value&) {
    ++made;
    return Create<NumberRow>();
  }),
                {Percents(100), float(RowHeight)});
  list->SetDataProvider(Numbers(Count));
  // Five rows of 20 fill the view of 100. The upper limit leaves room for some rows beyond the
  // edge, but not for making all 1000.
  EXPECT_GE(made, 5);
  EXPECT_LT(made, 15);
  // The list has its full height of 20000 although few rows exist, so scrolling covers the rows
  // still to be made.
  ASSERT_EQ(list->Size().height, Count * RowHeight);

  view->SetProgress({0, 1});
  world.Frame();
  EXPECT_LT(made, 25);
  const int before = made;
  // Scrolling to the end has already made this row, so Find returns it without making another. The
  // one in the middle, which nobody has looked at, is made on request.
  auto* last = LateRows::Find<NumberRow>(*list, Count - 1);
  ASSERT_TRUE(last);
  EXPECT_EQ(last->Size(), (UiSize{60, RowHeight}));
  EXPECT_EQ(made, before);
  EXPECT_EQ(LateRows::Find<NumberRow>(*list, Count / 2)->Data().As<int>(), Count / 2);
  EXPECT_EQ(made, before + 1);
  EXPECT_EQ(LateRows::Find<NumberRow>(*list, Count), nullptr);

  shown = 0;
  list->SetDataProvider(Numbers(Count));
  // New data goes once to each existing row, and no rows are made for the others.
  EXPECT_EQ(shown, made);  // those that are there
  EXPECT_EQ(LateRows::Find<NumberRow>(*list, Count - 1), last);
}

TEST_F(ListsTest, KeepRowsWhoseClassFits) {
  list->SetDataProvider(Numbers(5));
  const auto before = Rows();
  list->SetSelectedIndex(1);
  shown = 0;
  list->SetDataProvider(Numbers(5));
  EXPECT_EQ(Rows(), before);
  EXPECT_EQ(shown, 5);
  EXPECT_TRUE(before[1]->HasState(VState::Selected));

  // Texts get rows of another class; what fits moves to its new place.
  const auto mixed = ListItemInstantiator::Get<NumberRow>();
  mixed->Map<std::string, TextListItem>();
  list->SetItemInstantiator(mixed);
  list->SetDataProvider(std::make_shared<DataList>(DataList{std::string("a"), 1, 2, std::string("b")}));
  const auto after = Rows();
  // The first and last are compared with themselves, so this checks the middle: the first two
  // number rows moved from places 0 and 1 to 1 and 2.
  EXPECT_THAT(after, ElementsAre(after[0], before[0], before[1], after[3]));
  EXPECT_EQ(dynamic_cast<TextListItem&>(*after[3]).Button().Label().Text(), "b");
  EXPECT_TRUE(before[2]->IsDestroyed() && before[4]->IsDestroyed());
  for (int i = 0; i < 4; ++i) EXPECT_EQ(list->GetChild(i), after[size_t(i)]);

  list->SetDataProvider(nullptr);
  EXPECT_FALSE(list->HasChildren());
}

TEST_F(ListsTest, SelectByClicksAndKeys) {
  list->SetDataProvider(Numbers(12));
  ClickOn(*list->GetListItem(3));
  ClickOn(*list->GetListItem(3));
  // The second click on a selected row is told as a click, but not as a change of selection.
  EXPECT_THAT(TakeStory(), ElementsAre("-1>3", "click 3", "click 3"));

  // Each key starts from the index the one before left. Moves stop at the ends: PageUp goes from 3
  // to 0, and DownArrow stays at 11 but is still consumed. LeftArrow means nothing to a vertical
  // list and goes on to the parent.
  const std::tuple<KeyCode, int, bool> keys[] = {{KeyCode::PageUp, 0, true},      {KeyCode::PageDown, 10, true},
                                                 {KeyCode::DownArrow, 11, true},  {KeyCode::DownArrow, 11, true},
                                                 {KeyCode::LeftArrow, 11, false}, {KeyCode::UpArrow, 10, true}};
  for (const auto& [key, index, isConsumed] : keys) {
    EXPECT_EQ(PressKey(*list, key), isConsumed);
    EXPECT_EQ(list->SelectedIndex(), index);
  }
  TakeStory();
  EXPECT_TRUE(PressKey(*list, KeyCode::Space));
  list->IgnoreSpaceOrEnterForItem = true;
  EXPECT_FALSE(PressKey(*list, KeyCode::Space));
  EXPECT_THAT(TakeStory(), ElementsAre("click 10"));

  // A click on the list itself, not on a row, counts as one on a gap.
  ClickOn(*list);
  EXPECT_THAT(TakeStory(), IsEmpty());
  list->DeselectItemWhenClickOnGap = true;
  ClickOn(*list);
  EXPECT_THAT(TakeStory(), ElementsAre("10>-1"));
}

TEST_F(ListsTest, SelectSeveralUpToTheirLimit) {
  list->HasMultiSelection = true;
  list->MultiSelectionLimit = 2;
  list->SetDataProvider(Numbers(8));
  for (const int index : {1, 4, 6, 4}) ClickOn(*list->GetListItem(index));
  // The click on 6 exceeds the limit of two and selects nothing, yet a change is told, as "4>4".
  // Clicking 4 again deselects it, which makes 1 the current index.
  EXPECT_THAT(TakeStory(), ElementsAre("-1>1", "click 1", "1>4", "click 4", "4>4", "click 6", "4>1", "click 4"));
  EXPECT_THAT(list->SelectedIndices(), ElementsAre(1));
  for (int i = 0; i < 8; ++i) EXPECT_EQ(list->GetListItem(i)->HasState(VState::Selected), i == 1);

  list->SetSelectedIndices({5, 2, 0});
  // The first two are kept, in the order given.
  EXPECT_THAT(list->SelectedIndices(), ElementsAre(5, 2));
  EXPECT_TRUE(list->GetListItem(5)->IsSelected());
  // New data clears a multiple selection, whereas the single one in KeepRowsWhoseClassFits stays.
  list->SetDataProvider(Numbers(8));
  EXPECT_THAT(list->SelectedIndices(), IsEmpty());
  EXPECT_FALSE(list->GetListItem(5)->HasState(VState::Selected));
}

TEST_F(ListsTest, TabsLieSideBySide) {
  const auto tabs = world.app->AddChild<TabsList>();
  tabs->SetDataProvider(std::make_shared<DataList>(DataList{std::string("Squad"), std::string("Tactics"), 3}));
  world.Frame();
  const auto tab = [&](int index) { return dynamic_cast<TabItem*>(tabs->GetListItem(index)); };
  EXPECT_EQ(tab(1)->GlobalPosition().x - tab(0)->GlobalPosition().x, 100);
  EXPECT_EQ(tab(1)->Button().Text(), "Tactics");
  // The third value is a number, not a text, so its tab shows no label.
  EXPECT_FALSE(tab(2)->Button().Label().Visible());
}

TEST_F(ListsTest, SteppersGoRound) {
  const auto stepper = world.app->AddChild<Stepper>();
  stepper->SelectionChanged() += [this] { story.push_back("changed"); };
  // Without data the buttons do nothing. Setting data then selects the first entry without telling
  // of a change.
  ClickOn(stepper->IncreaseButton());
  ClickOn(stepper->DecreaseButton());
  stepper->SetDataProvider(MakeDataList(std::vector<std::string>{"a", "b", "c"}));
  EXPECT_EQ(stepper->SelectedLabel().Text(), "a");
  EXPECT_THAT(TakeStory(), IsEmpty());

  ClickOn(stepper->DecreaseButton());
  EXPECT_EQ(stepper->SelectedLabel().Text(), "c");
  stepper->ShouldCycle = false;
  ClickOn(stepper->IncreaseButton());
  EXPECT_EQ(stepper->SelectedIndex(), 2);
  stepper->ShouldCycle = true;
  ClickOn(stepper->IncreaseButton());
  EXPECT_EQ(stepper->SelectedLabel().Text(), "a");
  EXPECT_THAT(TakeStory(), ElementsAre("changed", "changed"));
  // Indices out of range wrap round as well: -7 + 3 * 3 = 2, which is "c".
  stepper->SetSelectedIndex(-7);
  EXPECT_EQ(stepper->SelectedLabel().Text(), "c");

  stepper->SetDataProvider(std::make_shared<DataList>());
  ClickOn(stepper->IncreaseButton());
  EXPECT_FALSE(stepper->SelectedData());
}

}  // namespace
}  // namespace ui
