#include "core/QvTime.h"

#include "base/Checked.h"
#include "core/NeverDestroyed.h"
#include "platform/frame/Clock.h"

namespace core {
namespace {

constinit base::DateTime appStartTime;
constinit NeverDestroyed<std::shared_ptr<ITimeProvider>> provider;

}  // namespace

void SimpleTimeProvider::Init() { appStartTime = platform::UtcNow(); }
base::DateTime SimpleTimeProvider::AppStartTime() { return appStartTime; }
base::DateTime SimpleTimeProvider::UtcNow() const { return platform::UtcNow(); }

void QvTime::Init(std::shared_ptr<ITimeProvider> timeProvider) { provider.value = std::move(timeProvider); }
const std::shared_ptr<ITimeProvider>& QvTime::TimeProvider() { return provider.value; }

base::DateTime QvTime::UtcNow() { return base::Deref(provider.value).UtcNow(); }
base::TimeSpan QvTime::TimeSinceStartup() { return base::Deref(provider.value).TimeSinceStartup(); }

}  // namespace core
