#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "model/state/GameModel.h"

namespace model {
class PlayerDataWrapper;
}

namespace match {

// The match that is being prepared or played.
//
//   MatchModel::Instance().OnMatchDataReady += {this, &MatchVsPopup::OpenMatch};
//   MatchModel::Instance().StartMatch({.matchType = MatchType::League, .matchId = id, .isUserHome = true});
//
// Then whoever plays it asks for one highlight after the other:
//
//   while (auto highlight = model.StartNextHighlight()) { ... model.FinishCurrentHighlight(highlight); }
//
// Finishing the last one adds penalties where the competition needs a winner, and else ends the match. MatchStage.h
// shows where it can stand, MatchResults.h what happens after its final whistle. Matches that no server knows of have a
// model of their own, made of their data.
class MatchModel : public model::GameModel<MatchModel> {
 public:
  // What the server is asked for. Matches in the stadium and lessons need only their type and level.
  struct MatchRequest {
    MatchType matchType = MatchType::Stadium;
    std::string matchId = {};
    int32_t matchLevel = 0;  // the stadium, or the division of a competition
    bool isUserHome = true;
    std::shared_ptr<const model::MatchWrapper> previousMatch = {};  // the first leg
    bool isFinalRound = false;
    bool isKnockoutMatch = false;
    bool forceStart = false;  // of a champions league match before its time
  };

  // What the server answers, whatever the kind of match.
  struct MatchPlan {
    std::shared_ptr<Communication::UserSquadInfo> opponent;
    MatchOutcome expectedOutcome = MatchOutcome::HomeWin;
    std::shared_ptr<Communication::MatchResult> expectedResult;  // the user's goals are the home ones
    std::shared_ptr<Communication::MatchScenarios> scenarios;
    int32_t averageAiDifficulty = 0;
    std::shared_ptr<Communication::RiggedMatchData> riggedMatchData = {};
    int64_t botUserFans = 0;
    int32_t roundIndex = 0;
    std::string stage = {};  // of the competition, for analytics
    int64_t matchIndex = 0;
  };

  static constexpr int32_t AwayKitIndex = 10;  // the colour that every opponent wears
  static constexpr int32_t MaxAiDifficultyLevel = 10;
  static constexpr int32_t PenaltyFirstRoundOfShotsCount = 3;

  core::QvDelegate<const std::shared_ptr<MatchData>&> OnMatchDataReady{"OnMatchDataReady"};
  core::QvDelegate<> OnMatchStartFailed{"OnMatchStartFailed"};  // no answer, or none that can be played

  MatchModel() = default;
  explicit MatchModel(std::shared_ptr<MatchData> data) : data(std::move(data)) {}

  const std::shared_ptr<MatchData>& Data() const { return data; }  // of the last match, too; null before the first
  bool IsLookingForMatch() const { return IsAt(MatchStage::Requested); }
  bool IsUnplayed() const { return IsLookingForMatch() || IsAt(MatchStage::Ready); }  // so it can be called off
  bool IsMatchInProgress() const;  // from the server's plan to its rewards

  bool GoesOnWithoutUser() const;  // who leaves has its rest played by chance; lessons begin anew

  // Whether the server has given the match up, as its round has waited long enough: it counts as lost.
  bool IsTooLate() const;

  // Links the events of the popup that asks for a ready squad; empty while none is under way.
  static const std::string& SquadNotReadyTrackingId();
  static void SetSquadNotReadyTrackingId(std::string id);

  // --- Beginning a match
  void StartMatch(const MatchRequest& request);  // practice and the like begin without a server: nothing happens
  void CancelStart();  // of an unplayed one: whatever the server answers, or has answered, doesn't count

  // --- Playing it
  // Null when none is left. How far opponents are made stronger or weaker, when the match leaves the server's plan,
  // grows with the factor.
  std::shared_ptr<Highlight> StartNextHighlight(float aiLevelChangeFactor = 1);
  std::shared_ptr<Highlight> StartUserNextHighlight(float aiLevelChangeFactor = 1);  // the next one in which he attacks
  void OnGoalScored(const std::shared_ptr<Highlight>& highlight, bool hasUserScored);
  void FinishCurrentHighlight(const std::shared_ptr<Highlight>& highlight);
  // Decides the opponent's highlights up to the user's next one by chance, and tells how many.
  int32_t FinishAllNeededOpponentHighlights(float aiLevelChangeFactor = 1);
  float GetOpponentGoalProbability(int32_t opponentDifficultyLevel) const;
  void ArtificialDifficultySet(int32_t level);  // in the current highlight

  // --- The lessons of the first match
  void NextTutorialPhase() { data->tutorialState = data->tutorialState.Next(); }
  void RewindHighlightsToTutorialPhase(TutorialPhase targetPhase);  // skips those before it

  // --- Ending it
  void FinishAllHighlightsAndMatch();                   // the server isn't told
  void EndMatch(base::Callback<void()> callback = {});  // which comes when the rewards are there
  // While the game waits for the connection, it may end with the score so far; chance decides the penalties that this
  // would need. As soon as the match goes on, the user has to play it to its end.
  void KeepScore();
  void ForgetScore();

  // --- For developers: ends without a game.
  void SetFakeGoalsIfFastMatchFlow();
  void FakeWin();
  void FakeLose();
  void FakeDraw();
  void FakeDrawWithPenalties();                                    // they are still to be shot
  static base::Routine StartAndFinishMatch(MatchRequest request);  // with the score that it begins with
  static void SendDebugGoalAction(Communication::ActionTag tag, int32_t count);

  void InitializeWithLoginResponse(const LoginResponse&) override;
  void Clear() override;

 private:
  template <class Definition>
  void SendStart(const Definition& definition, const typename Definition::RequestType& request, MatchPlan plan = {});
  template <class Response>
  void TakePlan(const Response& response, MatchPlan& plan);
  void FailStart();
  bool IsAt(MatchStage stage) const { return data && data->stage == stage; }
  void Begin();
  void InitializeWithResponse(const MatchPlan& plan);
  std::shared_ptr<Highlight> Start(std::shared_ptr<Highlight> highlight, float aiLevelChangeFactor);
  void UpdateAiDifficulty(Highlight& highlight, float aiLevelChangeFactor, int32_t previousOpponentTeamAiLevel,
                          int32_t previousUserTeamAiLevel, bool shouldSkipUpdate);
  void AddPenaltyHighlights(bool isTieBreaker);
  void SetScore(int32_t userGoals, int32_t opponentGoals, int32_t userPenalties = 0, int32_t opponentPenalties = 0);
  void EndFake(int32_t userPenalties, int32_t opponentPenalties);

  std::shared_ptr<MatchData> data;
  int32_t previousGoalDifference = 0;
};

}  // namespace match
