#pragma once

#include <charconv>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Exception.h"

namespace base {

// What a program was told and can't take.
class WrongUse : public ArgumentException {
 public:
  explicit WrongUse(std::string message) : ArgumentException("WrongUse", std::move(message), {}) {}
};

// What a program is told when it starts. It takes the options first, then the words in their order:
//
//   const bool isLoud = arguments.Take("--loud");
//   const std::string file = arguments.TakeValue("--steps");
//   const int seed = arguments.NextNumber<int>("SEED");
//   const float minutes = arguments.NextNumber("MINUTES", std::optional(10.0f));
//   arguments.End();
//
// All of them throw WrongUse for what they can't take.
class Arguments {
 public:
  explicit Arguments(std::vector<std::string> words) : words(std::move(words)) {}

  bool Take(std::string_view option);
  std::string TakeValue(std::string_view option);  // empty where it wasn't given
  template <class Number>
  Number TakeNumber(std::string_view option, Number otherwise) {
    const std::string text = TakeValue(option);
    return text.empty() ? otherwise : ToNumber<Number>(option, text);
  }
  // Width and height, as 1280x720.
  std::pair<int, int> TakeSize(std::string_view option, std::pair<int, int> otherwise);

  // Without another value, the word has to be there.
  std::string Next(std::string_view name, std::optional<std::string> otherwise = std::nullopt);
  template <class Number>
  Number NextNumber(std::string_view name, std::optional<Number> otherwise = std::nullopt) {
    return otherwise && words.empty() ? *otherwise : ToNumber<Number>(name, Next(name));
  }
  std::vector<std::string> Rest();

  // Nothing may be left.
  void End();

 private:
  template <class Number>
  static Number ToNumber(std::string_view name, const std::string& text) {
    Number number = {};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc() || stop != end) throw WrongUse(std::string(name) + " is a number, not " + text);
    return number;
  }

  std::vector<std::string> words;
};

// The main function of a program. `--help` shows how it is used and ends it with 0. Wrong arguments do so, too, on the
// error output, and end it with 2; other errors with 1.
int RunProgram(const char* help, const std::function<int(Arguments&)>& program, int count, char** words);

}  // namespace base
