#include <gtest/gtest.h>

#include <random>

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

class Group : public Control {
 public:
  static void Describe(base::Description<Group>& type) { type.Name("Group").Base<Control>(); }
};

// Does what screens do to their controls, in any order, and notes it.
class Player {
 public:
  Player(Application& app, uint32_t seed) : app(app), random(seed) {}

  void Act() {
    const auto target = Any();
    switch (target ? Number(18) : 0) {
      case 0:
      case 1:
      case 2: return Insert();
      case 3: return Note("remove", *target), target->Destroy();
      case 4:
      case 5:
      case 6: return Note("move", *target), target->SetPosition({float(Number(40) - 5), float(Number(40) - 5)});
      case 7: return Note("alpha", *target), target->SetAlpha(float(Number(3)) / 2);
      case 8: return Note("visible", *target), target->SetVisible(Number(3) > 0);
      case 9: return Note("clip", *target), target->SetHasClipping(Number(2));
      case 10: return Note("z", *target), target->SetZIndex(Number(3));
      case 11: return Note("sibling", *target), target->SetSiblingsIndex(Number(3));
      case 12: return Note("group", *target), target->SetIsRenderGroup(Number(2));
      case 13: return Note("rows", *target), target->SetIsRenderSortingParent(Number(2));
      case 14: return Note("size", *target), target->SetSize({float(Number(5) * 8), float(Number(5) * 8)});
      case 15: return Note("turn", *target), target->SetRotation(float(Number(4)) * 90);
      case 16: return Note("grow", *target), target->SetScale({float(Number(3)), float(Number(3)), 1});
      default: return Reparent(*target);
    }
  }

  // As in a list that scrolls while something plays in its rows.
  void Move() {
    if (const auto target = Any()) Note("move", *target), target->MoveTo(float(Number(40) - 5), float(Number(40) - 5));
  }

  std::string history;

 private:
  int Number(int end) { return int(random() % uint32_t(end)); }
  void Note(const char* action, const Control& target) {
    history += std::string(action) + " " + target.ToString() + "\n";
  }

  Control* Any() {
    const auto& all = app.SortedControls();
    const size_t index = size_t(Number(int(all.size())));
    return index == 0 ? nullptr : all[index];
  }

  void Insert() {
    Control* parent = Any();
    if (!parent) parent = &app;
    std::shared_ptr<Control> child;
    const int kind = Number(6);
    if (kind == 0) {
      child = Create<Group>();
    } else if (kind == 1) {
      auto label = Create<Label>();
      label->SetText("Ag");
      label->SetFontSize(12);
      label->SetColor(UiColor::White);
      child = label;
    } else {
      auto image = Create<Image>();
      image->SetColor(UiColor::FromBytes(Number(256), Number(256), Number(256)));
      if (kind == 2) image->SetBorderRadius(6);
      if (kind == 3) image->SetGrayscale(0.5f);
      child = image;
    }
    child->SetId(std::to_string(++count));
    child->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    child->SetBounds(UiBounds::At(float(Number(40) - 5), float(Number(40) - 5), float(8 + Number(30)), 20));
    Note("insert", *child);
    parent->InsertChild(child, Number(3));
  }

  void Reparent(Control& target) {
    Control* parent = Any();
    for (Control* each = parent; each; each = each->Parent())
      if (each == &target) return;
    if (!parent) return;
    Note("reparent", target);
    parent->AddChild(Shared(&target));
  }

  Application& app;
  std::mt19937 random;
  int count = 0;
};

// But for what rounding does to letters that were turned or grown as a picture.
bool LookAlike(const platform::Picture& a, const platform::Picture& b) {
  constexpr int Tolerance = 6;
  return std::equal(a.pixels.begin(), a.pixels.end(), b.pixels.begin(),
                    [](int x, int y) { return std::abs(x - y) <= Tolerance; });
}

TEST(RandomTrees, AreDrawnAsIfEachControlWereDrawnAnewAndAlone) {
  testing::DrawnWorld world(64, 64);
  for (uint32_t seed = 0; seed < 30; ++seed) {
    world.app->DestroyAllChildren();
    Player player(*world.app, seed);
    for (int round = 0; round < 6; ++round) {
      for (int frame = 0; frame < 12; ++frame) {
        for (int action = 0; action < 3; ++action) frame < 8 ? player.Act() : player.Move();
        player.history += "---\n";
        world.Frame();
      }
      const auto picture = world.TakePicture();
      world.TheBatcher().SetBatchingIsEnabled(false);
      world.infrastructure->RedrawFromScratch();
      const auto expected = world.TakePicture();
      ASSERT_TRUE(LookAlike(picture, expected)) << "seed " << seed << "\n" << player.history;
      world.TheBatcher().SetBatchingIsEnabled(true);
    }
  }
}

}  // namespace
}  // namespace ui
