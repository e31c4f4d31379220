#pragma once

#include "assets/figures/Shapes.h"
#include "football/views/FigureFile.h"

namespace figures {

using football::FigurePart;

// What a vertex is made of: kit, skin, hair, or paint of its own colour. They add up to one.
struct Matter {
  float cloth = 0, skin = 0, hair = 0, paint = 0;
};
constexpr Matter Cloth = {.cloth = 1}, Skin = {.skin = 1}, Hair = {.hair = 1}, Paint = {.paint = 1};

// Which bones may move a vertex.
enum class Limb { Trunk, Arm, Leg, Head, Hand };

// Lays surfaces over fields and hangs them on the skeleton. Meshes differ by how fine they are: 1 for a figure that is
// near, less for one far away.
class SkinBuilder {
 public:
  SkinBuilder(float fineness, Field everything) : fineness(fineness), everything(std::move(everything)) {}

  // A skin over a field, in rings around a line. `around` counts from 0 to 1 between the two angles, in degrees from
  // the first axis to the second; `along` from the first point of the line to the last.
  struct Cover {
    const Field& field;
    const Field& own;  // without what the surface only blends into
    std::vector<Vector3> line;
    Vector3 axis = base::Forward;
    Vector3 otherAxis = base::Right;
    float fromAngle = -180, toAngle = 180;
    int rings = 8, segments = 16;
    float blend = 0.012f;  // how far it may follow the joined field beyond its own
    float maxRadius = 0.35f;
    Limb limb = Limb::Trunk;
    Matter matter = Cloth;
    std::function<Vector2(float around, float along)> uv = nullptr;
    float breadth = 1;  // how much a stout man has more of it
  };
  void Add(const Cover& cover);

  struct Vertex {
    Vector3 position;
    Vector3 normal;
    Matter matter;
    Vector2 uv = {};
    Vector2 face = {};  // on the picture of the face
    base::Color color = {1, 1, 1, 1};
    Limb limb = Limb::Trunk;
    float breadth = 0;
  };
  int32_t Add(const Vertex& vertex);
  void Triangle(int32_t a, int32_t b, int32_t c) { part.triangles.insert(part.triangles.end(), {a, b, c}); }
  // Normals of the grid that was added last, whose shape no field describes: closed lines of `rows` vertices each.
  void SmoothNormals(int lines, int rows);
  int Count(int number, int least = 3) const { return std::max(least, int(std::lround(float(number) * fineness))); }
  bool IsFine() const { return fineness > 0.5f; }

  FigurePart part;

 private:
  float OpenSky(Vector3 at, Vector3 normal) const;

  float fineness;
  Field everything;  // what takes light from others
};

}  // namespace figures
