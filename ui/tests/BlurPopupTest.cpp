/*
 * Opens full-screen popups that cover the scene with a blurred, darkened picture of it, and reads
 * pixels to check what is seen. The fixture lays a green image in the scene holder and draws once,
 * and the tests then let frames pass and look at whether the scene is hidden, shown again or
 * photographed anew. The scene may be hidden only while a popup that has its picture covers it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/controls/Control3D.h"
#include "ui/overlays/BlurFullscreenPopup.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

// Adds nothing but a type name, which comes back in the name of the backdrop picture.
class GreyPage : public BlurFullscreenPopup {
 public:
  static void Describe(base::Description<GreyPage>& type) { type.Name("GreyPage").Base<BlurFullscreenPopup>(); }
};

struct BlurPopupTest : ::testing::Test {
  DrawnWorld world{64, 64};
  PopupHolder& popups = world.app->Popups();

  BlurPopupTest() {
    QvAnimator::Init();
    world.app->SceneHolder().AddChild<Image>()->SetColor(UiColor::Green);
    world.TakePicture();  // without a screen, nothing is really drawn before the first one
  }
  void Frames(int count) {
    // 1/32 of a second is exact in binary. Twenty frames are 0.625 seconds, by which the page is
    // expected to have opened or closed.
    for (int i = 0; i < count; ++i) world.Frame(1 / 32.0f);
  }
  bool IsSceneShown() const { return world.app->SceneHolder().Visible(); }
};

TEST_F(BlurPopupTest, LiesOverABlurredPictureOfTheScreen) {
  const auto page = popups.Open<GreyPage>();
  EXPECT_EQ(page->Alpha(), 0);
  EXPECT_TRUE(page->GloballyVisible()) << "taps would reach what lies behind";
  Frames(1);
  EXPECT_EQ(page->Alpha(), 1);
  EXPECT_EQ(page->BackgroundDisabler().Image().Source(), "blurBackgroundGreyPage.jpg");
  Frames(20);
  EXPECT_FALSE(IsSceneShown());
  const auto covered = world.TakePicture().At(32, 32);
  // The green comes out at about 0.45; the tolerance of 0.02 is about five steps of 255.
  EXPECT_NEAR(covered.g, 115 / 255.0f, 0.02f);
  EXPECT_LT(covered.r, 0.02f);

  // One above it has a picture of its own.
  const auto second = popups.Open<GreyPage>();
  Frames(20);
  second->Close();
  Frames(20);
  // The first page must still show its own picture. One taken while the page covered the screen
  // would have been darkened twice.
  EXPECT_NEAR(world.TakePicture().At(32, 32).g, covered.g, 0.02f);
}

TEST_F(BlurPopupTest, HasANewPictureInAWindowOfAnotherShape) {
  popups.Open<GreyPage>();
  Frames(20);
  const auto above = popups.Open<Popup>();
  // A new picture must not disturb what lies above the page, so this alpha has to be the same
  // afterwards.
  above->SetAlpha(0.5f);
  // Added after the page took its picture, so red can only appear in the backdrop if another one
  // was taken.
  const auto band = world.app->SceneHolder().AddChild<Image>();  // over the green
  band->SetColor(UiColor::Red);
  band->SetOverrideParentLayout(ParentLayoutOverrideType::Alignment);
  band->Resize(Percents(100), Percents(40));
  // The window goes from square to 1.5:1, back to 1:1 and then to 4:1.
  for (const int width : {384, 256, 1024}) {
    platform::Screen().SetDisplay({.width = width, .height = 256});
    Frames(20);
  }
  EXPECT_FALSE(IsSceneShown());
  EXPECT_EQ(above->Alpha(), 0.5f);
  above->Destroy();
  const platform::Picture picture = world.TakePicture();
  // Forty percent of 256 is about 102 pixels, so row 128 lies on the band and row 12 on the green.
  // Only ratios are compared, since the picture is blurred and darkened.
  const auto top = picture.At(512, 12), middle = picture.At(512, 128);
  EXPECT_GT(top.g, 2 * top.r);
  EXPECT_GT(middle.r, 2 * middle.g);
}

TEST_F(BlurPopupTest, KeepsAMatchThatIsPlayedBehindIt) {
  // With a Scene3D in it, the scene stays visible behind the open page.
  world.app->SceneHolder().AddChild<Scene3D>();
  popups.Open<GreyPage>();
  Frames(20);
  EXPECT_TRUE(IsSceneShown());
}

// It opens at once then, and must not hide the screen before that is in its backdrop.
TEST_F(BlurPopupTest, HasItsBackdropWithoutAnAnimation) {
  const auto page = Create<GreyPage>();
  page->UseDefaultAnimation = false;
  popups.Open(page);
  Frames(4);
  EXPECT_FALSE(IsSceneShown());
  EXPECT_NEAR(world.TakePicture().At(32, 32).g, 115 / 255.0f, 0.02f);
}

// Whatever happens to it at whatever moment, in the end it is open, or gone and the screen is back.
TEST_F(BlurPopupTest, LeavesTheScreenAsItWasWheneverItGoes) {
  for (int frames = 0; frames < 16; ++frames) {
    for (const char* end : {"close", "destroy", "reopen", "destroy while it closes"}) {
      SCOPED_TRACE(std::string(end) + " after " + std::to_string(frames));
      const auto page = popups.Open<GreyPage>();
      Frames(frames);
      // The names are plain character pointers, so one side has to be a string to compare the text
      // and not the addresses.
      if (end != std::string("destroy")) page->Close();
      // Waits half as long again, rounded down: 15 frames are followed by 7. For "destroy" the
      // page is still open during this time.
      if (end != std::string("close")) Frames(frames / 2);
      if (std::string(end).starts_with("destroy")) page->Destroy();
      // The close may have finished during the wait and destroyed the page, and then there is
      // nothing left to show.
      if (end == std::string("reopen") && !page->IsDestroyed()) {
        page->Show();
        Frames(20);
        EXPECT_TRUE(page->Visible());
        EXPECT_EQ(page->Content().Alpha(), 1);
        EXPECT_FALSE(IsSceneShown());
        page->Close();
      }
      Frames(20);
      EXPECT_TRUE(IsSceneShown());
      EXPECT_TRUE(popups.NothingIsOpened());
      EXPECT_THAT(world.game.log.Take(), ::testing::IsEmpty());
    }
  }
}

}  // namespace
}  // namespace ui
