#pragma once

#include "base/Callback.h"
#include "model/packs/PackModel.h"
#include "wire/messages/Rewards.h"

namespace screens {

// Opens the first pack among what the user was given, and calls back when he has seen it; at once where there is none.
void OpenGainedPack(const std::shared_ptr<Communication::GainedRewardInfo>& reward,
                    model::PackModel::PackActionType reason, const base::Callback<void()>& onClose = {});

}  // namespace screens
