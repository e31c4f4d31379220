#pragma once

#include <compare>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/math/Vector.h"

namespace platform {

class Texture;

// The name of a shader's property, looked up once. It is a number, the same for the whole run.
class PropertyId {
 public:
  PropertyId(std::string_view name);
  PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}
  PropertyId(const char* name) : PropertyId(std::string_view(name)) {}

  std::string_view Name() const;
  size_t Number() const { return number; }

  friend auto operator<=>(PropertyId, PropertyId) = default;

 private:
  uint32_t number;
};

using PropertyValue = std::variant<float, base::Vector4, std::shared_ptr<Texture>>;

// How a material draws. Shaders are text files of the assets; assets/Shaders/README.md tells how they are written.
struct Shader {
  struct Property {
    PropertyId id;
    PropertyValue value;
  };
  enum class Blend : int32_t { None, Mix, Add };
  enum class Depth : int32_t { Ignore, Test, Write };

  // "Shaders/GUIMain.shader", or without folder and ending: "Unlit/Color". None where there is no such shader, and for
  // a broken one, which is reported. Later look-ups of the same path are cheap.
  static std::shared_ptr<const Shader> Find(std::string_view path);

  // Reads the text of such a file. Throws with the line that it can't read.
  static Shader Parse(std::string name, std::string_view text);

  std::string name;                       // its path
  std::vector<Property> properties;       // with the values that a new material has, in the order of their numbers
  std::vector<PropertyId> clearTextures;  // read as transparent where a material has none; others as white
  std::vector<std::string> keywords;
  Blend blend = Blend::Mix;
  Depth depth = Depth::Ignore;
  bool drawsColor = true;
  std::string source;  // for the graphics card
};

// Vectors that shaders may read without any material's doing.
void SetGlobalVector(PropertyId property, base::Vector4 value);
base::Vector4 GlobalVector(PropertyId property);

}  // namespace platform
