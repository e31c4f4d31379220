#pragma once

#include "match/feedback/Feedback.h"

namespace screens {

class MatchUiController;
class UserInputManager;

// Feedback that needs the match's display: names, cards and duels over the players. All three live as long as the match
// screen.

// For a highlight that begins. While the user may pass or run, it names those who are free before the ball, and points
// to his players beside the picture.
std::unique_ptr<match::Feedback> CreatePlayerNamesIndicator(match::HighlightContextBase& context, MatchUiController& ui,
                                                            const UserInputManager& input);
// For a highlight that begins: who has the ball, until time stands still.
std::unique_ptr<match::Feedback> CreatePlayerCardIndicator(match::HighlightContextBase& context, MatchUiController& ui);
// For a tackle that begins; none for other commands.
std::unique_ptr<match::Feedback> CreateTackleFeedback(match::HighlightContextBase& context,
                                                      const std::shared_ptr<match::IntentCommand>& command,
                                                      MatchUiController& ui);

}  // namespace screens
