#include <gtest/gtest.h>

#include "ui/tests/UiWorld.h"

namespace ui {
namespace {

using testing::UiWorld;

class Box : public Control {
 public:
  static void Describe(base::Description<Box>& type) { type.Name("Box").Base<Control>(); }
};

class GeometryTest : public ::testing::Test {
 protected:
  UiWorld world;
  std::shared_ptr<Box> parent = world.app->AddChild<Box>(), box = parent->AddChild<Box>();
};

TEST_F(GeometryTest, KeepsItsBoundsSound) {
  parent->SetLayout(Layouts::NoLayout);
  box->SetBounds(UiBounds::At(10, 10, 50, 40));
  box->SetPaddings({1, 30, 2, 30});
  box->SetMargins(UiDimensionOffsets(5));
  EXPECT_EQ(box->InnerBounds(), UiBounds::At(30, 1, 0, 37));
  EXPECT_EQ(box->OuterBounds(), UiBounds::At(5, 5, 60, 50));
  box->SetWidth(ScaledPixels(-10));
  EXPECT_EQ(box->Width(), ScaledPixels(0));
}

TEST_F(GeometryTest, FindsGlobalPlacesThroughScaledParents) {
  parent->SetLayout(Layouts::NoLayout);
  parent->SetIncludeInLayout(false);
  parent->MoveTo(100, 50);
  parent->SetUniformScale(2);
  box->SetSize({10, 20});
  box->SetUniformScale(3);
  box->CenterAtGlobalPosition({400, 300});
  const UiBounds global = box->Transform().GlobalAABB();
  EXPECT_EQ(global, UiBounds::At(370, 240, 60, 120));
  box->GlobalMoveTo(100, 50);
  EXPECT_EQ(box->Position(), UiVector2());
}

TEST_F(GeometryTest, TakesTheSizeOfItsChildren) {
  box->SetWidth(AutoSize());
  box->SetPaddingLeft(7);
  for (float width : {10, 20, 30}) box->AddChild<Box>()->SetWidth(width);
  EXPECT_EQ(box->Size().width, 37);  // they lie above each other
  box->SetLayout(Layouts::Horizontal);
  EXPECT_EQ(box->Size().width, 67);
  box->GetChild(1)->SetIncludeInLayout(false);
  EXPECT_EQ(box->Size().width, 47);
  box->GetChild(0)->Destroy();
  EXPECT_EQ(box->Size().width, 37);
}

// Animations shift what a skin has anchored, without letting go of the anchors.
TEST_F(GeometryTest, MovesWithinItsAnchors) {
  AlignmentItemSettings anchors;
  anchors.SetLeftAndRight(ScaledPixels(10), Percents(2));
  box->MoveInAlignmentLayout(anchors, {5, 9});
  EXPECT_EQ(box->Bounds(), UiBounds::At(15, 0, 1015, 1000));
  box->MoveInAlignmentLayout(anchors, {0, 0});
  EXPECT_EQ(box->Bounds(), UiBounds::At(10, 0, 970, 1000));

  parent->SetLayout(Layouts::Horizontal);
  EXPECT_THROW(box->MoveInAlignmentLayout(anchors, {1, 1}), base::InvalidOperationException);
}

}  // namespace
}  // namespace ui
