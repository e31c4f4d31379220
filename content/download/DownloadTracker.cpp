/*
 * Turns the steps of a download into analytics events, with one event number for status and
 * another for errors. The public methods add what is special to their step and hand over to Track,
 * which adds the common parameters and sends the event from the main thread.
 */
#include "content/download/DownloadTracker.h"

#include "content/AnalyticsOutlet.h"
#include "core/MainThread.h"

namespace content {
namespace {

constexpr int32_t StatusEvent = 487, ErrorEvent = 488;

// Has no lock: it is read and set on the main thread. Never destroyed, so late events can still
// read it.
std::string& CountryCode() {
  static auto& code = *new std::string("XX");
  return code;
}

const char* NameOf(core::TaskState state) {
  switch (state) {
    case core::TaskState::InProgress: return "InProgress";
    case core::TaskState::Successful: return "Successful";
    case core::TaskState::Canceled: return "Canceled";
    case core::TaskState::Failed: return "Failed";
  }
  return "";
}

void Track(int32_t eventId, AnalyticsOutlet::Parameters what, const Url& url, const DownloadParameters& parameters,
           int32_t tryNumber, const std::string& implementation, std::optional<float> speedKbps = {}) {
  // Captures copies, as the caller's url and parameters may be gone by the time the main thread
  // gets here.
  core::MainThread::Invoke([=] {
    // The country code is read when the event is sent, so one that was queued before
    // SetCountryCode can carry the new code.
    AnalyticsOutlet::Parameters rest = {
        {"url", url.absoluteUrl},           {"priority", std::string(base::ToText(parameters.priority))},
        {"tryNumber", tryNumber},           {"trackingGroupId", parameters.trackingGroupId},
        {"implementation", implementation}, {"countryCode", CountryCode()}};
    // An unknown speed is left out, so that it can't be taken for a measured 0.
    if (speedKbps) rest.emplace_back("downloadSpeedKbps", *speedKbps);
    AnalyticsOutlet::TrackWithBuild(eventId, what, std::move(rest));
  });
}

}  // namespace

void DownloadTracker::SetCountryCode(const std::string& countryCode) { CountryCode() = countryCode; }

void DownloadTracker::TrackDownloadAddedToQueue(const Url& url, const DownloadParameters& parameters,
                                                const std::string& implementation) {
  // No attempt has failed yet at this step, so the try number is fixed at 1.
  Track(StatusEvent, {{"status", "addedToQueue"}}, url, parameters, 1, implementation);
}

void DownloadTracker::TrackDownloadUpdatedInQueue(const Url& url, const DownloadParameters& parameters,
                                                  const std::string& implementation) {
  Track(StatusEvent, {{"status", "updatedInQueue"}}, url, parameters, 1, implementation);
}

void DownloadTracker::TrackDownloadStarted(const Url& url, const DownloadParameters& parameters,
                                           const std::string& implementation) {
  Track(StatusEvent, {{"status", "started"}}, url, parameters, 1, implementation);
}

void DownloadTracker::TrackDownloadFinished(const Url& url, const DownloadParameters& parameters, core::TaskState state,
                                            std::optional<float> speedKbps, int32_t tryNumber,
                                            const std::string& implementation) {
  // The state becomes part of the status: a failed download gives "finishedFailed", a cancelled
  // one "finishedCanceled".
  Track(StatusEvent, {{"status", std::string("finished") + NameOf(state)}}, url, parameters, tryNumber, implementation,
        speedKbps);
}

void DownloadTracker::TrackDownloadError(const Url& url, const DownloadParameters& parameters, int64_t responseCode,
                                         const std::string& error, int32_t tryNumber,
                                         const std::string& implementation) {
  // Carries a response code and a text in place of a status, hence the event number of its own.
  Track(ErrorEvent, {{"responseCode", responseCode}, {"error", AnalyticsOutlet::FirstLine(error)}}, url, parameters,
        tryNumber, implementation);
}

}  // namespace content
