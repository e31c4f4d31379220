/*
 * Fills in the parameters that many analytics events share and sends a few events of its own. The
 * Add helpers extend the caller's event and return it for chaining, leaving the sending to the
 * caller, whereas the Track methods build an event and send it at once. Data that is absent, such
 * as a login, statistics or a deal, leads to fewer parameters or to no event.
 */
#include "model/analytics/TellmarAnalyticUtil.h"

#include "communication/login/LoginModel.h"
#include "model/competitions/LeagueModel.h"
#include "model/shop/OfferInfo.h"
#include "model/shop/ShopModel.h"
#include "model/user/UserModel.h"
#include "platform/device/DeviceFacts.h"
#include "platform/device/Guid.h"
#include "platform/render/Graphics.h"
#include "services/device/PlatformInfo.h"

namespace model {

services::AnalyticsEvent& TellmarAnalyticUtil::AddPlatformInfo(services::AnalyticsEvent& event) {
  // Device and graphics facts are read anew on each call, while the graphics type and the system's
  // family are fixed texts.
  const platform::DeviceFacts& device = platform::Device();
  const platform::GraphicsFacts graphics = platform::Graphics::Current().Facts();
  return event.Add("platform", services::PlatformInfo::I().Name())
      .Add("device_name", device.manufacturer)
      .Add("device_model", device.model)
      .Add("device_type", services::PlatformInfo::I().IsTablet() ? "Tablet" : "Phone")
      .Add("graphics_device_name", graphics.name)
      .Add("graphics_device_type", "OpenGLCore")
      .Add("graphics_device_vendor", graphics.vendor)
      .Add("operating_system", device.operatingSystem)
      .Add("operating_system_familiy", "Linux");
}

services::AnalyticsEvent& TellmarAnalyticUtil::AddMyUser(services::AnalyticsEvent& event) {
  const auto& user = communication::LoginModel::Instance();
  // Both branches return the same event, so a chain goes on whether or not somebody is logged in.
  return user.IsLoggedIn() ? event.Add("user_id", user.UserId()).Add("user_name", user.Name()) : event;
}

std::string TellmarAnalyticUtil::GetCompetitionRound(Communication::MatchType type, int32_t roundIndex) {
  using Communication::MatchType;
  // The Champions League plays rounds 0 to 2 in groups and counts on from there, so its knockout
  // begins at round 3.
  constexpr int32_t GroupRounds = 3, KnockoutRounds = 7;
  if (type == MatchType::League || (type == MatchType::ChampionsLeague && roundIndex < GroupRounds))
    return std::to_string(roundIndex);
  // Only the cup and the later Champions League rounds go on from here; other types have no round
  // to name.
  if (type != MatchType::Cup && type != MatchType::ChampionsLeague) return "";
  // The number halves with each round: round 3 gives 1 << 4, "Last_16", and round 6 gives
  // "Last_2". A cup's round 0 gives "Last_128". Beyond round 7 the shift would be negative, which
  // C++ leaves undefined, so 0 is used instead.
  return "Last_" + std::to_string(roundIndex <= KnockoutRounds ? 1 << (KnockoutRounds - roundIndex) : 0);
}

void TellmarAnalyticUtil::TrackPlayerJourneyEvent(const std::string& eventType, const std::string& matchId) {
  services::AnalyticsEvent event(7013);
  event.Add("match_id", matchId).Add("event_type", eventType);
  const auto &stadium = UserModel::Instance().AllStadiumMatchesStats(),
             &league = LeagueModel::Instance().AllMatchesStats();
  // The total is sent only when both statistics are there, so a sum of one part is never taken for
  // the whole. The stadium's count needs only its own.
  if (stadium && league) event.Add("total_num_of_matches", stadium->matchesPlayed + league->matchesPlayed);
  if (stadium) event.Add("num_of_total_stadium_matches", stadium->matchesPlayed);
  services::QvAnalytics::Track(event);
}

void TellmarAnalyticUtil::TrackOfferAction(const OfferInfo& offer, const std::string& actionType) {
  services::AnalyticsEvent event(4014);
  event.Add("action_type", actionType);
  // The offer brings its own names and values, so what is sent here varies from offer to offer;
  // the values go out as text.
  for (const auto& [name, value] : offer.trackingData) event.Add(name, value.ToString());
  services::QvAnalytics::Track(event);
}

void TellmarAnalyticUtil::TrackSeasonDealOfferAction(const SeasonDealStepWrapper& step, const std::string& actionType) {
  const auto deals = ShopModel::Instance().SeasonDeals();  // a purchase replaces them: known by their ids only
  // Positions are reported from 1: the third step of the first deal gives gacha_sequence 1 and
  // gacha_step 3.
  for (size_t deal = 0; deal < deals.size(); ++deal)
    for (size_t at = 0; at < deals[deal]->steps.size(); ++at) {
      if (deals[deal]->steps[at]->stepId != step.stepId) continue;
      // Returning at the first match leaves both loops, so one call sends at most one event. The
      // price is that of the step passed in, and each event gets a fresh group id.
      return services::QvAnalytics::Track(services::AnalyticsEvent(65)
                                              .Add("dashboard_campaing_id", "")
                                              .Add("dashboard_offer_id", "")
                                              .Add("dashboard_offer_type", "step-gacha")
                                              .Add("gacha_sequence", int32_t(deal) + 1)
                                              .Add("gacha_step", int32_t(at) + 1)
                                              .Add("reason", "SeasonDeal")
                                              .Add("price_usd", "")
                                              .Add("price_type", "hard_currency")
                                              .Add("price_currency", "token")
                                              .Add("price_amount", step.tokensPrice)
                                              .Add("action_type", actionType)
                                              .Add("event_group_id", platform::NewGuid()));
    }
}

}  // namespace model
