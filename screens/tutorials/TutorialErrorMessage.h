#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "match/data/MatchEvents.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace football {
struct OpponentTeamTookTheBallEvent;
}

namespace screens {

// Tells the user of a first match what went wrong with what he did: in a box that rises and fades. Each message cuts
// the one before it short.
class TutorialErrorMessage : public ui::Control {
 public:
  static void Describe(base::Description<TutorialErrorMessage>& type);

  void InitializeAll(std::shared_ptr<const match::MatchData> data);  // once the match has its events
  void SubscribeToEvents();                                          // of each highlight, while it has its engine
  void Tick();                                                       // in each of its frames
  void HideMessage();
  float Start() const;  // how far down the screen its box begins in the end, as a part of its height; 1 without one

 protected:
  void OnDestroy() override;

 private:
  void OnDragGestureTooFastEvent(const match::DragGestureTooFastEvent& event);
  void OnShootingNotAccurateEvent(const match::ShootingNotAccurateEvent& event);
  void OnReleaseIntoMarkedAreaEvent(const match::ReleaseIntoMarkedAreaEvent& event);
  void OnOpponentTeamTookTheBall(const football::OpponentTeamTookTheBallEvent& event);
  void ShowMessage(const char* key, const char* toastName, bool showFullscreenBack);
  base::Routine FadeAnim(bool showFullscreenBack);

  std::shared_ptr<ui::Image> fullscreenBack, background;
  std::shared_ptr<ui::Label> messageLabel;
  base::Routine fadeAnim;
  std::shared_ptr<const match::MatchData> matchData;
  match::PlayerId lastUserPlayerWithBall;  // none until somebody of his had it
};

}  // namespace screens
