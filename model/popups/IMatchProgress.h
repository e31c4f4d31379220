#pragma once

#include "core/registry/IoCContainer.h"

namespace model {

// What models need to know of the match that the user may be playing. Start-up registers it with the registry.
class IMatchProgress {
 public:
  virtual ~IMatchProgress() = default;
  virtual bool IsMatchInProgress() const = 0;
  virtual bool GoesOnWithoutUser() const = 0;  // its result counts, even if he logs out now
};

inline bool IsMatchInProgress() {
  const auto match = core::InjectionMapper::ResolveInstanceSafe<IMatchProgress>();
  return match && match->IsMatchInProgress();
}

inline bool GoesMatchOnWithoutUser() {
  const auto match = core::InjectionMapper::ResolveInstanceSafe<IMatchProgress>();
  return match && match->GoesOnWithoutUser();
}

}  // namespace model
