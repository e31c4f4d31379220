#pragma once

#include <memory>

namespace core {

// The object as a T where it is one, else null.
template <class T, class Source>
T* As(Source* object) {
  return dynamic_cast<T*>(object);
}
template <class T, class Source>
std::shared_ptr<T> As(const std::shared_ptr<Source>& object) {
  return std::dynamic_pointer_cast<T>(object);
}

// The same with something to fall back on.
template <class T, class Source>
std::shared_ptr<T> SafeAs(const std::shared_ptr<Source>& object, std::shared_ptr<T> fallbackInstance = nullptr) {
  auto target = As<T>(object);
  return target ? target : fallbackInstance;
}

// Ends what an object holds. An absent one has nothing to end, and an error on the way is nobody's concern any more.
template <class Pointer>
void SafeDispose(const Pointer& object) {
  try {
    if (object) object->Dispose();
  } catch (...) {}
}

}  // namespace core
