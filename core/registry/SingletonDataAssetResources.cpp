/*
 * Reads the text of a settings asset from the game's resources by type name.
 */
#include "core/registry/SingletonDataAssetResources.h"

#include "platform/Services.h"

namespace core {

std::string detail::LoadDataAsset(const std::string& typeName) {
  return platform::Resources().LoadText("DataAssetSingletons/" + typeName);
}

}  // namespace core
