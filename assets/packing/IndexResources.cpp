/*
 * Lists a shipped folder's resources and its streaming assets in two text files, one entry per
 * line, and puts both files among the resources.
 */
#include <cstdio>

#include "platform/storage/Assets.h"

// Writes down which files the game ships with, so that it needn't look for them.
namespace {

using platform::Path;

void Write(const Path& path, const std::vector<std::string>& lines) {
  std::string text;
  for (const std::string& line : lines) text += line + "\n";
  // An unchanged list isn't written again, so its file keeps its modification time for whatever
  // compares it.
  if (!std::filesystem::exists(path) || platform::ReadText(path) != text) platform::WriteFile(path, text);
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 2) return std::fputs("index_resources SHIPPED\n", stderr), 2;
  try {
    const Path shipped = arguments[1];
    const platform::AssetReaders readers;
    Write(shipped / "Resources/ResourcesFiles.txt", platform::ResourceFolder(shipped / "Resources", readers).Paths());
    Write(shipped / "Resources/StreamingFiles.txt",
          platform::ResourceFolder(shipped / "StreamingAssets", readers).FileNames());
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
