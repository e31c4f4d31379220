/*
 * Holds the campaign data from the login services as a parsed copy, which is empty when there is
 * none or it can't be read.
 */
#include "communication/login/UtmParamsNode.h"

#include "communication/login/LoginServices.h"
#include "core/json/JsonMapper.h"

namespace communication {

void UtmParamsNode::TrackingInfo::Describe(base::Description<TrackingInfo>& type) {
  type.Name("UtmParamsNode.TrackingInfo");
  type.Field<&TrackingInfo::utm_source>("utm_source").Field<&TrackingInfo::utm_medium>("utm_medium");
  type.Field<&TrackingInfo::utm_campaign>("utm_campaign").Field<&TrackingInfo::viral_id>("viral_id");
}

void UtmParamsNode::PrepareUtmParams() {
  const std::string json = LoginServices::I().CampaignParameters();
  if (json.empty()) return;
  try {
    sourceInfo = core::JsonMapper::ToObject<TrackingInfo>(json);
  } catch (...) {
    // Bad data doesn't stop the login: it is logged, and the source counts as unknown.
    sourceInfo = std::nullopt;
    logger.FatalError("Cannot parse utm tags (JSON = " + json + ")", base::Exception::Current());
  }
}

// Clears the source as well as the copy, or the next PrepareUtmParams could bring the same
// campaign back.
void UtmParamsNode::ClearUtmInfo() {
  LoginServices::I().CleanCampaignParameters();
  sourceInfo = std::nullopt;
}

}  // namespace communication
