#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "core/reflection/BindingFlags.h"

namespace core {

class MissingFieldException : public base::Exception {
 public:
  MissingFieldException(const base::Type& type, std::string_view member);
};

class MissingMethodException : public base::Exception {
 public:
  MissingMethodException(const base::Type& type, std::string_view method);
};

// Members of described objects by their names.
//
//   ReflectionHelper::GetFieldValue(stats, "PassAccuracy").As<float>();
//
// Polymorphic objects are searched as what they really are, where that type is registered. A member that isn't there,
// or that the flags leave out, throws a MissingFieldException. Setting converts as ConvertToIfPossible does.
class ReflectionHelper {
 public:
  template <class T>
  static base::Value GetFieldValue(const T& object, std::string_view name, BindingFlags flags = BindingFlags::All) {
    return Get(ObjectOf(object), name, Kind::Field, flags);
  }
  template <class T>
  static base::Value GetPropertyValue(const T& object, std::string_view name, BindingFlags flags = BindingFlags::All) {
    return Get(ObjectOf(object), name, Kind::Property, flags);
  }
  // A property of that name, else a field.
  template <class T>
  static base::Value GetMemberValue(const T& object, std::string_view name, BindingFlags flags = BindingFlags::All) {
    return Get(ObjectOf(object), name, Kind::Any, flags);
  }

  template <class T>
  static void SetFieldValue(T& object, std::string_view name, const base::Value& value,
                            BindingFlags flags = BindingFlags::All) {
    Set(ObjectOf(object), name, Kind::Field, value, flags);
  }
  template <class T>
  static void SetPropertyValue(T& object, std::string_view name, const base::Value& value,
                               BindingFlags flags = BindingFlags::All) {
    Set(ObjectOf(object), name, Kind::Property, value, flags);
  }
  template <class T>
  static void SetMemberValue(T& object, std::string_view name, const base::Value& value,
                             BindingFlags flags = BindingFlags::All) {
    Set(ObjectOf(object), name, Kind::Any, value, flags);
  }

  // The nearest method of that name that takes arguments of exactly these types; else a MissingMethodException.
  template <class T>
  static base::Value CallMethod(T& object, std::string_view name, const std::vector<base::Value>& parameters = {}) {
    return Call(ObjectOf(object), name, parameters);
  }

  // An object of the registered instance of a template for this argument, seen as its base.
  template <class Base>
  static std::shared_ptr<Base> InstantiateGeneric(std::string_view definition, const base::Type& argument) {
    const base::Type& type = FindGeneric(definition, argument);
    std::shared_ptr<Base> object;
    base::TypeOf<std::shared_ptr<Base>>().reset(&object, type.create(), type);
    return object;
  }

  // The nearest field of that name, from the type itself upwards; empty where there is none.
  static base::FoundMember GetFieldRecursive(const base::Type& type, std::string_view name, BindingFlags flags);

  // Those of the type itself first.
  static std::vector<base::FoundMember> GetAllFields(const base::Type& type, BindingFlags flags);
  // Up to a base, whose own are left out.
  static std::vector<base::FoundMember> GetSpecificProperties(const base::Type& fromDerivedType,
                                                              const base::Type* toBaseType, bool addNonPublic);

  // The value itself where it is of that type, else what a conversion that its type describes makes of it
  // (base::Description::ConvertsTo). Throws where there is none.
  static base::Value ImplicitConversion(const base::Value& value, const base::Type& typeToConvertInto);

  // The same, and integers become floats; where nothing fits, the value comes back as it is.
  static base::Value ConvertToIfPossible(const base::Value& value, const base::Type& toType);

 private:
  enum class Kind { Field, Property, Any };
  struct Object {
    const base::Type& type;
    void* address;
  };

  template <class T>
  static Object ObjectOf(const T& object) {
    void* address = const_cast<T*>(&object);  // written to only by those who were given it for that
    if constexpr (std::is_polymorphic_v<T>) {
      const std::shared_ptr<T> pointer(std::shared_ptr<void>(), const_cast<T*>(&object));
      const base::Type* actual = base::TypeOf<std::shared_ptr<T>>().actual(&pointer, &address);
      return {*actual, address};
    } else {
      return {base::TypeOf<T>(), address};
    }
  }

  static base::FoundMember Find(const base::Type& type, std::string_view name, Kind kind, BindingFlags flags);
  static base::Value Get(Object object, std::string_view name, Kind kind, BindingFlags flags);
  static void Set(Object object, std::string_view name, Kind kind, const base::Value& value, BindingFlags flags);
  static base::Value Call(Object object, std::string_view name, const std::vector<base::Value>& parameters);
  static const base::Type& FindGeneric(std::string_view definition, const base::Type& argument);
};

}  // namespace core
