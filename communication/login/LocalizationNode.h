#pragma once

#include <optional>

#include "communication/login/LoginFlowNode.h"

namespace communication {

// Loads the user's language. A failure ends the step as well: the texts that are there stay.
class LocalizationNode : public LoginFlowNode {
 public:
  using LoginFlowNode::LoginFlowNode;
  ~LocalizationNode() override { Release(); }
  void LoadNewestLocalization();
  void Release() override;

 private:
  void OnLocalizationChanged(std::optional<int32_t> oldLanguageId);
  void OnLocalizationChangeFailed();
  void OnLocalizationChangeDone();
};

}  // namespace communication
