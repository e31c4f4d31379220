/*
 * Shapes a head as a field and lays meshes of skin, eyes, ears, hair and headband over it. Most
 * vertices are found by sending a ray from the middle of a shape to where Reach leaves it, and
 * SkinBuilder::Add then gives back their index for the triangles. Hair and headband stand on
 * whichever of Skull and Head reaches further along the ray, plus a thickness that depends on the
 * style. All measures are metres on the head before the builder enlarges it.
 */
#include "assets/figures/Body.h"

namespace figures {
namespace {

// It has to lie inside both Skull and Head: Reach gives 0 from a point outside, and all vertices
// would fall together here.
constexpr Vector3 Centre = {0, 1.69f, 0};  // from where the head is seen in all directions
constexpr Vector3 Eye = {0.0315f, 1.6915f, 0.068f};
constexpr float EyeRadius = 0.0125f;

// Where the picture of the face shows a place: all around the head, from the throat to the crown.
Vector2 OnFace(Vector3 at) {
  // Straight ahead gives 0.5 across and +x gives 0.75. Upwards, 1.55 m is 0 and 1.83 m is 1, so
  // the eyes at 1.6915 m lie at about 0.505; what is beyond either end is clamped to it.
  return {std::atan2(at.x, at.z - Centre.z) / (2 * base::Pi) + 0.5f, base::Clamp01((at.y - 1.55f) / 0.28f)};
}

float Ear(Vector3 p) {
  const Vector3 at = Mirrored(p) - Vector3{0.079f, 1.678f, -0.008f};
  // 0.9 and 0.43 are nearly the cosine and sine of 25.5 degrees (0.81 + 0.185 = 0.995), so the ear
  // turns about the upright axis and hardly changes its size. Its flat side then looks outwards
  // and a little forwards, and the smaller egg hollows out that side.
  const Vector3 turned = {at.x * 0.9f + at.z * 0.43f, at.y - at.z * 0.2f, at.z * 0.9f - at.x * 0.43f};
  return Carve(Egg(turned, {}, {0.0085f, 0.031f, 0.018f}),
               Egg(turned, {0.008f, 0.002f, 0.002f}, {0.006f, 0.02f, 0.01f}), 0.006f);
}

// Both eggs are centred on x = 0, so this needs no mirroring. It has no brow, nose or eye sockets,
// which lets AddHair find an even hairline on it.
float Skull(Vector3 at) {
  const float cranium = Egg(at, {0, 1.722f, -0.012f}, {0.0755f, 0.084f, 0.096f});
  const float face = Egg(at, {0, 1.665f, 0.02f}, {0.0655f, 0.088f, 0.068f});
  return Join(cranium, face, 0.035f);
}

// Lat and long lines all around the head, closer in the face than behind it.
template <class Make>
void Around(SkinBuilder& skin, int rows, int columns, float lowest, const Make& make) {
  rows = skin.Count(rows, 5);
  // Twice a whole number is even, so one column has side = 0 and runs exactly down the middle of
  // the face.
  columns = 2 * skin.Count(columns / 2, 4);
  std::vector<int32_t> grid;
  for (int row = 0; row <= rows; ++row)
    for (int column = 0; column <= columns; ++column) {
      const float height = base::Lerp(lowest, 90, float(row) / float(rows)) * base::DegreesToRadians;
      const float side = float(column * 2 - columns) / float(columns);  // from -1 to 1
      // Halfway to the back, side = 0.5 gives 0.5 * (0.42 + 0.29) = 0.355 of Pi, about 64 degrees
      // instead of 90. At 1 the factors add up to 1, so the last column still meets the first
      // behind the head.
      const float turn = base::Pi * side * (0.42f + 0.58f * std::abs(side));
      grid.push_back(
          make(Vector3{std::sin(turn) * std::cos(height), std::sin(height), std::cos(turn) * std::cos(height)}));
    }
  // A row has columns + 1 vertices, as the first and last column lie at the same place behind the
  // head.
  const auto vertex = [&](int row, int column) { return grid[size_t(row * (columns + 1) + column)]; };
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      const int32_t corners[] = {vertex(row, column), vertex(row, column + 1), vertex(row + 1, column),
                                 vertex(row + 1, column + 1)};
      if (std::ranges::count(corners, -1) > 0) continue;
      skin.Triangle(corners[0], corners[2], corners[1]);
      skin.Triangle(corners[1], corners[2], corners[3]);
    }
}

void AddEyes(SkinBuilder& skin) {
  constexpr int Rings = 5, Around = 12;
  constexpr base::Color White = {0.96f, 0.95f, 0.93f, 1}, Iris = {1, 1, 1, 1}, Pupil = {0.03f, 0.03f, 0.04f, 1};
  constexpr Vector2 IsIris = {2, 0};  // beside the picture of the face: the shader gives it his colour
  for (const float side : {-1.0f, 1.0f}) {
    const Vector3 centre = {Eye.x * side, Eye.y, Eye.z};
    for (int ring = 0; ring <= Rings; ++ring)
      for (int i = 0; i <= Around; ++i) {
        // Colours blend between vertices, so each border has two rings a degree apart, about 0.2
        // mm on this radius: pupil to 18, iris from 19 to 37, white from 38. At 85 the eyeball
        // ends, since its back is inside the head.
        constexpr float Angles[] = {0, 18, 19, 37, 38, 85};
        const float out = Angles[ring] * base::DegreesToRadians, turn = 2 * base::Pi * float(i) / Around;
        const Vector3 normal = {std::sin(out) * std::cos(turn), std::sin(out) * std::sin(turn), std::cos(out)};
        const int32_t at = skin.Add({.position = centre + normal * EyeRadius,
                                     .normal = normal,
                                     .matter = Paint,
                                     .face = ring == 2 || ring == 3 ? IsIris : Vector2(),
                                     .color = ring < 2   ? Pupil
                                              : ring < 4 ? Iris
                                                         : White,
                                     .limb = Limb::Head});
        // The last ring and column have no neighbours to join. Triangles name vertices of the next
        // ring before these are added, so the loops must keep this order and add every vertex.
        if (ring == Rings || i == Around) continue;
        skin.Triangle(at, at + Around + 1, at + 1);
        skin.Triangle(at + 1, at + Around + 1, at + Around + 2);
      }
  }
}

// --- Hair ---

// How far down it grows, by where one looks from: 0 in front, 1 behind.
float Hairline(Vector3 way, bool isLong) {
  // The steps below follow one another from front to back and their ranges don't overlap, so each
  // starts from the height that the last one reached. At the side, turn = 0.5 gives 1.712, just
  // above the ear, whose top is at about 1.709. Right behind it is 1.628, or 1.58 for long hair.
  const float turn = std::abs(std::atan2(way.x, way.z)) / base::Pi;
  const float front = base::Lerp(1.772f, 1.757f, Smooth(0, 0.2f, turn));
  const float side = base::Lerp(front, 1.7f, Smooth(0.24f, 0.36f, turn));
  const float overEar = base::Lerp(side, 1.712f, Smooth(0.4f, 0.48f, turn));
  return base::Lerp(overEar, isLong ? 1.58f : 1.628f, Smooth(0.52f, 0.68f, turn));
}

float Waves(Vector3 at, float density) {
  // The product stays between -1 and 1. It is 0 where x is 0, so the middle of the head has no
  // bumps, and a bump on one side is a dent on the other. A density of 190 makes waves of 2 * Pi /
  // 190, about 33 mm.
  return std::sin(at.x * density) * std::sin(at.y * density + 1.3f) * std::sin(at.z * density + 0.7f);
}

float Thickness(HairStyle style, Vector3 at, Vector3 way) {
  // `at` is the root on the skin, not the tip of the hair, so the result can't influence its own
  // height.
  const float top = Smooth(1.72f, 1.79f, at.y), front = Smooth(0, 0.09f, at.z);
  const float turn = std::atan2(way.x, way.z);
  switch (style) {
    case HairStyle::Buzz: return 0.0045f;
    case HairStyle::Short: return 0.006f + 0.011f * top + 0.002f * Waves(at, 190);
    case HairStyle::Fade: return 0.003f + 0.015f * Smooth(1.748f, 1.785f, at.y) + 0.0015f * Waves(at, 210) * top;
    case HairStyle::Parted: {
      constexpr float Parting = 0.03f;
      // The bounds are swapped, so this falls from 1 within 2 mm of the parting to 0 at 11 mm. On
      // top of the head that leaves 0.007 + 0.013 - 0.011 = 9 mm in the groove, 20 mm on its short
      // side and up to 29 mm on the other.
      const float groove = Smooth(0.011f, 0.002f, std::abs(at.x - Parting)) * top;
      return 0.007f + top * (0.013f + 0.009f * Smooth(Parting, -0.04f, at.x)) - 0.011f * groove;
    }
    case HairStyle::Swept: return 0.008f + 0.013f * top + 0.0022f * std::sin(at.x * 240) * top;
    case HairStyle::Quiff: return 0.005f + top * (0.012f + 0.021f * front) + 0.0025f * std::sin(at.x * 260) * top;
    case HairStyle::Curls: return 0.022f + 0.012f * top + 0.007f * Waves(at, 150);
    case HairStyle::Afro: return 0.05f + 0.014f * top + 0.004f * Waves(at, 120);
    // The angle is taken about the axis from back to front, so the ridges run that way, as if
    // combed back.
    case HairStyle::Bun: return 0.009f + 0.002f * std::sin(std::atan2(way.x, way.y) * 30);
    // The crest is full within 20 mm of the middle and gone at 36 mm; MatterOf lets the skin
    // through over nearly the same range.
    case HairStyle::Mohawk: return 0.0035f + 0.03f * Smooth(0.036f, 0.02f, std::abs(at.x)) * Smooth(1.66f, 1.76f, at.y);
    case HairStyle::Braids: return 0.004f + 0.007f * std::abs(std::cos(at.x * 130));
    case HairStyle::Locks:
      // Ridges across x make the rows on top. Below 1.74 m hanging strands take over, 22 around
      // the head because the absolute cosine has two peaks in each of 11 periods. At 1.62 m they
      // are 21 to 30 mm thick.
      return 0.005f + 0.006f * std::abs(std::cos(at.x * 130)) * top +
             Smooth(1.74f, 1.62f, at.y) * (0.016f + 0.009f * std::abs(std::cos(turn * 11)));
    case HairStyle::Long:
    case HairStyle::Band: return 0.015f + 0.016f * Smooth(1.75f, 1.62f, at.y) + 0.003f * std::cos(turn * 26);
    case HairStyle::Count: break;
  }
  return 0;
}

// Skin shows through where it is shaven.
Matter MatterOf(HairStyle style, Vector3 at) {
  float skin = 0;
  if (style == HairStyle::Buzz) skin = 0.2f;
  if (style == HairStyle::Fade) skin = 0.55f * Smooth(1.77f, 1.735f, at.y);
  if (style == HairStyle::Mohawk) skin = 0.6f * Smooth(0.024f, 0.036f, std::abs(at.x));
  // The two shares add up to 1, which Check demands of every vertex.
  return {.skin = skin, .hair = 1 - skin};
}

}  // namespace

float Head(Vector3 p) {
  // Each feature is described for +x only and appears on both sides. The order counts: the socket
  // cuts into cheek and brow, while nose and lips come after it and are left whole.
  const Vector3 at = Mirrored(p);
  float head = Skull(at);
  head = Join(head, Bar(at, {0, 1.592f, 0.064f}, {0.046f, 1.628f, 0.012f}, 0.021f, 0.021f), 0.035f);        // jaw
  head = Join(head, Ball(at, {0.045f, 1.664f, 0.05f}, 0.021f), 0.03f);                                      // cheek
  head = Join(head, Bar(at, {0.01f, 1.71f, 0.0775f}, {0.044f, 1.708f, 0.061f}, 0.0105f, 0.0105f), 0.018f);  // brow
  // The back of this ball is at z = 0.098 - 0.0175 = 0.0805, which is also the front of the
  // eyeball, 0.068 + 0.0125. The soft edge can cut up to 0.016 / 4 = 4 mm deeper, which bares the
  // eye.
  head = Carve(head, Ball(at, {0.031f, 1.692f, 0.098f}, 0.0175f), 0.016f);                    // eye socket
  head = Join(head, Bar(at, {0, 1.7f, 0.082f}, {0, 1.66f, 0.1f}, 0.0075f, 0.0115f), 0.014f);  // nose
  head = Join(head, Ball(at, {0.0105f, 1.656f, 0.092f}, 0.0085f), 0.01f);
  head = Join(head, Bar(at, {0, 1.6345f, 0.086f}, {0.02f, 1.63f, 0.076f}, 0.0065f, 0.004f), 0.008f);  // lips
  head = Join(head, Bar(at, {0, 1.6225f, 0.0845f}, {0.018f, 1.6245f, 0.075f}, 0.0075f, 0.004f), 0.008f);
  return head;
}

void AddHead(SkinBuilder& skin) {
  const Field head = Head;
  Around(skin, 34, 44, -72, [&](Vector3 way) {
    // The limit has to exceed the farthest place, the chin: it is about 0.117 + 0.021 = 0.138 from
    // Centre. A smaller one would cut it off in a round.
    const Vector3 at = Centre + way * Reach(head, Centre, way, 0.16f);
    // OnFace gets the place before Add enlarges the head, so the picture keeps to the measures
    // used here.
    return skin.Add(
        {.position = at, .normal = Normal(head, at), .matter = Skin, .face = OnFace(at), .limb = Limb::Head});
  });
  if (!skin.IsFine()) return;
  AddEyes(skin);

  const Field ear = Ear;
  for (const float side : {-1.0f, 1.0f}) {
    constexpr int Rows = 7, Columns = 10;
    const Vector3 middle = {0.079f * side, 1.678f, -0.008f};
    for (int row = 0; row <= Rows; ++row)
      for (int column = 0; column <= Columns; ++column) {
        const float height = (float(row) / Rows - 0.5f) * base::Pi, turn = 2 * base::Pi * float(column) / Columns;
        const Vector3 way = {std::sin(turn) * std::cos(height), std::sin(height), std::cos(turn) * std::cos(height)};
        // The hollow comes within 0.008 - 0.006 = 2 mm of the middle, so the rays start 3 mm
        // further in, well inside the flesh, where Reach can measure.
        const Vector3 start = middle - Vector3{0.003f * side, 0, 0};
        const Vector3 at = start + way * Reach(ear, start, way, 0.05f);
        const int32_t vertex =
            skin.Add({.position = at, .normal = Normal(ear, at), .matter = Skin, .limb = Limb::Head});
        if (row == Rows || column == Columns) continue;
        skin.Triangle(vertex, vertex + Columns + 1, vertex + 1);
        skin.Triangle(vertex + 1, vertex + Columns + 1, vertex + Columns + 2);
      }
  }
}

// It holds long hair off the face.
void AddHeadband(SkinBuilder& skin) {
  const Field head = Head, skull = Skull;
  const int segments = skin.Count(24, 10);
  // Angles above Centre in radians, and how much each row stands off. The outer rows stay 2 mm
  // from the skin and the inner two rise, which gives the band its thickness.
  constexpr float Heights[] = {0.4f, 0.47f, 0.61f, 0.68f}, Over[] = {0, 1, 1, 0};
  constexpr int Rows = std::size(Heights);
  for (int i = 0; i <= segments; ++i) {
    // Behind, the band sinks by up to 0.2 radians; in front and as far as the sides it stays
    // level.
    const float turn = 2 * base::Pi * float(i) / float(segments), back = Smooth(0.2f, -1, std::cos(turn));
    // On the forehead this is 0 and the band lies 6 mm off the skin. Over the hair it is 1 and
    // makes that 21.5 mm, more than the 18 mm which Thickness gives this style at most above 1.75
    // m.
    const float hair = Smooth(0.85f, 0.45f, std::cos(turn));
    for (int row = 0; row < Rows; ++row) {
      const float height = Heights[row] - 0.2f * back;
      const Vector3 out = {std::sin(turn) * std::cos(height), std::sin(height), std::cos(turn) * std::cos(height)};
      const float reach = std::max(Reach(skull, Centre, out, 0.2f), Reach(head, Centre, out, 0.2f));
      const int32_t at = skin.Add({.position = Centre + out * (reach + 0.002f + Over[row] * (0.004f + 0.0155f * hair)),
                                   .normal = out,
                                   .matter = Paint,
                                   .color = {0.96f, 0.96f, 0.96f, 1},
                                   .limb = Limb::Head});
      if (i == segments || row + 1 == Rows) continue;
      skin.Triangle(at, at + 1, at + Rows);
      skin.Triangle(at + 1, at + Rows + 1, at + Rows);
    }
  }
}

std::string NameOf(HairStyle style) {
  // The order is that of HairStyle, and the style has to be below Count, which has no entry.
  constexpr const char* Names[] = {"Buzz", "Short",  "Fade",   "Parted", "Swept", "Quiff", "Curls",
                                   "Afro", "Mohawk", "Braids", "Locks",  "Bun",   "Long",  "Band"};
  return Names[size_t(style)];
}

// Rows of hair from its line up to the crown. The lowest lies in the skin, so that nothing gapes.
void AddHair(SkinBuilder& skin, HairStyle style) {
  const bool isLong = style == HairStyle::Long || style == HairStyle::Band || style == HairStyle::Locks;
  const Field head = Head, skull = Skull;
  const int rows = skin.Count(15, 4), columns = 2 * skin.Count(25, 4);
  for (int column = 0; column <= columns; ++column) {
    const float turn = 2 * base::Pi * float(column) / float(columns);
    const auto way = [turn](float height) {
      return Vector3{std::sin(turn) * std::cos(height), std::sin(height), std::cos(turn) * std::cos(height)};
    };
    // The search climbs in steps of 0.005 radians, roughly half a millimetre, until the skull is
    // as high as the hairline. It ends because the crown, at about 1.805, is above the highest
    // line of 1.772. Where the skull starts above the line, -60 degrees stays.
    float lowest = -60 * base::DegreesToRadians;
    const auto heightAt = [&](float angle) { return (Centre + way(angle) * Reach(skull, Centre, way(angle), 0.2f)).y; };
    while (heightAt(lowest) < Hairline(way(lowest), isLong)) lowest += 0.005f;

    for (int row = 0; row <= rows; ++row) {
      const float share = float(row) / float(rows);
      // Rows are denser near the hairline, where the thickness changes fastest: halfway, 0.5 *
      // 0.775 is only 0.39 of the way to the crown.
      const Vector3 out = way(base::Lerp(lowest, base::Pi / 2, share * (0.55f + 0.45f * share)));
      const Vector3 root = Centre + out * std::max(Reach(skull, Centre, out, 0.2f), Reach(head, Centre, out, 0.2f));
      // The hair thickens over the first 0.16 of the rows. Of 15 rows, the first above the line
      // has nearly half its thickness and the third has all of it.
      const float grown = Smooth(-0.02f, 0.16f, share);
      const Vector3 at = root + out * (row == 0 ? -0.004f : grown * Thickness(style, root, out));
      const int32_t vertex =
          skin.Add({.position = at, .normal = out, .matter = MatterOf(style, root), .limb = Limb::Head});
      if (row == rows || column == columns) continue;
      skin.Triangle(vertex, vertex + 1, vertex + rows + 1);
      skin.Triangle(vertex + 1, vertex + rows + 2, vertex + rows + 1);
    }
  }
  // This has to follow the loops directly, as it takes the last vertices added for its grid.
  // Headband or bun before it would be smoothed in place of the hair.
  skin.SmoothNormals(columns + 1, rows + 1);
  if (style == HairStyle::Band) AddHeadband(skin);
  if (style != HairStyle::Bun) return;
  const Field bun = [](Vector3 at) {
    return Egg(at, {0, 1.818f, -0.05f}, {0.036f, 0.03f, 0.036f}) + 0.0015f * std::sin(at.y * 400);
  };
  // The line ends 2 mm above the bottom of the egg and 0.5 mm below its top, so each ring starts
  // inside and the ends nearly close.
  skin.Add({.field = bun,
            .own = bun,
            .line = {{0, 1.79f, -0.05f}, {0, 1.8475f, -0.05f}},
            .rings = 9,
            .segments = 14,
            .maxRadius = 0.05f,
            .limb = Limb::Head,
            .matter = Hair,
            .breadth = 0});
}

}  // namespace figures
