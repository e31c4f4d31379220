/*
 * Pairs teams by the circle method, day by day; the second half repeats the first with home and
 * away swapped.
 */
#include "world/Fixtures.h"

#include <utility>

namespace Communication::world {

std::vector<Meeting> Fixtures(int32_t teams) {
  std::vector<Meeting> fixtures;
  const int32_t last = teams - 1;  // stays where it is, while the others turn
  const auto add = [&](int32_t day, int32_t home, int32_t away) {
    if (day >= last) std::swap(home, away);  // the return match
    fixtures.push_back({.home = size_t(home), .away = size_t(away), .day = day});
  };
  for (int32_t day = 0; day < 2 * last; ++day) {
    const int32_t turn = day % last;
    turn % 2 ? add(day, last, turn) : add(day, turn, last);
    for (int32_t step = 1; step <= last / 2; ++step) {
      // Partners lie equally far on both sides of turn. With 4 teams, day 0 has 0-3 and 1-2, day 1
      // has 3-1 and 2-0. Adding last keeps down from going negative.
      const int32_t up = (turn + step) % last;
      const int32_t down = (turn - step + last) % last;
      step % 2 ? add(day, up, down) : add(day, down, up);
    }
  }
  return fixtures;
}

}  // namespace Communication::world
