/*
 * Measures what a large account costs the server: a second of game time with its save, and a
 * single small request. The fixture logs one user in and fills the squad up to a thousand players,
 * then the benchmarks call GameWorld directly. It also plays the part of the sessions, reporting
 * everyone as online and dropping what is pushed, so no network time is included.
 */
#include <benchmark/benchmark.h>

#include "backend/game/GameWorld.h"
#include "communication/handlers/Wallet.h"
#include "platform/frame/Clock.h"
#include "platform/storage/TemporaryFolder.h"
#include "wire/messages/Devices.h"
#include "wire/messages/Login.h"
#include "wire/messages/Squad.h"
#include "world/Players.h"

namespace backend {
namespace {

using namespace Communication;

// A user in the middle of a season, who has a thousand players.
struct FullAccount : Sessions {
  FullAccount() {
    game.SetSessions(this);
    game.SetFirstCareer(Career::FullSeason);
    const GWLoginRequest login = {.loginInfo = New<SocialNetworkLoginInfo>({.snId = "me"}),
                                  .gameworldLoginInfo = New<SocialNetworkLoginInfo>()};
    // The login has to come first, as me.loginId is needed right after it to find the account.
    game.Answer(me, {.handlerCode = 1, .payload = Serializer().Serialize(login)});
    Account& account = *game.Accounts().Find(me.loginId);
    auto& players = account.state->squadData->allPlayers;
    // Runs until the squad holds 1000, however many players a new account starts with. The second
    // argument goes round from 50 to 89 and the position from 0 to 13.
    for (int64_t number = 1; players.size() < 1000; ++number)
      players.push_back(
          world::Card(world::Stranger(number, 50 + int32_t(number % 40), {PositionOnPitch(number % 14)}), number));
    // The squad was changed directly and not by a request, so the account is marked by hand. The
    // tick and the save that follow keep this first big write out of the timing.
    account.isChanged = true;
    game.Tick(now);
    game.Save();
  }

  bool IsOnline(int64_t, const Caller&) override { return true; }
  void End(int64_t, const Caller&) override {}
  void Push(int64_t, int32_t, Bytes) override {}

  platform::TemporaryFolder folder;
  // Declared after the folder, so that the game is destroyed before its files are removed.
  GameWorld game{folder.path};
  Caller me;
  int64_t now = platform::UtcNow().ToUnixMilliseconds();
};

void ASecondOfAFullAccount(benchmark::State& state) {
  FullAccount user;
  for (auto _ : state) {
    // The clock moves on by 1000 ms before each tick, so the 300 iterations cover five minutes of
    // game time without waiting.
    user.game.Tick(user.now += 1000);
    user.game.Save();
  }
}
BENCHMARK(ASecondOfAFullAccount)->Unit(benchmark::kMillisecond)->Iterations(300);

void ARequestOfAFullAccount(benchmark::State& state) {
  FullAccount user;
  const AddCurrencyHandlerRequest request = {.currencyType = CurrencyType::Soft, .amount = 1};
  // Building and serializing the request is part of the measured time.
  for (auto _ : state)
    user.game.Answer(user.me, {.handlerCode = communication::Handlers::AddCurrency.code,
                               .payload = Serializer().Serialize(request)});
}
BENCHMARK(ARequestOfAFullAccount)->Unit(benchmark::kMillisecond)->Iterations(300);

}  // namespace
}  // namespace backend
