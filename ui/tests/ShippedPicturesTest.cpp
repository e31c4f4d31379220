/*
 * Holds the pictures and sprite sheets the game ships against what the code relies on: atlases
 * against their single pictures, player renders by a few sampled pixels, and sprites in texts by
 * number and name. Each test makes a DrawnWorld before it asks for resources, and works on the
 * real files, so it can fail when only a picture has changed.
 */
#include <gtest/gtest.h>

#include "platform/text/Font.h"
#include "ui/controls/Image.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;

// What the game ships with.

TEST(ShippedPictures, LieInTheirAtlasesAsTheyWereDrawn) {
  DrawnWorld world;
  const AtlasSettings& settings = AtlasSettings::I();
  // With no atlas the loop below would pass without comparing anything.
  ASSERT_FALSE(settings.atlasDatas.empty());
  for (const AtlasData& atlas : settings.atlasDatas) {
    const auto shared = platform::Resources().Load<platform::Texture>(atlas.texturePath);
    EXPECT_EQ(atlas.size, (UiSize{float(shared->Width()), float(shared->Height())}));
    // A sample: sprites 0, 5, 10 and so on.
    for (size_t i = 0; i < atlas.spriteDatas.size(); i += 5) {
      const SpriteData& sprite = atlas.spriteDatas[i];
      const platform::Picture& alone = platform::Resources().Load<platform::Texture>(sprite.path)->Pixels();
      ASSERT_EQ(sprite.originalSize, (UiSize{float(alone.width), float(alone.height)})) << sprite.path;
      // The offset is the sprite's top left corner in the atlas, so pixel (x, y) of the single
      // picture belongs at (left + x, top + y).
      const auto left = int(sprite.spriteOffset.x), top = int(sprite.spriteOffset.y);
      // Counted, so that a shifted sprite gives one failure instead of one for each pixel.
      int different = 0;
      for (int y = 0; y < alone.height; ++y)
        for (int x = 0; x < alone.width; ++x) different += alone.At(x, y) != shared->Pixels().At(left + x, top + y);
      EXPECT_EQ(different, 0) << sprite.path;
    }
  }
}

TEST(ShippedPictures, OfPlayersHoldOnlyTheMiddleOfTheirSquare) {
  // The same pixels are expected with the clipped size and without it.
  for (const bool usesClippedSize : {false, true}) {
    DrawnWorld world(500, 500);
    const auto player = world.app->AddChild<Image>();
    // Keeps layout from moving the image; it covers the whole picture, so the points below are its
    // own coordinates.
    player->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
    player->SetBounds(UiBounds::At(0, 0, 500, 500));
    player->SetSource("UI/Renders/Player_1.png");
    player->SetUseClippedSize(usesClippedSize);
    const platform::Picture picture = world.TakePicture();
    // A corner serves as the colour of the background, with which the other points are compared.
    const base::Color nothing = picture.At(2, 2);
    EXPECT_NE(picture.At(250, 60), nothing) << "his face";
    EXPECT_NE(picture.At(230, 300), nothing) << "his shorts";
    for (const auto& [x, y] : {std::pair(250, 20), {210, 60}, {290, 60}, {120, 200}, {250, 330}})
      EXPECT_EQ(picture.At(x, y), nothing) << "beside him, at " << x << ", " << y;
  }
}

TEST(ShippedPictures, StandInTextsByNumberAndName) {
  DrawnWorld world;
  const auto nameOf = [](const char* sheet, size_t number) {
    return platform::FindSpriteSheet(sheet)->sprites.at(number).name;
  };
  // The number is the sprite's place in the sheet, so one inserted in between would shift those
  // after it.
  for (const auto& [number, name] : {std::pair(0, "cash"), {1, "token"}, {2, "fans"}, {9, "booster"}, {10, "info"}})
    EXPECT_EQ(nameOf("", size_t(number)), name);
  const auto& flags = platform::FindSpriteSheet("flags")->sprites;
  // Flags are looked for by name, wherever they stand in their sheet.
  EXPECT_TRUE(std::ranges::any_of(flags, [](const auto& flag) { return flag.name == "flags_7"; }));
}

}  // namespace
}  // namespace ui
