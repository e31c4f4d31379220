/*
 * Checks the value types and small containers under the UI: bounds, rotations, colours,
 * dimensions, the open list, geometry tables and bindable properties. Most tests need no
 * application and compare results with numbers worked out by hand. Those for dimensions use fake
 * items and the global UiSettings, which their fixture sets before each test and resets after it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/math/Scalar.h"
#include "ui/layout/UiBounds.h"
#include "ui/layout/UiQuaternion.h"
#include "ui/render/GeometryParts.h"
#include "ui/render/OpenList.h"
#include "ui/style/UiColor.h"
#include "ui/tests/FakeItem.h"
#include "ui/tree/Bindings.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using testing::FakeItem;

TEST(UiBounds, CombineByTheirEdges) {
  const UiBounds a = UiBounds::At(0, 0, 10, 10), beside = UiBounds::At(10, 0, 5, 5), inside = UiBounds::At(4, 4, 2, 2);
  const UiBounds line = UiBounds::At(20, 0, 0, 5);

  // Bounds that share only an edge don't intersect, and their intersection is the default value.
  EXPECT_FALSE(a.Intersects(beside));
  EXPECT_EQ(a.Intersection(beside), UiBounds());
  // The other one spans x 6 to 16 and y -3 to 7, so x 6 to 10 and y 0 to 7 are left.
  EXPECT_EQ(a.Intersection(UiBounds::At(6, -3, 10, 10)), UiBounds::At(6, 0, 4, 7));
  EXPECT_EQ(UiBounds::Union(a, beside), UiBounds::At(0, 0, 15, 10));
  // Bounds without width and height add nothing, wherever they are.
  EXPECT_EQ(UiBounds::Union(a, UiBounds::At(99, 99, 0, 0)), a);
  EXPECT_EQ(UiBounds::Union(a, line), UiBounds::At(0, 0, 20, 10));  // empty, but still somewhere
  EXPECT_TRUE(line.IsEmpty());
  EXPECT_TRUE(a.Contains(inside));
  EXPECT_FALSE(inside.Contains(a));
  EXPECT_EQ(UiBounds::FromCorners({10, 10}, {0, 0}), a);

  // The next float after 10. The test with two coordinates tolerates it, the one with three is
  // exact.
  const float justOutside = std::nextafter(10.0f, 11.0f);
  EXPECT_TRUE(a.Contains(UiVector2{justOutside, 5}));
  EXPECT_FALSE(a.Contains(UiVector3{justOutside, 5, 0}));

  UiBounds grown = inside;
  // The edges 4 to 6 both ways stretch to x 0 to 6 and y 4 to 9; z doesn't matter to the result.
  grown.AddPoint({0, 9, 3});
  EXPECT_EQ(grown, UiBounds::At(0, 4, 6, 5));
  UiBoundsCalculator points;
  // Without points the result is the default. The first point must not be joined with the origin,
  // or the bounds below would start at 0, 0.
  EXPECT_EQ(points.ToUiBounds(), UiBounds());
  points.Include(5, 1);
  points.Include(2, 7);
  EXPECT_EQ(points.ToUiBounds(), UiBounds::At(2, 1, 3, 6));
}

TEST(UiQuaternion, TurnsAsItsAnglesSay) {
  const UiQuaternion quarter = UiQuaternion::Euler(0, 0, 90);
  const UiVector3 turned = quarter * UiVector3{1, 0, 0};
  EXPECT_NEAR(turned.x, 0, 1e-6);
  EXPECT_NEAR(turned.y, 1, 1e-6);
  EXPECT_NEAR(ToEuler(quarter).z, 90, 1e-4);

  // About z first, then x, then y.
  const UiVector3 all = UiQuaternion::Euler(90, 90, 90) * UiVector3{1, 0, 0};
  // The x axis turns to y about z, then to z about x, and back to x about y. Another order would
  // end elsewhere.
  EXPECT_NEAR((all - UiVector3{1, 0, 0}).LengthSq(), 0, 1e-6);
  EXPECT_NEAR((quarter.Inverse() * turned - UiVector3{1, 0, 0}).LengthSq(), 0, 1e-6);
}

TEST(UiColor, GoesToHueAndBack) {
  // The 27 mixtures include black and white, which have no hue and must survive the way back too.
  for (float r : {0.0f, 0.3f, 1.0f})
    for (float g : {0.0f, 0.6f, 1.0f})
      for (float b : {0.0f, 0.2f, 1.0f}) {
        const UiColor back = HSVToRGB(RGBToHSV({r, g, b}));
        EXPECT_NEAR(back.r, r, 1e-5);
        EXPECT_NEAR(back.g, g, 1e-5);
        EXPECT_NEAR(back.b, b, 1e-5);
      }
  // Hue runs from 0 to 1, so 0.5 is half way round from red, which is cyan.
  EXPECT_EQ(HSVToRGB({0.5f, 1, 1}), UiColor::Cyan);
  // With false, a brightness of 3 is cut to 1.
  EXPECT_EQ(HSVToRGB({0, 1, 3}, false), UiColor::Red);
  // The middle byte 0x80 is 128, and 128 / 255 is 0.502.
  EXPECT_EQ(ToText(UiColor::FromRgb(0xFF8000)), "RGBA(1.000, 0.502, 0.000, 1.000)");
  UiColor color;
  EXPECT_THROW(color[4] = 1, base::IndexOutOfRangeException);
}

class DimensionTest : public ::testing::Test {
 protected:
  void SetUp() override {
    UiSettings::Init(nullptr);
    // Widths grow by 1.8 and heights by 2; the scaled pixels expected below use 2.
    UiSettings::Instance().SetOriginalSize({500, 800});
    UiSettings::Instance().SetSize({900, 1600});
    parent.innerBounds = UiBounds::At(5, 5, 300, 100);
    // Differs from the inner width of 300, so a test can tell which of the two was used.
    parent.width = 320;
    item.parent = &parent;
  }
  void TearDown() override { UiSettings::Init(nullptr); }

  FakeItem parent, item;
};

TEST_F(DimensionTest, TurnsEachUnitIntoPixels) {
  // Has a text but no parent, unlike item, which has a parent but no text.
  FakeItem label;
  label.text = UiSize{40, 12};
  struct Case {
    UiDimension width, height;
    float horizontal, vertical;
    const FakeItem* item;
  };
  // Percents are taken of the parent's inner 300 by 100, and 25.4 millimetres are an inch of 96
  // pixels. An aspect ratio multiplies the other side: 2 with a height of 40 gives 80. Two ratios
  // have nothing to start from and give 100, as does a text size without a text.
  for (const Case& each : std::vector<Case>{
           {12, 13, 12, 13, &item},
           {ScaledPixels(10), ScaledPixels(-1), 20, -2, &item},
           {Millimeters(25.4f), Millimeters(0), 96, 0, &item},
           {Percents(50), Percents(50), 150, 50, &item},
           {AspectRatio(2), 40, 80, 40, &item},
           {40, AspectRatio(0.5f), 40, 20, &item},
           {AspectRatio(2), AspectRatio(3), 100, 100, &item},
           {TextSize(), TextSize(), 100, 100, &item},
           {TextSize(), TextSize(), 40 + 2 * 2.44f, 12, &label},
           {Relative(3), AutoSize(), 0, 0, &item},
           {{}, {}, 0, 0, &item},
       }) {
    // Both sides are set on a fresh copy before either is calculated, because an aspect ratio
    // reads the other side.
    FakeItem measured = *each.item;
    measured.width = each.width;
    measured.height = each.height;
    EXPECT_FLOAT_EQ(each.width.CalculateHorizontal(measured), each.horizontal) << ToText(each.width);
    EXPECT_FLOAT_EQ(each.height.CalculateVertical(measured), each.vertical) << ToText(each.height);
  }
}

TEST_F(DimensionTest, RemembersPixelsOnlyWhereTheyCantBeCalculatedAgain) {
  UiDimension scaled = ScaledPixels(12);
  // There are no pixels until a calculated value is stored. That value is left out of comparisons,
  // and clearing drops it.
  EXPECT_EQ(scaled.Pixels(), 0);
  scaled.SetCalculatedValue(24);
  EXPECT_EQ(scaled, ScaledPixels(12));
  EXPECT_EQ(scaled.ClearCachedData().CalculatedValue(), std::nullopt);
  // Plain pixels are the value itself, so clearing must keep them.
  EXPECT_EQ(UiDimension(12).ClearCachedData().Pixels(), 12);
  EXPECT_EQ(ToText(UiDimension()), "CalculatedValue:null OriginalValue:0 IsSet:False OriginalType:null");
}

TEST_F(DimensionTest, ChangesInPixelsKeepTheUnit) {
  // 20 pixels at 2 pixels per unit are 10 units.
  EXPECT_EQ(UiDimension(ScaledPixels(1)).Recalculate(20, 1), ScaledPixels(10));
  // Margins refer to the parent's whole width of 320, not to its inner 300, so 80 pixels become 25
  // percent below.
  const float width = UiDimension::GetReferenceValue(UiUnit::Percents, "marginLeft", &item);
  EXPECT_EQ(width, 320);
  EXPECT_EQ(UiDimension(Percents(1)).Recalculate(80, width), Percents(25));
  // A relative size can't be worked out from pixels and stays as it is.
  EXPECT_EQ(UiDimension(Relative(2)).Recalculate(80, 1), Relative(2));

  item.layout = Layouts::Vertical;
  // In a vertical layout the plain gap follows the height, 10 percent of 100; the horizontal one
  // follows the width of 300.
  EXPECT_FLOAT_EQ(UiDimension(Percents(10)).CalculateForProperty(item, "Gap"), 10);
  EXPECT_FLOAT_EQ(UiDimension(Percents(10)).CalculateForProperty(item, "HorizontalGap"), 30);
}

TEST(OpenList, KeepsItsMemoryAndItsOrder) {
  OpenList<int> list;
  list.Add(1);
  EXPECT_EQ(list.Capacity(), 32);
  for (int i = 2; i <= 30; ++i) list.Add(i);
  // Adds the value 7 five times. That makes 35 elements, and the buffer grows to just that.
  list.AddRange(7, 5);
  EXPECT_EQ(list.Capacity(), 35);
  // Takes 15 even numbers, the 10 odd ones from 11 to 29, and six sevens.
  EXPECT_EQ(list.RemoveAll([](int value) { return value % 2 == 0 || value > 9 || value == 7; }), 31);
  // Reads past the four elements left, since the freed places must be back at 0.
  EXPECT_THAT(std::vector<int>(list.buffer.begin(), list.buffer.begin() + 6), ElementsAre(1, 3, 5, 9, 0, 0));

  // Indices out of range insert at the nearest end, giving 10, 1, 3, 5, 9, 20. Removing at 2 takes
  // the 3, and removing at 99 does nothing.
  list.Insert(-5, 10);
  list.Insert(99, 20);
  list.RemoveAt(2);
  list.RemoveAt(99);
  EXPECT_THAT(std::vector<int>(list.buffer.begin(), list.buffer.begin() + 6), ElementsAre(10, 1, 5, 9, 20, 0));
  EXPECT_EQ(list.Pop(), 20);
  EXPECT_EQ(list.IndexOf(20), -1);
  // 35 places are enough already; for more than 100 the buffer grows to 128, a power of two.
  list.MakeLargerThan(30);
  EXPECT_EQ(list.Capacity(), 35);
  list.MakeLargerThan(100);
  EXPECT_EQ(list.Capacity(), 128);

  OpenList<int> copy;
  copy.Add(0);
  // Appends to what the target holds, so its 0 stays in front.
  list.CopyTo(copy);
  EXPECT_THAT(std::vector<int>(copy.buffer.begin(), copy.buffer.begin() + copy.size), ElementsAre(0, 10, 1, 5, 9));
  list.Clear();
  // An empty list gives the default value, and clearing keeps the memory.
  EXPECT_EQ(list.Pop(), 0);
  EXPECT_EQ(list.Capacity(), 128);
}

// Back faces would not be drawn, and the picture would be torn.
TEST(GeometryParts, WindsAllTrianglesOfAGridAlike) {
  using namespace GeometryParts;
  // Half the z of the cross product is the signed area: positive for one winding, negative for the
  // other.
  const auto area = [](std::span<const UiVector3> vertices, std::span<const int32_t> triangles, size_t at) {
    const UiVector3 a = vertices[size_t(triangles[at])], b = vertices[size_t(triangles[at + 1])];
    return Cross(b - a, vertices[size_t(triangles[at + 2])] - a).z / 2;
  };
  float whole = 0, frame = 0;
  for (size_t i = 0; i < TrianglesSlicedSprite.size(); i += 3) {
    EXPECT_GT(area(VerticesSlicedSprite, TrianglesSlicedSprite, i), 0);
    whole += area(VerticesSlicedSprite, TrianglesSlicedSprite, i);
  }
  for (size_t i = 0; i < TrianglesSlicedSpriteWithoutCenter.size(); i += 3)
    frame += area(VerticesSlicedSprite, TrianglesSlicedSpriteWithoutCenter, i);
  // With every part positive, a sum of 1 means that the triangles fill the unit square. The frame
  // lacks the centre, which is 0.5 by 0.5, so 0.75 is left.
  EXPECT_FLOAT_EQ(whole, 1);
  EXPECT_FLOAT_EQ(frame, 0.75f);
  EXPECT_FLOAT_EQ(area(VerticesSprite, TrianglesSprite, 0) + area(VerticesSprite, TrianglesSprite, 3), 1);
  EXPECT_FLOAT_EQ(area(VerticesSprite, TrianglesSpriteInverted, 0), -0.5f);
}

TEST(Bindings, TellOnlyRealChanges) {
  BindablePropertiesCollection record("Player");
  int changes = 0;
  // The reference is used after Age is added, so adding a property must not move the earlier ones.
  auto& pace = record.Add<float>("Pace", [&changes] { ++changes; });
  // Adds ten times the value, so the sum shows which handler ran: 1 for Pace and 20 for an Age of
  // 2 make 21.
  record.Add<int>("Age", [&changes](BindableProperty<int>& age) { changes += 10 * age.Value(); });

  record.SetValue("Pace", 5);  // integers become numbers
  EXPECT_EQ(pace.Value(), 5.0f);
  // A difference this small doesn't count as a change.
  pace.SetValue(std::nextafter(5.0f, 6.0f));
  EXPECT_EQ(changes, 1);
  // A copy, which must keep 5 when the property itself goes to 6. The silent change reports
  // success but calls no handler.
  const Property<float> snapshot = pace;
  EXPECT_TRUE(pace.SilentlyChangeValue(6));
  EXPECT_EQ(snapshot.Value(), 5.0f);
  record.SetValue("Age", 2);
  EXPECT_EQ(changes, 21);

  EXPECT_THROW(record.SetValue("Age", "old"), base::InvalidCastException);
  // Caught by hand because the text of the message is checked as well; FAIL is reached only if
  // nothing was thrown.
  try {
    record.SetValue("Height", 1);
    FAIL();
  } catch (const base::KeyNotFoundException& error) {
    EXPECT_EQ(error.Message(), "There's no key 'Height' in property collection of Player.");
  }
}

}  // namespace
}  // namespace ui
