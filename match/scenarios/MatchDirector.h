#pragma once

#include "match/data/HighlightData.h"
#include "match/data/MatchTutorialState.h"
#include "match/data/ReplayHistory.h"
#include "wire/messages/Matches.h"

namespace match {

// Makes the highlights of a match before it is played: from what the server sends, from the game's own scenarios, from
// a replay, for the lessons of a tutorial and for penalties. The user's side always attacks the right goal.
struct MatchDirector {
  using Names = std::vector<std::string>;

  static Names AllAvailableScenarios();
  static Names TestingDefenseScenarios();
  static Names AllGeneratedScenarios();
  static Names TutorialScenarios();

  static HighlightData CreateHighlightData(const Communication::MatchScenarios& scenarios, SquadFormation homeFormation,
                                           SquadFormation awayFormation, bool isUserHome);

  // Eight of the generated ones, from easy to hard, in which the same side attacks.
  static HighlightData CreateHighlightDataForUserTest(SquadFormation homeFormation, SquadFormation awayFormation,
                                                      bool isHomeAttacking, bool isUserHome);
  // Eight of any difficulty at any minutes, in which both sides attack four times, or only the visitors.
  static HighlightData CreateHighlightDataForNewMatchFlow(SquadFormation homeFormation, SquadFormation awayFormation,
                                                          bool isOnlyAwayAttacking);
  static HighlightData CreateHighlightDataForScenarios(const Names& scenarios, SquadFormation homeFormation,
                                                       SquadFormation awayFormation, bool isHomeAttacking,
                                                       bool isUserHome);
  // One that somebody is editing.
  static HighlightData CreateHighlightDataForScenarios(const ScenarioDataWrapper& scenario,
                                                       SquadFormation homeFormation, SquadFormation awayFormation,
                                                       bool isHomeAttacking);
  static HighlightData CreateHighlightDataForReplay(const ReplayData& replay, SquadFormation homeFormation,
                                                    SquadFormation awayFormation);

  // The lessons of the user's very first match.
  static MatchTutorialState CreateMatchTutorialState();
  static HighlightData GetHighlightDataForTutorial(const MatchTutorialState& tutorialState);
  static std::shared_ptr<Highlight> GetDefaultHighlight(int32_t minute, bool isHomeAttacking,
                                                        const std::string& scenarioName, ScenarioDifficulty difficulty,
                                                        int32_t duration);

  // The sides kick by turns, the user's first. Shooters are given by their places on the pitch; each kick needs one of
  // either side. Rounds count from 0, and all but the first are tie-breaks.
  static HighlightData::Highlights GetHighlightsForPenalty(SquadFormation homeFormation, SquadFormation awayFormation,
                                                           const std::vector<int32_t>& homeShooters,
                                                           const std::vector<int32_t>& awayShooters,
                                                           int32_t startingHighlightIndex, bool isUserHome,
                                                           int32_t round);
};

}  // namespace match
