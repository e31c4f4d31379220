#pragma once

#include <memory>
#include <vector>

#include "football/match/DiagnosticSystem.h"
#include "match/highlight/HighlightFlowSystem.h"

namespace match {

class HighlightMonitor;
class InterceptSystem;
class PassingSystem;
class TackleSystem;
struct UserInputData;

// The game's hand in the match of a highlight: it turns input into intent commands and sees that they are played.
class IntentSystem final : public football::IGameSystem {
 public:
  explicit IntentSystem(HighlightContextBase& context);
  ~IntentSystem() override;

  void Initialize(const std::vector<std::shared_ptr<IntentCommand>>& initialIntentCommands);  // there is a match

  const std::shared_ptr<IntentCommand>& GetIntentCommand(PlayerId player) const {
    return flowSystem->GetIntentCommand(player);
  }
  template <class Command>
  Command* GetIntentCommand() const {
    return flowSystem->GetIntentCommand<Command>();
  }
  template <class... Commands>
  bool Exists() const {
    return flowSystem->Exists<Commands...>();
  }

  // Lets time go on, unless nothing came of the input: a pass that nobody can get, or a dive that waits for its shot.
  void ReactToUserInput(const UserInputData& input);

  void OnBeforeAIUpdate() override;
  void OnAfterTickUpdate() override;

 private:
  using Command = std::shared_ptr<IntentCommand>;

  Command React(PlayerId player, const struct IInputData* input);
  Command ReactToPass(PlayerId player, const struct PassInputData& input);
  void SwitchCollisions();

  HighlightContextBase& context;
  std::unique_ptr<HighlightFlowSystem> flowSystem;
  std::unique_ptr<HighlightMonitor> monitor;
  std::unique_ptr<InterceptSystem> interceptSystem;
  std::unique_ptr<TackleSystem> tackleSystem;
  std::unique_ptr<PassingSystem> passSystem;
};

}  // namespace match
