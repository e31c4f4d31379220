#include "match/flow/MatchResults.h"
#include "model/popups/PopupFor.h"
#include "screens/results/CompetitionEndPopup.h"
#include "screens/results/CompetitionInfoPopup.h"
#include "screens/results/CompetitionRecapPopup.h"
#include "screens/results/FadingLine.h"
#include "screens/results/LeagueEndPopup.h"
#include "screens/results/MatchFullScreenPopup.h"
#include "screens/results/MatchParticipantControl.h"
#include "screens/results/MatchRecapListItem.h"
#include "screens/results/MatchRewardsPopup.h"
#include "screens/results/RecapPopups.h"
#include "screens/results/TripleCrownInfoPopup.h"
#include "screens/results/TripleCrownResultPopup.h"

namespace screens {

void RegisterResultsTypes() {
  base::RegisterTypes<ClRecapPopup>();
  base::RegisterTypes<CompetitionEndPopup>();
  base::RegisterTypes<CompetitionInfoListItem>();
  base::RegisterTypes<CompetitionInfoPopup>();
  base::RegisterTypes<CompetitionRecapPopup>();
  base::RegisterTypes<CupRecapPopup>();
  base::RegisterTypes<FadingLine>();
  base::RegisterTypes<LeagueEndPopup>();
  base::RegisterTypes<LeagueRecapPopup>();
  base::RegisterTypes<MatchFullScreenPopup>();
  base::RegisterTypes<MatchParticipantControl>();
  base::RegisterTypes<MatchPopupHeader>();
  base::RegisterTypes<MatchRecapListItem>();
  base::RegisterTypes<MatchRewardsPopup>();
  base::RegisterTypes<RecapPopup>();
  base::RegisterTypes<TripleCrownInfoPopup>();
  base::RegisterTypes<TripleCrownResultPopup>();
  model::SetPopupFor<match::LateReward>([](const match::LateReward& late) {
    late.isAwaited ? MatchRewardsPopup::ShowNow(late.match) : MatchRewardsPopup::ShowWhenHome(late.match);
  });
}

}  // namespace screens
