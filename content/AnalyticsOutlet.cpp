#include "content/AnalyticsOutlet.h"

#include "core/registry/IoCContainer.h"

namespace content {

void AnalyticsOutlet::TrackWithBuild(int32_t eventId, Parameters before, Parameters after) {
  if (!core::InjectionMapper::HasInstance<AnalyticsOutlet>()) return;
  const auto outlet = core::InjectionMapper::ResolveInstance<AnalyticsOutlet>();
  const Build build = outlet->GetBuild();
  Parameters all = std::move(before);
  all.insert(
      all.end(),
      {{"appVersion", build.appVersion}, {"platformType", build.platformType}, {"platformId", build.platformId}});
  all.insert(all.end(), std::make_move_iterator(after.begin()), std::make_move_iterator(after.end()));
  outlet->Track(eventId, all);
}

std::string AnalyticsOutlet::FirstLine(const std::string& text) {
  const size_t end = text.find('\n');
  return end == 0 ? text : text.substr(0, end);
}

}  // namespace content
