/*
 * Turns a text file of flags into SVG drawings, kept by the number of their country. The
 * constructor does all the reading: it splits each entry at its semicolons, and DrawStep picks a
 * function by the first word of a step, which takes the remaining words in order from a shared
 * Step and returns SVG. The results are joined in the order of the file, so that later steps are
 * painted over earlier ones. A wrong entry ends the construction with an exception that names file
 * and line. Afterwards the drawings are only looked up.
 */
#include "assets/drawing/Flags.h"

#include <cmath>
#include <fstream>

#include "base/Exception.h"
#include "base/Text.h"

namespace drawing {
namespace {

constexpr float Width = 60, Height = 40;
constexpr float FivePointed = 0.382f;  // where the sides of a star with five points meet

// Two digits behind the point are enough on a flag of 60 by 40, and keep the paths short.
std::string Number(float value) { return base::ToFixed(value, 2); }

// The blank at the end lets the next number or letter of a path follow directly.
std::string Place(float x, float y) { return Number(x) + " " + Number(y) + " "; }

// One word after another of a step such as "disc 30 20 12 bc002d".
class Step {
 public:
  explicit Step(const std::string& text) : words(base::Split(base::Trim(text), " ", false)) {}

  bool IsDone() const { return at >= words.size(); }
  // Takes the next word. A step that is too short ends here, with its whole text in the message.
  std::string Word() {
    if (IsDone()) throw base::FormatException("A step lacks a value: " + base::Join(words, " "));
    return words[at++];
  }
  // Text that doesn't begin with a number makes std::stof throw, which the constructor of Flags
  // reports with the line.
  float Value() { return std::stof(Word()); }
  // Optional values go by their position: to give a star its turn, its points and inner radius
  // must be given too.
  float ValueOr(float otherwise) { return IsDone() ? otherwise : Value(); }
  // Colours stand in the file without their #, so bc002d becomes #bc002d.
  std::string Colour() { return "#" + Word(); }
  std::string Rest() {
    std::string rest;
    while (!IsDone()) rest += Word() + " ";
    return rest;
  }

 private:
  std::vector<std::string> words;
  // The next word to take. It only moves forward, so each word is read once.
  size_t at = 0;
};

std::string Path(const std::string& shape, const std::string& colour) {
  return "<path d=\"" + shape + "\" fill=\"" + colour + "\"/>";
}

// Goes right, down and back left from the upper left corner; z closes the fourth side.
std::string Box(float x, float y, float width, float height, const std::string& colour) {
  return Path("M" + Place(x, y) + "h" + Number(width) + "v" + Number(height) + "h" + Number(-width) + "z", colour);
}

// Walks around the centre through twice as many corners as there are points, outer and inner ones
// in turn. The turn is in degrees, clockwise.
std::string Star(float x, float y, float radius, const std::string& colour, int points = 5, float inner = FivePointed,
                 float turn = 0) {
  std::string shape;
  for (int i = 0; i < points * 2; ++i) {
    // Half a turn holds as many corners as the star has points. Taking off 0.5 puts the first one
    // at -90 degrees, which is up, as y grows downwards. With five points the next is an inner one
    // at (0.2 - 0.5) * 180 = -54 degrees.
    const float angle = (float(i) / float(points) - 0.5f + turn / 180) * 3.14159265f;
    const float distance = i % 2 == 0 ? radius : radius * inner;
    shape += (i == 0 ? "M" : "L") + Place(x + std::cos(angle) * distance, y + std::sin(angle) * distance);
  }
  return Path(shape + "z", colour);
}

// --- The steps of Flags.txt -----------------------------------------------------------------------------------------
// Values are read one after the other: the order in which arguments are evaluated is open.

// Stripes whose widths are equal, or follow behind an asterisk: rows fff*2 d00
std::string Stripes(Step& step, bool areRows) {
  // All stripes are gathered first, since the size of each depends on the sum of the shares.
  std::vector<std::pair<std::string, float>> stripes;
  float sum = 0;
  while (!step.IsDone()) {
    // The # stays with the first part: fff*2 gives #fff and 2, while d00 gives #d00 alone and gets
    // a share of 1.
    const auto parts = base::Split(step.Colour(), "*");
    stripes.emplace_back(parts[0], parts.size() > 1 ? std::stof(parts[1]) : 1);
    sum += stripes.back().second;
  }
  std::string drawing;
  float at = 0;
  for (const auto& [colour, share] : stripes) {
    // Each reaches to the far edge, so that no gap shines through between two.
    drawing += areRows ? Box(0, at, Width, Height - at, colour) : Box(at, 0, Width - at, Height, colour);
    // For rows fff*2 d00 the sum is 3: the white box starts at 0 and is 40 high, the red one
    // starts at 2 / 3 * 40 = 26.67 and covers the lower 13.33.
    at += share / sum * (areRows ? Height : Width);
  }
  return drawing;
}
std::string Rows(Step& step) { return Stripes(step, true); }
std::string Columns(Step& step) { return Stripes(step, false); }

// x y width height colour
std::string BoxStep(Step& step) {
  const float x = step.Value(), y = step.Value(), width = step.Value(), height = step.Value();
  return Box(x, y, width, height, step.Colour());
}

// colour, then a path of SVG
std::string PathStep(Step& step) {
  // The colour has to be taken before Rest, which uses up all words that are left.
  const std::string colour = step.Colour();
  return Path(step.Rest(), colour);
}

// At the mast: reach colour
std::string Triangle(Step& step) {
  // The reach is how far the tip, at half the height, lies from the mast. Values that go into the
  // SVG unchanged stay words; only those used in sums are turned into numbers.
  const std::string reach = step.Word();
  return Path("M0 0L" + reach + " 20L0 40z", step.Colour());
}

// Through the whole flag: x y thickness colour
std::string Cross(Step& step) {
  const float x = step.Value(), y = step.Value(), thickness = step.Value();
  const std::string colour = step.Colour();
  // x and y are the middle of the bars, so half the thickness goes to either side: with x 22 and
  // thickness 8 the upright one covers 18 to 26.
  return Box(x - thickness / 2, 0, thickness, Height, colour) + Box(0, y - thickness / 2, Width, thickness, colour);
}

// x1 y1 x2 y2 thickness colour
std::string Line(Step& step) {
  const std::string x1 = step.Word(), y1 = step.Word(), x2 = step.Word(), y2 = step.Word(), thickness = step.Word();
  return "<path d=\"M" + x1 + " " + y1 + "L" + x2 + " " + y2 + "\" stroke=\"" + step.Colour() + "\" stroke-width=\"" +
         thickness + "\"/>";
}

// The look is the attribute that gets the colour: fill for a disc, stroke for a ring.
std::string Circle(Step& step, const std::string& look) {
  const std::string x = step.Word(), y = step.Word(), radius = step.Word();
  // Only a ring has a thickness, and it stands before the colour, so it must be taken here and not
  // later.
  const std::string thickness = look == "fill" ? "" : " fill=\"none\" stroke-width=\"" + step.Word() + "\"";
  return "<circle cx=\"" + x + "\" cy=\"" + y + "\" r=\"" + radius + "\"" + thickness + " " + look + "=\"" +
         step.Colour() + "\"/>";
}
std::string Disc(Step& step) { return Circle(step, "fill"); }    // x y radius colour
std::string Ring(Step& step) { return Circle(step, "stroke"); }  // x y radius thickness colour

// With its opening to the right, unless it is turned: x y radius colour [turn]
std::string Crescent(Step& step) {
  const float x = step.Value(), y = step.Value(), radius = step.Value();
  const std::string colour = step.Colour();
  const float turn = step.ValueOr(0);
  // The tips lie on both arcs: 0.845 and 0.535 squared add up to 1, so they are one radius from
  // the centre. With radius 10 they are at 8.45 -5.35 and 8.45 5.35.
  const float inner = radius * 0.8f, edge = radius * 0.845f, rise = radius * 0.535f;
  // The outer arc runs from the upper tip round the left side to the lower one, and the inner arc
  // returns the same way round. Both take the longer way, hence the first 1 of their flags; the
  // second flag is the direction and has to differ.
  const std::string shape = "M" + Place(edge, -rise) + "A" + Place(radius, radius) + "0 1 0 " + Place(edge, rise) +
                            "A" + Place(inner, inner) + "0 1 1 " + Place(edge, -rise) + "z";
  // The shape is drawn around 0 0. SVG applies the rotation first and then the shift, so the
  // crescent turns about its own centre.
  return "<g transform=\"translate(" + Place(x, y) + ") rotate(" + Number(turn) + ")\">" + Path(shape, colour) + "</g>";
}

// x y radius colour [points] [inner radius, of 1] [turn]
std::string StarStep(Step& step) {
  const float x = step.Value(), y = step.Value(), radius = step.Value();
  const std::string colour = step.Colour();
  const float points = step.ValueOr(5), inner = step.ValueOr(FivePointed), turn = step.ValueOr(0);
  return Star(x, y, radius, colour, int(points), inner, turn);
}

// Of one size: radius colour, then places
std::string Stars(Step& step) {
  const float radius = step.Value();
  const std::string colour = step.Colour();
  std::string drawing;
  while (!step.IsDone()) {
    const float x = step.Value(), y = step.Value();
    drawing += Star(x, y, radius, colour);
  }
  return drawing;
}

// The flag of the United Kingdom: x y width height
std::string Union(Step& step) {
  // An inner svg has a space of its own of 60 by 40, which is stretched to the given size whatever
  // its proportions, and cuts off the ends of the diagonals. Its paths are layers: blue, the white
  // and red diagonals, then the white and red cross.
  const std::string x = step.Word(), y = step.Word(), width = step.Word(), height = step.Word();
  return "<svg x=\"" + x + "\" y=\"" + y + "\" width=\"" + width + "\" height=\"" + height +
         "\" viewBox=\"0 0 60 40\" preserveAspectRatio=\"none\"><path d=\"M0 0H60V40H0z\" fill=\"#012169\"/>"
         "<path d=\"M0 0L60 40M60 0L0 40\" stroke=\"#fff\" stroke-width=\"8\"/>"
         "<path d=\"M0 1.6L30 21.6M60 38.4L30 18.4M30 18.4L57.6 0M30 21.6L2.4 40\" stroke=\"#c8102e\" "
         "stroke-width=\"2.8\"/><path d=\"M30 0V40M0 20H60\" stroke=\"#fff\" stroke-width=\"13\"/>"
         "<path d=\"M30 0V40M0 20H60\" stroke=\"#c8102e\" stroke-width=\"7.6\"/></svg>";
}

// A shape of the tables: name x y width [colour] [second colour] [third colour]
std::string Part(Step& step) {
  const std::string name = step.Word(), x = step.Word(), y = step.Word(), width = step.Word();
  std::string colours;
  // An attribute whose colour isn't given is left out altogether and not written empty.
  for (const char* attribute : {" colour=\"", " second=\"", " third=\""})
    if (!step.IsDone()) colours += attribute + step.Colour() + "\"";
  // The width serves as height too, so parts are square.
  return "<" + name + " x=\"" + x + "\" y=\"" + y + "\" width=\"" + width + "\" height=\"" + width + "\"" + colours +
         "/>";
}

std::string DrawStep(const std::string& text) {
  // Built once, at the first step. A new kind of step needs a function that takes its words from
  // the Step, and an entry here.
  static const std::map<std::string, std::string (*)(Step&)> steps = {
      {"rows", Rows},   {"columns", Columns}, {"box", BoxStep}, {"path", PathStep}, {"triangle", Triangle},
      {"cross", Cross}, {"line", Line},       {"disc", Disc},   {"ring", Ring},     {"crescent", Crescent},
      {"stars", Stars}, {"star", StarStep},   {"union", Union}, {"part", Part}};
  Step step(text);
  const std::string name = step.Word();
  const auto found = steps.find(name);
  if (found == steps.end()) throw base::FormatException("Flags have no \"" + name + "\"");
  return found->second(step);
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
      // std::stoi reads the number at the start and ignores the rest of the line, so the country's
      // name is there for readers only. A new number gets an empty drawing here, and one that
      // isn't empty has been read before.
      std::string& drawing = drawings[std::stoi(line)];
      if (!drawing.empty()) throw base::FormatException("This country has a flag already");
      // The text behind the equals sign starts three characters after its blank.
      for (const std::string& step : base::Split(line.substr(equal + 3), ";")) drawing += DrawStep(step);
    } catch (const std::exception& error) {
      throw base::FormatException(file + ":" + std::to_string(number) + ": error: " + error.what());
    }
  }
}

// The map is sorted by number, so 9 comes before 10 although the results are text. The list has
// the form that PictureTables takes for {country}.
std::vector<std::string> Flags::Countries() const {
  std::vector<std::string> countries;
  for (const auto& [country, drawing] : drawings) countries.push_back(std::to_string(country));
  return countries;
}

Shape Flags::Draw(int country) const {
  const auto found = drawings.find(country);
  if (found == drawings.end()) throw base::FormatException("No flag of country " + std::to_string(country));
  // A flag has no attributes, as its colours are already written into the drawing.
  return {.size = {int(Width), int(Height)}, .attributes = {}, .drawing = found->second};
}

}  // namespace drawing
