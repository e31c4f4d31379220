/*
 * Gathers an event's named values into one wire record and passes it to whichever tracker is
 * installed. A single shared pointer is the whole state: StartAnalytics replaces it, and the other
 * static calls read it, doing nothing or returning null or empty text while there is none.
 * StartAnalytics also ties the tracker to the app's background and foreground events.
 */
#include "services/analytics/QvAnalytics.h"

#include "core/AppEvents.h"
#include "core/QvLog.h"

namespace services {
namespace {

using Communication::EventV2;
using Communication::New;

// Built at first use, so it can be called whatever the order in which other files' statics are set
// up.
std::shared_ptr<IAnalyticsTracker>& Installed() {
  static std::shared_ptr<IAnalyticsTracker> tracker;
  return tracker;
}

}  // namespace

AnalyticsEvent::AnalyticsEvent(int32_t eventId) : record(New<EventV2>({.eventId = eventId})) {}

// Each type of value has its own list in the record, so the order between values of different
// types is not kept. A name added twice stands there twice.
AnalyticsEvent& AnalyticsEvent::Add(const std::string& name, const std::string& value) {
  record->stringParameters.push_back(New<EventV2::StringParameter>({.key = name, .value = value}));
  return *this;
}
AnalyticsEvent& AnalyticsEvent::Add(const std::string& name, int32_t value) {
  record->intParameters.push_back(New<EventV2::IntParameter>({.key = name, .value = value}));
  return *this;
}
AnalyticsEvent& AnalyticsEvent::Add(const std::string& name, int64_t value) {
  record->longParameters.push_back(New<EventV2::LongParameter>({.key = name, .value = value}));
  return *this;
}
AnalyticsEvent& AnalyticsEvent::Add(const std::string& name, float value) {
  record->floatParameters.push_back(New<EventV2::FloatParameter>({.key = name, .value = value}));
  return *this;
}
AnalyticsEvent& AnalyticsEvent::Add(const std::string& name, bool value) {
  record->boolParameters.push_back(New<EventV2::BoolParameter>({.key = name, .value = value}));
  return *this;
}

void QvAnalytics::StartAnalytics(std::shared_ptr<IAnalyticsTracker> tracker) {
  // Handlers are removed before they are added again, so a second start does not register them
  // twice. With a null tracker they stay removed.
  core::AppEvents::EnteredBackground -= &QvAnalytics::ApplicationEnteredBackground;
  core::AppEvents::EnteredForeground -= &QvAnalytics::ApplicationEnteredForeground;
  Installed() = std::move(tracker);
  if (!Installed()) return;
  core::AppEvents::EnteredBackground += &QvAnalytics::ApplicationEnteredBackground;
  core::AppEvents::EnteredForeground += &QvAnalytics::ApplicationEnteredForeground;
}

IAnalyticsTracker* QvAnalytics::Tracker() { return Installed().get(); }

void QvAnalytics::Track(AnalyticsEvent& event) {
  // The copy keeps the tracker alive until the call ends, even if StartAnalytics replaces it in
  // the meantime.
  const auto tracker = Installed();
  if (!tracker) return;
  try {
    tracker->Track(event);
  } catch (...) {
    // The failure ends here, so callers in the game carry on without the event.
    core::QvLog::Error("An event was not tracked", base::Exception::Current(), "Analytics");
  }
}

void QvAnalytics::HandleUserLogin(int64_t userId) {
  if (const auto tracker = Installed()) tracker->SetUserId(userId);
}

std::string QvAnalytics::TrackingSessionId() { return Installed() ? Installed()->TrackingSessionId() : ""; }

void QvAnalytics::ApplicationEnteredBackground() {
  if (const auto tracker = Installed()) tracker->EnteredBackground();
}

void QvAnalytics::ApplicationEnteredForeground() {
  if (const auto tracker = Installed()) tracker->EnteredForeground();
}

}  // namespace services
