#pragma once

#include "match/data/MatchEvents.h"
#include "screens/tutorials/FadingText.h"
#include "ui/controls/Image.h"
#include "ui/motion/TimelineAddon.h"
#include "ui/render/IUiUpdatable.h"

namespace screens {

// The band over a tutorial match that says what to do, with a hand that taps or holds where the joystick isn't. Or it
// counts what the user has to reach: goals, tackles or curved shots. It takes no input.
class TutorialDialog : public ui::Control, public ui::IUiUpdatable {
 public:
  enum class TutorialHandType : int32_t { None, Tap, Hold };

  static void Describe(base::Description<TutorialDialog>& type);

  void InitializeAll();  // once the match has its events
  void Show(const std::string& message, TutorialHandType hand = TutorialHandType::None);
  void ShowGoals(int32_t scoredGoals, int32_t goalsToScore, const std::string& message, bool isTackle = false,
                 bool isCurvedShot = false);
  void Hide();

  void Update(float deltaSeconds) override;

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;

 private:
  void ShowHand(TutorialHandType hand);
  void RefreshProgress(int32_t diff);
  void OnHighlightEnded(const match::HighlightEnded& ended);
  bool IsSuccess(const match::Highlight& highlight) const;

  std::shared_ptr<ui::Label> info, goalLabel;
  std::shared_ptr<ui::Group> goalGroup, handPointingGroup, dragHandPointingGroup;
  std::shared_ptr<ui::Image> goal0, goal1, goal2, goal3, goal4, goal5;
  std::shared_ptr<ui::Image> handImage, dragHandImage;

  FadingText text{*this, 0.3f};
  int32_t currentCount = 0, maxCount = 0;
  bool isTackleAction = false, isCurvedShotAction = false;
  std::shared_ptr<ui::Animation> goalAnimation;
};

}  // namespace screens
