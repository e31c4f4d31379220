#pragma once

#include "screens/popups/FullscreenPopup.h"
#include "ui/motion/TimelineAddon.h"

namespace screens {

enum class TutorialHandType : int32_t { Default, BottomHand, DragHandStart, DragHandEnd, None };

struct TutorialFullScreenPopupData {
  std::weak_ptr<ui::Control> ControlToHighlight;  // none: all is dark
  std::string MessageText;
  TutorialHandType HandType = TutorialHandType::Default;
  std::weak_ptr<ui::Control> ForceHandPositionControl;  // the hand points here instead of into the window
  bool ShowContinueButton = false;
  bool UseBottomMessageGroup = false;  // the message stands in the middle of the screen, not over the window
  std::optional<float> ForceBottomMessagePosition;  // design pixels between the message and the window
};

// Points at one control of the screen: everything else is dimmed and can't be touched. The control itself gets taps and
// drags as ever, and wherever it moves the window follows.
//
//   highlight = TutorialFullScreenPopup::Show({.ControlToHighlight = ui::Weak(&playButton)});
//   SafeSubscribe(highlight->Click(), {this, &Lesson::OnTapBesideIt});
//   highlight->Destroy();
//
// Nobody gets past it: lessons open it through a LessonAddon, which sees to it that what it shows can be tapped.
class TutorialFullScreenPopup : public FullscreenPopup, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<TutorialFullScreenPopup>& type);

  static std::shared_ptr<TutorialFullScreenPopup> Show(TutorialFullScreenPopupData data);
  using FullscreenPopup::Show;

  const TutorialFullScreenPopupData& Data() const { return data; }
  bool IsWaiting() const { return isWaiting; }
  void SetIsWaiting(bool value);                    // then it shows nothing, and nothing at all can be touched
  const ui::Control* Beneath(ui::UiVector3 point);  // what a tap through the window would reach
  void SetBottomMessageOverride(const std::string& messageText);  // empty hides it
  ui::Group& TapGroup() const { return *tapGroup; }               // the window

  void Update(float deltaSeconds) override;

 protected:
  void OnConstructed(TutorialFullScreenPopupData value = {});
  void OnStartInIsolationMode() override;
  void OnStartInRuntime() override;

 private:
  void RefreshPositions();
  void CutWindow();
  void PlaceHand();
  void PlaceMessage();
  void ShowHand();
  void RefreshWindow();

  std::shared_ptr<ui::Group> topGroup, messageGroup, buttonOverideGroup, bottomMessageOverrideGroup, bottomMessageGroup;
  std::shared_ptr<ui::Group> middleGroup, leftGroup, tapGroup, tapHandHolder, rightGroup, bottomGroup;
  std::shared_ptr<ui::Group> handPointingGroup, bottomHandPointingGroup, dragHandPointingGroup,
      dragEndHandPointingGroup;
  std::shared_ptr<ui::Image> handImage, bottomHandImage, dragHandImage, dragEndHandImage;
  std::shared_ptr<ui::Label> info, infoBottom;
  std::shared_ptr<ui::Button> continueButton;

  TutorialFullScreenPopupData data;
  bool hasTarget = false, isWaiting = false;
  ui::UiBounds window;
};

}  // namespace screens
