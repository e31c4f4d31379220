#include <benchmark/benchmark.h>

#include "content/tests/ContentWorld.h"
#include "model/market/AuctionsModel.h"
#include "world/Players.h"
#include "world/sample/World.h"

namespace model {
namespace {

// A list of 200 auctions with 10 bids each becomes what the screens show.
void WrapTransferList(benchmark::State& state) {
  const content::ContentWorld world;
  AuctionsModel::Instance().SetGameSettings(std::make_shared<GameSettings>());
  const auto sample = Communication::SampleTransfers(1'800'000'000'000);
  const auto& auction = sample->myBiddedPlayers.at(0);
  Communication::GetTransfersResponse list;
  for (int64_t id = 1; id <= 200; ++id) {
    const auto auctionState = Communication::New<Communication::AuctionState>(*auction->auctionState);
    auctionState->auctionId = id;
    while (auctionState->bids.size() < 10) auctionState->bids.push_back(auctionState->bids.front());
    const auto position = Communication::PositionOnPitch(id % 14);
    list.players.push_back(Communication::New<Communication::AuctionPlayer>(
        {.auctionState = auctionState,
         .playerInfo = Communication::world::Offered(Communication::world::Stranger(id, 60, {position}), id)}));
  }
  for (auto _ : state) benchmark::DoNotOptimize(AuctionsDataWrapper(list, true));
}
BENCHMARK(WrapTransferList)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace model
