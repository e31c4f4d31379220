#pragma once

#include <array>

#include "football/ball/BallControllerView.h"
#include "football/views/DravelAnimationControllerView.h"
#include "tools/blends/BlendRun.h"

namespace football {

// Plays a chain of up to three clips in a scene, so that an animator sees how one goes over to the next, and how the
// ball is met. Any time can be shown: it is played from the chain's beginning.
//
//   VisualVerification verification(player, ball);
//   verification.Choose(VisualVerification::Main, "fwd_s0300_a000", false);
//   verification.SetAnimationInitialState();
//   verification.Advance(seconds);  // in each frame
//
// Player and ball have to outlive it. Times are seconds from the chain's beginning.
class VisualVerification {
 public:
  enum Segment : size_t { Intro, Main, Outro };
  static constexpr size_t SegmentCount = 3;
  static constexpr float FadeTime = 0.1f;  // from one clip to the next
  static constexpr float FirstTime = 0.005f;

  // Where a clip gives way to the next one. Who moves it still sees where it was by itself.
  struct Marker {
    float time = 0;
    float originalTime = 0;
  };
  struct TimeLine {
    float targetTime = FirstTime;  // what is shown
    float duration = 1;
    float loopTime = 1;  // from which it begins again
    std::array<Marker, SegmentCount - 1> markers;
  };
  struct SegmentChoice {
    std::string filter;
    std::vector<std::string> filteredNames;  // those that hold the filter
    std::string name;
    bool mirrored = false;
  };

  BallPlan::Settings ball;

  VisualVerification(DravelAnimationControllerView& player, BallControllerView& ballView);

  const TimeLine& ActiveTimeLine() const { return timeLine; }
  const std::array<SegmentChoice, SegmentCount>& Choices() const { return choices; }
  const BlendRun& Run() const { return *run; }

  // Each of these counts from the next SetAnimationInitialState on. A filter chooses the clip of just that name, or the
  // first that holds it; without any, the choice stays, and the log says so.
  void SetFilter(Segment segment, const std::string& filter);
  void Choose(Segment segment, const std::string& name, bool mirrored);
  void SetAnimationInitialState();

  void SetUseRootMotion(bool value);
  void SetTime(float time);
  void SetLoopTime(float time);
  // Markers keep their distance. The second one goes with the first. Silently: the chain is played anew only later.
  void SetMarkerTime(size_t marker, float time, bool silent);

  void Advance(float seconds);

 private:
  BlendChain Chain() const;
  float PlayedLength(const FootballerAnimationNode& node) const;
  const FootballerAnimationNode& NodeOf(Segment segment) const;
  void PlanBall();
  void Restart();
  void ShowState(float deltaTime);

  DravelAnimationControllerView& player;
  BallControllerView& ballView;
  const std::shared_ptr<const AnimationLibrary> library;
  const std::vector<std::string> animationNodesNames;
  std::array<SegmentChoice, SegmentCount> choices;
  TimeLine timeLine;
  BallPlan ballPlan;
  bool useRootMotion = true;
  std::unique_ptr<BlendRun> run;
};

}  // namespace football
