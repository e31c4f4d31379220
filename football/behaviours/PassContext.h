#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "base/FixedList.h"
#include "football/behaviours/PassingTypes.h"

namespace football {

class FEStateCollector;
class PassDiagnosticsReporter;
class Player;
class RunningReceiveResult;

// Where an opponent could have met the ball of a pass.
struct PotentialInterceptorLog {
  PlayerId closeOpponent;
  Vector3 estimatedPassTimePosition;  // his own, at the kick
  Vector3 passInterceptionPoint;
};

// What became of one pass of the last evaluation: how it was rated, or why it was skipped.
struct EvaluatedPassLogData {
  PlayerId targetPlayer;
  Vector3 passOrigin;
  Vector3 passTarget;
  PlayerId interceptor;  // who is to take the ball where the game wants that
  float passRating = 0;  // -1 for a skipped one
  BehaviourType receiveBehaviour = BehaviourType::Unknown;
  base::FixedList<PotentialInterceptorLog, PlayersInTeam> potentialInterceptors;
  SkipPassReason skipPassReason = SkipPassReason::None;

  bool IsSkip() const { return skipPassReason != SkipPassReason::None; }
};

// The ideas of one evaluation, and what became of them.
class PassIdeaQueue {
 public:
  PassIdeaQueue();

  void Clear();
  void Add(const AIPassingIdea& idea) { passingIdeas.push_back(idea); }
  void FilterPassingOptions(PassType keepPassingType);
  const std::vector<AIPassingIdea>& SortByRating();                         // the best first; of equal ones the first
  const std::vector<AIPassingIdea>& Ideas() const { return passingIdeas; }  // as they were last sorted

  EvaluatedPassLogData& StartPassEvaluation(PlayerId mate, Vector3 kickPosition, Vector3 targetPosition,
                                            BehaviourType receiveType);
  void LogPassSkipped(PlayerId mate, SkipPassReason reason);
  EvaluatedPassLogData& GetLastLogData();                           // throws without any
  const EvaluatedPassLogData* GetBestPassFor(PlayerId mate) const;  // or none
  const std::vector<EvaluatedPassLogData>& EvaluatedPasses() const { return evaluatedPasses; }

 private:
  std::vector<AIPassingIdea> passingIdeas;
  std::vector<EvaluatedPassLogData> evaluatedPasses;
};

// What was solved for an idea, by its key. What couldn't be solved is none.
template <class Result>
class SolvedIdeas {
 public:
  SolvedIdeas() { results.reserve(32); }

  void Clear() { results.clear(); }
  void Add(int32_t key, std::shared_ptr<Result> result) { results.emplace_back(key, std::move(result)); }
  const std::shared_ptr<Result>* Find(int32_t key) const {
    for (const auto& [known, result] : results)
      if (known == key) return &result;
    return nullptr;
  }

 private:
  std::vector<std::pair<int32_t, std::shared_ptr<Result>>> results;
};

// What a player's pass behaviour works with during one evaluation, and may be looked at until the next.
class PassContext {
 public:
  PassContext(Player& player, FEStateCollector& collector);
  ~PassContext();

  void Clear();  // before each evaluation; what he wants to do after the pass stays

  PassIdeaQueue passIdeaQueue;
  // Passes into a run that differ only in their length share their animations.
  SolvedIdeas<FootballerAnimationQueryResult> inDirectionKickResults;
  SolvedIdeas<RunningReceiveResult> runningReceiveResults;
  static int32_t GenerateKey(const AIPassingIdea& idea);

  // Ideas that aren't worth more than this are refused.
  const std::optional<float>& BaselineTacticalRating() const { return state.baselineTacticalRating; }
  void SetBaselineTacticalThreshold(float value) { state.baselineTacticalRating = value; }

  int32_t RequestNextFreeId() { return ++state.nextFreeIdeaId; }
  bool AddAcceptedPassingIdea(const AIPassingIdea& idea);  // throws for one who doesn't play
  void AddDiscardedPassingIdea(const AIPassingIdea& idea, SkipPassReason reason);

  Vector3 DesiredMovementAfterPass() const { return state.desiredMovementAfterPass; }
  SpeedCategory DesiredSpeedAfterPass() const { return state.desiredSpeedAfterPass; }
  void SetDesiredMovementAfterPass(Vector3 movement, SpeedCategory speed);
  void UpdateDesiredMovementAfterPass();

  // Only where the settings want it, or developers watch the match.
  football::PassDiagnosticsReporter* PassDiagnosticsReporter() const { return reporter.get(); }

 private:
  struct PassContextState {
    std::optional<float> baselineTacticalRating;
    int32_t nextFreeIdeaId = 0;
    Vector3 desiredMovementAfterPass;
    SpeedCategory desiredSpeedAfterPass = SpeedCategory::Stop;

    void VisitFields(StateFields& fields);
  };

  Player& player;
  PassContextState state;
  std::unique_ptr<football::PassDiagnosticsReporter> reporter;
};

}  // namespace football
