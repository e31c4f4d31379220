#pragma once

#include "base/Callback.h"
#include "base/Value.h"

namespace ui {
class Application;
}

namespace model {

struct ErrorMessage {
  std::string message;  // as the user reads it
};

// How something ended that the user wanted of a model. Models that decide at once return a finished one, and handlers
// that fit its end then run at once.
//
//   SquadModel::Instance().SwapPlayers(a, b).OnSuccess({this, &SquadScreen::Refresh}).ToastOnFail(app);
//
// Copies are the same result. Only its first end counts. Main thread only.
class Result {
 public:
  Result() = default;  // not finished
  static Result Succeed(base::Value data = {}) { return Result().Finish(std::move(data)); }
  static Result Fail(std::string message) { return Result().Abort(std::move(message)); }

  Result& Finish(base::Value data = {}) { return FinishImpl(true, std::move(data), {}); }
  Result& Abort(std::string message) { return FinishImpl(false, {}, std::move(message)); }

  bool IsFinished() const { return state->isFinished; }
  bool IsSuccess() const { return state->isSuccess; }
  const base::Value& Data() const { return state->data; }                // of a success
  const ErrorMessage& ErrorType() const { return state->errorMessage; }  // of a failure

  const Result& OnSuccess(base::Callback<void(const Result&)> handler) const;
  const Result& OnSuccess(base::Callback<void()> handler) const;
  const Result& OnFail(base::Callback<void(const Result&)> handler) const;
  const Result& OnFail(base::Callback<void(const ErrorMessage&)> handler) const;
  const Result& OnFail(base::Callback<void()> handler) const;
  const Result& ToastOnFail(const ui::Application& app) const;

  // With the data as a T, an empty one where there is none.
  template <class T>
  const Result& OnSuccess(base::Callback<void(const T&)> handler) const {
    return OnSuccess(
        [handler](const Result& result) { handler(result.Data() ? result.Data().template As<T>() : T()); });
  }

 private:
  using Handler = base::Callback<void(const Result&)>;
  struct State {
    bool isFinished = false;
    bool isSuccess = false;
    base::Value data;
    ErrorMessage errorMessage;
    std::vector<std::pair<bool, Handler>> handlers;  // with the end that they wait for
  };

  Result& FinishImpl(bool isSuccess, base::Value data, std::string message);
  const Result& Handle(bool success, Handler handler) const;

  std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace model
