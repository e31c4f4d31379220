#pragma once

#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <thread>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "base/Callback.h"
#include "content/download/CacheDescriptor.h"

namespace core {
class ITimer;
}

namespace content {

// Keeps downloads between runs: files of random names in one folder, and the index map.json, which tells what they are.
//
//   FileCache cache(platform::Folders().persistentData, true, 20);
//   cache.MoveToCache(download, "Bundles/ui", 42, crc);
//   if (cache.FileWithVersionExists("Bundles/ui", 42)) ...
//
// The index is written some seconds after a change. A crash before that loses the files that came since, and brings
// back the old versions of those that were replaced: whatever the index names is there, complete. Files that it doesn't
// name are deleted at the next start.
//
// From any thread; made and destroyed on the main thread.
class FileCache {
 public:
  // Its folder is cacheRootPath/FileCache. A threaded cache writes its index on a thread of its own. Files that nobody
  // asked for so many days are deleted; 0 keeps them all.
  FileCache(const std::string& cacheRootPath, bool useThreadedMetadataUpdater, int maxFileAgeInDays);
  ~FileCache();  // writes what is pending
  FileCache(const FileCache&) = delete;
  FileCache& operator=(const FileCache&) = delete;

  const std::string& CacheRoot() const { return cacheRoot; }
  bool IsThreaded() const { return isThreaded; }

  // How long a change may wait to be written; 0 writes each at once, before the call that makes it returns, unless the
  // cache is threaded.
  float UpdateIntervalSeconds() const;
  void SetUpdateIntervalSeconds(float value);

  // These count as uses of the file.
  std::optional<CacheDescriptor> GetDescriptor(const std::string& key);
  bool FileExists(const std::string& key) { return GetDescriptor(key).has_value(); }
  bool FileWithVersionExists(const std::string& key, int32_t version);

  // None also where the file was damaged; it is gone then.
  std::optional<std::vector<std::byte>> GetFileData(const std::string& key);

  // Both replace what the key had, once the new file is complete. The checksum 0 stands for an unknown one, which Write
  // finds out itself.
  CacheDescriptor MoveToCache(const std::string& filePath, const std::string& key, int32_t version, uint32_t crc);
  CacheDescriptor Write(const std::string& key, std::span<const std::byte> data, int32_t version, uint32_t crc = 0);

  // False where there is no such key.
  bool UpdateVersion(const std::string& key, int32_t newVersion);
  bool Delete(const std::string& key);

  void RemoveFilesWhere(base::Callback<bool(const CacheDescriptor&)> filter);
  void RemoveExpiredFiles(int maxFileAgeInDays);  // and entries whose file is gone
  void Clear();

  // Writes what is pending.
  void OnApplicationSuspend();

 private:
  using Descriptors = std::unordered_map<std::string, CacheDescriptor>;

  void LoadIndex();
  void DeleteUnnamedFiles();
  std::unordered_set<std::string> FileNames() const;
  std::string BringIntoFolder(const std::string& filePath, const std::string& extension);
  void DeleteFiles(std::vector<std::string> names);
  void RemoveNow(const std::vector<std::string>& names) const;

  void ScheduleUpdateMapFile(int waitFactor);
  void UpdateMapFile();
  void WriteMapFile();
  void RunMetadataUpdater();

  const std::string root, cacheRoot, mapPath;
  const bool isThreaded;

  std::mutex writing;  // one thread writes the index at a time; taken before the lock below

  mutable std::mutex lock;  // guards all below
  Descriptors descriptors;
  std::unordered_set<std::string> arriving;  // files that are being moved in
  std::vector<std::string> unsaved;          // paths that may not have reached the disk
  std::vector<std::string> replaced;         // files that only the index on the disk still names
  std::vector<std::string> unwanted;         // files for the updater to delete
  float updateIntervalSeconds = 5;
  std::shared_ptr<core::ITimer> updateTimer;
  bool isWriteAsked = false;
  bool isQuitting = false;
  std::condition_variable asked;

  std::thread metadataUpdater;
};

}  // namespace content
