#include "core/commands/ScriptableEvents.h"

#include <map>

#include "core/NeverDestroyed.h"

namespace core {
namespace {

std::map<std::string_view, ScriptableEvent*>& Events() {
  static NeverDestroyed<std::map<std::string_view, ScriptableEvent*>> events;
  return events.value;
}

}  // namespace

void RegisterScriptableEvent(std::string_view name, ScriptableEvent& event, ScriptableEvent byDefault) {
  event = std::move(byDefault);
  Events()[name] = &event;
}

ScriptableEvent* FindScriptableEvent(std::string_view name) {
  const auto found = Events().find(name);
  return found == Events().end() ? nullptr : found->second;
}

}  // namespace core
