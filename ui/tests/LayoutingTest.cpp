/*
 * Checks that layouting gives one stable answer, however a tree is built, and that its passes can
 * be locked, fail and end. Random trees are grown from a seed, once under a lock and once with a
 * pass per change, and their bounds are compared node by node. Smaller tests use a fixed chain of
 * nested controls to pin down full screen covers, nested locks, exceptions, callbacks after a pass
 * and the limit on repeated layouts.
 */
#include <gtest/gtest.h>

#include <random>

#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

// Counts its layouts and starts, and keeps the size it had on starting, so that tests can tell
// whether OnStart came before the size was final.
class Node : public Control {
 public:
  static void Describe(base::Description<Node>& type) { type.Name("Node").Base<Control>(); }
  int layouts = 0, starts = 0;
  UiSize sizeAtStart;

 protected:
  void OnStart() override {
    ++starts;
    sizeAtStart = Size();
  }
  void OnChildrenLayoutingDone() override {
    Control::OnChildrenLayoutingDone();
    ++layouts;
  }
};

// Fills a control with a tree of every layout, unit, margin, padding and override, by chance. What can have no answer
// is left out: a parent as large as its children can't decide how large they are.
class Generator {
 public:
  // The same seed draws the same tree again, which lets two ways of building it be compared.
  explicit Generator(unsigned seed) : random(seed) {}

  // Settings go to a node that already hangs in the tree, so without a lock each of them can set
  // off a pass. isParentAuto says that the parent takes its size from its children, which rules
  // out sizes that depend on the parent.
  void Grow(Control& node, int depth, bool isParentAuto = false) {
    using enum ParentLayoutOverrideType;
    node.SetLayout(One<const ILayout*>(
        {Layouts::Alignment, Layouts::Grid, Layouts::Horizontal, Layouts::Vertical, Layouts::AspectRatio}));
    // Listed three times, so that three in five nodes keep the layout of their parent.
    node.SetOverrideParentLayout(One({DoNotOverride, DoNotOverride, DoNotOverride, Alignment, FillAll}));
    // Asked only after the override is set. There may be no effective layout at all, hence the
    // check for null.
    const bool canShare = node.EffectiveLayout() && !node.EffectiveLayout()->IsSingleItemLayout();
    node.SetWidth(Side(isParentAuto, canShare));
    node.SetHeight(Side(isParentAuto, canShare));
    node.SetPaddings({Small(), Small(), Small(), Small()});
    node.SetMargins({Small(), Small(), Small(), Small()});
    // Stretching takes the size from the parent, so it is left out where the parent waits for its
    // children.
    if (!isParentAuto && random() % 3 == 0) {
      const auto stretched = std::make_shared<AlignmentItemSettings>();
      stretched->SetLeftAndRight(Small(), Small());
      stretched->SetVerticalCenter(Small());
      node.SetItemSettings(stretched);
    }
    const bool isAuto = IsAuto(node.Width()) || IsAuto(node.Height());
    if (random() % 2 == 0) {
      const auto line = std::make_shared<LinearContainerSettings>();
      // A relative gap would be a share of a size that itself depends on the gap.
      line->SetGap(isAuto ? UiDimension(4) : Relative(0.1f));
      line->SetAlignment(ui::Alignment(random() % 9));
      node.SetContainerSettings(line);
    }
    if (depth == 0) return;
    // Draws one to four children: a 3 counts down 3, 2, 1, 0. The cast to int matters, as an
    // unsigned counter would never drop below zero.
    for (int i = int(random() % 4); i >= 0; --i) Grow(*node.AddChild<Node>(), depth - 1, isAuto);
  }

 private:
  template <class T>
  T One(std::initializer_list<T> choices) {
    return std::data(choices)[random() % choices.size()];
  }
  // Under an automatic parent the side is always one of the fixed ones. Otherwise half are fixed,
  // and the rest are split between Relative(2) and the free ones if the layout can share space
  // among its items, or else are all free.
  UiDimension Side(bool isParentAuto, bool canShare) {
    const auto fixed = One<UiDimension>({40, ScaledPixels(60), Millimeters(12), AutoSize(), TextSize()});
    const auto free = One<UiDimension>({{}, Percents(50), Percents(100), AspectRatio(0.5f), AspectRatio(2)});
    if (isParentAuto || random() % 2 == 0) return fixed;
    return canShare && random() % 2 == 0 ? UiDimension(Relative(2)) : free;
  }
  UiDimension Small() { return One<UiDimension>({{}, {}, 3, ScaledPixels(5), Percents(2)}); }

  std::mt19937 random;
};

// Parents come before their children, so in two trees of the same shape an index means the same
// node.
void Collect(const Control& control, std::vector<UiBounds>& places) {
  places.push_back(control.Bounds());
  for (const auto& child : control.Children()) Collect(*child, places);
}

void ExpectSame(const Control& tree, const std::vector<UiBounds>& expected) {
  std::vector<UiBounds> places;
  Collect(tree, places);
  // Must hold before the loop, which indexes both lists by the length of one.
  ASSERT_EQ(places.size(), expected.size());
  for (size_t i = 0; i < places.size(); ++i) {
    const UiBounds &a = places[i], &b = expected[i];
    // The four deviations are added up, so rounding in all of them together has to stay below
    // 0.05.
    const UiVector4 difference = Abs(UiVector4{a.x - b.x, a.y - b.y, a.width - b.width, a.height - b.height});
    ASSERT_LT(difference.x + difference.y + difference.z + difference.w, 0.05f)
        << "node " << i << ": " << ToText(a) << " instead of " << ToText(b);
  }
}

// The cast is unchecked: the whole tree must consist of Node, as it does when Generator grows it.
int MostLayouts(const Control& control) {
  int most = static_cast<const Node&>(control).layouts;
  for (const auto& child : control.Children()) most = std::max(most, MostLayouts(*child));
  return most;
}

// Has to run before anything resizes the tree, since it compares the size at the start with the
// present one. A failed assertion leaves only the current call, so siblings are still checked.
void ExpectStartedWithFinalSizes(const Control& control) {
  const auto& node = static_cast<const Node&>(control);
  ASSERT_EQ(node.starts, 1);
  ASSERT_EQ(node.sizeAtStart, node.Size());
  for (const auto& child : control.Children()) ExpectStartedWithFinalSizes(*child);
}

// The place of a control must not depend on how its tree came about, nor on how often it was laid out.
TEST(Layouting, SettlesWhateverIsNestedAndHoweverItWasMade) {
  for (unsigned seed = 0; seed < 60; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    UiWorld world;
    std::shared_ptr<Node> tree;
    {
      // Holds back all layouting until the tree is complete; the end of this scope lets it run.
      const auto lock = LayoutingManager::AutoLock();
      tree = world.app->AddChild<Node>();
      Generator(seed).Grow(*tree, 4);
    }
    EXPECT_LT(MostLayouts(*tree), 30);  // of the 100 after which a pass gives up
    ExpectStartedWithFinalSizes(*tree);
    std::vector<UiBounds> places;
    Collect(*tree, places);

    // Setting the resolution it already has must not move anything.
    world.app->SetResolution(world.app->Size());
    ExpectSame(*tree, places);
    const auto grown = world.app->AddChild<Node>();  // with a pass for each change
    Generator(seed).Grow(*grown, 4);
    ExpectSame(*grown, places);
    // Assertions in the helpers return only from the helpers, so the loop has to stop by itself at
    // the first bad seed.
    if (::testing::Test::HasFailure()) return;
  }
}

// Modal covers and the like hang deep in the tree, and their ancestors move.
TEST(FullScreen, CoversTheUiWhereverItsParentIs) {
  UiWorld world;
  const auto parent = world.app->AddChild<Node>();
  // Keeps the layout of the app from overriding the moves, scale and rotation below.
  parent->SetIncludeInLayout(false);
  const auto cover = parent->AddChild<Node>(), content = cover->AddChild<Node>();
  cover->SetOverrideParentLayout(ParentLayoutOverrideType::FullScreen);
  const auto expectCovered = [&] {
    // Measured on the child of the cover and in global space, so the cover has to undo whatever
    // its parent does. Merely turned by 30 degrees, a square of 1000 would have a box about 1366
    // wide.
    const UiBounds bounds = content->Transform().GlobalAABB();
    for (float difference : {bounds.x, bounds.y, bounds.width - 1000, bounds.height - 1000})
      EXPECT_NEAR(difference, 0, 0.01f);
  };
  expectCovered();
  parent->MoveTo(30, 40);
  expectCovered();
  parent->SetUniformScale(0.5f);  // in the same frame
  expectCovered();
  parent->SetRotation(30);
  expectCovered();
}

class LayoutingManagerTest : public ::testing::Test {
 protected:
  UiWorld world;
  std::shared_ptr<Node> outer = world.app->AddChild<Node>(), inner = outer->AddChild<Node>();
};

TEST_F(LayoutingManagerTest, PutsOffTheLayoutUntilTheLastLockGoes) {
  inner->AddChild<Node>();
  // Building the tree may have caused layouts already; only those from here on should count.
  outer->layouts = inner->layouts = 0;
  {
    const auto lock = LayoutingManager::AutoLock();
    {
      const auto second = LayoutingManager::AutoLock();
      outer->SetPaddings(UiDimensionOffsets(10));
      inner->SetPaddings(UiDimensionOffsets(5));
      inner->SetPaddings(UiDimensionOffsets(6));
      // Even an explicit request is refused while locked.
      EXPECT_FALSE(inner->RepositionChildren());
    }
    // The inner lock is gone, but the outer one still holds everything back.
    EXPECT_EQ(inner->layouts, 0);
  }
  // 1000 less 10 on both sides leaves 980, and the last padding of 6 leaves the child 968. Three
  // changes cost inner a single layout.
  EXPECT_EQ(inner->Bounds(), UiBounds::At(10, 10, 980, 980));
  EXPECT_EQ(inner->GetChild(0)->Bounds(), UiBounds::At(6, 6, 968, 968));
  EXPECT_EQ(inner->layouts, 1);
  LayoutingManager::Unlock();  // one too many does no harm
  // The surplus unlock must not upset the count: this change still has to be laid out at once.
  inner->SetPaddings(UiDimensionOffsets(0));
  EXPECT_EQ(inner->GetChild(0)->Size(), inner->Size());
}

TEST_F(LayoutingManagerTest, GoesOnAfterALayoutThatFails) {
  const auto grid = std::make_shared<GridContainerSettings>();
  grid->SetCellsPerLine(0);  // with cells of relative size it has no answer
  // Under the lock the changes only pile up, so the exception comes out as the lock goes at the
  // end of the scope.
  EXPECT_THROW(
      {
        const auto lock = LayoutingManager::AutoLock();
        inner->AddChild<Node>();
        inner->SetContainerSettings(grid);
        inner->SetLayout(Layouts::Grid);
        outer->SetPaddings(UiDimensionOffsets(10));
      },
      base::InvalidOperationException);
  EXPECT_FALSE(LayoutingManager::IsLayoutingInProgress());
  EXPECT_FALSE(LayoutingManager::IsLayoutingLocked());

  // Changing the shared settings is enough to lay out again. The padding from the failed pass
  // counts too, 1000 - 2 * 10 = 980, and the child still gets initialized.
  grid->SetCellsPerLine(1);
  EXPECT_EQ(inner->Size(), (UiSize{980, 980}));
  EXPECT_EQ(inner->GetChild(0)->Size(), (UiSize{980, 980}));
  EXPECT_TRUE(inner->GetChild(0)->IsInitialized());
}

TEST_F(LayoutingManagerTest, CallsBackOnceThePassIsOver) {
  std::vector<std::string> calls;
  // No pass is running, so this is called immediately.
  LayoutingManager::CallOnceOnLayoutingDone([&] { calls.push_back("at once"); });
  const base::Callback<void()> note = [&] { calls.push_back(ToText(inner->Size())); };
  // Registered in the middle of a pass, the callback waits for its end and so sees the final size,
  // 1000 - 2 * 100 = 800.
  outer->ChildrenLayouted += [&] { LayoutingManager::CallOnceOnLayoutingDone(note); };
  outer->SetPaddings(UiDimensionOffsets(100));
  EXPECT_EQ(calls, (std::vector<std::string>{"at once", "UiSize(800, 800)"}));
}

TEST_F(LayoutingManagerTest, GivesUpWhatNeverSettles) {
  // Each layout asks for the next, so only the limit of 100 ends the pass, and it does so without
  // throwing.
  outer->ChildrenLayouted += [&] { outer->RepositionChildren(); };
  outer->layouts = 0;
  outer->SetPaddings(UiDimensionOffsets(1));
  EXPECT_EQ(outer->layouts, 100);
}

}  // namespace
}  // namespace ui
