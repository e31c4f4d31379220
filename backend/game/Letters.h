#pragma once

#include "backend/game/Requests.h"
#include "core/json/JsonData.h"

// What comes to the user's club without his doing is told by letters, as soon as he is there.
namespace backend {

void TellGifts(const Turn& turn, const Communication::ClaimedTrophyRoadMilestone& milestone);

// Each is taken once.
std::vector<core::JsonData> TakeLetters(const Turn& turn);

}  // namespace backend
