#pragma once

#include <memory>
#include <string>

namespace services {

// The service that tells advertisers which of their campaigns brought a user. Start-up registers one with the registry.
class IInstallAttribution {
 public:
  virtual ~IInstallAttribution() = default;
  virtual void Start(const std::string& developerKey, const std::string& appId) = 0;
  virtual void SetCustomerUserId(const std::string& id) = 0;
  virtual void TrackEvent(const std::string& name) = 0;
};

// Does nothing before it was initialised, which counts once a run.
class AppsFlyerWrapper {
 public:
  static AppsFlyerWrapper& I();

  // The key comes from settings.
  void Initialize(const std::string& developerKey, const std::string& appId, const std::string& purchaseEventName);
  void SetCustomerUserID(const std::string& id);
  void TrackEvent(const std::string& name);
  void TrackPurchase() { TrackEvent(purchaseEvent); }
  void Reset() { *this = {}; }

 private:
  std::shared_ptr<IInstallAttribution> service;
  std::string purchaseEvent;
};

}  // namespace services
