#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Callback.h"
#include "communication/login/SocialNetworkUser.h"
#include "wire/messages/Accounts.h"

namespace communication {

// Ties the logged-in account to a user of a social network, so that he finds it on other devices too.
// Responses are null where the server did not answer, and where there was nobody to link.
struct LinkingManager {
  template <class Response>
  using OnServerResponse = base::Callback<void(const std::shared_ptr<Response>& response, int32_t handlerCode,
                                               Communication::SocialNetworkType socialNetworkType)>;

  static void Link(Communication::SocialNetworkType socialNetworkType, const std::vector<std::string>& friendSnIds,
                   OnServerResponse<Communication::LinkSNResponse> onServerResponse,
                   std::optional<Communication::Bytes> customPayload = {});
  static void Unlink(Communication::SocialNetworkType socialNetworkType,
                     OnServerResponse<Communication::UnlinkSNResponse> onServerResponse,
                     std::optional<Communication::Bytes> customPayload = {});

  static std::shared_ptr<Communication::SocialNetworkLoginInfo> PopulateSocialNetworkLoginInfo(
      const SocialNetworkUser& user, Communication::SocialNetworkType socialNetworkType);
};

// How texts travel as bytes.
Communication::Bytes ToBytes(std::string_view text);
std::string ToText(const std::optional<Communication::Bytes>& bytes);

}  // namespace communication
