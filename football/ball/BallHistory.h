#pragma once

#include <array>
#include <cstdint>

#include "football/match/Vectors.h"

namespace football {

class StateFields;

// Where the ball was in the last five seconds. An average costs the same over any span: sums are kept, not positions.
class BallHistory {
 public:
  static constexpr int32_t Capacity = 300;  // ticks

  void Add(Vector3 position);
  void Clear() { count = 0; }
  bool IsEmpty() const { return count == 0; }

  // Of the newest positions, as many as there are. Throws where there are none.
  Vector3 Average(int32_t ticks) const;

  void VisitFields(StateFields& fields);

 private:
  struct Sum {
    double x = 0, y = 0, z = 0;
    void VisitFields(StateFields& fields);
  };

  // The sum of all positions up to each of the last ones, going round; at `count` stands that of all.
  std::array<Sum, Capacity + 1> sums = {};
  int32_t count = 0;
};

}  // namespace football
