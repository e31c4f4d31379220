/*
 * Finds an intent command's controller and player through the context on each call, so the command
 * itself stores neither.
 */
#include "match/intents/IntentCommand.h"

#include "base/Checked.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/VeskPlayerController.h"

namespace match {

VeskPlayerController& IntentCommand::PlayerController() const { return base::Deref(context.GetController(playerId)); }

football::Player& IntentCommand::Player() const { return PlayerController().Player(); }

}  // namespace match
