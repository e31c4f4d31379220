/*
 * Records where a thread stands as bare addresses and turns them into readable lines only when a
 * report asks for them. Capture fills a fixed array and marks in it, by first and count, the
 * stretch that Text later walks. With HAS_BACKTRACE, libbacktrace finds the names and places, and
 * its callbacks gather the calls of one address in a vector; otherwise backtrace_symbols supplies
 * the lines.
 */
#include "base/CallStack.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <vector>

#include "base/Text.h"

#ifdef HAS_BACKTRACE
#include <backtrace.h>
#endif

namespace base {

// Must not be inlined: its return address is searched for among the frames to find the caller.
__attribute__((noinline)) CallStack CallStack::Capture(int skipFrames, int maxFrames) {
  constexpr int Own = 4;  // at most: this function, its caller, and what a sanitizer puts between
  CallStack stack;
  // The frames that are cut off below are asked for on top. By default 48 + 0 + 4 is capped at 48.
  const int wanted = std::min(std::max(maxFrames, 0) + skipFrames + Own, MaxFrames);
  const auto begin = stack.frames.begin();
  const auto end = begin + backtrace(stack.frames.data(), wanted);
  const auto caller = std::find(begin, end, __builtin_return_address(0));
  // Found at index 1 with skipFrames 2, the caller gives first = 4. Where it isn't found, first is
  // the end and count becomes 0.
  stack.first = int(std::min(end - begin, caller - begin + 1 + skipFrames));
  stack.count = std::min(int(end - begin) - stack.first, maxFrames);
  return stack;
}

#ifdef HAS_BACKTRACE
namespace {

constexpr const char* StandardString =
    "std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >";

// "core::Timer::Start(float, int) const" becomes "core.Timer.Start (float, int)".
std::string Readable(const char* symbol) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> demangled(abi::__cxa_demangle(symbol, nullptr, nullptr, &status),
                                                              &std::free);
  std::string name = Replace(status == 0 ? demangled.get() : symbol, StandardString, "std::string");
  name = Replace(name, "::", ".");
  const size_t close = name.rfind(')');
  if (close == std::string::npos) return name + " ()";

  // Goes back to the parenthesis that matches the last one, since parameters may hold their own:
  // "f(void (*)(int))" is split right after the f.
  size_t open = close;
  for (int depth = 1; depth > 0 && open > 0;) {
    --open;
    depth += name[open] == ')' ? 1 : name[open] == '(' ? -1 : 0;
  }
  return name.substr(0, open) + " " + name.substr(open, close + 1 - open);
}

struct Call {
  std::string function;
  std::string place;
};
using Calls = std::vector<Call>;

// Those that the compiler put into their callers come first, with short names.
int AddCall(void* calls, uintptr_t, const char* file, int line, const char* function) {
  std::string place = file ? " (at " + std::string(file) + (line > 0 ? ":" + std::to_string(line) : "") + ")" : "";
  static_cast<Calls*>(calls)->push_back({function ? Readable(function) : "", std::move(place)});
  return 0;
}

// The symbol belongs to the function that really contains the address, which is the last of its
// calls. There must be one.
void NameLast(void* calls, uintptr_t, const char* symbol, uintptr_t, uintptr_t) {
  if (symbol) static_cast<Calls*>(calls)->back().function = Readable(symbol);
}

void IgnoreError(void*, const char*, int) {}

}  // namespace

std::string CallStack::Text() const {
  static std::mutex lock;  // the first one reads the program's symbols, which takes a while; others shall not do so too
  const std::lock_guard guard(lock);
  static backtrace_state* const symbols = backtrace_create_state(nullptr, false, IgnoreError, nullptr);
  std::string text;
  for (int i = first; i < first + count; ++i) {
    const auto address = reinterpret_cast<uintptr_t>(frames[i]) - 1;  // it holds where the call returns to
    Calls calls;
    backtrace_pcinfo(symbols, address, AddCall, IgnoreError, &calls);
    // Without debug information there is no call yet, and NameLast needs one to write to.
    if (calls.empty()) calls.emplace_back();
    backtrace_syminfo(symbols, address, NameLast, IgnoreError, &calls);
    for (const Call& call : calls) {
      if (call.function.empty()) return text;  // before the program's own functions
      text += (text.empty() ? "" : "\n") + call.function + call.place;
    }
  }
  return text;
}
#else
std::string CallStack::Text() const {
  const std::unique_ptr<char*, decltype(&std::free)> symbols(backtrace_symbols(frames.data() + first, count),
                                                             &std::free);
  std::string text;
  for (int i = 0; symbols && i < count; ++i) text.append(i ? "\n" : "").append(symbols.get()[i]);
  return text;
}
#endif

}  // namespace base
