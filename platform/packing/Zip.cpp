/*
 * Reads and writes zip archives. ZipArchive uses libzip, which needs the whole archive at hand,
 * and lists the entries when it opens. FirstOfZipInput instead goes through a stream from front to
 * back, parses the first file's header itself and unpacks with Inflater. PackZip builds an archive
 * in memory. Entry names go through the same check in ZipArchive and PackZip.
 */
#include "platform/packing/Zip.h"

#include <zip.h>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/packing/Crc32.h"

namespace platform {
namespace {

[[noreturn]] void Fail(const std::string& what) { throw base::FormatException("Broken zip archive: " + what); }

struct Error {
  Error() { zip_error_init(&error); }
  ~Error() { zip_error_fini(&error); }
  zip_error_t error;
};

// Refuses names that could lead out of the folder they are unpacked to: "/a", "C:a", "a\b" and
// "a/../b". Two dots inside a longer part, as in "a..b", may stay.
void CheckName(const std::string& name) {
  const bool isRooted = name.starts_with('/') || name.find_first_of("\\:") != name.npos;
  const auto parts = base::Split(name, "/");
  if (isRooted || std::find(parts.begin(), parts.end(), "..") != parts.end()) Fail("the name " + name);
}

// Owns the opened entry and closes it. It can be read while its archive is open.
class EntryInput : public InputStream {
 public:
  explicit EntryInput(zip_file_t* file) : file(file) {}
  ~EntryInput() override { zip_fclose(file); }

  size_t Read(std::span<std::byte> into) override {
    const zip_int64_t count = zip_fread(file, into.data(), into.size());
    if (count < 0) Fail(zip_error_strerror(zip_file_get_error(file)));
    return size_t(count);
  }

 private:
  zip_file_t* file;
};

}  // namespace

ZipArchive::ZipArchive(const Path& file) {
  int code = 0;
  archive.reset(zip_open(file.c_str(), ZIP_RDONLY, &code));
  // These codes concern the file itself; others count as broken content.
  if (!archive && (code == ZIP_ER_OPEN || code == ZIP_ER_NOENT || code == ZIP_ER_READ))
    throw base::IOException("Can't read the archive " + file.string());
  if (!archive) Fail(file.string());
  ReadEntries();
}

ZipArchive::ZipArchive(std::vector<std::byte> bytes) : content(std::move(bytes)) {
  if (content.empty()) Fail("it is empty");
  Error error;
  // The 0 leaves the bytes with `content`: libzip reads them there without owning them.
  zip_source_t* const source = zip_source_buffer_create(content.data(), content.size(), 0, &error.error);
  if (source) archive.reset(zip_open_from_source(source, ZIP_RDONLY, &error.error));
  if (!archive) {
    // libzip takes over the source when opening succeeds; after a failure it is still ours.
    zip_source_free(source);
    Fail(zip_error_strerror(&error.error));
  }
  ReadEntries();
}

// Closes without writing anything back.
void ZipArchive::Close::operator()(zip* archive) const { zip_discard(archive); }

void ZipArchive::ReadEntries() {
  const auto count = uint64_t(zip_get_num_entries(archive.get(), 0));
  for (uint64_t i = 0; i < count; ++i) {
    zip_stat_t facts;
    if (zip_stat_index(archive.get(), i, 0, &facts) != 0) Fail("an entry");
    // One refused name refuses the whole archive.
    CheckName(facts.name);
    entries.push_back({.name = facts.name, .size = facts.size, .index = i});
  }
}

// Of equal names the first counts. The result points into the list of entries; null when there is
// none.
const ZipArchive::Entry* ZipArchive::Find(std::string_view name) const {
  const auto entry = std::find_if(entries.begin(), entries.end(), [&](const Entry& one) { return one.name == name; });
  return entry == entries.end() ? nullptr : &*entry;
}

std::unique_ptr<InputStream> ZipArchive::Open(const Entry& entry) const {
  zip_file_t* const file = zip_fopen_index(archive.get(), entry.index, 0);
  if (!file) Fail(entry.name);
  return std::make_unique<EntryInput>(file);
}

std::vector<std::byte> ZipArchive::Read(const Entry& entry) const {
  auto bytes = ReadToEnd(*Open(entry));  // the size is only a claim: memory goes by what comes
  if (bytes.size() != entry.size) Fail("the size of " + entry.name);
  return bytes;
}

// The reads follow the header's layout, so their order and sizes must stay.
FirstOfZipInput::FirstOfZipInput(InputStream& archive) : inflater(archive, Inflater::Format::Plain) {
  constexpr uint32_t Mark = 0x04034b50;
  enum Flag { Encrypted = 1, HasTrailer = 8 };
  enum Method { Stored = 0, Deflated = 8 };

  if (ReadNumber(4) != Mark) Fail("no file at its start");
  ReadNumber(2);  // version
  const uint32_t flags = ReadNumber(2);
  const uint32_t method = ReadNumber(2);
  ReadNumber(4);  // date
  expectedChecksum = ReadNumber(4);
  const uint32_t packedSize = ReadNumber(4);
  ReadNumber(4);  // unpacked size
  // Both reads take two bytes, so the sum is the same whichever the compiler does first.
  const uint32_t nameAndExtraSize = ReadNumber(2) + ReadNumber(2);
  std::vector<std::byte> nameAndExtra(nameAndExtraSize);
  inflater.ReadPlain(nameAndExtra);

  isPacked = method == Deflated;
  hasTrailer = flags & HasTrailer;
  unpackedRest = packedSize;
  // Deflated data marks its own end. Stored data with a trailer doesn't, and its header need not
  // tell the size, so it can't be read from a stream.
  const bool isUnpackable = isPacked || (method == Stored && !hasTrailer);
  if (!isUnpackable || flags & Encrypted) Fail("its first file is packed in an unknown way");
}

// The lowest byte comes first: 50 4b 03 04 gives 0x04034b50. With two bytes the upper half stays
// zero.
uint32_t FirstOfZipInput::ReadNumber(int size) {
  uint8_t bytes[4] = {};
  if (inflater.ReadPlain(std::as_writable_bytes(std::span(bytes, size_t(size)))) < size_t(size)) Fail("cut off");
  return bytes[0] | bytes[1] << 8 | bytes[2] << 16 | uint32_t(bytes[3]) << 24;
}

size_t FirstOfZipInput::Read(std::span<std::byte> into) {
  if (isOver) return 0;
  size_t count = 0;
  if (isPacked) {
    count = inflater.Unpack(into);
  } else if (unpackedRest > 0) {
    // Stops at the file's end, as the archive's further bytes follow directly.
    count = inflater.ReadPlain(into.first(std::min(into.size(), size_t(unpackedRest))));
    unpackedRest -= uint32_t(count);
    if (count == 0) Fail("cut off");
  }
  checksum = Crc32(into.first(count), checksum);
  // The checksum is compared in the read that finds the end. Whoever stops before getting 0 has
  // unchecked bytes.
  if (count == 0) CheckEnd();
  return count;
}

void FirstOfZipInput::CheckEnd() {
  constexpr uint32_t TrailerMark = 0x08074b50;  // some writers leave it out
  isOver = true;
  if (hasTrailer) {
    expectedChecksum = ReadNumber(4);
    // The mark is optional, so a first number equal to it is skipped and the checksum follows,
    // unless the content's own checksum has just that value.
    if (expectedChecksum == TrailerMark && checksum != TrailerMark) expectedChecksum = ReadNumber(4);
  }
  if (checksum != expectedChecksum) Fail("wrong checksum");
}

std::vector<std::byte> PackZip(const std::vector<ZipFile>& files) {
  // Day 1, with the month from bit 5 and the years since 1980 from bit 9. A fixed date keeps the
  // time of packing out of the archive.
  constexpr uint16_t FirstOfJanuary1980 = 1 << 5 | 1;
  Error error;
  zip_source_t* const target = zip_source_buffer_create(nullptr, 0, 0, &error.error);
  zip* const archive = target ? zip_open_from_source(target, ZIP_TRUNCATE, &error.error) : nullptr;
  if (!archive) throw base::Exception("No memory to pack");
  // zip_close gives up the archive's hold on the target; this second one keeps the result readable
  // afterwards.
  zip_source_keep(target);

  for (const ZipFile& file : files) {
    CheckName(file.name);
    // Refers to the file's content without copying it; zip_close reads it.
    zip_source_t* const source = zip_source_buffer(archive, file.content.data(), file.content.size(), 0);
    const zip_int64_t index = zip_file_add(archive, file.name.c_str(), source, ZIP_FL_ENC_UTF_8);
    // A name that is already in the archive ends here too, as no flag allows replacing it.
    if (index < 0) throw base::ArgumentException("Can't pack " + file.name + ": " + zip_strerror(archive));
    zip_file_set_dostime(archive, zip_uint64_t(index), 0, FirstOfJanuary1980, 0);
  }
  // The packing itself happens here.
  if (zip_close(archive) != 0) throw base::Exception(std::string("Packing failed: ") + zip_strerror(archive));

  std::vector<std::byte> packed;
  zip_stat_t facts;
  if (zip_source_stat(target, &facts) == 0 && zip_source_open(target) == 0) {
    packed.resize(facts.size);
    zip_source_read(target, packed.data(), packed.size());
    zip_source_close(target);
  }
  zip_source_free(target);
  return packed;
}

}  // namespace platform
