/*
 * Listens to the actions of a running match and turns each of the user's goals from open play into
 * a report for the quests. From the goal it looks back through the highlight's actions for the
 * assisting pass and the scorer's last kick. What the quests hand back is added to the shared
 * match data.
 */
#include "match/flow/MatchQuestsReporter.h"

#include "model/quests/QuestsModel.h"

namespace match {

using enum HighlightActionType;

namespace {

// Searches from the end. The result points into the given list, so it is valid only as long as
// that list lives unchanged.
const HighlightAction* Newest(const HighlightActions& actions, auto isWanted) {
  const auto found = std::find_if(actions.rbegin(), actions.rend(), isWanted);
  return found == actions.rend() ? nullptr : &*found;
}

bool IsPassStart(const HighlightAction& action) {
  return action.highlightActionType == ThroughPassStarted || action.highlightActionType == PassStarted;
}

// The pass after which the player had the ball. His own, which may have gone in or come back to him, is none.
const HighlightAction* GetInitiatedPassAction(const HighlightActions& actions, PlayerId player) {
  // The completed pass only proves that the ball reached him; the answer is the newest pass start
  // by somebody else. With a start by 7, a pass to 9 and a goal by 9, that is the start by 7.
  const auto reached = [&](const auto& a) { return a.highlightActionType == Pass && a.playerWithBall == player; };
  if (!Newest(actions, reached)) return nullptr;
  return Newest(actions, [&](const auto& a) { return IsPassStart(a) && a.playerWithBall != player; });
}

}  // namespace

MatchQuestsReporter::MatchQuestsReporter(std::shared_ptr<MatchData> matchData) : matchData(std::move(matchData)) {
  MatchEvents::I().OnHighlightActionAdded += {this, &MatchQuestsReporter::OnHighlightActionAdded};
}

MatchQuestsReporter::~MatchQuestsReporter() {
  MatchEvents::I().OnHighlightActionAdded -= {this, &MatchQuestsReporter::OnHighlightActionAdded};
}

void MatchQuestsReporter::OnHighlightActionAdded(const HighlightActionAdded& added) {
  const HighlightAction& goal = added.highlightAction;
  const Highlight& highlight = *added.activeHighlight;
  if (goal.highlightActionType != Goal || highlight.isPenalty || goal.isHomeTeamAction != matchData->isUserHome) return;

  const auto& actions = highlight.highlightActions;
  const HighlightAction* pass = GetInitiatedPassAction(actions, goal.playerWithBall);
  // Pass starts count as well as shots, since a pass of the scorer may itself have gone in.
  const HighlightAction* kick = Newest(actions, [&](const auto& a) {
    return (a.highlightActionType == Shot || IsPassStart(a)) && a.playerWithBall == goal.playerWithBall;
  });
  const auto told = model::QuestsModel::Instance().SendUsersGoalAction(
      {.shootingPlayer = goal.playerWithBall,
       .assistingPlayer = pass ? pass->playerWithBall : football::InvalidPlayerId,
       .assistingPosition = pass ? pass->position : Vector3(),
       .shootingPosition = (kick ? kick : &goal)->position,  // or he has run in with the ball
       .ballPosition = goal.position,
       .matchType = matchData->type,
       .minute = highlight.minute});
  // Without a result from the quests nothing is noted.
  if (told) matchData->goalsForQuests.push_back(*told);
}

}  // namespace match
