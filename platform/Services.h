#pragma once

#include <memory>

#include "platform/device/AddressOpener.h"
#include "platform/device/CrashReporter.h"
#include "platform/device/DeviceFacts.h"
#include "platform/network/HttpClient.h"
#include "platform/storage/Assets.h"
#include "platform/storage/Folders.h"
#include "platform/storage/PreferenceStore.h"
#include "platform/storage/SecretStore.h"

namespace platform {

// What platform::Folders(), Preferences(), Secrets(), Readers(), Resources(), Device(), CrashReports(), Addresses() and
// Http() give while it lives: everything that the game reaches outside of itself. There is one at a time, for the main
// thread. A game makes it after its host and drops it before; a test makes one over a folder of its own, and needs a
// host only for Http().
//
//   Services services(FolderPaths::Under(shipped, temporary));
//   Preferences().SetInt("SOUND_ON", 1);
class Services {
 public:
  // `addressOpener` is the program that shows web pages; without one they are only noted.
  explicit Services(FolderPaths folders, std::string addressOpener = "");
  ~Services();
  Services(const Services&) = delete;
  Services& operator=(const Services&) = delete;

  const FolderPaths folders;
  DeviceFacts device;
  PreferenceStore preferences;
  SecretStore secrets;
  AssetReaders assetReaders;
  ResourceFolder resources;
  CrashReporter crashReports;
  AddressOpener addresses;
  std::unique_ptr<HttpClient> http;  // made when it is first asked for
};

}  // namespace platform
