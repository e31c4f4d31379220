#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

class BallActionControl;
class MatchTimer;
class MatchTopControl;
class MatchVfxControl;

// All that is written over a match, and the black cover between two highlights.
class MatchUiController : public ui::Control {
 public:
  static void Describe(base::Description<MatchUiController>& type);

  void InitializeAll(const match::MatchData& matchData);
  void OnHighlightStarted();
  void Tick(const match::MatchData& matchData);

  void ShowPitch() { fadeOutImage->SetSmartAlpha(0); }
  base::Routine FadeIn();  // of the pitch: the cover goes away
  base::Routine FadeOut(bool animate);
  // Tells how the highlight ended, which outlives it.
  base::Routine PreviousHighlightResultAnimation(const match::Highlight& highlight);

  static void UpdateScoreIfNeeded(const match::Highlight& highlight, match::MatchData& matchData);

 protected:
  void OnDestroy() override;

 private:
  std::shared_ptr<ui::Image> fadeOutImage;
  std::shared_ptr<ui::Group> mainContent;
  std::shared_ptr<MatchTopControl> matchTopControl;
  std::shared_ptr<MatchVfxControl> matchVfxControl;
  std::shared_ptr<MatchTimer> matchTimer;
  std::shared_ptr<BallActionControl> ballActionControl;
  base::Routine fadeInFrameRoutine;
};

}  // namespace screens
