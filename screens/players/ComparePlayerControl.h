#pragma once

#include "model/squad/PlayerAttributesWrapper.h"
#include "screens/cards/PlayerCardControl.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListControl.h"

namespace ui {
class Animation;
}

namespace screens {

// Compares a player with one of the user's squad, whom he picks from a drawer. It covers whoever holds it.
//
//   compareButton->Click() += [this] { comparePlayerControl->Show(player); };
class ComparePlayerControl : public ui::Control {
 public:
  static void Describe(base::Description<ComparePlayerControl>& type);

  // A model::PlayerDataWrapper of the squad; or a TransferPlayerInfoWrapper, for whom only those are offered who could
  // play where he does.
  void Show(base::Value player);
  bool GoBack();  // from the comparison to the drawer, from there to what it covers. False when it isn't open
  void OnBackKey(ui::EventArgument& keyDown);  // also for what it covers, which may still have the focus

 protected:
  void OnConstructed();
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  enum class View { Closed, Drawer, MatchUp };

  void Move(View next);
  void Place(float openness, float matchUpShare);
  void OnPlayerCardClicked(ui::ListItem& item);

  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Group> selectDrawer, matchUpGroup;
  std::shared_ptr<ui::Button> closeButton, backButton;
  std::shared_ptr<ui::Label> noSquadPlayersLabel, noSubsPlayerLabel, maxOvrTargetLabel, maxOvrSelectedLabel;
  std::shared_ptr<ui::ListControl> squadList, subsList, statsCompareList;
  std::shared_ptr<PlayerCardControl> targetPlayerCard, selectedPlayerCard;

  base::Value target;
  View view = View::Closed;
  float open = 0, matchUp = 0;  // how far each of them shows
  std::shared_ptr<ui::Animation> fadeAnimation;
};

// One skill of both players. The better one has the green bar.
class StatCompareListItem : public ui::ListItem {
 public:
  struct StatCompareData {
    model::PlayerAttributeType stat = {};
    int32_t leftValue = 0, rightValue = 0;
    int32_t minStatsValue = 0, maxStatsValue = 0;  // of all skills that are compared
  };

  static void Describe(base::Description<StatCompareListItem>& type);

  ui::UiColor WinnerColor, LoserColor;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Label> leftStatLabel, statLabel, rightStatLabel;
  std::shared_ptr<ui::Image> leftProgressImage, rightProgressImage;
};
void Describe(base::Description<StatCompareListItem::StatCompareData>& type);

}  // namespace screens
