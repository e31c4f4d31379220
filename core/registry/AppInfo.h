/*
 * Holds the identity of a build as strings and describes them by name, so that code working on
 * described types can reach them.
 */
#pragma once

#include <string>

#include "core/registry/SingletonDataAssetResources.h"

namespace core {

// Which build this is. The build writes it.
struct AppInfo : SingletonDataAssetResources<AppInfo> {
  std::string bundleIdentifier;
  std::string bundleVersion;
  std::string versionCode;  // a whole number
  std::string branchName;
  std::string commitHash;
  std::string buildConfigurationName;
  std::string buildUniqueId;

  // "LinuxPlayer-com.game-1.2-2278"
  std::string BuildVersion() const {
    // Joins the parts without checking them. An empty part leaves its hyphens, so with all three
    // empty the result is "LinuxPlayer---".
    return "LinuxPlayer-" + bundleIdentifier + "-" + bundleVersion + "-" + versionCode;
  }
};

// The last three names begin with a capital, unlike their members; ReflectionHelper compares names
// exactly.
inline void Describe(base::Description<AppInfo>& type) {
  type.Name("AppInfo")
      .Field<&AppInfo::bundleIdentifier>("bundleIdentifier")
      .Field<&AppInfo::bundleVersion>("bundleVersion")
      .Field<&AppInfo::versionCode>("versionCode")
      .Field<&AppInfo::branchName>("branchName")
      .Field<&AppInfo::commitHash>("CommitHash")
      .Field<&AppInfo::buildConfigurationName>("BuildConfigurationName")
      .Field<&AppInfo::buildUniqueId>("BuildUniqueId");
}

}  // namespace core
