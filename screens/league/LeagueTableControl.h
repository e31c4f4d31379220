#pragma once

#include "screens/league/LeagueListItem.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// The standings of a league, with the borders of its zones. The user's row never leaves the view: myTeamRenderer covers
// it, and waits at the list's edge while it is scrolled out.
//
//   table->SetData(LeagueModel::Instance().LeagueList());
class LeagueTableControl : public ui::DataControl {
 public:
  using Clubs = std::vector<std::shared_ptr<const model::LeagueUserInfoWrapper>>;

  static void Describe(base::Description<LeagueTableControl>& type);

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  static std::shared_ptr<ui::DataList> RowsOf(const Clubs& clubs);
  void FollowMyRow();

  std::shared_ptr<ui::ScrollList> leagueList;
  std::shared_ptr<LeagueListItem> myTeamRenderer;
  int myTeamRendererIndex = -1;  // of the user's row in the list
};

}  // namespace screens
