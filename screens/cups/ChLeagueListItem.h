#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A club in the table of a champions league group. It shows a model::ChampionsLeagueParticipantWrapper; places that
// lead on are green, and the user's own row has another colour.
class ChLeagueListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<ChLeagueListItem>& type);

  void ShowRank(int32_t position);  // from 0; in place of that of its data

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void OnClick();

  std::shared_ptr<ui::Image> background, emblem, pointsBack;
  std::shared_ptr<ui::Label> rank, clubName, userName, matchesPlayedLabel, winsLabel, drawsLabel, lossesLabel;
  std::shared_ptr<ui::Label> goalDifferenceLabel, leaguePoints;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx;
};

}  // namespace screens
