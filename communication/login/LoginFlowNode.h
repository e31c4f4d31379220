#pragma once

#include <array>
#include <memory>

#include "base/EnumNames.h"
#include "core/EventDispatcher.h"
#include "core/QvLog.h"

namespace communication {

class LoginManager;

// Events of the login's steps.
namespace LoginEvents {
inline constexpr core::EventType DynamicSettingsFetched{"Dynamic Settings fetched"};
inline constexpr core::EventType UpdateAppSkipped{"Update app skipped"};
inline constexpr core::EventType LoggedInToSocialNetworkAndLoadedUserData{"Login to social network and load user data"};
inline constexpr core::EventType GWLoginDone{"GW login done"};
inline constexpr core::EventType SnManagersInitialized{"Social network managers initialized"};
inline constexpr core::EventType LocalizationLoadingFinished{"Localization loading finished"};
inline constexpr core::EventType LastIdExist{"Last id exists"};
inline constexpr core::EventType LastIdDontExist{"Last id dont exists"};
inline constexpr core::EventType LoginProgressChanged{"Login progress changed"};
}  // namespace LoginEvents

// Why a login does not go on by itself.
enum class LoginInterruptCode : int32_t {
  None,
  Other,  // the connection was lost after the login to the game world
  UserBanned,
  ForceLogin,    // the account is still logged in somewhere
  GWDisconnect,  // the login to the game world failed
  NoInternetConnection,
  SNInitializationFailed,
  SNLoginFailed,
  RegistrationClosed,
  AppUpdateAvailable,
  AppUpdateForce,
  GWRegistration,  // the identity is new
};

constexpr auto EnumNames(LoginInterruptCode) {
  using enum LoginInterruptCode;
  return std::to_array<base::EnumName<LoginInterruptCode>>({{None, "None"},
                                                            {Other, "Other"},
                                                            {UserBanned, "UserBanned"},
                                                            {ForceLogin, "ForceLogin"},
                                                            {GWDisconnect, "GWDisconnect"},
                                                            {NoInternetConnection, "NoInternetConnection"},
                                                            {SNInitializationFailed, "SNInitializationFailed"},
                                                            {SNLoginFailed, "SNLoginFailed"},
                                                            {RegistrationClosed, "RegistrationClosed"},
                                                            {AppUpdateAvailable, "AppUpdateAvailable"},
                                                            {AppUpdateForce, "AppUpdateForce"},
                                                            {GWRegistration, "GWRegistration"}});
}

// One step of the login. It tells by an event of its own how it ended; LoginManager knows what follows.
// Belongs to its manager, which outlives it.
class LoginFlowNode : public core::EventDispatcher, public std::enable_shared_from_this<LoginFlowNode> {
 public:
  explicit LoginFlowNode(LoginManager& loginManager) : loginManager(loginManager) {}

  void DispatchLater(const core::EventType& eventType);  // in two frames, if the node still lives then
  virtual void Clear() {}
  virtual void Release() {}

 protected:
  // Something to be called only while the node lives. What it throws ends the login with an alert.
  template <class... Args>
  base::Callback<void(Args...)> Bound(std::type_identity_t<base::Callback<void(Args...)>> callback) {
    return base::WhileAlive<Args...>(weak_from_this(), [this, callback = std::move(callback)](Args... args) {
      Attempt([&] { callback(args...); });
    });
  }
  void Attempt(const base::Callback<void()>& step);

  LoginManager& loginManager;
  const core::QvLogger logger{"Quorvix.Login"};
};

}  // namespace communication
