#pragma once

#include <optional>
#include <span>

#include "match/clash/ClashData.h"

namespace match {

// What one difference between two teams does to the card clash, over a thousand matches. For developers:
//
//   for (const auto& scenario : CardClashBalanceTest::Scenarios()) CardClashBalanceTest::Run(scenario.command);
struct CardClashBalanceTest {
  struct Scenario {
    std::string_view command;
    VodaRarezeda::TeamData (*home)();
    VodaRarezeda::TeamData (*away)();
  };

  static std::span<const Scenario> Scenarios();
  static void Run(std::string_view command);  // writes its lines to the log

  // A 4-4-2, all of its stats alike or by chance.
  static VodaRarezeda::Players GetRandomPlayers(bool isHome, std::optional<int32_t> overrideStat = {});

  struct Balance {
    int32_t homeClashes = 0, awayClashes = 0;  // won
    float homeHighlights = 0;                  // of the eight in a match
    std::vector<int32_t> differences;          // matches, by home's highlights minus away's; the first has -8
    std::vector<float> possessionChanges;      // shares of highlights, by how often the ball changed sides
  };
  static Balance Count(const VodaRarezeda::TeamData& home, const VodaRarezeda::TeamData& away);

  // The same in words.
  static std::vector<std::string> CountClashesWon(const VodaRarezeda::TeamData& home,
                                                  const VodaRarezeda::TeamData& away);
  // How many battles each player fought.
  static std::string CountPlayers(const VodaRarezeda::TeamData& home, const VodaRarezeda::TeamData& away);

  // Clash by clash: a line for each, with who won it, or one for each thing that is to be said.
  static std::string LogSingleHighlight(const VodaRarezeda::Highlight& highlight);
  static std::string LogClashes(const VodaRarezeda::Highlight& highlight);
  static std::string SimulateVodaRarezeda();  // a match between random teams
};

}  // namespace match
