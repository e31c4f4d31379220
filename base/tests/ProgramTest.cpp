#include "base/Program.h"

#include <gtest/gtest.h>

namespace base {
namespace {

// What a program understood that takes an option, one with a number, a size, a word, and a number that may be missing.
std::string Understand(std::vector<std::string> words) {
  Arguments arguments(std::move(words));
  std::string text = arguments.Take("--loud") ? "loud " : "";
  text += std::to_string(arguments.TakeNumber("--jobs", 1)) + " ";
  const auto [width, height] = arguments.TakeSize("--size", {3, 4});
  text += std::to_string(width) + "x" + std::to_string(height) + " ";
  text += arguments.Next("NAME");
  text += " " + std::to_string(arguments.NextNumber("SEED", std::optional(7)));
  arguments.End();
  return text;
}

TEST(Arguments, AreTakenInAnyOrderOfOptions) {
  EXPECT_EQ(Understand({"anna"}), "1 3x4 anna 7");
  EXPECT_EQ(Understand({"--size", "720x1280", "anna", "--loud", "-5", "--jobs", "2"}), "loud 2 720x1280 anna -5");
}

TEST(Arguments, SayWhatTheyCantBeTakenFor) {
  const std::pair<std::vector<std::string>, const char*> wrong[] = {
      {{}, "NAME is missing"},
      {{"--help me"}, "Unknown option --help me"},
      {{"anna", "1", "--quick"}, "Unknown option --quick"},
      {{"anna", "1", "2"}, "Not understood: 2"},
      {{"anna", "1o"}, "SEED is a number, not 1o"},
      {{"anna", "99999999999"}, "SEED is a number, not 99999999999"},
      {{"anna", "--jobs"}, "--jobs needs a value"},
      {{"anna", "--jobs", "two"}, "--jobs is a number, not two"},
      {{"anna", "--size", "720"}, "--size is a size as 1280x720, not 720"},
      {{"anna", "--size", "720x-1"}, "--size is a size as 1280x720, not 720x-1"},
      {{"anna", "--size", "1x1x1"}, "--size is a size as 1280x720, not 1x1x1"},
  };
  for (const auto& [words, message] : wrong) {
    try {
      ADD_FAILURE() << Understand(words) << ", where it should say: " << message;
    } catch (const WrongUse& error) {
      EXPECT_EQ(error.Message(), message);
    }
  }
}

TEST(RunProgram, TellsByItsExitCodeWhoIsToBlame) {
  const auto run = [](std::vector<const char*> words) {
    words.insert(words.begin(), "program");
    const auto program = [](Arguments& arguments) {
      if (arguments.Next("WHAT") == "break") throw Exception("broken");
      arguments.End();
      return 5;
    };
    return RunProgram("", program, int(words.size()), const_cast<char**>(words.data()));
  };
  EXPECT_EQ(run({"work"}), 5);
  EXPECT_EQ(run({"break"}), 1);
  EXPECT_EQ(run({}), 2);
  EXPECT_EQ(run({"work", "--help"}), 0);
}

}  // namespace
}  // namespace base
