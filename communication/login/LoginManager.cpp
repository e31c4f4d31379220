/*
 * Drives the login by subscribing to the events of its nodes and starting the next step as each
 * one reports its end. Steps run through Attempt, which drops them after Destroy and turns
 * exceptions into an alert. Loading the language runs beside the path to the game world, and the
 * two meet again before the controller's own requests. Progress goes out through the controller,
 * whose listeners may end the login at that moment, so steps stop when DispatchProgress returns
 * false.
 */
#include "communication/login/LoginManager.h"

#include "communication/login/LoginServices.h"
#include "communication/session/SessionServerClock.h"
#include "communication/settings/DynamicSettingsManager.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "communication/settings/PaymentsSettings.h"
#include "content/text/LanguageUtil.h"
#include "core/AppEvents.h"
#include "core/storage/Storage.h"
#include "platform/Console.h"
#include "wire/messages/Devices.h"

namespace communication {

using content::LanguageUtil;

void LoginFlowNode::DispatchLater(const core::EventType& eventType) {
  // The event type is captured by reference and must outlive the two frames, as the constants in
  // LoginEvents do.
  core::AppEvents::InvokeAfterFrames(2, Bound<>([this, &eventType] { Dispatch(eventType); }));
}

LoginManager::LoginManager(ILoginController& loginController, bool waitForTimeSync,
                           std::shared_ptr<GWCustomBusinessLogic> customGWLogic)
    : loginController(loginController), waitForTimeSync(waitForTimeSync) {
  DynamicSettingsManager::Instance().Clear();
  // The order matters: the game world node takes references to the last id and UTM nodes, and the
  // interrupt node takes one to the game world node.
  lastIdNode = std::make_shared<CheckForLastIdNode>(*this);
  utmNode = std::make_shared<UtmParamsNode>(*this);
  gwLoginNode = std::make_shared<GWLoginNode>(*this, *lastIdNode, *utmNode, std::move(customGWLogic),
                                              loginController.GetSerializationStrategy());
  dynamicSettingsNode = std::make_shared<DynamicSettingsNode>(*this);
  localizationNode = std::make_shared<LocalizationNode>(*this);
  socialNetworkNode = std::make_shared<SocialNetworkNode>(*this);
  interruptHandlingNode = std::make_shared<InterruptHandlingNode>(*this, *gwLoginNode, *lastIdNode);
  // Only the first step is wired here. The rest follows in CreateLoginFlowGraph, once the settings
  // have arrived.
  safeSubscriber.SafeSubscribe(*dynamicSettingsNode, LoginEvents::DynamicSettingsFetched,
                               {this, &LoginManager::Run<&LoginManager::OnDynamicSettingsFetched>});
}

void LoginFlowNode::Attempt(const base::Callback<void()>& step) { loginManager.Attempt(step); }

void LoginManager::Attempt(const base::Callback<void()>& step) {
  if (isDestroyed) return;
  // The step may let go of the last outside reference to the manager, while the catch block still
  // needs its members.
  const auto alive = shared_from_this();
  try {
    step();
  } catch (...) {
    const base::Exception error = base::Exception::Current();
    platform::WriteToConsole(error);
    if (!DispatchProgress(LoginProgress::ProgressStopped)) return;
    interruptHandlingNode->TellFailure(error.what());
  }
}

void LoginManager::BeginLogin() { Attempt({this, &LoginManager::LoadDynamicSettings}); }

// Puts back what an earlier run left behind. seamlessFailed stays as it is, so that after a
// failure of the device's own network the new run goes on as a guest instead of trying it again.
void LoginManager::LoadDynamicSettings() {
  RecreateSessionsAndDisconnectServers();
  DynamicSettingsManager::Instance().Clear();
  explicitLoginType = SocialNetworkType::UNDEFINED_SN_TYPE;
  gwLoginInProgress = false;
  handlingInterruptInProgress = false;
  isWaitingForLanguage = false;
  gwLoginNode->Clear();
  lastIdNode->Clear();
  SetupInitialLanguage();
  utmNode->PrepareUtmParams();
  if (!DispatchProgress(LoginProgress::LoadDynamicSettings)) return;
  dynamicSettingsNode->LoadDynamicSettings();
}

void LoginManager::RecreateSessionsAndDisconnectServers() {
  // On a restart the old subscription goes first, so that a session's events don't arrive twice.
  if (session) session->UnubscribeFromSessionEvents({this, &LoginManager::OnSessionEvent});
  session = Session::Instance()[ServerType::World];
  // Makes OnSessionEvent swallow the next Disconnected. Otherwise our own disconnect could
  // interrupt the login that is just beginning.
  disconnectingGW = true;
  session->Disconnect();
  session->SubscribeForSessionEvents({this, &LoginManager::OnSessionEvent});
}

void LoginManager::SetupInitialLanguage() {
  const int32_t id = LanguageUtil::GetCachedLanguageId();
  usedLanguage = id == content::LanguageInfo::Default.id ? &LanguageUtil::FindBestLanguageBasedOnSystemLanguage()
                                                         : &LanguageUtil::GetLanguageInfoById(id);
  // LocalizationNode reads the cached id and not usedLanguage, so the language found for the
  // system has to be stored before loading starts.
  if (id == content::LanguageInfo::Default.id) LanguageUtil::SetCachedLanguageId(usedLanguage->id);
}

bool LoginManager::DispatchProgress(LoginProgress loginProgress) {
  LoginProgressChangedArgs args(loginController, loginProgress);
  loginController.Dispatch(LoginEvents::LoginProgressChanged, args);
  return !isDestroyed;
}

void LoginManager::OnDynamicSettingsFetched() {
  if (!DispatchProgress(LoginProgress::LoginToSocialNetwork)) return;
  loginController.OnDynamicSettingsFetched();
  CreateLoginFlowGraph();
}

// After a restart all of this is subscribed already, and subscribing it again changes nothing.
void LoginManager::CreateLoginFlowGraph() {
  using namespace LoginEvents;
  const auto on = [this](core::EventDispatcher& node, const core::EventType& event, void (LoginManager::*next)()) {
    safeSubscriber.SafeSubscribe(node, event, {this, next});
  };
  // Skipping the update can be reported by either node, and both lead on to the social networks.
  on(*interruptHandlingNode, UpdateAppSkipped, &LoginManager::Run<&LoginManager::OnUpdateAppSkipped>);
  on(*dynamicSettingsNode, UpdateAppSkipped, &LoginManager::Run<&LoginManager::OnUpdateAppSkipped>);
  dynamicSettingsNode->ShowVersionPopup();

  on(*localizationNode, LocalizationLoadingFinished, &LoginManager::Run<&LoginManager::OnLocalizationLoaded>);
  // Runs beside the version question. If the game world answers first, OnGWLoginDone waits for
  // this load.
  localizationNode->LoadNewestLocalization();

  on(*socialNetworkNode, SnManagersInitialized, &LoginManager::Run<&LoginManager::OnSnManagersInitialized>);
  on(*lastIdNode, LastIdExist, &LoginManager::Run<&LoginManager::OnLastIdExist>);
  on(*lastIdNode, LastIdDontExist, &LoginManager::Run<&LoginManager::OnLastIdDontExist>);
  on(*socialNetworkNode, LoggedInToSocialNetworkAndLoadedUserData, &LoginManager::Run<&LoginManager::LoginToGameworld>);
  on(*gwLoginNode, GWLoginDone, &LoginManager::Run<&LoginManager::OnGWLoginDone>);
}

void LoginManager::OnLastIdExist() {
  explicitLoginType = SocialNetworkType::QUORVIX_LOGIN_ID;
  LoginToGameworld();
}

void LoginManager::OnLastIdDontExist() {
  // With the seamless login enabled, the first try uses the device's own network. Once
  // seamlessFailed is set, or with the setting off, the user comes in as a guest.
  const bool isSeamless = OptionalModulesSettings::I().seamlessLoginEnabled && !seamlessFailed;
  explicitLoginType = isSeamless ? SocialNetworkNode::NativeSocialNetworkType : SocialNetworkType::GUEST;
  LoginServices::I().Track(LoginEvent::LoggingToSocialNetwork, {{"sn_type", int32_t(explicitLoginType)}});
  socialNetworkNode->LoginToSocialNetwork(explicitLoginType);
}

void LoginManager::LoginToGameworld() {
  if (!DispatchProgress(LoginProgress::LoginToGameworld)) return;
  gwLoginNode->LoginToGameworld();
}

void LoginManager::OnGWLoginDone() {
  const std::shared_ptr<const GWLoginModel> model = gwLoginNode->Model();
  if (!model) return;  // the game refused the user meanwhile, and the login has begun anew
  utmNode->ClearUtmInfo();

  LoginServices& services = LoginServices::I();
  services.StartStore(std::to_string(model->loginId), PaymentsSettings::I().paymentOffers);
  services.HandleUserLogin(model->loginId);
  services.Track(LoginEvent::GWDone);
  const bool isLanguageReplaced = ReplaceLanguage(model->languageCode);
  services.SetAttributedUser(model->trackingId);
  services.TrackAttribution("login");
  if (model->isRegistration) services.TrackAttribution("registration_finished");

  // Set before the second load starts, since OnLocalizationLoaded reads it. With the first load
  // finished and the language unchanged it is false, and the requests start right here; otherwise
  // they start when a load ends.
  isWaitingForLanguage = isLanguageReplaced || !firstLocalizationLoadingFinished;
  if (isLanguageReplaced) localizationNode->LoadNewestLocalization();
  if (!isWaitingForLanguage) DoCustomServerRequests();
}

// The account's language goes before the device's, where the game has it.
bool LoginManager::ReplaceLanguage(const std::string& languageCode) {
  const content::LanguageInfo& language = LanguageUtil::FindLanguageBasedOnLocale(languageCode);
  // The search may return a substitute. If the account says "xx" and the search gives "en", the
  // codes differ and the present language stays. An equal code needs no second load either.
  if (language.code != languageCode || language.code == usedLanguage->code) return false;
  LanguageUtil::SetCachedLanguageId(language.id);
  return true;
}

void LoginManager::OnLocalizationLoaded() {
  firstLocalizationLoadingFinished = true;
  // Clearing the flag while reading it starts the requests once per wait. If the language is ready
  // before the game world, the flag is false and OnGWLoginDone goes on by itself.
  if (std::exchange(isWaitingForLanguage, false)) DoCustomServerRequests();
}

void LoginManager::DoCustomServerRequests() {
  if (!DispatchProgress(LoginProgress::DoCustomServerRequest)) return;
  // The login rests here until the controller calls CustomServerRequestsFinished, which leads to
  // FinishLogin.
  loginController.DoCustomServerRequests(gwLoginNode->Model());
}

void LoginManager::FinishLogin() {
  if (!DispatchProgress(LoginProgress::FinishLogin)) return;
  LoginServices& services = LoginServices::I();
  services.Track(LoginEvent::LoginDone, {{"platform_id", int32_t(services.PlatformId())}});
  const auto clock = Session::Instance()[ServerType::World]->ServerClock();
  // Without a clock there is nothing to wait for, so the login ends at once, just as when no
  // accuracy was asked for or it is already reached.
  if (!waitForTimeSync || !clock || clock->RequiredAccuracyAchieved()) return EndLogin();
  safeSubscriber.SafeSubscribe(*clock, ServerClockEvents::Updated, {this, &LoginManager::OnTimeSyncUpdated});
}

void LoginManager::OnTimeSyncUpdated() {
  const auto clock = Session::Instance()[ServerType::World]->ServerClock();
  if (!clock || !clock->RequiredAccuracyAchieved()) return;
  // Updates that are still too inaccurate keep the subscription. It is dropped before the end, so
  // that later updates don't report the login as done again.
  clock->Unsubscribe(ServerClockEvents::Updated, {this, &LoginManager::OnTimeSyncUpdated});
  EndLogin();
}

void LoginManager::EndLogin() {
  const auto alive = shared_from_this();  // the controller may let go of us
  // Set before the call, so that the controller already finds LoginDone true inside OnLoginDone.
  loginDone = true;
  loginController.OnLoginDone();
}

void LoginManager::HandleInterrupt(LoginInterruptCode interruptCode) {
  const auto alive = shared_from_this();
  if (!DispatchProgress(LoginProgress::ProgressStopped)) return;
  // Once the login is done, an interrupt is only reported as progress; the interrupt node is left
  // out.
  if (!loginDone) interruptHandlingNode->HandleInterrupt(interruptCode);
}

void LoginManager::OnSessionEvent(Session::SessionEventCode eventCode, const HostInfo*) {
  if (eventCode != Session::SessionEventCode::Disconnected) return;
  // The flag is tested first and cleared in the same step, so it covers one Disconnected; the next
  // one counts as a real loss. During a registration a disconnect is ignored as well.
  if (std::exchange(disconnectingGW, false) || gwLoginNode->IsRegistration()) return;
  const LoginInterruptCode code = interruptHandlingNode->CheckSessionError(eventCode);
  if (code == LoginInterruptCode::None) return;
  gwLoginInProgress = false;  // its answer, which now ends as well, must not be reported a second time
  HandleInterrupt(code);
}

SocialNetworkUserPtr LoginManager::LoggedInUser() const {
  const auto manager = AccountManager::Instance().GetSocialNetworkManager(explicitLoginType);
  return manager ? manager->LoggedInUser() : nullptr;
}

void LoginManager::ClearLastLoginIdAndValidation() {
  auto& storage = core::Storage::Instance();
  storage.ClearKey(LoginConstants::LastIdKey);
  storage.ClearKey(LoginConstants::LastValidationDataKey);
}

// Final for this manager: isDestroyed is never taken back, so a later BeginLogin does nothing. It
// may run twice, from the controller and from the destructor; the session is set to null so that
// it is unsubscribed only once.
void LoginManager::Destroy() {
  isDestroyed = true;
  safeSubscriber.UnsubscribeAll();
  socialNetworkNode->Release();
  localizationNode->Release();
  gwLoginNode->Release();
  if (session) session->UnubscribeFromSessionEvents({this, &LoginManager::OnSessionEvent});
  session = nullptr;
  disconnectingGW = false;
}

}  // namespace communication
