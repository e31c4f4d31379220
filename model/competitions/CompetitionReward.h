#pragma once

#include "base/Callback.h"
#include "wire/messages/Rewards.h"

namespace Communication {
struct ClaimPreviousCompetitionRewardResponse;
struct EmptyMessage;
}  // namespace Communication

namespace communication {
template <class Request, class Response>
class HandlerDefinition;
}

namespace model {

// What the user got for the last season. Null where the server didn't answer: the reward waits until the next login.
using RewardClaimed = base::Callback<void(const std::shared_ptr<Communication::GainedRewardInfo>& reward)>;

using ClaimDefinition = communication::HandlerDefinition<Communication::EmptyMessage,
                                                         Communication::ClaimPreviousCompetitionRewardResponse>;

// Claims the reward of one competition and hands everything that comes with it to its models. The callback, which may
// be empty, comes after them.
void ClaimCompetitionReward(const ClaimDefinition& claim, RewardClaimed onClaim);

}  // namespace model
