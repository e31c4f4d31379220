#pragma once

#include "screens/lineup/LineupListItem.h"
#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "screens/teams/CompetitionMatch.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Somebody of the lineup can't play, so the match doesn't begin. It shows who and why, and leads to the squad's tab,
// from where the match begins once all are ready. A tap on a tired player rests him.
class TeamNotReadyPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<TeamNotReadyPopup>& type);

 protected:
  void OnConstructed(const TeamNotReady& waitingMatch = {.matchType = match::MatchType::Stadium});
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void OnSquadUpdated();
  void OnPlayerClick(ui::EventArgument& argument);
  void OnManageButtonClick();
  void Track() const;

  std::shared_ptr<LineupListItem> lineupControl;
  std::shared_ptr<ui::Label> playerCountLabel;
  std::shared_ptr<ui::ListControl> infoListControl;
  std::shared_ptr<ui::Button> manageButton;
  TeamNotReady waitingMatch;
  std::string trackingId;
  bool isManaging = false;
};

// How many players have a problem of a kind.
class SquadInfoListItem : public ui::ListItem {
 public:
  enum class SquadInfoType : int32_t { Tired, NoContract, CanBeLevelUp, BeingSold, ContractsExpiring };
  struct SquadInfoListItemData {
    SquadInfoType infoType = {};
    int32_t count = 0;
  };

  static void Describe(base::Description<SquadInfoListItem>& type);

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> statusImage;
  std::shared_ptr<ui::Label> countLabel, statusLabel;
};
void Describe(base::Description<SquadInfoListItem::SquadInfoListItemData>& type);

}  // namespace screens
