#pragma once

#include <memory>
#include <string>

namespace core {

// Texts that stay on the device: the last login and what it needs to be repeated, and purchases under way.
// The credential of the last login, "LAST_VALIDATION_DATA", is kept encrypted.
class Storage {
 public:
  class StorageApi {
   public:
    virtual ~StorageApi() = default;
    virtual bool HasKey(const std::string& key) = 0;
    virtual void ClearKey(const std::string& key) = 0;
    virtual std::string GetStringForKey(const std::string& key) = 0;  // empty where there is none
    virtual void StoreStringForKey(const std::string& key, const std::string& value) = 0;
  };

  // Keeps them in platform::Preferences() and platform::Secrets().
  class DefaultStorage : public StorageApi {
   public:
    bool HasKey(const std::string& key) override;
    void ClearKey(const std::string& key) override;
    std::string GetStringForKey(const std::string& key) override;
    void StoreStringForKey(const std::string& key, const std::string& value) override;
  };

  static StorageApi& Instance();
};

}  // namespace core
