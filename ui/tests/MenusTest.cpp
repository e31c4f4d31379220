#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <numeric>

#include "ui/overlays/ContextMenu.h"
#include "ui/overlays/DropDown.h"
#include "ui/overlays/FatalErrorPopup.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

struct MenusTest : ::testing::Test {
  UiWorld world;
  PopupHolder& popups = world.app->Popups();

  template <class T>
  std::shared_ptr<T> Add(UiBounds bounds) {
    const auto control = world.app->SceneHolder().AddChild<T>();
    control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    control->SetBounds(bounds);
    return control;
  }
  static void PressKey(Control& control, KeyCode key) {
    KeyboardEventContext context;
    context.keyCode = key;
    control.Dispatch(KeyboardEvents::Down, context);
  }
  void ClickRow(int menu, int row) {
    auto& opened = dynamic_cast<MenuPopup&>(*popups.GetChild(menu));
    opened.List().GetListItem(row)->Dispatch(MouseEvents::Click);
    world.Frame();
  }
};

TEST_F(MenusTest, ClosesTheWholeChainOfMenusAtAChoice) {
  std::vector<std::string> chosen;
  MenuData leaf("leaf", [&] { chosen.push_back("action"), throw base::Exception("It fails"); });
  leaf.paramAction = [&](const MenuData& entry) { chosen.push_back(entry.name); };
  MenuData branch("branch"), root("root"), other("other");
  branch.children->emplace_back(std::make_shared<MenuData>(leaf));
  other.children->emplace_back(std::make_shared<MenuData>("unused"));
  root.children->emplace_back(std::make_shared<MenuData>(branch));

  const auto card = Add<Group>(UiBounds::At(100, 100, 50, 20));
  const auto addon = card->AddComponent<ContextMenuAddon>();
  EXPECT_EQ(addon->Show(), nullptr);
  addon->Add(root);
  addon->Add(MenuSeparator());
  addon->Add(other);
  MouseButtonEventContext release;
  release.button = MouseButton::Left;
  card->Dispatch(MouseEvents::Release, release);
  EXPECT_TRUE(popups.NothingIsOpened());
  release.button = MouseButton::Right;
  card->Dispatch(MouseEvents::Release, release);
  card->Dispatch(MouseEvents::Release, release);
  world.Frame();
  ASSERT_EQ(popups.ChildCount(), 1);
  EXPECT_EQ(popups.GetChild(0)->Position(), (UiVector2{150, 100}));

  ClickRow(0, 2);
  ClickRow(0, 1);
  EXPECT_EQ(popups.ChildCount(), 2);
  ClickRow(0, 0);  // in the place of the other
  ClickRow(1, 0);
  EXPECT_EQ(popups.ChildCount(), 3);
  ClickRow(2, 0);
  EXPECT_THAT(chosen, ElementsAre("action", "leaf"));
  EXPECT_TRUE(popups.NothingIsOpened());
  EXPECT_EQ(world.game.log.Take().size(), 1u);

  addon->Show();
  ClickRow(0, 0);
  card->Destroy();
  EXPECT_TRUE(popups.NothingIsOpened());
}

TEST_F(MenusTest, DropsDownAsFarAsItsRowsNeed) {
  const auto dropDown = Add<DropDown>(UiBounds::At(100, 100, 200, 50));
  for (const auto& [rows, height] : {std::pair(3, 150.0f), std::pair(30, 500.0f)}) {
    dropDown->SetDataProvider(MakeDataList(std::vector<int>(size_t(rows), 7)));
    dropDown->ShowPopup();
    world.Frame();
    EXPECT_EQ(dropDown->Popup()->Size(), (UiSize{200, height}));
    EXPECT_EQ(dropDown->Popup()->Position(), (UiVector2{100, 150}));
    EXPECT_TRUE(dropDown->HasState(VState::Expanded));
    EXPECT_EQ(dropDown->ShowPopup(), dropDown->Popup());
    dropDown->Popup()->Close();
    EXPECT_FALSE(dropDown->HasState(VState::Expanded));
  }
}

TEST_F(MenusTest, SelectsByClickAndByKeys) {
  const auto dropDown = Add<DropDown>(UiBounds::At(100, 100, 200, 50));
  dropDown->SetDataProvider(MakeDataList(std::vector<std::string>{"Win", "Draw", "Loss"}));
  const auto shown = [&] { return dropDown->ContentHolder().GetByType<DropDownItem>()->Button().Text(); };
  EXPECT_EQ(shown(), "Win");
  dropDown->Dispatch(MouseEvents::Click);
  world.Frame();
  ClickRow(0, 1);
  EXPECT_EQ(shown(), "Draw");
  EXPECT_TRUE(popups.NothingIsOpened());
  for (const KeyCode key : {KeyCode::DownArrow, KeyCode::DownArrow}) PressKey(*dropDown, key);
  EXPECT_EQ(shown(), "Loss");
  for (int i = 0; i < 5; ++i) PressKey(*dropDown, KeyCode::UpArrow);
  EXPECT_EQ(dropDown->SelectedIndex(), 0);

  PressKey(*dropDown, KeyCode::Return);
  EXPECT_TRUE(dropDown->IsExpanded());
  dropDown->Destroy();
  EXPECT_TRUE(popups.NothingIsOpened());
}

TEST_F(MenusTest, ShowsTheSelectedRowAndGivesTheFocusBack) {
  const auto before = Add<Button>(UiBounds::At(500, 100, 200, 50));
  const auto dropDown = Add<DropDown>(UiBounds::At(100, 100, 200, 50));
  std::vector<int> numbers(40);
  std::iota(numbers.begin(), numbers.end(), 0);
  dropDown->SetDataProvider(MakeDataList(numbers));
  dropDown->SetSelectedIndex(20);
  world.Frame();
  before->Focus();
  dropDown->ShowPopup();
  world.Frame();
  world.Frame();
  const MenuPopup& popup = *dropDown->Popup();
  const UiBounds row = popup.List().GetListItem(20)->UiScreenBounds(), shown = popup.UiScreenBounds();
  EXPECT_NEAR(row.y + row.height / 2, shown.y + shown.height / 2, 1);
  PressKey(*popup.List().GetListItem(0), KeyCode::A);
  dropDown->Popup()->Close();
  world.Frame();
  EXPECT_TRUE(dropDown->HasFocus());
}

TEST_F(MenusTest, CopiesFatalErrorsForTheReport) {
  FatalErrorPopup::Open(*world.app, "It broke\nhere", "Fatal error");
  world.Frame();
  EXPECT_EQ(world.infrastructure->Clipboard(), "It broke\nhere");
  const auto* popup = popups.TopControl<FatalErrorPopup>();
  EXPECT_EQ(popup->Title(), "Fatal error");
  popup->OkButton().Dispatch(MouseEvents::Click);
  EXPECT_TRUE(popups.NothingIsOpened());
}

}  // namespace
}  // namespace ui
