/*
 * Runs a timeline file as an animation of the addon's control. Start and Stop only set the state;
 * Update acts on it, loading the file, beginning, advancing and ending the TimelinePlayer.
 * isPlaying tells whether the player is under way, while state holds what was last asked for, and
 * the difference between them triggers Begin and End. The opening and closing variants also hand
 * themselves to a DisplayableControl.
 */
#include "ui/motion/TimelineAddon.h"

#include "core/helpers/RandomUtil.h"
#include "ui/motion/AuthoredFile.h"
#include "ui/overlays/DisplayableControl.h"

namespace ui {

void TimelineAddon::Describe(base::Description<TimelineAddon>& type) {
  type.Name("TimelineAddon").Base<Addon>().Property<&TimelineAddon::Source, &TimelineAddon::SetSource>("Source");
  type.Field<&TimelineAddon::StartImmediately>("StartImmediately").Field<&TimelineAddon::Loop>("Loop");
  type.Field<&TimelineAddon::MinDelayForStartImmediately>("MinDelayForStartImmediately");
  type.Field<&TimelineAddon::MaxDelayForStartImmediately>("MaxDelayForStartImmediately");
  type.Field<&TimelineAddon::UseUnscaledTime>("UseUnscaledTime");
}
void OpeningTimelineAnimation::Describe(base::Description<OpeningTimelineAnimation>& type) {
  type.Name("OpeningTimelineAnimation").Base<TimelineAddon>();
}
void ClosingTimelineAnimation::Describe(base::Description<ClosingTimelineAnimation>& type) {
  type.Name("ClosingTimelineAnimation").Base<TimelineAddon>();
}

void TimelineAddon::OnEntityInitialized() {
  Addon::OnEntityInitialized();
  // Outside play mode nothing starts by itself.
  if (!StartImmediately || !Application::IsInPlayMode()) return;
  const float delay = core::RandomUtil::GetRandomFloat(MinDelayForStartImmediately, MaxDelayForStartImmediately);
  StartTimer(delay, [this] { Start(); });
}

// On an animation that is already playing this leads to a new Begin: it runs from 0 again and
// raises onStart, with no onFinish between. The arguments have no effect.
void TimelineAddon::Start(float, Caller) { state = AnimationState::Waiting; }
// If playing, the next Update raises onFinish, and the control stays as the last frame left it. If
// Begin hasn't run yet, neither event comes.
void TimelineAddon::Stop() { state = AnimationState::Stopped; }

void TimelineAddon::LoadTimeline() {
  if (loadedSource == source) return;
  // Noted before loading, so that a file that is absent or broken isn't tried again on each frame.
  loadedSource = source;
  player.SetTimeline(LoadAuthored<Timeline>(*Control()->App(), source));
  // The old playables belong to the clips of the previous timeline, so a source changed on the way
  // starts anew from 0.
  if (isPlaying) player.Start(*Control());
}

void TimelineAddon::Update(float deltaSeconds) {
  // Idle addons leave here. Until a source has been loaded they go on, so the file is read before
  // the first Start; a source changed later while idle waits for the next Start.
  if (!isPlaying && state == AnimationState::Stopped && !loadedSource.empty()) return;
  ui::Control* control = Control();
  if (!control || !control->App()) return;
  LoadTimeline();
  if (state == AnimationState::Waiting) return Begin();
  if (!isPlaying) return;
  // Comes before the check for hidden loops, so that one of those can still be ended.
  if (state == AnimationState::Stopped) return End();
  // Only loops wait while hidden; others run on, so that their onFinish still comes.
  if (Loop && !control->GloballyVisible()) return;
  if (UseUnscaledTime) deltaSeconds = control->App()->Infrastructure()->DeltaSeconds();
  if (!player.Advance(*control, deltaSeconds, Loop)) End();
}

void TimelineAddon::Begin() {
  isPlaying = true;
  state = AnimationState::Running;
  player.Start(*Control());
  onStart();
}

void TimelineAddon::End() {
  isPlaying = false;
  onFinish();
  state = AnimationState::Stopped;
}

float TimelineAddon::Progress() const { throw base::NotImplementedException(); }
void TimelineAddon::SetProgress(float) { throw base::NotImplementedException(); }
void TimelineAddon::Play(float, Caller) { throw base::NotImplementedException(); }
void TimelineAddon::Reset() { throw base::NotImplementedException(); }
void TimelineAddon::Finish() { throw base::NotImplementedException(); }
void TimelineAddon::Tick(float) { throw base::NotImplementedException(); }

void OpeningTimelineAnimation::OnAttached() {
  TimelineAddon::OnAttached();
  // On a control of another type it remains an ordinary TimelineAddon, to be started by hand.
  if (auto* displayable = dynamic_cast<DisplayableControl*>(Control())) displayable->SetOpenAnimation(Shared(this));
}

void ClosingTimelineAnimation::OnAttached() {
  TimelineAddon::OnAttached();
  if (auto* displayable = dynamic_cast<DisplayableControl*>(Control())) displayable->SetCloseAnimation(Shared(this));
}

}  // namespace ui
