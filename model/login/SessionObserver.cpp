/*
 * Forwards what happens to the world session to ConnectionController, and logs the user out after
 * too long a time in the background. Observe subscribes to the session and to the app's events,
 * StopObserving takes that back, and the session member tells whether there is anything to take
 * back. Clear also disconnects.
 */
#include "model/login/SessionObserver.h"

#include "communication/settings/ServerCommunicationSettings.h"
#include "content/text/QvLocalization.h"
#include "core/AppEvents.h"
#include "model/login/ConnectionController.h"
#include "model/popups/IMatchProgress.h"

namespace model {

using communication::ServerType;
using communication::Session;

std::shared_ptr<Session> TellmarServers::Gameworld() { return Session::Instance()[ServerType::World]; }

void SessionObserver::Observe() {
  // Lets Observe be called again without subscribing twice.
  StopObserving();
  const auto world = TellmarServers::Gameworld();
  if (!world->IsConnected()) return Clear();

  // Remembered so that StopObserving unsubscribes from this very session, whatever Gameworld()
  // returns by then.
  session = world;
  session->SubscribeForSessionEvents({this, &SessionObserver::OnGWSessionEvent});
  core::AppEvents::EnteredForeground += &SessionObserver::OnEnterForeground;
  core::AppEvents::Quit += {this, &SessionObserver::Clear};
}

void SessionObserver::StopObserving() {
  // Nothing is subscribed in this case, so a repeated call has nothing to undo.
  if (!session) return;
  core::AppEvents::Quit -= {this, &SessionObserver::Clear};
  core::AppEvents::EnteredForeground -= &SessionObserver::OnEnterForeground;
  session->UnubscribeFromSessionEvents({this, &SessionObserver::OnGWSessionEvent});
  session = nullptr;
}

void SessionObserver::Clear() {
  StopObserving();  // first: its end is our own doing
  TellmarServers::Gameworld()->Disconnect();
}

void SessionObserver::OnGWSessionEvent(Session::SessionEventCode code, const communication::HostInfo*) {
  using enum Session::SessionEventCode;
  ConnectionController& controller = ConnectionController::Instance();
  switch (code) {
    case Connected: return;
    case Disconnected: return controller.Disconnected();
    case SessionExpired: return controller.SessionExpired();
    case ServerDisconnected: return controller.ServerDisconnected();
    case ServerConnected: return controller.ServerReconnected();
  }
}

// The server has forgotten the session by then.
void SessionObserver::OnEnterForeground() {
  const int32_t minutes = communication::ServerCommunicationSettings::I()[ServerType::World].sessionLength;
  // With a sessionLength of 10, an absence of exactly 10 minutes keeps the user logged in and a
  // longer one logs him out.
  if (core::AppEvents::TimeSinceLastEnteredBackground() > base::TimeSpan{minutes * base::TicksPerMinute})
    ConnectionController::Instance().Logout(
        content::QvLocalization::Get(GoesMatchOnWithoutUser() ? "Connection_AwayFromMatch" : "Connection_Away"));
}

}  // namespace model
