#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Callback.h"

namespace communication {

// The network's own library, as far as the game uses it. Start-up registers one with the registry; results come on the
// main thread.
class FacebookSdk {
 public:
  using Texts = std::vector<std::string>;
  using Form = std::map<std::string, std::string>;
  struct Result {
    std::string error;  // empty on success
    std::string json;
  };
  using Done = base::Callback<void()>;
  using GotResult = base::Callback<void(const Result& result)>;
  enum class Method : int32_t { Get, Post };

  virtual ~FacebookSdk() = default;
  virtual bool IsInitialized() const = 0;
  virtual bool IsLoggedIn() const = 0;
  virtual std::string AppId() const = 0;
  virtual std::string AccessToken() const = 0;  // empty where there is none
  virtual std::string UserId() const = 0;       // of the access token

  virtual void Init(Done onDone) = 0;
  virtual void ActivateApp() = 0;
  virtual void LogInWithReadPermissions(const Texts& permissions, GotResult onResult) = 0;
  virtual void LogInWithPublishPermissions(const Texts& permissions, GotResult onResult) = 0;
  virtual void LogOut() = 0;
  virtual void Api(const std::string& query, Method method, const Form& form, GotResult onResult) = 0;

  // Invites where there is no object, else an action of the type "send".
  virtual void AppRequest(const std::string& message, const Texts& to, const std::string& data,
                          const std::string& title, const std::string& objectId, GotResult onResult) = 0;
};

}  // namespace communication
