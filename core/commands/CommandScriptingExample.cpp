#include "core/QvLog.h"
#include "core/commands/Commands.h"
#include "core/commands/DeveloperCommands.h"
#include "core/commands/ScriptableEvents.h"

namespace core {
namespace {

ScriptableEvent ExampleEvent;

void DefaultBehavior() {
  QvLog::Logger()->Info(
      "This is the default behavior of the example event. Meaning nothing overrides it from a script.");
}

void ExecuteExampleEvent() { ExampleEvent(); }

}  // namespace

void RegisterScriptingExample() {
  RegisterScriptableEvent("CommandScriptingExample.ExampleEvent", ExampleEvent, &DefaultBehavior);
  RegisterCommands("CommandScriptingExample", {{"ExecuteExampleEvent", &ExecuteExampleEvent}});
}

}  // namespace core
