#include "backend/game/Competitions.h"

#include <algorithm>

#include "backend/game/Rounds.h"
#include "wire/sample/Account.h"
#include "wire/sample/World.h"

namespace backend {

using namespace Communication;
using communication::Handlers;

namespace {

constexpr int64_t Day = 24 * 3'600'000;

int64_t UserOf(const Account& account) { return account.state->userInfo->userId; }

void ShowLeague(Account& account) { account.state->leagueInformation = InShort(*account.league, UserOf(account)); }
void ShowCup(Account& account) { account.state->cupInformation = InShort(*account.cup, UserOf(account)); }
void ShowChampionsLeague(Account& account) {
  account.state->championsLeagueInformation = InShort(*account.championsLeague, UserOf(account));
}

std::shared_ptr<Match> NextLeagueMatch(const Account& account) {
  for (const auto& round : account.league->rounds)
    for (const auto& match : round->match)
      if (!match->result && match->home->userInfo->userId == UserOf(account)) return match;
  return nullptr;
}

void EnterLeagueResult(Account& account, Match& match, const MatchResult& result) {
  match.result = New<MatchResult>(result);
  auto& table = account.league->table->participants;
  std::vector<std::shared_ptr<LeagueParticipant>> others;
  for (const auto& row : table)
    if (!TakesPart(match, row->userInfo->userId)) others.push_back(row);
  CountResult(table, match);
  for (size_t i = 0; i + 1 < others.size(); i += 2)
    CountResult(table, *Meet(*others[i], *others[i + 1], match.matchId));
  SortTable(table);
  account.league->previousMatch = New<Match>(match);
  account.league->nextMatch = NextLeagueMatch(account);
}

// The best are promoted, the worst relegated.
int32_t NextDivision(const DivisionInfo& division, int32_t position) {
  if (position <= division.maxPromotionPosition) return division.division + 1;
  return position >= division.minRelegationPosition ? division.division - 1 : division.division;
}

void BeginLeague(Account& account, int64_t now) {
  const LeagueData& last = *account.league;
  const auto& table = last.table->participants;
  const auto user = std::ranges::find(table, UserOf(account), [](const auto& row) { return row->userInfo->userId; });
  const int32_t position = int32_t(user - table.begin());
  const auto divisions = SampleDivisions();
  const int32_t division = std::clamp(NextDivision(*last.divisionInfo, position + 1), 1, int32_t(divisions.size()));

  const auto result = New<PreviousLeagueResult>({.currentDivision = divisions[size_t(division - 1)],
                                                 .previousDivision = last.divisionInfo,
                                                 .previousPosition = position,
                                                 .usersRecord = *user,
                                                 .topParticipants = {table.begin(), table.begin() + 5},
                                                 .reward = New<RewardInfo>(),
                                                 .leagueRules = last.leagueRules});
  for (const auto& reward : last.leagueRules->leagueRankReward)
    if (reward->rank == position + 1) result->reward->contents.push_back(reward->reward);
  account.league = SampleLeague(now);
  account.league->divisionInfo = result->currentDivision;
  account.league->previousLeagueResult = result;
}

void EndLeagueRound(Account& account, int64_t now) {
  LeagueData& league = *account.league;
  for (const auto& match : league.rounds.at(size_t(league.currentRoundIndex))->match)
    if (!match->result) EnterLeagueResult(account, *match, *Meet(*match->home, *match->away, match->matchId)->result);
  if (++league.currentRoundIndex >= std::ssize(league.rounds)) BeginLeague(account, now);
  ShowLeague(account);
}

void EndCupRound(Account& account, int64_t now) {
  CupData& cup = *account.cup;
  const auto winners = PlayOut(cup.rounds.at(size_t(cup.currentRoundIndex))->ties);
  if (++cup.currentRoundIndex < std::ssize(cup.rounds)) {
    Draw(cup.rounds[size_t(cup.currentRoundIndex)]->ties, winners);
    cup.nextMatch = OpenMatch(cup.rounds[size_t(cup.currentRoundIndex)]->ties, UserOf(account));
  } else {
    const auto result = New<PreviousCupResult>({.reward = New<RewardInfo>(), .previousDivision = cup.divisionInfo});
    for (const auto& round : cup.rounds)
      for (const auto& tie : round->ties)
        if (TakesPart(*tie->firstMatch, UserOf(account))) result->tie = tie, result->roundIndex = round->roundIndex;
    result->reward->contents = {
        PackReward(PackInfo::PackType(int32_t(PackInfo::PackType::CupLast16) - result->roundIndex + 2))};
    account.cup = SampleCup(now);
    account.cup->previousCupResult = result;
  }
  ShowCup(account);
}

// The first two of each group go on: the winner of one meets the second of its neighbour.
std::vector<std::shared_ptr<MatchParticipant>> Qualified(const ChampionsLeagueData& league) {
  std::vector<std::shared_ptr<MatchParticipant>> qualified;
  const auto& groups = league.groups;
  for (size_t group = 0; group < groups.size(); ++group)
    for (const auto& row : {groups[group]->table->participants[0], groups[group ^ 1]->table->participants[1]})
      qualified.push_back(
          New<MatchParticipant>({.userInfo = row->userInfo, .clubInfo = row->clubInfo, .ovr = row->ovr}));
  return qualified;
}

void EndGroupRound(ChampionsLeagueData& league) {
  for (const auto& group : league.groups) {
    for (const auto& match : group->rounds.at(size_t(league.currentRound))->match) {
      if (match->result) continue;
      match->result = Meet(*match->home, *match->away, match->matchId)->result;
      CountResult(group->table->participants, *match);
    }
    SortTable(group->table->participants);
  }
}

void EndChampionsLeagueRound(Account& account, int64_t now) {
  ChampionsLeagueData& league = *account.championsLeague;
  const int32_t groupRounds = int32_t(league.groups.at(0)->rounds.size());
  const bool wasGroup = league.currentRound < groupRounds;
  std::vector<std::shared_ptr<MatchParticipant>> winners;
  if (wasGroup)
    EndGroupRound(league);
  else
    winners = PlayOut(league.knockoutRounds.at(size_t(league.currentRound - groupRounds))->ties);

  const int32_t next = ++league.currentRound - groupRounds;
  if (next >= std::ssize(league.knockoutRounds)) {
    account.championsLeague = SampleChampionsLeague(now);
    return ShowChampionsLeague(account);
  }
  if (next < 0) {
    league.nextMatch = nullptr;
    for (const auto& group : league.groups)
      for (const auto& match : group->rounds[size_t(league.currentRound)]->match)
        if (TakesPart(*match, UserOf(account))) league.nextMatch = match;
    return ShowChampionsLeague(account);
  }
  auto& ties = league.knockoutRounds[size_t(next)]->ties;
  league.currentPhase = ChampionsLeaguePhase::CHAMPIONS_LEAGUE_KNOCKOUT_PHASE;
  Draw(ties, wasGroup ? Qualified(league) : winners);
  league.nextMatch = OpenMatch(ties, UserOf(account));
  if (league.nextMatch) league.nextMatch->scheduledTime = now + Day / 8;
  ShowChampionsLeague(account);
}

// What the home screen is told when a round ends before its time.
template <auto End, class Message>
EmptyMessage EndRound(Turn& turn, const communication::UnicastDefinition<Message>& push,
                      std::shared_ptr<Message> CleanLoginResponse::*information) {
  End(turn.account, turn.now);
  turn.Push(push, *(turn.State().*information));
  return {};
}

EmptyMessage EndLeagueNow(Turn& turn, const EmptyMessage&) {
  return EndRound<&EndLeagueRound>(turn, Handlers::LeagueRoundFinished, &CleanLoginResponse::leagueInformation);
}
EmptyMessage EndCupNow(Turn& turn, const EmptyMessage&) {
  return EndRound<&EndCupRound>(turn, Handlers::CupRoundFinished, &CleanLoginResponse::cupInformation);
}
EmptyMessage EndChampionsLeagueNow(Turn& turn, const EmptyMessage&) {
  return EndRound<&EndChampionsLeagueRound>(turn, Handlers::ChampionsLeagueRoundFinished,
                                            &CleanLoginResponse::championsLeagueInformation);
}

EmptyMessage EndDay(Turn& turn, const EmptyMessage& request) {
  EndLeagueNow(turn, request);
  EndCupNow(turn, request);
  return EndChampionsLeagueNow(turn, request);
}

MatchResult Victory(const Match& match, int64_t userId) {
  const bool isHome = match.home->userInfo->userId == userId;
  return {.goalsHome = isHome ? 3 : 0, .goalsAway = isHome ? 0 : 3};
}

// For developers.
template <class Ties>
void WinTies(const Ties& ties, int64_t userId) {
  while (const auto match = OpenMatch(ties, userId)) match->result = New<MatchResult>(Victory(*match, userId));
}

WinMatchesInLeagueRoundResponse WinLeagueRound(Turn& turn, const EmptyMessage&) {
  LeagueData& league = *turn.account.league;
  for (const auto& match : league.rounds.at(size_t(league.currentRoundIndex))->match)
    if (!match->result) EnterLeagueResult(turn.account, *match, Victory(*match, UserOf(turn.account)));
  ShowLeague(turn.account);
  return {.league = turn.account.league};
}

WinMatchesInCupRoundResponse WinCupRound(Turn& turn, const EmptyMessage&) {
  CupData& cup = *turn.account.cup;
  WinTies(cup.rounds.at(size_t(cup.currentRoundIndex))->ties, UserOf(turn.account));
  cup.nextMatch = nullptr;
  ShowCup(turn.account);
  return {.cup = turn.account.cup};
}

WinMatchesInChampionsLeagueRoundResponse WinChampionsLeagueRound(Turn& turn, const EmptyMessage&) {
  ChampionsLeagueData& league = *turn.account.championsLeague;
  if (league.nextMatch)
    PlayChampionsLeagueMatch(turn.account, league.nextMatch->matchId, Victory(*league.nextMatch, UserOf(turn.account)));
  return {.championsLeague = turn.account.championsLeague};
}

EmptyMessage Reschedule(Turn& turn, const EmptyMessage&) {
  if (const auto& match = turn.account.championsLeague->nextMatch) {
    match->scheduledTime = turn.now + 60'000;
    ShowChampionsLeague(turn.account);
    turn.Push(Handlers::ScheduledMatchBroadcast,
              ScheduledMatchInformation({.match = match, .matchType = MatchType::ChampionsLeague}));
  }
  return {};
}

EmptyMessage SetDivision(Turn& turn, const SetDivisionForUserRequest& request) {
  for (const auto& division : SampleDivisions())
    if (division->division == request.division) turn.account.league->divisionInfo = division;
  ShowLeague(turn.account);
  return {};
}

template <class Response, auto Data, auto Competition>
Response Get(Turn& turn) {
  AdvanceCompetitions(turn.account, turn.now);
  Response response;
  response.*Data = turn.account.*Competition;
  return response;
}

}  // namespace

void AdvanceCompetitions(Account& account, int64_t now) {
  // Whoever was away for long finds new seasons instead of many rounds without him.
  if (account.league->expiresAt + Day < now) account.league = SampleLeague(now);
  if (account.cup->expiresAt + Day < now) account.cup = SampleCup(now);
  if (account.championsLeague->expiresAt + Day < now) account.championsLeague = SampleChampionsLeague(now);

  while (account.league->rounds.at(size_t(account.league->currentRoundIndex))->expiresAt <= now)
    EndLeagueRound(account, now);
  while (account.cup->rounds.at(size_t(account.cup->currentRoundIndex))->expiresAt <= now) EndCupRound(account, now);
  ShowChampionsLeague(account);
  while (account.state->championsLeagueInformation->roundExpiresAt <= now) EndChampionsLeagueRound(account, now);
  ShowLeague(account);
  ShowCup(account);
}

void EndRoundsInTime(Turn& turn) {
  const CleanLoginResponse& state = turn.State();
  const int64_t nextEnd = std::min({state.leagueInformation->roundExpiresAt, state.cupInformation->roundExpiresAt,
                                    state.championsLeagueInformation->roundExpiresAt});
  if (nextEnd > turn.now) return;
  AdvanceCompetitions(turn.account, turn.now);
  turn.Push(Handlers::LeagueRoundFinished, *state.leagueInformation);
  turn.Push(Handlers::CupRoundFinished, *state.cupInformation);
  turn.Push(Handlers::ChampionsLeagueRoundFinished, *state.championsLeagueInformation);
}

void RenewWhatExpired(Account& account, int64_t now) {
  CleanLoginResponse& state = *account.state;
  const auto fresh = SampleAccount(now);
  if (state.quests->daily->expiresAt <= now) state.quests->daily = fresh->quests->daily;
  if (state.quests->weekly->expiresAt <= now) state.quests->weekly = fresh->quests->weekly;
  if (state.seasonInformation->seasonEndsAt <= now) state.seasonInformation = fresh->seasonInformation;
}

std::shared_ptr<Match> FindMatch(const Account& account, const std::string& matchId) {
  std::vector<std::shared_ptr<Match>> open = {account.cup->nextMatch, account.championsLeague->nextMatch};
  for (const auto& round : account.league->rounds) open.insert(open.end(), round->match.begin(), round->match.end());
  const auto found = std::ranges::find_if(
      open, [&](const auto& match) { return match && !match->result && match->matchId == matchId; });
  return found == open.end() ? nullptr : *found;
}

void PlayLeagueMatch(Account& account, const std::string& matchId, const MatchResult& result) {
  for (const auto& round : account.league->rounds)
    for (const auto& match : round->match)
      if (match->matchId == matchId && !match->result) EnterLeagueResult(account, *match, result);
  ShowLeague(account);
}

void PlayCupMatch(Account& account, const std::string& matchId, const MatchResult& result) {
  CupData& cup = *account.cup;
  const auto& ties = cup.rounds.at(size_t(cup.currentRoundIndex))->ties;
  const auto match = OpenMatch(ties, UserOf(account));
  if (!match || match->matchId != matchId) return;
  match->result = New<MatchResult>(result);
  cup.nextMatch = OpenMatch(ties, UserOf(account));
  ShowCup(account);
}

void PlayChampionsLeagueMatch(Account& account, const std::string& matchId, const MatchResult& result) {
  ChampionsLeagueData& league = *account.championsLeague;
  if (!league.nextMatch || league.nextMatch->matchId != matchId) return;
  const int32_t knockout = league.currentRound - int32_t(league.groups.at(0)->rounds.size());
  if (knockout < 0) {
    for (const auto& group : league.groups)
      for (const auto& match : group->rounds.at(size_t(league.currentRound))->match) {
        if (match->matchId != matchId || match->result) continue;
        match->result = New<MatchResult>(result);
        CountResult(group->table->participants, *match);
        SortTable(group->table->participants);
      }
    league.nextMatch = nullptr;
  } else {
    const auto& ties = league.knockoutRounds.at(size_t(knockout))->ties;
    if (const auto match = OpenMatch(ties, UserOf(account))) match->result = New<MatchResult>(result);
    league.nextMatch = OpenMatch(ties, UserOf(account));
  }
  ShowChampionsLeague(account);
}

void AddCompetitionRequests(Requests& requests) {
  requests.On(Handlers::GetLeague, [](Turn& turn, const GetLeagueRequest&) {
    return Get<GetLeagueResponse, &GetLeagueResponse::league, &Account::league>(turn);
  });
  requests.On(Handlers::GetCup, [](Turn& turn, const GetCupRequest&) {
    return Get<GetCupResponse, &GetCupResponse::cup, &Account::cup>(turn);
  });
  requests.On(Handlers::GetChampionsLeague, [](Turn& turn, const GetChampionsLeagueRequest&) {
    return Get<GetChampionsLeagueResponse, &GetChampionsLeagueResponse::championsLeague, &Account::championsLeague>(
        turn);
  });
  requests.On(Handlers::ProcessSeasonDay, &EndDay);
  requests.On(Handlers::FinishLeagueRound, &EndLeagueNow);
  requests.On(Handlers::FinishCupRound, &EndCupNow);
  requests.On(Handlers::FinishChampionsLeagueRound, &EndChampionsLeagueNow);
  requests.On(Handlers::WinMatchesInLeagueRound, &WinLeagueRound);
  requests.On(Handlers::WinMatchesInCupRound, &WinCupRound);
  requests.On(Handlers::WinMatchesInChampionsLeagueRound, &WinChampionsLeagueRound);
  requests.On(Handlers::RescheduleNextScheduledMatch, &Reschedule);
  requests.On(Handlers::SetDivisionForUserHandler, &SetDivision);
  requests.On(Handlers::CreateCup, [](Turn& turn, const EmptyMessage&) {
    turn.account.cup = SampleCup(turn.now);
    ShowCup(turn.account);
    return EmptyMessage();
  });
  requests.On(Handlers::CreateChampionsLeague, [](Turn& turn, const EmptyMessage&) {
    turn.account.championsLeague = SampleChampionsLeague(turn.now);
    ShowChampionsLeague(turn.account);
    return EmptyMessage();
  });
}

}  // namespace backend
