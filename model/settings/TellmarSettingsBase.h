#pragma once

#include "base/Describe.h"
#include "core/json/JsonMapper.h"
#include "model/settings/TellmarSettingsFetcher.h"

namespace model {

namespace detail {
std::string LoadFromSettingsBundle(const std::string& typeName);  // throws where there is none
}

// Tuning that the game gets with its settings bundle: the file NAME.asset in it, by the described name of the class.
// Its sources lie in assets/SettingsBundle/. What the file doesn't name keeps the value that the class gives it.
//
//   struct MetaSettings : TellmarSettingsBase<MetaSettings> { ... };
//   MetaSettings::Instance().unlockedFeaturesByDefault
//
// Throws before the login has brought the bundle.
template <class T>
class TellmarSettingsBase {
 public:
  static const T& Instance() {
    const auto& bundle = TellmarSettingsFetcher::Instance().SettingsBundle();
    if (instance && bundle && bundle == source.lock()) return *instance;
    auto loaded = std::make_shared<T>();
    core::JsonMapper::ToObject(*loaded, detail::LoadFromSettingsBundle(base::TypeOf<T>().name));
    source = bundle;
    instance = std::move(loaded);
    return *instance;
  }

 private:
  inline static std::shared_ptr<const T> instance;
  inline static std::weak_ptr<const platform::AssetBundle> source;  // a newer bundle brings new values
};

}  // namespace model
