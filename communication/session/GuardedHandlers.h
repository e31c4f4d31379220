#pragma once

#include <algorithm>
#include <vector>

#include "base/CallStack.h"
#include "base/Callback.h"
#include "core/QvLog.h"
#include "platform/StackReader.h"

namespace communication {

// Calls a handler; what it throws is reported together with the place that gave it.
template <class... Args>
void CallGuarded(const base::Callback<void(Args...)>& handler, const base::CallStack& giver, const char* failure,
                 std::type_identity_t<Args>... args) {
  try {
    handler(args...);
  } catch (...) {
    const base::Exception error = base::Exception::Current();
    platform::ReportWithStack(
        [failure, error, giver] { core::QvLog::FatalError(failure, error, "Session", giver.Text()); }, error.Message());
  }
}

// Subscribers, each with the place of its subscription. A call reaches those that are there at its start and have not
// left since.
template <class... Args>
class GuardedHandlers {
 public:
  using Handler = base::Callback<void(Args...)>;

  void Add(Handler handler) {
    if (handler && !Contains(handler)) entries.push_back({std::move(handler), base::CallStack::Capture(1, 3)});
  }
  void Remove(const Handler& handler) {
    std::erase_if(entries, [&](const Entry& entry) { return entry.handler == handler; });
  }
  bool IsEmpty() const { return entries.empty(); }

  void Call(const char* failure, std::type_identity_t<Args>... args) const {
    const std::vector<Entry> present = entries;
    for (const Entry& entry : present)
      if (Contains(entry.handler)) CallGuarded(entry.handler, entry.subscriber, failure, args...);
  }

 private:
  struct Entry {
    Handler handler;
    base::CallStack subscriber;
  };

  bool Contains(const Handler& handler) const {
    return std::any_of(entries.begin(), entries.end(), [&](const Entry& entry) { return entry.handler == handler; });
  }

  std::vector<Entry> entries;
};

}  // namespace communication
