#include "match/scene/PlayerJersey.h"

#include <gtest/gtest.h>

#include "platform/Services.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Graphics.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {
namespace {

TEST(PlayerJersey, PrintsEachPartInItsPlaceOnTheKit) {
  const platform::HeadlessHost host;
  const platform::TemporaryFolder folder;
  const platform::Services services(platform::FolderPaths::Under(platform::ShippedFolder(), folder.path));
  platform::Graphics::Current().UseRealDevice();
  platform::SceneNode& node = platform::Scenes().Create("Player");
  auto& kit = node.AddComponent<platform::MeshRenderer>(
      nullptr, std::make_shared<platform::Material>(platform::Shader::Find("Shaders/Match/Figure.shader")));
  auto& jersey = node.AddComponent<PlayerJersey>();
  jersey.body = &node;
  jersey.inkColor = {0, 1, 0, 1};

  // Red in its upper left quarter, blue elsewhere.
  const auto emblem = std::make_shared<platform::Texture>(platform::Picture{
      .width = 2, .height = 2, .pixels = {255, 0, 0, 255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255}});
  const auto studio = PlayerJersey::CreateRenderingContext(nullptr, nullptr);
  jersey.GenerateTexture(studio, "a very long name indeed", "8", emblem, nullptr, nullptr);
  EXPECT_EQ(kit.GetMaterial()->GetTexture("_Overlay"), jersey.Overlay());

  const platform::Picture print = platform::Graphics::Current().Read(*jersey.Overlay());
  const auto at = [&](int32_t x, int32_t y) {  // as the config counts
    const base::Color color = print.At(x, 511 - y);
    return color.a < 0.1f ? '.' : color.r > 0.7f ? 'r' : color.b > 0.7f ? 'b' : color.g > 0.7f ? 'g' : '?';
  };
  struct Place {
    int32_t x, y;
    char color;
  };
  const Place places[] = {
      {100, 62, 'r'},  {65, 62, 'b'},   {100, 98, 'b'},   // the front stands on its head
      {115, 315, 'r'}, {150, 315, 'b'}, {115, 277, 'b'},  // the shorts don't
      {200, 90, '.'},  {140, 200, '.'}, {390, 50, '.'},   // no sponsor
      {368, 384, 'g'}, {368, 408, '.'},                   // the middle of an 8, and its upper hole
  };
  for (const Place& place : places) EXPECT_EQ(at(place.x, place.y), place.color) << place.x << ", " << place.y;
  int32_t left = 512, right = 0;
  for (int32_t x = 0; x < 512; ++x)
    for (int32_t y = 455; y < 490; ++y)
      if (at(x, y) == 'g') left = std::min(left, x), right = std::max(right, x);
  EXPECT_GT(left, 250);  // it ends where the back does
  EXPECT_LT(right, 488);
  EXPECT_GT(right - left, 170);
}

}  // namespace
}  // namespace match
