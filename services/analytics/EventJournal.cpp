#include "services/analytics/EventJournal.h"

#include <algorithm>
#include <cstring>
#include <fstream>

#include "wire/Serializer.h"

namespace services {
namespace {

constexpr size_t MaxEvents = 10'000;  // the oldest go first when no server ever answers

// Its size, then the event.
std::string Frame(const Communication::EventV2& event) {
  const Communication::Bytes bytes = Communication::AnalyticsSerializer().Serialize(event);
  const auto size = uint32_t(bytes.size());
  std::string frame(sizeof(size), '\0');
  std::memcpy(frame.data(), &size, sizeof(size));
  return frame.append(reinterpret_cast<const char*>(bytes.data()), bytes.size());
}

}  // namespace

EventJournal::EventJournal(platform::Path path) : file(std::move(path)) {
  if (!std::filesystem::exists(file)) return;
  const std::vector<std::byte> content = platform::ReadFile(file);
  size_t at = 0;
  try {
    for (uint32_t size = 0; at + sizeof(size) <= content.size(); at += sizeof(size) + size) {
      std::memcpy(&size, &content[at], sizeof(size));
      if (size > content.size() - at - sizeof(size)) break;  // a crash cut the last one off
      events.push_back(Communication::AnalyticsSerializer().Deserialize<Communication::EventV2>(
          std::span(content).subspan(at + sizeof(size), size)));
    }
  } catch (const base::Exception&) {
    // What comes after a damaged event can't be told apart any more.
  }
  if (at != content.size()) Rewrite();
}

void EventJournal::Add(std::shared_ptr<Communication::EventV2> event) {
  const std::string frame = Frame(*event);
  events.push_back(std::move(event));
  if (events.size() > MaxEvents) return RemoveFirst(events.size() - MaxEvents * 9 / 10);
  if (!isFileWhole) return Rewrite();
  std::ofstream out(file, std::ios::binary | std::ios::app);
  isFileWhole = bool(out << frame << std::flush);
}

void EventJournal::RemoveUpTo(int64_t order) {
  const auto rest = std::ranges::find_if(events, [order](const auto& event) { return event->order > order; });
  RemoveFirst(size_t(rest - events.begin()));
}

void EventJournal::RemoveFirst(size_t count) {
  events.erase(events.begin(), events.begin() + long(std::min(count, events.size())));
  Rewrite();
}

// In one step, so that a crash leaves the old file or the new one. On a full disk the next change tries again.
void EventJournal::Rewrite() {
  std::string content;
  for (const auto& event : events) content += Frame(*event);
  try {
    if (content.empty())
      std::filesystem::remove(file);
    else
      platform::ReplaceFile(file, std::string_view(content));
    isFileWhole = true;
  } catch (const base::IOException&) {
    isFileWhole = false;
  }
}

}  // namespace services
