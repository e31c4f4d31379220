#include "ui/input/ScrollAddons.h"

#include <cmath>

#include "base/Checked.h"
#include "base/math/Scalar.h"
#include "platform/frame/Clock.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/DragUtil.h"
#include "ui/motion/Animation.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

constexpr double NoDragTimeThreshold = 0.4;    // the finger rested before this step
constexpr double LastDragTimeThreshold = 0.1;  // and here, before it was lifted
constexpr float SlowestGlide = 0.001f;         // square pixels a frame
constexpr float AimableGlide = 100;            // design pixels a second
constexpr float GlideDeceleration = 2, SpringDeceleration = 64;

constexpr float SpringStrength = 0.2f;  // of the view: content never gets further beyond its end
constexpr float SpringSeconds = 0.7f;

IScrollingControl& AsScrolling(Control* control) { return base::Deref(dynamic_cast<IScrollingControl*>(control)); }

// A pull beyond the end shows less the longer it gets.
float ShownOf(float pull, float strength) { return strength * (1 - std::exp2(-pull / strength)); }
float PullOf(float shown, float strength) {
  shown = std::min(shown, strength * 0.999f);  // the view may have shrunk
  return strength * std::log2(strength / (strength - shown));
}

// Where content goes on one axis between its ends.
float MoveWithSpring(float from, float delta, float lowest, float highest, float strength) {
  const float end = std::clamp(from, lowest, highest), wanted = from + delta;
  if (strength <= 0) return std::clamp(wanted, lowest, highest);
  // As if it had been pulled without resistance.
  const float pulled =
      from == end ? wanted : end + std::copysign(PullOf(std::abs(from - end), strength), from - end) + delta;
  const float newEnd = std::clamp(pulled, lowest, highest);
  if (pulled == newEnd) return pulled;
  return newEnd + std::copysign(ShownOf(std::abs(pulled - newEnd), strength), pulled - newEnd);
}

}  // namespace

constinit const EventType IScrollingControl::MomentumFinished("MomentumFinished", false);

IScrollingControl& MomentumAddon::Scrolling() const { return AsScrolling(Control()); }

void MomentumAddon::OnAttached() {
  Addon::OnAttached();
  ui::Control& viewport = base::Deref(Scrolling().ContentHolder().Parent());
  SafeSubscribe(viewport.MousePress(), {this, &MomentumAddon::StopMomentum});
  SafeSubscribe({viewport, DragEvents::Drag}, {this, &MomentumAddon::UpdateMomentum});
  SafeSubscribe({viewport, DragEvents::DragEnded}, {this, &MomentumAddon::StartScrollAnimation});
}

bool MomentumAddon::GlidesTooFastToAim() const {
  const float aimable = Control()->App()->Settings()->ConvertScaledPixelsToPixels(AimableGlide);
  return isAnimating && momentum.LengthSq() > aimable * aimable;
}

void MomentumAddon::StopMomentum() {
  momentum = {};
  isAnimating = false;
  lastTimeMomentumAdded = platform::RealTime();
}

void MomentumAddon::UpdateMomentum(EventArgument& argument) {
  const base::TimeSpan now = platform::RealTime();
  const double seconds = (now - std::exchange(lastTimeMomentumAdded, now)).TotalSeconds();
  if (seconds > NoDragTimeThreshold) {
    momentum = {};
    return;
  }
  if (base::Approximately(float(seconds), 0)) return;
  const auto* negotiator = Scrolling().ContentHolder().Parent()->GetComponent<DragNegotiator>();
  const UiVector2 way =
      DragUtil::ToParentSpace(Scrolling().ContentHolder(), DragEvents::Drag.GetContext(argument).delta);
  const UiVector2 step = DirectionUtil::LimitByDirection(way, negotiator ? negotiator->Direction : Direction::Any);
  momentum = step * 0.8f / float(seconds) + momentum * 0.2f;
}

void MomentumAddon::StartScrollAnimation() {
  isAnimating = ShouldGlide();
  if (!isAnimating) StopMomentum();
  decelerationFactor = GlideDeceleration;
  lastPosition = Scrolling().ContentHolder().Position();
}

// Not when all of it shows, when the finger rested first, or beyond an end: there the spring takes over.
bool MomentumAddon::ShouldGlide() const {
  const ui::Control& content = Scrolling().ContentHolder();
  const UiBounds inner = content.Parent()->InnerBounds();
  const UiVector2 room = ToUiVector2(inner.Size()) - ToUiVector2(content.Size());
  if (room.x >= 0 && room.y >= 0) return false;
  if ((platform::RealTime() - lastTimeMomentumAdded).TotalSeconds() > LastDragTimeThreshold) return false;
  return UiBounds::FromCorners(inner.Position(), inner.Position() + room).Contains(content.Position());
}

void MomentumAddon::Update(float deltaSeconds) {
  if (!isAnimating) return;
  isAnimating = Glide(deltaSeconds);
  if (!isAnimating) Control()->Dispatch(IScrollingControl::MomentumFinished);
}

bool MomentumAddon::Glide(float deltaSeconds) {
  IScrollingControl& scrolling = Scrolling();
  ui::Control& content = scrolling.ContentHolder();
  const UiVector2 start = content.Position(), delta = momentum * deltaSeconds;
  momentum = momentum / (1 + decelerationFactor * deltaSeconds);
  if (delta.LengthSq() < SlowestGlide || !start.Approximately(lastPosition)) return false;

  bool goesOn = false;
  if (scrolling.HasSpring() && scrolling.CustomDragHandler) {
    const bool isInside = DragUtil::IsInsideParent(content, delta);
    if (!isInside) decelerationFactor = SpringDeceleration;
    scrolling.CustomDragHandler(content, delta);
    goesOn = isInside || (content.Position() - start).LengthSq() > 1;
  } else {
    DragUtil::HandleDragInsideParent(content, delta);
    goesOn = (content.Position() - start - delta).LengthSq() < SlowestGlide;
  }
  lastPosition = content.Position();
  return goesOn;
}

IScrollingControl& SpringAddon::Scrolling() const { return AsScrolling(Control()); }

void SpringAddon::OnAttached() {
  Addon::OnAttached();
  springAnimation = std::make_shared<Animation>();
  springAnimation->duration = SpringSeconds;
  springAnimation->easing = EasingFunctions::Expo.Out();
  springAnimation->OnFinish() += [this] { isInSpringArea = false; };
  AutoDispose(springAnimation);

  Scrolling().CustomDragHandler = {this, &SpringAddon::OnContentDragged};
  ui::Control& viewport = base::Deref(Scrolling().ContentHolder().Parent());
  SafeSubscribe(viewport.MousePress(), {this, &SpringAddon::StopSpringAnimation});
  SafeSubscribe(viewport.MouseRelease(), {this, &SpringAddon::OnDragEnded});
  SafeSubscribe({*Control(), IScrollingControl::MomentumFinished}, {this, &SpringAddon::OnDragEnded});
}

void SpringAddon::OnDestroy() {
  if (Control()) Scrolling().CustomDragHandler = nullptr;
  Addon::OnDestroy();
}

void SpringAddon::StopSpringAnimation() { springAnimation->Stop(); }

void SpringAddon::OnContentDragged(ui::Control& content, UiVector2 delta) {
  const UiBounds allowed = DragUtil::GetAllowedBoundsInParent(content);
  const UiVector2 strength = ToUiVector2(Control()->Size()) * SpringStrength;
  const UiVector2 from = content.Position();
  const UiVector2 to = {MoveWithSpring(from.x, delta.x, allowed.Left(), allowed.Right(), strength.x),
                        MoveWithSpring(from.y, delta.y, allowed.Top(), allowed.Bottom(), strength.y)};
  isInSpringArea = !allowed.Contains(to);
  content.MoveTo(to);
}

void SpringAddon::OnDragEnded() {
  ui::Control& content = Scrolling().ContentHolder();
  const UiBounds allowed = DragUtil::GetAllowedBoundsInParent(content);
  const UiVector2 start = content.Position(), end = Clamp(start, allowed);
  if (allowed.Contains(start)) return;
  if (!Application::IsInPlayMode()) return content.MoveTo(end);
  springAnimation->onProgress = [this, start, end](float value) {
    Scrolling().ContentHolder().MoveTo(UiVector2::Lerp(start, end, value));
  };
  springAnimation->Start();
}

}  // namespace ui
