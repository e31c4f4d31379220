/*
 * Keeps an index from short paths to whole file names and answers lookups from it. Derived classes
 * fill it through AddFile and supply the bytes through ReadFileNamed. Bytes and text are read anew
 * at each request, while objects made by readers are kept and shared until UnloadUnused.
 */
#include "platform/storage/Assets.h"

#include "base/Exception.h"

namespace platform {
namespace {

// Without the ending of its last part.
std::string_view ShortPath(std::string_view name) {
  // "UI/Shop.json" becomes "UI/Shop", but "v1.2/readme" stays whole, as its dot belongs to a
  // folder.
  const size_t dot = name.rfind('.');
  const size_t slash = name.rfind('/');
  return dot == name.npos || (slash != name.npos && dot < slash) ? name : name.substr(0, dot);
}

bool HasEnding(std::string_view name, const std::vector<std::string>& endings) {
  return std::any_of(endings.begin(), endings.end(), [&](const std::string& ending) { return name.ends_with(ending); });
}

}  // namespace

void Assets::AddFile(const std::string& name) {
  auto& names = files[std::string(ShortPath(name))];
  // Keeps the names sorted, so that FindFile can take the front one as the first by ending.
  names.insert(std::upper_bound(names.begin(), names.end(), name), name);
}

const std::string* Assets::FindFile(std::string_view path) const {
  if (const auto found = files.find(ShortPath(path)); found != files.end())
    if (const auto name = std::find(found->second.begin(), found->second.end(), path); name != found->second.end())
      return &*name;
  // No whole name fits, so the path is taken as a short one. A group is never empty, since AddFile
  // creates it together with its first name.
  const auto found = files.find(path);
  return found == files.end() ? nullptr : &found->second.front();
}

std::vector<std::string> Assets::Paths(std::string_view folder) const {
  std::string start(folder);
  // The slash keeps "UI" from matching "UIKit/Button".
  if (!start.empty() && !start.ends_with('/')) start += '/';
  std::vector<std::string> paths;
  for (auto entry = files.lower_bound(start); entry != files.end() && entry->first.starts_with(start); ++entry)
    paths.push_back(entry->first);
  return paths;
}

std::vector<std::string> Assets::FileNames() const {
  std::vector<std::string> names;
  for (const auto& [path, ofPath] : files) names.insert(names.end(), ofPath.begin(), ofPath.end());
  // The order of short paths isn't that of whole names: "a" precedes "a-b", yet "a-b.png" precedes
  // "a.png".
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<std::vector<std::byte>> Assets::FindBytes(std::string_view path) const {
  const std::string* name = FindFile(path);
  return name ? std::optional(ReadFileNamed(*name)) : std::nullopt;
}

std::optional<std::string> Assets::FindText(std::string_view path) const {
  const auto bytes = FindBytes(path);
  return bytes ? std::optional(std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size())) : std::nullopt;
}

std::vector<std::byte> Assets::LoadBytes(std::string_view path) const {
  auto bytes = FindBytes(path);
  if (!bytes) FailMissing(path);
  return std::move(*bytes);
}

std::string Assets::LoadText(std::string_view path) const {
  auto text = FindText(path);
  if (!text) FailMissing(path);
  return std::move(*text);
}

std::shared_ptr<void> Assets::FindObject(std::string_view path, std::type_index type) {
  const auto reader = readers.readers.find(type);
  if (reader == readers.readers.end())
    throw base::InvalidOperationException("No asset reader for this type: " + std::string(path));

  // The path as given goes first, so "Shop.v2" finds Shop.v2.json before its last part is taken
  // for an ending.
  for (const std::string_view each : {path, ShortPath(path)}) {
    const auto found = files.find(each);
    if (found == files.end()) continue;
    for (const std::string& name : found->second) {
      if (!HasEnding(name, reader->second.endings)) continue;
      // The type is part of the key, as one file may be read as several types. The reference stays
      // valid even if the reader loads further assets, because a map doesn't move its entries.
      auto& object = objects[{type, name}];
      if (!object) object = reader->second.read(found->first, ReadFileNamed(name));
      return object;
    }
  }
  return nullptr;
}

void Assets::FailMissing(std::string_view path) const {
  throw base::IOException("No resource \"" + std::string(path) + "\"" + (IsAvailable(path) ? " of this type" : ""));
}

void Assets::UnloadUnused() {
  // A count of 1 is the map's own hold; 0 is an entry whose read gave nothing.
  std::erase_if(objects, [](const auto& entry) { return entry.second.use_count() <= 1; });
}

ResourceFolder::ResourceFolder(Path folder, const AssetReaders& readers) : Assets(readers), folder(std::move(folder)) {
  if (!std::filesystem::is_directory(this->folder)) return;
  // Appending "" ensures a closing separator, so "data/UI/Shop.json" in "data" is cut after 5
  // characters to "UI/Shop.json".
  const size_t start = (this->folder / "").native().size();
  for (const auto& entry : std::filesystem::recursive_directory_iterator(this->folder))
    if (entry.is_regular_file()) AddFile(entry.path().native().substr(start));
}

}  // namespace platform
