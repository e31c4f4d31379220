#pragma once

namespace startup {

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

}  // namespace startup
