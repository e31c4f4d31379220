/*
 * Wraps POSIX file calls so that failures become exceptions with path and reason. File owns one
 * descriptor and closes it when destroyed; the free functions build on it for whole files.
 * Interrupted reads and writes are repeated. Replacing a file goes through a neighbour that is
 * saved first and renamed afterwards.
 */
#include "platform/storage/File.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <utility>

#include "base/Exception.h"
#include "platform/Console.h"

namespace platform {
namespace {

// The default argument takes errno at the moment of the call, before building the message can
// change it.
[[noreturn]] void Fail(const char* what, const Path& path, int error = errno) {
  throw base::IOException("Can't " + std::string(what) + " " + path.string() + ": " + std::strerror(error));
}

int FlagsOf(File::Mode mode) {
  switch (mode) {
    case File::Mode::Read: return O_RDONLY;
    case File::Mode::Write: return O_WRONLY | O_CREAT | O_TRUNC;
    case File::Mode::Append: return O_WRONLY | O_CREAT | O_APPEND;
    case File::Mode::CreateNew: return O_WRONLY | O_CREAT | O_EXCL;
  }
  return O_RDONLY;
}

// A new name is on the disk once its folder is.
void SyncFolderOf(const Path& path) {
  // A bare file name has no parent path, so the current folder is meant.
  const int folder =
      open(path.has_parent_path() ? path.parent_path().c_str() : ".", O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder < 0) Fail("open the folder of", path);
  fsync(folder);  // some file systems don't offer it for folders
  close(folder);
}

std::span<const std::byte> BytesOf(std::string_view text) { return std::as_bytes(std::span(text)); }

}  // namespace

File::File(Path path, Mode mode, bool ownerOnly) : path(std::move(path)) {
  // The rights matter only when the file is created, and the process's umask still narrows them.
  // O_CLOEXEC keeps the descriptor from programs started by exec.
  handle = open(this->path.c_str(), FlagsOf(mode) | O_CLOEXEC, ownerOnly ? 0600 : 0666);
  if (handle < 0) Fail("open", this->path);
}

// The -1 tells the other's destructor that there is nothing left to close.
File::File(File&& other) noexcept : path(std::move(other.path)), handle(std::exchange(other.handle, -1)) {}

// The former descriptor moves into `other` and is closed when that is destroyed.
File& File::operator=(File&& other) noexcept {
  std::swap(path, other.path);
  std::swap(handle, other.handle);
  return *this;
}

File::~File() {
  if (handle >= 0) close(handle);
}

size_t File::Read(std::span<std::byte> into) {
  for (;;) {
    const ssize_t count = read(handle, into.data(), into.size());
    // May be fewer bytes than asked for; with room in the buffer, 0 means the end.
    if (count >= 0) return size_t(count);
    if (errno != EINTR) Fail("read", path);
  }
}

size_t File::ReadAt(uint64_t offset, std::span<std::byte> into) const {
  size_t done = 0;
  while (done < into.size()) {
    // pread leaves the file's position alone, so this doesn't disturb Read. Asking for 100 bytes
    // at 950 in a file of 1000 gives 50.
    const ssize_t count = pread(handle, into.data() + done, into.size() - done, off_t(offset + done));
    if (count == 0) break;
    if (count > 0)
      done += size_t(count);
    else if (errno != EINTR)
      Fail("read", path);
  }
  return done;
}

void File::Write(std::span<const std::byte> bytes) {
  // The system may take only a part, so the loop goes on with what is left.
  while (!bytes.empty()) {
    const ssize_t count = write(handle, bytes.data(), bytes.size());
    if (count >= 0)
      bytes = bytes.subspan(size_t(count));
    else if (errno != EINTR)
      Fail("write", path);
  }
}

void File::Sync() {
  if (fdatasync(handle) != 0) Fail("save", path);
}

uint64_t File::Size() const {
  struct stat facts = {};
  if (fstat(handle, &facts) != 0) Fail("ask for the size of", path);
  return uint64_t(facts.st_size);
}

bool IsThere(const Path& path) {
  const int handle = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  // Only these two errors mean that nothing is there. With any other, the caller might take an
  // unreadable file for a missing one.
  if (handle < 0 && errno != ENOENT && errno != ENOTDIR) Fail("open", path);
  if (handle >= 0) close(handle);
  return handle >= 0;
}

std::vector<std::byte> ReadFile(const Path& path) {
  File file(path, File::Mode::Read);
  std::vector<std::byte> bytes(file.Size());
  // Cuts the buffer if the file has become shorter since its size was asked.
  bytes.resize(file.ReadAt(0, bytes));
  return bytes;
}

std::string ReadText(const Path& path) {
  File file(path, File::Mode::Read);
  std::string text(file.Size(), '\0');
  text.resize(file.ReadAt(0, std::as_writable_bytes(std::span(text))));
  return text;
}

void WriteFile(const Path& path, std::span<const std::byte> bytes) { File(path, File::Mode::Write).Write(bytes); }
void WriteFile(const Path& path, std::string_view text) { WriteFile(path, BytesOf(text)); }

void ReplaceFile(const Path& path, std::span<const std::byte> bytes, bool ownerOnly) {
  // Lies in the same folder and so normally on the same file system, which rename needs to swap
  // the files in one go.
  const Path neighbour = path.string() + ".new";
  unlink(neighbour.c_str());  // left by a crash, perhaps with other rights
  {
    File file(neighbour, File::Mode::CreateNew, ownerOnly);
    file.Write(bytes);
    // Must come before the rename, or a power cut could leave the new name with incomplete
    // content.
    file.Sync();
  }
  if (rename(neighbour.c_str(), path.c_str()) != 0) Fail("replace", path);
  SyncFolderOf(path);
}

void ReplaceFile(const Path& path, std::string_view text, bool ownerOnly) {
  ReplaceFile(path, BytesOf(text), ownerOnly);
}

void SyncFiles(const std::vector<Path>& files) {
  constexpr size_t Many = 32;  // from here on, saving all that waits for the disk is quicker
  for (const Path& path : files) {
    const int handle = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0) continue;
    // Up to 31 files are saved one by one. From 32 on, the first that opens has its whole file
    // system saved and ends the loop, so a long list must lie on one file system.
    const int result = files.size() < Many ? fdatasync(handle) : syncfs(handle);
    // Kept because close may change errno.
    const int error = errno;
    close(handle);
    if (result != 0) Fail("save", path, error);
    if (files.size() >= Many) return;
  }
}

void SetAside(const Path& path, std::string_view reason) {
  const Path neighbour = path.string() + ".damaged";
  // An earlier file of that name is replaced, so only the latest damaged one remains.
  if (rename(path.c_str(), neighbour.c_str()) != 0) Fail("set aside", path);
  WriteToConsole(ConsoleEntry::Warning, path.string() + " can't be read (" + std::string(reason) + "). It is now " +
                                            neighbour.string() + ", and a new one begins.");
}

void MakeFolder(const Path& path) {
  std::error_code error;
  // With an error code this doesn't throw its own exception. A folder that exists already is no
  // error.
  std::filesystem::create_directories(path, error);
  if (error) Fail("make the folder", path, error.value());
}

}  // namespace platform
