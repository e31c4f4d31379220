#pragma once

#include <string_view>

#include "base/Callback.h"

namespace core {

// Behaviour that scripts may replace. It is called through a variable, which holds what happens without a script:
//
//   base::Callback<void()> ExampleEvent;
//   core::RegisterScriptableEvent("CommandScriptingExample.ExampleEvent", ExampleEvent, &DefaultBehavior);
//
//   *core::FindScriptableEvent("CommandScriptingExample.ExampleEvent") = [] { ... };  // the script's part
//
// To register one again brings its default back. The variable lives as long as the program, and the name too.
using ScriptableEvent = base::Callback<void()>;

void RegisterScriptableEvent(std::string_view name, ScriptableEvent& event, ScriptableEvent byDefault);
ScriptableEvent* FindScriptableEvent(std::string_view name);  // null where there is none

}  // namespace core
