#pragma once

#include "base/Callback.h"

namespace core {

// Runs a job on a thread of its own, for which nobody waits: as soon as the system has one. Its failure is reported.
void SafeFireAndForget(base::Callback<void()> job);

}  // namespace core
