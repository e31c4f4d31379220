#pragma once

#include "communication/login/SocialNetworkUser.h"

namespace core {
class JsonData;
}

namespace communication {

// Reads a user as the network's answers describe him.
SocialNetworkUserPtr ReadFacebookUser(const core::JsonData& data, int32_t fields);

// None where the data is no object or has no such member.
const core::JsonData* MemberOf(const core::JsonData& data, const char* key);

// What to ask the network for to get that much of a user.
std::string FacebookFields(int32_t fields, int32_t pictureWidth);

}  // namespace communication
