#include "backend/game/Rounds.h"

#include "wire/sample/Teams.h"

namespace backend {

using namespace Communication;

bool TakesPart(const Match& match, int64_t userId) {
  return (match.home && match.home->userInfo->userId == userId) ||
         (match.away && match.away->userInfo->userId == userId);
}

std::shared_ptr<RewardContent> PackReward(PackInfo::PackType type) {
  return New<RewardContent>(
      {.type = RewardContent::RewardType::Pack, .packReward = New<PackInfo>({.type = type, .level = 1})});
}

std::shared_ptr<Match> Meet(const MatchParticipant& home, const MatchParticipant& away, const std::string& matchId) {
  const auto team = [](const MatchParticipant& side) {
    return sample::Team{.user = side.userInfo, .club = side.clubInfo, .ovr = side.ovr};
  };
  const auto occasion = int32_t(std::hash<std::string>()(matchId) % 1'000'000);
  return New<Match>({.matchId = matchId,
                     .home = New<MatchParticipant>(home),
                     .away = New<MatchParticipant>(away),
                     .result = sample::Play(team(home), team(away), occasion)});
}

}  // namespace backend
