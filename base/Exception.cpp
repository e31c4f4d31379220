/*
 * Keeps an error as one shared state, so that copies of an Exception read and change the same
 * message, inner error and stack. Construction fills the state and captures the stack; Current
 * turns whatever is being handled into such an object. Messages form a chain that only grows until
 * the last copy goes, so a reference to an older one stays readable.
 */
#include "base/Exception.h"

#include <atomic>
#include <typeinfo>

#include "base/CallStack.h"
#include "base/Type.h"

namespace base {

struct Exception::State {
  // Threads share an error and may log it, which changes its message, while others read it. So a message that was
  // handed out stays until the error goes.
  struct Text {
    std::string text;
    const Text* previous = nullptr;
  };

  State() = default;
  State(const State&) = delete;
  State& operator=(const State&) = delete;
  ~State() {
    for (const Text* text = message; text;) delete std::exchange(text, text->previous);
  }

  void SetMessage(std::string text) {
    auto* next = new Text{std::move(text), message};
    // A failed exchange writes the present head into previous, so the next try links to whatever
    // another thread has just set.
    while (!message.compare_exchange_weak(next->previous, next)) {}
  }

  std::string typeName;
  std::atomic<const Text*> message = nullptr;
  std::optional<Exception> inner;
  std::optional<std::string> stackTrace;
  CallStack stack;
};

Exception::Exception(std::string message, std::optional<Exception> inner)
    : Exception("Exception", std::move(message), std::move(inner)) {}

Exception::Exception(std::string typeName, std::string message, std::optional<Exception> inner)
    : state(std::make_shared<State>()) {
  state->typeName = std::move(typeName);
  state->SetMessage(std::move(message));
  state->inner = std::move(inner);
  state->stack = CallStack::Capture();
}

Exception Exception::Current() {
  try {
    // Rethrowing finds the type, so an error must be in handling: without one, this ends the
    // program.
    throw;
  } catch (const Exception& error) {
    // The copy shares the state, which holds the type name as text, so a derived error still
    // reports its own.
    return error;
  } catch (const std::exception& error) {
    return Exception(Demangle(typeid(error).name()), error.what(), {});
  } catch (...) {
    return Exception("Exception", "Unknown error", {});
  }
}

const std::string& Exception::TypeName() const { return state->typeName; }
const std::string& Exception::Message() const { return state->message.load()->text; }
void Exception::SetMessage(std::string message) { state->SetMessage(std::move(message)); }
const Exception* Exception::Inner() const { return state->inner ? &*state->inner : nullptr; }
void Exception::SetStackTrace(std::string trace) { state->stackTrace = std::move(trace); }
const char* Exception::what() const noexcept { return Message().c_str(); }

std::string Exception::StackTrace() const { return state->stackTrace ? *state->stackTrace : state->stack.Text(); }

std::string Exception::Text() const {
  std::string text = state->typeName + ": " + Message();
  if (state->inner) text += " ---> " + state->inner->Text();
  return text;
}

}  // namespace base
