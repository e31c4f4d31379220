#include "platform/storage/SecretStore.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <cstring>

#include "base/Exception.h"
#include "platform/Console.h"

namespace platform {
namespace {

using Bytes = std::vector<std::byte>;

// The file: this mark, a random value of its own for each writing, the seal, and the encrypted entries.
constexpr std::string_view Mark = "secrets1";
constexpr size_t NonceSize = 12;
constexpr size_t SealSize = 16;
constexpr size_t HeaderSize = Mark.size() + NonceSize + SealSize;

unsigned char* Raw(std::byte* bytes) { return reinterpret_cast<unsigned char*>(bytes); }
const unsigned char* Raw(const std::byte* bytes) { return reinterpret_cast<const unsigned char*>(bytes); }

void FillRandomly(std::span<std::byte> bytes) {
  if (RAND_bytes(Raw(bytes.data()), int(bytes.size())) != 1) throw base::Exception("No random numbers for a key");
}

struct Cipher {
  Cipher() : context(EVP_CIPHER_CTX_new()) {}
  ~Cipher() { EVP_CIPHER_CTX_free(context); }
  EVP_CIPHER_CTX* context;
};

Bytes Encrypt(std::span<const std::byte> key, std::span<const std::byte> plain) {
  Bytes sealed(HeaderSize + plain.size());
  std::memcpy(sealed.data(), Mark.data(), Mark.size());
  std::byte* const nonce = sealed.data() + Mark.size();
  std::byte* const seal = nonce + NonceSize;
  std::byte* const content = seal + SealSize;
  FillRandomly({nonce, NonceSize});

  const Cipher cipher;
  int length = 0;
  if (EVP_EncryptInit_ex(cipher.context, EVP_aes_256_gcm(), nullptr, Raw(key.data()), Raw(nonce)) != 1 ||
      EVP_EncryptUpdate(cipher.context, Raw(content), &length, Raw(plain.data()), int(plain.size())) != 1 ||
      EVP_EncryptFinal_ex(cipher.context, Raw(content) + length, &length) != 1 ||
      EVP_CIPHER_CTX_ctrl(cipher.context, EVP_CTRL_GCM_GET_TAG, SealSize, seal) != 1)
    throw base::Exception("Encryption failed");
  return sealed;
}

// Nothing when a single bit was changed or the key is another.
std::optional<Bytes> Decrypt(std::span<const std::byte> key, std::span<const std::byte> sealed) {
  if (sealed.size() < HeaderSize || std::memcmp(sealed.data(), Mark.data(), Mark.size()) != 0) return std::nullopt;
  const std::byte* const nonce = sealed.data() + Mark.size();
  const std::byte* const seal = nonce + NonceSize;
  const auto content = sealed.subspan(HeaderSize);

  Bytes plain(content.size());
  const Cipher cipher;
  int length = 0;
  if (EVP_DecryptInit_ex(cipher.context, EVP_aes_256_gcm(), nullptr, Raw(key.data()), Raw(nonce)) != 1 ||
      EVP_DecryptUpdate(cipher.context, Raw(plain.data()), &length, Raw(content.data()), int(content.size())) != 1 ||
      EVP_CIPHER_CTX_ctrl(cipher.context, EVP_CTRL_GCM_SET_TAG, SealSize, const_cast<std::byte*>(seal)) != 1 ||
      EVP_DecryptFinal_ex(cipher.context, Raw(plain.data()) + length, &length) != 1)
    return std::nullopt;
  return plain;
}

// Entries are texts with their lengths, name and secret by turns.
void AppendText(Bytes& bytes, const std::string& text) {
  const uint32_t length = uint32_t(text.size());
  const auto lengthBytes = std::as_bytes(std::span(&length, 1));
  const auto textBytes = std::as_bytes(std::span(text));
  bytes.insert(bytes.end(), lengthBytes.begin(), lengthBytes.end());
  bytes.insert(bytes.end(), textBytes.begin(), textBytes.end());
}

std::string TakeText(std::span<const std::byte>& bytes) {
  uint32_t length = 0;
  std::memcpy(&length, bytes.data(), sizeof(length));
  const std::string text(reinterpret_cast<const char*>(bytes.data()) + sizeof(length), length);
  bytes = bytes.subspan(sizeof(length) + length);
  return text;
}

}  // namespace

SecretStore::SecretStore(Path file) : file(std::move(file)) {
  IsThere(this->file.string() + ".key");  // or throws: a key that can't be read isn't gone
  if (IsThere(this->file)) Guard([this] { Load(); });
}

void SecretStore::Load() {
  const std::optional<Bytes> plain = Decrypt(GetKey(), ReadFile(file));
  if (!plain) return SetAside(file, "it was changed, or its key is gone");

  // The seal has proved that these are the bytes that Save wrote.
  std::span<const std::byte> rest = *plain;
  while (!rest.empty()) {
    const std::string name = TakeText(rest);
    secrets[name] = TakeText(rest);
  }
}

void SecretStore::Save() const {
  Bytes plain;
  for (const auto& [name, secret] : secrets) {
    AppendText(plain, name);
    AppendText(plain, secret);
  }
  ReplaceFile(file, Encrypt(GetKey(), plain), true);
}

SecretStore::Key SecretStore::GetKey() const {
  const Path keyFile = file.string() + ".key";
  Key key;
  if (IsThere(keyFile)) {
    const Bytes held = ReadFile(keyFile);
    if (held.size() == key.size()) {
      std::copy(held.begin(), held.end(), key.begin());
      return key;
    }
  }
  FillRandomly(key);
  ReplaceFile(keyFile, std::span<const std::byte>(key), true);
  return key;
}

std::optional<std::string> SecretStore::Find(const std::string& name) const {
  const auto found = secrets.find(name);
  return found == secrets.end() ? std::nullopt : std::optional(found->second);
}

void SecretStore::Set(const std::string& name, std::string secret) {
  secrets[name] = std::move(secret);
  Save();
}

void SecretStore::Delete(const std::string& name) {
  if (secrets.erase(name) > 0) Save();
}

}  // namespace platform
