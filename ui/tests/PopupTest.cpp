#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "platform/input/Input.h"
#include "ui/lists/ScrollView.h"
#include "ui/overlays/AlertPopup.h"
#include "ui/overlays/OpenAddons.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using platform::InputState;
using platform::TouchPhase;
using ::testing::ElementsAre;
using testing::UiWorld;

class ShopScreen : public UiScreen, public IScreenWithSubScreens {
 public:
  static void Describe(base::Description<ShopScreen>& type) { type.Name("ShopScreen").Base<UiScreen>(); }
  Control* OpenSubScreen(const base::Type& type) override {
    page = type.name;
    return nullptr;
  }
  std::string page;
};

struct PopupTest : ::testing::Test {
  std::vector<AlertPopupButton> answers;  // outlives the world, which closes its alerts when it goes
  UiWorld world;
  PopupHolder& popups = world.app->Popups();
  AlertPopupData::Handler remember = [this](AlertPopupButton button) { answers.push_back(button); };

  void Tap(UiVector2 point) {
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      platform::Input().Post(InputState::TouchChange{0, phase, {point.x, point.y}});
      world.Frame();
    }
  }
  void Tap(const Control& control) {
    const UiSize size = control.Size();
    Tap(ToUiVector2(control.GlobalPosition()) + UiVector2{size.width / 2, size.height / 2});
  }
  void PressEscape() {
    platform::Input().Post(InputState::KeyChange{KeyCode::Escape, true});
    platform::Input().Post(InputState::KeyChange{KeyCode::Escape, false});
    world.Frame();
    world.Frame();
  }
};

TEST_F(PopupTest, TellsHowAnAlertEnded) {
  struct Case {
    const char* name;
    base::Callback<void(AlertPopup&)> end;
    AlertPopupButton answer;
  };
  const Case cases[] = {
      {"first button", [this](AlertPopup& alert) { Tap(alert.Button0()); }, AlertPopupButton::Button0},
      {"second button", [this](AlertPopup& alert) { Tap(alert.Button1()); }, AlertPopupButton::Button1},
      {"cross", [this](AlertPopup& alert) { Tap(alert.CloseButton()); }, AlertPopupButton::Close},
      {"beside it",
       [this](AlertPopup&) {
         Tap({5, 5});
       },
       AlertPopupButton::Close},
      {"Escape", [this](AlertPopup&) { PressEscape(); }, AlertPopupButton::Close},
      {"with its layer", [this](AlertPopup&) { popups.DestroyAllChildren(); }, AlertPopupButton::Close},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    AlertPopupData data = AlertPopupData::YesNoAlert();
    data.showCloseButton = true;
    data.closeHandler = remember;
    const auto alert = AlertPopupDataUtil::Open(popups, data);
    world.Frame();
    each.end(*alert);
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre(each.answer));
    EXPECT_TRUE(alert->IsDestroyed());
    EXPECT_TRUE(popups.NothingIsOpened());
  }
}

TEST_F(PopupTest, KeepsTouchesFromWhatIsBehindWhileItIsModal) {
  int clicks = 0;
  const auto behind = world.app->SceneHolder().AddChild<Button>();
  behind->Click() += [&clicks] { ++clicks; };
  const auto alert = AlertPopupDataUtil::OpenYesNoAlert(popups, "", "Really?", remember);
  world.Frame();
  EXPECT_FALSE(alert->ShowHeader());
  Tap({5, 5});
  EXPECT_EQ(clicks, 0);
  EXPECT_FALSE(alert->IsDestroyed());
  alert->SetIsModal(false);
  world.Frame(1);  // no double tap
  Tap({5, 5});
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(alert->IsDestroyed());
}

TEST_F(PopupTest, IsAsHighAsItsContentUnlessItHasAHeight) {
  const auto alert = AlertPopupDataUtil::OpenOkAlert(popups, "Title", "Text");
  world.Frame();
  EXPECT_NEAR(alert->Size().height, 40 + alert->Content().Size().height + 60, 0.01f);
  EXPECT_GT(alert->Content().Size().height, 20);
  alert->SetHeight(ScaledPixels(400));
  world.Frame();
  EXPECT_NEAR(alert->Content().Size().height, 300, 0.01f);
  EXPECT_FALSE(alert->Button1().Visible());
}

TEST_F(PopupTest, ClosesAlertsWhoseHandlersFail) {
  const auto alert =
      AlertPopupDataUtil::OpenOkAlert(popups, "", "", [](AlertPopupButton) { throw base::Exception("No"); });
  alert->Close();
  EXPECT_TRUE(popups.NothingIsOpened());
  EXPECT_THAT(world.game.log.Take(), ElementsAre(::testing::HasSubstr("The answer to an alert failed")));
}

TEST_F(PopupTest, MayCloseWhileItsListIsScrolled) {
  const auto popup = popups.Open<Popup>();
  const auto list = popup->AddChild<ScrollView>();
  list->SetSize({400, 400});
  for (int i = 0; i < 14; ++i) list->ContentHolder().AddChild<Group>();
  world.Frame();
  list->Subscribe(ScrollEvents::ProgressChanged, [&popup] { popup->Close(); });
  const UiVector2 point = ToUiVector2(list->GlobalPosition()) + UiVector2{200, 350};
  platform::Input().Post(InputState::TouchChange{0, TouchPhase::Began, {point.x, point.y}});
  world.Frame();
  for (int i = 1; i <= 5; ++i) {
    platform::Input().Post(InputState::TouchChange{0, TouchPhase::Moved, {point.x, point.y - 50 * float(i)}});
    world.Frame();
  }
  platform::Input().Post(InputState::TouchChange{0, TouchPhase::Ended, {point.x, point.y - 250}});
  world.Frame(1);
  EXPECT_TRUE(popup->IsDestroyed());
  EXPECT_THAT(world.game.log.Take(), ::testing::IsEmpty());
}

TEST_F(PopupTest, OpensWhatSkinsName) {
  base::RegisterTypes<ShopScreen, AlertPopup, AlertPopupData, Button>();
  const auto button = world.app->AddChild<Button>();
  const auto openPopup = button->AddComponent<OpenPopupAddon>();
  openPopup->PopupToOpen = "AlertPopup";
  openPopup->Execute();
  openPopup->PassData = true;
  button->SetData(AlertPopupData::OkAlert());
  openPopup->Execute();
  EXPECT_EQ(popups.ChildCount(), 2);
  EXPECT_EQ(popups.TopControl<AlertPopup>()->Button0().Text(), "Ok");
  openPopup->PopupToOpen = "Button";
  EXPECT_THROW(openPopup->Execute(), base::InvalidCastException);

  const auto openPage = button->AddComponent<OpenSubScreenAddon>();
  openPage->SceneToOpen = "ShopScreen";
  openPage->Execute();
  auto* shop = dynamic_cast<ShopScreen*>(world.app->CurrentScreenRoot());
  ASSERT_TRUE(shop);
  openPage->SceneToOpen = "Button";
  openPage->Execute();
  EXPECT_EQ(shop->page, "Button");
}

TEST_F(PopupTest, AnswersCodeThatKnowsNoScreens) {
  core::InjectionMapper::RegisterInstance<core::IPopupManager>(std::make_shared<PopupManager>());
  std::vector<bool> confirmed;
  const auto confirm = [&confirmed](bool hasConfirmed) { confirmed.push_back(hasConfirmed); };
  core::PopupManager::OpenOkAlert("Title", "Text", confirm);
  popups.CloseTopControl();
  core::PopupManager::OpenYesNoAlert("Title", "Text", confirm);
  popups.CloseTopControl();
  core::PopupManager::OpenYesNoAlert("Title", "Text", confirm);
  world.Frame();
  Tap(popups.TopControl<AlertPopup>()->Button0());
  EXPECT_THAT(confirmed, ElementsAre(true, false, true));
}

}  // namespace
}  // namespace ui
