#pragma once

#include <memory>
#include <string>

#include "core/registry/SingletonDataAssetResources.h"
#include "platform/render/Renderer.h"
#include "platform/render/Texture.h"
#include "platform/scene/SceneNode.h"
#include "platform/text/TextLayout.h"

namespace match {

// Where what is printed on a kit lies, in pixels from the lower left corner of its overlay. The kit's parts lie on the
// same picture (assets/figures/KitLayout.h).
struct PlayerJerseyConfig : core::SingletonDataAssetResources<PlayerJerseyConfig> {
  static constexpr int32_t Size = 512;

  base::Vector3 namePosition = {370, 472, 0};
  float nameScale = 16.384f;
  platform::FontStyle nameStyle = platform::FontStyle::Bold;
  int32_t nameFontSize = 26;
  base::Vector3 numberPosition = {368, 369, 0};
  base::Vector3 numberScale = {12.8f, 19.3f, 12.8f};
  platform::FontStyle numberStyle = platform::FontStyle::Bold;
  int32_t numberFontSize = 110;
  base::Vector3 bigSponsorScale = {205, 205, 205};
  base::Vector3 jerseyBigSponsorPosition = {242, 254, 0};
  base::Vector3 emblemScale = {77, 77, 77};
  base::Vector3 jerseyEmblemPosition = {109, 122, 0};
  base::Vector3 jerseySponsorPosition = {246, 122, 0};
  base::Vector3 shortsEmblemPosition = {81, 266, 0};
  base::Vector3 shortsSponsorPosition = {356, 14, 0};
};
void Describe(base::Description<PlayerJerseyConfig>& type);

// Prints name, number and emblems on a player's kit. One studio serves any number of kits:
//
//   const auto studio = PlayerJersey::CreateRenderingContext(nameFont, numberFont);
//   jersey.GenerateTexture(*studio, "Ortega", "10", emblem, nullptr, nullptr);
//
// What there is no picture for stays the kit's own.
class PlayerJersey final : public platform::Behaviour {
 public:
  class RenderingContext;
  using Font = std::shared_ptr<platform::Font>;
  using Picture = std::shared_ptr<platform::Texture>;

  // Without a font for numbers they are printed in the other one.
  static std::shared_ptr<RenderingContext> CreateRenderingContext(Font nameFont, Font numberFont);

  base::Handle<platform::SceneNode> body;  // the first renderer below it wears the kit; set before the first texture
  base::Color inkColor;                    // of name and number

  void GenerateTexture(const std::shared_ptr<RenderingContext>& studio, const std::string& jerseyName,
                       const std::string& jerseyNumber, Picture emblem, Picture sponsor, Picture bigSponsor);
  const std::shared_ptr<platform::RenderTexture>& Overlay() const { return renderTexture; }  // none before that

 private:
  platform::Renderer* BodyKit() const;
  void DrawAnew(const platform::Camera& camera);

  std::shared_ptr<platform::RenderTexture> renderTexture;
  std::shared_ptr<RenderingContext> studio;  // while nothing is really drawn yet: the texture is lost when it begins
  std::string name;
  std::string number;
  Picture emblem;
  Picture sponsor;
  Picture bigSponsor;
};

}  // namespace match
