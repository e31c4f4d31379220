#pragma once

#include <memory>
#include <utility>

namespace base {

template <class Target>
class Handle;

// An object that others may refer to after its end. Their handles read as null from then on.
//
//   struct Node : Handled { ... };
//   Handle<Node> camera = scene.Find("Camera");
//   if (camera) camera->SetDepth(50);
class Handled {
 public:
  Handled() : life(std::make_shared<bool>(true)) {}
  Handled(const Handled&) = delete;
  Handled& operator=(const Handled&) = delete;
  ~Handled() { EndHandles(); }

 protected:
  // For objects that count as gone before their memory is.
  void EndHandles() { *life = false; }

 private:
  template <class Target>
  friend class Handle;
  std::shared_ptr<bool> life;
};

template <class Target>
class Handle {
 public:
  Handle() = default;
  Handle(std::nullptr_t) {}
  Handle(Target* object) : object(object), life(object ? object->life : nullptr) {}

  template <class Derived>
  requires std::is_convertible_v<Derived*, Target*> Handle(const Handle<Derived>& other)
      : object(other.Get()), life(object ? object->life : nullptr) {}

  Target* Get() const { return life && *life ? object : nullptr; }
  Target* operator->() const { return Get(); }
  Target& operator*() const { return *Get(); }
  explicit operator bool() const { return Get() != nullptr; }

  friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }

 private:
  Target* object = nullptr;
  std::shared_ptr<bool> life;
};

}  // namespace base
