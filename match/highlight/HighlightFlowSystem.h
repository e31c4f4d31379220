#pragma once

#include <memory>
#include <vector>

#include "match/intents/IntentCommand.h"

namespace match {

// Which intent command each player has, and which follows it.
class HighlightFlowSystem {
 public:
  using Command = std::shared_ptr<IntentCommand>;

  // Players without a command of their own get their defaults, and who has the ball runs on with it.
  HighlightFlowSystem(HighlightContextBase& context, const std::vector<Command>& initialIntentCommands);

  static Command GetDefaultIntentCommand(HighlightContextBase& context, PlayerId player);

  void SetIntentCommand(Command command);  // for the player whom it names
  const Command& GetIntentCommand(PlayerId player) const { return intentCommands[player]; }

  // The first one of that class or of one derived from it, or none.
  template <class Wanted>
  Wanted* GetIntentCommand() const {
    for (const Command& command : intentCommands)
      if (auto* found = dynamic_cast<Wanted*>(command.get())) return found;
    return nullptr;
  }
  template <class... Wanted>
  bool Exists() const {
    return (GetIntentCommand<Wanted>() || ...);
  }

  void OnBeforeAIUpdate();
  void OnAfterTickUpdate(float deltaTime);

 private:
  void Replace(const Command& finished);
  void PickUpBall();

  HighlightContextBase& context;
  football::PerPlayer<Command> intentCommands;
};

}  // namespace match
