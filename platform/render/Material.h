#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Handle.h"
#include "base/math/Color.h"
#include "base/math/Vector.h"
#include "platform/render/Shader.h"

namespace platform {

// How something looks: a shader with values for its properties, and the shader's keywords that are on.
//
//   auto material = std::make_shared<Material>(Shader::Find("Shaders/GUIMain.shader"));
//   material->SetMainTexture(picture);
//   material->SetFloat("_Stencil", 1);
class Material : public base::Handled {
 public:
  // Without a shader it draws nothing.
  explicit Material(std::shared_ptr<const Shader> shader);
  Material(const Material& other);  // all its properties, keywords and its name; not destroyed, even if the other is
  ~Material();

  const std::shared_ptr<const Shader>& GetShader() const { return shader; }

  // Properties are named by text, or by a PropertyId kept from one where it happens often.
  void SetFloat(PropertyId property, float value) { Set(property, value); }
  void SetInt(PropertyId property, int32_t value) { Set(property, float(value)); }
  void SetVector(PropertyId property, base::Vector4 value) { Set(property, value); }
  void SetColor(PropertyId property, base::Color value) {
    Set(property, base::Vector4{value.r, value.g, value.b, value.a});
  }
  void SetTexture(PropertyId property, std::shared_ptr<Texture> texture) { Set(property, std::move(texture)); }
  // Where a texture lies: its coordinates are multiplied by the scale, then moved by the offset.
  void SetTextureScale(PropertyId texture, base::Vector2 scale);
  void SetTextureOffset(PropertyId texture, base::Vector2 offset);

  // Zero or none where neither the material nor its shader has the property.
  float GetFloat(PropertyId property) const;
  base::Vector4 GetVector(PropertyId property) const;
  base::Color GetColor(PropertyId property) const;
  std::shared_ptr<Texture> GetTexture(PropertyId property) const;
  void CopyProperties(const Material& other);
  bool HasProperty(PropertyId property) const { return Find(property) != nullptr; }

  // "_Color" and "_MainTex".
  base::Color Color() const { return GetColor("_Color"); }
  void SetColor(base::Color color) { SetColor("_Color", color); }
  std::shared_ptr<Texture> MainTexture() const { return GetTexture("_MainTex"); }
  void SetMainTexture(std::shared_ptr<Texture> texture) { SetTexture("_MainTex", std::move(texture)); }

  void EnableKeyword(std::string_view keyword);
  void DisableKeyword(std::string_view keyword);

  const std::vector<Shader::Property>& Properties() const { return properties; }  // in the order of their numbers
  uint64_t Keywords() const { return keywords; }                                  // one bit for each of the shader's

  // Over the shader, all properties and keywords: equal for materials that look alike.
  uint32_t Checksum() const;

  // Nothing is drawn with a destroyed material, whoever still holds it, and handles to it read as null.
  void Destroy();
  bool IsDestroyed() const { return isDestroyed; }

  // How much one sees of a solid object: 1 unless it can be seen through (assets/Shaders/README.md), and is.
  float Opacity() const;

  std::string name;

 private:
  void Set(PropertyId property, PropertyValue value);
  void SetKeyword(std::string_view keyword, bool on);
  uint64_t KeywordBit(std::string_view keyword) const;
  const PropertyValue* Find(PropertyId property) const;

  std::shared_ptr<const Shader> shader;
  std::vector<Shader::Property> properties;
  uint64_t keywords = 0;
  bool isDestroyed = false;
  mutable std::optional<uint32_t> checksum;
};

}  // namespace platform
