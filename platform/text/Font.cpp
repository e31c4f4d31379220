/*
 * Loads fonts from the shipped resources, keeps each under its path for the life of the process,
 * and keeps the sprite sheets by name. Find goes through LoadShipped to Load, which builds the
 * face, and turns to the built-in font when that fails.
 */
#include "platform/text/Font.h"

#include <map>

#include "base/Exception.h"
#include "platform/Console.h"
#include "platform/storage/Folders.h"
#include "platform/text/FontFace.h"

namespace platform {
namespace {

constexpr std::string_view DefaultPath = "Fonts/Default";
constexpr std::string_view FallbackPath = "Fonts/Fallback";

// Made at the first call, so that it exists whenever a sheet is set. std::less<> allows lookups by
// string_view without a copy.
std::map<std::string, std::shared_ptr<const SpriteSheet>, std::less<>>& SpriteSheets() {
  static std::map<std::string, std::shared_ptr<const SpriteSheet>, std::less<>> sheets;
  return sheets;
}

std::shared_ptr<Font> LoadShipped(const std::string& path) {
  for (const char* ending : {".otf", ".ttf"}) {
    const Path file = ShippedFolder() / "Resources" / (path + ending);
    if (std::filesystem::is_regular_file(file)) return Font::Load(ReadFile(file), path);
  }
  throw base::IOException("There is no font " + path);
}

}  // namespace

// The face gets this->name, as the parameter has been moved from by then; name must stay declared
// before face.
Font::Font(std::string name, std::vector<std::byte> file)
    : name(std::move(name)), face(std::make_unique<FontFace>(std::move(file), this->name)) {}

// Stands here because FontFace is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
Font::~Font() = default;

std::shared_ptr<Font> Font::Find(std::string_view path) {
  static std::map<std::string, std::shared_ptr<Font>, std::less<>> fonts;
  if (path.empty()) path = DefaultPath;
  const auto found = fonts.find(path);
  if (found != fonts.end()) return found->second;

  // The reference stays valid while Find("") below adds an entry, since a map doesn't move its
  // elements.
  std::shared_ptr<Font>& font = fonts[std::string(path)];
  try {
    font = LoadShipped(std::string(path));
  } catch (const base::Exception& error) {
    if (path == DefaultPath) throw;
    WriteToConsole(error);
    font = Find("");
  }
  return font;
}

std::shared_ptr<Font> Font::Load(std::vector<std::byte> file, std::string name) {
  return std::shared_ptr<Font>(new Font(std::move(name), std::move(file)));
}

std::span<FontFace* const> FallbackFaces() {
  // Plain pointers will do, as the map in Find keeps both fonts alive.
  static const std::array<FontFace*, 2> faces = {&Font::Find(DefaultPath)->Face(), &Font::Find(FallbackPath)->Face()};
  return faces;
}

void SetSpriteSheet(std::string name, std::shared_ptr<const SpriteSheet> sheet) {
  SpriteSheets()[std::move(name)] = std::move(sheet);
}

std::shared_ptr<const SpriteSheet> FindSpriteSheet(std::string_view name) {
  const auto found = SpriteSheets().find(name);
  return found == SpriteSheets().end() ? nullptr : found->second;
}

}  // namespace platform
