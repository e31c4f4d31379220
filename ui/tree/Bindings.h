#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <utility>

#include "base/Exception.h"
#include "base/Text.h"
#include "base/Value.h"
#include "base/math/Scalar.h"
#include "core/QvDelegate.h"

// Values that tell when they change. Changes go one way: from whoever sets a value to those who listen.
namespace ui {

class IProperty {
 public:
  virtual ~IProperty() = default;
  virtual void SetBoxedValue(const base::Value& value) = 0;  // throws for a value of another type
};

template <class T>
class BindableProperty : public IProperty {
 public:
  const T& Value() const { return value; }
  void SetValue(T newValue) {
    if (SilentlyChangeValue(std::move(newValue))) OnChange.Dispatch(*this);
  }
  // Whether it differs from the old one. Numbers that differ by rounding only are the same.
  bool SilentlyChangeValue(T newValue) {
    isSet = true;
    if (IsEqualTo(newValue)) return false;
    value = std::move(newValue);
    return true;
  }
  void SetBoxedValue(const base::Value& newValue) override {
    const base::Type& type = newValue.GetType();
    if constexpr (std::is_same_v<T, float>)
      if (type.kind == base::TypeKind::Integer) return SetValue(float(type.toReal(newValue.Address())));
    SetValue(newValue.As<T>());
  }
  bool IsSet() const { return isSet; }  // even to the value that it had

  core::QvDelegate<BindableProperty&> OnChange{"BindableProperty"};

 private:
  bool IsEqualTo(const T& other) const {
    if constexpr (std::is_same_v<T, float>)
      return base::Approximately(value, other);
    else
      return value == other;
  }

  T value = {};
  bool isSet = false;
};

// Properties by name, so that records can be poured into them.
class BindablePropertiesCollection {
 public:
  explicit BindablePropertiesCollection(std::string ownerName = {}) : ownerName(std::move(ownerName)) {}

  // Throws for a name that is taken. The callback takes the property, or nothing.
  template <class T, class Handler>
  BindableProperty<T>& Add(const std::string& name, Handler callback) {
    auto property = std::make_unique<BindableProperty<T>>();
    auto& added = *property;
    added.OnChange.Subscribe(std::move(callback));
    if (!properties.emplace(name, std::move(property)).second)
      throw base::ArgumentException("There is already a property " + name);
    return added;
  }

  void SetValue(const std::string& key, const base::Value& value) {
    const auto found = properties.find(key);
    if (found == properties.end())
      throw base::KeyNotFoundException("There's no key '" + key + "' in property collection of " + ownerName + ".");
    found->second->SetBoxedValue(value);
  }
  // The first unknown name ends it; what came before stays set.
  void SetValues(std::span<const std::pair<std::string, base::Value>> values) {
    for (const auto& [key, value] : values) SetValue(key, value);
  }

 private:
  std::string ownerName;
  std::map<std::string, std::unique_ptr<IProperty>> properties;
};

// For operations that take either a plain value or a bindable one: the value as it was then, and its event.
inline constexpr std::string_view PropertyDefinition = "Property";

template <class T>
class Property {
 public:
  static void Describe(base::Description<Property>& type) {
    type.Name("Property").template InstanceOf<T>(PropertyDefinition);
    type.template Property<&Property::Value, [](Property& property, const T& value) { property = value; }>("Value");
  }

  Property() = default;
  Property(T value) : value(std::move(value)) {}
  Property(BindableProperty<T>& bindable) : bindable(&bindable), value(bindable.Value()) {}

  const T& Value() const { return value; }
  operator const T&() const { return value; }
  // Throws where there is no bindable value behind it, which must outlive this.
  core::QvDelegate<BindableProperty<T>&>& OnChange() const {
    if (!bindable) throw base::NullReferenceException();
    return bindable->OnChange;
  }

 private:
  BindableProperty<T>* bindable = nullptr;
  T value = {};
};

inline std::string ToText(const Property<std::string>& property) { return property.Value(); }
template <class T>
std::string ToText(const Property<T>& property) {
  using base::ToText;
  return ToText(property.Value());
}

}  // namespace ui
