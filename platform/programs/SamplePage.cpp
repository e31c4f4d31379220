// A page that shows what the renderer can do: pictures, panels that stretch, clipped content, a ball, and texts in the
// game's languages. With a file's name it draws the page into that PNG file, without a display; otherwise into a
// window.
#include <cstdio>

#include "base/math/Scalar.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/hosts/WindowHost.h"
#include "platform/render/Camera.h"
#include "platform/text/TextRenderer.h"

namespace platform {
namespace {

// At this size a unit of the page is one pixel.
constexpr int Width = 720, Height = 1280;
constexpr int UiLayer = 23;
constexpr base::Color White = {1, 1, 1, 1}, Ink = {0.09f, 0.13f, 0.2f, 1}, Grey = {0.33f, 0.39f, 0.48f, 1};
constexpr base::Color Lime = {0.78f, 0.95f, 0.26f, 1}, Night = {0.06f, 0.1f, 0.19f, 1}, Sea = {0.07f, 0.31f, 0.42f, 1};

// A picture from a function of the distance to a rounded square's edge, in pixels; negative inside.
template <class Shade>
std::shared_ptr<Texture> Draw(int side, float radius, float margin, Shade shade) {
  Picture picture{.width = side, .height = side};
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      const float half = float(side) / 2;
      // Measured from the centre of the pixel, so the picture is symmetric: with a side of 256, x
      // runs from -127.5 to 127.5.
      const base::Vector2 at = {float(x) + 0.5f - half, float(y) + 0.5f - half};
      // How far the pixel lies past an inner square whose corners are the centres of the round
      // corners. For side 96, radius 20 and margin 16 that square ends at 48 - 16 - 20 = 12 from
      // the middle.
      const base::Vector2 beyond = {std::abs(at.x) - half + margin + radius, std::abs(at.y) - half + margin + radius};
      const base::Vector2 outer = {std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)};
      // Past a corner the straight distance counts, inside the inner square the nearer side does.
      // With the numbers above, a point at x 32, y 0 is 20 beyond, and 20 - 20 = 0 puts it on the
      // edge.
      const base::Color color = shade(at, outer.Length() + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius);
      // Clamped, since a part beyond 0 to 1 would not fit into a byte; the 0.5 rounds to the
      // nearest.
      for (const float part : {color.r, color.g, color.b, color.a})
        picture.pixels.push_back(uint8_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f));
    }
  return std::make_shared<Texture>(std::move(picture));
}

// How much of a pixel the shape covers: 1 from half a pixel inside, 0.5 on the edge, 0 from half a
// pixel outside. This smooths the edge.
float Inside(float distance) { return base::Clamp01(0.5f - distance); }

// White with a soft shadow below.
std::shared_ptr<Texture> PanelPicture() {
  return Draw(96, 20, 16, [](base::Vector2 at, float distance) {
    // Fades to nothing 16 pixels from the edge, which is the margin left around the panel. The
    // part with at.y moves the shadow by up to about 4 pixels, 48 · 0.08.
    const float shadow = 0.35f * std::pow(base::Clamp01(1 - (distance - at.y * 0.08f) / 16), 2.0f);
    const float panel = Inside(distance);
    // The panel lies over the shadow, which adds only to what the panel leaves open: a full panel
    // gives 1, no panel gives the shadow's own value.
    const float alpha = panel + shadow * (1 - panel);
    return base::Color{panel / alpha, panel / alpha, panel / alpha, alpha};
  });
}

std::shared_ptr<Texture> StripedShirts() {
  return Draw(256, 0, 0, [](base::Vector2 at, float) {
    // Bands 36 pixels wide that repeat every 72 and shift sideways by one pixel in four rows. At y
    // 0, x 18 gives 0.5 and is red, x 54 gives 1.5 and is white.
    const bool isStripe = base::Repeat((at.x + at.y * 0.25f) / 36, 2) < 1;
    return isStripe ? base::Color{0.86f, 0.15f, 0.22f, 1} : base::Color{0.97f, 0.97f, 0.97f, 1};
  });
}

// Builds the page out of scene nodes, one for each picture, text or ball. Callers count from the
// top left corner with y downwards. Parts are drawn in the order of the calls, and those added
// between BeginClip and EndClip carry the clip's number. It keeps only counters and a place, so
// the nodes outlast it.
class Page {
 public:
  Page() {
    Camera& camera = Scenes().Create("Camera").AddComponent<Camera>();
    // Only the page's own layer. As layer 0 is not in the mask, debug gizmos stay off the page
    // too.
    camera.cullingMask = LayerMask(UiLayer);
    camera.isOrthographic = true;
    // Half of the height that is seen. With the node in the middle of the page, the world's origin
    // falls on the top left corner.
    camera.orthographicSize = float(Height) / 2;
    // The ball's centre lies in the camera's own plane, so its front half would be cut off if the
    // near plane were not behind the camera.
    camera.nearClipPlane = -200;
    camera.clearFlags = ClearFlags::SolidColor;
    camera.backgroundColor = Night;
    camera.Node().SetPosition({float(Width) / 2, -float(Height) / 2, 0});
  }

  // Rows of vertices from the top to the bottom; each border of the picture keeps its size.
  Material& AddPicture(base::Rect place, std::shared_ptr<Texture> picture, base::Color top, base::Color bottom,
                       float border = 0, const char* shader = "Shaders/GUIMain.shader") {
    // The border as a share of the picture: 44 of 96 pixels is about 0.46. It serves both
    // directions, so a picture with a border must be square. Without a border the picture is not
    // touched and may be null.
    const float share = border > 0 ? border / float(picture->Width()) : 0;
    // Four lines each way make nine cells. The corners keep their size and the middle ones
    // stretch; with a border of 0 the outer cells have no area and the middle one fills the place.
    const float x[] = {0, border, place.width - border, place.width},
                y[] = {0, border, place.height - border, place.height};
    const float steps[] = {0, share, 1 - share, 1};
    auto mesh = std::make_shared<Mesh>();
    std::vector<base::Vector3> vertices;
    std::vector<base::Vector2> uvs;
    std::vector<base::Color> colors;
    std::vector<int32_t> triangles;
    for (int row = 0; row < 4; ++row)
      for (int column = 0; column < 4; ++column) {
        vertices.push_back({x[column], -y[row], 0});
        // Rows run downwards while v runs upwards, so the first row takes the picture's top, v 1.
        uvs.push_back({steps[column], 1 - steps[row]});
        colors.push_back(Lerp(top, bottom, y[row] / place.height));
        const int at = row * 4 + column;
        // The last row and column only close cells and start none. Both triangles run clockwise as
        // the camera sees them, such as 0, 1, 4 and 4, 1, 5.
        if (row < 3 && column < 3) triangles.insert(triangles.end(), {at, at + 1, at + 4, at + 4, at + 1, at + 5});
      }
    mesh->SetVertices(vertices);
    mesh->SetUvs(0, uvs);
    mesh->SetUvs(1, uvs);
    mesh->SetUvs(2, std::vector<base::Vector2>(vertices.size(), {place.width / place.height, 0.5f}));
    mesh->SetColors(colors);
    mesh->SetTriangles(triangles);
    auto material = std::make_shared<Material>(Shader::Find(shader));
    material->SetMainTexture(std::move(picture));
    // The number of clips open now: 0 outside, 1 within the first. BeginClip and EndClip rely on
    // this being read at the time of the call.
    material->SetFloat("_Stencil", float(clips));
    Add(place.x, place.y).AddComponent<MeshRenderer>(std::move(mesh), material).sortingOrder = order++;
    return *material;
  }

  void AddText(float x, float y, std::string text, TextSettings settings) {
    auto& renderer = Add(x, y).AddComponent<TextRenderer>(std::move(text), std::move(settings));
    // The top left corner, so that texts are placed by the same point as pictures.
    renderer.pivot = {0, 1};
    renderer.unitsPerPixel = 1;
    renderer.sortingOrder = order++;
    if (clips == 0 || renderer.Info().meshes.empty()) return;
    // A copy, so that the stencil number is set for this text alone and not for others that share
    // the material.
    auto clipped = std::make_shared<Material>(*renderer.Info().meshes[0].material);
    clipped->SetFloat("_Stencil", float(clips));
    renderer.SetMaterial(std::move(clipped));
  }

  // What is drawn until the end of the clip shows only where the round picture is.
  void BeginClip(base::Rect place, std::shared_ptr<Texture> picture) {
    // Drawn before the count rises, so the opening itself still belongs to what surrounds it. Only
    // the parts after it get the new number.
    Material& opening = AddPicture(place, std::move(picture), White, White);
    opening.EnableKeyword("USE_BORDER_RADIUS");
    opening.SetInt("_StencilOp", 3);
    clip = place;
    ++clips;
  }

  void EndClip() {
    // Covers the same place once more, still with the number from inside the clip. Lowering the
    // count first would give this picture the wrong one.
    AddPicture(clip, nullptr, White, White, 0, "Shaders/ImageClipping.shader").SetInt("_StencilOp", 4);
    --clips;
  }

  void AddBall(float x, float y, float size) {
    const auto ball = Draw(256, 0, 0, [](base::Vector2 at, float) {
      // Dark spots where both waves are near their peaks with the same sign, such as x 10.7, y
      // 15.7. They alternate like the fields of a chessboard.
      const bool isDark = std::sin(at.x * 0.147f) * std::sin(at.y * 0.1f) > 0.45f;
      return isDark ? base::Color{0.12f, 0.14f, 0.2f, 1} : base::Color{0.96f, 0.97f, 1, 1};
    });
    auto material = std::make_shared<Material>(Shader::Find("Shaders/Lit.shader"));
    material->SetMainTexture(ball);
    SceneNode& node = Add(x, y);
    node.SetLocalScale({size, size, size});
    node.SetLocalRotation(base::Quaternion::Euler(-20, 35, 10));
    node.AddComponent<MeshRenderer>(MakeSphere(), material).sortingOrder = order++;
  }

 private:
  // Every part needs the layer, or the camera would pass it over. Here y is turned from downwards
  // to the world's upwards.
  SceneNode& Add(float x, float y) const {
    SceneNode& node = Scenes().Create("Part " + std::to_string(order));
    node.SetLayer(UiLayer);
    node.SetPosition({x, -y, 0});
    return node;
  }

  int order = 0;
  int clips = 0;
  base::Rect clip;
};

struct Card {
  const char* language;
  const char* title;
  const char* text;
};
// The bold tags work only because BuildPage sets richText for this text. The cards need Latin
// letters with many accents, and Cyrillic ones.
constexpr Card Cards[] = {
    {"English", "Three points tonight!",
     "Choose your eleven, press high and keep the ball. The cup is <b>yours</b> to win."},
    {"Italiano", "È già l’ora della verità",
     "Più forte, più veloce: la tua squadra è in campo e può vincere <b>così</b>."},
    {"Srpski", "Čuvaj mrežu, šampione", "Žestok duel, šut s ivice i gol u poslednjem minutu. Đorđe <b>ćuti</b>."},
    {"Српски", "Чувај мрежу, шампионе", "Жесток дуел, шут с ивице и гол у последњем минуту. Ђорђе <b>ћути</b>."},
    {"Türkçe", "Şampiyonluğa ilk adım", "Güçlü bir oyun, hızlı bir hücum: İstanbul’da üç puan <b>bugün</b> alınır."},
};

void BuildPage() {
  const auto heavy = Font::Find("Fonts/Qanelas/Qanelas-Heavy SDF"),
             bold = Font::Find("Fonts/Qanelas/Qanelas-ExtraBold SDF");
  const auto semiBold = Font::Find("Fonts/Qanelas/Qanelas-SemiBold SDF");
  const auto narrow = Font::Find("Fonts/NeusaNextStd/neusa next std compact medium 36453 SDF");
  const auto panel = PanelPicture();
  // The panel picture has a margin of 16 and corners of 20, together 36, so a border of 44 holds
  // both unstretched. Only the 8 pixels in the middle stretch.
  constexpr float Border = 44, Shadow = 16;

  Page page;
  page.AddPicture({0, 0, Width, Height}, nullptr, Night, Sea);
  page.AddText(40, 44, "MATCH DAY",
               {.font = heavy,
                .style = FontStyle::Italic,
                .size = 88,
                .color = White,
                .effects = {.hasUnderlay = true, .underlayOffset = {0.35f, -0.45f}, .underlayColor = {0, 0, 0, 0.6f}}});
  page.AddText(42, 146, "Pictures, panels and letters, in a window and without one",
               {.font = narrow, .size = 26, .color = Lime});
  page.AddBall(640, 100, 110);

  float y = 200;
  for (const Card& card : Cards) {
    // Larger by the shadow on each side, so that the white panel itself covers 640 by 146 at x 40.
    page.AddPicture({40 - Shadow, y - Shadow, 640 + 2 * Shadow, 146 + 2 * Shadow}, panel, White,
                    {0.93f, 0.95f, 0.98f, 1}, Border);
    page.AddText(64, y + 16, card.language, {.font = narrow, .size = 20, .color = Grey});
    page.AddText(64, y + 38, card.title, {.font = bold, .size = 36, .color = Ink});
    page.AddText(64, y + 84, card.text,
                 {.font = semiBold, .size = 20, .wordWrapping = true, .richText = true, .color = Grey, .width = 590});
    // The panel's 146 and a gap of 18. Five cards from 200 on end at 1002, above the clip at 1040.
    y += 164;
  }

  page.BeginClip({40, 1040, 190, 190}, StripedShirts());
  page.AddText(40, 1040, "10",
               {.font = heavy,
                .size = 130,
                .alignment = GlyphTextAlignment::MiddleCenter,
                .color = Ink,
                .width = 190,
                .height = 190});
  // Reaches down to 1246, past the clip's end at 1230, so the round shape cuts its lower edge.
  page.AddPicture({40, 1186, 190, 60}, nullptr, Lime, Lime);
  page.AddText(40, 1186, "Ђорђевић",
               {.font = bold, .size = 22, .alignment = GlyphTextAlignment::TopCenter, .color = Ink, .width = 190});
  page.EndClip();

  page.AddText(260, 1040, "GOL!",
               {.font = heavy,
                .style = FontStyle::Italic,
                .size = 118,
                .color = Lime,
                .effects = {.faceDilation = 0.1f, .hasOutline = true, .outlineWidth = 0.35f, .outlineColor = Night}});
  float size = 11;
  // Each line moves down by its own new size: sizes 11, 15, 19 and 23 at 1180, 1195, 1214 and
  // 1237. The next would be at 1264, which ends the loop.
  for (float line = 1180; line < 1250; size += 4, line += size)
    page.AddText(264, line, "İyi oyunlar · Buona partita · Срећно!", {.font = semiBold, .size = size});
}

int Run(const char* file) {
  if (file) {
    HeadlessHost host({.width = Width, .height = Height});
    BuildPage();
    // Draws a whole frame by itself, so the host need not run.
    TakePicture().SavePng(file);
    return 0;
  }
  const auto host = OpenWindow({.title = "Sample page", .width = Width, .height = Height});
  BuildPage();
  return host->Run();
}

}  // namespace
}  // namespace platform

// Only the first argument counts. A base::Exception is printed and gives exit code 1.
int main(int argc, char** argv) {
  try {
    return platform::Run(argc > 1 ? argv[1] : nullptr);
  } catch (const base::Exception& error) {
    std::fprintf(stderr, "%s\n", error.Text().c_str());
    return 1;
  }
}
