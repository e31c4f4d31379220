/*
 * Keeps the single MatchEvents object, built on first use and replaced whole by each Initialize().
 */
#include "match/data/MatchEvents.h"

#include "core/registry/GenericSingleton.h"

namespace match {
namespace {

std::unique_ptr<MatchEvents> current;

}  // namespace

MatchEvents& MatchEvents::I() {
  if (!current) Initialize();
  return *current;
}

void MatchEvents::Initialize() {
  // Only the step from empty to filled registers the reset; replacing a live object adds none.
  if (!current) core::Singletons::Add([] { current = nullptr; });
  current = std::make_unique<MatchEvents>();
}

}  // namespace match
