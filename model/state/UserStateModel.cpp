/*
 * Leads all models through a login, the ticks after it and the logout. Initialize builds the
 * settings they share and fills them in the order of the list, and Clear empties them in the same
 * order. Guard wraps these calls, so that one model's exception is logged and the others still get
 * their turn.
 */
#include "model/state/UserStateModel.h"

#include "base/Type.h"
#include "communication/handlers/User.h"
#include "communication/login/LoginModel.h"
#include "core/AppEvents.h"
#include "core/QvLog.h"
#include "core/QvTimer.h"
#include "ui/tree/Application.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

void Guard(const char* failure, IGameModel& model, const base::Callback<void(IGameModel&)>& action) {
  try {
    action(model);
  } catch (...) {
    core::QvLog::FatalError(failure + base::ShortName(typeid(model)), base::Exception::Current(), "Models");
  }
}

}  // namespace

void UserStateModel::Initialize(std::shared_ptr<const Communication::CleanLoginResponse> response) {
  // A null response starts again from the last one kept; only when there is none does the call end
  // with an error.
  if (response) loginResponse = std::move(response);
  if (!loginResponse) return core::QvLog::Error("Can't clear models, no backup data!", "Models");

  // A second Initialize without a Clear between would otherwise leave the old timer ticking beside
  // the new one.
  StopTicking();
  ticker = core::QvTimer::Starter().Repeat(1, {this, &UserStateModel::OnTick});
  core::AppEvents::EnteredBackground += {this, &UserStateModel::OnTick};  // the next second may never come

  const auto settings = std::make_shared<GameSettings>();
  if (loginResponse->trainingData) settings->training = TrainingSettings(*loginResponse->trainingData);
  // An exception skips the remaining steps of that model: if filling it fails, it isn't
  // subscribed.
  for (IGameModel* each : allModels)
    Guard("Exception during Model initialization for model: ", *each, [&](IGameModel& model) {
      model.SetGameSettings(settings);
      model.InitializeWithLoginResponse(*loginResponse);
      model.Subscribe();
    });
  OnModelsInitialized.Dispatch();
}

void UserStateModel::OnTick() {
  if (!communication::LoginModel::Instance().IsLoggedIn()) return;
  for (IGameModel* each : allModels)
    Guard("Exception during the tick of model: ", *each, [](IGameModel& model) { model.OnTick(); });
}

void UserStateModel::Clear() {
  StopTicking();
  for (IGameModel* each : allModels) {
    // Guarded apart from the clearing, so a model that fails to unsubscribe is still cleared.
    Guard("Exception while unsubscribing model: ", *each, [](IGameModel& model) { model.Unsubscribe(); });
    Guard("Exception while clearing model: ", *each, [](IGameModel& model) { model.Clear(); });
  }
  BaseModel::Clear();
}

void UserStateModel::StopTicking() {
  core::AppEvents::EnteredBackground -= {this, &UserStateModel::OnTick};
  if (ticker) ticker->Terminate();
  ticker = nullptr;
}

std::string UserStateModel::ClearData(Deleted onAnswer) {
  if (!ui::Application::IsInPlayMode()) return "When Remote persistance is set, you can clear data only in play mode.";
  // The text returned below comes before any answer; the outcome goes to onAnswer.
  communication::Handlers::SuicideRequest.Send({}, std::move(onAnswer));
  return "Killed with fire!!!";
}

}  // namespace model
