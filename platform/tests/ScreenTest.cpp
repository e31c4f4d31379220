#include <gtest/gtest.h>

#include "platform/hosts/HeadlessHost.h"

namespace platform {
namespace {

TEST(Screen, KeepsItsResolutionAndSafeAreaInStepWithTheDisplay) {
  const HeadlessHost host({.width = 1000, .height = 2000, .insets = {.top = 100, .bottom = 40}});
  int changes = 0;
  Screen().Changed += [&changes] { ++changes; };
  EXPECT_EQ(Screen().SafeArea(), (base::Rect{0, 100, 1000, 1860}));

  Screen().SetResolution(500, 1000);
  EXPECT_EQ(Screen().SafeArea(), (base::Rect{0, 50, 500, 930}));
  Screen().SetDisplay({.width = 2000, .height = 1000});  // turned to its side
  EXPECT_EQ(Screen().Width(), 1000);
  EXPECT_EQ(Screen().Height(), 500);

  Screen().SetDisplay({.width = 0, .height = 0});  // minimised
  EXPECT_EQ(Screen().Width(), 1000);
  EXPECT_EQ(changes, 2);
}

TEST(ScreenKeyboard, WritesWhatIsTypedWithinItsLimit) {
  HeadlessHost host;
  const auto first = Input().OpenKeyboard({.text = "old"});
  const auto name = Input().OpenKeyboard({.text = "Jö", .maxLength = 5});
  EXPECT_FALSE(first->IsActive());

  const auto press = [&](KeyCode key) {
    Input().Post(InputState::KeyChange{key, true});
    Input().Post(InputState::KeyChange{key, false});
    host.RunFrame();
    host.RunFrame();
  };
  press(KeyCode::Backspace);
  Input().Post(InputState::TypedText{"€😀xyz"});
  host.RunFrame();
  EXPECT_EQ(name->Text(), "J€😀x");
  EXPECT_EQ(first->Text(), "old");
  press(KeyCode::Return);
  EXPECT_FALSE(name->IsActive());
  press(KeyCode::Backspace);
  EXPECT_EQ(name->Text(), "J€😀x");
}

}  // namespace
}  // namespace platform
