/*
 * Lets handlers destroy, move or add controls while the tree is still busy with the operation that
 * called them. The tests cover removing children, changing parents, passing on a disabled state,
 * dispatching an event, opening a popup and starting under a layout lock. The rule behind them is
 * that whoever stays is still reached, and whoever has left is neither called nor added anywhere.
 */
#include <gtest/gtest.h>

#include "ui/controls/Button.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/overlays/Popup.h"
#include "ui/tests/UiWorld.h"
#include "ui/tree/LayoutingManager.h"

// Handlers may destroy their own control, its parent or others, and add new ones, in the middle of anything.
namespace ui {
namespace {

using testing::UiWorld;

class Row : public Control {
 public:
  static void Describe(base::Description<Row>& type) { type.Name("Row").Base<Control>(); }
};

class EmptyPopup : public Popup {
 public:
  static void Describe(base::Description<EmptyPopup>& type) { type.Name("EmptyPopup").Base<Popup>(); }

 protected:
  // Runs while the popup is being opened, so Open returns a popup that is already destroyed.
  void OnStart() override { Destroy(); }
};

struct DestroyingHandlersTest : ::testing::Test {
  UiWorld world;
  std::shared_ptr<Row> list = world.app->AddChild<Row>();
  // The test owns the rows as well, so they can still be asked about their state after the tree
  // has let them go.
  std::vector<std::shared_ptr<Row>> rows = {list->AddChild<Row>(), list->AddChild<Row>(), list->AddChild<Row>()};
};

TEST_F(DestroyingHandlersTest, WhatTellsThatAListIsEmptyStaysInIt) {
  std::shared_ptr<Row> message;
  list->ChildRemoved += base::Callback<void(Control&)>([&](Control&) {
    // Called for each row that goes, but only the first call adds the message. It joins the list
    // in the middle of DestroyAllChildren, which must take only the rows that were there before.
    if (!message) message = list->AddChild<Row>();
  });
  list->DestroyAllChildren();
  ASSERT_EQ(list->ChildCount(), 1);
  EXPECT_EQ(list->GetChild(0), message.get());
  EXPECT_EQ(message->SiblingsIndex(), 0);
  world.Frame();
  list->Destroy();
  EXPECT_TRUE(message->IsDestroyed());
}

TEST_F(DestroyingHandlersTest, WhoIsDestroyedOnHisWayArrivesNowhere) {
  // Moving a row removes it from its old list first, and there it is destroyed before the new
  // parent has it. Neither list may keep it, so two of three stay.
  list->ChildRemoved += base::Callback<void(Control&)>([](Control& child) { child.Destroy(); });
  const auto other = world.app->AddChild<Row>();
  other->AddChild(rows[0]);
  EXPECT_EQ(other->ChildCount(), 0);
  EXPECT_EQ(list->ChildCount(), 2);
  world.Frame();
}

TEST_F(DestroyingHandlersTest, DisablingReachesAllWhoStay) {
  // The first row goes while the list is passing the state on to its children, which must not make
  // it skip the next one.
  rows[0]->StateChanged() += IEventDispatcher::PlainHandler([&] { rows[0]->Destroy(); });
  list->SetEnabled(false);
  EXPECT_TRUE(rows[0]->IsDestroyed());
  EXPECT_TRUE(rows[1]->HasState(VState::Disabled));
  EXPECT_TRUE(rows[2]->HasState(VState::Disabled));
}

TEST_F(DestroyingHandlersTest, NoOneIsCalledAfterHeLeft) {
  int calls = 0;
  // Kept in a variable, because the same handler has to be named again to remove it. The first
  // handler does that during the dispatch in which the second would be next.
  const IEventDispatcher::PlainHandler second([&] { ++calls; });
  rows[0]->StateChanged() += IEventDispatcher::PlainHandler([&] { rows[0]->StateChanged() -= second; });
  rows[0]->StateChanged() += second;
  rows[0]->SetEnabled(false);
  EXPECT_EQ(calls, 0);
}

TEST_F(DestroyingHandlersTest, APopupWithNothingToShowIsGoneAtOnce) {
  world.Frame();
  const auto popup = world.app->Popups().Open<EmptyPopup>();
  EXPECT_TRUE(popup->IsDestroyed());
  EXPECT_TRUE(world.app->Popups().NothingIsOpened());
}

TEST_F(DestroyingHandlersTest, WhoComesAndGoesWithinOneLayoutNeverStarts) {
  const auto visitor = Create<Row>();
  visitor->AddComponentOnce<SafeAreaAddon>();
  {
    // Nothing starts before the lock is released, and by then the visitor has no parent any more.
    // Added again without a lock, it is initialized within the call.
    const auto lock = LayoutingManager::AutoLock();
    list->AddChild(visitor);
    visitor->DisconnectFromParent();
  }
  EXPECT_FALSE(visitor->IsInitialized());
  list->AddChild(visitor);
  EXPECT_TRUE(visitor->IsInitialized());
}

}  // namespace
}  // namespace ui
