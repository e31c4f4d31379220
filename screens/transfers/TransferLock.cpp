#include "screens/transfers/TransferLock.h"

#include "content/text/QvLocalization.h"
#include "model/texts/NumbersUtil.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "model/user/UserModel.h"

namespace screens {

using content::QvLocalization;

bool AreTransfersUnlocked() {
  return model::UserModel::Instance().IsFeatureUnlocked(Communication::NewFeatureType::TransferCenterFeature);
}

std::string HowToUnlockTransfers() {
  const auto& road = model::TrophyRoadModel::Instance();
  const auto milestone = road.TransferCenterMilestone();
  if (!milestone) return "";
  const int64_t missing = milestone->Fans() - road.Fans();
  if (missing <= 0) return QvLocalization::Get("TransferCenterSubScreen_ClaimLabel");
  return QvLocalization::Get("TransferCenterSubScreen_LockedLabel",
                             model::NumbersUtil::ConvertNumberToKMBString(missing));
}

}  // namespace screens
