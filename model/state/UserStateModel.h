#pragma once

#include "model/state/AssetBundleDownloader.h"
#include "model/state/GameModel.h"

namespace Communication {
struct SimpleResponse;
}

namespace core {
class ITimer;
}

namespace model {

// Fills, ticks and clears all models of the logged-in user, in their order. One that fails is logged, and the others go
// on.
//
//   UserStateModel::Instance().Initialize(loginResponse);
//
// Start-up registers a factory that makes it with the game's models, which must outlive it.
class UserStateModel : public core::BaseModel<UserStateModel> {
 public:
  explicit UserStateModel(std::vector<IGameModel*> allModels = {}) : allModels(std::move(allModels)) {}
  ~UserStateModel() override { StopTicking(); }

  core::QvDelegate<> OnModelsInitialized{"OnModelsInitialized"};
  core::QvDelegate<> OnSyncAllModels{"OnSyncAllModels"};  // the connection is back: tell the server what changed

  // After Clear. Without a response the last one counts again.
  void Initialize(std::shared_ptr<const Communication::CleanLoginResponse> response);
  void SyncAllModels() { OnSyncAllModels.Dispatch(); }
  void Clear() override;  // keeps the last response

  model::AssetBundleDownloader& AssetBundleDownloader() { return assetBundleDownloader; }

  // Deletes the user's account on the server, and tells the developer who asked for it. The answer says whether that
  // worked.
  using Deleted = base::Callback<void(const std::shared_ptr<Communication::SimpleResponse>& response)>;
  std::string ClearData(Deleted onAnswer = {});

  const std::shared_ptr<const Communication::CleanLoginResponse>& LastLoginResponse() const { return loginResponse; }

 private:
  void OnTick();
  void StopTicking();

  const std::vector<IGameModel*> allModels;
  std::shared_ptr<const Communication::CleanLoginResponse> loginResponse;
  std::shared_ptr<core::ITimer> ticker;
  model::AssetBundleDownloader assetBundleDownloader;
};

}  // namespace model
