/*
 * Grows random trees of controls in which an event may make its handler destroy, move, add,
 * disable or open something, down to a few levels of nesting. Act picks a live control and changes
 * it; the events this raises come back through React, which may call Act again. The test sets no
 * expectations of its own: it passes when its trees play to their end without a crash or an
 * exception.
 */
#include <gtest/gtest.h>

#include <random>

#include "ui/controls/Button.h"
#include "ui/layout/ScreenAddons.h"
#include "ui/lists/ScrollView.h"
#include "ui/overlays/Popup.h"
#include "ui/tests/UiWorld.h"

// Handlers that do what they like, at every event. --gtest_repeat with --gtest_shuffle plays other trees each time.
namespace ui {
namespace {

class Restless : public std::enable_shared_from_this<Restless> {
 public:
  Restless(Application& app, uint32_t seed) : app(app), random(seed) {}
  // With depth at its limit React returns at once, so handlers that fire while the world is torn
  // down no longer touch app. Call it from outside React, which would lower depth again on its way
  // out.
  void Stop() { depth = Deepest; }  // the application goes

  // Destroys, moves, adds, disables or opens something, anywhere.
  void Act() {
    // The shared pointer keeps the target alive while its own handlers destroy it.
    const auto target = Any();
    if (!target) return Add(app);
    switch (Number(12)) {
      case 0: return target->Destroy();
      case 1: return dynamic_cast<VerticalGroup*>(target.get()) ? target->DestroyAllChildren() : target->Destroy();
      case 2: return target->SetEnabled(Number(2));
      case 3: return target->SetVisible(Number(4) > 0);
      case 4: return target->SetPosition({float(Number(900)), float(Number(900))});
      case 5: return target->SetSize({float(Number(300)), float(Number(300))});
      case 6: return Reparent(*target);
      case 7: return target->SetSiblingsIndex(Number(3));
      case 8: return OpenPopup();
      case 9: return app.Popups().CloseAll();
      default: return Add(*target);
    }
  }

 private:
  // Gives 0 to end - 1; end must be above zero, since it divides.
  int Number(int end) { return int(random() % uint32_t(end)); }

  std::shared_ptr<Control> Any() {
    // Pruning comes first, so an empty list never reaches Number(0).
    std::erase_if(controls, [](const auto& control) { return control.expired() || control.lock()->IsDestroyed(); });
    return controls.empty() ? nullptr : controls[size_t(Number(int(controls.size())))].lock();
  }

  std::shared_ptr<Control> Make() {
    switch (Number(4)) {
      case 0: return Create<Button>();
      case 1: return Create<ScrollView>();
      case 2: return Create<VerticalGroup>();
      default: return Create<Label>();
    }
  }

  void Add(Control& parent) {
    constexpr size_t Crowd = 60;
    if (parent.IsDestroyed() || controls.size() > Crowd) return;
    const auto control = Make();
    if (Number(5) == 0) control->AddComponentOnce<SafeAreaAddon>();
    // Listening before the control is added lets the handlers hear what the adding itself raises.
    Listen(control);
    parent.AddChild(control);
  }

  void Reparent(Control& control) {
    const auto parent = Any();
    // Starts at the new parent itself, so a control goes neither into itself nor below one of its
    // descendants, which would close a ring.
    for (const Control* above = parent.get(); above; above = above->Parent())
      if (above == &control) return;
    const bool isPopup = dynamic_cast<Popup*>(&control);  // they stay with their holder
    if (parent && !isPopup && !control.IsDestroyed()) parent->AddChild(Shared(&control));
  }

  void OpenPopup() {
    const auto popup = Create<Popup>();
    Listen(popup);
    app.Popups().Open(popup);
  }

  void Listen(const std::shared_ptr<Control>& control) {
    controls.push_back(control);
    // The handlers share ownership of this object, so it must live in a shared_ptr and may outlast
    // the test's own pointer.
    const auto act = [self = shared_from_this()] { self->React(); };
    control->SizeChanged += act;
    control->ChildAdded += [act](Control&) { act(); };
    control->ChildRemoved += [act](Control&) { act(); };
    control->ChildrenLayouted += act;
    control->PositionChanged() += act;
    control->Initialized += act;
    control->Destroyed += act;
    for (const EventProperty& event : {control->StateChanged(), control->Focused(), control->UnFocused(),
                                       control->MousePress(), control->MouseRelease(), control->Click()})
      event += IEventDispatcher::PlainHandler(act);
  }

  // Now and then, and not without end.
  void React() {
    if (depth >= Deepest || Number(3) > 0) return;
    ++depth;
    Act();
    --depth;
  }

  static constexpr int Deepest = 4;

  Application& app;
  std::mt19937 random;
  // Weak, so that the list keeps no destroyed control alive.
  std::vector<std::weak_ptr<Control>> controls;
  int depth = 0;
};

TEST(RestlessHandlers, NeverBringATreeDown) {
  // Zero unless gtest shuffles. The factor of 100 keeps the trees of two runs apart: seed 7 takes
  // 700 to 719.
  const auto seed = uint32_t(::testing::UnitTest::GetInstance()->random_seed());
  for (uint32_t tree = 0; tree < 20; ++tree) {
    SCOPED_TRACE(::testing::Message() << "seed " << seed << ", tree " << tree);
    ui::testing::UiWorld world;
    const auto restless = std::make_shared<Restless>(*world.app, seed * 100 + tree);
    std::mt19937 finger(tree);
    base::Vector2 point;
    for (int frame = 0; frame < 200; ++frame) {
      restless->Act();
      const bool isDown = frame % 2 == 0;
      // Chosen on even frames and kept on odd ones, so the finger lifts where it came down.
      if (isDown) point = {float(finger() % 1000), float(finger() % 1000)};
      const auto phase = isDown ? platform::TouchPhase::Began : platform::TouchPhase::Ended;
      platform::Input().Post(platform::InputState::TouchChange{0, phase, point});
      world.Frame();
    }
    // The handlers still act during this teardown; they are stopped just before the world goes.
    world.app->DestroyAllChildren();
    restless->Stop();
  }
}

}  // namespace
}  // namespace ui
