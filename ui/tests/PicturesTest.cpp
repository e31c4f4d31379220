#include <gtest/gtest.h>

#include "ui/controls/ProgressImage.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

template <class T>
std::shared_ptr<T> Add(Control& parent, UiBounds bounds, UiColor color) {
  auto control = parent.AddChild<T>();
  control->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  control->SetBounds(bounds);
  control->SetColor(color);
  return control;
}

std::string At(const platform::Picture& picture, int x, int y) {
  const uint8_t* pixel = &picture.pixels[size_t(y * picture.width + x) * 4];
  return std::to_string(pixel[0]) + " " + std::to_string(pixel[1]) + " " + std::to_string(pixel[2]);
}

TEST(Pictures, ShowRectanglesWithTheirColoursCornersAndProgress) {
  DrawnWorld world(200, 200);
  Add<Image>(*world.app, UiBounds::At(10, 10, 100, 50), UiColor::Red);
  Add<Image>(*world.app, UiBounds::At(60, 30, 100, 50), UiColor::Green.AlphaMultiplied(0.5f))->SetBorderRadius(20);
  const auto radial = Add<ProgressImage>(*world.app, UiBounds::At(10, 140, 50, 50), UiColor::Yellow);
  radial->SetIsRadial(true);
  radial->SetProgress(0.5f);

  const platform::Picture picture = world.TakePicture();
  const std::string background = At(picture, 199, 199);
  EXPECT_EQ(At(picture, 11, 11), "255 0 0");
  EXPECT_EQ(At(picture, 61, 31), "255 0 0") << "the corner of the green one is round";
  EXPECT_EQ(At(picture, 90, 45), "127 128 0");
  EXPECT_EQ(At(picture, 158, 32), background);
  EXPECT_EQ(At(picture, 50, 180), "255 235 4");
  EXPECT_EQ(At(picture, 20, 150), background);
}

}  // namespace
}  // namespace ui
