#pragma once

#include "core/BaseLogger.h"

namespace core {

// Writes to the console.
class HostraQvLoggerImpl : public BaseLogger {
 protected:
  void DoLog(LogLevel level, const std::string& line) override;
  void DoLogException(LogLevel level, const base::Exception& exception) override;
};

}  // namespace core
