/*
 * Serves game clients over tcp. Accept starts a thread for each client, where Serve unpacks
 * messages, lets the first one open or resume a session and passes the others to Receive. Answers
 * and pushes are queued at the peer and flushed later. Another thread ticks and saves the game
 * once in each period. One lock guards peers, sessions and the calls into the game, while flushing
 * and syncing to disk happen without it. Messages that need an ack stay in their session and are
 * sent again when the client comes back.
 */
#include "backend/world/WorldServer.h"

#include "base/Exception.h"
#include "communication/session/HandlerCode.h"
#include "communication/session/ProtocolParser.h"
#include "core/QvLog.h"
#include "platform/device/Guid.h"
#include "platform/frame/Clock.h"

namespace backend {

using communication::Message;
using communication::MessageType;

namespace {

constexpr base::TimeSpan SessionLife = {15 * base::TicksPerMinute};  // without a connection

Message Reply(MessageType type, const Message& to, Communication::Bytes payload = {}) {
  return {.messageType = uint8_t(type),
          .transactionId = to.transactionId,
          .handlerCode = to.handlerCode,
          .payload = std::move(payload)};
}

}  // namespace

WorldServer::WorldServer(GameWorld& game, uint16_t port, std::chrono::seconds period)
    : game(game), period(period), listener(platform::IpAddress::Loopback(), port) {
  game.SetSessions(this);
  // The new threads can't get at the peers or the game until the constructor is through.
  const std::lock_guard guard(lock);
  accepting = std::thread(&WorldServer::Accept, this);
  keepingHouse = std::thread(&WorldServer::KeepHouseRegularly, this);
}

WorldServer::~WorldServer() {
  {
    const std::lock_guard guard(lock);
    // Set under the lock, so that the housekeeping thread can't miss the wake-up between its check
    // and its wait.
    isStopped = true;
    changed.notify_all();
  }
  listener.Close();
  accepting.join();
  keepingHouse.join();
  {
    std::unique_lock held(lock);
    for (const auto& peer : peers) peer->Close();
    // The serving threads are detached and can't be joined. Each takes its peer off the list as
    // its last act, so the empty list tells that none uses this server any more. No peer can be
    // added meanwhile, as the accepting thread has been joined.
    changed.wait(held, [this] { return peers.empty(); });
  }
  game.SetSessions(nullptr);
  game.Save();
  GameWorld::Sync(game.TakeUnsynced());
}

void WorldServer::Accept() {
  while (auto socket = listener.Accept()) {
    socket->SetNoDelay(true);
    const auto peer = std::make_shared<Peer>(std::move(socket), faults);
    const std::lock_guard guard(lock);
    // Listed before its thread starts, as Serve takes it off the list at the end. The lock makes
    // that wait and keeps this peer the last one, which pop_back relies on.
    peers.push_back(peer);
    try {
      std::thread(&WorldServer::Serve, this, peer).detach();
    } catch (const std::system_error& error) {  // there are too many; clients come again
      core::QvLog::Error("Can't serve another client: " + std::string(error.what()), "WorldServer");
      peer->Close();
      peers.pop_back();
    }
  }
}

void WorldServer::Serve(std::shared_ptr<Peer> peer) {
  communication::ProtocolParser parser;
  std::vector<std::byte> inbox(1 << 16);
  std::shared_ptr<Session> session;
  try {
    for (auto received = peer->Receive(inbox); !received.empty(); received = peer->Receive(inbox)) {
      parser.AppendBytes(received);
      while (const auto message = parser.Unpack()) {
        const std::lock_guard guard(lock);  // for each anew: others come between, however much one sends
        if (!session)
          session = ShakeHands(peer, *message);
        else if (session->peer == peer)  // else it comes again by the newer connection, or he has logged in anew
          Receive(*session, *message);
      }
      // This may wait for a slow client, so it comes after the lock has been let go. The answers
      // to all messages of one read go out together.
      peer->Flush();
    }
  } catch (...) {
    // Whatever a message throws ends this connection only; the session isn't removed here.
    core::QvLog::Error("A client made no sense", base::Exception::Current(), "WorldServer");
  }
  peer->Close();
  const std::lock_guard guard(lock);
  std::erase(peers, peer);
  changed.notify_all();  // with the lock held, as the server may be gone after that
}

std::shared_ptr<WorldServer::Session> WorldServer::ShakeHands(const std::shared_ptr<Peer>& peer,
                                                              const Message& message) {
  if (message.Type() != MessageType::Handshake) throw base::IOException("No handshake: " + message.ToText());

  // The client shows the id of its earlier session. An empty or unknown one leads to a new
  // session, whose id it learns from the reply.
  const std::string shownId(reinterpret_cast<const char*>(message.payload.data()), message.payload.size());
  const auto known = sessions.find(shownId);
  std::shared_ptr<Session> session;
  if (known != sessions.end()) {
    session = known->second;
    session->peer->Close();
    // News of his money isn't sent twice, and may have been lost on the way.
    if (Account* account = game.Accounts().Find(session->caller.loginId))
      account->known.erase(Communication::Part::Wallet);
  } else {
    session = std::make_shared<Session>();
    session->id = platform::NewGuid();
    sessions.emplace(session->id, session);
  }
  session->peer = peer;
  session->lastSeen = platform::DeviceTime();

  const auto id = std::as_bytes(std::span(session->id));
  peer->Queue(Reply(MessageType::Handshake, message, {id.begin(), id.end()}));
  // These follow the reply in their old order. They stay in the list until they are acknowledged,
  // so another broken connection doesn't lose them.
  for (const Message& missed : session->unacknowledged) peer->Queue(missed);
  return session;
}

void WorldServer::Receive(Session& session, const Message& message) {
  session.lastSeen = platform::DeviceTime();
  switch (message.Type()) {
    case MessageType::Request:
      // Request numbers rise within a session: after 7, another 7 or a 6 is dropped, as answering
      // it would make the game do the same thing twice.
      if (message.transactionId <= session.lastRequest) return;  // sent again before the answer had come
      session.lastRequest = message.transactionId;
      return Answer(session, message);
    case MessageType::Ack: return Acknowledge(session, message);
    case MessageType::PING:
      // 0 asks and 1 answers. A ping with another code gets no reply, but has still renewed
      // lastSeen.
      if (message.handlerCode == 0)
        session.peer->Queue(
            {.messageType = uint8_t(MessageType::PING), .transactionId = message.transactionId, .handlerCode = 1});
      return;
    // Serve holds the session too, so its caller can still be read after it has left the map.
    case MessageType::SessionKill: sessions.erase(session.id); return game.OnLogout(session.caller);
    default: throw base::IOException("Nothing that clients say: " + message.ToText());
  }
}

void WorldServer::Answer(Session& session, const Message& request) {
  Message answer = Reply(MessageType::Response, request, game.Answer(session.caller, request));
  // Kept before a fault can touch it, so an answer that needs an ack is still there unspoiled for
  // the next handshake, even if it is dropped or garbled now.
  Keep(session, answer);
  // Clients ask for the time whenever they like: a fault is meant for something that the user does.
  const bool isOfTime = request.handlerCode == communication::MessageCode::GET_SERVER_TIME;
  switch (isOfTime ? Faults::Answer::Right : faults.NextAnswer()) {
    case Faults::Answer::Dropped: return;
    case Faults::Answer::AfterTheNext: session.heldBack = std::move(answer); return;
    case Faults::Answer::Garbled: answer.payload.assign(9, std::byte(0xFF)); break;
    case Faults::Answer::Right: break;
  }
  session.peer->Queue(answer);
  // If answer 1 was held back, answer 2 has just been queued and 1 follows right behind it.
  if (session.heldBack) session.peer->Queue(*std::exchange(session.heldBack, std::nullopt));
}

void WorldServer::Keep(Session& session, const Message& message) {
  if (communication::HandlerCode::RequiresAck(message.handlerCode)) session.unacknowledged.push_back(message);
}

// Clients take only what is newer than the last of its kind that they took, so everything before it is settled too.
void WorldServer::Acknowledge(Session& session, const Message& message) {
  auto& waiting = session.unacknowledged;
  const auto received = std::ranges::find_if(waiting, [&](const Message& each) {
    return each.transactionId == message.transactionId && each.handlerCode == message.handlerCode;
  });
  // The same ack coming twice ends here, as the first has already settled the message.
  if (received == waiting.end()) return;
  // The type is copied, since remove_if moves the messages about while it compares them.
  const auto isSettled = [type = received->Type()](const Message& each) { return each.Type() == type; };
  // With response 3, push 9 and response 4 waiting, an ack of response 4 removes both responses
  // and leaves the push.
  waiting.erase(std::remove_if(waiting.begin(), received + 1, isSettled), received + 1);
}

void WorldServer::KeepHouse() {
  std::unique_lock held(lock);
  EndLostSessions();
  game.Tick(platform::UtcNow().ToUnixMilliseconds());
  game.Save();
  const auto saved = game.TakeUnsynced();
  // The copy keeps the peers alive while their own threads may take them off the list.
  const auto online = peers;
  held.unlock();
  const bool isOnDisk = GameWorld::Sync(saved);
  // A client's own thread flushes only after it has received something, so pushes to a silent
  // client go out here.
  for (const auto& peer : online) peer->FlushNow();
  held.lock();
  // After a failed sync the game isn't told that this was saved.
  if (isOnDisk) game.OnSynced(saved);
}

void WorldServer::KeepHouseRegularly() {
  const auto isOver = [this] {
    std::unique_lock held(lock);
    // False after a full period, which starts the next round; true once the server stops. Other
    // threads notify changed as well, and the condition keeps those wake-ups from starting a round
    // early.
    return changed.wait_for(held, period, [this] { return isStopped; });
  };
  while (!isOver()) KeepHouse();
}

void WorldServer::SetContentAddress(std::string value) {
  const std::lock_guard guard(lock);
  game.SetContentAddress(std::move(value));
}

bool WorldServer::Credit(const PaidPurchase& purchase) {
  std::unique_lock held(lock);
  if (!game.Credit(purchase)) return false;
  const auto online = peers;
  held.unlock();
  // Sends what the purchase has queued without waiting for the next round of housekeeping.
  for (const auto& peer : online) peer->FlushNow();
  return true;
}

void WorldServer::EndLostSessions() {
  std::erase_if(sessions, [&](const auto& entry) {
    // The time counts from the last message, not from the break: a client that was silent for 15
    // minutes before its connection broke goes in the next round.
    return !entry.second->peer->IsConnected() && platform::DeviceTime() - entry.second->lastSeen > SessionLife;
  });
}

bool WorldServer::IsOnline(int64_t loginId, const Caller& except) {
  return std::ranges::any_of(sessions, [&](const auto& entry) {
    const Session& session = *entry.second;
    // An empty device id matches none, or else two unknown devices would pass for the same one.
    const bool isSameDevice = !except.deviceId.empty() && session.caller.deviceId == except.deviceId;
    return session.caller.loginId == loginId && &session.caller != &except && !isSameDevice &&
           session.peer->IsConnected();
  });
}

void WorldServer::End(int64_t loginId, const Caller& except) {
  std::erase_if(sessions, [&](const auto& entry) {
    const Session& session = *entry.second;
    // The caller is told by its address within its session, so a copy of it wouldn't be spared.
    // Unlike in IsOnline, other sessions on the same device count here.
    if (session.caller.loginId != loginId || &session.caller == &except) return false;
    session.peer->Close();
    entry.second->peer = nullptr;  // what he had still asked by it doesn't count any more
    return true;
  });
}

void WorldServer::Push(int64_t loginId, int32_t handlerCode, Communication::Bytes payload) {
  for (const auto& [id, session] : sessions) {
    if (session->caller.loginId != loginId) continue;
    const Message push = {.messageType = uint8_t(MessageType::Broadcast),
                          .transactionId = ++session->lastPush,
                          .handlerCode = handlerCode,
                          .payload = payload};
    // Queue drops the push if the client is away. Keep still holds on to one that needs an ack, so
    // it arrives after the next handshake.
    session->peer->Queue(push);
    Keep(*session, push);
  }
}

}  // namespace backend
