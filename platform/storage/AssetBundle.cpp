/*
 * Serves assets out of a zip archive, whose entries are listed once at construction and unpacked
 * when asked for.
 */
#include "platform/storage/AssetBundle.h"

#include "base/Checked.h"

namespace platform {

AssetBundle::AssetBundle(const Path& file, const AssetReaders& readers) : Assets(readers), archive(file) { AddFiles(); }

AssetBundle::AssetBundle(std::vector<std::byte> content, const AssetReaders& readers)
    : Assets(readers), archive(std::move(content)) {
  AddFiles();
}

void AssetBundle::AddFiles() {
  // Names that end with a slash are folders and have no content.
  for (const ZipArchive::Entry& entry : archive.Entries())
    if (!entry.name.ends_with('/')) AddFile(entry.name);
}

std::vector<std::byte> AssetBundle::ReadFileNamed(const std::string& name) const {
  return archive.Read(base::Deref(archive.Find(name)));
}

}  // namespace platform
