/*
 * Answers requests about other users from one list of clubs, in which the account's own comes
 * first. Both leaderboards walk the same table of places, so they show the same users in the same
 * order. The squad of a single user is found by his id, and the account's own is the one it was
 * made with, not a generated one.
 */
#include <algorithm>

#include "world/Clubs.h"
#include "world/Players.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace Communication {
namespace {

using namespace sample;
using namespace world;

// The best of all, then the user among his neighbours.
struct Place {
  // Index into TeamsWithUser(), so 0 is the user himself.
  size_t team;
  int32_t position;  // from 0
};
// The indexes differ, so nobody is listed twice, and the largest needs at least 102 teams.
constexpr Place Places[] = {{40, 0}, {77, 1}, {23, 2}, {101, 3}, {12, 249}, {0, 250}, {64, 251}};

}  // namespace

std::shared_ptr<GetLeaderboardsResponse> SampleLeaderboards() {
  const auto teams = TeamsWithUser();
  const auto response = New<GetLeaderboardsResponse>();
  // The top four get 95000, 90800, 86600 and 82400. Around position 250 the score moves by 35 a
  // place: 3435, 3400, 3365, which gives the user exactly his Fans.
  for (const auto& [team, position] : Places)
    response->global.push_back(
        New<LeaderboardUserInfo>({.user = teams[team].user,
                                  .score = position < 10 ? 95'000 - 4'200 * position : Fans + 35 * (250 - position),
                                  .position = position,
                                  .clubInfo = teams[team].club,
                                  .ovr = teams[team].ovr}));
  return response;
}

std::shared_ptr<GetLegendsLeaderboardResponse> SampleLegends() {
  const auto teams = TeamsWithUser();
  const auto response = New<GetLegendsLeaderboardResponse>();
  for (const auto& [team, position] : Places) {
    // Gives 9, 7, 5 and 3 for the top four. Further down the formula is negative, -489 at position
    // 249, and is cut to 0.
    const int32_t titles = std::max(0, 9 - 2 * position);
    // Positions count from 1 here, but from 0 in SampleLeaderboards.
    response->entries.push_back(New<LegendsLeaderboardEntry>({.position = position + 1,
                                                              .userInfo = teams[team].user,
                                                              .clubInfo = teams[team].club,
                                                              .ovr = teams[team].ovr,
                                                              .tripleCrowns = titles / 2,
                                                              .doubleCrowns = titles,
                                                              .championsLeagues = titles + 1,
                                                              .leagues = 2 * titles + 1,
                                                              .cups = titles + 2}));
  }
  return response;
}

std::shared_ptr<UserSquadInfo> SampleUser(int64_t userId, int64_t now, int32_t ovr, const Players& opponents) {
  auto teams = TeamsWithUser();
  std::ranges::move(GreatTeams(), std::back_inserter(teams));
  const auto team = std::ranges::find(teams, userId, [](const Team& team) { return team.user->userId; });
  if (team == teams.end()) return nullptr;
  const auto info = New<UserSquadInfo>({.user = team->user, .clubInfo = team->club});
  // A given rating or list of opponents has no effect on the user's own squad.
  if (userId == UserId()) {
    info->squadInfo = Squad(now);
    return info;
  }

  // A rating of 0 stands for none given, and the club's own is used.
  info->squadInfo = SquadOf(PeopleOf(userId, ovr ? ovr : team->ovr), 100 * userId, now, opponents);
  return info;
}

}  // namespace Communication
