#pragma once

#include "communication/login/LoginFlowNode.h"

namespace communication {

// Fetches the remote settings, and compares the game's version with those that they allow.
class DynamicSettingsNode : public LoginFlowNode {
 public:
  using LoginFlowNode::LoginFlowNode;
  void LoadDynamicSettings();
  void ShowVersionPopup();
};

}  // namespace communication
