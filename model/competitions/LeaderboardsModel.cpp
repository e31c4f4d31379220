#include "model/competitions/LeaderboardsModel.h"

#include "communication/handlers/Leaderboards.h"

namespace model {

// There is always an entry, that of the user: no answer is none.

void LeaderboardsModel::GetFanLeaderboards(Received<Communication::LeaderboardUserInfo> onReceived) {
  communication::Handlers::GetLeaderboards.Send({}, [onReceived](const auto& response) {
    if (onReceived) onReceived(response ? std::optional(response->global) : std::nullopt);
  });
}

void LeaderboardsModel::GetLegendsLeaderboards(Received<Communication::LegendsLeaderboardEntry> onReceived) {
  communication::Handlers::GetLegendsLeaderboard.Send({}, [onReceived](const auto& response) {
    if (onReceived) onReceived(response ? std::optional(response->entries) : std::nullopt);
  });
}

}  // namespace model
