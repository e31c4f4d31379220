#pragma once

#include <memory>
#include <string>

#include "base/Describe.h"
#include "core/json/JsonMapper.h"
#include "core/registry/GenericSingleton.h"

namespace core {

namespace detail {
std::string LoadDataAsset(const std::string& typeName);  // throws where there is none
}

// Settings that were authored for the game: DataAssetSingletons/NAME.json among its resources, by the described name
// of the class. What the file doesn't name keeps the value that the class gives it.
//
//   struct VisualSettings : SingletonDataAssetResources<VisualSettings> { ... };
//   VisualSettings::I().boosterPictures
//
// Read on first use, on the main thread. A missing file throws each time.
template <class T>
class SingletonDataAssetResources {
 public:
  static T& I() {
    if (!instance) {
      auto loaded = std::make_unique<T>();
      JsonMapper::ToObject(*loaded, detail::LoadDataAsset(base::TypeOf<T>().name));
      instance = std::move(loaded);
      Singletons::Add([] { instance = nullptr; });
    }
    return *instance;
  }

 private:
  inline static std::unique_ptr<T> instance;
};

}  // namespace core
