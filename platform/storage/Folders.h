#pragma once

#include "platform/storage/File.h"

namespace platform {

// Where the game's files lie.
struct FolderPaths {
  Path applicationData;  // what the game shipped with
  Path resources;        // in it: files loaded by their short path
  Path streamingAssets;  // in it: files read by their whole path
  Path persistentData;   // what the player keeps: preferences, downloads
  Path temporaryCache;   // may be emptied between two runs

  // The shipped files under `applicationData`, the others where the user's desktop keeps such things, under a name for
  // each program that keeps something of its own.
  static FolderPaths OfUser(const Path& applicationData, const std::string& name = "football");

  // All in one place, for tests and for games side by side.
  static FolderPaths Under(const Path& applicationData, const Path& userData);
};

// What the game shipped with: the folder "shipped" beside the program or above it. Throws where there is none.
const Path& ShippedFolder();

// Makes those that are written to.
void MakeFolders(const FolderPaths& folders);

const FolderPaths& Folders();  // of the running game

}  // namespace platform
