#pragma once

#include "model/competitions/CupWrappers.h"

namespace screens {

// What results show when they are opened alone: matches that the user has missed, and a cup that he has won.
model::MatchList SampleMissedMatches();
std::shared_ptr<const model::PreviousCupResultWrapper> SampleCupResult();

}  // namespace screens
