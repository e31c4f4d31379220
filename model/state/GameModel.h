#pragma once

#include <memory>
#include <unordered_map>
#include <utility>

#include "base/Checked.h"
#include "core/QvDelegate.h"
#include "core/registry/GenericSingletonEventDispatcher.h"
#include "model/state/TrainingSettings.h"

namespace Communication {
struct CleanLoginResponse;
}

namespace communication {
template <class Unicast>
class UnicastDefinition;
}

namespace model {

// What UserStateModel does with every model.
class IGameModel {
 public:
  using LoginResponse = Communication::CleanLoginResponse;

  virtual ~IGameModel() = default;
  virtual void SetGameSettings(std::shared_ptr<const GameSettings> value) = 0;
  virtual void InitializeWithLoginResponse(const LoginResponse& loginResponse) = 0;
  virtual void Subscribe() = 0;    // to what the server pushes, after all models before it were filled
  virtual void Unsubscribe() = 0;  // also without a Subscribe before
  virtual void OnTick() = 0;       // once a second while somebody is logged in
  virtual void Clear() = 0;
};

// The base of what the game knows of its user in one subject: wallet, squad, league.
//
//   class WalletModel : public GameModel<WalletModel> { ... };
//   WalletModel::Instance().ModelUpdated += {this, &Header::Refresh};
//
// What the server pushes comes as what it is, until the logout:
//
//   Hear(Handlers::QuestBroadcast, &QuestsModel::OnQuests);
//
// A new one enters the list in startup/GameModels.cpp. Whoever overrides Clear calls that of the base: listeners leave
// at every logout, so a screen that outlives a login subscribes again.
template <class T>
class GameModel : public core::BaseModel<T>, public IGameModel {
 public:
  core::QvDelegate<> ModelUpdated{"ModelUpdated"};

  bool HasGameSettings() const { return gameSettings != nullptr; }  // not before the first login
  const model::GameSettings& GameSettings() const { return base::Deref(gameSettings); }
  const model::TrainingSettings* TrainingSettings() const {  // null before the first login
    return gameSettings ? &gameSettings->training : nullptr;
  }
  void SetGameSettings(std::shared_ptr<const model::GameSettings> value) override { gameSettings = std::move(value); }

  void InitializeWithLoginResponse(const LoginResponse&) override {}
  void Subscribe() override {}
  void Unsubscribe() override {}
  void OnTick() override {}
  void Clear() override {
    ModelUpdated.Clear();
    for (const auto& [code, stop] : std::exchange(heard, {})) stop();
  }

 protected:
  void DispatchModelUpdated() { ModelUpdated.Dispatch(); }

  // The handler gets null where a message has no content. Hearing a push twice changes nothing.
  template <class Unicast>
  void Hear(const communication::UnicastDefinition<Unicast>& push,
            void (T::*handler)(const std::shared_ptr<Unicast>& message)) {
    if (!heard.contains(push.code)) heard[push.code] = push.Hear({static_cast<T*>(this), handler});
  }

 private:
  std::shared_ptr<const model::GameSettings> gameSettings;
  std::unordered_map<int32_t, base::Callback<void()>> heard;  // how each push is left, by its code
};

}  // namespace model
