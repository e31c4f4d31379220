#pragma once

#include <string>

#include "base/DateTime.h"
#include "base/Describe.h"

namespace content {

// One file of the cache.
struct CacheDescriptor {
  std::string key;
  std::string path;  // the file's name in the cache's folder
  int32_t version = 0;
  base::DateTime lastAccessTime;  // UTC
  uint32_t crc = 0;               // 0: not known
  std::string cacheRoot;

  std::string AbsolutePath() const { return cacheRoot + "/" + path; }
};

inline void Describe(base::Description<CacheDescriptor>& type) {
  type.Name("CacheDescriptor")
      .Property<&CacheDescriptor::AbsolutePath>("AbsolutePath")
      .Field<&CacheDescriptor::key>("Key")
      .Field<&CacheDescriptor::path>("Path")
      .Field<&CacheDescriptor::version>("Version")
      .Field<&CacheDescriptor::lastAccessTime>("LastAccessTime")
      .Field<&CacheDescriptor::crc>("Crc")
      .Field<&CacheDescriptor::cacheRoot>("CacheRoot");
}

}  // namespace content
