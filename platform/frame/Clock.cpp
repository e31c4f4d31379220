#include "platform/frame/Clock.h"

#include <atomic>
#include <chrono>

#include "base/Exception.h"

namespace platform {
namespace {

using Ticks = std::chrono::duration<int64_t, std::ratio<1, base::TicksPerSecond>>;

const auto ProgramStart = std::chrono::steady_clock::now();

std::atomic<FakeClock*> fake = nullptr;
std::atomic<int64_t> fakeRealTime = 0;
std::atomic<int64_t> fakeUtcNow = 0;

base::DateTime DeviceUtcNow() {
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return base::DateTime::FromUnixMilliseconds(0) + base::TimeSpan{std::chrono::floor<Ticks>(sinceEpoch).count()};
}

}  // namespace

base::DateTime UtcNow() {
  if (fake) return {fakeUtcNow, base::DateTimeKind::Utc};
  return DeviceUtcNow();
}

base::TimeSpan RealTime() {
  if (fake) return {fakeRealTime};
  return {std::chrono::floor<Ticks>(std::chrono::steady_clock::now() - ProgramStart).count()};
}

FakeClock::FakeClock() : FakeClock(DeviceUtcNow()) {}

FakeClock::FakeClock(base::DateTime utcNow) {
  if (fake) throw base::InvalidOperationException("There is a fake clock already");
  fakeRealTime = 0;
  fakeUtcNow = utcNow.ticks;
  fake = this;
}

FakeClock::~FakeClock() { fake = nullptr; }

FakeClock* FakeClock::Current() { return fake; }

void FakeClock::Advance(base::TimeSpan time) {
  fakeRealTime += time.ticks;
  fakeUtcNow += time.ticks;
}

void FakeClock::SetUtcNow(base::DateTime utcNow) { fakeUtcNow = utcNow.ticks; }

}  // namespace platform
