/*
 * Plays parsed steps as posted input, calls on the stage and waits. One coroutine, Play, is
 * resumed by the runner at the end of a frame; for each step it waits for readiness, then awaits
 * the Do overload that fits the step's type. Fingers, keys and the mouse go into the input queue
 * as changes, and lookups ask the developers' panels before the stage. Carry and Drop, and
 * likewise Rest and Lift, belong together: the first leaves a finger down and stores its point,
 * the second lifts it there. An exception from a step reaches Fail, which stops everything and
 * quits with 1.
 */
#include "platform/steps/StepsPlayer.h"

#include <algorithm>

#include "platform/Console.h"
#include "platform/debug/DebugGui.h"
#include "platform/frame/Engine.h"
#include "platform/frame/OutsideWork.h"
#include "platform/render/Camera.h"
#include "platform/render/Texture.h"

namespace platform {
namespace {

constexpr float PressSeconds = 0.05f;
constexpr float ReactionSeconds = 0.1f;  // until the next step, so that it finds what this one has brought about
constexpr float DragSeconds = 0.25f;
constexpr float HoldSeconds = 0.4f;  // until what can be lifted is
// Used in two ways: IsReadyFor compares it with the clock itself, while a let step counts it from
// its own beginning.
constexpr float PatienceSeconds = 10;
constexpr float ArrivalSeconds = 2;  // that a control may still be on its way

// How long what must show may keep one waiting. A server tells news by the clock on the wall, so the last seconds are
// real ones.
class Patience {
 public:
  // Called once a frame while something is still missing. With these numbers the outside work
  // begins after 55 seconds and lasts as long as this object, and the complaint is thrown after
  // 70.
  void Spend(const std::string& complaint) {
    constexpr float Seconds = 70, RealSeconds = 15;
    const double waited = Time().UnscaledNow() - start;
    if (!work && waited > Seconds - RealSeconds) work.emplace();
    if (waited > Seconds) throw base::Exception(complaint);
  }

 private:
  const double start = Time().UnscaledNow();
  std::optional<OutsideWork> work;
};

// What a step brings about may end the game before the next one begins.
bool MayEndAt(const std::vector<Step>& steps, size_t i) {
  const auto isEnd = [](const Step& step) { return std::holds_alternative<steps::End>(step.action); };
  // The test for the last step must come first, as it keeps steps[i + 1] below within the list. In
  // "tap, tap, end" the first tap gives false, the second and the end give true.
  if (i + 1 == steps.size() || std::holds_alternative<steps::Quit>(steps[i].action)) return true;
  return isEnd(steps[i]) || isEnd(steps[i + 1]);
}

// Two touches with different numbers, so the thumb can stay down while Index taps and drags.
enum Finger { Index, Thumb };

void MoveFinger(TouchPhase phase, base::Vector2 point, Finger finger = Index) {
  Input().Post(InputState::TouchChange{finger, phase, point});
}
// MoveAlong takes a plain function of one point. MoveFinger wouldn't fit there, since default
// arguments are no part of a function's type.
void DragFinger(base::Vector2 point) { MoveFinger(TouchPhase::Moved, point); }
void MoveMouse(base::Vector2 point) { Input().Post(InputState::MouseMove{point}); }

}  // namespace

void StepsStage::Let(const std::string&) { throw base::InvalidOperationException("nothing can happen here"); }

// The runner is the last member and therefore destroyed first, while the members that its routines
// use still exist.
StepsPlayer::StepsPlayer(std::vector<Step> steps, StepsStage* stage)
    : stage(stage), runner([this](const base::Exception& error) { Fail(error); }) {
  Frames().FrameEnded += {this, &StepsPlayer::OnFrameEnded};
  runner.Start(Play(std::move(steps)), Time().FrameCount());
}

StepsPlayer::~StepsPlayer() { Frames().FrameEnded -= {this, &StepsPlayer::OnFrameEnded}; }

void StepsPlayer::OnFrameEnded() { runner.Step(base::Wait::Until::Update, Time().FrameCount()); }

// The place is that of the failing step, because Play stores it before it waits for anything on
// the step's behalf.
void StepsPlayer::Fail(const base::Exception& error) {
  runner.StopAll();
  WriteToConsole(ConsoleEntry::Error, place + ": " + error.Message());
  Frames().Quit(1);
}

// The steps are taken by value so that they live in the coroutine's frame. References into them
// stay valid across every co_await.
base::Routine StepsPlayer::Play(std::vector<Step> steps) {
  co_await base::NextFrame();  // the first scene is there by its end
  // The game's own pictures of the screen are empty without a window until somebody wants to see it.
  const auto isPicture = [](const Step& step) { return std::holds_alternative<steps::Picture>(step.action); };
  if (std::ranges::any_of(steps, isPicture)) TakePicture();
  for (size_t i = 0; i < steps.size(); ++i) {
    const Step& step = steps[i];
    place = step.place;
    mayGameEnd = MayEndAt(steps, i);
    while (!IsReadyFor(step)) co_await base::NextFrame();
    // Must happen before the step is played, since Quit ends the game. With five steps and the
    // quit at index 1, those at 2, 3 and 4 are kept.
    if (std::holds_alternative<steps::Quit>(step.action)) rest.assign(steps.begin() + long(i) + 1, steps.end());
    co_await std::visit([this](const auto& action) { return Do(action); }, step.action);
  }
}

// What happens around the game may do so before there is a screen.
bool StepsPlayer::IsReadyFor(const Step& step) const {
  // Once the clock has passed the limit a step is played ready or not, and then fails or succeeds
  // by its own rules.
  if (!stage || std::holds_alternative<steps::Let>(step.action) || Time().UnscaledNow() > PatienceSeconds) return true;
  return stage->IsReady() && (!std::holds_alternative<steps::Open>(step.action) || stage->CanOpen());
}

StepsStage& StepsPlayer::Stage() const {
  if (!stage) throw base::InvalidOperationException("this program has no screens");
  return *stage;
}

// Developers' panels lie over the screens, and are there without any as well.
std::optional<base::Vector2> StepsPlayer::Find(std::string_view id) const {
  if (const auto widget = DebugGui().Find(id)) return widget;
  // Without a stage but with panels the answer is "not yet", so an expect step keeps waiting. With
  // neither, Stage() throws and the step fails at once.
  return !stage && !DebugGui().Drawing.IsEmpty() ? std::nullopt : Stage().Find(id);
}

bool StepsPlayer::Shows(std::string_view text) const {
  return DebugGui().Shows(text) || ((stage || DebugGui().Drawing.IsEmpty()) && Stage().Shows(text));
}

base::Routine StepsPlayer::Do(steps::Wait step) { co_await RealSeconds(step.seconds); }

base::Routine StepsPlayer::Do(steps::Tap step) {
  base::Vector2 point = step.point;
  if (!step.id.empty()) {
    const steps::Expect sight = {step.id};
    // Waits just as an expect step does, with the same limit and complaint.
    co_await Do(sight);
    const double end = Time().UnscaledNow() + ArrivalSeconds;
    // `before` starts empty, so at least one frame passes. Found at x = 10, 40 and 40 in
    // successive frames, the control counts as resting at the third.
    std::optional<base::Vector2> before, now = Find(step.id);
    while ((!now || now != before) && Time().UnscaledNow() < end) {  // until it has come to rest
      co_await base::NextFrame();
      before = std::exchange(now, Find(step.id));
    }
    // When the time runs out, a control that still moves is tapped where it was last found; only
    // one that has vanished fails.
    if (!now) throw base::Exception("there is no visible control " + step.id);
    point = *now;
  }
  MoveFinger(TouchPhase::Began, point);
  co_await RealSeconds(PressSeconds);
  MoveFinger(TouchPhase::Ended, point);
  co_await RealSeconds(ReactionSeconds);
}

// Progress follows the clock and not the number of frames: 0.06 seconds after the start t is 0.24,
// and from 0.25 on it is 1. The move for t = 1 still gets a frame before the caller lets go.
base::Routine StepsPlayer::MoveAlong(base::Vector2 from, base::Vector2 to, void (*move)(base::Vector2)) {
  const double start = Time().UnscaledNow();
  for (float t = 0; t < 1;) {
    t = std::min(1.0f, float(Time().UnscaledNow() - start) / DragSeconds);
    move(from + (to - from) * t);
    co_await base::NextFrame();
  }
}

base::Routine StepsPlayer::Do(steps::Drag step) {
  MoveFinger(TouchPhase::Began, step.from);
  co_await base::NextFrame();
  co_await MoveAlong(step.from, step.to, &DragFinger);
  MoveFinger(TouchPhase::Ended, step.to);
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Carry step) {
  MoveFinger(TouchPhase::Began, step.from);
  // The finger must stay still this long before it moves, or the gesture would be a drag. No Ended
  // is posted here; that is left to Drop.
  co_await RealSeconds(HoldSeconds);
  co_await MoveAlong(step.from, step.to, &DragFinger);
  carriedTo = step.to;
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Drop) {
  MoveFinger(TouchPhase::Ended, carriedTo);
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Rest step) {
  thumb = step.point;
  MoveFinger(TouchPhase::Began, thumb, Thumb);
  co_await RealSeconds(HoldSeconds);
}

base::Routine StepsPlayer::Do(steps::Lift) {
  MoveFinger(TouchPhase::Ended, thumb, Thumb);
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Right step) {
  constexpr int RightButton = 1;
  MoveMouse(step.from);
  co_await base::NextFrame();
  Input().Post(InputState::ButtonChange{RightButton, true});
  // With equal points there is no movement, and the button goes down and up within one frame: a
  // click.
  if (step.from != step.to) co_await MoveAlong(step.from, step.to, &MoveMouse);
  Input().Post(InputState::ButtonChange{RightButton, false});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Wheel step) {
  Input().Post(InputState::WheelTurn{{0, step.notches}});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Type step) {
  Input().Post(InputState::TypedText{step.text});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Key step) {
  // Both changes are posted in the same frame. Hold and Release post one of them each.
  Input().Post(InputState::KeyChange{step.key, true});
  Input().Post(InputState::KeyChange{step.key, false});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Hold step) {
  Input().Post(InputState::KeyChange{step.key, true});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Release step) {
  Input().Post(InputState::KeyChange{step.key, false});
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Open step) {
  step.inAllStates ? Stage().OpenInAllStates(step.className) : Stage().Open(step.className);
  co_await RealSeconds(ReactionSeconds);
}

base::Routine StepsPlayer::Do(steps::Picture step) {
  TakePicture().SavePng(step.file);
  // Nothing is awaited here, so this statement is what makes the function a coroutine.
  co_return;
}

base::Routine StepsPlayer::Do(steps::Expect step) {
  // Each step starts its own clock. What shows already is found before the first wait and costs no
  // frame.
  Patience patience;
  while (!Find(step.id)) {
    patience.Spend("there is no visible control " + step.id);
    co_await base::NextFrame();
  }
}

base::Routine StepsPlayer::Do(steps::See step) {
  Patience patience;
  while (!Shows(step.text)) {
    patience.Spend("no visible text holds this");
    co_await base::NextFrame();
  }
}

base::Routine StepsPlayer::Do(steps::Let step) {
  const double end = Time().UnscaledNow() + PatienceSeconds;
  while (stage && !stage->IsMomentFor(step.event) && Time().UnscaledNow() < end) co_await base::NextFrame();
  // Reached after the wait has run out as well; the stage then decides. Without a stage this
  // throws.
  Stage().Let(step.event);
  co_return;
}

base::Routine StepsPlayer::Do(steps::End) {
  constexpr float Seconds = 20;
  co_await RealSeconds(Seconds);
  // Only reached when the game still runs after the wait, as its end would leave this routine
  // unresumed.
  throw base::Exception("the game goes on");
}

base::Routine StepsPlayer::Do(steps::Quit) {
  Frames().Quit();
  // Gives control back to the runner; otherwise Play would go on with the next step in this frame.
  co_await base::NextFrame();  // there is none
}

}  // namespace platform
