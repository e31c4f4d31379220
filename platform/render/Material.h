#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/Handle.h"
#include "base/math/Color.h"
#include "base/math/Vector.h"

namespace platform {

class Texture;

// The number of a shader property's name, the same for the whole run.
using PropertyId = int32_t;
PropertyId ShaderProperty(std::string_view name);
std::string_view NameOfProperty(PropertyId property);

using PropertyValue = std::variant<float, base::Vector4, std::shared_ptr<Texture>>;

// Draws by a file of the assets: "Shaders/GUIMain.shader". assets/Shaders/README.md tells how such a file is written.
class Shader {
 public:
  // None where there is no such shader. The ending can be left out. One look-up a path reads the file; later ones are cheap.
  static std::shared_ptr<const Shader> Find(std::string_view path);

  struct Property {
    PropertyId id = 0;
    PropertyValue value;
  };

  std::string name;
  std::vector<Property> properties;  // with the values that a new material has
  std::vector<std::string> keywords;
  std::string source;  // the part that the graphics card runs, behind its head
};

// How something looks: a shader with values for its properties, and the shader's keywords that are on.
//
//   auto material = std::make_shared<Material>(Shader::Find("Shaders/GUIMain.shader"));
//   material->SetTexture("_MainTex", picture);
//   material->SetFloat(stencil, 1);  // by a number from ShaderProperty, where it happens often
class Material : public base::Handled {
 public:
  static constexpr int32_t Opaque = 2000;
  static constexpr int32_t Transparent = 3000;

  explicit Material(std::shared_ptr<const Shader> shader);
  Material(const Material& other);  // all its properties, keywords and its name; not destroyed, even if the other is
  ~Material();

  const std::shared_ptr<const Shader>& GetShader() const { return shader; }

  void SetFloat(PropertyId property, float value) { Set(property, value); }
  void SetInt(PropertyId property, int32_t value) { Set(property, float(value)); }
  void SetVector(PropertyId property, base::Vector4 value) { Set(property, value); }
  void SetColor(PropertyId property, base::Color value) { Set(property, base::Vector4{value.r, value.g, value.b, value.a}); }
  void SetTexture(PropertyId property, std::shared_ptr<Texture> texture) { Set(property, std::move(texture)); }
  // Where a texture lies: its coordinates are multiplied by the scale, then moved by the offset.
  void SetTextureScale(PropertyId texture, base::Vector2 scale);
  void SetTextureOffset(PropertyId texture, base::Vector2 offset);

  void SetFloat(std::string_view property, float value) { SetFloat(ShaderProperty(property), value); }
  void SetInt(std::string_view property, int32_t value) { SetInt(ShaderProperty(property), value); }
  void SetVector(std::string_view property, base::Vector4 value) { SetVector(ShaderProperty(property), value); }
  void SetColor(std::string_view property, base::Color value) { SetColor(ShaderProperty(property), value); }
  void SetTexture(std::string_view property, std::shared_ptr<Texture> texture) {
    SetTexture(ShaderProperty(property), std::move(texture));
  }
  void SetTextureScale(std::string_view texture, base::Vector2 scale) { SetTextureScale(ShaderProperty(texture), scale); }
  void SetTextureOffset(std::string_view texture, base::Vector2 offset) { SetTextureOffset(ShaderProperty(texture), offset); }

  // Zero, white or none where neither the material nor its shader has the property.
  float GetFloat(PropertyId property) const;
  base::Vector4 GetVector(PropertyId property) const;
  base::Color GetColor(PropertyId property) const;
  std::shared_ptr<Texture> GetTexture(PropertyId property) const;
  float GetFloat(std::string_view property) const { return GetFloat(ShaderProperty(property)); }
  base::Vector4 GetVector(std::string_view property) const { return GetVector(ShaderProperty(property)); }
  base::Color GetColor(std::string_view property) const { return GetColor(ShaderProperty(property)); }
  std::shared_ptr<Texture> GetTexture(std::string_view property) const { return GetTexture(ShaderProperty(property)); }
  bool HasProperty(PropertyId property) const;

  // "_Color" and "_MainTex".
  base::Color Color() const { return GetColor("_Color"); }
  void SetColor(base::Color color) { SetColor("_Color", color); }
  std::shared_ptr<Texture> MainTexture() const { return GetTexture("_MainTex"); }
  void SetMainTexture(std::shared_ptr<Texture> texture) { SetTexture("_MainTex", std::move(texture)); }

  void EnableKeyword(std::string_view keyword);
  void DisableKeyword(std::string_view keyword);
  bool IsKeywordEnabled(std::string_view keyword) const;

  // Over the shader, all properties and keywords: equal for materials that look alike.
  uint32_t Checksum() const;

  // Nothing is drawn with a destroyed material, whoever still holds it, and handles to it read as null.
  void Destroy();
  bool IsDestroyed() const { return isDestroyed; }

  std::string name;

 private:
  friend class GlMaterials;
  void Set(PropertyId property, PropertyValue value);
  const PropertyValue* Find(PropertyId property) const;

  std::shared_ptr<const Shader> shader;
  std::vector<Shader::Property> properties;  // in the order of their numbers
  uint64_t keywords = 0;                     // one bit for each of the shader's
  bool isDestroyed = false;
  mutable std::optional<uint32_t> checksum;
};

// Properties that every shader may read where its material does not set them.
void SetGlobalVector(PropertyId property, base::Vector4 value);
void SetGlobalVector(std::string_view property, base::Vector4 value);

}  // namespace platform
