#pragma once

#include <memory>

#include "base/DateTime.h"

namespace core {

class ITimeProvider {
 public:
  virtual ~ITimeProvider() = default;
  virtual base::TimeSpan TimeSinceStartup() const = 0;
  virtual base::DateTime UtcNow() const = 0;  // from any thread
};

// The device's clock.
class SimpleTimeProvider : public ITimeProvider {
 public:
  static void Init();  // stamps the start of the application
  static base::DateTime AppStartTime();

  base::TimeSpan TimeSinceStartup() const override { return UtcNow() - AppStartTime(); }
  base::DateTime UtcNow() const override;
};

// What time it is for the game. From any thread, once start-up has installed the provider.
class QvTime {
 public:
  static void Init(std::shared_ptr<ITimeProvider> timeProvider);
  static const std::shared_ptr<ITimeProvider>& TimeProvider();

  static base::DateTime UtcNow();
  static base::TimeSpan TimeSinceStartup();
};

}  // namespace core
