/*
 * Follows controls from creation to start by letting them write entries into a shared story, whose
 * order the tests compare. Popup builds a Panel inside itself, which shows how the steps of parent
 * and child interleave. The story is global because entries are written while Create is still
 * running, so it has to be emptied before each test.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Checked.h"
#include "ui/style/UiColor.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

std::vector<std::string> story;

// Tells what happens to it.
class Panel : public Control {
 public:
  static void Describe(base::Description<Panel>& type) { type.Name("Panel").Base<Control>(); }

  base::Callback<void()> onStart;

 protected:
  void CreateHierarchy() override {
    Control::CreateHierarchy();
    Tell("hierarchy");
  }
  // The id is set only here, after the hierarchy is made, so the earlier entry reads ":hierarchy"
  // with nothing before the colon.
  void OnConstructed(std::string id = "") {
    Control::OnConstructed();
    SetId(std::move(id));
    Tell("constructed");
  }
  void OnStart() override {
    Tell("start " + std::to_string(int(Size().width)));
    if (onStart) onStart();
  }
  void OnDestroy() override {
    Control::OnDestroy();
    Tell("destroy");
  }

 private:
  void Tell(const std::string& what) const { story.push_back(Id() + ":" + what); }
};

class Popup : public Panel {
 public:
  static void Describe(base::Description<Popup>& type) { type.Name("Popup").Base<Panel>(); }

 protected:
  // Runs before Popup's own hierarchy step, so the body is complete by then and its two entries
  // come first.
  void BeforeCreateHierarchy() override { AddXmlChild(*this, *this, Create<Panel>("body")); }
  void OnConstructed() {
    Panel::OnConstructed("popup");
    story.push_back("popup:own");
  }
};

class LifecycleTest : public ::testing::Test {
 protected:
  void SetUp() override { story.clear(); }
  UiWorld world;
};

TEST_F(LifecycleTest, BuildsInStepsAndStartsChildrenFirstWithTheirSizes) {
  const auto popup = Create<Popup>();
  EXPECT_THAT(story, ElementsAre(":hierarchy", "body:constructed", ":hierarchy", "popup:constructed", "popup:own"));
  EXPECT_FALSE(popup->IsInitialized());

  story.clear();
  {
    // Holds starting back until the scope ends. The width set after AddChild is therefore the one
    // that both controls report when they start.
    const auto lock = LayoutingManager::AutoLock();
    world.app->AddChild(popup);
    popup->SetWidth(300);
    EXPECT_TRUE(story.empty());
  }
  EXPECT_THAT(story, ElementsAre("body:start 300", "popup:start 300"));
}

// Skins and screens name classes. Panel may be made without arguments, Application may not.
TEST_F(LifecycleTest, MakesObjectsOfClassesKnownByType) {
  const auto made = Create(base::TypeOf<Popup>());
  EXPECT_EQ(made->GetType().name, "Popup");
  EXPECT_EQ(made->Id(), "popup");
  EXPECT_EQ(base::Cast<Control>(made)->ChildCount(), 1);
  EXPECT_THROW(Create(base::TypeOf<Application>()), base::InvalidOperationException);
  EXPECT_THROW(Create(base::TypeOf<UiColor>()), base::InvalidCastException);
}

}  // namespace
}  // namespace ui
