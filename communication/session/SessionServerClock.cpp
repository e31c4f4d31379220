/*
 * Estimates how far the server's clock is from the local UTC clock. A ServerConnected event runs
 * RetryIfNeeded, which sends a request at once or by timer. The answer passes through OnServerTime
 * to Update, which narrows serverTimeOffset and accuracy, and RetryIfNeeded then decides again.
 * This ends when the desired accuracy is reached or maxTries is spent.
 */
#include "communication/session/SessionServerClock.h"

#include <algorithm>

#include "base/Checked.h"
#include "communication/session/HandlerCode.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/TimeUtils.h"

namespace communication {
namespace {

int64_t LocalNow() { return core::TimeUtils::ToEpochTimestamp(core::QvTime::UtcNow()); }

// The int32 maximum means no limit. It is widened because accuracy starts at the int64 maximum,
// which has to pass the comparison too.
int64_t Limit(int32_t setting) {
  const bool isAny = setting == std::numeric_limits<int32_t>::max();
  return isAny ? std::numeric_limits<int64_t>::max() : setting;
}

}  // namespace

SessionServerClock::SessionServerClock(Session& server, const SessionSettings& settings)
    : server(&server),
      desiredAccuracy(Limit(settings.desiredTimeAccuracy)),
      requiredAccuracy(Limit(settings.requiredTimeAccuracy)),
      marginMultiplier(settings.timeMarginMultiplier),
      retryDelays(settings.timeSyncRetryDelays),
      maxTries(settings.timeSyncTries) {
  server.SubscribeForSessionEvents({this, &SessionServerClock::OnSessionEvent});
}

void SessionServerClock::Terminate() {
  // The destructor calls this again, so a second call must do nothing. The null server also stops
  // SendRequest and OnServerTime.
  if (!server) return;
  server->UnubscribeFromSessionEvents({this, &SessionServerClock::OnSessionEvent});
  server = nullptr;
  if (retryTimer) retryTimer->Terminate();
}

core::ServerTime SessionServerClock::CurrentTime() const { return LocalNow() + serverTimeOffset; }

int64_t SessionServerClock::GetMargin(int64_t proposition) const {
  const float margin = marginMultiplier * float(accuracy);
  // A float of 2^63 or more doesn't fit int64_t and casting it is undefined, so such a margin
  // becomes Unknown.
  constexpr float TooMuch = 0x1p63f;
  return std::max(proposition, margin < TooMuch ? int64_t(margin) : Unknown);
}

std::shared_ptr<Communication::Record> SessionServerClock::CreateServerTimeRequest() const {
  return Communication::New<Communication::GetServerTimeRequest>();
}

int32_t SessionServerClock::ServerTimeRequestHandlerCode() const { return HandlerCode::GET_SERVER_TIME; }

core::ServerTime SessionServerClock::GetServerTime(const std::shared_ptr<Communication::Record>& serverMessage) const {
  return base::Deref(Communication::Cast<Communication::GetServerTimeResponse>(serverMessage)).serverTime;
}

void SessionServerClock::OnSessionEvent(Session::SessionEventCode code, const HostInfo*) {
  if (code == Session::SessionEventCode::ServerConnected) RetryIfNeeded();
}

void SessionServerClock::RetryIfNeeded() {
  if (DesiredAccuracyAchieved() || retryCount >= maxTries) return;
  // The count is never reset, so maxTries holds for the clock's whole life, not for each
  // connection.
  const size_t attempt = size_t(retryCount++);
  // While the required accuracy is missing, the request goes out without delay; later ones only
  // refine and may wait.
  if (!RequiredAccuracyAchieved()) return SendRequest();

  if (retryTimer) retryTimer->Terminate();
  // With delays 2, 5, 5, 10, attempts 0 to 3 take them in turn and attempt 4 waits 10 again.
  const float delay = retryDelays.empty() ? 0 : float(retryDelays[std::min(attempt, retryDelays.size() - 1)]);
  retryTimer = core::QvTimer::Starter().Start(delay, {this, &SessionServerClock::SendRequest});
}

void SessionServerClock::SendRequest() {
  if (!server || !server->IsConnected() || !server->IsServerConnected()) return;
  // The answer may come after the clock is gone, so life is checked before this is used.
  server->Send(ServerTimeRequestHandlerCode(), CreateServerTimeRequest().get(),
               [this, alive = std::weak_ptr(life)](int32_t, const std::shared_ptr<Communication::Record>& answer) {
                 if (!alive.expired()) OnServerTime(answer);
               });
  lastRequestTimestamp = LocalNow();
}

void SessionServerClock::OnServerTime(const std::shared_ptr<Communication::Record>& answer) {
  if (!server || !answer) return;  // the next connection asks again
  Update(GetServerTime(answer));
  RetryIfNeeded();
}

void SessionServerClock::Update(int64_t serverTime) {
  core::TimeUtils::EpochToUtc(serverTime);  // throws for what is no time, with which one can't calculate

  const int64_t now = LocalNow();
  const int64_t half = (now - lastRequestTimestamp) / 2;
  const int64_t sampleOffset = serverTime - (now - half);  // as if the server had read its clock halfway

  // Sent at 1000, answered at 1200 with 5000: half is 100 and sampleOffset 3900, so the first
  // answer leaves 3800 to 4000, offset 3900 and accuracy 200.
  const int64_t low = std::max(sampleOffset - half, serverTimeOffset - accuracy / 2);
  const int64_t high = std::min(sampleOffset + half, serverTimeOffset + accuracy / 2);
  serverTimeOffset = (low + high) / 2;
  // Ranges that don't overlap make high less than low; the width then counts as 0.
  accuracy = std::max<int64_t>(high - low, 0);

  core::EventArgs args(*this);
  Dispatch(ServerClockEvents::Updated, args);
}

}  // namespace communication
