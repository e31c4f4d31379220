/*
 * Finds the blueprint and the figure that belong to a player's number.
 */
#include "match/scene/MatchSceneReferences.h"

#include "base/Checked.h"

namespace match {

const MatchBlueprints::Player& MatchSceneReferences::GetBlueprint(int32_t playerId) const {
  // Asked first, since by number alone a goalkeeper would pass for a field player of his side.
  if (PlayerId{playerId}.IsGoalkeeper()) return matchBlueprints.goalkeeperBlueprint;
  return playerId >= football::PlayersInTeam ? matchBlueprints.awayPlayerBlueprint
                                             : matchBlueprints.homePlayerBlueprint;
}

PlayerView MatchSceneReferences::GetPlayerView(PlayerId player) const {
  // The list may be shorter than the number asked for, as before the first highlight; that gives
  // null.
  const bool isShown = player.IsValid() && size_t(player.id) < animationControllers.size();
  return isShown ? animationControllers[size_t(player.id)] : nullptr;
}

Vector3 MatchSceneReferences::GetPlayerPosition(PlayerId player) const {
  return base::Deref(GetPlayerView(player).Get()).Node().Position();
}

}  // namespace match
