#pragma once

#include <memory>
#include <string>

#include "core/QvDelegate.h"
#include "wire/messages/Analytics.h"

namespace services {

// Something that happened, with what is known about it:
//
//   QvAnalytics::Track(AnalyticsEvent(6000).Add("screen", "Shop").Add("price", 12));
class AnalyticsEvent {
 public:
  explicit AnalyticsEvent(int32_t eventId);

  AnalyticsEvent& Add(const std::string& name, const std::string& value);
  AnalyticsEvent& Add(const std::string& name, const char* value) {
    return Add(name, std::string(value ? value : "null"));
  }
  AnalyticsEvent& Add(const std::string& name, int32_t value);
  AnalyticsEvent& Add(const std::string& name, int64_t value);
  AnalyticsEvent& Add(const std::string& name, float value);
  AnalyticsEvent& Add(const std::string& name, double value) { return Add(name, float(value)); }
  AnalyticsEvent& Add(const std::string& name, bool value);

  const std::shared_ptr<Communication::EventV2>& Record() const { return record; }

 private:
  std::shared_ptr<Communication::EventV2> record;
};

// Takes events and sees that they arrive.
class IAnalyticsTracker {
 public:
  virtual ~IAnalyticsTracker() = default;
  virtual void Track(AnalyticsEvent& event) = 0;
  virtual void SetUserId(int64_t loginId) = 0;
  virtual std::string TrackingSessionId() const = 0;
  virtual void EnteredBackground() = 0;
  virtual void EnteredForeground() = 0;

  core::QvDelegate<AnalyticsEvent&> OnTracking{"OnTracking"};  // before it is recorded: handlers may add to it
};

// Everybody's way to the tracker. Without one nothing is tracked. For the main thread.
struct QvAnalytics {
  static void StartAnalytics(std::shared_ptr<IAnalyticsTracker> tracker);  // null ends it
  static IAnalyticsTracker* Tracker();
  static void Track(AnalyticsEvent& event);  // one that fails, as on a full disk, is logged
  static void Track(AnalyticsEvent&& event) { Track(event); }
  static void HandleUserLogin(int64_t userId);
  static std::string TrackingSessionId();

 private:
  static void ApplicationEnteredBackground();
  static void ApplicationEnteredForeground();
};

}  // namespace services
