/*
 * Shows how balanced the card clash is by simulating many matches between two teams of chosen
 * strength. Run looks a scenario up by its command, builds both teams once and logs the lines of
 * CountClashesWon, which puts the numbers from Count into words. The remaining methods turn single
 * highlights, or each player's share of the battles, into text. The matches are drawn at random,
 * so results vary a little between runs.
 */
#include "match/clash/CardClashBalanceTest.h"

#include "core/QvLog.h"
#include "core/helpers/RandomUtil.h"
#include "core/helpers/StringFormat.h"
#include "match/clash/CardClashDataMocker.h"
#include "match/clash/VodaRarezedaSimulationExecutor.h"

namespace match {

using core::Substitute;
using VodaRarezeda::PlayerData;
using VodaRarezeda::TeamData;

namespace {

constexpr int32_t Matches = 1000;
constexpr int32_t Highlights = 2 * VodaRarezedaSimulationExecutor::HighlightsOfEachSide;
// The size of the table of possession changes, which therefore has room for 0 to 9 of them in a
// highlight.
constexpr size_t MostClashes = 10;

// All players get the same value in every stat, so a difference between two teams comes from what
// a scenario changes afterwards.
TeamData Team(bool isHome, int32_t stat, TacticAttackingSide side = TacticAttackingSide::Neutral) {
  return {.players = CardClashBalanceTest::GetRandomPlayers(isHome, stat),
          .tacticsData = {.attackingSide = side, .mentality = TacticMentality::Neutral}};
}

// The strength is a template argument, so that each strength is a plain function without
// parameters, as the table of scenarios needs it.
template <int32_t Stat>
TeamData Home() {
  return Team(true, Stat);
}
template <int32_t Stat>
TeamData Away() {
  return Team(false, Stat);
}

// Without a type all stats are raised; negative points lower them.
void Raise(PlayerData& player, int32_t points, std::optional<StatType> onlyThis = {}) {
  for (auto& stat : player.stats)
    if (!onlyThis || stat.statType == *onlyThis) stat.value += points;
}

// With 20 points one player stands at 100 in every stat, while his team and the opponents stay at
// 80.
template <int32_t Points>
TeamData HomeWithBetterStriker() {
  auto team = Home<80>();
  Raise(*team.players[10], Points);
  return team;
}

// Two players rise to 90 and two fall to 70, so the team's sum stays that of eleven players at 80.
// What the scenario shows is the effect of the distribution and the chosen side, not of more
// strength.
TeamData HomeWithBetterLeftFlank() {
  auto team = Team(true, 80, TacticAttackingSide::LeftFlank);
  for (const size_t left : {1, 5}) Raise(*team.players[left], 10);
  for (const size_t right : {4, 8}) Raise(*team.players[right], -10);
  return team;
}

TeamData HomeWithBetterShortPassing() {
  auto team = Home<80>();
  for (const auto& player : team.players) Raise(*player, 10, StatType::ShortPass);
  return team;
}

// Changes two things at once, the strikers' stats and the mentality, so its result can't be put
// down to one of them alone.
TeamData HomeWithBetterAttackers() {
  auto team = Home<80>();
  team.tacticsData.mentality = TacticMentality::Offensive;
  for (const auto& player : team.players)
    if (player->position == PositionOnPitch::ST) Raise(*player, 10);
  return team;
}

// The lambda is there because Away has no parameter for the side; without captures it serves as a
// plain function too.
constexpr CardClashBalanceTest::Scenario All[] = {
    {"CardClashAllEqual", &Home<70>, &Away<70>},
    {"CardClashOneSlightlyGood", &HomeWithBetterStriker<1>, &Away<80>},
    {"CardClashOneReallyGood", &HomeWithBetterStriker<20>, &Away<80>},
    {"CardClashHomeBetter1", &Home<81>, &Away<80>},
    {"CardClashHomeBetter5", &Home<85>, &Away<80>},
    {"CardClashHomeBetter10", &Home<90>, &Away<80>},
    {"CardClashHomeBetter20", &Home<100>, &Away<80>},
    {"CardClashBetterLeftFlank", &HomeWithBetterLeftFlank,
     [] { return Team(false, 80, TacticAttackingSide::LeftFlank); }},
    {"CardClashBetterShortPassing", &HomeWithBetterShortPassing, &Away<80>},
    {"CardClashBetterAttackers", &HomeWithBetterAttackers, &Away<80>},
};

std::string Coloured(const PlayerData& player) {
  return Substitute("<color={0}>{1}{2}</color>; ", player.IsHome() ? "#0000FF" : "#FF0000",
                    base::ToText(player.position), player.index);
}

}  // namespace

// The span stays valid, as the table lives as long as the program.
std::span<const CardClashBalanceTest::Scenario> CardClashBalanceTest::Scenarios() { return All; }

void CardClashBalanceTest::Run(std::string_view command) {
  const auto scenario =
      std::find_if(std::begin(All), std::end(All), [&](const auto& s) { return s.command == command; });
  // An unknown command throws before any team is built.
  if (scenario == std::end(All)) throw base::ArgumentException("No test of the card clash: " + std::string(command));
  for (const auto& line : CountClashesWon(scenario->home(), scenario->away())) core::QvLog::Error(line);
}

VodaRarezeda::Players CardClashBalanceTest::GetRandomPlayers(bool isHome, std::optional<int32_t> overrideStat) {
  auto players = CardClashDataMocker::GetRandomPlayers(isHome);
  for (const auto& player : players) {
    player->id = 0;
    // Without an override each stat is drawn on its own, so even one player's stats differ from
    // each other.
    for (auto& stat : player->stats) stat.value = overrideStat ? *overrideStat : core::RandomUtil::GetRandomInt(10, 80);
  }
  return players;
}

// Plays all matches with the same two teams. Clashes are summed up over all matches, whereas the
// home side's highlights become an average per match and possession changes a share of all
// highlights.
CardClashBalanceTest::Balance CardClashBalanceTest::Count(const TeamData& home, const TeamData& away) {
  // The difference between the sides runs from -Highlights to +Highlights, which makes 2 *
  // Highlights + 1 places.
  Balance balance = {.differences = std::vector<int32_t>(2 * Highlights + 1),
                     .possessionChanges = std::vector<float>(MostClashes)};
  int32_t homeHighlights = 0;
  for (int32_t match = 0; match < Matches; ++match) {
    int32_t homeWon = 0;
    for (const auto& highlight : VodaRarezedaSimulationExecutor::GenerateHighlights(home, away)) {
      const ClashSequence& sequence = highlight.clashSequence;
      // Each sequence must hold at least one clash. Starting with the first attacker's side keeps
      // the first clash from counting as a change.
      bool isHomeInPossession = sequence.clashes.front().attacker->IsHome();
      size_t changes = 0;
      for (const ClashData& clash : sequence.clashes) {
        // Home wins a clash if it attacks and succeeds, or if it defends and the attack fails; in
        // both cases the two values are equal.
        ++(clash.attacker->IsHome() == clash.attackerWonBattle ? balance.homeClashes : balance.awayClashes);
        // Attackers in the order home, home, away, home make 2 changes.
        changes += clash.attacker->IsHome() != isHomeInPossession;
        isHomeInPossession = clash.attacker->IsHome();
      }
      // Throws if a highlight has more changes than the table has room for, instead of writing
      // past its end.
      ++balance.possessionChanges.at(changes);
      homeWon += sequence.HomeAttacksNext();
    }
    // If home wins h of H highlights, the difference is h - (H - h) = 2h - H, and shifted by H it
    // becomes the index 2h. For 6 of 10 that is index 12, which is shown as 2. Only even places
    // are ever filled.
    ++balance.differences.at(size_t(2 * homeWon));
    homeHighlights += homeWon;
  }
  balance.homeHighlights = float(homeHighlights) / Matches;
  // Divides by the number of all highlights, which holds as long as each match has exactly
  // Highlights of them.
  for (float& share : balance.possessionChanges) share /= Matches * Highlights;
  return balance;
}

std::vector<std::string> CardClashBalanceTest::CountClashesWon(const TeamData& home, const TeamData& away) {
  const Balance balance = Count(home, away);
  std::string byHighlights = "Highlights diff: ", byChanges = "Possession changes: ";
  // Subtracting Highlights undoes the shift with which Count stored the differences.
  for (size_t i = 0; i < balance.differences.size(); ++i)
    byHighlights += Substitute("{0}:<color=#FF00FF>{1}</color> ", int32_t(i) - Highlights, balance.differences[i]);
  for (size_t i = 0; i < balance.possessionChanges.size(); ++i)
    byChanges += Substitute("{0}:<color=#FF8800>{1:0.####}%</color> ", i, balance.possessionChanges[i] * 100);
  // The away side's highlights are what home leaves of the total, so the two averages always add
  // up to Highlights.
  return {Substitute("Number of clashes: {0} {1}; highlights: {2:0.###} {3:0.###}", balance.homeClashes,
                     balance.awayClashes, balance.homeHighlights, Highlights - balance.homeHighlights),
          byHighlights, byChanges};
}

// Counts how often each player fights: a battle adds one to both attacker and defender, and
// clashes without a battle are left out. Indices have to run through both teams, 0 to 10 for home
// and 11 to 21 for away.
std::string CardClashBalanceTest::CountPlayers(const TeamData& home, const TeamData& away) {
  std::array<int32_t, 22> battles = {};
  for (int32_t match = 0; match < Matches; ++match)
    for (const auto& highlight : VodaRarezedaSimulationExecutor::GenerateHighlights(home, away))
      for (const ClashData& clash : highlight.clashSequence.clashes)
        if (clash.battleHappened)
          for (const auto& player : {clash.attacker, clash.defender}) ++battles.at(size_t(player->index));

  std::string text;
  for (size_t i = 0; i < battles.size(); ++i) {
    // True at 0 and 11, where a team begins.
    if (i % 11 == 0) text += i == 0 ? "HomeTeam: " : "AwayTeam: ";
    text += Substitute("<color='{0}'>{1}</color> : {2}, ", i < 11 ? "#0000FF" : "#FF0000", i, battles[i]);
  }
  return text;
}

std::string CardClashBalanceTest::LogSingleHighlight(const VodaRarezeda::Highlight& highlight) {
  std::string text;
  for (const ClashData& clash : highlight.clashSequence.clashes) {
    text += "ATT - " + Coloured(*clash.attacker) + "DEF - " + Coloured(*clash.defender);
    text +=
        Substitute("TYPE - {0}; BATTLE HAPPENED - {1}; ", base::ToText(clash.attackerActionType), clash.battleHappened);
    // The colour is that of the side that won, not of the attacker: if an away attacker loses, the
    // text is blue for home.
    text += Substitute("ATTACKER WON - <color={0}>{1}</color>; ",
                       clash.attacker->IsHome() == clash.attackerWonBattle ? "#0000FF" : "#FF0000",
                       clash.attackerWonBattle);
    // The receiver is read only after a pass that succeeded; the other clashes aren't expected to
    // have one.
    if (clash.attackerActionType == ActionType::Pass && clash.attackerWonBattle)
      text += "PASS RECEIVER - " + Coloured(*clash.passReceiver);
    text += "\n ... \n";
  }
  return text;
}

// Names positions only, and unlike LogSingleHighlight it tells the winner just where a battle took
// place.
std::string CardClashBalanceTest::LogClashes(const VodaRarezeda::Highlight& highlight) {
  std::string text;
  for (const ClashData& clash : highlight.clashSequence.clashes) {
    text += Substitute("<color=#FF0000>ATTACKER</color> - {0}\nDEFENDER - {1}\n",
                       base::ToText(clash.attacker->position), base::ToText(clash.defender->position));
    text += Substitute("ACTION TYPE - {0}\nBATTLE HAPPENED - {1}\n", base::ToText(clash.attackerActionType),
                       clash.battleHappened);
    if (clash.battleHappened) text += Substitute("ATTACKER WON - {0}\n", clash.attackerWonBattle);
    if (clash.attackerActionType == ActionType::Pass && clash.attackerWonBattle)
      text += "PASS RECEIVER - " + base::ToText(clash.passReceiver->position);
    text += "\n ... \n";
  }
  return text;
}

// Plays a single match with the stats as the mocker draws them, and with opposed tactics.
std::string CardClashBalanceTest::SimulateVodaRarezeda() {
  const TeamData home = {.players = CardClashDataMocker::GetRandomPlayers(true),
                         .tacticsData = {TacticAttackingSide::LeftFlank, TacticMentality::Defensive}};
  const TeamData away = {.players = CardClashDataMocker::GetRandomPlayers(false),
                         .tacticsData = {TacticAttackingSide::Center, TacticMentality::Offensive}};
  std::string text;
  for (const auto& highlight : VodaRarezedaSimulationExecutor::GenerateHighlights(home, away))
    text += LogClashes(highlight) + "\n";
  return text;
}

}  // namespace match
