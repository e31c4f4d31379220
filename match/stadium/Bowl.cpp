/*
 * Lays a closed ring of posts around the pitch, side by side with a rounded corner after each, for
 * the stands to follow.
 */
#include "match/stadium/Bowl.h"

namespace match {

using base::Vector3;

Bowl::Bowl(const football::PitchDescription& pitch) {
  constexpr float BesidePitch = 5, BehindGoal = 7.5f;  // there is room for the nets and who stands behind them
  constexpr float Block = 13.5f, Stairs = 1.3f;
  constexpr int32_t CornerSteps = 6;
  // Drawn in by the corner radius, so that these are the centres of the corners' arcs.
  const float x = pitch.HalfSizeX() + BehindGoal - CornerRadius, z = pitch.HalfSizeZ() + BesidePitch - CornerRadius;
  const Vector3 corners[] = {{-x, 0, z}, {x, 0, z}, {x, 0, -z}, {-x, 0, -z}, {-x, 0, z}};
  for (int32_t side = 0; side < 4; ++side) {
    const Vector3 from = corners[side], way = corners[side + 1] - from;
    const float length = way.Length();
    const Vector3 along = way / length, outwards = {-along.z, 0, along.x};
    // Rounded down, so blocks stretch to fill the side: 100 m gives 7 of about 14.3 m.
    const auto blocks = std::max(1, int32_t(length / Block));
    for (int32_t i = 0; i < blocks; ++i) {
      const float start = length * float(i) / float(blocks);
      posts.push_back({from + along * start, outwards, true, side});
      posts.push_back({from + along * (start + Stairs), outwards, false, side});
    }
    for (int32_t i = 0; i < CornerSteps; ++i) {
      // Turns from 0 to 75 degrees in steps of 15; the next side's first post supplies the 90.
      const float turn = base::Pi / 2 * float(i) / CornerSteps;
      posts.push_back({corners[side + 1], outwards * std::cos(turn) + along * std::sin(turn), false, side});
    }
  }
  // Repeats the first post, so that neighbours can be joined in pairs all the way round.
  posts.push_back(posts.front());
}

}  // namespace match
