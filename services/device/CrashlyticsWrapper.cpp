/*
 * Writes named values to the crash reporter, as a key alone or as a key together with user
 * metadata. Both ways pass through SetCustomKey, so both get its check for an empty key.
 */
#include "services/device/CrashlyticsWrapper.h"

#include "core/QvLog.h"
#include "platform/device/CrashReporter.h"

namespace services {

void CrashlyticsWrapper::SetCustomKey(const std::string& key, const std::string& value) {
  if (key.empty()) core::QvLog::FatalError("Key can not be null!");
  platform::CrashReports().SetKey(key, value);
}

void CrashlyticsWrapper::SetCustomKeyAndMetadata(const std::string& key, const std::string& value) {
  SetCustomKey(key, value);
  platform::CrashReports().SetUserMetadata(key, value);
}

}  // namespace services
