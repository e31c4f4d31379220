#include "core/TimeUtils.h"

#include "base/Exception.h"
#include "base/Rounding.h"
#include "platform/frame/Clock.h"

namespace core {

base::DateTime TimeUtils::EpochToUtc(int64_t epochTimestamp) {
  static const int64_t First = base::DateTime::From(1, 1, 1).ToUnixMilliseconds();
  static const int64_t Last = base::DateTime::From(9999, 12, 31, 23, 59, 59, 999).ToUnixMilliseconds();
  if (epochTimestamp < First || epochTimestamp > Last) throw base::ArgumentOutOfRangeException("epochTimestamp");
  return base::DateTime::FromUnixMilliseconds(epochTimestamp);
}

int64_t TimeUtils::ToEpochTimestamp(base::DateTime dateTime) { return dateTime.ToUtc().ToUnixMilliseconds(); }

base::TimeSpan TimeUtils::TimeSpanBetweenEpochs(int64_t endTimestamp, int64_t startTimestamp) {
  return EpochToUtc(endTimestamp) - EpochToUtc(startTimestamp);
}

bool TimeUtils::IsToday(base::DateTime date) { return IsSameDay(date, platform::UtcNow()); }

bool TimeUtils::IsSameDay(base::DateTime thisDate, base::DateTime otherDate) {
  return thisDate.ToLocal().Date() == otherDate.ToLocal().Date();
}

int64_t TimeUtils::ToMiliseconds(float seconds) { return base::ToNearestEven<int64_t>(seconds * MilisecondsInSecond); }

}  // namespace core
