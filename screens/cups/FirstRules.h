#pragma once

#include "screens/results/CompetitionInfoPopup.h"

namespace screens {

// Explains a competition to a user who has never seen it on this device. Later calls do nothing.
void ShowRulesOnce(CompetitionType competition);

}  // namespace screens
