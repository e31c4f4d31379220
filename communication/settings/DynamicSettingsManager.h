#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/registry/GenericSingleton.h"
#include "core/storage/PlayerPrefVariables.h"
#include "platform/network/HttpRequest.h"

namespace communication {

// Asks the settings server at every login for what differs from the built-in settings, and loads it. Its last good
// answer stands in where the server doesn't answer.
class DynamicSettingsManager : public core::GenericSingleton<DynamicSettingsManager> {
 public:
  enum class LocalizationEnvironmentType : int32_t { Production, Test };

  struct PromotionRule {
    int32_t id = 0;
    int32_t testGroup = 0;
    std::string ToString() const;
  };

  using Form = platform::HttpFields;
  using Done = base::Callback<void(bool isLoaded)>;  // may be empty

  virtual ~DynamicSettingsManager() { Clear(); }

  void FetchGeneralSettings(Done callback);
  void GetAndLoadGeneralSettings(Done callback);  // without the last answer; says whether the server answered
  void FetchPaymentSettings(int64_t loginId, int64_t registrationTimestamp,
                            const std::vector<PromotionRule>& activePromoRules, base::Callback<void()> callback);
  void FetchPaymentSettings(const Form& form, base::Callback<void()> callback);

  bool LoadGeneralSettings(const std::string& settingsJson, bool writeToCache);
  bool LoadPaymentSettings(const std::string& settingsJson, bool writeToCache);

  virtual LocalizationEnvironmentType LocalizationEnvironment() const {
    return LocalizationEnvironmentType::Production;
  }
  std::string LocalizationEnvironmentParameterString() const;
  virtual Form CreateMobileSettingsRequestParameters() const;
  virtual Form CreatePaymentSettingsRequestParameters(int64_t loginId, int64_t registrationTimestamp,
                                                      const std::vector<PromotionRule>& activePromoRules) const;

  // Drops all requests; nobody hears of them any more.
  void Clear();

 private:
  struct Request;
  using Answered = base::Callback<void(bool success, const std::string& text)>;

  void FetchSettings(const Form& form, int32_t numberOfRetries, Answered callback);
  void End(const std::shared_ptr<Request>& request, bool success, const std::string& text);
  bool LoadSettings(const std::string& settingsJson, core::PlayerPrefsVariable<std::string>* cachedSettings);
  void AddGeneralSettingsParams(Form& form) const;

  std::vector<std::shared_ptr<Request>> activeRequests;
};

}  // namespace communication
