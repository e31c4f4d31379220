/*
 * Builds the run-time descriptions through which values can be made, copied, compared, walked and
 * reached by name when only a void pointer to them is at hand. TypeOf makes one Type for a C++
 * type on first use: MakeType chooses the kind at compile time and fills in functions that cast
 * the pointer back. For a class, it passes a Description to the class's Describe, whose calls add
 * base, members and methods. Types refer to each other by the address of TypeOf, not by its
 * result, so that a class may hold pointers to its own kind. An operation that a type can't do is
 * left unset.
 */
#pragma once

#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

#include "base/EnumNames.h"
#include "base/Type.h"

// A class is described once, beside its definition:
//
//   class Button : public Control {
//    public:
//     static void Describe(base::Description<Button>& type) {
//       type.Name("Button").Base<Control>();
//       type.Property<&Button::Text, &Button::SetText>("Text");
//       type.Field<&Button::sound>("Sound");
//     }
//   };
//
// A record may have a free function `void Describe(base::Description<Record>&)` in its namespace instead.
// Overloaded getters and setters are named through a lambda: Property<[](const Button& b) { ... }, ...>.
//
// A base class may complete the descriptions of all classes derived from it, for example with their factory, through
// `template <class T> static void CompleteDescription(base::Description<T>&)`.
namespace base {

namespace detail {

// Has no general definition, so whatever isn't a plain or const member function fails to compile.
// A noexcept method has a type of its own and doesn't match either.
template <class Pointer>
struct MethodTraits;
template <class Class, class Result, class... Args>
struct MethodTraits<Result (Class::*)(Args...)> {
  // References and const are stripped: a parameter const std::string& is listed as std::string.
  static std::vector<TypeGetter> Parameters() { return {&TypeOf<std::remove_cvref_t<Args>>...}; }

  template <auto Pointer, class Value, size_t... I>
  static Value Call(Class& object, const Value* arguments, std::index_sequence<I...>) {
    // A void method has nothing to return, so the comma adds an empty Value.
    if constexpr (std::is_void_v<Result>)
      return (object.*Pointer)(arguments[I].template As<std::remove_cvref_t<Args>>()...), Value();
    else
      return (object.*Pointer)(arguments[I].template As<std::remove_cvref_t<Args>>()...);
  }
  using Indexes = std::index_sequence_for<Args...>;
};
template <class Class, class Result, class... Args>
struct MethodTraits<Result (Class::*)(Args...) const> : MethodTraits<Result (Class::*)(Args...)> {};

}  // namespace detail

// Writes straight into the Type that MakeType is building, of which it holds only a reference.
// Each call returns the description itself for chaining.
template <class Class>
class Description {
 public:
  explicit Description(Type& type) : type(type) {}
  // Lets a CompleteDescription look at what Describe has already set.
  const Type& SoFar() const { return type; }

  Description& Name(std::string name) {
    type.name = std::move(name);
    return *this;
  }

  template <class Parent>
  requires std::derived_from<Class, Parent> Description& Base() {
    type.base = &TypeOf<Parent>;
    // Converting the pointer moves it to where Parent lies in Class; that distance is the offset.
    // A Parent 16 bytes into the object gives 16. No Class is constructed, so Parent can't be a
    // virtual base, whose place would have to be read from a living object.
    alignas(Class) char probe[sizeof(Class)];  // only its address is used
    auto* object = reinterpret_cast<Class*>(probe);
    type.baseOffset = reinterpret_cast<char*>(static_cast<Parent*>(object)) - probe;
    return *this;
  }

  // Replaces the default constructor, for classes that a factory makes.
  Description& Factory(std::shared_ptr<void> (*create)()) {
    type.create = create;
    return *this;
  }

  Description& Mark(std::string_view mark) {
    type.marks.push_back(mark);
    return *this;
  }

  // To be called by name. Needs base/Value.h.
  template <auto Pointer, class AnyValue = Value>
  Description& Method(std::string_view name, std::vector<std::string_view> marks = {}) {
    using Traits = detail::MethodTraits<decltype(Pointer)>;
    // AnyValue makes the body depend on a template parameter, so Value must be complete only where
    // a class really uses Method.
    type.methods.push_back({.name = name, .parameters = Traits::Parameters(), .marks = std::move(marks)});
    // The pointer must be that of the Class part itself. Whoever comes from a derived type has to
    // add the baseOffset of each step first, because a cast from void adjusts nothing. The same
    // holds for members.
    type.methods.back().call = [](void* object, const AnyValue* arguments) -> AnyValue {
      return Traits::template Call<Pointer>(*static_cast<Class*>(object), arguments, typename Traits::Indexes());
    };
    return *this;
  }

  // Names the template that the class is an instance of, so that it can be found by its argument.
  template <class Argument>
  Description& InstanceOf(std::string_view definition) {
    type.genericDefinition = definition;
    type.genericArgument = &TypeOf<Argument>;
    return *this;
  }

  // Whoever needs a Target may be given a Class, as in C++.
  template <class Target>
  requires std::convertible_to<const Class&, Target> Description& ConvertsTo() {
    // Assigns to the target, so a living Target must already be there.
    type.conversions.push_back({.to = &TypeOf<Target>, .convert = [](const void* value, void* converted) {
                                  *static_cast<Target*>(converted) = *static_cast<const Class*>(value);
                                }});
    return *this;
  }

  template <auto Pointer>
  Description& Field(std::string_view name, std::vector<std::string_view> marks = {}) {
    using Value = std::remove_reference_t<decltype(std::declval<Class&>().*Pointer)>;
    Member member{.name = name, .type = &TypeOf<Value>, .marks = std::move(marks)};
    member.address = [](void* object) -> void* { return &(static_cast<Class*>(object)->*Pointer); };
    // A field that can't be copied, such as a std::unique_ptr, can be reached through its address
    // only.
    if constexpr (std::is_copy_assignable_v<Value>) {
      member.get = [](const void* object, void* value) {
        *static_cast<Value*>(value) = static_cast<const Class*>(object)->*Pointer;
      };
      member.set = [](void* object, const void* value) {
        static_cast<Class*>(object)->*Pointer = *static_cast<const Value*>(value);
      };
    }
    type.members.push_back(std::move(member));
    return *this;
  }

  template <auto Getter, auto Setter = nullptr>
  Description& Property(std::string_view name, std::vector<std::string_view> marks = {}) {
    using Value = std::remove_cvref_t<std::invoke_result_t<decltype(Getter), const Class&>>;
    // Has no address, since the getter may return a temporary. The getter alone determines the
    // type, and the setter is handed a const reference to that.
    Member member{.name = name, .type = &TypeOf<Value>, .marks = std::move(marks)};
    member.get = [](const void* object, void* value) {
      *static_cast<Value*>(value) = std::invoke(Getter, *static_cast<const Class*>(object));
    };
    // Without a setter, set stays empty and the property can only be read.
    if constexpr (!std::is_null_pointer_v<decltype(Setter)>) {
      member.set = [](void* object, const void* value) {
        std::invoke(Setter, *static_cast<Class*>(object), *static_cast<const Value*>(value));
      };
    }
    type.members.push_back(std::move(member));
    return *this;
  }

 private:
  Type& type;
};

namespace detail {

// A Describe inherited from a base doesn't count if it takes the Description of that base, for
// this one doesn't convert to it. Each class thus needs its own.
template <class T>
concept DescribesItself = requires(Description<T>& type) {
  T::Describe(type);
};
// Found by argument-dependent lookup: the namespace of T belongs to Description<T>, too.
template <class T>
concept DescribedOutside = requires(Description<T>& type) {
  Describe(type);
};
// The function is inherited and static, so it learns the derived class only from the explicit T.
template <class T>
concept CompletedByBase = requires(Description<T>& type) {
  T::template CompleteDescription<T>(type);
};
// Its objects tell their type themselves, because the compiler's name for it is another one.
template <class T>
concept KnowsItsType = requires(const T& object) {
  { object.GetType() } -> std::same_as<const Type&>;
};

template <class T>
inline constexpr bool IsList = false;
// std::vector<bool> is left out because its elements are bits without an address, which
// DescribeList must return.
template <class E, class A>
inline constexpr bool IsList<std::vector<E, A>> = !std::same_as<E, bool>;

template <class T>
inline constexpr bool IsSet = false;
template <class E, class... O>
inline constexpr bool IsSet<std::set<E, O...>> = true;
template <class E, class... O>
inline constexpr bool IsSet<std::unordered_set<E, O...>> = true;

template <class T>
inline constexpr bool IsMap = false;
template <class K, class V, class... O>
inline constexpr bool IsMap<std::map<K, V, O...>> = true;
template <class K, class V, class... O>
inline constexpr bool IsMap<std::unordered_map<K, V, O...>> = true;

template <class T>
inline constexpr bool IsOptional = false;
template <class E>
inline constexpr bool IsOptional<std::optional<E>> = true;

template <class T>
inline constexpr bool IsPointer = false;
// Pointers to void have no type to describe, and those to const couldn't hand out the writable
// address that target returns.
template <class E>
inline constexpr bool IsPointer<std::shared_ptr<E>> = !std::is_void_v<E> && !std::is_const_v<E>;

// The standard's containers claim to compare whatever they hold.
template <class T>
constexpr bool IsComparable() {
  // Asks the innermost element instead: a list of optionals of X is comparable if X is. Otherwise
  // equals in MakeType would be instantiated and fail to compile. Of a map only the values are
  // asked.
  if constexpr (IsList<T> || IsOptional<T>)
    return IsComparable<typename T::value_type>();
  else if constexpr (IsMap<T>)
    return IsComparable<typename T::mapped_type>();
  else
    return std::equality_comparable<T>;
}

template <class T>
void DescribeNumber(Type& type) {
  if constexpr (std::is_enum_v<T>)
    type.isUnsigned = std::is_unsigned_v<std::underlying_type_t<T>>;
  else
    type.isUnsigned = std::is_unsigned_v<T>;
  // Integers travel as int64_t. The largest uint64_t arrives as -1 and is restored by fromInteger;
  // isUnsigned tells such a case apart. Nothing checks the range on the way back: 300 put into a
  // uint8_t becomes 44.
  type.toInteger = [](const void* value) { return int64_t(*static_cast<const T*>(value)); };
  type.fromInteger = [](void* value, int64_t number) { *static_cast<T*>(value) = T(number); };
  if constexpr (!std::is_enum_v<T>) {
    type.toReal = [](const void* value) { return double(*static_cast<const T*>(value)); };
    type.fromReal = [](void* value, double number) { *static_cast<T*>(value) = T(number); };
  }
}

template <class T>
void DescribeContainer(Type& type) {
  type.count = [](const void* container) { return static_cast<const T*>(container)->size(); };
  type.clear = [](void* container) { static_cast<T*>(container)->clear(); };
}

template <class T>
void DescribeList(Type& type) {
  type.element = &TypeOf<typename T::value_type>;
  // The index isn't checked. The address holds only until the list grows, as append may move the
  // elements.
  type.at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
  if constexpr (std::is_default_constructible_v<typename T::value_type>)
    type.append = [](void* list) -> void* { return &static_cast<T*>(list)->emplace_back(); };
}

template <class T>
void DescribeSet(Type& type) {
  using Element = typename T::value_type;
  type.element = &TypeOf<Element>;
  // An element can't be changed once it is in the set, so it must be complete before, and null is
  // returned instead of a place to fill in. A duplicate leaves the set as it is.
  type.insert = [](void* set, const void* element) -> void* {
    static_cast<T*>(set)->insert(*static_cast<const Element*>(element));
    return nullptr;
  };
  // The visitor is a plain function pointer, so its state travels in context. A set passes null
  // where a map passes the value.
  type.visit = [](const void* set, void* context, void (*visitor)(void*, const void*, const void*)) {
    for (const auto& element : *static_cast<const T*>(set)) visitor(context, &element, nullptr);
  };
}

template <class T>
void DescribeMap(Type& type) {
  using Key = typename T::key_type;
  type.key = &TypeOf<Key>;
  type.element = &TypeOf<typename T::mapped_type>;
  // Returns the place of the value, to be filled in afterwards. A new key gets a default value; a
  // key that is already there keeps its old one until the caller overwrites it.
  type.insert = [](void* map, const void* key) -> void* {
    return &(*static_cast<T*>(map))[*static_cast<const Key*>(key)];
  };
  type.visit = [](const void* map, void* context, void (*visitor)(void*, const void*, const void*)) {
    for (const auto& [key, value] : *static_cast<const T*>(map)) visitor(context, &key, &value);
  };
}

template <class T>
void DescribeOptional(Type& type) {
  using Value = typename T::value_type;
  type.element = &TypeOf<Value>;
  type.clear = [](void* optional) { static_cast<T*>(optional)->reset(); };
  // Null means empty. The const is cast away because the same function serves readers and writers.
  type.target = [](const void* optional) -> void* {
    const auto& held = *static_cast<const T*>(optional);
    return held ? const_cast<Value*>(&*held) : nullptr;
  };
  if constexpr (std::is_default_constructible_v<Value>)
    type.emplace = [](void* optional) -> void* { return &static_cast<T*>(optional)->emplace(); };
}

template <class T>
void DescribePointer(Type& type) {
  using Value = typename T::element_type;
  type.element = &TypeOf<Value>;
  type.clear = [](void* pointer) { static_cast<T*>(pointer)->reset(); };
  type.target = [](const void* pointer) -> void* { return static_cast<const T*>(pointer)->get(); };
  // Makes exactly a Value, never a class derived from it; for those there is reset. An abstract
  // Value has no emplace.
  if constexpr (std::is_default_constructible_v<Value>)
    type.emplace = [](void* pointer) -> void* { return (*static_cast<T*>(pointer) = std::make_shared<Value>()).get(); };
  // Shares an object that was made as another type. It starts as the address of a `made` and moves
  // by baseOffset at each step up to Value: 16 and then 8 make 24. The pointer then refers to that
  // part but owns the whole object. Value must be made itself or one of its described bases, since
  // the loop also stops where no base is left.
  type.reset = [](void* pointer, std::shared_ptr<void> object, const Type& made) {
    char* address = static_cast<char*>(object.get());
    for (const Type* at = &made; at->id != typeid(Value) && at->base; at = &at->base()) address += at->baseOffset;
    *static_cast<T*>(pointer) = T(std::move(object), reinterpret_cast<Value*>(address));
  };
  // Tells the type of the object that is held, which may be derived from Value, and stores where
  // that object begins. Null is returned for an empty pointer.
  type.actual = [](const void* pointer, void** object) -> const Type* {
    const auto& held = *static_cast<const T*>(pointer);
    *object = held.get();
    if constexpr (KnowsItsType<Value>) {
      if (!held) return nullptr;
      *object = dynamic_cast<void*>(held.get());
      // The dynamic_cast to void gives the start of the most derived object, which is what the
      // functions of its Type expect.
      return &held->GetType();
    } else if constexpr (std::is_polymorphic_v<Value>) {
      if (!held) return nullptr;
      // If FindType knows no such type, the object is treated as a plain Value, at the address of
      // its Value part.
      if (const Type* actual = FindType(std::type_index(typeid(*held)))) {
        *object = dynamic_cast<void*>(held.get());
        return actual;
      }
    }
    return held ? &TypeOf<Value>() : nullptr;
  };
}

template <class T>
Type MakeType() {
  // BoxedValue, for one, keeps large values in a byte array from new, which is aligned for
  // ordinary types only.
  static_assert(alignof(T) <= alignof(std::max_align_t), "Values of described types lie in plain memory");
  Type type;
  type.id = typeid(T);
  type.size = sizeof(T);
  type.alignment = alignof(T);
  type.destroy = [](void* value) { static_cast<T*>(value)->~T(); };
  // construct expects raw memory, whereas assign and renew below expect a living value.
  if constexpr (std::is_default_constructible_v<T>) type.construct = [](void* memory) { new (memory) T(); };
  if constexpr (std::is_copy_assignable_v<T>)
    type.assign = [](void* value, const void* from) { *static_cast<T*>(value) = *static_cast<const T*>(from); };
  if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>)
    type.renew = [](void* value) { *static_cast<T*>(value) = T(); };
  if constexpr (IsComparable<T>())
    type.equals = [](const void* a, const void* b) -> bool {
      return *static_cast<const T*>(a) == *static_cast<const T*>(b);
    };

  // The order matters: bool is std::integral as well, so it must be asked for first. A type that
  // fits no branch keeps the default kind and has only the operations set above.
  if constexpr (std::same_as<T, bool>) {
    type.kind = TypeKind::Boolean;
    DescribeNumber<T>(type);
  } else if constexpr (std::integral<T>) {
    type.kind = TypeKind::Integer;
    DescribeNumber<T>(type);
  } else if constexpr (std::floating_point<T>) {
    type.kind = TypeKind::Real;
    DescribeNumber<T>(type);
  } else if constexpr (std::is_enum_v<T>) {
    type.kind = TypeKind::Enumeration;
    DescribeNumber<T>(type);
    if constexpr (NamedEnum<T>)
      for (const auto& entry : EnumNames(T{})) type.names.push_back({int64_t(entry.value), entry.name});
  } else if constexpr (std::same_as<T, std::string>) {
    type.kind = TypeKind::Text;
  } else if constexpr (IsList<T>) {
    type.kind = TypeKind::List;
    DescribeContainer<T>(type);
    DescribeList<T>(type);
  } else if constexpr (IsSet<T>) {
    type.kind = TypeKind::Set;
    DescribeContainer<T>(type);
    DescribeSet<T>(type);
  } else if constexpr (IsMap<T>) {
    type.kind = TypeKind::Map;
    DescribeContainer<T>(type);
    DescribeMap<T>(type);
  } else if constexpr (IsOptional<T>) {
    type.kind = TypeKind::Optional;
    DescribeOptional<T>(type);
  } else if constexpr (IsPointer<T>) {
    type.kind = TypeKind::Pointer;
    DescribePointer<T>(type);
  } else if constexpr (DescribesItself<T> || DescribedOutside<T>) {
    type.kind = TypeKind::Object;
    // Set before Describe runs, so that a Factory named there replaces it.
    if constexpr (std::is_default_constructible_v<T>)
      type.create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
    Description<T> description(type);
    if constexpr (DescribesItself<T>)
      T::Describe(description);
    else
      Describe(description);
    // Comes last, so that the base sees the finished description through SoFar and may change it.
    if constexpr (CompletedByBase<T>) T::template CompleteDescription<T>(description);
  }
  return type;
}

}  // namespace detail

template <class T>
const Type& TypeOf() {
  // Made once, even if several threads ask at the same time, and its address stays the same from
  // then on. A Describe must not call TypeOf for its own class, directly or through others,
  // because this initialization would be entered again.
  static const Type type = detail::MakeType<T>();
  return type;
}

}  // namespace base
