#include <gtest/gtest.h>

#include "ui/controls/Image.h"
#include "ui/lists/ScrollView.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

constexpr int Rows = 300;
constexpr float RowHeight = 20, ViewHeight = 100;

class Row : public Control {
 public:
  static void Describe(base::Description<Row>& type) { type.Name("Row").Base<Control>(); }
};

// Each row is a picture of its own, as cards are, in a colour that tells its number.
struct FarRowsTest : ::testing::Test {
  FarRowsTest() {
    const auto lock = LayoutingManager::AutoLock();
    view = world.app->AddChild<ScrollView>();
    view->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    view->SetBounds(UiBounds::At(0, 0, 60, ViewHeight));
    view->SetVerticalScrollBarVisibility(ScrollBarVisibility::Hidden);
    view->SetHorizontalScrollBarVisibility(ScrollBarVisibility::Hidden);
    static_cast<GridContainerSettings*>(view->ContentHolder().ContainerSettings())->SetCellHeight(RowHeight);
    for (int i = 0; i < Rows; ++i) AddRow(i);
  }

  void AddRow(int number) {
    const auto row = view->ContentHolder().AddChild<Row>();
    row->SetIsRenderGroup(number % 2 == 0);
    row->AddChild<Image>()->SetColor(ColorOf(number));
  }
  static UiColor ColorOf(int number) { return UiColor::FromBytes(number % 16 * 16, number / 16 * 12, 100); }

  int Drawn() { return world.TheBatcher().NumberOfWidgets(); }

  // What shows is what lies there.
  void ExpectRight() {
    const auto picture = world.TakePicture();
    for (int y = 2; y < int(view->Size().height); y += 7) {
      const float place = float(y) + 0.5f - view->ContentHolder().Y();
      if (std::fmod(place, RowHeight) < 1 || std::fmod(place, RowHeight) > RowHeight - 1) continue;
      const Control& row = *view->ContentHolder().GetChild(int(place / RowHeight));
      const auto wanted = static_cast<Image&>(*row.GetChild(0)).Color();
      const base::Color shown = picture.At(30, y);
      EXPECT_NEAR(shown.r, wanted.r, 0.01f) << "at " << y;
      EXPECT_NEAR(shown.g, wanted.g, 0.01f) << "at " << y;
    }
    EXPECT_LT(Drawn(), 30);  // of 300
  }

  testing::DrawnWorld world{100, 100};
  std::shared_ptr<ScrollView> view;
};

TEST_F(FarRowsTest, ShowsWhateverComesIntoViewHoweverItComes) {
  ExpectRight();
  auto& content = view->ContentHolder();
  for (const float step : {3.0f, 20.0f, 49.0f, 50.0f, 51.0f, 333.0f, -48.0f, -50.0f, -2000.0f, 5000.0f}) {
    SCOPED_TRACE(step);
    for (int i = 0; i < 4; ++i) {
      content.SetY(std::clamp(content.Y() - step, ViewHeight - Rows * RowHeight, 0.0f));
      ExpectRight();
    }
  }

  // The last rows come to the front, where one looks, and the first ones go.
  view->SetProgress({0, 0});
  ExpectRight();
  for (int i = 0; i < 4; ++i) content.GetChild(Rows - 1)->SetSiblingsIndex(i);
  ExpectRight();
  content.GetChild(2)->Destroy();
  AddRow(7);
  content.GetChild(content.ChildCount() - 1)->SetSiblingsIndex(1);
  ExpectRight();

  // A larger view needs more of them at once.
  view->SetHeight(90);
  ExpectRight();
  view->SetHeight(ViewHeight);
  ExpectRight();
}

}  // namespace
}  // namespace ui
