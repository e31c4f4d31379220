/*
 * Reads tables in which unindented lines name pictures or a shape and the indented lines below
 * them hold their drawing. Read gathers both until the next unindented line shows that the drawing
 * is over; Finish then stores it as a shape, or as one recipe for each picture and each member of
 * its family. Results of several files add up in the same public members, where a shape or colour
 * replaces an earlier one of its name. The numbers of the countries must be known from the start,
 * since families are spelled out while reading.
 */
#include "assets/drawing/PictureTables.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "base/Exception.h"
#include "base/Text.h"

namespace drawing {
namespace {

std::vector<std::string> Words(std::string_view text) { return base::Split(base::Trim(text), " ", false); }

Size ReadSize(const std::string& word) {
  Size size;
  // Takes up whatever follows the height: 64x32 fills two values and passes, 64x32p fills three
  // and is refused.
  char end = 0;
  if (std::sscanf(word.c_str(), "%dx%d%c", &size.width, &size.height, &end) != 2 || size.width < 1 || size.height < 1)
    throw base::FormatException("\"" + word + "\" is no size like 64x32");
  return size;
}

bool IsNumber(const std::string& word) { return !word.empty() && word.find_first_not_of("-.0123456789") == word.npos; }

// One number for all sides, or the four from the top clockwise. Moves past them.
Borders ReadBorders(const std::vector<std::string>& words, size_t& at) {
  // On entry the position is that of the keyword, and afterwards that of the last number, so that
  // the caller's loop goes on with the next keyword. In "slices 20 core 0 4 8 4" it first stops at
  // 20, as core is no number.
  std::vector<float> numbers;
  while (at + 1 < words.size() && IsNumber(words[at + 1])) numbers.push_back(std::stof(words[++at]));
  if (numbers.size() == 1) return {numbers[0], numbers[0], numbers[0], numbers[0]};
  if (numbers.size() == 4) return {numbers[0], numbers[1], numbers[2], numbers[3]};
  throw base::FormatException("Borders are one number, or four: top, right, bottom, left");
}

// Behind the ending of the picture's name, which may hold blanks.
size_t EndOfPath(const std::string& line) {
  // The blank belongs to what is searched for but not to the result's path: for "Cup Final.png
  // 64x64" the ending is found at 9, and 9 + 5 - 1 = 13 is the length of the path.
  for (const std::string ending : {".png ", ".jpg "})
    if (const size_t at = line.find(ending); at != line.npos) return at + ending.size() - 1;
  throw base::FormatException("Neither a colour, a shape nor a picture: " + line);
}

}  // namespace

// Opposite borders may meet but not overlap. They are measured in the picture's own pixels, not in
// those of its view.
void CheckSlices(const Recipe& picture) {
  const Borders& slices = picture.slices;
  if (slices.left + slices.right > float(picture.size.width) || slices.top + slices.bottom > float(picture.size.height))
    throw base::FormatException("The borders are larger than the picture");
}

// What stands before a drawing: one shape, or the pictures that show it.
struct PictureTables::Header {
  std::string table;
  std::string shapeName;
  Shape shape;
  std::vector<Recipe> pictures;

  bool IsEmpty() const { return shapeName.empty() && pictures.empty(); }
  void ReadShape(const std::string& line);
  void ReadPicture(const std::string& line, std::string place);
};

// shape NAME 64x64 attribute=default ...
void PictureTables::Header::ReadShape(const std::string& line) {
  const auto words = Words(line);
  // A shape can't share its drawing with a header above it, so anything that still waits for one
  // is an error.
  if (!IsEmpty()) throw base::FormatException("Nothing is drawn above");
  if (words.size() < 3) throw base::FormatException("A shape has a name and a size");
  shapeName = words[1];
  shape.size = ReadSize(words[2]);
  for (size_t i = 3; i < words.size(); ++i) {
    const size_t equal = words[i].find('=');
    if (equal == std::string::npos) throw base::FormatException(words[i] + " has no default");
    // Only the first equals sign divides, so a default may hold others. It can't hold blanks, as
    // these have already split the line.
    shape.attributes[words[i].substr(0, equal)] = words[i].substr(equal + 1);
  }
}

// PATH.png 64x64 view 128x128 slices 20 core 0 4 8 4 hollow alone also TABLE
void PictureTables::Header::ReadPicture(const std::string& line, std::string place) {
  const size_t end = EndOfPath(line);
  const auto words = Words(line.substr(end));
  if (words.empty()) throw base::FormatException("A picture has a size");
  Recipe picture{.path = line.substr(0, end), .table = table, .place = std::move(place), .size = ReadSize(words[0])};
  // Pictures above one drawing share its space unless they say otherwise: below a first one of
  // 64x64 with view 128x128, a second of 32x32 is drawn in 128x128 as well.
  picture.view = pictures.empty() ? picture.size : pictures[0].view;
  for (size_t i = 1; i < words.size(); ++i) {
    // Here and at "also" the value must follow; as the last word, the keyword ends up at the error
    // below.
    if (words[i] == "view" && i + 1 < words.size())
      picture.view = ReadSize(words[++i]);
    else if (words[i] == "slices")
      picture.slices = ReadBorders(words, i);
    else if (words[i] == "core")
      picture.core = ReadBorders(words, i);
    else if (words[i] == "also" && i + 1 < words.size())
      picture.alsoIn = words[++i];
    else if (words[i] == "hollow")
      picture.isHollow = true;
    else if (words[i] == "alone")
      picture.isAlone = true;
    else
      throw base::FormatException("Pictures have no \"" + words[i] + "\"");
  }
  CheckSlices(picture);
  pictures.push_back(std::move(picture));
}

void PictureTables::Read(const std::string& file) {
  std::ifstream stream(file);
  if (!stream) throw base::IOException("Can't read " + file);
  // Without a slash rfind gives npos, and adding 1 wraps that to 0, the start of the name.
  // Pictures/Players.table gives the table Players.
  const size_t slash = file.rfind('/') + 1;
  Header header{.table = file.substr(slash, file.rfind('.') - slash)};
  std::string drawing, line, place;
  int number = 0;
  try {
    while (std::getline(stream, line)) {
      // Set before anything can fail, since the handler below puts it before the message. It also
      // goes into each recipe.
      place = file + ":" + std::to_string(++number);
      // Such lines don't end a drawing, so they may stand in the middle of one. Only a # in the
      // first column counts.
      if (line.empty() || line[0] == '#') continue;
      if (line[0] == ' ') {
        if (header.IsEmpty()) throw base::FormatException("A drawing of what?");
        drawing += std::string(base::Trim(line)) + "\n";
        continue;
      }
      // While no drawing has begun, further unindented lines add to the same header; that is how
      // several pictures share a drawing. The first one after a drawing starts anew and keeps just
      // the table's name.
      if (!drawing.empty()) {
        Finish(header, drawing);
        header = {.table = header.table};
        drawing.clear();
      }
      if (line[0] == '$')
        ReadColours(line);
      else if (line.starts_with("shape "))
        header.ReadShape(line);
      else
        header.ReadPicture(line, place);
    }
    // No unindented line follows the last drawing, so it is finished here, inside the try, to have
    // its errors placed too.
    Finish(header, drawing);
  } catch (const base::Exception& error) {
    throw base::FormatException(place + ": error: " + error.Message());
  }
}

// $sky #30ccff $sun #fdff38
void PictureTables::ReadColours(const std::string& line) {
  const auto words = Words(line);
  for (size_t i = 0; i < words.size(); i += 2) {
    if (words[i][0] != '$' || i + 1 == words.size())
      throw base::FormatException("Colours are pairs of $name and value");
    // Names are stored in small letters, so a lookup has to use these: $Sky is found as sky.
    colours[base::ToLower(words[i].substr(1))] = words[i + 1];
  }
}

void PictureTables::Finish(const Header& header, const std::string& drawing) {
  // Nothing waits for a drawing in a file that is empty or holds only colours.
  if (header.IsEmpty()) return;
  if (drawing.empty()) throw base::FormatException("Nothing is drawn above");
  if (!header.shapeName.empty()) {
    Shape shape = header.shape;
    shape.drawing = drawing;
    shapes[header.shapeName] = std::move(shape);
  }
  for (const Recipe& picture : header.pictures) {
    const size_t open = picture.path.find('{'), close = picture.path.find('}');
    const bool isFamily = open != std::string::npos && close != std::string::npos;
    // A picture without braces is treated as a family whose one member has an empty name, so that
    // the same loop serves both.
    const auto members = isFamily ? Alternatives(picture.path.substr(open + 1, close - open - 1))
                                  : std::vector<std::string>{std::string()};
    for (const std::string& name : members) {
      Recipe member = picture;
      // Shirts/{1..3}.png becomes Shirts/1.png, Shirts/2.png and Shirts/3.png, and {} in each
      // drawing becomes the same number.
      if (isFamily) member.path.replace(open, close - open + 1, name);
      member.drawing = base::Replace(drawing, "{}", name);
      recipes.push_back(std::move(member));
    }
  }
}

// "country", "1..48" or "Cup|League".
std::vector<std::string> PictureTables::Alternatives(const std::string& family) const {
  if (family == "country") return countries;
  int first = 0, last = 0;
  // Two numbers mean a range with both ends included; one that runs backwards has no members. Text
  // such as Cup|League yields no number and is split instead.
  if (std::sscanf(family.c_str(), "%d..%d", &first, &last) != 2) return base::Split(family, "|");
  std::vector<std::string> numbers;
  for (int number = first; number <= last; ++number) numbers.push_back(std::to_string(number));
  return numbers;
}

}  // namespace drawing
