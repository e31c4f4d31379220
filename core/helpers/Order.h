#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

// Orders by several keys, put together once and handed to any sort.
//
//   const auto order = ThenBy(Order<Control*>::By(&Control::Depth), &Control::SiblingIndex);
//   std::sort(controls.begin(), controls.end(), Less(order));
//
// An order is a function of two items that gives a negative number, zero or a positive one: the first sorts before,
// with or after the second. Where it takes a key it also takes, after that, a function that compares two keys.
namespace core {

// Empty optionals and pointers come first.
struct DefaultComparer {
  int32_t operator()(const auto& a, const auto& b) const {
    const auto order = std::compare_weak_order_fallback(a, b);
    return order < 0 ? -1 : order > 0 ? 1 : 0;
  }
};

namespace detail {

constexpr int32_t Negate(int32_t order) { return int32_t(0 - uint32_t(order)); }

template <class T>
bool IsSame(const T& a, const T& b) {
  if constexpr (requires {
                  *a;
                  a == b;
                })
    return a == b;  // two pointers to one object
  else
    return std::addressof(a) == std::addressof(b);
}

}  // namespace detail

template <class T>
class Order {
 public:
  template <class Key, class Comparer = DefaultComparer>
  static auto By(Key key, Comparer comparer = {}) {
    return [=](const T& a, const T& b) -> int32_t { return comparer(std::invoke(key, a), std::invoke(key, b)); };
  }

  template <class Key, class Comparer = DefaultComparer>
  static auto ByDescending(Key key, Comparer comparer = {}) {
    return [=](const T& a, const T& b) { return detail::Negate(By(key, comparer)(a, b)); };
  }
};

// Asks `next`, an order or a key, where the first order makes no difference. An item always sorts with itself.
template <class First, class Next, class Comparer = DefaultComparer>
auto ThenBy(First first, Next next, Comparer comparer = {}) {
  return [=]<class T>(const T& a, const T& b) -> int32_t {
    if (detail::IsSame(a, b)) return 0;
    if (const int32_t order = first(a, b)) return order;
    if constexpr (std::invocable<Next, const T&, const T&>)
      return next(a, b);
    else
      return comparer(std::invoke(next, a), std::invoke(next, b));
  };
}

template <class First, class Key, class Comparer = DefaultComparer>
auto ThenByDescending(First first, Key key, Comparer comparer = {}) {
  return ThenBy(first, [=]<class T>(const T& a, const T& b) { return Order<T>::ByDescending(key, comparer)(a, b); });
}

// As the standard algorithms want it.
template <class Comparison>
auto Less(Comparison order) {
  return [=](const auto& a, const auto& b) { return order(a, b) < 0; };
}

}  // namespace core
