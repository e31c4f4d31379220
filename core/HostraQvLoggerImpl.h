#pragma once

#include "core/BaseLogger.h"
#include "platform/storage/File.h"

namespace core {

// Writes to the console.
class HostraQvLoggerImpl : public BaseLogger {
 public:
  // The switches of this device, once its services are there: those in the override file that developers' commands
  // write, else those that the game ships with. Without either everything is written, as it is when they can't be read.
  void LoadDeviceSettings();
  static platform::Path SettingsOverrideFilePath();

 protected:
  void DoLog(LogLevel level, const std::string& line) override;
  void DoLogException(LogLevel level, const base::Exception& exception) override;
};

}  // namespace core
