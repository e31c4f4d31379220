#pragma once

#include "core/NeverDestroyed.h"

namespace core {

// Gives a class its one instance, made when somebody first asks for it:
//
//   struct Catalogue : S<Catalogue> { ... };
//   Catalogue::I().commands
template <class T>
struct S {
  static T& I() {
    static NeverDestroyed<T> instance;
    return instance.value;
  }
  void Touch() const {}  // to have it made
};

}  // namespace core
