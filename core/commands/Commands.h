#pragma once

#include <concepts>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "base/EnumNames.h"
#include "core/commands/CommandAttributes.h"

namespace core {

// Completes an argument while it is typed.
using SuggestionProvider = std::vector<std::string> (*)();

// What a command takes: a name for people, and its kind.
struct CommandArgument {
  std::string name;
  std::string type = {};  // "int", "number", "flag", "text", or the names of an enumeration: "Hard|Soft"
  SuggestionProvider suggestions = nullptr;

  CommandArgument(const char* name, SuggestionProvider suggestions = nullptr) : name(name), suggestions(suggestions) {}

  std::vector<std::string> Choices()
      const;  // as far as they are known: suggestions, the names of an enumeration, flags
};

namespace detail {

int64_t ParseInteger(std::string_view text, int64_t lowest, int64_t highest);
float ParseFloat(std::string_view text);
bool ParseFlag(std::string_view text);
[[noreturn]] void RefuseName(std::string_view text, std::string_view names);

template <class T>
std::string ArgumentType() {
  if constexpr (base::NamedEnum<T>) {
    std::string names;
    for (const auto& entry : EnumNames(T{})) names += (names.empty() ? "" : "|") + std::string(entry.name);
    return names;
  } else {
    return std::same_as<T, bool> ? "flag" : std::integral<T> ? "int" : std::floating_point<T> ? "number" : "text";
  }
}

template <class T>
T ParseArgument(const std::string& text) {
  if constexpr (base::NamedEnum<T>) {
    if (const auto value = base::ParseEnum<T>(text)) return *value;
    RefuseName(text, ArgumentType<T>());
  } else if constexpr (std::same_as<T, bool>) {
    return ParseFlag(text);
  } else if constexpr (std::integral<T>) {
    return T(ParseInteger(text, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
  } else if constexpr (std::floating_point<T>) {
    return ParseFloat(text);
  } else {
    return text;
  }
}

}  // namespace detail

// A developer's command: a static function of a class that a console, a script or a steps file calls by name.
struct Command {
  // Takes texts, numbers, flags and enumerations; gives nothing, a text or a flag.
  template <class Result, class... Args>
  Command(std::string name, Result (*function)(Args...), std::vector<CommandArgument> named = {},
          ExecutableCommandAttribute attribute = {})
      : name(std::move(name)), arguments(std::move(named)), attribute(std::move(attribute)) {
    const std::vector<std::string> types = {detail::ArgumentType<std::remove_cvref_t<Args>>()...};
    while (arguments.size() < types.size()) arguments.emplace_back("value");
    for (size_t i = 0; i < types.size(); ++i) arguments[i].type = types[i];
    call = this->attribute.CustomCommand;
    if (!call)
      call = [function](std::span<const std::string> texts) {
        return Call(function, texts, std::index_sequence_for<Args...>());
      };
  }

  std::string owner = {};  // the class that it belongs to
  std::string name;
  std::vector<CommandArgument> arguments;
  ExecutableCommandAttribute attribute;
  std::function<std::string(std::span<const std::string>)> call;

  std::string FullName() const { return attribute.Prefix + owner + "." + name; }
  std::string Usage() const;  // "WalletModel.AddCurrency <type: Soft|Hard> <amount: int>"

 private:
  template <class Result, class... Args, size_t... I>
  static std::string Call(Result (*function)(Args...), [[maybe_unused]] std::span<const std::string> texts,
                          std::index_sequence<I...>) {
    std::tuple<std::remove_cvref_t<Args>...> values{detail::ParseArgument<std::remove_cvref_t<Args>>(texts[I])...};
    if constexpr (std::is_void_v<Result>)
      return function(std::get<I>(values)...), std::string();
    else if constexpr (std::same_as<Result, bool>)
      return function(std::get<I>(values)...) ? "true" : "false";
    else
      return function(std::get<I>(values)...);
  }
};

// All commands of this program. They change wallets and servers' clocks, so only programs for developers let them in:
// in all others RegisterCommands does nothing.
//
//   core::RegisterCommands("WalletModel", {{"AddCurrency", &WalletModel::AddCurrency, {"currency", "amount"}}});
//   core::ExecuteCommand("WalletModel.AddCurrency Hard 100");
void AllowCommands(bool areAllowed);
void RegisterCommands(std::string_view owner, std::vector<Command> commands, bool areClassMembers = false);
std::span<const Command> AllCommands();  // in the order of their registration

// By full name. By the name alone where only one class has it and doesn't keep it to itself. Null where there is none.
const Command* FindCommand(std::string_view name);

// Calls the command that a line names, with the arguments behind it; quotes hold an argument with spaces together.
// Gives its answer. Throws what the developer should read when the line is wrong, or the command fails.
std::string ExecuteCommand(std::string_view line);

// The words of such a line.
std::vector<std::string> SplitCommandLine(std::string_view line);

}  // namespace core
