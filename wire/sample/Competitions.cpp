/*
 * Builds the competitions the user takes part in: a league with its full table, a cup and the
 * champions league. All three carry the same division and count their times from `now`, so that
 * they end together after four days and their current rounds after 14 hours. The user, the club
 * and the settings that go with them are made here as well. Each call makes new objects, so
 * callers may change what they get.
 */
#include "wire/sample/Sections.h"

namespace Communication::sample {
namespace {

// The one source of the division's limits and rewards, which keeps the three competitions in
// agreement.
std::shared_ptr<DivisionInfo> Division() {
  return New<DivisionInfo>({.division = 4,
                            .maxPromotionPosition = 3,
                            .minRelegationPosition = 7,
                            .bonusMultiplier = 1.3f,
                            .championsLeagueQualifierPosition = 2,
                            .divisionReward = SoftCurrency(4'000)});
}

}  // namespace

std::shared_ptr<UserInfo> User() { return New<UserInfo>({.userId = UserId, .name = "You"}); }

std::shared_ptr<ClubInfo> Club() {
  return New<ClubInfo>({.Name = "Riverside Rovers", .PrimaryColorId = 9, .EmblemId = 3});
}

std::shared_ptr<BasicSettings> Settings() {
  using enum PlayerRarity;
  const auto rarities = New<PlayerRaritySettings>();
  int32_t lowest = 0;
  // The rows have to stay in rising order, because only the upper limits are written down and each
  // lower one follows from the row before.
  for (const auto& [rarity, highest] : std::initializer_list<std::pair<PlayerRarity, int32_t>>{{Bronze, 49},
                                                                                               {Silver, 59},
                                                                                               {Gold, 69},
                                                                                               {Elite, 76},
                                                                                               {Master, 83},
                                                                                               {Legendary, 89},
                                                                                               {Champion, 95},
                                                                                               {Superstar, 200}}) {
    rarities->rarityRanges.push_back(
        New<PlayerRarityRange>({.rarity = rarity, .lowerBound = lowest, .upperBound = highest}));
    lowest = highest + 1;
  }
  return New<BasicSettings>({
      .raritySettings = rarities,
      .playerOvrSettings = New<PlayerOvrSettings>(
          {.primaryPositionBoost = 0, .secondaryPositionBoost = -2, .unacceptablePositionPunishment = -15}),
      .matchAISettings = New<MatchAISettings>(),
      .matchSettings = New<MatchSettings>({.riggedStadiumMatchesCount = 3}),
  });
}

// Makes a table of eight places, already sorted, with the user at myPosition. The numbers of each
// club are worked out from its place, so they fall steadily from the first to the last.
std::shared_ptr<HomeScreenLeagueInformation> League(int64_t now) {
  // One name for each place that isn't the user's. A longer table needs more names here, as the
  // loop below takes them by index.
  const char* const rivals[] = {"Harbour City",     "Northgate Athletic", "Old Mill FC",    "Union Eastfield",
                                "Castle Wanderers", "Sporting Vale",      "Redwood Rangers"};
  const auto league = New<HomeScreenLeagueInformation>({.leagueId = "league-4-1",
                                                        .expiresAt = now + 4 * Day,
                                                        .myPosition = 2,
                                                        .divisionInfo = Division(),
                                                        .currentRoundIndex = 2,
                                                        .matchesInRound = 7,
                                                        .matchesPlayedInRound = 3,
                                                        .roundExpiresAt = now + 14 * Hour});
  // Place counts from 0, so position 2 is the third entry. The user's position has to lie between
  // 0 and 7, or the index of a rival would leave the list of names.
  for (int32_t place = 0; place < 8; ++place) {
    const bool isUser = place == league->myPosition;
    // Closes the gap that the user leaves: places 0 and 1 take rivals 0 and 1, places 3 to 7 take
    // rivals 2 to 6. For the user's own place the number isn't used.
    const int32_t rival = place - (place > league->myPosition);
    // Wins and losses add up to 14 at each place, and with 3 draws everybody has played 17
    // matches. That fits two rounds of 7 and the 3 matches of the current one, so change these
    // numbers together. The user has 10 wins and 4 losses, which makes 3 * 10 + 3 = 33 points and
    // a goal difference of 12.
    const int32_t wins = 12 - place;
    const int32_t losses = 2 + place;
    league->leagueParticipants.push_back(New<LeagueParticipant>({
        .userInfo =
            isUser ? User() : New<UserInfo>({.userId = 2001 + rival, .name = "Manager " + std::to_string(rival + 1)}),
        .clubInfo =
            isUser ? Club() : New<ClubInfo>({.Name = rivals[rival], .PrimaryColorId = rival, .EmblemId = rival}),
        .ovr = 68 - place,
        .points = 3 * wins + 3,
        .matchesPlayed = wins + losses + 3,
        .wins = wins,
        .draws = 3,
        .losses = losses,
        .goalDifference = 2 * (wins - losses),
    }));
  }
  return league;
}

// Both round indexes are 2, which puts the user in the round that is being played, with one of its
// two matches done.
std::shared_ptr<HomeScreenCupInformation> Cup(int64_t now) {
  return New<HomeScreenCupInformation>({.cupId = "cup-4-1",
                                        .expiresAt = now + 4 * Day,
                                        .currentRoundIndex = 2,
                                        .myCurrentRoundIndex = 2,
                                        .divisionInfo = Division(),
                                        .matchesInRound = 2,
                                        .matchesPlayedInRound = 1,
                                        .roundsCount = 7,
                                        .roundExpiresAt = now + 14 * Hour});
}

// The next match is due in 3 hours, well before the round ends in 14. Here too the user's round is
// the current one.
std::shared_ptr<HomeScreenChampionsLeagueInformation> ChampionsLeague(int64_t now) {
  return New<HomeScreenChampionsLeagueInformation>({.championsLeagueId = "champions-league-4-1",
                                                    .expiresAt = now + 4 * Day,
                                                    .currentPhase = ChampionsLeaguePhase::CHAMPIONS_LEAGUE_GROUP_PHASE,
                                                    .currentRoundIndex = 2,
                                                    .myCurrentRoundIndex = 2,
                                                    .divisionInfo = Division(),
                                                    .roundsCount = 7,
                                                    .nextMatchTime = now + 3 * Hour,
                                                    .myPositionInGroup = 1,
                                                    .roundExpiresAt = now + 14 * Hour});
}

}  // namespace Communication::sample
