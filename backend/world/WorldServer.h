#pragma once

#include <condition_variable>
#include <map>
#include <thread>

#include "backend/game/GameWorld.h"
#include "backend/world/FairLock.h"
#include "backend/world/Faults.h"
#include "backend/world/Peer.h"
#include "base/DateTime.h"
#include "platform/network/Socket.h"

namespace backend {

// The server's side of the session protocol, on this machine only.
//
// A session outlives its connections. Each request is run once and answered once, in order; one that comes again is
// ignored. Answers and pushes that the client has not acknowledged are sent again when it comes back, in the order in
// which they happened: each may hold a newer state than the one before.
class WorldServer : private Sessions {
 public:
  // Port 0 takes a free one. The game must outlive it; in each period things happen there by themselves, and accounts
  // are saved.
  explicit WorldServer(GameWorld& game, uint16_t port = 0, std::chrono::seconds period = std::chrono::seconds(1));
  ~WorldServer();

  uint16_t Port() const { return listener.Port(); }

  void SetContentAddress(std::string value);  // see GameWorld

  // See GameWorld::Credit. It is on the disk when this returns; throws where it can't be. From any thread.
  bool Credit(const PaidPurchase& purchase);

  // What happens by itself in each period happens now, too. From any thread.
  void KeepHouse();

  FaultPlan faults;

 private:
  struct Session {
    std::string id;
    Caller caller;
    std::shared_ptr<Peer> peer;  // of the latest connection
    base::TimeSpan lastSeen;     // in platform::DeviceTime

    int32_t lastRequest = -1;
    int32_t lastPush = 0;
    std::vector<communication::Message> unacknowledged;  // answers and pushes in the order in which they happened
    std::optional<communication::Message> heldBack;      // by a fault
  };

  // Each on threads of their own.
  void Accept();
  void Serve(std::shared_ptr<Peer> peer);
  void KeepHouseRegularly();

  // The lock must be held for all that follow.
  std::shared_ptr<Session> ShakeHands(const std::shared_ptr<Peer>& peer, const communication::Message& message);
  void Receive(Session& session, const communication::Message& message);
  void Answer(Session& session, const communication::Message& request);
  static void Keep(Session& session, const communication::Message& message);  // until it is acknowledged
  static void Acknowledge(Session& session, const communication::Message& message);
  void EndLostSessions();

  bool IsOnline(int64_t loginId, const Caller& except) override;
  void End(int64_t loginId, const Caller& except) override;
  void Push(int64_t loginId, int32_t handlerCode, Communication::Bytes payload) override;

  GameWorld& game;
  const std::chrono::seconds period;
  platform::Listener listener;

  FairLock lock;  // guards the game and all below
  std::condition_variable_any changed;
  bool isStopped = false;
  std::map<std::string, std::shared_ptr<Session>> sessions;
  std::vector<std::shared_ptr<Peer>> peers;  // each has a thread

  std::thread accepting;
  std::thread keepingHouse;
};

}  // namespace backend
