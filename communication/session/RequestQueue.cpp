/*
 * Keeps requests sorted by transaction id, so that the next to send is the first id above
 * lastSent.
 */
#include "communication/session/RequestQueue.h"

namespace communication {

void RequestQueue::Add(Message message) {
  const int32_t id = message.transactionId;
  // With 3 and 4 sent but unanswered, adding 5 rewinds and 3 goes first.
  if (!PeekNext() && messages.upper_bound(id) == messages.end()) Rewind();
  messages.emplace(id, std::move(message));
}

const Message* RequestQueue::PeekNext() const {
  const auto next = messages.upper_bound(lastSent);
  return next == messages.end() ? nullptr : &next->second;
}

void RequestQueue::MoveOn() {
  if (const Message* next = PeekNext()) lastSent = next->transactionId;
}

}  // namespace communication
