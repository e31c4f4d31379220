#include "assets/drawing/Flags.h"

#include <cmath>
#include <fstream>

#include "base/Exception.h"
#include "base/Text.h"

namespace drawing {
namespace {

constexpr float Width = 60, Height = 40;

std::string Number(float value) { return base::ToFixed(value, 2); }

std::string Place(float x, float y) { return Number(x) + " " + Number(y) + " "; }

// One word after another of a step such as "disc 30 20 12 bc002d".
class Step {
 public:
  explicit Step(const std::string& text) : words(base::Split(base::Trim(text), " ", false)) {}

  bool IsDone() const { return at >= words.size(); }
  std::string Word() {
    if (IsDone()) throw base::FormatException("A step lacks a value: " + base::Join(words, " "));
    return words[at++];
  }
  float Value() { return std::stof(Word()); }
  std::string Colour() { return "#" + Word(); }
  std::string Rest() {
    std::string rest;
    while (!IsDone()) rest += Word() + " ";
    return rest;
  }

 private:
  std::vector<std::string> words;
  size_t at = 0;
};

std::string Path(const std::string& shape, const std::string& colour) {
  return "<path d=\"" + shape + "\" fill=\"" + colour + "\"/>";
}

std::string Box(float x, float y, float width, float height, const std::string& colour) {
  return Path("M" + Place(x, y) + "h" + Number(width) + "v" + Number(height) + "h" + Number(-width) + "z", colour);
}

std::string Star(float x, float y, float radius, const std::string& colour, int points = 5, float inner = 0.382f,
                 float turn = 0) {
  std::string shape;
  for (int i = 0; i < points * 2; ++i) {
    const float angle = (float(i) / float(points) - 0.5f + turn / 180) * 3.14159265f;
    const float distance = i % 2 == 0 ? radius : radius * inner;
    shape += (i == 0 ? "M" : "L") + Place(x + std::cos(angle) * distance, y + std::sin(angle) * distance);
  }
  return Path(shape + "z", colour);
}

// Stripes whose widths are equal, or follow behind an asterisk: "fff*2".
std::string Stripes(Step& step, bool areRows) {
  std::vector<std::pair<std::string, float>> stripes;
  float sum = 0;
  while (!step.IsDone()) {
    const auto parts = base::Split(step.Colour(), "*");
    stripes.emplace_back(parts[0], parts.size() > 1 ? std::stof(parts[1]) : 1);
    sum += stripes.back().second;
  }
  std::string drawing;
  float at = 0;
  for (const auto& [colour, share] : stripes) {
    // Each reaches to the far edge, so that no gap shines through between two.
    drawing += areRows ? Box(0, at, Width, Height - at, colour) : Box(at, 0, Width - at, Height, colour);
    at += share / sum * (areRows ? Height : Width);
  }
  return drawing;
}

// With its opening to the right, unless it is turned.
std::string Crescent(Step& step) {
  const float x = step.Value(), y = step.Value(), radius = step.Value();
  const std::string colour = step.Colour();
  const float turn = step.IsDone() ? 0 : step.Value();
  const float inner = radius * 0.8f, edge = radius * 0.845f, rise = radius * 0.535f;
  const std::string shape = "M" + Place(edge, -rise) + "A" + Place(radius, radius) + "0 1 0 " + Place(edge, rise) +
                            "A" + Place(inner, inner) + "0 1 1 " + Place(edge, -rise) + "z";
  return "<g transform=\"translate(" + Place(x, y) + ") rotate(" + Number(turn) + ")\">" + Path(shape, colour) + "</g>";
}

std::string Cross(Step& step) {
  const float x = step.Value(), y = step.Value(), thickness = step.Value();
  const std::string colour = step.Colour();
  return Box(x - thickness / 2, 0, thickness, Height, colour) + Box(0, y - thickness / 2, Width, thickness, colour);
}

std::string Line(Step& step) {
  const std::string x1 = step.Word(), y1 = step.Word(), x2 = step.Word(), y2 = step.Word(), thickness = step.Word();
  return "<path d=\"M" + x1 + " " + y1 + "L" + x2 + " " + y2 + "\" stroke=\"" + step.Colour() + "\" stroke-width=\"" +
         thickness + "\"/>";
}

std::string Union(float x, float y, float width, float height) {
  return "<svg x=\"" + Number(x) + "\" y=\"" + Number(y) + "\" width=\"" + Number(width) + "\" height=\"" +
         Number(height) +
         "\" viewBox=\"0 0 60 40\" preserveAspectRatio=\"none\"><path d=\"M0 0H60V40H0z\" fill=\"#012169\"/>"
         "<path d=\"M0 0L60 40M60 0L0 40\" stroke=\"#fff\" stroke-width=\"8\"/>"
         "<path d=\"M0 1.6L30 21.6M60 38.4L30 18.4M30 18.4L57.6 0M30 21.6L2.4 40\" stroke=\"#c8102e\" "
         "stroke-width=\"2.8\"/><path d=\"M30 0V40M0 20H60\" stroke=\"#fff\" stroke-width=\"13\"/>"
         "<path d=\"M30 0V40M0 20H60\" stroke=\"#c8102e\" stroke-width=\"7.6\"/></svg>";
}

// Values are read one after the other: the order in which arguments are evaluated is open.
std::string DrawStep(const std::string& text) {
  Step step(text);
  const std::string what = step.Word();
  if (what == "rows" || what == "columns") return Stripes(step, what == "rows");
  if (what == "crescent") return Crescent(step);
  if (what == "cross") return Cross(step);
  if (what == "line") return Line(step);
  if (what == "triangle") {  // at the mast
    const std::string reach = step.Word();
    return Path("M0 0L" + reach + " 20L0 40z", step.Colour());
  }
  if (what == "path") {
    const std::string colour = step.Colour();
    return Path(step.Rest(), colour);
  }
  if (what == "stars") {  // of one size and colour, at several places
    const float radius = step.Value();
    const std::string colour = step.Colour();
    std::string drawing;
    while (!step.IsDone()) {
      const float x = step.Value(), y = step.Value();
      drawing += Star(x, y, radius, colour);
    }
    return drawing;
  }
  if (what == "part") {  // a shape of the tables: its name, place and width, then colours
    const std::string name = step.Word(), x = step.Word(), y = step.Word(), width = step.Word();
    std::string colours;
    for (const char* attribute : {" colour=\"", " second=\"", " third=\""})
      if (!step.IsDone()) colours += attribute + step.Colour() + "\"";
    return "<" + name + " x=\"" + x + "\" y=\"" + y + "\" width=\"" + width + "\" height=\"" + width + "\"" + colours +
           "/>";
  }

  const float x = step.Value(), y = step.Value(), size = step.Value();
  if (what == "disc") {
    const std::string colour = step.Colour();
    return "<circle cx=\"" + Number(x) + "\" cy=\"" + Number(y) + "\" r=\"" + Number(size) + "\" fill=\"" + colour +
           "\"/>";
  }
  if (what == "ring") {
    const std::string thickness = step.Word();
    return "<circle cx=\"" + Number(x) + "\" cy=\"" + Number(y) + "\" r=\"" + Number(size) +
           "\" fill=\"none\" stroke-width=\"" + thickness + "\" stroke=\"" + step.Colour() + "\"/>";
  }
  if (what == "star") {  // with any number of points, and turned
    const std::string colour = step.Colour();
    const int points = step.IsDone() ? 5 : int(step.Value());
    const float inner = step.IsDone() ? 0.382f : step.Value();
    return Star(x, y, size, colour, points, inner, step.IsDone() ? 0 : step.Value());
  }
  if (what == "box") {
    const float height = step.Value();
    return Box(x, y, size, height, step.Colour());
  }
  if (what == "union") return Union(x, y, size, step.Value());
  throw base::FormatException("Flags have no \"" + what + "\"");
}

}  // namespace

Flags::Flags(const std::string& file) {
  std::ifstream stream(file);
  if (!stream) throw base::IOException("Can't read " + file);
  std::string line;
  for (int number = 1; std::getline(stream, line); ++number) {
    if (line.empty() || line[0] == '#') continue;
    try {
      const size_t equal = line.find(" = ");
      if (equal == line.npos) throw base::FormatException("This is no line of the form NUMBER COUNTRY = STEPS");
      std::string& drawing = drawings[std::stoi(line)];
      if (!drawing.empty()) throw base::FormatException("This country has a flag already");
      for (const std::string& step : base::Split(line.substr(equal + 3), ";")) drawing += DrawStep(step);
    } catch (const std::exception& error) {
      throw base::FormatException(file + ":" + std::to_string(number) + ": error: " + error.what());
    }
  }
}

std::vector<std::string> Flags::Countries() const {
  std::vector<std::string> countries;
  for (const auto& [country, drawing] : drawings) countries.push_back(std::to_string(country));
  return countries;
}

Shape Flags::Draw(int country) const {
  const auto found = drawings.find(country);
  if (found == drawings.end()) throw base::FormatException("No flag of country " + std::to_string(country));
  return {.size = {int(Width), int(Height)}, .attributes = {}, .drawing = found->second};
}

}  // namespace drawing
