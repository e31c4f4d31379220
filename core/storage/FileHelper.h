#pragma once

#include <string>
#include <vector>

namespace core {

class PathHelper {
 public:
  // A new empty file with a name of its own, in a folder that is made where it is missing.
  static std::string GetTempFileName(const std::string& folder);

  // With slashes; the whole path where it doesn't lie in the current directory.
  static std::string GetPathRelativeToProject(const std::string& path);
};

// Paths are texts here. Slashes and backslashes both separate; slashes are written.
class FileHelper {
 public:
  // What doesn't exist is a folder when its name has no extension or ends with a separator.
  static bool IsDirectory(const std::string& path);
  static void MakeSurePathExists(const std::string& path);  // the folder itself, or the one that a file lies in
  static bool IsEmpty(const std::string& folder);
  static void DeleteFolderIfEmpty(const std::string& folder);
  static std::string ExeDirectory();  // of the running program

  // From the parent, which is the current directory where none is given, to the child.
  static std::string AbsoluteToRelative(const std::string& child);
  static std::string AbsoluteToRelative(const std::string& child, const std::string& parent);

  static std::string EndWithPathSeparator(const std::string& path);
  static std::string StripTrailingPathSeparator(const std::string& path);
  static std::string AllSeparatorsToSlash(const std::string& path);

  // With all folders in it, over files that exist. Files with one of the endings stay behind.
  static void CopyDirectory(const std::string& source, const std::string& destination,
                            const std::vector<std::string>& extensionsToIgnore = {});
  static bool EndsWith(const std::string& filePath, const std::vector<std::string>& extensionsToIgnore);
};

}  // namespace core
