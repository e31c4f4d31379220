#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "platform/text/DistanceField.h"

struct FT_FaceRec_;

namespace platform {

// Keeps accents off their letters. Heavy cuts of some typefaces draw them so low that both melt into one, and "ì" reads
// as "l"; the letter and its accent are then put together anew, with some room between them.
class Accents {
 public:
  struct Parts {
    uint32_t letter = 0, accent = 0;  // glyphs
  };

  explicit Accents(FT_FaceRec_* face);

  // What the glyph of an accented letter consists of; null for all others, and for accents that don't stand above.
  const Parts* PartsOf(uint32_t glyph) const;

  static bool TouchesItsLetter(std::vector<Edge> accented, float fontSize);
  static std::vector<Edge> Join(std::vector<Edge> letter, const std::vector<Edge>& accent, float fontSize);

 private:
  std::unordered_map<uint32_t, Parts> parts;
};

}  // namespace platform
