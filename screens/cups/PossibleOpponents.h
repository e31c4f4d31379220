#pragma once

#include "model/competitions/CupWrappers.h"

namespace screens {

// Who may meet the user in his tie of the next round, while the tie that decides it isn't over: "Adlersee / Westmere".
// Nothing where both sides are known.
std::string PossibleOpponents(const std::vector<std::shared_ptr<const model::CupRoundWrapper>>& rounds,
                              const model::CupTieWrapper& nextTie);

}  // namespace screens
