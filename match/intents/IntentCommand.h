#pragma once

#include <memory>
#include <string_view>

#include "football/match/BallContacts.h"
#include "football/match/PlayerCommand.h"
#include "match/FootballTypes.h"

namespace football {
class Player;
}

namespace match {

class HighlightContextBase;
class VeskPlayerController;

// What one player of a highlight is meant to do at present: by the user's input, or by default. Each of the 22 has one
// at any time. It lives through these steps:
//
//   1. it is made and set, and its player's controller gets it before the next tick's AI update: OnCommandSet;
//   2. in each tick it is asked for the player's commands, then told of the touches of the ball that he makes;
//   3. after each tick it ticks; when it sets IsFinished there, the next command takes its place.
//
// Controllers, feedback and the flow graph share it, so it is held by shared_ptr and compared by identity. The context
// outlives it.
class IntentCommand {
 public:
  IntentCommand(HighlightContextBase& context, match::PlayerId playerId) : context(context), playerId(playerId) {}
  virtual ~IntentCommand() = default;
  IntentCommand(const IntentCommand&) = delete;
  IntentCommand& operator=(const IntentCommand&) = delete;

  virtual std::string_view ClassName() const = 0;

  // What follows when this has finished; none for the player's default. It may belong to another player.
  virtual std::shared_ptr<IntentCommand> CreateNextIntentCommand() = 0;
  virtual void Tick(float /*deltaTime*/) {}
  virtual void OnCommandSet() {}
  // Where it adds nothing, the player does on as he did.
  virtual void RequestCommands(football::PlayerCommandQueue& /*commandQueue*/) {}
  virtual void OnWillKick() {}
  virtual void OnKickAboutToHappen() {}
  virtual void OnPreBallContact(football::BallContactDescriptor& /*descriptor*/) {}  // it may change what comes of it

  HighlightContextBase& Context() const { return context; }
  match::PlayerId PlayerId() const { return playerId; }
  bool IsFinished() const { return isFinished; }

  VeskPlayerController& PlayerController() const;
  football::Player& Player() const;

 protected:
  void SetFinished(bool value = true) { isFinished = value; }

 private:
  HighlightContextBase& context;
  const match::PlayerId playerId;
  bool isFinished = false;
};

}  // namespace match
