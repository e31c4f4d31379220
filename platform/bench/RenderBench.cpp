/*
 * Measures text layout and drawing. One benchmark measures and lays a thousand labels; the other
 * fills 40 meshes and draws them, on two kinds of device. Textures, materials and the lists of
 * drawings are made before the timed loops, so that only the work of a frame counts.
 */
#include <benchmark/benchmark.h>

#include "platform/render/Graphics.h"
#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/render/Texture.h"
#include "platform/text/TextLayout.h"

namespace platform {
namespace {

// 1,000 different short labels, as a page of names and numbers has them.
std::vector<std::string> Labels() {
  // Letters with accents and Cyrillic ones, so that more than ASCII is laid out.
  constexpr const char* Words[] = {"Fenerbahçe", "Црвена звезда", "Kupa",   "Livello",
                                   "Играч",      "Şampiyon",      "Points", "Più"};
  std::vector<std::string> labels;
  // The words repeat after eight labels, but the number keeps each label different: 9 takes the
  // second word again.
  for (int i = 0; i < 1000; ++i) labels.push_back(Words[i % 8] + (" " + std::to_string(i)));
  return labels;
}

void MeasuresAndSetsAThousandLabels(benchmark::State& state) {
  const std::vector<std::string> labels = Labels();
  TextLayout layout;
  const TextSettings settings = {.size = 36, .wordWrapping = true, .width = 400, .height = 60};
  // Without this round the first timed one would bear a cost that the others don't have.
  for (const std::string& label : labels) layout.Lay(label, settings);  // draws the glyphs
  for (auto _ : state) {
    for (const std::string& label : labels) {
      // Both calls are timed together, for every label.
      benchmark::DoNotOptimize(layout.PreferredSize(label, settings, settings.width));
      benchmark::DoNotOptimize(layout.Lay(label, settings).meshes.data());
    }
  }
}
BENCHMARK(MeasuresAndSetsAThousandLabels)->Unit(benchmark::kMillisecond);

// 2,000 textured squares in 40 meshes that all change in every frame.
void DrawsTwoThousandSquares(benchmark::State& state, Graphics::Device device) {
  constexpr int Meshes = 40, SquaresEach = 50;
  Graphics graphics(device, 1080, 1920);
  const auto texture =
      std::make_shared<Texture>(Picture{.width = 2, .height = 2, .pixels = std::vector<uint8_t>(16, 255)});
  std::vector<base::Vector3> vertices;
  std::vector<base::Vector2> uvs;
  std::vector<int32_t> triangles;
  for (int i = 0; i < SquaresEach; ++i) {
    // Squares of 16 units stand 20 apart, so the last one ends at 49 * 20 + 16 = 996, within the
    // width of 1080.
    const auto x = float(i * 20), first = float(4 * i);
    vertices.insert(vertices.end(), {{x, 0, 0}, {x + 16, 0, 0}, {x, -16, 0}, {x + 16, -16, 0}});
    uvs.insert(uvs.end(), {{0, 1}, {1, 1}, {0, 0}, {1, 0}});
    // Two triangles that share the edge between corners 1 and 2. Each square has four vertices of
    // its own, so the one with i = 3 counts from vertex 12.
    for (const int corner : {1, 2, 0, 1, 3, 2}) triangles.push_back(int32_t(first) + corner);
  }
  const std::vector<base::Color> colors(vertices.size());

  // Made at full size at once: the drawings point to its elements, which would move if it grew.
  std::vector<Mesh> meshes(Meshes);
  std::vector<Drawing> drawings;
  // Held by pointers, so that the materials stay where they are while this list grows.
  std::vector<std::unique_ptr<Material>> materials;
  for (int i = 0; i < Meshes; ++i) {
    materials.push_back(std::make_unique<Material>(Shader::Find("Shaders/GUIMain.shader")));
    materials.back()->SetMainTexture(texture);
    // Each mesh is a row 40 units below the one before; the last begins at -1560, still inside the
    // view.
    drawings.push_back({.mesh = &meshes[size_t(i)],
                        .material = materials.back().get(),
                        .localToWorld = base::Matrix4::Transform({0, float(-40 * i), 0}, {}),
                        .sortingOrder = i});
  }
  // The view spans as many units as it has pixels, 1080 by 1920, with y running from 0 at the top
  // down to -1920.
  const View view = {.projection = base::Matrix4::Orthographic(0, 1080, -1920, 0, -1, 1), .pixels = {0, 0, 1080, 1920}};
  for (auto _ : state) {
    graphics.BeginFrame();
    // The contents are the same each time but are set anew, so that the cost of filling the meshes
    // is part of every frame.
    for (Mesh& mesh : meshes) {
      mesh.SetVertices(vertices);
      mesh.SetUvs(0, uvs);
      mesh.SetColors(colors);
      mesh.SetTriangles(triangles);
    }
    graphics.Draw(view, drawings);
  }
}
// Both run the same frames, so what differs between the two results is due to the device.
BENCHMARK_CAPTURE(DrawsTwoThousandSquares, recording, Graphics::Device::Recording)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(DrawsTwoThousandSquares, softwareRenderer, Graphics::Device::OffScreen)
    ->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace platform
