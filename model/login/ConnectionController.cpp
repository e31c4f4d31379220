#include "model/login/ConnectionController.h"

#include "communication/login/LoginModel.h"
#include "communication/session/Session.h"
#include "core/AppEvents.h"
#include "core/QvTimer.h"
#include "core/registry/IoCContainer.h"
#include "model/login/LoginController.h"
#include "model/login/SessionObserver.h"
#include "model/state/UserStateModel.h"
#include "platform/device/CrashReporter.h"
#include "services/mails/MailsModel.h"
#include "ui/overlays/PopupController.h"
#include "ui/tree/Application.h"

namespace model {
namespace {

constexpr float ReconnectTime = 15;  // seconds

std::shared_ptr<IBlockingSpinner> Spinner() { return core::InjectionMapper::ResolveInstanceSafe<IBlockingSpinner>(); }

}  // namespace

ConnectionController::~ConnectionController() {
  EndLoginController();
  if (reconnectTimer) reconnectTimer->Terminate();
}

void ConnectionController::Login() {
  EndLoginController();
  StopWaiting();
  SessionObserver::Instance().Clear();  // the server ends his former session, which would log him out again
  communication::LoginModel::ClearAllModelsAndData();
  services::MailsModel::Instance().Initialize();
  UserStateModel::Instance().AssetBundleDownloader().FetchAssetBundles();
  loginController = std::make_shared<LoginController>();
  loginController->Subscribe(communication::LoginEvents::LoginProgressChanged,
                             {this, &ConnectionController::OnLoginProgress});
  loginController->BeginLogin();
}

void ConnectionController::LoginFinished(std::shared_ptr<const Communication::CleanLoginResponse> loginResponse) {
  const int64_t id = communication::LoginModel::Instance().UserId();
  if (std::exchange(userId, id) != id)  // what waited was for somebody else
    ui::PopupController::Instance().ClearPopupData<ui::PopupController::PopupData>();
  UserStateModel::Instance().Initialize(std::move(loginResponse));
  // What the server has told since the login waited for those whom it concerns.
  communication::Session::Instance()[communication::ServerType::World]->SetPostponeBroadcasts(false);
  const auto finished = loginController;
  OnLoginFinish.Dispatch();
  if (loginController == finished) EndLoginController();  // somebody may have begun another login
}

void ConnectionController::EndLoginController() {
  const auto ending = std::exchange(loginController, nullptr);
  if (!ending) return;
  ending->Unsubscribe(communication::LoginEvents::LoginProgressChanged, {this, &ConnectionController::OnLoginProgress});
  ending->Destroy();
  core::AppEvents::InvokeAfterFrames(1, [ending] {});  // one of its own events may have led here
}

void ConnectionController::ServerDisconnected() {
  if (reconnectTimer && reconnectTimer->IsAlive()) return;
  StopWaiting();
  if (const auto spinner = Spinner()) spinner->Spin();
  reconnectTimer = core::QvTimer::Starter().Start(ReconnectTime, {this, &ConnectionController::OnReconnectTimer});
}

void ConnectionController::ServerReconnected() {
  StopWaiting();
  UserStateModel::Instance().SyncAllModels();
}

void ConnectionController::SessionExpired() {
  StopWaiting();
  if (communication::LoginModel::Instance().IsLoggedIn()) Logout();  // his requests would reach nobody
}

void ConnectionController::Disconnected() { Logout(); }

void ConnectionController::StopWaiting() {
  if (!reconnectTimer) return;
  if (const auto spinner = Spinner()) spinner->Hide();
  reconnectTimer->Terminate();
  reconnectTimer = nullptr;
}

void ConnectionController::Logout(const std::string& errorMessage) {
  if (!ui::Application::IsInPlayMode()) return;
  const std::string message = errorMessage;  // it may belong to a model
  StopWaiting();
  EndLoginController();  // before its alerts close, whose answers would begin another login
  SessionObserver::Instance().StopObserving();
  TellmarServers::Gameworld()->Disconnect();
  communication::LoginModel::ClearAllModelsAndData();
  platform::CrashReports().SetUserId("");
  platform::CrashReports().SetUserMetadata("UserId", "");
  OnLogout.Dispatch(message);
}

}  // namespace model
