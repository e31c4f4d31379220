#include "base/CallStack.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <algorithm>
#include <cstdlib>
#include <memory>

#include "base/Text.h"

namespace base {
namespace {

// "core::Timer::Start(float, int) const" becomes "core.Timer.Start (float, int)".
std::string Readable(const char* symbol) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> demangled(abi::__cxa_demangle(symbol, nullptr, nullptr, &status),
                                                              &std::free);
  if (status != 0) return symbol;

  std::string name = demangled.get();
  const size_t close = name.rfind(')');
  if (close == std::string::npos) return Replace(name, "::", ".");
  int depth = 0;
  size_t open = close + 1;
  while (open > 0) {
    --open;
    if (name[open] == ')') ++depth;
    if (name[open] == '(' && --depth == 0) break;
  }
  return Replace(name.substr(0, open), "::", ".") + " " + Replace(name.substr(open, close + 1 - open), "::", ".");
}

// "program(_ZN4game4PlayEv+0x1d) [0x55...]" becomes "game.Play ()".
std::string FunctionOf(std::string symbol) {
  const size_t open = symbol.find('(');
  const size_t plus = symbol.find('+', open);
  if (open == std::string::npos || plus == std::string::npos || plus == open + 1) return symbol;
  return Readable(symbol.substr(open + 1, plus - open - 1).c_str());
}

}  // namespace

__attribute__((noinline)) CallStack CallStack::Capture(int skipFrames, int maxFrames) {
  CallStack stack;
  const int skipped = std::min(skipFrames + 2, MaxFrames);  // this function and its caller
  const int wanted = std::clamp(maxFrames, 0, MaxFrames - skipped);
  const int found = backtrace(stack.frames.data(), skipped + wanted);
  stack.first = std::min(skipped, found);
  stack.count = found - stack.first;
  return stack;
}

std::string CallStack::Text() const {
  const std::unique_ptr<char*, decltype(&std::free)> symbols(backtrace_symbols(frames.data() + first, count),
                                                             &std::free);
  if (!symbols) return {};

  std::string text;
  for (int i = 0; i < count; ++i) text += (i ? "\n" : "") + FunctionOf(symbols.get()[i]);
  return text;
}

}  // namespace base
