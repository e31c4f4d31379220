/*
 * Turns the lines and curves of a FreeType outline into short straight edges, measured in pixels.
 * FreeType calls static functions, which find the cutter through the user pointer, and each adds
 * edges from the pen to its end point. A contour is closed when the next one begins, and the last
 * one after the walk.
 */
#include "platform/text/GlyphEdges.h"

#include <ft2build.h>
#include FT_OUTLINE_H

namespace platform {
namespace {

class EdgeCutter {
 public:
  static std::vector<Edge> Cut(FT_Outline& outline) {
    constexpr FT_Outline_Funcs Calls = {.move_to = MoveTo, .line_to = LineTo, .conic_to = ConicTo, .cubic_to = CubicTo};
    EdgeCutter cutter;
    FT_Outline_Decompose(&outline, &Calls, &cutter);
    cutter.Close();
    return std::move(cutter.edges);
  }

 private:
  static constexpr float Longest = 4;  // pixels

  static base::Vector2 Point(const FT_Vector* from) { return {float(from->x) / 64, float(from->y) / 64}; }
  static EdgeCutter& Of(void* user) { return *static_cast<EdgeCutter*>(user); }

  static int MoveTo(const FT_Vector* to, void* user) {
    Of(user).Close();
    Of(user).start = Of(user).pen = Point(to);
    return 0;
  }
  static int LineTo(const FT_Vector* to, void* user) {
    const base::Vector2 from = Of(user).pen, end = Point(to);
    // The start is a copy, because Add moves the pen while the curve is still being followed.
    Of(user).Follow((end - from).Length(), [&](float t) { return from + (end - from) * t; });
    return 0;
  }
  static int ConicTo(const FT_Vector* control, const FT_Vector* to, void* user) {
    const base::Vector2 a = Of(user).pen, b = Point(control), c = Point(to);
    // The way over the control points is never shorter than the curve, so the number of edges errs
    // upwards.
    Of(user).Follow((b - a).Length() + (c - b).Length(),
                    [&](float t) { return a * ((1 - t) * (1 - t)) + b * (2 * t * (1 - t)) + c * (t * t); });
    return 0;
  }
  static int CubicTo(const FT_Vector* first, const FT_Vector* second, const FT_Vector* to, void* user) {
    const base::Vector2 a = Of(user).pen, b = Point(first), c = Point(second), d = Point(to);
    Of(user).Follow((b - a).Length() + (c - b).Length() + (d - c).Length(), [&](float t) {
      const float s = 1 - t;
      return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
    });
    return 0;
  }

  template <class Curve>
  void Follow(float length, Curve curve) {
    // A length of 10 gives 1 + 2 = 3 edges, and a length of 0 still gives one. The last step is
    // exactly t = 1, so the pen ends on the curve's end point.
    const int count = 1 + int(length / Longest);
    for (int i = 1; i <= count; ++i) Add(curve(float(i) / float(count)));
  }
  void Add(base::Vector2 to) {
    edges.push_back({pen, to});
    pen = to;
  }
  void Close() {
    // Adds nothing if the outline has already come back to its start.
    if (!(pen == start)) Add(start);
  }

  std::vector<Edge> edges;
  base::Vector2 start, pen;
};

}  // namespace

std::vector<Edge> EdgesOf(FT_Outline& outline) { return EdgeCutter::Cut(outline); }

}  // namespace platform
