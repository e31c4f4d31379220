#include "screens/kit/FirstTime.h"

#include "model/user/UserIds.h"
#include "platform/Services.h"
#include "platform/storage/PreferenceStore.h"

namespace screens {

bool IsFirstTime(const std::string& place) {
  const std::string seen = place + std::to_string(model::MyUserId());
  if (platform::Preferences().Has(seen)) return false;
  platform::Preferences().SetInt(seen, 1);
  platform::Preferences().Save();
  return true;
}

}  // namespace screens
