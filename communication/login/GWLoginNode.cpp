/*
 * Carries one login to the game world from opening the connection to handing on the result.
 * LoginToGameworld connects, the Connected event sends the request, and HandleStatus turns the
 * response into a login event, an interrupt for the manager or a fresh start. The flag
 * loginManager.gwLoginInProgress ties the steps together: responses and lost connections that come
 * while it is unset no longer decide anything. Registration and forced login are second requests
 * over the connection that the first response left open.
 */
#include "communication/login/GWLoginNode.h"

#include <charconv>

#include "base/Checked.h"
#include "communication/login/AccountManager.h"
#include "communication/login/DeviceReport.h"
#include "communication/login/GuestManager.h"
#include "communication/login/LinkingManager.h"
#include "communication/login/LoginManager.h"
#include "communication/login/LoginServices.h"
#include "communication/session/HandlerCode.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/ServerCommunicationSettings.h"
#include "content/text/LanguageUtil.h"
#include "core/QvTimer.h"
#include "core/storage/Storage.h"
#include "platform/Console.h"

namespace communication {

using Communication::GWLoginStatus;
using Communication::New;

namespace {

// The connection may be well while nobody works on the login, so we give up after twice the time that any sign of life
// may take.
base::TimeSpan ResponseTimeout() {
  // requestTimeout counts milliseconds, so a value of 10000 makes the node wait 20 seconds.
  return {2 * ServerCommunicationSettings::I()[ServerType::World].requestTimeout * base::TicksPerMillisecond};
}

}  // namespace

GWLoginNode::GWLoginNode(LoginManager& loginManager, CheckForLastIdNode& lastIdNode, UtmParamsNode& utmParamsNode,
                         std::shared_ptr<GWCustomBusinessLogic> customLogic,
                         std::shared_ptr<const ISerializationStrategy> serializationStrategy)
    : LoginFlowNode(loginManager),
      lastIdNode(lastIdNode),
      utmParamsNode(utmParamsNode),
      customLogic(std::move(customLogic)),
      serializationStrategy(std::move(serializationStrategy)) {}

// Resets what belongs to one attempt. The subscription and the timer are left to Release, and
// isRegistration keeps its value.
void GWLoginNode::Clear() {
  forceLogin = false;
  model = nullptr;
}

// Stops listening and waiting but leaves the connection itself open, which a second request relies
// on. It may be called repeatedly, as both members are checked and then set to null.
void GWLoginNode::Release() {
  if (session) session->UnubscribeFromSessionEvents({this, &GWLoginNode::OnSessionEvent});
  session = nullptr;
  if (responseTimer) responseTimer->Terminate();
  responseTimer = nullptr;
}

void GWLoginNode::LoginToGameworld() {
  LoginServices::I().Track(LoginEvent::LoginToGW);
  // Must be set before connecting: OnConnectionLost fails the login only while this flag is set,
  // and otherwise just tracks the loss.
  loginManager.gwLoginInProgress = true;
  loginManager.disconnectingGW = false;  // from here on a lost connection is one that we want
  Try([this] { Connect(); });
}

// Turns whatever the action throws into a failed login, so that no exception escapes into the
// session's or the timer's callbacks and leaves the flow hanging.
void GWLoginNode::Try(base::Callback<void()> action) {
  try {
    action();
  } catch (...) {
    logger.FatalError("Error in GW login.", base::Exception::Current());
    // Cleared before Fail disconnects, so that an event raised by that disconnect is not taken for
    // a second failure of the same login.
    loginManager.gwLoginInProgress = false;
    Fail(LoginInterruptCode::GWDisconnect);
  }
}

void GWLoginNode::Connect() {
  // Drops the subscription and timer of an earlier attempt; otherwise one event could reach the
  // node twice.
  Release();
  session = Session::Instance()[ServerType::World];
  session->SetPostponeBroadcasts(true);
  // Subscribed before connecting, since the Connected event is what sends the request.
  session->SubscribeForSessionEvents({this, &GWLoginNode::OnSessionEvent});
  const LocationSettings& locations = LocationSettings::I();
  session->Connect(locations.worldAddress, locations.worldPort, ServerCommunicationSettings::I()[ServerType::World],
                   serializationStrategy);
  // Left open after the server did not know the last login; it will not tell again that it is connected.
  if (session->IsConnected() && session->IsServerConnected()) SendLoginOrRegisterRequest();
}

// Only Connected moves the login forward. Both kinds of disconnect end the attempt in the same
// way, and the remaining two events need no action here.
void GWLoginNode::OnSessionEvent(Session::SessionEventCode eventCode, const HostInfo*) {
  using enum Session::SessionEventCode;
  switch (eventCode) {
    case Connected: return Try({this, &GWLoginNode::SendLoginOrRegisterRequest});
    case Disconnected:
    case ServerDisconnected: return OnConnectionLost();
    case SessionExpired:
    case ServerConnected: return;
  }
  throw base::ArgumentOutOfRangeException("eventCode");
}

// The session would try again for ever, and never send the login a second time. Where the session itself has ended, the
// manager was told first; it says nothing during a registration or after an earlier interrupt, so that is up to us.
void GWLoginNode::OnConnectionLost() {
  if (!loginManager.gwLoginInProgress) return TrackError(LoginInterruptCode::GWDisconnect);
  // The flag goes first, so that neither a late response nor a further event can act on the
  // attempt that Fail is about to report.
  loginManager.gwLoginInProgress = false;
  Release();
  Fail(LoginInterruptCode::GWDisconnect);
}

// Sends the first request as well as the follow-ups for registration and forced login.
// HandleGameworldResponse has cleared the flag and stopped the timer by then, so both are set up
// anew here. It does not subscribe again, so a follow-up is watched by the timer alone.
void GWLoginNode::SendLoginOrRegisterRequest() {
  loginManager.gwLoginInProgress = true;
  if (responseTimer) responseTimer->Terminate();
  responseTimer = core::QvTimer::Starter().Start(ResponseTimeout(), {this, &GWLoginNode::OnConnectionLost});
  const Communication::GWLoginRequest request = CreateGWLoginRequest();
  Session::Instance()[ServerType::World]->Send(
      HandlerCode::GAMEWORLD_LOGIN_OR_REGISTER, &request,
      Bound<int32_t, const std::shared_ptr<Communication::Record>&>(
          [this](int32_t, const std::shared_ptr<Communication::Record>& message) {
            HandleGameworldResponse(message);
          }));
}

// The flag stays set until Clear. If the server still reports another active session, HandleStatus
// then fails the login instead of asking the user again.
void GWLoginNode::ForceLoginToGameworld() {
  forceLogin = true;
  SendLoginOrRegisterRequest();
}

// Order matters here. ModifyGWLoginRequest sees the request with its tracking info but before the
// campaign values are written, so those win over what it sets. It must not reset trackingInfo,
// which is dereferenced afterwards.
Communication::GWLoginRequest GWLoginNode::CreateGWLoginRequest() {
  Communication::GWLoginRequest request;
  request.forceLogin = forceLogin;
  request.loginInfo = CreateRequestLoginInfo();
  request.gameworldLoginInfo = CreateRequestGWLoginInfo();
  request.languageCode = content::LanguageUtil::GetCachedLanguageCode();
  request.platformInfo = LoginMessagesBuilder::BuildPlatformInfo();
  request.deviceInfo = LoginMessagesBuilder::BuildDeviceInfo();
  if (customLogic) request.customPayload = customLogic->CreateRequestPayload();
  request.trackingInfo = New<Communication::TrackingInfo>({.store = LoginServices::I().StoreName()});
  if (customLogic) customLogic->ModifyGWLoginRequest(request);

  if (const auto& source = utmParamsNode.SourceInfo()) {
    Communication::TrackingInfo& tracking = *request.trackingInfo;
    tracking.campaign = source->utm_campaign;
    tracking.medium = source->utm_medium;
    tracking.source = source->utm_source;
    const std::string& inviter = source->viral_id;
    int64_t id = 0;
    const auto [end, error] = std::from_chars(inviter.data(), inviter.data() + inviter.size(), id);
    // The inviter counts only if the whole text is a number that fits: "42" gives 42, while "42x",
    // an empty text or an overflowing number gives 0.
    tracking.viralLoginId = error == std::errc() && end == inviter.data() + inviter.size() ? id : 0;
  }
  return request;
}

// Takes the identity from the id stored on the device or, for other types, from the user logged in
// with the manager, who must exist by then.
std::shared_ptr<Communication::SocialNetworkLoginInfo> GWLoginNode::CreateRequestLoginInfo() {
  const SocialNetworkType type = loginManager.explicitLoginType;
  if (type != SocialNetworkType::QUORVIX_LOGIN_ID)
    return LinkingManager::PopulateSocialNetworkLoginInfo(base::Deref(loginManager.LoggedInUser()), type);
  return New<Communication::SocialNetworkLoginInfo>(
      {.snType = type, .snId = CheckForLastIdNode::GetLastIdString(), .validationData = ToBytes(GetValidationData())});
}

// Null for a plain login. After HandleNotRegistered has set isRegistration, the next request names
// this device's last id beside the identity from CreateRequestLoginInfo.
std::shared_ptr<Communication::SocialNetworkLoginInfo> GWLoginNode::CreateRequestGWLoginInfo() {
  if (!isRegistration) return nullptr;
  return New<Communication::SocialNetworkLoginInfo>(
      {.snType = SocialNetworkType::QUORVIX_LOGIN_ID, .snId = CheckForLastIdNode::GetLastIdString()});
}

std::string GWLoginNode::GetValidationData() {
  if (CheckForLastIdNode::FakeLastId()) return "";
  return core::Storage::Instance().GetStringForKey(LoginConstants::LastValidationDataKey);
}

void GWLoginNode::HandleGameworldResponse(const std::shared_ptr<Communication::Record>& message) {
  if (!loginManager.gwLoginInProgress) return;  // of an attempt that was given up
  // Done before the status is handled, so that the Disconnect calls below are not reported back to
  // this node as a lost connection.
  Release();
  loginManager.gwLoginInProgress = false;
  // Replaces the model of an earlier response, so that after a failure Model() shows default
  // values and not old account data.
  model = std::make_shared<communication::GWLoginModel>();
  if (!message || !Communication::GWLoginResponse::Is(*message)) return Fail(LoginInterruptCode::GWDisconnect);

  // The lambda holds the response by shared pointer. Errors thrown while handling it, also by the
  // custom logic, end as a failed login.
  Try([this, response = std::static_pointer_cast<Communication::GWLoginResponse>(message)] {
    HandleStatus(*response);
  });
}

// NOT_REGISTERED and a first PREVIOUS_SESSION_ACTIVE keep the connection open, because the next
// request uses it. The other refusals disconnect before the manager hears of them.
void GWLoginNode::HandleStatus(const Communication::GWLoginResponse& response) {
  switch (response.status) {
    case GWLoginStatus::LOGIN_SUCCESS: return HandleSuccess(response, false);
    case GWLoginStatus::REGISTRATION_SUCCESS: return HandleSuccess(response, true);
    case GWLoginStatus::NOT_REGISTERED: return HandleNotRegistered(response);
    case GWLoginStatus::USER_BANNED: return Fail(LoginInterruptCode::UserBanned);
    case GWLoginStatus::LOGIN_FAILED: return Fail(LoginInterruptCode::GWDisconnect);

    case GWLoginStatus::REGISTRATIONS_CLOSED:
      Session::Instance()[ServerType::World]->Disconnect();
      return loginManager.HandleInterrupt(LoginInterruptCode::RegistrationClosed);

    case GWLoginStatus::PREVIOUS_SESSION_ACTIVE:
      if (forceLogin) return Fail(LoginInterruptCode::GWDisconnect);
      TrackError(LoginInterruptCode::ForceLogin);
      return loginManager.HandleInterrupt(LoginInterruptCode::ForceLogin);

    case GWLoginStatus::QUORVIX_LOGIN_ID_VALIDATION_FAILED:
      Session::Instance()[ServerType::World]->Disconnect();
      // The refused id and its validation data are forgotten first, or the new login would start
      // from the same pair.
      loginManager.ClearLastLoginIdAndValidation();
      return loginManager.BeginLogin();
  }
}

// A success counts only if the list holds a QUORVIX_LOGIN_ID entry. The first one is stored for
// the next start, then the custom logic reads the response, and only then is GWLoginDone
// dispatched. With an empty list the login fails although the status was good.
void GWLoginNode::HandleSuccess(const Communication::GWLoginResponse& response, bool isNew) {
  model = std::make_shared<communication::GWLoginModel>(
      communication::GWLoginModel{.loginId = response.loginId,
                                  .paymentId = response.paymentId,
                                  .trackingId = response.trackingId,
                                  .languageCode = response.languageCode,
                                  .isRegistration = isNew,
                                  .registrationTime = response.registrationTime,
                                  .socialNetworkLoginInfoList = response.loginInfoList});
  for (const auto& info : response.loginInfoList) {
    if (info->snType != SocialNetworkType::QUORVIX_LOGIN_ID) continue;
    platform::Guard([&] { UpdateLastIdAndValidationDataInCache(*info); });  // a full disk stops nobody
    if (customLogic) customLogic->HandleResponsePayload(response);
    return DispatchLater(LoginEvents::GWLoginDone);
  }
  Fail(LoginInterruptCode::GWDisconnect);
}

// An unknown stored id is forgotten and reported through lastIdNode. Any other identity is to be
// registered: InterruptHandlingNode answers GWRegistration by sending the request again, now with
// isRegistration set.
void GWLoginNode::HandleNotRegistered(const Communication::GWLoginResponse& response) {
  if (loginManager.explicitLoginType == SocialNetworkType::QUORVIX_LOGIN_ID) {
    loginManager.ClearLastLoginIdAndValidation();
    return lastIdNode.DispatchLater(LoginEvents::LastIdDontExist);
  }
  isRegistration = true;
  if (response.generatedGuestId != 0)
    if (const auto guest = std::dynamic_pointer_cast<GuestUser>(loginManager.LoggedInUser()))
      guest->UpdateIdAndTPID(GuestManager::GetGuestId(), GuestManager::GetGuestValidationData());
  TrackError(LoginInterruptCode::GWRegistration);
  loginManager.HandleInterrupt(LoginInterruptCode::GWRegistration);
}

// Id and validation data belong together, as CreateRequestLoginInfo reads both back for one
// request.
void GWLoginNode::UpdateLastIdAndValidationDataInCache(const Communication::SocialNetworkLoginInfo& snInfo) {
  auto& storage = core::Storage::Instance();
  storage.StoreStringForKey(LoginConstants::LastIdKey, snInfo.snId);
  storage.StoreStringForKey(LoginConstants::LastValidationDataKey, ToText(snInfo.validationData));
}

// Disconnects before raising the interrupt, since handling it may begin a new login at once.
// Callers have cleared gwLoginInProgress by then.
void GWLoginNode::Fail(LoginInterruptCode code) {
  TrackError(code);
  Session::Instance()[ServerType::World]->Disconnect();
  loginManager.HandleInterrupt(code);
}

void GWLoginNode::TrackError(LoginInterruptCode code) {
  LoginServices::I().Track(LoginEvent::GWError, {{"error", base::ToText(code)}});
}

}  // namespace communication
