#pragma once

#include <map>

#include "communication/session/Message.h"

namespace communication {

// Requests that wait to be sent or answered, in the order of their transaction ids, with a cursor that moves with each
// one that is sent.
class RequestQueue {
 public:
  // When all had been sent, the unanswered ones go out again, ahead of the new one.
  void Add(Message message);

  const Message* PeekNext() const;  // null when all have been sent
  void MoveOn();
  void Rewind() { lastSent = -1; }

  void Remove(int32_t transactionId) { messages.erase(transactionId); }
  void RemoveUpTo(int32_t transactionId) { messages.erase(messages.begin(), messages.upper_bound(transactionId)); }
  void Clear() { *this = {}; }

  bool Contains(int32_t transactionId) const { return messages.contains(transactionId); }
  bool HasBefore(int32_t transactionId) const { return !messages.empty() && messages.begin()->first < transactionId; }

 private:
  std::map<int32_t, Message> messages;
  int32_t lastSent = -1;  // since the last rewind
};

}  // namespace communication
