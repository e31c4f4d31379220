/*
 * Builds an SVG document from a recipe by replacing text, without parsing the XML as a whole.
 * Expand swaps each element that names a shape for that shape's drawing, which Find looks up and
 * Fill completes, and goes on into the result for shapes within shapes. Colour runs last, over the
 * whole document. Elements with unknown names stay as they are, but unknown attributes of table
 * shapes, unknown placeholders and unknown colours throw.
 */
#include "assets/drawing/Composer.h"

#include <cctype>
#include <charconv>

#include "assets/drawing/Players.h"
#include "base/Exception.h"
#include "base/Text.h"

namespace drawing {
namespace {

// Also the limit for honest nesting: depths 0 to 20 pass, 21 throws.
constexpr int MaxDepth = 20;

// The name that starts there, of letters, digits and the other characters given.
std::string NameAt(const std::string& text, size_t at, std::string_view others) {
  // The cast matters: isalnum must not get a negative number, which a char beyond ASCII can be.
  size_t end = at;
  while (end < text.size() && (std::isalnum(uint8_t(text[end])) || others.find(text[end]) != others.npos)) ++end;
  return text.substr(at, end - at);
}

std::map<std::string, std::string> ReadAttributes(const std::string& element) {
  std::map<std::string, std::string> attributes;
  for (size_t at = 0; (at = element.find("=\"", at)) != element.npos;) {
    // In <a x="3" the search stops at 4, the name starts at 3 after the blank, and the value lies
    // between the quotes at 5 and 7. Blanks around the equals sign or single quotes would not be
    // understood.
    const size_t start = element.find_last_of(" \n", at) + 1, end = element.find('"', at + 2);
    if (end == element.npos) throw base::FormatException("An attribute without an end: " + element);
    attributes[element.substr(start, at - start)] = element.substr(at + 2, end - at - 2);
    at = end + 1;
  }
  return attributes;
}

bool IsDrawnByCode(const std::string& name) {
  return name == "flag" || name == "player" || name == "barePlayer" || name == "wornKit";
}

// Attributes that any element of SVG has, and that so go around a shape.
bool IsOfElement(const std::string& name) {
  return name == "transform" || name == "opacity" || name == "filter" || name == "mask" || name == "clip-path";
}
bool IsPlace(const std::string& name) { return name == "x" || name == "y" || name == "width" || name == "height"; }

}  // namespace

std::string Composer::Compose(const Recipe& recipe) {
  // Counting starts anew, so the text of a recipe doesn't depend on those composed before it. The
  // caller compares fingerprints of that text to see what has to be drawn again.
  copies = 0;
  const std::string width = std::to_string(recipe.view.width), height = std::to_string(recipe.view.height);
  return Colour(
      "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" viewBox=\"0 0 " + width +
      " " + height + "\" preserveAspectRatio=\"none\">\n" + Expand(recipe.drawing, 0) + "</svg>\n");
}

std::string Composer::Expand(const std::string& drawing, int depth) {
  if (depth > MaxDepth) throw base::FormatException("A shape that shows itself");
  std::string expanded;
  size_t done = 0;
  for (size_t at = 0; (at = drawing.find('<', at)) != drawing.npos; ++at) {
    const std::string name = NameAt(drawing, at + 1, "-_");
    if (!IsDrawnByCode(name) && !tables.shapes.contains(name)) continue;
    // Such an element must close itself; the first "/>" counts, even inside a value.
    const size_t end = drawing.find("/>", at);
    if (end == drawing.npos) throw base::FormatException(name + " has no end");
    const Attributes attributes = ReadAttributes(drawing.substr(at, end - at));
    const Shape shape = Find(name, attributes);

    std::string around, place;
    for (const auto& [key, value] : attributes) {
      if (IsOfElement(key)) around += " " + key + "=\"" + value + "\"";
      if (IsPlace(key)) place += " " + key + "=\"" + value + "\"";
    }
    const std::string width = std::to_string(shape.size.width), height = std::to_string(shape.size.height);
    // The shape's own size is the default, and its viewBox in any case. A shape of 40 by 20 with
    // width 80 and height 40 is drawn twice as large; with width 80 alone the height stays 20, so
    // it keeps its scale and is centred.
    if (!attributes.contains("width")) place += " width=\"" + width + "\"";
    if (!attributes.contains("height")) place += " height=\"" + height + "\"";
    // Fill comes before the inner Expand, so that a shape can hand its attributes on to the shapes
    // inside it.
    expanded += drawing.substr(done, at - done) + "<g" + around + "><svg" + place + " viewBox=\"0 0 " + width + " " +
                height + "\" overflow=\"visible\">" + Expand(Fill(shape.drawing, shape.attributes), depth + 1) +
                "</svg></g>";
    done = end + 2;
  }
  return expanded + drawing.substr(done);
}

// With the attributes that its element gives it.
Shape Composer::Find(const std::string& name, const Attributes& attributes) const {
  const auto number = [&](const char* attribute) {
    const auto found = attributes.find(attribute);
    if (found == attributes.end()) throw base::FormatException(name + " without a " + attribute);
    int value = 0;
    const std::string& text = found->second;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text has to be a number: for "12a" the reading stops at the "a" and this throws.
    // Reading *end is fine at the end, where a string has its '\0'.
    if (error != std::errc() || *end != '\0') throw base::FormatException("\"" + text + "\" is no number");
    return value;
  };
  if (name == "flag") return flags.Draw(number("country"));
  if (name == "player") return DrawPlayer(number("number"));
  if (name == "barePlayer") return DrawBarePlayer(number("number"));
  if (name == "wornKit") return DrawKit(number("number"));

  // A copy, so that the values set below hold for this element only. The attributes in the table
  // are both the permitted names and their defaults.
  Shape shape = tables.shapes.at(name);
  for (const auto& [key, value] : attributes) {
    if (IsOfElement(key) || IsPlace(key)) continue;
    if (!shape.attributes.contains(key)) throw base::FormatException(name + " has no attribute " + key);
    shape.attributes[key] = value;
  }
  return shape;
}

// Attributes in the places of @name, and a number of this copy in that of @@.
std::string Composer::Fill(const std::string& drawing, const Attributes& attributes) {
  // One number for the whole call: an id "shade@@" and a reference to it both become, say,
  // "shade7".
  const std::string copy = std::to_string(++copies);
  std::string filled;
  for (size_t at = 0; at < drawing.size(); ++at) {
    if (drawing[at] != '@') {
      filled += drawing[at];
    } else if (drawing[at + 1] == '@') {
      filled += copy;
      ++at;
    } else {
      const std::string name = NameAt(drawing, at + 1, "");
      const auto found = attributes.find(name);
      if (found == attributes.end()) throw base::FormatException("There is no attribute " + name);
      filled += found->second;
      // Moves to the last letter of the name, and the loop steps past it. The value put in is not
      // searched for further placeholders.
      at += name.size();
    }
  }
  return filled;
}

std::string Composer::Colour(const std::string& drawing) const {
  std::string coloured;
  size_t done = 0;
  for (size_t at = 0; (at = drawing.find('$', at)) != drawing.npos;) {
    const std::string name = NameAt(drawing, at + 1, ".");
    // Looked up in lower case, so the table's keys must be lower case to be found. A full stop
    // counts as part of the name, even one that directly follows it.
    const auto colour = tables.colours.find(base::ToLower(name));
    if (colour == tables.colours.end()) throw base::FormatException("There is no colour $" + name);
    coloured += drawing.substr(done, at - done) + colour->second;
    // Goes on behind the name as written, so a colour's value can't refer to another colour.
    at = done = at + 1 + name.size();
  }
  return coloured + drawing.substr(done);
}

}  // namespace drawing
