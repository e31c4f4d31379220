#include <gmock/gmock.h>
#include <imgui/imgui.h>

#include "platform/debug/DebugGui.h"
#include "platform/input/Input.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"
#include "platform/text/TextRenderer.h"
#include "ui/controls/Label.h"
#include "ui/controls/Panel.h"
#include "ui/controls/ProgressImage.h"
#include "ui/gallery/ControlsGallery.h"
#include "ui/render/HostraGuiInfrastructure.h"
#include "ui/render/ImGuiInfrastructure.h"
#include "ui/tests/DrawnWorld.h"

// The UI drawn by other means than the game's own.
namespace ui {
namespace {

constexpr int Side = 200;

// A running game with an application of that size, drawn by the infrastructure of that class. `fill` makes its
// controls.
template <class Drawer>
class World {
 public:
  explicit World(std::function<void(Application&)> fill, int width = Side, int height = Side) : fill(std::move(fill)) {
    platform::Screen().SetDisplay({.width = width, .height = height});
    UiSettings::Init(nullptr);
    UiSettings::Instance().SetOriginalSize({float(width), float(height)});
    UiSettings::Instance().SetSize({float(width), float(height)});
    if constexpr (IsPartOfPanels) platform::DebugGui().Drawing += {this, &World::Refresh};
    for (int i = 0; i < 3; ++i) Frame();
  }
  ~World() {
    if constexpr (IsPartOfPanels) platform::DebugGui().Drawing -= {this, &World::Refresh};
    app->Destroy();
    LayoutingManager::Reset();
    EntityObject::TakeDestroyed();
    UiSettings::Init(nullptr);
  }

  void Frame() {
    game.Frame();
    if constexpr (!IsPartOfPanels) Refresh();
  }

  core::TestWorld game;
  const platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};
  std::shared_ptr<Application> app;

 private:
  static constexpr bool IsPartOfPanels = std::derived_from<Drawer, ImGuiInfrastructure>;

  void Refresh() {
    if (!app) {
      app = Create<Application>(std::make_shared<Drawer>());
      fill(*app);
    }
    app->Infrastructure()->Refresh(true);
  }

  std::function<void(Application&)> fill;
};

template <class T>
std::shared_ptr<T> Add(Control& parent, UiBounds bounds, UiColor color) {
  auto control = parent.AddChild<T>();
  control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  control->SetBounds(bounds);
  control->SetColor(color);
  return control;
}

// Pictures with borders, cut off, flipped, half transparent and grown.
void AddPictures(Application& app) {
  Add<Image>(app, UiBounds::At(0, 0, Side, Side), UiColor::Blue);
  Add<Image>(app, UiBounds::At(10, 10, 100, 60), UiColor::Yellow)->SetSource("PirrelUi/Images/RoundRect.png");
  Add<ProgressImage>(app, UiBounds::At(10, 90, 160, 20), UiColor::Green)->SetProgress(0.25f);
  const auto arrow = Add<Image>(app, UiBounds::At(120, 10, 60, 60), UiColor::White.WithAlpha(0.5f));
  arrow->SetSource("PirrelUi/Images/TriangleDown.png");
  arrow->SetFlipDirection(FlipDirection::Vertical);
  const auto group = app.AddChild<Group>();
  group->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  group->SetBounds(UiBounds::At(20, 130, 40, 20));
  group->SetCustomPivotPoint({0, 0});
  group->SetUniformScale(2);
  Add<Image>(*group, UiBounds::At(10, 5, 30, 10), UiColor::Red);
}

void AddPicturesAndText(Application& app) {
  AddPictures(app);
  const auto label = Add<Label>(app, UiBounds::At(100, 120, 90, 70), UiColor::White);
  label->SetFontSize(30);
  label->SetTextAlignment(Alignment::BottomRight);
  label->SetText("Goal!");
}

template <class Drawer>
platform::Picture PictureBy(void (*fill)(Application&)) {
  World<Drawer> world(fill);
  return platform::TakePicture();
}

// Pixels that anybody would see to be others.
int Differences(const platform::Picture& a, const platform::Picture& b) {
  int count = 0;
  for (size_t i = 0; i < a.pixels.size(); i += 4) {
    bool isOther = false;
    for (size_t part = 0; part < 3; ++part) isOther |= std::abs(a.pixels[i + part] - b.pixels[i + part]) > 40;
    count += isOther;
  }
  return count;
}

TEST(OtherRenderers, DrawTheSamePictures) {
  const auto usual = PictureBy<ZandelInfrastructure>(&AddPictures);
  const auto usualWithText = PictureBy<ZandelInfrastructure>(&AddPicturesAndText);
  ASSERT_GT(Differences(usual, usualWithText), 300) << "a text can be seen";
  EXPECT_LT(Differences(usual, PictureBy<ImGuiInfrastructure>(&AddPictures)), 50);
  EXPECT_LT(Differences(usualWithText, PictureBy<HostraGuiInfrastructure>(&AddPicturesAndText)), 50);
}

template <bool IsWhole>
void AddFrame(Application& app) {
  const auto frame = Add<Image>(app, UiBounds::At(10, 10, 180, 180), UiColor::Yellow);
  frame->SetSource("PirrelUi/Images/RoundRect.png");
  if (IsWhole) frame->SetCssClass("big NoSlices");
}

TEST(OtherRenderers, StretchPicturesAsAWholeWhereAPanelAsksForIt) {
  const auto sliced = PictureBy<ImGuiInfrastructure>(&AddFrame<false>);
  const auto whole = PictureBy<ImGuiInfrastructure>(&AddFrame<true>);
  EXPECT_GT(Differences(sliced, whole), 100) << "its round corners have grown";
}

// All texts that show, each with the middle of its control.
void CollectTexts(const Control& control, std::vector<const Label*>& labels) {
  const auto* label = dynamic_cast<const Label*>(&control);
  if (label && label->ShouldRender() && !label->Text().empty()) labels.push_back(label);
  for (const auto& child : control.Children()) CollectTexts(*child, labels);
}

TEST(OtherRenderers, ShowTheTextsOfAllControlsInTheirPlaces) {
  const auto open = [](Application& app) { app.OpenScene<ControlsGallery>(); };
  {
    World<HostraGuiInfrastructure> world(open, 1080, 1920);
    const auto& renderer = static_cast<HostraGuiInfrastructure&>(*world.app->Infrastructure());
    std::vector<const Label*> labels;
    CollectTexts(*world.app, labels);
    ASSERT_GT(labels.size(), 50u);
    for (const Label* label : labels) {
      const auto* bridge = dynamic_cast<const HostraGuiBridge*>(renderer.Get(*label));
      ASSERT_TRUE(bridge) << label->ToString();
      EXPECT_EQ(bridge->SceneNode()->GetComponent<platform::TextRenderer>()->Text(), label->Text());
      EXPECT_NEAR(bridge->SceneNode()->LocalPosition().x, label->GlobalPosition().x, 0.01f) << label->Text();
    }
  }
  World<ImGuiInfrastructure> world(open, 1080, 1920);
  for (const char* text : {"Press", "Attack", "Harbour", "Rovers"}) {
    std::vector<const Label*> labels;
    CollectTexts(*world.app, labels);
    const auto label = std::ranges::find(labels, text, [](const Label* each) { return each->Text(); });
    ASSERT_NE(label, labels.end()) << text;
    const UiBounds bounds = (*label)->Transform().GlobalAABB();
    const auto found = platform::DebugGui().Find(text);
    ASSERT_TRUE(found) << text;
    EXPECT_NEAR(found->x, bounds.x + bounds.width / 2, 0.01f) << text;
    EXPECT_NEAR(found->y, bounds.y + bounds.height / 2, 0.01f) << text;
  }
  EXPECT_FALSE(platform::DebugGui().Shows("99")) << "that row of the list is scrolled out, and no clock shows it";
}

TEST(OtherRenderers, FindTheCaretsPlaceInATextOfThePanels) {
  std::shared_ptr<Label> label;
  const World<ImGuiInfrastructure> world([&](Application& app) {
    label = Add<Label>(app, UiBounds::At(0, 0, 200, 60), UiColor::White);
    label->SetFontSize(30);
    label->SetText("čaj");
  });
  auto& panels = *world.app->Infrastructure();
  for (int index = 0; index <= 3; ++index) {
    const UiBounds caret = panels.GetCursorBounds(*label, index);
    EXPECT_EQ(panels.GetCursorIndex(*label, {caret.x - 1, 0}), index) << "what ends there is the nearest";
    EXPECT_FLOAT_EQ(caret.y + caret.height / 2, 30);
  }
  EXPECT_EQ(panels.GetCursorIndex(*label, {500, 0}), 3);
  EXPECT_EQ(panels.GetTextHeight(*label, ""), panels.GetTextHeight(*label, "x"));
}

// A widget of the panels in a place of the application.
class Dial : public ImguiControl, public IImguiAlwaysDraw {
 public:
  static void Describe(base::Description<Dial>& type) { type.Name("Dial").Base<ImguiControl>(); }
  inline static int turns = 0;
};

class DialBridge : public ImGuiBridge, public IImguiEventReceiver {
 public:
  using ImGuiBridge::ImGuiBridge;
  void OnDraw(ImDrawList&) override { Dial::turns += ImGui::Button("Turn", {60, 30}); }
};

TEST(OtherRenderers, LeavePressesToThePanelsWhereTheyHaveWidgets) {
  ImGuiInfrastructure::RegisterEditorOnlyInstantiator(base::TypeOf<Dial>(), &BridgedInfrastructure::Create<DialBridge>);
  int pressesOfApp = 0, clicksOfPanels = 0;
  World<ImGuiInfrastructure> world([&](Application& app) {
    const auto group = app.AddChild<Group>();
    group->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    group->SetBounds(UiBounds::At(0, 0, 20, 20));
    group->SetHasClipping(true);
    const auto dial = group->AddChild<Dial>();
    dial->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    dial->SetBounds(UiBounds::At(100, 100, 60, 30));  // clipped, and drawn even so
    app.Subscribe(MouseEvents::Press, [&pressesOfApp] { ++pressesOfApp; });
  });
  const base::Callback<void()> panel = [&clicksOfPanels] { clicksOfPanels += ImGui::IsMouseClicked(0); };
  platform::DebugGui().Drawing += panel;
  const auto tap = [&world](base::Vector2 place) {
    for (const auto phase : {platform::TouchPhase::Began, platform::TouchPhase::Ended}) {
      platform::Input().Post(platform::InputState::TouchChange{0, phase, place});
      world.Frame();
    }
    world.Frame();
  };
  tap({130, 115});
  EXPECT_EQ(std::tuple(Dial::turns, clicksOfPanels, pressesOfApp), std::tuple(1, 1, 0));
  tap({30, 60});
  EXPECT_EQ(std::tuple(Dial::turns, clicksOfPanels, pressesOfApp), std::tuple(1, 1, 1));
  platform::DebugGui().Drawing -= panel;
}

TEST(OtherRenderers, NameAllControlsInBoxes) {
  const World<ImGuiDebugInfrastructure> world(
      [](Application& app) { app.AddChild<Group>()->SetBounds(UiBounds::At(20, 20, 100, 100)); });
  EXPECT_TRUE(static_cast<BridgedInfrastructure&>(*world.app->Infrastructure()).Get(*world.app->Children().back()));
}

}  // namespace
}  // namespace ui
