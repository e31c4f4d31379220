#include "core/QvProfiler.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <memory>
#include <vector>

#include "base/Exception.h"
#include "core/QvLog.h"
#include "core/helpers/StringFormat.h"

namespace core {
namespace {

using Clock = std::chrono::steady_clock;

// Of all sections with one name.
struct QvProfilerItem {
  std::string name;
  int32_t count = 0;
  Clock::duration elapsed = {};  // without what runs
  Clock::duration elapsedAtLastEnd = {};
  Clock::time_point start;
  bool isRunning = false;

  void Start() {
    if (!std::exchange(isRunning, true)) start = Clock::now();
  }
  void Stop() {
    if (std::exchange(isRunning, false)) elapsed += Clock::now() - start;
  }
  Clock::duration Total() const { return isRunning ? elapsed + (Clock::now() - start) : elapsed; }
};

struct Profile {
  std::map<std::string, std::shared_ptr<QvProfilerItem>> items;
  std::vector<std::shared_ptr<QvProfilerItem>> open;  // the innermost last
  double lastSample = 0;
};

Profile& TheProfile() {
  static Profile profile;
  return profile;
}

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

}  // namespace

void QvProfiler::BeginSample(const std::string& name) {
  Profile& profile = TheProfile();
  auto& item = profile.items[name];
  if (!item) item = std::make_shared<QvProfilerItem>(QvProfilerItem{.name = name});
  profile.open.push_back(item);
  ++item->count;
  item->Start();
}

void QvProfiler::EndSample() {
  Profile& profile = TheProfile();
  if (profile.open.empty()) throw base::InvalidOperationException("No sample is open");
  const auto item = std::move(profile.open.back());
  profile.open.pop_back();
  item->Stop();
  profile.lastSample = Milliseconds(item->elapsed - item->elapsedAtLastEnd);
  item->elapsedAtLastEnd = item->elapsed;
}

const std::string& QvProfiler::CurrentQvProfile() {
  static const std::string none;
  const Profile& profile = TheProfile();
  return profile.open.empty() ? none : profile.open.back()->name;
}

double QvProfiler::LastSampleElapsedMilliseconds() { return TheProfile().lastSample; }
void QvProfiler::SetLastSampleElapsedMilliseconds(double value) { TheProfile().lastSample = value; }

std::string QvProfiler::PrintAllProfilers() {
  std::vector<std::pair<double, const QvProfilerItem*>> items;
  for (const auto& [name, item] : TheProfile().items) items.emplace_back(Milliseconds(item->Total()), item.get());
  std::ranges::stable_sort(items, std::greater{}, [](const auto& each) { return each.first; });
  std::string text;
  for (const auto& [total, item] : items)
    text += Substitute("{0} - Total: {1:0.00}, Count: {2}, Avg: {3:0.00000}\n", item->name, total, item->count,
                       total / item->count);
  QvLog::Logger()->Info(text);
  return text;
}

void QvProfiler::ResetAllProfilers() { TheProfile().items.clear(); }

}  // namespace core
