/*
 * Holds the one EventBus, which the first call of I() creates.
 */
#include "match/events/EventBus.h"

#include "core/registry/GenericSingleton.h"

namespace match {
namespace {

std::unique_ptr<EventBus> instance;

}  // namespace

EventBus& EventBus::I() {
  if (!instance) {
    instance = std::make_unique<EventBus>();
    // Each new instance registers its reset, after which the next I() builds an empty bus and
    // registers again.
    core::Singletons::Add(&EventBus::ResetState);
  }
  return *instance;
}

void EventBus::ResetState() { instance = nullptr; }

}  // namespace match
