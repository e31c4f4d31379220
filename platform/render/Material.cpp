#include "platform/render/Material.h"

#include "platform/render/Texture.h"

namespace platform {
namespace {

constexpr std::string_view PlaceSuffix = "Place";  // "_MainTexPlace": scale in x and y, offset in z and w

PropertyId PlaceOf(PropertyId texture) { return PropertyId(std::string(texture.Name()) + std::string(PlaceSuffix)); }

// Mixes a value in, byte by byte.
class Sum {
 public:
  template <class Value>
  void Add(const Value& value) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(&value);
    for (size_t i = 0; i < sizeof value; ++i) sum = (sum ^ bytes[i]) * 16777619u;
  }
  uint32_t sum = 2166136261u;
};

}  // namespace

Material::Material(std::shared_ptr<const Shader> from) : shader(std::move(from)) {
  if (!shader) return;
  name = shader->name;
  properties = shader->properties;
}

Material::Material(const Material& other)
    : name(other.name), shader(other.shader), properties(other.properties), keywords(other.keywords) {}

Material::~Material() = default;

void Material::SetTextureScale(PropertyId texture, base::Vector2 scale) {
  const PropertyId place = PlaceOf(texture);
  const base::Vector4 held = GetVector(place);
  Set(place, base::Vector4{scale.x, scale.y, held.z, held.w});
}

void Material::SetTextureOffset(PropertyId texture, base::Vector2 offset) {
  const PropertyId place = PlaceOf(texture);
  const base::Vector4 held = HasProperty(place) ? GetVector(place) : base::Vector4{1, 1, 0, 0};
  Set(place, base::Vector4{held.x, held.y, offset.x, offset.y});
}

float Material::GetFloat(PropertyId property) const {
  const PropertyValue* value = Find(property);
  return value && std::holds_alternative<float>(*value) ? std::get<float>(*value) : 0;
}

base::Vector4 Material::GetVector(PropertyId property) const {
  const PropertyValue* value = Find(property);
  return value && std::holds_alternative<base::Vector4>(*value) ? std::get<base::Vector4>(*value) : base::Vector4();
}

base::Color Material::GetColor(PropertyId property) const {
  const base::Vector4 value = GetVector(property);
  return {value.x, value.y, value.z, value.w};
}

std::shared_ptr<Texture> Material::GetTexture(PropertyId property) const {
  const PropertyValue* value = Find(property);
  return value && std::holds_alternative<std::shared_ptr<Texture>>(*value) ? std::get<std::shared_ptr<Texture>>(*value)
                                                                           : nullptr;
}

void Material::CopyProperties(const Material& other) {
  for (const auto& [id, value] : other.properties) Set(id, value);
}

void Material::EnableKeyword(std::string_view keyword) { SetKeyword(keyword, true); }
void Material::DisableKeyword(std::string_view keyword) { SetKeyword(keyword, false); }

void Material::SetKeyword(std::string_view keyword, bool on) {
  const uint64_t bit = KeywordBit(keyword);
  keywords = on ? keywords | bit : keywords & ~bit;
  checksum.reset();
}

uint64_t Material::KeywordBit(std::string_view keyword) const {
  if (!shader) return 0;
  const auto found = std::ranges::find(shader->keywords, keyword);
  return found == shader->keywords.end() ? 0 : uint64_t(1) << (found - shader->keywords.begin());
}

float Material::Opacity() const {
  static const PropertyId Property = "_Opacity";
  const PropertyValue* opacity = Find(Property);
  return opacity ? std::get<float>(*opacity) : 1;
}

uint32_t Material::Checksum() const {
  if (checksum) return *checksum;
  Sum sum;
  sum.Add(shader.get());
  sum.Add(keywords);
  for (const auto& [id, value] : properties) {
    sum.Add(id);
    if (const auto* number = std::get_if<float>(&value)) sum.Add(*number);
    if (const auto* vector = std::get_if<base::Vector4>(&value)) sum.Add(*vector);
    if (const auto* texture = std::get_if<std::shared_ptr<Texture>>(&value)) sum.Add(texture->get());
  }
  checksum = sum.sum;
  return *checksum;
}

void Material::Destroy() {
  isDestroyed = true;
  properties.clear();
  EndHandles();
}

void Material::Set(PropertyId property, PropertyValue value) {
  const auto at = std::ranges::lower_bound(properties, property, {}, &Shader::Property::id);
  if (at != properties.end() && at->id == property)
    at->value = std::move(value);
  else
    properties.insert(at, {property, std::move(value)});
  checksum.reset();
}

const PropertyValue* Material::Find(PropertyId property) const {
  const auto at = std::ranges::lower_bound(properties, property, {}, &Shader::Property::id);
  return at != properties.end() && at->id == property ? &at->value : nullptr;
}

}  // namespace platform
