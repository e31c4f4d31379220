#pragma once

#include <limits>
#include <memory>
#include <optional>

#include "match/FootballTypes.h"
#include "match/data/HighlightScenario.h"

namespace model {
struct MatchScore;
}

// A match is played as a list of highlights: short situations in which one side attacks.
namespace match {

enum class HighlightState : int32_t { NotStarted, Intro, InProgress, Outro, Finished };
enum class HighlightOutcome : int32_t {
  Invalid,
  Goal,
  Goalkeeper,
  Tackle,
  Intercept,
  Block,
  Miss,
  HitPost,
  OutOfBounds,
  TimeOut,
  BallNotMoving
};

// Something that a player did in a highlight.
//
//   highlight.highlightActions.push_back(HighlightAction::Create(HighlightActionType::Goal, isHome, place, scorer));
struct HighlightAction {
  HighlightActionType highlightActionType = HighlightActionType::NoneAction;
  bool isHomeTeamAction = false;
  Vector3 position;
  Vector3 targetPosition;  // of movements
  PlayerId playerWithBall;
  PlayerId opponent;      // the goalkeeper of a shot, the tackled player
  int64_t timestamp = 0;  // in milliseconds, by a clock that nobody sets
  bool isTargetOutsideOfTheScreen = false;
  float successProbability = 0;
  bool didCurve = false;  // the ball of a shot

  static HighlightAction CreateNone(bool isHome);
  // All actions of one player: passes, goals, misses, ends and targets.
  static HighlightAction Create(HighlightActionType type, bool isHome, Vector3 position, PlayerId player,
                                std::optional<Vector3> target = {});
  // Shots and tackles.
  static HighlightAction CreateWithOpponent(HighlightActionType type, bool isHome, Vector3 position, PlayerId player,
                                            PlayerId opponent, float successProbability = 1, bool didCurve = false);
  static HighlightAction CreatePassStarted(bool isHome, Vector3 position, PlayerId player,
                                           bool isTargetOutsideOfTheScreen);
  static HighlightAction CreateMovementAction(bool isHome, Vector3 position, PlayerId player, Vector3 target,
                                              bool isSprint);
  // How a highlight ended without a goal that nobody played.
  static HighlightAction CreateRandomFailingAction(bool isHome);

  std::string ToString() const;
};

// The oldest first.
struct HighlightActions : std::vector<HighlightAction> {
  using std::vector<HighlightAction>::vector;

  const HighlightAction* Last() const { return empty() ? nullptr : &back(); }
  // What began the move of the same side that this action ends: the tackle, pass or shot before it, or the action
  // itself.
  std::optional<HighlightAction> GetStartingHighlightAction(const HighlightAction& action) const;
};

struct Highlight {
  std::string scenarioId;
  int32_t highlightIndex = 0;        // its place in the match
  int32_t highlightUniqueIndex = 0;  // see HighlightData
  int32_t minute = 0;
  int32_t duration = 0;        // seconds of play
  int64_t startTimestamp = 0;  // as its actions have them; 0 unless it is played on the pitch
  HighlightState highlightState = HighlightState::NotStarted;
  HighlightOutcome highlightOutcome = HighlightOutcome::Invalid;
  bool isHomeAttacking = false;
  bool isLocalUserHome = false;
  std::optional<HighlightScenario> highlightScenario;
  bool isSuperChance = false;  // the greatest of the easy ones
  HighlightActions highlightActions;
  int32_t randomSeed = 0;  // of the football engine
  bool isPenalty = false;
  bool isPenaltyTieBreak = false;
  int32_t userTeamAiLevel = 0;
  int32_t opponentTeamAiLevel = 0;

  bool IsActiveHighlight() const { return highlightState == HighlightState::InProgress; }
  bool ShouldEndHighlight(const HighlightAction& action) const;
  // Whether the action wins it; the score is the one after it.
  bool ShouldFinishHighlight(const HighlightAction& action, const model::MatchScore& score) const;
  std::string ToString() const;
};

constexpr auto EnumNames(HighlightState) {
  using enum HighlightState;
  return std::to_array<base::EnumName<HighlightState>>({{NotStarted, "NotStarted"},
                                                        {Intro, "Intro"},
                                                        {InProgress, "InProgress"},
                                                        {Outro, "Outro"},
                                                        {Finished, "Finished"}});
}

constexpr auto EnumNames(HighlightOutcome) {
  using enum HighlightOutcome;
  return std::to_array<base::EnumName<HighlightOutcome>>({{Invalid, "Invalid"},
                                                          {Goal, "Goal"},
                                                          {Goalkeeper, "Goalkeeper"},
                                                          {Tackle, "Tackle"},
                                                          {Intercept, "Intercept"},
                                                          {Block, "Block"},
                                                          {Miss, "Miss"},
                                                          {HitPost, "HitPost"},
                                                          {OutOfBounds, "OutOfBounds"},
                                                          {TimeOut, "TimeOut"},
                                                          {BallNotMoving, "BallNotMoving"}});
}

}  // namespace match
