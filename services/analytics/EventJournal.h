#pragma once

#include <deque>
#include <memory>

#include "platform/storage/File.h"
#include "wire/messages/Analytics.h"

namespace services {

// Events that no server has taken yet. Each is on the disk as soon as it is added, so that neither a crash nor a long
// time without a network loses it.
class EventJournal {
 public:
  explicit EventJournal(platform::Path file);  // with what an earlier run left

  void Add(std::shared_ptr<Communication::EventV2> event);
  void RemoveUpTo(int64_t order);  // a server has taken them
  const std::deque<std::shared_ptr<Communication::EventV2>>& Events() const { return events; }

 private:
  void RemoveFirst(size_t count);
  void Rewrite();

  const platform::Path file;
  bool isFileWhole = true;  // not where a full disk cut off its last event
  std::deque<std::shared_ptr<Communication::EventV2>> events;
};

}  // namespace services
