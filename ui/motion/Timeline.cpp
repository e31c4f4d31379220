/*
 * Plays the clips of a timeline on the controls below a root. Start makes one Playable for each
 * clip, which finds its control and anchors it, and shows the first moment. Advance then moves the
 * time on and lets the playables whose time has come apply their curves. Playables point into the
 * timeline's clips, so after SetTimeline, Start must run before the next Advance.
 */
#include "ui/motion/Timeline.h"

#include "base/Describe.h"
#include "ui/controls/VisualControl.h"
#include "ui/render/StructConversion.h"

namespace ui {

// These names are the keys in the JSON files, so a changed one no longer matches the files already
// written.
void Describe(base::Description<TimelineClip>& type) {
  type.Name("TimelineClip").Field<&TimelineClip::start>("Start").Field<&TimelineClip::duration>("Duration");
  type.Field<&TimelineClip::selector>("Selector").Field<&TimelineClip::alpha>("Alpha");
  type.Field<&TimelineClip::uniformScale>("UniformScale");
  type.Field<&TimelineClip::scaleX>("ScaleX").Field<&TimelineClip::scaleY>("ScaleY");
  type.Field<&TimelineClip::offsetX>("OffsetX").Field<&TimelineClip::offsetY>("OffsetY");
  type.Field<&TimelineClip::rotateX>("RotateX").Field<&TimelineClip::rotateY>("RotateY");
  type.Field<&TimelineClip::rotateZ>("RotateZ").Field<&TimelineClip::color>("Color");
}
void Describe(base::Description<TimelineTrack>& type) {
  type.Name("TimelineTrack").Field<&TimelineTrack::clips>("Clips");
}
void Describe(base::Description<Timeline>& type) {
  type.Name("Timeline").Field<&Timeline::duration>("Duration").Field<&Timeline::tracks>("Tracks");
}

float Timeline::GetEndTime() const {
  float end = duration;
  if (duration <= 0)
    for (const auto& track : tracks)
      for (const auto& clip : track.clips) end = std::max(end, clip.start + clip.duration);
  return end;
}

// Offsets are counted from where the controls are now.
void TimelinePlayer::Start(Control& root) {
  time = 0;
  playables.clear();
  if (!timeline) return;
  // Anchors are all taken before Evaluate moves anything, so two clips on one control count from
  // the same place.
  for (const auto& track : timeline->tracks)
    for (const auto& clip : track.clips) playables.emplace_back(clip, root);
  Evaluate(root);
}

bool TimelinePlayer::Advance(Control& root, float deltaSeconds, bool isLooping) {
  const float end = timeline ? timeline->GetEndTime() : 0;
  time += deltaSeconds;
  const bool isOver = time >= end;
  // Without a length there is nothing to repeat, and std::fmod by 0 would give no usable time.
  const bool goesOn = !isOver || (isLooping && end > 0);
  // A loop keeps what it ran over: with an end of 0.5, a time of 0.52 becomes 0.02. Without a loop
  // the time stops at the end, so that the last moment is still shown.
  if (isOver) time = goesOn ? std::fmod(time, end) : end;
  Evaluate(root);
  return goesOn;
}

void TimelinePlayer::Evaluate(Control& root) {
  for (Playable& playable : playables) playable.Show(time, root);
}

TimelinePlayer::Playable::Playable(const TimelineClip& clip, Control& root) : clip(&clip) {
  if (Control* found = Target(root)) anchor = ControlAnchor(*found);
}

// Frames rarely fall on a clip's end, so the first one after it still shows it.
void TimelinePlayer::Playable::Show(float time, Control& root) {
  // A clip of 0.2 seconds that starts at 0.1 is at 0.5 when the time is 0.2. One without a
  // duration is complete as soon as it starts.
  const float progress = clip->duration > 0 ? std::min((time - clip->start) / clip->duration, 1.0f) : 1;
  // shown begins at -1, so a clip that is first met when already complete is still applied once.
  // After that it leaves its control alone until a loop brings the progress below 1 again.
  if (time < clip->start || (progress == 1 && shown == 1)) return;
  shown = progress;
  if (Control* control = Target(root); control && !control->IsDestroyed()) ProcessFrame(*control, progress);
}

Control* TimelinePlayer::Playable::Target(Control& root) {
  if (clip->selector.empty()) return &root;
  // A failed search is remembered, so that the tree isn't searched on each frame; only Start, with
  // new playables, tries again.
  if (isMissing) return nullptr;
  if (const auto alive = target.lock(); alive && !alive->IsDestroyed()) return alive.get();
  Control* found = root.GetById(clip->selector);
  isMissing = !found;
  target = Weak(found);
  return found;
}

void TimelinePlayer::Playable::ProcessFrame(Control& control, float progress) const {
  if (clip->alpha) control.SetAlpha(clip->alpha->Evaluate(progress));
  Scale(control, progress);
  if (clip->offsetX) anchor.Move(control, Orientation::Horizontal, clip->offsetX->Evaluate(progress));
  if (clip->offsetY) anchor.Move(control, Orientation::Vertical, clip->offsetY->Evaluate(progress));
  Rotate(control, progress);
  if (auto* visual = dynamic_cast<VisualControl*>(&control); visual && clip->color)
    visual->SetColor(ToUiColor(clip->color->Evaluate(progress)));
}

void TimelinePlayer::Playable::Scale(Control& control, float progress) const {
  if (!clip->scaleX && !clip->scaleY) return;
  // Starting from the current scale keeps z, and x or y where no curve drives them.
  UiVector3 scale = control.Scale();
  if (clip->scaleX) scale.x = clip->scaleX->Evaluate(progress);
  // With uniformScale a scaleX of 0.95 sets both x and y to 0.95, and scaleY is ignored.
  if (clip->scaleX && clip->uniformScale) scale.y = scale.x;
  if (clip->scaleY && !clip->uniformScale) scale.y = clip->scaleY->Evaluate(progress);
  control.SetScale(scale);
}

void TimelinePlayer::Playable::Rotate(Control& control, float progress) const {
  if (!clip->rotateX && !clip->rotateY && !clip->rotateZ) return;
  // The current angles fill in for the axes that have no curve.
  UiVector3 angles = ToEuler(control.Rotation3D());
  if (clip->rotateX) angles.x = clip->rotateX->Evaluate(progress);
  if (clip->rotateY) angles.y = clip->rotateY->Evaluate(progress);
  if (clip->rotateZ) angles.z = clip->rotateZ->Evaluate(progress);
  control.SetRotation3D(UiQuaternion::Euler(angles.x, angles.y, angles.z));
}

}  // namespace ui
