#include "wire/codec/RecordMemory.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <new>

namespace Communication {
namespace {

constexpr size_t FirstBlock = 512;  // enough for most answers
#ifdef __SANITIZE_ADDRESS__
constexpr size_t LargestBlock = 0;  // each message alone, so that the sanitizer knows when it ends
#else
constexpr size_t LargestBlock = 8192;
#endif

// Some blocks stay for the next read, as to ask the system for them anew takes a tenth of it.
class SpareBlocks {
 public:
  std::byte* Take() {
    const std::lock_guard guard(lock);
    return count > 0 ? blocks[--count] : nullptr;
  }
  bool Keep(std::byte* block) {
    const std::lock_guard guard(lock);
    if (count == blocks.size()) return false;
    blocks[count++] = block;
    return true;
  }

 private:
  std::mutex lock;
  std::array<std::byte*, 16> blocks = {};  // of the largest size
  size_t count = 0;
};
constinit SpareBlocks spare;

}  // namespace

constinit thread_local RecordMemory::Ending RecordMemory::ending;

void RecordMemory::OpenBlock(size_t size) {
  CloseBlock();
  blockSize = std::min(std::max(FirstBlock, 4 * blockSize), LargestBlock);
  constexpr size_t Head = (sizeof(Block) + Alignment - 1) / Alignment * Alignment;
  const size_t room = std::max(blockSize, Head + size);

  std::byte* memory = room == LargestBlock ? spare.Take() : nullptr;
  if (!memory) memory = static_cast<std::byte*>(::operator new(room));
  block = new (memory) Block{.next = memory + Head, .end = memory + room};
}

void RecordMemory::Block::Free() {
  auto* const memory = reinterpret_cast<std::byte*>(this);
  if (size_t(end - memory) != LargestBlock || !spare.Keep(memory)) ::operator delete(memory);
}

void RecordMemory::CloseBlock() {
  if (block) block->Release(Block::InUse - block->messages);
  block = nullptr;
}

}  // namespace Communication
