/*
 * Follows a control through opening, open, closing and closed, with and without animations, and
 * interrupts it at different points. The holder subscribes to the four events and writes down
 * their names, so a test compares the whole story with what should have been told. Closing
 * destroys the control by default, and an interrupted opening is never reported as opened. Time
 * moves only with the frames of the test world, so half a second is always the middle of a fade.
 */
#include "ui/overlays/DisplayableControl.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::ElementsAreArray;
using testing::UiWorld;

// One second to open, and one to close.
class Curtain : public DisplayableControl {
 public:
  static void Describe(base::Description<Curtain>& type) { type.Name("Curtain").Base<DisplayableControl>(); }

 protected:
  // The argument given to Open arrives here, so Open<Curtain>(false) makes a curtain that opens
  // and closes without waiting.
  void OnConstructed(bool isAnimated = true) {
    DisplayableControl::OnConstructed();
    if (!isAnimated) return;
    SetOpenAnimation(Fade(0, 1));
    SetCloseAnimation(Fade(1, 0));
  }

 private:
  std::shared_ptr<Animation> Fade(float from, float to) {
    const auto fade = std::make_shared<Animation>();
    fade->startValue = from;
    fade->endValue = to;
    fade->duration = 1;
    // The animation keeps a plain pointer to the curtain. Throwing makes a step that comes after
    // the destruction noticeable, instead of letting it set the alpha of a dead control.
    fade->onProgress = [this](float value) {
      if (IsDestroyed()) throw base::Exception("It fades a destroyed control");
      SetAlpha(value);
    };
    return fade;
  }
};

struct DisplayableControlTest : ::testing::Test {
  UiWorld world;
  std::shared_ptr<ControlHolder> holder = world.app->AddChild<ControlHolder>();
  std::vector<std::string> story;  // as the holder hears it

  DisplayableControlTest() {
    using Events = DisplayableControl::Events;
    // Subscribed on the holder and not on the curtain, so the events have to travel up. The
    // handler keeps the pointer to the event type, which is why the types themselves are listed by
    // address.
    for (const EventType* type : {&Events::Opening, &Events::Opened, &Events::Closing, &Events::Closed})
      holder->Subscribe(*type, [this, type] { story.push_back(type->Name()); });
  }
  void Seconds(float seconds) {
    // Eighths add up exactly in binary: Seconds(0.5f) is four frames and ends in the middle of a
    // fade.
    for (float passed = 0; passed < seconds; passed += 0.125f) world.Frame(0.125f);
  }
};

TEST_F(DisplayableControlTest, OpensAndClosesAtOnceWithoutAnimations) {
  const auto curtain = holder->Open<Curtain>(false);
  curtain->Close();
  // Closing a second time must add nothing to the story.
  curtain->Close();
  EXPECT_THAT(story, ElementsAre("Opening", "Opened", "Closing", "Closed"));
  EXPECT_TRUE(curtain->IsDestroyed());
  EXPECT_TRUE(holder->NothingIsOpened());
}

TEST_F(DisplayableControlTest, CantShowWithoutAHolder) {
  EXPECT_THROW(Create<Curtain>()->Show(), base::NullReferenceException);
}

// Whatever happens at whatever moment, the holder hears a story that ends, and the curtain is either open or gone.
TEST_F(DisplayableControlTest, EndsCleanlyWheneverItIsInterrupted) {
  using Story = std::vector<std::string>;
  struct Case {
    float openFor;     // seconds until it closes; it takes one to open
    float closeFor;    // seconds until what is done to it; it takes one to close
    bool isDestroyed;  // or else shown again
    Story story;
  };
  // With 0.5 the opening is cut off, so "Opened" is missing; with 2 it is complete. Half a second
  // of closing is never enough to finish. Destroyed then, the curtain still reports "Closed";
  // shown again, it skips that and begins a new "Opening".
  const Case cases[] = {
      {0.5f, 0.5f, true, {"Opening", "Closing", "Closed"}},
      {2, 0.5f, true, {"Opening", "Opened", "Closing", "Closed"}},
      {0.5f, 0.5f, false, {"Opening", "Closing", "Opening", "Opened"}},
      {2, 0.5f, false, {"Opening", "Opened", "Closing", "Opening", "Opened"}},
  };
  for (const Case& each : cases) {
    story.clear();
    const auto curtain = holder->Open<Curtain>();
    Seconds(each.openFor);
    curtain->Close();
    // It stops taking clicks at once, not only when the fade is over.
    EXPECT_FALSE(curtain->Clickable());
    Seconds(each.closeFor);
    each.isDestroyed ? curtain->Destroy() : curtain->Show();
    // Longer than any fade, so an event that comes late or twice would be in the story by now.
    Seconds(3);
    EXPECT_THAT(story, ElementsAreArray(each.story));
    EXPECT_EQ(curtain->IsDestroyed(), each.isDestroyed);
    if (!each.isDestroyed) {
      EXPECT_TRUE(curtain->Clickable());
      EXPECT_EQ(curtain->Alpha(), 1);
      // A curtain that was brought back must still be able to close properly.
      curtain->Close();
      Seconds(2);
      EXPECT_TRUE(curtain->IsDestroyed());
    }
    EXPECT_THAT(world.game.log.Take(), ElementsAre());
  }
}

TEST_F(DisplayableControlTest, TellsOnceThatItClosedWhenItIsDestroyedWhileItOpens) {
  const auto curtain = holder->Open<Curtain>();
  Seconds(0.5f);
  // There is no "Closing" here, since nobody asked it to close. "Closed" is still told, so whoever
  // counts open controls hears of the end, and the remaining time shows that it is told once.
  holder->DestroyAllChildren();
  Seconds(2);
  EXPECT_THAT(story, ElementsAre("Opening", "Closed"));
  EXPECT_THAT(world.game.log.Take(), ElementsAre());
}

TEST_F(DisplayableControlTest, TakesWhatItHoldsAlongWhenWhoeverHearsOfItThrows) {
  const auto curtain = holder->Open<Curtain>(false);
  const auto child = curtain->AddChild<Control>();
  // The exception comes in the middle of Destroy. It must neither reach the caller nor keep the
  // child alive or the curtain in its parent.
  holder->Subscribe(DisplayableControl::Events::Closed, [] { throw base::Exception("It comes too late"); });
  curtain->Destroy();
  EXPECT_TRUE(child->IsDestroyed());
  EXPECT_EQ(curtain->Parent(), nullptr);
}

// While the layout is locked nothing starts, and what opens may get its animations at its start.
TEST_F(DisplayableControlTest, OpensOnceItHasStarted) {
  {
    const auto lock = LayoutingManager::AutoLock();
    // "Opening" is told under the lock, but even without animations "Opened" has to wait until the
    // lock is released at the end of the block.
    holder->Open<Curtain>(false);
    EXPECT_THAT(story, ElementsAre("Opening"));
  }
  EXPECT_THAT(story, ElementsAre("Opening", "Opened"));
}

TEST_F(DisplayableControlTest, MayBeClosedByWhoeverHearsThatItOpens) {
  holder->Subscribe(DisplayableControl::Events::Opening,
                    [](EventArgument& argument) { argument.OriginalTarget<DisplayableControl>()->Close(); });
  const auto curtain = holder->Open<Curtain>();
  Seconds(2);
  EXPECT_THAT(story, ElementsAre("Opening", "Closing", "Closed"));
  EXPECT_TRUE(curtain->IsDestroyed());
}

TEST_F(DisplayableControlTest, PlaysOneSharedAnimationBackwardsToClose) {
  const auto curtain = holder->Open<Curtain>();
  // Both directions use one object. Half a second into the closing, alpha has come down from 1 to
  // 0.5.
  curtain->SetCloseAnimation(curtain->OpenAnimation());
  Seconds(2);
  curtain->Close();
  Seconds(0.5f);
  EXPECT_FLOAT_EQ(curtain->Alpha(), 0.5f);
  Seconds(1);
  EXPECT_TRUE(curtain->IsDestroyed());
}

TEST_F(DisplayableControlTest, CanBeKeptAndShownAgain) {
  const auto curtain = holder->Open<Curtain>(false);
  curtain->SetDestroyOnClose(false);
  curtain->Close();
  // Closed but kept, it stays a child of its holder, and showing it again tells the whole story a
  // second time.
  EXPECT_EQ(curtain->Parent(), holder.get());
  curtain->SetIsClosing(false);
  curtain->Show();
  curtain->Close();
  EXPECT_THAT(story, ElementsAre("Opening", "Opened", "Closing", "Closed", "Opening", "Opened", "Closing", "Closed"));
}

}  // namespace
}  // namespace ui
