/*
 * Builds values of types known at run time only. Of reads a member by letting Make construct a
 * default value and then assigning the member's present value over it.
 */
#include "base/Value.h"

#include <new>

namespace base {

Value Value::Of(const FoundMember& member, const void* object) {
  const Type& type = member.member->type();
  if (!type.construct) return {};
  return Make(type, [&](void* value) { member.Get(object, value); });
}

Value Value::Make(const Type& type, const Callback<void(void*)>& fill) {
  if (!type.construct) throw NotSupportedException("No default value: " + type.name);
  const auto alignment = std::align_val_t(type.alignment);
  void* memory = ::operator new(type.size, alignment);
  try {
    type.construct(memory);
  } catch (...) {
    ::operator delete(memory, alignment);
    throw;
  }
  Value value;
  value.type = &type;
  // Takes ownership before fill runs, so that if fill throws the value is destroyed and its memory
  // freed. The deleter refers to the type, which must outlive every copy.
  value.data = std::shared_ptr<const void>(memory, [&type, alignment](void* held) {
    type.destroy(held);
    ::operator delete(held, alignment);
  });
  fill(memory);
  return value;
}

}  // namespace base
