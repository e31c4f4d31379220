#pragma once

#include "base/DateTime.h"
#include "base/EnumNames.h"
#include "model/competitions/DivisionModel.h"
#include "wire/messages/League.h"

// What the client makes of the league's records. Positions in fields count from 0, limits from 1.
namespace model {

struct MatchParticipantWrapper;
struct MatchWrapper;
struct PackInfoWrapper;
struct RewardInfoWrapper;

using MatchList = std::vector<std::shared_ptr<const MatchWrapper>>;
MatchList WrapMatches(const std::vector<std::shared_ptr<Communication::Match>>& matches);

// Null where the rank gets none.
std::shared_ptr<Communication::LeagueRankReward> FindRankReward(
    const std::shared_ptr<Communication::LeagueRules>& rules, int32_t rank);

// A row of a league table.
struct LeagueUserInfoWrapper {
  // The reward is that of the position, or null.
  LeagueUserInfoWrapper(const Communication::LeagueParticipant& participant, int32_t position, bool isMe,
                        const DivisionInfoWrapper& division,
                        const std::shared_ptr<Communication::LeagueRankReward>& rankReward);

  std::shared_ptr<Communication::ClubInfo> clubInfo;
  std::shared_ptr<Communication::UserInfo> userInfo;
  int32_t maxPromotionPosition;
  int32_t minRelegationPosition;
  int32_t chLeaguePosition;
  int32_t position;
  int64_t points;
  bool isMe;
  int32_t divisionId;
  int32_t ovr;
  int32_t wins;
  int32_t draws;
  int32_t losses;
  int32_t goalsDiff;
  int32_t matchesPlayed;
  std::shared_ptr<const PackInfoWrapper> reward;  // at the season's end; null without one
  bool hasBuffedPlayers;

  int32_t Position() const { return position + 1; }
  int32_t EmblemId() const;
  std::string ClubName() const;
  std::string UserName() const;
  int64_t UserId() const;
  bool IsPromotion() const { return Position() <= maxPromotionPosition; }
  bool IsRelegation() const { return Position() >= minRelegationPosition; }
  bool IsQualifiedForChLeague() const { return Position() <= chLeaguePosition; }
};

struct LeagueRoundWrapper {
  explicit LeagueRoundWrapper(const Communication::LeagueRound& round);

  int32_t roundIndex;
  MatchList matches;
  int64_t expiresAt;  // milliseconds since 1970
};

// What happened while the user was away.
struct LeagueRecapWrapper {
  int32_t totalMatches = 0;
  int32_t totalWins = 0;
  int32_t totalLosses = 0;
  int32_t totalFansWon = 0;
  int32_t totalHomeMatches = 0;
  int32_t totalAwayMatches = 0;
  MatchList missedHomeMatches;
  MatchList missedAwayMatches;

  int32_t TotalPoints() const { return totalMatches + 2 * totalWins - totalLosses; }
  void AddRecap(const Communication::LeagueRecap& recap);
};

// All that the user hasn't seen yet: the old recap, or null, and what a record adds to it.
template <class Wrapper, class Recap>
std::shared_ptr<const Wrapper> ContinueRecap(const std::shared_ptr<const Wrapper>& old,
                                             const std::shared_ptr<Recap>& recap) {
  if (!recap) return old;
  auto all = old ? std::make_shared<Wrapper>(*old) : std::make_shared<Wrapper>();
  all->AddRecap(*recap);
  return all;
}

enum class LeagueEndType : int32_t { Promotion, Demotion, Nomotion };
constexpr auto EnumNames(LeagueEndType) {
  using enum LeagueEndType;
  return std::to_array<base::EnumName<LeagueEndType>>(
      {{Promotion, "Promotion"}, {Demotion, "Demotion"}, {Nomotion, "Nomotion"}});
}

// How the user's last league season ended.
struct PreviousLeagueResultWrapper {
  explicit PreviousLeagueResultWrapper(const Communication::PreviousLeagueResult& result);

  std::shared_ptr<const DivisionInfoWrapper> currentDivision;
  std::shared_ptr<const DivisionInfoWrapper> previousDivision;
  int32_t previousPosition;
  int64_t previousPoints;
  std::vector<std::shared_ptr<const LeagueUserInfoWrapper>> topTeams;
  std::shared_ptr<const RewardInfoWrapper> rewards;

  model::LeagueEndType LeagueEndType() const;
  bool IsUserWinner() const { return previousPosition == 0; }
};

}  // namespace model
