#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <span>
#include <string>

#include "base/EnumNames.h"

namespace core {

// How scripts call a command: GenerateEfficientCall looks it up once, None at each call.
enum class CommandScriptOptimization : int32_t { ProjectDefault, None, GenerateEfficientCall };
constexpr auto EnumNames(CommandScriptOptimization) {
  using enum CommandScriptOptimization;
  return std::to_array<base::EnumName<CommandScriptOptimization>>(
      {{ProjectDefault, "ProjectDefault"}, {None, "None"}, {GenerateEfficientCall, "GenerateEfficientCall"}});
}

// What a command's declaration says besides its name.
struct ExecutableCommandAttribute {
  std::string Prefix = {};
  std::function<std::string(std::span<const std::string>)> CustomCommand = {};  // runs in place of the function
  bool ClassMember = false;  // belongs to its class, and is only called with it: "LoggerCommands.SaveConfigAsOverride"
  bool ScriptingInit = false;  // takes nothing, and runs before each script
  CommandScriptOptimization optimization = CommandScriptOptimization::ProjectDefault;

  inline static CommandScriptOptimization ProjectDefaultOptimization = CommandScriptOptimization::GenerateEfficientCall;

  CommandScriptOptimization FinalOptimization() const {
    return optimization == CommandScriptOptimization::ProjectDefault ? ProjectDefaultOptimization : optimization;
  }
};

}  // namespace core
