/*
 * Checks the conversion of units, named conditions, the popup for fatal errors and the constants
 * for skins. The conditions and the error popup are set for the whole process, with lambdas that
 * refer to locals of the test. Both tests therefore set them back to null at their end; otherwise
 * later code could call into variables that are gone.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

#include "ui/input/MouseAndTouchSettings.h"
#include "ui/style/Conditions.h"
#include "ui/style/UiConstants.h"
#include "ui/tests/UiWorld.h"
#include "ui/tree/UiSettingsCreator.h"

namespace ui {
namespace {

using testing::UiWorld;

TEST(UiSettings, FollowTheHeightOfTheScreen) {
  UiSettings settings;
  settings.SetOriginalSize({1080, 1920});
  settings.SetSize({1080, 2400});
  // 2400 / 1920; the way back is 1 / 1.25 = 0.8. Width plays no part, as the size of 1440 by 1920
  // below shows.
  EXPECT_EQ(settings.ConvertScaledPixelsToPixels(1), 1.25f);
  EXPECT_EQ(settings.ConvertPixelsToScaledPixels(1), 0.8f);
  settings.SetUseFixedSpToPx(true);
  EXPECT_EQ(settings.ConvertScaledPixelsToPixels(1), 1);
  settings.SetUseFixedSpToPx(false);
  settings.SetSize({1440, 1920});
  EXPECT_EQ(settings.ConvertScaledPixelsToPixels(1), 1);
  // An inch is 25.4 mm, so 254 dots per inch are 10 pixels per millimetre.
  settings.SetDotsPerInch(254);
  EXPECT_FLOAT_EQ(settings.ConvertMillimetersToPixels(3), 30);
}

TEST(Conditions, HoldWhileTheirTestDoes) {
  bool isRich = false;
  const auto provider = std::make_shared<ConditionProvider>();
  provider->Set("always");
  provider->Set("rich", [&isRich] { return isRich; });
  // A name can't be set twice, with or without a test.
  EXPECT_THROW(provider->Set("rich"), base::ArgumentException);
  // Until Init hands over the provider, no condition holds.
  EXPECT_FALSE(Conditions::IsSet("always"));
  Conditions::Init(provider);
  EXPECT_TRUE(Conditions::IsSet("always"));
  EXPECT_FALSE(Conditions::IsSet("rich"));
  // The test runs at each question, so the change shows without another Set.
  isRich = true;
  EXPECT_TRUE(Conditions::IsSet("rich"));
  EXPECT_TRUE(provider->Clear("rich"));
  EXPECT_FALSE(Conditions::IsSet("rich"));
  Conditions::Init(nullptr);
}

class ErrorPopup : public Control {
 public:
  static void Describe(base::Description<ErrorPopup>& type) { type.Name("ErrorPopup").Base<Control>(); }
};

// Errors come from any thread, in swarms, and from the popup itself.
TEST(FatalErrors, ComeUpOneAtATimeOnTheMainThread) {
  UiWorld world;
  std::vector<std::string> shown;
  std::shared_ptr<Control> popup;
  UiSettingsCreator::InitDefaultSettings(true);
  UiSettingsCreator::SetErrorPopup([&](Application& application, const std::string& message, const std::string&) {
    shown.push_back(message.substr(0, message.find('\n')));
    // An error raised while the popup is being made: it must not open a second one, and "popup"
    // never turns up in shown.
    core::QvLog::FatalError("popup");
    // The returned control tells when the popup is gone and the next error may come up.
    return popup = application.AddChild<ErrorPopup>();
  });

  std::thread([] {
    core::QvLog::FatalError("first");
    core::QvLog::FatalError("second");
  }).join();
  // The thread has ended, but its errors wait for a frame on the main thread.
  EXPECT_THAT(shown, ::testing::IsEmpty());
  for (int i = 0; i < 3; ++i) world.Frame();
  EXPECT_THAT(shown, ::testing::ElementsAre("first"));
  popup->Destroy();
  core::QvLog::FatalError("third");
  world.Frame();
  // "second" came while the popup was up and is dropped, not kept for later.
  EXPECT_THAT(shown, ::testing::ElementsAre("first", "third"));
  UiSettingsCreator::SetErrorPopup(nullptr);
}

TEST(UiConstants, AreThereForSkins) {
  EXPECT_EQ(UiConstants::Get("PaddingsLR").As<UiDimensionOffsets>(), UiDimensionOffsets(0, ScaledPixels(25)));
  EXPECT_EQ(UiConstants::Get("CtaAcid").As<UiColor>().r, 218 / 255.0f);
  // An unknown name gives an empty value and does not throw.
  EXPECT_FALSE(UiConstants::Get("Absent"));
}

}  // namespace
}  // namespace ui
