/*
 * Adds the favourite mark and the buff effects to what the base class shows of a side. IsBuffed
 * decides once for each new data, from a full user if there is one and otherwise from the match
 * participant.
 */
#include "screens/teams/TeamControl.h"

#include "model/squad/SquadDataWrapper.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserIds.h"
#include "screens/cards/BuffedRating.h"
#include "screens/teams/ShownRating.h"

namespace screens {

void TeamControl::Describe(base::Description<TeamControl>& type) {
  using Self = TeamControl;
  type.Name("TeamControl").Base<BaseTeamControl>();
  DescribeParts(type);
  ui::SkinParts<&Self::favoriteGroup, &Self::homeBuffedPlayerVfx, &Self::awayBuffedPlayerVfx>(type);
}

void TeamControl::OnDataChanged() {
  BaseTeamControl::OnDataChanged();
  const TeamControlData& team = Team();
  favoriteGroup->SetVisible(team.isFavourite);

  const bool isBuffed = IsBuffed();
  // Both labels are coloured, whichever side this is; only the effects below depend on it.
  for (const auto& ovr : {homeOvrLabel, awayOvrLabel}) ColorRating(*ovr, isBuffed, ui::UiColor::White);
  // At most one effect burns, and none while the rating is hidden.
  homeBuffedPlayerVfx->Show(isBuffed && team.isHome && !team.hideOvr);
  awayBuffedPlayerVfx->Show(isBuffed && !team.isHome && !team.hideOvr);
}

bool TeamControl::IsBuffed() const {
  // Comes first, so that a running tutorial suppresses the buff whatever the data says.
  if (model::TutorialModel::Instance().IsTutorialInProgress()) return false;
  if (Team().user) return Team().user->squad->IsBuffed();
  const auto& side = Team().matchParticipant;
  // An unknown side has no participant and counts as not buffed.
  return side && IsShownBuffed(model::UserIdOf(*side), side->hasBuffedPlayers);
}

}  // namespace screens
