#pragma once

#include "base/DateTime.h"
#include "model/settings/TellmarSettingsBase.h"
#include "wire/messages/Matches.h"
#include "wire/messages/Settings.h"

// What the client knows of scheduled and played matches.
namespace model {

struct MatchParticipantWrapper {
  explicit MatchParticipantWrapper(const Communication::MatchParticipant& participant);

  std::shared_ptr<Communication::ClubInfo> clubInfo;
  std::shared_ptr<Communication::UserInfo> userInfo;
  int32_t position;  // in his table
  int32_t ovr;
  int32_t defenceOvr;
  int32_t midfieldOvr;
  int32_t attackOvr;
  bool hasBuffedPlayers;
};

struct MatchResultWrapper {
  explicit MatchResultWrapper(const Communication::MatchResult& result);

  int32_t goalsHome;
  int32_t goalsAway;
  int32_t penaltiesHome;
  int32_t penaltiesAway;

  int32_t RegularPointsForHome() const;  // penalties don't count
  int32_t RegularPointsForAway() const;
  bool IsHomeWinner() const;
  bool IsDraw() const;  // also without penalties
};

struct MatchWrapper {
  explicit MatchWrapper(const Communication::Match& match);

  std::string matchId;
  std::shared_ptr<const MatchParticipantWrapper> homeParticipant;  // null where nobody is known yet
  std::shared_ptr<const MatchParticipantWrapper> awayParticipant;
  std::shared_ptr<const MatchResultWrapper> result;  // null until it is played
  base::DateTime scheduledTime;                      // UTC

  bool IsFinished() const { return result != nullptr; }
  // Of a draw without a winner on penalties: the away side. Null until the match is finished.
  std::shared_ptr<const MatchParticipantWrapper> Winner() const;
  bool IsParticipant(int64_t userId) const;
};

// A match that the server announces.
struct ScheduledMatchInformationWrapper {
  explicit ScheduledMatchInformationWrapper(const Communication::ScheduledMatchInformation& matchInformation);

  std::shared_ptr<const MatchWrapper> match;
  Communication::MatchType matchType;
};

// The score of a match that is being played.
struct MatchScore {
  int32_t homeScore = 0;
  int32_t awayScore = 0;
  int32_t penaltiesHomeScore = 0;
  int32_t penaltiesAwayScore = 0;

  int32_t GoalDifference() const { return homeScore - awayScore; }
  [[nodiscard]] MatchScore AddGoal(bool isHome, bool isPenalty) const;

  friend bool operator==(const MatchScore&, const MatchScore&) = default;
};

// What a match is to its competition.
struct MatchInfo {
  std::shared_ptr<const MatchWrapper> previousMatch;  // the first leg, when this is the second one
  bool isFinalRound = false;
  bool isKnockoutMatch = false;

  bool IsFirstLeg() const { return !previousMatch; }
  Communication::MatchLeg MatchLeg() const {
    return IsFirstLeg() ? Communication::MatchLeg::FirstLeg : Communication::MatchLeg::SecondLeg;
  }
};

struct MatchSettingsWrapper {
  MatchSettingsWrapper() = default;
  explicit MatchSettingsWrapper(const Communication::MatchSettings& settings)
      : riggedStadiumMatchesCount(settings.riggedStadiumMatchesCount) {}

  int32_t riggedStadiumMatchesCount = 0;  // so many first matches in the stadium go well
};

struct RiggedMatchSettings : TellmarSettingsBase<RiggedMatchSettings> {
  std::vector<std::string> riggedMatchLostInsights;
};

inline void Describe(base::Description<RiggedMatchSettings>& type) {
  type.Name("RiggedMatchSettings");
  type.Field<&RiggedMatchSettings::riggedMatchLostInsights>("RiggedMatchLostInsights");
}

}  // namespace model
