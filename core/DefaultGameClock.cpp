/*
 * Reads the device's UTC clock on each call, as an epoch timestamp.
 */
#include "core/DefaultGameClock.h"

#include "core/TimeUtils.h"
#include "platform/frame/Clock.h"

namespace core {

ServerTime DefaultGameClock::CurrentTime() const { return TimeUtils::ToEpochTimestamp(platform::UtcNow()); }

}  // namespace core
