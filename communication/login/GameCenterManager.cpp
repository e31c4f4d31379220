/*
 * Logs in the player whom the phone's game services know and reports his achievements. Login
 * authenticates, LoadUserInfo copies the player into loggedInUser, and the achievement methods
 * then compare that user with the phone's current player. While the two differ, achievements are
 * kept in memory instead of being reported.
 */
#include "communication/login/GameCenterManager.h"

#include "communication/settings/OptionalModulesSettings.h"
#include "communication/settings/SocialNetworkSettings.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "core/AppEvents.h"
#include "core/QvTimer.h"

namespace communication {
namespace {

constexpr const char* ThirdPartyIdPrefix = "GC";

// Callbacks run on the next update, not inside the call that causes them; an empty one is skipped.
void Post(const AbstractSocialNetworkManager::Done& callback) {
  if (callback) core::AppEvents::InvokeOnNextUpdate(callback);
}

void Post(const AbstractSocialNetworkManager::GotUser& callback, const SocialNetworkUserPtr& user) {
  if (callback) core::AppEvents::InvokeOnNextUpdate([callback, user] { callback(user); });
}

}  // namespace

// The phone's player can change after loggedInUser was loaded. With user "A" loaded and "B" on the
// phone this is false, though IsLoggedIn is true.
bool GameCenterManager::IsLoggedInWithProperUser() const {
  return IsLoggedIn() && loggedInUser && loggedInUser->id == services->PlayerId();
}

void GameCenterManager::StopTimer() {
  if (timer) timer->Terminate();
  timer = nullptr;
}

void GameCenterManager::Login(int32_t, Done loginCallback, Done onError, bool forceLogin) {
  Login(Texts(), std::move(loginCallback), std::move(onError), forceLogin);
}

void GameCenterManager::Login(const Texts&, Done loginCallback, Done onError, bool forceLogin) {
  if (IsLoggedIn() && !forceLogin) return Post(loginCallback);
  // The time limit applies only to logins that the user did not ask for himself.
  if (!linkingFromGame) {
    const int32_t seconds = OptionalModulesSettings::I().socialNetworkTimeOutDuration;
    timer = core::QvTimer::Starter().Start(float(seconds), [onError] { Post(onError); });
  }
  // The answer may come after the manager is gone and is dropped then. This needs the manager to
  // be owned by a shared_ptr.
  services->Authenticate(base::WhileAlive<bool>(weak_from_this(), [this, loginCallback, onError](bool success) {
    linkingFromGame = false;
    StopTimer();
    if (!success) return Post(onError);
    // Without a callback nobody else would fetch the user, so it is done here.
    loginCallback ? Post(loginCallback) : LoadUserInfo({}, {});
  }));
}

void GameCenterManager::LoadUserInfo(GotUser callback, Done onError) {
  // A user already loaded is refreshed only for the same player. If the phone has switched to
  // another, the earlier user is kept and passed on.
  if (IsLoggedIn() && (!loggedInUser || loggedInUser->id == services->PlayerId())) {
    loggedInUser = std::make_shared<SocialNetworkUser>();
    loggedInUser->id = services->PlayerId();
    loggedInUser->firstName = loggedInUser->name = loggedInUser->username = services->PlayerName();
    loggedInUser->pictureUri = "memory-QWX-" + loggedInUser->id;
    // Player "77" gets the validation data "GC77".
    loggedInUser->validationData = ThirdPartyIdPrefix + loggedInUser->id;
  }
  loggedInUser ? Post(callback, loggedInUser) : Post(onError);
}

void GameCenterManager::GetUser(const std::string& id, GotUser callback, Done onError, int32_t, int32_t,
                                const Parameters&) {
  loggedInUser && loggedInUser->id == id ? Post(callback, loggedInUser) : Post(onError);
}

// Ids given while reporting is impossible join the unsent ones, each kept once. Later ids are
// reported alone; only a call without ids empties the store.
void GameCenterManager::ReportAchievementProgress(bool forceCache, const Texts& achievementIds) {
  const bool isKept = forceCache || !IsLoggedInWithProperUser();
  const std::set<std::string> achievements(achievementIds.begin(), achievementIds.end());
  if (isKept) return unsentAchievements.insert(achievements.begin(), achievements.end());
  Report(achievements.empty() ? std::exchange(unsentAchievements, {}) : achievements);
}

void GameCenterManager::Report(const std::set<std::string>& achievements) {
  const auto& platformIds = SocialNetworkSettings::I().achievementIds;
  // Achievements without an entry in the settings are skipped; the others are reported as fully
  // reached.
  for (const std::string& achievement : achievements)
    if (const auto found = platformIds.find(achievement); found != platformIds.end())
      services->ReportProgress(found->second, 100);
}

void GameCenterManager::ShowAchievementsUI() {
  if (IsLoggedInWithProperUser()) return services->ShowAchievements();
  core::ToastManager::Show(content::QvLocalization::Get("Linking_bad_current_account",
                                                        loggedInUser ? loggedInUser->name : "",
                                                        content::QvLocalization::Get("GameCenter")));
}

}  // namespace communication
