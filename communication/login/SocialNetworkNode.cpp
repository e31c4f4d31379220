/*
 * Takes the login through its social network steps: register and ready the managers, log in to one
 * network, then load its user. Each step subscribes to an AccountManager event, starts the work
 * and drops the subscription when the answer comes. Success goes on by a later dispatch, failure
 * goes to the login manager as an interrupt.
 */
#include "communication/login/SocialNetworkNode.h"

#include "communication/login/GuestManager.h"
#include "communication/login/LoginManager.h"
#include "communication/login/LoginServices.h"
#include "communication/login/MagicSocialNetworkManager.h"
#include "core/AppEvents.h"

namespace communication {

void SocialNetworkNode::InitAllSNManagers() {
  core::AppEvents::InvokeAfterFrames(2, Bound<>([this] { RegisterAndInitManagers(); }));
}

void SocialNetworkNode::RegisterAndInitManagers() {
  AccountManager& accounts = AccountManager::Instance();
  accounts.AddSocialNetworkManager(SocialNetworkType::GUEST, std::make_shared<GuestManager>());
  // Both types work as guests, but each has a manager object of its own.
  accounts.AddSocialNetworkManager(SocialNetworkType::QUORVIX_LOGIN_ID, std::make_shared<GuestManager>());
  accounts.AddSocialNetworkManager(SocialNetworkType::USER_PASS, std::make_shared<MagicSocialNetworkManager>());
  // Subscribed before the start, so that a manager that reports during the call is counted too.
  accounts.Subscribe(AccountManager::SnManagerInitializationDone,
                     {this, &SocialNetworkNode::OnSNManagerInitializationDone});
  accounts.InitSocialNetworkManager();
}

void SocialNetworkNode::OnSNManagerInitializationDone() {
  AccountManager& accounts = AccountManager::Instance();
  // Each manager reports once it is done, and only the last report goes on: with three managers,
  // the first two return here.
  if (++numberOfManagersInitialized < accounts.NumberOfManagers()) return;
  accounts.Unsubscribe(AccountManager::SnManagerInitializationDone,
                       {this, &SocialNetworkNode::OnSNManagerInitializationDone});
  DispatchLater(LoginEvents::SnManagersInitialized);
}

void SocialNetworkNode::LoginToSocialNetwork(SocialNetworkType type) {
  // Kept for LoadUserInfo, which runs after the answer and needs the same type.
  explicitLoginType = type;
  AccountManager::Instance().Subscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkNode::OnLoginToSnDone});
  AccountManager::Instance().LoginToSocialNetwork(type);
}

void SocialNetworkNode::OnLoginToSnDone(core::EventArgs& args) {
  AccountManager::Instance().Unsubscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkNode::OnLoginToSnDone});
  const auto* result = dynamic_cast<AccountManager::SNProviderEventArgs*>(&args);
  // Arguments of another type count as a failure. A failed login is reported as
  // SNInitializationFailed; SNLoginFailed stands for user data that didn't load.
  if (!result || !result->success) return Fail(LoginInterruptCode::SNInitializationFailed);
  LoadUserInfo();
}

void SocialNetworkNode::LoadUserInfo() {
  AccountManager::Instance().Subscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkNode::OnUserInfoLoaded});
  AccountManager::Instance().LoadUserInfo(explicitLoginType);
}

void SocialNetworkNode::OnUserInfoLoaded(core::EventArgs& args) {
  AccountManager::Instance().Unsubscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkNode::OnUserInfoLoaded});
  const auto* result = dynamic_cast<AccountManager::SNProviderUserInfoFetchedEventArgs*>(&args);
  if (!result || !result->success) return Fail(LoginInterruptCode::SNLoginFailed);
  DispatchLater(LoginEvents::LoggedInToSocialNetworkAndLoadedUserData);
}

// The error is tracked before the interrupt is handed on.
void SocialNetworkNode::Fail(LoginInterruptCode code) {
  LoginServices::I().Track(LoginEvent::SNError, {{"error", base::ToText(code)}});
  loginManager.HandleInterrupt(code);
}

// A login may end at any step, so this drops all three subscriptions, whichever of them is in
// place. The destructor calls it too, so that no event reaches a dead node.
void SocialNetworkNode::Release() {
  AccountManager& accounts = AccountManager::Instance();
  accounts.Unsubscribe(AccountManager::SnManagerInitializationDone,
                       {this, &SocialNetworkNode::OnSNManagerInitializationDone});
  accounts.Unsubscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkNode::OnLoginToSnDone});
  accounts.Unsubscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkNode::OnUserInfoLoaded});
}

}  // namespace communication
