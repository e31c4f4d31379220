#pragma once

#include "model/state/GameModel.h"
#include "model/state/UserStateModel.h"

namespace model {

// The base of what the client knows first and the server only keeps: the user's name, say. After a change it sends all
// of its data with the next tick, and once more whenever a lost connection is back.
template <class TModel, class TData>
class ServerSerializableModel : public GameModel<TModel> {
 public:
  using LoginResponse = IGameModel::LoginResponse;

  inline static bool AllowUpdateDispatch = true;

  bool IsInitialized() const { return isInitialized; }

  void InitializeWithLoginResponse(const LoginResponse& loginResponse) override {
    UserStateModel::Instance().OnSyncAllModels += {this, &ServerSerializableModel::OnSync};
    Initialize(loginResponse);
    this->DispatchModelUpdated();
    isInitialized = true;
  }

  void OnTick() override {
    if (!shouldPersist) return;
    shouldPersist = false;
    SendStateUpdate();
  }

  void Clear() override {
    GameModel<TModel>::Clear();
    isInitialized = false;
    UserStateModel::Instance().OnSyncAllModels -= {this, &ServerSerializableModel::OnSync};
  }

 protected:
  // After each change. What was to be sent is sent, whatever is told later.
  void NotifyModelUpdated(bool persist) {
    if (!AllowUpdateDispatch) return;
    BeforeNotifyModelUpdated();
    this->DispatchModelUpdated();
    shouldPersist |= persist;
  }

  virtual void SendStateUpdate() {}
  virtual std::shared_ptr<TData> CreateDemoData() = 0;  // of a user whom the server doesn't know yet
  virtual void Initialize(const LoginResponse&) {}
  virtual void BeforeNotifyModelUpdated() {}

  std::shared_ptr<TData> data;

 private:
  void OnSync() { NotifyModelUpdated(true); }

  bool isInitialized = false;
  bool shouldPersist = false;
};

}  // namespace model
