#pragma once

#include <memory>
#include <vector>

#include "base/math/Color.h"
#include "match/FootballTypes.h"

namespace match {

class HighlightContextBase;
class IntentCommand;

// Shows something of the match for a while. Its constructor shows it, and its end takes that away.
class Feedback {
 public:
  explicit Feedback(HighlightContextBase& context, std::shared_ptr<IntentCommand> command = nullptr)
      : context(context), command(std::move(command)) {}
  virtual ~Feedback() = default;
  Feedback(const Feedback&) = delete;
  Feedback& operator=(const Feedback&) = delete;

  HighlightContextBase& Context() const { return context; }
  const IntentCommand* Command() const { return command.get(); }  // that it belongs to, or none
  bool IsFinished() const { return isFinished; }

  virtual void Tick(float /*deltaSeconds*/) {}  // in real time
  virtual void OnCommandFinished() {}

 protected:
  void Finish() { isFinished = true; }

 private:
  HighlightContextBase& context;
  const std::shared_ptr<IntentCommand> command;
  bool isFinished = false;
};

using Feedbacks = std::vector<std::unique_ptr<Feedback>>;

// Writes a word over the match.
class IMatchToast {
 public:
  virtual ~IMatchToast() = default;
  // Around a point of the screen, in pixels from its top left.
  virtual void ShowMessage(const std::string& text, base::Color color, Vector2 position) = 0;
};

// Add to the feedbacks what belongs to a command that begins, and to one that is over. The user's own passes and shots
// are also put into words.
void ShowFeedbackOnCommandStart(HighlightContextBase& context, const std::shared_ptr<IntentCommand>& command,
                                IMatchToast& toast, Feedbacks& feedbacks);
void ShowFeedbackOnCommandFinished(HighlightContextBase& context, const IntentCommand& command, Feedbacks& feedbacks);
// For a highlight that begins: who has the ball.
std::unique_ptr<Feedback> CreateMovementArrowIndicator(HighlightContextBase& context);
// For an opponent who will shoot in so many seconds.
std::unique_ptr<Feedback> CreateShotWarning(HighlightContextBase& context, float seconds);
// For a tap, until the pass begins.
std::unique_ptr<Feedback> CreateImmediatePassMarker(HighlightContextBase& context, Vector3 position);

}  // namespace match
