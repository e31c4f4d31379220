/*
 * Drives a control through opening and closing: Show and Close set the phase and raise an event,
 * an animation runs if there is one, and the Finish methods raise Opened or Closed. Handlers may
 * call Show or Close in the middle of this, so the phase is checked again after the events before
 * the step goes on.
 */
#include "ui/overlays/DisplayableControl.h"

namespace ui {

constinit const EventType DisplayableControl::Events::Closing("Closing", true);
constinit const EventType DisplayableControl::Events::Closed("Closed", true);
constinit const EventType DisplayableControl::Events::Opening("Opening", true);
constinit const EventType DisplayableControl::Events::Opened("Opened", true);

void DisplayableControl::Describe(base::Description<DisplayableControl>& type) {
  type.Name("DisplayableControl").Base<Group>();
  type.Property<&DisplayableControl::DestroyOnClose, &DisplayableControl::SetDestroyOnClose>("DestroyOnClose");
}

void DisplayableControl::Show() {
  if (IsDestroyed()) return;  // it found nothing to show when it started
  if (!Parent()) throw base::NullReferenceException("Control can't be shown if parent is null.");
  if (phase == Phase::Closing) {  // it comes back before it was gone
    isClosing = false;
    SetClickable(true);
  }
  StopActiveAnimation();
  phase = Phase::Opening;
  Dispatch(Events::Opening);
  const bool isStartPending = IsAttached() && !IsInitialized();  // its animations may come with its start
  // A handler of Opening may have closed the control already. If the start is pending, OnStarted
  // begins the opening instead.
  if (phase == Phase::Opening && !isStartPending) StartOpening();
}

void DisplayableControl::OnStarted() {
  Group::OnStarted();
  if (phase == Phase::Opening && !activeAnimation) StartOpening();
}

void DisplayableControl::StartOpening() {
  if (!openAnimation) return FinishOpening();
  activeAnimation = openAnimation;
  activeAnimation->OnFinish() += {this, &DisplayableControl::FinishOpening};
  activeAnimation->Start(openAnimation == closeAnimation ? 1 : IAnimation::OwnTimeScale);
}

void DisplayableControl::FinishOpening() {
  ReleaseActiveAnimation();
  phase = Phase::Open;
  OnOpeningFinished();
  if (phase == Phase::Open) Dispatch(Events::Opened);
}

void DisplayableControl::Close() {
  if (isClosing || IsDestroyed()) return;
  isClosing = true;
  phase = Phase::Closing;
  SetClickable(false);
  Dispatch(Events::Closing);
  // A handler of Closing may have called Show, which moves the phase on; then the closing is given
  // up.
  if (phase == Phase::Closing) StartClosing();
}

void DisplayableControl::StartClosing() {
  StopActiveAnimation();
  if (!closeAnimation) return FinishClosing();
  activeAnimation = closeAnimation;
  activeAnimation->OnFinish() += {this, &DisplayableControl::FinishClosing};
  activeAnimation->Start(closeAnimation == openAnimation ? -1 : IAnimation::OwnTimeScale);
}

void DisplayableControl::FinishClosing() {
  ReleaseActiveAnimation();
  // Set before the event and Destroy, so that OnDestroy doesn't raise Closed a second time.
  phase = Phase::Closed;
  SetClickable(true);
  Dispatch(Events::Closed);
  OnClosingFinished();
  // A control shown again by a handler of Closed is kept.
  if (phase == Phase::Closed && destroyOnClose) Destroy();
}

void DisplayableControl::OnDestroy() {
  StopActiveAnimation();
  if (phase != Phase::Closed) FinishClosing();
  Group::OnDestroy();
}

void DisplayableControl::StopActiveAnimation() {
  if (const auto stopped = activeAnimation) {
    // Comes before Stop, so that an OnFinish raised by Stop no longer reaches the Finish methods.
    ReleaseActiveAnimation();
    stopped->Stop();
  }
}

void DisplayableControl::ReleaseActiveAnimation() {
  const auto released = std::exchange(activeAnimation, nullptr);
  if (!released) return;
  // Both are removed, as one object may serve for opening and closing: a leftover FinishOpening
  // would run when the control has closed.
  released->OnFinish() -= {this, &DisplayableControl::FinishOpening};
  released->OnFinish() -= {this, &DisplayableControl::FinishClosing};
}

}  // namespace ui
