#pragma once

#include "core/registry/IoCContainer.h"

namespace model {

// What popups need to know of the match that the user may be playing. The match registers itself with the registry.
class IMatchProgress {
 public:
  virtual ~IMatchProgress() = default;
  virtual bool IsMatchInProgress() const = 0;
};

inline bool IsMatchInProgress() {
  const auto match = core::InjectionMapper::ResolveInstanceSafe<IMatchProgress>();
  return match && match->IsMatchInProgress();
}

}  // namespace model
