/*
 * Implements interfaces that lower rooms declare, by forwarding each call to analytics, store,
 * models or screens. RegisterOutlets puts one object for each interface into the registry, where
 * the rooms look it up without knowing who answers. Two hooks are plain functions set directly on
 * their owners instead. The outlets keep no state of their own: they ask the instance behind them
 * at each call, so they can't hold anything outdated.
 */
#include "startup/Outlets.h"

#include "communication/login/LoginServices.h"
#include "communication/session/Session.h"
#include "communication/settings/OptionalModulesSettings.h"
#include "content/AnalyticsOutlet.h"
#include "core/registry/IoCContainer.h"
#include "football/ball/PhysicalColliderView.h"
#include "match/flow/MatchModel.h"
#include "match/settings/SimulationSettings.h"
#include "match/usertests/UserTestUtil.h"
#include "model/login/ConnectionController.h"
#include "model/login/SessionObserver.h"
#include "model/popups/IMatchProgress.h"
#include "model/social/SocialNetworkModel.h"
#include "model/state/UserStateModel.h"
#include "model/traits/TraitsModel.h"
#include "screens/kit/SpinnerControl.h"
#include "screens/shop/AskToPay.h"
#include "services/analytics/QvAnalytics.h"
#include "services/device/PlatformInfo.h"
#include "services/links/AppsFlyerWrapper.h"
#include "services/links/DeepLinkManager.h"
#include "services/mails/MailsModel.h"
#include "services/notifications/NativeNotificationManager.h"
#include "services/store/LocalStore.h"
#include "services/store/StoreModel.h"

namespace startup {
namespace {

using core::InjectionMapper;
using services::AnalyticsEvent;
using services::QvAnalytics;

// Serves both the login's and the content's parameters: any range of pairs will do whose second
// half is a variant.
template <class Parameters>
void TrackWith(int32_t eventId, const Parameters& parameters) {
  AnalyticsEvent event(eventId);
  // The type that the variant holds chooses the overload of Add, so a value isn't turned into text
  // on the way. The name is captured with an initializer because not every compiler lets a lambda
  // capture a structured binding directly.
  for (const auto& [name, value] : parameters)
    std::visit([&event, &name = name](const auto& each) { event.Add(name, each); }, value);
  QvAnalytics::Track(event);
}

// What the login needs from the rest of the game. The numeric value of a LoginEvent is the event's
// id in analytics, so renumbering that enum changes what is reported.
class LoginOutlet : public communication::LoginServices {
 public:
  void Track(communication::LoginEvent event, const std::vector<Parameter>& parameters) override {
    TrackWith(int32_t(event), parameters);
  }
  void HandleUserLogin(int64_t userId) override { QvAnalytics::HandleUserLogin(userId); }
  std::string TrackingSessionId() override { return QvAnalytics::TrackingSessionId(); }

  void SetAttributedUser(const std::string& id) override { services::AppsFlyerWrapper::I().SetCustomerUserID(id); }
  void TrackAttribution(const std::string& event) override { services::AppsFlyerWrapper::I().TrackEvent(event); }
  std::string CampaignParameters() override { return services::DeepLinkManager::I().UtmValuesAsJson(); }
  void CleanCampaignParameters() override { services::DeepLinkManager::I().CleanUtmValues(); }

  Communication::PlatformType PlatformId() override { return services::PlatformInfo::I().PlatformId(); }
  void StartStore(const std::string& userId, const std::vector<communication::TokenOffer>& offers) override {
    services::StoreModel::I().Init(userId, offers);
  }
  std::optional<std::string> DeviceToken() override {
    // Without a manager the answer is nullopt, which the login can tell from a token that is
    // empty.
    const auto* notifications = services::NativeNotificationManager::PeekInstance();
    return notifications ? std::optional(notifications->DeviceToken()) : std::nullopt;
  }

  void ClearAllModels() override {
    // UserStateModel goes first; the other three aren't among GameModels() and would keep the last
    // user's data if they were left out here.
    model::UserStateModel::Instance().Clear();
    model::SocialNetworkModel::Instance().Clear();
    services::MailsModel::Instance().Clear();
    services::StoreModel::I().Clear();
  }
  void StartSessionObserver() override { model::SessionObserver::Instance().Observe(); }
  int32_t TestTeamOfCountry(const std::string& countryCode) override {
    return int32_t(match::UserTestUtil::GetTeamNameBasedOnCountryCode(countryCode));
  }
};

// Reports the life of connections. The three callbacks differ in their event id alone: 450 for
// handshakes, 451 for sessions, 452 for connections. Each carries the code as text and the host's
// name.
class SessionOutlet : public communication::SessionTracker {
 public:
  void SessionHandshakeEvent(communication::EventCode code, const std::string& hostname) override {
    Track(450, base::ToText(code), hostname);
  }
  void SessionEvent(communication::Session::SessionEventCode code, const std::string& hostname) override {
    Track(451, base::ToText(code), hostname);
  }
  void SessionConnectionEvent(communication::EventCode code, const std::string& hostname) override {
    Track(452, base::ToText(code), hostname);
  }

 private:
  static void Track(int32_t eventId, const std::string& code, const std::string& hostname) {
    // Asked at every event, so a changed setting counts from the next one on. It silences these
    // three events only; login and content events don't pass through here.
    if (!communication::OptionalModulesSettings::I().enabledSessionEventsTracking) return;
    QvAnalytics::Track(AnalyticsEvent(eventId).Add("eventCode", code).Add("hostname", hostname));
  }
};

// Lets the content room report its events and learn which build and platform it runs on, without
// including the services.
class ContentOutlet : public content::AnalyticsOutlet {
 public:
  Build GetBuild() const override {
    const auto& platform = services::PlatformInfo::I();
    return {services::BuildVersion(), platform.Name(), int32_t(platform.PlatformId())};
  }
  void Track(int32_t eventId, const Parameters& parameters) override { TrackWith(eventId, parameters); }
};

// Lets models block the screen while they wait, though they know nothing of screens.
class Spinner : public model::IBlockingSpinner {
 public:
  void Spin() override { screens::SpinnerControl::Spin(); }
  void Hide() override { screens::SpinnerControl::Hide(); }
};

// Answers from MatchModel at the moment of the question, so models can ask about a match without
// depending on the match room.
class MatchProgress : public model::IMatchProgress {
 public:
  bool IsMatchInProgress() const override { return match::MatchModel::Instance().IsMatchInProgress(); }
  bool GoesOnWithoutUser() const override { return match::MatchModel::Instance().GoesOnWithoutUser(); }
};

// Goal frames that stand wrongly show in these.
void TrackBallCollision(const football::PhysicalColliderView::Report& report) {
  QvAnalytics::Track(AnalyticsEvent(8015)
                         .Add("colliderName", report.colliderName)
                         .Add("isSceneNodeActiveInHierarchy", report.isSceneNodeActiveInHierarchy)
                         .Add("isSceneNodeActiveSelf", report.isSceneNodeActiveSelf)
                         .Add("rootObjectName", report.rootObjectName)
                         .Add("hitPoint", report.hitPoint)
                         .Add("velocity", report.velocity)
                         .Add("sceneNodePosition", report.sceneNodePosition)
                         .Add("numberOfColliders", report.numberOfColliders));
}

float ShotPowerBySkill(float skill) {
  // The setting holds the two ends of the multiplier and the skill chooses between them: with ends
  // of 0.8 and 1.2, a skill of 0.5 gives 1.0. It is read at each call.
  return Lerp(match::SimulationSettings::I().shootingSettings.shotPowerMultiplier, skill);
}

}  // namespace

// Has to run before anybody resolves one of these interfaces. The objects are shared with the
// registry, which keeps them alive after this function returns.
void RegisterOutlets() {
  InjectionMapper::RegisterInstance<communication::LoginServices>(std::make_shared<LoginOutlet>());
  InjectionMapper::RegisterInstance<communication::SessionTracker>(std::make_shared<SessionOutlet>());
  InjectionMapper::RegisterInstance<content::AnalyticsOutlet>(std::make_shared<ContentOutlet>());
  InjectionMapper::RegisterInstance<model::IBlockingSpinner>(std::make_shared<Spinner>());
  InjectionMapper::RegisterInstance<model::IMatchProgress>(std::make_shared<MatchProgress>());
  const auto store = std::make_shared<services::LocalStore>();
  // Set before the store is registered, so whoever resolves it finds one that can already ask the
  // user.
  store->AskUser = &screens::AskToPay;
  InjectionMapper::RegisterInstance<services::IStore>(store);
  // A static member of the class, which no registry entry owns; ClearOutlets therefore resets it
  // by hand.
  football::PhysicalColliderView::TrackCollision = &TrackBallCollision;
  model::TraitsModel::Instance().ShotPowerBySkill = &ShotPowerBySkill;
}

void ClearOutlets() { football::PhysicalColliderView::TrackCollision = nullptr; }

}  // namespace startup
