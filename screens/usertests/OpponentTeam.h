#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListControl.h"
#include "ui/overlays/Popup.h"

namespace match {
struct TeamSetting;
}

namespace screens {

struct OpponentTeamData {
  int32_t difficulty = 0;  // 0 is the easiest
  int32_t teamName = 0;    // a match::TeamName
  int32_t teamOvr = 0;
  int32_t matchesToUnlock = 0;
  int32_t matchesPlayed = 0;
};
void Describe(base::Description<OpponentTeamData>& type);

// A national team to play against, grey and locked until the user has played enough matches. A click makes it the
// opponent.
class OpponentTeam : public ui::ListItem {
 public:
  static void Describe(base::Description<OpponentTeam>& type);

  void SetData(const OpponentTeamData& data);
  using ListItem::SetData;

 protected:
  void OnStartInRuntime() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnOpponentTeamClick();

  std::shared_ptr<ui::Group> opponentPanelContent, lockGroup;
  std::shared_ptr<ui::Image> background, teamEmblem;
  std::shared_ptr<ui::Label> teamName, teamOvr, difficulty, unlockDescription;
};

// The opponents of a play test, from the easiest on. Whoever is chosen plays at once, on the full match screen.
class UserTestChooseOpponentPopup : public ui::Popup {
 public:
  static void Describe(base::Description<UserTestChooseOpponentPopup>& type);

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  void OnItemClicked(ui::ListItem& card);
  static void PlayAgainst(const match::TeamSetting& opponent);

  std::shared_ptr<ui::Image> emblem;
  std::shared_ptr<ui::ListControl> opponents;
};

}  // namespace screens
