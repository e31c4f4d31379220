#include <benchmark/benchmark.h>

#include "communication/session/Handlers.h"
#include "communication/settings/SettingsSchemaClean.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "content/tests/ContentWorld.h"
#include "core/QvTime.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "wire/messages/Login.h"
#include "world/sample/Account.h"

namespace model {
namespace {

// A user with 60 players, whom the models already know.
struct BigSquad {
  BigSquad() {
    communication::Handlers::Register();
    core::SettingsKeeper::Init<communication::SettingsSchemaClean>();
    content::DownloadManager::Init(world.MakeCache());
    content::QvResources::AddResolver(std::make_shared<content::StreamingAssetResolver>());
    if (!content::QvResources::IsAvailable(TellmarSettingsFetcher::SettingsBundleFile))
      throw base::Exception("The game has no tuning: build the target \"downloads\"");
    TellmarSettingsFetcher::Instance().Fetch();
    world.RunUntil([] { return TellmarSettingsFetcher::Instance().SettingsBundle() != nullptr; });

    auto& players = login->squadData->allPlayers;
    for (size_t i = 0; players.size() < 60; ++i) {
      players.push_back(Communication::New(Communication::PlayerData(*players[i])));
      players.back()->playerId += "-" + std::to_string(i);
    }
    settings->training = TrainingSettings(*login->trainingData);
    training.SetGameSettings(settings);
    squad.SetGameSettings(settings);
    training.InitializeWithLoginResponse(*login);
    squad.InitializeWithLoginResponse(*login);
  }
  ~BigSquad() {
    communication::Session::ClearSessionFactory();
    content::QvResources::ClearResolvers();
    core::SettingsKeeper::Reset();
  }

  content::ContentWorld world{platform::ShippedFolder()};
  std::shared_ptr<Communication::CleanLoginResponse> login =
      Communication::SampleAccount(core::QvTime::UtcNow().ToUnixMilliseconds(), Communication::Career::FullSeason);
  std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
  TrainingModel& training = TrainingModel::Instance();
  SquadModel& squad = SquadModel::Instance();
};

void SquadAfterLogin(benchmark::State& state) {
  BigSquad user;
  for (auto _ : state) {
    user.training.InitializeWithLoginResponse(*user.login);
    user.squad.InitializeWithLoginResponse(*user.login);
  }
}
BENCHMARK(SquadAfterLogin)->Unit(benchmark::kMicrosecond);

void BestLineupOf60Players(benchmark::State& state) {
  BigSquad user;
  for (auto _ : state)
    benchmark::DoNotOptimize(user.squad.Data()->GetBestAvailableTeam(Communication::SquadFormation::F442));
}
BENCHMARK(BestLineupOf60Players)->Unit(benchmark::kMicrosecond);

void IdleTick(benchmark::State& state) {
  BigSquad user;
  for (auto _ : state) user.squad.OnTick();
}
BENCHMARK(IdleTick)->Unit(benchmark::kNanosecond);

}  // namespace
}  // namespace model
