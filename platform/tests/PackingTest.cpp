/*
 * Packs made-up content, unpacks it again and compares, for checksums, gzip, zip and deltas. Noise
 * stands for content that can't shrink and repeated bytes for content that can, which makes the
 * size limits meaningful. SlowInput hands out the packed bytes in small pieces, so the readers
 * meet headers and blocks cut at awkward places. Damaged variants of sound data must end in a
 * FormatException.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "base/Exception.h"
#include "platform/packing/Crc32.h"
#include "platform/packing/Delta.h"
#include "platform/packing/Gzip.h"
#include "platform/packing/Zip.h"
#include "platform/storage/TemporaryFolder.h"

namespace platform {
namespace {

std::vector<std::byte> Bytes(std::string_view text) {
  const auto bytes = std::as_bytes(std::span(text));
  return {bytes.begin(), bytes.end()};
}
std::string Text(std::span<const std::byte> bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// Gives a few bytes at a time, as a network does.
struct SlowInput : MemoryInput {
  using MemoryInput::MemoryInput;
  // At most seven bytes per call, fewer than a gzip or zip header has.
  size_t Read(std::span<std::byte> into) override {
    return MemoryInput::Read(into.first(std::min<size_t>(into.size(), 7)));
  }
};

// The same seed gives the same bytes on every run, so a failure can be repeated.
std::vector<std::byte> Noise(size_t size, uint32_t seed) {
  std::mt19937 random(seed);
  std::vector<std::byte> bytes(size);
  for (std::byte& byte : bytes) byte = std::byte(random());
  return bytes;
}

TEST(Crc32, IsTheUsualOneAndGoesOn) {
  const auto bytes = Bytes("123456789");
  // The well-known check value of CRC-32 for these nine digits.
  EXPECT_EQ(Crc32(bytes), 0xCBF43926u);
  // The sum of the first four bytes is passed in as the start for the rest.
  EXPECT_EQ(Crc32(std::span(bytes).subspan(4), Crc32(std::span(bytes).first(4))), 0xCBF43926u);
}

TEST(Gzip, UnpacksWhatItPackedAndNoticesDamage) {
  std::vector<std::byte> content = Noise(100'000, 1);
  // Adds 200,000 zero bytes, which almost vanish when packed, while the noise keeps its 100,000.
  content.resize(300'000);
  const std::vector<std::byte> packed = PackGzip(content);
  EXPECT_LT(packed.size(), 110'000u);

  const auto unpack = [](std::vector<std::byte> bytes) {
    SlowInput input(bytes);
    GzipInput gzip(input);
    return ReadToEnd(gzip);
  };
  EXPECT_TRUE(unpack(packed) == content);

  // Gzip allows several packed parts in a row, which unpack as one text.
  auto twice = PackGzip(Bytes("one "));
  for (const std::byte byte : PackGzip(Bytes("two"))) twice.push_back(byte);
  EXPECT_EQ(Text(unpack(twice)), "one two");

  auto changed = packed;
  // The last eight bytes are checksum and size, four each, so the fifth from the end is the
  // checksum's last byte.
  changed[changed.size() - 5] ^= std::byte(1);  // the checksum
  EXPECT_THROW(unpack(changed), base::FormatException);
  EXPECT_THROW(unpack({packed.begin(), packed.end() - 1}), base::FormatException);
  EXPECT_THROW(unpack(Bytes("{}")), base::FormatException);
  EXPECT_THROW(unpack({}), base::FormatException);
}

TEST(Zip, ReadsWhatItPackedByNameAndInOrder) {
  const TemporaryFolder folder;
  const std::vector<ZipFile> files = {
      {"texts/en.txt", Bytes("a=1")}, {"b.bin", Noise(200'000, 2)}, {"empty", {}}, {"\xC3\xA9", Bytes("name")}};
  const auto packed = PackZip(files);
  // The same files give the same bytes, so the time of packing must not get into the archive.
  EXPECT_TRUE(PackZip(files) == packed);
  WriteFile(folder / "a.zip", packed);

  const ZipArchive inMemory(packed), inFile(folder / "a.zip");
  for (const ZipArchive* archive : {&inMemory, &inFile}) {
    ASSERT_EQ(archive->Entries().size(), files.size());
    for (size_t i = 0; i < files.size(); ++i) {
      EXPECT_EQ(archive->Entries()[i].name, files[i].name);
      EXPECT_EQ(archive->Entries()[i].size, files[i].content.size());
      EXPECT_TRUE(archive->Read(*archive->Find(files[i].name)) == files[i].content);
    }
    // A folder that is only part of a name is no entry.
    EXPECT_EQ(archive->Find("texts"), nullptr);
  }
  EXPECT_THROW(ZipArchive(folder / "missing.zip"), base::IOException);
}

TEST(Zip, UnpacksTheFirstFileWhileTheArchiveComes) {
  // Unpacks while reading forward, without the directory, which a zip has at its end.
  const auto first = [](const std::vector<std::byte>& bytes) {
    SlowInput input(bytes);
    FirstOfZipInput file(input);
    return ReadToEnd(file);
  };
  const auto content = Noise(200'000, 3);  // is stored as it is
  EXPECT_TRUE(first(PackZip({{"a", content}, {"b", Bytes("other")}})) == content);
  const auto packed = PackZip({{"a", Bytes(std::string(5000, 'a'))}});
  EXPECT_EQ(Text(first(packed)), std::string(5000, 'a'));

  // From a writer that can't go back, which puts the checksum behind the content.
  constexpr char Streamed[] =
      "PK\3\4\24\0\10\0\10\0\0\0\41\0\0\0\0\0\0\0\0\0\0\0\0\0\5\0\0\0a.txt"
      "\xCB\x48\xCD\xC9\xC9\x57\xC8\x40\x90\0PK\7\10\x80\x88\xF9\xE5\n\0\0\0\21\0\0\0";
  // The size is given because the data is full of zero bytes. The 1 taken off is the literal's own
  // end.
  EXPECT_EQ(Text(first(Bytes({Streamed, sizeof(Streamed) - 1}))), "hello hello hello");

  EXPECT_THROW(first({packed.begin(), packed.begin() + 40}), base::FormatException);
  EXPECT_THROW(first(Bytes("no archive")), base::FormatException);
}

TEST(Zip, RefusesBrokenAndHostileArchives) {
  const auto packed = PackZip({{"xx/etc/passwd", Bytes(std::string(5000, 'a'))}});
  const std::string sound = Text(packed);
  // Replaces the name in the file's header and in the directory alike. The new beginnings are two
  // characters long, like "xx", so no offset moves.
  const auto withName = [&](const std::string& name) {
    std::string changed = sound;
    for (size_t at = 0; (at = changed.find("xx/etc", at)) != changed.npos;) changed.replace(at, name.size(), name);
    return changed;
  };
  // These marks start the directory and the end record, and the offsets below count from them.
  const size_t directory = sound.find("PK\1\2"), end = sound.find("PK\5\6");
  std::string huge = sound, many = sound, content = sound;
  // Little-endian, so the size reads as 0xFFFFFFF0, far more than the content holds.
  huge.replace(directory + 24, 4, "\xF0\xFF\xFF\xFF");  // the unpacked size
  // Two counts of two bytes each, both set to 65535.
  many.replace(end + 8, 4, "\xFF\xFF\xFF\xFF");         // the number of files
  content[45] ^= 1;

  const struct {
    const char* name;
    std::string archive;
  } cases[] = {{"leads out", withName("..")},
               {"from the root", withName("/x")},
               {"backslash", withName("x\\")},
               {"huge", huge},
               {"many", many},
               {"content", content},
               {"cut", sound.substr(0, end)},
               {"empty", ""},
               {"text", "no archive"}};
  // Either opening or reading may throw. An archive taken for an empty one fails the test, since
  // at(0) throws another type.
  for (const auto& hostile : cases) {
    EXPECT_THROW(
        {
          const ZipArchive archive(Bytes(hostile.archive));
          archive.Read(archive.Entries().at(0));
        },
        base::FormatException)
        << hostile.name;
  }
}

struct DeltaTest : testing::Test {
  // The old version goes through a file because ApplyDelta reads its source from one.
  std::string Apply(std::string_view source, std::string_view delta) {
    WriteFile(folder / "old", source);
    MemoryOutput target;
    ApplyDelta(File(folder / "old", File::Mode::Read), std::as_bytes(std::span(delta)), target);
    return Text(target.bytes);
  }
  TemporaryFolder folder;
};

TEST_F(DeltaTest, ReadsTheAgreedFormat) {
  // B is the digit for 11, the length of the result. 8@4 copies eight bytes from offset 4,
  // "abcdefgh", 3: inserts the three that follow, and the number before the semicolon is the
  // checksum.
  EXPECT_EQ(Apply("0123abcdefgh", "B\n8@4,3:XYZV8YJC;"), "abcdefghXYZ");
  EXPECT_EQ(Apply("", "0\n0;"), "");
}

TEST_F(DeltaTest, TurnsOneVersionIntoTheOther) {
  const std::string noise = Text(Noise(700'000, 4));
  std::string edited = noise;
  edited.insert(1000, "inserted");
  edited.erase(300'001, 77'777);
  // Flips a bit in 20 single bytes, 50 apart.
  for (size_t i = 400'000; i < 401'000; i += 50) edited[i] ^= 1;
  // The byte at 500,000 is in both halves, so the result is one byte longer than the source.
  const std::string swapped = noise.substr(500'000) + noise.substr(0, 500'001);
  // The limits show that unchanged parts are copied: two copies are enough for "swapped", while
  // "all new" has nothing to copy and may exceed the noise by only 30 bytes.
  const struct {
    const char* name;
    std::string source, target;
    size_t largestDelta;
  } cases[] = {{"edited", noise, edited, 1000},
               {"swapped", noise, swapped, 50},
               {"same", noise, noise, 30},
               {"all new", "", noise, noise.size() + 30},
               {"emptied", noise, "", 10},
               {"one byte repeated", std::string(300'000, 'a'), std::string(200'003, 'a'), 50},
               {"shorter than a block", "abc", "abcd", 30}};
  for (const auto& [name, source, target, largestDelta] : cases) {
    const auto delta = MakeDelta(std::as_bytes(std::span(source)), std::as_bytes(std::span(target)));
    EXPECT_LE(delta.size(), largestDelta) << name;
    EXPECT_TRUE(Apply(source, Text(delta)) == target) << name;
  }
}

TEST_F(DeltaTest, RefusesBrokenPatches) {
  // Variants of the sound patch above. 8@5 would read up to byte 13 of a source of 12, and A and C
  // announce 10 and 12 bytes where 11 come out.
  for (const char* delta :
       {"", "B", "B\n", "B\n8@4,3:XYZ", "B\n8@4,3:XY", "B\n8@4,3:XYZV8YJD;",  //
        "B\n8@5,3:XYZV8YJC;", "B\n8@~~~~~~~~~~~,3:XYZV8YJC;", "A\n8@4,3:XYZV8YJC;", "C\n8@4,3:XYZV8YJC;",
        "B\n8@4,3:XYZV8YJC;more", "3~~~~~\n3~~~~~:XYZ", "B\n8?4,3:XYZV8YJC;", "B\n8@4;3:XYZV8YJC;"})
    EXPECT_THROW(Apply("0123abcdefgh", delta), base::FormatException) << delta;
}

}  // namespace
}  // namespace platform
