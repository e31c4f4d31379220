#pragma once

#include <memory>
#include <memory_resource>

namespace football {

// Memory for objects that outlive a tick and come by the hundred: commands, query results, options, events.
//
//   auto command = memory.New<DravelFootballerAnimationCommand>();
//
// What is given back is used again, so after the first seconds of a match nothing reaches the heap. The objects are
// held by shared_ptr as any others; they may outlive the match, but belong to its thread.
class MatchMemory {
 public:
  template <class Object, class... Args>
  std::shared_ptr<Object> New(Args&&... args) {
    return std::allocate_shared<Object>(Allocator<Object>{pool}, std::forward<Args>(args)...);
  }

 private:
  using Pool = std::pmr::unsynchronized_pool_resource;

  template <class Object>
  struct Allocator {
    using value_type = Object;

    explicit Allocator(std::shared_ptr<Pool> pool) : pool(std::move(pool)) {}
    template <class Other>
    Allocator(const Allocator<Other>& other) : pool(other.pool) {}

    Object* allocate(size_t count) {
      return static_cast<Object*>(pool->allocate(count * sizeof(Object), alignof(Object)));
    }
    void deallocate(Object* objects, size_t count) {
      const auto alive = pool;  // the last object may hold the pool's last reference, in the very block it gives back
      alive->deallocate(objects, count * sizeof(Object), alignof(Object));
    }
    template <class Other>
    bool operator==(const Allocator<Other>& other) const {
      return pool == other.pool;
    }

    std::shared_ptr<Pool> pool;
  };

  std::shared_ptr<Pool> pool = std::make_shared<Pool>();
};

}  // namespace football
