#pragma once

#include <optional>

#include "communication/login/LoginFlowNode.h"

namespace communication {

struct LoginConstants {
  static constexpr const char* LastIdKey = "LAST_ID";
  static constexpr const char* LastValidationDataKey = "LAST_VALIDATION_DATA";
};

// Finds the login id that this device had last.
class CheckForLastIdNode : public LoginFlowNode {
 public:
  using LoginFlowNode::LoginFlowNode;

  void FindLastId();
  int64_t LastId() const { return lastId; }  // 0: none
  void ClearLastId();
  void Clear() override { lastId = 0; }

  static bool LastIdExists();
  static std::string GetLastIdString();

  // Takes the place of the stored one until the game ends.
  static std::optional<int64_t>& FakeLastId();
  static void UpdateFakeLastId(int64_t fakeLastId) { FakeLastId() = fakeLastId; }

 private:
  int64_t lastId = 0;
};

}  // namespace communication
