/*
 * Drives the Facebook library for login, permissions, users, friends, posts and requests, and
 * turns its answers into the game's users and callbacks. Reads of single users, friend lists and
 * permissions go through CallApi, which tries again once and logs out if that fails too. Users
 * that were read land in a cache, which later lookups try first. Actions that lack the publish
 * permission wait in a queue while one login asks for it, and then run again from their start.
 * Init moves the state on to Initialized, and Clear takes it back to None.
 */
#include "communication/login/FacebookManager.h"

#include "base/Text.h"
#include "communication/login/FacebookUsers.h"
#include "communication/settings/SocialNetworkSettings.h"
#include "core/AppEvents.h"
#include "core/QvLog.h"
#include "core/json/JsonMapper.h"

namespace communication {
namespace {

constexpr const char* PublishActions = "publish_actions";
constexpr int32_t FriendPictureWidth = 200;
constexpr int32_t MaxFriends = 5000;

const core::QvLogger Log("FacebookManager");

bool Contains(const std::vector<std::string>& texts, std::string_view text) {
  return std::find(texts.begin(), texts.end(), text) != texts.end();
}

// In the next frame, if there is something to call.
template <class... Args>
void Post(const base::Callback<void(Args...)>& callback, std::type_identity_t<std::decay_t<Args>>... args) {
  // The argument types come from the callback alone, so a literal such as "login" converts to what
  // it takes. Decayed copies are captured, because the caller's references may be gone by the next
  // frame.
  if (callback) core::AppEvents::InvokeOnNextUpdate([callback, args...] { callback(args...); });
}

// A text that can't be read counts as an answer without content.
core::JsonData Parse(const std::string& json) {
  try {
    return core::JsonMapper::ToObject(json);
  } catch (const base::Exception&) {
    Log.Error("The network's answer can't be read");  // the error may quote what proves who the user is
    return {};
  }
}

// Returns copies, since the answer may be a temporary, as in GetFriends, that is gone before its
// elements are read. Anything but an array under "data" gives an empty list.
std::vector<core::JsonData> DataOf(const core::JsonData& answer) {
  const core::JsonData* list = MemberOf(answer, "data");
  return list && list->IsArray() ? list->Elements() : std::vector<core::JsonData>();
}

void Require(const std::string& value, const char* name) {
  if (value.empty()) throw base::ArgumentNullException(name);
}

}  // namespace

// Init subscribes with a plain this, so the event must let go of it before the manager is gone.
FacebookManager::~FacebookManager() { core::AppEvents::EnteredBackground -= {this, &FacebookManager::CallFBActivate}; }

void FacebookManager::Init(Done initCallback, Done onError) {
  // A second call while the first still waits doesn't join it, but gets onError in the next frame.
  if (state == SocialManagerState::Initializing) return Post(onError);
  // After Clear the state is None while the library may still be initialized. A new Init then
  // skips this block, and so neither initializes nor subscribes a second time.
  if (state == SocialManagerState::None && !sdk->IsInitialized()) {
    core::AppEvents::EnteredBackground += {this, &FacebookManager::CallFBActivate};
    state = SocialManagerState::Initializing;
    return sdk->Init(base::WhileAlive<>(weak_from_this(), [this, initCallback] {
      state = SocialManagerState::Initialized;
      sdk->ActivateApp();
      Post(initCallback);
    }));
  }
  state = SocialManagerState::Initialized;
  Post(initCallback);
}

void FacebookManager::CallFBActivate() {
  if (sdk->IsInitialized()) return sdk->ActivateApp();
  // Captures the library rather than this, so the activation doesn't need the manager to live
  // until the initialization ends.
  sdk->Init([sdk = sdk] { sdk->ActivateApp(); });
}

void FacebookManager::Login(int32_t permissions, Done loginCallback, Done onError, bool forceLogin) {
  Texts names;
  if (permissions & Friends) names.push_back("user_friends");
  if (permissions & Publish) names.push_back(PublishActions);
  if (permissions & Email) names.push_back("email");
  // Either read permission brings public_profile along: Friends | Email gives user_friends, email
  // and public_profile.
  if (permissions & (Email | Friends)) names.push_back("public_profile");
  Login(names, std::move(loginCallback), std::move(onError), forceLogin);
}

void FacebookManager::Login(const Texts& permissions, Done loginCallback, Done onError, bool forceLogin) {
  // An empty list means the default pair. The overload above turns that into names and comes back
  // here with a list that isn't empty, so the two don't call each other without end.
  if (permissions.empty()) return Login(Friends | Email, std::move(loginCallback), std::move(onError), forceLogin);
  const bool publishes = Contains(permissions, PublishActions);
  if (publishes && (Contains(permissions, "email") || Contains(permissions, "user_friends"))) {
    Log.FatalError(
        "Error: Game is requesting both publish and read permissions, facebook has different login methods for read "
        "and "
        "publish permissions.");
    return Post(onError);
  }
  // A user who is logged in already gets no new login. The permissions are only read again, so
  // that the set is current when loginCallback runs.
  if (sdk->IsLoggedIn() && !forceLogin) return GetLoggedInUserPermissions(loginCallback, onError);

  const FacebookSdk::GotResult onResult = base::WhileAlive<const FacebookSdk::Result&>(
      weak_from_this(), [this, loginCallback, onError](const FacebookSdk::Result& result) {
        // An answer without an error isn't enough: the library must also say that the user is
        // logged in. Otherwise the attempt is ended by a logout and counts as failed.
        if (result.error.empty() && sdk->IsLoggedIn()) return GetLoggedInUserPermissions(loginCallback, onError);
        sdk->LogOut();
        Post(onError);
      });
  publishes ? sdk->LogInWithPublishPermissions(permissions, onResult)
            : sdk->LogInWithReadPermissions(permissions, onResult);
}

void FacebookManager::CallApi(const std::string& query, GotAnswer callback, Done onError, int32_t retryCount) {
  sdk->Api(query, FacebookSdk::Method::Get, {},
           base::WhileAlive<const FacebookSdk::Result&>(
               weak_from_this(), [this, query, callback, onError, retryCount](const FacebookSdk::Result& result) {
                 // The callback gets the raw text at once and isn't checked here, so callers must
                 // pass one that is set.
                 if (result.error.empty()) return callback(result.json);
                 // With the default of 1, a first failure asks again with 0 tries left, and a
                 // second one logs out and reports the error.
                 if (retryCount >= 1) return CallApi(query, callback, onError, retryCount - 1);
                 sdk->LogOut();
                 Post(onError);
               }));
}

void FacebookManager::GetLoggedInUserPermissions(Done callback, Done onError) {
  const auto onAnswer = [this, callback, onError](const std::string& json) {
    const core::JsonData answer = Parse(json);
    // An answer without "data" is a failure and leaves the known permissions as they were. An
    // empty list is a valid answer and clears them.
    if (!MemberOf(answer, "data")) return Post(onError);
    loggedInUserPermissions.clear();
    for (const core::JsonData& each : DataOf(answer)) {
      const core::JsonData* status = MemberOf(each, "status");
      const core::JsonData* permission = MemberOf(each, "permission");
      // The list also names permissions that were declined, so the status decides which of them
      // enter the set.
      if (status && permission && *status == core::JsonData("granted"))
        loggedInUserPermissions.insert(permission->GetString());
    }
    Post(callback);
  };
  CallApi("me/permissions?limit=" + std::to_string(MaxFriends), onAnswer, onError);
}

// Reads the permissions from the network first and then compares. If one is missing, the whole
// list is asked for with forceLogin, because without it Login would only read the permissions
// again for a user who is logged in.
void FacebookManager::CheckAndUpdatePermissionsSilent(const Texts& permissions, Done loginCallback, Done onError) {
  const auto check = [this, permissions, loginCallback, onError] {
    for (const std::string& permission : permissions)
      if (!loggedInUserPermissions.contains(permission)) return Login(permissions, loginCallback, onError, true);
    Post(loginCallback);
  };
  GetLoggedInUserPermissions(base::WhileAlive<>(weak_from_this(), check), onError);
}

void FacebookManager::LoadUserInfo(GotUser callback, Done onError) {
  const auto onUser = [this, callback](const SocialNetworkUserPtr& user) {
    loggedInUser = user;
    Post(callback, user);
  };
  // If the cache holds this user with enough fields, onUser runs during this call. Otherwise it
  // runs a frame after the answer. Either way loggedInUser is set before the callback is posted.
  GetUser(sdk->UserId(), base::WhileAlive<const SocialNetworkUserPtr&>(weak_from_this(), onUser), onError,
          SocialNetworkUser::Extended, FriendPictureWidth, {});
}

SocialNetworkUserPtr FacebookManager::FindCached(const std::string& id, int32_t fields) const {
  const auto found = cachedUsers.find(id);
  // fieldsLoaded works as a level: a user read with more fields also serves a request for fewer,
  // but not the other way round. The picture's width plays no part in the match.
  return found != cachedUsers.end() && found->second->fieldsLoaded >= fields ? found->second : nullptr;
}

void FacebookManager::CacheUser(const SocialNetworkUserPtr& user) {
  SocialNetworkUserPtr& cached = cachedUsers[user->id];
  // A new id has just got an empty entry from the operator above, which the first test catches. A
  // known user is replaced only by one with more fields, so a friend list can't overwrite a fuller
  // user with a leaner one.
  if (!cached || cached->fieldsLoaded < user->fieldsLoaded) cached = user;
}

void FacebookManager::GetUser(const std::string& id, GotUser callback, Done onError, int32_t fields,
                              int32_t pictureWidth, const Parameters&) {
  if (const SocialNetworkUserPtr cached = FindCached(id, fields)) {
    if (callback) callback(cached);
    return;
  }
  const auto onAnswer = [this, callback, fields](const std::string& json) {
    const SocialNetworkUserPtr user = ReadFacebookUser(Parse(json), fields);
    CacheUser(user);
    Post(callback, user);
  };
  CallApi(id + "/?fields=" + FacebookFields(fields, pictureWidth), onAnswer, onError);
}

void FacebookManager::GetMultipleUsers(const Texts& ids, GotUsers callback, Done, int32_t fields,
                                       int32_t pictureWidth) {
  SocialNetworkUsers users;
  Texts missing;
  for (const std::string& id : ids) {
    if (const SocialNetworkUserPtr cached = FindCached(id, fields))
      users.push_back(cached);
    else
      missing.push_back(id);
  }
  if (missing.empty()) return Post(callback, users);

  // The cached users come first and those of the answer after them, so the order can differ from
  // that of the ids. After an error or an unreadable answer the callback still comes, with the
  // cached users alone.
  const auto onResult = [this, known = users, callback, fields](const FacebookSdk::Result& result) {
    // The captured list is const inside the lambda, so it is copied before users are added.
    SocialNetworkUsers users = known;
    const core::JsonData answer = result.error.empty() ? Parse(result.json) : core::JsonData();
    if (answer.IsObject()) {
      for (const auto& [id, data] : answer.Members()) {
        users.push_back(ReadFacebookUser(data, fields));
        CacheUser(users.back());
      }
    }
    Post(callback, users);
  };
  // Only the ids that the cache lacks are asked for, all in one request: 7 and 9 give "?ids=7,9".
  sdk->Api("?ids=" + base::Join(missing, ",") + "&fields=" + FacebookFields(fields, pictureWidth),
           FacebookSdk::Method::Get, {}, base::WhileAlive<const FacebookSdk::Result&>(weak_from_this(), onResult));
}

void FacebookManager::GetFriends(const std::string& list, bool arePlaying, GotUsers callback, Done onError) {
  const auto onAnswer = [this, arePlaying, callback](const std::string& json) {
    SocialNetworkUsers users;
    // An answer without a readable list gives no users, and the callback then gets an empty list
    // rather than an error.
    for (const core::JsonData& data : DataOf(Parse(json))) {
      users.push_back(ReadFacebookUser(data, SocialNetworkUser::Basic));
      if (arePlaying) CacheUser(users.back());
    }
    // loggedInUser can still be null if LoadUserInfo hasn't finished. The friends then reach only
    // the callback.
    if (arePlaying && loggedInUser) loggedInUser->friends = users;
    Post(callback, users);
  };
  CallApi("me/" + list + "?limit=" + std::to_string(MaxFriends) +
              "&fields=" + FacebookFields(SocialNetworkUser::Basic, FriendPictureWidth),
          onAnswer, onError);
}

void FacebookManager::GetPlayingFriendsForUser(GotUsers callback, Done onError) {
  GetFriends("friends", true, std::move(callback), std::move(onError));
}

void FacebookManager::GetNonPlayingFriendsForUser(GotUsers callback, Done onError) {
  GetFriends("invitable_friends", false, std::move(callback), std::move(onError));
}

void FacebookManager::AskForPublishPermissionsAndExecuteQueuedActions(Done action, Failed onError) {
  publishActionQueue.push_back(std::move(action));
  // While a login is under way, further actions only join the queue, so that one login serves them
  // all.
  if (permissionsFetchingStatus == FetchingRequestStatus::Fetching) return;
  permissionsFetchingStatus = FetchingRequestStatus::Fetching;

  const auto onResult = [this, onError](const FacebookSdk::Result& result) {
    if (!result.error.empty()) return FailPublishActions(onError, "login");
    // GetLoggedInUserPermissions posts these callbacks to the next frame, after CallApi has made
    // its own check, so they need a weak pointer of their own.
    const auto alive = weak_from_this();
    GetLoggedInUserPermissions(base::WhileAlive<>(alive, [this, onError] { RunPublishActions(onError); }),
                               base::WhileAlive<>(alive, [this, onError] { FailPublishActions(onError, "login"); }));
  };
  sdk->LogInWithPublishPermissions({PublishActions},
                                   base::WhileAlive<const FacebookSdk::Result&>(weak_from_this(), onResult));
}

void FacebookManager::RunPublishActions(const Failed& onError) {
  // A login without an error doesn't prove that the user granted the permission. Without this test
  // the queued actions, which check it themselves, would queue again and start another login.
  if (!HasPublishPermission()) {
    FailPublishActions(onError, "permissions");
    permissionsFetchingStatus = FetchingRequestStatus::Fetched;
    return;
  }
  // Set before the actions run: one that asks for the permission while this still says Fetching
  // would only be queued, without a login.
  permissionsFetchingStatus = FetchingRequestStatus::Fetched;
  while (!publishActionQueue.empty()) {
    const Done action = std::move(publishActionQueue.front());
    // Taken out of the queue before it runs, so that an action that changes the queue, for
    // instance through Clear, neither destroys itself nor upsets the loop.
    publishActionQueue.pop_front();
    action();
  }
}

void FacebookManager::FailPublishActions(const Failed& onError, const char* reason) {
  permissionsFetchingStatus = FetchingRequestStatus::NotFetched;
  // The waiting actions are dropped without being run. The status has left Fetching, so the next
  // request can start a login.
  publishActionQueue.clear();
  Post(onError, reason);
}

void FacebookManager::PostToWall(const WallPost& post, Done callback, Failed onError) {
  if (!sdk->IsLoggedIn() || AccessToken().empty()) return Post(onError, "login");
  const SocialNetworkSettings& settings = SocialNetworkSettings::I();
  // With the popups switched off nothing is posted, and the caller still gets the success
  // callback.
  if (!settings.usePostToWallPopups) return Post(callback);
  // These checks throw to the caller during this call, while the other failures reach onError a
  // frame later. They come before the permission step, so an incomplete post is never queued.
  Require(post.imagePath, "imagePath");
  Require(post.caption, "caption");
  Require(post.description, "description");
  Require(post.message, "message");
  Require(post.utmCampaign, "utmCampaign");
  Require(post.socialNetworkId, "socialNetworkId");
  // The queued action calls PostToWall again once the permission is there, and then gets past this
  // test. It holds copies of its arguments, as the login can take long.
  if (!HasPublishPermission())
    return AskForPublishPermissionsAndExecuteQueuedActions(
        [this, post, callback, onError] { PostToWall(post, callback, onError); }, onError);

  const std::string viralId = loggedInUser ? loggedInUser->id : "";
  const std::string link = !post.fullLink.empty() ? post.fullLink
                                                  : SocialNetworkSettings::I().appPages + sdk->AppId() +
                                                        "/?utm_source=wall&utm_medium=wallPost" +
                                                        "&utm_campaign=" + post.utmCampaign + "&viral_id=" + viralId;
  FacebookSdk::Form form = {{"link", link},
                            {"name", post.caption},
                            {"caption", post.description},
                            {"picture", post.imagePath},
                            {"message", post.message},
                            {"ref", "wall"}};
  // The Graph API takes tags only together with a place.
  if (!post.tags.empty()) {
    form["tags"] = base::Join(post.tags, ",");
    form["place"] = settings.fbAppPageId;
  }
  sdk->Api("/" + post.socialNetworkId + "/feed", FacebookSdk::Method::Post, form,
           [callback, onError](const FacebookSdk::Result& result) {
             // This lambda holds no this, so the result is reported even if the manager is gone by
             // then.
             result.error.empty() ? Post(callback) : Post(onError, "password");
           });
}

void FacebookManager::PublishOpenGraphAction(const OpenGraphAction& openGraphAction,
                                             const OpenGraphObject& openGraphObject, bool isExplicit,
                                             const Parameters& utmTags, Done callback, Failed onError) {
  if (!sdk->IsLoggedIn() || AccessToken().empty()) return Post(onError, "login");
  // Only an explicit share asks for the publish permission here; others go straight on to the
  // request. The queued call can pass a fixed true, because only explicit shares get into this
  // branch.
  if (isExplicit && !HasPublishPermission())
    return AskForPublishPermissionsAndExecuteQueuedActions(
        [this, openGraphAction, openGraphObject, utmTags, callback, onError] {
          PublishOpenGraphAction(openGraphAction, openGraphObject, true, utmTags, callback, onError);
        },
        onError);

  std::string address = SocialNetworkSettings::I().appPages + sdk->AppId() +
                        "/og/og1.php?ogdata=" + openGraphObject.ToString() +
                        "&viral_id=" + (loggedInUser ? loggedInUser->id : "");
  for (const auto& [key, value] : utmTags) address += "&" + key + "=" + value;
  FacebookSdk::Form form = openGraphAction.parameters;
  if (isExplicit) form["fb:explicitly_shared"] = "True";
  // The object is sent as the address of its page, with its type as the key.
  form[openGraphObject.type] = address;
  sdk->Api("/me/" + SocialNetworkSettings::I().openGraphNamespace + ":" + openGraphAction.actionName,
           FacebookSdk::Method::Post, form, [callback, onError](const FacebookSdk::Result& result) {
             result.error.empty() ? Post(callback) : Post(onError, "password");
           });
}

void FacebookManager::SendFriendInvites(int64_t loginId, const Texts& friendsToSendInvitesTo,
                                        const std::string& message, Done onSuccess, Done onError,
                                        const Parameters& customParams) {
  std::string data = "NloginId=" + std::to_string(loginId);
  // For login id 42 and the params {"a":"x;y"}, the data starts with NloginId=42;customParams= and
  // the semicolon inside the JSON text is written as its unicode escape. ReadAppRequest can then
  // split at semicolons, and the JSON reader turns the escape back.
  if (!customParams.empty())  // readers end a part at each semicolon
    data += ";customParams=" + base::Replace(core::JsonMapper::ToJson(customParams), ";", "\\u003b");
  sdk->AppRequest(
      message, friendsToSendInvitesTo, data, "", "",
      [onSuccess, onError](const FacebookSdk::Result& result) { Post(result.error.empty() ? onSuccess : onError); });
}

void FacebookManager::SendNotification(const Texts& toFriends, const std::string& title, const std::string& message,
                                       const std::string& objectId, Done callback, Done onError) {
  if (!sdk->IsLoggedIn()) return Post(onError);
  sdk->AppRequest(
      message, toFriends, "NloginId=" + (loggedInUser ? loggedInUser->id : ""), title, objectId,
      [callback, onError](const FacebookSdk::Result& result) { Post(result.error.empty() ? callback : onError); });
}

void FacebookManager::Logout() {
  // The library is told only if Init has finished, but the manager's own state is cleared in any
  // case.
  if (state == SocialManagerState::Initialized) sdk->LogOut();
  Clear();
}

void FacebookManager::Clear() {
  AbstractSocialNetworkManager::Clear();
  // With None, Init can be called again.
  state = SocialManagerState::None;
  loggedInUserPermissions.clear();
  permissionsFetchingStatus = FetchingRequestStatus::NotFetched;
  // Waiting actions are dropped here without a call to their callbacks.
  publishActionQueue.clear();
}

}  // namespace communication
