/*
 * Fetches general and payment settings as JSON over HTTP, loads them into SettingsKeeper and keeps
 * the last text that loaded in the player preferences. Both kinds build a form and pass it to
 * FetchSettings, which starts a transfer and a timeout; whichever finishes first calls End, and
 * End either tries again or hands the text to the callback. A request counts as open only while it
 * is in activeRequests, which is what keeps a try from ending twice.
 */
#include "communication/settings/DynamicSettingsManager.h"

#include <algorithm>

#include "communication/login/CheckForLastIdNode.h"
#include "communication/login/GuestManager.h"
#include "communication/login/LoginServices.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/LocationSettings.h"
#include "communication/settings/VersionSettings.h"
#include "content/text/LanguageUtil.h"
#include "core/QvLog.h"
#include "core/QvTimer.h"
#include "platform/device/DeviceFacts.h"
#include "platform/input/Screen.h"
#include "platform/network/HttpClient.h"
#include "platform/render/Graphics.h"
#include "wire/messages/Devices.h"

namespace communication {
namespace {

// With one retry, a server that stays silent holds up the callback for about 20 seconds: two tries
// of 10 each.
constexpr float WwwRequestTimeout = 10;  // seconds, for each try
constexpr int32_t NumberOfRetries = 1;
constexpr const char* Tag = "DynamicSettingsManager";

// Each kind has its own entry, so that a payment answer doesn't replace the general one. The
// strings are the storage keys; changing one loses sight of the text stored under it.
auto& CachedGeneralSettings() { return core::PlayerPrefVariables::GetString("Cached General Dynamic Settings"); }
auto& CachedPaymentSettings() { return core::PlayerPrefVariables::GetString("Cached Payment Dynamic Settings"); }

}  // namespace

// One try. A retry makes a new Request with the same form and callback and a smaller
// numberOfRetries. activeRequests owns it, while the timer and transfer callbacks hold only weak
// pointers.
struct DynamicSettingsManager::Request {
  Form form;
  int32_t numberOfRetries = 0;
  Answered callback;
  std::shared_ptr<platform::HttpTransfer> transfer;
  std::shared_ptr<core::ITimer> timeout;
};

// Gives for example {"id":7,"testGroup":2}. Both values are integers, so nothing needs escaping.
std::string DynamicSettingsManager::PromotionRule::ToString() const {
  return "{\"id\":" + std::to_string(id) + ",\"testGroup\":" + std::to_string(testGroup) + "}";
}

void DynamicSettingsManager::FetchSettings(const Form& form, int32_t numberOfRetries, Answered callback) {
  const auto request = std::make_shared<Request>(Request{form, numberOfRetries, std::move(callback)});
  // Comes before the timer and the transfer start, because End ignores a request that isn't in the
  // list.
  activeRequests.push_back(request);
  // The request holds its timer and transfer; a shared pointer in their callbacks would form a
  // cycle and keep all three alive.
  const std::weak_ptr<Request> weak = request;
  // The timer is set before the transfer is sent, since End uses request->timeout without checking
  // it.
  request->timeout = core::QvTimer::Starter().Start(WwwRequestTimeout, [this, weak] {
    if (const auto late = weak.lock()) End(late, false, "");
  });
  request->transfer = platform::Http().Send(platform::HttpRequest::Form(LocationSettings::I().settingsUrl, form),
                                            [this, weak](platform::HttpTransfer& transfer) {
                                              const auto answered = weak.lock();
                                              // An answer that comes after the timeout or after
                                              // Clear finds its request gone and is dropped.
                                              if (!answered) return;
                                              const bool success = transfer.Error() == platform::HttpError::None;
                                              End(answered, success, std::string(transfer.Body()));
                                            });
}

// Ends one try, by timeout or by answer. The caller's shared pointer keeps the request alive after
// it has left the list, so its form and callback can still be used here.
void DynamicSettingsManager::End(const std::shared_ptr<Request>& request, bool success, const std::string& text) {
  // Nothing erased means that the request has already ended or was cleared; going on would call
  // back twice or start a second retry.
  if (std::erase(activeRequests, request) == 0) return;
  request->timeout->Terminate(false);
  // The callback hears nothing of a failed try while retries are left. With numberOfRetries 1 the
  // second try is made with 0, and its failure is reported.
  if (!success && request->numberOfRetries > 0)
    return FetchSettings(request->form, request->numberOfRetries - 1, request->callback);
  // A failed request passes on an empty text, even if the transfer had a body.
  request->callback(success, success ? text : "");
}

void DynamicSettingsManager::Clear() {
  // The list is emptied before anything is stopped, so an End that happens meanwhile finds no
  // request and calls nobody. The destructor relies on this too, because the callbacks hold a
  // plain pointer to the manager.
  for (const auto& request : std::exchange(activeRequests, {})) {
    request->timeout->Terminate(false);
    request->transfer = nullptr;
  }
}

// The cache is used only if the request itself failed and AppSettings allows it. An answer that
// came but didn't load gives isLoaded false without trying the cache.
void DynamicSettingsManager::FetchGeneralSettings(Done callback) {
  FetchSettings(CreateMobileSettingsRequestParameters(), NumberOfRetries,
                [this, callback = std::move(callback)](bool success, const std::string& text) {
                  LoginServices& services = LoginServices::I();
                  bool isLoaded = false;
                  if (success) {
                    services.Track(LoginEvent::DynamicSettingsDownloaded);
                    isLoaded = LoadGeneralSettings(text, true);
                  } else if (AppSettings::Instance().shouldCacheDynamicSettings && CachedGeneralSettings().HasValue()) {
                    services.Track(LoginEvent::DynamicSettingsFailedButReadFromCache);
                    // The text comes from the cache, so it isn't written back.
                    isLoaded = LoadGeneralSettings(CachedGeneralSettings().Value(), false);
                  }
                  if (!isLoaded) {
                    services.Track(LoginEvent::DynamicSettingsFailed);
                    core::QvLog::Error("Dynamic settings not fetched or parse failed.", Tag);
                  }
                  if (callback) callback(isLoaded);
                });
}

void DynamicSettingsManager::GetAndLoadGeneralSettings(Done callback) {
  // Without a callback nothing is even sent, whereas FetchGeneralSettings still fetches and loads.
  if (!callback) return;
  FetchSettings(CreateMobileSettingsRequestParameters(), NumberOfRetries,
                [this, callback = std::move(callback)](bool success, const std::string& text) {
                  LoginServices& services = LoginServices::I();
                  if (success) {
                    services.Track(LoginEvent::DynamicSettingsDownloaded);
                    LoadGeneralSettings(text, true);
                  } else {
                    services.Track(LoginEvent::DynamicPaymentSettingsFailed);
                    services.Track(LoginEvent::DynamicSettingsFailed);
                  }
                  // Passes on whether the request succeeded; an answer that couldn't be loaded
                  // still gives true.
                  callback(success);
                });
}

void DynamicSettingsManager::FetchPaymentSettings(int64_t loginId, int64_t registrationTimestamp,
                                                  const std::vector<PromotionRule>& activePromoRules,
                                                  base::Callback<void()> callback) {
  // The form comes from a virtual method, so a subclass can change what is sent.
  FetchPaymentSettings(CreatePaymentSettingsRequestParameters(loginId, registrationTimestamp, activePromoRules),
                       std::move(callback));
}

// Falls back to the cache both when the request failed and when its answer didn't load, without
// asking shouldCacheDynamicSettings. The callback runs in every one of these cases and isn't told
// which it was.
void DynamicSettingsManager::FetchPaymentSettings(const Form& form, base::Callback<void()> callback) {
  FetchSettings(form, NumberOfRetries, [this, callback = std::move(callback)](bool success, const std::string& text) {
    LoginServices& services = LoginServices::I();
    if (success) services.Track(LoginEvent::DynamicPaymentSettingsDownloaded);
    // success is tested first because a failed request brings an empty text, which LoadSettings
    // would log as a fatal error.
    const bool isLoaded = success && LoadPaymentSettings(text, true);
    if (!isLoaded && CachedPaymentSettings().HasValue()) {
      services.Track(LoginEvent::DynamicPaymentSettingsFailedButReadFromCache);
      LoadPaymentSettings(CachedPaymentSettings().Value(), false);
    } else if (!isLoaded) {
      services.Track(LoginEvent::DynamicPaymentSettingsFailed);
    }
    if (callback) callback();
  });
}

bool DynamicSettingsManager::LoadGeneralSettings(const std::string& settingsJson, bool writeToCache) {
  return LoadSettings(settingsJson, writeToCache ? &CachedGeneralSettings() : nullptr);
}

bool DynamicSettingsManager::LoadPaymentSettings(const std::string& settingsJson, bool writeToCache) {
  return LoadSettings(settingsJson, writeToCache ? &CachedPaymentSettings() : nullptr);
}

// Returns false for a text that is empty, refused by SettingsKeeper or makes it throw; exceptions
// end here, so callers need only the result. A null cachedSettings means that the text isn't
// stored.
bool DynamicSettingsManager::LoadSettings(const std::string& settingsJson,
                                          core::PlayerPrefsVariable<std::string>* cachedSettings) {
  if (settingsJson.empty()) {
    core::QvLog::FatalError("Dynamic settings JSON file is empty!", Tag);
    return false;
  }
  try {
    if (!core::SettingsKeeper::Load(settingsJson)) return false;
    // Stored only after loading succeeded, so a broken answer can't replace the last good one.
    if (cachedSettings) cachedSettings->SetValue(settingsJson);
    return true;
  } catch (...) {
    core::QvLog::FatalError("Error occurred while initializing dynamic settings!", base::Exception::Current(), Tag);
    return false;
  }
}

std::string DynamicSettingsManager::LocalizationEnvironmentParameterString() const {
  switch (LocalizationEnvironment()) {
    case LocalizationEnvironmentType::Production: return "prod";
    case LocalizationEnvironmentType::Test: return "test";
  }
  // Reached only by a value outside the enumeration; the parameter is then sent empty.
  return "";
}

DynamicSettingsManager::Form DynamicSettingsManager::CreateMobileSettingsRequestParameters() const {
  Form form = {{"action", "1"}};
  AddGeneralSettingsParams(form);
  return form;
}

// Rules 3 and 4 with test groups 1 and 2 become [{"id":3,"testGroup":1},{"id":4,"testGroup":2}] in
// promotions; without rules the field is still sent, as [].
DynamicSettingsManager::Form DynamicSettingsManager::CreatePaymentSettingsRequestParameters(
    int64_t loginId, int64_t registrationTimestamp, const std::vector<PromotionRule>& activePromoRules) const {
  Form form = {{"action", "2"}};
  AddGeneralSettingsParams(form);
  form.emplace_back("userId", std::to_string(loginId));
  form.emplace_back("registrationDate", std::to_string(registrationTimestamp));
  std::vector<std::string> rules;
  for (const PromotionRule& rule : activePromoRules) rules.push_back(rule.ToString());
  form.emplace_back("promotions", "[" + base::Join(rules, ",") + "]");
  return form;
}

// Appends what both kinds of request tell about the device, the build and the player. Fields
// already in the form stay in front and aren't checked for equal names.
void DynamicSettingsManager::AddGeneralSettingsParams(Form& form) const {
  const platform::DeviceFacts& device = platform::Device();
  const platform::ScreenState& screen = platform::Screen();
  const auto add = [&form](const char* name, std::string value) { form.emplace_back(name, std::move(value)); };
  // Leaves the whole field out instead of sending it without a value. The model shows the
  // difference: if empty, "model" is missing while "deviceModel" is sent empty.
  const auto addUnlessEmpty = [&add](const char* name, const std::string& value) {
    if (!value.empty()) add(name, value);
  };

  add("platformId", std::to_string(int32_t(LoginServices::I().PlatformId())));
  add("version", std::to_string(VersionSettings::I().ApplicationVersion()));
  addUnlessEmpty("os", device.operatingSystem);
  addUnlessEmpty("model", device.model);
  add("phoneLocale", base::ToText(device.language));
  add("store", LoginServices::I().StoreName());
  add("width", std::to_string(screen.Width()));
  add("height", std::to_string(screen.Height()));
  add("dpi", base::ToText(screen.DotsPerInch()));
  addUnlessEmpty("uniqueId", device.uniqueId);
  add("selectedLocale", content::LanguageUtil::GetCachedLanguageCode());
  add("localizationEnvironment", LocalizationEnvironmentParameterString());
  const bool isWifi = device.Reachability() == platform::NetworkReachability::ReachableViaLocalAreaNetwork;
  add("wifi", isWifi ? "True" : "False");
  add("deviceModel", device.model);
  add("ram", std::to_string(device.memoryMegabytes));
  const platform::GraphicsFacts graphics = platform::Graphics::Current().Facts();
  add("gpu", graphics.name);
  add("graphicsApi", "OpenGLCore");
  add("graphicsMemory", std::to_string(graphics.memoryMegabytes));
  add("shaderLevel", std::to_string(graphics.shaderLevel));
  add("cpuCount", std::to_string(device.processorCount));
  add("cpuFrequency", std::to_string(device.processorMegahertz));
  // The id is read only after LastIdExists has confirmed that there is one.
  if (CheckForLastIdNode::LastIdExists()) add("lastId", CheckForLastIdNode::GetLastIdString());
  add("guestId", GuestManager::GetGuestId());
  addUnlessEmpty("BuildUniqueID", VersionSettings::BuildUniqueId());
}

}  // namespace communication
