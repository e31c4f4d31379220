#include "assets/drawing/Players.h"

#include <array>
#include <string>

namespace drawing {
namespace {

struct Skin {
  const char *light, *main, *shade, *lip;
  int hairColours;  // how many of them suit it, from the first
};
constexpr std::array Skins = {
    Skin{"#ffe6d2", "#f6c9a8", "#dc9f7c", "#c9736a", 7}, Skin{"#f9d3b0", "#e8b088", "#c6875f", "#b5655a", 6},
    Skin{"#ecbd92", "#d39767", "#ab7044", "#9d5547", 4}, Skin{"#d39d70", "#b0754a", "#85522f", "#824437", 2},
    Skin{"#a8704a", "#83502f", "#5d351d", "#6b342b", 2}, Skin{"#80523a", "#5f3823", "#402314", "#5a2b27", 1},
};

struct Hair {
  const char *main, *light;
};
constexpr std::array HairColours = {
    Hair{"#17120f", "#3d332d"}, Hair{"#2e1d14", "#5b3e2b"}, Hair{"#4f3018", "#80552f"}, Hair{"#7a4b22", "#ab7740"},
    Hair{"#d9ad5b", "#f5d995"}, Hair{"#a8431b", "#dc7434"}, Hair{"#7b7c82", "#b3b5bc"},
};

struct Cut {
  const char *front, *back;
};
constexpr std::array Cuts = {
    Cut{"short", "nothing"},  Cut{"fade", "nothing"},   Cut{"quiff", "nothing"}, Cut{"curls", "nothing"},
    Cut{"parted", "nothing"}, Cut{"buzz", "nothing"},   Cut{"swept", "bunBack"}, Cut{"bald", "nothing"},
    Cut{"swept", "longBack"}, Cut{"afro", "nothing"},   Cut{"band", "longBack"}, Cut{"braids", "locksBack"},
    Cut{"mohawk", "nothing"}, Cut{"braids", "nothing"}, Cut{"swept", "nothing"}, Cut{"fade", "nothing"},
};

struct Kit {
  const char *shirt, *second, *dark, *shorts, *pattern;
};
constexpr std::array Kits = {
    Kit{"#e0243a", "#ffffff", "#8c0f25", "#ffffff", "plain"},
    Kit{"#2a6bf2", "#ffffff", "#123a94", "#123a94", "stripes"},
    Kit{"#fdf6e3", "#1d2c55", "#1d2c55", "#1d2c55", "sash"},
    Kit{"#12a06a", "#ffffff", "#075a3b", "#ffffff", "hoops"},
    Kit{"#ffc72c", "#1a2350", "#1a2350", "#1a2350", "yoke"},
    Kit{"#7cc9f5", "#ffffff", "#1f4f86", "#ffffff", "plain"},
    Kit{"#20242f", "#e6003c", "#e6003c", "#20242f", "stripes"},
    Kit{"#8c1d40", "#6fc3ee", "#5a0f28", "#ffffff", "halves"},
    Kit{"#ff7a1a", "#20242f", "#20242f", "#20242f", "pinstripes"},
    Kit{"#6a2bd9", "#fdff38", "#3a1285", "#ffffff", "sash"},
};

constexpr std::array Beards = {"shaven", "stubble", "shaven", "fullBeard", "stubble", "goatee", "shaven", "moustache"};
constexpr std::array Mouths = {"calm", "smile", "grin", "calm", "smile"};
constexpr std::array Faces = {"oval", "square", "slim"};
constexpr std::array Eyes = {"#4a2c17", "#2f1b10", "#5b7fa6", "#5f7d4a"};

// Small numbers that follow from the player's, each of them on its own.
class Chance {
 public:
  explicit Chance(int number) : state(uint32_t(number) * 2654435761u) {}

  template <class List>
  const auto& Pick(const List& list) {
    return list[Below(uint32_t(list.size()))];
  }
  uint32_t Below(uint32_t end) {
    state = state * 1664525u + 1013904223u;
    return (state >> 16) % end;
  }

 private:
  uint32_t state;
};

std::string Element(const std::string& name, std::initializer_list<std::pair<const char*, const char*>> attributes) {
  std::string element = "<" + name;
  for (const auto& [key, value] : attributes) element += std::string(" ") + key + "=\"" + value + "\"";
  return element + "/>";
}

}  // namespace

Shape DrawPlayer(int number) {
  Chance chance(number);
  // Neighbours in a squad differ in what one sees first.
  const Skin& skin = Skins[size_t(number * 5 + number / 6) % Skins.size()];
  const Cut& cut = Cuts[size_t(number * 7) % Cuts.size()];
  const Kit& kit = Kits[size_t(number * 3) % Kits.size()];
  const Hair& hair = HairColours[chance.Below(uint32_t(skin.hairColours))];
  const char* beard = chance.Pick(Beards);
  const char* mouth = chance.Pick(Mouths);
  const char* face = chance.Pick(Faces);
  const char* eye = skin.hairColours > 4 ? chance.Pick(Eyes) : Eyes[1];

  std::string drawing = "<g transform=\"translate(232.8 36) scale(0.84)\">" +
                        Element(cut.back, {{"colour", hair.main}, {"light", hair.light}}) + "</g>";
  drawing += Element("body", {{"skin", skin.main},
                              {"shade", skin.shade},
                              {"light", skin.light},
                              {"shirt", kit.shirt},
                              {"second", kit.second},
                              {"dark", kit.dark},
                              {"shorts", kit.shorts},
                              {"pattern", kit.pattern}});
  drawing += "<g transform=\"translate(232.8 36) scale(0.84)\">";
  drawing += Element("head", {{"skin", skin.main},
                              {"shade", skin.shade},
                              {"light", skin.light},
                              {"brow", hair.main},
                              {"eye", eye},
                              {"face", face}});
  drawing += Element(beard, {{"colour", hair.main}}) + Element(mouth, {{"shade", skin.shade}, {"lip", skin.lip}});
  drawing += Element(cut.front, {{"colour", hair.main}, {"light", hair.light}}) + "</g>";
  return {.size = {600, 625}, .attributes = {}, .drawing = drawing};
}

}  // namespace drawing
