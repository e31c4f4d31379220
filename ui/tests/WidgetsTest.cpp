/*
 * Checks widgets from the outside: check boxes, toggle buttons, sliders, countdowns and sprite
 * sheets. The tests dispatch input events or advance time, then read the state, the look and the
 * number of change events. Each has its own UiWorld and often runs a frame first, so that sizes
 * and positions exist before they are used. Silent setters are checked to change the widget
 * without raising its event.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/QvTime.h"
#include "ui/controls/CheckBox.h"
#include "ui/controls/CountdownLabel.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/Slider.h"
#include "ui/controls/SpriteSheetAnimator.h"
#include "ui/controls/ToggleButton.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

struct WidgetsTest : ::testing::Test {
  UiWorld world;
  int changes = 0, heardByParent = 0;

  // Dispatches the event straight to the control, so no pointer has to be over it.
  static void Click(Control& control) {
    MouseButtonEventContext context;
    control.Dispatch(MouseEvents::Click, context);
  }
};

TEST_F(WidgetsTest, CheckBoxesFlipAndShowTheirMark) {
  const auto box = world.app->AddChild<CheckBox>();
  // Checking adds 1 and unchecking adds 10, so the 11 below means one of each, with the state up
  // to date when the handler ran.
  box->CheckedChanged() += [&] { changes += box->HasState(VState::Checked) ? 1 : 10; };  // the state comes first
  // The event stays with the box: a subscription at its parent hears nothing.
  world.app->Subscribe(CheckBox::CheckedChangedEvent, [&] { ++heardByParent; });
  world.Frame();
  EXPECT_FALSE(box->CheckBoxImage().Visible());

  Click(*box);
  EXPECT_TRUE(box->CheckBoxImage().Visible());
  KeyboardEventContext space;
  space.keyCode = KeyCode::Space;
  box->Dispatch(KeyboardEvents::Down, space);
  EXPECT_FALSE(box->CheckBoxImage().Visible());
  // The box is unchecked already, so this raises no event.
  box->SetChecked(false);
  box->SetCheckedSilently(true);
  EXPECT_TRUE(box->CheckBoxImage().Visible());
  EXPECT_EQ(changes, 11);
  EXPECT_EQ(heardByParent, 0);

  box->SetText("");
  EXPECT_FALSE(box->CheckBoxLabel().IncludeInLayout());
}

TEST_F(WidgetsTest, ToggleButtonsStayPressed) {
  const auto toggle = world.app->AddChild<ToggleButton>();
  toggle->CheckedChanged += [this] { ++changes; };
  world.Frame();
  Click(*toggle);
  EXPECT_TRUE(toggle->Checked());
  EXPECT_EQ(toggle->BackgroundColor(), UiColor::FromBytes(32, 32, 32));
  Click(*toggle);
  EXPECT_EQ(toggle->BackgroundColor(), UiColor::White);
  toggle->SetCheckedSilently(true);
  // Only the two clicks count, not the silent change.
  EXPECT_EQ(changes, 2);
}

TEST_F(WidgetsTest, SlidersFollowPointerAndKeys) {
  const auto slider = world.app->AddChild<Slider>();
  slider->Resize(ScaledPixels(200), ScaledPixels(40));
  slider->OnProgressChanged += [this] { ++changes; };
  world.Frame();
  const auto press = [&](UiVector2 offset) {
    MouseButtonEventContext context;
    // Event positions are global, so the slider's own position is added to the offset.
    context.position = ToUiVector2(slider->GlobalPosition()) + offset;
    slider->Dispatch(MouseEvents::Press, context);
  };
  const auto key = [&](KeyCode code) {
    KeyboardEventContext context;
    context.keyCode = code;
    slider->Dispatch(KeyboardEvents::Down, context);
  };
  press({100, 0});
  EXPECT_FLOAT_EQ(slider->Progress(), 0.5f);
  EXPECT_FLOAT_EQ(slider->ProgressForeground().Size().width, 100);
  // The handle starts 10 pixels before the pressed point, at 90, which puts the point inside it.
  EXPECT_FLOAT_EQ(slider->DragHandleButton().GlobalPosition().x + 10, slider->GlobalPosition().x + 100);
  // A press beyond the end is cut to 1. The arrow can't go further and raises no event, while
  // PageDown takes off 0.1, so there are three changes in all.
  press({300, 0});
  key(KeyCode::RightArrow);
  EXPECT_EQ(slider->Progress(), 1);
  key(KeyCode::PageDown);
  EXPECT_FLOAT_EQ(slider->Progress(), 0.9f);
  EXPECT_EQ(changes, 3);
  // Values are held between 0 and 1, and NaN becomes 0.
  for (const auto& [value, held] : {std::pair(-0.3f, 0.0f), {1.5f, 1}, {NAN, 0}, {0.25f, 0.25f}}) {
    slider->SetProgressSilently(value);
    EXPECT_EQ(slider->Progress(), held);
  }
  EXPECT_EQ(changes, 3);

  slider->SetOrientation(Orientation::Vertical);
  // The progress is still 0.25, which along the height of 40 makes 10 pixels. The press at 30 then
  // gives 30 / 40.
  EXPECT_EQ(slider->ProgressForeground().Size(), (UiSize{10, 10}));
  press({0, 30});
  EXPECT_FLOAT_EQ(slider->Progress(), 0.75f);
}

TEST_F(WidgetsTest, CountdownsTellTheTimeLeft) {
  const auto countdown = world.app->AddChild<CountdownLabel>();
  // From an hour on the two largest units are shown and the rest is dropped: 91800 seconds are 1
  // day, 1 hour and 30 minutes.
  const std::pair<int, const char*> cases[] = {{59 * 60 + 59, "59:59"}, {309, "05:09"},   {3600, "1h 0m"},
                                               {86399, "23h 59m"},      {91800, "1d 1h"}, {0, "00:00"}};
  for (const auto& [seconds, text] : cases) {
    // The extra second is used up by the frame, so exactly the given time is left when the text is
    // read.
    countdown->SetEventTime(core::QvTime::UtcNow() + base::TimeSpan::FromSeconds(seconds + 1));
    world.Frame(1);
    EXPECT_EQ(countdown->Label().Text(), text);
  }
  EXPECT_TRUE(countdown->Visible());
  countdown->SetHideOnExpire(true);
  // Hiding takes effect with the next frame, not in the setter.
  world.Frame(1);
  EXPECT_FALSE(countdown->VisibleAndIncludeInLayout());
}

TEST_F(WidgetsTest, SpriteSheetsPlayTheirNumberedPictures) {
  const auto image = world.app->AddChild<Image>();
  image->SetSource("Sparks/anim_0010.png");
  const auto animator = image->AddComponent<SpriteSheetAnimator>();
  animator->SpritesCount = 12;
  // Starts the component without letting time pass, so the times below begin at 0.
  world.Frame(0);
  animator->Reset();
  // Time adds up over the calls. After 0.03 no step is due and the source stays; 0.045 in all
  // gives picture 1, counted from 0 and not from 10; 0.145 gives 3; 0.505 runs past 0011 and wraps
  // to 0000.
  const std::pair<float, const char*> cases[] = {{0.03f, "0010"}, {0.015f, "0001"}, {0.1f, "0003"}, {0.36f, "0000"}};
  for (const auto& [seconds, number] : cases) {
    animator->Update(seconds);
    EXPECT_EQ(image->Source(), std::string("Sparks/anim_") + number + ".png");
  }
  // Sources that don't fit the pattern of a numbered picture are left alone, however much time
  // passes.
  for (const char* other : {"Sparks/anim.png", "12", "", "7.mp4"}) {
    image->SetSource(other);
    animator->Reset();
    animator->Update(1);
    EXPECT_EQ(image->Source(), other);
  }
}

}  // namespace
}  // namespace ui
