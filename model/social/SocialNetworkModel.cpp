/*
 * Logs in at a social network and links or unlinks it, step by step through events.
 * LinkAndLoginWithSocialNetwork starts a login; OnLoggedIn then asks for the user,
 * OnUserInfoLoaded for his friends, and OnFriendsLoaded either has the server link the account or
 * reports the friends. The later steps subscribe right before their request and unsubscribe when
 * the answer is there. isLinkingStateChanging is shared by linking and unlinking and decides who
 * hears of a failure. Initialize has to come first: without it OnLoggedIn hears of no login and
 * the chain stops there.
 */
#include "model/social/SocialNetworkModel.h"

#include "communication/login/FacebookManager.h"
#include "communication/login/GameCenterManager.h"
#include "communication/login/LinkingManager.h"
#include "communication/login/LoginModel.h"
#include "core/registry/IoCContainer.h"
#include "services/analytics/QvAnalytics.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using communication::AccountManager;
using communication::LinkingManager;
using Communication::SocialNetworkType;

constexpr int32_t AccountLinked = 7008;
constexpr int32_t SocialContact = 7010;

// No more than the numbers need: names, mail addresses and birthdays of people stay where they are.
void Track(int32_t event, SocialNetworkType snType, size_t friends) {
  services::QvAnalytics::Track(services::AnalyticsEvent(event)
                                   .Add("network", std::string(base::ToText(snType)))
                                   .Add("friends", int64_t(friends)));
}

// Everything but ACCOUNT_IN_USE becomes a general server error, even OK, so callers rule out OK
// first.
template <class Status>
SocialNetworkModel::ErrorType ErrorOf(Status status) {
  using enum SocialNetworkModel::ErrorType;
  return status == Status::ACCOUNT_IN_USE ? ERROR_ACCOUNT_IN_USE : ERROR_SERVER_RETURN_ERROR;
}

}  // namespace

void SocialNetworkModel::Initialize() {
  AccountManager& accounts = AccountManager::Instance();
  isLinkingStateChanging = false;  // an answer that never came must not keep him from trying again
  // Without an SDK in the container no Facebook manager is added here, and the rest goes on.
  if (const auto sdk = core::InjectionMapper::ResolveInstanceSafe<communication::FacebookSdk>())
    accounts.AddSocialNetworkManager(SocialNetworkType::FACEBOOK,
                                     std::make_shared<communication::FacebookManager>(sdk));
  // Taken off first, so that a second Initialize doesn't leave the handler there twice and start
  // the chain twice for one login.
  accounts.Unsubscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkModel::OnLoggedIn});
  accounts.Subscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkModel::OnLoggedIn});
  // Subscribed before the managers start, so that an answer that comes during the call itself is
  // heard too.
  accounts.Subscribe(AccountManager::SnManagerInitializationDone, {this, &SocialNetworkModel::OnManagerInitialized});
  accounts.InitSocialNetworkManager();
}

void SocialNetworkModel::OnManagerInitialized(core::EventArgs& args) {
  const auto& result = *base::Cast<const AccountManager::SNProviderEventArgs>(&args);
  AccountManager::Instance().Unsubscribe(AccountManager::SnManagerInitializationDone,
                                         {this, &SocialNetworkModel::OnManagerInitialized});
  // The flag is read last: a failed start or another network's event doesn't use up the wish for
  // friends.
  if (result.success && result.snType == SocialNetworkType::FACEBOOK &&
      std::exchange(fetchFriendsAfterInitialization, false))
    LinkAndLoginWithSocialNetwork(SocialNetworkType::FACEBOOK, false);
}

// --- Linking ---------------------------------------------------------------------------------------------------------

void SocialNetworkModel::LinkAndLoginWithSocialNetwork(SocialNetworkType snType, bool linkUser) {
  AccountManager& accounts = AccountManager::Instance();
  const auto manager = accounts.GetSocialNetworkManager(snType);
  // Nothing is set yet at this point, so there is nothing to take back.
  if (!manager) return ReportLinking(snType, false, true);
  using State = communication::AbstractSocialNetworkManager::SocialManagerState;
  // Facebook isn't ready yet: OnManagerInitialized repeats the login later, without linking.
  if (snType == SocialNetworkType::FACEBOOK && manager->State() != State::Initialized)
    fetchFriendsAfterInitialization = true;
  if (auto* gameCenter = dynamic_cast<communication::GameCenterManager*>(manager.get()))
    gameCenter->linkingFromGame = true;

  // Whoever doesn't link, or comes while another change is running, must leave the flag alone: it
  // belongs to the change that set it.
  const bool isRefused = isLinkingStateChanging || !linkUser;
  // Set before the login starts, since OnLoggedIn reads it and might run within that call.
  if (!isRefused) isLinkingStateChanging = true;
  accounts.LoginToSocialNetwork(snType);
  if (isRefused) ReportLinking(snType, false, true);
}

// Stays subscribed until Clear, so it also hears logins that weren't started by this model.
void SocialNetworkModel::OnLoggedIn(core::EventArgs& args) {
  const auto& result = *base::Cast<const AccountManager::SNProviderEventArgs>(&args);
  // While linking, the network's success is enough. Otherwise the user must be logged in to the
  // game too, or else his friends are reported as not loaded.
  if (!result.success || (!isLinkingStateChanging && !communication::LoginModel::Instance().IsLoggedIn()))
    return Fail(result.snType);
  AccountManager::Instance().Subscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkModel::OnUserInfoLoaded});
  AccountManager::Instance().LoadUserInfo(result.snType);
}

void SocialNetworkModel::OnUserInfoLoaded(core::EventArgs& args) {
  AccountManager& accounts = AccountManager::Instance();
  // One answer for one request: the next login subscribes anew.
  accounts.Unsubscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkModel::OnUserInfoLoaded});
  const auto& result = *base::Cast<const AccountManager::SNProviderUserInfoFetchedEventArgs>(&args);
  // A success without a user counts as a failure, since the next steps need his data.
  if (!result.success || !result.userInfo) return Fail(result.snType);
  // Kept for OnLinked, which enters him into linkedNetworks once the server has agreed.
  user = result.userInfo;
  Remember({user}, result.snType);
  accounts.Subscribe(AccountManager::FriendsLoaded, {this, &SocialNetworkModel::OnFriendsLoaded});
  accounts.GetPlayingFriends(result.snType);
}

void SocialNetworkModel::OnFriendsLoaded(core::EventArgs& args) {
  AccountManager::Instance().Unsubscribe(AccountManager::FriendsLoaded, {this, &SocialNetworkModel::OnFriendsLoaded});
  const auto& result = *base::Cast<const AccountManager::SNProviderFriendsFetchedEventArgs>(&args);
  const SocialNetworkType snType = result.snType;
  std::vector<std::string> ids;
  // Friends that couldn't be loaded don't stop the linking: it goes on with an empty list.
  if (result.success)
    for (const auto& friendUser : result.infos) ids.push_back(friendUser->id);
  Remember(result.infos, snType);

  // The flag stays set until OnLinked. On this way OnFetchFriendsDone isn't dispatched, only
  // OnLinkingDone.
  if (isLinkingStateChanging && !IsUserLinkedWithSocilaNetworkOnServer(snType))
    return LinkingManager::Link(snType, ids, [](const auto& response, int32_t, SocialNetworkType linked) {
      Instance().OnLinked(response, linked);
    });
  if (result.success) Track(SocialContact, snType, ids.size());
  ReportFriends(snType, std::move(ids), result.success);
  // The server already knows this network, so there is nothing to ask and the linking counts as
  // done. The flag is cleared before the report, so that a listener can start the next change at
  // once.
  if (std::exchange(isLinkingStateChanging, false)) ReportLinking(snType, true, true);
}

void SocialNetworkModel::OnLinked(const std::shared_ptr<Communication::LinkSNResponse>& response,
                                  SocialNetworkType snType) {
  // Clear or Initialize may have reset the flag while the server was working; the late answer is
  // dropped then.
  if (!std::exchange(isLinkingStateChanging, false)) return;
  const auto linked = std::exchange(user, nullptr);
  // No answer tells nothing about what the server decided, so he stays logged in at the network. A
  // refusal below logs him out.
  if (!response) return ReportLinking(snType, false, true, ErrorType::ERROR_SERVER_RETURN_ERROR);
  if (response->status != Communication::LinkStatus::OK) {
    AccountManager::Instance().Logout(snType);
    return ReportLinking(snType, false, true, ErrorOf(response->status));
  }
  if (linked) {
    // Entered before the report, so that listeners who ask IsUserLinkedWithSocilaNetworkOnServer
    // already get true.
    linkedNetworks.push_back(LinkingManager::PopulateSocialNetworkLoginInfo(*linked, snType));
    Track(AccountLinked, snType, linked->friends.size());
  }
  ReportLinking(snType, true, true);
}

void SocialNetworkModel::UnlinkWithSocialNetwork(SocialNetworkType snType) {
  // Sets the flag and learns whether it was set. If so, it stays with the change that is running,
  // and only this call fails.
  if (std::exchange(isLinkingStateChanging, true))
    return ReportLinking(snType, false, false, ErrorType::ERROR_SERVER_RETURN_ERROR);
  LinkingManager::Unlink(snType, [](const auto& response, int32_t, SocialNetworkType unlinked) {
    Instance().OnUnlinked(response, unlinked);
  });
}

void SocialNetworkModel::OnUnlinked(const std::shared_ptr<Communication::UnlinkSNResponse>& response,
                                    SocialNetworkType snType) {
  if (!std::exchange(isLinkingStateChanging, false)) return;
  if (!response) return ReportLinking(snType, false, false, ErrorType::ERROR_SERVER_RETURN_ERROR);
  if (response->status != Communication::LinkStatus::OK)
    return ReportLinking(snType, false, false, ErrorOf(response->status));
  // Logout and removal wait for the server's OK; after a refusal or no answer he stays linked and
  // logged in.
  AccountManager::Instance().Logout(snType);
  std::erase_if(linkedNetworks, [&](const auto& info) { return info->snType == snType; });
  ReportLinking(snType, true, false);
}

// Tells those who wait: after a failed login for linking OnLinkingDone is dispatched, otherwise
// OnFetchFriendsDone with no ids.
void SocialNetworkModel::Fail(SocialNetworkType snType) {
  if (std::exchange(isLinkingStateChanging, false))
    ReportLinking(snType, false, true);
  else
    ReportFriends(snType, {}, false);
}

// Without an error given it is the first value, ERROR_DURING_LOGIN_TO_SN, on success as well, so
// listeners have to look at success first.
void SocialNetworkModel::ReportLinking(SocialNetworkType snType, bool success, bool linkingChosen, ErrorType error) {
  SocialNetworkEventArgs args(snType, success, linkingChosen, error);
  Dispatch(OnLinkingDone, args);
}

void SocialNetworkModel::ReportFriends(SocialNetworkType snType, std::vector<std::string> ids, bool success) {
  SocialNetworkFriendsEventArgs args(snType, std::move(ids), success);
  Dispatch(OnFetchFriendsDone, args);
}

// --- Who is who ------------------------------------------------------------------------------------------------------

bool SocialNetworkModel::IsUserLinkedWithSocilaNetworkOnServer(SocialNetworkType snType) const {
  return std::ranges::any_of(linkedNetworks, [&](const auto& info) { return info->snType == snType; });
}

bool SocialNetworkModel::IsUserLinkedWithSocilaNetwork(SocialNetworkType snType) const {
  if (!IsUserLinkedWithSocilaNetworkOnServer(snType)) return false;
  const auto manager = AccountManager::Instance().GetSocialNetworkManager(snType);
  // Facebook must be logged in right now; for the other networks the server's list is enough, even
  // without a manager.
  return snType != SocialNetworkType::FACEBOOK || (manager && manager->IsLoggedIn());
}

void SocialNetworkModel::Remember(const Users& users, SocialNetworkType snType) {
  // Ids are unique within one network only, hence a map for each. Who is seen again replaces his
  // older data.
  for (const auto& seen : users) seenUsers[snType][seen->id] = seen;
}

void SocialNetworkModel::PopulateSNPairs(const std::vector<std::shared_ptr<Communication::SNInfoUserIdPair>>& pairs) {
  // Adds to what is known: a user who comes again gets the new pair, the others stay until Clear.
  for (const auto& pair : pairs) networksOfUsers[pair->userId] = pair;
}

// Goes from the user's id to his network and his id there, and from these to the person seen
// there. The name stays empty when he has a pair but this model has never seen him at the network.
std::string SocialNetworkModel::GetUserName(int64_t userId) const {
  const auto pair = networksOfUsers.find(userId);
  if (pair == networksOfUsers.end() || !pair->second->sn) return "";
  const auto network = seenUsers.find(pair->second->sn->snType);
  if (network == seenUsers.end()) return "";
  const auto seen = network->second.find(pair->second->sn->snId);
  return seen == network->second.end() ? "" : seen->second->Name();
}

void SocialNetworkModel::Clear() {
  BaseModel::Clear();
  AccountManager& accounts = AccountManager::Instance();
  accounts.Unsubscribe(AccountManager::SnManagerInitializationDone, {this, &SocialNetworkModel::OnManagerInitialized});
  accounts.Unsubscribe(AccountManager::LoginToSnDone, {this, &SocialNetworkModel::OnLoggedIn});
  accounts.Unsubscribe(AccountManager::UserInfoLoaded, {this, &SocialNetworkModel::OnUserInfoLoaded});
  accounts.Unsubscribe(AccountManager::FriendsLoaded, {this, &SocialNetworkModel::OnFriendsLoaded});
  // Requests to the server can't be unsubscribed like the events above; with the flag down
  // OnLinked and OnUnlinked ignore their answers.
  isLinkingStateChanging = fetchFriendsAfterInitialization = false;
  user = nullptr;
  linkedNetworks.clear();
  seenUsers.clear();
  networksOfUsers.clear();
}

}  // namespace model
