#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "content/text/QvLocalization.h"
#include "core/SystemCallsProxy.h"
#include "platform/Services.h"
#include "platform/input/Input.h"
#include "platform/input/Screen.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "ui/controls/Addons.h"
#include "ui/controls/ProgressImage.h"
#include "ui/controls/SpriteSheetAnimator.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/lists/LayoutLists.h"
#include "ui/tests/UiWorld.h"
#include "ui/tree/AddonUtil.h"
#include "ui/tree/AppRunner.h"
#include "ui/tree/ControlUtil.h"
#include "ui/tree/ScreenStage.h"

namespace ui {
namespace {

using ::testing::AllOf;
using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::Not;
using testing::UiWorld;

class Home : public UiScreen {
 public:
  static void Describe(base::Description<Home>& type) { type.Name("Home").Base<UiScreen>(); }
};

class GameApplication : public Application {
 public:
  static void Describe(base::Description<GameApplication>& type) { type.Name("GameApplication").Base<Application>(); }
};

class Broken : public UiScreen {
 public:
  static void Describe(base::Description<Broken>& type) { type.Name("Broken").Base<UiScreen>(); }

 protected:
  void CreateHierarchy() override { throw base::Exception("broken"); }
};

class Popup : public Group, public IDisplayable {
 public:
  static inline std::string story;

  static void Describe(base::Description<Popup>& type) { type.Name("Popup").Base<Group>(); }
  void Show() override { story += "+" + Id(); }
  void Close() override {
    story += "-" + Id();
    Destroy();
  }

 protected:
  void OnConstructed(std::string id) {
    Group::OnConstructed();
    SetId(std::move(id));
  }
};

class Alert : public Popup {
 public:
  static void Describe(base::Description<Alert>& type) { type.Name("Alert").Base<Popup>(); }
};

class ApplicationTest : public ::testing::Test {
 protected:
  ApplicationTest() { Popup::story.clear(); }
  UiWorld world;
  Application& app = *world.app;
};

TEST_F(ApplicationTest, ShowsOneScreenAndTellsOfChanges) {
  std::string story;
  app.Subscribe(SceneHolder::SceneChangingEvent, [&](EventArgument& argument) {
    story += SceneHolder::SceneChangingEvent.GetContext(argument).name + (app.CurrentScreenRoot() ? "! " : "? ");
  });
  app.Subscribe(SceneHolder::SceneChangedEvent, [&] { story += "changed "; });

  const auto home = Shared(app.OpenScene<Home>());
  EXPECT_EQ(app.OpenScene<Home>(), home.get());
  app.ForceReloadCurrentScene();
  EXPECT_TRUE(home->IsDestroyed());
  EXPECT_NE(app.CurrentScreenRoot(), nullptr);
  EXPECT_EQ(story, "Home? changed Home! changed ");

  // Whatever happens to a screen, it can be opened again.
  app.SceneHolder().DestroyCurrentScene();
  EXPECT_NE(app.OpenScene<Home>(), nullptr);
  EXPECT_ANY_THROW(app.OpenScene<Broken>());
  EXPECT_ANY_THROW(app.OpenScene<Broken>());
  EXPECT_NE(app.OpenScene<Home>(), nullptr);
}

TEST_F(ApplicationTest, ReloadsOnceForANewLanguage) {
  const auto home = Shared(app.OpenScene<Home>());
  app.Popups().Open<Popup>("a");
  auto& changed = content::QvLocalization::LanguageChanged();
  changed.Dispatch(1);
  app.StartListeningForLanguageChangeEvent();
  content::QvLocalization::LanguageChangeFailed().Dispatch();
  changed.Dispatch(1);
  EXPECT_FALSE(home->IsDestroyed());
  app.StartListeningForLanguageChangeEvent();
  changed.Dispatch(1);
  EXPECT_TRUE(home->IsDestroyed());
  EXPECT_TRUE(app.Popups().NothingIsOpened());
}

TEST_F(ApplicationTest, StacksWhatIsOpened) {
  ControlHolder& holder = app.Popups();
  const auto a = holder.Open<Popup>("a"), b = holder.Open<Popup>("b");
  const auto c = holder.Open<Alert>("c");
  holder.Open(Create<Popup>("d"));
  EXPECT_EQ(holder.GetControlAbove(*a), b.get());
  EXPECT_EQ(holder.GetControlUnder(*a), nullptr);
  EXPECT_EQ(holder.TopControl<Popup>()->Id(), "d");

  EXPECT_TRUE(holder.CloseControlAndAllAbove<Alert>());
  EXPECT_FALSE(holder.CloseControlAndAllAbove<Alert>());
  EXPECT_TRUE(holder.CloseControlAndAllAbove(*b));  // the top one
  holder.Open<Popup>("e");
  holder.CloseAll();
  EXPECT_EQ(Popup::story, "+a+b+c+d-d-c-b+e-e-a");
}

TEST_F(ApplicationTest, FindsTheLayerAboveTheOneWhoAsks) {
  const auto late = app.AddChild<PopupHolder>(5000);
  const auto popup = app.Popups().Open<Popup>("a");
  app.OpenScene<Home>();
  app.SortControls();
  EXPECT_EQ(app.GetBestPopupHolder(app.CurrentScreenRoot()->SortingOrder()), &app.Popups());
  EXPECT_EQ(app.GetBestPopupHolder(app.Toasts().SortingOrder()), late.get());
  EXPECT_EQ(app.GetBestPopupHolder(late->SortingOrder()), late.get());
}

TEST(ScaleAddon, CoversAnyScreenInTheShapeOfTheDesign) {
  const struct {
    AppScaleStrategy strategy;
    UiSize screen;
    float scale;
    UiSize layer;
  } cases[] = {
      {AppScaleStrategy::AlwaysScale, {1080, 1920}, 1, {1080, 1920}},
      {AppScaleStrategy::AlwaysScale, {1080, 2400}, 0.8f, {1350, 3000}},
      {AppScaleStrategy::AlwaysScale, {1440, 1920}, 4 / 3.0f, {1080, 1440}},
      {AppScaleStrategy::ScaleWhenBelowMinimumAspectRatio, {1440, 1920}, 1, {1440, 1920}},
      {AppScaleStrategy::ScaleWhenBelowMinimumAspectRatio, {1080, 2400}, 0.8f, {1350, 3000}},
  };
  for (const auto& [strategy, screen, scale, size] : cases) {
    UiWorld world;
    UiSettings& settings = UiSettings::Instance();
    settings.SetOriginalSize({1080, 1920});
    settings.scaleStrategy = strategy;
    const auto app = Create<Application>(std::make_shared<testing::RecordingInfrastructure>());
    app->SetResolution(screen);
    const UiBounds covered = app->Popups().Transform().GlobalAABB();
    EXPECT_NEAR(app->Popups().UniformScale(), scale, 1e-5f);
    EXPECT_NEAR(app->Popups().Size().width, size.width, 0.01f);
    EXPECT_NEAR(app->Popups().Size().height, size.height, 0.01f);
    EXPECT_NEAR(covered.x, 0, 0.01f);
    EXPECT_NEAR(covered.y, 0, 0.01f);
    EXPECT_NEAR(covered.width, screen.width, 0.01f);
    app->Destroy();
  }
}

TEST_F(ApplicationTest, PadsByWhatIsNotSafe) {
  struct Notched : core::SystemCallsProxy {
    base::Rect ScreenSafeArea() const override { return {0, 0.05f, 0.9f, 0.85f}; }
  };
  const auto before = core::SystemCallsProxy::Instance();
  core::SystemCallsProxy::Init(std::make_shared<Notched>());
  const auto panel = app.AddChild<Group>();
  panel->SetScale(UiVector3::All(0.5f));
  const auto addon = panel->AddComponent<SafeAreaAddon>();
  const auto pixels = [&] {
    const auto& paddings = panel->Paddings();
    return std::vector<int>{int(std::lround(paddings.top.Pixels())), int(std::lround(paddings.right.Pixels())),
                            int(std::lround(paddings.bottom.Pixels())), int(std::lround(paddings.left.Pixels()))};
  };
  EXPECT_THAT(pixels(), ElementsAre(200, 200, 100, 0));
  addon->SetTopOffsetMultiplier(0.5f);
  EXPECT_THAT(pixels(), ElementsAre(100, 200, 100, 0));
  addon->Destroy();
  EXPECT_THAT(pixels(), ElementsAre(0, 0, 0, 0));
  core::SystemCallsProxy::Init(before);
}

TEST_F(ApplicationTest, GroupsKeepTheirLayout) {
  const auto row = app.AddChild<HorizontalGroup>();
  EXPECT_EQ(row->Gap(), UiDimension(ScaledPixels(0)));
  EXPECT_EQ(row->ContainerSettings(), nullptr);
  row->ApplyCss("Gap", UiDimension(10));
  EXPECT_EQ(row->Alignment(), Alignment::MiddleLeft);
  const auto first = row->AddChild<Group>();
  first->SetWidth(100);
  row->AddChild<Spacer>();
  const auto last = row->AddChild<Group>();
  last->SetWidth(100);
  EXPECT_EQ(last->X(), 900);
  EXPECT_THROW(row->SetLayout(Layouts::Vertical), base::InvalidOperationException);

  const auto column = app.AddChild<VerticalGroup>();
  column->SetContainerSettings(std::make_shared<GridContainerSettings>());
  column->SetAlignment(Alignment::BottomLeft);
  EXPECT_NE(dynamic_cast<LinearContainerSettings*>(column->ContainerSettings()), nullptr);
  EXPECT_EQ(app.AddChild<GridGroup>()->CellsPerLine(), 3);
  EXPECT_EQ(app.AddChild<VerticalList>()->Alignment(), Alignment::TopCenter);
}

TEST(AddonUtil, KnowsWhichAddonsFit) {
  base::RegisterTypes<SpriteSheetAnimator, KeepSingleChildAddon>();
  const auto &image = base::TypeOf<ProgressImage>(), &group = base::TypeOf<Group>();
  const auto &onImages = base::TypeOf<SpriteSheetAnimator>(), &onAll = base::TypeOf<KeepSingleChildAddon>();
  EXPECT_TRUE(AddonUtil::CanUse(image, onImages));
  EXPECT_FALSE(AddonUtil::CanUse(group, onImages));
  EXPECT_TRUE(AddonUtil::CanUse(group, onAll));
  EXPECT_FALSE(AddonUtil::CanUse(onAll, onAll));
  EXPECT_THAT(*AddonUtil::GetCompatibleAddons(group), AllOf(Contains(&onAll), Not(Contains(&onImages))));
  EXPECT_FALSE(AddonUtil::GetCompatibleAddons(onAll));
}

TEST_F(ApplicationTest, KnowsItsRelatives) {
  const auto screen = app.AddChild<Home>();
  const auto a = screen->AddChild<Group>(), b = screen->AddChild<Group>(), leaf = b->AddChild<Group>();
  EXPECT_EQ(ControlUtil::FindCommonParent(a.get(), leaf.get()), screen.get());
  EXPECT_EQ(ControlUtil::FindCommonParent(leaf.get(), b.get()), b.get());
  EXPECT_EQ(ControlUtil::FindCommonParent(leaf.get(), Create<Group>().get()), nullptr);
  EXPECT_TRUE(ControlUtil::IsDescendant(leaf.get(), screen.get()));
  EXPECT_FALSE(ControlUtil::IsDescendant(leaf.get(), leaf.get()));
  EXPECT_EQ(ControlUtil::FindParent<Home>(leaf.get()), screen.get());

  screen->SetScale({1, 2, 1});
  b->SetSize({100, 100});
  b->SetPosition({30, 10});
  b->SetUniformScale(0.5f);
  EXPECT_EQ(b->BoundsOnScreen(), UiBounds::At(30, 20, 50, 100));
  EXPECT_EQ(screen->BoundsOf(*b), UiBounds::At(30, 10, 50, 50));
  EXPECT_EQ(b->BoundsOf(*screen).Position(), (UiVector2{-60, -20}));

  screen->AddComponent<KeepSingleChildAddon>();
  a->SetIncludeInLayout(false);
  const auto only = screen->AddChild<Group>();
  EXPECT_TRUE(b->IsDestroyed());
  EXPECT_EQ(screen->ChildCount(), 2);
}

// Tells how it was started.
class Preview : public Popup {
 public:
  static void Describe(base::Description<Preview>& type) { type.Name("Preview").Base<Popup>(); }

 protected:
  void OnConstructed() { Popup::OnConstructed("preview"); }
  void OnStartInIsolationMode() override { story += " isolated"; }
  void OnStartInRuntime() override { story += " in the game"; }
};

TEST_F(ApplicationTest, LeadsStepsToItsControls) {
  base::RegisterTypes<Home, Preview>();
  ScreenStage stage;
  const auto place = [&stage](std::string_view id) {
    const auto point = stage.Find(id);
    return point ? std::to_string(int(point->x)) + " " + std::to_string(int(point->y)) : "";
  };
  const auto panel = app.AddChild<Group>(), button = panel->AddChild<Group>();
  for (const auto& control : {panel, button}) control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  panel->SetBounds(UiBounds::At(100, 100, 200, 200));
  button->SetBounds(UiBounds::At(0, 150, 100, 100));
  button->SetId("playButton");
  EXPECT_EQ(place("PlayButton"), "150 300");
  panel->SetHasClipping(true);
  EXPECT_EQ(place("playButton"), "150 275");
  button->MoveTo(0, 300);
  EXPECT_EQ(place("playButton"), "");
  button->MoveTo(0, 0);
  panel->SetVisible(false);
  EXPECT_EQ(place("playButton"), "");

  stage.Open("Home");
  EXPECT_NE(dynamic_cast<Home*>(app.CurrentScreenRoot()), nullptr);
  stage.Open("Preview");
  stage.Open("Preview");
  EXPECT_EQ(app.Popups().ChildCount(), 1);
  EXPECT_EQ(Popup::story, " isolated+preview isolated+preview");
  EXPECT_ANY_THROW(stage.Open("Nothing"));
  Application::SetIsInIsolationMode(false);
}

TEST(AppRunner, KeepsTheUiRunningAsLongAsItsNode) {
  UiWorld world;
  const platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};
  base::RegisterTypes<Home, GameApplication>();
  AppRunner& runner = platform::Scenes().Create("AppRunner").AddComponent<AppRunner>();
  runner.AppType = "GameApplication";
  runner.ControlType = "Home";
  world.game.Frame();
  const auto app = Shared(runner.Application());
  ASSERT_NE(dynamic_cast<GameApplication*>(app.get()), nullptr);
  EXPECT_ANY_THROW(Create(base::TypeOf<GameApplication>())) << "without an infrastructure";
  EXPECT_EQ(AppRunner::Instance(), &runner);
  EXPECT_TRUE(app->CurrentScreenRoot()->IsInitialized());

  platform::Screen().SetDisplay({.width = 300, .height = 600});
  world.game.Frame();
  EXPECT_EQ(app->Size(), (UiSize{300, 600}));
  app->CurrentScreenRoot()->Click() += [&runner] { runner.Node().DestroyNow(); };
  platform::Input().Post(platform::InputState::TouchChange{0, platform::TouchPhase::Began, {9, 9}});
  world.game.Frame();
  platform::Input().Post(platform::InputState::TouchChange{0, platform::TouchPhase::Ended, {9, 9}});
  world.game.Frame();
  EXPECT_TRUE(app->IsDestroyed());
  EXPECT_EQ(AppRunner::Instance(), nullptr);
}

}  // namespace
}  // namespace ui
