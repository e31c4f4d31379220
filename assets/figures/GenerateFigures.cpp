// Makes the figures of footballers that a match shows, and proves them.
//
//   generate_figures FILE
//
// The file has these parts: "Body" and a "Hair ..." for each style, of which a figure near the camera is put together;
// "Far" and "Far hair ...", the same of few triangles; and "Shadow", one of still fewer that only has an outline.

#include <cstdio>
#include <fstream>
#include <map>

#include "assets/figures/Body.h"
#include "base/Exception.h"

namespace {

using namespace figures;

// The builder gets WholeBody for its light, so a part built alone, such as hair, is still dimmed
// by the rest of him.
FigurePart Build(std::string name, float fineness, const std::function<void(SkinBuilder&)>& add) {
  SkinBuilder skin(fineness, WholeBody);
  add(skin);
  skin.part.name = std::move(name);
  return std::move(skin.part);
}

void Demand(bool holds, const FigurePart& part, const std::string& what) {
  if (!holds) throw base::Exception("Figure part " + part.name + ": " + what);
}

void Check(const FigurePart& part, size_t fewest, size_t most) {
  const size_t triangles = part.triangles.size() / 3;
  Demand(triangles >= fewest && triangles <= most, part, std::to_string(triangles) + " triangles");
  float left = 0, right = 0;
  for (const FigurePart::Vertex& vertex : part.vertices) {
    const auto [x, y, z] = vertex.position;
    // Metres, with the feet at 0. The Afro comes closest to the upper bound: its crown is at about
    // 1.805 + 0.064, which SkinBuilder::Add lifts with the enlarged head to 1.57 + 0.299 * 1.06 =
    // 1.887.
    Demand(std::abs(x) < 0.3f && y > -0.001f && y < 1.89f && std::abs(z) < 0.25f, part, "a vertex is far off");
    Demand(std::abs(vertex.normal.Length() - 1) < 0.01f, part, "a normal has no length");
    const auto& [a, b, c, d] = vertex.weights;
    Demand(std::abs(a + b + c + d - 1) < 0.001f && std::min({a, b, c, d}) >= 0, part, "weights don't add up");
    const base::Vector4 matter = vertex.matter;
    Demand(std::abs(matter.x + matter.y + matter.z + matter.w - 1) < 0.001f, part, "matter doesn't add up");
    Demand(vertex.uv.x >= 0 && vertex.uv.x <= 1 && vertex.uv.y >= 0 && vertex.uv.y <= 1, part, "it leaves the kit");
    left = std::min(left, x);
    right = std::max(right, x);
  }
  // Only the widest points of both sides are compared: -0.081 and 0.083 pass with 0.002, but 5 mm
  // more on one side fails. Both start at 0, so a part that lies wholly on one side fails too.
  Demand(std::abs(left + right) < 0.004f, part, "its sides differ");
}

int Run(const char* file) {
  std::vector<FigurePart> parts;
  parts.push_back(Build("Body", 0.78f, [](SkinBuilder& skin) {
    AddBody(skin);
    AddHead(skin);
  }));
  Check(parts.back(), 5000, 7200);
  // Each style before Count is built twice, near and far, so a new one in the enum needs its name
  // in NameOf and its case in Thickness before this runs.
  for (int style = 0; style < int(HairStyle::Count); ++style) {
    const auto hair = HairStyle(style);
    parts.push_back(Build("Hair " + NameOf(hair), 0.8f, [&](SkinBuilder& skin) { AddHair(skin, hair); }));
    Check(parts.back(), 300, 1400);
    parts.push_back(Build("Far hair " + NameOf(hair), 0.3f, [&](SkinBuilder& skin) { AddHair(skin, hair); }));
    Check(parts.back(), 80, 250);
  }
  const auto bald = [](SkinBuilder& skin) {
    AddBody(skin);
    AddHead(skin);
  };
  parts.push_back(Build("Far", 0.36f, bald));
  Check(parts.back(), 500, 1300);
  parts.push_back(Build("Shadow", 0.25f, bald));
  Check(parts.back(), 200, 900);

  for (const FigurePart& part : parts)
    std::printf("%-14s %5zu triangles\n", part.name.c_str(), part.triangles.size() / 3);
  // This comes after the last Check, so a part that fails leaves an older file as it was.
  const std::vector<std::byte> bytes = football::WriteFigures(parts);
  std::ofstream out(file, std::ios::binary);
  out.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
  // Buffered bytes may fail only when they are written out, so the flush has to precede the look
  // at the state. A file that didn't open shows there as well.
  out.flush();
  if (!out) throw base::Exception(std::string("Can't write ") + file);
  return 0;
}

}  // namespace

int main(int count, char** arguments) try {
  // The comma drops what fputs gives and returns 2, which tells wrong usage from the 1 of a
  // failure.
  if (count != 2) return std::fputs("generate_figures FILE\n", stderr), 2;
  return Run(arguments[1]);
} catch (...) {
  std::fprintf(stderr, "%s\n", base::Exception::Current().Text().c_str());
  return 1;
}
