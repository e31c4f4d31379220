#include "base/Exception.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <array>
#include <cstdlib>
#include <typeinfo>

namespace base {
namespace {

constexpr int MaxFrames = 48;

std::string Demangle(const char* name) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(name, nullptr, nullptr, &status), &std::free);
  return status == 0 ? text.get() : name;
}

// "program(_ZN4game4PlayEv+0x1d) [0x55...]" becomes "game::Play()".
std::string FunctionOf(std::string symbol) {
  const size_t open = symbol.find('(');
  const size_t plus = symbol.find('+', open);
  if (open == std::string::npos || plus == std::string::npos || plus == open + 1) return symbol;
  return Demangle(symbol.substr(open + 1, plus - open - 1).c_str());
}

}  // namespace

struct Exception::State {
  std::string typeName;
  std::string message;
  std::optional<Exception> inner;
  std::optional<std::string> stackTrace;
  std::array<void*, MaxFrames> frames = {};
  int frameCount = 0;
};

Exception::Exception(std::string message, std::optional<Exception> inner)
    : Exception("Exception", std::move(message), std::move(inner)) {}

Exception::Exception(std::string typeName, std::string message, std::optional<Exception> inner)
    : state(std::make_shared<State>()) {
  state->typeName = std::move(typeName);
  state->message = std::move(message);
  state->inner = std::move(inner);
  state->frameCount = backtrace(state->frames.data(), MaxFrames);
}

Exception Exception::Current() {
  try {
    throw;
  } catch (const Exception& error) {
    return error;
  } catch (const std::exception& error) {
    return Exception(Demangle(typeid(error).name()), error.what(), {});
  } catch (...) {
    return Exception("Exception", "Unknown error", {});
  }
}

const std::string& Exception::TypeName() const { return state->typeName; }
const std::string& Exception::Message() const { return state->message; }
void Exception::SetMessage(std::string message) { state->message = std::move(message); }
const Exception* Exception::Inner() const { return state->inner ? &*state->inner : nullptr; }
void Exception::SetStackTrace(std::string trace) { state->stackTrace = std::move(trace); }
const char* Exception::what() const noexcept { return state->message.c_str(); }

std::string Exception::StackTrace() const {
  if (state->stackTrace) return *state->stackTrace;

  const std::unique_ptr<char*, decltype(&std::free)> symbols(backtrace_symbols(state->frames.data(), state->frameCount),
                                                             &std::free);
  if (!symbols) return {};

  std::string trace;
  for (int i = 0; i < state->frameCount; ++i) trace += "  at " + FunctionOf(symbols.get()[i]) + "\n";
  return trace;
}

std::string Exception::Text() const {
  std::string text = state->typeName + ": " + state->message;
  if (state->inner) text += " ---> " + state->inner->Text();
  return text;
}

}  // namespace base
