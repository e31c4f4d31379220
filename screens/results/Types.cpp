#include "screens/results/CompetitionInfoPopup.h"

namespace screens {

void RegisterResultsTypes() {
  base::RegisterTypes<CompetitionInfoListItem>();
  base::RegisterTypes<CompetitionInfoPopup>();
}

}  // namespace screens
