#include <cstdio>

#include "screens/packing/CheckedSkins.h"
#include "ui/skins/SkinLibrary.h"

// Packs all skins into the one file that the game reads. Tells of everything that is wrong with them; then the file
// stays as it was.
int main(int count, char** arguments) {
  if (count != 3) return std::fputs("pack_skins SOURCES RESOURCES\n", stderr), 2;
  try {
    const platform::Path resources = arguments[2];
    const screens::CheckedSkins skins(arguments[1], resources);
    for (const std::string& error : skins.Errors()) std::fprintf(stderr, "%s\n", error.c_str());
    if (!skins.Errors().empty()) return 1;
    const auto output = resources / ui::SkinLibrary::FileName;
    const auto content = platform::PackZip(skins.Files());
    if (!std::filesystem::exists(output) || platform::ReadFile(output) != content) platform::WriteFile(output, content);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
