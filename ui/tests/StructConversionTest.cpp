#include "ui/render/StructConversion.h"

#include <gtest/gtest.h>

namespace ui {
namespace {

TEST(StructConversion, MirrorsTheUiIntoTheWorld) {
  EXPECT_EQ(ToVector3InvertedY({1, 2, 3}), (base::Vector3{1, -2, 3}));
  EXPECT_EQ(ToUiVector3InvertedY(base::Vector2{1, 2}), (UiVector3{1, -2, 0}));

  // Turning in the UI and then mirroring gives the same place as mirroring first and turning in the world.
  const UiQuaternion turn = UiQuaternion::Euler(20, 30, 40);
  const UiVector3 point = {1, 2, 3};
  const base::Vector3 difference = ToVector3InvertedY(turn * point) - ToQuaternion(turn) * ToVector3InvertedY(point);
  EXPECT_LT(difference.Length(), 1e-5f);
  EXPECT_TRUE(ToUiQuaternion(ToQuaternion(turn)) == turn);
}

TEST(StructConversion, GivesEachAlignmentToTheText) {
  using platform::GlyphTextAlignment;
  const std::pair<Alignment, GlyphTextAlignment> alignments[] = {
      {Alignment::TopLeft, GlyphTextAlignment::TopLeft},
      {Alignment::TopCenter, GlyphTextAlignment::TopCenter},
      {Alignment::TopRight, GlyphTextAlignment::TopRight},
      {Alignment::MiddleLeft, GlyphTextAlignment::MiddleLeft},
      {Alignment::MiddleCenter, GlyphTextAlignment::MiddleCenter},
      {Alignment::MiddleRight, GlyphTextAlignment::MiddleRight},
      {Alignment::BottomLeft, GlyphTextAlignment::BottomLeft},
      {Alignment::BottomCenter, GlyphTextAlignment::BottomCenter},
      {Alignment::BottomRight, GlyphTextAlignment::BottomRight},
      {Alignment(9), GlyphTextAlignment::TopLeft}};
  for (const auto& [alignment, expected] : alignments) EXPECT_EQ(ToGlyphTextAlignment(alignment), expected);
}

}  // namespace
}  // namespace ui
