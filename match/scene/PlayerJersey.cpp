/*
 * Prints a player's name, number and club pictures into a square texture and hands it to the kit's
 * material as "_Overlay". GenerateTexture keeps the texts and pictures in the PlayerJersey, makes
 * the texture and lets a RenderingContext draw it. The context turns texts and pictures into one
 * list of drawings, sends that list in a single call and then empties it, so that one context can
 * serve many kits in turn. While the graphics only record, the jersey holds on to the context and
 * draws once more when its kit is about to be drawn.
 */
#include "match/scene/PlayerJersey.h"

#include "base/Text.h"
#include "platform/render/Graphics.h"
#include "platform/render/ShrinkingRenderTexture.h"
#include "platform/text/TextRenderer.h"

namespace match {
namespace {

using base::Matrix4;
using base::Vector3;

constexpr float UnitsPerPixel = 0.1f;  // of a text before it is scaled
// In pixels of the overlay, so it is compared with a text's extent after scaling. A name at scale
// 16.384 fits up to an extent of about 11.35 units, which is 113.5 pixels of layout.
constexpr float RoomOnBack = 186;

}  // namespace

void Describe(base::Description<PlayerJerseyConfig>& type) {
  using C = PlayerJerseyConfig;
  type.Name("PlayerJerseyConfig")
      .Field<&C::namePosition>("NamePosition")
      .Field<&C::nameScale>("NameScale")
      .Field<&C::nameStyle>("NameStyle")
      .Field<&C::nameFontSize>("NameFontSize")
      .Field<&C::numberPosition>("NumberPosition")
      .Field<&C::numberScale>("NumberScale")
      .Field<&C::numberStyle>("NumberStyle")
      .Field<&C::numberFontSize>("NumberFontSize")
      .Field<&C::bigSponsorScale>("BigSponsorScale")
      .Field<&C::jerseyBigSponsorPosition>("JerseyBigSponsorPosition")
      .Field<&C::emblemScale>("EmblemScale")
      .Field<&C::jerseyEmblemPosition>("JerseyEmblemPosition")
      .Field<&C::jerseySponsorPosition>("JerseySponsorPosition")
      .Field<&C::shortsEmblemPosition>("ShortsEmblemPosition")
      .Field<&C::shortsSponsorPosition>("ShortsSponsorPosition");
}

// An off-screen place where a kit's overlay is drawn, in pixels from its lower left corner.
class PlayerJersey::RenderingContext {
 public:
  // The parameter nameFont has been moved from by the time numberFont is set, hence
  // this->nameFont. This relies on nameFont being declared before numberFont, as members are
  // initialised in the order of their declaration.
  RenderingContext(Font nameFont, Font numberFont)
      : nameFont(std::move(nameFont)), numberFont(numberFont ? std::move(numberFont) : this->nameFont) {
    constexpr Vector3 Corners[] = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}};
    constexpr base::Vector2 Places[] = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    // Both triangles run clockwise with x to the right and y up: the first goes from (0, 0) over
    // (0, 1) to (1, 0).
    constexpr int32_t Triangles[] = {0, 2, 1, 2, 3, 1};
    quad.SetVertices(Corners);
    quad.SetUvs(0, Places);
    quad.SetTriangles(Triangles);
  }

  // The order of the calls decides what covers what, as a drawing takes its place in the list for
  // its sorting order.
  void Draw(const PlayerJersey& jersey) {
    const PlayerJerseyConfig& config = PlayerJerseyConfig::I();
    const float scale = config.nameScale;
    AddText(jersey.name, {.font = nameFont, .style = config.nameStyle, .size = float(config.nameFontSize)},
            jersey.inkColor, config.namePosition, {scale, scale, scale});
    AddText(jersey.number, {.font = numberFont, .style = config.numberStyle, .size = float(config.numberFontSize)},
            jersey.inkColor, config.numberPosition, config.numberScale);
    AddQuad(jersey.bigSponsor, config.jerseyBigSponsorPosition, config.bigSponsorScale, true);
    AddQuad(jersey.emblem, config.jerseyEmblemPosition, config.emblemScale, true);
    AddQuad(jersey.sponsor, config.jerseySponsorPosition, config.emblemScale, true);
    AddQuad(jersey.emblem, config.shortsEmblemPosition, config.emblemScale, false);
    AddQuad(jersey.sponsor, config.shortsSponsorPosition, config.emblemScale, false);

    constexpr float Size = PlayerJerseyConfig::Size;
    // The projection spans 0 to Size both ways, so that one unit of the config is one pixel.
    // Clearing to zero alpha leaves the places where nothing is printed transparent.
    platform::Graphics::Current().Draw({.projection = Matrix4::Orthographic(0, Size, 0, Size, -1000, 1000),
                                        .pixels = {0, 0, Size, Size},
                                        .clear = platform::ClearFlags::SolidColor,
                                        .background = {0, 0, 0, 0},
                                        .target = jersey.renderTexture},
                                       drawings);
    // The drawings hold bare pointers to the materials and meshes, so these may go only after Draw
    // has returned.
    drawings.clear();
    materials.clear();
    texts.clear();
  }

 private:
  // Its middle lies at the position. A name that is wider than the back is printed narrower.
  void AddText(const std::string& text, platform::TextSettings settings, base::Color color, Vector3 position,
               Vector3 scale) {
    // Bright ink gets a black outline and dark ink a white one: white sums to 3 and gives 0, pure
    // red sums to 1 and gives 1.
    const float shade = color.r + color.g + color.b > 1.5f ? 0 : 1;
    settings.color = color;
    settings.effects = {.hasOutline = true, .outlineWidth = 0.2f, .outlineColor = {shade, shade, shade, 0.8f}};
    const platform::TextInfo& info = layout.Lay(text, settings);
    const base::Vector2 extent = layout.Extent() * UnitsPerPixel;
    // An extent of 15 units would be 246 pixels wide at scale 16.384; 186 / 15 = 12.4 is taken
    // instead, which makes it 186. The height keeps its own scale. The lower bound of 0.01 avoids
    // a division by zero for an empty text.
    const float width = std::min(scale.x, RoomOnBack / std::max(extent.x, 0.01f));
    // The upper left corner, from which the text runs right and down; half the printed size leads
    // there from the middle.
    const Vector3 corner = position + Vector3{-extent.x * width / 2, extent.y * scale.y / 2, 0};
    const Matrix4 place = Matrix4::Transform(corner, {}, {width * UnitsPerPixel, scale.y * UnitsPerPixel, 1});
    for (const platform::TextMesh& glyphs : info.meshes) {
      texts.push_back(std::make_unique<platform::Mesh>());
      // Copied, because the drawing takes place only after the same layout has been used for the
      // other text.
      CopyTo(*texts.back(), glyphs);
      materials.push_back(glyphs.material);
      Add(*texts.back(), place);
    }
  }

  // Turned by half, it covers the square below and left of its position.
  void AddQuad(const Picture& picture, Vector3 position, Vector3 scale, bool turned) {
    if (!picture) return;
    // A material of its own for each quad, since they are drawn together at the end and a shared
    // one would show the last picture on all of them.
    materials.push_back(std::make_shared<platform::Material>(platform::Shader::Find("Shaders/UI/Default.shader")));
    materials.back()->SetMainTexture(picture);
    // The half turn maps the unit square to -1..0 both ways. The big sponsor at (242, 254) with
    // scale 205 thus covers x from 37 to 242 and y from 49 to 254.
    Add(quad, Matrix4::Transform(position, base::Quaternion::AngleAxis(turned ? 180 : 0, base::Forward), scale));
  }

  // Takes the material that was added last, so push that one before calling this.
  void Add(const platform::Mesh& mesh, const Matrix4& place) {
    drawings.push_back({.mesh = &mesh,
                        .material = materials.back().get(),
                        .localToWorld = place,
                        .sortingOrder = int32_t(drawings.size()),
                        .name = "Kit"});
  }

  const Font nameFont, numberFont;
  platform::TextLayout layout;
  platform::Mesh quad;
  // Held by pointer, so that a mesh keeps its address for the drawings while the vector grows.
  std::vector<std::unique_ptr<platform::Mesh>> texts;
  std::vector<std::shared_ptr<platform::Material>> materials;
  std::vector<platform::Drawing> drawings;
};

std::shared_ptr<PlayerJersey::RenderingContext> PlayerJersey::CreateRenderingContext(Font nameFont, Font numberFont) {
  return std::make_shared<RenderingContext>(std::move(nameFont), std::move(numberFont));
}

void PlayerJersey::GenerateTexture(const std::shared_ptr<RenderingContext>& in, const std::string& jerseyName,
                                   const std::string& jerseyNumber, Picture ofClub, Picture small, Picture big) {
  platform::Renderer* kit = BodyKit();
  // Nothing has been changed yet at this point, so a jersey without a kit keeps its former texts
  // and texture.
  if (!kit) return;
  name = base::ToUpper(jerseyName);
  number = jerseyNumber;
  emblem = std::move(ofClub);
  sponsor = std::move(small);
  bigSponsor = std::move(big);
  renderTexture =
      std::make_shared<platform::ShrinkingRenderTexture>(PlayerJerseyConfig::Size, PlayerJerseyConfig::Size);
  in->Draw(*this);
  // A second call during recording finds the studio set, and so replaces the context without
  // adding the callback again.
  if (platform::Graphics::Current().IsRecording() && !std::exchange(studio, in))
    kit->WillBeDrawn += {this, &PlayerJersey::DrawAnew};
  kit->OwnMaterial().SetTexture("_Overlay", renderTexture);
}

// The exchange empties the studio, so later frames draw nothing here, yet keeps the context alive
// until Draw is done. It fills the texture that the material already has, from the texts and
// pictures kept in the fields.
void PlayerJersey::DrawAnew(const platform::Camera& /*camera*/) {
  if (studio && !platform::Graphics::Current().IsRecording()) std::exchange(studio, nullptr)->Draw(*this);
}

platform::Renderer* PlayerJersey::BodyKit() const {
  if (!body) return nullptr;
  const auto renderers = body->GetComponentsOfTree<platform::Renderer>(true);
  return renderers.empty() ? nullptr : renderers.front();
}

}  // namespace match
