#pragma once

#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>

#include "base/Callback.h"
#include "base/Describe.h"
#include "core/registry/GenericSingleton.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneNode.h"

namespace core {

// Which classes the game wants where the library only knows what they are for. Three answers stand side by side for
// each type, and none of them stands in for another: factories (one for each list of arguments), one instance, and a
// type that substitutes it. What is registered last counts.
class IoCContainer {
 public:
  template <class T, class... Params>
  using Factory = base::Callback<std::shared_ptr<T>(Params...)>;

  template <class T, class... Params>
  void Register(std::type_identity_t<Factory<T, Params...>> factory) {
    mappings[typeid(T)].factories[typeid(T * (Params...))] =
        std::make_shared<const Factory<T, Params...>>(std::move(factory));
  }
  // A new Implementation each time.
  template <class T, class Implementation = T>
  void Register() {
    Register<T>([]() -> std::shared_ptr<T> { return std::make_shared<Implementation>(); });
  }
  template <class T>
  void RegisterInstance(std::type_identity_t<std::shared_ptr<T>> instance) {
    mappings[typeid(T)].instance = std::move(instance);
  }
  template <class Original, class Substitution>
  void RegisterType() {
    Mapping& mapping = mappings[typeid(Original)];
    mapping.substitution = &base::TypeOf<Substitution>();
    mapping.addComponent = nullptr;
    if constexpr (std::derived_from<Substitution, platform::Component>)
      mapping.addComponent = [](platform::SceneNode& node) -> platform::Component& {
        return node.AddComponent<Substitution>();
      };
  }

  template <class T, class... Params>
  bool Has() const {
    return FindFactory<T, Params...>() != nullptr;
  }
  template <class T>
  bool HasInstance() const {
    return ResolveInstanceSafe<T>() != nullptr;
  }
  template <class T>
  bool HasType() const {
    return ResolveTypeSafe<T>() != nullptr;
  }

  // These throw where nothing is registered. Resolve calls the factory each time.
  template <class T, class... Params>
  std::shared_ptr<T> Resolve(std::type_identity_t<Params>... params) const {
    const auto* factory = FindFactory<T, Params...>();
    if (!factory) FailFactory(typeid(T), typeid(T * (Params...)));
    return (*factory)(std::forward<Params>(params)...);
  }
  template <class T>
  std::shared_ptr<T> ResolveInstance() const {
    if (auto instance = ResolveInstanceSafe<T>()) return instance;
    Fail("Instance not registered for type:", typeid(T));
  }
  template <class T>
  const base::Type& ResolveType() const {
    if (const base::Type* type = ResolveTypeSafe<T>()) return *type;
    Fail("Substitution type not registered for type:", typeid(T));
  }

  // None where nothing is registered.
  template <class T>
  std::shared_ptr<T> ResolveInstanceSafe() const {
    const Mapping* mapping = Find(typeid(T));
    return mapping ? std::static_pointer_cast<T>(mapping->instance) : nullptr;
  }
  template <class T>
  const base::Type* ResolveTypeSafe() const {
    const Mapping* mapping = Find(typeid(T));
    return mapping ? mapping->substitution : nullptr;
  }

  // How a node gets a component of the substitution type; none where that is no component.
  using AddComponent = platform::Component& (*)(platform::SceneNode&);
  template <class T>
  AddComponent ResolveComponentSafe() const {
    const Mapping* mapping = Find(typeid(T));
    return mapping ? mapping->addComponent : nullptr;
  }

 private:
  friend const void* detail::FindFactory(std::type_index type, std::type_index signature);
  friend void detail::ThrowNoFactory(std::type_index type, std::type_index signature);

  struct Mapping {
    std::unordered_map<std::type_index, std::shared_ptr<const void>> factories;  // by result and arguments
    std::shared_ptr<void> instance;
    const base::Type* substitution = nullptr;
    AddComponent addComponent = nullptr;
  };

  template <class T, class... Params>
  const Factory<T, Params...>* FindFactory() const {
    return static_cast<const Factory<T, Params...>*>(FindFactory(typeid(T), typeid(T * (Params...))));
  }

  const Mapping* Find(std::type_index type) const;
  const void* FindFactory(std::type_index type, std::type_index signature) const;
  [[noreturn]] void FailFactory(std::type_index type, std::type_index signature) const;
  [[noreturn]] static void Fail(const char* message, std::type_index type);

  std::unordered_map<std::type_index, Mapping> mappings;
};

// The registry of the running game. Start-up fills it before other threads begin; from then on it is only read.
//
//   InjectionMapper::Register<AppSettings>([] { return std::make_shared<AppSettingsClean>(); });
//   InjectionMapper::Register<IServerClock, Session&, const SessionSettings&>(&MakeServerClock);
//   auto clock = InjectionMapper::Resolve<IServerClock, Session&, const SessionSettings&>(session, settings);
class InjectionMapper {
 public:
  template <class T, class... Params>
  static void Register(std::type_identity_t<IoCContainer::Factory<T, Params...>> factory) {
    Container().Register<T, Params...>(std::move(factory));
  }
  template <class T>
  static void RegisterInstance(std::type_identity_t<std::shared_ptr<T>> instance) {
    Container().RegisterInstance<T>(std::move(instance));
  }
  template <class Original, class Substitution>
  static void RegisterType() {
    Container().RegisterType<Original, Substitution>();
  }

  template <class T, class... Params>
  static bool Has() {
    return Container().Has<T, Params...>();
  }
  template <class T>
  static bool HasInstance() {
    return Container().HasInstance<T>();
  }
  template <class T>
  static bool HasType() {
    return Container().HasType<T>();
  }

  template <class T, class... Params>
  static std::shared_ptr<T> Resolve(std::type_identity_t<Params>... params) {
    return Container().Resolve<T, Params...>(std::forward<Params>(params)...);
  }
  template <class T>
  static std::shared_ptr<T> ResolveInstance() {
    return Container().ResolveInstance<T>();
  }
  template <class T>
  static std::shared_ptr<T> ResolveInstanceSafe() {
    return Container().ResolveInstanceSafe<T>();
  }
  template <class T>
  static const base::Type& ResolveType() {
    return Container().ResolveType<T>();
  }

  template <class T>
  static IoCContainer::AddComponent ResolveComponentSafe() {
    return Container().ResolveComponentSafe<T>();
  }

  // What is registered in the copy stays there; both hand out the same instances.
  static IoCContainer CreateDeepCopy() { return Container(); }

  // Forgets everything, when a game ends and another may begin in this process.
  static void Clear() { Container() = {}; }

 private:
  friend const void* detail::FindFactory(std::type_index type, std::type_index signature);
  friend void detail::ThrowNoFactory(std::type_index type, std::type_index signature);

  static IoCContainer& Container();
};

}  // namespace core
