/*
 * Checks how controls form a tree: finding, walking, moving, sorting and destroying them, and the
 * values that pass down from ancestors. The fixture builds a small tree under the application of a
 * fresh UiWorld, and the tests change it or read it back. Where drawing matters, they run frames
 * and look at what the recording infrastructure was asked to draw. The longest test makes random
 * changes and compares each control with its parent after every step.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "ui/tests/UiWorld.h"
#include "ui/tree/TreeWalk.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::UiWorld;

class Node : public Control {
 public:
  static void Describe(base::Description<Node>& type) { type.Name("Node").Base<Control>(); }

 protected:
  void OnConstructed(std::string id = "") {
    Control::OnConstructed();
    SetId(std::move(id));
  }
};

class Leaf : public Node {
 public:
  static void Describe(base::Description<Leaf>& type) { type.Name("Leaf").Base<Node>(); }
};

template <class Walk>
std::string Ids(Walk&& walk) {
  // A space follows each id, the last one too, so the expected strings end with one.
  std::string ids;
  for (Control& control : walk) ids += control.Id() + " ";
  return ids;
}

class TreeTest : public ::testing::Test {
 protected:
  // Must stay first: members are built in this order and root needs world.app. They are released
  // in reverse, so the world goes last.
  UiWorld world;
  std::shared_ptr<Node> root = world.app->AddChild<Node>("root");
  std::shared_ptr<Node> a = root->AddChild<Node>("a"), b = root->AddChild<Node>("b"), c = root->AddChild<Node>("c");
  std::shared_ptr<Leaf> leaf = a->AddChild<Leaf>("Leaf");
};

TEST_F(TreeTest, FindsTheNearestByIdOrClass) {
  // Apart from case, the id "leaf" fits both "Leaf", two levels below root, and "LEAF", three
  // levels below; the nearer one must win.
  b->AddChild<Node>("deep")->AddChild<Leaf>("LEAF");
  EXPECT_EQ(root->GetById("leaf"), leaf.get());
  // The search starts below the control it is called on, so root doesn't find itself.
  EXPECT_EQ(root->GetById("root"), nullptr);
  EXPECT_EQ(root->GetByType<Leaf>(), leaf.get());
  EXPECT_EQ(leaf->ToString(), "Leaf [a -> Leaf]");
  EXPECT_EQ(Create<Node>()->ToString(), "Node");
}

TEST_F(TreeTest, WalksInBothOrders) {
  const TreeFilter<Control> backwards{
      .childOrder = [](const Control& x, const Control& y) { return x.SiblingsIndex() > y.SiblingsIndex(); }};
  const base::Callback<bool(const Control&)> isA = [](const Control& control) { return control.Id() == "a"; };
  Control& top = *root;
  EXPECT_EQ(Ids(ItemLevelOrder(top)), "root a b c Leaf ");
  EXPECT_EQ(Ids(ItemPreOrder(top)), "root a Leaf b c ");
  EXPECT_EQ(Ids(ChildrenPreOrder(top, backwards)), "c b a Leaf ");
  // The backwards walk gave a the third place, counted from 0, though its index among the siblings
  // is 0.
  EXPECT_EQ(a->SiblingOrder(), 2);
  // shouldSkip leaves out a alone and still reaches its Leaf; shouldSkipSubtree keeps a and leaves
  // out what is below it.
  EXPECT_EQ(Ids(ChildrenLevelOrder(top, {.shouldSkip = isA})), "b c Leaf ");
  EXPECT_EQ(Ids(ChildrenLevelOrder(top, {.shouldSkipSubtree = isA})), "a b c ");
  // The filter matches a, but a walk that starts there still gives its children.
  EXPECT_EQ(Ids(ChildrenPreOrder(static_cast<Control&>(*a), {.shouldSkipSubtree = isA})), "Leaf ");
}

TEST_F(TreeTest, MovesChildrenBetweenAndWithinParents) {
  std::string story;
  root->ChildRemoved += [&](Control& child) { story += "-" + child.Id(); };
  b->ChildAdded += [&](Control& child) { story += "+" + child.Id(); };
  // An index out of range is accepted, and the old parent tells of the removal before the new one
  // tells of the addition.
  b->InsertChild(a, -5);
  EXPECT_EQ(story, "-a+a");
  // The application has depth 0, then come root 1, b 2, a 3 and the leaf 4.
  EXPECT_EQ(leaf->HierarchyDepth(), 4);
  b->AddChild(a);  // is there already

  root->InsertChild(a, 99);
  EXPECT_EQ(Ids(ChildrenPreOrder<Control>(*root)), "b c a Leaf ");
  a->SetSiblingsIndex(0);
  EXPECT_EQ(Ids(ChildrenPreOrder<Control>(*root)), "a Leaf b c ");
  // The index is cut to the last place, and the siblings must stay numbered 0, 1, 2 without gaps.
  a->SetSiblingsIndex(99);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(root->GetChild(i)->SiblingsIndex(), i);
  EXPECT_THROW(root->GetChild(3), base::ArgumentOutOfRangeException);
}

TEST_F(TreeTest, SortsWhatIsDrawnByZIndexThenByPlace) {
  a->SetZIndex(5);
  // Goes one above the highest sibling, which is a with 5.
  b->BringToFront();
  EXPECT_EQ(b->ZIndex(), 6);
  c->SendToBack();
  std::string order;
  for (const Control* control : world.app->SortedControls())
    if (dynamic_cast<const Node*>(control)) order += control->Id() + " ";
  EXPECT_EQ(order, "root c a Leaf b ");
  // A subtree stays together: root, c, a and Leaf take places 0 to 3, and b follows only after all
  // of a.
  EXPECT_EQ(leaf->SortingOrder(), root->SortingOrder() + 3);
}

TEST_F(TreeTest, DestroysFromTheLastChildToTheFirst) {
  std::string story;
  // The cast gives the list a single element type, without which it can't be deduced.
  for (Control* control : {root.get(), a.get(), b.get(), c.get(), static_cast<Node*>(leaf.get())})
    control->Destroyed += [&story, control] { story += control->Id() + " "; };
  world.app->ChildRemoved += [&](Control& child) { story += "-" + child.Id() + " "; };
  // Children that end with their parent are not reported as removed; only the application hears
  // that root has left it.
  root->ChildRemoved += [&](Control&) { story += "never"; };
  // A handler that throws must not keep the remaining controls from being destroyed.
  b->Destroyed += [] { throw base::Exception("dropped"); };
  root->Destroy();
  EXPECT_EQ(story, "c b Leaf a -root root ");
  EXPECT_TRUE(leaf->IsDestroyed());
  EXPECT_EQ(leaf->Id(), "Leaf");
  EXPECT_EQ(root->ChildCount(), 0);
  // A destroyed control takes no new children.
  root->AddChild(Create<Node>());
  EXPECT_EQ(root->ChildCount(), 0);
}

// Whatever is taken off the screen must lose its picture, and what nobody holds ends with its subscriptions.
TEST_F(TreeTest, TakesThePictureOfRemovedControls) {
  // Each call runs a frame of its own and answers for that frame only, so two calls in a row can
  // differ.
  const auto isDrawnAnew = [&] {
    world.Frame();
    const auto& refreshed = world.infrastructure->refreshed;
    return std::find(refreshed.begin(), refreshed.end(), leaf.get()) != refreshed.end();
  };
  leaf->SetIncludeInLayout(false);  // which would move it, and so draw it
  EXPECT_TRUE(isDrawnAnew());
  void (*const ways[])(Control&) = {[](Control& control) { control.DisconnectFromParent(); },
                                    [](Control& control) { control.Parent()->RemoveChild(control); }};
  for (const auto remove : ways) {
    remove(*a);
    EXPECT_FALSE(leaf->ShouldRender());
    EXPECT_TRUE(isDrawnAnew());
    // Y grows by one in each round, so the leaf has really moved while it was off the screen.
    leaf->MoveTo(1, leaf->Y() + 1);
    world.Frame();
    root->AddChild(a);
    EXPECT_TRUE(leaf->ShouldRender());
    EXPECT_TRUE(isDrawnAnew());
    EXPECT_FALSE(isDrawnAnew());
  }

  int clicks = 0;
  {
    // The block holds the only reference, so the listener and its subscription are gone before the
    // second click.
    const auto listener = Create<Node>();
    listener->SafeSubscribe(b->Click(), [&clicks] { ++clicks; });
    b->Dispatch(MouseEvents::Click);
  }
  b->Dispatch(MouseEvents::Click);
  EXPECT_EQ(clicks, 1);
}

// After any changes, what depends on the ancestors must be what a walk from the top gives.
TEST_F(TreeTest, KeepsInheritedValuesRightThroughAnyChanges) {
  // The fixed seed gives the same changes in every run, so the step printed on a failure can be
  // reached again.
  std::mt19937 random(3);
  std::vector<std::shared_ptr<Control>> nodes = {root, a, b, c, leaf};
  for (int i = 0; i < 10; ++i) nodes.push_back(nodes[random() % nodes.size()]->AddChild<Node>());

  for (int step = 0; step < 2000; ++step) {
    // Leaves out nodes[0], so root stays in place: with 15 nodes the index runs from 1 to 14.
    Control& node = *nodes[1 + random() % (nodes.size() - 1)];
    const bool on = random() % 2 == 0;
    switch (random() % 9) {
      case 0: node.SetVisible(on); break;
      case 1: node.SetEnabled(on); break;
      case 2: node.SetClickable(on); break;
      case 3: node.SetAlpha(on ? 1 : 0.5f); break;
      case 4: node.SetHasClipping(on); break;
      case 5: node.SetIsRenderGroup(on); break;
      case 6: node.SetIsRenderSortingParent(on); break;
      case 7: node.DisconnectFromParent(); break;
      default: {
        Control& target = *nodes[random() % nodes.size()];
        bool isBelow = false;
        // Climbs from the target to the top. If node is met, the target is node itself or lies
        // below it, and the move would close a cycle.
        for (const Control* at = &target; at; at = at->Parent()) isBelow = isBelow || at == &node;
        if (!isBelow) node.SetParent(target);
      }
    }
    for (const auto& each : nodes) {
      const Control* parent = each->Parent();
      // The nearest render group above the control; its own flag matters only to what is below it.
      const Control* group = parent && parent->IsRenderGroup() ? parent : parent ? parent->RenderGroup() : nullptr;
      const Control* sorting = parent ? parent->RenderSortingParent() : nullptr;
      ASSERT_EQ(each->RenderGroup(), group) << step;
      // The outermost sorting parent wins: a flagged control names itself only if there is none
      // above it.
      ASSERT_EQ(each->RenderSortingParent(), sorting || !each->IsRenderSortingParent() ? sorting : each.get()) << step;
      ASSERT_EQ(each->IsAttached(), parent && parent->IsAttached()) << step;
      if (!each->IsAttached()) continue;
      ASSERT_EQ(each->App(), world.app.get()) << step;
      ASSERT_EQ(each->HierarchyDepth(), parent->HierarchyDepth() + 1) << step;
      ASSERT_EQ(each->GloballyVisible(), parent->GloballyVisible() && each->Visible()) << step;
      ASSERT_EQ(each->GloballyEnabled(), parent->GloballyEnabled() && each->Enabled()) << step;
      ASSERT_EQ(each->GloballyClickable(), parent->GloballyClickable() && each->Clickable()) << step;
      ASSERT_FLOAT_EQ(each->GlobalAlpha(), parent->GlobalAlpha() * each->Alpha()) << step;
      // Clipping raises the ClipId of the children, not that of the clipping control itself.
      ASSERT_EQ(each->ClipId(), parent->ClipId() + (parent->HasClipping() ? 1 : 0)) << step;
    }
  }
}

TEST_F(TreeTest, ShowsStatesOfWhatIsDisabled) {
  int changes = 0;
  leaf->StateChanged() += [&changes] { ++changes; };
  root->SetEnabled(false);
  a->SetEnabled(false);  // nothing new for the leaf
  EXPECT_TRUE(leaf->HasState(VState::Disabled));
  EXPECT_EQ(changes, 1);
  EXPECT_FALSE(root->AddChild<Leaf>()->HasState(VState::Disabled));  // it keeps its normal look

  // Disabled is there already and Pressed is new: both are set afterwards, yet the call returns
  // false and no change is told. Taking Pressed away does count.
  EXPECT_FALSE(leaf->AddState(VState::Disabled | VState::Pressed));
  EXPECT_TRUE(leaf->HasState(VState::Pressed));
  EXPECT_EQ(changes, 1);
  EXPECT_TRUE(leaf->RemoveState(VState::Pressed));
  EXPECT_EQ(changes, 2);

  // A smart alpha of 0 hides the control too.
  leaf->SetSmartAlpha(0);
  EXPECT_FALSE(leaf->Visible());
  leaf->SetSmartAlpha(0.3f);
  EXPECT_EQ(leaf->Alpha(), 0.3f);
  leaf->SetAlpha(std::nanf(""));
  EXPECT_EQ(leaf->Alpha(), 0);
}

TEST_F(TreeTest, SetsDescribedPropertiesByName) {
  leaf->ApplyCss("Width", UiDimension(50));
  leaf->ApplyCss("Alpha", 0.5f);
  leaf->ApplyCss("Layout", static_cast<const ILayout*>(Layouts::Grid));
  // An unknown name is ignored when set and gives an empty value when read, while a known name
  // with a value of the wrong type throws.
  leaf->ApplyCss("Absent", 1);
  EXPECT_EQ(leaf->Width(), 50);
  EXPECT_EQ(leaf->GetCssProperty("Alpha").As<float>(), 0.5f);
  EXPECT_EQ(&leaf->Layout(), Layouts::Grid);
  EXPECT_FALSE(leaf->GetCssProperty("Absent"));
  EXPECT_THROW(leaf->ApplyCss("Width", true), base::InvalidCastException);
}

}  // namespace
}  // namespace ui
