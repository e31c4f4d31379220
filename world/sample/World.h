#pragma once

#include "wire/messages/ChampionsLeague.h"
#include "wire/messages/Cup.h"
#include "wire/messages/Leaderboards.h"
#include "wire/messages/League.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Transfers.h"
#include "wire/messages/Users.h"

// The game world around SampleAccount: what a server answers when the client asks for more than the login brings. All
// of it fits the account of the same `now`.
namespace Communication {

// Whose account and world the samples are that this thread makes while it lives. Without one they belong to a user with
// the id 1001.
class SampleOwner {
 public:
  SampleOwner(const UserInfo& user, const ClubInfo& club);
  ~SampleOwner();
  SampleOwner(const SampleOwner&) = delete;
  SampleOwner& operator=(const SampleOwner&) = delete;

  const UserInfo user;
  const ClubInfo club;

 private:
  const SampleOwner* const before;
};

// On the second of seven days: a league of 18 clubs, a cup of 128 and the groups of the champions league. The user has
// a match to play in each.
std::shared_ptr<LeagueData> SampleLeague(int64_t now);
std::shared_ptr<CupData> SampleCup(int64_t now);
std::shared_ptr<ChampionsLeagueData> SampleChampionsLeague(int64_t now);

// The competitions as the home screen shows them.
std::shared_ptr<HomeScreenLeagueInformation> InShort(const LeagueData& league, int64_t userId);
std::shared_ptr<HomeScreenCupInformation> InShort(const CupData& cup, int64_t userId);
std::shared_ptr<HomeScreenChampionsLeagueInformation> InShort(const ChampionsLeagueData& championsLeague,
                                                              int64_t userId);

// What is left of the season before, in which the user won league and cup. A server sends these, in the league's, cup's
// and champions league's information, until he has taken the rewards.
std::shared_ptr<PreviousLeagueResult> SampleLeagueResult();
std::shared_ptr<PreviousCupResult> SampleCupResult();
std::shared_ptr<ChampionsLeaguePreviousSeasonResult> SampleChampionsLeagueResult();
std::shared_ptr<PreviousSeasonMultipleCrownsResult> SampleCrowns();

std::shared_ptr<GetLeaderboardsResponse> SampleLeaderboards();
std::shared_ptr<GetLegendsLeaderboardResponse> SampleLegends();

std::shared_ptr<GetTransfersResponse> SampleTransfers(int64_t now);

// Whoever appears in any of these, with his squad, of another rating where one is given. Null for other ids. Nobody of
// his looks like one of those whom they meet.
std::shared_ptr<UserSquadInfo> SampleUser(int64_t userId, int64_t now, int32_t ovr = 0,
                                          const std::vector<std::shared_ptr<PlayerData>>& opponents = {});

}  // namespace Communication
