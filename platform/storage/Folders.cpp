#include "platform/storage/Folders.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>

namespace platform {
namespace {

constexpr const char* GameFolder = "football";

Path Home() {
  if (const char* home = std::getenv("HOME"); home && *home) return home;
  if (const passwd* user = getpwuid(getuid())) return user->pw_dir;
  return std::filesystem::temp_directory_path();
}

// Paths in these variables count only when they are absolute.
Path FromEnvironment(const char* variable, const char* belowHome) {
  const char* value = std::getenv(variable);
  return value && *value == '/' ? Path(value) : Home() / belowHome;
}

FolderPaths Make(const Path& applicationData, const Path& persistentData, const Path& temporaryCache) {
  return {
      .applicationData = applicationData,
      .resources = applicationData / "Resources",
      .streamingAssets = applicationData / "StreamingAssets",
      .persistentData = persistentData,
      .temporaryCache = temporaryCache,
  };
}

}  // namespace

FolderPaths FolderPaths::OfUser(const Path& applicationData) {
  return Make(applicationData, FromEnvironment("XDG_DATA_HOME", ".local/share") / GameFolder,
              FromEnvironment("XDG_CACHE_HOME", ".cache") / GameFolder);
}

FolderPaths FolderPaths::Under(const Path& applicationData, const Path& userData) {
  return Make(applicationData, userData / "data", userData / "cache");
}

void MakeFolders(const FolderPaths& folders) {
  MakeFolder(folders.persistentData);
  MakeFolder(folders.temporaryCache);
}

}  // namespace platform
