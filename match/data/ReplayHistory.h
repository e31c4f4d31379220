#pragma once

#include <memory>
#include <string>

#include "core/registry/SingletonDataAssetResources.h"
#include "match/input/InputData.h"

namespace match {

struct Highlight;

// One highlight as the user played it. The same scenario, seed and inputs play it again, as the engine leaves nothing
// to chance.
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

  void AddInput(const IInputData& input);
  std::shared_ptr<const IInputData> GetNextInput(int32_t numberOfInputsGiven) const;  // throws where none is left
};

void Describe(base::Description<ReplayData>& type);

// The highlights that were played since the game started, and stored ones. Replays travel as JSON, through the
// clipboard.
class ReplayHistory : public core::SingletonDataAssetResources<ReplayHistory> {
 public:
  std::vector<ReplayData> history;  // shipped with the game, the last one is what home's replay button plays
  std::vector<ReplayData> recentReplays;
  std::shared_ptr<const ReplayData> activeReplay;  // that is being played back, or null

  ReplayData& CurrentReplay();  // throws before the first highlight
  void CreateReplayData(const Highlight& highlight);
  void AddInputToReplay(const IInputData& input);

  static std::string GetRecentReplaysJson();
  static void SaveReplaysToHistory(const std::string& replayListJson);
  static void SaveLastReplaysToHistory(int32_t numberToSave);

  static void Describe(base::Description<ReplayHistory>& type);
};

}  // namespace match
