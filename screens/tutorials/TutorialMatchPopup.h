#pragma once

#include <optional>

#include "base/Routine.h"
#include "match/FootballTypes.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/controls/ProgressImage.h"
#include "ui/motion/TimelineAddon.h"

namespace screens {

// A lesson over the darkened match: a line of text, and a picture or a hand that shows how it is done.
//
// Three lessons close at a tap. The others let every touch through to the match, and whoever opened them closes them
// when the user does what they show.
class TutorialMatchPopup : public TellmarBlurFullscreenPopup {
 public:
  enum class PopupType : int32_t {
    Movement,
    Shooting,
    CurvedShooting,
    Passing,
    DefendingJoystick,
    Tackling,
    DefendingButtonHold,
    SlideTackle,
    SwitchPlayer,
    ThroughBall
  };

  static void Describe(base::Description<TutorialMatchPopup>& type);

  PopupType Type = PopupType::Movement;

  static std::string GetDescription(PopupType type);

 protected:
  // Where the teammate stands whom a pass should reach.
  void OnConstructed(PopupType type = PopupType::Movement, std::optional<match::Vector3> teammate = {});
  void OnStart() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  bool ClosesAtTap() const;
  void PrepareUI();
  match::Vector2 PlaceOfTeammate() const;

  base::Routine SwipeAnimation();
  base::Routine PassAnimation();
  base::Routine TapAnimation(ui::Image& hand, ui::Image& circle);
  base::Routine DefendingButtonHoldAnimation();
  base::Routine CurvedSwipeAnimation();

  std::shared_ptr<ui::Group> joystickPlaceholder, swipeGroup, passGroup, throughPassGroup, defendingGroup,
      curveSwipeGroup, curveHandCircle;
  std::shared_ptr<ui::Label> description, throughPassDescription;
  std::shared_ptr<ui::Image> image, trailImage, passCircle, passHand, throughPassCircle, throughPassHand;
  std::shared_ptr<ui::Image> defendingCircle, defendingHand;
  std::shared_ptr<ui::ProgressImage> curveSwipeProgress;
  std::optional<match::Vector3> teammate;
  base::Routine demonstration;
};

}  // namespace screens
