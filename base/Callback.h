#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>

namespace base {

template <class Signature>
class Callback;

// Something to call later that can be compared, so that whoever subscribed it can take it away again.
//
//   button.Click += Callback<void()>(this, &Shop::OnBuy);
//   button.Click -= Callback<void()>(this, &Shop::OnBuy);
//
// Equal are: the same member function of the same object, the same free function, and copies of one callback that
// was made from a lambda. A lambda written twice gives two different callbacks.
// An object passed to it must outlive the callback; WhileAlive lifts that.
template <class Result, class... Args>
class Callback<Result(Args...)> {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}
  Callback(Result (*function)(Args...)) { Bind(&CallFunction, nullptr, function); }

  template <class Object, class Class>
  requires std::derived_from<Object, Class> Callback(Object* object, Result (Class::*method)(Args...)) {
    Bind(&CallMethod<Class, decltype(method)>, static_cast<Class*>(object), method);
  }

  template <class Object, class Class>
  requires std::derived_from<Object, Class> Callback(const Object* object, Result (Class::*method)(Args...) const) {
    Bind(&CallMethod<const Class, decltype(method)>, const_cast<Class*>(static_cast<const Class*>(object)), method);
  }

  template <class Lambda>
  requires(!std::same_as<std::remove_cvref_t<Lambda>, Callback> && std::is_invocable_r_v<Result, Lambda&, Args...>)
      Callback(Lambda&& lambda) {
    if constexpr (std::convertible_to<Lambda, Result (*)(Args...)>) {
      Bind(&CallFunction, nullptr, static_cast<Result (*)(Args...)>(lambda));  // it captures nothing
    } else {
      held = std::make_shared<std::decay_t<Lambda>>(std::forward<Lambda>(lambda));
      invoke = &CallLambda<std::decay_t<Lambda>>;
      target = held.get();
    }
  }

  // A callback must be set to be called; test it first where it may be absent.
  Result operator()(Args... args) const { return invoke(*this, std::forward<Args>(args)...); }

  explicit operator bool() const { return invoke != nullptr; }

  friend bool operator==(const Callback& a, const Callback& b) {
    return a.invoke == b.invoke && a.target == b.target && a.method == b.method;
  }

 private:
  using Method = std::array<std::byte, 2 * sizeof(void*)>;  // the size of a pointer to a member function

  template <class Pointer>
  void Bind(Result (*call)(const Callback&, Args...), void* object, Pointer pointer) {
    static_assert(sizeof(pointer) <= sizeof(method));
    invoke = call;
    target = object;
    std::memcpy(method.data(), &pointer, sizeof(pointer));
  }

  template <class Pointer>
  static Pointer MethodOf(const Callback& self) {
    Pointer pointer;
    std::memcpy(&pointer, self.method.data(), sizeof(pointer));
    return pointer;
  }

  static Result CallFunction(const Callback& self, Args... args) {
    return MethodOf<Result (*)(Args...)>(self)(std::forward<Args>(args)...);
  }

  template <class Class, class Pointer>
  static Result CallMethod(const Callback& self, Args... args) {
    return (static_cast<Class*>(self.target)->*MethodOf<Pointer>(self))(std::forward<Args>(args)...);
  }

  template <class Lambda>
  static Result CallLambda(const Callback& self, Args... args) {
    const auto alive = self.held;  // a handler may drop the very callback that runs it
    return (*static_cast<Lambda*>(alive.get()))(std::forward<Args>(args)...);
  }

  Result (*invoke)(const Callback&, Args...) = nullptr;
  void* target = nullptr;
  Method method = {};
  std::shared_ptr<void> held;
};

// A callback that does nothing once its owner is gone: for answers that come later than their asker may live.
template <class... Args>
Callback<void(Args...)> WhileAlive(std::weak_ptr<const void> owner,
                                   std::type_identity_t<Callback<void(Args...)>> callback) {
  return [owner = std::move(owner), callback = std::move(callback)](Args... args) {
    if (const auto alive = owner.lock()) callback(std::forward<Args>(args)...);
  };
}

}  // namespace base
