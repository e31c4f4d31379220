/*
 * Commands that bring the user's squad into a wanted state or print it. Those that need the server
 * go through Ask, which sends a request in play mode and feeds the squad in the answer to
 * SquadModel. The two that reduce stamina by points write to the client's players directly and
 * dispatch ModelUpdated themselves. RegisterSquadTypes binds the command names to these functions.
 */
#include <algorithm>

#include "communication/handlers/Quests.h"
#include "communication/handlers/Squad.h"
#include "core/QvLog.h"
#include "core/commands/Commands.h"
#include "model/squad/SquadModel.h"
#include "ui/tree/Application.h"

namespace model {
namespace {

namespace Handlers = communication::Handlers;
using Change = communication::HandlerDefinition<Communication::SetPlayerAttributeRequest, Communication::SquadData>;

SquadModel& Squad() { return SquadModel::Instance(); }

// Compares the whole name exactly and takes the first match, so of two players with the same name
// the later one can't be reached. Null when nobody has it, and the callers then do nothing.
SquadModel::Player Find(const std::string& fullName) {
  for (const auto& player : Squad().AllPlayers())
    if (player->FullName() == fullName) return player;
  return nullptr;
}

// Request is deduced from the handler alone, since type_identity_t keeps the second parameter out
// of deduction. That lets callers pass a bare braced list.
template <class Request>
void Ask(const communication::HandlerDefinition<Request, Communication::SquadData>& handler,
         const std::type_identity_t<Request>& request) {
  if (!ui::Application::IsInPlayMode()) return;
  handler.Send(request, [](const std::shared_ptr<Communication::SquadData>& squad) {
    // An empty answer leaves the squad as it was.
    if (squad) Squad().UpdateData(*squad);
  });
}

// With the handler as a template argument, each instantiation is a plain function of the value and
// can be registered by its address. No player id is set, which tells this request from that of
// ForPlayerName.
template <const Change& Handler>
void ForPlayers(int32_t value) {
  Ask(Handler, {.attribute = value});
}

template <const Change& Handler>
void ForPlayerName(const std::string& fullName, int32_t value) {
  if (const auto player = Find(fullName)) Ask(Handler, {.playerId = player->playerId, .attribute = value});
}

void AddRandomPlayer() { Ask(Handlers::AddRandomPlayerRequest, {}); }
void LowerStaminaForWholeSquad() { Ask(Handlers::LowerStaminaForWholeSquad, {}); }
void LowerContractMatchesForRandomPlayer() { Ask(Handlers::LowerContractMatchesForRandomPlayer, {}); }
void AddFeaturedPlayer(int32_t index) { Ask(Handlers::AddFeaturedPlayer, {.index = index}); }

void ReducePlayersStamina(const std::string& fullName, int32_t reduceAmount) {
  const auto player = Find(fullName);
  if (!player) return;
  // Changes the player on the client only; no request goes to the server.
  player->currentStamina -= reduceAmount;
  Squad().ModelUpdated.Dispatch();
}

void ReduceStaminaInSquad(int32_t reduceAmount) {
  for (const auto& player : Squad().PlayersOnPitch())
    if (player) player->currentStamina -= reduceAmount;
  // Dispatched once after the loop, so listeners find the whole lineup changed.
  Squad().ModelUpdated.Dispatch();
}

std::string PrintPlayersInSquad() {
  if (!ui::Application::IsInPlayMode()) return "Only in play mode!";
  std::string text;
  for (const auto& player : Squad().PlayersOnPitch())
    if (player) text += player->lastName + " (" + player->playerId + "), ";
  // The list goes to the log, and the caller gets just "ok". Each entry ends with a comma and a
  // space, the last one too: "Smith (7), ".
  core::QvLog::Logger()->Info(text, "Models");
  return "ok";
}

}  // namespace

void RegisterSquadTypes() {
  // The labels stand in the order of the function's parameters. Pairs such as SetAgeForPlayers and
  // SetAgeForPlayerName share one handler, so another attribute of this kind takes one handler and
  // two entries.
  core::RegisterCommands(
      "SquadModel",
      {{"AddRandomPlayer", &AddRandomPlayer},
       {"ReducePlayersStamina", &ReducePlayersStamina, {"full name", "points"}},
       {"SetAgeForPlayers", &ForPlayers<Handlers::SetAgeForPlayers>, {"age"}},
       {"SetAgeForPlayerName", &ForPlayerName<Handlers::SetAgeForPlayers>, {"full name", "age"}},
       {"SetNationalityForPlayers", &ForPlayers<Handlers::SetNationalityForPlayers>, {"nationality"}},
       {"SetNationalityForPlayerName",
        &ForPlayerName<Handlers::SetNationalityForPlayers>,
        {"full name", "nationality"}},
       {"SetCurrentXpForPlayers", &ForPlayers<Handlers::SetCurrentXpForPlayers>, {"experience"}},
       {"SetCurrentXpForPlayerName", &ForPlayerName<Handlers::SetCurrentXpForPlayers>, {"full name", "experience"}},
       {"SetOvrForPlayers", &ForPlayers<Handlers::SetOvrForPlayers>, {"rating"}},
       {"SetOvrForPlayerName", &ForPlayerName<Handlers::SetOvrForPlayers>, {"full name", "rating"}},
       {"SetMaxOvrForPlayers", &ForPlayers<Handlers::SetMaxOvrForPlayers>, {"rating"}},
       {"SetMaxOvrForPlayerName", &ForPlayerName<Handlers::SetMaxOvrForPlayers>, {"full name", "rating"}},
       {"SetStaminaForPlayers", &ForPlayers<Handlers::SetStaminaForPlayers>, {"stamina"}},
       {"SetStaminaForPlayerName", &ForPlayerName<Handlers::SetStaminaForPlayers>, {"full name", "stamina"}},
       {"SetContractMatchesForPlayers", &ForPlayers<Handlers::SetContractMatchesForPlayers>, {"matches"}},
       {"SetContractMatchesForPlayerName",
        &ForPlayerName<Handlers::SetContractMatchesForPlayers>,
        {"full name", "matches"}},
       {"ReduceStaminaInSquad", &ReduceStaminaInSquad, {"points"}},
       {"PrintPlayersInSquad", &PrintPlayersInSquad},
       {"LowerStaminaForWholeSquad", &LowerStaminaForWholeSquad},
       {"LowerContractMatchesForRandomPlayer", &LowerContractMatchesForRandomPlayer},
       {"AddFeaturedPlayer", &AddFeaturedPlayer, {"index"}}});
}

}  // namespace model
