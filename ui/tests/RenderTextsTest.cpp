#include <gtest/gtest.h>

#include "ui/controls/Label.h"
#include "ui/render/GlyphWidget.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

std::shared_ptr<Label> AddLabel(DrawnWorld& world, UiBounds bounds, std::string text) {
  auto label = world.app->AddChild<Label>();
  label->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  label->SetBounds(bounds);
  label->SetColor(UiColor::White);
  label->SetFontSize(20);
  label->SetText(std::move(text));
  return label;
}

// What is brighter than the background.
UiBounds Ink(const platform::Picture& picture) {
  UiBoundsCalculator ink;
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      if (picture.At(x, y).r > 0.5f) ink.Include(float(x), float(y), 1, 1);
  return ink.ToUiBounds();
}

TEST(RenderedTexts, LieInTheirBoxAsTheyAreAligned) {
  DrawnWorld world;
  const auto label = AddLabel(world, UiBounds::At(20, 40, 160, 10), "HHH");
  struct Case {
    Alignment alignment;
    float x, y;  // of the letters' middle, as parts of the box
  };
  for (const auto& [alignment, x, y] : {Case{Alignment::TopLeft, 0, 1}, Case{Alignment::MiddleCenter, 0.5f, 0.5f},
                                        Case{Alignment::BottomRight, 1, 0}}) {
    for (const float height : {10.0f, 100.0f}) {  // a box that is lower than a line, and a higher one
      label->SetTextAlignment(alignment);
      label->SetBounds(UiBounds::At(20, 40, 160, height));
      const UiBounds ink = Ink(world.TakePicture());
      ASSERT_GT(ink.width, 20);
      const float free = 160 - ink.width;
      EXPECT_NEAR(ink.x, 20 + free * x, 3) << base::NameOf(alignment).value() << height;
      const float line = 24;  // of this font
      const float middle = 40 + height * (1 - y) + (y - 0.5f) * line;
      EXPECT_NEAR(ink.y + ink.height / 2, middle, 4) << base::NameOf(alignment).value() << height;
    }
  }
}

TEST(RenderedTexts, AreLaidOutAnewOnlyWhenTheyLookDifferent) {
  DrawnWorld world;
  const auto label = AddLabel(world, UiBounds::At(20, 40, 160, 40), "<color=#FF0000>ab</color>c");
  label->SetRichTextEnabled(true);
  label->SetShowHighlight(true);
  label->SetHighlightColor(UiColor::Blue);
  label->SetHighlightPaddings(UiDimensionOffsets(UiDimension(3)));
  world.Frame();
  ASSERT_EQ(world.TheBatcher().NumberOfWidgets(), 2);  // the letters, and the box below them
  const auto* letters = dynamic_cast<const GlyphWidget*>(world.TheBatcher().SortedWidgets()[1]);

  label->SetAlpha(0.5f);
  label->SetX(30);
  world.Frame();
  EXPECT_EQ(letters->Color().a, 128 / 255.0f);
  EXPECT_EQ(world.TheBatcher().SortedWidgets()[1], letters);
  const auto& geometry = letters->DrawCall()->combinedGeometry;
  EXPECT_EQ(geometry.vertices.size, 12);
  EXPECT_EQ(geometry.colors[0].g, 0);
  EXPECT_EQ(geometry.colors[0].a, 128 / 255.0f);
  EXPECT_EQ(world.TheBatcher().DrawCalls()[0]->combinedGeometry.vertices[0].x, 27);

  label->SetText("longer");
  world.Frame();
  EXPECT_EQ(letters->DrawCall()->combinedGeometry.vertices.size, 24);
  label->SetText(" \n ");
  world.Frame();
  EXPECT_EQ(world.TheBatcher().NumberOfWidgets(), 0);
  EXPECT_EQ(world.infrastructure->Materials().Count(), 0u);
}

TEST(RenderedTexts, LookTheSameAsObjectsOfTheirOwn) {
  DrawnWorld world;
  AddLabel(world, UiBounds::At(20, 40, 160, 10), "Hello");
  const UiBounds batched = Ink(world.TakePicture());
  EXPECT_EQ(ZandelInfrastructure::SwitchLabelBridge(), "Now using LabelBridge");
  EXPECT_EQ(Ink(world.TakePicture()), batched);
  EXPECT_EQ(ZandelInfrastructure::SwitchLabelBridge(), "Now using GlyphBridge");
  EXPECT_EQ(Ink(world.TakePicture()), batched);
}

TEST(RenderedTexts, MeasureThemselvesAndPlaceTheirCaret) {
  DrawnWorld world;
  const auto label = AddLabel(world, UiBounds::At(0, 0, 150, 100), "");
  label->SetTextAlignment(Alignment::TopLeft);
  auto& infrastructure = *world.infrastructure;
  const float line = infrastructure.GetTextHeight(*label);
  EXPECT_GT(line, 20);
  EXPECT_EQ(infrastructure.GetTextWidth(*label), 0);
  EXPECT_NEAR(infrastructure.GetTextHeight(*label, "one\n"), 2 * line, 1);
  EXPECT_NEAR(infrastructure.GetTextWidth(*label, "mmmm"), 2 * infrastructure.GetTextWidth(*label, "mm"), 1);

  label->SetText("mm\nm");
  const float letter = infrastructure.GetTextWidth(*label, "m");
  const UiBounds first = infrastructure.GetCursorBounds(*label, 0), second = infrastructure.GetCursorBounds(*label, 1);
  EXPECT_NEAR(first.x, 0, 1);
  EXPECT_NEAR(second.x, letter, 2);
  EXPECT_NEAR(infrastructure.GetCursorBounds(*label, 3).y - first.y, line, 1) << "behind the line feed";
  EXPECT_NEAR(infrastructure.GetCursorBounds(*label, 4).x, letter, 2) << "at the end";
  EXPECT_ANY_THROW(infrastructure.GetCursorBounds(*label, 6));
  EXPECT_EQ(infrastructure.GetCursorIndex(*label, {letter * 1.1f, line / 2}), 1);
  EXPECT_EQ(infrastructure.GetCursorIndex(*label, {500, 500}), 4);
}

}  // namespace
}  // namespace ui
