#pragma once

#include "football/behaviours/BasePlayerBehaviour.h"
#include "football/behaviours/PassContext.h"

namespace football {

class PassSolverAPI;
class TacticalPlayerSituationAnalyzer;
struct AIShootingIdea;
struct RunningReceiveQuery;
struct TrapSimulationQuery;

// Finds somebody to pass to, and the pass that reaches him. First it has ideas: to the feet of each team-mate, into his
// run, over the opponents' heads. The best of them that can be played, that arrives and that nobody can take is it.
//
// In PassIdeas.cpp, PassSolving.cpp, PassEvaluation.cpp and PassRating.cpp.
class PassBehaviour final : public BasePlayerBehaviour {
 public:
  PassBehaviour(Player& player, PlayerCommandResolverState& resolverState, FEStateCollector& collector);
  ~PassBehaviour() override;

  void HandlePass(PlayerCommandQueue& queue);
  void HandleKickOff(PlayerCommandQueue& queue);
  bool ShouldTryPass() const;  // he may decide to pass at this moment

  // A solved pass to that team-mate, or none.
  std::shared_ptr<PassOption> ResolveDirectPassTo(Player& mate, bool includeThroughPasses, bool checkForInterception,
                                                  bool shouldSetBaseline, bool checkForAssistant,
                                                  std::optional<PassType> passType = {});
  // The same, where somebody says what he is to do after it.
  std::shared_ptr<PassOption> ResolveDirectPassTo(Player& mate, Vector3 desiredMovementAfterPass,
                                                  SpeedCategory desiredSpeedAfterPass, bool includeThroughPasses,
                                                  bool checkForInterception, bool shouldSetBaseline,
                                                  bool checkForAssistant, std::optional<PassType> passType = {});
  // The receiver meets it with a shot.
  std::shared_ptr<PassOption> SolveDirectCross(Player& targetPlayer, Vector3 targetPosition, PassType passType,
                                               bool isTwoTouchKick, BallContactKickType kickType,
                                               SkipPassReason& skipPassReason);

  // Why such a pass isn't worth a thought, or None. With the last flag he only passes to where he looks.
  SkipPassReason ShouldSkipTheEvaluation(Vector3 passOrigin, Vector3 passTarget, Vector3 targetPositionPlayer,
                                         bool isHighPass, PlayerId targetPlayer, Vector3 passerDirection,
                                         bool spiderSenseCheck) const;
  static bool IsCross(const Player& passer, Vector3 targetPosition);

  football::PassContext& PassContext() { return passContext; }
  football::TacticalPlayerSituationAnalyzer& TacticalSituationAnalyzer() const { return *tacticalSituationAnalyzer; }

 private:
  // --- Ideas
  void SetBaseline();
  void AddPassingIdeasForMate(Player& mate, bool includeThroughPasses);
  void AddDirectPassIdeas(Player& mate, PassType passType);
  void AddThroughPassIdeas(Player& mate, PassType passType);
  void AddIdea(AIPassingIdea idea, Vector3 ratedPosition, SkipPassReason skip);
  float GetReceiveHeight(PassType passType, bool isCross);
  std::shared_ptr<PassOption> ResolvePassTo(Player& mate, bool includeThroughPasses, bool checkForInterception,
                                            bool shouldSetBaseline, bool checkForAssistant,
                                            std::optional<PassType> passType);

  // --- Solving
  std::shared_ptr<PassOption> SolvePass(const AIPassingIdea& idea, SkipPassReason& reason);
  std::shared_ptr<PassOption> SolvePassInDirection(const AIPassingIdea& idea, SkipPassReason& reason);
  std::shared_ptr<PassOption> SolveDirect(Player& targetPlayer, Vector3 targetPosition, PassType passType,
                                          bool isTwoTouchKick, BallContactKickType kickType, bool isCross,
                                          SkipPassReason& reason);
  TrapSimulationQuery CreateTrapSimulationQuery(Player& targetPlayer, Vector3 targetPosition,
                                                const FootballerAnimationQueryResult& kick, PassType passType) const;
  std::shared_ptr<ReceiverKickOption> AttachShot(Player& shooter,
                                                 const std::shared_ptr<FootballerAnimationQueryResult>& receive,
                                                 const AIShootingIdea& shot) const;

  // --- Evaluation
  struct Checks {
    float minRating;
    bool offside;
    bool interception;
    bool isForAssistant;
  };
  std::shared_ptr<PassOption> EvaluatePassingIdeas(Checks checks);
  // The pass as it is to be played, or none.
  std::shared_ptr<PassOption> EvaluatePassingIdea(const AIPassingIdea& idea, const Checks& checks);
  bool IsPassIdeaCatastrophic(const AIPassingIdea& idea);
  SkipPassReason CheckSolvedPass(const AIPassingIdea& idea, const PassOption& option) const;
  bool IsMateOffside(const AIPassingIdea& idea, const PassOption& refined) const;
  bool TooCloseToOpponentWhenPassing(const PassOption& option) const;
  bool WillGoThroughPlayer(const PassEvaluation& evaluation, const PassOption& option) const;
  bool CanPassBeIntercepted(const PassEvaluation& evaluation, const PassOption& option) const;
  bool IsRunBehindTheLine(const Player& mate, const PassOption& option) const;
  std::shared_ptr<PassOption> MakePassOptionIntercepted(const PassEvaluation& evaluation,
                                                        std::shared_ptr<PassOption> option);

  // --- Rating
  struct RatedPass {
    PlayerId mate;
    Vector3 origin, target;
    float kickTime, receiveTime;
    bool isHigh, isCross;
    BehaviourType receiveType = BehaviourType::Unknown;
  };
  PassEvaluation EvaluatePassRating(const RatedPass& pass);

  football::PassSolverAPI& PassSolver() const;

  football::PassContext passContext;
  std::unique_ptr<football::TacticalPlayerSituationAnalyzer> tacticalSituationAnalyzer;
};

}  // namespace football
