#pragma once

namespace core {

// For process-wide state: there from the first instruction, and still there when whatever ends last looks at it.
template <class T>
union NeverDestroyed {
  constexpr NeverDestroyed() : value() {}
  ~NeverDestroyed() {}
  T value;
};

}  // namespace core
