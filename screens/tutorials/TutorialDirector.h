#pragma once

#include "match/data/MatchData.h"
#include "screens/match/UserInputManager.h"
#include "screens/tutorials/TutorialMatchPopup.h"

namespace match {
class MatchModel;
}

namespace screens {

struct Lesson;
class TutorialDialog;
class TutorialErrorMessage;
class TutorialHandController;
class TutorialPopupMessage;
class TutorialProgressDialog;
class TutorialQuest;

// Leads the user through his first matches, as a layer over the match screen. In the first match each chance is a
// lesson: what isn't its subject can't be done, a hand shows what can, and without a goal it comes again. The second
// match tells in time what defending and saving are about, the third sets a task. Afterwards it only corrects mistakes.
//
// Whoever plays the match asks it between the chances, and lets time stand still while it says so.
class TutorialDirector : public ui::Control, public ui::IUiUpdatable {
 public:
  static void Describe(base::Description<TutorialDirector>& type);
  static bool IsNeededFor(const match::MatchData& matchData);

  void InitializeAll(match::MatchModel& model, UserInputManager& input);
  base::Routine BeforeMatch();
  base::Routine BeforeHighlight(const match::Highlight& highlight);
  bool HoldsMatch() const;                       // something has to be read first
  bool PlaysAgain(match::Highlight& highlight);  // which has ended; it is then as new
  base::Routine AfterMatch();
  float StartOfTip() const;  // how far down the screen it is written what went wrong, as a part of its height

  void Update(float deltaSeconds) override;

 protected:
  void OnDestroy() override;

 private:
  using PopupType = TutorialMatchPopup::PopupType;
  struct Moment {
    UserInputMode mode = UserInputMode::None;
    int32_t inputs = 0;
    friend bool operator==(const Moment&, const Moment&) = default;
  };

  bool IsMatch(int64_t index) const;  // of the tutorial matches
  void Begin(const match::Highlight& highlight);
  void End(const match::Highlight& highlight);
  void GoOn();  // he does it, or has read it
  void OnMoment(const Moment& moment);
  UserInputManager::Limits LimitsOf(const Lesson& subject, bool isFirst);
  void Teach(const Moment& moment);
  void TeachSaving();
  void GuideHand();
  void EndShotThatComesBack();
  bool ShowLesson(PopupType type);  // once
  void CloseLesson();
  bool IsGoodPass(match::Vector3 target) const;
  match::PlayerId Receiver() const;
  match::Vector3 SpaceAhead() const;                  // where a pass ahead of him belongs
  static const match::PropItemWrapper* MarkedArea();  // of this lesson, if it has one

  template <class Popup, class... Args>
  base::Routine Read(Args... args);  // opens it, and waits until it is closed

  std::shared_ptr<TutorialDialog> dialog;
  std::shared_ptr<TutorialProgressDialog> progressDialog;
  std::shared_ptr<TutorialPopupMessage> message;
  std::shared_ptr<TutorialQuest> quest;
  std::shared_ptr<TutorialErrorMessage> errorMessage;
  std::shared_ptr<TutorialHandController> hand;

  match::MatchModel* model = nullptr;  // both outlive it
  UserInputManager* input = nullptr;
  bool isPlaying = false;  // a chance
  Moment now;
  int32_t attempts = 0;               // that the present lesson has taken
  int32_t attacks = 0, defences = 0;  // that were introduced
  bool hasSaved = false;
  std::vector<PopupType> shownLessons;
  std::string instruction;  // of this moment
  std::weak_ptr<TutorialMatchPopup> lesson;
  std::weak_ptr<ui::Control> reading;  // what holds the match
  float secondsWaited = 0;
  std::optional<match::Vector3> pointedAt;  // on the pitch, by the hand
};

}  // namespace screens
