/*
 * Reads the last login id as text from the device's storage and keeps it as a number in a
 * singleton for later callers.
 */
#include "model/login/LastLoginIdCache.h"

#include <charconv>

#include "communication/login/CheckForLastIdNode.h"
#include "core/registry/GenericSingleton.h"
#include "core/storage/Storage.h"

namespace model {
namespace {

struct Cached : core::GenericSingleton<Cached> {
  int64_t id = 0;
};

}  // namespace

int64_t LastLoginIdCache::LastLoginId() { return Cached::Instance().id; }

void LastLoginIdCache::TryCacheLastLoginId() {
  auto& storage = core::Storage::Instance();
  if (!storage.HasKey(communication::LoginConstants::LastIdKey)) return;
  const std::string text = storage.GetStringForKey(communication::LoginConstants::LastIdKey);
  int64_t id = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
  // The whole text must be a number: "12x" parses as 12 but ends too early, so it gives 0, as an
  // overflow does.
  Cached::Instance().id = error == std::errc() && end == text.data() + text.size() ? id : 0;
}

}  // namespace model
