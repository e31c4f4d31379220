/*
 * Registers the controls and rows of this directory with the type system in a single call, so that
 * a new type needs its own line here.
 */
#include "screens/teams/ClubTableRow.h"
#include "screens/teams/MatchHeaderListItem.h"
#include "screens/teams/MatchListItem.h"
#include "screens/teams/MatchPreviewControl.h"
#include "screens/teams/MatchStatControl.h"
#include "screens/teams/MatchStatRenderer.h"
#include "screens/teams/SmallTeamControl.h"
#include "screens/teams/TeamControl.h"
#include "screens/teams/TeamOvrControl.h"
#include "screens/teams/UserTeamControl.h"

namespace screens {

void RegisterTeamsTypes() {
  base::RegisterTypes<ClubTableRow>();
  base::RegisterTypes<MatchHeaderListItem>();
  // A nested data type is registered apart from its row. The other rows and controls here have
  // only themselves registered, not their data.
  base::RegisterTypes<MatchHeaderListItem::MatchHeaderListItemData>();
  base::RegisterTypes<MatchListItem>();
  base::RegisterTypes<MatchPreviewControl>();
  base::RegisterTypes<MatchStatControl>();
  base::RegisterTypes<MatchStatRenderer>();
  base::RegisterTypes<SmallTeamControl>();
  base::RegisterTypes<TeamControl>();
  // TeamEmblem has no include of its own above; it comes in through one of the other headers, so
  // removing one of those can break this line.
  base::RegisterTypes<TeamEmblem>();
  base::RegisterTypes<TeamOvrControl>();
  base::RegisterTypes<UserTeamControl>();
}

}  // namespace screens
