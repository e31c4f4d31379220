/*
 * Carries requests to the server, and answers and pushes to their handlers. Send remembers a
 * handler under its transaction id and, with the session layer, queues the message for
 * SendNextQueued. What arrives goes through Receive, which drops duplicates and acknowledges, to
 * Process, which finds the handler and reads the payload, and to Deliver, which calls the handlers
 * in a later frame. Whoever takes a request out of transactionDelegates must deliver it or end it
 * without an answer, so that its handler hears once.
 */
#include "communication/session/Session.h"

#include "communication/session/HandlerCode.h"
#include "core/AppEvents.h"
#include "core/QvTimer.h"

namespace communication {

using Communication::Record;

namespace {

constexpr const char* HandlerFailure = "Exception caught in a OnReceive handler.";

// A server that says nothing at all is connected to anew first, and may answer then. So is one that says other things,
// a little later.
constexpr int32_t StepsOfSilence = 15, MostStepsToWait = 20, StepsAfterFetching = 4;

// Until no steps are left; `next` says how many there are after each.
void CountDown(float stepSeconds, int32_t steps, const base::Callback<int32_t(int32_t)>& next) {
  // Each step is a new timer, so `next` can stretch the wait by returning the same number or stop
  // it by returning 0.
  if (steps > 0) core::QvTimer::Starter().Start(stepSeconds, [=] { CountDown(stepSeconds, next(steps), next); });
}

}  // namespace

bool Session::IsConnected() const {
  const std::lock_guard guard(connectionLock);
  return useSessionLayerLogic ? HandshakeDone() : communicator->IsConnected();
}

bool Session::HandshakeDone() const {
  const std::lock_guard guard(connectionLock);
  return !sessionId.empty();
}

Message Session::NewMessage(MessageType type, int32_t handlerCode) {
  const std::lock_guard guard(connectionLock);
  return {
      .messageType = PackMessageType(NoEncryption, type), .transactionId = transactionId++, .handlerCode = handlerCode};
}

void Session::Send(int32_t handlerCode, const Record* proto, OnReceive handler) {
  PendingRequest request = {handlerCode, std::move(handler), base::CallStack::Capture(0, 3)};
  std::unique_lock held(connectionLock);
  if (!IsConnected()) return EndWithoutAnswer(std::move(request));

  const auto strategy = serializationStrategy;
  // Other threads may send while the record is written, but the session can also end meanwhile,
  // hence the second check below.
  held.unlock();
  auto payload = proto && strategy ? strategy->Serialize(*proto) : Communication::Bytes();
  held.lock();
  if (!IsConnected()) return EndWithoutAnswer(std::move(request));

  Message message = NewMessage(MessageType::Request, handlerCode);
  message.payload = std::move(payload);
  message.timeoutEnabled = bool(request.handler);
  if (request.handler) {
    // Before the message goes out, so that the answer finds its handler.
    transactionDelegates.emplace(message.transactionId, std::move(request));
    // Whatever else arrives meanwhile, nobody waits for ever for an answer that was lost. Only time with a connection
    // counts.
    CountDown(float(communicator->requestTimeoutMillis) / 1000 / StepsOfSilence, MostStepsToWait,
              [weak = weak_from_this(), id = message.transactionId](int32_t steps) {
                // With a timeout of 30000 ms a step takes 2 s: after 16 connected steps 4 are left
                // and a lost answer is fetched; after 20, or 40 s, the request ends.
                const auto self = weak.lock();
                if (!self) return 0;
                const std::lock_guard guard(self->connectionLock);
                if (!self->transactionDelegates.contains(id)) return 0;
                if (self->CanSend()) --steps;
                if (steps == StepsAfterFetching && self->queuedMessages.Contains(id)) self->FetchLostAnswers();
                if (steps > 0) return steps;
                self->EndPendingWithoutAnswer([id](int32_t each) { return each == id; });
                self->UpdateOutsideWork();
                return 0;
              });
  }
  if (useSessionLayerLogic) {
    queuedMessages.Add(std::move(message));
    // May send an older request first, or nothing during a handshake; the rest follow as
    // SendFinished events arrive.
    SendNextQueued();
  } else {
    communicator->Send(std::move(message));
  }
  UpdateOutsideWork();
}

bool Session::CanSend() const { return communicator->IsConnected() && !isHandshaking && !sessionKillSent; }

bool Session::SendNextQueued() {
  const Message* const next = queuedMessages.PeekNext();
  if (!next || !CanSend()) return false;

  // A copy, because the queue keeps the original for sending it again and Remove below would
  // destroy it.
  Message message = *next;
  // Before Remove, because MoveOn looks up the next request itself and would otherwise pass over
  // the following one.
  queuedMessages.MoveOn();
  if (!HandlerCode::RequiresAck(message.handlerCode)) queuedMessages.Remove(message.transactionId);
  communicator->Send(std::move(message));
  return true;
}

void Session::Receive(Message& message) {
  if (useSessionLayerLogic) {
    RestartPingTimer();
    if (message.Type() == MessageType::PING) {
      // Code 0 asks and is answered with code 1, which gets no answer; otherwise the two sides
      // would ping without end.
      if (message.handlerCode == 0) SendPing(false);
      return;
    }
    // Before the acknowledgement: an answer that is dropped here to be fetched again must not
    // count as received.
    if (!IsNew(message)) return;
    if (HandlerCode::RequiresAck(message.handlerCode)) Acknowledge(message);
  }
  if (message.Type() == MessageType::Broadcast && postponeBroadcasts) {
    postponedBroadcasts.push_back(std::move(message));
    return;
  }
  Process(message);
}

bool Session::IsNew(const Message& message) {
  const int32_t id = message.transactionId;
  if (message.Type() == MessageType::Broadcast) {
    if (lastReceivedBroadcastID != 0 && id <= lastReceivedBroadcastID) return false;
    lastReceivedBroadcastID = id;
    return true;
  }

  if (id >= transactionId) {
    core::QvLog::Error("Answer to what was never asked: " + message.ToText(), "Session");
    return false;
  }
  if (id <= lastReceivedTransactionID) return false;
  // With 3 and 5 waiting, an answer to 5 means that the one to 3 was lost. The first time we
  // connect anew and both go out again; if 5 still comes first, it is taken and 3 ends without an
  // answer.
  if (queuedMessages.HasBefore(id) && FetchLostAnswers()) return false;  // this one comes again, too
  hasFetchedLostAnswers = false;
  lastReceivedTransactionID = id;
  queuedMessages.RemoveUpTo(id);
  // Less than, not up to: Process still needs the handler of this one.
  EndPendingWithoutAnswer([id](int32_t each) { return each < id; });  // theirs would count as duplicates from now on
  return true;
}

void Session::Acknowledge(const Message& message) {
  communicator->Send(Message{.messageType = PackMessageType(NoEncryption, MessageType::Ack),
                             .transactionId = message.transactionId,
                             .handlerCode = message.handlerCode,
                             .timeoutEnabled = false});
}

void Session::Process(const Message& message) {
  PendingRequest request;
  if (message.Type() != MessageType::Broadcast) {
    // Taken out before reading, so that a payload that can't be read still ends the request, in
    // the catch below. A request that has timed out is no longer there, and only the subscribers
    // hear of its answer.
    if (auto found = transactionDelegates.extract(message.transactionId)) request = std::move(found.mapped());
  }
  try {
    std::shared_ptr<Record> content;
    if (!message.payload.empty()) content = serializationStrategy->Deserialize(message.payload, message);
    Deliver(message.handlerCode, std::move(request), std::move(content));
  } catch (...) {
    core::QvLog::FatalError("Error processing message HC=" + std::to_string(message.handlerCode),
                            base::Exception::Current(), "Session");
    EndWithoutAnswer(std::move(request));
  }
}

void Session::Deliver(int32_t handlerCode, PendingRequest request, std::shared_ptr<Record> message) {
  const auto subscribers = handlerCodeDelegates.find(handlerCode);
  // Decided on arrival: a callback that is the first for its code and subscribes before the next
  // update doesn't get this message.
  const bool hasSubscribers = subscribers != handlerCodeDelegates.end() && !subscribers->second.IsEmpty();
  core::AppEvents::InvokeOnNextUpdate(
      [alive = shared_from_this(), handlerCode, hasSubscribers, request = std::move(request),
       message = std::move(message)] {
        if (request.handler) CallGuarded(request.handler, request.sender, HandlerFailure, handlerCode, message);
        alive->subscribeAllDelegates.Call(HandlerFailure, handlerCode, message);
        if (hasSubscribers) alive->handlerCodeDelegates[handlerCode].Call(HandlerFailure, handlerCode, message);
      },
      false);
}

void Session::EndWithoutAnswer(PendingRequest request) {
  if (!request.handler) return;
  // Holds no reference to the session, since the destructor ends requests too and shared_from_this
  // would throw there.
  core::AppEvents::InvokeOnNextUpdate(
      [request = std::move(request)] {
        CallGuarded(request.handler, request.sender, HandlerFailure, request.handlerCode, nullptr);
      },
      false);
}

void Session::EndPendingWithoutAnswer(const base::Callback<bool(int32_t)>& isOver) {
  const std::lock_guard guard(connectionLock);
  for (auto each = transactionDelegates.begin(); each != transactionDelegates.end();) {
    if (!isOver(each->first)) {
      ++each;
      continue;
    }
    EndWithoutAnswer(std::move(each->second));
    each = transactionDelegates.erase(each);
  }
}

void Session::Unsubscribe(int32_t handlerCode, const OnReceive& callback) {
  const auto found = handlerCodeDelegates.find(handlerCode);
  if (found != handlerCodeDelegates.end()) found->second.Remove(callback);
}

void Session::SetPostponeBroadcasts(bool value) {
  // Goes on only when the value changes from true to false. What waited has been through Receive
  // already, so it goes straight to Process, in order of arrival.
  if (value == std::exchange(postponeBroadcasts, value) || value) return;
  for (const Message& message : std::exchange(postponedBroadcasts, {})) Process(message);
}

void Session::SimulateResponse(int32_t handlerCode, std::shared_ptr<Record> proto) {
  Deliver(handlerCode, {}, std::move(proto));
}

// A headless game gives the server time to answer.
void Session::UpdateOutsideWork() {
  // awaitsAnswers has a value just while requests wait on a live connection, so whatever changes
  // either must call this.
  const bool isWaiting = !transactionDelegates.empty() && communicator->IsConnected();
  if (isWaiting == awaitsAnswers.has_value()) return;
  isWaiting ? void(awaitsAnswers.emplace()) : awaitsAnswers.reset();
}

}  // namespace communication
