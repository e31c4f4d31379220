/*
 * Keeps downloaded files in one folder under random names, and an index that maps a key to file
 * name, version, checksum and last access. Changes are made in memory under `lock` and plan a
 * write of the index. A timer starts that write, on the updater thread where there is one: it
 * syncs new files, replaces the index and then deletes the files that were replaced. Where both
 * mutexes are needed, `writing` is taken before `lock`; the other order could deadlock.
 */
#include "content/download/FileCache.h"

#include <system_error>

#include "base/Exception.h"
#include "base/Text.h"
#include "core/AppEvents.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/helpers/StringExtensions.h"
#include "core/json/JsonMapper.h"
#include "core/storage/FileHelper.h"
#include "platform/device/Guid.h"
#include "platform/packing/Crc32.h"
#include "platform/storage/Folders.h"

namespace content {
namespace {

constexpr std::string_view MapFileName = "map.json";
// With an interval of 5 seconds, a change is written after 5 and a lookup after 20, as a lookup
// alters nothing but the access time.
constexpr int ChangeFactor = 1, LookupFactor = 4;  // of the update interval

// The folders that have a cache in this process.
class LockedFolders {
 public:
  // Two caches on one folder would delete each other's files as unnamed ones.
  void Add(const std::string& root) {
    const std::lock_guard guard(lock);
    if (!roots.insert(root).second) throw base::Exception("FileCache instance for " + root + " already created!");
  }
  void Remove(const std::string& root) {
    const std::lock_guard guard(lock);
    roots.erase(root);
  }

 private:
  std::mutex lock;
  std::unordered_set<std::string> roots;
};

LockedFolders& Locked() {
  static auto& folders = *new LockedFolders;
  return folders;
}

// An index may have been tampered with: what it names is deleted and read.
bool IsPlainFileName(std::string_view name) {
  // The length of 3 makes the null character count as forbidden. Names that begin with that of the
  // index are refused, so no entry can have it deleted.
  return !name.empty() && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos && name != "." &&
         name != ".." && !name.starts_with(MapFileName);
}

// ".bundle" of "Bundles/ui.bundle". Keys come from the network; an ending that no file name can have is left out.
std::string ExtensionOf(std::string_view key) {
  constexpr size_t MaxLength = 32;
  // Finds the last dot or separator, whichever comes later: "v1.2/ui" stops at the slash and has
  // no ending, nor has "ui." with nothing after its dot.
  const size_t dot = key.find_last_of("./\\:");
  if (dot == key.npos || key[dot] != '.' || dot + 1 == key.size()) return "";
  const std::string_view extension = key.substr(dot);
  return IsPlainFileName(extension) && extension.size() <= MaxLength ? std::string(extension) : "";
}

void DeleteFolder(const std::string& path) {
  std::error_code ignored;
  std::filesystem::remove_all(path, ignored);
}

}  // namespace

FileCache::FileCache(const std::string& cacheRootPath, bool useThreadedMetadataUpdater, int maxFileAgeInDays)
    : root(core::FileHelper::AllSeparatorsToSlash(cacheRootPath)),
      cacheRoot(root + "/FileCache"),
      mapPath(cacheRoot + "/" + std::string(MapFileName)),
      isThreaded(useThreadedMetadataUpdater) {
  Locked().Add(root);
  try {
    platform::MakeFolder(cacheRoot);
  } catch (...) {
    // No destructor runs for a constructor that throws, so the folder has to be given back here.
    Locked().Remove(root);
    throw;
  }
  LoadIndex();
  core::AppEvents::EnteredBackground += {this, &FileCache::OnApplicationSuspend};
  core::AppEvents::Quit += {this, &FileCache::OnApplicationSuspend};
  if (maxFileAgeInDays > 0) RemoveExpiredFiles(maxFileAgeInDays);

  if (isThreaded) {
    // Started after the expiry above. What that queued isn't lost, as the thread tests its
    // conditions before it sleeps.
    metadataUpdater = std::thread(&FileCache::RunMetadataUpdater, this);
    return;
  }
  DeleteUnnamedFiles();
  ScheduleUpdateMapFile(ChangeFactor);
}

FileCache::~FileCache() {
  core::AppEvents::EnteredBackground -= {this, &FileCache::OnApplicationSuspend};
  core::AppEvents::Quit -= {this, &FileCache::OnApplicationSuspend};
  // Writes what is still planned on this thread, after the events are detached and before the
  // updater is told to quit.
  OnApplicationSuspend();
  if (isThreaded) {
    {
      const std::lock_guard guard(lock);
      isQuitting = true;
    }
    asked.notify_one();
    metadataUpdater.join();
  }
  Locked().Remove(root);
}

// Where the index can't be read, the cache begins anew.
void FileCache::LoadIndex() {
  if (!std::filesystem::exists(mapPath)) return;
  try {
    descriptors = core::JsonMapper::ToObject<Descriptors>(platform::ReadText(mapPath));
  } catch (const base::Exception&) {
    descriptors.clear();
  }
  std::erase_if(descriptors, [](const auto& entry) { return !IsPlainFileName(entry.second.path); });
  for (auto& [key, descriptor] : descriptors) {
    // Set from the map's key and the present folder, whatever the index says of them.
    descriptor.key = key;
    descriptor.cacheRoot = cacheRoot;
  }
}

std::unordered_set<std::string> FileCache::FileNames() const {
  std::unordered_set<std::string> names;
  std::error_code ignored;
  for (const auto& entry : std::filesystem::directory_iterator(cacheRoot, ignored))
    names.insert(entry.path().filename().string());
  return names;
}

// What a crash or an older version of the game left.
void FileCache::DeleteUnnamedFiles() {
  DeleteFolder(root + "/QvCaches");
  DeleteFolder(root + "/Cached files");

  auto names = FileNames();  // first, so that whatever comes meanwhile is known when it matters
  {
    const std::lock_guard guard(lock);
    // A file belongs to an entry, is on its way to one, or was replaced and waits for the next
    // index. Those of all three kinds stay.
    for (const auto& [key, descriptor] : descriptors) names.erase(descriptor.path);
    for (const auto& name : arriving) names.erase(name);
    for (const auto& name : replaced) names.erase(name);
  }
  std::erase_if(names, [](const std::string& name) { return name.starts_with(MapFileName); });
  RemoveNow({names.begin(), names.end()});
}

void FileCache::RemoveNow(const std::vector<std::string>& names) const {
  for (const std::string& name : names) {
    std::error_code ignored;
    std::filesystem::remove(cacheRoot + "/" + name, ignored);
  }
}

void FileCache::DeleteFiles(std::vector<std::string> names) {
  constexpr size_t FewFiles = 2;
  // One or two files are deleted at once on the calling thread; three or more go to the updater,
  // if there is one.
  if (!isThreaded || names.size() <= FewFiles) return RemoveNow(names);
  {
    const std::lock_guard guard(lock);
    unwanted.insert(unwanted.end(), names.begin(), names.end());
  }
  asked.notify_one();
}

float FileCache::UpdateIntervalSeconds() const {
  const std::lock_guard guard(lock);
  return updateIntervalSeconds;
}

void FileCache::SetUpdateIntervalSeconds(float value) {
  // At 0 or below, later changes no longer wait for a timer, so what is planned is written first.
  if (value <= 0) OnApplicationSuspend();
  const std::lock_guard guard(lock);
  updateIntervalSeconds = value;
}

std::optional<CacheDescriptor> FileCache::GetDescriptor(const std::string& key) {
  std::unique_lock guard(lock);
  const auto found = descriptors.find(key);
  if (found == descriptors.end()) return std::nullopt;
  // A lookup counts as use and puts off expiry. The caller gets a copy, which stays valid when the
  // entry changes.
  found->second.lastAccessTime = core::QvTime::UtcNow();
  CacheDescriptor descriptor = found->second;
  guard.unlock();
  ScheduleUpdateMapFile(LookupFactor);
  return descriptor;
}

bool FileCache::FileWithVersionExists(const std::string& key, int32_t version) {
  const auto descriptor = GetDescriptor(key);
  return descriptor && descriptor->version == version;
}

std::optional<std::vector<std::byte>> FileCache::GetFileData(const std::string& key) {
  const auto descriptor = GetDescriptor(key);
  if (!descriptor) return std::nullopt;
  auto bytes = platform::ReadFile(descriptor->AbsolutePath());
  // A checksum of 0 means that none is known, and the bytes are returned unchecked.
  if (descriptor->crc == 0 || descriptor->crc == platform::Crc32(bytes)) return bytes;
  // Compares the file name and not the key, so that an entry which got a new file in the meantime
  // stays.
  RemoveFilesWhere([&](const CacheDescriptor& each) { return each.path == descriptor->path; });
  return std::nullopt;
}

// Files of any file system become files of the cache's folder. The new name is nobody's until an entry has it.
std::string FileCache::BringIntoFolder(const std::string& filePath, const std::string& extension) {
  const std::string name = platform::NewGuid() + extension;
  const std::string place = cacheRoot + "/" + name;
  {
    const std::lock_guard guard(lock);
    // Noted before the file appears, or DeleteUnnamedFiles could take it for a leftover.
    arriving.insert(name);
  }
  std::error_code error;
  std::filesystem::rename(filePath, place, error);
  // A rename can't cross file systems, so the file is copied instead. A copy that succeeds clears
  // the error, which the check below relies on.
  if (error == std::errc::cross_device_link && std::filesystem::copy_file(filePath, place, error)) {
    std::error_code ignored;
    std::filesystem::remove(filePath, ignored);
  }
  if (!error) return name;

  // A failed copy may have left part of a file.
  RemoveNow({name});
  const std::lock_guard guard(lock);
  arriving.erase(name);
  throw base::IOException("Can't move " + filePath + " into the cache: " + error.message());
}

CacheDescriptor FileCache::MoveToCache(const std::string& filePath, const std::string& key, int32_t version,
                                       uint32_t crc) {
  if (core::IsNullOrWhiteSpace(key)) throw base::ArgumentNullException("key");
  const std::string name = BringIntoFolder(filePath, ExtensionOf(key));
  const CacheDescriptor descriptor = {.key = key,
                                      .path = name,
                                      .version = version,
                                      .lastAccessTime = core::QvTime::UtcNow(),
                                      .crc = crc,
                                      .cacheRoot = cacheRoot};
  {
    // The name passes from `arriving` to its entry under one lock, so at no moment does it look
    // unnamed.
    const std::lock_guard guard(lock);
    arriving.erase(name);
    unsaved.push_back(descriptor.AbsolutePath());
    // For a new key this makes an entry with an empty path, which means there is no file to
    // replace.
    CacheDescriptor& entry = descriptors[key];
    // The index on disk still names the old file, so it is deleted by WriteMapFile and not here.
    if (!entry.path.empty()) replaced.push_back(entry.path);
    entry = descriptor;
  }
  ScheduleUpdateMapFile(ChangeFactor);
  return descriptor;
}

CacheDescriptor FileCache::Write(const std::string& key, std::span<const std::byte> data, int32_t version,
                                 uint32_t crc) {
  if (core::IsNullOrWhiteSpace(key)) throw base::ArgumentNullException("key");
  const std::string file = core::PathHelper::GetTempFileName(platform::Folders().temporaryCache);
  try {
    platform::WriteFile(file, data);
    // The move takes the temporary file away; if it fails, the file is removed below.
    return MoveToCache(file, key, version, crc != 0 ? crc : platform::Crc32(data));
  } catch (...) {
    std::error_code ignored;
    std::filesystem::remove(file, ignored);
    throw;
  }
}

bool FileCache::UpdateVersion(const std::string& key, int32_t newVersion) {
  {
    const std::lock_guard guard(lock);
    const auto found = descriptors.find(key);
    if (found == descriptors.end()) return false;
    found->second.lastAccessTime = core::QvTime::UtcNow();
    // File and checksum stay, so this suits content that is the same in both versions.
    found->second.version = newVersion;
  }
  ScheduleUpdateMapFile(ChangeFactor);
  return true;
}

bool FileCache::Delete(const std::string& key) {
  std::unique_lock guard(lock);
  // Takes the entry out whole, so its path is still there for the deletion after the lock is
  // released.
  const auto entry = descriptors.extract(key);
  guard.unlock();
  if (!entry) return false;
  RemoveNow({entry.mapped().path});
  ScheduleUpdateMapFile(ChangeFactor);
  return true;
}

void FileCache::RemoveFilesWhere(base::Callback<bool(const CacheDescriptor&)> filter) {
  std::vector<std::string> removed;
  {
    const std::lock_guard guard(lock);
    // The filter runs under the lock and must not call back into the cache.
    std::erase_if(descriptors, [&](const auto& entry) {
      if (!filter(entry.second)) return false;
      removed.push_back(entry.second.path);
      return true;
    });
  }
  if (removed.empty()) return;
  DeleteFiles(std::move(removed));
  ScheduleUpdateMapFile(ChangeFactor);
}

void FileCache::RemoveExpiredFiles(int maxFileAgeInDays) {
  const auto oldest = core::QvTime::UtcNow() - base::TimeSpan::FromDays(maxFileAgeInDays);
  // The folder is listed once, before the lock is taken. With 30 days, an entry last used 31 days
  // ago goes, as does one whose file is gone.
  RemoveFilesWhere([&, names = FileNames()](const CacheDescriptor& descriptor) {
    return descriptor.lastAccessTime < oldest || !names.contains(descriptor.path);
  });
}

void FileCache::Clear() {
  // Waits for a write in progress, which could otherwise put back an index of deleted files. The
  // index file is deleted here too; files still arriving stay and get their entries later.
  const std::lock_guard writer(writing);
  const std::lock_guard guard(lock);
  descriptors.clear();
  unsaved.clear();
  replaced.clear();
  auto names = FileNames();
  for (const std::string& name : arriving) names.erase(name);
  RemoveNow({names.begin(), names.end()});
}

void FileCache::OnApplicationSuspend() {
  {
    const std::lock_guard guard(lock);
    // Without a timer or a request to the updater there is nothing to save.
    if (!updateTimer && !isWriteAsked) return;
    if (updateTimer) updateTimer->Terminate();
    updateTimer = nullptr;
    // Takes the request over from the updater, so that the index is written before this returns.
    isWriteAsked = false;
  }
  WriteMapFile();
}

// Never later than what is planned already.
void FileCache::ScheduleUpdateMapFile(int waitFactor) {
  std::unique_lock guard(lock);
  if (updateIntervalSeconds <= 0) {
    // UpdateMapFile takes the same lock.
    guard.unlock();
    return UpdateMapFile();
  }
  const auto due = core::QvTime::UtcNow() + base::TimeSpan::FromSeconds(updateIntervalSeconds * float(waitFactor));
  // A change pulls a write that a lookup planned from 20 seconds to 5; a lookup never puts off one
  // that is planned sooner.
  if (!updateTimer)
    updateTimer = core::QvTimer::Starter().Start(due, {this, &FileCache::UpdateMapFile});
  else if (due < updateTimer->TimeToExecuteAt())
    updateTimer->SetTimeToExecuteAt(due);
}

void FileCache::UpdateMapFile() {
  {
    const std::lock_guard guard(lock);
    if (updateTimer) updateTimer->Terminate();
    updateTimer = nullptr;
    isWriteAsked = isThreaded;
  }
  isThreaded ? asked.notify_one() : WriteMapFile();
}

void FileCache::WriteMapFile() {
  const std::lock_guard writer(writing);
  std::unique_lock guard(lock);
  // Copied with both lists under one lock, so that the slow work below blocks nobody and later
  // changes belong to the next write.
  const Descriptors written = descriptors;
  const auto arrived = std::exchange(unsaved, {});
  const auto outdated = std::exchange(replaced, {});
  guard.unlock();

  try {
    // New files must be on the disk before an index names them, or a power cut could leave entries
    // for incomplete files.
    platform::SyncFiles({arrived.begin(), arrived.end()});
    platform::ReplaceFile(mapPath, core::JsonMapper::ToJson(written));
  } catch (const base::Exception&) {
    // The next change tries again. On a full disk, it has the room of the outdated files.
    guard.lock();
    unsaved.insert(unsaved.end(), arrived.begin(), arrived.end());
    guard.unlock();
  }
  RemoveNow(outdated);
}

void FileCache::RunMetadataUpdater() {
  DeleteUnnamedFiles();
  for (;;) {
    std::unique_lock guard(lock);
    asked.wait(guard, [this] { return isWriteAsked || isQuitting || !unwanted.empty(); });
    const auto files = std::exchange(unwanted, {});
    const bool isWriting = std::exchange(isWriteAsked, false);
    // Read together with the work, so that what was asked for before quitting is still done in the
    // last round.
    const bool isLast = isQuitting;
    guard.unlock();
    RemoveNow(files);
    if (isWriting) WriteMapFile();
    if (isLast) return;
  }
}

}  // namespace content
