/*
 * Checks a button through its public surface: which of its parts show, where they are placed,
 * which keys click it, and how data and styles reach its caption. Setting the text directly shows
 * the label, whereas data and styles change the text and leave a hidden label hidden. The tests
 * therefore look at Text() and at the visibility of the label separately.
 */
#include "ui/controls/Button.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

// Data without a caption of its own, which gives its text through Localize.
struct Price : ILocalizable {
  static void Describe(base::Description<Price>& type) { type.Name("Price").Base<ILocalizable>(); }
  std::string Localize() const override { return "12 coins"; }
};

struct ButtonTest : ::testing::Test {
  UiWorld world;
  std::shared_ptr<Button> button = world.app->AddChild<Button>();
  int clicks = 0;

  // Sends only the key going down, so a click must not depend on its release.
  void Press(KeyCode key) {
    KeyboardEventContext context;
    context.keyCode = key;
    button->Dispatch(KeyboardEvents::Down, context);
  }
};

TEST_F(ButtonTest, ShowsCaptionAndIconWhileTheyHaveSomethingToShow) {
  EXPECT_FALSE(button->Label().Visible());
  button->SetText("OK");
  button->SetIconSource("ok.png");
  EXPECT_TRUE(button->Label().VisibleAndIncludeInLayout());
  EXPECT_TRUE(button->Icon().VisibleAndIncludeInLayout());
  button->SetText("");
  button->SetIconSource("");
  EXPECT_FALSE(button->Label().Visible());
  EXPECT_FALSE(button->Icon().Visible());
  // A hidden icon also leaves the layout, or it would keep its place in the row.
  EXPECT_FALSE(button->Icon().IncludeInLayout());
}

TEST_F(ButtonTest, PlacesItsPartsInARowOverTheBackground) {
  button->Resize(ScaledPixels(200), ScaledPixels(60));
  button->SetIconSource("ok.png");
  button->SetText("OK");
  // Makes the label as large as its text. It then has to begin beyond the right edge of the icon,
  // which is 40 wide.
  button->Label().Resize(TextSize(), TextSize());
  world.Frame();
  EXPECT_EQ(button->Background().Size(), (UiSize{200, 60}));
  EXPECT_TRUE(button->Icon().Size().Approximately({40, 40}));
  EXPECT_GT(button->Label().X(), button->Icon().X() + 40);
}

TEST_F(ButtonTest, IsClickedByItsKeys) {
  // Listens on the app and not on the button, so the clicks have to travel up the tree.
  world.app->Click() += [this] { ++clicks; };
  // The first three keys click, and the last two must do nothing, which makes 3.
  for (KeyCode key : {KeyCode::Return, KeyCode::KeypadEnter, KeyCode::Space, KeyCode::A, KeyCode::Escape}) Press(key);
  EXPECT_EQ(clicks, 3);
}

TEST_F(ButtonTest, TakesItsCaptionFromAnyData) {
  // A caption may come from a string, from button data, from something localizable by value or by
  // pointer, from the name of an enumerator, from a number or from nothing at all.
  const std::pair<base::Value, const char*> cases[] = {
      {"Buy", "Buy"},
      {ButtonData{"Sell", "sell.png"}, "Sell"},
      {Price(), "12 coins"},
      {std::make_shared<Price>(), "12 coins"},
      {MouseButton::Left, "Left"},
      {7, "7"},
      {2.5f, "2.5"},
      {{}, ""},
  };
  // The same button is used throughout, so a caption left over from the case before would be
  // noticed.
  for (const auto& [data, caption] : cases) {
    button->SetData(data);
    EXPECT_EQ(button->Text(), caption);
    EXPECT_FALSE(button->Label().Visible());
  }
}

TEST_F(ButtonTest, LetsStylesChangeItsParts) {
  button->ApplyCss("Text", "Styled");
  button->ApplyCss("BackgroundAlignment", Alignment::TopLeft);
  button->ApplyCss("FlipDirection", FlipDirection::Both);
  button->ApplyCss("TextColor", UiColor::Red);
  EXPECT_EQ(button->Text(), "Styled");
  EXPECT_FALSE(button->Label().Visible());
  EXPECT_EQ(button->GetCssProperty("BackgroundAlignment"), base::Value(Alignment::TopLeft));
  EXPECT_EQ(button->Background().FlipDirection(), FlipDirection::Both);
  EXPECT_EQ(button->Label().Color(), UiColor::Red);
  // Style values are not converted: a string for a colour throws instead of being parsed or
  // ignored.
  EXPECT_THROW(button->ApplyCss("TextColor", "red"), base::InvalidCastException);
}

}  // namespace
}  // namespace ui
