#pragma once

#include <memory>
#include <string>

#include "platform/scene/Component.h"

namespace ui {

class Application;
class Infrastructure;

enum class PirrelUpdateMethod : int32_t { Update, LateUpdate, Manual };

// Runs the UI as long as its node lives: makes the application, opens its first screen, and refreshes it every frame.
//
//   Scenes().Create("AppRunner").AddComponent<ui::AppRunner>();
class AppRunner : public platform::Behaviour {
 public:
  bool autoInitialize = true;
  std::string AppType;      // the class of the application; without one the application factory decides
  std::string ControlType;  // the class of the first screen; without one the application opens its own
  bool IsInIsolationMode = false;
  PirrelUpdateMethod UpdateMethod = PirrelUpdateMethod::LateUpdate;  // Manual: somebody else refreshes it

  static AppRunner* Instance();        // the last one made, as long as it lives
  static AppRunner& StartNewRunner();  // which the caller initialises

  void Initialize(const std::string& appType = {}, const std::string& controlType = {}, bool isInIsolationMode = false);

  ui::Infrastructure* Infrastructure() const { return infrastructure.get(); }
  ui::Application* Application() const { return application.get(); }

 protected:
  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnQuit() override { TearDown(); }
  void OnDestroyed() override { TearDown(); }

 private:
  void Refresh();
  void TearDown();

  std::shared_ptr<ui::Infrastructure> infrastructure;
  std::shared_ptr<ui::Application> application;
};

}  // namespace ui
