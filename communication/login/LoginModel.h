#pragma once

#include "core/QvDelegate.h"
#include "core/registry/GenericSingletonEventDispatcher.h"

namespace Communication {
struct CleanLoginRequest;
struct CleanLoginResponse;
enum class CleanLoginResponse_LoginStatus : int32_t;
}  // namespace Communication

namespace communication {

// Who is logged in. Builds the game's part of the login and takes in its answer.
class LoginModel : public core::BaseModel<LoginModel> {
 public:
  core::QvDelegate<std::shared_ptr<const Communication::CleanLoginResponse>> OnServerLoginSuccess{
      "OnServerLoginSuccess"};
  core::QvDelegate<Communication::CleanLoginResponse_LoginStatus> OnServerLoginFail{"OnServerLoginFail"};

  std::string defaultUserName;  // to log in with

  int64_t UserId() const { return userId; }  // 0: nobody
  const std::string& Name() const { return name; }
  bool IsLoggedIn() const { return userId != 0; }

  // When a login begins, and at its end: nothing of the last user is left.
  static void ClearAllModelsAndData();
  void Clear() override;

  std::shared_ptr<Communication::CleanLoginRequest> GenerateLoginRequest() const;
  std::string GetSocialUsername() const;

  // Two frames later one of the events tells how it went.
  void ProcessLoginResponse(std::shared_ptr<const Communication::CleanLoginResponse> response);

 private:
  void HandleStatus(const std::shared_ptr<const Communication::CleanLoginResponse>& response);
  void OnLoggedIn(const Communication::CleanLoginResponse& response);

  int64_t userId = 0;
  std::string name;
  std::shared_ptr<int> life = std::make_shared<int>();  // answers of an earlier login reach nobody
};

}  // namespace communication
