/*
 * Moves league, cup and champions league through their rounds and seasons, and answers the
 * requests about them. AdvanceCompetitions drives it by the clock: it plays due matches, ends
 * rounds whose time is over and, through ShowRounds, lets EndSeason begin the next season as soon
 * as one competition is finished. The competitions themselves live in the account; the Show
 * functions copy their short form into the login state, from which the ends of rounds are read
 * again. So whatever changes a competition has to show it afterwards.
 */
#include "backend/game/Competitions.h"

#include <algorithm>
#include <numeric>

#include "backend/game/ChampionsLeague.h"
#include "backend/game/Clubs.h"
#include "backend/game/Cup.h"
#include "backend/game/League.h"
#include "backend/game/Letters.h"
#include "backend/game/Packs.h"
#include "backend/game/PreviousSeason.h"
#include "backend/game/Rewards.h"
#include "backend/game/Rounds.h"
#include "backend/game/SeasonDeals.h"
#include "communication/handlers/Competitions.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Shop.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Rewards.h"
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Divisions.h"
#include "world/Packs.h"
#include "world/Shop.h"
#include "world/Stars.h"
#include "world/Tables.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// What the login tells, and what is pushed when it changes.
void ShowLeague(Account& account) {
  account.state->leagueInformation = InShort(*account.league, UserOf(account));
  account.state->leagueInformation->newLeagueStarted = account.season.isNew;
}
void ShowCup(Account& account) {
  account.state->cupInformation = InShort(*account.cup, UserOf(account));
  // The cup goes on in the account meanwhile; without its id the client is merely not told which
  // one it is.
  if (!HasOpened(account, NewFeatureType::CupFeature)) account.state->cupInformation->cupId.clear();
}
void ShowChampionsLeague(Account& account) {
  account.state->championsLeagueInformation = ChampionsLeagueInShort(account);
  const auto& match = account.championsLeague->nextMatch;
  account.state->scheduledMatchInformation =
      match ? New<ScheduledMatchInformation>({.match = match, .matchType = MatchType::ChampionsLeague}) : nullptr;
}

void ArrangeMatches(const Turn& turn) {
  if (!ArrangeNextMatch(turn.account, turn.now)) return;
  // Has to come before the push, which sends what it puts into the state. A changed time implies a
  // next match, so scheduledMatchInformation isn't null here.
  ShowChampionsLeague(turn.account);
  turn.Push(Handlers::ScheduledMatchBroadcast, *turn.State().scheduledMatchInformation);
}

// Whoever has become better plays like it from the next match on, also in those that nobody watches.
void RateOwnClub(Account& account) {
  const int64_t user = UserOf(account);
  const auto now = world::Side(OwnClub(account));
  const auto rateRow = [&](const auto& table) {
    const int32_t place = world::PlaceOf(user, table.participants);
    // Writes the new rating and tells whether it differs from the old one. Without a row for the
    // user it is false.
    return place >= 0 && std::exchange(table.participants[size_t(place)]->ovr, now->ovr) != now->ovr;
  };
  // The league's row shows whether anything is to do: if it has the rating already, all the rest
  // is skipped. So whoever writes that row elsewhere must also take care of the matches.
  if (now->ovr == 0 || !rateRow(*account.league->table)) return;

  const auto rate = [&](const std::shared_ptr<Match>& match) {
    // Played matches keep the ratings with which they were played.
    if (!match || match->result) return;
    for (const auto& side : {match->home, match->away}) {
      if (!side || !side->userInfo || side->userInfo->userId != user) continue;
      side->ovr = now->ovr;
      side->ovrAttack = now->ovrAttack;
      side->ovrMidfield = now->ovrMidfield;
      side->ovrDefence = now->ovrDefence;
    }
  };
  const auto rateTies = [&](const auto& rounds) {
    for (const auto& round : rounds)
      for (const auto& tie : round->ties) rate(tie->firstMatch), rate(tie->secondMatch);
  };
  for (const auto& round : account.league->rounds) std::ranges::for_each(round->match, rate);
  rateTies(account.cup->rounds);
  for (const auto& group : account.championsLeague->groups) {
    rateRow(*group->table);
    for (const auto& round : group->rounds) std::ranges::for_each(round->match, rate);
  }
  rateTies(account.championsLeague->knockoutRounds);
  for (const auto& next : {account.league->nextMatch, account.cup->nextMatch, account.championsLeague->nextMatch})
    rate(next);  // a copy, after a restart
}

void BeginSeason(Account& account, const std::shared_ptr<DivisionInfo>& division, int64_t start, bool isQualified) {
  // Counted first, because the number goes into the ids and the dice of the competitions that
  // begin below.
  ++account.season.number;
  account.season.isNew = true;
  BeginLeague(account, division, start);
  BeginCup(account, division, start);
  BeginChampionsLeague(account, division, start, isQualified);
}

bool IsOver(const Account& account) {
  // The furthest of the three decides, since the Finish requests can end the rounds of one
  // competition alone. EndSeason then plays the others to their end.
  return std::max({account.league->currentRoundIndex, account.cup->currentRoundIndex,
                   account.championsLeague->currentRound}) >= world::RoundsOfASeason;
}

template <class Result>
bool HasWonFinal(const std::shared_ptr<Result>& result, int64_t userId) {
  // A result is null for a competition in which the user had no part, and that is no victory.
  return result && result->roundIndex == world::RoundsOfASeason - 1 && HasWon(result->tie, userId);
}

// It offers players as good as the user's have become.
void RenewShop(CleanLoginResponse& state) {
  std::vector<int32_t> ratings;
  for (const auto& player : state.squadData->allPlayers) ratings.push_back(player->stats->currentOVR);
  if (ratings.empty()) return;
  std::ranges::sort(ratings, std::greater());
  // A smaller squad is averaged over the players it has: 80, 78 and 75 give 233 / 3, cut to 77.
  // Without players the method has returned already, which avoids a division by 0 and keeps the
  // earlier values.
  const size_t best = std::min<size_t>(ratings.size(), 11);
  state.shopData->shopHelperData = New<ShopHelperData>(
      {.bestPlayerOvrAtSeasonStart = ratings.front(),
       .bestElevenOvrAtSeasonStart = std::accumulate(ratings.begin(), ratings.begin() + best, 0) / int32_t(best)});
}

// Better than all that the user has. Their deals begin anew.
void RenewStars(const Turn& turn) {
  CleanLoginResponse& state = turn.State();
  // Reads what RenewShop has just worked out, so it has to run after it.
  const int32_t best = state.shopData->shopHelperData->bestPlayerOvrAtSeasonStart;
  const auto stars = world::StarsOfSeason(turn.account.season.number,
                                          std::clamp(best + world::StarEdge, world::LowestStar, world::HighestStar));
  state.seasonInformation->featuredPlayers = New<SeasonFeaturedPlayers>({.featuredPlayers = stars});
  state.shopData->seasonDeal.clear();  // with what was bought of them
  OfferSeasonDeals(state);
}

// They come again and again.
void TakeNextBuff(SeasonInformation& season) {
  if (season.nextBuffs.empty()) return;
  // The buffs go round in a circle. With previous Z, current A and next B, C, the result is
  // previous A, current B and next C, Z. If no next one is there, the current one stays.
  if (season.previousBuff) season.nextBuffs.push_back(season.previousBuff);
  season.previousBuff = std::exchange(season.currentBuff, season.nextBuffs.front());
  season.nextBuffs.erase(season.nextBuffs.begin());
}

// Plays what is left of it, whichever competition is over first. Whoever was away for long finds a season that has just
// begun.
void EndSeason(const Turn& turn) {
  Account& account = turn.account;
  while (account.league->currentRoundIndex < world::RoundsOfASeason) EndLeagueRound(account);
  while (account.cup->currentRoundIndex < world::RoundsOfASeason) EndCupRound(account);
  while (account.championsLeague->currentRound < world::RoundsOfASeason) EndChampionsLeagueRound(account);

  ClaimPreviousSeason(turn);  // before its results give way to the next
  // The results are read here, before BeginSeason puts new competitions in the place of those they
  // come from.
  const auto league = LeagueResult(account);
  const auto cup = HasOpened(account, NewFeatureType::CupFeature) ? CupResult(account) : nullptr;
  const auto championsLeague = ChampionsLeagueResult(account);
  const bool hasWonLeague = league->previousPosition == 0;
  const bool hasWonCup = HasWonFinal(cup, UserOf(account));
  const bool hasWonChampionsLeague = HasWonFinal(championsLeague, UserOf(account));
  SeasonNotes& notes = account.season;
  notes.leagues += hasWonLeague;
  notes.cups += hasWonCup;
  notes.championsLeagues += hasWonChampionsLeague;

  const int64_t end = account.league->expiresAt;
  // If a competition was finished early, the next season starts now. Otherwise it starts at the
  // latest round boundary: with rounds of a day, an end on Monday at 0:00 and a return on
  // Wednesday at 15:00 give Wednesday at 0:00. Seasons missed in between aren't played, and the
  // hour at which rounds end stays.
  const int64_t start = end > turn.now ? turn.now : turn.now - (turn.now - end) % world::RoundTime;
  // Places count from 0, so a qualifier position of 2 lets places 0 and 1 through. The division in
  // which he played counts, not the one he moves to.
  const bool isQualified = league->previousPosition < league->previousDivision->championsLeagueQualifierPosition;
  TakeNextBuff(*account.state->seasonInformation);  // which clubs burn depends on it
  BeginSeason(account, league->currentDivision, start, isQualified);
  // Has to follow BeginSeason: results set earlier would be lost with the old records.
  account.league->previousLeagueResult = league;
  account.cup->previousCupResult = cup;
  account.championsLeague->previousSeasonResult = championsLeague;
  RenewShop(turn.State());
  RenewStars(turn);
  turn.State().seasonInformation->seasonEndsAt = account.league->expiresAt;
  GiveCrowns(turn, hasWonLeague, hasWonCup, hasWonChampionsLeague);
}

// After rounds have ended.
void ShowRounds(const Turn& turn) {
  // The season ends first, so that what is shown below is already the new one.
  if (IsOver(turn.account)) EndSeason(turn);
  ShowLeague(turn.account);
  ShowCup(turn.account);
  ShowChampionsLeague(turn.account);
  ArrangeMatches(turn);
}

EmptyMessage EndLeagueNow(Turn& turn, const EmptyMessage&) {
  EndLeagueRound(turn.account);
  ShowRounds(turn);
  return {};
}
EmptyMessage EndCupNow(Turn& turn, const EmptyMessage&) {
  EndCupRound(turn.account);
  ShowRounds(turn);
  return {};
}
EmptyMessage EndChampionsLeagueNow(Turn& turn, const EmptyMessage&) {
  EndChampionsLeagueRound(turn.account);
  ShowRounds(turn);
  return {};
}
// All three rounds end before ShowRounds looks, so on the last day the season changes once. Called
// after each of them, it would let the next ones end a round of the new season.
EmptyMessage EndDay(Turn& turn, const EmptyMessage&) {
  EndLeagueRound(turn.account);
  EndCupRound(turn.account);
  EndChampionsLeagueRound(turn.account);
  ShowRounds(turn);
  return {};
}

// Three to nil for the user. In a match without him the home side isn't his, so the away side
// wins.
MatchResult Victory(const Match& match, int64_t userId) {
  const bool isHome = match.home->userInfo->userId == userId;
  return {.goalsHome = isHome ? 3 : 0, .goalsAway = isHome ? 0 : 3};
}

WinMatchesInLeagueRoundResponse WinLeagueRound(Turn& turn, const EmptyMessage&) {
  Account& account = turn.account;
  for (const auto& match : account.league->rounds.at(size_t(account.league->currentRoundIndex))->match)
    if (!match->result) EnterLeagueResult(account, match->matchId, Victory(*match, UserOf(account)));
  ShowLeague(account);
  return {.league = account.league};
}

WinMatchesInCupRoundResponse WinCupRound(Turn& turn, const EmptyMessage&) {
  Account& account = turn.account;
  // Entering a result sets nextMatch anew, which ends the loop when nothing is left to play. The
  // pointer is copied because matchId is handed on by reference and must outlive that change.
  while (const auto match = account.cup->nextMatch)
    EnterCupResult(account, match->matchId, Victory(*match, UserOf(account)));
  ShowCup(account);
  return {.cup = account.cup};
}

WinMatchesInChampionsLeagueRoundResponse WinChampionsLeagueRound(Turn& turn, const EmptyMessage&) {
  Account& account = turn.account;
  // nextMatch comes from the current round alone, so this stops at the round's end and leaves the
  // next round untouched.
  while (const auto match = account.championsLeague->nextMatch)
    EnterChampionsLeagueResult(account, match->matchId, Victory(*match, UserOf(account)));
  ShowChampionsLeague(account);
  return {.championsLeague = account.championsLeague};
}

EmptyMessage Reschedule(Turn& turn, const EmptyMessage&) {
  if (const auto& match = turn.account.championsLeague->nextMatch) {
    // The window reaches StartWindow to both sides, so the match can be started at once. With one
    // minute it stays open for two.
    match->scheduledTime = turn.now + world::StartWindow;
    ShowChampionsLeague(turn.account);
    turn.Push(Handlers::ScheduledMatchBroadcast, *turn.State().scheduledMatchInformation);
  }
  return {};
}

EmptyMessage SetDivision(Turn& turn, const SetDivisionForUserRequest& request) {
  // A number that no division has changes nothing. The champions league keeps the division with
  // which it began.
  for (const auto& division : world::Divisions())
    if (division->division == request.division) turn.account.league->divisionInfo = division;
  ShowLeague(turn.account);
  return {};
}

template <class Response, auto Data, auto Competition>
Response Get(Turn& turn) {
  Response response;
  const auto& competition = turn.account.*Competition;
  // The response gets a copy that still holds the recap, so dropping it from the account doesn't
  // take it out of the answer.
  response.*Data = New(*competition);
  competition->recap = nullptr;  // the user is told once
  return response;
}

EmptyMessage GiveCrownsOf(Turn& turn, bool isTriple) {
  // League and cup count as won in either case; the third decides between two crowns and three.
  GiveCrowns(turn, true, true, isTriple);
  return {};
}

// How long a round has waited for the match. A device that slept, or was without a connection, has kept that as it was.
void CountTimeOfMatch(const Turn& turn) {
  SeasonNotes& notes = turn.account.season;
  const CleanLoginResponse& state = turn.State();
  const int64_t end = std::min({state.leagueInformation->roundExpiresAt, state.cupInformation->roundExpiresAt,
                                state.championsLeagueInformation->roundExpiresAt});
  // One call adds a minute at most, however long ago the user was seen, and nothing if the clock
  // went back. If he was seen 20 seconds ago and the earliest round ended 5 seconds ago, 5 seconds
  // are added. seenAt must still be that of the turn before.
  const int64_t passed = std::clamp<int64_t>(turn.now - turn.account.economy.seenAt, 0, world::Minute);
  notes.playedFor += std::clamp<int64_t>(turn.now - end, 0, passed);
}

// Also matches that he has missed bring fans, and they open competitions and stadiums. Whoever has no milestone yet
// sees how the first ones come with his matches.
void TakeGifts(const Turn& turn) {
  if (turn.State().trophyRoadProgress->claimedMilestones.empty()) return;
  for (const auto& milestone : ClaimWhatClaimsItself(turn)) TellGifts(turn, *milestone);
}

// A match of a competition that the user has begun and whose result doesn't come any more.
void LoseLeftMatch(const Turn& turn) {
  std::string& played = turn.account.season.playedMatch;
  const auto match = FindMatch(turn, played);
  if (!match) return;
  // From here on played is empty, so the id is taken from the match. Clearing it also keeps the
  // same match from being lost twice.
  played.clear();
  const MatchResult victory = Victory(*match, UserOf(turn.account));
  // The goals change sides, which makes the user's victory a defeat by nil to three.
  EnterResult(turn, match->matchId, {.goalsHome = victory.goalsAway, .goalsAway = victory.goalsHome}, true);
}

}  // namespace

void BeginFirstSeason(Account& account, int64_t now) {
  // All notes go back to their defaults, with the run of the game as the one exception:
  // ReturnToMatch compares it at the next call.
  account.season = {.gameRun = std::move(account.season.gameRun)};
  BeginSeason(account, world::Divisions().front(), now, false);
  // BeginSeason has set it, but the first season isn't announced as a new one.
  account.season.isNew = false;
  account.season.isWaiting = !HasOpened(account, NewFeatureType::LeagueFeature);
  account.state->seasonInformation->seasonEndsAt = account.league->expiresAt;
  account.state->quests->weekly->expiresAt = account.league->expiresAt;
  auto& packs = account.state->shopData->packOffers;
  if (!packs.empty()) packs = world::PackOffers(account.league->divisionInfo->division);
  ShowLeague(account);
  ShowCup(account);
  ShowChampionsLeague(account);
}

std::shared_ptr<Match> FindMatch(const Turn& turn, const std::string& matchId) {
  const Account& account = turn.account;
  // A match can be found as long as it is the next of its competition. Once its result is entered
  // it is gone from here, which also ends IsPlaying.
  for (const auto& match : {account.league->nextMatch, account.cup->nextMatch, account.championsLeague->nextMatch})
    if (match && match->matchId == matchId) return match;
  return nullptr;
}

bool IsPlaying(const Turn& turn) {
  const SeasonNotes& notes = turn.account.season;
  // The time alone isn't enough: a match that is over no longer holds up a round, even if its id
  // is still noted.
  return FindMatch(turn, notes.playedMatch) && notes.playedFor < world::WaitForMatch;
}

void EnterResult(const Turn& turn, const std::string& matchId, const MatchResult& result, bool isMissed) {
  Account& account = turn.account;
  const auto isIt = [&](const std::shared_ptr<Match>& match) { return match && match->matchId == matchId; };
  // The competition whose next match has this id takes the result. An id that fits none, such as
  // that of a match already entered, changes no table.
  if (isIt(account.league->nextMatch))
    EnterLeagueResult(account, matchId, result, isMissed);
  else if (isIt(account.cup->nextMatch))
    EnterCupResult(account, matchId, result, isMissed);
  else if (isIt(account.championsLeague->nextMatch))
    EnterChampionsLeagueResult(account, matchId, result, isMissed);
  ShowLeague(account);
  ShowCup(account);
  ShowChampionsLeague(account);
  ArrangeMatches(turn);
}

void RenewPacks(const Turn& turn) {
  CleanLoginResponse& state = turn.State();
  const int32_t division = turn.account.league->divisionInfo->division;
  state.shopData->packOffers = world::PackOffers(division);
  // One level below the division, but at least 1: divisions 1 and 2 give 1, division 3 gives 2.
  SetPackLevels(*state.packsData, std::max(division - 1, 1));
}

void ReturnToMatch(const Turn& turn, const std::string& gameRun) {
  SeasonNotes& notes = turn.account.season;
  const std::string before = std::exchange(notes.gameRun, gameRun);
  // The same run means that the match may still be going on, so the waiting starts again from 0.
  // Another run can't bring its result any more, and the match is lost. An empty one means that no
  // run was noted yet, and nothing happens.
  if (before == gameRun)
    notes.playedFor = 0;  // the result may only come now
  else if (!before.empty())
    LoseLeftMatch(turn);
}

void AdvanceCompetitions(const Turn& turn, bool isAway) {
  Account& account = turn.account;
  const CleanLoginResponse& state = turn.State();
  if (account.season.isWaiting) {
    const bool begins = HasOpened(account, NewFeatureType::LeagueFeature);
    // Until the league opens, the season stands still. When its first round runs out it is begun
    // again from now, so that the user doesn't find rounds played without him; when the league
    // opens, it starts afresh as well.
    if (!begins && state.leagueInformation->roundExpiresAt > turn.now) return;
    BeginFirstSeason(account, turn.now);
    if (begins) ShowRounds(turn);
    return;
  }
  // Comes before any match is played below, so that these already count with the new rating.
  RateOwnClub(account);
  CountTimeOfMatch(turn);
  // Ends at most one round of each competition per pass, so that matches and gifts of the days
  // between come in their order. It stops when no round is due, or while a match being played
  // holds them up. The ends are read from the state, which ShowRounds has renewed; without that it
  // would go on for ever.
  while (true) {
    PlayMatchDays(account, turn.now, isAway);
    TakeGifts(turn);
    const bool league = state.leagueInformation->roundExpiresAt <= turn.now;
    const bool cup = state.cupInformation->roundExpiresAt <= turn.now;
    const bool championsLeague = state.championsLeagueInformation->roundExpiresAt <= turn.now;
    if ((!league && !cup && !championsLeague) || IsPlaying(turn)) break;
    // Comes before the rounds end, which would otherwise play the match out as if the user had
    // never begun it.
    LoseLeftMatch(turn);
    if (league) EndLeagueRound(account);
    if (cup) EndCupRound(account);
    if (championsLeague) EndChampionsLeagueRound(account);
    ShowRounds(turn);
  }
  ShowLeague(account);
  ShowCup(account);  // it may have opened
  ArrangeMatches(turn);
  if (!isAway) return;
  // ShowLeague above still needs isNew to tell of the new league, so it is cleared after it. The
  // exchange makes this true once a season, and the packs are renewed just then.
  turn.State().firstLoginInSeason = std::exchange(account.season.isNew, false);
  if (turn.State().firstLoginInSeason) RenewPacks(turn);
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
  requests.On(Handlers::GiveTripleCrownReward,
              [](Turn& turn, const GiveTripleCrownRewardRequest&) { return GiveCrownsOf(turn, true); });
  requests.On(Handlers::GiveDoubleCrownReward,
              [](Turn& turn, const GiveDoubleCrownRewardRequest&) { return GiveCrownsOf(turn, false); });
  requests.On(Handlers::CreateCup, [](Turn& turn, const EmptyMessage&) {
    // Starts from now with the season number unchanged, so it may end at another time than the
    // league.
    BeginCup(turn.account, turn.account.league->divisionInfo, turn.now);
    ShowCup(turn.account);
    return EmptyMessage();
  });
  requests.On(Handlers::CreateChampionsLeague, [](Turn& turn, const EmptyMessage&) {
    // Lets the user take part whatever his place was. The new record has no result of the season
    // before.
    BeginChampionsLeague(turn.account, turn.account.league->divisionInfo, turn.now, true);
    ShowChampionsLeague(turn.account);
    ArrangeMatches(turn);
    return EmptyMessage();
  });
}

}  // namespace backend
