#pragma once

#include "services/analytics/QvAnalytics.h"

namespace model {

// What many events tell alike. Each gives the event back.
struct TellmarAnalyticUtil {
  static services::AnalyticsEvent& AddPlatformInfo(services::AnalyticsEvent& event);
  static services::AnalyticsEvent& AddMyUser(services::AnalyticsEvent& event);  // nothing while nobody is logged in
};

}  // namespace model
