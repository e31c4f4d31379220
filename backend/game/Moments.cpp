/*
 * Moves the stored times of an account along when the device's date was set, so that waits neither
 * end early nor grow longer. Moments walks from the account through its messages and gathers the
 * addresses of the times it finds; its MoveBack then shifts them together. MendMoments has
 * JumpOfDate measure the jump from the notes of the last use and FollowDate apply it, while
 * MendRounds takes the jump from the league's current round. The notes must still be those of the
 * last use, so PassTime calls MendMoments first and writes seenAt last.
 */
#include "backend/game/Moments.h"

#include <algorithm>

#include "platform/frame/Clock.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Quests.h"
#include "wire/messages/SeasonDeals.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Training.h"
#include "world/Calendar.h"

namespace backend {
namespace {

using namespace Communication;

// Nobody is away for so long: the device's date was wrong, before or now.
constexpr int64_t LongestAbsence = 180 * world::Day;

// Some messages hang in two places while the server runs, and are copies after its next start: a set of places has
// each moment once.
class Moments {
 public:
  // The addresses point into the account, so they hold only until a message or list in it is
  // replaced. That is why the object is built anew for each move.
  explicit Moments(Account& account) {
    AddAll(account.league, account.cup, account.championsLeague, account.market, *account.state);
    for (auto& [player, negotiation] : account.negotiations) Add(negotiation);
    AddAll(account.economy.seenAt, account.economy.deviceStartedAt);
    // HasItAlready compares these with the start of the season, which moves as well.
    for (auto& [piece, boughtAt] : account.economy.soldOfferPieces) Add(boughtAt);
  }

  // A negative number moves them later. 5000 moved back by 9000 becomes 1: neither negative nor 0,
  // which would unset it.
  void MoveBack(int64_t by) const {
    for (int64_t* const moment : places)
      if (*moment > 0) *moment = std::max<int64_t>(*moment - by, 1);  // 0 is none
  }

 private:
  // The type of each part chooses its overload, and the walk goes down until it reaches an
  // int64_t.
  template <class... Parts>
  void AddAll(Parts&... parts) {
    (Add(parts), ...);
  }

  void Add(int64_t& moment) { places.insert(&moment); }
  // Messages that aren't there are left out here, so the overloads below can take references.
  template <class Message>
  void Add(const std::shared_ptr<Message>& message) {
    if (message) Add(*message);
  }
  template <class Message>
  void Add(const std::vector<std::shared_ptr<Message>>& messages) {
    for (const auto& message : messages) Add(message);
  }

  void Add(CleanLoginResponse& state) {
    AddAll(state.squadData, state.packsData, state.leagueInformation, state.cupInformation);
    AddAll(state.championsLeagueInformation, state.scheduledMatchInformation, state.myBiddedPlayers);
    AddAll(state.idleTrainingInformation, state.seasonInformation, state.quests, state.contractsNegotiationData);
  }

  void Add(SquadData& squad) { Add(squad.staminaInfo); }
  void Add(StaminaInfo& stamina) { Add(stamina.nextStaminaIncrementTimestamp); }
  void Add(PackModelData& packs) { AddAll(packs.FreePacks, packs.GoalPacks); }
  void Add(PackData& pack) { Add(pack.unlockedAt); }
  void Add(IdleTrainingInformation& training) { Add(training.lastClaimTimestamp); }
  void Add(SeasonInformation& season) { Add(season.seasonEndsAt); }
  void Add(QuestData& quests) { AddAll(quests.daily, quests.weekly); }
  void Add(QuestList& quests) { Add(quests.expiresAt); }

  void Add(Match& match) { Add(match.scheduledTime); }
  void Add(ScheduledMatchInformation& scheduled) { Add(scheduled.match); }

  void Add(HomeScreenLeagueInformation& league) { AddAll(league.expiresAt, league.roundExpiresAt); }
  void Add(LeagueData& league) {
    AddAll(league.expiresAt, league.rounds, league.nextMatch, league.previousMatch, league.recap);
  }
  void Add(LeagueRound& round) { AddAll(round.expiresAt, round.match); }
  void Add(LeagueRecap& recap) { AddAll(recap.missedHomeMatches, recap.missedAwayMatches); }

  void Add(HomeScreenCupInformation& cup) { AddAll(cup.expiresAt, cup.roundExpiresAt, cup.previousCupResult); }
  void Add(CupData& cup) { AddAll(cup.expiresAt, cup.rounds, cup.nextMatch, cup.recap, cup.previousCupResult); }
  void Add(CupRound& round) { AddAll(round.expiresAt, round.ties); }
  void Add(CupTie& tie) { AddAll(tie.firstMatch, tie.secondMatch); }
  void Add(CupRecap& recap) { Add(recap.roundRecaps); }
  void Add(CupRoundRecap& recap) { Add(recap.matches); }
  void Add(PreviousCupResult& result) { Add(result.tie); }

  void Add(HomeScreenChampionsLeagueInformation& league) {
    AddAll(league.expiresAt, league.roundExpiresAt, league.nextMatchTime, league.previousSeasonResult);
  }
  void Add(ChampionsLeagueData& league) {
    AddAll(league.expiresAt, league.groups, league.knockoutRounds, league.nextMatch, league.recap);
    Add(league.previousSeasonResult);
  }
  void Add(ChampionsLeagueGroup& group) { Add(group.rounds); }
  void Add(ChampionsLeagueGroupRound& round) { AddAll(round.expiresAt, round.match); }
  void Add(ChampionsLeagueKnockoutRound& round) { AddAll(round.expiresAt, round.ties); }
  void Add(ChampionsLeagueKnockoutTie& tie) { AddAll(tie.firstMatch, tie.secondMatch); }
  void Add(ChampionsLeagueRecap& recap) { Add(recap.roundRecaps); }
  void Add(ChampionsLeagueRoundRecap& recap) { Add(recap.matches); }
  void Add(ChampionsLeaguePreviousSeasonResult& result) { Add(result.tie); }

  void Add(GetTransfersResponse& market) {
    AddAll(market.expiresAt, market.players, market.myBiddedPlayers, market.sellingPlayerInformation);
  }
  void Add(AuctionPlayer& player) { Add(player.auctionState); }
  void Add(AuctionState& auction) { Add(auction.expiresAt); }
  void Add(SellingPlayerInformation& sale) { Add(sale.expiresAt); }

  void Add(ContractNegotiationData& talks) { Add(talks.negotiationPlayerInfo); }
  void Add(ContractNegotiation& talks) { Add(talks.negotiationPlayerInfo); }
  void Add(ContractNegotiationPlayerInfo& player) { Add(player.cooldownEndsAt); }

  // Told apart by address, not by value: two moments that happen to have the same time both move.
  std::set<int64_t*> places;
};

// All goes on as it was before the date jumped; `seenAt` is when that was, by the new date. Days go on ending at
// midnight: at the next one, also where the date went back to yesterday.
void FollowDate(Account& account, int64_t jump, int64_t seenAt) {
  using world::Day;
  // Later by the jump, as the date is. This also marks the account as changed.
  MoveBack(account, -jump);
  // Counts the midnights between both readings: where 23:00 became 1:00 of the next day it grows
  // by 1, where 10:00 became 12:00 it stays.
  account.economy.sponsorDay += seenAt / Day - (seenAt - jump) / Day;
  // The move has taken this end off midnight: a jump of two hours would leave it at 2:00.
  account.state->quests->daily->expiresAt = (seenAt / Day + 1) * Day;
}

// 0 where time has just passed. As long as the device is on, it knows by how much its date was set. After another start
// only the date itself can tell.
int64_t JumpOfDate(const EconomyNotes& notes, int64_t now, const platform::DeviceStart& start) {
  // The same start has one true time. If it reads otherwise than noted, the date was set by the
  // difference.
  const int64_t setBy = start.time.ToUnixMilliseconds() - notes.deviceStartedAt;
  if (start.id == notes.deviceStart && std::abs(setBy) > world::Minute) return setBy;
  // Without an earlier use there is nothing to compare with, which counts as no jump.
  const int64_t passed = notes.seenAt > 0 ? now - notes.seenAt : 0;
  // An absence of 200 days is a jump of all 200, not just of what exceeds the limit. 30 days give
  // 0 and so really pass, and up to a minute backwards is ignored.
  return passed < -world::Minute || passed > LongestAbsence ? passed : 0;
}

}  // namespace

void MoveBack(Account& account, int64_t by) {
  Moments(account).MoveBack(by);
  account.isChanged = true;
}

bool MendMoments(Account& account, int64_t now) {
  EconomyNotes& notes = account.economy;
  const platform::DeviceStart start = platform::LastDeviceStart();
  const int64_t jump = JumpOfDate(notes, now, start);
  // Time that really passed is kept: last used at 10:00, date set an hour ahead, now 11:30 makes a
  // last use at 11:00, and half an hour still counts.
  if (jump != 0) FollowDate(account, jump, notes.seenAt + jump);
  // Noted only now: JumpOfDate needs the old notes, and FollowDate has moved deviceStartedAt with
  // the rest. The next call then finds no difference.
  notes.deviceStart = start.id;
  notes.deviceStartedAt = start.time.ToUnixMilliseconds();
  return jump != 0;
}

void MendRounds(Account& account, int64_t now) {
  const LeagueData& league = *account.league;
  // A date before the last use shows in the notes already, and after the last round there is no
  // start to go by.
  if (account.economy.seenAt > now || league.currentRoundIndex >= int32_t(league.rounds.size())) return;
  // A round that is under way can't begin in the future. If it begins at 12:00 and it is 10:00,
  // the date went back by two hours.
  const int64_t ahead = league.rounds[size_t(league.currentRoundIndex)]->expiresAt - world::RoundTime - now;
  if (ahead > world::Minute) FollowDate(account, -ahead, now);
}

}  // namespace backend
