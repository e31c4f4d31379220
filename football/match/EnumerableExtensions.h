#pragma once

#include <cmath>
#include <iterator>

#include "base/Exception.h"

namespace football {

namespace detail {

// The order of keys. NaN comes before all numbers, so that it never counts as the largest.
template <class Key>
bool ComesBefore(const Key& a, const Key& b) {
  if constexpr (std::is_floating_point_v<Key>) {
    if (std::isnan(a)) return !std::isnan(b);
  }
  return a < b;
}

template <class Sequence, class Selector, class IsBetter>
decltype(auto) Best(Sequence&& source, Selector selector, IsBetter isBetter) {
  auto best = std::begin(source);
  if (best == std::end(source)) throw base::InvalidOperationException("Sequence is empty.");
  auto bestKey = selector(*best);
  for (auto next = std::next(best); next != std::end(source); ++next) {
    auto key = selector(*next);
    if (!isBetter(key, bestKey)) continue;
    best = next;
    bestKey = std::move(key);
  }
  return *best;
}

}  // namespace detail

// The element with the largest or smallest key, of equal ones the first. Each key is worked out once. Throws for an
// empty sequence.
//
//   const Player& fastest = MaxObject(players, [](const Player& player) { return player.Speed(); });
template <class Sequence, class Selector>
decltype(auto) MaxObject(Sequence&& source, Selector selector) {
  return detail::Best(source, selector,
                      [](const auto& key, const auto& best) { return detail::ComesBefore(best, key); });
}
template <class Sequence, class Selector>
decltype(auto) MinObject(Sequence&& source, Selector selector) {
  return detail::Best(source, selector,
                      [](const auto& key, const auto& best) { return detail::ComesBefore(key, best); });
}

}  // namespace football
