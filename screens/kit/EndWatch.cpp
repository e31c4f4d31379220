#include "screens/kit/EndWatch.h"

#include <algorithm>
#include <iterator>

#include "core/AppEvents.h"
#include "platform/frame/Clock.h"

namespace screens {
namespace {

constexpr double PausesInSeconds[] = {2, 5, 10, 30, 60};  // between questions for the same end

}  // namespace

void EndWatch::OnPassed(base::DateTime end, const base::Callback<void()>& ask) {
  const base::TimeSpan now = platform::RealTime();
  if (end != std::exchange(passedEnd, end)) {
    requests = 0;
    nextRequestTime = now;
  }
  if (now < nextRequestTime) return;
  const int pause = std::min(requests++, int(std::size(PausesInSeconds)) - 1);
  nextRequestTime = now + base::TimeSpan::FromSeconds(PausesInSeconds[pause]);
  core::AppEvents::InvokeOnNextUpdate(ask);
}

}  // namespace screens
