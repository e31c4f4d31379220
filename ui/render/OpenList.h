#pragma once

#include <algorithm>
#include <bit>
#include <vector>

namespace ui {

// A list whose memory is open: widgets write into it in place, and the mesh takes it as it is. The elements in use are
// the first `size` of `buffer`; the rest is spare and holds default values. No operation fails for an index outside the
// list: what can't be done does nothing.
template <class T>
class OpenList {
 public:
  static constexpr int MinimumBufferSize = 32;

  std::vector<T> buffer;  // its size is the capacity
  int size = 0;

  // Spare entries can be reached too.
  T& operator[](int index) { return buffer[size_t(index)]; }
  const T& operator[](int index) const { return buffer[size_t(index)]; }
  int Count() const { return size; }
  int Capacity() const { return int(buffer.size()); }

  void Add(const T& item) {
    if (size == Capacity()) AllocateMore();
    buffer[size_t(size++)] = item;
  }
  void AddRange(const T& item, int amount) {
    Reserve(size + amount);
    std::fill_n(buffer.begin() + size, amount, item);
    size += amount;
  }
  void Insert(int index, const T& item) {
    if (size == Capacity()) AllocateMore();
    index = std::clamp(index, 0, size);
    std::move_backward(buffer.begin() + index, buffer.begin() + size, buffer.begin() + size + 1);
    buffer[size_t(index)] = item;
    ++size;
  }
  void FillWith(const T& value, int amount) {  // never makes the list shorter
    Reserve(amount);
    std::fill_n(buffer.begin(), amount, value);
    size = std::max(size, amount);
  }
  void CopyTo(OpenList& destination) const {  // appends
    if (size == 0) return;
    destination.Reserve(destination.size + size);
    std::copy_n(buffer.begin(), size, destination.buffer.begin() + destination.size);
    destination.size += size;
  }

  void Clear() {  // keeps the memory
    std::fill_n(buffer.begin(), size, T());
    size = 0;
  }
  void Release() {
    buffer = {};
    size = 0;
  }
  T Pop() { return size == 0 ? T() : std::exchange(buffer[size_t(--size)], T()); }
  void RemoveAt(int index) {
    if (index >= 0 && index < size) Shift(index, -1);
  }
  bool Remove(const T& item) {
    const int index = IndexOf(item);
    RemoveAt(index);
    return index >= 0;
  }
  template <class Match>
  int RemoveAll(Match match) {
    const auto end = buffer.begin() + size;
    const auto kept = std::remove_if(buffer.begin(), end, match);
    std::fill(kept, end, T());
    const int removed = int(end - kept);
    size -= removed;
    return removed;
  }

  // Moves what begins at `start` by some places: down over the elements before it, or up into spare ones, which must
  // be there.
  void Shift(int start, int delta) {
    const int from = delta < 0 ? start - delta : start;
    const auto first = buffer.begin() + std::min(from, size), end = buffer.begin() + size;
    if (delta < 0)
      std::move(first, end, first + delta);
    else
      std::move_backward(first, end, end + delta);
    size += delta;
    if (delta < 0) std::fill_n(buffer.begin() + size, -delta, T());
  }

  int IndexOf(const T& item) const {
    const auto end = buffer.begin() + size;
    const auto found = std::find(buffer.begin(), end, item);
    return found == end ? -1 : int(found - buffer.begin());
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  template <class Compare>
  void Sort(Compare isBefore) {
    std::sort(buffer.begin(), buffer.begin() + size, isBefore);
  }

  void AllocateMore() { buffer.resize(std::max(buffer.size() * 2, size_t(MinimumBufferSize))); }
  void MakeLargerThan(int numberOfElements) {
    const int wanted = std::max({size, MinimumBufferSize, numberOfElements});
    if (wanted > Capacity()) Reserve(int(std::bit_ceil(unsigned(wanted))));
  }

 private:
  void Reserve(int capacity) {
    if (capacity > Capacity()) buffer.resize(size_t(capacity));
  }
};

}  // namespace ui
