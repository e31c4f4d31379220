#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "screens/interlude/MatchTeamControl.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"

namespace screens {

// Says that a match goes on with penalties, and waits a while for the user to be ready.
class PenaltyShootoutControl : public ui::Control {
 public:
  static void Describe(base::Description<PenaltyShootoutControl>& type);

  void SetData(const match::MatchData& matchData);
  base::Routine ShowUntilContinued();

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  void OnContinueClicked();

  std::shared_ptr<ui::Image> competitionLogoImage;
  std::shared_ptr<MatchTeamControl> userTeamControl, opponentTeamControl;
  std::shared_ptr<ui::Label> competitionNameLabel, competitionLevelLabel, aggregateLabel, aggregateScoreLabel;
  std::shared_ptr<ui::Button> continueButton;
  bool clickedOnContinue = false;
};

}  // namespace screens
