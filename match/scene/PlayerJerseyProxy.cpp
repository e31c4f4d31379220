/*
 * Prints name, number and club emblem on the jerseys of both teams, with one rendering context for
 * the whole call. The home team gets the attackers' jerseys if it attacks, otherwise the
 * defenders', and the away team gets the others.
 */
#include "match/scene/PlayerJerseyProxy.h"

#include "match/data/MatchData.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/texts/Capitals.h"
#include "model/user/UserDataWrapper.h"
#include "model/visuals/ClubEmblems.h"
#include "platform/Services.h"
#include "platform/storage/Assets.h"
#include "wire/messages/Packs.h"

namespace match {
namespace {

PlayerJersey::Picture EmblemOf(const model::UserDataWrapper& user) {
  return platform::Resources().Find<platform::Texture>(model::PictureOfEmblem(user.clubData.emblemId));
}

}  // namespace

void PlayerJerseyProxy::SetPlayerNames(const MatchData& matchData, bool isHomeAttacking) {
  const auto studio = PlayerJersey::CreateRenderingContext(nameFont, numberFont);
  const auto print = [&](const std::shared_ptr<model::UserDataWrapper>& user, const auto& jerseys) {
    // A side without a user or squad is left out, and its jerseys stay as they are.
    if (!user || !user->squad) return;
    const PlayerJersey::Picture emblem = EmblemOf(*user);
    const model::PlayerList players = user->squad->PlayersOnPitch();
    // Place i gives the jersey and the number i + 1. A gap in either list is skipped without
    // moving the numbers after it, and the shorter list ends the loop.
    for (size_t i = 0; i < std::min(players.size(), jerseys.size()); ++i)
      if (players[i] && jerseys[i])
        jerseys[i]->GenerateTexture(studio, model::InCapitals(players[i]->jerseyName, players[i]->nationalityId),
                                    std::to_string(i + 1), emblem, nullptr, nullptr);
  };
  print(isHomeAttacking ? matchData.homeUser : matchData.awayUser, attackingPlayersJerseys);
  print(isHomeAttacking ? matchData.awayUser : matchData.homeUser, defendingPlayerJerseys);
}

}  // namespace match
