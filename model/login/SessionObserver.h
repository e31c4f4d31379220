#pragma once

#include <memory>

#include "communication/session/Session.h"
#include "core/registry/GenericSingleton.h"

namespace model {

// The session with the game world.
struct TellmarServers {
  static std::shared_ptr<communication::Session> Gameworld();
};

// Tells the ConnectionController what becomes of a logged-in user's connection. The login switches it on, the logout
// off.
class SessionObserver : public core::GenericSingleton<SessionObserver> {
 public:
  ~SessionObserver() { StopObserving(); }

  void Observe();  // stays off where there is no connection
  void Clear();    // and ends the session
  void StopObserving();

 private:
  void OnGWSessionEvent(communication::Session::SessionEventCode code, const communication::HostInfo*);
  static void OnEnterForeground();

  std::shared_ptr<communication::Session> session;  // while we listen to it
};

}  // namespace model
