/*
 * Applies patches and makes them. Applying runs through the commands once: a reader takes them off
 * the patch, a window fetches old bytes from the file, and an output buffers and sums the new
 * ones, whose checksum is compared at the end. Making indexes the old version by blocks of 16
 * bytes, moves a rolling hash over the new one, and writes each match as a copy and what lies
 * between as new bytes. Both directions share the digits and the word sum.
 */
#include "platform/packing/Delta.h"

#include <bit>
#include <cstring>
#include <limits>

#include "base/Exception.h"

namespace platform {
namespace {

constexpr std::string_view Digits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz~";
// One above the highest digit value, 63.
constexpr uint8_t NoDigit = 64;

// Digits turned round, made at compile time: '0' gives 0, 'A' 10, '_' 36, 'a' 37 and '~' 63.
constexpr auto DigitValues = [] {
  std::array<uint8_t, 256> values;
  values.fill(NoDigit);
  for (size_t i = 0; i < Digits.size(); ++i) values[uint8_t(Digits[i])] = uint8_t(i);
  return values;
}();

[[noreturn]] void Fail(const char* what) { throw base::FormatException(std::string("Broken patch: ") + what); }

// The sum of whole words; the last bytes of a text count as if zeros followed.
uint32_t SumWords(std::span<const std::byte> bytes) {
  uint32_t sum = 0;
  size_t i = 0;
  for (; i + 4 <= bytes.size(); i += 4) {
    uint32_t word;
    // Copied, as the bytes may start at an address that isn't aligned for words.
    std::memcpy(&word, bytes.data() + i, 4);
    sum += __builtin_bswap32(word);
  }
  // Left-over bytes 01 02 add 0x01020000.
  for (int shift = 24; i < bytes.size(); ++i, shift -= 8) sum += std::to_integer<uint32_t>(bytes[i]) << shift;
  return sum;
}

class DeltaReader {
 public:
  explicit DeltaReader(std::span<const std::byte> rest) : rest(rest) {}

  // Stops at the first byte that isn't a digit and leaves it for Mark. "1A" gives 1 * 64 + 10 =
  // 74.
  uint32_t Number() {
    uint64_t value = 0;
    const size_t before = rest.size();
    while (!rest.empty() && DigitValues[uint8_t(rest[0])] != NoDigit) {
      value = value << 6 | DigitValues[uint8_t(rest[0])];
      // Checked after each digit: the value before fits 32 bits, so with six more it can't
      // overflow 64.
      if (value > std::numeric_limits<uint32_t>::max()) Fail("a number is too large");
      rest = rest.subspan(1);
    }
    if (rest.size() == before) Fail("a number is missing");
    return uint32_t(value);
  }

  char Mark() {
    if (rest.empty()) Fail("it is cut off");
    return char(Take(1)[0]);
  }

  // The result points into the patch; nothing is copied.
  std::span<const std::byte> Take(size_t count) {
    if (count > rest.size()) Fail("it is cut off");
    const auto taken = rest.first(count);
    rest = rest.subspan(count);
    return taken;
  }

  bool IsAtEnd() const { return rest.empty(); }

 private:
  std::span<const std::byte> rest;
};

// Reads pieces of a file without a system call for each.
class Window {
 public:
  explicit Window(const File& file) : file(file), size(file.Size()) {}

  uint64_t Size() const { return size; }

  // At least one byte, and at most what was asked for.
  std::span<const std::byte> At(uint64_t offset, size_t count) {
    // Nothing is held at first, so the first call reads. The result lies in the shared buffer and
    // holds until the next call.
    if (offset < start || offset >= start + held) {
      // Rounds down to a multiple of 4096: offset 10000 reads from 8192. The added Alignment below
      // makes up for the bytes this puts in front.
      start = offset & ~uint64_t(Alignment - 1);
      // Small pieces often lie far apart: reading much for each would cost more than it saves.
      const size_t wanted = std::max(SmallRead, std::min(count + Alignment, buffer.size()));
      held = file.ReadAt(start, std::span(buffer).first(wanted));
      // The size was taken when the window was made. Without this check, a file cut since then
      // would make held - from wrap.
      if (offset >= start + held) Fail("the old version became shorter");
    }
    const size_t from = size_t(offset - start);
    return std::span(buffer).subspan(from, std::min(count, held - from));
  }

 private:
  static constexpr size_t Alignment = 4 << 10;
  static constexpr size_t SmallRead = 16 << 10;

  const File& file;
  const uint64_t size;
  std::vector<std::byte> buffer = std::vector<std::byte>(256 << 10);
  uint64_t start = 0;
  size_t held = 0;
};

// Collects what is written, and sums it up.
class SummingOutput {
 public:
  explicit SummingOutput(OutputStream& target) : target(target) {}

  void Write(std::span<const std::byte> bytes) {
    while (!bytes.empty()) {
      const size_t count = std::min(bytes.size(), buffer.size() - held);
      std::memcpy(buffer.data() + held, bytes.data(), count);
      bytes = bytes.subspan(count);
      held += count;
      if (held == buffer.size()) Flush();
    }
  }

  // Sums piece by piece, which equals the sum of the whole as long as each piece but the last
  // consists of whole words. A full buffer does; a flush of an odd number of bytes is therefore
  // right only at the very end.
  void Flush() {
    const auto bytes = std::span(buffer).first(held);
    sum += SumWords(bytes);
    target.Write(bytes);
    held = 0;
  }

  uint32_t Sum() const { return sum; }

 private:
  OutputStream& target;
  std::vector<std::byte> buffer = std::vector<std::byte>(64 << 10);  // whole words
  size_t held = 0;
  uint32_t sum = 0;
};

}  // namespace

void ApplyDelta(const File& source, std::span<const std::byte> delta, OutputStream& target) {
  DeltaReader reader(delta);
  Window old(source);
  SummingOutput output(target);
  // Bytes of the new version that are still to come.
  uint64_t missing = reader.Number();
  if (reader.Mark() != '\n') Fail("its size is unclear");

  for (;;) {
    // The number comes before the mark that gives it its meaning: a checksum before ';', otherwise
    // a count of bytes.
    const uint32_t number = reader.Number();
    const char mark = reader.Mark();
    if (mark == ';') {
      // The sum covers just what has been flushed.
      output.Flush();
      if (missing > 0) Fail("the new version is too short");
      if (number != output.Sum()) Fail("wrong checksum");
      if (!reader.IsAtEnd()) Fail("more follows its end");
      return;
    }
    // Checked before writing, so the target gets no more than the announced size and the
    // subtraction can't wrap.
    if (number > missing) Fail("the new version is too long");
    missing -= number;

    if (mark == ':') {
      output.Write(reader.Take(number));
      continue;
    }
    if (mark != '@') Fail("unknown command");
    uint64_t offset = reader.Number();
    if (reader.Mark() != ',') Fail("unknown command");
    // The offset has 64 bits, so adding two 32-bit numbers can't wrap past the check.
    if (offset + number > old.Size()) Fail("it is for another version");
    // The window may hand out less than asked, so a long copy takes several rounds.
    for (const uint64_t end = offset + number; offset < end;) {
      const auto piece = old.At(offset, size_t(end - offset));
      output.Write(piece);
      offset += piece.size();
    }
  }
}

namespace {

constexpr size_t BlockSize = 16;

// Of the last BlockSize bytes; moves on by a byte at a time.
class RollingHash {
 public:
  void Begin(const std::byte* block) {
    value = 0;
    for (size_t i = 0; i < BlockSize; ++i) value = value * Factor + uint8_t(block[i]);
  }
  // Takes out the oldest byte, which has been multiplied 15 times by now, then shifts the rest and
  // adds the new one. The result equals Begin on the block one byte further; all of it wraps at 32
  // bits.
  void Move(std::byte out, std::byte in) { value = (value - uint8_t(out) * FactorOfFirst) * Factor + uint8_t(in); }
  // Takes the product's top bits, which depend on all bits of the value.
  size_t Slot(int bits) const { return value * 0x9E3779B1u >> (32 - bits); }

 private:
  static constexpr uint32_t Factor = 0x01000193;
  static constexpr uint32_t FactorOfFirst = [] {
    uint32_t power = 1;
    for (size_t i = 1; i < BlockSize; ++i) power *= Factor;
    return power;
  }();
  uint32_t value = 0;
};

struct Match {
  size_t offset = 0;  // in the old version
  size_t before = 0;  // bytes that agree before the place looked at
  size_t length = 0;  // with those
};

// Finds blocks of the old version.
class BlockIndex {
 public:
  // Indexes whole blocks; a shorter rest at the end can still be reached by a match that runs on
  // into it.
  explicit BlockIndex(std::span<const std::byte> source) : source(source), next(source.size() / BlockSize) {
    // Gives at least as many slots as blocks, up to the limit: 1 MiB has 65536 blocks, which makes
    // 17 bits and 131072 slots.
    bits = std::clamp(int(std::bit_width(next.size())), 8, 24);
    heads.assign(size_t(1) << bits, None);
    RollingHash hash;
    // Backwards, so that each chain starts with the earliest block.
    for (size_t block = next.size(); block-- > 0;) {
      hash.Begin(source.data() + block * BlockSize);
      uint32_t& head = heads[hash.Slot(bits)];
      next[block] = head;
      head = uint32_t(block);
    }
  }

  // The hash merely proposes blocks; the bytes themselves are compared, forwards from the block
  // and then backwards. `target` must have a whole block left at `place`, and `hash` must be that
  // block's.
  Match FindLongest(std::span<const std::byte> target, size_t place, size_t mostBefore, const RollingHash& hash) const {
    constexpr int MostTries = 64;  // blocks of equal bytes would all be tried
    Match best;
    uint32_t block = heads[hash.Slot(bits)];
    for (int tries = 0; block != None && tries < MostTries; block = next[block], ++tries) {
      const size_t offset = block * BlockSize;
      const auto after = std::mismatch(source.begin() + offset, source.end(), target.begin() + place, target.end());
      const size_t length = size_t(after.second - target.begin()) - place;
      // The block itself differs and just shares the slot.
      if (length < BlockSize) continue;
      size_t before = 0;
      // Goes back no further than the bytes not yet written to the patch, nor past the start of
      // the old version.
      while (before < std::min(mostBefore, offset) && source[offset - before - 1] == target[place - before - 1])
        ++before;
      // Of equally long matches the earliest block stays.
      if (before + length > best.length) best = {offset - before, before, before + length};
    }
    return best;
  }

 private:
  static constexpr uint32_t None = ~0u;

  std::span<const std::byte> source;
  int bits;
  std::vector<uint32_t> heads;  // the first block for each slot
  std::vector<uint32_t> next;   // the next block of the same slot
};

class DeltaWriter {
 public:
  void Number(uint32_t value, char mark) {
    // A 32-bit number has at most six digits, and the mark takes one more place.
    char text[8];
    size_t start = sizeof(text);
    // Filled from the end, as division yields the lowest digit first. 0 still gets its one digit.
    text[--start] = mark;
    do {
      text[--start] = Digits[value % 64];
      value /= 64;
    } while (value > 0);
    Bytes(std::as_bytes(std::span(text).subspan(start)));
  }
  void Bytes(std::span<const std::byte> bytes) { delta.insert(delta.end(), bytes.begin(), bytes.end()); }
  void New(std::span<const std::byte> bytes) {
    if (bytes.empty()) return;
    Number(uint32_t(bytes.size()), ':');
    Bytes(bytes);
  }

  std::vector<std::byte> delta;
};

}  // namespace

std::vector<std::byte> MakeDelta(std::span<const std::byte> source, std::span<const std::byte> target) {
  constexpr size_t MaxSize = std::numeric_limits<uint32_t>::max();
  if (source.size() > MaxSize || target.size() > MaxSize) throw base::ArgumentException("Too large for a patch");

  DeltaWriter writer;
  writer.Number(uint32_t(target.size()), '\n');
  const BlockIndex index(source);
  RollingHash hash;
  // Commands cover the new version up to here; the bytes from here to `place` wait to become new
  // ones or the front of a match.
  size_t written = 0;
  for (size_t place = 0; place + BlockSize <= target.size();) {
    // True at the start and after a match, when the place has jumped. Otherwise Move has kept the
    // hash in step.
    if (place == written) hash.Begin(target.data() + place);
    const Match match = index.FindLongest(target, place, place - written, hash);
    if (match.length == 0) {
      if (place + BlockSize < target.size()) hash.Move(target[place], target[place + BlockSize]);
      ++place;
      continue;
    }
    writer.New(target.subspan(written, place - match.before - written));
    writer.Number(uint32_t(match.length), '@');
    writer.Number(uint32_t(match.offset), ',');
    // With written 100, place 130 and a match of 40 bytes, 4 of them before the place, 26 new
    // bytes go out and the search goes on at 166.
    written = place = place - match.before + match.length;
  }
  // Also brings the last bytes, too few for a block of their own.
  writer.New(target.subspan(written));
  writer.Number(SumWords(target), ';');
  return std::move(writer.delta);
}

}  // namespace platform
