/*
 * Answers questions about paths and does small jobs on files and folders, with no state between
 * calls. Functions that split a caller's path turn backslashes into slashes first, since
 * std::filesystem on Linux takes a backslash for part of a name. A path that isn't on disk counts
 * as a file or a folder by its extension.
 */
#include "core/storage/FileHelper.h"

#include <algorithm>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/device/Guid.h"
#include "platform/storage/File.h"

namespace core {
namespace {

using platform::Path;

constexpr int TriesForName = 3;

bool IsSeparator(char c) { return c == '/' || c == '\\'; }

}  // namespace

std::string PathHelper::GetTempFileName(const std::string& folder) {
  platform::MakeFolder(folder);
  for (int tried = 1;; ++tried) {
    const Path path = Path(folder) / platform::NewGuid();
    try {
      // Creating the file claims the name, so the caller gets the path of a file that exists.
      platform::File(path, platform::File::Mode::CreateNew);
      return path.string();
    } catch (const base::IOException&) {
      // An IOException leads to a new name twice; the third one reaches the caller.
      if (tried == TriesForName) throw;
    }
  }
}

std::string PathHelper::GetPathRelativeToProject(const std::string& path) {
  const std::string current = std::filesystem::current_path().string();
  const std::string whole = FileHelper::AllSeparatorsToSlash(path);
  if (whole == current) return "";
  // The slash belongs to the comparison: with /game as the current folder, /game/a.txt gives
  // a.txt, while /gamedata/a.txt is outside and comes back whole.
  return whole.starts_with(current + "/") ? whole.substr(current.size() + 1) : whole;
}

bool FileHelper::IsDirectory(const std::string& path) {
  if (!path.empty() && IsSeparator(path.back())) return true;
  const Path native = AllSeparatorsToSlash(path);
  if (std::filesystem::exists(native)) return std::filesystem::is_directory(native);
  // Nothing on disk decides here, so saves/slot1 counts as a folder and saves/slot1.json as a
  // file. MakeSurePathExists would make saves/slot1 for the first and just saves for the second.
  return !native.has_extension();
}

void FileHelper::MakeSurePathExists(const std::string& path) {
  const Path native = AllSeparatorsToSlash(path);
  platform::MakeFolder(IsDirectory(path) ? native : native.parent_path());
}

bool FileHelper::IsEmpty(const std::string& folder) {
  // The first test makes a missing path or a file give false; is_empty alone would throw for a
  // missing path.
  return std::filesystem::is_directory(folder) && std::filesystem::is_empty(folder);
}

void FileHelper::DeleteFolderIfEmpty(const std::string& folder) {
  if (IsEmpty(folder)) std::filesystem::remove(folder);
}

std::string FileHelper::ExeDirectory() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path().string();
}

std::string FileHelper::AbsoluteToRelative(const std::string& child) {
  return AbsoluteToRelative(child, std::filesystem::current_path().string());
}

std::string FileHelper::AbsoluteToRelative(const std::string& child, const std::string& parent) {
  const Path from = AllSeparatorsToSlash(EndWithPathSeparator(parent));
  Path to = AllSeparatorsToSlash(child);
  // The closing slash marks a folder and carries over to the result: /a/b seen from /a gives b/,
  // and /a/b/c.txt gives b/c.txt. This goes by the extension alone, without a look at the disk.
  if (!to.has_extension()) to = EndWithPathSeparator(to.string());
  const std::string relative = to.lexically_normal().lexically_relative(from.lexically_normal()).string();
  if (relative == ".") return "";
  return relative.ends_with("..") ? relative + "/" : relative;
}

std::string FileHelper::EndWithPathSeparator(const std::string& path) {
  if (path.empty()) throw base::Exception("path is null or empty.");
  return IsSeparator(path.back()) ? path : path + "/";
}

std::string FileHelper::StripTrailingPathSeparator(const std::string& path) {
  return !path.empty() && IsSeparator(path.back()) ? path.substr(0, path.size() - 1) : path;
}

std::string FileHelper::AllSeparatorsToSlash(const std::string& path) { return base::Replace(path, "\\", "/"); }

void FileHelper::CopyDirectory(const std::string& source, const std::string& destination,
                               const std::vector<std::string>& extensionsToIgnore) {
  const Path from = AllSeparatorsToSlash(EndWithPathSeparator(source));
  const Path to = AllSeparatorsToSlash(EndWithPathSeparator(destination));

  // Listed first: the destination may lie in the source.
  const std::filesystem::recursive_directory_iterator walk(from);
  const std::vector<std::filesystem::directory_entry> entries(begin(walk), end(walk));
  for (const auto& entry : entries) {
    // The part below the source is kept: x/y.txt in the source becomes x/y.txt in the destination.
    const Path target = to / entry.path().lexically_relative(from);
    if (entry.is_directory()) {
      // Folders are made for their own sake, so empty ones are copied too. The ignored endings
      // apply to files alone.
      platform::MakeFolder(target);
    } else if (!EndsWith(entry.path().string(), extensionsToIgnore)) {
      platform::MakeFolder(target.parent_path());
      std::filesystem::copy_file(entry.path(), target, std::filesystem::copy_options::overwrite_existing);
    }
  }
}

// Compares plain endings without regard to case: .TMP matches a.tmp, and tmp without its dot would
// match footmp as well.
bool FileHelper::EndsWith(const std::string& filePath, const std::vector<std::string>& extensionsToIgnore) {
  const std::string path = base::ToUpper(filePath);
  return std::any_of(extensionsToIgnore.begin(), extensionsToIgnore.end(),
                     [&](const std::string& ending) { return path.ends_with(base::ToUpper(ending)); });
}

}  // namespace core
