#include "platform/storage/Folders.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>

#include "base/Exception.h"

namespace platform {
namespace {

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

Path FindShippedFolder() {
  const Path program = std::filesystem::read_symlink("/proc/self/exe");
  for (Path folder = program; folder.has_relative_path();) {
    folder = folder.parent_path();
    if (std::filesystem::is_directory(folder / "shipped")) return folder / "shipped";
  }
  throw base::IOException("No folder \"shipped\" with the game's files near " + program.string());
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

FolderPaths FolderPaths::OfUser(const Path& applicationData, const std::string& name) {
  return Make(applicationData, FromEnvironment("XDG_DATA_HOME", ".local/share") / name,
              FromEnvironment("XDG_CACHE_HOME", ".cache") / name);
}

FolderPaths FolderPaths::Under(const Path& applicationData, const Path& userData) {
  return Make(applicationData, userData / "data", userData / "cache");
}

const Path& ShippedFolder() {
  static const Path folder = FindShippedFolder();
  return folder;
}

void MakeFolders(const FolderPaths& folders) {
  MakeFolder(folders.persistentData);
  MakeFolder(folders.temporaryCache);
}

}  // namespace platform
