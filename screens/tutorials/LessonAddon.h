#pragma once

#include <optional>

#include "model/tutorials/TutorialTracker.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"

namespace screens {

// What the lessons of screens have in common: each points at one thing at a time, tells analytics how far the user
// comes, and ends with its screen.
class LessonAddon : public ui::Addon {
 public:
  static void Describe(base::Description<LessonAddon>& type);

 protected:
  void OnDestroy() override;

  void PointAt(TutorialFullScreenPopupData what);  // and no longer at anything else
  void PointAt(ui::Control* control, const char* textKey, TutorialHandType hand = TutorialHandType::Default);
  void StopPointing();
  bool IsPointing() const { return highlightPopup && !highlightPopup->IsDestroyed(); }
  const std::shared_ptr<TutorialFullScreenPopup>& HighlightPopup() const { return highlightPopup; }

  void Track(model::TutorialTrackingStep step);
  void AfterFrames(int frames, base::Callback<void()> action);  // not when it has ended by then

  static ui::Control* NavigationItem(int index);  // of the main screen; none without one
  static constexpr int SquadItem = 1, HomeItem = 2, TransfersItem = 4;

 private:
  std::shared_ptr<TutorialFullScreenPopup> highlightPopup;
  std::optional<model::TutorialTracker> tracker;
};

}  // namespace screens
