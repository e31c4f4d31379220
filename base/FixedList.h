#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

#include "base/Exception.h"

namespace base {

// A short list that lives inside its owner: copying it copies plain memory, and it never allocates. Adding more than
// it can hold throws.
template <class Value, size_t Capacity>
class FixedList {
 public:
  using value_type = Value;

  Value* begin() { return values.data(); }
  Value* end() { return values.data() + count; }
  const Value* begin() const { return values.data(); }
  const Value* end() const { return values.data() + count; }
  size_t size() const { return count; }
  static constexpr size_t capacity() { return Capacity; }
  bool empty() const { return count == 0; }

  Value& operator[](size_t index) { return values[index]; }
  const Value& operator[](size_t index) const { return values[index]; }
  Value& back() { return values[count - 1]; }
  const Value& back() const { return values[count - 1]; }

  void push_back(const Value& value) {
    if (count == Capacity)
      throw InvalidOperationException("More than " + std::to_string(Capacity) + " in a fixed list");
    values[count++] = value;
  }
  Value& emplace_back() {
    push_back(Value());
    return back();
  }
  void erase(size_t index) {
    std::move(begin() + index + 1, end(), begin() + index);
    --count;
  }
  void clear() { count = 0; }

 private:
  std::array<Value, Capacity> values = {};
  size_t count = 0;
};

}  // namespace base
