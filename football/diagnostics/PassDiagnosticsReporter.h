#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/Exception.h"
#include "football/behaviours/PassingTypes.h"

namespace football {

// How one idea of a pass fared.
struct PassLogData {
  enum class PassSolvedStatus : int32_t { None, Solved, FailedToSolve };

  AIPassingIdea idea;
  std::optional<int32_t> evaluationId;  // its turn in the evaluation, from 0
  std::optional<PassEvaluation> earlyOutPassEvaluation;
  bool isEarlyOut = false;  // the quick look was enough to drop it
  PassSolvedStatus passSolveStatus = PassSolvedStatus::None;
  std::shared_ptr<PassOption> solvedPass;
  float timeAtMomentOfPassSolve = -1;
  float timeUntilKickAfterPassSolved = -1;
  std::optional<PassEvaluation> passEvaluation;
  std::shared_ptr<PassOption> refinedKick;
  int32_t kickRefineIterations = 0;
  KickCommandMatchIssue kickRefineTrigger = KickCommandMatchIssue::None;
  std::optional<Vector3> passerOrientationAtKick;  // a direction
  std::optional<float> aEPasserOrientationAtKick;  // the same as his animation has it, in degrees
  std::optional<float> offsideLineAfterSolve;
  std::optional<Vector3> estimatedMatePositionAfterSolve;
  SkipPassReason skipAfterSolve = SkipPassReason::None;  // also why it could not be solved
  bool willBeExecuted = false;

  std::string ToString() const;
};

constexpr auto EnumNames(PassLogData::PassSolvedStatus) {
  using enum PassLogData::PassSolvedStatus;
  return std::to_array<base::EnumName<PassLogData::PassSolvedStatus>>(
      {{None, "None"}, {Solved, "Solved"}, {FailedToSolve, "FailedToSolve"}});
}

struct PassingPipelineMetrics {
  int32_t totalGeneratedIdeas = 0;
  int32_t totalSolvedIdeas = 0;
  int32_t totalIteratedIdeas = 0;
};

// Follows the ideas of one player's pass, from the last evaluation on. It exists only while somebody wants to know.
class PassDiagnosticsReporter {
 public:
  // What was dropped before the evaluation, what was worth less than to keep the ball, and what went into it, by id.
  std::vector<std::pair<AIPassingIdea, SkipPassReason>> logDiscardedIdeas;
  std::vector<AIPassingIdea> logRefusedIdeas;
  std::map<int32_t, PassLogData> logAcceptedIdeas;
  std::vector<PassLogData> selectedPassLogData;  // chosen by whoever watches; stays when the rest is cleared

  void Clear();  // before each evaluation

  void AddAccepted(const AIPassingIdea& idea) { logAcceptedIdeas[idea.id] = {.idea = idea}; }
  // These throw for an idea that was not accepted.
  void ReportEvaluationId(const AIPassingIdea& idea) { Log(idea).evaluationId = nextFreeEvaluationId++; }
  void ReportEarlyOutPassEvaluation(const AIPassingIdea& idea, PassEvaluation evaluation, bool isEarlyOut);
  void ReportSolveFailure(const AIPassingIdea& idea, SkipPassReason reason);
  void ReportSolveSuccess(const AIPassingIdea& idea, std::shared_ptr<PassOption> option, float currentTime);
  void SetPasserOrientationAtKickTime(const AIPassingIdea& idea, float animationOrientation, Vector3 direction);
  void ReportPassEvaluation(const AIPassingIdea& idea, PassEvaluation evaluation) {
    Log(idea).passEvaluation = std::move(evaluation);
  }
  void ReportPassRefineKickSolution(const AIPassingIdea& idea, const RefineKickAnimationResult& result);
  void ReportOffsideDataAfterSolve(const AIPassingIdea& idea, float offsideLine, Vector3 matePosition);
  void ReportSkipAfterSolve(const AIPassingIdea& idea, SkipPassReason reason) { Log(idea).skipAfterSolve = reason; }
  void ReportWillBeExecuted(const AIPassingIdea& idea) { Log(idea).willBeExecuted = true; }

  PassingPipelineMetrics CalculateMetrics() const;

 private:
  PassLogData& Log(const AIPassingIdea& idea);

  int32_t nextFreeEvaluationId = 0;
};

}  // namespace football
