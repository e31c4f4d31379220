#pragma once

#include <algorithm>
#include <vector>

#include "base/Exception.h"

namespace core {

// A stack that can also be looked through, from the bottom up. Once it has grown it allocates no more.
template <class T>
class FStack {
 public:
  using value_type = T;
  using const_iterator = typename std::vector<T>::const_iterator;

  explicit FStack(size_t capacity = MinBufferSize) { buffer.reserve(capacity); }
  FStack(std::initializer_list<T> items) : FStack() {  // the last one on top
    for (const T& item : items) Push(item);
  }

  void Push(T item) {
    if (buffer.size() == buffer.capacity()) buffer.reserve(std::max(MinBufferSize, 2 * buffer.size()));
    buffer.push_back(std::move(item));
  }
  T Pop() {
    T item = std::move(Top());
    buffer.pop_back();
    return item;
  }
  const T& Peek() const { return const_cast<FStack&>(*this).Top(); }
  void Clear() { buffer.clear(); }

  size_t Count() const { return buffer.size(); }
  size_t Capacity() const { return buffer.capacity(); }
  const_iterator begin() const { return buffer.begin(); }
  const_iterator end() const { return buffer.end(); }

 private:
  static constexpr size_t MinBufferSize = 8;

  T& Top() {
    if (buffer.empty()) throw base::InvalidOperationException("Stack empty.");
    return buffer.back();
  }

  std::vector<T> buffer;
};

}  // namespace core
