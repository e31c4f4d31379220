/*
 * Follows each accepted idea of a pass through evaluation, solving and refining of the kick.
 * AddAccepted opens the record, and each later report finds it by the idea's id and fills in its
 * part, so the order is accept first, report afterwards. The metrics are then counted from what
 * the records hold.
 */
#include "football/diagnostics/PassDiagnosticsReporter.h"

#include "base/Checked.h"
#include "base/Text.h"

namespace football {

std::string PassLogData::ToString() const {
  // A question mark tells an evaluation that never took place from one with odds of 0.00.
  const auto odds = [](const std::optional<PassEvaluation>& evaluation) {
    return evaluation ? base::ToFixed(evaluation->odds, 2) : std::string("?");
  };
  // The later checks win, so the line shows the furthest stage: an idea that was solved and will
  // be executed reads "Applied", not "Solved". The solve status itself still appears further on in
  // the line.
  std::string status = "\t ";
  if (isEarlyOut) status = "EarlyOut   ";
  if (passSolveStatus == PassSolvedStatus::FailedToSolve) status = "SolveFailed";
  if (passSolveStatus == PassSolvedStatus::Solved) status = "Solved      ";
  if (willBeExecuted) status = "Applied    ";
  return (evaluationId ? std::to_string(*evaluationId) : "") + " " + status +
         ": TacticalRating=" + base::ToFixed(idea.tacticalRating, 2) +
         " targetPlayerId=" + std::to_string(idea.targetPlayer.id) + " EarlyOutRating:" + odds(earlyOutPassEvaluation) +
         " solve=" + base::ToText(passSolveStatus) + " skipAfterSolve=" + base::ToText(skipAfterSolve) +
         " PassEvaluation=" + odds(passEvaluation) + " RefinedKick=" + (refinedKick ? "True" : "False");
}

// The one way to a record for all reports. It looks up and never inserts, so a report can't create
// a record without its idea.
PassLogData& PassDiagnosticsReporter::Log(const AIPassingIdea& idea) { return base::Get(logAcceptedIdeas, idea.id); }

void PassDiagnosticsReporter::Clear() {
  logDiscardedIdeas.clear();
  logRefusedIdeas.clear();
  logAcceptedIdeas.clear();
  // The numbering starts afresh, so the ids give the turn within one evaluation only.
  nextFreeEvaluationId = 0;
}

void PassDiagnosticsReporter::ReportEarlyOutPassEvaluation(const AIPassingIdea& idea, PassEvaluation evaluation,
                                                           bool isEarlyOut) {
  PassLogData& log = Log(idea);
  log.earlyOutPassEvaluation = std::move(evaluation);
  log.isEarlyOut = isEarlyOut;
}

void PassDiagnosticsReporter::ReportSolveFailure(const AIPassingIdea& idea, SkipPassReason reason) {
  PassLogData& log = Log(idea);
  // Shares the field with ReportSkipAfterSolve; the status beside it tells whether the solving
  // failed or a solved pass was skipped.
  log.skipAfterSolve = reason;
  log.passSolveStatus = PassLogData::PassSolvedStatus::FailedToSolve;
}

void PassDiagnosticsReporter::ReportSolveSuccess(const AIPassingIdea& idea, std::shared_ptr<PassOption> option,
                                                 float currentTime) {
  PassLogData& log = Log(idea);
  log.timeAtMomentOfPassSolve = currentTime;
  // Needs the option before it is moved away on the next line, and it must not be null. A kick at
  // 12.8 solved at 12.5 leaves 0.3.
  log.timeUntilKickAfterPassSolved = option->KickTime() - currentTime;
  log.solvedPass = std::move(option);
  log.passSolveStatus = PassLogData::PassSolvedStatus::Solved;
}

void PassDiagnosticsReporter::SetPasserOrientationAtKickTime(const AIPassingIdea& idea, float animationOrientation,
                                                             Vector3 direction) {
  PassLogData& log = Log(idea);
  log.aEPasserOrientationAtKick = animationOrientation;
  log.passerOrientationAtKick = direction;
}

void PassDiagnosticsReporter::ReportPassRefineKickSolution(const AIPassingIdea& idea,
                                                           const RefineKickAnimationResult& result) {
  PassLogData& log = Log(idea);
  // May hold no pass; ToString() then shows RefinedKick=False, while the trigger and the
  // iterations are kept all the same.
  log.refinedKick = result.passOption;
  log.kickRefineTrigger = result.refineKickTrigger;
  log.kickRefineIterations = result.convergenceIterations;
}

void PassDiagnosticsReporter::ReportOffsideDataAfterSolve(const AIPassingIdea& idea, float offsideLine,
                                                          Vector3 matePosition) {
  PassLogData& log = Log(idea);
  log.offsideLineAfterSolve = offsideLine;
  log.estimatedMatePositionAfterSolve = matePosition;
}

// Only accepted ideas count as generated; the discarded and the refused ones are left out.
PassingPipelineMetrics PassDiagnosticsReporter::CalculateMetrics() const {
  PassingPipelineMetrics metrics = {.totalGeneratedIdeas = int32_t(logAcceptedIdeas.size())};
  for (const auto& [id, log] : logAcceptedIdeas) {
    // Each condition adds 0 or 1. Five accepted ideas, of which three got an evaluation id and two
    // a solved pass, give 5, 3 iterated and 2 solved.
    metrics.totalSolvedIdeas += log.solvedPass != nullptr;
    metrics.totalIteratedIdeas += log.evaluationId.has_value();
  }
  return metrics;
}

}  // namespace football
