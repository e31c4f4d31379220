#include "ui/overlays/PopupController.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "ui/overlays/Popup.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

class MainScreen : public UiScreen {
 public:
  static void Describe(base::Description<MainScreen>& type) { type.Name("MainScreen").Base<UiScreen>(); }
};
class GameModes : public Popup, public IGameModePopup {
 public:
  static void Describe(base::Description<GameModes>& type) { type.Name("GameModes").Base<Popup>(); }
};

struct PopupControllerTest : ::testing::Test {
  UiWorld world;
  std::vector<std::string> shown;
  PopupHolder& popups = world.app->Popups();

  struct Recap : PopupController::PopupData {
    Recap(PopupControllerTest& test, std::string name, bool isValid = true)
        : test(test), name(std::move(name)), isValid(isValid) {}
    void Show() override {
      test.shown.push_back(name);
      test.popups.Open<Popup>();
      if (name == "first") PopupController::Instance().ShowPopup(std::make_shared<Recap>(test, "follower"), true);
    }
    bool IsValid() const override { return isValid; }

    PopupControllerTest& test;
    std::string name;
    bool isValid;
  };
  struct OtherRecap : Recap {
    using Recap::Recap;
  };
  struct Offer : Recap {
    using Recap::Recap;
    bool ComesLast() const override { return true; }
  };

  void Frames(int count) {
    while (count-- > 0) world.Frame();
  }
};

TEST_F(PopupControllerTest, ShowsOneAtATimeWhenNothingIsInTheWay) {
  auto& queue = PopupController::Instance();
  queue.ShowPopup(std::make_shared<Offer>(*this, "offer"));
  queue.ShowPopup(std::make_shared<Recap>(*this, "last"));
  queue.ShowPopup(std::make_shared<OtherRecap>(*this, "cleared"));
  queue.ShowPopup(std::make_shared<Recap>(*this, "outdated", false), true);
  queue.ShowPopup(std::make_shared<Recap>(*this, "first"), true);
  queue.ClearPopupData<OtherRecap>();
  Frames(5);
  EXPECT_THAT(shown, ElementsAre());

  world.app->OpenScene<MainScreen>();
  Frames(10);
  EXPECT_THAT(shown, ElementsAre("first"));
  popups.CloseTopControl();
  popups.Open<GameModes>();
  Frames(10);
  EXPECT_THAT(shown, ElementsAre("first", "follower"));
  popups.CloseTopControl();
  Frames(10);
  EXPECT_THAT(shown, ElementsAre("first", "follower", "last"));
  popups.CloseTopControl();
  Frames(10);
  EXPECT_THAT(shown, ElementsAre("first", "follower", "last", "offer"));
  popups.CloseTopControl();
  Frames(10);
  EXPECT_EQ(shown.size(), 4u);
}

// Whoever lifts a player mustn't find a popup under his finger.
TEST_F(PopupControllerTest, WaitsUntilTheFingerIsLifted) {
  using enum platform::TouchPhase;
  world.app->OpenScene<MainScreen>();
  Frames(5);
  platform::Input().Post(platform::InputState::TouchChange{0, Began, {10, 10}});
  Frames(2);
  PopupController::Instance().ShowPopup(std::make_shared<Recap>(*this, "news"));
  Frames(10);
  EXPECT_THAT(shown, ElementsAre());
  platform::Input().Post(platform::InputState::TouchChange{0, Ended, {10, 10}});
  Frames(10);
  EXPECT_THAT(shown, ElementsAre("news"));
}

}  // namespace
}  // namespace ui
