#pragma once

#include "assets/figures/Skin.h"

// A footballer of 1.80 m, standing upright with hanging arms and facing +z, as PlayerSkeleton has him.
namespace figures {

float WholeBody(Vector3 at);      // for the light that parts of him take from one another
void AddBody(SkinBuilder& skin);  // all but the head

// Where the neck ends and the head begins, for whoever covers it.
float Head(Vector3 at);
void AddHead(SkinBuilder& skin);

enum class HairStyle {
  Buzz,
  Short,
  Fade,
  Parted,
  Swept,
  Quiff,
  Curls,
  Afro,
  Mohawk,
  Braids,
  Locks,
  Bun,
  Long,
  Band,
  Count
};
std::string NameOf(HairStyle style);
void AddHair(SkinBuilder& skin, HairStyle style);

}  // namespace figures
