/*
 * Takes a kick from planned to in flight and finds it again by its id. BufferKick hands out the
 * ids, StartKick moves a kick into the single active slot, and Clear empties both places.
 */
#include "football/match/MatchPassContext.h"

#include "football/match/StateFields.h"

namespace football {

void MatchPassContext::BufferKick(std::shared_ptr<IKickData> kick) {
  kick->id = nextKickActionId++;
  bufferedKicks.push_back(std::move(kick));
}

void MatchPassContext::StartKick(std::shared_ptr<IKickData> kick) {
  // Other buffered kicks stay; one that was never buffered keeps its id of -1.
  std::erase(bufferedKicks, kick);
  kick->ballWasKicked = true;
  activeBallKick = std::move(kick);
}

void MatchPassContext::Clear() {
  activeBallKick.reset();
  bufferedKicks.clear();
}

std::shared_ptr<IKickData> MatchPassContext::GetKickData(int32_t id) const {
  // Validity isn't asked here, unlike in ActiveBallKick().
  if (activeBallKick && activeBallKick->id == id) return activeBallKick;
  for (const auto& kick : bufferedKicks)
    if (kick->id == id) return kick;
  return nullptr;
}

void MatchPassContext::VisitFields(StateFields& fields) {
  fields("NextKickActionId", nextKickActionId)("ActiveBallKick", activeBallKick)("BufferedKicks", bufferedKicks);
}

}  // namespace football
