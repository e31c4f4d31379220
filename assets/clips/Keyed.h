#pragma once

#include <vector>

#include "assets/clips/Figure.h"

namespace clips {

// Values at moments, with smooth ways between them that never go beyond them: what is equal in two moments stays still
// between them, as a planted foot does.
template <size_t Count>
class Track {
 public:
  using Values = std::array<float, Count>;

  void Set(float time, const Values& value) {
    times.push_back(time);
    values.push_back(value);
  }
  bool IsEmpty() const { return times.empty(); }
  Values& Last() { return values.back(); }
  float End() const { return times.back(); }

  Values At(float time) const {
    if (time <= times.front()) return values.front();
    if (time >= times.back()) return values.back();
    size_t next = 1;
    while (times[next] < time) ++next;
    const float span = times[next] - times[next - 1], t = (time - times[next - 1]) / span, rest = 1 - t;
    Values value;
    for (size_t i = 0; i < Count; ++i)
      value[i] = values[next - 1][i] * rest * rest * (1 + 2 * t) + values[next][i] * t * t * (3 - 2 * t) +
                 span * t * rest * (SlopeAt(next - 1, i) * rest - SlopeAt(next, i) * t);
    return value;
  }

 private:
  float SlopeAt(size_t key, size_t i) const {
    if (key == 0 || key + 1 == times.size()) return 0;
    const float before = (values[key][i] - values[key - 1][i]) / (times[key] - times[key - 1]);
    const float after = (values[key + 1][i] - values[key][i]) / (times[key + 1] - times[key]);
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
  }

  std::vector<float> times;
  std::vector<Values> values;
};

// A movement from pose to pose. Each begins as the one before it:
//
//   PoseTrack track(standing);
//   track.Add(0.3f, [](FigurePose& pose) { pose.hips.y = 0.6f; });
//   track.Add(0.8f, standing);
class PoseTrack {
 public:
  explicit PoseTrack(const FigurePose& first) { Add(0, first); }

  void Add(float time, FigurePose pose) {
    if (!track.IsEmpty()) {
      const FigurePose last = FromChannels(track.Last());
      track.Last() = ToChannels(WithHandsOf(last, pose));
      pose = WithHandsOf(pose, last);
    }
    track.Set(time, ToChannels(pose));
  }
  template <class Change>
  requires std::invocable<Change, FigurePose&>
  void Add(float time, Change change) {
    FigurePose pose = FromChannels(track.Last());
    change(pose);
    Add(time, pose);
  }

  FigurePose At(float time) const { return FromChannels(track.At(time)); }
  float End() const { return track.End(); }

 private:
  Track<std::tuple_size_v<FigureChannels>> track;
};

// Moves a pose to another place and facing.
FigurePose Placed(FigurePose pose, Vector3 position, float orientation);

}  // namespace clips
