#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "base/EnumNames.h"

namespace core {

// How scripts call a command.
enum class CommandScriptOptimization : int32_t { ProjectDefault, None, GenerateEfficientCall };
constexpr auto EnumNames(CommandScriptOptimization) {
  using enum CommandScriptOptimization;
  return std::to_array<base::EnumName<CommandScriptOptimization>>(
      {{ProjectDefault, "ProjectDefault"}, {None, "None"}, {GenerateEfficientCall, "GenerateEfficientCall"}});
}

// What a command's declaration says besides its name.
struct ExecutableCommandAttribute {
  std::string Prefix = {};
  bool ClassMember = false;
  CommandScriptOptimization optimization = CommandScriptOptimization::ProjectDefault;

  inline static CommandScriptOptimization ProjectDefaultOptimization = CommandScriptOptimization::GenerateEfficientCall;

  CommandScriptOptimization FinalOptimization() const {
    return optimization == CommandScriptOptimization::ProjectDefault ? ProjectDefaultOptimization : optimization;
  }
};

}  // namespace core
