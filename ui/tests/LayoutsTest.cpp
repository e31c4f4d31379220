/*
 * Gives layouts fake items and compares the bounds they write with places worked out by hand.
 * LayOut runs one layout over a copy of the items; LayOutBothWays calls it twice, for a row and
 * for the same case turned into a column, so the linear cases cover both directions. The grid
 * cases share one settings object that a test may go on changing between calls. The last tests
 * check names and directions without laying anything out.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Exception.h"
#include "ui/tests/FakeItem.h"

namespace ui {
namespace {

using ::testing::ElementsAre;
using ::testing::ElementsAreArray;
using testing::FakeItem;

constexpr auto Left = Alignment::TopLeft;

class LayoutsTest : public ::testing::Test {
 protected:
  void SetUp() override { UiSettings::Init(nullptr); }

  // Children come by value: the layout gets pointers into this copy and writes its results there,
  // so the vector must not grow once they are taken. Places come back in the order of the
  // children, left-out ones included.
  std::vector<UiBounds> LayOut(const ILayout* layout, const ControlContainerSettings* settings, UiSize size,
                               std::vector<FakeItem> children) {
    FakeItem container;
    container.innerBounds = UiBounds::At(0, 0, size.width, size.height);
    // Differs from the inner bounds in place and size, so a result shows which of the two was
    // used: with 300 by 100 inside, a FillAll child is expected to get 320 by 120.
    container.bounds = UiBounds::At(7, 7, size.width + 20, size.height + 20);
    std::vector<ILayoutItem*> items;
    for (FakeItem& child : children) {
      child.parent = &container;
      items.push_back(&child);
    }
    layout->Reposition(items, settings, container.innerBounds);
    std::vector<UiBounds> places;
    for (const FakeItem& child : children) places.push_back(child.bounds);
    return places;
  }

  // The same with rows and columns exchanged must give the same, turned over.
  std::vector<UiBounds> LayOutBothWays(Alignment alignment, UiDimension gap, UiSize size,
                                       const std::vector<FakeItem>& children) {
    LinearContainerSettings settings;
    settings.SetAlignment(alignment);
    settings.SetGap(gap);
    const auto row = LayOut(Layouts::Horizontal, &settings, size, children);

    const auto turned = children;
    std::vector<FakeItem> column;
    for (const FakeItem& child : turned) {
      // Exchanging x and y swaps top with left and right with bottom, so {1, 2, 3, 4} becomes {4,
      // 3, 2, 1}.
      const auto& [top, right, bottom, left] = child.margins;
      column.push_back({child.height, child.width, {left, bottom, right, top}});
      column.back().overrideType = child.overrideType;
    }
    // Takes an alignment as 3 * row + column and exchanges the two: 2 becomes 6, while 0, 4 and 8
    // stay. The row must be laid out before this, because both runs use the same settings object.
    settings.SetAlignment(Alignment(int(alignment) % 3 * 3 + int(alignment) / 3));
    settings.SetCellWidth(Percents(100));
    settings.SetCellHeight(Relative(1));
    std::vector<UiBounds> back;
    for (const UiBounds& place : LayOut(Layouts::Vertical, &settings, {size.height, size.width}, column))
      back.push_back(UiBounds::At(place.y, place.x, place.height, place.width));
    EXPECT_EQ(back, row);
    return row;
  }
};

TEST_F(LayoutsTest, StacksChildrenInALine) {
  const FakeItem fixed(100, 50);
  const std::vector<FakeItem> three = {fixed, fixed, fixed};
  EXPECT_THAT(
      LayOutBothWays(Alignment::MiddleLeft, 10, {400, 100}, three),
      ElementsAre(UiBounds::At(0, 25, 100, 50), UiBounds::At(110, 25, 100, 50), UiBounds::At(220, 25, 100, 50)));
  // The line takes 3 * 100 + 2 * 10 = 320, which leaves 80 before the first child.
  EXPECT_EQ(LayOutBothWays(Alignment::BottomRight, 10, {400, 100}, three)[0], UiBounds::At(80, 50, 100, 50));

  // Children that needn't overlap stand together in their place.
  EXPECT_THAT(LayOutBothWays(Alignment::MiddleCenter, Relative(-10), {400, 100}, {fixed, fixed}),
              ElementsAre(UiBounds::At(100, 25, 100, 50), UiBounds::At(200, 25, 100, 50)));

  // Shares take what is left, gaps among them; then the alignment along the line has no effect.
  const std::vector<FakeItem> shares = {{Relative(1), 50}, {Relative(2), 50}, fixed};
  // The fixed child leaves 300 for three shares of 100, so nothing remains to push the line to the
  // right.
  EXPECT_THAT(LayOutBothWays(Alignment::TopRight, 0, {400, 50}, shares),
              ElementsAre(UiBounds::At(0, 0, 100, 50), UiBounds::At(100, 0, 200, 50), UiBounds::At(300, 0, 100, 50)));
  // Two gaps of one share each make five shares of 300 / 5 = 60: the second child runs from 120 to
  // 240, and the fixed one starts at 300.
  EXPECT_THAT(LayOutBothWays(Left, Relative(1), {400, 50}, shares),
              ElementsAre(UiBounds::At(0, 0, 60, 50), UiBounds::At(120, 0, 120, 50), UiBounds::At(300, 0, 100, 50)));

  // Nothing left: no size, and no error.
  EXPECT_EQ(LayOutBothWays(Left, 0, {50, 50}, shares)[1].width, 0);

  // Across the line, shares are measured against the largest one.
  EXPECT_THAT(LayOutBothWays(Left, 0, {400, 80}, {{10, Relative(1)}, {10, Relative(0.5f)}}),
              ElementsAre(UiBounds::At(0, 0, 10, 80), UiBounds::At(10, 0, 10, 40)));

  // An aspect ratio takes the other side; margins keep their distance.
  EXPECT_THAT(LayOutBothWays(Left, 0, {400, 80}, {{AspectRatio(2), 50, {1, 2, 3, 4}}, {10, AspectRatio(3)}}),
              ElementsAre(UiBounds::At(4, 1, 100, 50), UiBounds::At(106, 0, 10, 30)));
}

TEST_F(LayoutsTest, LeavesOutChildrenThatOverrideTheLayout) {
  FakeItem out(30, 30);
  out.overrideType = ParentLayoutOverrideType::NoLayout;
  out.bounds = UiBounds::At(5, 6, 0, 0);
  FakeItem all;
  all.overrideType = ParentLayoutOverrideType::FillAll;
  FakeItem aligned(10, 10);
  aligned.overrideType = ParentLayoutOverrideType::Alignment;

  for (const ILayout* layout : {Layouts::Horizontal, Layouts::Grid, static_cast<const ILayout*>(Layouts::Alignment)}) {
    const auto places = LayOut(layout, nullptr, {300, 100}, {out, FakeItem(100, 100), all, aligned});
    // NoLayout keeps the position the item had, but its bounds still take its own size.
    EXPECT_EQ(places[0], UiBounds::At(5, 6, 30, 30)) << layout->Name();
    EXPECT_EQ(places[2], UiBounds::At(0, 0, 320, 120)) << layout->Name();
    // Centred in the inner bounds: (300 - 10) / 2 = 145 and (100 - 10) / 2 = 45.
    EXPECT_EQ(places[3], UiBounds::At(145, 45, 10, 10)) << layout->Name();
  }
  // LayOutBothWays doesn't copy bounds to the column, so a position kept from before would make
  // the two runs differ.
  out.bounds = {};
  EXPECT_EQ(LayOutBothWays(Left, 10, {300, 100}, {out, {50, 50}, {50, 50}})[2].x, 60);  // with one gap
}

TEST_F(LayoutsTest, AlignsByDistances) {
  struct Case {
    UiDimension left, right, horizontalCenter, width;
    float x, size;
  };
  // Empty dimensions are not set. Left and right together beat the width: 300 - 10 - 20 = 270, not
  // 999. A centre of 15 moves the middle: 100 + 15 = 115. Where left is set too, it wins over the
  // centre: half of 300 is 150.
  for (const Case& each : std::vector<Case>{
           {{}, {}, {}, {}, 0, 300},
           {10, 20, {}, 999, 10, 270},
           {{}, {}, {}, 100, 100, 100},
           {{}, {}, 15, 100, 115, 100},
           {{}, 20, {}, 100, 180, 100},
           {Percents(50), {}, 15, 100, 150, 100},
       }) {
    const auto settings = std::make_shared<AlignmentItemSettings>();
    settings->SetLeftAndRight(each.left, each.right);
    settings->SetHorizontalCenter(each.horizontalCenter);
    FakeItem item(each.width, {});
    item.settings = settings;
    EXPECT_EQ(LayOut(Layouts::Alignment, nullptr, {300, 200}, {item})[0], UiBounds::At(each.x, 0, each.size, 200));

    const auto turned = std::make_shared<AlignmentItemSettings>();
    turned->SetTopAndBottom(each.left, each.right);
    turned->SetVerticalCenter(each.horizontalCenter);
    item = FakeItem({}, each.width);
    item.settings = turned;
    EXPECT_EQ(LayOut(Layouts::Alignment, nullptr, {200, 300}, {item})[0], UiBounds::At(0, each.x, 200, each.size));
  }
  // The ratio multiplies whichever side is given: 50 * 2 = 100 wide, and 60 * 0.5 = 30 high. Both
  // items are then centred.
  EXPECT_THAT(LayOut(Layouts::Alignment, nullptr, {300, 200}, {{AspectRatio(2), 50}, {60, AspectRatio(0.5f)}}),
              ElementsAre(UiBounds::At(100, 75, 100, 50), UiBounds::At(120, 85, 60, 30)));
}

TEST_F(LayoutsTest, FitsAspectRatios) {
  AspectRatioContainerSettings left;
  left.SetAlignment(Left);
  // In 300 by 200 the square is limited by the height and the wide one by the width, 300 / 3 =
  // 100. The left margin of 250 leaves 50 by 200, so that square shrinks to 50.
  const FakeItem square({}, AspectRatio(1)), wide(AspectRatio(3), {}), margin({}, AspectRatio(1), {0, 0, 0, 250});
  EXPECT_THAT(LayOut(Layouts::AspectRatio, nullptr, {300, 200}, {square, wide, margin, FakeItem(10, 10)}),
              ElementsAre(UiBounds::At(50, 0, 200, 200), UiBounds::At(0, 50, 300, 100), UiBounds::At(250, 75, 50, 50),
                          UiBounds::At(145, 95, 10, 10)));
  EXPECT_EQ(LayOut(Layouts::AspectRatio, &left, {300, 200}, {square})[0], UiBounds::At(0, 0, 200, 200));
}

class GridTest : public LayoutsTest {
 protected:
  GridTest() {
    settings.SetAlignment(Left);
    settings.SetCellHeight(100);
  }
  std::vector<UiVector2> Corners(UiSize size, std::vector<FakeItem> children) {
    std::vector<UiVector2> corners;
    for (const UiBounds& place : LayOut(Layouts::Grid, &settings, size, std::move(children)))
      corners.push_back(place.Position());
    return corners;
  }
  GridContainerSettings settings;
};

TEST_F(GridTest, FillsLineAfterLine) {
  const auto rows = LayOut(Layouts::Grid, &settings, {300, 400}, std::vector<FakeItem>(7));
  EXPECT_EQ(rows[1], UiBounds::At(100, 0, 100, 100));
  EXPECT_EQ(rows[3], UiBounds::At(0, 100, 100, 100));
  EXPECT_EQ(rows[6], UiBounds::At(0, 200, 300, 100));  // it shares the line with nobody

  // Now lines run downwards. There are still three cells in each, though four of 100 would fit
  // into 400, and the next line starts at 50 + 5 = 55.
  settings.SetOrientation(Orientation::Horizontal);
  settings.SetCellWidth(50);
  settings.SetHorizontalGap(5);
  EXPECT_THAT(Corners({300, 400}, std::vector<FakeItem>(5)),
              ElementsAre(UiVector2{0, 0}, UiVector2{0, 100}, UiVector2{0, 200}, UiVector2{55, 0}, UiVector2{55, 100}));
}

TEST_F(GridTest, BreaksLinesWhereItemsAskForIt) {
  const auto header = std::make_shared<GridItemSettings>();
  header->SetIsHeader(true);
  std::vector<FakeItem> items(4);
  items[0].settings = items[2].settings = header;
  // A header has its line to itself: item 1 can't join the header before it, nor item 2 the line
  // of item 1. Four items thus take four lines.
  EXPECT_THAT(Corners({300, 400}, items),
              ElementsAre(UiVector2{0, 0}, UiVector2{0, 100}, UiVector2{0, 200}, UiVector2{0, 300}));
}

TEST_F(GridTest, CountsTheCellsThatFit) {
  // Zero means as many as fit, which can't be counted until the cells have a width of their own;
  // hence the exception.
  settings.SetCellsPerLine(0);
  EXPECT_THROW(Corners({300, 400}, {FakeItem()}), base::InvalidOperationException);
  settings.SetCellWidth(90);
  settings.SetHorizontalGap(15);
  // Three cells need 3 * 90 + 2 * 15 = 300, so 299 holds two. A line narrower than a cell still
  // gets one.
  for (const auto& [width, perLine] : std::map<float, size_t>{{300, 3}, {299, 2}, {50, 1}}) {
    const auto corners = Corners({width, 400}, std::vector<FakeItem>(4));
    EXPECT_EQ(std::count_if(corners.begin(), corners.end(), [](UiVector2 corner) { return corner.y == 0; }), perLine);
  }
}

TEST_F(GridTest, AlignsTheWholeBlockOfEqualCells) {
  settings.SetAlignment(Alignment::MiddleCenter);
  settings.SetOverrideChildrenSize(true);
  settings.SetCellHeight(50);
  settings.SetVerticalGap(10);
  const auto corners = Corners({300, 200}, std::vector<FakeItem>(6, FakeItem(1, 1)));
  // Two rows and their gap take 110, so (200 - 110) / 2 = 45 is left above. Adding (200 - 50) / 2
  // = 75 gives 120, and the next row is 50 + 10 lower.
  EXPECT_EQ(corners[0].y, 120);  // 45 above the block, and each row is centred in the whole height again
  EXPECT_EQ(corners[3].y, 180);
}

TEST_F(LayoutsTest, HaveNamesForSkins) {
  for (std::string_view name : Layouts::LayoutNames) EXPECT_EQ(Layouts::GetName(Layouts::Get(name)), name);
  EXPECT_THROW(Layouts::Get("FullScreen"), base::KeyNotFoundException);
  EXPECT_EQ(Layouts::GetName(Layouts::FillAll), "");
}

TEST(DirectionUtil, KnowsUpInTwoWays) {
  // The two functions read y with opposite signs: here up is positive, while LimitByDirection
  // drops 5 and keeps -5. Don't feed one with a vector meant for the other.
  EXPECT_TRUE(DirectionUtil::IsInDirection({0, 5}, Direction::ToUp));
  EXPECT_EQ(DirectionUtil::LimitByDirection({3, 5}, Direction::ToUp), UiVector2());
  EXPECT_EQ(DirectionUtil::LimitByDirection({3, -5}, Direction::ToUp), (UiVector2{0, -5}));
  EXPECT_EQ(DirectionUtil::LimitByDirection({3, -5}, Direction::Any), (UiVector2{3, -5}));
  EXPECT_TRUE(DirectionUtil::IsInDirection({3, 3}, Direction::Any));
  EXPECT_FALSE(DirectionUtil::IsInDirection({3, 3}, Direction::AnyHorizontal));
  EXPECT_THROW(DirectionUtil::ToDirection(OrientationFlags(4)), base::ArgumentOutOfRangeException);
}

}  // namespace
}  // namespace ui
