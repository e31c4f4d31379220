#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/curves/Curve.h"
#include "platform/curves/Gradient.h"
#include "ui/motion/ControlAnchor.h"

// Timelines: animations of some seconds, whose clips each move one control. Their files are JSON:
//
//   {"Duration": 0.2, "Tracks": [{"Clips": [{"Start": 0, "Duration": 0.2, "Selector": "card", "UniformScale": true,
//     "ScaleX": {"keys": [{"time": 0, "value": 1}, {"time": 1, "value": 0.95}]}}]}]}
//
// A clip's curves run from 0 at its start to 1 at its end. What it doesn't name it doesn't touch.
namespace ui {

struct TimelineClip {
  float start = 0, duration = 1;  // seconds
  std::string selector;           // the id of the control below the timeline's own; empty: that one itself

  std::optional<platform::Curve> alpha;
  bool uniformScale = false;  // scaleX drives both
  std::optional<platform::Curve> scaleX, scaleY;
  std::optional<platform::Curve> offsetX, offsetY;           // from where the control was
  std::optional<platform::Curve> rotateX, rotateY, rotateZ;  // degrees
  std::optional<platform::Gradient> color;                   // of whatever has a colour
};

struct TimelineTrack {
  std::vector<TimelineClip> clips;
};

struct Timeline {
  float duration = 0;  // 0: until the last clip ends
  std::vector<TimelineTrack> tracks;

  float GetEndTime() const;
};

void Describe(base::Description<TimelineClip>& type);
void Describe(base::Description<TimelineTrack>& type);
void Describe(base::Description<Timeline>& type);

// Plays a timeline on the tree of one control.
class TimelinePlayer {
 public:
  // None plays nothing, and ends at once. The control must outlive the player.
  void SetTimeline(std::shared_ptr<const Timeline> value) { timeline = std::move(value); }

  void Start(Control& root);                                        // shows its first moment at once
  bool Advance(Control& root, float deltaSeconds, bool isLooping);  // whether it goes on

 private:
  // A clip on the control that it found. One that was destroyed is looked for again.
  class Playable {
   public:
    Playable(const TimelineClip& clip, Control& root);
    void Show(float time, Control& root);

   private:
    Control* Target(Control& root);
    void ProcessFrame(Control& control, float progress) const;
    void Scale(Control& control, float progress) const;
    void Rotate(Control& control, float progress) const;

    const TimelineClip* clip;
    std::weak_ptr<Control> target;
    bool isMissing = false;
    float shown = -1;  // the progress
    ControlAnchor anchor;
  };
  void Evaluate(Control& root);

  std::shared_ptr<const Timeline> timeline;
  std::vector<Playable> playables;
  float time = 0;
};

}  // namespace ui
