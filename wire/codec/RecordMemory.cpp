#include "wire/codec/RecordMemory.h"

#include <algorithm>
#include <new>

namespace Communication {
namespace {

constexpr size_t FirstBlock = 512;  // enough for most answers
#ifdef __SANITIZE_ADDRESS__
constexpr size_t LargestBlock = 0;  // each message alone, so that the sanitizer knows when it ends
#else
constexpr size_t LargestBlock = 8192;
#endif

}  // namespace

void RecordMemory::OpenBlock(size_t size) {
  CloseBlock();
  blockSize = std::min(std::max(FirstBlock, 4 * blockSize), LargestBlock);
  constexpr size_t Head = (sizeof(Block) + Alignment - 1) / Alignment * Alignment;
  const size_t room = std::max(blockSize, Head + size);

  auto* const memory = static_cast<std::byte*>(::operator new(room));
  block = new (memory) Block{.next = memory + Head, .end = memory + room};
}

void RecordMemory::CloseBlock() {
  if (block) block->Release(Block::InUse - block->messages);
  block = nullptr;
}

}  // namespace Communication
