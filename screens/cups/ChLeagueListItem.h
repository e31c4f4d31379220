#pragma once

#include "model/competitions/ChampionsLeagueWrappers.h"
#include "screens/teams/ClubTableRow.h"

namespace screens {

// A club in the table of a champions league group. It shows a model::ChampionsLeagueParticipantWrapper; places that
// lead on are green.
class ChLeagueListItem : public ClubTableRow {
 public:
  static void Describe(base::Description<ChLeagueListItem>& type);

  void ShowRank(int32_t position) override;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> pointsBack;
};

}  // namespace screens
