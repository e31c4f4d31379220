/*
 * Decides how the login goes on after something stopped it: with a message, a question, a silent
 * retry or a fallback to the guest. HandleInterrupt picks the reaction for a code, and the answer
 * to a popup leads back into loginManager, gwLoginNode or a dispatched event. CheckSessionError
 * goes the other way and turns a session event into such a code.
 */
#include "communication/login/InterruptHandlingNode.h"

#include "communication/login/LoginManager.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/AppEvents.h"
#include "platform/device/AddressOpener.h"
#include "platform/device/DeviceFacts.h"
#include "platform/frame/FrameLoop.h"

namespace communication {
namespace {

// A connection that was lost in the background is made again without a word.
constexpr base::TimeSpan ThresholdForAutomaticBeginLoginAfterEnteringForeground = {base::TicksPerSecond};

std::string Text(const char* key) { return content::QvLocalization::Get(key); }

}  // namespace

void InterruptHandlingNode::HandleInterrupt(LoginInterruptCode interrupt) {
  // Set before anything else, so that CheckSessionError does not report a disconnect as a further
  // interrupt while this one is handled.
  loginManager.handlingInterruptInProgress = true;
  const bool isConnectionLost = interrupt == LoginInterruptCode::GWDisconnect || interrupt == LoginInterruptCode::Other;
  // A lost connection on a phone without a network is shown as missing internet, which the user
  // can do something about. Other codes keep their meaning, network or not.
  if (isConnectionLost && platform::Device().Reachability() == platform::NetworkReachability::NotReachable)
    interrupt = LoginInterruptCode::NoInternetConnection;
  switch (interrupt) {
    case LoginInterruptCode::UserBanned: return HandleBannedUser();
    case LoginInterruptCode::ForceLogin: return HandleForceLogin();
    case LoginInterruptCode::SNInitializationFailed: return FallBackToGuest();
    // Needs no word from the user: the same connection carries the second request, now as a
    // registration.
    case LoginInterruptCode::GWRegistration: return gwLoginNode.SendLoginOrRegisterRequest();
    case LoginInterruptCode::AppUpdateAvailable: return HandleUpdate(false);
    case LoginInterruptCode::AppUpdateForce: return HandleUpdate(true);
    case LoginInterruptCode::NoInternetConnection:
      return ShowFatalInterruptPopup(Text("No_internet_title"), Text("No_internet_message"));
    case LoginInterruptCode::RegistrationClosed:
      return ShowFatalInterruptPopup(Text("Registration_closed_title"), Text("Registration_closed_message"));
    case LoginInterruptCode::SNLoginFailed: {
      const std::string network = GetLocalizedNetworkName(loginManager.explicitLoginType);
      return ShowFatalInterruptPopup(content::QvLocalization::Get("Social_network_error_title", network),
                                     content::QvLocalization::Get("Social_network_connect_error", network));
    }
    // These share the general connection message below the switch.
    case LoginInterruptCode::None:
    case LoginInterruptCode::Other:
    case LoginInterruptCode::GWDisconnect: break;
  }
  ShowFatalInterruptPopup(Text("LoaderPopup_no_connection_title"), Text("LoaderPopup_no_connection_message"));
}

void InterruptHandlingNode::ShowFatalInterruptPopup(const std::string& title, const std::string& message) {
  if (core::AppEvents::TimeSinceLastEnteredForeground() <= ThresholdForAutomaticBeginLoginAfterEnteringForeground)
    return loginManager.BeginLogin();
  OfferNewLogin(title, message);
}

// Sets the flag itself because it does not come through HandleInterrupt, and opens the popup
// however recently the game came to the foreground.
void InterruptHandlingNode::TellFailure(const std::string& reason) {
  loginManager.handlingInterruptInProgress = true;
  OfferNewLogin(Text("LoaderPopup_login_failed_title"),
                content::QvLocalization::Get("LoaderPopup_login_failed_message", reason));
}

void InterruptHandlingNode::OfferNewLogin(const std::string& title, const std::string& message) {
  core::PopupManager::OpenOkAlert(title, message, Bound<bool>([this](bool hasConfirmed) {
                                    // A popup closed without confirming starts nothing, so the
                                    // login stays stopped.
                                    if (hasConfirmed) loginManager.BeginLogin();
                                  }));
}

// The answer is ignored: the support page opens and the game quits in either case.
void InterruptHandlingNode::HandleBannedUser() {
  core::PopupManager::OpenOkAlert(Text("Alert_banned_user_title"), Text("Alert_banned_user_mobile"), [](bool) {
    platform::Addresses().OpenWebPage(content::WithLanguageCode(AppSettings::Instance().supportUrl));
    // Quitting waits two frames, so that the request to open the page is not cut off by the end of
    // the game.
    core::AppEvents::InvokeAfterFrames(2, [] { platform::Frames().Quit(); });
  });
}

// Confirming sends the request again over the open connection, this time ending the other session.
// Declining forgets the stored id first, so that the new login does not run into the same active
// session again.
void InterruptHandlingNode::HandleForceLogin() {
  core::PopupManager::OpenYesNoAlert(Text("LoaderPopup_already_logged_in_title"),
                                     Text("LoaderPopup_already_logged_in_message"),
                                     Bound<bool>([this](bool hasConfirmed) {
                                       if (hasConfirmed) return gwLoginNode.ForceLoginToGameworld();
                                       loginManager.ClearLastLoginIdAndValidation();
                                       loginManager.BeginLogin();
                                     }));
}

// Gives up the social network for the guest. Seamless login is switched off in the settings and
// the stored id dropped before lastIdNode reports that there is none, the same event that an
// unknown id leads to in GWLoginNode.
void InterruptHandlingNode::FallBackToGuest() {
  OptionalModulesSettings::I().seamlessLoginEnabled = false;
  loginManager.ClearLastLoginIdAndValidation();
  loginManager.seamlessFailed = true;
  lastIdNode.DispatchLater(LoginEvents::LastIdDontExist);
}

// A forced update offers no way past it: without confirming, the login does not go on. An optional
// one can be declined, and UpdateAppSkipped then lets the flow continue.
void InterruptHandlingNode::HandleUpdate(bool isForced) {
  if (isForced)
    return core::PopupManager::OpenOkAlert(Text("FrmVersion_dialog_title_available"),
                                           Text("FrmVersion_dialog_text_required_ios"),
                                           Bound<bool>([this](bool hasConfirmed) {
                                             if (hasConfirmed) UpdateApplication();
                                           }));
  core::PopupManager::OpenYesNoAlert(Text("FrmVersion_dialog_title_available"),
                                     Text("FrmVersion_dialog_text_available"), Bound<bool>([this](bool hasConfirmed) {
                                       if (hasConfirmed) return UpdateApplication();
                                       LoginServices::I().Track(LoginEvent::VersionSkip);
                                       DispatchLater(LoginEvents::UpdateAppSkipped);
                                     }));
}

void InterruptHandlingNode::UpdateApplication() {
  LoginServices::I().Track(LoginEvent::VersionUpdate);
  platform::Addresses().OpenWebPage(content::WithLanguageCode(LocationSettings::I().updateAddress));
  // Nothing here waits for the update to be installed. Should the user come back with the old app,
  // the login has begun anew instead of standing still.
  core::AppEvents::InvokeAfterFrames(2, Bound<>([this] { loginManager.BeginLogin(); }));
}

// Only names the code; acting on it is up to the caller. Events other than Disconnected give None,
// and so does a disconnect during an interrupt. After that a missing network takes precedence over
// the question whether a login was running.
LoginInterruptCode InterruptHandlingNode::CheckSessionError(Session::SessionEventCode eventCode) const {
  if (eventCode != Session::SessionEventCode::Disconnected) return LoginInterruptCode::None;
  if (loginManager.handlingInterruptInProgress) return LoginInterruptCode::None;
  if (platform::Device().Reachability() == platform::NetworkReachability::NotReachable)
    return LoginInterruptCode::NoInternetConnection;
  return loginManager.gwLoginInProgress ? LoginInterruptCode::GWDisconnect : LoginInterruptCode::Other;
}

std::string InterruptHandlingNode::GetLocalizedNetworkName(Communication::SocialNetworkType snType) {
  switch (snType) {
    case Communication::SocialNetworkType::FACEBOOK: return Text("Facebook");
    case Communication::SocialNetworkType::GAME_CENTER: return Text("GameCenter");
    case Communication::SocialNetworkType::GOOGLE_PLUS: return Text("Google");
    // Other types have no name to show, so the message texts receive an empty one.
    default: return "";
  }
}

}  // namespace communication
