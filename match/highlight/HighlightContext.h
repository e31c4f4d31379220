#pragma once

#include "match/highlight/HighlightContextBase.h"

namespace match {

class HighlightRecorder;
class ReplayPlayer;
struct Highlight;
struct HighlightAction;
struct MatchData;
struct ReplayData;

// A highlight of a real match. It also ends when its time is up, unless a shot is under way. Time passes while the user
// thinks, too.
class HighlightContext final : public HighlightContextBase {
 public:
  HighlightContext(std::shared_ptr<match::Highlight> highlight, std::shared_ptr<match::MatchData> matchData);
  ~HighlightContext() override;

  match::Highlight& Highlight() const { return *highlight; }
  match::MatchData& MatchData() const { return *matchData; }
  float HighlightTimePassed() const { return highlightTimePassed; }
  int32_t TimeOutTick() const { return timeOutTick; }  // of the engine, when time was up; 0 if it wasn't

  // Plays a record of this highlight again. Other input must not come then.
  void Replay(std::shared_ptr<const ReplayData> replay);

  bool IsHomeAttacking() const override;
  bool IsUserAttacking() const override;
  bool IsWaiting(PlayerId player) const override;
  const ScenarioAIControlsWrapper* AiControls() const override;
  bool IsFinished() const override;
  PlayerId ScorerId() const override { return scorer; }
  void Initialize() override;
  void Tick(float deltaSeconds) override;
  void BeforeEngineTick() override;
  void AfterEngineTick() override;
  void EndHighlight(HighlightOutcome outcome, float delay) override;
  void AddAction(const HighlightAction& action);  // to those of the highlight, and tells MatchEvents

 private:
  void RunOutOfTime();
  bool IsBallOnItsWayIn() const;
  PlayerId LastAttackerWithBall() const;
  void ReactToGoal();
  std::unique_ptr<MatchRunnerBase> CreateMatchRunner() override;
  std::vector<std::shared_ptr<IntentCommand>> GetInitialIntentCommands() override;

  const std::shared_ptr<match::Highlight> highlight;
  const std::shared_ptr<match::MatchData> matchData;
  std::unique_ptr<HighlightRecorder> recorder;
  PlayerId scorer;
  float goalTime = 0;  // of the match; 0 before there is one
  float endTime = 0;   // of the match, at which the outcome is final; 0 while there is none
  float highlightTimePassed = 0;
  int32_t timeOutTick = 0;
  std::unique_ptr<ReplayPlayer> replayPlayer;  // or none
};

}  // namespace match
