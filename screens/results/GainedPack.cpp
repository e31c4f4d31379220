#include "screens/results/GainedPack.h"

#include "model/packs/PackOpeningData.h"
#include "model/popups/PopupFor.h"
#include "platform/device/Guid.h"

namespace screens {

void OpenGainedPack(const std::shared_ptr<Communication::GainedRewardInfo>& reward,
                    model::PackModel::PackActionType reason, const base::Callback<void()>& onClose) {
  if (reward)
    for (const auto& content : reward->contents) {
      if (!content->pack) continue;
      model::PackModel::TrackPackAction(*content->pack, reason, platform::NewGuid());
      return model::OpenPopupFor(model::PackOpening{
          std::make_shared<model::PackOpeningData>(model::PackContentInfoWrapper(*content->pack)), onClose});
    }
  if (onClose) onClose();
}

}  // namespace screens
