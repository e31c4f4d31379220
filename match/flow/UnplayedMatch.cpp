#include "match/flow/UnplayedMatch.h"

#include "communication/login/CheckForLastIdNode.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"
#include "core/storage/PlayerPrefVariables.h"
#include "services/analytics/HttpAnalyticsTracker.h"

namespace match {
namespace {

auto& Stored() {
  return core::PlayerPrefVariables::GetString("UnplayedMatch " + communication::CheckForLastIdNode::GetLastIdString());
}

}  // namespace

void Describe(base::Description<UnplayedMatch>& type) {
  using Self = UnplayedMatch;
  type.Name("UnplayedMatch").Field<&Self::id>("id").Field<&Self::type>("type").Field<&Self::gameRun>("gameRun");
}

void UnplayedMatch::Remember(const std::string& id, Communication::MatchType type) {
  const std::string run = services::HttpAnalyticsTracker::RunOf(services::QvAnalytics::TrackingSessionId());
  Stored().SetValue(core::JsonMapper::ToJson(UnplayedMatch{id, type, run}));
}

std::optional<UnplayedMatch> UnplayedMatch::Read() {
  if (Stored().Value().empty()) return std::nullopt;
  try {
    return core::JsonMapper::ToObject<UnplayedMatch>(Stored().Value());
  } catch (...) {
    core::QvLog::Logger()->Warning(
        "The match that wasn't played can't be read: " + base::Exception::Current().Message(), "UnplayedMatch");
    Forget();
    return std::nullopt;
  }
}

void UnplayedMatch::Forget() { Stored().DeleteKey(); }

}  // namespace match
