#pragma once

#include <span>

#include "communication/session/HandlerDefinition.h"

namespace Communication {
enum class MatchType : int32_t;
}

// Everything that the game asks of the game world, and everything that the game world tells on its own.
//
//   Handlers::OpenPack.Send({.packId = id}, {this, &PackModel::OnPackOpened});
//   Handlers::QuestBroadcast.Subscribe({this, &QuestModel::OnQuests});
//
// Each subject has a header in communication/handlers/, which declares and lists its own.
namespace communication::Handlers {

// Once at start-up, before there is a session: makes all codes and their messages known.
void Register();

std::span<const HandlerDefinitionBase* const> All();

// For developers; answers are ignored.
void FinishDayForSponsorshipTest();
void TestStartLeagueMatch();
void UpdateWalletTest(int64_t hardCurrency, int64_t softCurrency, int64_t goalsCurrency);
void ClaimTrophyTest(int64_t fans);
void GetLeaderboardsTest();
void SubscribeToAllPaymentBroadcasts();
void SetDivisionForUser(int32_t userDivision);
void SetMatchesPlayed(Communication::MatchType type, int32_t matchCount);

}  // namespace communication::Handlers
