#pragma once

#include <algorithm>

#include "base/FixedList.h"
#include "football/match/Vectors.h"

namespace football {

inline Vector3 MixData(Vector3 a, Vector3 b, float bias) { return a * (1 - bias) + b * bias; }
inline Quaternion MixData(Quaternion a, Quaternion b, float bias) { return Lerp(a, b, bias); }

// Remembers the last samples of a place or a rotation, and says what it was between them.
template <class Data>
class TemporalSmoother {
 public:
  // Samples come in the order of their times. One of the time 0 doesn't count.
  void SetValue(const Data& data, float valueTime_ms) {
    if (values.size() == values.capacity()) values.erase(0);
    values.push_back({data, valueTime_ms});
  }

  Data GetValue(float currentTime_ms, float history_ms) const {
    if (values.size() < 2) return values.empty() ? Data() : values[0].data;
    const float time = currentTime_ms >= history_ms ? currentTime_ms - history_ms : 0;
    TemporalValue previous, next;
    for (const TemporalValue& value : values) {
      if (value.time_ms > time) {
        next = value;
        break;
      }
      previous = value;
    }
    if (previous.time_ms == 0) return next.data;
    if (next.time_ms == 0) return previous.data;
    const float end = std::max(next.time_ms, previous.time_ms + 1);
    return MixData(previous.data, next.data, (std::min(time, end) - previous.time_ms) / (end - previous.time_ms));
  }

  void Clear() { values.clear(); }

 private:
  struct TemporalValue {
    Data data = {};
    float time_ms = 0;
  };

  base::FixedList<TemporalValue, 5> values;  // the oldest first
};

using TemporalSmootherFloat3 = TemporalSmoother<Vector3>;
using TemporalSmootherQuaternion = TemporalSmoother<Quaternion>;

}  // namespace football
