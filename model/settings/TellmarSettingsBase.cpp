#include "model/settings/TellmarSettingsBase.h"

#include "platform/storage/AssetBundle.h"

namespace model {

std::string detail::LoadFromSettingsBundle(const std::string& typeName) {
  const auto& bundle = TellmarSettingsFetcher::Instance().SettingsBundle();
  if (!bundle) throw base::InvalidOperationException("The settings bundle isn't there yet; asked for " + typeName);
  return bundle->LoadText(typeName + ".asset");
}

}  // namespace model
