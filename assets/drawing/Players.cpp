/*
 * Puts footballers together as SVG that names shapes and hands them colours as attributes. The
 * number of a player decides his look, so the same number gives the same drawing again. Draw
 * stacks the parts from back to front and takes the kit as finished text, which lets the callers
 * choose a club's kit or none. Players and kits are drawn in the same space of 600 by 625, so that
 * a kit fits over a bare player without being moved.
 */
#include "assets/drawing/Players.h"

#include <cmath>
#include <cstdio>

#include "base/Text.h"
#include "model/visuals/PlayerLooks.h"

namespace drawing {
namespace {

using model::HeadLook;

struct Cut {
  const char* front;
  // Cuts with no hair behind the head name a shape for it all the same, so that Draw needs no
  // special case.
  const char* back = "nothing";
};

// Several cuts share their front and differ behind: Swept, Bun and Long all have "swept". There is
// no default label, so that compilers can warn of a cut that is missing; the line below the switch
// is for values outside the enumeration.
Cut ShapesOf(HeadLook::Cut cut) {
  switch (cut) {
    case HeadLook::Cut::Bald: return {"bald"};
    case HeadLook::Cut::Buzz: return {"buzz"};
    case HeadLook::Cut::Short: return {"short"};
    case HeadLook::Cut::Fade: return {"fade"};
    case HeadLook::Cut::Parted: return {"parted"};
    case HeadLook::Cut::Swept: return {"swept"};
    case HeadLook::Cut::Quiff: return {"quiff"};
    case HeadLook::Cut::Curls: return {"curls"};
    case HeadLook::Cut::Afro: return {"afro"};
    case HeadLook::Cut::Mohawk: return {"mohawk"};
    case HeadLook::Cut::Braids: return {"braids"};
    case HeadLook::Cut::Locks: return {"braids", "locksBack"};
    case HeadLook::Cut::Bun: return {"swept", "bunBack"};
    case HeadLook::Cut::Long: return {"swept", "longBack"};
    case HeadLook::Cut::Band: return {"band", "longBack"};
  }
  return {"bald"};
}

const char* ShapeOf(HeadLook::Beard beard) {
  switch (beard) {
    case HeadLook::Beard::Shaven: return "shaven";
    case HeadLook::Beard::Stubble: return "stubble";
    case HeadLook::Beard::Moustache: return "moustache";
    case HeadLook::Beard::Goatee: return "goatee";
    case HeadLook::Beard::Full: return "fullBeard";
  }
  return "shaven";
}

const char* ShapeOf(HeadLook::Face face) {
  return face == HeadLook::Face::Square ? "square" : face == HeadLook::Face::Slim ? "slim" : "oval";
}

std::string Code(base::Color color) {
  // Room for the #, six digits and the closing null.
  char code[8];
  // Colours run from 0 to 1: 0.5 is 127.5, rounded to 128, and written as 80. The mask holds each
  // part to two digits, which the size of the buffer relies on.
  const auto part = [](float value) { return unsigned(std::lround(value * 255)) & 255; };
  std::snprintf(code, sizeof(code), "#%02x%02x%02x", part(color.r), part(color.g), part(color.b));
  return code;
}

// Values are put between the quotes as they are, so they must not hold quotes or other signs with
// a meaning in XML.
std::string Element(const std::string& name, std::initializer_list<std::pair<const char*, std::string>> attributes) {
  std::string element = "<" + name;
  for (const auto& [key, value] : attributes) element += std::string(" ") + key + "=\"" + value + "\"";
  return element + "/>";
}

std::string KitElement(int number) {
  const auto kits = model::Kit::All();
  // Numbers past the last kit start again from the first. The reference points into the local list
  // above, which has to live as long.
  const model::Kit& kit = kits[size_t(number) % kits.size()];
  return Element("kit", {{"shirt", Code(kit.shirt)},
                         {"second", Code(kit.second)},
                         {"dark", Code(kit.trim)},
                         {"shorts", Code(kit.shorts)},
                         {"pattern", base::ToLower(kit.pattern)},
                         {"crest", number < model::Kit::Clubs ? "emblem" + std::to_string(number) : "plainCrest"}});
}

Shape Draw(int number, const std::string& kit) {
  // Calm and smile stand here twice, so a grin is half as frequent as either. Player 7 gets entry
  // 7 % 5 = 2, the grin.
  constexpr const char* Mouths[] = {"calm", "smile", "grin", "calm", "smile"};
  const HeadLook look = HeadLook::Of(number);
  const Cut cut = ShapesOf(look.cut);
  const std::string hair = Code(look.hair), hairLight = Code(look.hairLight), skin = Code(look.skin.main),
                    shade = Code(look.skin.shade), light = Code(look.skin.light);
  // Moves shapes of the head from their own space onto the body: their x of 80 lands at 232.8 + 80
  // * 0.84 = 300, the middle of the picture.
  const std::string onNeck = "<g transform=\"translate(232.8 36) scale(0.84)\">";
  // Hair at the back comes first, so that body, kit and head cover it. Its group is closed at
  // once, because the body isn't scaled.
  std::string drawing = onNeck + Element(cut.back, {{"colour", hair}, {"light", hairLight}}) + "</g>";
  drawing += Element("body", {{"skin", skin}, {"shade", shade}, {"light", light}});
  drawing += kit;
  // This group stays open for face, beard, mouth and front hair, and is closed behind the last of
  // them.
  drawing += onNeck + Element("head", {{"skin", skin},
                                       {"shade", shade},
                                       {"light", light},
                                       {"brow", hair},
                                       {"eye", Code(look.eyes)},
                                       {"face", ShapeOf(look.face)}});
  drawing += Element(ShapeOf(look.beard), {{"colour", hair}});
  drawing += Element(Mouths[size_t(number) % std::size(Mouths)], {{"shade", shade}, {"lip", Code(look.skin.lip)}});
  drawing += Element(cut.front, {{"colour", hair}, {"light", hairLight}}) + "</g>";
  return {.size = {600, 625}, .attributes = {}, .drawing = drawing};
}

}  // namespace

// The remainder keeps the number below Clubs, so the kit has an emblem. The factor gives players
// with neighbouring numbers different clubs.
Shape DrawPlayer(int number) { return Draw(number, KitElement(number * 5 % model::Kit::Clubs)); }

Shape DrawBarePlayer(int number) { return Draw(number, ""); }

// Takes the number of a kit, not that of a player.
Shape DrawKit(int number) { return {.size = {600, 625}, .attributes = {}, .drawing = KitElement(number)}; }

}  // namespace drawing
