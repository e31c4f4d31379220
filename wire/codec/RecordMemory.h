#pragma once

#include <atomic>
#include <cstddef>
#include <memory>

namespace Communication {

// Memory for the messages of one read. They lie side by side in blocks, as to allocate each of them would take longer
// than to read it. A block goes when the last of its messages does, so whoever keeps one message keeps some kilobytes.
class RecordMemory {
 public:
  RecordMemory() = default;
  RecordMemory(const RecordMemory&) = delete;
  RecordMemory& operator=(const RecordMemory&) = delete;
  ~RecordMemory() { CloseBlock(); }

  template <class Message>
  std::shared_ptr<Message> New() {
    constexpr size_t Size = sizeof(Message) + 64;  // and more than a shared_ptr adds
    if (!block || size_t(block->end - block->next) < Size) OpenBlock(Size);
    return std::allocate_shared<Message>(Allocator<Message>(block));
  }

 private:
  struct Block {
    std::atomic<int32_t> uses = InUse;
    int32_t messages = 0;
    std::byte* next;
    std::byte* end;

    static constexpr int32_t InUse = 1 << 30;  // while messages are still added, so that only their ends are counted

    void Release(int32_t count) {
      if (uses.fetch_sub(count, std::memory_order_acq_rel) == count) Free();
    }
    void Free();
  };

  // What a message contains ends with it, and mostly lies beside it: one count for all of them instead of one for each,
  // which would take longer than the rest of their end.
  class Ending {
   public:
    void Begin() { ++depth; }
    void End() {
      if (--depth == 0) Count();
    }
    void Add(Block* of) {
      if (of != block) Count();
      block = of;
      ++messages;
      if (depth == 0) Count();
    }

   private:
    void Count() {
      if (messages > 0) block->Release(messages);
      messages = 0;
    }

    int depth = 0;  // messages that this thread is destroying, one within the other
    Block* block = nullptr;
    int32_t messages = 0;  // of the block that have ended but aren't counted yet
  };
  static constinit thread_local Ending ending;

  // A copy of it stays with each message.
  template <class Value>
  struct Allocator {
    using value_type = Value;

    explicit Allocator(Block* block) : block(block) {}
    template <class Other>
    Allocator(const Allocator<Other>& other) : block(other.block) {}

    Value* allocate(size_t count) {
      static_assert(alignof(Value) <= Alignment);
      ++block->messages;
      std::byte* const place = block->next;
      block->next += (count * sizeof(Value) + Alignment - 1) / Alignment * Alignment;
      return reinterpret_cast<Value*>(place);
    }
    void deallocate(Value*, size_t) { ending.Add(block); }

    template <class Message>
    void construct(Message* place) {
      ::new (place) Message;  // all fields have initial values
    }
    template <class Message>
    void destroy(Message* message) {
      ending.Begin();
      message->~Message();
      ending.End();
    }
    bool operator==(const Allocator&) const = default;

    Block* block;
  };

  static constexpr size_t Alignment = alignof(std::max_align_t);

  void OpenBlock(size_t size);
  void CloseBlock();

  Block* block = nullptr;
  size_t blockSize = 0;
};

}  // namespace Communication
