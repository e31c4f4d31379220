/*
 * Starts the user's competition match through a chain of checks, where a check that fails hands
 * the rest of the chain to a popup as a callback. An unready squad stops it first, then a stronger
 * available team is offered, and last TeamInfoPopup::NameFirst receives the start itself. The
 * callbacks hold copies of the request, so they may run after the caller has returned.
 */
#include "screens/teams/CompetitionMatch.h"

#include <algorithm>

#include "base/Text.h"
#include "model/analytics/TellmarAnalyticUtil.h"
#include "model/popups/PopupFor.h"
#include "model/squad/SquadModel.h"
#include "model/squad/SquadTracking.h"
#include "model/tutorials/TutorialModel.h"
#include "screens/profile/TeamInfoPopup.h"

namespace screens {
namespace {

constexpr int32_t PlayButtonPressed = 8;

// Whose players can all play.
bool HasStrongerSquad() {
  // Equal floored ratings are no improvement: 64 against 64 ends here, before the best team is
  // even built.
  const auto& squad = model::SquadModel::Instance();
  if (squad.BestAvailableTeamOVRFloored() <= squad.OverallQualityOnPitchFloored()) return false;
  // One player who is unknown or can't play rules out the whole team.
  return std::ranges::all_of(squad.Data()->GetBestAvailableTeam(squad.Formation()), [&squad](const std::string& id) {
    const auto player = squad.GetPlayer(id);
    return player && player->CanPlay();
  });
}

}  // namespace

void PlayWithBestSquad(base::Callback<void()> startMatch) {
  // Until every tutorial is finished the match starts at once, without the question.
  if (!HasStrongerSquad() || !model::TutorialModel::Instance().IsEverythingFinished()) return startMatch();
  model::OpenPopupFor(BetterSquadAvailable{std::move(startMatch)});
}

void PlayCompetitionMatch(const match::MatchModel::MatchRequest& request, int32_t roundIndex, std::string stage) {
  if (!model::SquadModel::Instance().IsSquadReady()) {
    // The callback enters this function again from the top, so the squad is checked anew.
    const std::string round = model::TellmarAnalyticUtil::GetCompetitionRound(request.matchType, roundIndex);
    return model::OpenPopupFor(TeamNotReady{request.matchType, round, stage, [request, roundIndex, stage] {
                                              PlayCompetitionMatch(request, roundIndex, stage);
                                            }});
  }
  // Tracked only once the squad is ready, so a press that ends in the popup above isn't counted
  // here.
  model::TrackPlayPressed(PlayButtonPressed, base::ToText(request.matchType));
  PlayWithBestSquad([request] { TeamInfoPopup::NameFirst([request] { match::MatchStarter::StartMatch(request); }); });
}

}  // namespace screens
