#pragma once

#include <vector>

#include "football/match/PitchDescription.h"

namespace match {

// The way around a pitch on which its stands are built: four straight sides with round corners. Places on it are given
// by how far they lie outside of the boards, and how high.
class Bowl {
 public:
  static constexpr float CornerRadius = 7;

  explicit Bowl(const football::PitchDescription& pitch);

  // Where blocks of seats and the stairs between them meet, on the way round.
  struct Post {
    base::Vector3 centre;  // of the corner's curve; on a straight side it goes along
    base::Vector3 outwards;
    bool beginsStairs = false;
    int32_t side =
        0;  // 0 behind the far touchline, then behind the right goal, nearest, left; corners count to the last

    base::Vector3 At(float out, float height) const {
      return centre + outwards * (CornerRadius + out) + base::Up * height;
    }
  };
  const std::vector<Post>& Posts() const { return posts; }  // the last is the first again

 private:
  std::vector<Post> posts;
};

}  // namespace match
