#pragma once

#include <optional>

#include "base/Describe.h"
#include "communication/login/LoginFlowNode.h"

namespace communication {

// Knows by which campaign the game came onto the device, until a login has told the server.
class UtmParamsNode : public LoginFlowNode {
 public:
  struct TrackingInfo {
    std::string utm_source;
    std::string utm_medium;
    std::string utm_campaign;
    std::string viral_id;  // of the user who invited this one

    static void Describe(base::Description<TrackingInfo>& type);
  };

  using LoginFlowNode::LoginFlowNode;

  void PrepareUtmParams();
  void ClearUtmInfo();
  const std::optional<TrackingInfo>& SourceInfo() const { return sourceInfo; }

 private:
  std::optional<TrackingInfo> sourceInfo;
};

}  // namespace communication
