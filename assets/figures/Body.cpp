/*
 * Models a footballer in his kit as fields, functions that tell how far a point lies from a
 * surface, with values below zero inside, and has a SkinBuilder lay surfaces over them. Heights
 * are in metres from the ground, z grows to the front, and paired limbs are described for one side
 * and mirrored. AddBody adds the visible pieces one by one; their open ends reach under the
 * neighbouring piece, so changing the length of one can open a gap. Collar and fingers are added
 * only to fine skins. WholeBody unites the main fields for callers that need the form without a
 * surface.
 */
#include "assets/figures/Body.h"

#include "assets/figures/KitLayout.h"

namespace figures {
namespace {

// Half widths and depths of the shirt by height. It hangs loosely over the shorts.
const std::vector<Oval> ShirtOvals = {
    {0.855f, 0.2f, 0.158f, 0, 0.25f},      {0.92f, 0.189f, 0.141f, 0, 0.25f},    {1.03f, 0.166f, 0.122f, 0.004f, 0.2f},
    {1.13f, 0.164f, 0.116f, 0.008f, 0.2f}, {1.24f, 0.18f, 0.126f, 0.008f, 0.3f}, {1.33f, 0.192f, 0.13f, 0.002f, 0.3f},
    {1.4f, 0.188f, 0.122f, -0.006f, 0.2f}, {1.45f, 0.178f, 0.106f, -0.014f, 0},  {1.49f, 0.128f, 0.088f, -0.016f, 0},
    {1.515f, 0.076f, 0.073f, -0.012f, 0},  {1.53f, 0.066f, 0.068f, -0.01f, 0}};
// The top of the shorts is narrower than the shirt at the same heights, from 0.855 to 1.02, and so
// stays hidden beneath it.
const std::vector<Oval> WaistOvals = {
    {0.8f, 0.155f, 0.118f}, {0.88f, 0.168f, 0.125f}, {0.97f, 0.155f, 0.115f}, {1.02f, 0.14f, 0.1f}};

float ShirtTrunk(Vector3 at) { return Trunk(at, ShirtOvals); }
float Sleeve(Vector3 p) {
  const Vector3 at = Mirrored(p);
  const float sleeve = Bar(at, {0.165f, 1.408f, -0.004f}, {0.204f, 1.2f, 0}, 0.061f, 0.073f);
  // The larger of two fields is what they have in common: below 1.225 the second is above zero,
  // which cuts the sleeve off level at its opening.
  return std::max(sleeve, 1.225f - at.y);
}
// The last number is the width over which trunk and sleeve flow into each other at the armpit.
float Shirt(Vector3 at) { return Join(ShirtTrunk(at), Sleeve(at), 0.07f); }

// Knows one leg only and doesn't mirror the point itself, so callers have to do that first.
float ShortsLeg(Vector3 p) {
  const Vector3 at = {p.x, p.y, p.z};
  const float leg = Bar(at, {0.084f, 0.9f, -0.006f}, {0.106f, 0.5f, 0}, 0.088f, 0.114f);
  return std::max(leg, 0.585f - at.y);
}
float Shorts(Vector3 p) {
  const Vector3 at = Mirrored(p);
  return Join(ShortsLeg(at), Trunk(at, WaistOvals), 0.05f);
}

float Arm(Vector3 p) {
  const Vector3 at = Mirrored(p);
  // Upper arm, its muscle, then the forearm in two pieces that share the point at 1.07, where it
  // is thickest. Each is joined smoothly to what is there already.
  float arm = Bar(at, {0.186f, 1.42f, 0}, {0.186f, 1.17f, -0.004f}, 0.05f, 0.038f);
  arm = Join(arm, Bar(at, {0.188f, 1.33f, 0.014f}, {0.187f, 1.25f, 0.012f}, 0.036f, 0.03f), 0.03f);
  arm = Join(arm, Bar(at, {0.185f, 1.16f, -0.004f}, {0.187f, 1.07f, 0.004f}, 0.037f, 0.041f), 0.04f);
  return Join(arm, Bar(at, {0.187f, 1.07f, 0.004f}, {0.185f, 0.88f, 0.002f}, 0.04f, 0.024f), 0.04f);
}

float Leg(Vector3 p) {
  const Vector3 at = Mirrored(p);
  // Thigh, knee, shin, calf and ankle. The knee stands out to the front at z 0.018, the calf to
  // the back at -0.02.
  float leg = Bar(at, {0.097f, 0.9f, 0}, {0.096f, 0.56f, 0.004f}, 0.086f, 0.057f);
  leg = Join(leg, Ball(at, {0.095f, 0.505f, 0.018f}, 0.041f), 0.04f);
  leg = Join(leg, Bar(at, {0.095f, 0.52f, 0}, {0.095f, 0.38f, -0.014f}, 0.049f, 0.051f), 0.04f);
  leg = Join(leg, Bar(at, {0.097f, 0.37f, -0.02f}, {0.096f, 0.28f, -0.018f}, 0.051f, 0.044f), 0.04f);
  return Join(leg, Bar(at, {0.095f, 0.3f, -0.008f}, {0.095f, 0.07f, -0.006f}, 0.043f, 0.034f), 0.04f);
}
// Taking something off a field moves its surface outwards: the sock lies 4 mm over the leg, and 9
// mm from a height of 0.435 on, which forms its thicker upper edge.
float Sock(Vector3 at) { return Leg(at) - 0.004f - 0.005f * Smooth(0.425f, 0.435f, at.y); }

float Boot(Vector3 p) {
  const Vector3 at = Mirrored(p);
  // Heel, front and toes follow each other along z, and the fourth bar rises around the ankle.
  float boot = Bar(at, {0.095f, 0.04f, -0.048f}, {0.096f, 0.036f, 0.05f}, 0.034f, 0.037f);
  boot = Join(boot, Bar(at, {0.097f, 0.03f, 0.06f}, {0.101f, 0.026f, 0.13f}, 0.036f, 0.037f), 0.03f);
  boot = Join(boot, Bar(at, {0.1f, 0.024f, 0.13f}, {0.096f, 0.021f, 0.18f}, 0.036f, 0.026f), 0.03f);
  boot = Join(boot, Bar(at, {0.095f, 0.05f, -0.02f}, {0.095f, 0.1f, -0.008f}, 0.04f, 0.026f), 0.04f);
  // Takes away what lies below 4 mm, so that the sole is flat, with a slightly rounded edge.
  return Carve(boot, at.y - 0.004f, 0.012f);
}

float Neck(Vector3 at) { return Bar(at, {0, 1.45f, -0.016f}, {0, 1.6f, -0.002f}, 0.058f, 0.053f); }

struct Finger {
  Vector3 root, middle, tip;
  float radius;
};
// The hand hangs down with its narrow side to the front, so the fingers lie behind each other
// along z. The last is the thumb, which starts higher and is the thickest.
constexpr Finger Fingers[] = {
    {{0.181f, 0.81f, 0.034f}, {0.178f, 0.768f, 0.04f}, {0.169f, 0.735f, 0.042f}, 0.0095f},
    {{0.183f, 0.805f, 0.013f}, {0.179f, 0.757f, 0.016f}, {0.168f, 0.72f, 0.018f}, 0.01f},
    {{0.183f, 0.807f, -0.008f}, {0.178f, 0.762f, -0.009f}, {0.167f, 0.729f, -0.008f}, 0.0095f},
    {{0.182f, 0.812f, -0.027f}, {0.177f, 0.777f, -0.031f}, {0.168f, 0.752f, -0.031f}, 0.0085f},
    {{0.18f, 0.858f, 0.03f}, {0.172f, 0.826f, 0.054f}, {0.166f, 0.797f, 0.062f}, 0.0115f}};

float Palm(Vector3 p) {
  const Vector3 at = Mirrored(p);
  // Thin from side to side and wide from front to back. The bar reaches up to 0.9, past the arm's
  // end at 0.88, to join hand and wrist.
  const float palm = Egg(at, {0.184f, 0.838f, 0.004f}, {0.0175f, 0.046f, 0.044f});
  return Join(palm, Bar(at, {0.185f, 0.9f, 0.002f}, {0.184f, 0.86f, 0.003f}, 0.023f, 0.022f), 0.025f);
}

// Both sides get a surface whose line is given for the right one.
void AddBoth(SkinBuilder& skin, SkinBuilder::Cover cover,
             const std::function<Vector2(float, float, bool)>& uv = nullptr) {
  // The cover is a copy, so turning its line round doesn't touch the caller's. The fields stay the
  // same for both sides, which works only because they mirror the point themselves.
  for (const bool isLeft : {false, true}) {
    if (isLeft)
      for (Vector3& at : cover.line) at.x = -at.x;
    if (uv) cover.uv = [uv, isLeft](float around, float along) { return uv(around, along, isLeft); };
    skin.Add(cover);
  }
}

void AddShirt(SkinBuilder& skin) {
  const Field shirt = Shirt, trunk = ShirtTrunk, sleeve = Sleeve;
  const std::vector<Vector3> line = {{0, 0.86f, 0}, {0, 1.37f, 0}, {0, 1.44f, -0.006f}, {0, 1.525f, -0.01f}};
  // Each of the three pieces of the line takes a third of the way along, though they are 0.51,
  // 0.07 and 0.085 long. Half way along is thus 0.51 + 0.5 * 0.07 = 0.545 m up, or 0.82 of the
  // picture. These lengths and Height, their sum, have to follow any change of the line.
  const auto up = [](float along) {  // in metres, as rings lie closer at the shoulders
    return along < 1 / 3.0f   ? along * 3 * 0.51f
           : along < 2 / 3.0f ? 0.51f + (along * 3 - 1) * 0.07f
                              : 0.58f + (along * 3 - 2) * 0.085f;
  };
  constexpr float Height = 0.665f;
  SkinBuilder::Cover front = {
      .field = shirt, .own = trunk, .line = line, .fromAngle = -90, .toAngle = 90, .rings = 24, .segments = 14};
  front.uv = [=](float around, float along) { return kit::Front.At(around, 1 - up(along) / Height); };
  skin.Add(front);
  SkinBuilder::Cover back = front;
  // 270 is the same direction as the front's -90, so both halves meet along the same two sides.
  // The back is traversed the other way round, and its picture runs upwards where that of the
  // front runs downwards.
  back.fromAngle = 270;
  back.toAngle = 90;
  back.uv = [=](float around, float along) { return kit::Back.At(around, up(along) / Height); };
  skin.Add(back);

  // The line starts at 1.229, just above the height where the field of the sleeve is cut off.
  AddBoth(skin,
          {.field = shirt,
           .own = sleeve,
           .line = {{0.199f, 1.229f, 0}, {0.18f, 1.38f, 0}, {0.155f, 1.474f, -0.004f}},
           .rings = 9,
           .segments = 16,
           .blend = 0.01f,
           .limb = Limb::Arm},
          [](float around, float along, bool isLeft) {
            return (isLeft ? kit::LeftSleeve : kit::RightSleeve).At(around, along);
          });

  if (!skin.IsFine()) return;
  // The collar is a ring with a round section, with 24 steps around the neck and 5 around the
  // section.
  constexpr int Around = 24, Across = 5;
  // Both loops include their end, so the first points come again at the same place. They need the
  // other edge of the picture, 1 instead of 0, or the last strip would show all of it backwards.
  for (int i = 0; i <= Around; ++i)
    for (int j = 0; j <= Across; ++j) {
      const float turn = 2 * base::Pi * float(i) / Around, roll = 2 * base::Pi * float(j) / Across;
      const Vector3 out = {std::sin(turn), 0, std::cos(turn)};
      const Vector3 normal = (out * std::cos(roll) + base::Up * std::sin(roll)).Normalized();
      // Lower in front than behind: 1.51 where z is 1, and 1.534 where it is -1.
      const float height = 1.522f - 0.012f * out.z;
      // The trunk's ovals end at 1.53, so its width is measured at 1.516 at most, even where the
      // collar stands higher.
      const Vector3 edge = {0, std::min(height, 1.516f), -0.01f};
      // The middle of the section lies 3 mm within the shirt's surface. As it is 6 mm thick to
      // either side, the collar covers the edge of the cloth inside and outside.
      const Vector3 middle = Vector3{0, height, -0.01f} + out * (Reach(trunk, edge, out, 0.1f) - 0.003f);
      const int32_t at =
          skin.Add({.position = middle + Vector3{normal.x * 0.006f, normal.y * 0.011f, normal.z * 0.006f},
                    .normal = normal,
                    .matter = Cloth,
                    .uv = kit::Collar.At(float(i) / Around, float(j) / Across),
                    .limb = Limb::Trunk});
      // The last points only close the ring and start no squares of their own.
      if (i == Around || j == Across) continue;
      // Points are numbered as they are added: the next one along the section is 1 further, the
      // same one at the next step around is Across + 1 further.
      skin.Triangle(at, at + 1, at + Across + 1);
      skin.Triangle(at + 1, at + Across + 2, at + Across + 1);
    }
}

void AddLegs(SkinBuilder& skin) {
  const Field shorts = Shorts, leg = Leg, sock = Sock, boot = Boot;
  // ShortsLeg needs a point that is already mirrored, unlike the other fields used here.
  const Field own = [](Vector3 at) { return ShortsLeg(Mirrored(at)); };
  AddBoth(skin,
          {.field = shorts,
           .own = own,
           .line = {{0.103f, 0.59f, 0}, {0.088f, 0.86f, -0.004f}, {0.07f, 0.985f, 0}},
           .rings = 11,
           .segments = 20,
           .blend = 0.02f,
           .limb = Limb::Leg},
          [](float around, float along, bool isLeft) {
            return (isLeft ? kit::LeftShorts : kit::RightShorts).At(1 - around, along);
          });
  // Only the part that shows between sock and shorts is made. It starts at 0.425, inside the sock
  // that ends at 0.44, and ends at 0.68, well inside the shorts that begin at 0.59.
  AddBoth(skin, {.field = leg,
                 .own = leg,
                 .line = {{0.095f, 0.425f, -0.004f}, {0.095f, 0.5f, 0.002f}, {0.097f, 0.68f, 0}},
                 .rings = 8,
                 .segments = 14,
                 .limb = Limb::Leg,
                 .matter = Skin});
  AddBoth(skin,
          {.field = sock,
           .own = sock,
           .line = {{0.095f, 0.08f, -0.006f}, {0.095f, 0.3f, -0.012f}, {0.095f, 0.44f, -0.004f}},
           .rings = 11,
           .segments = 14,
           .limb = Limb::Leg,
           .breadth = 0.6f},
          [](float around, float along, bool) { return kit::Socks.At(around, along); });
  // The line lies level from heel to toes, not upright as in the limbs, so the axis is given.
  AddBoth(
      skin,
      {.field = boot,
       .own = boot,
       .line = {{0.095f, 0.04f, -0.098f}, {0.095f, 0.045f, -0.02f}, {0.098f, 0.03f, 0.1f}, {0.097f, 0.022f, 0.205f}},
       .axis = base::Up,
       .rings = 14,
       .segments = 14,
       .maxRadius = 0.085f,
       .limb = Limb::Leg,
       .breadth = 0},
      [](float around, float along, bool) { return kit::Boots.At(std::abs(around * 2 - 1), along); });
}

void AddArms(SkinBuilder& skin) {
  const Field arm = Arm, palm = Palm;
  // The upper end at 1.32 is hidden in the sleeve, which opens at 1.225.
  AddBoth(skin, {.field = arm,
                 .own = arm,
                 .line = {{0.185f, 0.885f, 0.002f}, {0.186f, 1.14f, 0}, {0.187f, 1.32f, 0}},
                 .rings = 12,
                 .segments = 12,
                 .limb = Limb::Arm,
                 .matter = Skin});
  // Hands lie on the kit's picture as well: goalkeepers have gloves there.
  const auto gloves = [](float around, float along, bool) { return kit::Gloves.At(around, along); };
  constexpr float OverArm = 0.0006f;
  // Joins the palm with the first section of each finger, so that the knuckles rise softly out of
  // it. The fingers' own surfaces come later.
  const Field hand = [](Vector3 p) {
    const Vector3 at = Mirrored(p);
    float joined = Palm(at);
    for (const Finger& finger : Fingers)
      joined = Join(joined, Bar(at, finger.root, finger.middle, finger.radius, finger.radius), 0.012f);
    return std::min(joined, Arm(at)) - OverArm;  // it lies over the arm's end
  };
  // A skin that isn't fine gets the plain palm, and the function ends before the fingers.
  const bool isFine = skin.IsFine();
  AddBoth(skin,
          {.field = isFine ? hand : palm,
           .own = palm,
           .line = {{0.184f, isFine ? 0.795f : 0.73f, 0.004f}, {0.185f, 0.898f, 0.002f}},
           .rings = 7,
           .segments = 12,
           .blend = 0.004f,
           .limb = Limb::Hand,
           .matter = Skin,
           .breadth = 0},
          gloves);
  if (!isFine) return;
  for (const Finger& finger : Fingers) {
    // Holding the finger by reference is fine, as it belongs to the constant table and outlives
    // the field.
    const Field own = [&finger](Vector3 p) {
      const Vector3 at = Mirrored(p);
      // The smaller of two fields is their union. The outer section narrows to 0.82 of the radius
      // at the tip.
      return std::min(Bar(at, finger.root, finger.middle, finger.radius, finger.radius),
                      Bar(at, finger.middle, finger.tip, finger.radius, finger.radius * 0.82f));
    };
    // Carries the line on into the round tip. At 0.78 of the radius it stops just short of the
    // surface, which is 0.82 away.
    const Vector3 end = finger.tip + (finger.tip - finger.middle).Normalized() * finger.radius * 0.78f;
    AddBoth(skin,
            {.field = own,
             .own = own,
             .line = {finger.root, finger.middle, finger.tip, end},
             .rings = 6,
             .segments = 6,
             .maxRadius = 0.02f,
             .limb = Limb::Hand,
             .matter = Skin,
             .breadth = 0},
            gloves);
  }
}

}  // namespace

// A plain union without soft joins. Socks, boots and hands are not part of it.
float WholeBody(Vector3 at) { return std::min({Shirt(at), Shorts(at), Arm(at), Leg(at), Neck(at), Head(at)}); }

void AddBody(SkinBuilder& skin) {
  AddShirt(skin);
  AddLegs(skin);
  AddArms(skin);
  const Field neck = Neck;
  // The neck starts at 1.46, below the collar, so its lower end can't be seen. It counts as part
  // of the head and moves with that, not with the trunk.
  skin.Add({.field = neck,
            .own = neck,
            .line = {{0, 1.46f, -0.016f}, {0, 1.6f, -0.004f}},
            .rings = 6,
            .segments = 16,
            .maxRadius = 0.1f,
            .limb = Limb::Head,
            .matter = Skin,
            .breadth = 0.6f});
}

}  // namespace figures
