/*
 * Builds the login request from facts about the device and its time zone, and turns the server's
 * response into a success or failure event. The response is handled two frames after it arrives,
 * unless the model has been cleared by then. On success the user's id and name are stored and
 * passed to the services and crash reports before listeners hear of it.
 */
#include "communication/login/LoginModel.h"

#include "base/Text.h"
#include "communication/login/LoginServices.h"
#include "communication/session/Session.h"
#include "core/Alerts.h"
#include "core/AppEvents.h"
#include "core/QvTime.h"
#include "core/registry/AppInfo.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/device/CrashReporter.h"
#include "platform/device/DeviceFacts.h"
#include "platform/render/Graphics.h"
#include "wire/messages/Accounts.h"
#include "wire/messages/General.h"
#include "wire/messages/Login.h"
#include "wire/messages/Users.h"

namespace communication {
namespace {

using Communication::New;
using Request = Communication::CleanLoginRequest;

// Drops fractions of a millisecond. Zone offsets fit easily: 14 hours are 50,400,000.
int32_t Milliseconds(base::TimeSpan span) { return int32_t(span.ticks / base::TicksPerMillisecond); }

std::shared_ptr<Request::TimeZoneInfo> MakeTimeZoneInfo() {
  const platform::TimeZoneFacts zone = platform::TimeZoneFacts::At(core::QvTime::UtcNow());
  const int32_t current = Milliseconds(zone.offset), shift = Milliseconds(zone.daylightShift);
  // Finds out whether the current offset contains the shift, so that the raw offset stays the same
  // all year. With an offset of 7,200,000 in daylight time and a shift of 3,600,000, the raw
  // offset is 3,600,000. A negative shift works the other way round: outside daylight time, an
  // offset of 3,600,000 with a shift of -3,600,000 gives 0.
  const bool isShifted = zone.isDaylightTime ? shift >= 1 : shift < 0;
  return New<Request::TimeZoneInfo>({.rawOffsetMillis = isShifted ? current - std::abs(shift) : current,
                                     .currentOffsetMillis = current,
                                     .daylightSavingsOffsetMillis = std::abs(shift)});
}

std::shared_ptr<Request::Analytics> MakeAnalytics() {
  const platform::DeviceFacts& device = platform::Device();
  const platform::GraphicsFacts graphics = platform::Graphics::Current().Facts();
  return New<Request::Analytics>({.gpu = graphics.name,
                                  .graphicsApi = "OpenGLCore",
                                  .graphicsMemory = std::to_string(graphics.memoryMegabytes),
                                  .shaderLevel = std::to_string(graphics.shaderLevel),
                                  .cpuCount = std::to_string(device.processorCount),
                                  .cpuFrequency = std::to_string(device.processorMegahertz),
                                  .buildVersion = core::AppInfo::I().BuildVersion()});
}

}  // namespace

void LoginModel::ClearAllModelsAndData() {
  LoginServices::I().ClearAllModels();
  Instance().Clear();
  Session::ClearSessionFactory();
}

void LoginModel::Clear() {
  BaseModel::Clear();
  userId = 0;
  name.clear();
  defaultUserName.clear();
  // Replacing the token ends the life of the old one, so a response still waiting from
  // ProcessLoginResponse is not handled on the cleared model.
  life = std::make_shared<int>();
}

std::string LoginModel::GetSocialUsername() const { return defaultUserName.empty() ? "You" : defaultUserName; }

std::shared_ptr<Communication::CleanLoginRequest> LoginModel::GenerateLoginRequest() const {
  const std::string token = LoginServices::I().DeviceToken().value_or("");
  // A token of nothing but whitespace is sent as empty; any other goes out untrimmed.
  return New<Request>({.platformType = Communication::CleanPlatformType::Android,
                       .deviceToken = base::Trim(token).empty() ? "" : token,
                       .timeZoneInfo = MakeTimeZoneInfo(),
                       .username = GetSocialUsername(),
                       .analytics = MakeAnalytics()});
}

void LoginModel::ProcessLoginResponse(std::shared_ptr<const Communication::CleanLoginResponse> response) {
  auto& myTeam = core::PlayerPrefVariables::GetInt("UserTest_MyTeamName");
  // Chosen once and then kept, so a later login from another country doesn't change the team. This
  // happens before the status is looked at, so a refused login sets it too.
  if (!myTeam.HasValue()) myTeam.SetValue(LoginServices::I().TestTeamOfCountry(response->countryCode));

  core::AppEvents::InvokeAfterFrames(2, base::WhileAlive(life, [this, response] { HandleStatus(response); }));
}

void LoginModel::HandleStatus(const std::shared_ptr<const Communication::CleanLoginResponse>& response) {
  using Status = Communication::CleanLoginResponse::LoginStatus;
  // Closed registrations are left to the listeners: no message is shown and the session is not
  // disconnected here.
  if (response->status == Status::RegistrationsClosed) return OnServerLoginFail.Dispatch(response->status);
  // A success without user info is treated as a failure, because OnLoggedIn reads the info without
  // checking it.
  if (response->status == Status::LoginSuccess && response->userInfo) {
    // Runs before the event goes out, so that listeners find the id and name already set.
    OnLoggedIn(*response);
    LoginServices::I().StartSessionObserver();
    return OnServerLoginSuccess.Dispatch(response);
  }
  Session::Instance()[ServerType::World]->Disconnect();
  core::ToastManager::Show("There was an error connecting to the server. Please try later.");
  // Whatever status came, listeners hear LoginFailed here, even for a success that lacked its user
  // info.
  OnServerLoginFail.Dispatch(Status::LoginFailed);
}

void LoginModel::OnLoggedIn(const Communication::CleanLoginResponse& response) {
  userId = response.userInfo->userId;
  name = response.userInfo->name;

  LoginServices& services = LoginServices::I();
  services.HandleUserLogin(userId);
  auto& reports = platform::CrashReports();
  reports.SetUserId(std::to_string(userId));
  reports.SetUserMetadata("UserId", std::to_string(userId));
  for (const auto& [key, value] : {std::pair("UserName", name), std::pair("SessionId", services.TrackingSessionId())}) {
    reports.SetKey(key, value);
    reports.SetUserMetadata(key, value);
  }
}

}  // namespace communication
