#pragma once

#include <map>
#include <mutex>
#include <string>

#include "base/Exception.h"
#include "platform/storage/File.h"

namespace platform {

// Writes down errors that the game survived, with what was known about its state. From any thread.
class CrashReporter {
 public:
  explicit CrashReporter(Path file);

  void SetUserId(std::string id);
  void SetKey(const std::string& name, std::string value);

  // Written like the keys. Kept apart because the game tells its state to two reporters.
  void SetUserMetadata(const std::string& name, std::string value);

  void Record(const std::string& message, const std::string& stackTrace);

 private:
  const Path file;
  std::mutex lock;
  std::string userId;
  std::map<std::string, std::string> keys;
  std::map<std::string, std::string> metadata;
};

CrashReporter& CrashReports();  // of the running game

}  // namespace platform
