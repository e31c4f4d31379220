#pragma once

#include <memory>
#include <string>

#include "platform/packing/Inflater.h"
#include "platform/storage/File.h"

struct zip;

// Zip archives. Broken and hostile ones throw a base::FormatException. An archive with a name that leads out of the
// folder it might be unpacked to is refused whole.
namespace platform {

class ZipArchive {
 public:
  struct Entry {
    std::string name;
    uint64_t size = 0;  // unpacked, as the archive says
    uint64_t index = 0;
  };

  explicit ZipArchive(const Path& file);
  explicit ZipArchive(std::vector<std::byte> content);

  const std::vector<Entry>& Entries() const { return entries; }
  const Entry* Find(std::string_view name) const;  // none when it is absent

  // The archive must outlive the stream. Its end checks the checksum.
  std::unique_ptr<InputStream> Open(const Entry& entry) const;
  std::vector<std::byte> Read(const Entry& entry) const;

 private:
  void ReadEntries();

  struct Close {
    void operator()(zip* archive) const;
  };
  std::vector<std::byte> content;
  std::unique_ptr<zip, Close> archive;
  std::vector<Entry> entries;
};

// The first file of an archive, unpacked while the archive comes.
class FirstOfZipInput : public InputStream {
 public:
  explicit FirstOfZipInput(InputStream& archive);  // which must outlive it

  size_t Read(std::span<std::byte> into) override;

 private:
  uint32_t ReadNumber(int size);
  void CheckEnd();

  Inflater inflater;
  bool isPacked = false;
  bool hasTrailer = false;  // the checksum comes after the content
  bool isOver = false;
  uint32_t expectedChecksum = 0;
  uint32_t checksum = 0;
  uint32_t unpackedRest = 0;  // of a file that is stored as it is
};

struct ZipFile {
  std::string name;
  std::vector<std::byte> content;
};

// The same files give the same bytes, whenever and wherever they are packed.
std::vector<std::byte> PackZip(const std::vector<ZipFile>& files);

}  // namespace platform
