#pragma once

#include <cstddef>
#include <memory>

#include "base/Exception.h"
#include "base/Type.h"

namespace base {

// A value of a type that is known at run time only: what passes between a member and those who reach it by name.
//
//   BoxedValue width(member.member->type());
//   member.Get(control, width.Address());
class BoxedValue {
 public:
  // Its default value.
  explicit BoxedValue(const Type& type) : type(&type) {
    if (!type.construct) throw NotSupportedException("No default value: " + type.name);
    if (type.size > sizeof(inside)) outside = std::make_unique<std::byte[]>(type.size);
    type.construct(Address());
  }
  ~BoxedValue() { type->destroy(Address()); }
  BoxedValue(const BoxedValue&) = delete;
  BoxedValue& operator=(const BoxedValue&) = delete;

  const base::Type& Type() const { return *type; }
  void* Address() const { return outside ? outside.get() : inside; }

 private:
  const base::Type* type;
  std::unique_ptr<std::byte[]> outside;
  alignas(std::max_align_t) mutable std::byte inside[64];
};

}  // namespace base
