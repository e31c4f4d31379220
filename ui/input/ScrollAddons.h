#pragma once

#include "base/DateTime.h"
#include "ui/events/Events.h"
#include "ui/layout/Alignment.h"
#include "ui/layout/UiBounds.h"
#include "ui/render/IUiUpdatable.h"
#include "ui/tree/Component.h"

// What makes scrolling feel right: content glides on when it is let go, and gives way at its ends like rubber.
namespace ui {

class Animation;

// A control with content that is moved inside its parent, the viewport, to which the drags go.
class IScrollingControl {
 public:
  static const EventType MomentumFinished;  // on the scrolling control

  virtual ~IScrollingControl() = default;
  virtual Control& ContentHolder() const = 0;
  virtual bool HasSpring() const = 0;

  base::Callback<void(Control& content, UiVector2 delta)> CustomDragHandler;  // moves the content, where it is set
};

class MomentumAddon : public Addon, public IUiUpdatable {
 public:
  static void Describe(base::Description<MomentumAddon>& type) { type.Name("MomentumAddon").Base<Addon>(); }

  void Update(float deltaSeconds) override;
  bool GlidesTooFastToAim() const;  // at what lies in the content

 protected:
  void OnAttached() override;

 private:
  IScrollingControl& Scrolling() const;
  void StopMomentum();
  void UpdateMomentum(EventArgument& argument);
  void StartScrollAnimation();
  bool ShouldGlide() const;
  bool Glide(float deltaSeconds);  // whether it goes on

  UiVector2 momentum;  // pixels a second
  bool isAnimating = false;
  base::TimeSpan lastTimeMomentumAdded;
  float decelerationFactor = 0;
  UiVector2 lastPosition;
};

class SpringAddon : public Addon {
 public:
  static void Describe(base::Description<SpringAddon>& type) { type.Name("SpringAddon").Base<Addon>(); }

  bool IsInSpringArea() const { return isInSpringArea; }  // the content is beyond one of its ends
  void StopSpringAnimation();

 protected:
  void OnAttached() override;
  void OnDestroy() override;

 private:
  IScrollingControl& Scrolling() const;
  void OnContentDragged(ui::Control& content, UiVector2 delta);
  void OnDragEnded();

  bool isInSpringArea = false;
  std::shared_ptr<Animation> springAnimation;
};

}  // namespace ui
