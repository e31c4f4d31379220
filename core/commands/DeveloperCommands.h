#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace core {

// Commands of no model: they look into the running scene and the screen, say what is logged, and count memory. The
// console and steps files call them by name, as "DefaultCommands.GetScreenSize".
void RegisterSceneCommands();
void RegisterLoggerCommands();
void RegisterScriptingExample();
void RegisterCrashlyticsTester();

inline void RegisterDeveloperCommands() {
  RegisterSceneCommands();
  RegisterLoggerCommands();
  RegisterScriptingExample();
  RegisterCrashlyticsTester();
}

// Lets SceneNodeCommands.AddComponent add a component that needs nothing to begin with. Rooms register their own:
//
//   core::RegisterComponent<CameraHolder>("CameraHolder");
using AddComponentToNode = void (*)(platform::SceneNode&);
void RegisterComponent(const std::string& name, AddComponentToNode add);
template <class Component>
void RegisterComponent(const std::string& name) {
  RegisterComponent(name, [](platform::SceneNode& node) { node.AddComponent<Component>(); });
}

}  // namespace core
