#include "platform/render/Shader.h"

#include <deque>
#include <map>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/Console.h"
#include "platform/storage/Folders.h"

namespace platform {
namespace {

struct PropertyNames {
  std::deque<std::string> names;  // never move, so that views of them stay good
  std::unordered_map<std::string_view, uint32_t> numbers;
};

PropertyNames& Names() {
  static PropertyNames names;
  return names;
}

std::vector<base::Vector4>& GlobalVectors() {
  static std::vector<base::Vector4> values;
  return values;
}

// Reads the head of a shader file: one setting a line, up to the line that starts the source.
class HeadReader {
 public:
  explicit HeadReader(Shader& shader) : shader(shader) {}

  void Read(std::string_view line) {
    const std::vector<std::string> words = base::Split(line, " ", false);
    if (words.empty() || words[0][0] == '#') return;
    const std::string& setting = words[0];
    if (setting == "property" && words.size() >= 3) return ReadProperty(words);
    if (setting == "keyword" && words.size() == 2) return shader.keywords.push_back(words[1]);
    if (setting == "blend" && words.size() == 2) return Choose(shader.blend, words[1], {"none", "mix", "add"});
    if (setting == "depth" && words.size() == 2) return Choose(shader.depth, words[1], {"ignore", "test", "write"});
    if (line == "color off") return void(shader.drawsColor = false);
    throw base::FormatException("Unknown setting: " + std::string(line));
  }

 private:
  void ReadProperty(const std::vector<std::string>& words) {
    const auto number = [&](size_t i) { return i < words.size() ? std::stof(words[i]) : 0; };
    PropertyValue value = std::shared_ptr<Texture>();
    if (words.back() == "clear") shader.clearTextures.push_back(words[1]);
    if (words[2] == "float") value = number(3);
    if (words[2] == "vector") value = base::Vector4{number(3), number(4), number(5), number(6)};
    shader.properties.push_back({words[1], std::move(value)});
  }

  template <class Choice>
  static void Choose(Choice& choice, const std::string& word, std::initializer_list<std::string_view> words) {
    const auto found = std::find(words.begin(), words.end(), word);
    if (found == words.end()) throw base::FormatException("Unknown choice: " + word);
    choice = Choice(found - words.begin());
  }

  Shader& shader;
};

// Below the shipped resources, with the ending or without. Empty where there is none.
Path FindFile(const std::string& path) {
  for (const std::string& file : {path, path + ".shader", "Shaders/" + path + ".shader"})
    if (std::filesystem::is_regular_file(ShippedFolder() / "Resources" / file)) return file;
  return {};
}

// A line "include PATH" stands for the text of that file.
std::string ReadWithIncludes(const Path& file) {
  constexpr std::string_view Word = "\ninclude ";
  std::string text = ReadText(ShippedFolder() / "Resources" / file);
  for (size_t at = text.find(Word); at != text.npos; at = text.find(Word, at)) {
    const size_t path = at + Word.size(), end = text.find('\n', path);
    text.replace(at + 1, end - at - 1, ReadWithIncludes(text.substr(path, end - path)));
  }
  return text;
}

std::shared_ptr<const Shader> Load(const std::string& file) {
  try {
    return std::make_shared<Shader>(Shader::Parse(file, ReadWithIncludes(file)));
  } catch (...) {
    WriteToConsole(base::Exception("Can't load the shader " + file, base::Exception::Current()));
    return nullptr;
  }
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
  PropertyNames& known = Names();
  const auto found = known.numbers.find(name);
  if (found != known.numbers.end()) {
    number = found->second;
    return;
  }
  number = uint32_t(known.names.size());
  known.names.emplace_back(name);
  known.numbers.emplace(known.names.back(), number);
}

std::string_view PropertyId::Name() const { return Names().names[number]; }

std::shared_ptr<const Shader> Shader::Find(std::string_view path) {
  static std::map<std::string, std::shared_ptr<const Shader>, std::less<>> shaders;
  const auto found = shaders.find(path);
  if (found != shaders.end()) return found->second;

  const std::string file = FindFile(std::string(path));
  const auto shader = file.empty() ? nullptr : file == path ? Load(file) : Find(file);
  return shaders[std::string(path)] = shader;
}

Shader Shader::Parse(std::string name, std::string_view text) {
  Shader shader;
  shader.name = std::move(name);
  HeadReader head(shader);
  while (!text.starts_with("[vertex]")) {
    const size_t end = text.find('\n');
    if (end == text.npos) throw base::FormatException(shader.name + " has no [vertex] part");
    head.Read(text.substr(0, end));
    text.remove_prefix(end + 1);
  }
  shader.source = text;
  std::ranges::sort(shader.properties, {}, &Property::id);
  return shader;
}

void SetGlobalVector(PropertyId property, base::Vector4 value) {
  std::vector<base::Vector4>& values = GlobalVectors();
  if (values.size() <= property.Number()) values.resize(property.Number() + 1);
  values[property.Number()] = value;
}

base::Vector4 GlobalVector(PropertyId property) {
  const std::vector<base::Vector4>& values = GlobalVectors();
  return property.Number() < values.size() ? values[property.Number()] : base::Vector4();
}

}  // namespace platform
