/*
 * Sends the requests that link or unlink a social network to the world server and hands the
 * outcome to the caller's callback, together with a handler code and the network's type. Linking
 * first needs the network's manager and a user logged in there; unlinking only names the network.
 * Both end in one template that checks the type of the answer before it is passed on.
 */
#include "communication/login/LinkingManager.h"

#include "communication/login/AccountManager.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/Session.h"
#include "core/AppEvents.h"
#include "core/QvLog.h"

namespace communication {
namespace {

template <class Response>
void Send(int32_t handlerCode, const Communication::Record& request, SocialNetworkType socialNetworkType,
          LinkingManager::OnServerResponse<Response> onServerResponse) {
  Session::Instance()[ServerType::World]->Send(
      handlerCode, &request,
      [socialNetworkType, onServerResponse](int32_t code, const std::shared_ptr<Communication::Record>& message) {
        // An answer of another type counts as none: the cast below checks nothing itself, so the
        // callback gets null, though still with the code that came.
        const bool isExpected = message && Response::Is(*message);
        onServerResponse(isExpected ? std::static_pointer_cast<Response>(message) : nullptr, code, socialNetworkType);
      });
}

}  // namespace

void LinkingManager::Link(SocialNetworkType socialNetworkType, const std::vector<std::string>& friendSnIds,
                          OnServerResponse<Communication::LinkSNResponse> onServerResponse,
                          std::optional<Communication::Bytes> customPayload) {
  if (!onServerResponse) throw base::Exception("Handler for linking response was not provided.");
  const auto manager = AccountManager::Instance().GetSocialNetworkManager(socialNetworkType);
  const SocialNetworkUserPtr user = manager ? manager->LoggedInUser() : nullptr;
  if (!user) {
    core::QvLog::FatalError(manager ? "No user to perform linking/unlinking on." : "Manager doesn't exist.");
    // The callback runs on the next update, not inside Link. It holds copies of its values, since
    // Link has returned by then.
    return core::AppEvents::InvokeOnNextUpdate([socialNetworkType, onServerResponse] {
      onServerResponse(nullptr, HandlerCode::LINK_REQUEST, socialNetworkType);
    });
  }

  Communication::LinkSNRequest request;
  request.loginInfo = PopulateSocialNetworkLoginInfo(*user, socialNetworkType);
  request.customPayload = std::move(customPayload);
  request.friendSnIds = friendSnIds;
  Send(HandlerCode::LINK_REQUEST, request, socialNetworkType, std::move(onServerResponse));
}

void LinkingManager::Unlink(SocialNetworkType socialNetworkType,
                            OnServerResponse<Communication::UnlinkSNResponse> onServerResponse,
                            std::optional<Communication::Bytes> customPayload) {
  if (!onServerResponse) throw base::Exception("Handler for unlinking response was not provided.");
  // No user is looked up, so unlinking works even when nobody is logged in to that network.
  Communication::UnlinkSNRequest request;
  request.snType = socialNetworkType;
  request.customPayload = std::move(customPayload);
  Send(HandlerCode::UNLINK_REQUEST, request, socialNetworkType, std::move(onServerResponse));
}

std::shared_ptr<Communication::SocialNetworkLoginInfo> LinkingManager::PopulateSocialNetworkLoginInfo(
    const SocialNetworkUser& user, SocialNetworkType socialNetworkType) {
  return Communication::New<Communication::SocialNetworkLoginInfo>(
      {.snType = socialNetworkType, .snId = user.id, .validationData = ToBytes(user.validationData)});
}

// Takes the characters as they are, with no terminator or length added: "ab" becomes two bytes.
Communication::Bytes ToBytes(std::string_view text) {
  const auto bytes = std::as_bytes(std::span(text));
  return {bytes.begin(), bytes.end()};
}

// Missing and empty bytes both give an empty text. The size is passed along, so zero bytes inside
// the text survive.
std::string ToText(const std::optional<Communication::Bytes>& bytes) {
  return bytes ? std::string(reinterpret_cast<const char*>(bytes->data()), bytes->size()) : "";
}

}  // namespace communication
