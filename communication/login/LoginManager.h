#pragma once

#include <optional>

#include "communication/login/DynamicSettingsNode.h"
#include "communication/login/GWLoginNode.h"
#include "communication/login/InterruptHandlingNode.h"
#include "communication/login/LocalizationNode.h"
#include "communication/login/LoginController.h"
#include "communication/login/SocialNetworkNode.h"
#include "core/SafeSubscriber.h"

namespace content {
struct LanguageInfo;
}

namespace communication {

// Brings a user into the game world, step by step:
//
//   remote settings -> version, language -> social networks -> last id, or a network's user, or a guest
//   -> game world -> the controller's own requests -> done
//
// Each step is a node; this class only knows what follows what. BeginLogin may be called again at any time, and then
// all begins anew. The controller must outlive it. For the main thread.
class LoginManager : public core::EventDispatcher, public std::enable_shared_from_this<LoginManager> {
 public:
  // With `waitForTimeSync` a login is done only when the server's clock is known well enough. `customGWLogic` may be
  // null.
  LoginManager(ILoginController& loginController, bool waitForTimeSync,
               std::shared_ptr<GWCustomBusinessLogic> customGWLogic);
  ~LoginManager() override { Destroy(); }

  void BeginLogin();
  void HandleInterrupt(LoginInterruptCode interruptCode);
  void FinishLogin();
  void Destroy();  // nobody hears from it any more, and it does nothing more

  // Runs a step of the login. What it throws is told to the user, who can begin anew.
  void Attempt(const base::Callback<void()>& step);

  void ClearLastLoginIdAndValidation();
  SocialNetworkUserPtr LoggedInUser() const;  // of the network in use; may be null
  bool LoginDone() const { return loginDone; }

  // What the steps tell each other.
  SocialNetworkType explicitLoginType = SocialNetworkType::UNDEFINED_SN_TYPE;
  bool seamlessFailed = false;  // the device's own network let us down
  bool gwLoginInProgress = false;
  bool handlingInterruptInProgress = false;  // until the login begins again
  bool disconnectingGW = false;              // the next Disconnected is our own doing

 private:
  void RecreateSessionsAndDisconnectServers();
  void SetupInitialLanguage();
  [[nodiscard]] bool DispatchProgress(LoginProgress loginProgress);  // false: whoever heard of it has ended the login
  template <void (LoginManager::*step)()>
  void Run() {
    Attempt({this, step});
  }
  void LoadDynamicSettings();

  void OnDynamicSettingsFetched();
  void CreateLoginFlowGraph();
  void OnUpdateAppSkipped() { socialNetworkNode->InitAllSNManagers(); }
  void OnSnManagersInitialized() { lastIdNode->FindLastId(); }
  void OnLastIdExist();
  void OnLastIdDontExist();
  void LoginToGameworld();
  void OnLocalizationLoaded();
  void OnGWLoginDone();
  bool ReplaceLanguage(const std::string& languageCode);
  void DoCustomServerRequests();

  void OnSessionEvent(Session::SessionEventCode eventCode, const HostInfo* host);
  void OnTimeSyncUpdated();
  void EndLogin();

  ILoginController& loginController;
  const bool waitForTimeSync;
  const content::LanguageInfo* usedLanguage = nullptr;
  bool firstLocalizationLoadingFinished = false;
  bool isWaitingForLanguage = false;  // before the controller's own requests
  bool loginDone = false;
  bool isDestroyed = false;
  std::shared_ptr<Session> session;  // while we listen to it

  std::shared_ptr<CheckForLastIdNode> lastIdNode;
  std::shared_ptr<UtmParamsNode> utmNode;
  std::shared_ptr<GWLoginNode> gwLoginNode;
  std::shared_ptr<DynamicSettingsNode> dynamicSettingsNode;
  std::shared_ptr<LocalizationNode> localizationNode;
  std::shared_ptr<SocialNetworkNode> socialNetworkNode;
  std::shared_ptr<InterruptHandlingNode> interruptHandlingNode;
  core::SafeSubscriber safeSubscriber;  // goes first
};

}  // namespace communication
