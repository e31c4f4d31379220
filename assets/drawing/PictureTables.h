#pragma once

#include <map>
#include <string>
#include <vector>

namespace drawing {

struct Size {
  int width = 0;
  int height = 0;
};

// Distances from the four edges, in pixels.
struct Borders {
  float top = 0, right = 0, bottom = 0, left = 0;
  bool operator==(const Borders&) const = default;
};

// One picture of the game.
struct Recipe {
  std::string path;  // by which the game asks for it
  std::string table;
  std::string alsoIn;  // another table, in whose atlas it lies as well
  std::string place;   // where it stands, for errors
  Size size;
  Size view;       // the space in which it is drawn, which fills the picture
  Borders slices;  // that keep their size when the picture is stretched
  Borders core;    // what lies around the part that fills a control, such as a shadow
  bool isHollow = false;
  bool isAlone = false;  // kept out of the table's atlas
  std::string drawing;   // elements of SVG, and shapes
};

// A drawing that others use as an element of its name, with attributes of its own.
struct Shape {
  Size size;
  std::map<std::string, std::string> attributes;  // with their defaults
  std::string drawing;
};

// The tables of pictures, as assets/Pictures/README.md describes them. Errors name file and line.
class PictureTables {
 public:
  // `countries` are the numbers that {country} stands for.
  explicit PictureTables(std::vector<std::string> countries) : countries(std::move(countries)) {}

  void Read(const std::string& file);

  std::vector<Recipe> recipes;
  std::map<std::string, Shape> shapes;
  std::map<std::string, std::string> colours;  // by their names in small letters

 private:
  struct Header;
  void ReadColours(const std::string& line);
  void Finish(const Header& header, const std::string& drawing);
  std::vector<std::string> Alternatives(const std::string& family) const;

  std::vector<std::string> countries;
};

}  // namespace drawing
