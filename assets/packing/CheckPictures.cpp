#include <cstdio>
#include <set>

#include "assets/packing/QuotedTexts.h"
#include "platform/storage/Assets.h"

// Finds pictures, and other resources in their folders, that code and settings name and nobody made.
//
// Such a text begins with a folder that has pictures: "UI/Shop/packInfo.png". It may be the beginning of a path that
// the code completes, and "{0}" may stand in it. Skins are checked when they are compiled.
namespace {

using platform::Path;

class KnownPaths {
 public:
  explicit KnownPaths(const Path& resources) {
    const platform::AssetReaders readers;
    const platform::ResourceFolder shipped(resources, readers);
    for (const std::string& path : shipped.Paths()) paths.insert(path);
    for (const std::string& name : shipped.FileNames())
      if (name.ends_with(".png")) folders.insert(FolderOf(name));
    folders.erase("");
  }

  bool HasFolderOf(const std::string& text) const { return folders.contains(FolderOf(text)); }

  // Or at least one that begins so.
  bool Has(const std::string& text) const {
    std::string start = text.substr(0, text.find('{'));
    if (start == text && Path(text).has_extension()) return paths.contains(Path(text).replace_extension().string());
    const auto next = paths.lower_bound(start);
    return next != paths.end() && next->starts_with(start);
  }

 private:
  static std::string FolderOf(const std::string& path) { return path.substr(0, path.find('/') + 1); }

  std::set<std::string> paths, folders;
};

int Check(const Path& root, const Path& resources) {
  const KnownPaths known(resources);
  int failures = 0;
  for (const QuotedText& quoted : FindQuotedTexts(root)) {
    if (!known.HasFolderOf(quoted.text) || known.Has(quoted.text)) continue;
    std::fprintf(stderr, "%s:%d: error: The game has no \"%s\". Draw it in assets/Pictures\n", quoted.file.c_str(),
                 quoted.line, quoted.text.c_str());
    ++failures;
  }
  return failures > 0 ? 1 : 0;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) return std::fputs("check_pictures SOURCES RESOURCES\n", stderr), 2;
  try {
    return Check(arguments[1], arguments[2]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
