#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "screens/cards/PlayerPicture.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/controls/ProgressImage.h"

namespace screens {

// The bar on top of a match: who plays, and the score. While the user aims at the goal, it shows shooter and goalkeeper
// instead.
class MatchTopControl : public ui::Control {
 public:
  static void Describe(base::Description<MatchTopControl>& type);

  bool ShowsTeamRatings = false;  // below the names

  void InitializeAll(const match::MatchData& matchData);
  void RefreshScoreText(const match::MatchData& matchData);
  // One that begins: its minute, first on a large clock, and then who attacks in it.
  void ShowHighlight(const match::Highlight& highlight);
  void HideHighlight();  // until the next one begins

  void ShowShootingCompare(const match::MatchData& matchData, match::PlayerId shooter, match::PlayerId goalkeeper);
  void FadeOutCompareGroup();

 protected:
  void OnStart() override;
  void OnDestroy() override;

 private:
  void SetHomeAndAwayTeam(const match::MatchData& matchData);
  void RefreshMatchTime(int32_t minute);
  void SetFullBackgroundProgress(float share);
  void RefreshCompareData(const match::MatchData& matchData, match::PlayerId shooter, match::PlayerId goalkeeper);
  base::Routine GoToShootingMode();
  base::Routine GoToPassingMode();
  base::Routine IntroduceHighlight(bool hasMinute, bool isHomeAttacking);

  std::shared_ptr<ui::Group> scoreAndTimerGroup, timerHolderGroup, playerRatingGroup, opponentRatingGroup;
  std::shared_ptr<ui::Image> background, playerLine, playerEmblem, opponentLine, opponentEmblem, aggregateGroup;
  std::shared_ptr<ui::Image> playerAttackingGroup, opponentAttackingGroup, smallMatchTimeGroup;
  std::shared_ptr<ui::ProgressImage> timerProgressImage;
  std::shared_ptr<ui::Label> playerTeamName, opponentTeamName, playerTeamOVR, opponentTeamOVR;
  std::shared_ptr<ui::Label> homeScoreLabel, awayScoreLabel, aggregateLabel, smallMatchTimeText, matchTimeText;
  std::shared_ptr<ui::Group> shootingCompareGroup, strikerGroup, goalkeeperGroup, ovrCompare;
  std::shared_ptr<PlayerPicture> playerImage, opponentImage;
  std::shared_ptr<ui::Image> playerEmblemCompare, opponentEmblemCompare;
  std::shared_ptr<ui::Image> arrowStriker, arrowGK;
  std::shared_ptr<ui::Label> ovrStriker, ovrGK, strikerName, gkName, strikerPosition, gkPosition;

  model::MatchScore shown;
  bool showsPenalties = false;
  int32_t strikerOvr = 0, goalkeeperOvr = 0;
  base::Routine modeChangeAnimation, highlightAnimation;
};

}  // namespace screens
