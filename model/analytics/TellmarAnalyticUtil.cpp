#include "model/analytics/TellmarAnalyticUtil.h"

#include "communication/login/LoginModel.h"
#include "model/shop/OfferInfo.h"
#include "platform/device/DeviceFacts.h"
#include "platform/render/Graphics.h"
#include "services/device/PlatformInfo.h"

namespace model {

services::AnalyticsEvent& TellmarAnalyticUtil::AddPlatformInfo(services::AnalyticsEvent& event) {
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
  return user.IsLoggedIn() ? event.Add("user_id", user.UserId()).Add("user_name", user.Name()) : event;
}

std::string TellmarAnalyticUtil::GetCompetitionRound(Communication::MatchType type, int32_t roundIndex) {
  using Communication::MatchType;
  constexpr int32_t GroupRounds = 3, KnockoutRounds = 7;
  if (type == MatchType::League || (type == MatchType::ChampionsLeague && roundIndex < GroupRounds))
    return std::to_string(roundIndex);
  if (type != MatchType::Cup && type != MatchType::ChampionsLeague) return "";
  return "Last_" + std::to_string(roundIndex <= KnockoutRounds ? 1 << (KnockoutRounds - roundIndex) : 0);
}

void TellmarAnalyticUtil::TrackOfferAction(const OfferInfo& offer, const std::string& actionType) {
  services::AnalyticsEvent event(4014);
  event.Add("action_type", actionType);
  for (const auto& [name, value] : offer.trackingData) event.Add(name, value.ToString());
  services::QvAnalytics::Track(event);
}

}  // namespace model
