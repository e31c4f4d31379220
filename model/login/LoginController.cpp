/*
 * Runs the game's login inside that of the game world. GWCustomBusinessLogicBo puts the game's
 * request into the world's and passes the answer to LoginModel, to whose events LoginController
 * listens. The controller collects three results, each in its own handler: the settings fetch, the
 * game's response and the world's login. Each of these handlers ends in FinishLoginIfReady, which
 * goes on once all three are there. OnDynamicSettingsFetched clears them at the start of an
 * attempt, and Destroy has to undo the subscriptions of BeginLogin.
 */
#include "model/login/LoginController.h"

#include "base/Checked.h"
#include "communication/login/LoginManager.h"
#include "communication/login/LoginModel.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "communication/settings/VersionSettings.h"
#include "content/text/LanguageUtil.h"
#include "content/text/QvLocalization.h"
#include "core/registry/AppInfo.h"
#include "model/login/ConnectionController.h"
#include "model/login/LastLoginIdCache.h"
#include "model/login/SessionObserver.h"
#include "model/settings/TellmarSettingsFetcher.h"
#include "model/social/SocialNetworkModel.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/CrashlyticsWrapper.h"
#include "services/links/AppsFlyerWrapper.h"
#include "wire/messages/Devices.h"
#include "wire/messages/Users.h"

namespace model {
namespace {

using communication::LoginModel;
using services::AnalyticsEvent;
using services::QvAnalytics;

constexpr const char* NotSet = "<not set>";

std::string TextOr(const std::string& text) { return text.empty() ? NotSet : text; }

void InitializeAttribution() {
  const auto* modules = communication::OptionalModulesSettingsClean::I();
  services::AppsFlyerWrapper::I().Initialize(modules ? modules->appsFlyerDeveloperKey : "",
                                             core::AppInfo::I().bundleIdentifier, "af_purchase");
}

// Texts that are newer than those the device has, in the language that the user chose.
void EnsureNewLocalizationsState() {
  using content::LanguageInfo;
  const int32_t id = content::LanguageUtil::GetCachedLanguageId();
  const LanguageInfo& language = content::LanguageUtil::GetLanguageInfoById(id);
  // The second test compares addresses and catches an id for which the lookup gives back the
  // default entry itself; for the default language nothing is fetched.
  if (id == LanguageInfo::Default.id || &language == &LanguageInfo::Default) return;
  content::QvLocalization::UpdateLocalizationsFromWeb(language, std::nullopt);
}

void LoadFriends(const communication::GWLoginModel& login) {
  using enum Communication::SocialNetworkType;
  SocialNetworkModel& networks = SocialNetworkModel::Instance();
  networks.SetSocialNetworkLoginInfoList(login.socialNetworkLoginInfoList);
  if (networks.IsUserLinkedWithSocilaNetworkOnServer(FACEBOOK)) networks.LinkAndLoginWithSocialNetwork(FACEBOOK, false);
}

// Whether servers can tell the user something while he doesn't play.
void TrackPushNotificationsState() {
  // A device without a token counts as one with push notifications off.
  const std::string token = communication::LoginServices::I().DeviceToken().value_or("");
  QvAnalytics::Track(AnalyticsEvent(6010).Add("push_notifications_enabled", !token.empty()));
}

// Response, user and club may each be missing; the name concerned is then tracked as not set.
void TrackUser(const Communication::CleanLoginResponse* response) {
  const auto user = response ? response->userData : nullptr;
  QvAnalytics::Track(AnalyticsEvent(6004)
                         .Add("user_name", TextOr(user ? user->UserName : ""))
                         .Add("club_name", TextOr(user && user->ClubData ? user->ClubData->Name : "")));
}

}  // namespace

std::optional<Communication::Bytes> GWCustomBusinessLogicBo::CreateRequestPayload() {
  return base::Deref(TellmarServers::Gameworld()->SerializationStrategy())
      .Serialize(*LoginModel::Instance().GenerateLoginRequest());
}

void GWCustomBusinessLogicBo::ModifyGWLoginRequest(Communication::GWLoginRequest& loginRequest) {
  base::Deref(loginRequest.trackingInfo).clientSessionId = QvAnalytics::TrackingSessionId();
}

void GWCustomBusinessLogicBo::HandleResponsePayload(const Communication::GWLoginResponse& gwLoginResponse) {
  // A response without a payload is read as empty bytes, so LoginModel is called in that case too.
  LoginModel::Instance().ProcessLoginResponse(
      Communication::Serializer().Deserialize<Communication::CleanLoginResponse>(
          gwLoginResponse.customPayload.value_or(Communication::Bytes())));
}

void LoginController::BeginLogin() {
  // Subscribed before the base class starts the login, so that no answer can come while nobody
  // listens.
  LoginModel::Instance().OnServerLoginSuccess += {this, &LoginController::OnServerLoginDone};
  LoginModel::Instance().OnServerLoginFail += {this, &LoginController::OnServerLoginFail};
  TellmarSettingsFetcher::Instance().OnSettingsFetched += {this, &LoginController::OnTellmarSettingsFetched};
  SocialNetworkModel::Instance().Initialize();
  AbstractLoginController::BeginLogin();
}

void LoginController::Destroy() {
  // Mirrors BeginLogin one for one; a subscription left over would still point at this object
  // after its end.
  LoginModel::Instance().OnServerLoginSuccess -= {this, &LoginController::OnServerLoginDone};
  LoginModel::Instance().OnServerLoginFail -= {this, &LoginController::OnServerLoginFail};
  TellmarSettingsFetcher::Instance().OnSettingsFetched -= {this, &LoginController::OnTellmarSettingsFetched};
  AbstractLoginController::Destroy();
}

std::shared_ptr<communication::LoginManager> LoginController::BuildLoginManager() {
  return std::make_shared<communication::LoginManager>(*this, false, std::make_shared<GWCustomBusinessLogicBo>());
}

std::shared_ptr<const communication::ISerializationStrategy> LoginController::GetSerializationStrategy() {
  if (!serializationStrategy) serializationStrategy = std::make_shared<communication::SerializationStrategy>();
  return serializationStrategy;
}

// Every attempt comes here, also those that begin anew after an interrupt.
void LoginController::OnDynamicSettingsFetched() {
  // Cleared before Fetch below, so that results of an interrupted attempt don't complete this one
  // and an answer that comes during the call still counts.
  isServerLoginDone = isSettingsDownloadDone = false;
  loginResponse = nullptr;

  const auto& versions = communication::VersionSettings::I();
  using services::CrashlyticsWrapper;
  CrashlyticsWrapper::SetCustomKeyAndMetadata("AssetBundlesVersion", std::to_string(versions.AssetBundlesVersion()));
  CrashlyticsWrapper::SetCustomKeyAndMetadata("LocalizationVersion", std::to_string(versions.Localization()));
  InitializeAttribution();
  EnsureNewLocalizationsState();
  TellmarSettingsFetcher::Instance().Fetch();
}

void LoginController::OnTellmarSettingsFetched(bool isSuccess, const content::Url& url) {
  QvAnalytics::Track(AnalyticsEvent(isSuccess ? 6002 : 6003).Add("settings_url", url.absoluteUrl));
  // A failed fetch counts as done as well: it is tracked as 6003 instead of 6002, but does not
  // hold up the login.
  isSettingsDownloadDone = true;
  FinishLoginIfReady();
}

void LoginController::OnServerLoginDone(LoginResponse response) {
  // Stored first, since FinishLoginIfReady tests this pointer; a null response leaves the login
  // waiting.
  loginResponse = std::move(response);
  FinishLoginIfReady();
}

void LoginController::OnServerLoginFail(Communication::CleanLoginResponse::LoginStatus status) {
  using communication::LoginInterruptCode;
  QvAnalytics::Track(AnalyticsEvent(6005));
  // Closed registrations have an interrupt code of their own; every other status is handled as a
  // disconnect.
  const bool isClosed = status == Communication::CleanLoginResponse::LoginStatus::RegistrationsClosed;
  loginManager->HandleInterrupt(isClosed ? LoginInterruptCode::RegistrationClosed : LoginInterruptCode::GWDisconnect);
}

void LoginController::DoCustomServerRequests(const std::shared_ptr<const communication::GWLoginModel>& gwLoginModel) {
  LoadFriends(base::Deref(gwLoginModel));
  TrackPushNotificationsState();
  isServerLoginDone = true;
  // This copy of the pointer keeps the response alive for TrackUser, even if the member is reset
  // while the login finishes. It is null when the game's answer has not come yet, which TrackUser
  // allows.
  const LoginResponse response = loginResponse;
  FinishLoginIfReady();
  TrackUser(response.get());
}

void LoginController::FinishLoginIfReady() {
  // If the settings come first, the response second and the world's login last, the first two
  // calls return here and the third goes on.
  if (!isServerLoginDone || !isSettingsDownloadDone || !loginResponse) return;
  const auto alive = shared_from_this();  // nobody needs us any more once the login is done
  CustomServerRequestsFinished();
  QvAnalytics::Track(AnalyticsEvent(6006));
  LastLoginIdCache::TryCacheLastLoginId();
}

void LoginController::OnLoginDone() { ConnectionController::Instance().LoginFinished(loginResponse); }

}  // namespace model
