/*
 * Passes the user's id and named events on to an attribution service, if one is registered.
 * Initialize has to come first, as it finds the service and keeps the purchase event's name; calls
 * made before that are dropped.
 */
#include "services/links/AppsFlyerWrapper.h"

#include "core/registry/IoCContainer.h"

namespace services {

AppsFlyerWrapper& AppsFlyerWrapper::I() {
  static AppsFlyerWrapper& wrapper = *new AppsFlyerWrapper;  // not destroyed with the process
  return wrapper;
}

void AppsFlyerWrapper::Initialize(const std::string& developerKey, const std::string& appId,
                                  const std::string& purchaseEventName) {
  // Once a service is found, later calls change nothing. An empty key or a missing service leaves
  // room for another try.
  if (service || developerKey.empty()) return;
  service = core::InjectionMapper::ResolveInstanceSafe<IInstallAttribution>();
  purchaseEvent = purchaseEventName;
  if (service) service->Start(developerKey, appId);
}

void AppsFlyerWrapper::SetCustomerUserID(const std::string& id) {
  if (service) service->SetCustomerUserId(id);
}

void AppsFlyerWrapper::TrackEvent(const std::string& name) {
  if (service) service->TrackEvent(name);
}

}  // namespace services
