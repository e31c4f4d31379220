#include "football/match/FootballEvents.h"

#include "base/Exception.h"

namespace football {

TackleEventBase::TackleEventBase(AnimationTime time, PlayerId tacklingPlayerId, PlayerId tackledPlayerId,
                                 bool isSuccessful, bool isSlidingTackle)
    : FootballEvent(time),
      tacklingPlayerId(tacklingPlayerId),
      tackledPlayerId(tackledPlayerId),
      isSuccessful(isSuccessful),
      isSlidingTackle(isSlidingTackle) {
  if (!tacklingPlayerId.IsValid()) throw base::Exception("tacklingPlayerId must be valid!");
  if (!tackledPlayerId.IsValid()) throw base::Exception("tackledPlayerId must be valid!");
}

}  // namespace football
