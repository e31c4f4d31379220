#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"

namespace screens {

// The bar on top of a match: who plays, and the score. While the user aims at the goal, it shows shooter and goalkeeper
// instead.
class MatchTopControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchTopControl>& type);

  void InitializeAll(const match::MatchData& matchData);
  void RefreshScoreText(const match::MatchData& matchData);
  // Its minute, and who attacks in it.
  void ShowHighlight(const match::Highlight& highlight);

  void ShowShootingCompare(const match::MatchData& matchData, match::PlayerId shooter, match::PlayerId goalkeeper);
  void FadeOutCompareGroup();

 protected:
  void OnDestroy() override;

 private:
  void RefreshCompareData(const match::MatchData& matchData, match::PlayerId shooter, match::PlayerId goalkeeper);
  base::Routine GoToShootingMode();
  base::Routine GoToPassingMode();
  base::Routine AnimateAttackingGroup(bool isHomeAttacking);

  std::shared_ptr<ui::Image> playerAttackingGroup, opponentAttackingGroup;
  std::shared_ptr<ui::Label> smallMatchTimeText;
  std::shared_ptr<ui::Group> scoreAndTimerGroup, shootingCompareGroup, strikerGroup, goalkeeperGroup, ovrCompare;
  std::shared_ptr<ui::Image> playerLine, playerEmblem, opponentLine, opponentEmblem, aggregateGroup;
  std::shared_ptr<ui::Image> playerImage, opponentImage, arrowStriker, arrowGK;
  std::shared_ptr<ui::Label> playerTeamName, opponentTeamName, homeScoreLabel, awayScoreLabel, aggregateLabel;
  std::shared_ptr<ui::Label> ovrStriker, ovrGK, strikerName, gkName;

  model::MatchScore shown;
  base::Routine modeChangeAnimation, attackingAnimation;
};

}  // namespace screens
