/*
 * Runs the life of a UI object from New through Initialized and Destroying to Destroyed. What it
 * subscribes to or starts is gathered in a DisposeOnDestroy, made at first need and ended first on
 * destruction. Destroyed objects are parked in a shared list until TakeDestroyed collects them,
 * which keeps plain pointers readable meanwhile. Objects can also be created here from a type
 * known at run time.
 */
#include "ui/tree/EntityObject.h"

#include "base/Exception.h"

namespace ui {
namespace {

// Never freed: objects that end with the process may still come here.
std::vector<std::shared_ptr<EntityObject>>& Graveyard() {
  static auto& graveyard = *new std::vector<std::shared_ptr<EntityObject>>;
  return graveyard;
}

template <class Action>
void Guarded(Action action) {
  try {
    action();
  } catch (...) {}
}

}  // namespace

void EntityObject::Describe(base::Description<EntityObject>& type) {
  type.Name("EntityObject").Property<&EntityObject::Id, &EntityObject::SetId>("Id");
}

void EntityObject::Init() {
  if (state != ObjectState::New) return;
  // Set before the event, so handlers see an initialized object and another Init from them does
  // nothing.
  state = ObjectState::Initialized;
  Initialized();
}

void EntityObject::Destroy() {
  if (IsDestroyed()) return;
  // The lock fails when the last holder has already gone and EntityAllocator calls this; the
  // memory then goes right afterwards, so the object can't be kept.
  if (auto self = weak_from_this().lock()) KeepForFrame(std::move(self));
  // From here on a repeated Destroy returns at once, and Disposables() gives none.
  state = ObjectState::Destroying;
  // Ends subscriptions and timers before OnDestroy takes the object apart, so they don't call into
  // a half-destroyed one.
  disposables.reset();
  // An exception in OnDestroy also skips the Destroyed event, but not OnDestroyFinished, which is
  // guarded separately.
  Guarded([this] {
    OnDestroy();
    Destroyed();
  });
  // Set again because an OnDestroy that throws may not have reached the base's, which sets it.
  state = ObjectState::Destroyed;
  Guarded([this] { OnDestroyFinished(); });
}

DisposeOnDestroy* EntityObject::Disposables() {
  if (!disposables && !IsDestroyed()) disposables = std::make_unique<DisposeOnDestroy>();
  return disposables.get();
}

void EntityObject::SafeSubscribe(const EventProperty& event, IEventDispatcher::Handler handler) {
  // Throws std::bad_cast when the event's target is no EntityObject. The owner is watched weakly,
  // so that unsubscribing is skipped once it is gone.
  const auto& owner = dynamic_cast<const EntityObject&>(event.Target());
  if (auto* own = Disposables()) own->Subscribe(owner.weak_from_this(), event, std::move(handler));
}

void EntityObject::SafeSubscribe(const EventProperty& event, IEventDispatcher::PlainHandler handler) {
  const auto& owner = dynamic_cast<const EntityObject&>(event.Target());
  if (auto* own = Disposables()) own->Subscribe(owner.weak_from_this(), event, std::move(handler));
}

// The timer is already running when it comes here, so a destroyed object has to stop it. The
// caller gets it back in either case.
std::shared_ptr<core::ITimer> EntityObject::OwnTimer(std::shared_ptr<core::ITimer> timer) {
  if (auto* own = Disposables())
    own->Add(timer);
  else
    timer->Terminate();
  return timer;
}

std::shared_ptr<core::ITimer> EntityObject::StartTimer(float delaySeconds, base::Callback<void()> callback) {
  return OwnTimer(core::QvTimer::Starter().Start(delaySeconds, std::move(callback)));
}

std::shared_ptr<core::ITimer> EntityObject::StartRepeatingTimer(float delaySeconds, base::Callback<void()> callback) {
  return OwnTimer(core::QvTimer::Starter().Repeat(delaySeconds, std::move(callback)));
}

void EntityObject::KeepForFrame(std::shared_ptr<EntityObject> object) { Graveyard().push_back(std::move(object)); }
// Leaves an empty list behind, so objects destroyed while the caller works through this batch go
// into the next.
std::vector<std::shared_ptr<EntityObject>> EntityObject::TakeDestroyed() { return std::exchange(Graveyard(), {}); }

bool detail::HasFieldsOfSkin(const base::Type& type) {
  return std::ranges::any_of(type.members, [](const base::Member& member) { return member.HasMark(FilledBySkin); });
}

void detail::ThrowUnfinished(const base::Type& type) {
  throw base::InvalidOperationException(type.name + "::OnConstructed doesn't call that of its base");
}

std::shared_ptr<EntityObject> Create(const base::Type& type) {
  if (!type.Is(base::TypeOf<EntityObject>())) throw base::InvalidCastException(type.name + " is no UI object");
  // A class has a factory when it can be completed and its OnConstructed accepts no arguments.
  if (!type.create) throw base::InvalidOperationException(type.name + " can't be made without arguments");
  std::shared_ptr<EntityObject> object;
  // The factory returns a shared_ptr<void>, which has lost the class, so `type` is passed along
  // for the way back to EntityObject.
  base::TypeOf<std::shared_ptr<EntityObject>>().reset(&object, type.create(), type);
  return object;
}

}  // namespace ui
