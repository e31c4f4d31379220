#pragma once

#include <memory>
#include <string>

#include "core/registry/SingletonDataAssetResources.h"
#include "match/data/Highlight.h"
#include "match/input/InputData.h"
#include "match/settings/GoalkeeperSettings.h"
#include "model/traits/TraitsModel.h"

namespace match {

struct MatchData;

// When an input came, and what else decided what became of it.
struct ReplayMoment {
  int32_t tick = 0;                                 // of the engine
  int32_t playerId = 0;                             // for whom
  float greenTargetSize = 0, yellowTargetSize = 0;  // of the mark with which the user predicts a shot
};

// What a highlight began with, beside its scenario's name.
struct ReplayStart {
  HighlightScenario scenario;  // with its turn, ball carrier and formations
  bool isUserHome = true;
  bool isPenalty = false;
  GoalkeeperDefendingMode goalkeeping = GoalkeeperDefendingMode::JoystickPrediction;
  std::vector<float> homePlayerStats, awayPlayerStats;  // all of each player's, one after the other
  model::MatchTraits traits;
};

// One highlight as the user played it. The same start, seed and inputs play it again to the last touch, as the engine
// leaves nothing to chance.
struct ReplayData {
  std::string scenarioId;
  int32_t randomSeed = 0;
  bool isHomeAttacking = false;
  std::string description;
  std::vector<InputType> inputOrder;
  std::vector<PassInputData> passInputs;
  std::vector<ShootInputData> shootInputs;
  std::vector<MovementInputData> movementInputs;
  std::vector<DiveInputData> diveInputs;
  // Records of old games have neither: somebody must say when their inputs come.
  std::optional<ReplayStart> start;
  std::vector<ReplayMoment> moments;  // one for each input
  int32_t timeOutTick = 0;            // when the user's time was up; 0 if it wasn't

  bool IsExact() const { return start.has_value(); }
  void PrepareMatch(MatchData& matchData) const;  // and the players' traits

  void AddInput(const IInputData& input, const ReplayMoment& moment = {});
  std::shared_ptr<const IInputData> GetNextInput(int32_t numberOfInputsGiven) const;  // throws where none is left
};

void Describe(base::Description<ReplayMoment>& type);
void Describe(base::Description<ReplayStart>& type);
void Describe(base::Description<ReplayData>& type);

// The latest highlights that were played since the game started, and stored ones. Replays travel as JSON, through the
// clipboard.
class ReplayHistory : public core::SingletonDataAssetResources<ReplayHistory> {
 public:
  std::vector<ReplayData> history;  // shipped with the game, the last one is what home's replay button plays
  std::vector<ReplayData> recentReplays;
  std::shared_ptr<const ReplayData> activeReplay;  // that is being played back, or null

  ReplayData& CurrentReplay();  // throws before the first highlight
  void CreateReplayData(const Highlight& highlight, const MatchData& matchData);
  void AddInputToReplay(const IInputData& input, const ReplayMoment& moment);

  static std::string GetRecentReplaysJson();
  static void SaveReplaysToHistory(const std::string& replayListJson);
  static void SaveLastReplaysToHistory(int32_t numberToSave);

  static void Describe(base::Description<ReplayHistory>& type);
};

}  // namespace match
