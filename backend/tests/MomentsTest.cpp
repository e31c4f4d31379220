/*
 * Checks what becomes of the times stored in an account when the clock jumps, and how a date that
 * was set is told from time that went by. The tests log in a guest, then either tick the game with
 * a time of their own or move the test clock, and compare how far the stored times lie from the
 * new now. For the check that no stored time is forgotten, the account is serialized and taken
 * apart into numbers without knowledge of its fields. The tests look straight into the server's
 * account, both in memory and as read back from the disk.
 */
#include "backend/game/Moments.h"

#include <gmock/gmock.h>

#include <regex>

#include "backend/tests/TestClient.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/Packs.h"
#include "communication/handlers/Sponsors.h"
#include "communication/handlers/Transfers.h"
#include "core/json/JsonMapper.h"
#include "platform/frame/Clock.h"
#include "wire/messages/Matches.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Quests.h"
#include "wire/messages/Sponsors.h"
#include "wire/messages/Squad.h"
#include "wire/messages/Transfers.h"

namespace backend {
namespace {

using namespace Communication;
namespace Handlers = communication::Handlers;
// In milliseconds, like the stored times.
constexpr int64_t Minute = 60 * 1000, Day = 24 * 60 * Minute;

// Reads a number of seven bits per byte, lowest first, where a set high bit means that more
// follows, and moves the span past it. The bytes AC 02 give 44 + (2 << 7) = 300. It throws if the
// input ends within a number or if ten bytes bring no end.
uint64_t ReadNumber(std::span<const std::byte>& bytes) {
  uint64_t number = 0;
  for (int shift = 0; shift < 64; shift += 7) {
    if (bytes.empty()) throw base::FormatException("cut off");
    const auto byte = std::to_integer<uint64_t>(bytes[0]);
    bytes = bytes.subspan(1);
    number |= (byte & 0x7F) << shift;
    if (byte < 0x80) return number;
  }
  throw base::FormatException("endless");
}

// All whole numbers of a message, whatever fields it has: by the numbers of the fields that lead there.
void Collect(std::span<const std::byte> bytes, const std::string& path, std::multimap<std::string, int64_t>& numbers) {
  while (!bytes.empty()) {
    // The low three bits tell how the value is stored, the rest is the field's number: 18 is field
    // 2 of kind 2, a value with its length in front.
    const uint64_t key = ReadNumber(bytes);
    const std::string field = path + '.' + std::to_string(key >> 3);
    size_t size = 0;
    switch (key & 7) {
      case 0: numbers.emplace(field, ReadNumber(bytes)); break;
      // Values of fixed width are skipped and not collected.
      case 1: size = 8; break;
      case 2: size = ReadNumber(bytes); break;
      case 5: size = 4; break;
      default: throw base::FormatException("no message");
    }
    // Has to come before first and subspan, which don't check the size themselves.
    if (size > bytes.size()) throw base::FormatException("cut off");
    // Texts and nested messages look alike here, so each is tried as a message. Its numbers wait
    // in a map of their own: if a text breaks off halfway, the exception skips the merge and
    // nothing of it remains.
    std::multimap<std::string, int64_t> inner;
    try {
      if ((key & 7) == 2) Collect(bytes.first(size), field, inner);
      numbers.merge(inner);
    } catch (const base::FormatException&) {
      // a text
    }
    bytes = bytes.subspan(size);
  }
}

std::multimap<std::string, int64_t> NumbersOf(const Account& account) {
  std::multimap<std::string, int64_t> numbers;
  const auto add = [&](const char* name, const Record& record) {
    Collect(Serializer().Serialize(record), name, numbers);
  };
  add("state", *account.state);
  add("league", *account.league);
  add("cup", *account.cup);
  add("championsLeague", *account.championsLeague);
  add("market", *account.market);
  // The negotiations share one name. The multimap keeps their numbers side by side.
  for (const auto& [player, negotiation] : account.negotiations) add("negotiation", *negotiation);
  // The season and the economy are read as JSON, where this finds names followed by digits, at
  // whatever depth. Negative numbers and texts don't match.
  const std::regex note("\"([^\"]+)\":(\\d+)");
  for (const std::string& notes : {core::JsonMapper::ToJson(account.season), core::JsonMapper::ToJson(account.economy)})
    for (std::sregex_iterator found(notes.begin(), notes.end(), note), end; found != end; ++found)
      numbers.emplace((*found)[1], std::stoll((*found)[2]));
  return numbers;
}

struct MomentsTest : testing::Test, TestClient {
  MomentsTest() { Connect(); }
  // Takes the first account, so it needs a login before it and just one user.
  Account& Only() { return game->Accounts().All().begin()->second; }
  static int64_t Now() { return platform::UtcNow().ToUnixMilliseconds(); }
  // Time that goes by, followed by a tick. TurnDate below changes just the date and doesn't tick,
  // so the game learns of it at the next Pass.
  void Pass(int64_t time) {
    world.host.Clock().SetUtcNow(platform::UtcNow() + base::TimeSpan::FromMilliseconds(double(time)));
    game->Tick(Now());
  }
  void TurnDate(int64_t by) { world.host.Clock().TurnDate(base::TimeSpan::FromMilliseconds(double(by))); }
};

// Whatever an account stores near today is a moment. One that somebody adds later counts, too.
TEST_F(MomentsTest, AllMoveOnce) {
  LoginAsGuest();
  // The pack, the auction and the sold piece give the account more kinds of times to find.
  Ask(Handlers::UnlockFreePack);
  const PlayerData& sold = *Only().state->squadData->allPlayers.back();
  Ask(Handlers::PutPlayerOnAuction, {.playerId = sold.playerId, .startSoftCurrencyPrice = sold.sellOnAuctionMinPrice});
  Only().economy.soldOfferPieces["team-1-1"] = Now();
  game->Tick(Now() + 2 * Day);  // some matches are missed then
  // The test wrote into the economy directly, so it marks the account itself before saving.
  Only().isChanged = true;
  game->Save();

  AccountStore fromDisk(folder.path / "accounts");  // where what hung in two places is two copies
  // In memory an object can hang in two places and must still be moved just once; the copy from
  // the disk needs both places moved.
  for (Account* account : {&Only(), &fromDisk.All().begin()->second}) {
    const auto before = NumbersOf(*account);
    MoveBack(*account, 100 * Day);
    const auto after = NumbersOf(*account);
    // The loop below walks both maps in step and checks the end of one alone, so a difference in
    // size has to stop the test here.
    ASSERT_EQ(before.size(), after.size());
    std::set<std::string> moments;
    for (auto was = before.begin(), is = after.begin(); was != before.end(); ++was, ++is) {
      // What lies within 1000 days of now counts as a time and must move by exactly 100 days. Ids,
      // prices and counts are far from that and must stay as they are.
      const bool isMoment = std::abs(was->second - Now()) < 1000 * Day;
      EXPECT_EQ(is->second, was->second - (isMoment ? 100 * Day : 0)) << was->first;
      if (isMoment) moments.insert(was->first);
    }
    // Guards against a check that passes because it found hardly any times. Names are counted, not
    // entries.
    EXPECT_GT(moments.size(), 30u) << testing::PrintToString(moments);
  }
}

TEST_F(MomentsTest, ComeBackWhenTheDateThatWasAheadIsRight) {
  LoginAsGuest();
  const auto expectToGoOn = [](const Account& account) {
    const CleanLoginResponse& state = *account.state;
    EXPECT_LE(state.leagueInformation->roundExpiresAt, Now() + Day);
    EXPECT_GT(state.leagueInformation->roundExpiresAt, Now());
    EXPECT_LE(state.squadData->staminaInfo->nextStaminaIncrementTimestamp, Now() + Day);
    EXPECT_LE(state.quests->daily->expiresAt, Now() + Day);
  };
  game->Tick(Now() + 400 * Day);
  game->Tick(Now());
  expectToGoOn(Only());

  // As accounts were when nobody mended them yet.
  game->Tick(Now() + 400 * Day);
  // The account now claims to have been seen today while its other times still lie 400 days ahead.
  // Loading it has to put that right.
  Only().economy.seenAt = Now();
  Only().isChanged = true;
  game->Save();
  expectToGoOn(AccountStore(folder.path / "accounts").All().begin()->second);
}

// A clock whose battery is empty is far behind until it is set; another one is ahead.
TEST_F(MomentsTest, LeaveTheSeasonToWhoeverHasAWrongDate) {
  LoginAsGuest();
  Ask(Handlers::SignSponsorship, {.sponsorDealId = 1});
  const int64_t start = Now();
  game->Tick(start + Day);
  Only().economy.soldOfferPieces["team-1-1"] = start + Day;
  const CleanLoginResponse& state = *Only().state;
  // What the season looks like from a given now: ids and rounds as they are, times as distances.
  // If a jump of the date is seen through, the tuple stays equal.
  const auto standing = [&](int64_t now) {
    const LeagueData& league = *Only().league;
    return std::tuple(league.leagueId, league.currentRoundIndex, league.previousMatch->matchId,
                      state.leagueInformation->roundExpiresAt - now, league.expiresAt - now,
                      state.cupInformation->roundExpiresAt - now, state.championsLeagueInformation->expiresAt - now,
                      state.quests->weekly->expiresAt - now, state.activeSponsorDeal->daysRemaining,
                      now - state.idleTrainingInformation->lastClaimTimestamp,
                      now - Only().economy.soldOfferPieces["team-1-1"]);
  };
  const auto before = standing(start + Day);
  for (const auto& player : state.squadData->allPlayers) player->currentStamina = 10;
  const std::string task = state.quests->daily->entries[0]->id;
  constexpr int Years = 365;
  // Days from the state noted in before, not from the last step. The jumps are thus 6 years ahead,
  // 6 back, 11 ahead, 17 back and 11 ahead.
  for (const int days : {6 * Years, 0, 11 * Years, -6 * Years, 5 * Years}) {
    const int64_t now = start + (1 + days) * Day;
    game->Tick(now);
    EXPECT_EQ(standing(now), before) << days;
    // Nobody has rested either: a jump of years must not count as time away.
    EXPECT_EQ(state.squadData->allPlayers[0]->currentStamina, 10);
    EXPECT_EQ(state.quests->daily->entries[0]->id, task);
  }
  // The last tick was at day 5 * Years + 1, so this is 30 days on. Such a step is taken for an
  // absence, and the league has moved on.
  game->Tick(start + (5 * Years + 31) * Day);  // a month without him is one
  EXPECT_NE(Only().league->leagueId, std::get<0>(before));
}

// Whoever was away finds his players rested; who has only turned the clock doesn't, however often he does. Today's
// tasks end at midnight.
TEST_F(MomentsTest, TellAnAbsenceFromADateThatWasSet) {
  LoginAsGuest();
  const CleanLoginResponse& state = *Only().state;
  constexpr int64_t Hour = 60 * Minute, Night = 9 * Hour;
  // Turns the date to five in the morning of the next day. From there a night ahead is 14:00 of
  // the same day, so the first steps don't cross midnight.
  TurnDate((Now() / Day + 1) * Day + 5 * Hour - Now());
  Pass(0);
  const struct {
    const char* what;
    int64_t dateIsSetBy;
    int64_t time;
  } changes[] = {
      {"ahead", Night, 0},
      {"and back", -Night, 0},
      {"ahead again", Night, 0},
      {"back while he sleeps", -Night, Night},
      {"a night", 0, Night},
      {"far back", -25 * Day, 0},
      {"a night with the wrong date", 0, Night},
      {"put right while he sleeps", 25 * Day, Night},
      {"three weeks", 0, 21 * Day},
  };
  // The date is turned first, then the time passes. In "back while he sleeps" the two cancel out:
  // the clock shows the same as before, yet nine hours have gone by and the players must be
  // rested.
  for (const auto& [what, dateIsSetBy, time] : changes) {
    SCOPED_TRACE(what);
    for (const auto& player : state.squadData->allPlayers) player->currentStamina = 10;
    const int64_t roundEndsIn = state.leagueInformation->roundExpiresAt - Now();
    TurnDate(dateIsSetBy);
    Pass(time);
    EXPECT_EQ(state.squadData->allPlayers[0]->currentStamina > 10, time > 0);
    // The round comes nearer by the time that really passed, however the date was turned. Where it
    // would have ended meanwhile, another has begun and there is nothing to compare.
    if (time < roundEndsIn) {
      EXPECT_EQ(state.leagueInformation->roundExpiresAt - Now(), roundEndsIn - time);
    }
    // The daily tasks follow the date that the clock shows, so a turned date moves their end to
    // its own midnight.
    EXPECT_EQ(state.quests->daily->expiresAt, (Now() / Day + 1) * Day);
  }
}

// He sets it while the game is closed. Where the device was off, too, it can't know.
TEST_F(MomentsTest, KnowTheDateOfTheLastGame) {
  LoginAsGuest();
  game->Tick(Now());
  for (const auto& player : Only().state->squadData->allPlayers) player->currentStamina = 10;
  game->Save();
  TurnDate(Day / 2);
  Account account = std::move(AccountStore(folder.path / "accounts").All().begin()->second);
  // The first call finds the date turned by half a day and mends the account. The second, with the
  // same date, must find nothing left to do.
  EXPECT_TRUE(MendMoments(account, Now()));
  EXPECT_FALSE(MendMoments(account, Now()));
  // With another start of the device there is nothing to measure the turned date against, so the
  // account is left alone.
  account.economy.deviceStart = "another";
  TurnDate(Day / 2);
  EXPECT_FALSE(MendMoments(account, Now()));
}

// As when the device asks what time it is, soon after its start.
TEST_F(MomentsTest, ComeBackByMinutesWithoutALossForWhoIsPlaying) {
  LoginAsGuest();
  game->Tick(Now());
  const int64_t midnight = (Now() / Day + 1) * Day;
  const int64_t before = midnight - 20 * Minute;
  const auto at = [this](int64_t now) {
    world.host.Clock().SetUtcNow(base::DateTime::FromUnixMilliseconds(now));
    game->Tick(now);
  };
  at(before);
  const auto& state = *Only().state;
  // Copied, because state refers to the live account, whose times move with the next tick.
  const int64_t appointment = state.scheduledMatchInformation->match->scheduledTime;
  const std::string task = state.quests->daily->entries[0]->id;
  int64_t toldAppointment = 0;
  Handlers::ScheduledMatchBroadcast.Hear([&](const auto& told) { toldAppointment = told->match->scheduledTime; });
  at(before - 5 * Minute);
  WaitFor([&] { return toldAppointment == appointment - 5 * Minute; });  // the one from before may come first
  // Here 24 minutes have passed since the last step, and it is still the same day, so the tasks
  // must not have changed. At midnight itself they do.
  at(midnight - Minute);
  EXPECT_EQ(state.quests->daily->entries[0]->id, task);
  at(midnight);
  EXPECT_NE(state.quests->daily->entries[0]->id, task);
  EXPECT_EQ(state.quests->daily->expiresAt, midnight + Day);
}

}  // namespace
}  // namespace backend
