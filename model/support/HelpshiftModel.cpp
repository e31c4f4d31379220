#include "model/support/HelpshiftModel.h"

#include "base/Text.h"
#include "communication/login/LoginModel.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "content/text/LanguageUtil.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/QvTime.h"
#include "services/links/DeepLinkManager.h"
#include "services/support/FreshDesk.h"

namespace model {
namespace {

using communication::LoginModel;
using services::FreshDesk;

constexpr size_t LongestMessage = 5000;  // characters

std::string Shorten(const std::string& text) {
  const std::string trimmed(base::Trim(text));
  size_t end = 0;
  for (size_t characters = 0; end < trimmed.size(); ++end)
    if ((trimmed[end] & 0xC0) != 0x80 && ++characters > LongestMessage) break;
  return trimmed.substr(0, end);
}

FreshDesk::Rating ToRating(int32_t stars) {
  switch (stars) {
    case 1: return FreshDesk::Rating::ExtremelyUnhappy;
    case 2: return FreshDesk::Rating::VeryUnhappy;
    case 4: return FreshDesk::Rating::VeryHappy;
    case 5: return FreshDesk::Rating::ExtremelyHappy;
    default: return FreshDesk::Rating::Neutral;
  }
}

}  // namespace

bool HelpshiftModel::MessagesFetched() const {
  const auto& latest = FreshDesk::I().LatestConversation();
  return latest && latest->messagesFetched;
}

void HelpshiftModel::InitializeWithLoginResponse(const LoginResponse& loginResponse) {
  GameModel::InitializeWithLoginResponse(loginResponse);
  if (FreshDesk::IsUserCached()) InitializeAPI();
}

void HelpshiftModel::InitializeAPI() {
  const auto* settings = communication::OptionalModulesSettingsClean::I();
  if (!settings || settings->supportDeskApiKey.empty()) return;
  const int64_t user = LoginModel::Instance().UserId();
  if (!FreshDesk::I().Initialized() || initializedFor != user) {
    FreshDesk::I().Initialize({.address = settings->supportDeskAddress,
                               .apiKey = settings->supportDeskApiKey,
                               .tpUserId = std::to_string(user),
                               .userName = "User",
                               .ticketTitle = settings->supportDeskTicketTitle});
    initializedFor = user;
    tags = {settings->supportDeskTag, "Android", "Level 0", content::LanguageUtil::GetCachedLanguageCode()};
  }
  RefreshMessages();  // the desk may know them from an earlier login
}

void HelpshiftModel::Subscribe() {
  GameModel::Subscribe();
  FreshDesk& desk = FreshDesk::I();
  for (auto* event : {&desk.MessageSent, &desk.MessagesFetched, &desk.RatingPosted})
    *event += {this, &HelpshiftModel::RefreshMessages};
  desk.ActionFailed += {this, &HelpshiftModel::OnActionFailed};
  services::DeepLinkManager::I().RemoteNotification += {this, &HelpshiftModel::CheckForMessages};
}

void HelpshiftModel::Unsubscribe() {
  GameModel::Unsubscribe();
  FreshDesk& desk = FreshDesk::I();
  for (auto* event : {&desk.MessageSent, &desk.MessagesFetched, &desk.RatingPosted})
    *event -= {this, &HelpshiftModel::RefreshMessages};
  desk.ActionFailed -= {this, &HelpshiftModel::OnActionFailed};
  services::DeepLinkManager::I().RemoteNotification -= {this, &HelpshiftModel::CheckForMessages};
}

void HelpshiftModel::Clear() {
  GameModel::Clear();
  messages.clear();
  messageRatings.clear();  // they are the earlier user's
}

void HelpshiftModel::RefreshMessages() {
  FreshDesk& desk = FreshDesk::I();
  const auto* fetched = desk.GetOrFetchLatestTicketMessages(false);
  if (!fetched) return;
  messages.clear();
  for (const FreshDesk::Message& message : *fetched)
    messages.push_back({message.messageId, Shorten(message.content), message.time, message.incoming});
  if (desk.ShouldPostRating()) {
    const std::string id = std::to_string(desk.LatestConversation()->id);
    const base::DateTime now = core::QvTime::UtcNow();
    messages.push_back({id, content::QvLocalization::Get("helpshift_please_rate_our_answer"), now, true});
    messages.push_back({id, "", now, true, true});
  }
  DispatchModelUpdated();
}

void HelpshiftModel::OnActionFailed() {
  core::ToastManager::Show(content::QvLocalization::Get("helpshift_toast_actionFailed"));
  DispatchModelUpdated();
}

void HelpshiftModel::CheckForMessages(const std::string&) {
  if (FreshDesk::I().Initialized()) FreshDesk::I().GetOrFetchLatestTicketMessages(true);
}

void HelpshiftModel::SetRatingForMessage(const std::string& messageId, int32_t rating) {
  messageRatings[messageId] = rating;
}

void HelpshiftModel::Send(const std::string& message) {
  if (!FreshDesk::I().Initialized()) return;
  for (const auto& [conversation, stars] : std::exchange(messageRatings, {}))
    FreshDesk::I().PostRating(std::stoll(conversation), ToRating(stars));
  FreshDesk::I().PostMessage(message, tags);
}

}  // namespace model
