/*
 * Finds out which glyphs are a letter with an accent above, whether the two run into each other,
 * and how to draw them apart. The constructor fills a table from the face once, and PartsOf only
 * reads it. TouchesItsLetter and Join work on outlines alone and need no table.
 */
#include "platform/text/Accents.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include <algorithm>
#include <limits>
#include <string_view>

namespace platform {
namespace {

// Parts of the font's size.
constexpr float LeastRoom = 0.03f;
// More than LeastRoom, so that a joined letter passes the test for touching: at size 100 the gap
// is 4.5, and 3 is enough.
constexpr float Room = 0.045f;

constexpr char32_t Caron = 0x30C;

struct Extent {
  // Looking at the starts is enough, because the edges' ends meet and each end is another edge's
  // start.
  explicit Extent(const std::vector<Edge>& edges) {
    for (const Edge& edge : edges) {
      left = std::min(left, edge.from.x);
      right = std::max(right, edge.from.x);
      bottom = std::min(bottom, edge.from.y);
      top = std::max(top, edge.from.y);
    }
  }
  // Begins inside out, so that the first point sets all four sides. The others derive from left,
  // which must stay declared first.
  float left = std::numeric_limits<float>::max(), right = -left, bottom = left, top = -left;
};

char32_t WithoutDot(char32_t letter) { return letter == 'i' ? U'ı' : letter == 'j' ? U'ȷ' : letter; }

}  // namespace

Accents::Accents(FT_FaceRec_* face) {
  constexpr std::pair<char32_t, char32_t> Alphabets[] = {{0xC0, 0x233}, {0x400, 0x45F}, {0x1E00, 0x1EFF}};
  hb_unicode_funcs_t* const unicode = hb_unicode_funcs_get_default();
  for (const auto& [first, last] : Alphabets) {
    for (char32_t character = first; character <= last; ++character) {
      hb_codepoint_t letter = 0, accent = 0;
      if (!hb_unicode_decompose(unicode, character, &letter, &accent)) continue;
      if (hb_unicode_combining_class(unicode, accent) != HB_UNICODE_COMBINING_CLASS_ABOVE) continue;
      if (accent == Caron && std::u32string_view(U"dtlL").find(letter) != std::u32string_view::npos)
        continue;  // stands beside these
      // Glyph 0 means that the font lacks the character; without both parts there is nothing to
      // join.
      const Parts found = {FT_Get_Char_Index(face, WithoutDot(letter)), FT_Get_Char_Index(face, accent)};
      if (found.letter != 0 && found.accent != 0) parts[FT_Get_Char_Index(face, character)] = found;
    }
  }
}

const Accents::Parts* Accents::PartsOf(uint32_t glyph) const {
  const auto found = parts.find(glyph);
  return found == parts.end() ? nullptr : &found->second;
}

// Goes up from the base line until nothing is left or there is room.
bool Accents::TouchesItsLetter(std::vector<Edge> accented, float fontSize) {
  const auto bottomOf = [](const Edge& edge) { return std::min(edge.from.y, edge.to.y); };
  // Sorted by their lower ends, so that a gap shows as soon as an edge begins too far above all
  // those before it. At size 100 with a top of 50, an edge from 52 still touches, and one from 54
  // ends the search.
  std::ranges::sort(accented, {}, bottomOf);
  float top = 0;
  for (const Edge& edge : accented) {
    if (bottomOf(edge) > top + LeastRoom * fontSize) return false;
    top = std::max({top, edge.from.y, edge.to.y});
  }
  return true;
}

std::vector<Edge> Accents::Join(std::vector<Edge> letter, const std::vector<Edge>& accent, float fontSize) {
  const Extent below(letter), above(accent);
  // Half the difference of the sums aligns the middles: a letter from 0 to 10 and an accent from
  // 20 to 24 give (10 - 44) / 2 = -17, which puts the accent at 3 to 7.
  const base::Vector2 move = {(below.left + below.right - above.left - above.right) / 2,
                              below.top + Room * fontSize - above.bottom};
  for (const Edge& edge : accent) letter.push_back({edge.from + move, edge.to + move});
  return letter;
}

}  // namespace platform
