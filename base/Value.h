#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <type_traits>

#include "base/Callback.h"
#include "base/Describe.h"
#include "base/Exception.h"

namespace base {

// A value whose type is known at run time only. Copies share it, and it never changes.
//
//   const Value gap = 12.5f;
//   gap.As<float>();     // 12.5
//   gap.As<int>();       // throws: types must match exactly
class Value {
 public:
  Value() = default;  // none
  template <class T>
  requires(!std::same_as<std::remove_cvref_t<T>, Value> && !std::convertible_to<T, const char*>) Value(T&& value)
      : type(&TypeOf<std::remove_cvref_t<T>>()),
        data(std::make_shared<const std::remove_cvref_t<T>>(std::forward<T>(value))) {}
  Value(const char* text) : Value(std::string(text)) {}

  // What a member has now. None where the type has no default value.
  static Value Of(const FoundMember& member, const void* object);

  // The default value of a type, as `fill` changes it.
  static Value Make(const Type& type, const Callback<void(void*)>& fill);

  explicit operator bool() const { return data != nullptr; }
  const Type& GetType() const { return type ? *type : TypeOf<Value>(); }  // of none: that of Value itself
  const void* Address() const { return data.get(); }

  template <class T>
  const T* TryAs() const {
    return type && type->id == typeid(T) ? static_cast<const T*>(data.get()) : nullptr;
  }
  template <class T>
  const T& As() const {
    if (!data) throw NullReferenceException();
    if (const T* value = TryAs<T>()) return *value;
    throw InvalidCastException();
  }

  // Equal values of one type; where the type can't compare, only copies of one value are equal.
  friend bool operator==(const Value& a, const Value& b) {
    if (a.data == b.data) return true;
    return a.data && b.data && a.type->id == b.type->id && a.type->equals && a.type->equals(a.data.get(), b.data.get());
  }

 private:
  const Type* type = nullptr;
  std::shared_ptr<const void> data;
};

}  // namespace base
