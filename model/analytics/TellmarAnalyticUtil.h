#pragma once

#include "services/analytics/QvAnalytics.h"
#include "wire/messages/Matches.h"

namespace model {

class PlayerDataWrapper;
class OfferInfo;
struct SeasonDealStepWrapper;

// What many events tell alike. Each gives the event back.
struct TellmarAnalyticUtil {
  static services::AnalyticsEvent& AddPlatformInfo(services::AnalyticsEvent& event);
  static services::AnalyticsEvent& AddMyUser(services::AnalyticsEvent& event);  // nothing while nobody is logged in

  // A player's parameters begin with the prefix. Nothing for null.
  static services::AnalyticsEvent& Add(services::AnalyticsEvent& event, const std::string& prefix,
                                       const PlayerDataWrapper* player);

  // "3" in leagues and groups, "Last_16" in knockout rounds; empty for matches without a competition.
  static std::string GetCompetitionRound(Communication::MatchType type, int32_t roundIndex);

  // How far the user has come: "StadiumUnlocked3", perhaps by a match.
  static void TrackPlayerJourneyEvent(const std::string& eventType, const std::string& matchId = {});

  // What the user does with a special offer: "offer_seen_in_shop".
  static void TrackOfferAction(const OfferInfo& offer, const std::string& actionType);
  // The same for a step of a season's deal; nothing for one that isn't offered any more.
  static void TrackSeasonDealOfferAction(const SeasonDealStepWrapper& step, const std::string& actionType);
};

}  // namespace model
