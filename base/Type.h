#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// What a type looks like at run time: read by JSON, settings, skins, styles, animations and inspectors.
// base/Describe.h says how a class gets its description, and gives it: TypeOf<Player>().
namespace base {

struct Type;
using TypeGetter = const Type& (*)();  // deferred, because types may contain each other

enum class TypeKind { Boolean, Integer, Real, Text, Enumeration, Object, List, Set, Map, Optional, Pointer, Opaque };

// Marks that JSON and other writers of whole objects know.
constexpr std::string_view NonPublic = "NonPublic";          // seen only by those who want an object's complete state
constexpr std::string_view NonSerialized = "NonSerialized";  // read, but never written
constexpr std::string_view TypeHint = "TypeHint";            // written with the type that the value really has

// A field or property. Values pass as addresses of the member's exact type.
struct Member {
  std::string_view name;
  TypeGetter type = nullptr;
  void (*get)(const void* object, void* value) = nullptr;  // assigns to a living value
  void (*set)(void* object, const void* value) = nullptr;  // none where it is read-only
  void* (*address)(void* object) = nullptr;                // of fields only
  std::vector<std::string_view> marks = {};

  bool IsProperty() const { return address == nullptr; }
  bool HasMark(std::string_view mark) const;
};

// A member together with where its class lies inside the object that was asked.
struct FoundMember {
  const Member* member = nullptr;
  ptrdiff_t offset = 0;

  explicit operator bool() const { return member != nullptr; }
  void Get(const void* object, void* value) const { member->get(static_cast<const char*>(object) + offset, value); }
  void Set(void* object, const void* value) const { member->set(static_cast<char*>(object) + offset, value); }
  void* Address(void* object) const { return member->address(static_cast<char*>(object) + offset); }
};

class Value;

// Something that an object can be told to do by name.
struct Method {
  std::string_view name;
  std::vector<TypeGetter> parameters = {};
  std::vector<std::string_view> marks = {};
  Value (*call)(void* object, const Value* arguments) = nullptr;  // each argument of exactly its parameter's type
};

struct Type {
  // "Player", or what was given to Describe. Lists and the like have none.
  std::string name;
  TypeKind kind = TypeKind::Opaque;
  std::type_index id = typeid(void);
  size_t size = 0;
  size_t alignment = 1;

  void (*construct)(void* memory) = nullptr;  // none where there is no default value
  void (*destroy)(void* value) = nullptr;
  void (*assign)(void* value, const void* from) = nullptr;  // none where it can't be copied
  void (*renew)(void* value) = nullptr;                     // back to its default value
  bool (*equals)(const void* a, const void* b) = nullptr;   // none where it can't be compared

  // Booleans, integers and enumerations; out of range wraps around.
  int64_t (*toInteger)(const void* value) = nullptr;
  void (*fromInteger)(void* value, int64_t number) = nullptr;
  bool isUnsigned = false;
  // Integers and reals.
  double (*toReal)(const void* value) = nullptr;
  void (*fromReal)(void* value, double number) = nullptr;

  struct Name {
    int64_t value;
    std::string_view name;
  };
  std::vector<Name> names;  // of enumerations, in the order of their declaration

  // Lists and sets: the element's type. Optionals and pointers: the target's. Maps: the value's.
  TypeGetter element = nullptr;
  TypeGetter key = nullptr;

  size_t (*count)(const void* container) = nullptr;
  void (*clear)(void* container) = nullptr;  // also empties optionals and pointers
  void* (*at)(void* list, size_t index) = nullptr;
  void* (*append)(void* list) = nullptr;                  // a new element with its default value
  void* (*insert)(void* map, const void* key) = nullptr;  // the key's value, made where it is absent; none for sets
  // Sets give each element as the key.
  void (*visit)(const void* map, void* context,
                void (*visitor)(void* context, const void* key, const void* value)) = nullptr;

  void* (*target)(const void* pointer) = nullptr;  // optionals and pointers: null when empty
  void* (*emplace)(void* pointer) = nullptr;       // fills it with a new default value
  // Pointers: takes over an object of a derived type, which the type's `create` made.
  void (*reset)(void* pointer, std::shared_ptr<void> object, const Type& type) = nullptr;
  // Pointers to polymorphic objects: the type that the object really has, and its address as such.
  const Type* (*actual)(const void* pointer, void** object) = nullptr;

  // Objects.
  TypeGetter base = nullptr;
  ptrdiff_t baseOffset = 0;
  std::shared_ptr<void> (*create)() = nullptr;  // none for abstract classes
  std::vector<Member> members;                  // its own, in the order of their description
  std::vector<Method> methods;                  // likewise
  std::vector<std::string_view> marks;

  // Of templates with one argument: Property<float> is an instance of "Property" for float.
  std::string_view genericDefinition;
  TypeGetter genericArgument = nullptr;

  struct Conversion {
    TypeGetter to = nullptr;
    void (*convert)(const void* value, void* converted) = nullptr;  // assigns to a living value
  };
  std::vector<Conversion> conversions;  // that a value makes without being asked

  bool Is(const Type& other) const;  // the same or derived from it
  bool HasMark(std::string_view mark) const;
  FoundMember Find(std::string_view member) const;  // its own members first, then those of its bases
  std::vector<FoundMember> AllMembers() const;      // those of the lowest base first
};

// Types by name, in the order of their registration. Every room registers its own from an explicit call at start-up.
void RegisterType(const Type& type);
const Type* FindType(std::string_view name);
const Type* FindType(std::type_index id);
std::span<const Type* const> AllTypes();

template <class T>
const Type& TypeOf();

// What the compiler's name for a type or function says to people.
std::string Demangle(const char* name);

// "Player" and "game.Player" for game::Player.
std::string ShortName(std::type_index type);
std::string FullName(std::type_index type);

template <class... Ts>
void RegisterTypes() {
  (RegisterType(TypeOf<Ts>()), ...);
}

}  // namespace base
