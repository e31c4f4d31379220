#pragma once

#include <memory>
#include <typeindex>

#include "core/QvDelegate.h"
#include "football/match/FootballEvents.h"

namespace match {

class IntentCommand;

// What happens in the highlight that is being played:
//
//   EventBus::I().OnFreezeTimeStart += {this, &Arrow::Show};
//
// It outlives highlights, so whoever subscribes also unsubscribes.
class EventBus {
 public:
  static EventBus& I();
  static void ResetState();  // nobody listens any more

  core::QvDelegate<> OnFreezeTimeStart{"OnFreezeTimeStart"};
  // With the class of the command that lets time go on: typeid(PassIntentCommand).
  core::QvDelegate<std::type_index> OnFreezeTimeEnd{"OnFreezeTimeEnd"};
  core::QvDelegate<const std::shared_ptr<IntentCommand>&> OnCommandStarted{"OnCommandStarted"};
  core::QvDelegate<const std::shared_ptr<IntentCommand>&> OnCommandFinished{"OnCommandFinished"};
  core::QvDelegate<> OnHighlightStarted{"OnHighlightStarted"};
};

// Stands in the log of a tick in which time stops before a kick, until somebody says what becomes of it.
struct FreezeKickEvent final : football::FootballEvent {
  using FootballEvent::FootballEvent;
};

}  // namespace match
