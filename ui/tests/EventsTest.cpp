#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/QvTimer.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using testing::UiWorld;

class Node : public Control, public IUiUpdatable {
 public:
  static void Describe(base::Description<Node>& type) { type.Name("Node").Base<Control>(); }

  base::Callback<void()> onStart, onUpdate;
  void Update(float) override {
    if (onUpdate) onUpdate();
  }

 protected:
  void OnStart() override {
    if (onStart) onStart();
  }
};

class EventsTest : public ::testing::Test {
 protected:
  UiWorld world;
  std::shared_ptr<Node> panel = world.app->AddChild<Node>(), button = panel->AddChild<Node>();
  std::string story;
  base::Callback<void()> Tell(std::string what) {
    return [this, what] { story += what + " "; };
  }
};

TEST_F(EventsTest, ClimbUntilAHandlerConsumesThem) {
  button->Click() += Tell("button");
  panel->Click() += [this](EventArgument& argument) {
    story += argument.OriginalTarget<Node>() == button.get() ? "panel " : "wrong ";
    EXPECT_THAT(argument.AllTargets(), ElementsAre(button.get(), panel.get()));
    EXPECT_EQ(MouseEvents::Click.GetContext(argument).pressCount, 2);
    argument.Consume();
  };
  panel->Click() += Tell("second");
  world.app->Click() += Tell("app");
  MouseButtonEventContext context;
  context.pressCount = 2;
  button->Dispatch(MouseEvents::Click, context);
  EXPECT_EQ(story, "button panel second ");

  story.clear();
  panel->Focused() += Tell("panel");  // it doesn't climb
  button->Dispatch(ControlEvents::Focused);
  button->Dispatch(MouseEvents::Click);  // without a context the handler fails, and the others still run
  EXPECT_EQ(story, "button panel second app ");
  EXPECT_EQ(world.game.log.Take().size(), 1u);
}

TEST_F(EventsTest, CarryMessagesToThoseWhoWantThem) {
  struct Receiver {
    void OnText(const std::string& text) { got += text; }
    std::string got;
  } receiver;
  panel->OnMessage<std::string>({&receiver, &Receiver::OnText});
  button->DispatchMessage(std::string("hello"));
  button->DispatchMessage(5);
  EXPECT_EQ(receiver.got, "hello");
}

TEST_F(EventsTest, EndWithWhoeverListens) {
  core::QvDelegate<int> league;
  int total = 0;
  panel->SafeSubscribe(league, [&total](int points) { total += points; });
  panel->SafeSubscribe(world.app->Click(), [&total] { ++total; });
  panel->SafeSubscribe(*world.app, world.app->ChildRemoved, [&total](Control&) { ++total; });
  panel->StartTimer(1, [&total] { total += 1000; });
  const auto repeating = panel->StartRepeatingTimer(1, [&total] { total += 100; });
  league.Dispatch(10);
  world.Frame(1.5f);
  panel->Destroy();
  world.Frame(1.5f);
  league.Dispatch(10);
  world.app->Dispatch(MouseEvents::Click);
  EXPECT_EQ(total, 1110);
  EXPECT_FALSE(repeating->IsAlive());
  EXPECT_FALSE(panel->StartTimer(0.001f, [] {})->IsAlive());

  const auto other = Create<Node>();
  other->SafeSubscribe(button->Click(), [] {});  // of a control that is gone already
  other->Destroy();
}

// Nearly every popup closes itself inside its own button's click. Nothing that runs then may touch freed memory, and
// what comes after must find a whole tree.
TEST(Destruction, IsPossibleInAnyHandler) {
  const std::vector<std::pair<std::string, void (*)(Node&, base::Callback<void()>)>> triggers = {
      {"click", [](Node& node, auto handler) { node.Click() += handler, node.Dispatch(MouseEvents::Click); }},
      {"state", [](Node& node, auto handler) { node.StateChanged() += handler, node.SetEnabled(false); }},
      {"size", [](Node& node, auto handler) { node.SizeChanged += handler, node.SetWidth(5); }},
      {"parent's size", [](Node& node, auto handler) { node.SizeChanged += handler, node.Parent()->SetWidth(5); }},
      {"layout", [](Node& node, auto handler) { node.ChildrenLayouted += handler, node.SetPaddingTop(5); }},
      {"position", [](Node& node, auto handler) { node.PositionChanged() += handler, node.Parent()->MoveTo(1, 2); }},
      {"child",
       [](Node& node, auto handler) { node.ChildAdded += [handler](Control&) { handler(); }, node.AddChild<Node>(); }},
      {"child gone",
       [](Node& node, auto handler) {
         node.ChildRemoved += [handler](Control&) { handler(); }, node.GetChild(0)->Destroy();
       }},
      {"destroyed", [](Node& node, auto handler) { node.Destroyed += handler, node.Destroy(); }},
      {"start",
       [](Node& node, auto handler) {
         auto late = Create<Node>();
         late->onStart = handler;
         node.AddChild(std::move(late));
       }},
      {"initialized",
       [](Node& node, auto handler) {
         auto late = Create<Node>();
         late->Initialized += handler;
         node.AddChild(std::move(late));
       }},
      {"update",
       [](Node& node, auto handler) {
         node.onUpdate = handler;
         node.App()->Infrastructure()->Refresh(true);
       }},
  };
  for (const auto& [name, trigger] : triggers) {
    for (int height = 0; height < 4; ++height) {  // itself, its parent, its screen, or only taken off the screen
      SCOPED_TRACE(name + " " + std::to_string(height));
      UiWorld world;
      int calls = 0;
      const int layers = world.app->ChildCount();
      Control* screen = world.app->AddChild<Node>().get();
      Control* panel = screen->AddChild<Node>().get();
      Node* node = panel->AddChild<Node>().get();
      node->AddChild<Node>();
      world.Frame();
      trigger(*node, [&] {
        if (calls++ > 0) return;
        if (height == 3) return node->DisconnectFromParent();
        (height == 0 ? node : height == 1 ? panel : screen)->Destroy();
      });
      EXPECT_GT(calls, 0);
      world.Frame();
      world.Frame();
      EXPECT_EQ(world.app->ChildCount() - layers, height == 2 ? 0 : 1);
      EXPECT_EQ(int(world.app->SortedControls().size()) - layers, height == 0 || height == 3 ? 3 : height == 1 ? 2 : 1);
      EXPECT_THAT(world.game.log.Take(), IsEmpty());
    }
  }
}

TEST_F(EventsTest, TickWhatIsAlive) {
  int ticks = 0;
  button->onUpdate = [&ticks] { ++ticks; };
  panel->onUpdate = [] { throw base::Exception("no more"); };
  world.Frame();
  world.Frame();
  EXPECT_EQ(ticks, 2);
  button->Destroy();
  world.Frame();
  EXPECT_EQ(ticks, 2);
}

}  // namespace
}  // namespace ui
