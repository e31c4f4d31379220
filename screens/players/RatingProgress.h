#pragma once

#include "model/squad/PlayerDataWrapper.h"

namespace screens {

// What a player's experience, and that of picked cards, does for his rating. The ring around the rating shows one level
// at a time; a level that is just full still shows.
struct RatingProgress {
  int32_t levelUps = 0;        // that are paid; no more than he can reach
  int64_t price = 0;           // of those, in money
  int32_t ovr = 0;             // what he would be rated
  int32_t level = 0;           // the one that shows, counted from his rating
  int32_t xp = 0, needed = 0;  // in that level. More than needed is lost; 0 needed: there is no such level
  bool reachesMaximum = false;

  static RatingProgress Of(const model::PlayerDataWrapper& player, int32_t xpGain = 0);
};

}  // namespace screens
