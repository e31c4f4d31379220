#pragma once

#include <string>
#include <unordered_map>

#include "base/Callback.h"
#include "platform/scene/Component.h"

namespace core {

// Turns the frames and the life of the scene into the application's events (core/AppEvents.h).
class HostraProxyBehaviour : public platform::Behaviour {
 public:
  base::Callback<void()> OnShutdown;  // once, when the application quits or this object goes

  // "id$parameter", from code of the device; the handler that is registered for the id gets the parameter.
  void ExecuteByNativeCode(const std::string& callbackIdDollarParameter);

 protected:
  void OnEnabled() override;
  void OnFixedUpdate() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnChangedFocus(bool hasFocus) override;
  void OnPaused() override;
  void OnResumed() override;
  void OnQuit() override;
  void OnDestroyed() override;

 private:
  friend class HostraProxy;
  base::Routine RaiseFrameEnded();
  bool DispatchShutdown();

  base::Routine frameEnd;
  bool shutDownDispatched = false;
  std::unordered_map<std::string, base::Callback<void()>> actions;
  std::unordered_map<std::string, base::Callback<void(const std::string&)>> actionsWithParam;
};

// The hidden object "QuorvixHostraProxy", which outlives all scenes. Until Init no application event is raised.
class HostraProxy {
 public:
  static void Init();
  static void Clear();
  static HostraProxyBehaviour* Instance();  // null before Init and after Clear

  // Runs a routine that belongs to no object of the scene.
  static base::Routine StartFrameRoutine(base::Routine routine);
  static void StopFrameRoutine(base::Routine routine) { routine.Stop(); }

  // A later handler of the same id replaces the earlier one. One that takes the parameter goes before one that doesn't.
  static void RegisterNativeCallback(const std::string& callbackId, base::Callback<void()> handler);
  static void RegisterNativeCallback(const std::string& callbackId, base::Callback<void(const std::string&)> handler);
};

}  // namespace core
