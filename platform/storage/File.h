#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "platform/storage/Stream.h"

// Files. Everything here throws a base::IOException that names the path and the system's reason.
namespace platform {

using Path = std::filesystem::path;

// An open file, read or written from its start.
class File : public InputStream, public OutputStream {
 public:
  enum class Mode {
    Read,
    Write,      // made or emptied
    Append,     // made when it is missing
    CreateNew,  // fails when it exists
  };

  File(Path path, Mode mode, bool ownerOnly = false);
  File(File&& other) noexcept;
  File& operator=(File&& other) noexcept;
  ~File() override;

  size_t Read(std::span<std::byte> into) override;
  size_t ReadAt(uint64_t offset, std::span<std::byte> into) const;  // less than asked only at the end
  void Write(std::span<const std::byte> bytes) override;

  void Sync();  // returns when the disk has it
  uint64_t Size() const;
  const Path& GetPath() const { return path; }

 private:
  Path path;
  int handle = -1;
};

// Throws where a file is there and can't be opened, as for lack of rights. Ask before what a file holds is begun anew
// because it is missing or damaged.
bool IsThere(const Path& path);

std::vector<std::byte> ReadFile(const Path& path);
std::string ReadText(const Path& path);

void WriteFile(const Path& path, std::span<const std::byte> bytes);
void WriteFile(const Path& path, std::string_view text);

// Whatever happens meanwhile, a crash or a power cut, the file holds its old or its new content. Waits for the disk.
// One thread at a time may replace a file.
void ReplaceFile(const Path& path, std::span<const std::byte> bytes, bool ownerOnly = false);
void ReplaceFile(const Path& path, std::string_view text, bool ownerOnly = false);

// Moves a file that can't be understood to a neighbouring name, where one can look into it, and tells the console.
void SetAside(const Path& path, std::string_view reason);

// Returns when the disk has the files. Any of them may be gone meanwhile.
void SyncFiles(const std::vector<Path>& files);

// With all missing parents.
void MakeFolder(const Path& path);

}  // namespace platform
