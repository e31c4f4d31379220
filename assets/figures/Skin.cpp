/*
 * Turns places on a shape into the finished vertices of a figure part. A cover is walked ring by
 * ring, and each of its vertices goes through the same Add as single ones, which enlarges the
 * head, dims the colour where other parts are near, and has Pull share the vertex among bones.
 * SmoothNormals works afterwards on a grid that is already in the part.
 */
#include "assets/figures/Skin.h"

#include "football/animation/PlayerSkeleton.h"

namespace figures {
namespace {

using namespace football::PlayerSkeleton;

// How much each bone moves a place. It depends on the place only, so that surfaces which touch stay together.
class Pull {
 public:
  // A place exactly in the middle counts as left.
  explicit Pull(Vector3 at) : at(at), isRight(at.x > 0) {}

  void Trunk() {
    // From the hips upwards, each bone takes over at its joint.
    struct Joint {
      Bone bone;
      float height, softness;
    };
    constexpr Joint Spines[] = {{Spine, 1.07f, 0.06f}, {Spine1, 1.19f, 0.06f}, {Spine2, 1.32f, 0.06f}};
    // Everything starts at the hips, and each joint hands on what the one below has received, so
    // they must go upwards. At 1.19 m the first joint has given all to Spine and the second passes
    // on half, which leaves Spine and Spine1 with 0.5 each.
    shares[Hips] = 1;
    Bone below = Hips;
    for (const Joint& joint : Spines) {
      Move(below, joint.bone, Smooth(joint.height - joint.softness, joint.height + joint.softness, at.y));
      below = joint.bone;
    }
    Nape();
    Shoulder(Smooth(1.3f, 1.41f, at.y));
    // The hem of the shirt and the seat of the shorts go a little with the thighs.
    Thighs(0.75f * Smooth(1.01f, 0.85f, at.y), 0.07f);
  }

  void Head() {
    // The head starts where the trunk's own chain ends and goes through the same Nape, so both
    // bend alike at the neck.
    shares[Spine2] = 1;
    Nape();
  }

  void Arm() {
    shares[Spine2] = 1;
    Shoulder(1);
    const Bone arm = isRight ? RightArm : LeftArm;
    // The bones of a limb have to follow one another in the enum, as arm + 1 and arm + 2 are taken
    // for the next ones. The elbow is shared equally at 1.15 m.
    Move(arm, Bone(arm + 1), Smooth(1.195f, 1.105f, at.y));
    Wrist(arm);
  }

  void Hand() {
    const Bone arm = isRight ? RightArm : LeftArm;
    shares[arm + 1] = 1;
    Wrist(arm);
  }

  void Leg() {
    shares[Hips] = 1;
    Thighs(Smooth(1.0f, 0.84f, at.y), 0.035f);
    // Only this side's thigh hands on to the lower leg; what Thighs gave to the other one stays
    // there. From the hip down, each joint needs the share that the last has moved.
    const Bone leg = isRight ? RightUpLeg : LeftUpLeg;
    Move(leg, Bone(leg + 1), Smooth(0.555f, 0.445f, at.y));
    Move(Bone(leg + 1), Bone(leg + 2), Smooth(0.13f, 0.08f, at.y));
    Move(Bone(leg + 2), Bone(leg + 3), Smooth(0.09f, 0.15f, at.z) * Smooth(0.1f, 0.06f, at.y));
  }

  // The four that pull most.
  void Give(FigurePart::Vertex& vertex) const {
    std::array<size_t, BoneCount> order;
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    // A stable sort keeps equal shares in the order of the bones, so the same place gets the same
    // four bones each time.
    std::ranges::stable_sort(order, std::greater(), [&](size_t bone) { return shares[bone]; });
    float sum = 0;
    for (size_t i = 0; i < 4; ++i) sum += shares[order[i]];
    for (size_t i = 0; i < 4; ++i) {
      vertex.bones[i] = uint8_t(order[i]);
      // Dropping the weaker bones loses a little, so the four are scaled to add up to 1 again.
      vertex.weights[i] = shares[order[i]] / sum;
    }
  }

 private:
  // Arm and hand overlap there, and have to bend alike.
  void Wrist(Bone arm) { Move(Bone(arm + 1), Bone(arm + 2), Smooth(0.915f, 0.875f, at.y)); }

  void Move(Bone from, Bone to, float share) {
    // The share is of what `from` has left, not of the whole, and what it loses `to` gains, so the
    // sum stays 1.
    const float moved = shares[from] * share;
    shares[from] -= moved;
    shares[to] += moved;
  }

  void Nape() {
    Move(Spine2, Neck, Smooth(1.47f, 1.52f, at.y));
    Move(Neck, Neck1, Smooth(1.525f, 1.555f, at.y));
    Move(Neck1, football::PlayerSkeleton::Head, Smooth(1.555f, 1.59f, at.y));
  }

  void Shoulder(float share) {
    const float side = std::abs(at.x);
    Move(Spine2, isRight ? RightShoulder : LeftShoulder, 0.7f * share * Smooth(0.05f, 0.15f, side));
    // A slanting plane parts the arm from the shoulder.
    const float beyond = (side - 0.165f) * 0.86f - (at.y - 1.425f) * 0.5f;
    // On the plane, as at 0.165 m to the side and 1.425 m up, `beyond` is 0 and the arm takes half
    // of what these three bones have. It is full 5 cm further out.
    const float arm = share * Smooth(-0.05f, 0.05f, beyond);
    for (const Bone bone : {Spine1, Spine2, isRight ? RightShoulder : LeftShoulder})
      Move(bone, isRight ? RightArm : LeftArm, arm);
  }

  // `between` is how far from the middle both thighs pull.
  void Thighs(float share, float between) {
    // In the middle both thighs pull equally; beyond `between` only the near one does.
    const float right = Smooth(-between, between, at.x);
    const float all = shares[Hips] * share;
    shares[Hips] -= all;
    shares[RightUpLeg] += all * right;
    shares[LeftUpLeg] += all * (1 - right);
  }

  Vector3 at;
  bool isRight;
  std::array<float, BoneCount> shares = {};
};

Vector3 Along(const std::vector<Vector3>& line, float share) {
  // Each section of the line takes an equal share, however long it is. The line needs two points:
  // with three, a share of 1 gives at = 2, and the limit on i makes that the end of the last
  // section.
  const float at = share * float(line.size() - 1);
  const auto i = std::min(size_t(at), line.size() - 2);
  return line[i] + (line[i + 1] - line[i]) * (at - float(i));
}

}  // namespace

float SkinBuilder::OpenSky(Vector3 at, Vector3 normal) const {
  float light = 1;
  for (const float away : {0.02f, 0.05f, 0.1f, 0.17f})
    light -= 0.32f * std::max(away - std::max(everything(at + normal * away), 0.0f), 0.0f) / away;
  return std::clamp(light, 0.35f, 1.0f);
}

int32_t SkinBuilder::Add(const Vertex& given) {
  constexpr float Chin = 1.57f, HeadSize = 1.06f;  // as players are seen from above, a little more shows who they are
  // The head grows away from the chin before light and bones are worked out, so both go by the
  // final place. A crown at 1.806 comes to 1.57 + 0.236 * 1.06 = 1.820. Growing evenly leaves the
  // normals as they are.
  Vertex vertex = given;
  if (vertex.limb == Limb::Head && vertex.position.y > Chin)
    vertex.position = Vector3{0, Chin, 0} + (vertex.position - Vector3{0, Chin, 0}) * HeadSize;
  FigurePart::Vertex made = {
      .position = vertex.position, .normal = vertex.normal, .uv = vertex.uv, .face = vertex.face};
  made.matter = {vertex.matter.cloth, vertex.matter.skin, vertex.matter.hair, vertex.matter.paint};
  const float light = OpenSky(vertex.position, vertex.normal);
  const float height = vertex.position.y;  // hands and necks are alike
  // It fades to 0 towards the hand, from 1 m down to 0.9, and towards the neck, from 1.44 m up to
  // 1.515.
  const float breadth = vertex.breadth * (vertex.limb == Limb::Arm     ? Smooth(0.9f, 1, height)
                                          : vertex.limb == Limb::Trunk ? Smooth(1.515f, 1.44f, height)
                                                                       : 1);
  made.color = {vertex.color.r * light, vertex.color.g * light, vertex.color.b * light, breadth};
  Pull pull(vertex.position);
  switch (vertex.limb) {
    case Limb::Trunk: pull.Trunk(); break;
    case Limb::Arm: pull.Arm(); break;
    case Limb::Leg: pull.Leg(); break;
    case Limb::Head: pull.Head(); break;
    case Limb::Hand: pull.Hand(); break;
  }
  pull.Give(made);
  part.vertices.push_back(made);
  return int32_t(part.vertices.size()) - 1;
}

void SkinBuilder::SmoothNormals(int lines, int rows) {
  // The grid must be the last thing added, line after line, with its last line at the same place
  // as its first.
  const size_t first = part.vertices.size() - size_t(lines * rows);
  const auto vertex = [&](int line, int row) -> FigurePart::Vertex& {
    // Lines wrap around without counting the doubled one: of 9 lines, -1 becomes 7 and 9 becomes
    // 1. Both lines of the seam thus get the same normal.
    return part.vertices[first + size_t((line + lines - 1) % (lines - 1) * rows + std::clamp(row, 0, rows - 1))];
  };
  for (int line = 0; line < lines; ++line)
    for (int row = 0; row < rows; ++row) {
      const Vector3 across = vertex(line + 1, row).position - vertex(line - 1, row).position;
      const Vector3 up = vertex(line, row + 1).position - vertex(line, row - 1).position;
      const Vector3 normal = Cross(across, up);
      // The top row, where hair meets in one point, has no direction across, so it keeps the
      // normal it was added with.
      if (row + 1 < rows && normal.SquaredLength() > 1e-12f)
        part.vertices[first + size_t(line * rows + row)].normal = normal.Normalized();
    }
}

void SkinBuilder::Add(const Cover& cover) {
  const int rings = Count(cover.rings, 2), segments = Count(cover.segments, 4);
  for (int ring = 0; ring <= rings; ++ring) {
    const float along = float(ring) / float(rings);
    const Vector3 centre = Along(cover.line, along);
    for (int i = 0; i <= segments; ++i) {
      const float around = float(i) / float(segments);
      const float angle = base::Lerp(cover.fromAngle, cover.toAngle, around) * base::DegreesToRadians;
      const Vector3 out = cover.axis * std::cos(angle) + cover.otherAxis * std::sin(angle);
      const float own = Reach(cover.own, centre, out, cover.maxRadius);
      // The cover follows the joined field, but at most `blend` beyond its own shape, or it would
      // run on into the neighbour. The normal still comes from the joined field, so the shading
      // passes smoothly from one to the other.
      const float radius = std::min(Reach(cover.field, centre, out, cover.maxRadius), own + cover.blend);
      const Vector3 at = centre + out * radius;
      const int32_t vertex = Add({.position = at,
                                  .normal = Normal(cover.field, at),
                                  .matter = cover.matter,
                                  .uv = cover.uv ? cover.uv(around, along) : Vector2(),
                                  .limb = cover.limb,
                                  .breadth = cover.breadth});
      if (ring == rings || i == segments) continue;
      const int32_t above = vertex + segments + 1;
      Triangle(vertex, above, vertex + 1);
      Triangle(vertex + 1, above, above + 1);
    }
  }
}

}  // namespace figures
