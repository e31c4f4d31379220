#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

class BallActionControl;
class ChanceDifficultyControl;
class MatchHUD;
class MatchTimer;
class MatchTopControl;
class MatchVfxControl;
class PenaltyShootoutControl;
class PlayerCardIndicator;
class PlayerIndicatorController;
class TackleIndicatorRenderer;

// All that is written over a match, and what covers the pitch between two highlights.
class MatchUiController : public ui::Control {
 public:
  static void Describe(base::Description<MatchUiController>& type);

  void InitializeAll(const match::MatchData& matchData);
  void OnHighlightStarted(const match::MatchData& matchData);
  void Tick(const match::MatchData& matchData);

  void ShowPitch() { fadeOutImage->SetSmartAlpha(0); }
  base::Routine FadeIn();  // of the pitch: the cover goes away
  base::Routine FadeOut(bool animate);
  // Says that penalties follow, and whose turn it is.
  base::Routine AnnouncePenalty(const match::Highlight& highlight, const match::MatchData& matchData);
  // Tells how the highlight ended, above whatever is written at the bottom of the screen: from `end` on, as a part of
  // its height. Both have to outlive it.
  base::Routine PreviousHighlightResultAnimation(const match::Highlight& highlight, const match::MatchData& matchData,
                                                 float end);

  MatchTopControl& TopControl() const { return *matchTopControl; }
  PlayerIndicatorController& PlayerIndicators() const;
  PlayerCardIndicator& PlayerCard() const { return *playerCardIndicator; }
  TackleIndicatorRenderer& TackleIndicator() const { return *tackleIndicatorRenderer; }

  static void UpdateScoreIfNeeded(const match::Highlight& highlight, match::MatchData& matchData);

 protected:
  void OnDestroy() override;

 private:
  void ShowCarrier(const match::MatchData& matchData, match::PlayerId player);
  void PlaceResult(float end);

  std::shared_ptr<ui::Image> fadeOutImage;
  std::shared_ptr<ui::Group> mainContent;
  std::shared_ptr<MatchTopControl> matchTopControl;
  std::shared_ptr<MatchVfxControl> matchVfxControl;
  std::shared_ptr<MatchTimer> matchTimer;
  std::shared_ptr<BallActionControl> ballActionControl;
  std::shared_ptr<ChanceDifficultyControl> chanceDifficultyControl;
  std::shared_ptr<PenaltyShootoutControl> penaltyShootoutControl;
  std::shared_ptr<PlayerCardIndicator> playerCardIndicator;
  std::shared_ptr<MatchHUD> matchHud;
  std::shared_ptr<TackleIndicatorRenderer> tackleIndicatorRenderer;
  base::Routine fadeInFrameRoutine, calloutFrameRoutine;
};

}  // namespace screens
