#pragma once

#include "model/state/GameModel.h"
#include "wire/messages/Leaderboards.h"

namespace model {

// The best clubs of the whole game. Nothing is kept: whoever shows them asks again.
class LeaderboardsModel : public GameModel<LeaderboardsModel> {
 public:
  // Nothing where the server didn't answer; the best first.
  template <class Entry>
  using Received = base::Callback<void(const std::optional<std::vector<std::shared_ptr<Entry>>>& entries)>;

  void GetFanLeaderboards(Received<Communication::LeaderboardUserInfo> onReceived);          // by fans
  void GetLegendsLeaderboards(Received<Communication::LegendsLeaderboardEntry> onReceived);  // by titles
};

}  // namespace model
