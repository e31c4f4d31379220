#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/Describe.h"
#include "base/Event.h"
#include "ui/tree/DisposeOnDestroy.h"

// The objects of the UI: controls, and the addons attached to them.
//
//   auto button = ui::Create<Button>();            // alone; a parent's AddChild<Button>() makes and inserts it at once
//   button->Destroy();                             // ends it; the object stays readable for whoever still holds it
//
// **Holding them.** Parents own their children, entities their addons. Plain pointers, as Parent() and GetById() give
// them, are good until the end of the frame, even when the object is destroyed meanwhile. Who keeps one longer holds a
// shared_ptr (its own parts) or a weak_ptr (all others): Shared(pointer), Weak(pointer).
//
// **Making them.** Only Create makes them; a class is abstract until it completes it. In this order run
//   1. the C++ constructors, from base to derived: defaults of fields. There is no tree yet, no GetType() and no
//   Shared(this);
//   2. BeforeCreateHierarchy and CreateHierarchy: the skin's children, and what the skin sets;
//   3. the style sheets of the class;
//   4. OnConstructed(arguments of Create): subscriptions, timers, and whatever must hold against skin and styles.
//      A class that declares it calls the one of its base first. Its parameters are those of Create.
// Every class describes itself (base/Describe.h), at least with its name and base.
namespace ui {

// Marks fields of a control that its skin fills with the child of that id.
inline constexpr std::string_view FilledBySkin = "FilledBySkin";
// And so the class, of which none can be made without a skin.
inline constexpr std::string_view NeedsSkin = "NeedsSkin";

namespace detail {

template <auto Field>
constexpr std::string_view FieldName() {
  constexpr std::string_view Start = "Field = ";
  const std::string_view function = __PRETTY_FUNCTION__;  // "... [with auto Field = &ui::ShopPopup::buy; ...]"
  const size_t start = function.find(Start) + Start.size();
  const std::string_view field = function.substr(start, function.find_first_of(";]", start) - start);
  return field.substr(field.rfind(':') + 1);
}

}  // namespace detail

// Describes such fields by their own names:
//
//   std::shared_ptr<ui::Label> title;
//   std::shared_ptr<ui::Button> buy;
//
//   using Self = ShopPopup;
//   ui::SkinParts<&Self::title, &Self::buy>(type);
template <auto... Fields, class T>
void SkinParts(base::Description<T>& type) {
  (type.template Field<Fields>(detail::FieldName<Fields>(), {FilledBySkin}), ...);
}

enum class ObjectState : int32_t { New, Initialized, Destroying, Destroyed };

class EntityObject : public std::enable_shared_from_this<EntityObject> {
 public:
  EntityObject(const EntityObject&) = delete;
  EntityObject& operator=(const EntityObject&) = delete;
  virtual ~EntityObject() = default;

  static void Describe(base::Description<EntityObject>& type);
  // Gives every derived class that needs no arguments its factory.
  template <class T>
  static void CompleteDescription(base::Description<T>& type);

  virtual const base::Type& GetType() const = 0;

  const std::string& Id() const { return id; }  // need not be unique
  void SetId(std::string value) { id = std::move(value); }

  void Init();     // once
  void Destroy();  // once; whatever fails in it is dropped, and the object is destroyed all the same
  void Dispose() { Destroy(); }
  bool IsInitialized() const { return state == ObjectState::Initialized; }
  bool IsDestroyed() const { return state >= ObjectState::Destroying; }

  base::Event<> Initialized;
  base::Event<> Destroyed;

  // Subscriptions that end with this object: to an event of a control, to a QvDelegate, or to a plain event and its
  // owner. Subscribing {this, ...} in another way is right only for the events of its own parts.
  //   SafeSubscribe(button->Click(), {this, &Shop::OnBuy});
  //   SafeSubscribe(wallet.Changed, {this, &Shop::OnWalletChanged});
  //   SafeSubscribe(*target, target->SizeChanged, {this, &Tooltip::Place});
  void SafeSubscribe(const EventProperty& event, IEventDispatcher::Handler handler);
  void SafeSubscribe(const EventProperty& event, IEventDispatcher::PlainHandler handler);
  template <class... Args>
  void SafeSubscribe(core::QvDelegate<Args...>& event, std::type_identity_t<base::Callback<void(Args...)>> handler) {
    if (auto* disposables = Disposables()) disposables->Subscribe(event, std::move(handler));
  }
  template <class... Args>
  requires(sizeof...(Args) > 0) void SafeSubscribe(core::QvDelegate<Args...>& event, base::Callback<void()> handler) {
    if (auto* disposables = Disposables()) disposables->Subscribe(event, std::move(handler));
  }
  template <class... Args>
  void SafeSubscribe(const EntityObject& owner, base::Event<Args...>& event,
                     std::type_identity_t<base::Callback<void(Args...)>> handler) {
    if (auto* disposables = Disposables()) disposables->Subscribe(owner.weak_from_this(), event, std::move(handler));
  }

  // Calls Dispose() of a task, an animation and the like when this object is destroyed; at once when it is already.
  // An animation that is over is let go when the next one comes.
  template <class T>
  void AutoDispose(std::shared_ptr<T> disposable) {
    if (auto* disposables = Disposables())
      disposables->Add(std::move(disposable));
    else
      disposable->Dispose();
  }

  // They end with this object; on a destroyed one they never run.
  std::shared_ptr<core::ITimer> StartTimer(float delaySeconds, base::Callback<void()> callback);
  std::shared_ptr<core::ITimer> StartRepeatingTimer(float delaySeconds, base::Callback<void()> callback);

  // Destroyed objects are kept until the frame's end, which takes them here, finishes with them and drops them.
  static std::vector<std::shared_ptr<EntityObject>> TakeDestroyed();
  // For one that is let go while its own handlers may be running.
  static void KeepForFrame(std::shared_ptr<EntityObject> object);

 protected:
  EntityObject() = default;

  virtual void Build() {}  // steps 2 and 3 of its making
  void OnConstructed() { isConstructed = true; }

  virtual void OnDestroy() { state = ObjectState::Destroyed; }
  virtual void OnDestroyFinished() {}

  ObjectState state = ObjectState::New;

 private:
  template <class T>
  friend class Created;

  DisposeOnDestroy* Disposables();  // none when it is destroyed
  std::shared_ptr<core::ITimer> OwnTimer(std::shared_ptr<core::ITimer> timer);

  bool isConstructed = false;
  std::string id;
  std::unique_ptr<DisposeOnDestroy> disposables;
};

// A plain pointer as one that keeps the object, or watches it. None stays none.
template <class T>
std::shared_ptr<T> Shared(T* object) {
  return object ? std::static_pointer_cast<T>(object->shared_from_this()) : nullptr;
}
template <class T>
std::weak_ptr<T> Weak(T* object) {
  return Shared(object);
}

namespace detail {
[[noreturn]] void ThrowUnfinished(const base::Type& type);
bool HasFieldsOfSkin(const base::Type& type);
}  // namespace detail

// Completes a class: what Create really makes.
template <class T>
class Created final : public T {
 public:
  const base::Type& GetType() const override { return base::TypeOf<T>(); }

  template <class... Args>
  void Construct(Args&&... args) {
    static_assert(base::detail::DescribesItself<T>, "The class needs a Describe of its own");
    this->Build();
    this->OnConstructed(std::forward<Args>(args)...);
    if (!this->isConstructed) detail::ThrowUnfinished(GetType());
  }

  template <class... Args>
  static constexpr bool IsConstructible = requires(Created& object, Args&&... args) {
    object.OnConstructed(std::forward<Args>(args)...);
  };
};

namespace detail {

// An object that nobody holds any more is destroyed before its memory goes, so that its subscriptions end.
template <class T>
struct EntityAllocator : std::allocator<T> {
  EntityAllocator() = default;
  template <class Other>
  EntityAllocator(const EntityAllocator<Other>&) {}

  template <class Object>
  void destroy(Object* object) {
    if constexpr (std::is_base_of_v<EntityObject, Object>) object->Destroy();
    object->~Object();
  }
};

}  // namespace detail

template <class T, class... Args>
std::shared_ptr<T> Create(Args&&... args) {
  const auto object = std::allocate_shared<Created<T>>(detail::EntityAllocator<Created<T>>());
  object->Construct(std::forward<Args>(args)...);
  return object;
}

template <class T>
void EntityObject::CompleteDescription(base::Description<T>& type) {
  if (detail::HasFieldsOfSkin(type.SoFar())) type.Mark(NeedsSkin);
  if constexpr (!std::is_abstract_v<Created<T>> && Created<T>::template IsConstructible<>)
    type.Factory([]() -> std::shared_ptr<void> { return Create<T>(); });
}

// Makes an object of a class known only at run time. Throws when the class isn't a T or needs arguments.
std::shared_ptr<EntityObject> Create(const base::Type& type);

}  // namespace ui
