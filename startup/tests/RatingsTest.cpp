#include <algorithm>
#include <random>

#include "backend/game/GameWorld.h"
#include "backend/game/Ratings.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Training.h"
#include "communication/session/HandlerCode.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/squad/SquadModel.h"
#include "model/training/TrainingModel.h"
#include "model/wallet/WalletModel.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/players/RatingProgress.h"
#include "startup/tests/GameRun.h"
#include "wire/messages/Devices.h"
#include "wire/messages/General.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/TrainingRequests.h"
#include "world/Players.h"

namespace startup {
namespace {

using namespace Communication;
using communication::HandlerDefinition;
namespace Handlers = communication::Handlers;

// The game's models, and a server that they don't reach: what they say can be held against what it does. Its user has
// squads that nobody would line up.
struct Ratings : testing::Test, backend::Sessions {
  Ratings() {
    run.WaitForLogin();
    server.SetSessions(this);
    server.SetFirstCareer(Career::FullSeason);
    const GWLoginRequest login = {.loginInfo = New<SocialNetworkLoginInfo>({.snId = "me"}),
                                  .gameworldLoginInfo = New<SocialNetworkLoginInfo>()};
    server.Answer(me, {.handlerCode = 1, .payload = Serializer().Serialize(login)});
  }

  bool IsOnline(int64_t, const backend::Caller&) override { return true; }
  void End(int64_t, const backend::Caller&) override {}
  void Push(int64_t, int32_t, Bytes) override {}

  template <class Request, class Response>
  std::shared_ptr<Response> Ask(const HandlerDefinition<Request, Response>& definition,
                                const std::type_identity_t<Request>& request) {
    const Bytes answer =
        server.Answer(me, {.handlerCode = definition.code, .payload = Serializer().Serialize(request)});
    return answer.empty() ? nullptr : Serializer().Deserialize<Response>(answer);
  }

  backend::Account& Account() { return *server.Accounts().Find(me.loginId); }
  CleanLoginResponse& State() { return *Account().state; }

  int32_t Roll(int32_t from, int32_t to) { return std::uniform_int_distribution(from, to)(random); }

  void MeetAnotherSquad() {
    SquadData& squad = *State().squadData;
    squad.allPlayers.clear();
    for (int32_t size = Roll(14, 30); size > 0; --size) {
      const auto somewhere = [this] { return PositionOnPitch(Roll(0, int32_t(PositionOnPitch::AMR))); };
      const int64_t number = Roll(1, 1'000'000'000);
      const auto player = squad.allPlayers.emplace_back(
          world::Card(world::Stranger(number, Roll(50, 90), {somewhere(), somewhere()}), number));
      player->currentStamina = Roll(0, 1) ? 100 : Roll(0, 100);
      player->contractMatchesRemaining = Roll(0, 30);
    }
    squad.currentLineup = New<LineupData>({.formation = SquadFormation(Roll(0, 24))});
    for (size_t i = 0; i < 11; ++i) squad.currentLineup->playersOnPitch.push_back(squad.allPlayers[i]->playerId);
    State().seasonInformation->currentBuff = world::BuffFor(Roll(1, 7));

    model::WeeklyBuffsModel::Instance().UpdateData(*State().seasonInformation);
    model::TrainingModel::Instance().InitializeWithLoginResponse(State());
    squadModel.InitializeWithLoginResponse(State());
  }

  platform::TemporaryFolder device, accounts;
  GameRun run{device.path};
  backend::GameWorld server{accounts.path};
  backend::Caller me;
  std::mt19937 random{5};
  model::SquadModel& squadModel = model::SquadModel::Instance();
};

TEST_F(Ratings, AreTheSameInGameAndServer) {
  for (int round = 0; round < 2000; ++round) {
    MeetAnotherSquad();
    ASSERT_EQ(squadModel.OverallQualityOnPitchFloored(), backend::RatingOfEleven(Account())) << round;
    for (const auto& player : State().squadData->allPlayers)
      ASSERT_EQ(squadModel.GetPlayer(player->playerId)->Ovr(), backend::RatingOnPitch(Account(), *player)) << round;
  }
}

// Who takes the better squad that he is offered has what was promised, and isn't asked again.
TEST_F(Ratings, OfTheBestSquadComeTrue) {
  for (int round = 0; round < 2000; ++round) {
    MeetAnotherSquad();
    const auto lineup = squadModel.PlayersOnPitch();
    const float before = squadModel.OverallQualityOnPitch(), promised = squadModel.BestAvailableTeamOVR();
    squadModel.Data()->PutBestAvailableTeamOnPitch();
    squadModel.Data()->RecalculateOvrModifiers();
    ASSERT_FLOAT_EQ(squadModel.OverallQualityOnPitch(), promised) << round;
    ASSERT_LE(squadModel.BestAvailableTeamOVR(), promised) << round;
    const bool couldPlay = std::ranges::all_of(lineup, [](const auto& player) { return player->CanPlay(); });
    ASSERT_TRUE(promised >= before || !couldPlay) << round;
  }
}

TEST_F(Ratings, CostWhatTheGameSays) {
  using Xp = TrainingXp;
  for (int round = 0; round < 300; ++round) {
    MeetAnotherSquad();
    State().wallet->staminaBoosterCurrency = squadModel.GetPriceForFullRestingPlayersOnPitch();
    RestPlayersRequest rest;
    for (const auto& player : squadModel.PlayersOnPitch())
      if (const int32_t price = squadModel.GetFullRestPrice(*player))
        rest.players.push_back(New<RestSinglePlayerRequest>({.playerId = player->playerId, .boostersUsed = price}));
    ASSERT_TRUE(Ask(Handlers::RestPlayers, rest)) << round;
    EXPECT_EQ(State().wallet->staminaBoosterCurrency, 0);
    for (size_t i = 0; i < 11; ++i) ASSERT_EQ(State().squadData->allPlayers[i]->currentStamina, 100) << round;

    const PlayerData& player = *State().squadData->allPlayers.front();
    const int32_t rating = player.stats->currentOVR;
    const auto card = New<TrainingXp>({.type = Xp::TrainingXpType::General, .amount = Xp::TrainingXpAmount::Xp5000});
    State().trainingData->modelData->trainingXpCards = {card};
    State().wallet->softCurrency = 100'000'000;
    const auto promised = screens::RatingProgress::Of(*squadModel.GetPlayer(player.playerId), int32_t(card->amount));
    ASSERT_TRUE(Ask(Handlers::TrainPlayer, {.playerId = player.playerId, .trainingXpCards = {card}}));
    ASSERT_EQ(State().squadData->allPlayers.front()->stats->currentOVR - rating, promised.levelUps) << round;
    ASSERT_EQ(100'000'000 - State().wallet->softCurrency, promised.price) << round;
  }
}

}  // namespace
}  // namespace startup
