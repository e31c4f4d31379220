#pragma once

#include <optional>

#include "model/tutorials/TutorialModel.h"
#include "model/tutorials/TutorialTracker.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"

namespace screens {

// What the lessons of screens have in common: each points at one thing at a time, tells analytics how far the user
// comes, and ends with its screen.
//
//   PointAt(&addXpButton, "Tutorial_TrainPlayer_1");
//
// It alone decides whether a lesson may hold the user's taps: only while he can do what it asks for. As soon as
// something else opens over the page, an alert above all, or he is logged out, he is free, and afterwards the lesson
// goes on where it was. While the page is still on its way, nothing can be tapped.
class LessonAddon : public ui::Addon, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<LessonAddon>& type);

  void Update(float deltaSeconds) override;

 protected:
  using Step = model::TutorialTrackingStep;

  void OnDestroy() override;

  // And no longer at anything else; after so many seconds, in which its page opens. Then analytics hear of the step.
  void PointAt(TutorialFullScreenPopupData what, float secondsToOpen = 0, std::optional<Step> whenShown = {});
  void PointAt(ui::Control* control, const char* textKey, TutorialHandType hand = TutorialHandType::Default,
               float secondsToOpen = 0);
  void HoldTaps();  // until it knows what to point at, if that is soon
  void StopPointing();
  bool IsPointing() const;
  bool IsNothingOver() const;  // no popup but its own

  virtual void OnTappedBeside() {}
  virtual void OnOutOfReach() {}  // nothing lies over the page, but what it points at can't be tapped, for seconds

  void Track(Step step);
  // When its popup closes after the lesson. A tap on its button would be too late: the popup hears it first.
  void TrackWhenLeft(model::TutorialType lesson, Step step);
  void AfterFrames(int frames, base::Callback<void()> action);  // not when it has ended by then

  static ui::Control* NavigationItem(int index);  // of the main screen; none without one
  static constexpr int SquadItem = 1, HomeItem = 2, TransfersItem = 4;

 private:
  enum class Reach { Covered, NotYet, Now };
  struct Hint {
    TutorialFullScreenPopupData what;
    float secondsToOpen = 0;
    std::optional<Step> whenShown;
    bool hasTarget = false, onlyHolds = false;
    float secondsOutOfReach = 0;
  };

  Reach Look() const;
  void ShowOverlay(bool isWaiting);
  void CloseOverlay();

  std::optional<Hint> hint;
  std::shared_ptr<TutorialFullScreenPopup> overlay;
  std::optional<model::TutorialTracker> tracker;
};

}  // namespace screens
