#include "tools/blends/VisualVerification.h"

#include <algorithm>

#include "core/QvLog.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/animation/FootballerNodeStart.h"
#include "football/match/FEAP.h"
#include "football/views/SceneStadium.h"

namespace football {

VisualVerification::VisualVerification(DravelAnimationControllerView& player, BallControllerView& ballView)
    : player(player),
      ballView(ballView),
      library(AnimationEngineResources::I().Library()),
      animationNodesNames(library->AvailableFootballerNodeNames()) {
  for (const Segment segment : {Intro, Main, Outro}) SetFilter(segment, "");
  SetAnimationInitialState();
}

void VisualVerification::SetFilter(Segment segment, const std::string& filter) {
  SegmentChoice& choice = choices[segment];
  choice.filter = filter;
  choice.filteredNames.clear();
  for (const std::string& name : animationNodesNames)
    if (name.find(filter) != name.npos) choice.filteredNames.push_back(name);
  if (choice.filteredNames.empty()) return core::QvLog::Logger()->Warning("No clip's name holds " + filter);
  const bool isWholeName = std::ranges::find(choice.filteredNames, filter) != choice.filteredNames.end();
  choice.name = isWholeName ? filter : choice.filteredNames.front();
}

void VisualVerification::Choose(Segment segment, const std::string& name, bool mirrored) {
  choices[segment].name = name;
  choices[segment].mirrored = mirrored;
}

const FootballerAnimationNode& VisualVerification::NodeOf(Segment segment) const {
  return base::Deref(library->FindFootballerNode(choices[segment].name, choices[segment].mirrored));
}

// As long as an average player takes. What repeats is shown twice.
float VisualVerification::PlayedLength(const FootballerAnimationNode& node) const {
  const float length = node.Animation().data.length / GetStretchFactorForNode(node, {});
  return node.Metadata().loop ? 2 * length : length;
}

BlendChain VisualVerification::Chain() const {
  return {{{&NodeOf(Intro), 0}, {&NodeOf(Main), timeLine.markers[0].time}, {&NodeOf(Outro), timeLine.markers[1].time}}};
}

void VisualVerification::SetAnimationInitialState() {
  const auto marker = [](float time) { return Marker{time, time}; };
  timeLine = {};
  float duration = PlayedLength(NodeOf(Intro));
  timeLine.markers[0] = marker(std::max(duration - FadeTime, FadeTime));
  duration += PlayedLength(NodeOf(Main));
  timeLine.markers[1] = marker(std::max(duration - 2 * FadeTime, timeLine.markers[0].time + FadeTime));
  duration += PlayedLength(NodeOf(Outro));
  timeLine.duration = timeLine.loopTime = duration * 1.2f;
  PlanBall();
  Restart();
}

void VisualVerification::PlanBall() {
  BlendRun silent(library, Chain(), BlendRun::StadiumForOne());
  silent.Body().SetUseRootMotion(useRootMotion);
  ballPlan = BallPlan::For(silent, timeLine.duration, ball);
}

void VisualVerification::Restart() {
  run = nullptr;
  StadiumSetupData stadium = BlendRun::StadiumForOne();
  player.AssignDravelAnimationController(stadium.footballers[BlendRun::Player]);
  UseObjectsOfScene(stadium, &ballView);
  RevaziroVivariAPI::PlayerViews views;
  views[BlendRun::Player] = &player;
  run = std::make_unique<BlendRun>(library, Chain(), std::move(stadium), ballPlan, FEAP::CreateDebugService(views));
  run->Body().SetUseRootMotion(useRootMotion);
}

void VisualVerification::SetUseRootMotion(bool value) {
  useRootMotion = value;
  SetTime(timeLine.targetTime);
}

void VisualVerification::SetTime(float time) {
  timeLine.targetTime =
      std::min(std::clamp(time, FirstTime, timeLine.duration), std::max(timeLine.loopTime, FirstTime));
  Restart();
}

void VisualVerification::SetLoopTime(float time) { timeLine.loopTime = std::clamp(time, 0.0f, timeLine.duration); }

void VisualVerification::SetMarkerTime(size_t marker, float time, bool silent) {
  auto& [first, second] = timeLine.markers;
  time = std::clamp(time, 0.0f, timeLine.duration);
  if (marker == 0) {
    const float before = std::exchange(first.time, std::min(time, second.time - FadeTime));
    second.time += first.time - before;
  } else {
    second.time = std::max(time, first.time + FadeTime);
  }
  if (silent) return;
  PlanBall();
  Restart();
}

void VisualVerification::Advance(float seconds) {
  timeLine.targetTime += seconds;
  if (timeLine.targetTime > timeLine.loopTime) {
    timeLine.targetTime -= timeLine.loopTime;
    if (timeLine.targetTime > timeLine.loopTime) timeLine.targetTime = FirstTime;
    Restart();
  }
  while (run->Time() < timeLine.targetTime) run->Tick();
  ShowState(seconds);
}

void VisualVerification::ShowState(float deltaTime) {
  const float t = 1 - (run->Time() - timeLine.targetTime) / TickDuration;
  player.ApplyStateToSceneNodes({timeLine.targetTime, deltaTime, 0}, t);
  ballView.ApplyStateToSceneNodes(t);
}

}  // namespace football
