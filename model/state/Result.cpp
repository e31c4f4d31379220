/*
 * Keeps the end of an action in a state that all copies share and passes it to handlers. Handle
 * stores a handler until the end comes or, if it has come, runs it at once where it fits.
 * FinishImpl sets the end and runs the stored handlers that fit it, in the order they were added.
 * The OnSuccess and OnFail overloads adapt their handlers to the one signature that Handle takes.
 */
#include "model/state/Result.h"

#include "ui/overlays/Toaster.h"
#include "ui/tree/Application.h"

namespace model {

Result& Result::FinishImpl(bool isSuccess, base::Value data, std::string message) {
  if (state->isFinished) return *this;
  // Set before the handlers run, so a handler added from within another runs at once instead of
  // entering a list that nobody reads again.
  state->isFinished = true;
  state->isSuccess = isSuccess;
  state->data = std::move(data);
  state->errorMessage = {std::move(message)};

  const Result ended = *this;  // a handler may drop ours
  for (const auto& [success, handler] : std::exchange(state->handlers, {}))
    if (success == isSuccess) handler(ended);
  return *this;
}

const Result& Result::Handle(bool success, Handler handler) const {
  if (!state->isFinished)
    state->handlers.emplace_back(success, std::move(handler));
  else if (success == state->isSuccess)
    handler(*this);
  return *this;
}

const Result& Result::OnSuccess(base::Callback<void(const Result&)> handler) const {
  return Handle(true, std::move(handler));
}

const Result& Result::OnSuccess(base::Callback<void()> handler) const {
  return Handle(true, [handler](const Result&) { handler(); });
}

const Result& Result::OnFail(base::Callback<void(const Result&)> handler) const {
  return Handle(false, std::move(handler));
}

const Result& Result::OnFail(base::Callback<void(const ErrorMessage&)> handler) const {
  return Handle(false, [handler](const Result& result) { handler(result.ErrorType()); });
}

const Result& Result::OnFail(base::Callback<void()> handler) const {
  return Handle(false, [handler](const Result&) { handler(); });
}

const Result& Result::ToastOnFail(const ui::Application& app) const {
  // Holds the application by reference, so it must live until the result has ended.
  return OnFail([&app](const ErrorMessage& error) { app.Toaster().Show(error.message); });
}

}  // namespace model
