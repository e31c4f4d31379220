/*
 * Stamps events, writes them to the journal and posts them in batches. Track only adds to the
 * journal and starts a timer; Flush sends the oldest events, and OnSent removes them once they are
 * taken and starts the timer for the rest. One batch at most is on its way, which the sending
 * member marks. The order number ties it together, since it tells which events a finished batch
 * covered.
 */
#include "services/analytics/HttpAnalyticsTracker.h"

#include "core/AppEvents.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "platform/Console.h"
#include "platform/device/Guid.h"
#include "wire/Serializer.h"

namespace services {
namespace {

constexpr float SecondsBetweenBatches = 5;
constexpr size_t MaxBatch = 500;
constexpr base::TimeSpan SessionLifeInBackground = {3 * base::TicksPerMinute};

std::string ReadOr(const platform::Path& file, const std::string& missing) {
  return std::filesystem::exists(file) ? platform::ReadText(file) : missing;
}

}  // namespace

// The journal's path needs the settings, and trackingSessionId needs firstSessionId, so the order
// of these members in the class matters. An earlier run "a" gives "a." and a new id, which RunOf
// cuts back to "a".
HttpAnalyticsTracker::HttpAnalyticsTracker(Settings given)
    : settings(std::move(given)),
      journal(settings.backupFilesPath / ("tracking_events_" + settings.fileNameSuffix)),
      firstSessionId((settings.earlierRun.empty() ? "" : settings.earlierRun + '.') + platform::NewGuid()),
      trackingSessionId(firstSessionId) {
  const platform::Path idFile = settings.backupFilesPath / ("tracking_device_id_" + settings.fileNameSuffix);
  trackingDeviceId = ReadOr(idFile, "");
  if (trackingDeviceId.empty()) {
    trackingDeviceId = platform::NewGuid();
    platform::Guard([&] { platform::ReplaceFile(idFile, std::string_view(trackingDeviceId)); });
  }
  const std::string stored = ReadOr(settings.backupFilesPath / ("tracking_sequence_" + settings.fileNameSuffix), "0");
  nextOrder = std::strtoll(stored.c_str(), nullptr, 10);
  // The stored number is written only after a batch is taken, so the journal can be ahead of it.
  // With 10 stored and 14 as the last event's order, the next is 15.
  if (!journal.Events().empty()) nextOrder = std::max(nextOrder, journal.Events().back()->order + 1);
  FlushLater();
}

HttpAnalyticsTracker::~HttpAnalyticsTracker() {
  // The timer's callback holds this object's address and must not run after it is gone.
  if (timer) timer->Terminate();
}

void HttpAnalyticsTracker::Track(AnalyticsEvent& event) {
  if (settings.env.empty()) return;
  OnTracking.Dispatch(event);
  const auto& record = event.Record();
  record->loginId = loginId;
  record->timestampMs = core::QvTime::UtcNow().ToUnixMilliseconds();
  record->eventUniqueId = platform::NewGuid();
  record->trackingSessionId = trackingSessionId;
  record->trackingDeviceId = trackingDeviceId;
  record->order = nextOrder++;
  journal.Add(std::make_shared<Communication::EventV2>(*record));
  FlushLater();
}

void HttpAnalyticsTracker::FlushLater() {
  // A living timer is left alone, so that a steady flow of events can't keep putting off the
  // batch.
  if (journal.Events().empty() || sending || (timer && timer->IsAlive())) return;
  timer = core::QvTimer::Starter().Start(SecondsBetweenBatches, [this] { Flush(); });
}

void HttpAnalyticsTracker::Flush() {
  if (sending || journal.Events().empty()) return;
  Communication::BatchEventRequestV2 batch;
  batch.gamePublicTag = settings.game;
  batch.environment = settings.env;
  batch.sentTimestampMs = core::QvTime::UtcNow().ToUnixMilliseconds();
  const size_t count = std::min(journal.Events().size(), MaxBatch);
  batch.events.assign(journal.Events().begin(), journal.Events().begin() + long(count));

  const Communication::Bytes bytes = Communication::AnalyticsSerializer().Serialize(batch);
  // The last order is fixed at the time of sending. Events tracked meanwhile have higher ones and
  // stay in the journal.
  sending = platform::Http().Send(
      {.address = settings.serverAddress + "/api/v1/client/track-events",
       .method = platform::HttpRequest::Method::Post,
       .headers = {{"Content-Type", "application/x-protobuf"}},
       .body = std::string(reinterpret_cast<const char*>(bytes.data()), bytes.size())},
      [this, last = batch.events.back()->order](platform::HttpTransfer& transfer) { OnSent(transfer, last); });
}

void HttpAnalyticsTracker::OnSent(platform::HttpTransfer& transfer, int64_t lastOrder) {
  const bool isTaken = transfer.Error() == platform::HttpError::None;
  // Cleared first, because FlushLater does nothing while it is set. The local variable keeps the
  // transfer alive until the end.
  const auto ended = std::exchange(sending, nullptr);
  if (isTaken) {
    // First the number, then the events that it can be told from.
    platform::Guard([this] {
      platform::ReplaceFile(settings.backupFilesPath / ("tracking_sequence_" + settings.fileNameSuffix),
                            std::string_view(std::to_string(nextOrder)));
    });
    journal.RemoveUpTo(lastOrder);
  }
  FlushLater();
}

void HttpAnalyticsTracker::EnteredBackground() { Flush(); }

// The count starts at 1, so the first return after more than three minutes gives the suffix ".2".
// After a shorter absence the session goes on.
void HttpAnalyticsTracker::EnteredForeground() {
  if (core::AppEvents::TimeSinceLastEnteredBackground() > SessionLifeInBackground)
    trackingSessionId = firstSessionId + '.' + std::to_string(++sessions);
}

}  // namespace services
