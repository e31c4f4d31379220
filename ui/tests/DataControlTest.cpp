/*
 * Covers controls that select from a data list, the preview of a selection, the lookup of records
 * inside values, and the choice of row classes for data. Small subclasses write their hooks into a
 * shared story, so both the order of the notifications and their absence can be checked. A
 * selection consists of an index and its data, which may part: data from outside the list is kept
 * with the index -1.
 */
#include "ui/controls/DataControl.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"
#include "ui/lists/ListItemInstantiator.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

// Shared by the hooks of Tabs and the handler in Listen, which has no fixture to write to. It
// outlives a single test, so the fixture clears it.
std::vector<std::string> story;

class Tabs : public DataProviderControl {
 public:
  static void Describe(base::Description<Tabs>& type) { type.Name("Tabs").Base<DataProviderControl>(); }

 protected:
  void OnSelectedIndexChanged(int oldIndex, int newIndex) override {
    story.push_back("index " + std::to_string(oldIndex) + " " + std::to_string(newIndex));
  }
  void OnSelectionChanged(const base::Value& value) override { story.push_back("data " + TextOf(value)); }
};

class Chooser : public DataProviderControlWithPreview {
 public:
  static void Describe(base::Description<Chooser>& type) {
    type.Name("Chooser").Base<DataProviderControlWithPreview>();
  }

 protected:
  // The chooser holds its own content, so the preview lives among its other children.
  Control* GetContentHolder() const override { return const_cast<Chooser*>(this); }
  // Shows a preview as soon as there is a list, before anything is selected.
  void OnDataProviderSet() override { RefreshPreview(); }
};

struct DataControlTest : ::testing::Test {
  UiWorld world;

  DataControlTest() { story.clear(); }
  static void Listen(DataProviderControl& control) {
    control.SelectionChanged() += [](EventArgument& argument) {
      const auto& change = SelectionEvents::SelectionChanged.GetContext(argument);
      story.push_back("event " + std::to_string(change.oldIndex) + " " + std::to_string(change.newIndex));
    };
  }
};

TEST_F(DataControlTest, TellsWhatIsSelected) {
  const auto tabs = world.app->AddChild<Tabs>();
  Listen(*tabs);
  // The index is remembered, though. Once the list arrives, "b" is selected, and that is not told
  // either.
  tabs->SetSelectedIndex(1);  // without a list nobody hears it
  EXPECT_THAT(story, ElementsAre());
  tabs->SetDataProvider(MakeDataList(std::vector<std::string>{"a", "b", "c"}));
  EXPECT_EQ(tabs->SelectedData(), base::Value("b"));

  tabs->SetSelectedIndex(2);
  // Selecting again what is already selected, by index or by data, tells nothing, so the three
  // calls make one change. The hook for the index comes first, then the one for the data, then the
  // event.
  tabs->SetSelectedIndex(2);
  tabs->SetSelectedData("c");
  EXPECT_THAT(std::exchange(story, {}), ElementsAre("index 1 2", "data c", "event 1 2"));
  // "x" is not in the list, so the index becomes -1 while the data is still passed on.
  tabs->SetSelectedData("x");
  EXPECT_THAT(std::exchange(story, {}), ElementsAre("index 2 -1", "data x", "event 2 -1"));
  // The index is -1 already, so clearing the data is no change to tell.
  tabs->SetSelectedData({});
  EXPECT_THAT(story, ElementsAre());
  // Silent means without the event: both hooks are still called. The index 9 is accepted although
  // the list has three elements, and its data is empty.
  tabs->ChangeSelectedItemSilently("a");
  tabs->ChangeSelectedIndexSilently(9);
  EXPECT_THAT(std::exchange(story, {}), ElementsAre("index -1 0", "data a", "index 0 9", "data "));
  EXPECT_FALSE(tabs->SelectedData());
}

TEST_F(DataControlTest, PreviewsTheFirstElementAndDataFromOutsideTheList) {
  const auto chooser = world.app->AddChild<Chooser>();
  // It is a label like the preview and comes first, so the preview can't be found by class or
  // position alone.
  chooser->AddChild<Label>()->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);  // a background
  chooser->SetPreviewInstantiator([] { return Create<Label>(); });
  chooser->SetDataProvider(MakeDataList(std::vector<std::string>{"a", "b"}));
  const auto* preview = dynamic_cast<Label*>(chooser->PreviewControl());
  ASSERT_TRUE(preview);
  EXPECT_EQ(preview->Text(), "a");
  chooser->SetSelectedData("other");
  // Read through the same pointer as before: the preview control is kept and only given new data.
  EXPECT_EQ(preview->Text(), "other");
  EXPECT_EQ(chooser->SelectedIndex(), -1);
  EXPECT_EQ(chooser->SelectedData(), base::Value("other"));
}

struct Person {
  // The virtual destructor makes the type polymorphic, so a pointer to Person can still reveal
  // that it holds a Keeper.
  std::string name;
  virtual ~Person() = default;
};
struct Keeper : Person {};
void Describe(base::Description<Person>& type) { type.Name("Person").Field<&Person::name>("Name"); }
void Describe(base::Description<Keeper>& type) { type.Name("Keeper").Base<Person>(); }

class PersonRow : public ListItem {
 public:
  static void Describe(base::Description<PersonRow>& type) { type.Name("PersonRow").Base<ListItem>(); }
};

TEST_F(DataControlTest, FindsRecordsBehindPointers) {
  base::RegisterTypes<Person, Keeper>();
  const auto keeper = std::make_shared<Keeper>();
  keeper->name = "Ann";
  // One object, held once as its own class and once as its base. Both must lead to the Keeper
  // inside, without a copy. For a class that doesn't fit, FindData gives null and GetData throws.
  for (const base::Value& data : {base::Value(keeper), base::Value(std::shared_ptr<Person>(keeper))}) {
    EXPECT_EQ(GetData<Person>(data).name, "Ann");
    EXPECT_EQ(FindData<Keeper>(data), keeper.get());
    EXPECT_FALSE(FindData<std::string>(data));
    EXPECT_THROW(GetData<std::string>(data), base::InvalidCastException);
  }
  EXPECT_EQ(GetData<Person>(*keeper).name, "Ann");
}

TEST_F(DataControlTest, ChoosesRowsByTheExactClassOfTheData) {
  base::RegisterTypes<Person, Keeper>();
  const auto rows = ListItemInstantiator::Get<ListItem>();
  rows->Map<Person, PersonRow>().Map<int, PersonRow>();
  // A data type can be mapped only once; a second row class for int is refused.
  EXPECT_THROW((rows->Map<int, ListItem>()), base::ArgumentException);

  const auto& person = base::TypeOf<PersonRow>();
  const auto& plain = base::TypeOf<ListItem>();
  EXPECT_EQ(&rows->Instantiate(std::make_shared<Person>())->GetType(), &person);
  EXPECT_EQ(&rows->Instantiate(7)->GetType(), &person);
  // Keeper derives from the mapped Person but has no mapping of its own, so it gets the default
  // row, as empty data does.
  EXPECT_EQ(&rows->Instantiate(std::make_shared<Keeper>())->GetType(), &plain);
  EXPECT_EQ(&rows->Instantiate({})->GetType(), &plain);
  EXPECT_EQ(&ListItemInstantiator::Get(person)->Instantiate({})->GetType(), &person);
  // A label is no list item, so it can't serve as a row.
  EXPECT_THROW(ListItemInstantiator::Get(base::TypeOf<Label>())->Instantiate({}), base::InvalidCastException);
}

TEST_F(DataControlTest, RowsShowThatTheyAreSelected) {
  const auto list = world.app->AddChild<ListControl>();
  const auto row = list->AddChild<PersonRow>();
  EXPECT_FALSE(row->IsSelected());
  // A row compares its own index with that of its list, so it needs both before it can be
  // selected.
  row->SetList(list.get());
  row->SetIndex(2);
  list->SetSelectedIndex(2);
  EXPECT_TRUE(row->IsSelected());
  row->Select();
  EXPECT_TRUE(row->HasState(VState::Selected));
  row->Deselect();
  EXPECT_FALSE(row->HasState(VState::Selected));
}

}  // namespace
}  // namespace ui
