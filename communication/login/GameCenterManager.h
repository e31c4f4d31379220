#pragma once

#include <set>

#include "communication/login/AbstractSocialNetworkManager.h"

namespace core {
class ITimer;
}

namespace communication {

// The phone's game services, as far as the game uses them. Answers come on the main thread.
class GameServices {
 public:
  virtual ~GameServices() = default;
  virtual bool IsAuthenticated() const = 0;
  virtual std::string PlayerId() const = 0;
  virtual std::string PlayerName() const = 0;
  virtual void Authenticate(base::Callback<void(bool success)> onDone) = 0;
  virtual void ReportProgress(const std::string& achievementId, double percent) = 0;
  virtual void ShowAchievements() = 0;
};

// The player whom the phone itself knows, and his achievements.
class GameCenterManager : public AbstractSocialNetworkManager, public std::enable_shared_from_this<GameCenterManager> {
 public:
  explicit GameCenterManager(std::shared_ptr<GameServices> services) : services(std::move(services)) {}
  ~GameCenterManager() override { StopTimer(); }

  bool linkingFromGame = false;  // the user asked for the next login, so he may take his time

  bool IsLoggedIn() const override { return services->IsAuthenticated(); }
  bool IsLoggedInWithProperUser() const;
  bool HasFriendsPermission() const override { return false; }

  void Login(const Texts& permissions, Done loginCallback, Done onError, bool forceLogin) override;
  void Login(int32_t permissions, Done loginCallback, Done onError, bool forceLogin) override;
  void LoadUserInfo(GotUser callback, Done onError) override;
  void Clear() override { StopTimer(); }
  void GetUser(const std::string& id, GotUser callback, Done onError, int32_t fields, int32_t pictureWidth,
               const Parameters& parameters) override;

  // Without ids it reports those that could not be reported before.
  void ReportAchievementProgress(bool forceCache, const Texts& achievementIds) override;
  void ShowAchievementsUI() override;

 private:
  void StopTimer();
  void Report(const std::set<std::string>& achievements);

  const std::shared_ptr<GameServices> services;
  std::set<std::string> unsentAchievements;
  std::shared_ptr<core::ITimer> timer;
};

}  // namespace communication
