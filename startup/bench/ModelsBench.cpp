/*
 * Measures how long the models take to be filled from a login response and to tick once. Both
 * benchmarks build the same logged-in user first, outside the timed loop, from a sample account
 * with a fixed time, so runs can be compared.
 */
#include <benchmark/benchmark.h>

#include "communication/login/LoginModel.h"
#include "communication/session/Handlers.h"
#include "content/tests/ContentWorld.h"
#include "core/bench/Allocations.h"
#include "model/state/UserStateModel.h"
#include "startup/GameModels.h"
#include "wire/messages/Login.h"
#include "world/sample/Account.h"

namespace startup {
namespace {

// A user in the middle of a season has logged in, in a game without a screen.
struct LoggedIn {
  LoggedIn() {
    communication::Handlers::Register();
    communication::LoginModel::Instance().ProcessLoginResponse(login);
    for (int i = 0; i < 3; ++i) world.game.Frame();
    models.Initialize(login);
  }
  ~LoggedIn() {
    models.Clear();
    communication::Session::ClearSessionFactory();
  }

  // Made first and destroyed last, as the models below need its game around them.
  content::ContentWorld world{platform::ShippedFolder()};
  std::shared_ptr<Communication::CleanLoginResponse> login = Communication::SampleAccount(1'798'000'000'000);
  model::UserStateModel models{GameModels()};
};

void FillModels(benchmark::State& state) {
  LoggedIn user;
  // Fills models that are full already, as in a second login without a clearing between.
  for (auto _ : state) user.models.Initialize(user.login);
}
BENCHMARK(FillModels)->Unit(benchmark::kMicrosecond);

// What all models do each second while nothing happens.
void TickModels(benchmark::State& state) {
  LoggedIn user;
  const auto models = GameModels();
  const auto tick = [&] {
    for (model::IGameModel* each : models) each->OnTick();
  };
  // One tick ahead of the count, so what is allocated only once doesn't show.
  tick();
  const int64_t before = Allocations();
  for (auto _ : state) tick();
  // The sum over all iterations, not an average.
  state.counters["allocations"] = double(Allocations() - before);
}
BENCHMARK(TickModels)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace startup
