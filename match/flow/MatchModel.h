#pragma once

#include "base/Routine.h"
#include "match/data/MatchData.h"
#include "model/state/GameModel.h"

namespace model {
class PlayerDataWrapper;
}

namespace match {

// What a match has brought whose rewards the user hasn't claimed yet, as the connection or the game ended before. The
// screens show it.
struct LateReward {
  std::shared_ptr<MatchData> match;
  bool isAwaited = false;  // he wants to play on now, and can't before
};

// The match that is being prepared or played.
//
//   MatchModel::Instance().OnMatchDataReady += {this, &MatchVsPopup::OpenMatch};
//   MatchModel::Instance().StartMatch({.matchType = MatchType::League, .matchId = id, .isUserHome = true});
//
// Then whoever plays it asks for one highlight after the other:
//
//   while (auto highlight = model.StartNextHighlight()) { ... model.FinishCurrentHighlight(highlight); }
//
// Finishing the last one adds penalties where the competition needs a winner, and else ends the match and reports its
// result, once. Matches that no server knows of have a model of their own, made of their data.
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
  bool IsMatchInProgress() const { return isMatchInProgress; }     // from the server's plan to its rewards
  bool IsLookingForMatch() const { return isLookingForMatch; }
  bool IsUnplayed() const { return isUnplayed; }  // until its first chance it can be called off

  // Links the events of the popup that asks for a ready squad; empty while none is under way.
  static const std::string& SquadNotReadyTrackingId();
  static void SetSquadNotReadyTrackingId(std::string id);

  // --- Beginning a match
  void StartMatch(const MatchRequest& request);  // practice and the like begin without a server: nothing happens
  void CancelStart();  // whatever the server answers, or has answered, doesn't count, and the match can begin anew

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
  void FinishAllHighlightsAndMatch();  // the server isn't told
  // Reports the result. The callback comes when the rewards are there; without an answer the result is reported again
  // as soon as the user is logged in, even if the game has ended meanwhile.
  void EndMatch(base::Callback<void()> callback = {});
  // While the game waits for the connection, it may end with the score so far; chance decides the penalties that this
  // would need. As soon as the match goes on, the user has to play it to its end.
  void KeepScore();
  void ForgetScore();

  // False where no result of the user waits for the server. Otherwise the callback comes when it has taken the next.
  bool AwaitResults(base::Callback<void()> callback);
  bool IsResultOnItsWay() const;  // to the server, or from the device since the login
  // Whether he has to see first what his last match has brought. It opens as soon as the server has told.
  bool ShowUnclaimed();

  // --- For developers: ends without a game.
  void SetFakeGoalsIfFastMatchFlow();
  void FakeWin();
  void FakeLose();
  void FakeDraw();
  void FakeDrawWithPenalties();                                    // they are still to be shot
  static base::Routine StartAndFinishMatch(MatchRequest request);  // with the score that it begins with
  static void SendDebugGoalAction(Communication::ActionTag tag, int32_t count);

  void InitializeWithLoginResponse(const LoginResponse&) override { mayHaveKept = mayHaveUnplayed = true; }
  void OnTick() override;
  void Clear() override;

 private:
  template <class Definition>
  void SendStart(const Definition& definition, const typename Definition::RequestType& request, MatchPlan plan = {});
  template <class Response>
  void TakePlan(const Response& response, MatchPlan& plan);
  template <class Definition>
  void SendFinish(const Definition& definition, const std::shared_ptr<MatchData>& match,
                  void (*updateCompetition)(const typename Definition::ResponseType& response, const MatchData& match));
  template <class Response>
  void HandleRewards(const Response& response, MatchData& match);
  // A finished match until the server has taken its result.
  struct Report {
    std::shared_ptr<MatchData> match;
    bool isSent = false;
    bool hasFailed = false;       // it is sent again, but nothing waits for it any more
    bool wasInterrupted = false;  // its goals may not have reached the server
    std::vector<base::Callback<void()>> whenTaken;
  };
  void TakeKept();
  void BeginToPlay();
  void CallOffUnplayed();
  Report* FindReport(const std::shared_ptr<MatchData>& match);
  Report* FindReportOfUser();  // the next one of whoever is logged in
  void Send(Report& report);
  void InitializeWithResponse(const MatchPlan& plan);
  std::shared_ptr<Highlight> Start(std::shared_ptr<Highlight> highlight, float aiLevelChangeFactor);
  void UpdateAiDifficulty(Highlight& highlight, float aiLevelChangeFactor, int32_t previousOpponentTeamAiLevel,
                          int32_t previousUserTeamAiLevel, bool shouldSkipUpdate);
  void AddPenaltyHighlights(bool isTieBreaker);
  void SetScore(int32_t userGoals, int32_t opponentGoals, int32_t userPenalties = 0, int32_t opponentPenalties = 0);
  void EndFake(int32_t userPenalties, int32_t opponentPenalties);

  std::shared_ptr<MatchData> data;
  std::shared_ptr<const Communication::UserSquadInfo> opponent;  // as the server has named him
  bool mayHaveKept = false;      // since the login nobody has looked for a result of an earlier run
  int32_t startNumber = 0;       // only the answer to the latest start counts
  bool mayHaveUnplayed = false;  // the server may count one as begun that nobody will play
  bool isUnplayed = false;
  bool isLookingForMatch = false;
  bool isMatchInProgress = false;
  std::vector<Report> reports;          // of all users of this device, the oldest first
  std::shared_ptr<MatchData> reported;  // the last match that the server has rewarded
  int32_t previousGoalDifference = 0;
};

}  // namespace match
