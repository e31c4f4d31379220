#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>

#include "platform/storage/File.h"

namespace platform {

// Keeps credentials encrypted on the disk. The key is random, made for this installation, and lies beside them in a
// file that only the user can read. Losing it loses them: the player logs in again.
// Where one of them can't be opened, as for lack of rights, the constructor throws. Nothing here is ever logged. For
// the main thread.
class SecretStore {
 public:
  // `file` holds the secrets, `file`.key the key.
  explicit SecretStore(Path file);

  std::optional<std::string> Find(const std::string& name) const;

  // Both return when the disk has the change, and throw a base::IOException when it could not be kept.
  void Set(const std::string& name, std::string secret);
  void Delete(const std::string& name);

 private:
  using Key = std::array<std::byte, 32>;

  void Load();
  void Save() const;
  Key GetKey() const;

  Path file;
  std::map<std::string, std::string> secrets;
};

SecretStore& Secrets();  // of the running game

}  // namespace platform
