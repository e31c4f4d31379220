#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "assets/drawing/Atlas.h"
#include "assets/drawing/Composer.h"
#include "base/Exception.h"

// Draws the game's pictures from the tables of a folder into the shipped resources. What would look the same as before
// is left as it is.
namespace drawing {
namespace {

namespace fs = std::filesystem;

constexpr int MaxSpriteSide = 256;  // larger pictures have textures of their own

std::string ReadText(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

void WriteText(const fs::path& file, const std::string& text) {
  if (fs::exists(file) && ReadText(file) == text) return;
  fs::create_directories(file.parent_path());
  if (!(std::ofstream(file, std::ios::binary) << text)) throw base::IOException("Can't write " + file.string());
}

// The same for a text on every machine.
std::string Fingerprint(const std::string& text) {
  uint64_t hash = 14695981039346656037u;
  for (const char letter : text) hash = (hash ^ uint8_t(letter)) * 1099511628211u;
  return std::to_string(hash);
}

// What the files of an earlier run were made of.
class Memory {
 public:
  explicit Memory(fs::path file) : file(std::move(file)) {
    std::ifstream stream(this->file);
    std::string print, path;
    while (stream >> print && std::getline(stream >> std::ws, path)) last[path] = print;
  }

  // Whether that was something else.
  bool IsNew(const std::string& path, const std::string& sources) {
    const std::string print = Fingerprint(sources);
    if (!now.emplace(path, print).second) throw base::FormatException(path + " is drawn twice");
    const auto before = last.find(path);
    return before == last.end() || before->second != print;
  }
  const std::string& PrintOf(const std::string& path) const { return now.at(path); }

  std::vector<std::string> Forgotten() const {
    std::vector<std::string> paths;
    for (const auto& [path, print] : last)
      if (!now.contains(path)) paths.push_back(path);
    return paths;
  }

  void Save() const {
    std::string text;
    for (const auto& [path, print] : now) text += print + " " + path + "\n";
    WriteText(file, text);
  }

 private:
  const fs::path file;
  std::map<std::string, std::string> last, now;
};

class Drawer {
 public:
  Drawer(const fs::path& sources, fs::path resources, const fs::path& memory)
      : flags(sources / "Flags.txt"), tables(flags.Countries()), resources(std::move(resources)), memory(memory) {
    std::vector<std::string> files;
    for (const auto& entry : fs::directory_iterator(sources))
      if (entry.path().extension() == ".table") files.push_back(entry.path().string());
    std::sort(files.begin(), files.end());
    for (const std::string& file : files) tables.Read(file);
  }

  void Run() {
    Composer composer(tables, flags);
    std::map<std::string, std::vector<const Recipe*>> sprites;  // by table
    for (const Recipe& recipe : tables.recipes) {
      try {
        Draw(recipe, composer.Compose(recipe));
      } catch (const base::Exception& error) {
        throw base::FormatException(recipe.place + ": error: " + recipe.path + ": " + error.Message());
      }
      const bool isSmall = std::max(recipe.size.width, recipe.size.height) <= MaxSpriteSide;
      if (isSmall && !recipe.isAlone) sprites[recipe.table].push_back(&recipe);
    }
    // Who names no atlas gets the first that has the picture, which is its own.
    std::string settings, guests;
    for (auto& [table, pictures] : sprites) {
      const size_t own = pictures.size();
      for (const Recipe& recipe : tables.recipes)
        if (recipe.alsoIn == table) pictures.push_back(&recipe);
      std::string& text = pictures.size() > own ? guests : settings;
      text += (text.empty() ? "" : ",\n") + Pack(table, pictures);
    }
    if (!guests.empty()) settings += ",\n" + guests;
    WriteText(resources / "DataAssetSingletons/AtlasSettings.json",
              "{\"UseAtlases\": true, \"AtlasDatas\": [\n" + settings + "]}\n");
    for (const std::string& path : memory.Forgotten()) {
      fs::remove(FileOf(path));
      fs::remove(resources / (path + ".json"));
    }
    memory.Save();
  }

 private:
  // A picture may be asked for as ".jpg"; its file is a PNG in any case.
  fs::path FileOf(const std::string& path) const { return (resources / path).replace_extension(".png"); }

  void Draw(const Recipe& recipe, const std::string& svg) {
    const std::string description = DescribePicture(recipe);
    const fs::path file = FileOf(recipe.path);
    if (!memory.IsNew(recipe.path, svg + description) && fs::exists(file)) return;
    const Canvas& canvas = drawn[recipe.path] = Canvas::Draw(svg, recipe.size);
    fs::create_directories(file.parent_path());
    canvas.Save(file);
    const fs::path beside = resources / (recipe.path + ".json");
    if (recipe.slices == Borders() && recipe.core == Borders())
      fs::remove(beside);
    else
      WriteText(beside, description);
  }

  // What the settings say of the atlas.
  std::string Pack(const std::string& table, const std::vector<const Recipe*>& pictures) {
    const Atlas atlas(table, pictures);
    std::string sources = atlas.Describe();
    for (const Recipe* picture : pictures) sources += memory.PrintOf(picture->path);
    const fs::path file = FileOf(atlas.Path());
    if (memory.IsNew(atlas.Path(), sources) || !fs::exists(file)) {
      fs::create_directories(file.parent_path());
      const auto canvasOf = [&](const Recipe& picture) {
        const auto found = drawn.find(picture.path);
        return found != drawn.end() ? found->second : Canvas::Load(FileOf(picture.path));
      };
      atlas.Paint(canvasOf).Save(file);
    }
    return atlas.Describe();
  }

  const Flags flags;
  PictureTables tables;
  const fs::path resources;
  Memory memory;
  std::map<std::string, Canvas> drawn;  // in this run
};

}  // namespace
}  // namespace drawing

// Builds with sanitizers draw, too, and the system's library keeps the fonts that it has found until the process ends.
extern "C" const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
// And the thread sanitizer doesn't see how libraries lock that were built without it.
extern "C" const char* __tsan_default_suppressions();
const char* __tsan_default_suppressions() {
  return "race:librsvg\ncalled_from_lib:librsvg\nmutex:libglib\ndeadlock:libglib\ndeadlock:libgobject\n";
}

int main(int count, char** arguments) {
  if (count != 4) return std::fputs("draw_pictures TABLES RESOURCES MEMORY\n", stderr), 2;
  try {
    drawing::Drawer(arguments[1], arguments[2], arguments[3]).Run();
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
