#include "core/storage/Storage.h"

#include "platform/Services.h"

namespace core {
namespace {

constexpr const char* CredentialKey = "LAST_VALIDATION_DATA";

using platform::Preferences;
using platform::Secrets;

// Earlier versions kept the credential in the clear: it moves over.
void ProtectCredential() {
  if (!Preferences().Has(CredentialKey)) return;
  if (!Secrets().Find(CredentialKey)) Secrets().Set(CredentialKey, Preferences().GetText(CredentialKey));
  Preferences().DeleteTraces(CredentialKey);
}

}  // namespace

bool Storage::DefaultStorage::HasKey(const std::string& key) {
  if (key != CredentialKey) return Preferences().Has(key);
  ProtectCredential();
  return Secrets().Find(key).has_value();
}

void Storage::DefaultStorage::ClearKey(const std::string& key) {
  if (key != CredentialKey) return Preferences().Delete(key);
  ProtectCredential();
  Secrets().Delete(key);
}

std::string Storage::DefaultStorage::GetStringForKey(const std::string& key) {
  if (key != CredentialKey) return Preferences().GetText(key);
  ProtectCredential();
  return Secrets().Find(key).value_or("");
}

void Storage::DefaultStorage::StoreStringForKey(const std::string& key, const std::string& value) {
  if (key != CredentialKey) return Preferences().SetText(key, value);
  ProtectCredential();
  Secrets().Set(key, value);
}

Storage::StorageApi& Storage::Instance() {
  static DefaultStorage storage;
  return storage;
}

}  // namespace core
