#include "platform/Services.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>

#include "base/Exception.h"
#include "platform/Console.h"
#include "platform/frame/Engine.h"
#include "platform/render/AssetTypes.h"

namespace platform {
namespace {

Services* current = nullptr;

Services& Current() {
  if (!current) throw base::InvalidOperationException("The platform's services are not there: make platform::Services");
  return *current;
}

void PrepareHeap() {
  // What a closed screen leaves is for the next one, and the first ones find memory, too: getting it from the system
  // page by page would take longer than all else in their first frames.
  constexpr int Spare = 32 << 20;
  ::mallopt(M_TRIM_THRESHOLD, 2 * Spare);
  ::mallopt(M_MMAP_THRESHOLD, 2 * Spare);
  if (void* const memory = std::malloc(Spare)) {
    const auto page = uintptr_t(::sysconf(_SC_PAGESIZE));
    const uintptr_t start = (uintptr_t(memory) + page - 1) / page * page;
    ::madvise(reinterpret_cast<void*>(start), Spare - page, MADV_POPULATE_WRITE);
    std::free(memory);
  }
  // Pictures and meshes go back to the system when they are freed. The allocator would stop that after the first of
  // them, and a game of some hours would hold twice what it uses.
  constexpr int LargeBlock = 1 << 20;
  ::mallopt(M_MMAP_THRESHOLD, LargeBlock);
}

FolderPaths Made(FolderPaths folders) {
  Guard([&] { MakeFolders(folders); });
  return folders;
}

}  // namespace

Services::Services(FolderPaths paths, std::string addressOpener)
    : folders(Made(std::move(paths))),
      device(DeviceFacts::Read(folders.persistentData / "device-id")),
      preferences(folders.persistentData / "preferences"),
      secrets(folders.persistentData / "secrets"),
      resources(folders.resources, assetReaders),
      crashReports(folders.persistentData / "crash-reports.txt"),
      addresses(std::move(addressOpener)) {
  if (current) throw base::InvalidOperationException("The platform's services are there already");
  current = this;
  PrepareHeap();
  AddAssetReaders(assetReaders);
  if (!Engine::IsRunning()) return;
  // The system may end a program in the background without a word.
  Frames().Paused += base::Callback<void()>(&preferences, &PreferenceStore::Save);
  Frames().Update += base::Callback<void()>(&addresses, &AddressOpener::Update);
}

Services::~Services() {
  current = nullptr;
  if (!Engine::IsRunning()) return;
  Frames().Paused -= base::Callback<void()>(&preferences, &PreferenceStore::Save);
  Frames().Update -= base::Callback<void()>(&addresses, &AddressOpener::Update);
}

const FolderPaths& Folders() { return Current().folders; }
DeviceFacts& Device() { return Current().device; }
PreferenceStore& Preferences() { return Current().preferences; }
SecretStore& Secrets() { return Current().secrets; }
AssetReaders& Readers() { return Current().assetReaders; }
ResourceFolder& Resources() { return Current().resources; }
CrashReporter& CrashReports() { return Current().crashReports; }
AddressOpener& Addresses() { return Current().addresses; }

HttpClient& Http() {
  auto& http = Current().http;
  if (!http) http = std::make_unique<HttpClient>(Frames().MainThread);
  return *http;
}

}  // namespace platform
