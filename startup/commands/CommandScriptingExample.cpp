/*
 * Registers a scriptable event together with the behavior it has when no script overrides it, and
 * a command that fires the event, so that an override can be tried out by name.
 */
#include "core/QvLog.h"
#include "core/commands/Commands.h"
#include "core/commands/ScriptableEvents.h"
#include "startup/commands/DeveloperCommands.h"

namespace startup {
namespace {

core::ScriptableEvent ExampleEvent;

void DefaultBehavior() {
  core::QvLog::Logger()->Info(
      "This is the default behavior of the example event. Meaning nothing overrides it from a script.");
}

void ExecuteExampleEvent() { ExampleEvent(); }

}  // namespace

void RegisterScriptingExample() {
  core::RegisterScriptableEvent("CommandScriptingExample.ExampleEvent", ExampleEvent, &DefaultBehavior);
  core::RegisterCommands("CommandScriptingExample", {{"ExecuteExampleEvent", &ExecuteExampleEvent}});
}

}  // namespace startup
