#pragma once

#include <string>

#include "platform/storage/File.h"

namespace platform {

// Keeps a folder for one program at a time. The system frees it however the program ends, also by a crash.
//
//   const FolderLock lock(folders.persistentData, "Your club is open already.");
//   Game game(folders);
class FolderLock {
 public:
  // Makes the folder, and waits two seconds for a program that may just be ending. If it is still there, throws a
  // base::IOException with that message.
  FolderLock(const Path& folder, const std::string& whenTaken);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  const int handle;
};

}  // namespace platform
