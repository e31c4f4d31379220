#include "match/flow/MatchStarter.h"

#include "match/flow/MatchResults.h"
#include "model/competitions/CLMatchStartingPopupData.h"
#include "model/competitions/ChampionsLeagueModel.h"
#include "model/popups/PopupFor.h"
#include "model/user/UserModel.h"

namespace match {

void MatchStarter::StartMatch(const MatchModel::MatchRequest& request, std::optional<int32_t> tutorialMatchIndex) {
  if (MatchResults::Instance().ShowUnclaimed()) return;
  const auto nextMatch = model::ChampionsLeagueModel::Instance().NextMatchTime();
  if (request.matchType != MatchType::ChampionsLeague && nextMatch &&
      model::ChampionsLeagueModel::IsMatchStartingSoon(*nextMatch))
    return model::OpenPopupFor(model::CLMatchStartingPopupData(*nextMatch));
  model::OpenPopupFor(MatchVersusData{.user = model::UserModel::Instance().Data(),
                                      .request = request,
                                      .matchModel = &MatchModel::Instance(),
                                      .tutorialMatchIndex = tutorialMatchIndex});
}

}  // namespace match
